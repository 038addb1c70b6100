/*
 * Defines the concrete batting traits as small classes that pair an amount with a test of the
 * scorecard. PlayerAttribute's skill getters run the test first and give the amount, plus any
 * level bonus, when it passes. Many tests lean on BattingAttribute's helpers for the bowler faced,
 * the age of the ball or the pitch; others ask the innings itself. The classes keep no match
 * state, which lets one weakness object serve many players, while EyeInAttribute looks for the
 * player who holds it. Overrides of suitsBattingPosition act earlier, when a trait is matched to a
 * player.
 */
namespace Kestova.Career;

/// <summary>
/// Touches aggression alone: it doesn't implement ConsistencyModifier, so getConsistencyModifier
/// returns 0. The 3 grows by 2 a level, which makes 3 + 2 * 4 = 11 at level 4.
/// </summary>
public class BigHitterAttribute() : BattingAttribute("Big Hitter"), AggressionModifier
{
    public int getRawAggressionModifier() => 3;
    public bool isEligibleForAggressionModifier(Scorecard scorecard) => true;
    public override string getDescription() => "A boost to batting aggression.";
}

public class TheWallAttribute() : BattingAttribute("The Wall"), ConsistencyModifier
{
    public int getRawConsistencyModifier() => 3;
    public bool isEligibleForConsistencyModifier(Scorecard scorecard) => true;
    public override string getDescription() => "A boost to batting consistency.";
}

public class FinisherAttribute() : BattingAttribute("Finisher"), BothBattingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.isDeathOvers();
    /// <summary>
    /// Any position but the top order passes. PlayerAttribute.suits skips this check for a player
    /// with no batting position, so he isn't refused here.
    /// </summary>
    public override bool suitsBattingPosition(BattingPosition position) => position != BattingPosition.TOP_ORDER;
    public override string getDescription() => "Boost to batting attributes in the death overs of an innings.";
}

public class ThrivesAgainstSpinAttribute() : BattingAttribute("Thrives Against Spin"), BothBattingSkills
{
    public int Amount => 4;
    /// <summary>
    /// False while nobody is bowling or the bowler has no known style, because FacesSpin compares a
    /// possibly null answer with true.
    /// </summary>
    public bool Applies(Scorecard scorecard) => FacesSpin(scorecard);
    public override string getDescription() => "A boost to batting attributes when facing spin.";
}

public class ThrivesAgainstSeamAttribute() : BattingAttribute("Thrives Against Seam"), BothBattingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => FacesSeam(scorecard);
    public override string getDescription() => "A boost to batting attributes when facing seam.";
}

public class SpecialistChasingAttribute() : BattingAttribute("Specialist Chasing"), BothBattingSkills
{
    public int Amount => 4;
    /// <summary>
    /// Any innings but the first counts as a chase; no target is looked at.
    /// </summary>
    public bool Applies(Scorecard scorecard) => !scorecard.currentInning.isFirstInning();
    public override string getDescription() => "Boost to batting attributes when chasing.";
}

public class SpecialistBattingFirstAttribute() : BattingAttribute("Specialist Batting First"), BothBattingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.isFirstInning();
    public override string getDescription() => "A boost to Batting Aggression & Consistency when batting first.";
}

public class FlatTrackBully() : BattingAttribute("Flat Track Bully"), BothBattingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => PitchOf(scorecard).isFlatTrack();
    public override string getDescription() => "Boost to batting attributes when playing on flat track pitches.";
}

public class ThrivesOnCrackedPitches() : BattingAttribute("Thrives On Cracked Pitches"), BothBattingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => PitchOf(scorecard).isCrackedAndUneven();
    public override string getDescription() => "A boost to Batting Aggression & Consistency on cracked pitches.";
}

public class ThrivesOnGreenBelts() : BattingAttribute("Thrives on Green Belts"), BothBattingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => PitchOf(scorecard).isGreenBelt();
    public override string getDescription() => "Boost to batting attributes when playing on green belt pitches.";
}

public class ThrivesAgainstNewBall() : BattingAttribute("Thrives Against New Ball"), BothBattingSkills
{
    public int Amount => 4;
    /// <summary>
    /// Over number 6 still counts and 7 doesn't. A super over, or an innings with no current over,
    /// gives false.
    /// </summary>
    public bool Applies(Scorecard scorecard) => IsBallNew(scorecard);
    public override bool suitsBattingPosition(BattingPosition position) => position != BattingPosition.LOWER_ORDER;
    public override string getDescription() => "A boost to Batting Aggression & Consistency in the first six overs of an innings.";
}

public class MiddleOversMaestroAttribute() : BattingAttribute("Middle Overs Maestro"), BothBattingSkills
{
    public int Amount => 4;
    public bool Applies(Scorecard scorecard) => scorecard.currentInning.isMiddleOvers();
    public override string getDescription() => "A boost to batting attributes in the middle overs of an innings.";
}

