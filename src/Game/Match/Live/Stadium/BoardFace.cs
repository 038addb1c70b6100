using System.Numerics;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>The face of an electronic scoreboard once more, over the night that lies on the ground: it shines by itself.</summary>
public sealed class BoardFace : TextureView
{
    private SKPath? outline;

    /// <summary>None on grounds whose figures are painted on wood.</summary>
    public static BoardFace? On(Node layer, TextureView ground, int level)
    {
        if (FieldSixLanding.GroundOf(level)?.litBoard is not { Count: > 2 } corners) return null;
        Vector2[] points = [.. corners.Select(corner => new Vector2((float)corner[0], (float)corner[1]))];
        Vector2 low = points.Aggregate(Vector2.Min), high = points.Aggregate(Vector2.Max), size = high - low, middle = (low + high) / 2, whole = ground.Node.Size;
        using var path = new SKPathBuilder();
        path.AddPoly([.. points.Select(point => new SKPoint(point.X - middle.X, point.Y - middle.Y))], true);
        return new Node("scoreboard", layer) { Size = size, Position = middle }.Add(new BoardFace
        {
            Texture = ground.Texture, Material = ground.Material, TakesTaps = false, outline = path.Detach(),
            Window = new(low.X / whole.X + .5f, low.Y / whole.Y + .5f, size.X / whole.X, size.Y / whole.Y),
        });
    }

    public override void Paint(Painter painter, Color color)
    {
        painter.Canvas.Save();
        painter.Canvas.ClipPath(outline, SKClipOperation.Intersect, antialias: true);
        base.Paint(painter, color);
        painter.Canvas.Restore();
    }
}
