/*
 * Lays out the child nodes of a group in a row, a column or a grid. Layout reads a group's wishes
 * when it measures, and calls Arrange for axis 0 (widths) down the tree before axis 1 (heights),
 * since a height may depend on a settled width. Wishes come up from the children through AskChild
 * or, in a grid, from the cell size; places go down through Put. What Put returns becomes the
 * result of Arrange and tells Layout whether another round is due. Children that are off or
 * ignored take no part.
 */
using System.Numerics;

namespace Kestova.Engine;

/// <summary>Places its children. While it is switched off they stay where they are and may slide.</summary>
public abstract class LayoutGroup : Component, ILayoutContent
{
    private Edges padding;
    /// <summary>
    /// Share reads this as a number: MiddleRight is 5, so 5 % 3 / 2f gives 1 across and 5 / 3 / 2f
    /// gives 0.5 down. Another order in Align would break that.
    /// </summary>
    private Align align = Align.UpperLeft;
    private bool sizesWidth = true, sizesHeight = true, stretchesWidth, stretchesHeight;

    public Edges Padding { get => padding; set { padding = value; LayoutChanged(); } }
    public Align Align { get => align; set { align = value; LayoutChanged(); } }

    /// <summary>Gives the children the width they ask for; else they keep their own.</summary>
    public bool SizesWidth { get => sizesWidth; set { sizesWidth = value; LayoutChanged(); } }
    public bool SizesHeight { get => sizesHeight; set { sizesHeight = value; LayoutChanged(); } }

    /// <summary>Shares what is left among the children.</summary>
    public bool StretchesWidth { get => stretchesWidth; set { stretchesWidth = value; LayoutChanged(); } }
    public bool StretchesHeight { get => stretchesHeight; set { stretchesHeight = value; LayoutChanged(); } }

    public abstract Wish WidthWish { get; }
    public abstract Wish HeightWish { get; }

    /// <summary>
    /// Runs after a fitter on the same node and before the children arrange their own, so Node.Size
    /// is up to date for this axis. Return true only for a real change, or Layout.Settle uses up
    /// its four rounds.
    /// </summary>
    internal abstract bool Arrange(int axis);

    protected bool Sizes(int axis) => axis == 0 ? sizesWidth : sizesHeight;
    protected bool Stretches(int axis) => axis == 0 ? stretchesWidth : stretchesHeight;
    protected float Before(int axis) => axis == 0 ? padding.left : padding.top;
    protected float Around(int axis) => axis == 0 ? padding.left + padding.right : padding.top + padding.bottom;

    /// <summary>0 at the left or top, 0.5 in the middle, 1 at the right or bottom.</summary>
    protected float Share(int axis) => axis == 0 ? (int)align % 3 / 2f : (int)align / 3 / 2f;

    protected Wish AskChild(Node child, int axis)
    {
        // A child that keeps its size asks for exactly that, leaving nothing to squeeze or
        // stretch.
        if (!Sizes(axis)) { float own = Layout.Along(child.Size, axis); return new(own, own, 0); }
        var wish = Layout.Ask(child, axis);
        // A weight of at least 1 lets children that ask for no stretch share equally; one that
        // asks for 2 still gets twice as much.
        return Stretches(axis) ? wish with { Flexible = MathF.Max(1, wish.Flexible) } : wish;
    }

    /// <summary>Puts a child at a distance from the left or upper edge; true when that moved it.</summary>
    protected bool Put(Node child, int axis, float at, float? size)
    {
        var position = child.Position;
        var grown = child.Growth;
        var corner = new Vector2(0, 1);
        // The places below count from the parent's upper left corner, so both anchors must lie
        // there. The size is read before and written back after, because it may depend on the
        // anchors.
        if (child.AnchorMin != corner || child.AnchorMax != corner)
        {
            var kept = child.Size;
            child.Anchor = corner;
            child.Size = kept;
        }
        // The size goes first, as the position is worked out from it.
        if (size is { } s) { if (axis == 0) child.Width = s; else child.Height = s; }
        // A position is that of the pivot, and Y points up: at 10, with height 40 and pivot 0.5, Y
        // becomes -(10 + 20) = -30.
        if (axis == 0) child.X = at + child.Pivot.X * child.Width;
        else child.Y = -(at + (1 - child.Pivot.Y) * child.Height);
        return child.Position != position || child.Growth != grown;
    }
}

/// <summary>Children in a line: across for a row, downwards for a column.</summary>
public abstract class LineGroup(int main) : LayoutGroup
{
    private readonly List<Node> counted = [];
    private float spacing;

    public float Spacing { get => spacing; set { spacing = value; LayoutChanged(); } }

    public override Wish WidthWish => Total(0);
    public override Wish HeightWish => Total(1);

