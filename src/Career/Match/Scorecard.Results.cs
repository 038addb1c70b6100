/*
 * Turns the two innings, the rain state and any super over into the match result, its wording, the
 * net run rate figures and the best player. Most of it rests on getTieScore: the chasing side's
 * runs are compared with that score, and the sign of the difference names the winner. getMargin
 * packs the outcome into a Margin, from which getMatchSummary makes its text. Methods that read
 * secondInning directly need it to exist, while the two super over checks test for null first.
 */
namespace Kestova.Career;

/// <summary>Who won, by how much, and what stands in the table for it.</summary>
public partial class Scorecard
{
    /// <param name="value">Runs, or wickets in hand.</param>
    public readonly record struct Margin(Team? winner, bool byRuns, int value, bool superOver, bool dls, bool noResult)
    {
        /// <summary>
        /// A super over win has a winner, so it is no tie even though the scores were level.
        /// </summary>
        public bool tie => winner == null && !noResult;
    }

    public bool isNoResult() => rain is { noResult: true };

    public bool isRainedOff() => rain is { noMorePlay: true };

    /// <summary>The target was revised, or the chase stopped on par.</summary>
    public bool isDlsResult() => rain is { innings: > 0, noResult: false };

    public bool countsForNetRunRate() => !isNoResult();

    /// <summary>
    /// The chase's own target is used when it is set and known; otherwise it is one more than the
    /// first innings, so 150 gives 151.
    /// </summary>
    public int getTarget() => secondInning is SecondInning { runsToWin: >= 1 and < SecondInning.UnknownTarget } chase
        ? chase.runsToWin
        : firstInning.runsScored + 1;

    /// <summary>The score at which the chase ends level.</summary>
    public int getTieScore() => rain is { noMorePlay: true, noResult: false, innings: 2, par: >= 0 } ? rain.par : getTarget() - 1;

    /// <summary>
    /// Not held at zero: it drops to 0 or below once the target is reached.
    /// </summary>
    public int getRunsToWin() => getTarget() - secondInning.runsScored;

    /// <summary>
    /// The cast throws if the second innings is of another Inning type.
    /// </summary>
    public double getRequiredRunRate() => ((SecondInning)secondInning).getRequiredRunRate();

    /// <summary>
    /// Balls count as sixths of an over, so 12 overs and 3 balls are 12.5, not 12.3.
    /// </summary>
    private static double OversBowled(Inning inning) => inning.getOversCompleted() + inning.getCurrentOverBallsBowled() / 6.0;

    /// <summary>
    /// A chase that rain ended is left out even when it stands exactly on par.
    /// </summary>
    public bool isLevelAfterTwoInnings() => firstInning != null && secondInning != null && secondInning.isEndOfInning()
        && !isRainedOff() && secondInning.runsScored == getTieScore();

    public Team? getResultWinnerOrNullIfTie()
    {
        if (isNoResult()) return null;
        // With a tie score of 150, 149 gives -1 and the side batting first wins, 151 gives +1 and
        // the chasing side wins, and 150 leaves it to the super over, or null if that has no
        // winner.
        int ahead = secondInning.runsScored - getTieScore();
        return ahead < 0 ? teamBattingFirst : ahead > 0 ? teamBattingSecond : getSuperOverWinnerOrNull();
    }

    public Team? getWinningTeamOrNullIfTie()
    {
        // This debug switch changes didUserTeamWin and computeMOTM, but not getMargin, which asks
        // getResultWinnerOrNullIfTie directly.
        if (GameManager.DEBUG_isDebugMode && GameManager.biasToAlwaysWin && GameManager.currentGame?.playerTeam is { } own && isTeamPlaying(own))
            return own;
        return getResultWinnerOrNullIfTie();
    }

    public bool wasDecidedBySuperOver() => firstInning != null && secondInning != null && !isRainedOff()
        && secondInning.runsScored == getTieScore() && getSuperOverWinnerOrNull() != null;

    public bool didUserTeamWin() => getWinningTeamOrNullIfTie()?.isUserTeam() == true;

