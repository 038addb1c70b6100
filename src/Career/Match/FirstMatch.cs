using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// A new career's first league match leans a little towards the user's club: now and then a ball is drawn
/// twice and the kinder outcome kept.
/// </summary>
public static class FirstMatch
{
    /// <param name="batting">The share of balls leaned on while the club bats.</param>
    /// <param name="bowling">The share while it bowls.</param>
    public readonly record struct Lean(Team club, float batting, float bowling);

    public const float BATTING = 0.15f;
    public const float BOWLING = 0.15f;

    public static Lean? LeanFor(Game? game, Scorecard? scorecard)
    {
        if (game?.playerTeam == null || scorecard?.matchDayItem is not { } fixture) return null;
        bool first = MatchType.LEAGUE_GROUP_MATCH.Equals(fixture.matchType) && fixture.isUserTeamGame()
            && game.seasonManager.seasons.Count == 1 && game.currentSeason?.getGamesPlayedBy(game.playerTeam) == 0;
        return first ? new Lean(game.playerTeam, BATTING, BOWLING) : null;
    }

    public static BallDraw Draw(Inning inning, Team club, Lean shares, Func<BallDraw> draw)
    {
        var first = draw();
        bool clubBats = inning.battingTeam == club;
        return Chance.Real() < (clubBats ? shares.batting : shares.bowling) ? Kinder(first, draw(), clubBats) : first;
    }

    public static BallDraw Kinder(BallDraw first, BallDraw second, bool clubBats)
    {
        int gain = worth(second) - worth(first);
        return (clubBats ? gain > 0 : gain < 0) ? second : first;
    }

    public static int worth(BallDraw draw) => draw.isWicket ? -1 : draw.runs;
}
