namespace Kestova.Career;

/// <summary>Where the career stands in the cycle of daily rewards. Missed days cost nothing.</summary>
public class DailyBonusManager
{
    /// <summary>By the trusted clock.</summary>
    public DateTime lastDailyBonusDateTime = DateTime.UnixEpoch;
    public bool todaysBonusClaimed;
    /// <summary>Index of the next day to claim, 0 to 29.</summary>
    public int currentDay;
    /// <summary>True while a day is being paid, so that nothing can claim it twice. Not saved.</summary>
    public bool consumeInProgress;

    /// <summary>Pays one day. False, and nothing happens, when that day is not the one to claim.</summary>
    /// <param name="grantReward">Runs before the day moves on; when it throws, the day can be claimed again.</param>
    public bool tryConsumeDay(int expectedDay, DateTime claimedAt, Action? grantReward)
    {
        if (consumeInProgress || grantReward == null || expectedDay != currentDay) return false;
        if (expectedDay is < 0 or >= DailyBonusRewardTable.CYCLE_LENGTH) return false;
        consumeInProgress = true;
        try
        {
            grantReward();
        }
        finally
        {
            consumeInProgress = false;
        }
        lastDailyBonusDateTime = claimedAt;
        if (GameManager.rirerIraz is { } device) device.dailyBonusPaidAt = claimedAt;
        currentDay = (currentDay + 1) % DailyBonusRewardTable.CYCLE_LENGTH;
        SaveGameCheckpoint.saveSoon();
        return true;
    }
}