    public Margin getMargin()
    {
        bool dls = isDlsResult();
        if (isNoResult()) return new Margin(null, false, 0, false, dls, true);
        var winner = getResultWinnerOrNullIfTie();
        // With a tie score of 150, a chase ending at 140 loses by 10 runs and one ending at 151
        // for 6 wins by 4 wickets. A rained off chase at 80 with a par of 75 wins by 5 runs.
        int ahead = secondInning.runsScored - getTieScore();
        // Level scores carry no margin; a winner here can only have come from the super over.
        if (ahead == 0) return new Margin(winner, false, 0, winner != null, dls, false);
        // A chase that rain stopped for good is ahead of par by runs, not by wickets.
        return ahead < 0 || isRainedOff()
            ? new Margin(winner, true, Math.Abs(ahead), false, dls, false)
            : new Margin(winner, false, 10 - secondInning.wickets, false, dls, false);
    }

    public string getMatchInProgressSummary() => SCORECARD_STATE == State.SECOND_INNINGS
        ? $"{teamBattingSecond.name} need {utils.countOf(getRunsToWin(), "run")} to win"
        : $"Batting first - {teamBattingFirst.name}";

    public string getMatchSummary()
    {
        if (SCORECARD_STATE != State.MATCH_ENDED) return getMatchInProgressSummary();
        var margin = getMargin();
        // No result and tie both have a null winner, so they must return before the last line
        // reads the winner's name.
        if (margin.noResult) return "No result";
        if (margin.superOver) return $"{margin.winner!.name} won the super over";
        if (margin.tie) return margin.dls ? "Match tied (DLS)" : $"Tied game between {teamBattingFirst.name} and {teamBattingSecond.name}";
        return $"{margin.winner!.name} won by {utils.countOf(margin.value, margin.byRuns ? "run" : "wicket")}{(margin.dls ? " (DLS)" : "")}";
    }

    /// <summary>Under rain rules the side batting first is credited with the score to tie in the overs of the chase.</summary>
    public int nrrFirstRuns() => isDlsResult() ? getTieScore() : firstInning.runsScored;

    /// <summary>
    /// The overs must match the runs credited by nrrFirstRuns: the full first innings normally, the
    /// overs actually bowled in a rained off chase, or the chase's allotted overs under a revised
    /// target.
    /// </summary>
    public float nrrFirstOvers() => !isDlsResult() ? firstInning.getNumOversInMatch()
        : isRainedOff() ? (float)OversBowled(secondInning)
        : secondInning.getNumOversInMatch();

    /// <summary>A side all out is charged all its overs.</summary>
    public float nrrChaseOvers() => secondInning.wickets < 10 ? (float)OversBowled(secondInning) : secondInning.getNumOversInMatch();

    public Player computeMOTM()
    {
        var winner = getWinningTeamOrNullIfTie();
        // A side's batters are paired with the bowling eleven of the other innings, because that
        // is where the same players bowled.
        var first = getBestPlayer(firstInning.battingEleven, secondInning.bowlingEleven);
        var second = getBestPlayer(secondInning.battingEleven, firstInning.bowlingEleven);
        // With a winner only that side's best player counts; without one the best of both sides
        // are compared.
        var best = winner == null ? betterOf(first, secondInning.bowlingEleven, second, firstInning.bowlingEleven)
            : winner == teamBattingFirst ? first
            : second;
        return best.batsman;
    }

    public static Batter getBestPlayer(BattingEleven battingEleven, BowlingEleven bowlingEleven)
    {
        var best = battingEleven[0];
        for (int i = 1; i < battingEleven.batters.Count; i++) best = betterOf(best, bowlingEleven, battingEleven[i], bowlingEleven);
        return best;
    }

    /// <summary>By score, then runs, then fewer balls; the first of two equals.</summary>
    public static Batter betterOf(Batter a, BowlingEleven aBowling, Batter b, BowlingEleven bBowling)
    {
        // Positive means b is ahead. The later comparisons are strict too, so full equality
        // returns a, and getBestPlayer keeps the earlier batter.
        float ahead = computeMOTMScore(b, bBowling) - computeMOTMScore(a, aBowling);
        if (ahead != 0) return ahead > 0 ? b : a;
        if (a.runsScored != b.runsScored) return b.runsScored > a.runsScored ? b : a;
        return b.ballsFaced < a.ballsFaced ? b : a;
    }

    /// <summary>
    /// A wicket is worth as much as 20 runs: 45 runs and 2 wickets score 4.5 + 4 = 8.5. A player
    /// with no bowling entry gets 0 for wickets.
    /// </summary>
    public static float computeMOTMScore(Batter batter, BowlingEleven bowlingEleven) =>
        batter.runsScored / 10f + 2 * (bowlingEleven.getBowlerForPlayer(batter.batsman)?.getWicketsTaken() ?? 0);
}
