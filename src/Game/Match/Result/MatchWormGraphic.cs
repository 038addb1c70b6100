using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The line of an innings, drawn from left to right.</summary>
public sealed class MatchWormGraphic : ShapeGraphic
{
    /// <summary>From the rectangle's lower left corner.</summary>
    public List<Vector2> points = [];
    public float thickness = 2.5f;

    /// <summary>How much of its width is drawn.</summary>
    public float reveal { get; private set; } = 1;

    public void SetReveal(float value)
    {
        reveal = Math.Clamp(value, 0, 1);
        Redraw();
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (points.Count < 2) return;
        float cut = points[0].X + (points[^1].X - points[0].X) * reveal;
        List<Vector2> shown = [rect.Min + points[0]];
        for (int i = 1; i < points.Count && cut > points[i - 1].X; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            float share = cut >= to.X ? 1 : (cut - from.X) / MathF.Max(to.X - from.X, .0001f);
            shown.Add(rect.Min + Vector2.Lerp(from, to, share));
        }
        if (shown.Count == 1) sketch.Disc(shown[0], thickness / 2, Color.White);
        else sketch.Line(shown.ToArray(), new Stroke(thickness), Color.White);
    }
}

/// <summary>A small flag on its pole; the pennant flies to the left.</summary>
public sealed class TargetFlagGraphic : ShapeGraphic
{
    private const float poleWidth = 1.5f, pennantTop = 15, pennantBottom = 8, pennantTip = 11.5f, pennantWidth = 9.25f;

    protected override void Fill(Sketch sketch, Rect rect)
    {
        Vector2 foot = new(rect.Centre.X, rect.Min.Y), left = foot - new Vector2(poleWidth / 2, 0);
        sketch.Box(new(left.X, left.Y, poleWidth, pennantTop), 0, Color.White);
        sketch.Polygon([left + new Vector2(0, pennantTop), left + new Vector2(-pennantWidth, pennantTip), left + new Vector2(0, pennantBottom)], Color.White);
    }
}
