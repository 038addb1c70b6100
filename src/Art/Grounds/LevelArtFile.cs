using System.Buffers.Binary;
using System.IO.Compression;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>
/// Level art: the first file of a family holds a whole picture, each next one only the blocks that its level
/// changes. The files are packed: each pixel as its difference from the one before it, then deflated.
/// </summary>
public static class LevelArtFile
{
    private const int HEADER = 64, RGBA = 1, BILINEAR = 1, CLAMP = 1;

    /// <summary>Pixels of one block, in bytes: a run of sixteen.</summary>
    private const int BLOCK = 64;

    private const long GENERATION = 20261223;

    /// <summary>The levels of one place, from the lowest up.</summary>
    public static void Write(Output output, SKBitmap[] levels, Func<int, string> path) =>
        Parallel.For(0, levels.Length, i => output.Bytes(path(i + 1), ".wla", Packed(i == 0 ? Whole(levels[0]) : Patch(levels[i], levels[i - 1]))));

    private static byte[] Whole(SKBitmap picture)
    {
        var pixels = picture.GetPixelSpan();
        var file = new byte[HEADER + pixels.Length];
        Header(file, picture, pixels.Length, kind: 0, runs: 0);
        pixels.CopyTo(file.AsSpan(HEADER));
        return file;
    }

    /// <summary>The blocks in which a level differs from the one below it.</summary>
    private static byte[] Patch(SKBitmap picture, SKBitmap below)
    {
        ReadOnlySpan<byte> pixels = picture.GetPixelSpan(), old = below.GetPixelSpan();
        var runs = new List<(int Start, int Count)>();
        int blocks = pixels.Length / BLOCK;
        for (int i = 0; i < blocks; i++)
        {
            if (pixels.Slice(i * BLOCK, BLOCK).SequenceEqual(old.Slice(i * BLOCK, BLOCK))) continue;
            if (runs.Count > 0 && runs[^1].Start + runs[^1].Count == i) runs[^1] = (runs[^1].Start, runs[^1].Count + 1);
            else runs.Add((i, 1));
        }
        var file = new byte[HEADER + 8 * runs.Count + runs.Sum(run => run.Count) * BLOCK];
        Header(file, picture, pixels.Length, kind: 1, runs.Count);
        int at = HEADER + 8 * runs.Count;
        for (int i = 0; i < runs.Count; i++)
        {
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(HEADER + i * 8), runs[i].Start);
            BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(HEADER + i * 8 + 4), runs[i].Count);
            pixels.Slice(runs[i].Start * BLOCK, runs[i].Count * BLOCK).CopyTo(file.AsSpan(at));
            at += runs[i].Count * BLOCK;
        }
        return file;
    }

    private static void Header(byte[] file, SKBitmap picture, int length, int kind, int runs)
    {
        "WLA1"u8.CopyTo(file);
        int[] fields = [1, RGBA, picture.Width, picture.Height, 1, 0, BILINEAR, CLAMP, 1, length, BLOCK];
        for (int i = 0; i < fields.Length; i++) BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(4 + i * 4), fields[i]);
        BinaryPrimitives.WriteInt64LittleEndian(file.AsSpan(48), GENERATION);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(56), kind);
        BinaryPrimitives.WriteInt32LittleEndian(file.AsSpan(60), runs);
    }

    /// <summary>
    /// "WLAZ", the length of the file and of a piece, then each piece with its packed length before it:
    /// several hands unpack them side by side.
    /// </summary>
    private static byte[] Packed(byte[] file)
    {
        const int piece = 1 << 20;
        var pieces = new byte[(file.Length + piece - 1) / piece][];
        Parallel.For(0, pieces.Length, i =>
        {
            byte[] steps = file[(i * piece)..Math.Min(file.Length, (i + 1) * piece)];
            for (int at = steps.Length - 1; at >= 4; at--) steps[at] -= steps[at - 4];
            using var deflated = new MemoryStream();
            using (var deflate = new DeflateStream(deflated, CompressionLevel.Optimal, leaveOpen: true)) deflate.Write(steps);
            pieces[i] = deflated.ToArray();
        });
        using var packed = new MemoryStream();
        packed.Write("WLAZ"u8);
        void Write(int number)
        {
            Span<byte> bytes = stackalloc byte[4];
            BinaryPrimitives.WriteInt32LittleEndian(bytes, number);
            packed.Write(bytes);
        }
        Write(file.Length);
        Write(piece);
        foreach (byte[] part in pieces)
        {
            Write(part.Length);
            packed.Write(part);
        }
        return packed.ToArray();
    }
}
