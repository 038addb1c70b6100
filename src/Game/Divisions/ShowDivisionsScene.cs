/*
 * Sets up the ladder page and lets one flag decide whether it closes a new career's creation or
 * lies over another page. Register hands over a factory that builds the frame with both foot
 * buttons; Started then shows the fitting one, builds the view from the career and sets it moving
 * or settled.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The ladder of the league. A new career ends here with its first season about to begin; later it is opened over other pages.</summary>
public sealed class ShowDivisionsScene : SceneBaseBehavior, NextButtonInterface, BackButtonInterface
{
    /// <summary>The page ends a new career's creation.</summary>
    public static bool isStartOfGame => Scene.SHOW_DIVSIONS.About<bool>();

    private const float CoachAfter = .4f;

    private sealed class Told { public bool welcome; }

    /// <summary>
    /// Held through Scene.Kept rather than in a plain field, so the welcome is not given again on a
    /// return to the page.
    /// </summary>
    private readonly Told told = Scene.Kept(() => new Told());
    private Node startOfGameButton = null!, regularBackButton = null!;
    private ShowDivisionsView view = null!;

    public static void Register() => Pages.Register(Scene.SHOW_DIVSIONS.name, () =>
    {
        var (root, safeArea) = PageFrame.Build(Scene.SHOW_DIVSIONS.name, Palette.Page);
        TopBannerPrefab.Add(safeArea);
        root.Add(new ShowDivisionsScene
        {
            startOfGameButton = FootBar.AddNext(safeArea, "Start season", back: null, slide: new()).Node,
            regularBackButton = FootBar.Add(safeArea).Node.Parent!,
        });
        return root;
    });

    protected override void Started()
    {
        startOfGameButton.On = isStartOfGame;
        regularBackButton.On = !isStartOfGame;
        view = ShowDivisionsView.Build(Node.Child("safe_area")!, ShowDivisionsView.Model.From(game, isStartOfGame), club => loadRoster(club));
        if (Scene.cameBack) view.ShowSettled(); else view.Arrive();
        // Marked as told only when the overlay opens, so leaving before the light arrives does not
        // use up the welcome.
        if (isStartOfGame && !told.welcome) view.WhenLit(CoachAfter, () => { told.welcome = true; loadOverlay(); });
    }

    protected override string getAssistantOverlayText() => isStartOfGame ? Assistant.SHOW_DIVISONS_INITIAL : InGameWords();

    private string InGameWords()
    {
        var season = game.currentSeason;
        var division = season.division;
        // The cup is looked up only when the division is the Champions League.
        return Assistant.ShowDivisions(division.divisonNumber, division.isLastDivision(), ChampionsLeague.getNumCLSpotsForCurrentLeague(),
            division.isChampionsLeague() && game.knockoutCupManager.cupOf(season) is { championsLeague: true }, season.hasTitlePlayOff());
    }

    public void onClickBack() => unloadActiveScene();

    public void onClickNext()
    {
        // Both cases go on to the main menu; only a finished creation is logged and has its
        // onboarding state reset.
        if (isStartOfGame)
        {
            VornAnalytics.logEvent(LogKeys.EVENT_ONBOARDING_STEP, "onboarding_complete");
            BuildTeamQovScene.resetOnboardingState();
        }
        Scene.load(Scene.MAIN_MENU);
    }
}
