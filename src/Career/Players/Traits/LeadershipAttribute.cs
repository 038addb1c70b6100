/*
 * Defines the ways a captain affects his side and draws one for a new player. Each kind has one
 * shared object, and getRandomAttribute returns one of these instead of building another. The
 * modifier interfaces that a class implements decide which skill getters of PlayerAttribute give
 * an amount for it. PlayerAttribute.getAllAttributes doesn't include these traits, so a draw from
 * that list can't yield one.
 */
namespace Kestova.Career;

/// <summary>What a man gives every player of his side when he is captain. There are these five and no copies.</summary>
public abstract class LeadershipAttribute(string name) : PlayerAttribute(name)
{
    /// <summary>
    /// Keep attributeLevel at 0 on these objects: they are shared, so a level set for one leader
    /// would count for each player with the same trait.
    /// </summary>
    public static readonly LeadershipBornWinnerAttribute BORN_WINNER = new();
    public static readonly LeadershipAggressiveAttribute AGGRESSIVE = new();
    public static readonly LeadershipMiserlyAttribute MISERLY = new();
    public static readonly LeadershipBadInfluence BAD_INFLUENCE = new();
    public static readonly LeadershipNoneAttribute NONE = new();

    /// <summary>For a new player: eight in twenty-one lead in some way.</summary>
    public static LeadershipAttribute getRandomAttribute() => Chance.Below(0, 21) switch
    {
        0 => BORN_WINNER,
        1 or 2 => AGGRESSIVE,
        3 or 4 => MISERLY,
        5 or 6 or 7 => BAD_INFLUENCE,
        _ => NONE,
    };
}

public class LeadershipBornWinnerAttribute() : LeadershipAttribute("Born Winner"), AllSkills
{
    public int Amount => 2;

    public override string getDescription() => "An exceptional leader. As captain he gives every player in his side +2 on every skill.";
}

/// <summary>
/// Touches one batting and one bowling skill; getConsistencyModifier and getEconomyModifier return
/// 0 because the class doesn't implement their interfaces.
/// </summary>
public class LeadershipAggressiveAttribute() : LeadershipAttribute("Aggressive"), AggressionModifier, IncisivenessModifier
{
    public int getRawAggressionModifier() => 2;
    public bool isEligibleForAggressionModifier(Scorecard scorecard) => true;
    public int getRawIncisivenessModifier() => 2;
    public bool isEligibleForIncisivenessModifier(Scorecard scorecard) => true;

    public override string getDescription() => "A good leader. As captain he gives every player in his side +2 Aggression and Incisiveness.";
}

public class LeadershipMiserlyAttribute() : LeadershipAttribute("Miserly"), ConsistencyModifier, EconomyModifier
{
    public int getRawConsistencyModifier() => 2;
    public bool isEligibleForConsistencyModifier(Scorecard scorecard) => true;
    public int getRawEconomyModifier() => 2;
    public bool isEligibleForEconomyModifier(Scorecard scorecard) => true;

    public override string getDescription() => "A good leader. As captain he gives every player in his side +2 Consistency and Control.";
}

/// <summary>
/// The marker makes isNegativeAttribute true, so levelBonus is 0 and the amount stays at -2.
/// </summary>
public class LeadershipBadInfluence() : LeadershipAttribute("Bad Influence"), AllSkills, NegativeAttributeNotRemovableModifier
{
    public int Amount => -2;

    public override string getDescription() => "A very poor leader. As captain he takes 2 off every skill of every player in his side.";
}

/// <summary>
/// Stands for no leadership without a null: it implements no modifier interface, so the four skill
/// getters return 0.
/// </summary>
public class LeadershipNoneAttribute() : LeadershipAttribute("None")
{
    public override string getDescription() => "He has no leadership qualities. As captain he gives the side nothing.";
}
