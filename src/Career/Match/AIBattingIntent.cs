/*
 * Rates the batting situation as a band from 0 to 5 and turns it into aggression levels for the
 * side and the two batters at the crease. compute is the way in: a super over is settled by
 * computeSuperOver alone, and otherwise the first-innings or chase rules give the side's band and
 * computeBatterBand moves each batter towards it. Strength ratings, pitch and recent wickets feed
 * those rules. Nothing is remembered here between balls, so the gradual move relies on the
 * innings' bat1AggressionValue and bat2AggressionValue holding each batter's present setting.
 */
namespace Kestova.Career;

/// <summary>The situation that set how hard the computer's side bats.</summary>
public enum AIBattingIntentReason
{
    POWERPLAY_RESOURCES,
    FIRST_INNINGS_PACE,
    DEATH_OVERS_RESOURCES,
    COLLAPSE_RECOVERY,
    EASY_CHASE,
    CHASE_ON_TRACK,
    /// <summary>
    /// Also given when wickets to spare, rather than the rate alone, raise the band.
    /// </summary>
    CHASE_PRESSURE,
    EXTREME_CHASE_PRESSURE,
    SUPER_OVER,
}

/// <summary>
/// How hard the computer's batters go, thought over before every ball. The side's intent is a band from 0
/// (very defensive) to 5 (very aggressive); each batter follows it a band a ball.
/// </summary>
public sealed class AIBattingIntent(AggressionLevel teamIntent, AggressionLevel bat1Intent, AggressionLevel bat2Intent, AIBattingIntentReason reason)
{
    /// <summary>Nobody blocks in the death overs.</summary>
    public const int DEATH_OVERS_FLOOR = 2;

    /// <summary>
    /// This and the batters' levels already include the death-overs floor.
    /// </summary>
    public AggressionLevel teamIntent = teamIntent;
    public AggressionLevel bat1Intent = bat1Intent;
    public AggressionLevel bat2Intent = bat2Intent;
    public AIBattingIntentReason reason = reason;

    public static AIBattingIntent compute(Inning inning, Scorecard scorecard)
    {
        if (inning.isSuperOver) return computeSuperOver(inning);

        int ballsBowled = getBallsBowled(inning);
        int ballsRemaining = Math.Max(0, inning.getNumOversInMatch() * 6 - ballsBowled);
        int wicketsInHand = Math.Max(0, 10 - inning.wickets);
        // Both rates stay 0 in a first innings; computeBatterBand tests for batting first before
        // it would compare them.
        float sustainable = 0;
        double required = 0;
        int band;
        AIBattingIntentReason reason;
        if (inning is SecondInning chase)
        {
            sustainable = getSustainableRunRate(inning);
            required = chase.getRequiredRunRate();
            band = computeChaseBand(inning, ballsRemaining, wicketsInHand, sustainable, required, out reason);
        }
        else band = computeFirstInningsBand(inning, scorecard, ballsBowled, ballsRemaining, wicketsInHand, out reason);

        int floor = isDeathOvers(inning, ballsBowled) ? DEATH_OVERS_FLOOR : 0;
        // Batters work from the side's band before the floor. The floor is applied last, so a
        // batter still at band 0 or 1 is lifted straight to 2 once the death overs begin.
        int first = computeBatterBand(inning, inning.bat1, band, inning.bat1AggressionValue, ballsBowled, ballsRemaining, sustainable, required);
        int second = computeBatterBand(inning, inning.bat2, band, inning.bat2AggressionValue, ballsBowled, ballsRemaining, sustainable, required);
        return new AIBattingIntent(levelForBand(Math.Max(floor, band)), levelForBand(Math.Max(floor, first)),
            levelForBand(Math.Max(floor, second)), reason);
    }

    public static AIBattingIntent computeSuperOver(Inning inning)
    {
        // At least 1, so the runs-a-ball division below can't divide by zero.
        int ballsLeft = Math.Max(1, inning.getBallsLeft());
        int wicketsLeft = inning.getMaxWickets() - inning.wickets;
        AggressionLevel level;
        if (inning is SecondInning chase)
        {
            // Needing 10 off 6 (1.67) is very aggressive and 8 off 6 (1.33) aggressive. Exactly 6
            // off 6 is aggressive with two wickets left but neutral with one, as the last wicket
            // would end the chase.
            double runsABall = (double)chase.getRunsRemaining() / ballsLeft;
            level = runsABall > 1.5 ? AggressionLevel.VERY_AGGRESSIVE
                : runsABall > 0.9 && (wicketsLeft > 1 || runsABall > 1) ? AggressionLevel.AGGRESSIVE
                : AggressionLevel.NEUTRAL1;
        }
        else level = ballsLeft >= 3 && wicketsLeft <= 1 ? AggressionLevel.AGGRESSIVE : AggressionLevel.VERY_AGGRESSIVE;
        // Both batters take the level at once, without the band-a-ball approach of a normal
        // innings.
        return new AIBattingIntent(level, level, level, AIBattingIntentReason.SUPER_OVER);
    }

