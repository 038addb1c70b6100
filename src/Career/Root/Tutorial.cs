namespace Kestova.Career;

/// <summary>
/// How far a new manager has found his way. It is kept for a guided first season, which isn't written yet: nothing
/// reads it so far.
/// </summary>
public class Tutorial : GameStateProcessor
{
    public bool rosterViewed;
    public bool playerBought;
    public bool quitDuringTutorialFeedbackAsked;

    public override void onMarketPlayerBought(Player player) => playerBought = true;
}
