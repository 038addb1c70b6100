using System.Numerics;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>What shines by itself once more, over the night that lies on the ground: an electronic scoreboard, the head of a tower.</summary>
public sealed class LitFace : TextureView
{
    private SKPath? outline;

    /// <param name="corners">Of the face, in the ground's units; none gives no face, as on boards whose figures are painted on wood.</param>
    public static LitFace? On(string name, Node layer, TextureView ground, IReadOnlyList<Vector2>? corners)
    {
        if (corners is not { Count: > 2 }) return null;
        Vector2 low = corners.Aggregate(Vector2.Min), high = corners.Aggregate(Vector2.Max), size = high - low, middle = (low + high) / 2, whole = ground.Node.Size;
        using var path = new SKPathBuilder();
        path.AddPoly([.. corners.Select(point => new SKPoint(point.X - middle.X, point.Y - middle.Y))], true);
        var node = new Node(name, layer) { Size = size, Position = middle };
        node.Add<Flattened>();
        return node.Add(new LitFace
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