    /// <summary>
    /// Starts from a band set by phase and wickets, then corrects it for par, a collapse and the
    /// last two overs, in that order. Later steps may overwrite the reason. In a 20-over match the
    /// phases start at 0, 36 and 78 balls bowled.
    /// </summary>
    public static int computeFirstInningsBand(Inning inning, Scorecard scorecard, int ballsBowled, int ballsRemaining, int wicketsInHand,
        out AIBattingIntentReason reason)
    {
        int balls = inning.getNumOversInMatch() * 6;
        int down = 10 - wicketsInHand;
        int band;
        if (balls == 0 || ballsBowled < 0.3 * balls)
        {
            reason = AIBattingIntentReason.POWERPLAY_RESOURCES;
            band = down switch { 0 => 4, <= 2 => 3, <= 4 => 2, _ => 1 };
        }
        else if (ballsBowled < 0.65 * balls)
        {
            reason = AIBattingIntentReason.FIRST_INNINGS_PACE;
            band = down switch { <= 2 => 4, <= 4 => 3, <= 6 => 2, _ => 1 };
        }
        else
        {
            reason = AIBattingIntentReason.DEATH_OVERS_RESOURCES;
            // The first matching arm wins, so the fewer balls are left, the fewer wickets are
            // needed for the same band: band 5 takes seven in hand early in this phase, five from
            // 36 balls and three from 18.
            band = ballsRemaining switch
            {
                <= 18 => wicketsInHand >= 3 ? 5 : 4,
                <= 36 => wicketsInHand switch { >= 5 => 5, >= 2 => 4, _ => 3 },
                _ => wicketsInHand switch { >= 7 => 5, >= 5 => 4, >= 3 => 3, _ => 2 },
            };
        }

        if (ballsBowled >= 18 && ballsRemaining >= 13)
        {
            // Runs above what the par rate gives so far. At a par of 7.5, 60 balls are worth 75: a
            // score of 63 is -12 and pushes the band up with four wickets in hand, while 93 is +18
            // and lowers it when wickets are short. The lowering leaves the reason as it was.
            float overPar = inning.runsScored - getFirstInningsParRate(inning, scorecard) * ballsBowled / 6;
            if (wicketsInHand >= 4 && overPar <= -12)
            {
                band++;
                reason = AIBattingIntentReason.FIRST_INNINGS_PACE;
            }
            else if (overPar >= 18 && wicketsInHand <= 4 && ballsRemaining >= 25) band--;
        }

        // At least four down, two of them within the last 12 legal balls, and time left to
        // rebuild. It can cancel a step up made for being behind par.
        if (wicketsInHand <= 6 && ballsRemaining >= 25 && countRecentWickets(inning, 12) >= 2)
        {
            band--;
            reason = AIBattingIntentReason.COLLAPSE_RECOVERY;
        }
        else if (ballsRemaining <= 12)
        {
            // In the last two overs only the final wicket is worth guarding, and even then the
            // band is at least 4.
            band = Math.Max(band, wicketsInHand >= 2 ? 5 : 4);
            reason = AIBattingIntentReason.DEATH_OVERS_RESOURCES;
        }
        // The steps above may take the band past 5, as when a side at 5 is behind par.
        return clampBand(band);
    }

