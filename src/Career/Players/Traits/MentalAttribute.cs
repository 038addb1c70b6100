/*
 * Defines the moods and contract grudges of a player, each with one shared object. The unhappy and
 * tired moods lower skills by a fixed Amount and set no condition on the match, while the contract
 * ones carry only a marker, a description and in one case a coin cost. The marker interfaces
 * separate the removable ones from those that aren't.
 */
namespace Kestova.Career;

/// <summary>A mood or a grudge. Rules give and take these; no reward ever hands one out.</summary>
public abstract class MentalAttribute(string name) : PlayerAttribute(name)
{
    public static readonly DeterminedToWinAttribute DETERMINED_TO_WIN = new();
    public static readonly ProneToMistakesAttribute PRONE_TO_MISTAKES = new();
    public static readonly UnwillingToSignAttribute UNWILLING_TO_SIGN = new();
    public static readonly UnhappyWithContractAttribute UNHAPPY_WITH_CONTRACT = new();
    public static readonly UnhappyAttribute UNHAPPY = new();
    public static readonly TiredAttribute TIRED = new();
    public static readonly VeryTiredAttribute VERY_TIRED = new();

    /// <summary>
    /// The empty list keeps moods out of PlayerAttribute.getAllAttributes, and so out of the
    /// upgradable pool and the random strengths drawn from it.
    /// </summary>
    public new static List<PlayerAttribute> getAllAttributes() => [];
}

// The first two are known from saved careers only.
public class DeterminedToWinAttribute() : MentalAttribute("Determined To Win");

public class ProneToMistakesAttribute() : MentalAttribute("Prone To Mistakes"), NegativeAttributeRemovableModifier;

public class UnwillingToSignAttribute() : MentalAttribute("Unwilling To Sign"), NegativeAttributeRemovableModifier
{
    public int getCoinCost() => 10;

    public override string getDescription() => "Walked out over your offer: he won't talk about a contract until you win him back.";
}

public class UnhappyWithContractAttribute() : MentalAttribute("Unhappy With Offer"), NegativeAttributeNotRemovableModifier
{
    public override string getDescription() => "Unhappy about the last contract offer: he'll only sign for his price now, plus 20%.";
}

public class UnhappyAttribute() : MentalAttribute("Unhappy"), AllSkills, NegativeAttributeRemovableModifier
{
    public const int COIN_COST = 5;

    /// <summary>
    /// The negative marker keeps levelBonus at 0, so no level can soften this.
    /// </summary>
    public int Amount => -5;
    public int getCoinCost() => COIN_COST;

    public override string getDescription() => "Player is unhappy & will not perform their best";
}

// Nothing tires a player any more: who is still tired in a saved career recovers when it is read.
public class TiredAttribute() : MentalAttribute("Tired"), AllSkills, NegativeAttributeNotRemovableModifier
{
    public int Amount => -5;

    public override string getDescription() => "This player is tired & needs a rest";
}

/// <summary>
/// A trait apart from TiredAttribute: the names differ, so Equals keeps them distinct, and a search
/// for one doesn't find the other.
/// </summary>
public class VeryTiredAttribute() : MentalAttribute("Very Tired"), AllSkills, NegativeAttributeNotRemovableModifier
{
    public int Amount => -10;

    public override string getDescription() => "This player is very tired & needs a rest";
}
