using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>What both kinds of label share. Measuring needs no frame and no layout.</summary>
public abstract class TextGraphic : Graphic, ILayoutContent
{
    private static readonly SKPaint paint = new() { IsAntialias = true };

    private string text = "";
    private float size = 12;
    private bool bold, italic, wrap = true, even, cutBelow, byGlyphs, markup;
    private Align align = Align.UpperLeft;

    /// <summary>Lines end at "\n".</summary>
    public string Text { get => text; set { value ??= ""; if (text == value) return; text = value; Changed(); } }

    /// <summary>In u.</summary>
    public float Size { get => size; set => Change(ref size, value); }

    public bool Bold { get => bold; set => Change(ref bold, value); }
    public bool Italic { get => italic; set => Change(ref italic, value); }

    /// <summary>Where the text stands in its node's rectangle.</summary>
    public Align Align { get => align; set => Change(ref align, value); }

    /// <summary>Breaks lines at the node's width.</summary>
    public bool Wrap { get => wrap; set => Change(ref wrap, value); }

    /// <summary>Lines are about equally long. About a middle they always are: a single word below a full line looks lost.</summary>
    public bool Even { get => even || (int)align % 3 == 1; set => Change(ref even, value); }

    /// <summary>Leaves out the lines that don't fit the height; the first one always shows.</summary>
    public bool CutBelow { get => cutBelow; set => Change(ref cutBelow, value); }

    /// <summary>Aligns the drawn shape of the letters in place of their lines.</summary>
    public bool ByGlyphs { get => byGlyphs; set => Change(ref byGlyphs, value); }

    /// <summary>Reads tags such as &lt;b&gt;. Names that people typed go through <see cref="Engine.Markup.Literal"/>.</summary>
    public bool Markup { get => markup; set => Change(ref markup, value); }

    // ---- measuring --------------------------------------------------------------------------

    /// <summary>On one line, in u.</summary>
    public float TextWidth => Typesetter.Set(text, Style).Width + Sides;

    /// <summary>On one line at another size.</summary>
    public float WidthAtSize(float other) => Typesetter.Set(text, Style with { Size = other }).Width + Sides;

    /// <summary>Wrapped at the node's width, in u.</summary>
    public float TextHeight => HeightAt(Node.Width);

    public float HeightAt(float width) => LaidAt(width).Height + Ends;

    /// <summary>What the text takes of a box.</summary>
    public Vector2 SizeIn(Vector2 box) { var laid = LaidAt(box.X); return new(laid.Width + Sides, MathF.Min(laid.Height + Ends, box.Y)); }

    /// <summary>The text as it is broken at the node's width.</summary>
    public virtual TextLayout Laid => LaidAt(Node.Width);

    public virtual TextLayout LaidAt(float width) => Typesetter.Set(text, Style, !wrap ? float.PositiveInfinity : (Even ? EvenWidth(width) : width) - Sides);

    /// <summary>The least width at which the text takes no more lines than at this one.</summary>
    public float EvenWidth(float most) => Typesetter.EvenWidth(text, Style, most - Sides) + Sides;

    /// <summary>Ends the text with "…" as late as it still fits. Finds the place by halving: what comes from outside may be of any length.</summary>
    /// <param name="whole">What may be cut; before and after it stands what may not.</param>
    /// <param name="least">So many letters stay, whatever the room.</param>
    public void Cut(string whole, Func<bool> fits, int least = 1, string? before = null, string? after = null)
    {
        if (whole.Length <= least || fits()) return;
        int shown = least;
        for (int tooMany = whole.Length; tooMany - shown > 1;)
        {
            int middle = (shown + tooMany) / 2;
            Show(middle);
            if (fits()) shown = middle; else tooMany = middle;
        }
        Show(shown);

        void Show(int letters)
        {
            int end = Signs.Whole(whole, letters);
            Text = before + whole[..(end < letters ? Signs.After(whole, end) : end)].TrimEnd() + "…" + after;
        }
    }

    public float LineHeight => Typesetter.LineHeight(size);

    public Wish WidthWish => new(0, TextWidth, 0);

    public Wish HeightWish => new(0, TextHeight, 0);

    /// <summary>The caret's place between two characters in the local frame, at the top of their line.</summary>
    /// <param name="leads">Before the second one, rather than behind the first.</param>
    public Vector2 PlaceOf(int caret, bool leads = false) => LineStart(Laid.LineOf(caret)) + new Vector2(Laid.PlaceOf(caret, leads), 0);

    /// <summary>The upper left corner of a line in the local frame.</summary>
    public Vector2 LineStart(int line)
    {
        var laid = Laid;
        var start = StartOf(laid, line, laid.Lines.Count);
        return new(start.X, -(start.Y + laid.Lines[line].Top));
    }

    protected internal override bool IsStill => true;

    protected abstract TextStyle Style { get; }

    /// <summary>Kept free inside the node's rectangle.</summary>
    protected virtual Edges Space => default;

    private float Sides => Space.left + Space.right;
    private float Ends => Space.top + Space.bottom;

    // ---- drawing ----------------------------------------------------------------------------

    public override void Paint(Painter painter, Color color)
    {
        if (text.Length == 0) return;
        var laid = Laid;
        int shown = cutBelow ? laid.LinesIn(Node.Height - Ends) : laid.lines.Length;
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Scale(1, -1);
        for (int i = 0; i < shown; i++)
        {
            var at = StartOf(laid, i, shown);
            Typesetter.DrawLine(canvas, laid, i, at.X, at.Y, paint, Material, color, painter.DrawsCopy);
        }
        canvas.Restore();
    }

    /// <summary>Left end of a line and top of the whole text, from the pivot, y down.</summary>
    private Vector2 StartOf(TextLayout laid, int line, int shown)
    {
        var rect = Node.Rect;
        float left = rect.x + Space.left, width = rect.width - Sides;
        float top = -rect.Top + Space.top, height = rect.height - Ends;
        var last = laid.lines[shown - 1];
        float all = last.Top + last.Height, from = 0;
        if (byGlyphs) (from, all) = (laid.InkTop, laid.InkBottom - laid.InkTop);
        return new(left + (width - laid.lines[line].Width) * ((int)align % 3 / 2f), top - from + (height - all) * ((int)align / 3 / 2f));
    }

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Changed();
    }

    private void Changed() { Version++; LayoutChanged(); }
}
