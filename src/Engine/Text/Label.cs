using System.Numerics;

namespace Kestova.Engine;

/// <summary>A plain text: wraps or runs on, and can shrink until it fits.</summary>
public sealed class Label : TextGraphic
{
    private float letterSpacing, lineSpacing = 1, smallest = 10, largest = 40;
    private bool bestFit;

    /// <summary>In u, added after each character.</summary>
    public float LetterSpacing { get => letterSpacing; set => Change(ref letterSpacing, value); }

    /// <summary>A factor of the line height.</summary>
    public float LineSpacing { get => lineSpacing; set => Change(ref lineSpacing, value); }

    /// <summary>Takes the largest whole size between the two limits that fits the node's rectangle.</summary>
    public bool BestFit { get => bestFit; set => Change(ref bestFit, value); }
    public float SmallestSize { get => smallest; set => Change(ref smallest, value); }
    public float LargestSize { get => largest; set => Change(ref largest, value); }

    protected override TextStyle Style => new(Size, Bold, Italic) { Markup = Markup, LetterSpacing = letterSpacing, LineSpacing = lineSpacing };

    /// <summary>The size that is drawn.</summary>
    public float ShownSize
    {
        get
        {
            if (!bestFit) return Size;
            var box = Node.Size;
            for (float size = MathF.Floor(largest); size > smallest; size--)
            {
                var laid = SetAt(size, box.X);
                if (laid.Height <= box.Y + .01f && laid.Width <= box.X + .01f && !laid.BreaksWord) return size;
            }
            return smallest;
        }
    }

    public override TextLayout LaidAt(float width) => bestFit ? SetAt(ShownSize, width) : base.LaidAt(width);

    /// <summary>What has shrunk as far as it may ends with "…" rather than at its last blank or within a word.</summary>
    public override TextLayout Laid => base.Laid is var laid && bestFit && CutBelow && laid.Lines.Count > 1 && (laid.LinesIn(Node.Height) == 1 || laid.BreaksWord)
        ? Typesetter.Set(Text, Style with { Size = ShownSize }, Node.Width, cut: true)
        : laid;

    private TextLayout SetAt(float size, float width) => Typesetter.Set(Text, Style with { Size = size }, Wrap ? width : float.PositiveInfinity);
}

/// <summary>A text with margins and finer spacings; a line that is too long can end with "…".</summary>
public sealed class RichLabel : TextGraphic
{
    private float letterSpacing, lineSpacing;
    private Edges margins;
    private bool cutLine;

    /// <summary>In hundredths of the size.</summary>
    public float LetterSpacing { get => letterSpacing; set => Change(ref letterSpacing, value); }

    /// <summary>Added between lines, in hundredths of the size.</summary>
    public float LineSpacing { get => lineSpacing; set => Change(ref lineSpacing, value); }

    /// <summary>Kept free on each side; negative lets the text out.</summary>
    public Edges Margins { get => margins; set => Change(ref margins, value); }

    /// <summary>One line, cut with "…" where it doesn't fit.</summary>
    public bool CutLine { get => cutLine; set => Change(ref cutLine, value); }

    protected override Edges Space => margins;

    protected override TextStyle Style => new(Size, Bold, Italic)
    {
        Markup = Markup, LetterSpacing = letterSpacing * Size / 100,
        LineSpacing = 1 + lineSpacing / 100 * Typesetter.FONT_SIZE / Typesetter.FONT_LINE_HEIGHT,
    };

    public override TextLayout LaidAt(float width) =>
        cutLine ? Typesetter.Set(Text, Style, width - margins.left - margins.right, cut: true) : base.LaidAt(width);
}
