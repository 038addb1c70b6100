using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The way into a match. Preview, lineup and toss are passed by for as long as their pages aren't there.
/// </summary>
public static class MatchEntrance
{
    /// <summary>False when the preview is there to lead to the match.</summary>
    public static bool StartsAtOnce(MatchDayCalendarItem fixture)
    {
        if (Pages.Has(Scene.PREVIEW.name)) return false;
        var career = GameManager.currentGame;
        var rival = fixture.homeTeam.isUserTeam() ? fixture.awayTeam : fixture.homeTeam;
        Start(fixture, CoinFlip.flip() ? career.playerTeam! : rival);
        return true;
    }

    public static void Start(MatchDayCalendarItem fixture, Team battingFirst)
    {
        if (fixture.matchType.isLeagueMatch()) GameManager.currentGame.seasonManager.startLeagueMatch(fixture, battingFirst);
        else new MatchController(fixture, battingFirst).startMatch();
    }
}
