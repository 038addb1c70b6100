using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// A camera is the point of the picture in the middle of the view, and a zoom: at 1 the picture just covers the view.
public sealed partial class StadiumCameraView
{
    public const float OpeningZoom = 1.6f;
    private const float MostZoom = 6, PitchZoom = 14, PitchUp = 28;

    /// <summary>u kept free around the stands that a level adds.</summary>
    private const float FrameTop = 52, FrameFoot = 20, FrameSide = 12, FrameLeast = 60;

    // The label "Change pitch" floats above the hat of whoever rolls the pitch.
    private const float PitchLiftAtRest = 60, HatOverPitch = 26, PillClear = 6, PillHeight = 42;

    private static readonly Vector3 Opening = new(864, 545, OpeningZoom);

    /// <summary>The part of the picture that the free camera may roam, and the part that has pixels; y down.</summary>
    private static readonly Rect ExploreBounds = new(380, 145, 960, 705), Picture = new(1, 1, 1438, 1118);

    /// <summary>Where the player looked when he left the page.</summary>
    private sealed class Left { public (Vector3 Camera, Vector2 Size, float Most) at = (Opening, default, MostZoom); }

    private readonly Left left = Scene.Kept(() => new Left());
    private PanView pan = null!;

    /// <summary>Where the player looks, what is drawn on the way there, and what he looked at before the stands of a level were framed.</summary>
    private Vector3 overview = Opening, displayed = Opening;
    private (Vector3 Camera, Vector2 Size, float Most)? own;

    private Vector2 size, overviewSize;
    private float maximumZoom = MostZoom;
    private int framed, framing;
    private bool pitch, follows;

    /// <summary>The camera was placed; whatever lies over the ground may follow it.</summary>
    public event Action? Reframed;

    /// <summary>A label that the view keeps above the pitch, and the highest place that it may take.</summary>
    public Node? PitchTarget;
    public float PitchTargetTop;

    /// <summary>When the view is resized the picture keeps its place; else its middle, with the zoom made to fit.</summary>
    public bool preserveOnResize;

    public float Zoom => overview.Z;
    public bool CanZoomOut => Node.Size is { X: > 0 } room && Zoom > LeastZoom(room) + .01f;
    public bool CanZoomIn => Zoom < maximumZoom - .01f;

    /// <summary>u to a unit of the picture at zoom 1.</summary>
    private static float Cover(Vector2 size) => MathF.Max(size.X / PictureWidth, size.Y / PictureHeight);

    public static float LeastZoom(Vector2 size)
    {
        float m = Cover(size);
        return MathF.Max(MathF.Min(size.X / (ExploreBounds.width * m), size.Y / (ExploreBounds.height * m)),
            MathF.Max(size.X / (Picture.width * m), size.Y / (Picture.height * m)));
    }

    /// <summary>The nearest camera that shows nothing beside the picture, and roams no further than it may.</summary>
    public static Vector3 ClampCamera(Vector3 camera, Vector2 size, float most)
    {
        float least = LeastZoom(size), zoom = Math.Clamp(camera.Z, least, MathF.Max(least, most));
        var half = size / (2 * Cover(size) * zoom);
        return new(Hold(camera.X, ExploreBounds.x, ExploreBounds.Right, half.X, Picture.x, Picture.Right),
            Hold(camera.Y, ExploreBounds.y, ExploreBounds.Top, half.Y, Picture.y, Picture.Top), zoom);
    }

    private static float Hold(float at, float from, float to, float half, float first, float last)
    {
        at = Math.Clamp(at, MathF.Min(from + half, to - half), MathF.Max(from + half, to - half));
        return Math.Clamp(at, first + half, MathF.Max(first + half, last - half));
    }

    private Vector3 Clamp(Vector3 camera) => ClampCamera(camera, size, maximumZoom);

    // ---- moves --------------------------------------------------------------------------------

    /// <summary>What lay under one place belongs under another, so many times as large. Places are u from the view's middle, y down.</summary>
    public void Gesture(Vector2 before, Vector2 after, float factor)
    {
        if (size.X <= 0) return;
        Vector3 now = Clamp(overview), to = Clamp(now with { Z = now.Z * factor });
        float m = Cover(size);
        var middle = new Vector2(now.X, now.Y) + before / (m * now.Z) - after / (m * to.Z);
        overview = Clamp(new(middle, to.Z));
    }

    public void ZoomBy(float factor) => Gesture(default, default, factor);

    public void ResetView()
    {
        if (framed > 0) framing = framed;
        else (overview, maximumZoom) = (Opening, MostZoom);
    }

    /// <summary>Looks at all stands that were built up to a level; 0 goes back to where the player looked.</summary>
    public void FrameGround(int level)
    {
        if (level == framed) return;
        if (level > 0)
        {
            own ??= (overview, overviewSize, maximumZoom);
            framing = framed = level;
            return;
        }
        framing = framed = 0;
        if (own is { } mine) (overview, overviewSize, maximumZoom) = mine;
        own = null;
    }

