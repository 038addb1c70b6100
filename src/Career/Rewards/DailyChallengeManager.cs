namespace Kestova.Career;

/// <summary>
/// The day's three match tasks, the stars they earn and the week's prizes. A game day begins at six in the morning
/// local time, a week on Monday.
/// </summary>
public partial class DailyChallengeManager : GameStateProcessor
{
    public const int RESET_HOUR = 6;
    public const int STARS_PER_PRIZE = 10;
    public const int DAYS_PER_WEEK = 7;

    /// <summary>By the tier of the task.</summary>
    public static readonly int[] STARS = [1, 1, 2, 3];
    public static readonly WeekPrize[] WEEK_PRIZES = [new(0, 10, -1), new(1, 0, -1), new(0, 0, 1)];

    public List<AbstractChallenge> currentChallenges = [];
    public int swapsLeft;
    public bool prizeClaimed;
    public int weekStars;
    /// <summary>Prizes are claimed in order.</summary>
    public int weekPrizesClaimed;
    public DateTime weekStarted = DateTime.UnixEpoch;
}
