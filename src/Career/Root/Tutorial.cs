namespace Kestova.Career;

/// <summary>How far a new manager has found his way.</summary>
public class Tutorial : GameStateProcessor
{
    public bool rosterViewed;
    public bool playerBought;
    public bool quitDuringTutorialFeedbackAsked;

    public override void onMarketPlayerBought(Player player) => playerBought = true;

    /// <summary>There is no guided tutorial at present; its callers are ready for one.</summary>
    public static bool isTutorialInProgress() => false;

    /// <summary>What the assistant says on the main menu.</summary>
    public static string getAssistantOverlayText()
    {
        if (GameManager.rirerIraz.totalMatchesPlayed >= 1) return Assistant.MAIN_MENU;
        Tutorial tutorial = GameManager.currentGame.tutorial;
        if (!tutorial.rosterViewed) return Assistant.TUTORIAL_VIEW_ROSTER;
        return tutorial.playerBought ? Assistant.TUTORIAL_FINISHED : Assistant.TUTORIAL_BUY_A_PLAYER;
    }
}
