using System.Buffers.Binary;
using System.IO.Compression;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The large pictures of the club's places. The first file of a family holds a whole texture, each next
/// level only the blocks that it changes. A texture is kept while anybody holds it, and is shared.
/// </summary>
public static class LevelArt
{
    public sealed record Series(string art, string prefix, int digits, string suffix, int first, int last)
    {
        public string Path(int level) => prefix + level.ToString().PadLeft(digits, '0') + suffix;
    }

    public readonly record struct Header(int format, int width, int height, int mipCount, int flags, int filterMode, int wrapMode,
        int anisoLevel, int length, int block, int kind, int runs, long generation)
    {
        public bool linear => (flags & 1) != 0;
    }

    /// <summary>The colours in which a ground is seen. The masks beside its picture say what takes which: red the club's, green the seats'.</summary>
    public readonly record struct Wear(Color Club, Color Seats);

    private readonly record struct Key(string Path, Wear? Wear);

    /// <summary>A pending picture; a routine can wait for it.</summary>
    public sealed class Request : IWaiting
    {
        public Texture? texture { get; private set; }
        public bool isDone { get; private set; }
        public bool cancelled { get; private set; }
        public bool Waiting => !isDone;

        internal void Arrive(Texture? arrived)
        {
            if (cancelled) { Drop(arrived); arrived = null; }
            texture = arrived;
            isDone = true;
        }

        /// <summary>The caller no longer wants the result.</summary>
        public void Cancel()
        {
            if (cancelled) return;
            cancelled = true;
            if (!isDone) return;
            Drop(texture);
            texture = null;
        }

        /// <summary>The caller has done with it. What has come stays for a while, for whoever asks next.</summary>
        public void LetGo() { if (isDone) Unload(texture); else Cancel(); }
    }

    private sealed class Kept(Key key, Texture texture)
    {
        public readonly Key key = key;
        public readonly Texture texture = texture;
        public int holds;
        public double releasedAt = StageClock.RealTime;
    }

    private const int HEADER = 64, WHOLE = 0, PATCH = 1, RGBA = 1;

    private static readonly Series[] All =
    [
        new("Stadium", "Stadium/Levels/level-", 2, "", 1, 10),
        new("Grounds", "in_match/Stadium/Grounds/ground-", 2, "", 1, 10),
        new("Training", "Training/level-", 1, "-detail", 1, 8),
        new("Academy", "Academy/ground-", 1, "", 1, 8),
    ];

    private static readonly Dictionary<Key, Kept> kept = [];
    private static readonly Dictionary<Texture, Kept> keptByTexture = [];
    private static readonly Dictionary<Key, List<Request>> waiting = [];

    /// <summary>What workers put together. Whoever can't wait for a request takes over here.</summary>
    private static readonly Dictionary<Key, Task<Texture?>> making = [];

    /// <summary>The texture of a path, held once for the caller, or none. It waits for whoever is reading it already.</summary>
    public static Texture? Load(string path, Wear? wear = null)
    {
        if (Find(path) is not var (series, level)) return Resources.Texture(path);
        var key = new Key(path, wear);
        if (Take(key) is { } ready) return ready;
        // Whoever took it over before may have let it go again.
        var texture = making.TryGetValue(key, out var begun) && begun.GetAwaiter().GetResult() is not { Exists: false } and var made ? made : Make(key, series, level);
        return Hold(Keep(key, texture));
    }

    /// <summary>A texture for the caller alone, made by workers. The main thread may wait for it.</summary>
    public static Task<Texture?> OwnTexture(string path) =>
        Find(path) is var (series, level) ? Task.Run(() => MakePlain(path, series, level)) : Resources.OwnTexture(path);

    /// <summary>The texture comes later, held once for this request; workers do all of it.</summary>
    public static Request LoadAsync(string path, Wear? wear = null)
    {
        var request = new Request();
        if (Find(path) is not var (series, level)) { _ = FetchPlain(request, path); return request; }
        var key = new Key(path, wear);
        if (Take(key) is { } ready) { request.Arrive(ready); return request; }
        if (waiting.TryGetValue(key, out var others)) { others.Add(request); return request; }
        waiting[key] = [request];
        _ = Fetch(key, series, level);
        return request;
    }

    /// <summary>The caller gives back its hold.</summary>
    public static void Unload(Texture? texture)
    {
        if (texture == null || !keptByTexture.TryGetValue(texture, out var entry) || entry.holds == 0) return;
        if (--entry.holds == 0) entry.releasedAt = StageClock.RealTime;
    }

    /// <summary>Ends textures that nobody has held since a moment.</summary>
    public static void ReleaseUnusedSince(double since)
    {
        foreach (var entry in kept.Values.Where(entry => entry.holds == 0 && entry.releasedAt < since).ToArray()) Forget(entry);
    }

