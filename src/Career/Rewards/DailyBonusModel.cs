namespace Kestova.Career;

public enum DailyBonusClock
{
    /// <summary>The trusted time is not known yet.</summary>
    Loading,
    Ready,
    Waiting,
    /// <summary>The trusted time could not be had.</summary>
    Offline,
}

public enum DailyBonusNodeState { Done, Today, Next, Ahead }

/// <summary>Whether the popup offers a reminder for the next bonus, or shows that one is set.</summary>
public enum DailyBonusReminder { None, Offered, On }

public readonly record struct DailyBonusNode(int Day, DailyBonusNodeState State, DailyBonusReward Reward);

/// <summary>The cycle as the popup shows it at one moment.</summary>
public sealed class DailyBonusModel(int day, DailyBonusClock clock, double secondsLeft, bool monthComplete, DailyBonusReminder reminder)
{
    public const int Cycle = DailyBonusRewardTable.CYCLE_LENGTH;
    /// <summary>Seconds between two claims.</summary>
    public const int Interval = 86_400;

    /// <summary>1 to 30.</summary>
    public readonly int Day = Wrap(day);
    public readonly DailyBonusClock Clock = clock;
    public readonly double SecondsLeft = Math.Max(0, secondsLeft);
    /// <summary>The claim just made was the cycle's last.</summary>
    public readonly bool MonthComplete = monthComplete;
    public readonly DailyBonusReminder Reminder = clock == DailyBonusClock.Waiting ? reminder : DailyBonusReminder.None;

    public bool Claimable => Clock == DailyBonusClock.Ready;
    public bool LeadIsToday => Claimable;

    public static int Wrap(int day) => ((day - 1) % Cycle + Cycle) % Cycle + 1;

    public static DailyBonusModel From(DailyBonusManager manager, DailyBonusClock clock, double secondsLeft, bool monthComplete, DailyBonusReminder reminder) =>
        new(manager.currentDay % Cycle + 1, clock, secondsLeft, monthComplete, reminder);

    /// <summary>Seconds until the next claim, by the trusted clock; none left when it is due.</summary>
    public static double SecondsUntilDue(DailyBonusManager manager, DateTime now) =>
        (manager.lastDailyBonusDateTime.AddSeconds(Interval) - now).TotalSeconds;

    public static DailyBonusReward RewardFor(int day) => DailyBonusRewardTable.forDayIndex(Wrap(day) - 1);

    public List<DailyBonusNode> Nodes() =>
        [.. Enumerable.Range(1, Cycle).Select(day => new DailyBonusNode(day, StateOf(day), RewardFor(day)))];

    private DailyBonusNodeState StateOf(int day) =>
        MonthComplete || day < Day ? DailyBonusNodeState.Done
        : day > Day ? DailyBonusNodeState.Ahead
        : Claimable ? DailyBonusNodeState.Today
        : DailyBonusNodeState.Next;
}
