using SkiaSharp;

namespace Kestova.Art;

/// <summary>The game's icon as Windows wants it within the program: one picture for each size.</summary>
public static class ProgramIcon
{
    private const int HEAD_BYTES = 6, ENTRY_BYTES = 16;

    private static readonly int[] sides = [16, 20, 24, 32, 40, 48, 64, 96, 256];

    public static void Write(Output output)
    {
        var drawings = new Drawings(Assets.Folder);
        var pictures = sides.Select(side =>
        {
            using var picture = Output.Paint(side, side, canvas => drawings.Draw(canvas, "launcher", SKRect.Create(side, side)));
            using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
            return data.ToArray();
        }).ToArray();
        using var file = new BinaryWriter(File.Create(output.Place("launcher", ".ico")));
        foreach (int number in (int[])[0, 1, sides.Length]) file.Write((short)number);
        int at = HEAD_BYTES + ENTRY_BYTES * sides.Length;
        for (int i = 0; i < sides.Length; i++)
        {
            // 0 stands for 256. No palette; one layer of 32 bits.
            foreach (int number in (int[])[sides[i], sides[i], 0, 0]) file.Write((byte)number);
            foreach (int number in (int[])[1, 32]) file.Write((short)number);
            file.Write(pictures[i].Length);
            file.Write(at);
            at += pictures[i].Length;
        }
        foreach (byte[] picture in pictures) file.Write(picture);
    }
}
