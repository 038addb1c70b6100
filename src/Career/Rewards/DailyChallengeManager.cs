/*
 * Keeps the set of daily challenges, feeds them game events and counts the stars of the week. A
 * new set is made by generateNewChallenges, which banks finished tasks, rolls the week over if due
 * and then asks ChallengeTasks for one task per tier. Game events arrive through the overridden
 * hooks and go to every current challenge by way of Pass. Stars add up in weekStars, and the
 * prizes open one after another as that total passes each multiple of STARS_PER_PRIZE. Claim
 * methods here only keep the books: they report success, and paying out is left to the caller.
 */
using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// The day's three match tasks, the stars they earn and the week's prizes. No page shows them yet, so nobody plays for
/// them: they are kept with the career and told of each match. A game day begins at six in the morning local time, a
/// week on Monday.
/// </summary>
public partial class DailyChallengeManager : GameStateProcessor
{
    public const int RESET_HOUR = 6;
    public const int STARS_PER_PRIZE = 10;
    public const int DAYS_PER_WEEK = 7;

    /// <summary>By the tier of the task.</summary>
    public static readonly int[] STARS = [1, 1, 2, 3];
    /// <summary>
    /// The values are spins, coins and pack level: first 10 coins, then 1 spin, then a pack of
    /// level 1. They fall due at 10, 20 and 30 stars.
    /// </summary>
    public static readonly WeekPrize[] WEEK_PRIZES = [new(0, 10, -1), new(1, 0, -1), new(0, 0, 1)];

    /// <summary>
    /// In the order of ChallengeTasks.TIERS when freshly made; unlockNextLevel goes by this order.
    /// </summary>
    public List<AbstractChallenge> currentChallenges = [];
    public int swapsLeft;
    public bool prizeClaimed;
    /// <summary>
    /// All stars of the week. Claiming a prize does not lower it.
    /// </summary>
    public int weekStars;
    /// <summary>Prizes are claimed in order.</summary>
    public int weekPrizesClaimed;
    /// <summary>
    /// Starts at the epoch, so the first check on a new career finds a week due.
    /// </summary>
    public DateTime weekStarted = DateTime.UnixEpoch;

    /// <param name="packLevel">-1 when the prize is no pack.</param>
    public readonly record struct WeekPrize(int spins, int coins, int packLevel)
    {
        public bool isPack => packLevel >= 0;
        public string words => isPack ? "Attribute pack" : sentence;
        /// <summary>
        /// The first kind that fits is named: a pack before coins, and coins before spins.
        /// </summary>
        public string sentence => isPack ? "an attribute pack"
            : coins >= 1 ? Digits(coins) + " coins"
            : Digits(spins) + (spins == 1 ? " spin" : " spins");
    }

    /// <summary>The day's new set, after the stars of the last one are banked and the week is up to date.</summary>
    public void generateNewChallenges(DateTime nowUtc) => generateNewChallenges(nowUtc, deviceZone);

    public void generateNewChallenges(DateTime nowUtc, TimeZoneInfo zone)
    {
        // Banking must come first, because the last step clears the list and the finished tasks
        // with it. It also comes before the week check, so stars left over from the old week go
        // into the old total and are wiped with it instead of giving the new week a head start.
        bankUncollectedStars();
        startWeekIfDue(nowUtc, zone);
        generateNewChallenges();
    }

    public void generateNewChallenges()
    {
        // Cleared before the loop because newChallenge avoids the tasks still in the list. As each
        // one is added, the next tier sees it as taken.
        currentChallenges.Clear();
        var form = ChallengeTasks.FormOf(GameManager.currentGame);
        foreach (var tier in ChallengeTasks.TIERS) currentChallenges.Add(newChallenge(tier, form));
        prizeClaimed = false;
    }

    public AbstractChallenge newChallenge(ChallengeTasks.Tier tier) => newChallenge(tier, ChallengeTasks.FormOf(GameManager.currentGame));