    /// <summary>
    /// The rate still needed is measured against the rate the side can sustain. With 7.5
    /// sustainable, the limits are 4.5, 6, 8 and 10. The sustainable rate is never under 6.25 when
    /// it comes from getSustainableRunRate, so the second limit stays above the first.
    /// </summary>
    public static int computeChaseBand(Inning inning, int ballsRemaining, int wicketsInHand, float sustainableRate, double requiredRate,
        out AIBattingIntentReason reason)
    {
        (int band, reason) =
            requiredRate <= 4.5 ? (1, AIBattingIntentReason.EASY_CHASE)
            : requiredRate <= sustainableRate - 1.5 ? (2, AIBattingIntentReason.CHASE_ON_TRACK)
            : requiredRate <= sustainableRate + 0.5 ? (3, AIBattingIntentReason.CHASE_ON_TRACK)
            : requiredRate <= sustainableRate + 2.5 ? (4, AIBattingIntentReason.CHASE_PRESSURE)
            : (5, AIBattingIntentReason.EXTREME_CHASE_PRESSURE);

        int overs = inning.getNumOversInMatch();
        // Five wickets in hand over the last quarter, or seven over the last two fifths: 30 and 48
        // balls in a 20-over match.
        bool wicketsToSpare = wicketsInHand >= 5 && ballsRemaining <= overs * 6 / 4 || wicketsInHand >= 7 && ballsRemaining <= overs * 12 / 5;
        if (requiredRate > 5.5 && wicketsToSpare)
        {
            band++;
            reason = AIBattingIntentReason.CHASE_PRESSURE;
        }
        else if (wicketsInHand <= 2 && requiredRate <= sustainableRate - 0.5 && ballsRemaining > 18) band--;

        if (ballsRemaining >= 25 && requiredRate <= sustainableRate + 0.5 && countRecentWickets(inning, 12) >= 2)
        {
            band--;
            reason = AIBattingIntentReason.COLLAPSE_RECOVERY;
        }
        // Comes after the collapse step and overrules it. With 28 balls left, 7.5 needed and 7.5
        // sustainable, two quick wickets take band 3 to 2, and this lifts it to 4.
        if (ballsRemaining <= 30 && requiredRate >= 7.5)
        {
            band = Math.Max(band, 4);
            reason = AIBattingIntentReason.CHASE_PRESSURE;
        }
        // Overrides everything before it. The cast is reached only with six balls or fewer left,
        // and needs the innings to be a SecondInning, which compute ensures.
        if (requiredRate > sustainableRate + 2.5
            || ballsRemaining <= 12 && requiredRate >= 9.5
            || ballsRemaining <= 6 && ((SecondInning)inning).getRunsRemaining() >= 10)
        {
            reason = AIBattingIntentReason.EXTREME_CHASE_PRESSURE;
            return 5;
        }
        return clampBand(band);
    }

    /// <summary>
    /// Adjusts the side's band for one batter, then limits how fast he gets there. The death-overs
    /// floor is left to the caller.
    /// </summary>
    public static int computeBatterBand(Inning inning, Batter batter, int teamBand, int currentAggressionValue, int ballsBowled, int ballsRemaining,
        float sustainableRate, double requiredRate)
    {
        bool battingFirst = inning.isFirstInning();
        int band = teamBand;
        // After a wicket has fallen, a batter's first balls are played a band lower, unless the
        // side is at 5, the end is near or a chase is at or above the sustainable rate.
        bool playsHimselfIn = inning.wickets >= 1 && batter.ballsFaced <= 2 && teamBand <= 4 && ballsRemaining >= 25
            && (battingFirst || requiredRate < sustainableRate);
        if (playsHimselfIn) band--;
        // A settled batter goes one band harder in the last two fifths, 48 balls of a 20-over
        // innings. He has faced at least 12, so this never meets the step down above.
        if (batter.ballsFaced >= 12 && band is 3 or 4 && ballsRemaining <= inning.getNumOversInMatch() * 12 / 5) band++;
        band = clampBand(band);

        // Cases where creeping would be too slow or has no meaningful start. A wicket on the
        // previous ball frees both batters to jump, not just the new one.
        bool atOnce = ballsRemaining <= 12 && (teamBand == 5 || battingFirst)
            || ballsBowled == 0 || batter.ballsFaced == 0 || inning.previousBallBowledResult == Inning.WICKET;
        int current = bandForValue(currentAggressionValue);
        // Math.Sign gives -1, 0 or 1: from band 1 towards 4 the batter goes 2, 3, 4 over three
        // balls.
        return atOnce ? band : current + Math.Sign(band - current);
    }

    public static int getBallsBowled(Inning inning) => inning.getBallsBowled();

    /// <summary>
    /// The start is an over number counted from 1, so 16 means from 90 balls bowled.
    /// </summary>
    public static bool isDeathOvers(Inning inning, int ballsBowled) => ballsBowled >= (inning.getDeathOversStart() - 1) * 6;

