using System.Security.Cryptography;
using System.Text;

namespace Kestova.Art;

/// <summary>
/// Pictures or sounds that are made together. They are left alone while nothing that they come from has changed:
/// the family's own sources, and all that no family calls its own.
/// </summary>
/// <param name="Sources">Files and folders of the project, such as "src/Art/Night".</param>
/// <param name="IsLarge">Takes much memory and all processors: such families are made one after another.</param>
public sealed record Family(string Name, string[] Sources, Action<Output> Paint, bool IsLarge = false)
{
    private const string NOTES = ".painted";

    /// <summary>Makes what is out of date. Returns how many files that were.</summary>
    public static int Refresh(string folder, params Family[] families)
    {
        string root = Path.GetDirectoryName(Assets.Folder)!;
        string[][] owned = [.. families.Select(family => family.Sources.SelectMany(source => FilesOf(root, source)).ToArray())];
        // What only chooses and shows doesn't change a picture.
        var common = FilesOf(root, "src/Art").Except([.. owned.SelectMany(files => files), .. FilesOf(root, "src/Art/Sheets"), .. FilesOf(root, "src/Art/Program.cs")]).ToArray();
        // What an older build left, and no note lists, would stay for ever.
        if (!Directory.Exists(Path.Combine(folder, NOTES)) && Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(Path.Combine(folder, NOTES));
        int painted = 0;
        void Make(int i) => Interlocked.Add(ref painted, families[i].Refresh(folder, KeyOf(root, common.Concat(owned[i]))));
        var all = Enumerable.Range(0, families.Length).ToLookup(i => families[i].IsLarge);
        Parallel.Invoke(() => Parallel.ForEach(all[false], Make), () => { foreach (int i in all[true]) Make(i); });
        return painted;
    }

    private int Refresh(string folder, string key)
    {
        string note = Path.Combine(folder, NOTES, Name);
        string[] before = File.Exists(note) ? File.ReadAllLines(note) : [];
        var files = before.Skip(1).Select(path => Path.Combine(folder, path)).ToList();
        if (before is [var old, ..] && old == key && files.TrueForAll(File.Exists)) return 0;
        // Without its note, a family that is broken off is made anew.
        File.Delete(note);
        files.ForEach(File.Delete);
        var output = new Output(folder);
        Paint(output);
        File.WriteAllLines(note, [key, .. output.Files.Select(file => Path.GetRelativePath(folder, file)).Order(StringComparer.Ordinal)]);
        return output.Files.Count;
    }

    private static string KeyOf(string root, IEnumerable<string> files)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (string file in files.Distinct().Order(StringComparer.Ordinal))
        {
            hash.AppendData(Encoding.UTF8.GetBytes(Path.GetRelativePath(root, file)));
            hash.AppendData(File.ReadAllBytes(file));
        }
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    private static IEnumerable<string> FilesOf(string root, string source)
    {
        string path = Path.Combine(root, source);
        if (File.Exists(path)) return [path];
        string ending = source.StartsWith("assets", StringComparison.Ordinal) ? "*.svg" : "*.cs";
        string[] built = [Path.Combine(path, "bin") + Path.DirectorySeparatorChar, Path.Combine(path, "obj") + Path.DirectorySeparatorChar];
        return Directory.EnumerateFiles(path, ending, SearchOption.AllDirectories).Where(file => !built.Any(file.StartsWith));
    }
}
