/*
 * Decides by chance whether a ball takes a wicket and, if not, how many runs it brings.
 * computeResult draws for the wicket first and goes on to getRuns only when the batter survives.
 * Both chances follow one pattern: the gap between a bowling and a batting skill sets the base,
 * multipliers for aggression and field bend it, and a cap limits it. The wicket chance also
 * depends on the batter's form.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// What comes of one ball off the bat: a contest of skills, bent by how hard the striker goes, how settled
/// he is and how the field leans.
/// </summary>
public static class BallResultComputer
{
    /// <summary>
    /// Applied after the multipliers, so no mix of form, field and aggression gets past one in
    /// five.
    /// </summary>
    public const float MAX_WICKET_PROBABILITY = 0.2f;

    /// <summary>Being the better man protects a batter more than it helps a bowler.</summary>
    public const float BATTER_EDGE = 1.6f;

    public static int computeResult(Batter batter, Bowler bowler, FieldSetup field, AggressionLevel aggressionLevel, Scorecard scorecard)
    {
        // Looked up once, so the wicket and the runs are judged against the same field.
        var fieldType = field.getFieldTypeForInningState(scorecard.currentInning);
        return isOut(batter, bowler, fieldType, aggressionLevel, scorecard)
            ? Inning.WICKET
            : getRuns(batter, bowler, fieldType, aggressionLevel, scorecard);
    }

    public static bool isOut(Batter batter, Bowler bowler, FieldType fieldType, AggressionLevel aggressionLevel, Scorecard scorecard) =>
        Chance.Real() < wicketProbability(batter, bowler, fieldType, aggressionLevel, scorecard);

    public static int getRuns(Batter batter, Bowler bowler, FieldType fieldType, AggressionLevel aggressionLevel, Scorecard scorecard)
    {
        // The draws are chained, each made only when the earlier ones failed: boundary, single,
        // two, three, and a dot ball if none comes off. A six refused by hitsSixes becomes a four.
        if (Chance.Real() < boundaryProbability(batter, bowler, fieldType, aggressionLevel, scorecard))
            return Chance.Below(0, 4) == 0 && hitsSixes(aggressionLevel) ? 6 : 4;
        if (Chance.Below(0, 2) == 0) return 1;
        if (Chance.Below(0, 4) == 0) return 2;
        return Chance.Below(0, 30) == 0 ? 3 : 0;
    }

    public static float wicketProbability(Batter batter, Bowler bowler, FieldType fieldType, AggressionLevel aggressionLevel, Scorecard scorecard)
    {
        // Wickets set incisiveness against consistency; boundaries set economy against aggression.
        int bowling = bowler.player.currentSkill.incisiveness + bowler.player.getIncisivenessAttributeModifier(scorecard);
        int batting = batter.batsman.currentSkill.consistency + batter.batsman.getConsistencyAttributeModifier(scorecard);
        return computeWicketProbability(skillEdge(bowling, batting),
            getWicketAggressionMultiplier(aggressionLevel) * wicketFormMultiplier(batter, scorecard) * getWicketFieldMultiplier(fieldType));
    }

    public static float boundaryProbability(Batter batter, Bowler bowler, FieldType fieldType, AggressionLevel aggressionLevel, Scorecard scorecard)
    {
        int bowling = bowler.player.currentSkill.economy + bowler.player.getEconomyAttributeModifier(scorecard);
        int batting = batter.batsman.currentSkill.aggression + batter.batsman.getAggressionAttributeModifier(scorecard);
        return computeBoundaryProbability(skillEdge(bowling, batting), aggressionLevel, getBoundaryFieldMultiplier(fieldType));
    }

    /// <summary>In tens of skill points; above 0 the bowler is the better.</summary>
    public static float skillEdge(int bowlerSkill, int batterSkill) => (bowlerSkill - batterSkill) / 10f;

    public static float computeWicketProbability(float skillEdge, float multiplier)
    {
        // Only a batter's lead is stretched: 20 points better is an edge of -2, which becomes
        // -3.2.
        if (skillEdge < 0) skillEdge *= BATTER_EDGE;
        // Even skills with a multiplier of 1 give 1 / 24, about 0.042. A bowler 20 points better
        // gets 1 / 18, a batter 20 better 1 / 33.6. The inner Max keeps the divisor above 0 for
        // very large leads.
        return Math.Min(multiplier / (3 * Math.Max(1, 8 - skillEdge)), MAX_WICKET_PROBABILITY);
    }

    /// <summary>
    /// Even skills at neutral give 2 / 15, about 0.133; a bowler 10 points better brings it down to
    /// 2 / 18. The cap depends on the aggression too, so a careful batter can't profit without
    /// limit from a weak bowler.
    /// </summary>
    public static float computeBoundaryProbability(float skillEdge, AggressionLevel aggressionLevel, float fieldMultiplier) => Math.Min(
        2 * getBoundaryAggressionMultiplier(aggressionLevel) * fieldMultiplier / (3 * Math.Max(1, skillEdge + 5)),
        getMaximumBoundaryProbability(aggressionLevel));

    // By the step of a batter's bar, from very defensive to very aggressive.
    private static readonly float[] wicketByStep = [0.55f, 0.75f, 1, 1.4f, 2.2f];
    /// <summary>
    /// These tables are indexed by step and need one entry for each entry in AggressionLevel.STEPS.
    /// </summary>
    private static readonly float[] boundaryByStep = [0.25f, 0.7f, 1, 1.5f, 2.3f];
    private static readonly float[] mostBoundariesByStep = [0.25f, 0.25f, 0.3f, 0.35f, 0.4f];

    /// <summary>
    /// Goes by the number, so a level with an unusual value still lands on one of the five steps.
    /// </summary>
    private static int StepOf(AggressionLevel level) => AggressionLevel.StepOf(level.value);

    public static float getWicketAggressionMultiplier(AggressionLevel level) => wicketByStep[StepOf(level)];

    public static float getBoundaryAggressionMultiplier(AggressionLevel level) => boundaryByStep[StepOf(level)];

    public static float getMaximumBoundaryProbability(AggressionLevel level) => mostBoundariesByStep[StepOf(level)];

    /// <summary>
    /// Step 2 is neutral, so only the two defensive steps rule sixes out.
    /// </summary>
    public static bool hitsSixes(AggressionLevel level) => StepOf(level) >= 2;

    public static float getWicketFieldMultiplier(FieldType fieldType) => fieldType switch
    {
        FieldType.VERY_ATTACKING => 1.4f,
        FieldType.ATTACKING => 1.2f,
        FieldType.NEUTRAL => 1,
        FieldType.DEFENSIVE => 0.8f,
        FieldType.VERY_DEFENSIVE => 0.6f,
        _ => throw new VornShouldNotBeHereException(),
    };

    /// <summary>
    /// Runs the same way as the wicket multiplier: an attacking field raises both chances, a
    /// defensive one lowers both.
    /// </summary>
    public static float getBoundaryFieldMultiplier(FieldType fieldType) => fieldType switch
    {
        FieldType.VERY_ATTACKING => 1.5f,
        FieldType.ATTACKING => 1.2f,
        FieldType.NEUTRAL => 1,
        FieldType.DEFENSIVE => 0.8f,
        FieldType.VERY_DEFENSIVE => 0.65f,
        _ => throw new VornShouldNotBeHereException(),
    };

    /// <summary>
    /// The last value serves both COMPLETELY_SET and WALKED_IN_SET.
    /// </summary>
    public static float getWicketFormMultiplier(PlayerForm form) =>
        form == PlayerForm.NOT_IN_FORM ? 1.3f
        : form == PlayerForm.GETTING_SET ? 1.05f
        : form == PlayerForm.ALMOST_SET ? 0.9f
        : 0.75f;

    /// <summary>On a free hit a new batter has nothing to fear.</summary>
    public static float wicketFormMultiplier(Batter batter, Scorecard scorecard) =>
        FreeHit.IsNext(scorecard.currentInning) ? 1 : getWicketFormMultiplier(SuperOverRules.Form(scorecard, batter));
}
