using System.Collections.Concurrent;
using System.Text;
using SkiaSharp;
using Svg.Skia;

namespace Kestova.Engine;

/// <summary>
/// Art and data by the path the game uses, without file ending. Paths are looked up in the list of
/// shipped files and never joined to a folder, since some come from saved careers. Missing is none.
/// </summary>
public static class Resources
{
    private static readonly string[] pictures = [".svg", ".png", ".webp", ".jpg"], texts = [".json", ".txt", ".csv"],
        raw = [".wla", ".bytes", ".bin", ".json", ".txt", ".csv", ".png", ".wav"], shaders = [".sksl"], sounds = [".wav"];

    private static readonly Dictionary<string, Sprite?> sprites = [];
    private static readonly Dictionary<(string, bool), Texture?> textures = [];
    private static readonly ConcurrentDictionary<string, string?> readTexts = [];
    private static readonly Dictionary<string, ShaderSource?> readShaders = [];
    private static readonly Lock svgGate = new();

    private static Lazy<Dictionary<string, string>> index = new(() => List(Path.Combine(AppContext.BaseDirectory, "assets")));

    /// <summary>Lists another folder, for tools and tests.</summary>
    public static void UseFolder(string folder) { Forget(); index = new(() => List(folder)); }

    /// <summary>Every shipped file, by path with ending.</summary>
    public static IEnumerable<string> Files => index.Value.Keys;

    /// <summary>For pictures that need not be there.</summary>
    public static bool HasPicture(string path) => Find(path, pictures) != null;

    /// <summary>How often the list of files was asked; for the test that answers are remembered.</summary>
    public static int LookUps { get; private set; }

    public static Sprite? Sprite(string path)
    {
        if (sprites.TryGetValue(path, out var known)) return known;
        return sprites[path] = ReadSprite(FindPicture(path), NameOf(path));
    }

    /// <summary>A data picture holds numbers in its channels.</summary>
    public static Texture? Texture(string path, bool isData = false)
    {
        if (textures.TryGetValue((path, isData), out var known) && known is not { Exists: false }) return known;
        return textures[(path, isData)] = ReadTexture(FindPicture(path), NameOf(path), isData);
    }

    /// <summary>Workers may ask, too.</summary>
    public static string? Text(string path)
    {
        if (readTexts.TryGetValue(path, out var known)) return known;
        return readTexts[path] = Find(path, texts) is { } file ? File.ReadAllText(file, Encoding.UTF8) : null;
    }

    /// <summary>Not kept in memory.</summary>
    public static byte[]? Bytes(string path) => Find(path, raw) is { } file ? File.ReadAllBytes(file) : null;

    public static ShaderSource? Shader(string path)
    {
        if (readShaders.TryGetValue(path, out var known)) return known;
        return readShaders[path] = Find(path, shaders) is { } file ? new ShaderSource(path, File.ReadAllText(file)) : null;
    }

    /// <summary>The file of a sound, for the mixer.</summary>
    internal static byte[]? SoundFile(string path) => Find(path, sounds) is { } file ? File.ReadAllBytes(file) : null;

    // ---- off the main thread ------------------------------------------------------------------

    /// <summary>Ready to be drawn: a worker has unpacked it.</summary>
    public static async Task<Texture?> TextureAsync(string path, bool isData = false)
    {
        if (textures.TryGetValue((path, isData), out var known) && known is not { Exists: false }) return known;
        var file = FindPicture(path);
        var read = await Task.Run(() => ReadTexture(file, NameOf(path), isData)?.Unpacked());
        return textures[(path, isData)] = read;
    }

    /// <summary>The same for a sprite.</summary>
    public static async Task<Sprite?> SpriteAsync(string path)
    {
        if (sprites.TryGetValue(path, out var known)) return known;
        var file = FindPicture(path);
        var read = await Task.Run(() =>
        {
            var sprite = ReadSprite(file, NameOf(path));
            sprite?.Texture?.Unpacked();
            return sprite;
        });
        return sprites[path] = read;
    }

    /// <summary>A texture for the caller alone, made ready to be drawn by a worker. The main thread may wait for it.</summary>
    public static Task<Texture?> OwnTexture(string path, bool isData = false)
    {
        var file = FindPicture(path);
        return Task.Run(() => ReadTexture(file, NameOf(path), isData)?.Unpacked());
    }

    // ---- letting go -----------------------------------------------------------------------------

    /// <summary>Forgets what was loaded. Views that still show a picture keep it alive.</summary>
    public static void ReleaseUnused() { sprites.Clear(); textures.Clear(); readTexts.Clear(); Flattened.Forget(); }

    /// <summary>Forgets one texture; another view that shows it is not disturbed.</summary>
    public static void Release(Texture texture)
    {
        foreach (var (key, value) in textures)
            if (value == texture) { textures.Remove(key); return; }
    }

    private static void Forget() { ReleaseUnused(); readShaders.Clear(); }

    // ---- the list of files ------------------------------------------------------------------------

    private static Dictionary<string, string> List(string folder)
    {
        var found = new Dictionary<string, string>(StringComparer.Ordinal);
        if (!Directory.Exists(folder)) return found;
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            found[Path.GetRelativePath(folder, file).Replace('\\', '/')] = file;
        return found;
    }

    private static string? Find(string path, string[] endings)
    {
        LookUps++;
        foreach (var ending in endings)
            if (index.Value.TryGetValue(path + ending, out var file)) return file;
        return null;
    }

    /// <summary>A page goes on without a picture, so that a path put together wrongly would only show as a gap: it is told.</summary>
    private static string? FindPicture(string path)
    {
        var file = Find(path, pictures);
        if (file == null) Log.Error($"There is no picture \"{path}\".");
        return file;
    }

    private static string NameOf(string path) => path[(path.LastIndexOf('/') + 1)..];

    // ---- reading -------------------------------------------------------------------------------------

    private static Sprite? ReadSprite(string? file, string name)
    {
        if (file == null) return null;
        if (!file.EndsWith(".svg", StringComparison.Ordinal)) return ReadTexture(file, name, false) is { } texture ? new Sprite(texture) : null;
        return ReadDrawing(file) is { } picture ? new Sprite(new Drawing(picture), name) : null;
    }

    private static SKPicture? ReadDrawing(string file)
    {
        try
        {
            // The build leaves most drawings beside their files in a form that needs no reading.
            string compiled = Path.ChangeExtension(file, ".skp");
            if (File.Exists(compiled) && SKPicture.Deserialize(File.ReadAllBytes(compiled)) is { } ready) return ready;
            // The reader of drawings keeps shared tables, so one works at a time.
            lock (svgGate) return new SKSvg().Load(file);
        }
        catch (Exception error) when (error is not OutOfMemoryException)
        {
            Log.Exception(error, $"drawing \"{Path.GetFileName(file)}\"");
            return null;
        }
    }

    private static Texture? ReadTexture(string? file, string name, bool isData)
    {
        if (file == null) return null;
        Texture? texture;
        if (file.EndsWith(".svg", StringComparison.Ordinal))
        {
            if (ReadDrawing(file) is not { } picture) return null;
            texture = new Texture(new Drawing(picture).At(1));
        }
        else texture = Engine.Texture.FromFile(File.ReadAllBytes(file), isData);
        if (texture != null) texture.name = name;
        return texture;
    }
}
