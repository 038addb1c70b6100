using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Colour filters that multiply a picture by a colour, kept because making one costs memory.</summary>
internal static class Tints
{
    private const int MOST = 4096;
    private static readonly Dictionary<uint, SKColorFilter> kept = [];

    public static SKColor Plain(Color c) => new(Color.Channel(c.r), Color.Channel(c.g), Color.Channel(c.b), Color.Channel(c.a));

    /// <summary>None for plain white.</summary>
    public static SKColorFilter? For(Color color)
    {
        var key = Plain(color);
        if ((uint)key == 0xFFFFFFFF) return null;
        if (kept.TryGetValue((uint)key, out var filter)) return filter;
        // Filters in use are held by the paints' own references, so a full store may simply be emptied.
        if (kept.Count >= MOST) kept.Clear();
        return kept[(uint)key] = SKColorFilter.CreateBlendMode(key, SKBlendMode.Modulate);
    }
}
