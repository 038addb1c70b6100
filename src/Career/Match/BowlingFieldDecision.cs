/*
 * Picks a field from the state of the innings: a super over has its own rule, a chase goes by the
 * required rate, a first innings by wickets down. The first test that fits decides, so their order
 * matters.
 */
namespace Kestova.Career;

/// <summary>How the computer's captain wants his field: attacking, neutral or defensive.</summary>
public static class BowlingFieldDecision
{
    public static FieldType compute(Inning inning)
    {
        // The balls are halved in whole numbers: with 6 left, a chase of 3 or fewer is attacked.
        if (inning.isSuperOver)
            return inning is SecondInning chase && chase.getRunsRemaining() <= inning.getBallsLeft() / 2 ? FieldType.ATTACKING : FieldType.DEFENSIVE;
        return inning is SecondInning ? computeChaseField(inning) : computeFirstInningsField(inning);
    }

    public static FieldType computeFirstInningsField(Inning inning)
    {
        int down = inning.wickets;
        int faced = inning.battingState.onStrike.ballsFaced;
        if (inning.isPowerPlay()) return down >= 2 ? FieldType.ATTACKING : FieldType.NEUTRAL;
        if (getBallsRemaining(inning) <= 24) return down switch { >= 7 => FieldType.ATTACKING, >= 5 => FieldType.NEUTRAL, _ => FieldType.DEFENSIVE };
        return down switch
        {
            >= 5 => FieldType.ATTACKING,
            >= 3 => faced <= 3 ? FieldType.ATTACKING : FieldType.NEUTRAL,
            2 => FieldType.NEUTRAL,
            _ => faced <= 11 ? FieldType.NEUTRAL : FieldType.DEFENSIVE,
        };
    }

    public static FieldType computeChaseField(Inning inning)
    {
        double rate = ((SecondInning)inning).getRequiredRunRate();
        if (inning.wickets > 6 || rate <= 5.5) return FieldType.ATTACKING;
        if (rate >= 10) return FieldType.DEFENSIVE;
        if (inning.wickets >= 4 && rate <= 8) return FieldType.ATTACKING;
        // Rates from 7.5 up to 8.5 defend only in the last 12 balls, and with four down only above
        // 8, as the line before has already attacked.
        if (rate >= 8.5 || rate >= 7.5 && getBallsRemaining(inning) <= 12) return FieldType.DEFENSIVE;
        return FieldType.NEUTRAL;
    }

    public static int getBallsRemaining(Inning inning) => Math.Max(0, inning.getBallsLeft());
}
