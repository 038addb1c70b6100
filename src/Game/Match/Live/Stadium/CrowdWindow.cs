using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>A part of the ground in which the crowd is on its feet: shows the standing crowd there, and nowhere else.</summary>
public abstract class CrowdWindow : Graphic
{
    // Never drawn by itself: only parts of it are painted, another part each time.
    private TextureView crowd = null!;

    public override bool TakesTaps { get; set; } = false;

    /// <summary>The whole ground with everybody standing.</summary>
    public Texture? texture { get => crowd.Texture; set => crowd.Texture = value; }

    /// <summary>The side of the ground's square.</summary>
    public float size => crowd.Node.Width;

    protected void Hang(Node node, float size) =>
        crowd = new Node("standing", node) { Size = new(size), Position = default }.Add(new TextureView { Enabled = false, TakesTaps = false });

    // Else the first cheer of a match would wait for its picture.
    protected override void WhileUnseen(Painter painter) { if (texture != null) painter.PaintAhead(crowd); }

    protected void PaintCrowd(Painter painter, Color color) { if (texture != null) painter.Paint(crowd, color); }
}

/// <summary>The slice of the stands that cheers.</summary>
public sealed class StadiumWedge : CrowdWindow
{
    public static StadiumWedge On(Node node, float size)
    {
        var wedge = node.Add(new StadiumWedge { Color = Color.White.WithAlpha(0) });
        wedge.Hang(node, size);
        return wedge;
    }

    /// <summary>Degrees.</summary>
    public float a0 { get; private set; }
    public float a1 { get; private set; }

    public void Aim(float from, float to) { (a0, a1) = (from, to); Stage.PictureChanged(); }

    public override void Paint(Painter painter, Color color)
    {
        if (a0 >= a1 || size <= 0) return;
        // Beyond the corners of the square, so that the straight edge between two points never shows.
        float far = size, step = 15;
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

    public static StadiumPatches On(Node node, float size, float reach, float soft)
    {
        var patches = node.Add(new StadiumPatches { reach = reach, soft = soft });
        patches.Hang(node, size);
        return patches;
    }

    /// <summary>Everybody stands up to here, nobody from there on.</summary>
    public float reach { get; private init; }
    public float soft { get; private init; }

    /// <summary>Grows with every change.</summary>
    public int Changes { get; private set; }

    public int Count => spots.Count;

    public Spot this[int n] => spots[n];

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
        if (size <= 0 || soft <= 0) return;
        if (spots.Count == 0) WhileUnseen(painter);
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
