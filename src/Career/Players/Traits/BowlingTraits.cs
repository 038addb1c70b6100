/*
 * Defines the concrete bowling traits, each an amount joined to a condition read from the
 * scorecard when a skill modifier is asked for. Traits for a single skill implement
 * EconomyModifier or IncisivenessModifier directly, while the others give one Amount through
 * BothBowlingSkills. The marker interfaces decide in PlayerAttribute whether levels add to the
 * amount. Overrides of suitsBowlerType work earlier, through suits, and restrict who can receive
 * the trait.
 */
namespace Kestova.Career;

public class DeathBowlerAttribute() : BowlingAttribute("Death Bowler"), BothBowlingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.isDeathOvers();
    public override string getDescription() => "A boost to bowling attributes in the death overs of an innings.";
}

public class PartnershipBreakerAttribute() : BowlingAttribute("Partnership Breaker"), IncisivenessModifier
{
    public int getRawIncisivenessModifier() => 4;
    /// <summary>
    /// Looks at the last partnership in the list; an empty list doesn't match and gives false. A
    /// stand of exactly 20 runs counts, 19 doesn't.
    /// </summary>
    public bool isEligibleForIncisivenessModifier(Scorecard scorecard) => scorecard.currentInning.getPartnerships() is [.., var stand] && stand.runs >= 20;
    public override string getDescription() => "A boost to bowling incisiveness if the current partnership is greater than 20 runs.";
}

public class StockBowlerAttribute() : BowlingAttribute("Stock Bowler"), EconomyModifier
{
    /// <summary>
    /// At level 2 this becomes 3 + 2 * 2 = 7, with no situation to wait for.
    /// </summary>
    public int getRawEconomyModifier() => 3;
    public bool isEligibleForEconomyModifier(Scorecard scorecard) => true;
    public override string getDescription() => "A boost to Bowling Control.";
}

public class SpeedsterBowlerAttribute() : BowlingAttribute("Speedster"), IncisivenessModifier
{
    public int getRawIncisivenessModifier() => 3;
    public bool isEligibleForIncisivenessModifier(Scorecard scorecard) => true;
    /// <summary>
    /// A player with no bowler type is refused too, because null compared with true is false.
    /// </summary>
    public override bool suitsBowlerType(BowlerType? bowlerType) => bowlerType?.isQuick() == true;
    public override string getDescription() => "A boost to Bowling Incisiveness.";
}

public class PowerplaySpecialistAttribute() : BowlingAttribute("Powerplay Specialist"), BothBowlingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.isPowerPlay();
    public override string getDescription() => "A boost to bowling attributes in the powerplay.";
}

public class UnconventionalActionBowler() : BowlingAttribute("Unique Action"), BothBowlingSkills
{
    public int Amount => 3;
    /// <summary>
    /// Counts while the striker has faced 0 to 6 balls and ends once he has faced 7. With nobody on
    /// strike the pattern fails and the bowler gets nothing.
    /// </summary>
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.battingState?.onStrike is { ballsFaced: < 7 };
    public override string getDescription() => "A boost to bowling attributes when facing new batters (less than six balls faced).";
}

public class MiddleOversSqueezeAttribute() : BowlingAttribute("Middle Overs Squeeze"), BothBowlingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.isMiddleOvers();
    public override string getDescription() => "A boost to bowling attributes in the middle overs of an innings.";
}

public class MysterySpinnerAttribute() : BowlingAttribute("Mystery Spinner"), IncisivenessModifier
{
    public int getRawIncisivenessModifier() => 3;
    public bool isEligibleForIncisivenessModifier(Scorecard scorecard) => true;
    /// <summary>
    /// Needs a known spin style: a missing bowler type or style gives false.
    /// </summary>
    public override bool suitsBowlerType(BowlerType? bowlerType) => bowlerType?.style?.isSpin() == true;
    public override string getDescription() => "A boost to Bowling Incisiveness.";
}

public class ErraticBowlerAttribute() : BowlingAttribute("Erratic"), EconomyModifier, NegativeAttributeRemovableModifier
{
    public int getRawEconomyModifier() => -5;
    public bool isEligibleForEconomyModifier(Scorecard scorecard) => true;
    public override string getDescription() => "-5 in Bowling Control.";
}

/// <summary>
/// Needs a current over and compares its number with getDeathOversStart, that number included: if
/// the start is 16, over 15 brings no penalty and over 16 does.
/// </summary>
public class PoorDeathBowlerAttribute() : BowlingAttribute("Poor Death Bowler"), BothBowlingSkills, NegativeAttributeRemovableModifier
{
    public int Amount => -5;
    // By the over's own number: after its sixth ball it doesn't look ahead to the next over.
    public bool Applies(Scorecard scorecard) =>
        scorecard.currentInning is { currentOver: { } over } inning && over.overNumber >= inning.getDeathOversStart();
    public override string getDescription() => "A negative boost to bowling attributes in the death overs of an innings.";
}

public class PoorPowerPlayBowler() : BowlingAttribute("Poor PowerPlay Bowler"), BothBowlingSkills, NegativeAttributeRemovableModifier
{
    public int Amount => -5;
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.isPowerPlay();
    public override string getDescription() => "A negative boost to bowling attributes in the powerplay.";
}

public class InFormBowlerAttribute() : BowlingAttribute("Inform Bowler"), BothBowlingSkills, PositiveAttributeNotUpgradeableModifier
{
    /// <summary>
    /// No level adds to this, since the marker makes isUpgradableAttribute false.
    /// </summary>
    public int Amount => 5;
    public bool Applies(Scorecard scorecard) => true;
    public override string getDescription() => "Bowler is playing well & in-form!";
}
