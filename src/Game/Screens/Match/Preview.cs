using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What is known before the user's next match. From here he picks his eleven.</summary>
public sealed class Preview : SceneBaseBehavior, BackButtonInterface, NextButtonInterface, IShowAssistantOverlayOnFirstVisit
{
    private static MatchDayCalendarItem? item;

    /// <summary>It slides up on its first arrival only.</summary>
    private static bool shouldAnimate;

    private Node footer = null!;

    static Preview() => Leftovers.Forget += () => (item, shouldAnimate) = (null, false);

    /// <summary>Says what the page is to show when it opens.</summary>
    public static void Open(MatchDayCalendarItem fixture) => (item, shouldAnimate) = (fixture, true);

    public static void Register() => Pages.Register(Scene.PREVIEW.name, () =>
    {
        var (root, safeArea) = PageFrame.Build(Scene.PREVIEW.name, SuperOverDraw.Page);
        TopBannerPrefab.Add(safeArea);
        root.Add(new Preview { footer = LowerBar.Add(safeArea, MatchEntrance.AfterPreview).Node });
        return root;
    });

    protected override void Started()
    {
        bool arrives = shouldAnimate;
        shouldAnimate = false;
        if (arrives) footer.Y = -LowerBar.Height;
        var host = new Node("match preview host", Node.Child("safe_area")!).Fill(bottom: LowerBar.Height);
        host.MoveFirst();
        MatchPreviewView.Create(host).Show(MatchPreviewModelBuilder.Build(item!, game), arrives, team => loadRoster(team), SlideUp);
    }

    private void SlideUp()
    {
        var beat = MatchPreviewView.FooterBeat;
        Tween.MoveY(footer, 0, beat.For, beat.At).Ease(Ease.OutQuad);
        Run(SwooshSound.Play(beat.At));
    }

    protected override string getAssistantOverlayText() => Assistant.PREVIEW;

    public string getNextButtonTitle() => MatchEntrance.AfterPreview;

    public void onClickBack() => unloadActiveScene();

    public void onClickNext() => MatchEntrance.GoOn(item!);
}
