using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One match in pictures and tables. It can be left to a player's page, and comes back as it was left.</summary>
public sealed class ScorecardScene : SceneBaseBehavior, BackButtonInterface
{
    /// <param name="OnBack">In place of going back, or none.</param>
    /// <param name="Seen">The player knows how the match ended: no popup tells him.</param>
    private sealed record Asked(Scorecard Scorecard, Action? OnBack, string Back, bool Seen);

    private static Asked? asked => Scene.SCORECARD.About<Asked>();

    public static string backButtonTitle => asked?.Back ?? "Back";

    public ScorecardView? View { get; private set; }

    public static void Register() => Pages.Register(Scene.SCORECARD.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.SCORECARD.name, Palette.Page);
        FootBar.Add(column);
        root.Add(new ScorecardScene());
        return root;
    });

    /// <summary>What the page is about.</summary>
    public static object Opening(Scorecard scorecard, Action? onBack, string title, bool seen) => new Asked(scorecard, onBack, title, seen);

    /// <summary>The live page has bowled the last ball and tells the result itself.</summary>
    public static bool LiveResultHeldBack(Scorecard scorecard) => scorecard.SCORECARD_STATE != Scorecard.State.MATCH_ENDED;

    public static bool OpensResult(Scorecard scorecard, bool seen) => scorecard.isEndOfMatch() && !seen;

    public static bool HandlesAndroidBack(string title) => title.Equals("Back", StringComparison.OrdinalIgnoreCase);

    protected override void Started()
    {
        if (asked is not { Scorecard: var scorecard }) return;
        // Whoever comes back to the page was told before.
        if (OpensResult(scorecard, asked.Seen || Scene.cameBack)) MatchEndOverlay.load(scorecard, null);
        if (Node.Child("safe_area") is { } safeArea)
        {
            View = ScorecardView.Build(safeArea, scorecard, loadPlayerView);
            TopBannerPrefab.Add(safeArea);
        }
    }

    public void onClickBack()
    {
        if (asked?.OnBack is { } act) act();
        else unloadActiveScene();
    }

    protected override string getAssistantOverlayText() => Assistant.SCORECARD;

    string BackButtonInterface.getBackButtonText() => backButtonTitle;

    bool BackButtonInterface.shouldHandleAndroidBack() => HandlesAndroidBack(backButtonTitle);
}
