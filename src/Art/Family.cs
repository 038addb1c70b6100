using System.Reflection.Metadata;
using System.Security.Cryptography;
using System.Text;

namespace Kestova.Art;

/// <summary>
/// Pictures or sounds that are made together. They are left alone while nothing that they come from has changed:
/// the family's own sources, and all code that no family calls its own.
/// </summary>
/// <param name="Sources">Files and folders of the project, such as "src/Art/Night". Of the assets' folders only drawings count.</param>
/// <param name="IsLarge">Takes much memory and all processors: such families are made one after another.</param>
public sealed record Family(string Name, string[] Sources, Action<Output> Paint, bool IsLarge = false)
{
    /// <summary>What only chooses and shows doesn't change a picture.</summary>
    private static readonly string[] idle = ["src/Art/Program.cs", "src/Art/Family.cs", "src/Art/PaintedFolder.cs", "src/Art/Sheets"];

    /// <summary>For each family one hash of everything that it comes from.</summary>
    public static string[] KeysOf(Family[] families)
    {
        var code = CompiledCode();
        string[] special = [.. idle, .. families.SelectMany(family => family.Sources)];
        var common = code.Where(file => !Array.Exists(special, source => LiesIn(source, file.Path))).ToArray();
        return [.. families.Select(family =>
        {
            var own = family.Sources.SelectMany(source =>
            {
                var files = source.StartsWith("src/", StringComparison.Ordinal) ? [.. code.Where(file => LiesIn(source, file.Path))] : Assets.Hashes(source);
                return files.Length > 0 ? files : throw new FileNotFoundException($"{source}, of which {family.Name} are made, isn't there.");
            });
            var lines = common.Concat(own).Distinct().Select(file => $"{file.Path} {file.Hash}").Order(StringComparer.Ordinal);
            return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', lines))));
        })];
    }

    private static bool LiesIn(string source, string path) => path == source || path.StartsWith(source + '/', StringComparison.Ordinal);

    /// <summary>
    /// The files that this painter was compiled of. Their hashes are read from the compiler's notes, not from the files:
    /// one that was saved since then is for the next build.
    /// </summary>
    private static (string Path, string Hash)[] CompiledCode()
    {
        using var notes = File.OpenRead(Path.ChangeExtension(typeof(Family).Assembly.Location, ".pdb"));
        using var provider = MetadataReaderProvider.FromPortablePdbStream(notes);
        var reader = provider.GetMetadataReader();
        return [.. reader.Documents.Select(reader.GetDocument)
            .Select(file => (Path: reader.GetString(file.Name).Replace('\\', '/'), Hash: Convert.ToHexStringLower(reader.GetBlobBytes(file.Hash))))
            .Where(file => !file.Path.Contains("/obj/", StringComparison.Ordinal))
            .Select(file => (file.Path[(file.Path.LastIndexOf("/src/", StringComparison.Ordinal) + 1)..], file.Hash))];
    }
}
