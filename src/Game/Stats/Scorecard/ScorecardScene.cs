using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One match in pictures and tables. It can be left to a player's page, and comes back as it was left.</summary>
public sealed class ScorecardScene : SceneBaseBehavior, BackButtonInterface
{
    public static Scorecard? scorecardToLoad;

    /// <summary>In place of going back, or none.</summary>
    public static Action? onBackButtonPress;
    public static string backButtonTitle = "Back";

    /// <summary>The player knows how the match ended: no popup tells him.</summary>
    public static bool resultSeen;

    /// <summary>The scorecard that the latest opening showed.</summary>
    public static Scorecard? seenFor;

    /// <summary>How the page was left, for the way back.</summary>
    public static ScorecardView.Where? cameBackTo;

    static ScorecardScene() => Leftovers.Forget += () => (scorecardToLoad, onBackButtonPress, seenFor, cameBackTo) = (null, null, null, null);

    public ScorecardView? View { get; private set; }

    public static void Register() => Pages.Register(Scene.SCORECARD.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.SCORECARD.name, Palette.Page);
        FootBar.Add(column);
        root.Add(new ScorecardScene());
        return root;
    });

    public static void Opening(Scorecard scorecard, Action? onBack, string title, bool seen) =>
        (scorecardToLoad, onBackButtonPress, backButtonTitle, resultSeen) = (scorecard, onBack, title, seen);

    /// <summary>The live page has bowled the last ball and tells the result itself.</summary>
    public static bool LiveResultHeldBack(Scorecard scorecard) => scorecard.SCORECARD_STATE != Scorecard.State.MATCH_ENDED;

    public static bool OpensResult(Scorecard scorecard, bool seen) => scorecard.isEndOfMatch() && !seen;

    public static bool Seen(bool justSeen, bool cameBack, Scorecard? shown, Scorecard? seenBefore) =>
        justSeen || (cameBack && shown != null && shown == seenBefore);

    public static bool Arrive(bool justSeen, bool cameBack, Scorecard? shown)
    {
        bool seen = Seen(justSeen, cameBack, shown, seenFor);
        seenFor = shown;
        return seen;
    }

    /// <summary>Answers once.</summary>
    public static ScorecardView.Where? Reopens(bool cameBack)
    {
        var where = cameBack ? cameBackTo : null;
        cameBackTo = null;
        return where;
    }

    /// <summary>Reads the view when the page is left, and puts everything back when the player returns.</summary>
    public static Func<Action?> Kept(Scorecard? shown, Action? onBack, string title, Func<ScorecardView.Where?> where) => () =>
    {
        var left = where();
        return () => (scorecardToLoad, onBackButtonPress, backButtonTitle, cameBackTo, resultSeen) = (shown, onBack, title, left, true);
    };

    public static bool HandlesAndroidBack(string title) => title.Equals("Back", StringComparison.OrdinalIgnoreCase);

    protected override void Started()
    {
        if (scorecardToLoad is not { } scorecard) return;
        bool justSeen = Arrive(resultSeen, Scene.cameBack, scorecard);
        resultSeen = false;
        if (OpensResult(scorecard, justSeen)) MatchEndOverlay.load(scorecard, null);
        var where = Reopens(Scene.cameBack);
        if (Node.Child("safe_area") is { } safeArea)
        {
            View = ScorecardView.Build(safeArea, scorecard, loadPlayerView, where);
            TopBannerPrefab.Add(safeArea);
        }
        Scene.Keep(Kept(scorecard, onBackButtonPress, backButtonTitle, () => View?.Left));
    }

    public void onClickBack()
    {
        if (onBackButtonPress is { } act) act();
        else unloadActiveScene();
    }

    protected override string getAssistantOverlayText() => Assistant.SCORECARD;

    string BackButtonInterface.getBackButtonText() => backButtonTitle;

    bool BackButtonInterface.shouldHandleAndroidBack() => HandlesAndroidBack(backButtonTitle);
}
