/*
 * Defines the fixed levels of batting aggression and maps whole numbers to them.
 * getAggressionLevel turns a number into a level, and StepOf turns that into a position in STEPS,
 * from 0 to 4. Equality goes by name alone, which lets the two neutral levels share one step.
 */
namespace Kestova.Career;

/// <summary>How hard a batter goes at the ball. Levels of the same name are equal.</summary>
public sealed class AggressionLevel(int value, string name, VornColor color)
{
    public int value = value;
    public string name = name;
    public VornColor color = color;

    /// <summary>
    /// The levels must stay above STEPS: static fields are set in the order they are written, and
    /// STEPS would otherwise pick up nulls.
    /// </summary>
    public static readonly AggressionLevel VERY_DEFENSIVE = new(1, "Very defensive", VornColor.FANCY_SLIDER_RED);
    public static readonly AggressionLevel DEFENSIVE = new(2, "Defensive", VornColor.FANCY_SLIDER_RED);
    public static readonly AggressionLevel NEUTRAL1 = new(4, "Neutral", VornColor.FANCY_SLIDER_YELLOW);
    public static readonly AggressionLevel NEUTRAL2 = new(5, "Neutral", VornColor.FANCY_SLIDER_YELLOW);
    public static readonly AggressionLevel AGGRESSIVE = new(7, "Aggressive", VornColor.FANCY_SLIDER_GREEN);
    public static readonly AggressionLevel VERY_AGGRESSIVE = new(8, "Very aggressive", VornColor.FANCY_SLIDER_GREEN);

    /// <summary>The steps of a batter's bar.</summary>
    public static readonly AggressionLevel[] STEPS = [VERY_DEFENSIVE, DEFENSIVE, NEUTRAL1, AGGRESSIVE, VERY_AGGRESSIVE];

    /// <summary>Every whole number is a valid value; each level reaches up to its own.</summary>
    public static AggressionLevel getAggressionLevel(int value) => value switch
    {
        <= 1 => VERY_DEFENSIVE,
        2 => DEFENSIVE,
        <= 4 => NEUTRAL1,
        5 => NEUTRAL2,
        <= 7 => AGGRESSIVE,
        _ => VERY_AGGRESSIVE,
    };

    /// <summary>
    /// Value 5 gives NEUTRAL2, which is not in STEPS but equals NEUTRAL1 by name, so the search
    /// finds step 2 and not -1.
    /// </summary>
    public static int StepOf(int value) => Array.IndexOf(STEPS, getAggressionLevel(value));

    public bool isVeryAggressive() => Equals(VERY_AGGRESSIVE);

    public bool isAggressive() => Equals(AGGRESSIVE);

    /// <summary>
    /// True for NEUTRAL2 as well, through the shared name.
    /// </summary>
    public bool isNeutral() => Equals(NEUTRAL1);

    public bool isDefensive() => Equals(DEFENSIVE);

    public bool isVeryDefensive() => Equals(VERY_DEFENSIVE);

    public override bool Equals(object? other) => ReferenceEquals(this, other) || other is AggressionLevel level && level.name == name;

    /// <summary>
    /// Built from the name, as Equals is, so equal levels get equal hashes.
    /// </summary>
    public override int GetHashCode() => name.GetHashCode();

    public override string ToString() => name;
}