    /// <summary>Runs an over that the side can keep up.</summary>
    public static float getSustainableRunRate(Inning inning) =>
        Math.Clamp((getBattingStrength(inning) - getBowlingStrength(inning)) / 30 + 7.5f, 6.25f, 9.5f);

    /// <summary>
    /// Batting 80 against bowling 68 gives 12 / 40 + 7.5 = 7.8, and a flat pitch makes it 8.15. The
    /// clamp comes after the pitch, so no pitch can take it out of 6.5 to 9. Without a match day
    /// item the pitch is left out.
    /// </summary>
    public static float getFirstInningsParRate(Inning inning, Scorecard scorecard)
    {
        float rate = (getBattingStrength(inning) - getBowlingStrength(inning)) / 40 + 7.5f;
        var pitch = scorecard.matchDayItem?.getPitchConditions();
        if (pitch != null && pitch.isFlatTrack()) rate += 0.35f;
        else if (pitch != null && (pitch.isGreenBelt() || pitch.isCrackedAndUneven())) rate -= 0.2f;
        return Math.Clamp(rate, 6.5f, 9);
    }

    /// <summary>The wickets among the latest balls, looking back over so many legal ones.</summary>
    public static int countRecentWickets(Inning inning, int legalBallsToInspect)
    {
        int wickets = 0;
        for (int over = inning.overs.Count - 1; over >= 0; over--)
        {
            var balls = inning.overs[over].balls;
            for (int i = balls.Count - 1; i >= 0; i--)
            {
                // Checked before the ball is looked at, so the count stops right after the last
                // legal ball asked for. Wides and the like are inspected on the way without using
                // up the allowance, and a short innings just gives what it has.
                if (legalBallsToInspect == 0) return wickets;
                if (balls[i].isWicketTaken()) wickets++;
                if (balls[i].IsLegal) legalBallsToInspect--;
            }
        }
        return wickets;
    }

    /// <summary>The best batters that are left.</summary>
    public static float getBattingStrength(Inning inning)
    {
        Span<int> ratings = stackalloc int[inning.battingEleven.batters.Count];
        int count = 0;
        foreach (var batter in inning.battingEleven)
            if (!batter.isOut()) ratings[count++] = batter.batsman.getBattingOVR();
        // Only the filled part of the buffer is passed. Up to six are averaged, fewer from six
        // down: with seven out, the best four.
        return AverageOfBest(ratings[..count], Math.Min(6, Math.Max(1, 11 - inning.wickets)));
    }

    public static float getBowlingStrength(Inning inning)
    {
        Span<int> ratings = stackalloc int[inning.bowlingEleven.bowlers.Count];
        for (int i = 0; i < ratings.Length; i++) ratings[i] = inning.bowlingEleven[i].player.getBowlingOVR();
        return AverageOfBest(ratings, 5);
    }

    /// <summary>
    /// Sorts the caller's span in place, lowest first, and averages the tail: the best 2 of 70, 85
    /// and 60 give 77.5. Asking for more than there are averages them all, and an empty span gives
    /// 0.
    /// </summary>
    private static float AverageOfBest(Span<int> ratings, int best)
    {
        if (ratings.IsEmpty) return 0;
        ratings.Sort();
        best = Math.Min(best, ratings.Length);
        int sum = 0;
        foreach (int rating in ratings[^best..]) sum += rating;
        return (float)sum / best;
    }

    /// <summary>
    /// Out-of-range bands fall to the nearest end.
    /// </summary>
    public static AggressionLevel levelForBand(int band) => band switch
    {
        < 1 => AggressionLevel.VERY_DEFENSIVE,
        1 => AggressionLevel.DEFENSIVE,
        2 => AggressionLevel.NEUTRAL1,
        3 => AggressionLevel.NEUTRAL2,
        4 => AggressionLevel.AGGRESSIVE,
        _ => AggressionLevel.VERY_AGGRESSIVE,
    };

    /// <summary>
    /// The value scale is finer than the bands, so 3 and 4 both read as band 2, and 6 and 7 as band
    /// 4.
    /// </summary>
    public static int bandForValue(int value) => value switch { <= 1 => 0, 2 => 1, <= 4 => 2, 5 => 3, <= 7 => 4, _ => 5 };

    public static int clampBand(int band) => Math.Clamp(band, 0, 5);
}
