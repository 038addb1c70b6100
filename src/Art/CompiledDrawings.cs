using SkiaSharp;
using Svg.Skia;

namespace Kestova.Art;

/// <summary>
/// Every drawing a second time, as the commands that paint it: the game shows its first face without
/// having to start a reader of drawings, which takes longer than all faces together.
/// </summary>
public static class CompiledDrawings
{
    public static void Write(Output output)
    {
        foreach (var file in Directory.EnumerateFiles(Assets.Folder, "*.svg", SearchOption.AllDirectories))
        {
            using var drawing = new SKSvg();
            var picture = drawing.Load(file) ?? throw new InvalidDataException($"{file} is no drawing.");
            using var commands = picture.Serialize();
            output.Bytes(Path.GetRelativePath(Assets.Folder, file)[..^4], ".skp", commands.ToArray());
        }
    }
}
