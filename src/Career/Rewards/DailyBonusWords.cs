/*
 * Puts a daily reward into text and picture paths for display. Art and Value choose by the one
 * kind a DailyBonusReward has, and throw for a reward that has none. The methods that take a day
 * go through DailyBonusModel, which wraps it into the cycle, so day 31 reads as day 1. Attribute
 * packs are the special case: their trait depends on the squad and is worked out by PackAttribute,
 * which PackType builds on.
 */
namespace Kestova.Career;

/// <summary>The words and pictures of the daily rewards.</summary>
public static class DailyBonusWords
{
    public const string Offline = Network.TryAgain;
    public const string ContractArt = "icons/coins/contract_pack";
    /// <summary>Level pips on a pack.</summary>
    public const int PackPips = 5;

    /// <summary>Null for an attribute pack, which shows its trait's badge.</summary>
    public static string? Art(DailyBonusReward reward) => reward switch
    {
        { isAttributePack: true } => null,
        { isContractExtension: true } => ContractArt,
        { cash: > 0 } => CashArt(reward.cash),
        { coins: > 0 } => "icons/coins/" + reward.coins switch { >= 50 => "coin_huge", >= 30 => "tub", >= 25 => "sack", _ => "stack" },
        { spins: > 0 } => "investments/wheel_circle",
        _ => throw Wordless(reward),
    };

    /// <summary>
    /// The first arm that fits wins, so the limits must stay in falling order: 125,000 gives
    /// pile_large, and 75,000 falls through to pile_small.
    /// </summary>
    public static string CashArt(int cash) =>
        "icons/coins/" + cash switch { >= 150_000 => "pile_very_large", >= 125_000 => "pile_large", >= 100_000 => "pile_med", _ => "pile_small" };

    /// <summary>
    /// A pack has no amount, so its value is empty, and Figure is then empty too. Figure cuts at
    /// the first space, so the number must stay in front of the unit.
    /// </summary>
    public static string Value(DailyBonusReward reward) => reward switch
    {
        { isAttributePack: true } => "",
        { isContractExtension: true } => "+" + ContractExtensionTrainingItem.Seasons(reward.contractExtensionUnits),
        { cash: > 0 } => utils.getMoneyForDisplayShort(reward.cash),
        { coins: > 0 } => utils.countOf(reward.coins, "coin"),
        { spins: > 0 } => utils.countOf(reward.spins, "spin"),
        _ => throw Wordless(reward),
    };

    /// <summary>Its value without the unit.</summary>
    public static string Figure(DailyBonusReward reward) => Value(reward).Split(' ')[0];

    /// <summary>
    /// Reached only by a reward with no positive amount and a negative pack level, which the
    /// factories of DailyBonusRewardTable make only if given an amount of zero or less.
    /// </summary>
    private static UnexpectedSwitchCaseException Wordless(DailyBonusReward reward) => new($"Nothing says what this reward is: {reward}");

    /// <summary>The trait of a pack day: the day's own, or the next one that somebody in the squad can take.</summary>
    public static PlayerAttribute? PackAttribute(int day)
    {
        var reward = DailyBonusModel.RewardFor(day);
        if (!reward.isAttributePack) return null;
        // The day is wrapped here as well, so day 33 asks with the same values as day 3.
        int index = PlayerAttribute.getUpgradablePositiveIndexOf(reward.packAttribute, DailyBonusModel.Wrap(day));
        var trait = PlayerAttribute.getUpgradablePositiveAttributeForIndex(index, PlayerAttributeTrainingItem.Squad());
        // The level comes from the reward, so it is set before the trait is handed on, for
        // PackType to build its training item from.
        trait.attributeLevel = reward.attributePackLevel;
        return trait;
    }

    /// <summary>
    /// Empty on days that pay cash, coins or spins, which have no pack.
    /// </summary>
    public static string PackType(int day) =>
        PackAttribute(day) is { } trait ? new PlayerAttributeTrainingItem(trait).getPackType()
        : DailyBonusModel.RewardFor(day) is { isContractExtension: true } reward ? new ContractExtensionTrainingItem(reward.contractExtensionUnits).getPackType()
        : "";

    /// <summary>
    /// Capped at 86,399 seconds, so that straight after a claim the clock starts just under a full
    /// day.
    /// </summary>
    public static string NextLine(double seconds) => "Next bonus in " + Countdown.Clock(Math.Min(DailyBonusModel.Interval - 1, seconds));
}
