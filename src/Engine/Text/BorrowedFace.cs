using System.Globalization;
using System.Runtime.InteropServices;
using HarfBuzzSharp;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// A typeface of the machine. Its letters are shaped: in many scripts they join, change places and stand on one
/// another. Measures are shares of the size.
/// </summary>
internal sealed class BorrowedFace
{
    private const int UNIT = 1 << 14;
    private const int ZERO_WIDTH_JOINER = 0x200D;

    /// <summary>A Sinhala letter and the vowel sign that stands behind it.</summary>
    private const string SYLLABLE = "\u0D9A\u0DCF";

    private static readonly Tag definitions = new('G', 'D', 'E', 'F');

    /// <summary>A glyph, from the left end of the letters that it stands for; y grows down.</summary>
    public readonly record struct Piece(ushort Glyph, int Character, float X, float Y);

    /// <summary>Characters set in one go. The width of joined letters stands with the first of them.</summary>
    public sealed record Run(int First, int Length, BorrowedFace Face, bool FromRight, float[] Widths, Piece[] Pieces);

    private readonly SKTypeface typeface;
    private readonly SKFont ruler;
    private readonly HarfBuzzSharp.Font shaper;
    private readonly bool thickens;
    private readonly Dictionary<(float, bool), SKFont> fonts = [];

    public BorrowedFace(SKTypeface typeface, bool bold)
    {
        this.typeface = typeface;
        ruler = new(typeface);
        thickens = bold && !typeface.IsBold;
        shaper = Shaper(Table);
        if (!SqueezesSigns()) return;
        shaper.Dispose();
        shaper = Shaper(tag => tag == definitions ? Blob.Empty : Table(tag));
    }

    private static HarfBuzzSharp.Font Shaper(Func<Tag, Blob> table)
    {
        var shaper = new HarfBuzzSharp.Font(new HarfBuzzSharp.Face((_, tag) => table(tag)));
        shaper.SetScale(UNIT, UNIT);
        shaper.SetFunctionsOpenType();
        return shaper;
    }

    /// <summary>Some typefaces define the signs behind a letter as marks, which get no room of their own.</summary>
    private bool SqueezesSigns()
    {
        if (!ruler.ContainsGlyphs(SYLLABLE)) return false;
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(SYLLABLE);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer);
        return buffer.GetGlyphPositionSpan() is [_, { XAdvance: 0 }];
    }

    public bool Has(int character) => ruler.ContainsGlyph(character);

    /// <summary>Some letters are only there to leave a gap. Pictures have colours in place of an outline.</summary>
    public bool HasInk(int character)
    {
        Span<SKRect> bounds = stackalloc SKRect[1];
        ruler.GetGlyphWidths([ruler.GetGlyph(character)], default, bounds);
        return character >= SystemTypefaces.FIRST_PICTURE || !bounds[0].IsEmpty;
    }

    /// <summary>Joins letters or changes the one before it, and is nothing by itself.</summary>
    public static bool IsJoiner(int character) => character == ZERO_WIDTH_JOINER
        || CharUnicodeInfo.GetUnicodeCategory(character) is UnicodeCategory.Format or UnicodeCategory.NonSpacingMark or UnicodeCategory.SpacingCombiningMark or UnicodeCategory.EnclosingMark;

    public SKFont Font(float size, bool slanted)
    {
        if (fonts.TryGetValue((size, slanted), out var font)) return font;
        return fonts[(size, slanted)] = new SKFont(typeface, size)
        {
            Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true, Edging = SKFontEdging.Antialias, SkewX = slanted ? Engine.Face.SLANT : 0, Embolden = thickens,
        };
    }

    public Run Shape(string text, int first, int length)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        buffer.AddUtf16(text, first, length);
        buffer.GuessSegmentProperties();
        bool fromRight = buffer.Direction == Direction.RightToLeft;
        shaper.Shape(buffer);
        var infos = buffer.GetGlyphInfoSpan();
        var positions = buffer.GetGlyphPositionSpan();
        var widths = new float[length];
        var pieces = new Piece[infos.Length];
        for (int i = 0; i < pieces.Length; i++)
        {
            int character = (int)infos[i].Cluster;
            // Glyphs come as they stand, from left to right, those of one cluster together.
            float x = widths[character - first] + positions[i].XOffset / (float)UNIT;
            pieces[i] = new((ushort)infos[i].Codepoint, character, x, -positions[i].YOffset / (float)UNIT);
            widths[character - first] += positions[i].XAdvance / (float)UNIT;
        }
        return new(first, length, this, fromRight, widths, pieces);
    }

    private Blob Table(Tag tag)
    {
        if (!typeface.TryGetTableData(tag, out var data) || data.Length == 0) return Blob.Empty;
        nint memory = Marshal.AllocHGlobal(data.Length);
        Marshal.Copy(data, 0, memory, data.Length);
        return new(memory, data.Length, MemoryMode.ReadOnly, () => Marshal.FreeHGlobal(memory));
    }
}