    /// <summary>
    /// Along the line the children add up; across it the largest one decides.
    /// </summary>
    private Wish Total(int axis)
    {
        float least = 0, preferred = 0, flexible = 0;
        int n = 0;
        foreach (var child in Node.children)
        {
            if (!Layout.Counts(child)) continue;
            var wish = AskChild(child, axis);
            if (axis == main) { least += wish.Least; preferred += wish.Preferred; flexible += wish.Flexible; }
            else { least = MathF.Max(least, wish.Least); preferred = MathF.Max(preferred, wish.Preferred); flexible = MathF.Max(flexible, wish.Flexible); }
            n++;
        }
        // Gaps lie only between children: three with a spacing of 10 add 20. Flexible gets no
        // extra, being a weight and not a length.
        float extra = Around(axis) + (axis == main && n > 1 ? spacing * (n - 1) : 0);
        return new(least + extra, preferred + extra, flexible);
    }

    internal override bool Arrange(int axis)
    {
        counted.Clear();
        foreach (var child in Node.children) if (Layout.Counts(child)) counted.Add(child);
        if (counted.Count == 0) return false;
        float inner = Layout.Along(Node.Size, axis) - Around(axis);
        bool changed = false;
        if (axis != main)
        {
            foreach (var child in counted)
            {
                var wish = AskChild(child, axis);
                // A flexible child fills the box and another takes what it prefers as far as that
                // fits, but neither goes below its least, so it may stick out.
                float size = !Sizes(axis) ? wish.Preferred : wish.Flexible > 0 ? MathF.Max(inner, wish.Least) : MathF.Max(wish.Least, MathF.Min(wish.Preferred, inner));
                changed |= Put(child, axis, Before(axis) + (inner - size) * Share(axis), Sizes(axis) ? size : null);
            }
            return changed;
        }
        var total = Total(axis);
        // The total includes the padding that inner has already lost; without taking it off it
        // would count twice.
        float room = inner - (total.Preferred - Around(axis));
        // The part of the way from preferred to least that all must go. Two children of 80, least
        // 40, in 100 lack 60 of a possible 80, so 0.75, and each ends at 50. Capped at 1, beyond
        // which the line overflows.
        float squeeze = room < 0 && total.Preferred > total.Least ? MathF.Min(1, -room / (total.Preferred - total.Least)) : 0;
        float perFlex = room > 0 && total.Flexible > 0 ? room / total.Flexible : 0;
        // Alignment matters only when room is left and nobody stretches into it; an overflowing
        // line starts at the padding.
        float at = Before(axis) + (perFlex == 0 && room > 0 ? room * Share(axis) : 0);
        foreach (var child in counted)
        {
            var wish = AskChild(child, axis);
            float size = wish.Preferred - (wish.Preferred - wish.Least) * squeeze + wish.Flexible * perFlex;
            changed |= Put(child, axis, at, Sizes(axis) ? size : null);
            at += size + spacing;
        }
        return changed;
    }
}

public sealed class RowGroup() : LineGroup(0);

public sealed class ColumnGroup() : LineGroup(1);

/// <summary>Cells of one size in a fixed number of columns, filled row by row.</summary>
public sealed class GridGroup : LayoutGroup
{
    private int columns = 2;
    private Vector2 cell = new(100), spacing;

    /// <summary>
    /// At least 1, since rows and places are found by dividing by it.
    /// </summary>
    public int Columns { get => columns; set { columns = Math.Max(1, value); LayoutChanged(); } }
    public Vector2 Cell { get => cell; set { cell = value; LayoutChanged(); } }
    public Vector2 Spacing { get => spacing; set { spacing = value; LayoutChanged(); } }

    private int Count { get { int n = 0; foreach (var child in Node.children) if (Layout.Counts(child)) n++; return n; } }

    public override Wish WidthWish => Of(columns, 0);
    /// <summary>
    /// Rounds up to whole rows: 7 children in 3 columns give (7 + 2) / 3 = 3.
    /// </summary>
    public override Wish HeightWish => Of((Count + columns - 1) / columns, 1);

    private Wish Of(int n, int axis)
    {
        float size = Around(axis) + n * Layout.Along(cell, axis) + Math.Max(0, n - 1) * Layout.Along(spacing, axis);
        return new(size, size, 0);
    }

    internal override bool Arrange(int axis)
    {
        float room = Layout.Along(Node.Size, axis) - (axis == 0 ? WidthWish : HeightWish).Preferred;
        float start = Before(axis) + MathF.Max(0, room) * Share(axis);
        bool changed = false;
        int i = 0;
        foreach (var child in Node.children)
        {
            if (!Layout.Counts(child)) continue;
            // In 3 columns, child 4 (counted from 0) stands in column 1 of row 1.
            int place = axis == 0 ? i % columns : i / columns;
            changed |= Put(child, axis, start + place * (Layout.Along(cell, axis) + Layout.Along(spacing, axis)), Layout.Along(cell, axis));
            i++;
        }
        return changed;
    }
}
