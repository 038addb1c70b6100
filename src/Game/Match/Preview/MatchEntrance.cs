using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>From the preview to the first ball. The pick of the eleven is passed by for as long as its page isn't there.</summary>
public static class MatchEntrance
{
    private static bool PicksLineup => Pages.Has(Scene.PREVIEW_SELECT_LINEUP.name);

    /// <summary>What the preview leads to, on its button.</summary>
    public static string AfterPreview => PicksLineup ? "Select lineup" : "Start match";

    public static void GoOn(MatchDayCalendarItem fixture)
    {
        if (PicksLineup) ProjectBaseBehavior.loadPreviewSelectLineup(fixture);
        else Toss(fixture);
    }

    /// <summary>The toss, which starts the match.</summary>
    public static void Toss(MatchDayCalendarItem fixture)
    {
        var you = GameManager.currentGame.playerTeam;
        var rival = fixture.homeTeam.isUserTeam() ? fixture.awayTeam : fixture.homeTeam;
        // A rival that knows of rain chases.
        TossView.Open(fixture, () => Start(fixture, you), () => Start(fixture, rival), theyBowlFirst: RainRules.RainDue(fixture));
    }

    public static void Start(MatchDayCalendarItem fixture, Team battingFirst)
    {
        if (fixture.matchType.isLeagueMatch()) GameManager.currentGame.seasonManager.startLeagueMatch(fixture, battingFirst);
        else new MatchController(fixture, battingFirst).startMatch();
    }
}
