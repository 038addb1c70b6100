namespace Kestova.Career;

// What a trait can be. Each of the first four changes one skill while its test holds.

public interface ConsistencyModifier
{
    int getRawConsistencyModifier();
    bool isEligibleForConsistencyModifier(Scorecard scorecard);
}

public interface AggressionModifier
{
    int getRawAggressionModifier();
    bool isEligibleForAggressionModifier(Scorecard scorecard);
}

/// <summary>Economy is shown to the player as "Control".</summary>
public interface EconomyModifier
{
    int getRawEconomyModifier();
    bool isEligibleForEconomyModifier(Scorecard scorecard);
}

public interface IncisivenessModifier
{
    int getRawIncisivenessModifier();
    bool isEligibleForIncisivenessModifier(Scorecard scorecard);
}

/// <summary>A weakness that coins remove.</summary>
public interface NegativeAttributeRemovableModifier
{
    public const int DEFAULT_REMOVAL_COST = 10;

    int getCoinCost() => DEFAULT_REMOVAL_COST;
}

/// <summary>A weakness that coins can't remove.</summary>
public interface NegativeAttributeNotRemovableModifier;

/// <summary>A strength that can't be upgraded.</summary>
public interface PositiveAttributeNotUpgradeableModifier;

// The same amount on both skills of a discipline, under one test.

public interface BothBattingSkills : ConsistencyModifier, AggressionModifier
{
    int Amount { get; }
    bool Applies(Scorecard scorecard);

    int ConsistencyModifier.getRawConsistencyModifier() => Amount;
    bool ConsistencyModifier.isEligibleForConsistencyModifier(Scorecard scorecard) => Applies(scorecard);
    int AggressionModifier.getRawAggressionModifier() => Amount;
    bool AggressionModifier.isEligibleForAggressionModifier(Scorecard scorecard) => Applies(scorecard);
}

public interface BothBowlingSkills : EconomyModifier, IncisivenessModifier
{
    int Amount { get; }
    bool Applies(Scorecard scorecard);

    int EconomyModifier.getRawEconomyModifier() => Amount;
    bool EconomyModifier.isEligibleForEconomyModifier(Scorecard scorecard) => Applies(scorecard);
    int IncisivenessModifier.getRawIncisivenessModifier() => Amount;
    bool IncisivenessModifier.isEligibleForIncisivenessModifier(Scorecard scorecard) => Applies(scorecard);
}

/// <summary>The same amount on all four skills, always.</summary>
public interface AllSkills : BothBattingSkills, BothBowlingSkills
{
    new int Amount { get; }

    int BothBattingSkills.Amount => Amount;
    bool BothBattingSkills.Applies(Scorecard scorecard) => true;
    int BothBowlingSkills.Amount => Amount;
    bool BothBowlingSkills.Applies(Scorecard scorecard) => true;
}
