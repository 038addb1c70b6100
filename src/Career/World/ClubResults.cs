namespace Kestova.Career;

/// <summary>One club's results of a season: league and cup together, by date.</summary>
public static class ClubResults
{
    /// <summary>What a fixture carries while it has no date of its own.</summary>
    public static readonly DateTime Undated = new(2012, 12, 12);

    private const int FORM_LENGTH = 5;

    /// <param name="winner">None for a tie and for a match without result.</param>
    public readonly record struct Played(Scorecard? scorecard, DateTime date, Team? winner);

    /// <summary>Oldest first.</summary>
    public static List<Played> ThisSeason(Game? game, Season? season, Team? team)
    {
        if (season == null || team == null) return [];
        return [.. league(season, team).Concat(cup(game, season, team)).OrderBy(result => result.date)];
    }

    /// <summary>A fixture without a date is played on the day of its round.</summary>
    public static DateTime DateOf(Season season, MatchDayCalendarItem fixture)
    {
        if (fixture.dateTime != Undated || season.division?.teams == null || season.gamesPerRound <= 0 || fixture.matchNumber >= season.numGames)
            return fixture.dateTime;
        int first = fixture.matchNumber / season.gamesPerRound * season.gamesPerRound;
        return season.calendar?.Find(other =>
            other.matchNumber >= first && other.matchNumber < first + season.gamesPerRound && other.dateTime != Undated)?.dateTime ?? Undated;
    }

    public static bool Complete(Scorecard? scorecard) => scorecard?.firstInning != null && scorecard.secondInning != null;

    /// <summary>The last results as letters, oldest first: W, L, T for a tie, N for no result.</summary>
    public static char[] LastFive(Game? game, Season? season, Team? team) =>
        [.. ThisSeason(game, season, team).TakeLast(FORM_LENGTH).Select(result =>
            result.scorecard?.isNoResult() == true ? 'N' : result.winner == null ? 'T' : result.winner == team ? 'W' : 'L')];

    private static IEnumerable<Played> league(Season season, Team team)
    {
        if (season.calendar == null || season.scorecards == null) yield break;
        foreach (MatchDayCalendarItem fixture in season.getPlayerCalendar(team))
            if (season.getScorecardForMatchDay(fixture.matchNumber) is { } scorecard && Complete(scorecard) && scorecard.isTeamPlaying(team))
                yield return new(scorecard, DateOf(season, fixture), scorecard.getResultWinnerOrNullIfTie());
    }

    private static IEnumerable<Played> cup(Game? game, Season season, Team team)
    {
        if (season.division == null || game?.knockoutCupManager?.cupOf(season) is not { } cup) yield break;
        foreach (KnockoutCupRound round in cup.rounds)
        {
            // A tie won without a match counts; one whose match isn't over doesn't.
            if (round?.ties?.Find(tie => tie.home == team || tie.away == team) is { winner: not null } tie
                && (tie.fixture == null || Complete(tie.scorecard)))
                yield return new(tie.scorecard, round.date, tie.winner);
        }
    }
}
