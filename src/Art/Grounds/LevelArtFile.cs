using System.Buffers.Binary;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>
/// Level art: the first file of a family holds a whole picture with its smaller copies, each next one
/// only the blocks that its level changes.
/// </summary>
public static class LevelArtFile
{
    private const int HEADER = 64, RGBA = 1, BILINEAR_MIPS = 2, CLAMP = 1;

    /// <summary>Pixels of one block, in bytes: a run of sixteen.</summary>
    private const int BLOCK = 64;

    private static readonly long generation = 20260927;

    public static void WriteWhole(Output output, string path, SKBitmap picture)
    {
        var (pixels, mips) = WithSmallerCopies(picture);
        var file = new byte[HEADER + pixels.Length];
        Header(file, picture, mips, pixels.Length, kind: 0, runs: 0);
        pixels.CopyTo(file, HEADER);
        output.Bytes(path, ".wla", file);
    }

    /// <summary>The blocks in which a level differs from the one below it.</summary>
    public static void WritePatch(Output output, string path, SKBitmap picture, SKBitmap below)
    {
        var (pixels, mips) = WithSmallerCopies(picture);
        var (old, _) = WithSmallerCopies(below);
        var runs = new List<(int Start, int Count)>();
        int blocks = pixels.Length / BLOCK;
        for (int i = 0; i < blocks; i++)
        {
            if (pixels.AsSpan(i * BLOCK, BLOCK).SequenceEqual(old.AsSpan(i * BLOCK, BLOCK))) continue;
            if (runs.Count > 0 && runs[^1].Start + runs[^1].Count == i) runs[^1] = (runs[^1].Start, runs[^1].Count + 1);
            else runs.Add((i, 1));
        }
        var file = new byte[HEADER + 8 * runs.Count + runs.Sum(run => run.Count) * BLOCK];
        Header(file, picture, mips, pixels.Length, kind: 1, runs.Count);
        int at = HEADER + 8 * runs.Count;
        for (int i = 0; i < runs.Count; i++)
        {
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(HEADER + i * 8), runs[i].Start);
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(HEADER + i * 8 + 4), runs[i].Count);
            pixels.AsSpan(runs[i].Start * BLOCK, runs[i].Count * BLOCK).CopyTo(file.AsSpan(at));
            at += runs[i].Count * BLOCK;
        }
        output.Bytes(path, ".wla", file);
    }

    private static void Header(byte[] file, SKBitmap picture, int mips, int length, int kind, int runs)
    {
        "WLA1"u8.CopyTo(file);
        int[] fields = [1, RGBA, picture.Width, picture.Height, mips, 0, BILINEAR_MIPS, CLAMP, 1, length, BLOCK];
        for (int i = 0; i < fields.Length; i++) BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4 + i * 4), fields[i]);
        BinaryPrimitives.WriteInt64LittleEndian(file.AsSpan(48), generation);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(56), kind);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(60), runs);
    }

    // Rows from the top, straight alpha; each smaller copy has half the width and height.
    private static (byte[] Pixels, int Count) WithSmallerCopies(SKBitmap picture)
    {
        var parts = new List<byte[]>();
        var at = picture;
        while (true)
        {
            parts.Add(at.GetPixelSpan().ToArray());
            if (at.Width % 2 != 0 || at.Height % 2 != 0 || at.Width * at.Height / 4 * 4 % BLOCK != 0 || parts.Count == 4) break;
            var half = at.Resize(new SKImageInfo(at.Width / 2, at.Height / 2, SKColorType.Rgba8888, SKAlphaType.Premul), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear))
                ?? throw new InvalidOperationException("A picture could not be made smaller.");
            if (at != picture) at.Dispose();
            at = half;
        }
        if (at != picture) at.Dispose();
        return (parts.SelectMany(part => part).ToArray(), parts.Count);
    }
}