    private static async Task FetchPlain(Request request, string path)
    {
        Texture? texture = null;
        try { texture = await Resources.TextureAsync(path); }
        catch (Exception error) { Log.Exception(error, "[LevelArt] " + path); }
        request.Arrive(texture);
    }

    private static async Task Fetch(Key key, Series series, int level)
    {
        Texture? texture = null;
        var requests = waiting[key];
        try { texture = await (making[key] = Task.Run(() => Make(key, series, level))); }
        catch (Exception error) { Log.Exception(error, "[LevelArt] " + key.Path); }
        making.Remove(key);
        waiting.Remove(key);
        // Somebody may have waited for the same one, and even have done with it.
        if (texture is { Exists: false }) texture = null;
        if (requests.Exists(request => !request.cancelled)) Keep(key, texture);
        else if (texture != null && !keptByTexture.ContainsKey(texture)) texture.Dispose();
        foreach (var request in requests) request.Arrive(request.cancelled ? null : Hold(texture));
    }

    private static (Series, int)? Find(string path)
    {
        foreach (var series in All)
        {
            if (path.Length != series.prefix.Length + series.digits + series.suffix.Length) continue;
            if (!path.StartsWith(series.prefix, StringComparison.Ordinal) || !path.EndsWith(series.suffix, StringComparison.Ordinal)) continue;
            var digits = path.AsSpan(series.prefix.Length, series.digits);
            if (digits.ContainsAnyExceptInRange('0', '9')) continue;
            int level = int.Parse(digits);
            if (level >= series.first && level <= series.last) return (series, level);
        }
        return null;
    }

    private static Texture? Take(Key key)
    {
        // The club wears one colour at a time: what nobody shows in another one goes.
        if (key.Wear != null)
            foreach (var old in kept.Values.Where(old => old.holds == 0 && old.key.Wear is { } other && other != key.Wear).ToArray()) Forget(old);
        if (!kept.TryGetValue(key, out var entry)) return null;
        if (entry.texture.Exists) return Hold(entry.texture);
        Forget(entry);
        return null;
    }

    private static Texture? Keep(Key key, Texture? texture)
    {
        if (texture != null && !keptByTexture.ContainsKey(texture)) kept[key] = keptByTexture[texture] = new Kept(key, texture);
        return texture;
    }

    private static Texture? Hold(Texture? texture)
    {
        if (texture != null && keptByTexture.TryGetValue(texture, out var entry)) entry.holds++;
        return texture;
    }

    private static void Drop(Texture? texture)
    {
        Unload(texture);
        if (texture != null && keptByTexture.TryGetValue(texture, out var entry) && entry.holds == 0) Forget(entry);
    }

    private static void Forget(Kept entry)
    {
        if (kept.TryGetValue(entry.key, out var now) && now == entry) kept.Remove(entry.key);
        keptByTexture.Remove(entry.texture);
        if (entry.texture.Exists) entry.texture.Dispose();
    }

    private static Texture? Make(Key key, Series series, int level)
    {
        if (key.Wear is not { } wear) return MakePlain(key.Path, series, level);
        var reading = Resources.OwnTexture(key.Path + "-masks", isData: true);
        var plain = MakePlain(key.Path, series, level);
        using var masks = reading.GetAwaiter().GetResult();
        if (plain == null || masks == null) return plain;
        using (plain) return plain.Dyed(masks, wear.Club, wear.Seats, Color.White).Unpacked();
    }

    private static Texture? MakePlain(string path, Series series, int level)
    {
        var files = new PassingBytes?[level - series.first + 1];
        try
        {
            Parallel.For(0, files.Length, n => files[n] = Unpacked(Resources.Bytes(series.Path(series.first + n))));
            if (!Assemble(path, files, n => series.Path(series.first + n), out var header)) return null;
            // The picture itself stands first in the data; the stage makes its own smaller copies.
            var texture = Texture.FromRows(header.width, header.height, files[0]!.Span.Slice(HEADER, checked(header.width * header.height * 4)));
            texture.name = System.IO.Path.GetFileName(path);
            return texture.Unpacked();
        }
        finally { foreach (var file in files) file?.Dispose(); }
    }

