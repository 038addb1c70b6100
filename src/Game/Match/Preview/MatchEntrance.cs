using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>From the picked eleven to the first ball.</summary>
public static class MatchEntrance
{
    /// <summary>The toss, which starts the match.</summary>
    public static void Toss(MatchDayCalendarItem fixture)
    {
        MatchAhead.Ask(fixture);
        var you = GameManager.currentGame.playerTeam;
        var rival = fixture.homeTeam.isUserTeam() ? fixture.awayTeam : fixture.homeTeam;
        // A rival that knows of rain chases.
        TossView.Open(fixture, () => Start(fixture, you), () => Start(fixture, rival), theyBowlFirst: RainRules.RainDue(fixture));
    }

    public static void Start(MatchDayCalendarItem fixture, Team battingFirst)
    {
        MatchAhead.Ask(fixture);
        if (fixture.matchType.isLeagueMatch()) GameManager.currentGame.seasonManager.startLeagueMatch(fixture, battingFirst);
        else new MatchController(fixture, battingFirst).startMatch();
    }
}
