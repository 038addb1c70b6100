using System.Buffers.Binary;

namespace Kestova.Engine;

/// <summary>The samples of a .wav file: 16 bits, one or two channels.</summary>
public sealed class SoundClip
{
    private static readonly Dictionary<string, Task<SoundClip?>> kept = [];

    private SoundClip(int channels, int rate, ReadOnlyMemory<byte> samples) => (Channels, Rate, Samples) = (channels, rate, samples);

    public int Channels { get; }

    /// <summary>Samples a second.</summary>
    public int Rate { get; }

    /// <summary>A part of the file, as it was read.</summary>
    public ReadOnlyMemory<byte> Samples { get; }

    public double Seconds => Samples.Length / (2.0 * Channels * Rate);

    /// <summary>None where there is no such sound.</summary>
    public static SoundClip? Load(string path)
    {
        if (!kept.TryGetValue(path, out var clip)) kept[path] = clip = Task.FromResult(Find(path));
        return clip.GetAwaiter().GetResult();
    }

    /// <summary>Has a worker read a long one that will soon be heard.</summary>
    public static void LoadAhead(string path) { if (!kept.ContainsKey(path)) kept[path] = Task.Run(() => Find(path)); }

    private static SoundClip? Find(string path) => Resources.SoundFile(path) is { } file ? Read(file) : null;

    /// <summary>None when the bytes are no plain 16-bit .wav.</summary>
    public static SoundClip? Read(ReadOnlyMemory<byte> bytes)
    {
        var file = bytes.Span;
        if (file.Length < 12 || !file[..4].SequenceEqual("RIFF"u8) || !file[8..12].SequenceEqual("WAVE"u8)) return null;
        int channels = 0, rate = 0;
        for (int at = 12; at + 8 <= file.Length;)
        {
            var name = file.Slice(at, 4);
            int size = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            int from = at + 8;
            if (size < 0 || name.SequenceEqual("data"u8)) size = Math.Min(size < 0 ? int.MaxValue : size, file.Length - from);
            if (from + size > file.Length) return null;
            if (name.SequenceEqual("fmt "u8) && size >= 16)
            {
                if (BinaryPrimitives.ReadInt16LittleEndian(file[from..]) is not (1 or -2) || BinaryPrimitives.ReadInt16LittleEndian(file[(from + 14)..]) != 16) return null;
                channels = BinaryPrimitives.ReadInt16LittleEndian(file[(from + 2)..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(file[(from + 4)..]);
            }
            else if (name.SequenceEqual("data"u8))
                return channels is 1 or 2 && rate > 0 ? new(channels, rate, bytes.Slice(from, size / (2 * channels) * 2 * channels)) : null;
            at = from + size + (size & 1);
        }
        return null;
    }
}