/// <summary>Helps the batter who holds this very object, so every holder needs one of his own.</summary>
public class EyeInAttribute() : BattingAttribute("Eye In"), BothBattingSkills
{
    /// <summary>
    /// The fifteenth ball is enough: 14 balls faced give nothing, 15 give the boost.
    /// </summary>
    public const int BALLS = 15;

    public int Amount => 4;

    /// <summary>
    /// Counts the holder's own balls, even when he is at the other end. The striker is tried first;
    /// if he doesn't hold this object, or nobody is on strike, the batting eleven is searched. When
    /// nobody there holds it the answer is false.
    /// </summary>
    public bool Applies(Scorecard scorecard)
    {
        Inning inning = scorecard.currentInning;
        Batter? holder = inning.battingState?.onStrike;
        if (holder == null || !isHeldBy(holder.batsman)) holder = inning.battingEleven.batters.Find(batter => isHeldBy(batter.batsman));
        return holder != null && holder.ballsFaced >= BALLS;
    }

    /// <summary>
    /// Compares objects because PlayerAttribute.Equals goes by name: List.Contains would take a
    /// team-mate's Eye In for this one and count the wrong man's balls.
    /// </summary>
    private bool isHeldBy(Player player)
    {
        if (player.currentSkill.attributes is { } traits)
            foreach (var trait in traits)
                if (ReferenceEquals(trait, this)) return true;
        return false;
    }

    public override string getDescription() => $"A boost to batting attributes once he has faced {BALLS} balls.";
}

public class PoorAgainstSeamAttribute() : BattingAttribute("Poor Against Seam"), BothBattingSkills, NegativeAttributeRemovableModifier
{
    /// <summary>
    /// Stays at -5 whatever attributeLevel holds, since levelBonus is 0 for a negative trait.
    /// Giving the player ThrivesAgainstSeamAttribute removes this weakness through CURES.
    /// </summary>
    public int Amount => -5;
    public bool Applies(Scorecard scorecard) => FacesSeam(scorecard);
    public override string getDescription() => "A negative boost to batting attributes when facing seam bowling.";
}

public class PoorAgainstSpinAttribute() : BattingAttribute("Poor Against Spin"), BothBattingSkills, NegativeAttributeRemovableModifier
{
    public int Amount => -5;
    public bool Applies(Scorecard scorecard) => FacesSpin(scorecard);
    public override string getDescription() => "A negative boost to batting attributes when facing spin bowling.";
}

public class PoorAgainstNewBallAttribute() : BattingAttribute("Poor against new ball"), BothBattingSkills, NegativeAttributeRemovableModifier
{
    public int Amount => -5;
    public bool Applies(Scorecard scorecard) => IsBallNew(scorecard);
    public override bool suitsBattingPosition(BattingPosition position) => position != BattingPosition.LOWER_ORDER;
    public override string getDescription() => "Struggles in the first six overs of an innings.";
}

public class PoorOnCrackedPitchesAttribute() : BattingAttribute("Poor on Cracked Pitches"), BothBattingSkills, NegativeAttributeRemovableModifier
{
    public int Amount => -5;
    public bool Applies(Scorecard scorecard) => PitchOf(scorecard).isCrackedAndUneven();
    public override string getDescription() => "Struggles batting on cracked pitches.";
}

public class PoorOnGreenBeltsAttribute() : BattingAttribute("Poor on Green Belts"), BothBattingSkills, NegativeAttributeRemovableModifier
{
    public int Amount => -5;
    public bool Applies(Scorecard scorecard) => PitchOf(scorecard).isGreenBelt();
    public override string getDescription() => "A negative boost to batting attributes when playing on green belt pitches.";
}

/// <summary>
/// Takes its name as a parameter because two shared objects use this class. Equality goes by name,
/// so a search for one doesn't find the other; code that must catch both has to test the class or
/// both names. No entry in CURES removes it.
/// </summary>
public class BattingOutOfPositionAttribute(string name) : BattingAttribute(name), BothBattingSkills, NegativeAttributeNotRemovableModifier
{
    public int Amount => -5;
    public bool Applies(Scorecard scorecard) => true;
    public override string getDescription() => "A negative boost to batting attributes.";
}

public class InFormBattingAttribute() : BattingAttribute("Inform Batsman"), BothBattingSkills, PositiveAttributeNotUpgradeableModifier
{
    /// <summary>
    /// A flat 5: the PositiveAttributeNotUpgradeableModifier marker keeps levelBonus at 0, and
    /// getUpgradeCostInCoins and isFullyUpgraded throw for this trait.
    /// </summary>
    public int Amount => 5;
    public bool Applies(Scorecard scorecard) => true;
    public override string getDescription() => "Batter is playing well & in-form";
}
