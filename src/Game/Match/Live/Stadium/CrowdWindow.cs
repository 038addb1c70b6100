using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>A part of the ground in which the crowd is on its feet: shows the standing crowd there, and nowhere else.</summary>
public abstract class CrowdWindow : Graphic
{
    public override bool TakesTaps { get; set; } = false;

    /// <summary>
    /// The whole ground with everybody standing, as large as the ground. It is never drawn by itself: all windows paint parts of it, other
    /// ones each time.
    /// </summary>
    public required TextureView Crowd { protected get; init; }

    protected float Across => Crowd.Node.Width;

    protected void PaintCrowd(Painter painter, Color color) { if (Crowd.Texture != null) painter.Paint(Crowd, color); }
}

/// <summary>The slice of the stands that cheers.</summary>
public sealed class StadiumWedge : CrowdWindow
{
    /// <summary>Degrees.</summary>
    public float a0 { get; private set; }
    public float a1 { get; private set; }

    public void Aim(float from, float to) { (a0, a1) = (from, to); Stage.PictureChanged(); }

    // Else the first cheer of a match would wait for its picture.
    protected override void WhileUnseen(Painter painter) { if (Crowd.Texture != null) painter.PaintAhead(Crowd); }

    public override void Paint(Painter painter, Color color)
    {
        if (a0 >= a1) return;
        // Beyond the corners of the square, so that the straight edge between two points never shows.
        float far = Across, step = 15;
        using var slice = new SKPathBuilder();
        slice.MoveTo(0, 0);
        for (float a = a0; ; a = MathF.Min(a1, a + step))
        {
            var at = Bearing.At(a, far);
            slice.LineTo(at.X, at.Y);
            if (a >= a1) break;
        }
        slice.Close();
        using var path = slice.Detach();
        painter.Canvas.Save();
        painter.Canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
        PaintCrowd(painter, color);
        painter.Canvas.Restore();
    }
}

/// <summary>Soft round patches of people on their feet.</summary>
public sealed class StadiumPatches : CrowdWindow
{
    public readonly record struct Spot(Vector2 at, float alpha);

    private static readonly SKPaint layer = new(), fade = new() { BlendMode = SKBlendMode.DstIn };
    private readonly List<Spot> spots = [];
    private SKShader? edge;

    /// <summary>Everybody stands up to here, nobody from there on.</summary>
    public float reach { get; init; }
    public float soft { get; init; }

    /// <summary>Grows with every change.</summary>
    public int Changes { get; private set; }

    public int Count => spots.Count;

    public void Clear() { if (spots.Count > 0) { spots.Clear(); Change(); } }

    public void Add(Vector2 at, float alpha) { spots.Add(new(at, alpha)); Change(); }

    private void Change() { Changes++; Stage.PictureChanged(); }

    /// <summary>How far somebody at a point is on his feet, from 0 to 1.</summary>
    public float Shows(Vector2 at)
    {
        float most = 0;
        foreach (var spot in spots)
        {
            float far = Vector2.Distance(at, spot.at);
            float share = far <= reach ? 1 : far >= soft ? 0 : (soft - far) / MathF.Max(soft - reach, .0001f);
            most = MathF.Max(most, spot.alpha * share);
        }
        return most;
    }

    protected override void Destroyed() => edge?.Dispose();

    public override void Paint(Painter painter, Color color)
    {
        if (spots.Count == 0) return;
        edge ??= SKShader.CreateRadialGradient(default, soft, [SKColors.Black, SKColors.Black, SKColors.Transparent], [0, MathF.Min(reach / soft, .999f), 1], SKShaderTileMode.Clamp);
        var canvas = painter.Canvas;
        fade.Shader = edge;
        foreach (var spot in spots)
        {
            canvas.Save();
            canvas.ClipRect(new(spot.at.X - soft, spot.at.Y - soft, spot.at.X + soft, spot.at.Y + soft));
            canvas.SaveLayer(layer);
            PaintCrowd(painter, color);
            canvas.Translate(spot.at.X, spot.at.Y);
            fade.Color = SKColors.White.WithAlpha(Color.Channel(spot.alpha));
            canvas.DrawRect(-soft, -soft, 2 * soft, 2 * soft, fade);
            canvas.Restore();
            canvas.Restore();
        }
        fade.Shader = null;
    }
}
