using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>The same small mesh at many places, for soft things such as shadows: it is painted once, and then copied to whole pixels.</summary>
public sealed class StampedMesh : MeshGraphic
{
    private static readonly SKPaint copying = new();

    [NotCopied] private SKImage? stamp;
    [NotCopied] private SKRectI ink;
    [NotCopied] private (SKMatrix At, Color Color, int Version) stampFor;

    /// <summary>Where the mesh's origin comes to lie, in the local frame.</summary>
    public List<Vector2> Places { get; private set; } = [];

    public override void Paint(Painter painter, Color color)
    {
        if (Triangles.Count == 0 || Places.Count == 0) return;
        var canvas = painter.Canvas;
        var at = canvas.TotalMatrix;
        var still = at with { TransX = 0, TransY = 0 };
        if (stamp == null || stampFor != (still, color, Version)) Make(still, color);
        canvas.Save();
        canvas.ResetMatrix();
        foreach (var place in Places)
        {
            var to = at.MapPoint(place.X, place.Y);
            canvas.DrawImage(stamp!, MathF.Round(to.X) + ink.Left, MathF.Round(to.Y) + ink.Top, new SKSamplingOptions(SKFilterMode.Nearest), copying);
        }
        canvas.Restore();
    }

    private void Make(SKMatrix at, Color color)
    {
        stampFor = (at, color, Version);
        Vector2 low = Points.Aggregate(Vector2.Min), high = Points.Aggregate(Vector2.Max);
        ink = SKRectI.Ceiling(at.MapRect(new SKRect(low.X, low.Y, high.X, high.Y)), outwards: true);
        using var surface = SKSurface.Create(Painter.Info(Math.Max(1, ink.Width), Math.Max(1, ink.Height)));
        surface.Canvas.Translate(-ink.Left, -ink.Top);
        surface.Canvas.Concat(at);
        base.Paint(Painter.For(surface.Canvas), color);
        stamp?.Dispose();
        stamp = surface.Snapshot();
    }

    protected override void Destroyed()
    {
        stamp?.Dispose();
        stamp = null;
    }
}
