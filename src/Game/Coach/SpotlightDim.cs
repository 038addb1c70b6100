/*
 * Paints a white shape over its area, leaving out a set of holes, or paints just the outlines of
 * those holes. Set replaces the holes and asks for a redraw, upon which Fill either cuts their
 * union out of one path or calls Ring for each. The two edge fields are plain and ask for no
 * redraw, so change them before calling Set.
 */
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A colour over a whole rectangle with holes in it, or only the rings along the holes' edges.</summary>
public sealed class SpotlightDim : ShapeGraphic
{
    public enum Shape { Rect = 0, Circle = 1, Pill = 2 }

    /// <summary>
    /// The radius follows from the shape: a pill of 100 by 40 gets 20, while a circle takes half
    /// its width and so expects a square rectangle.
    /// </summary>
    public readonly record struct Hole(Shape shape, Rect rect)
    {
        /// <summary>Zero leaves the corners square.</summary>
        internal float Radius => shape switch { Shape.Rect => 0, Shape.Circle => rect.width / 2, _ => MathF.Min(rect.width, rect.height) / 2 };
    }

    /// <summary>Rings in place of the fill.</summary>
    public bool edges;
    /// <summary>
    /// Thickness of a ring, which lies wholly inside its hole.
    /// </summary>
    public float edge = 1;

    private readonly List<Hole> holes = [];

    public void Set(IEnumerable<Hole> next)
    {
        holes.Clear();
        holes.AddRange(next);
        Redraw();
    }

    protected override void Fill(Sketch sketch, Rect area)
    {
        if (edges) { foreach (var hole in holes) Ring(sketch, hole, area); return; }
        // One path: touching rectangles would show their seams.
        sketch.Path(path =>
        {
            // Even-odd leaves a point bare when it lies in both the area and the holes.
            // Overlapping holes added singly would count three times there and be filled again,
            // hence the union first.
            path.FillType = SkiaSharp.SKPathFillType.EvenOdd;
            path.AddRect(Sk(area));
            using var all = new SkiaSharp.SKPathBuilder();
            SkiaSharp.SKPath? merged = null;
            foreach (var hole in holes)
            {
                using var one = new SkiaSharp.SKPathBuilder();
                one.AddRoundRect(new SkiaSharp.SKRoundRect(Sk(hole.rect), hole.Radius));
                var next = one.Detach();
                merged = merged == null ? next : merged.Op(next, SkiaSharp.SKPathOp.Union);
            }
            // Without holes there is nothing to cut and the whole area is filled.
            if (merged != null) path.AddPath(merged);
        }, Color.White);
    }

    private void Ring(Sketch sketch, Hole hole, Rect area)
    {
        var r = hole.rect;
        if (hole.shape != Shape.Rect)
        {
            // The stroke runs along the middle of its line, so the path is drawn in by half the
            // thickness: a circle 40 wide with edge 2 gets a path 38 wide and radius 19.
            var middle = new Rect(r.x + edge / 2, r.y + edge / 2, r.width - edge, r.height - edge);
            sketch.Path(path => path.AddRoundRect(new SkiaSharp.SKRoundRect(Sk(middle), MathF.Max(0, hole.Radius - edge / 2))), new Stroke(edge), Color.White);
            return;
        }
        // A side on the area's own border has no ring.
        if (r.Top < area.Top - .5f) sketch.Box(new(r.x, r.Top - edge, r.width, edge), 0, Color.White);
        if (r.y > area.y + .5f) sketch.Box(new(r.x, r.y, r.width, edge), 0, Color.White);
        if (r.x > area.x + .5f) sketch.Box(new(r.x, r.y, edge, r.height), 0, Color.White);
        if (r.Right < area.Right - .5f) sketch.Box(new(r.Right - edge, r.y, edge, r.height), 0, Color.White);
    }

    /// <summary>
    /// Top is the larger y here, so it goes in as Skia's bottom and the rectangle stays in order.
    /// </summary>
    private static SkiaSharp.SKRect Sk(Rect r) => new(r.x, r.y, r.Right, r.Top);
}
