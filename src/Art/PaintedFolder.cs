using System.IO.Enumeration;

namespace Kestova.Art;

/// <summary>
/// Where the build keeps the painted files, with a note for each family: what it was made from, and each file with its
/// length. Whoever opens the folder holds it until he is done: a second build waits, and then finds the work done.
/// </summary>
public sealed class PaintedFolder : IDisposable
{
    private const string NOTES = ".painted", HELD = "painted";

    private readonly string folder;
    private readonly FileStream held;

    /// <summary>Hears what takes so long while grounds are painted, and how far it is.</summary>
    public Action<string>? Tells { get; init; }

    public PaintedFolder(string folder)
    {
        this.folder = folder;
        // What no note lists is deleted, so this must be no folder of somebody else's. Builds before the notes left only the other mark.
        if (!Path.Exists(Path.Combine(folder, NOTES)) && !Path.Exists(Path.Combine(folder, HELD)) && Directory.Exists(folder) && Directory.EnumerateFileSystemEntries(folder).Any())
            throw new IOException($"{Path.GetFullPath(folder)} holds other things than painted files. Name a new folder, or delete this one.");
        Directory.CreateDirectory(folder);
        held = Hold(Path.Combine(folder, HELD));
        // Behind one, files of somebody else's would be painted over, deleted and shipped.
        foreach (var link in Links(folder)) link.Delete();
        Directory.CreateDirectory(Path.Combine(folder, NOTES));
    }

    public void Dispose() => held.Dispose();

    /// <summary>Makes what is out of date, cut or missing, of all families or of those named. Returns how many files that were.</summary>
    public int Refresh(Family[] families, params string[] names)
    {
        string[] keys = Family.KeysOf(families);
        var kept = new HashSet<string>();
        var stale = new List<(Family Family, string Key)>();
        foreach (var (family, key) in families.Zip(keys))
        {
            string[] note = File.Exists(NoteOf(family)) ? File.ReadAllLines(NoteOf(family)) : [];
            bool asked = names.Length == 0 || names.Contains(family.Name);
            if (!asked || (note is [var old, ..] && old == key && note.Skip(1).All(IsWhole))) kept.UnionWith(note.Skip(1).Select(line => line.Split('\t')[0]));
            else stale.Add((family, key));
        }
        bool takesLong = stale.Exists(one => one.Family.IsLarge);
        if (takesLong) Tells?.Invoke("The build paints the pictures and makes the sounds that are new or have changed. That takes a minute or two, most of it for the grounds; then the game is built.");
        // A family that is broken off has no note, and is made anew.
        foreach (var (family, _) in stale) File.Delete(NoteOf(family));
        Sweep(kept);
        int painted = 0, done = 0;
        void Make((Family Family, string Key) one)
        {
            Interlocked.Add(ref painted, Paint(one.Family, one.Key));
            if (takesLong) lock (stale) Tells?.Invoke($"{++done} of {stale.Count} done: {one.Family.Name}");
        }
        var large = stale.ToLookup(one => one.Family.IsLarge);
        Parallel.Invoke(() => Parallel.ForEach(large[false], Make), () => { foreach (var one in large[true]) Make(one); });
        return painted;
    }

    private int Paint(Family family, string key)
    {
        var output = new Output(folder);
        family.Paint(output);
        File.WriteAllLines(NoteOf(family), [key, .. output.Files.Select(file => $"{PathOf(file)}\t{new FileInfo(file).Length}").Order(StringComparer.Ordinal)]);
        return output.Files.Count;
    }

    private string NoteOf(Family family) => Path.Combine(folder, NOTES, family.Name);

    private string PathOf(string file) => Path.GetRelativePath(folder, file).Replace('\\', '/');

    private bool IsWhole(string line) => line.Split('\t') is [var path, var length] && new FileInfo(Path.Combine(folder, path)) is { Exists: true } file && $"{file.Length}" == length;

    /// <summary>Deletes what a broken build or a family that is gone has left: the game would ship it.</summary>
    private void Sweep(HashSet<string> kept)
    {
        foreach (string file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            if (PathOf(file) is var path && path != HELD && !path.StartsWith(NOTES + '/', StringComparison.Ordinal) && !kept.Contains(path)) File.Delete(file);
    }

    /// <summary>All links in the folder, and none that lie behind them.</summary>
    private static FileSystemInfo[] Links(string folder)
    {
        var entries = new FileSystemEnumerable<FileSystemInfo>(folder, (ref entry) => entry.ToFileSystemInfo(), new() { RecurseSubdirectories = true, AttributesToSkip = 0 })
        {
            ShouldIncludePredicate = (ref entry) => entry.Attributes.HasFlag(FileAttributes.ReparsePoint),
            ShouldRecursePredicate = (ref entry) => !entry.Attributes.HasFlag(FileAttributes.ReparsePoint),
        };
        // Folders that are kept online have that mark, too.
        return [.. entries.Where(entry => entry.LinkTarget != null)];
    }

    private static FileStream Hold(string file)
    {
        while (true)
        {
            try { return new(file, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None); }
            catch (IOException) when (File.Exists(file)) { Thread.Sleep(100); }
        }
    }
}
