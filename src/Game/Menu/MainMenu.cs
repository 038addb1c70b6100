using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The hub of a career, to which the player returns between matches. What happens on each visit stands in
/// MainMenu.Visit.cs, how it looks in MainMenuView.cs.
/// </summary>
public sealed partial class MainMenu : SceneBaseBehavior, NextButtonInterface, BackButtonInterface, IShowAssistantOverlayOnFirstVisit
{
    /// <summary>A prompt opened on this visit, so the coach keeps quiet.</summary>
    private bool checkpointOpened;

    protected override string? getAssistantOverlayText() => Assistant.MAIN_MENU;

    public bool shouldShowAssistantOverlayOnStart() => !checkpointOpened;

    // ---- what comes next ------------------------------------------------------------------------

    /// <summary>It comes before the next match.</summary>
    public static bool YouthIntakeDue(Game game) => game.youthAcademyManager?.isIntakeDue() == true;

    public static bool WindowShutting(Game? game) => game?.transferMarket != null && TransferMarket.WindowShutsNext(game);

    public static bool SeasonOver(Game game) => game.getUserNextFixture() == null;

    /// <summary>Debts keep a club from its next match as long as the bank would lend; with a loan running it has to play for its money.</summary>
    public static bool HeldByDebts(Game game) => game.bankBalance < 0 && game.loanManager.CanBorrow;

    /// <summary>Next would go straight to the match.</summary>
    public static bool StraightToTheMatch(Game game) => !SeasonOver(game) && !WindowShutting(game) && !YouthIntakeDue(game) && !HeldByDebts(game);

    public static string NextTitle(bool youthIntake, bool seasonOver) => seasonOver ? "End of season" : youthIntake ? "Youth intake" : "Play match";

    public string getNextButtonTitle() => NextTitle(YouthIntakeDue(game), SeasonOver(game));

    public void onClickNext()
    {
        if (game.getUserNextFixture() is not { } fixture) { loadEndSeason(); return; }
        // Asking shuts the window when its time has come.
        if (WindowShutting(game) && game.transferMarket.Close(game))
        {
            MarketScene.PlayOnAfterShut();
            loadMarket();
        }
        else if (YouthIntakeDue(game)) Scene.loadAdditive(Scene.YOUTH_CANDIDATES);
        else if (HeldByDebts(game))
        {
            VornAnalytics.logEvent(LogKeys.EVENT_OUT_OF_MONEY);
            // The shop has nothing for a purse that is all but empty.
            CoachSpeechOverlay.Show(OverlayStrings.IN_THE_RED_TITLE, OverlayStrings.IN_THE_RED, OverlayStrings.NOT_ENOUGH_MONEY_BUTTON_YES,
                game.coinManager.coins >= InvestmentsBuyCashPrefab.Offers[0].Coins ? loadInvestmentsAdditive : loadLoansScene, "Not now").BadNews();
        }
        else
        {
            game.transferMarket?.Close(game);
            if (TransferMarket.IsOpen(game) && game.transferMarket!.EnsureDrawn(game)) SaveGameCheckpoint.yesPleaseSave = true;
            loadPreview(fixture);
        }
    }

    public void onClickRoster()
    {
        game.tutorial.rosterViewed = true;
        loadRosterUserTeam();
    }

    public void loadStandings() => loadStandings(game.currentSeason);

    // ---- leaving ----------------------------------------------------------------------------------

    public string getBackButtonText() => "Exit";

    /// <summary>The back key asks as the button does.</summary>
    public bool shouldHandleAndroidBack() => true;

    public void onClickBack() => YesNoOverlay.load("Exit to start menu", "Do you want to save your game and return to the start menu?",
        onClickStartupScreen, DefaultLowerDualButton.resetAllAfterLocalAction, "Save and exit", "Cancel");

    public static void onClickStartupScreen() => SaveAndLeave(loadStartMenu);

    /// <param name="leave">Not called when the career couldn't be saved: then he stays.</param>
    public static async void SaveAndLeave(Action leave)
    {
        bool landed = false;
        try
        {
            await FullScreenOverlay.loadAsync("Saving", async () =>
            {
                try { landed = await SaveGameAppStateDefinition.definition.saveGameAsync(false); }
                catch (Exception error) { VornAnalytics.logHandledException(error); }
            }, () => leaveIfSaved(landed, leave, words =>
            {
                ToastOverlay.loadToast(words, bad: true, delay: .5f);
                DefaultLowerDualButton.resetAllAfterLocalAction();
            }));
        }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
    }

    public static void leaveIfSaved(bool landed, Action leave, Action<string> sayNotSaved)
    {
        if (landed) leave(); else sayNotSaved(SaveGameOverlay.NotSavedToast);
    }
}