    /// <param name="stands">In units of the picture, y down.</param>
    /// <param name="closest">The most u to a unit; 0 takes the opening view's.</param>
    public static Vector3 GroundFrame(Rect stands, Vector2 size, float closest)
    {
        float m = Cover(size), room = MathF.Max(size.Y - FrameTop - FrameFoot, FrameLeast), scale = closest > 0 ? closest : m * OpeningZoom;
        scale = MathF.Min(scale, MathF.Min(size.X / (stands.width + 2 * FrameSide), room / stands.height));
        scale = MathF.Max(scale, m * LeastZoom(size));
        var middle = stands.Centre;
        return ClampCamera(new(middle.X, middle.Y - (room / 2 + FrameTop - size.Y / 2) / scale, scale / m), size, MostZoom);
    }

    /// <summary>The same scale, and the same point in the view's upper left corner.</summary>
    public static Vector3 ReframeCamera(Vector3 camera, Vector2 before, Vector2 after)
    {
        float scale = camera.Z * Cover(before);
        return new(new Vector2(camera.X, camera.Y) + (after - before) / (2 * scale), scale / Cover(after));
    }

    // ---- each frame -----------------------------------------------------------------------------

    /// <summary>How a point of the picture lands on the page, for whatever is drawn over the ground; false while the pitch is prepared.</summary>
    public bool Framing(out Vector2 camera, out Vector2 at, out float perPixel)
    {
        (camera, at, perPixel) = (new(displayed.X, displayed.Y), size / 2, displayed.Z * Cover(size));
        return size is { X: > 0, Y: > 0 } && !pitch;
    }

    private void RenderFrame()
    {
        var now = Node.Size;
        if (now.X < 1 || now.Y < 1) return;
        FitTo(now);
        MoveTowards(Target());
        var (x, y, scale) = (displayed.X, displayed.Y, displayed.Z * Cover(size));
        geometry.Scale = new(scale);
        geometry.Position = new(size.X / 2 - scale * x, scale * y - size.Y / 2);
        if (PitchTarget is { Exists: true } label)
        {
            label.On = Level > 0;
            float lift = pitch ? PitchLiftAtRest : PitchLift(scale), top = size.Y / 2 + scale * (Opening.Y - y) - lift;
            label.PlaceFromCorner(size.X / 2 + scale * (Opening.X - x) - label.Width / 2, MathF.Max(top, PitchTargetTop), label.Width, label.Height);
        }
        AnimateOverlays();
        AnimateFitting();
        Reframed?.Invoke();
    }

    private static float PitchLift(float scale) => MathF.Max(PitchLiftAtRest, scale * HatOverPitch + PillClear + PillHeight);

    private void FitTo(Vector2 now)
    {
        bool isFirst = size.X <= 0;
        if (!isFirst && now != size)
        {
            if (preserveOnResize) displayed = ReframeCamera(displayed, size, now);
            else
            {
                (follows, framing) = (true, framed);
                // The ground to which he goes back changes its width, too.
                if (own is var (camera, before, most)) own = (camera with { Z = camera.Z * MostZoom / most }, before with { X = now.X }, MostZoom);
            }
        }
        if (!pitch && overviewSize != now)
        {
            if (overviewSize.X > 0 && preserveOnResize)
            {
                maximumZoom *= Cover(overviewSize) / Cover(now);
                overview = ReframeCamera(overview, overviewSize, now);
            }
            else if (overviewSize.X > 0)
            {
                overview.Z *= MostZoom / maximumZoom;
                maximumZoom = MostZoom;
            }
            overviewSize = now;
        }
        size = now;
        follows |= isFirst;
    }

    private Vector3 Target()
    {
        if (pitch)
        {
            float scale = PitchZoom * size.X / PictureWidth;
            return new(Opening.X, Opening.Y + PitchUp / scale, scale / Cover(size));
        }
        if (framing > 0)
        {
            if (StadiumOutlines.Load() is { } outlines)
                overview = GroundFrame(outlines.Ground(framing), size, own is { Size.X: > 0 } mine ? Cover(mine.Size) * OpeningZoom : 0);
            framing = 0;
        }
        return overview = Clamp(overview);
    }

    private void MoveTowards(Vector3 target)
    {
        const float PACE = 14;
        if (follows || ReducedMotion.Enabled) displayed = target;
        else
        {
            displayed += (target - displayed) * (1 - MathF.Exp(-PACE * (float)StageClock.RealDelta));
            // A zoom above the most eases down instead of jumping.
            if (!pitch) displayed = Clamp(displayed) with { Z = MathF.Max(displayed.Z, Clamp(displayed).Z) };
            if (Vector3.DistanceSquared(displayed, target) <= 1e-4f) displayed = target;
        }
        follows = false;
    }
}
