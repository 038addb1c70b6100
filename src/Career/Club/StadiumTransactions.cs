namespace Kestova.Career;

/// <summary>The one place where club money is spent on the ground: the next level, or another pitch.</summary>
public static class StadiumTransactions
{
    public enum Result { Invalid, InsufficientFunds, Purchased }

    private const int PitchBase = 10_000, PitchStep = 10_000, StrongestPitch = 5;

    /// <summary>What each level costs from the one below it, level 2 first.</summary>
    private static readonly int[] Costs =
        [200_000, 500_000, 1_000_000, 1_500_000, 2_000_000, 2_500_000, 3_500_000, 5_000_000, 10_000_000];

    /// <summary>The price of the next level; 0 when there is none.</summary>
    public static int UpgradeCost(int ownedLevel) => ownedLevel >= 1 && ownedLevel <= Costs.Length ? Costs[ownedLevel - 1] : 0;

    public static int UpgradeCostTo(int ownedLevel, int level)
    {
        int cost = 0;
        for (int owned = ownedLevel; owned < level; owned++) cost += UpgradeCost(owned);
        return cost;
    }

    /// <summary>Buys exactly one level.</summary>
    public static Result Upgrade(Stadium stadium, Bank bank, int proposedLevel)
    {
        int level = stadium.level;
        if (UpgradeCost(level) == 0 || proposedLevel != level + 1) return Result.Invalid;
        return Pay(bank, UpgradeCost(level), () => stadium.level = level + 1);
    }

    public static int PitchCost(Stadium stadium, PitchConditions surface) => PitchCost(stadium, surface, stadium.PitchStrength(surface));

    public static int PitchCost(Stadium stadium, PitchConditions surface, int strength)
    {
        int stored = stadium.PitchStrength(surface);
        return surface.Equals(stadium.selectedPitchConditions) && strength == stored
            ? 0
            : PitchBase + PitchStep * Math.Max(0, strength - stored);
    }

    public static Result ChangePitch(Stadium stadium, Bank bank, PitchConditions surface) =>
        ChangePitch(stadium, bank, surface, stadium.PitchStrength(surface));

    /// <summary>Prepares another surface, or the same one more strongly; a strength is never lowered.</summary>
    public static Result ChangePitch(Stadium stadium, Bank bank, PitchConditions surface, int strength)
    {
        if (!stadium.CanUsePitch(surface)) return Result.Invalid;
        bool allowed = Stadium.HasPitchBoost(surface)
            ? strength >= stadium.PitchStrength(surface) && strength <= StrongestPitch
            : strength == 0;
        int cost = PitchCost(stadium, surface, strength);
        if (!allowed || cost == 0) return Result.Invalid;
        return Pay(bank, cost, () =>
        {
            stadium.selectedPitchConditions = surface;
            stadium.SetPitchStrength(surface, strength);
            stadium.isPitchCustomisationUnlocked = true;
        });
    }

    private static Result Pay(Bank bank, int cost, Action bought)
    {
        Result result = Result.InsufficientFunds;
        bank.processStadiumUpgradeExpenditure(cost, () =>
        {
            bought();
            result = Result.Purchased;
        }, () => { });
        return result;
    }
}