    /// <summary>
    /// Takes the form from the caller, so that a whole set can share one reading of the last
    /// matches.
    /// </summary>
    public AbstractChallenge newChallenge(ChallengeTasks.Tier tier, Form form)
    {
        var game = GameManager.currentGame;
        // Without a game or a stadium the gate counts as 0.
        int reward = ChallengeTasks.Reward(tier, game?.stadium?.getOrdinaryGate() ?? 0);
        // Only the Easy task of somebody who has played no match at all; when rirerIraz is null
        // the normal choice is made.
        bool firstDay = tier == ChallengeTasks.Tier.Easy && GameManager.rirerIraz is { totalMatchesPlayed: 0 };
        // Make can come back with null, and Backstop then supplies the task, so the tier is still
        // filled.
        var challenge = firstDay ? ChallengeTasks.FirstMatch(reward)
            : ChallengeTasks.Make(tier, TakenTasks(), game, reward, form) ?? ChallengeTasks.Backstop(tier, game, reward, form);
        challenge.isUnlocked = true;
        return challenge;
    }

    /// <summary>
    /// Only match tasks carry a task name, so challenges from older careers do not block any.
    /// </summary>
    private List<string> TakenTasks() => [.. currentChallenges.OfType<MatchTaskChallenge>().Select(challenge => challenge.task)];

    /// <summary>
    /// Null and the older kinds of challenge earn 0.
    /// </summary>
    public static int StarsFor(AbstractChallenge? challenge) => challenge is MatchTaskChallenge task ? STARS[(int)ChallengeTasks.TierOf(task)] : 0;

    /// <summary>
    /// Does not look at isComplete or isClaimed and marks nothing, so the caller must make sure a
    /// challenge is collected once.
    /// </summary>
    public int collectStars(AbstractChallenge? challenge)
    {
        int stars = StarsFor(challenge);
        weekStars += stars;
        return stars;
    }

    /// <summary>
    /// Sum calls collectStars for each match, which is what raises weekStars; the returned total is
    /// only a report. The challenges are not marked as claimed, so a second call on the same set
    /// would add their stars again.
    /// </summary>
    public int bankUncollectedStars() => currentChallenges.Where(challenge => challenge.isComplete() && !challenge.isClaimed).Sum(collectStars);

    public bool startWeekIfDue(DateTime nowUtc) => startWeekIfDue(nowUtc, deviceZone);

    public bool startWeekIfDue(DateTime nowUtc, TimeZoneInfo zone)
    {
        var start = weekStartUtc(nowUtc, zone);
        // A day's grace, so that a change of zone does not end a week.
        if (start <= weekStarted.AddDays(1)) return false;
        weekStars = weekPrizesClaimed = 0;
        weekStarted = start;
        return true;
    }

    /// <summary>
    /// Only the next prize in line can be ready: index 1 needs one prize claimed and 20 stars. Once
    /// all are claimed the index is past the array and the answer is false.
    /// </summary>
    public bool isWeekPrizeReady(int index) =>
        index == weekPrizesClaimed && index >= 0 && index < WEEK_PRIZES.Length && weekStars >= (index + 1) * STARS_PER_PRIZE;

    public bool isWeekPrizeCollected(int index) => index < weekPrizesClaimed;

    public bool claimWeekPrize(int index)
    {
        if (!isWeekPrizeReady(index)) return false;
        // Moves the line on, so a repeated claim of the same index fails the check above.
        weekPrizesClaimed = index + 1;
        return true;
    }

    /// <summary>The trait in this week's pack: the same all week.</summary>
    public PlayerAttribute weekPackAttribute()
    {
        // Whole weeks since the first Monday after the epoch. Floor and the double remainder keep
        // the index from 0 to 999 even before that: the starting weekStarted gives -4 / 7, floored
        // to -1, and so 999.
        int weeks = (int)Math.Floor((weekStarted - new DateTime(1970, 1, 5, 0, 0, 0, DateTimeKind.Utc)).TotalDays / DAYS_PER_WEEK);
        var trait = PlayerAttribute.getUpgradablePositiveAttributeForIndex((weeks % 1000 + 1000) % 1000, PlayerAttributeTrainingItem.Squad());
        // First throws if no prize is a pack, so WEEK_PRIZES must keep one.
        trait.attributeLevel = WEEK_PRIZES.First(prize => prize.isPack).packLevel;
        return trait;
    }

