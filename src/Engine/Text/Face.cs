/*
 * Measures the glyphs of the embedded typeface in up to four cuts and draws by hand a few
 * characters of its own. Face.Of makes a cut when it is first asked for; the indexer then answers
 * from a table or a dictionary and calls Measure only for a character not yet seen. Measure tries
 * OwnGlyphs first, then the ruler, a font as large as the typeface's units per em, and divides by
 * that size. Nothing empties these caches, so the fonts and outlines handed out are shared:
 * callers must not change or dispose them.
 */
using System.Text;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>One cut of the game's typeface: regular or bold, upright or slanted. Measures are shares of the size.</summary>
internal sealed class Face
{
    /// <summary>
    /// Sideways shift for each step down. As y grows down, a point 1 above the baseline moves .21
    /// to the right.
    /// </summary>
    public const float SLANT = -.21f;

    private static readonly SKTypeface variable = Open();
    private static readonly Face?[] faces = new Face?[4];

    private readonly Glyph[] latin = new Glyph[0x250];
    private readonly Dictionary<int, Glyph> others = [];
    private readonly Dictionary<float, SKFont> fonts = [];
    private readonly TypefaceCut cut;
    private readonly SKFont ruler;
    private readonly bool slanted, bold;

    private Face(bool bold, bool slanted)
    {
        (this.bold, this.slanted) = (bold, slanted);
        cut = TypefaceCut.Of(variable, weight: bold ? 700 : 400, width: 75, wordWidth: bold ? 6.316f : 6.183f);
        // Font reads both the cut and the slant, so they must be set before this.
        ruler = Font(cut.UnitsPerEm);
    }

    /// <summary>Own is an outline of ours for a character that the typeface lacks.</summary>
    public readonly record struct Glyph(ushort Id, float Advance, float InkTop, float InkBottom, SKPath? Own, bool Known)
    {
        /// <summary>A box stands for it, unless another typeface has it.</summary>
        public bool IsMissing => Id == 0 && Own == null && InkTop != InkBottom;
    }

    /// <summary>
    /// Bold counts 1 and slanted 2, so bold and slanted together take place 3, the last.
    /// </summary>
    public static Face Of(bool bold, bool slanted) => faces[(bold ? 1 : 0) + (slanted ? 2 : 0)] ??= new(bold, slanted);

    public Glyph this[int character]
    {
        get
        {
            // An entry not yet measured is a default Glyph with Known false; that tells it from a
            // measured one without width, such as a line break.
            if (character < latin.Length) return latin[character] is { Known: true } known ? known : latin[character] = Measure(character);
            if (!others.TryGetValue(character, out var glyph)) others[character] = glyph = Measure(character);
            return glyph;
        }
    }

    public bool Has(int character) => OwnGlyphs.Find(character, bold) != null || ruler.ContainsGlyph(character);

    public SKFont Font(float size)
    {
        if (fonts.TryGetValue(size, out var font)) return font;
        font = cut.Font(size);
        font.SkewX = slanted ? SLANT : 0;
        return fonts[size] = font;
    }

    private Glyph Measure(int character)
    {
        if (OwnGlyphs.Find(character, bold) is { } own) return new(0, own.Advance, -own.Outline.TightBounds.Top, -own.Outline.TightBounds.Bottom, own.Outline, true);
        // Top and bottom of the ink are equal here, so IsMissing stays false although the id is 0.
        if (character is '\n' or '\r' or 0x200B or 0xFEFF) return new(0, 0, 0, 0, null, true);
        if (character is '\t') return this[' '] with { Advance = this[' '].Advance * 4 };
        ushort id = ruler.GetGlyph(character);
        Span<float> widths = stackalloc float[1];
        Span<SKRect> bounds = stackalloc SKRect[1];
        ruler.GetGlyphWidths([id], widths, bounds);
        // The minus turns bounds that grow down into heights above the baseline. With 2048 units,
        // an advance of 1024 becomes .5.
        return new(id, widths[0] / ruler.Size, -bounds[0].Top / ruler.Size, -bounds[0].Bottom / ruler.Size, null, true);
    }

    private static SKTypeface Open()
    {
        // Runs while the type is initialised, so a failure here makes every use of Face throw.
        using var stream = typeof(Face).Assembly.GetManifestResourceStream("Roboto.ttf") ?? throw new InvalidOperationException("The typeface is missing from the engine.");
        return SKTypeface.FromStream(stream) ?? throw new InvalidOperationException("The typeface can't be read.");
    }
}

/// <summary>Characters that the game writes and its typeface lacks. Outlines have size 1, y down from the baseline.</summary>
internal static class OwnGlyphs
{
    private static readonly Dictionary<(int, bool), (SKPath, float)> made = [];

    public static (SKPath Outline, float Advance)? Find(int character, bool bold)
    {
        // A new character must be added here and in the switch below, whose last case takes
        // whatever remains.
        if (character is not ('⋯' or '→' or '✓' or '⌖')) return null;
        if (made.TryGetValue((character, bold), out var known)) return known;
        float stroke = bold ? .11f : .08f;
        var (strokes, advance) = character switch
        {
            '⋯' => ("M .13 -.36 h 0 M .4 -.36 h 0 M .67 -.36 h 0", .8f),
            '→' => ("M .07 -.33 H .7 M .48 -.55 L .7 -.33 L .48 -.11", .78f),
            '✓' => ("M .08 -.33 L .27 -.12 L .62 -.62", .7f),
            _ => ("M .4 -.72 V 0 M .04 -.36 H .76 M .63 -.36 A .23 .23 0 1 1 .17 -.36 A .23 .23 0 1 1 .63 -.36 Z", .8f),
        };
        using var lines = SKPath.ParseSvgPathData(strokes);
        // The dots are lines of no length, visible only through their round caps: .08 * 1.4 = .112
        // across in regular.
        using var pen = new SKPaint { Style = SKPaintStyle.Stroke, StrokeWidth = character == '⋯' ? stroke * 1.4f : stroke, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
        // A scale of its own keeps the curves of such small outlines smooth.
        var outline = pen.GetFillPath(lines, new SKMatrix(100, 0, 0, 0, 100, 0, 0, 0, 1)) ?? new SKPath();
        return made[(character, bold)] = (outline, advance);
    }
}
