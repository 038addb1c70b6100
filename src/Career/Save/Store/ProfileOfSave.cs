using System.Text;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// The profile at the moment of a save. It lies ready before the career is written, and takes the old one's place
/// afterwards. A program that ends between the two leaves it there, and the next start looks whether its career has
/// come through: both bear the save's number. So coins and what they were paid or earned for are saved together.
/// </summary>
/// <param name="writer">Writes all that takes the profile's place, so that the newest stays.</param>
public sealed class ProfileOfSave(RirerIrazAppStateEntity profile, OrderedAtomicWriter writer)
{
    /// <summary>In the career's file. Careers of older games have none.</summary>
    private const string NUMBER = "profileSaves";

    private readonly int number = profile.saves;
    private readonly long seq = writer.NextSeq();
    private readonly string text = JsonRirerIrazSerializer.Serialize(profile);

    /// <summary>The profile on disk is this one or a newer one.</summary>
    public bool Landed { get; private set; }

    private static string ReadyPath => RirerIrazAppStateDefinition.JsonPath + DataFiles.Ready;

    public void Mark(JObj career) => career.Set(NUMBER, number);

    /// <param name="writeCareer">False when a newer save has landed already, and its profile with it.</param>
    public void Around(Func<bool> writeCareer)
    {
        JsonSaveExporter.WriteAtomic(ReadyPath, text);
        bool isNewest = writeCareer();
        if (!isNewest) Files.RemoveRemains(ReadyPath);
        Landed = !isNewest || RirerIrazAppStateDefinition.Handled(() => writer.Take(ReadyPath, RirerIrazAppStateDefinition.JsonPath, seq));
    }

    /// <summary>Ends a save that was cut off: with its profile when the career has come through, else without.</summary>
    public static void Recover()
    {
        if (!Files.Exists(ReadyPath)) return;
        string profile = RirerIrazAppStateDefinition.JsonPath;
        bool came = NumberIn(ReadyPath, "saves") is { } ready && ready == NumberIn(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), NUMBER)
            && !(NumberIn(profile, "saves") >= ready);
        Log.Warning($"[Save] A save was cut off {(came ? "after" : "before")} its career was written.");
        RirerIrazAppStateDefinition.Handled(() => { if (came) Files.Replace(ReadyPath, profile); else Files.Remove(ReadyPath); });
    }

    private static int? NumberIn(string path, string key)
    {
        if (!Files.Exists(path) || JsonSaveImporter.ReadPatiently(path) is not { } bytes) return null;
        try { return J.IntOrNull(J.Get(JsonReader.ParseObject(Encoding.UTF8.GetString(bytes)), key)); }
        // A damaged file is dealt with where it is opened.
        catch (Exception error) when (error is FormatException or InvalidCastException) { return null; }
    }
}