    /// <summary>
    /// A finished challenge that is still locked does not count here, though bankUncollectedStars
    /// would bank it.
    /// </summary>
    public bool hasSomethingToClaim() =>
        isWeekPrizeReady(weekPrizesClaimed) || currentChallenges.Exists(challenge => challenge.isComplete() && !challenge.isClaimed && challenge.isUnlocked);

    public void unlockNextLevel()
    {
        // Opens the first locked challenge in list order; does nothing when none is locked.
        if (currentChallenges.Find(challenge => !challenge.isUnlocked) is { } next) next.isUnlocked = true;
    }

    /// <summary>
    /// Opens every locked challenge at once and tells whether there were any.
    /// </summary>
    public bool unlockLegacyBoard()
    {
        var locked = currentChallenges.FindAll(challenge => !challenge.isUnlocked);
        foreach (var challenge in locked) challenge.isUnlocked = true;
        return locked.Count > 0;
    }

    /// <summary>Training packs are no longer bought as these ask for.</summary>
    public bool replaceUnreachableChallenges()
    {
        bool replaced = false;
        for (int i = 0; i < currentChallenges.Count; i++)
        {
            // A finished one stays, so that its reward can still be claimed.
            if (currentChallenges[i] is not BuyTrainingPackChallenge old || old.isComplete()) continue;
            // The new task takes over the old reward money and is made without a form. When Make
            // finds none, the old challenge stays.
            if (ChallengeTasks.Make(ChallengeTasks.Tier.Medium, TakenTasks(), GameManager.currentGame, old.rewardMoney, null) is not { } fresh) continue;
            fresh.isUnlocked = old.isUnlocked;
            // Written into the same place, so the order of the list, and the loop over it, are not
            // disturbed.
            currentChallenges[i] = fresh;
            replaced = true;
        }
        return replaced;
    }

    public override void onBeforeFirstSeason() => Pass(challenge => challenge.onBeforeFirstSeason());
    public override void onStartSeason(Season season) => Pass(challenge => challenge.onStartSeason(season));
    public override void onEndSeason(Season season) => Pass(challenge => challenge.onEndSeason(season));
    public override void onUserMatchStart() => Pass(challenge => challenge.onUserMatchStart());
    public override void onAnyMatchEnd(Scorecard scorecard) => Pass(challenge => challenge.onAnyMatchEnd(scorecard));

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // A match with no matchDayItem or type gives null, which is not true, and so it counts.
        if (scorecard.matchDayItem?.matchType?.isPVPExhibitionMatch() != true) Pass(challenge => challenge.onUserMatchEnd(scorecard));
    }

    public override void onYouthAcademyPlayerSigned(Player player) => Pass(challenge => challenge.onYouthAcademyPlayerSigned(player));
    public override void onMarketPlayerBought(Player player) => Pass(challenge => challenge.onMarketPlayerBought(player));
    public override void onTrainingPackBought(TrainingItem pack) => Pass(challenge => challenge.onTrainingPackBought(pack));
    public override void onContractRenewed(Player player) => Pass(challenge => challenge.onContractRenewed(player));
    public override void onPlayerReleased(Player player) => Pass(challenge => challenge.onPlayerReleased(player));
    public override void onSponsorSigned() => Pass(challenge => challenge.onSponsorSigned());
    public override void onStadiumUpgraded() => Pass(challenge => challenge.onStadiumUpgraded());
    public override void onTrainingFacilityUpgraded() => Pass(challenge => challenge.onTrainingFacilityUpgraded());

    /// <summary>
    /// Runs over a copy, because List.ForEach throws if a hook changes the list it is walking.
    /// </summary>
    private void Pass(Action<AbstractChallenge> hook) => currentChallenges.ToList().ForEach(hook);

    /// <summary>
    /// Invariant, so that the device's language does not change how numbers are written.
    /// </summary>
    private static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);
}
