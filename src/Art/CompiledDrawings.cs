using System.Text;
using System.Xml.Linq;
using Svg.Skia;

namespace Kestova.Art;

/// <summary>
/// Every drawing a second time, as the commands that paint it: the game shows its first face without
/// having to start a reader of drawings, which takes longer than all faces together.
/// </summary>
public static class CompiledDrawings
{
    /// <summary>A pale edge that sets dark crests off from dark cards. On a club's colour they stand without it.</summary>
    private const string RIM = "rim", ON_COLOUR = "-on-colour";

    public static void Write(Output output)
    {
        foreach (var file in Directory.EnumerateFiles(Assets.Folder, "*.svg", SearchOption.AllDirectories))
        {
            string path = Path.GetRelativePath(Assets.Folder, file)[..^4], drawing = File.ReadAllText(file);
            Compile(output, path, drawing);
            if (WithoutRim(drawing) is not { } plain) continue;
            output.Bytes(path + ON_COLOUR, ".svg", Encoding.UTF8.GetBytes(plain));
            Compile(output, path + ON_COLOUR, plain);
        }
    }

    private static void Compile(Output output, string path, string drawing)
    {
        using var reader = new SKSvg();
        var picture = reader.FromSvg(drawing) ?? throw new InvalidDataException($"{path} is no drawing.");
        using var commands = picture.Serialize();
        output.Bytes(path, ".skp", commands.ToArray());
    }

    /// <summary>None when the drawing has no such edge.</summary>
    public static string? WithoutRim(string drawing)
    {
        if (!drawing.Contains($"id=\"{RIM}\"")) return null;
        var root = XElement.Parse(drawing, LoadOptions.PreserveWhitespace);
        root.Descendants().Where(part => (string?)part.Attribute("id") == RIM).Remove();
        return root.ToString(SaveOptions.DisableFormatting);
    }
}
