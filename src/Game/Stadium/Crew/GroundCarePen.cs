using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What people and machines on the grounds are drawn with: a few soft shapes in points of the page, x right and y down
/// from the picture's upper left corner. It keeps and allocates nothing.
/// </summary>
public sealed partial class GroundCarePen
{
    private const int MOST = 64;

    /// <summary>Of what is drawn next, for figures that come and go.</summary>
    public float alpha = 1;

    /// <summary>Callers put the points of longer shapes here.</summary>
    public readonly Vector2[] points = new Vector2[MOST], other = new Vector2[MOST];

    private readonly Vector2[] placed = new Vector2[2 * MOST], sorted = new Vector2[MOST], lower = new Vector2[MOST];
    private Pen pen = null!;
    private Vector2 origin;

    public void Begin(Pen pen, Rect page) => (this.pen, origin, alpha) = (pen, new(page.x, page.Top), 1);

    /// <summary>Darker below 0, lighter above.</summary>
    public static Color32 Tone(Color32 c, float f)
    {
        return new(Channel(c.r), Channel(c.g), Channel(c.b), c.a);
        byte Channel(byte x) => (byte)MathF.Round(f < 0 ? x * (1 + f) : x + (255 - x) * f);
    }

    public static Color32 Fade(Color32 c, float alpha) => c with { a = (byte)MathF.Round(Math.Clamp(alpha, 0, 1) * 255) };

    public void Dot(Vector2 c, float rx, float ry, Color32 colour) => pen.Ellipse(Local(c), new(rx, ry), Tint(colour));

    public void Dot(Vector2 c, float r, Color32 colour) => Dot(c, r, r, colour);

    /// <summary>An ellipse without a rim, for dust and spray.</summary>
    public void Cloud(Vector2 c, float rx, float ry, Color32 colour)
    {
        const int RINGS = 4;
        colour = colour with { a = (byte)(colour.a * 1.5f / RINGS) };
        for (int i = 0; i < RINGS; i++) Dot(c, rx * (1.1f - .25f * i), ry * (1.1f - .25f * i), colour);
    }

    public void Line(Vector2 a, Vector2 b, float width, Color32 colour, bool round = true)
    {
        if (round) { pen.Line(Local(a), Local(b), width, Tint(colour)); return; }
        if (a == b) return;
        var across = Across(b - a) * width / 2;
        Fill(a - across, a + across, b + across, b - across, colour);
    }

    /// <summary>Through the first points, with round joints and ends.</summary>
    public void Stroke(int count, float width, Color32 colour) => pen.Lines(Placed(points, count), width, Tint(colour));

    /// <summary>A band along the first points, with straight ends.</summary>
    public void Ribbon(int count, float width, Color32 colour)
    {
        if (count < 2) return;
        for (int i = 0; i < count; i++)
        {
            var n = Across(points[Math.Min(i + 1, count - 1)] - points[Math.Max(i - 1, 0)]) * width / 2;
            placed[i] = Local(points[i] - n);
            placed[2 * count - 1 - i] = Local(points[i] + n);
        }
        pen.Polygon(placed.AsSpan(0, 2 * count), Tint(colour));
    }

    public void Ring(Vector2 c, float rx, float ry, float width, Color32 colour) => pen.Arc(Local(c), new(rx, ry), 0, 360, width, Tint(colour));

    /// <summary>What the first points enclose.</summary>
    public void Fill(int count, Color32 colour) { if (count >= 3) pen.Polygon(Placed(points, count), Tint(colour)); }

    public void Fill(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color32 colour, float round = 0)
    {
        (points[0], points[1], points[2], points[3]) = (a, b, c, d);
        pen.Polygon(Placed(points, 4), Tint(colour), round);
    }

    /// <summary>What lies between the first points and the first others.</summary>
    public void Band(int count, Color32 colour)
    {
        for (int i = 0; i < count; i++) (placed[i], placed[2 * count - 1 - i]) = (Local(points[i]), Local(other[i]));
        pen.Polygon(placed.AsSpan(0, 2 * count), Tint(colour));
    }

    /// <summary>Four corners, rounded.</summary>
    public void Solid(Color32 colour, Vector2 a, Vector2 b, Vector2 c, Vector2 d, float round) => Fill(a, b, c, d, colour, round);

    /// <summary>A side of a box: it reaches half a unit over its edges, so that no seam shows.</summary>
    public void Face(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color32 colour) => Fill(a, b, c, d, colour, 1);

    /// <summary>An arm, a leg or a pole, with a streak of another tone along its right side.</summary>
    public void Limb(Vector2 p, Vector2 q, float w, Color32 colour, float by)
    {
        Line(p, q, w, colour);
        var right = new Vector2(.22f * w, 0);
        Line(p + right, q + right, .46f * w, Tone(colour, by));
    }

    /// <summary>Makes the first points those of the line around them, and returns how many these are.</summary>
    public int Hull(int count)
    {
        points.AsSpan(0, count).CopyTo(sorted);
        sorted.AsSpan(0, count).Sort(static (a, b) => a.X != b.X ? a.X.CompareTo(b.X) : a.Y.CompareTo(b.Y));
        int first = Chain(count, 0, backward: false);
        return first + Chain(count, first, backward: true);
    }

    public static float Cross(Vector2 o, Vector2 a, Vector2 b) => (a.X - o.X) * (b.Y - o.Y) - (a.Y - o.Y) * (b.X - o.X);

    /// <summary>One side of the hull, without its last point, which begins the other.</summary>
    private int Chain(int count, int at, bool backward)
    {
        int k = 0;
        for (int i = 0; i < count; i++)
        {
            var p = sorted[backward ? count - 1 - i : i];
            while (k >= 2 && Cross(lower[k - 2], lower[k - 1], p) <= 0) k--;
            lower[k++] = p;
        }
        lower.AsSpan(0, k - 1).CopyTo(points.AsSpan(at));
        return k - 1;
    }

    private Color Tint(Color32 c) { Color colour = c; return alpha < 1 ? colour.WithAlpha(colour.a * Math.Clamp(alpha, 0, 1)) : colour; }

    private Vector2 Local(Vector2 page) => new(origin.X + page.X, origin.Y - page.Y);

    private ReadOnlySpan<Vector2> Placed(Vector2[] points, int count)
    {
        for (int i = 0; i < count; i++) placed[i] = Local(points[i]);
        return placed.AsSpan(0, count);
    }

    private static Vector2 Across(Vector2 way) => way == default ? default : new Vector2(-way.Y, way.X) / way.Length();
}
