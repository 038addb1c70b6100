using System.Collections;
using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A camera that never stands still, over the painted village ground. It is the part of the picture that shows:
/// after a move it drifts in a few percent and out again, without end.
/// </summary>
public sealed class GroundCamera : TextureView
{
    /// <summary>What the view shows: its middle in pixels of the art, y down, and the pixels that it spans across.</summary>
    public readonly record struct Frame(float x, float y, float span);

    /// <summary>u for each pixel of the art, and where the art's top left corner lies in the view.</summary>
    public readonly record struct Pose(float scale, float x, float y)
    {
        public static Pose Lerp(Pose a, Pose b, float t) => new(a.scale + (b.scale - a.scale) * t, a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t);
    }

    private const string Art = "Stadium/Levels/level-01";
    private const float ArtWidth = 1440, ArtHeight = 1120, DriftTime = 18, DriftScale = .05f, DriftX = .01f, DriftY = .006f;

    /// <summary>The art's left part holds what the club builds later.</summary>
    private const float ArtLeft = 360;

    public static readonly Frame Wide = new(1170, 240, 520), Close = new(880, 575, 900);
    public static readonly Color Grass = Color.Hex("#4D6B35");

    private Frame frame = Close;
    private Pose? fromPose;
    private double moveStart = -1000, driftStart = double.PositiveInfinity;
    private float moveTime;
    private LevelArt.Request? loading;

    public GroundCamera() { Color = Grass; TakesTaps = false; }

    protected override void Started() => Run(LoadVillage());

    protected override void Destroyed()
    {
        loading?.Cancel();
        LevelArt.Unload(Texture);
    }

    /// <summary>Unpacks the village for a page to come.</summary>
    public static LevelArt.Request Ahead() => LevelArt.LoadAsync(Art);

    private IEnumerator LoadVillage()
    {
        yield return loading = Ahead();
        var art = loading.texture;
        loading = null;
        if (art == null) yield break;
        Texture = art;
        Color = Color.White;
    }

    /// <summary>The pose for a frame in a box; it never shows anything beside the usable art.</summary>
    public static Pose PoseFor(Frame view, Vector2 box)
    {
        float zoom = MathF.Max(box.X / view.span, MathF.Max(box.Y / ArtHeight, box.X / (ArtWidth - ArtLeft)));
        var half = box / zoom / 2;
        float x = MathF.Max(ArtLeft + half.X, MathF.Min(view.x, ArtWidth - half.X)), y = MathF.Max(half.Y, MathF.Min(view.y, ArtHeight - half.Y));
        return new(zoom, box.X / 2 - zoom * x, box.Y / 2 - zoom * y);
    }

    public Pose CurrentPose(Vector2 box)
    {
        var target = PoseFor(frame, box);
        float t = moveTime <= 0 ? 1 : Math.Clamp((float)((MotionClock.Now - moveStart) / moveTime), 0, 1);
        return fromPose is { } from && t < 1 ? Pose.Lerp(from, target, TimingCurve.At(t, .3f, .6f, .2f, 1)) : target;
    }

    public void MoveCamera(Frame to, float seconds)
    {
        if (ReducedMotion.Enabled) SetCamera(to);
        else (fromPose, frame, moveTime, moveStart) = (CurrentPose(Node.Size), to, seconds, MotionClock.Now);
    }

    public void SetCamera(Frame to) => (fromPose, frame, moveStart) = (null, to, -1000);

    /// <param name="moment">On the motion clock; infinity holds the camera still.</param>
    public void DriftFrom(double moment) => driftStart = moment;

    protected override void LateStep()
    {
        var box = Node.Size;
        if (box.X <= 0 || box.Y <= 0) return;
        var (scale, x, y) = CurrentPose(box);
        if (MotionClock.Now > driftStart && !ReducedMotion.Enabled)
        {
            float u = (float)((MotionClock.Now - driftStart) / DriftTime % 2), e = TimingCurve.EaseInOut(u < 1 ? u : 2 - u), zoom = 1 + DriftScale * e;
            var anchor = box * new Vector2(.5f, .55f);
            var place = anchor + (new Vector2(x, y) - anchor - box * new Vector2(DriftX, DriftY) * e) * zoom;
            (scale, x, y) = (scale * zoom, place.X, place.Y);
        }
        Window = new(-x / scale / ArtWidth, 1 - (box.Y - y) / scale / ArtHeight, box.X / scale / ArtWidth, box.Y / scale / ArtHeight);
    }
}
