using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The end of a season and the start of the next one. Each visit is a new page; what was shown already is kept beside it.</summary>
public sealed class EndSeasonScene : SceneBaseBehavior, BackButtonInterface
{
    // The greatest eleven comes after the reputation's change, where there is one.
    private const float ElevenDelay = .5f, ElevenAfterSlider = 3.3f;

    /// <summary>The season's end was celebrated already, and the changes to the greatest eleven were shown.</summary>
    public static bool animationShown, elevenShown;

    static EndSeasonScene() => Leftovers.Forget += ForgetShown;

    private const float CornersTime = .5f;

    private string outcomeLine = "";
    private TTopSlideDown topButton = null!;
    private TBottonSlideUp bottomButton = null!;
    private FadeGroup settings = null!, assistantIcon = null!;
    private Routine? elevenWaiting;
    public EndSeasonView? view;

    /// <summary>Starts the next season.</summary>
    public Button start = null!;

    public static void ForgetShown() => animationShown = elevenShown = false;

    public static void Register() => Pages.Register(Scene.END_SEASON.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.END_SEASON.name, Palette.Page);
        string outcome = Outcome(GameManager.career);
        var banner = TopBannerPrefab.Add(column);
        banner.subText.Text = outcome;
        // The bars come when the celebration has gone.
        var slide = new TBottonSlideUp { animateOnStart = false };
        var start = FootBar.Add(column, "Start", SlabLayout.Role.Go, slide).Node.Get<Button>()!;
        root.Add(new EndSeasonScene
        {
            outcomeLine = outcome, start = start,
            topButton = banner.Node.Add(new TTopSlideDown { animateOnStart = false }), bottomButton = slide,
            settings = banner.settings.Add(new FadeGroup { Opacity = 0 }), assistantIcon = banner.assistant.Node.Add(new FadeGroup { Opacity = 0 }),
        });
        return root;
    });

    /// <summary>The page's second line.</summary>
    private static string Outcome(Game game)
    {
        Season season = game.currentSeason;
        if (season.isChampionsLeagueGroup() && game.knockoutCupManager.cupOf(season) is { } cup)
            return ChampionsLeagueWords.Outcome(cup.isUserOutInGroup ? -1 : cup.userLastRound, cup.didUserWin);
        return season.isChampionsLeague() ? "Finished " + CalendarWords.Ordinal(season.getUserTeamLeaguePosition())
            : SeasonCelebration.UnderTitle(SeasonCelebration.Finish.From(game));
    }

    /// <summary>Pays the season's prizes, once; the board's objectives are judged each time.</summary>
    public static void SettleSeason(Game game)
    {
        Season season = game.currentSeason;
        if (!season.prizeMoneyAwarded)
        {
            game.bank.processPrizeMoneyIncome(SeasonCelebration.Prize(season));
            // What is paid must be marked as paid, whatever fails after it: the way on leads through here.
            foreach (var player in game.playerTeam.players.ToArray()) Guard(player.paySeasonEndRetirementSettlement);
            Guard(() => VornAnalytics.logEndOfSeason(game.seasonManager));
            season.prizeMoneyAwarded = SaveGameCheckpoint.yesPleaseSave = true;
        }
        if (EndSeasonBoardCard.Shows(game) && game.boardObjectives.EnsureSet(game)) SaveGameCheckpoint.yesPleaseSave = true;
        game.boardObjectives.Refresh(game, false);

        static void Guard(Action step)
        {
            try { step(); }
            catch (Exception error) { VornAnalytics.logHandledException(error); }
        }
    }

    public static void StartNewSeason()
    {
        bool refused = false;
        FullScreenOverlay.load("Starting the new season", SaveAndChange(() => refused = true), () =>
        {
            if (refused)
            {
                ToastOverlay.loadToast(SaveGameOverlay.NotSavedToast, bad: true, delay: .5f);
                DefaultLowerDualButton.resetAllAfterLocalAction();
                return;
            }
            ForgetShown();
            SaveGameCheckpoint.saveSoon();
            // A season leaves garbage, for which the runtime keeps ever more room. Here nobody notices the pause.
            GC.Collect(2, GCCollectionMode.Aggressive, blocking: true, compacting: true);
            KnockoutCupScene.OpenNewSeason();
        }, () => SeasonDidNotStart(loadStartMenu));
    }

    /// <summary>A change that fails goes back to the last save: what was claimed on this page must be in it, or the season doesn't change.</summary>
    private static IEnumerator SaveAndChange(Action refused)
    {
        yield return null;
        if (SaveGameCheckpoint.handOffPending() && CareerSaver.Answer?.Save(synchronousWrite: true) is { } save && save is not { IsCompletedSuccessfully: true, Result: true })
        {
            SaveGameCheckpoint.yesPleaseSave = true;
            refused();
            yield break;
        }
        for (var change = GameManager.seasonManager.initNewSeason(); change.MoveNext();) yield return change.Current;
        // The cover stands a moment longer, and whoever closes the game now has saved the new season.
        if (!KnockoutCupScene.DrawWaits(GameManager.career)) PlayerContractScene.AskOnReturn();
    }

    /// <summary>The half-changed career is dropped and never saved; the start menu says so.</summary>
    public static void SeasonDidNotStart(Action toStartMenu)
    {
        GameManager.LeaveCareer();
        QovSaveGameSlot.seasonDidNotStart = true;
        toStartMenu();
    }

    protected override void Started()
    {
        if (view != null) return;
        SettleSeason(game);
        if (animationShown)
        {
            OnClickContinue();
            return;
        }
        LogOutcome(game.currentSeason);
        try
        {
            SeasonCelebrationView.Show(Node, SeasonCelebration.Finish.From(game), game.playerTeam.sprite, OnClickContinue);
        }
        catch (Exception e)
        {
            // The way to the next season leads through here: it goes on without the celebration.
            Log.Exception(e, "the season's celebration");
            OnClickContinue();
        }
    }

    /// <summary>Shows the summary, and once for a season how the club's reputation changes.</summary>
    public void OnClickContinue()
    {
        Tween.Fade(settings, 1, CornersTime);
        Tween.Fade(assistantIcon, 1, CornersTime);
        topButton.animate();
        bottomButton.animate();
        view ??= EndSeasonView.Build(Node.Child("safe_area")!, this, EndSeasonPage.From(game), outcomeLine);
        int division = game.currentSeason.division.divisonNumber,
            next = division + (game.currentSeason.isUserTeamPromoted() ? -1 : game.currentSeason.isUserTeamRelegated() ? 1 : 0);
        bool moves = next != division && !animationShown;
        if (moves)
            ReputationChangeSlider.load(Node, 1.2f, game.getReputation(), game.getReputationFromDivision(next) - game.getReputationFromDivision(division));
        animationShown = true;
        if (!elevenShown) ShowGreatestEleven(moves ? ElevenAfterSlider : ElevenDelay);
    }

    private void ShowGreatestEleven(float wait)
    {
        var changes = GreatestEleven.SeasonChanges(game, out var eleven);
        if (changes.Count == 0) return;
        elevenWaiting?.Stop();
        elevenWaiting = Run(Later());

        IEnumerator Later()
        {
            yield return Wait.RealSeconds(wait);
            while (Overlay.AnyOpen) yield return null;
            elevenWaiting = null;
            elevenShown = true;
            GreatestElevenPopup.Show(Node, eleven, changes, game.playerTeam.color, null);
        }
    }

    private static void LogOutcome(Season season) => VornAnalytics.logEvent(LogKeys.EVENT_DIVISION_CHANGE,
        season.didUserTeamWinChampionsLeague() ? "cl_won" : ChampionsLeague.isChampionsLeagueQualified() ? "cl_qualified"
        : season.isUserTeamPromoted() ? "promoted" : season.isUserTeamRelegated() ? "relegated" : "stayed", $"{season.division.divisonNumber}");

    public void onClickViewTable() => loadStandings(game.currentSeason);

    public string getBackButtonText() => ChampionsLeague.isChampionsLeagueQualified() ? "Champions League" : $"Start season {game.currentYear + 1}";

    /// <summary>The phone's back key never starts a season.</summary>
    public bool shouldHandleAndroidBack() => false;

    public void onClickBack()
    {
        elevenWaiting?.Stop();
        StartNewSeason();
    }

    protected override string getAssistantOverlayText() => CoachTips.EndSeason(game, Assistant.END_SEASON);
}
