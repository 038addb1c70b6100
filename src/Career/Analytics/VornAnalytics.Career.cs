/*
 * Turns the moments of a match, a season and the club's facilities into reports, which it hands to
 * logEvent to be completed and queued. The start and the end of a match belong together:
 * logMatchStarted remembers the scorecard and the clock, and onUserMatchEnd uses them to time the
 * same match. That end gives a result and a pace report, and one more each for super overs and for
 * rain. The small helpers turn scorecards, settings and balances into the fixed words that the
 * reports carry.
 */
namespace Kestova.Career;

/// <summary>What is reported about matches, seasons and facilities.</summary>
public partial class VornAnalytics
{
    /// <summary>
    /// In runs as marginOf counts them; 50 is a blowout, 49 isn't.
    /// </summary>
    private const int BlowoutFrom = 50;

    // The match whose start was last reported, and the program's running time at that moment, in seconds.
    private static Scorecard? timedMatch;
    private static float timedFrom;

    /// <summary>
    /// The start time needs no reset: it is read only for a scorecard that equals the remembered
    /// one.
    /// </summary>
    static VornAnalytics() => Leftovers.Forget += () => (timedMatch, lastCareerFields) = (null, []);

    /// <summary>
    /// Without a match day item the comparison is null == true, so the answer is false.
    /// </summary>
    public static bool isUserMatch(Scorecard scorecard) => GameManager.currentGame != null && scorecard.matchDayItem?.isUserTeamGame() == true;

    /// <summary>
    /// The total counts finished matches, so this one is the next: after 41 the start says 42. The
    /// end reads the total without adding one.
    /// </summary>
    public static void logMatchStarted(Scorecard scorecard)
    {
        timedMatch = scorecard;
        timedFrom = (float)StageClock.Running;
        logEvent(LogKeys.EVENT_MATCH_STARTED, new OrderedDictionary<string, object?>
        {
            ["type"] = scorecard.matchDayItem.matchType.type,
            ["type2"] = speedOf(GameManager.currentGame?.simulationSettings),
            ["match_number"] = textOf((GameManager.rirerIraz?.totalMatchesPlayed ?? 0) + 1),
        });
    }

    /// <summary>
    /// A null result falls to the last case and counts as declined.
    /// </summary>
    public static void logReview(string whose, DrsAnswer.Result? result) => logEvent(LogKeys.EVENT_REVIEW, whose, result switch
    {
        DrsAnswer.Result.Overturned => "overturned",
        DrsAnswer.Result.Kept => "umpires_call",
        DrsAnswer.Result.Lost => "lost",
        _ => "declined",
    });

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // Read as it stands, so the total must already include this match if start and end are to
        // carry the same number.
        string played = textOf(GameManager.rirerIraz?.totalMatchesPlayed ?? 0);
        bool won = scorecard.didUserTeamWin();
        int margin = marginOf(scorecard);
        string rain = rainOf(scorecard);
        // These 13 fields, the 14 of the career and the page make 28. capParameters then takes
        // away stadium, rep and ads_watched to reach 25. An innings that wasn't played gives null,
        // and null fields are left out when sending.
        logEvent(LogKeys.EVENT_END_OF_MATCH, new OrderedDictionary<string, object?>
        {
            ["type"] = scorecard.matchDayItem.matchType.type,
            ["type2"] = endingOf(scorecard),
            ["win"] = won,
            ["first_innings_runs"] = scorecard.firstInning?.runsScored,
            ["first_innings_wickets"] = scorecard.firstInning?.wickets,
            ["second_innings_runs"] = scorecard.secondInning?.runsScored,
            ["second_innings_wickets"] = scorecard.secondInning?.wickets,
            ["game_time"] = scorecard.matchEndTime - scorecard.matchStartTime,
            ["match_number"] = played,
            ["margin"] = margin,
            ["is_blowout"] = margin >= BlowoutFrom,
            ["winning_streak"] = GameManager.currentGame.currentWinningStreak,
            ["rain"] = rain,
        });

        SimulationSettings? settings = GameManager.currentGame.simulationSettings;
        // Stopping after every over includes the wickets, so it is asked first when both settings
        // are on.
        OrderedDictionary<string, object?> pace = new()
        {
            ["type"] = speedOf(settings),
            ["type2"] = settings == null ? null : settings.stopAtEndOfOver ? "every_over" : settings.stopOnFallOfWicket ? "wickets" : "no_stops",
            ["win"] = won,
            ["match_number"] = played,
        };
        // A match whose start wasn't reported gets no time at all, rather than one measured from
        // another match.
        if (timedMatch == scorecard) pace["game_time"] = (float)StageClock.Running - timedFrom;
        timedMatch = null;
        logEvent(LogKeys.EVENT_MATCH_PACE, pace);

