using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The builders of <see cref="UpgradeBuilders"/> and the fitters of <see cref="BoardFitters"/>, drawn over a facility's
/// ground. The page says through functions which site is shown, how far its show is, and where the picture lies.
/// </summary>
public sealed partial class BuildersGraphic : PenGraphic
{
    /// <summary>The site to show; none shows nothing.</summary>
    public Func<UpgradeBuilders.Site?>? site;

    /// <summary>Seconds since the building began, below 0 when there is none.</summary>
    public Func<float>? clock;

    public Func<StadiumGroundCare.Frame?>? framing;

    /// <summary>Boards that are being hung, and the seconds of that.</summary>
    public Func<BoardFitters.Schedule?>? fitting;
    public Func<float>? fittingClock;

    private readonly GroundCarePen pen = new();
    private float? held, fittingHeld, swingHeld;
    private double swung = -1;
    private int swungOn;
    private bool blank = true;

    public Node root { get; private init; } = null!;

    public float Now => held ?? clock?.Invoke() ?? -1;

    public float FittingNow => fittingHeld ?? fittingClock?.Invoke() ?? -1;

    public bool Playing => Now is >= 0 and < UpgradeBuilders.SECONDS && site?.Invoke() != null;

    public bool Fitting => !Playing && fitting?.Invoke() is { } schedule && FittingNow >= schedule.starts && FittingNow < schedule.ends;

    /// <summary>Seconds since a hook was tapped, below 0 before.</summary>
    public float SwingTime => swingHeld ?? (swung < 0 ? -1 : (float)(MotionClock.Now - swung));

    private bool Seen => FadeGroup.OpacityAt(Node) > 0;

    public static BuildersGraphic Create(Node parent)
    {
        var layer = new Node("builders", parent).Fill();
        layer.Add(new FadeGroup { TakesTaps = false, Interactable = false });
        OwnCanvas.Give(layer);
        return new Node("crane and crew", layer).Fill().Add(new BuildersGraphic { root = layer });
    }

    /// <summary>Stops the show, the swing of a hook or the fitting at a moment, or lets it go on.</summary>
    public void Hold(float? t) { held = t; PaintAnew(); }
    public void HoldSwing(float? x) { swingHeld = x; PaintAnew(); }
    public void HoldFitting(float? t) { fittingHeld = t; PaintAnew(); }

    /// <summary>Whether a machine was tapped, whose hook swings now. The point is the page's, y down.</summary>
    public bool Tap(Vector2 point)
    {
        if (ReducedMotion.Enabled || !Playing || SwingTime is >= 0 and < UpgradeBuilders.SWING_SECONDS || !Seen || framing?.Invoke() is not { } frame) return false;
        int hit = UpgradeBuilders.RigHitAt(site!(), Now, frame, point);
        if (hit < 0) return false;
        (swungOn, swung, swingHeld) = (hit, MotionClock.Now, null);
        return true;
    }

    /// <summary>Clicks on a node make machines swing that lie under them.</summary>
    public void TakeTapsOn(Node on) => on.FindOrAdd<BuildersTaps>().builders = this;

    /// <summary>The last frame of a show is followed by one empty picture, and then by nothing.</summary>
    protected override void Step()
    {
        bool plays = (Playing || Fitting) && Seen;
        if (plays || !blank) PaintAnew();
        blank = !plays;
    }
}

/// <summary>Hands the clicks on a ground to the builders on it.</summary>
public sealed class BuildersTaps : Component, IClicked
{
    public BuildersGraphic? builders;

    public void PointerClick(PointerEvent e)
    {
        if (e.WasDragged || builders is not { Exists: true } || e.PointIn(builders.Node) is not { } point) return;
        var box = builders.Node.Rect;
        builders.Tap(new(point.X - box.x, box.Top - point.Y));
    }
}
