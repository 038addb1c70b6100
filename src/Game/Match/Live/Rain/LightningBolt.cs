using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A bolt and its forks: a soft tinted glow, a sharp white core, and the light in the cloud that it leaves.</summary>
public sealed class LightningBolt : ShapeGraphic
{
    private readonly RainStorm.Fork shape;

    /// <param name="shape">In the parent's frame: from its upper left corner, y down.</param>
    public LightningBolt(RainStorm.Fork shape) => this.shape = shape;

    protected override void Fill(Sketch sketch, Rect rect)
    {
        var corner = new Vector2(rect.x, rect.Top);
        float r = RainStorm.BLOOM / 2;
        sketch.Disc(At(shape.from), r, Engine.Fill.Radial(At(shape.from), r, (0, Color.White.WithAlpha(.85f)), (.45f, RainStorm.LIGHT.WithAlpha(.4f)), (1, RainStorm.LIGHT.WithAlpha(0))));
        for (int pass = 0; pass < 2; pass++)
        {
            Draw(shape.trunk, 0, pass == 0);
            foreach (var fork in shape.forks) Draw(fork, 1, pass == 0);
        }

        Vector2 At(Vector2 p) => new(corner.X + p.X, corner.Y - p.Y);

        void Draw(List<Vector2> line, int kind, bool glows)
        {
            var points = line.ConvertAll(At).ToArray();
            if (!glows) { sketch.Line(points, new Stroke(RainStorm.CORE[kind]), Color.White); return; }
            // It goes out towards its tip.
            var fades = Engine.Fill.Linear(points[0], points[^1], (0, RainStorm.TINT.WithAlpha(RainStorm.GLOW_ALPHA)), (.7f, RainStorm.TINT.WithAlpha(RainStorm.GLOW_ALPHA)),
                (1, RainStorm.TINT.WithAlpha(.1f)));
            sketch.Path(path =>
            {
                path.MoveTo(points[0].X, points[0].Y);
                for (int i = 1; i < points.Length; i++) path.LineTo(points[i].X, points[i].Y);
            }, new Stroke(RainStorm.GLOW[kind]), fades, RainStorm.BLUR);
        }
    }
}
