using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A pill, or a box with one radius, and a thin rim that runs into its fill.</summary>
public sealed class StadiumPillGraphic : ShapeGraphic
{
    private float _corner = -1;
    private Color _border = Color.White.WithAlpha(.16f);

    /// <summary>Below 0 the ends are half the height round.</summary>
    public float corner { get => _corner; set => Change(ref _corner, value); }

    /// <summary>Keeps its own colour under the graphic's.</summary>
    public Color border { get => _border; set => Change(ref _border, value); }

    public static StadiumPillGraphic Plain(Color colour) => new() { Color = colour, border = colour };

    protected override void Fill(Sketch sketch, Rect rect)
    {
        if (rect.width <= 0 || rect.height <= 0) return;
        float r = MathF.Min(_corner < 0 ? rect.height / 2 : _corner, MathF.Min(rect.width, rect.height) / 2);
        sketch.Box(rect, r, Color.White);
        if (_border == Color) return;
        var inner = rect.Grown(Edges.All(-.5f));
        sketch.Path(path => path.AddRoundRect(new SkiaSharp.SKRoundRect(new(inner.x, inner.y, inner.Right, inner.Top), MathF.Max(0, r - .5f))),
            new Stroke(1), Engine.Fill.Own(_border));
    }
}
