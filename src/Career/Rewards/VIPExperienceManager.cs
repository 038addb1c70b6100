namespace Kestova.Career;

/// <summary>A supporter's daily spin and weekly coins, kept with the device and measured by the trusted clock.</summary>
public class VIPExperienceManager
{
    public const int WEEKLY_COINS = 50;

    public DateTime lastRewardsClaimTime = DateTime.UnixEpoch;
    public DateTime lastWeeklyRewardsClaimTime = DateTime.UnixEpoch;

    private static VIPExperienceManager? Open => GameManager.rirerIraz?.vipExperienceManager;

    public static bool isEligibleToClaimDailyReward() =>
        DezodOdaPrefab.prefab is { timerInitialised: true } && Open is { } rewards && !rewards.wereDailyRewardsClaimedLessThan24HoursAgo();

    public static bool isEligibleToClaimWeeklyReward() =>
        DezodOdaPrefab.prefab is { timerInitialised: true } && Open is { } rewards && !rewards.wereWeeklyRewardsClaimedLessThanAWeekAgo();

    public bool wereDailyRewardsClaimedLessThan24HoursAgo() =>
        DezodOdaPrefab.prefab!.currentDatetime - lastRewardsClaimTime < TimeSpan.FromHours(24);

    public bool wereWeeklyRewardsClaimedLessThanAWeekAgo() =>
        DezodOdaPrefab.prefab!.currentDatetime - lastWeeklyRewardsClaimTime < TimeSpan.FromHours(168);

    /// <summary>Pays nothing before the day is up, however often it is called.</summary>
    public void claimDailyReward(Game game)
    {
        if (wereDailyRewardsClaimedLessThan24HoursAgo()) return;
        game.wheelOfFortuneManager.addAdditionalSpins(1);
        lastRewardsClaimTime = DezodOdaPrefab.prefab!.currentDatetime;
        SaveGameCheckpoint.yesPleaseSave = true;
    }

    public void claimWeeklyReward(Game game)
    {
        if (wereWeeklyRewardsClaimedLessThanAWeekAgo()) return;
        game.coinManager.processIncome(WEEKLY_COINS, "vip_weekly");
        lastWeeklyRewardsClaimTime = DezodOdaPrefab.prefab!.currentDatetime;
        SaveGameCheckpoint.yesPleaseSave = true;
    }
}
