using System.Globalization;

namespace Kestova.Career;

/// <summary>The words and pictures of the daily rewards.</summary>
public static class DailyBonusWords
{
    public const string Offline = Network.TryAgain;
    public const string ContractArt = "icons/coins/contract_pack";
    /// <summary>Level pips on a pack.</summary>
    public const int PackPips = 5;

    /// <summary>Null for an attribute pack, which shows its trait's badge.</summary>
    public static string? Art(DailyBonusReward reward) =>
        reward.isAttributePack ? null
        : reward.isContractExtension ? ContractArt
        : reward.cash > 0 ? CashArt(reward.cash)
        : reward.coins == 0 ? "investments/wheel_circle"
        : "icons/coins/" + reward.coins switch { >= 50 => "coin_huge", >= 30 => "tub", >= 25 => "sack", _ => "stack" };

    public static string CashArt(int cash) =>
        "icons/coins/" + cash switch { >= 150_000 => "pile_very_large", >= 125_000 => "pile_large", >= 100_000 => "pile_med", _ => "pile_small" };

    public static string Value(DailyBonusReward reward) =>
        reward.isAttributePack ? ""
        : reward.isContractExtension ? "+" + ContractExtensionTrainingItem.Seasons(reward.contractExtensionUnits)
        : reward.cash > 0 ? utils.getMoneyForDisplayShort(reward.cash)
        : reward.coins > 0 ? utils.countOf(reward.coins, "coin")
        : utils.countOf(reward.spins, "spin");

    public static string Figure(DailyBonusReward reward) =>
        reward.isAttributePack ? ""
        : reward.isContractExtension ? "+" + Digits(reward.contractExtensionUnits)
        : reward.cash > 0 ? utils.getMoneyForDisplayShort(reward.cash)
        : Digits(reward.coins > 0 ? reward.coins : reward.spins);

    /// <summary>The trait of a pack day: the day's own, or the next one that somebody in the squad can take.</summary>
    public static PlayerAttribute? PackAttribute(int day)
    {
        var reward = DailyBonusModel.RewardFor(day);
        if (!reward.isAttributePack) return null;
        int index = PlayerAttribute.getUpgradablePositiveIndexOf(reward.packAttribute, DailyBonusModel.Wrap(day));
        var trait = PlayerAttribute.getUpgradablePositiveAttributeForIndex(index, PlayerAttributeTrainingItem.Squad());
        trait.attributeLevel = reward.attributePackLevel;
        return trait;
    }

    public static string PackType(int day) =>
        PackAttribute(day) is { } trait ? new PlayerAttributeTrainingItem(trait).getPackType()
        : DailyBonusModel.RewardFor(day) is { isContractExtension: true } reward ? new ContractExtensionTrainingItem(reward.contractExtensionUnits).getPackType()
        : "";

    public static string NextLine(double seconds) => "Next bonus in " + Countdown.Clock(Math.Min(DailyBonusModel.Interval - 1, seconds));

    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
