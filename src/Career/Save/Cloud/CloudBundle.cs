using System.Text;

namespace Kestova.Career;

/// <summary>What a backup holds, each part a document of its own.</summary>
/// <param name="Career">The career's file.</param>
/// <param name="Profile">The device's, with the player's coins.</param>
/// <param name="Line">
/// The states that the career has gone through: another computer knows by it whether it holds what was played there. Older versions wrote none.
/// </param>
public sealed record CloudBundle(string? Career, string? Profile, string? Line = null)
{
    private const string CAREER = "SLOT_1", PROFILE = "profile", LINE = "line";

    /// <summary>Raises for a damaged one.</summary>
    public static CloudBundle Read(byte[] bytes)
    {
        var parts = JsonReader.ParseObject(Encoding.UTF8.GetString(bytes));
        return new(J.Document(J.Get(parts, CAREER)), J.Document(J.Get(parts, PROFILE)), J.Document(J.Get(parts, LINE)));
    }

    public string Write() => JsonWriter.Serialize(new JObj(3).Set(CAREER, Career).Set(PROFILE, Profile).Also(json => { if (Line != null) json.Set(LINE, Line); }));
}