    /// <summary>
    /// A file as it was before it was packed for shipping: each pixel as its difference from the one before it,
    /// deflated in pieces. A broken file comes back as none.
    /// </summary>
    public static PassingBytes? Unpacked(byte[]? packed)
    {
        if (packed == null || packed.Length < 12 || !packed.AsSpan(0, 4).SequenceEqual("WLAZ"u8)) return null;
        int length = Int(packed, 4), piece = Int(packed, 8);
        if (length is < HEADER or > 1 << 28 || piece < 1024) return null;
        var pieces = new (int At, int Length)[(length + piece - 1) / piece];
        int at = 12;
        for (int i = 0; i < pieces.Length; i++)
        {
            if (at + 4 > packed.Length || Int(packed, at) is var size && (size < 0 || size > packed.Length - at - 4)) return null;
            pieces[i] = (at + 4, size);
            at += 4 + size;
        }
        var file = new PassingBytes(length);
        bool whole = true;
        Parallel.For(0, pieces.Length, i =>
        {
            var part = file.Span.Slice(i * piece, Math.Min(piece, length - i * piece));
            try
            {
                using var deflated = new DeflateStream(new MemoryStream(packed, pieces[i].At, pieces[i].Length), CompressionMode.Decompress);
                deflated.ReadExactly(part);
            }
            catch (Exception error) when (error is InvalidDataException or EndOfStreamException) { whole = false; }
            AddUp(part);
        });
        if (whole) return file;
        file.Dispose();
        return null;
    }

    /// <summary>Four bytes at once, each by itself: the highest bits are added apart, so that nothing runs over into the next byte.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void AddUp(Span<byte> part)
    {
        const uint HIGHEST = 0x80808080;
        uint sum = 0;
        foreach (ref uint four in MemoryMarshal.Cast<byte, uint>(part))
            four = sum = ((sum & ~HIGHEST) + (four & ~HIGHEST)) ^ ((sum ^ four) & HIGHEST);
        for (int n = Math.Max(4, part.Length & ~3); n < part.Length; n++) part[n] += part[n - 4];
    }

    /// <summary>Lays the changes of all others over the first file's picture; false when they don't belong together.</summary>
    private static bool Assemble(string path, PassingBytes?[] files, Func<int, string> nameOf, out Header header)
    {
        header = default;
        if (files.Any(file => file == null)) { Log.Error($"[LevelArt] {path}: a file of its series is missing"); return false; }
        var whole = files[0]!.Span;
        if (!Read(whole, out var first) || first.kind != WHOLE || whole.Length != (long)first.length + HEADER || !HoldsItsPicture(first))
        {
            Log.Error($"[LevelArt] {path}: its series' first level is not a whole texture");
            return false;
        }
        header = first;
        var picture = whole[HEADER..];
        for (int i = 1; i < files.Length; i++)
        {
            var file = files[i]!.Span;
            if (!Read(file, out var patch) || patch.kind != PATCH || patch.generation != first.generation || patch.length != first.length
                || patch.block != first.block || patch.format != first.format || !HoldsItsPicture(patch) || !Fits(file, patch))
            {
                Log.Error($"[LevelArt] {path}: {nameOf(i)} does not follow the level below");
                return false;
            }
            int at = HEADER + 8 * patch.runs;
            for (int run = 0; run < patch.runs; run++)
            {
                int bytes = Int(file, HEADER + run * 8 + 4) * patch.block;
                file.Slice(at, bytes).CopyTo(picture[(Int(file, HEADER + run * 8) * patch.block)..]);
                at += bytes;
            }
            header = patch;
        }
        return true;
    }

    private static bool Read(ReadOnlySpan<byte> file, out Header header)
    {
        header = default;
        if (file.Length < HEADER || !file[..4].SequenceEqual("WLA1"u8) || Int(file, 4) != 1) return false;
        header = new(Int(file, 8), Int(file, 12), Int(file, 16), Int(file, 20), Int(file, 24), Int(file, 28), Int(file, 32), Int(file, 36),
            Int(file, 40), Int(file, 44), Int(file, 56), Int(file, 60), BinaryPrimitives.ReadInt64LittleEndian(file[48..]));
        return header.block >= 1 && header.length > 0 && header.length % header.block == 0;
    }

    // Sizes come from a file: they must be able to hold the picture that they promise.
    private static bool HoldsItsPicture(Header header) =>
        header is { format: RGBA, width: > 0, height: > 0 } && (long)header.width * header.height * 4 <= header.length;

    private static bool Fits(ReadOnlySpan<byte> file, Header header)
    {
        if (header.runs < 0 || file.Length < HEADER + 8L * header.runs) return false;
        long end = 0, total = 0;
        for (int run = 0; run < header.runs; run++)
        {
            long start = Int(file, HEADER + run * 8), count = Int(file, HEADER + run * 8 + 4);
            if (count < 1 || start < end) return false;
            total += count;
            end = start + count;
        }
        return end * header.block <= header.length && file.Length == HEADER + 8L * header.runs + total * header.block;
    }

    private static int Int(ReadOnlySpan<byte> file, int at) => BinaryPrimitives.ReadInt32LittleEndian(file[at..]);
}
