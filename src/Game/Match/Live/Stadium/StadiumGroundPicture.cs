using System.Numerics;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>The picture of the ground, or a light over it, with a hole in its middle through which the live field shows.</summary>
public class StadiumGroundPicture : TextureView
{
    public const float HOLE = 150;

    private float hole;
    private SKPath? circle;

    public StadiumGroundPicture() => TakesTaps = false;

    /// <summary>Radius, in u of the graphic; a hole as wide as the picture is none.</summary>
    public float Hole { get => hole; set { if (hole == value) return; hole = value; circle = null; PaintAnew(); } }

    public override void Paint(Painter painter, Color color)
    {
        var rect = Node.Rect;
        if (Texture == null || hole <= 0 || hole >= MathF.Min(rect.width, rect.height) / 2) { base.Paint(painter, color); return; }
        painter.Canvas.Save();
        painter.Canvas.ClipPath(circle ??= Circle(rect.Centre, hole), SKClipOperation.Difference, antialias: true);
        base.Paint(painter, color);
        painter.Canvas.Restore();
    }

    private static SKPath Circle(Vector2 middle, float radius)
    {
        using var path = new SKPathBuilder();
        path.AddCircle(middle.X, middle.Y, radius);
        return path.Detach();
    }
}
