using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The groundsmen, sprinklers and rollers of <see cref="GroundCare"/>, drawn over the club's ground. The page says when
/// they come out, and hands them each tap first.
/// </summary>
public sealed partial class StadiumGroundCare : PenGraphic
{
    private readonly GroundCarePen pen = new();
    private readonly double[] tapped = [-1, -1, -1];
    private readonly float?[] tipHeld = new float?[3];
    private readonly IGroundView view;
    private readonly bool still = ReducedMotion.Enabled;
    private int level = 1;
    private bool shown = true, over;
    private double opened = -1;
    private float? held;
    private FadeGroup group = null!;

    private StadiumGroundCare(IGroundView view) => this.view = view;

    /// <summary>How a point of a ground's picture lands on the page; both with y down.</summary>
    /// <param name="camera">The picture's point in the middle of the view.</param>
    /// <param name="at">Where that is on the page.</param>
    /// <param name="s">Page units to a unit of the picture.</param>
    public readonly record struct Frame(Vector2 camera, Vector2 at, float s)
    {
        public Vector2 View(Vector2 picture) => at + (picture - camera) * s;
    }

    public Node root => group.Node;

    public int Level { get => level; set => level = Math.Clamp(value, 1, GroundCare.LEVELS); }

    public bool Shown { get => shown; set { shown = value; group.Opacity = value ? 1 : 0; } }

    /// <summary>Seconds of the crew's day, or below 0.</summary>
    public float Now => held ?? (opened < 0 ? -1 : (float)(MotionClock.Now - opened));

    public bool Playing => !over && Now >= 0 && Now < GroundCare.OverOf(level);

    private bool Seen => FadeGroup.OpacityAt(Node) > 0;

    /// <summary>The layer lies below all others over the ground.</summary>
    public static StadiumGroundCare Create(Node viewRect, IGroundView view)
    {
        var layer = new Node("ground care", viewRect).Fill();
        layer.MoveFirst();
        var care = new StadiumGroundCare(view) { group = layer.Add(new FadeGroup { TakesTaps = false, Interactable = false }) };
        OwnCanvas.Give(layer);
        care.wet = new Node("wet grass", layer).Add(new Image { Color = GroundCarePen.Fade(WET, WET_SHADE), TakesTaps = false, Enabled = false });
        new Node("groundsmen", layer).Fill().Add(care);
        return care;
    }

    /// <summary>They come out after so many seconds; once for a page.</summary>
    public void Open(float after) { if (opened < 0 && !still) opened = MotionClock.Now + MathF.Max(after, 0); }

    /// <summary>Stops their day at a moment, or lets it go on.</summary>
    public void Hold(float? t) { (held, over) = (t, false); root.On = true; PaintAnew(); }

    public void HoldTip(GroundCare.Who who, float? x) { tipHeld[(int)who] = x; PaintAnew(); }

    /// <summary>Whether somebody was tapped, and greets now.</summary>
    public bool Tap(Vector2 point)
    {
        if (still || !shown || !Playing || !Seen || Framing() is not { } frame || !GroundCare.TapHits(level, Now, frame, point, out var who) || TipOf(who) != null) return false;
        (tapped[(int)who], tipHeld[(int)who]) = (MotionClock.Now, null);
        return true;
    }

    private Frame? Framing() => view.Framing(out var camera, out var at, out float s) ? new(camera, at, s) : null;

    private GroundCare.Tip? TipOf(GroundCare.Who who)
    {
        int i = (int)who;
        return GroundCare.TipAt(tipHeld[i] ?? (tapped[i] < 0 ? -1 : (float)(MotionClock.Now - tapped[i])), out var tip) ? tip : null;
    }

    protected override void Step()
    {
        if (over || Now < 0) return;
        if (held == null && Now >= MathF.Max(GroundCare.OverOf(1), GroundCare.OverOf(GroundCare.LEVELS))) { over = true; root.On = false; return; }
        if (Seen)
        {
            Moisten(Now, shown ? Framing() : null);
            PaintAnew();
        }
        else wet.Enabled = false;
    }

    protected override void Created() => view.Reframed += Follow;

    protected override void Destroyed()
    {
        view.Reframed -= Follow;
        mask?.Dispose();
    }
}
