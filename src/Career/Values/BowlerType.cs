/*
 * Describes bowling on two levels: a broad style (seam, spin or N/A) and a concrete type that
 * carries one. A style goes into getRandomBowlerType or, for a batter,
 * getRandomBowlerTypeForBatsman, and a weighted roll gives back one of the shared types. Styles
 * are equal by desc, and types by the description and hand that PlayerType compares, so an equal
 * copy passes the same tests as the shared instance.
 */
namespace Kestova.Career;

public class BowlingStyle(string desc)
{
    public static readonly BowlingStyle SEAM = new("Seam");
    public static readonly BowlingStyle SPIN = new("Spin");
    public static readonly BowlingStyle NA = new("N/A");

    public string desc = desc;

    public bool isSeam() => Equals(SEAM);
    public bool isSpin() => Equals(SPIN);
    public bool isNA() => Equals(NA);

    /// <summary>
    /// Draws between the two real styles; NA has to be chosen explicitly.
    /// </summary>
    public static BowlingStyle getRandomBowlingStyle() => CoinFlip.flip() ? SEAM : SPIN;

    public override bool Equals(object? other) => other is BowlingStyle style && style.desc == desc;
    /// <summary>
    /// The hash follows desc, which can be assigned, so a style must keep its desc while it is a
    /// key in a dictionary or set.
    /// </summary>
    public override int GetHashCode() => desc.GetHashCode();
}

/// <summary>How a player bowls. All spin types carry the right hand: theirs is only a part of what tells them apart.</summary>
public class BowlerType(string description, Handedness handedness, BowlingStyle style) : PlayerType(description, handedness)
{
    public static readonly BowlerType NA = new("N/A", Handedness.RIGHT, BowlingStyle.NA);
    public static readonly BowlerType FAST_RIGHT_HAND = new("Right arm fast", Handedness.RIGHT, BowlingStyle.SEAM);
    public static readonly BowlerType FAST_MEDIUM_RIGHT_HAND = new("Right arm fast-med", Handedness.RIGHT, BowlingStyle.SEAM);
    public static readonly BowlerType MEDIUM_RIGHT_HAND = new("Right arm medium", Handedness.RIGHT, BowlingStyle.SEAM);
    public static readonly BowlerType FAST_LEFT_HAND = new("Left arm fast", Handedness.LEFT, BowlingStyle.SEAM);
    public static readonly BowlerType FAST_MEDIUM_LET_HAND = new("Left arm fast-med", Handedness.LEFT, BowlingStyle.SEAM);
    public static readonly BowlerType MEDIUM_LEFT_HAND = new("Left arm medium", Handedness.LEFT, BowlingStyle.SEAM);
    public static readonly BowlerType OFF_SPIN = new("Off spinner", Handedness.RIGHT, BowlingStyle.SPIN);
    public static readonly BowlerType LEG_SPIN = new("Leg spinner", Handedness.RIGHT, BowlingStyle.SPIN);
    public static readonly BowlerType SLOW_LEFT_ARM = new("Slow left arm", Handedness.RIGHT, BowlingStyle.SPIN);
    public static readonly BowlerType LEFT_ARM_CHINAMAN = new("Left arm chinaman", Handedness.RIGHT, BowlingStyle.SPIN);
    public static readonly BowlerType LEFT_ARM_WRIST_SPIN = new("Left arm wrist spin", Handedness.RIGHT, BowlingStyle.SPIN);

    public BowlingStyle style = style;

    /// <summary>
    /// Narrower than style.isSeam(): the two medium types are seam but not quick, so
    /// MEDIUM_RIGHT_HAND gives false here.
    /// </summary>
    public bool isQuick() =>
        Equals(FAST_RIGHT_HAND) || Equals(FAST_MEDIUM_RIGHT_HAND) || Equals(FAST_LEFT_HAND) || Equals(FAST_MEDIUM_LET_HAND);

    /// <summary>
    /// The width of each case is its weight out of ten: fast-medium takes six values (four right,
    /// two left), fast and medium two each, one per arm. The cases must go on covering 0 to 9
    /// without a gap, or a roll ends in the exception.
    /// </summary>
    public static BowlerType getRandomSeamBowlerType() => CoinFlip.flip(10) switch
    {
        0 => FAST_RIGHT_HAND,
        1 => FAST_LEFT_HAND,
        >= 2 and <= 5 => FAST_MEDIUM_RIGHT_HAND,
        6 or 7 => FAST_MEDIUM_LET_HAND,
        8 => MEDIUM_RIGHT_HAND,
        9 => MEDIUM_LEFT_HAND,
        _ => throw new UnexpectedSwitchCaseException(),
    };

    /// <summary>
    /// Weights out of ten: off spin four, slow left arm three, leg spin two, left arm wrist spin
    /// one. A 7, for example, gives SLOW_LEFT_ARM.
    /// </summary>
    public static BowlerType getRandomSpinBowlerType() => CoinFlip.flip(10) switch
    {
        >= 0 and <= 3 => OFF_SPIN,
        4 or 5 => LEG_SPIN,
        >= 6 and <= 8 => SLOW_LEFT_ARM,
        9 => LEFT_ARM_WRIST_SPIN,
        _ => throw new UnexpectedSwitchCaseException(),
    };

    /// <summary>
    /// The styles are objects and not constants, so they are tested in turn instead of in a switch.
    /// NA comes back without a roll, and a style with any other desc throws.
    /// </summary>
    public static BowlerType getRandomBowlerType(BowlingStyle style) =>
        style.isSeam() ? getRandomSeamBowlerType()
        : style.isSpin() ? getRandomSpinBowlerType()
        : style.isNA() ? NA
        : throw new UnexpectedSwitchCaseException();

    /// <summary>The part-time bowling of a batter: no quick ones.</summary>
    public static BowlerType getRandomBowlerTypeForBatsman(BowlingStyle style)
    {
        // Spin and NA need no special treatment and take the general path; only seam has a draw of
        // its own, which gives the right arm three of its four values.
        if (!style.isSeam()) return getRandomBowlerType(style);
        return CoinFlip.flip(4) switch
        {
            >= 0 and <= 2 => MEDIUM_RIGHT_HAND,
            3 => MEDIUM_LEFT_HAND,
            _ => throw new VornShouldNotBeHereException(),
        };
    }
}
