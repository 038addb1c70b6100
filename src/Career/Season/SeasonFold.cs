namespace Kestova.Career;

/// <summary>
/// Turns the scorecards of seasons long gone into a line per player and a line per match,
/// so that a career of decades still loads and saves quickly.
/// </summary>
public static class SeasonFold
{
    /// <summary>A season is folded when it is more than this many years old.</summary>
    public const int Seasons = 10;

    /// <summary>Values of <see cref="ClubMatchLine.result"/>.</summary>
    public const int Lost = 0, Won = 1, Tied = 2, NoResult = 3;

    /// <summary>Folds every due season and answers how many there were. A season that cannot be folded stays whole for good.</summary>
    public static int Run(Game? game)
    {
        if (game?.seasonManager is not { seasons: { } seasons } manager) return 0;
        int folded = 0;
        foreach (Season season in seasons)
        {
            if (season == null || season == manager.currentSeason || season.foldFailed || !Due(manager.currentYear, season.year)) continue;
            try
            {
                if (Fold(game, season, out bool failed)) folded++;
                else if (failed) NoteFailed(season);
            }
            catch (Exception error)
            {
                VornAnalytics.logHandledException(error);
                NoteFailed(season);
            }
        }
        return folded;
    }

    public static bool Due(int currentYear, int seasonYear) => currentYear - seasonYear > Seasons;

    public static bool Fold(Game game, Season season) => Fold(game, season, out _);

    public static bool Fold(Game game, Season season, out bool failed)
    {
        failed = false;
        if (season.totals != null || season.scrubbedSeasonCache == null || season.scorecards == null) return false;
        SeasonTotals totals = Of(season, game.playerTeam);
        int matches = season.getScorecardsWithCup().Count(card => card is { firstInning: not null, secondInning: not null });
        if (matches != totals.matches.Count)
        {
            VornAnalytics.logHandledException(new InvalidOperationException(
                $"SeasonFold: {season.year} has {matches} matches and its totals {totals.matches.Count}; left as it is"));
            failed = true;
            return false;
        }
        season.totals = totals;
        season.scorecards = [];
        season.cupScorecards = [];
        SeasonSerializationCache.Invalidate(season);
        return true;
    }

    public static void NoteFailed(Season season)
    {
        SeasonSerializationCache.Invalidate(season);
        season.foldFailed = true;
    }

    /// <summary>The totals of the club's matches of a season. Changes nothing.</summary>
    public static SeasonTotals Of(Season season, Team club)
    {
        SeasonTally tally = new(club);
        foreach (Scorecard card in season.getScorecardsWithCup())
            if (card is { firstInning: { } first, secondInning: { } second } && card.isTeamPlaying(club) && Readable(first) && Readable(second))
                tally.Add(card, first, second);
        return tally.Close();
    }

    private static bool Readable(Inning innings) =>
        innings is { battingEleven.batters: not null, bowlingEleven.bowlers: not null, overs: not null };
}
