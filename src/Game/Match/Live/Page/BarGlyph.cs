/*
 * Draws the glyph as filled polygons worked out from its rectangle. Fill asks the static Parts for
 * the outlines of the current shape and paints them in order, telling lit chevrons from dim ones
 * only by their index in that list. Points have y growing upwards and run anticlockwise, which Box
 * gives by its corner order and Anticlockwise enforces for the chevron arms.
 */
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A play triangle, a pause sign, or four chevrons of which the first few are lit.</summary>
public sealed class BarGlyph : ShapeGraphic
{
    private const int PARTS_A_CHEVRON = 2;

    private PlayBarRules.Glyph shape = PlayBarRules.Glyph.Play;
    private int lit = PlayBarRules.CHEVRONS;
    private Color dim = PlayBarRules.DIM;

    public PlayBarRules.Glyph Shape { get => shape; set => Change(ref shape, value); }

    /// <summary>Chevrons in the glyph's own colour.</summary>
    public int Lit { get => lit; set => Change(ref lit, value); }

    /// <summary>Of the other chevrons.</summary>
    public Color Dim { get => dim; set { dim = value; Redraw(); } }

    /// <summary>The polygons that a shape is made of.</summary>
    public static List<Vector2[]> Parts(PlayBarRules.Glyph shape, Rect rect)
    {
        switch (shape)
        {
            // The base lies along the left side and the tip at half height: a 10 by 10 rectangle
            // at the origin gives (0,0), (10,5), (0,10).
            case PlayBarRules.Glyph.Play: return [[rect.Min, new(rect.Right, rect.y + rect.height / 2), new(rect.x, rect.Top)]];
            case PlayBarRules.Glyph.Pause:
                float bar = rect.width * PlayBarRules.PAUSE_BAR;
                return [Box(rect.x, rect.y, rect.x + bar, rect.Top), Box(rect.Right - bar, rect.y, rect.Right, rect.Top)];
            case PlayBarRules.Glyph.Chevrons:
                var parts = new List<Vector2[]>();
                var unit = rect.Size / new Vector2(PlayBarRules.CHEVRONS_WIDTH, PlayBarRules.CHEVRONS_HEIGHT);
                // Each chevron adds its lower arm, then its upper one, both ending at y 5. Fill
                // relies on these pairs: with three lit, parts 0 to 5 are white and 6 and 7 dim.
                for (int i = 0; i < PlayBarRules.CHEVRONS; i++)
                    foreach (float y in new[] { 1f, 9f })
                        parts.Add(Anticlockwise(Array.ConvertAll(Arm(new(7 * i + 2, y), new(7 * i + 6, 5), PlayBarRules.CHEVRON_STROKE / 2), p => rect.Min + unit * p)));
                return parts;
            default: return [];
        }
    }

    public static Vector2[] Box(float left, float bottom, float right, float top) => [new(left, bottom), new(right, bottom), new(right, top), new(left, top)];

    /// <summary>A stroke that reaches a little beyond both its ends.</summary>
    public static Vector2[] Arm(Vector2 from, Vector2 to, float half)
    {
        // The two ends must differ, since a zero vector has no direction to normalise.
        var along = Vector2.Normalize(to - from);
        var side = new Vector2(along.Y, -along.X) * half;
        Vector2 start = from - .4f * half * along, end = to + half * along;
        return [start + side, end + side, end - side, start - side];
    }

    public static Vector2[] Anticlockwise(Vector2[] points)
    {
        // Sums twice the signed area, negative for a clockwise outline. (0,0), (0,1), (1,0) gives
        // -1, so the caller's own array is reversed in place.
        float area = 0;
        for (int i = 0; i < points.Length; i++)
        {
            var (p, q) = (points[i], points[(i + 1) % points.Length]);
            area += p.X * q.Y - p.Y * q.X;
        }
        if (area < 0) Array.Reverse(points);
        return points;
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (rect.width <= 0 || rect.height <= 0) return;
        var parts = Parts(shape, rect);
        for (int i = 0; i < parts.Count; i++)
            sketch.Polygon(parts[i], shape == PlayBarRules.Glyph.Chevrons && i / PARTS_A_CHEVRON >= lit ? Engine.Fill.Own(dim) : Color.White);
    }
}
