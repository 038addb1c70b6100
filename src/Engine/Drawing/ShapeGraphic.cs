using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// A drawing made of paths. It is filled when it is marked dirty or gets another size, and then
/// coloured, faded and clipped like an image. No tap target unless told.
/// </summary>
public class ShapeGraphic : Graphic
{
    [NotCopied] private readonly Sketch sketch = new();
    [NotCopied] private bool dirty = true;
    [NotCopied] private RestingPicture? resting;
    private Painting? draws;

    /// <summary>Fills the drawing; it gets the node's rectangle in the local frame.</summary>
    public Action<Sketch, Rect>? Draws { get => draws?.Call; set { draws = value == null ? null : new(value); Redraw(); } }

    public override bool TakesTaps { get; set; } = false;

    /// <summary>Has the drawing filled anew before it is next shown.</summary>
    public void Redraw() { dirty = true; Version++; LookChanged(); }

    protected internal override bool IsStill => true;

    protected virtual void Fill(Sketch sketch, Rect rect) => draws?.Call(sketch, rect);

    protected override void SizeChanged() => Redraw();

    internal override bool DrawKept(Painter painter, Color color)
    {
        Refill();
        // Pieces that lie on one another shine through when they fade, each by itself.
        if (!sketch.IsCostly || Material is { NeedsBelow: true } || color.a < 1 && sketch.Count > 1) return false;
        float scale = painter.PixelsPerUnit;
        if (sketch.Ink.width * sketch.Ink.height * scale * scale < RestingPicture.LEAST) return false;
        return (resting ??= new()).Draw(painter, this, color, new(null, sketch.Ink, default, Tints.Plain(color.WithAlpha(1)), Material, HashCode.Combine(Version, Material?.InputsSeen)));
    }

    public override void Paint(Painter painter, Color color)
    {
        Refill();
        sketch.Draw(painter.Canvas, Material, color);
    }

    private void Refill()
    {
        if (!dirty) return;
        dirty = false;
        sketch.Clear();
        Fill(sketch, Node.Rect);
    }

    // A copied node loses the listeners that code added, and must keep how it looks.
    private sealed record Painting(Action<Sketch, Rect> Call);

    protected void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Redraw();
    }
}

/// <summary>Fills its rectangle with an ellipse.</summary>
public class Disc : ShapeGraphic
{
    protected override void Fill(Sketch sketch, Rect rect) => sketch.Ellipse(rect.Centre, rect.Size / 2, Color.White);
}

/// <summary>A ring or a part of one. Without radii it fills the node's rectangle.</summary>
public sealed class RingSector : ShapeGraphic
{
    private float outer = -1, thickness = 2, from = 90, sweep = -360;

    /// <summary>In u; below 0 it is half the node's width.</summary>
    public float Outer { get => outer; set => Change(ref outer, value); }

    /// <summary>In u, inwards; as much as the radius gives a pie.</summary>
    public float Thickness { get => thickness; set => Change(ref thickness, value); }

    /// <summary>Degrees, anticlockwise from the right.</summary>
    public float From { get => from; set => Change(ref from, value); }

    /// <summary>Degrees; negative runs clockwise.</summary>
    public float Sweep { get => sweep; set => Change(ref sweep, value); }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        float r = outer < 0 ? MathF.Min(rect.width, rect.height) / 2 : outer;
        sketch.Sector(rect.Centre, r, MathF.Max(0, r - thickness), from, sweep, Color.White);
    }
}

/// <summary>A box with four radii and a rim; radii beyond half its height make a pill.</summary>
public sealed class RoundedBox : ShapeGraphic
{
    private Vector4 radii = new(6);
    private float rim;
    private Color rimColor = Color.Black;
    private Color? lower;

    /// <summary>All four corners, in u.</summary>
    public float Radius { get => radii.X; set => Change(ref radii, new(value)); }

    /// <summary>Upper left, upper right, lower right, lower left.</summary>
    public Vector4 Radii { get => radii; set => Change(ref radii, value); }

    /// <summary>Width of the rim inside the rectangle, in u.</summary>
    public float Rim { get => rim; set => Change(ref rim, value); }

    /// <summary>The rim keeps this colour whatever the graphic's is.</summary>
    public Color RimColor { get => rimColor; set => Change(ref rimColor, value); }

    /// <summary>Runs from white at the top to this colour at the bottom.</summary>
    public Color? Lower { get => lower; set => Change(ref lower, value); }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        Fill inner = lower is { } end ? Engine.Fill.Linear(new(0, rect.Top), new(0, rect.y), Color.White, end) : Color.White;
        if (rim <= 0) { sketch.Box(rect, radii, inner); return; }
        // The rim is a ring of its own: laid under the face it would shine through its smooth edge.
        var face = rect.Grown(Edges.All(-rim));
        var faceRadii = Vector4.Max(Vector4.Zero, Vector4.Min(radii, new(MathF.Min(rect.width, rect.height) / 2)) - new Vector4(rim));
        sketch.Box(rect.Grown(Edges.All(-rim / 2)), Vector4.Max(Vector4.Zero, faceRadii + new Vector4(rim / 2)), inner);
        sketch.Path(path =>
        {
            path.FillType = SkiaSharp.SKPathFillType.EvenOdd;
            Sketch.AddBox(path, rect, radii);
            Sketch.AddBox(path, face, faceRadii);
        }, Engine.Fill.Own(rimColor));
    }
}

/// <summary>A line through points of the local frame, with round joints.</summary>
public sealed class Polyline : ShapeGraphic
{
    private Vector2[] points = [];
    private float width = 2, shown = 1;
    private Vector2 dash;

    public Vector2[] Points { get => points; set { points = value; Redraw(); } }
    public float Width { get => width; set => Change(ref width, value); }

    /// <summary>The share of its length that is drawn.</summary>
    public float Shown { get => shown; set => Change(ref shown, value); }

    /// <summary>Lengths of dash and gap, in u.</summary>
    public Vector2 Dash { get => dash; set => Change(ref dash, value); }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (points.Length > 1) sketch.Line(points, new Stroke(width) { Shown = shown, Dash = dash }, Color.White);
    }
}

/// <summary>A convex or other simple polygon, its points as shares of the rectangle.</summary>
public sealed class Polygon : ShapeGraphic
{
    private Vector2[] shares = [new(0, 0), new(.5f, 1), new(1, 0)];

    /// <summary>A triangle pointing up, unless told otherwise.</summary>
    public Vector2[] Shares { get => shares; set { shares = value; Redraw(); } }

    protected override void Fill(Sketch sketch, Rect rect) =>
        sketch.Polygon(Array.ConvertAll(shares, share => rect.Min + share * rect.Size), Color.White);
}

/// <summary>A light or shadow that fades from the middle of its rectangle to its rim.</summary>
public sealed class Glow : ShapeGraphic
{
    protected override void Fill(Sketch sketch, Rect rect)
    {
        float r = MathF.Max(rect.width, rect.height) / 2;
        if (r <= 0) return;
        // Eased stops: a straight run to nothing would show its end as a ring.
        var stops = new (float, Color)[9];
        for (int i = 0; i < 9; i++) { float t = i / 8f; stops[i] = (t, Color.White.WithAlpha((1 - t) * (1 - t) * (1 + 2 * t))); }
        sketch.Path(path => path.AddOval(new(rect.x, rect.y, rect.Right, rect.Top)), Engine.Fill.Radial(rect.Centre, r, stops));
    }
}
