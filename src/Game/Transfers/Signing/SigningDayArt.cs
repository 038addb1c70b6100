/*
 * Turns drawing calls in a square of 512 into polygons and lines on a Sketch. The inherited Fill
 * stores the sketch and the box, resets the frame and invokes draw, whose handler then calls the
 * shape methods. Those build their points in the current frame; nearly all end in the Fill that
 * takes a shape, which places the points and applies the opacity, while Line does both itself.
 * Each Keep needs its own Back, as the frames lie on a stack.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Draws flat shapes whose points lie in a square with a side of 512, y down, laid over the node. They may reach beyond
/// it. Frames can be moved, turned and sized as with a pen on paper.
/// </summary>
public sealed class SigningDayArt : ShapeGraphic
{
    private const float Square = 512, CornerBend = 22;
    private const int Round = 24, Segments = 10, CornerSegments = 4;

    /// <summary>
    /// Runs inside Fill. The shape methods need the sketch and box set there, so call them from
    /// this handler.
    /// </summary>
    public Action<SigningDayArt>? draw;

    /// <summary>Multiplies the opacity of all that is drawn.</summary>
    public float shown = 1;

    private readonly Stack<Matrix3x2> kept = new();
    private Matrix3x2 frame;
    private Sketch sketch = null!;
    private Rect box;

    protected override void Fill(Sketch sketch, Rect rect)
    {
        // With nothing to show or no room, the handler isn't called at all.
        if (shown <= 0 || rect.width <= 0 || rect.height <= 0) return;
        (this.sketch, box, frame) = (sketch, rect, Matrix3x2.Identity);
        draw?.Invoke(this);
    }

    // ---- frames -----------------------------------------------------------------------------------------------------

    public void Keep() => kept.Push(frame);

    public void Back() => frame = kept.Pop();

    /// <summary>
    /// The new step goes in front of the frame, so it acts within the moves made before it: after
    /// Move(100, 0) and Size(2, 2), the point (10, 0) lands at (120, 0).
    /// </summary>
    public void Move(float x, float y) => frame = Matrix3x2.CreateTranslation(x, y) * frame;

    /// <summary>Clockwise.</summary>
    public void Turn(float degrees) => frame = Matrix3x2.CreateRotation(degrees * MathF.PI / 180) * frame;

    public void Size(float x, float y) => frame = Matrix3x2.CreateScale(x, y) * frame;

    private Vector2 Place(Vector2 point)
    {
        var at = Vector2.Transform(point, frame) / Square;
        // The box's y runs up while the drawing's runs down, hence the subtraction: y 128 lies a
        // quarter of the height below the top.
        return new(box.x + at.X * box.width, box.Top - at.Y * box.height);
    }

    // ---- shapes -----------------------------------------------------------------------------------------------------

    public void Fill(ReadOnlySpan<Vector2> shape, Color color)
    {
        if (shape.Length < 3) return;
        Span<Vector2> placed = stackalloc Vector2[shape.Length];
        for (int i = 0; i < shape.Length; i++) placed[i] = Place(shape[i]);
        sketch.Polygon(placed, color.WithAlpha(color.a * shown));
    }

    public void Disc(float x, float y, float radius, Color color) => Oval(x, y, radius, radius, color);

    public void Oval(float x, float y, float across, float down, Color color)
    {
        Span<Vector2> rim = stackalloc Vector2[Round];
        for (int i = 0; i < Round; i++) rim[i] = new Vector2(x, y) + Towards(i * 360f / Round) * new Vector2(across, down);
        Fill(rim, color);
    }

    /// <summary>A thick line with round ends.</summary>
    public void Limb(Vector2 from, Vector2 to, float wide, Color color)
    {
        const int half = Round / 2;
        Span<Vector2> rim = stackalloc Vector2[2 * (half + 1)];
        float way = MathF.Atan2(to.Y - from.Y, to.X - from.X) * 180 / MathF.PI;
        // Half a circle around the far end, then half around the near one. The i - 1 repeats the
        // angle at the change of ends, which makes the long sides straight and parallel. Equal
        // ends give a plain disc.
        for (int i = 0; i < rim.Length; i++)
            rim[i] = (i <= half ? to : from) + wide / 2 * Towards(way - 90 + (i <= half ? i : i - 1) * 360f / Round);
        Fill(rim, color);
    }

    /// <summary>What lies between two curves.</summary>
    public void Between((Vector2 from, Vector2 control, Vector2 to) one, (Vector2 from, Vector2 control, Vector2 to) two, Color color)
    {
        Span<Vector2> rim = stackalloc Vector2[2 * (Segments + 1)];
        // The second curve is laid in from the back, so the ring returns along it. Both curves
        // must be given in the same direction, or the shape crosses itself.
        for (int i = 0; i <= Segments; i++) (rim[i], rim[^(i + 1)]) = (On(one, i), On(two, i));
        Fill(rim, color);
    }

    public void Line((Vector2 from, Vector2 control, Vector2 to) curve, float wide, Color color)
    {
        Span<Vector2> points = stackalloc Vector2[Segments + 1];
        for (int i = 0; i <= Segments; i++) points[i] = Place(On(curve, i));
        // The width follows the box alone: Size moves the points of a line but doesn't thicken it.
        sketch.Line(points, new Stroke(wide * box.width / Square), color.WithAlpha(color.a * shown));
    }

    /// <summary>A star with four points.</summary>
    public void Glint(float reach, float waist, Color color)
    {
        Span<Vector2> rim = stackalloc Vector2[4 * Segments];
        for (int side = 0; side < 4; side++)
        {
            float angle = 90 * side - 90;
            // Each side leaves out its last point, which is the next side's first. The square root
            // puts the control at (waist, waist) from the middle, so a small waist makes thin
            // rays.
            for (int i = 0; i < Segments; i++)
                rim[side * Segments + i] = On((reach * Towards(angle), waist * MathF.Sqrt(2) * Towards(angle + 45), reach * Towards(angle + 90)), i);
        }
        Fill(rim, color);
    }

    /// <summary>A shirt, darker to the right of a line. Cloth has no sharp corners.</summary>
    public void Cloth(ReadOnlySpan<Vector2> corners, Color color, Color dark, float shade)
    {
        Span<Vector2> outline = stackalloc Vector2[corners.Length * (CornerSegments + 1)];
        for (int i = 0; i < corners.Length; i++)
        {
            Vector2 corner = corners[i], before = corners[(i + corners.Length - 1) % corners.Length], after = corners[(i + 1) % corners.Length];
            // Each corner becomes a curve that starts and ends 22 units away, or halfway along a
            // shorter edge: 15 on one of 30. Bends of neighbouring corners therefore can't
            // overlap.
            var bend = (from: Bent(corner, before), control: corner, to: Bent(corner, after));
            for (int k = 0; k <= CornerSegments; k++) outline[i * (CornerSegments + 1) + k] = On(bend, k, CornerSegments);
        }
        Fill(outline, color);
        Span<Vector2> right = stackalloc Vector2[2 * outline.Length];
        int n = 0;
        for (int i = 0; i < outline.Length; i++)
        {
            Vector2 a = outline[i], b = outline[(i + 1) % outline.Length];
            if (a.X >= shade) right[n++] = a;
            // Where an edge crosses the line, the crossing point is added, so the dark part ends
            // exactly there. From x 80 to 100 with shade 88, that is .4 of the way. The ends lie
            // on different sides, so the divisor isn't zero.
            if (a.X >= shade != b.X >= shade) right[n++] = Vector2.Lerp(a, b, (shade - a.X) / (b.X - a.X));
        }
        Fill(right[..n], dark);
    }

    /// <summary>
    /// With y down, 0 points right and 90 points down, so angles grow clockwise.
    /// </summary>
    private static Vector2 Towards(float degrees) => new(MathF.Cos(degrees * MathF.PI / 180), MathF.Sin(degrees * MathF.PI / 180));

    /// <summary>Where the bend of a corner begins: at most halfway to the next one.</summary>
    private static Vector2 Bent(Vector2 corner, Vector2 next) => Vector2.Lerp(corner, next, MathF.Min(.5f, CornerBend / MathF.Max(1, Vector2.Distance(corner, next))));

    private static Vector2 On((Vector2 from, Vector2 control, Vector2 to) curve, int i, int segments = Segments)
    {
        // The cast keeps the division from dropping its fraction.
        float u = i / (float)segments;
        return (1 - u) * (1 - u) * curve.from + 2 * u * (1 - u) * curve.control + u * u * curve.to;
    }
}
