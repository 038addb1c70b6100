namespace Kestova.Career;

/// <summary>The matches that decide something for the user's club.</summary>
public static class BigMatch
{
    /// <summary>Whether the club's next league match can settle its season; the coach's news answers here.</summary>
    public static Func<Game, bool> SettlesTheSeason { get; set; } = _ => false;

    public static bool Is(Game? game, MatchDayCalendarItem? fixture)
    {
        if (game == null || fixture?.matchType == null || !fixture.isUserTeamGame()) return false;
        if (fixture.matchType.isLeaguePlayoffMatch()) return true;
        if (fixture.matchType.isKnockoutCupMatch())
        {
            var cup = game.knockoutCupManager.current;
            return cup != null && cup.locate(fixture, out int round, out _) && (cup.championsLeague || round == cup.rounds.Count - 1);
        }
        return fixture.matchType.isLeagueMatch() && SettlesTheSeason(game);
    }
}