        // Two innings make one super over, so four innings are reported as 2.
        if (scorecard.superOverInnings is { Count: > 0 } superOvers)
            logEvent(LogKeys.EVENT_SUPER_OVER, new OrderedDictionary<string, object?>
            {
                ["type"] = scorecard.getSuperOverWinnerOrNull() is not { } winner ? "tied" : winner.isUserTeam() ? "won" : "lost",
                ["type2"] = textOf(superOvers.Count / 2),
                ["match_number"] = played,
            });

        if (scorecard.rain is { } stop)
            logEvent(LogKeys.EVENT_MATCH_RAIN, new OrderedDictionary<string, object?>
            {
                ["type"] = rain,
                ["type2"] = stop.innings switch { 0 => "before", 1 => "first_innings", _ => "chase" },
                ["match_number"] = played,
            });
    }

    /// <summary>
    /// Reports the level at the time of the call, so it has to be raised before.
    /// </summary>
    public override void onTrainingFacilityUpgraded() =>
        logEvent(LogKeys.EVENT_TRAINING_UPGRADE, textOf(GameManager.currentGame.training.getTrainingLevel()));

    public override void onYouthAcademyUpgraded() =>
        logEvent(LogKeys.EVENT_ACADEMY_UPGRADE, textOf(GameManager.currentGame.youthAcademyManager.currentLevel));

    /// <summary>
    /// Must run while the finished season is still the current one, since year, division, income
    /// and balance are read here.
    /// </summary>
    public static void logEndOfSeason(SeasonManager seasonManager)
    {
        string seasons = textOf(seasonManager.seasons.Count);
        Season season = seasonManager.currentSeason;
        Bank bank = GameManager.bank;
        logEvent(LogKeys.EVENT_END_OF_SEASON, new OrderedDictionary<string, object?>
        {
            ["type"] = seasons,
            ["type2"] = textOf(season.division.divisonNumber),
            ["season"] = season.year,
            ["net_income"] = bank.getNetIncomeThisSeason(),
            ["net_expenditure"] = bank.getNetExpenditureThisSeason(),
        });
        logEvent(LogKeys.EVENT_SEASON_CASH, cashBand(bank.balance), seasons);
    }

    /// <summary>
    /// The cases are tried from the top and each upper bound is excluded: 0 gives 0-100k, and
    /// 100,000 gives 100k-250k.
    /// </summary>
    public static string cashBand(int balance) => balance switch
    {
        < 0 => "below_0",
        < 100_000 => "0-100k",
        < 250_000 => "100k-250k",
        < 500_000 => "250k-500k",
        < 1_000_000 => "500k-1m",
        < 2_000_000 => "1m-2m",
        < 5_000_000 => "2m-5m",
        < 10_000_000 => "5m-10m",
        _ => "10m_plus",
    };

    public static string? speedOf(SimulationSettings? settings) => settings?.speed.ToString().ToLowerInvariant();

    /// <summary>In runs, whoever won: a chase counts by the difference of the two totals.</summary>
    public static int marginOf(Scorecard scorecard)
    {
        // Without a result there is no margin, so such a match is never a blowout.
        if (scorecard.isNoResult()) return 0;
        Scorecard.Margin margin = scorecard.getMargin();
        // A chase won by wickets, 181 against 180, gives 1. A missing innings counts as 0 runs.
        return margin.byRuns ? margin.value : Math.Abs((scorecard.firstInning?.runsScored ?? 0) - (scorecard.secondInning?.runsScored ?? 0));
    }

    /// <summary>
    /// The order decides when several are true: a super over is named before a tie or a rain rule.
    /// </summary>
    public static string endingOf(Scorecard scorecard) =>
        scorecard.isNoResult() ? "no_result"
        : scorecard.wasDecidedBySuperOver() ? "super_over"
        : scorecard.getResultWinnerOrNullIfTie() == null ? "tie"
        : scorecard.isDlsResult() ? "dls" : "normal";

    /// <summary>
    /// Shortened means that it rained, but there was a result and the rain rule didn't decide it.
    /// </summary>
    private static string rainOf(Scorecard scorecard) =>
        scorecard.rain is not { } rain ? "none" : rain.noResult ? "no_result" : scorecard.isDlsResult() ? "dls" : "shortened";
}
