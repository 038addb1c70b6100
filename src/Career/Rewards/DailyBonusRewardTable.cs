namespace Kestova.Career;

/// <summary>One day's reward, of exactly one kind.</summary>
/// <param name="cash">Club money.</param>
/// <param name="spins">Spins of the prize wheel.</param>
/// <param name="attributePackLevel">The level of the trait in an attribute pack; -1 for any other reward.</param>
/// <param name="packAttribute">The type of that trait.</param>
/// <param name="contractExtensionUnits">Seasons.</param>
public sealed record DailyBonusReward(int cash, int coins, int spins, int attributePackLevel, Type? packAttribute, int contractExtensionUnits)
{
    public bool isAttributePack => attributePackLevel >= 0;
    public bool isContractExtension => contractExtensionUnits > 0;
}

public static class DailyBonusRewardTable
{
    public const int CYCLE_LENGTH = 30;

    public static readonly IReadOnlyList<DailyBonusReward> rewards =
    [
        Coins(5), Cash(50_000), Pack<ThrivesAgainstSpinAttribute>(), Coins(10), Spins(1),
        Cash(50_000), Coins(15), Contract(2), Cash(75_000), Coins(20),
        Pack<DeathBowlerAttribute>(), Cash(75_000), Spins(2), Coins(25), Cash(100_000),
        Cash(100_000), Contract(3), Pack<TheWallAttribute>(), Cash(125_000), Coins(30),
        Spins(3), Cash(125_000), Coins(35), Cash(150_000), Coins(40),
        Pack<ThrivesOnGreenBelts>(), Coins(45), Cash(150_000), Spins(3), Coins(50),
    ];

    /// <summary>The cycle goes on for ever, both ways.</summary>
    public static DailyBonusReward forDayIndex(int dayIndex) => rewards[(dayIndex % CYCLE_LENGTH + CYCLE_LENGTH) % CYCLE_LENGTH];

    private static DailyBonusReward Cash(int amount) => new(amount, 0, 0, -1, null, 0);
    private static DailyBonusReward Coins(int amount) => new(0, amount, 0, -1, null, 0);
    private static DailyBonusReward Spins(int amount) => new(0, 0, amount, -1, null, 0);
    private static DailyBonusReward Pack<T>() where T : PlayerAttribute => new(0, 0, 0, 0, typeof(T), 0);
    private static DailyBonusReward Contract(int seasons) => new(0, 0, 0, -1, null, seasons);
}
