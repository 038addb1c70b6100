using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// The grip hangs under the title. A tap or a drag slides the picture up under the title and back.
public abstract partial class CampusGround
{
    /// <summary>What stays of a band that was slid away, under the title.</summary>
    private const float UnderBar = 30;

    private Node page = null!;
    private readonly GroundSlide slide;
    private bool hasGrip;

    /// <summary>How much of the band is open, 0 to 1.</summary>
    public float groundFraction => slide.Fraction;

    // A band without a grip can't be opened again.
    private float Open => hasGrip ? groundFraction : 1;

    private bool IsCollapsed => full * Open < .5f;

    /// <summary>The band's lower edge, where the rest of the page begins.</summary>
    public float Bottom => MathF.Max(full * Open, hasGrip ? BarInset + UnderBar : 0);

    private void BuildGrip()
    {
        bool shown = !IsCollapsed;
        var grip = new Node(shown ? "hide ground" : "show ground", page);
        grip.Add(new Image { Color = Color.Clear });
        GroundGrip.Draw(grip, width, BarInset, shown);
        grip.Add(new SButton()).OnClick(() => SlideGround(groundFraction > .5f ? 0 : 1));
        grip.Add(new GroundSlideDrag(slide, full, LayoutGround, SlideGround));
    }

    private void SlideGround(float target)
    {
        left.hidden = target == 0;
        slide.To(target);
    }

    /// <summary>Shows a part of the band; everything below it moves along.</summary>
    private void LayoutGround()
    {
        if (groundViewport == null && groundFraction > 0)
        {
            DrawGround();
            if (Banner != null) Banner.overArt = true;
        }
        if (groundViewport == null) return;
        float shown = full * groundFraction;
        groundViewport.Height = shown;
        // Its lower edge stays on the band's, so that the picture goes up under the title.
        groundContent!.Y = full - shown;
        Below.Y = -Bottom;
        FitPage();
    }

    private void FitPage()
    {
        page.Height = MathF.Max(page.Parent!.Height, Bottom + Below.Height);
        // No bar runs down the picture.
        if (page.Parent.Get<ScrollView>()?.Bar is { } bar) bar.Node.OffsetMax = new(0, -Bottom);
    }

    protected override void Step()
    {
        // The page shows something else now.
        if (page is not { Exists: true }) slide.End();
        if (slide.IsMoving)
        {
            bool isThere = slide.Step((float)StageClock.RealDelta);
            LayoutGround();
            if (isThere) Rebuild();
        }
        StepBuildIn();
    }
}
