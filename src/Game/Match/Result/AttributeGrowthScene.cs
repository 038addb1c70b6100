/*
 * Shows the report of the match just played and raises the popups that follow from it. Created
 * compares the current scorecard with three static fields, which outlive the page, to tell a first
 * visit from a return. A first visit may open with the result, then goes through ShowPopUps to a
 * knockout fixture and on to the cup's news; later visits go straight to the cup's news. The way
 * back leads to the season's end or the main menu.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Where every match of the user ends: its report. The first visit after a match also raises what the result leads
/// to, one popup after another: the next knockout match, and news of the cup.
/// </summary>
public sealed class AttributeGrowthScene : SceneBaseBehavior, BackButtonInterface, IRefreshesPlayerInPlace, IShowAssistantOverlayOnFirstVisit
{
    private static Scorecard? popUpsShownFor, resultToShow, leftFor;

    private MatchReportView view = null!;

    /// <summary>
    /// The static fields would otherwise hold on to scorecards and affect later visits, so they are
    /// dropped whenever Leftovers.Forget is raised.
    /// </summary>
    static AttributeGrowthScene() => Leftovers.Forget += () => popUpsShownFor = resultToShow = leftFor = null;

    public static void Register() => Pages.Register(Scene.ATTRIBUTE_GROWTH.name, () =>
    {
        var (root, safeArea) = PageFrame.Build(Scene.ATTRIBUTE_GROWTH.name, Palette.Page);
        TopBannerPrefab.Add(safeArea);
        FootBar.Add(safeArea, "Next", SlabLayout.Role.Go);
        root.Add<AttributeGrowthScene>();
        return root;
    });

    /// <summary>For a match that was played in one go: the page opens with its result.</summary>
    public static void loadMatchReportWithResult(Scorecard scorecard)
    {
        resultToShow = scorecard;
        Scene.load(Scene.ATTRIBUTE_GROWTH);
    }

    protected override void Created()
    {
        base.Created();
        var controller = game.currentUserMatchController;
        var played = controller?.scorecard;
        // Both answers must be worked out before the fields are overwritten below; afterwards
        // played would match them. Without a scorecard the visit counts as a first one.
        bool first = played == null || played != popUpsShownFor, still = ReturnsTo(Scene.cameBack, played, leftFor);
        // resultToShow is taken and cleared in one go, so a result is offered to one visit only.
        var pending = resultToShow;
        (popUpsShownFor, leftFor, resultToShow) = (played, played, null);

        view = MatchReportView.Build(Node.Child("safe_area")!, new()
        {
            report = MatchReport.From(game, controller), arrived = still, heals = !game.offSeasonHeals(),
            onScorecard = card => Scene.loadScorecardAdditive("Back", card, seen: true), onPlayer = loadPlayerView, onHeal = BannersInjuryOverlay.healWithCoins,
        });

        // The main menu comes next, and offers one.
        RewardedAdFetcher.Load(RewardedAdLocationEnum.MAIN_MENU);
        // The popups wait for the result to close, and Exists guards against the page having gone
        // by then.
        if (ShowsResult(pending, first)) MatchEndOverlay.load(pending!, () => { if (Exists) ShowPopUps(); });
        else if (first) ShowPopUps();
        else ShowCupDraw(null);
    }

    public static bool ShowsResult(Scorecard? pending, bool firstVisit) => firstVisit && pending?.isEndOfMatch() == true;

    /// <summary>
    /// The null test matters: without it, two missing scorecards would be equal and count as a
    /// return to the same report.
    /// </summary>
    public static bool ReturnsTo(bool cameBack, Scorecard? played, Scorecard? left) => cameBack && played != null && played == left;

    public void refreshPlayer(Player player) => view.Refresh(player);

    protected override string getAssistantOverlayText() => Assistant.MATCH_REPORT;

    protected override double arrivesFor => 2;

    public string getBackButtonText() => "Next";

    public bool shouldHandleAndroidBack() => false;

    public void onClickBack() => Scene.load(game.isSeasonComplete() ? Scene.END_SEASON : Scene.MAIN_MENU);

    // ---- what the result leads to -------------------------------------------------------------------------

    private void ShowPopUps()
    {
        var played = game.currentUserMatchController?.scorecard?.matchDayItem;
        var popup = NextKnockout(game.currentSeason, played) is { } fixture ? PlayoffQualificationOverlay.load(fixture) : null;
        // Forgetting the scorecard makes the next visit a first one again, so the popups are
        // raised once more.
        popup?.looksAway = () => popUpsShownFor = null;
        ShowCupDraw(popup);
    }

    /// <summary>
    /// Finds the fixture to announce, or null. Which rule applies depends on the kind of season,
    /// tested in this order. In a title play-off division a knockout match just played gives null,
    /// while a missing one does not; an ordinary league needs its league matches over, the season
    /// still open and the user's team qualified.
    /// </summary>
    private static MatchDayCalendarItem? NextKnockout(Season season, MatchDayCalendarItem? played)
    {
        if (season.isChampionsLeagueGroup()) return null;
        if (season.isTitlePlayOffDivision()) return played?.matchType.isLeagueMatch() == false || season.isEndOfSeason() ? null : season.getNextUserKnockoutGame();
        if (!season.isChampionsLeague())
            return season.isEndOfLeagueMatches() && !season.isEndOfSeason() && season.isUserTeamQualifiedForPlayoffs() ? season.getPlayoffsCalendarItem() : null;
        return season.isEndOfSeason() ? null : season.getNextUserChampionsLeagueKnockoutGame();
    }

    /// <summary>
    /// A cup is due as long as its notice is set, so its news can come up on later visits too.
    /// </summary>
    private static KnockoutCup? CupDrawDue(Game game) =>
        game.knockoutCupManager?.cupOf(game.currentSeason) is { } cup && cup.notice != KnockoutCup.NOTICE_NONE ? cup : null;

    /// <summary>The cup's news wait until the popup before them is closed.</summary>
    private void ShowCupDraw(AlertOverlay? before)
    {
        if (CupDrawDue(game) is not { } cup) return;
        if (before != null) before.callback = Show; else Show();

        void Show() { if (KnockoutCupIntro.Due(game.knockoutCupManager)) KnockoutCupIntro.Invite(game); else PlayoffQualificationOverlay.ShowCup(cup); }
    }
}
