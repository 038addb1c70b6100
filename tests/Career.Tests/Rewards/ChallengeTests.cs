/*
 * Tests the daily challenges: when a day and a week begin, how hard the targets are, what stars
 * and rewards are worth, and how drawn sets behave over three seasons. The time tests hand in both
 * the moment and the time zone, so they don't depend on the machine's clock. The season test draws
 * a new set after each match, treating it as a day of its own.
 */
namespace Kestova.Career.Tests;

public class ChallengeTests
{
    /// <summary>
    /// A zone whose summer hour starts at 05:30, so on that day the clock skips 06:00, the very
    /// time at which a challenge day begins.
    /// </summary>
    private static readonly TimeZoneInfo Jumping = TimeZoneInfo.CreateCustomTimeZone("Jumping", TimeSpan.Zero, "Jumping", "Jumping", "Jumping summer",
    [
        TimeZoneInfo.AdjustmentRule.CreateAdjustmentRule(DateTime.MinValue.Date, DateTime.MaxValue.Date, TimeSpan.FromHours(1),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new DateTime(1, 1, 1, 5, 30, 0), 3, 29),
            TimeZoneInfo.TransitionTime.CreateFixedDateRule(new DateTime(1, 1, 1, 3, 0, 0), 10, 25)),
    ]);

    private static DateTime Utc(int month, int day, int hour, int minute) => new(2026, month, day, hour, minute, 0, DateTimeKind.Utc);

    [Fact]
    public void A_day_begins_at_six_and_a_week_on_Monday()
    {
        // Three hours ahead of UTC, so 06:00 there is 03:00 UTC.
        var zone = TimeZoneInfo.CreateCustomTimeZone("Three", TimeSpan.FromHours(3), "Three", "Three");
        // Monday, 2 March 2026, 05:59 and 06:00 there.
        var (before, after) = (Utc(3, 2, 2, 59), Utc(3, 2, 3, 0));
        // One minute before six still belongs to the old week, which began the Monday before and
        // has one day left; a minute later seven are left.
        Assert.Equal((Utc(2, 23, 3, 0), 1), (DailyChallengeManager.weekStartUtc(before, zone), DailyChallengeManager.weekDaysLeft(before, zone)));
        Assert.Equal((after, 7), (DailyChallengeManager.weekStartUtc(after, zone), DailyChallengeManager.weekDaysLeft(after, zone)));
        Assert.Equal(("New challenges in 0:01:00", "Ends in 0:01:00"),
            (DailyChallengeManager.countdownLine(before, zone), DailyChallengeManager.weekLeftLine(before, zone)));
        Assert.Equal(after.AddDays(1), DailyChallengeManager.nextResetUtc(after, zone));
        Assert.Equal((true, false), (DailyChallengeManager.isNewSetDue(before, after, zone), DailyChallengeManager.isNewSetDue(after, after.AddHours(23), zone)));

        // The clocks go from 05:30 to 06:30: the day begins when the hour is over.
        Assert.Equal(Utc(3, 29, 5, 30), DailyChallengeManager.latestResetUtc(Utc(3, 29, 12, 0), Jumping));
    }

    /// <summary>
    /// The numbers are the club's counts in past matches. From the first list the easy target is 6,
    /// reached in four of ten, and the hard one is 10, one above the best. Two matches alone give
    /// 5, below both of them, and a club that never hits a six gets -1.
    /// </summary>
    [Theory]
    [InlineData("9,7,6,6,5,4,4,3,2,1", ChallengeTasks.Tier.Easy, 6)]
    [InlineData("9,7,6,6,5,4,4,3,2,1", ChallengeTasks.Tier.Hard, 10)]
    [InlineData("9,8,7,5,5,2,2,2,1,1", ChallengeTasks.Tier.Easy, 7)]
    [InlineData("9,8", ChallengeTasks.Tier.Easy, 5)]
    [InlineData("0,0,0,0,0,0,0,0,0,0", ChallengeTasks.Tier.Easiest, -1)]
    public void Targets_fit_what_the_club_does(string sixes, ChallengeTasks.Tier tier, int target) =>
        Assert.Equal(target, ChallengeTasks.TargetFor("sixes", [.. sixes.Split(',').Select(int.Parse)], tier, true));

    [Fact]
    public void Stars_win_the_week_s_prizes_in_order()
    {
        var manager = new DailyChallengeManager { weekStars = 30 };
        // There are stars enough for this prize, as its success in the next line shows; it is
        // refused because the one before it hasn't been taken.
        Assert.False(manager.claimWeekPrize(1));
        Assert.True(manager.claimWeekPrize(0) && manager.claimWeekPrize(1) && manager.claimWeekPrize(2));
        Assert.False(manager.claimWeekPrize(3) || manager.hasSomethingToClaim());
        // Each pair holds the stars and the number of prizes already taken. The first prize needs
        // 10 stars, so 9 leave one to go.
        Assert.Equal(
            ["One more star for 10 coins", "Two more stars for 10 coins", "10 coins to claim!", "An attribute pack to claim!", "Every prize taken!"],
            new[] { (9, 0), (8, 0), (10, 0), (30, 2), (30, 3) }.Select(state => DailyChallengeManager.weekGoalLine(state.Item1, state.Item2)));
    }

    [Fact]
    public void Sets_drawn_over_a_season_count_what_the_matches_bring()
    {
        using var career = new HeadlessCareer();
        var manager = career.Game.dailyChallengeManager;
        manager.generateNewChallenges(Utc(3, 2, 12, 0), TimeZoneInfo.Utc);
        // The very first set opens with the first-match task, and the week is counted from Monday
        // at six, not from the noon at which the set was drawn.
        Assert.Equal((ChallengeTasks.FIRST_MATCH, Utc(3, 2, 6, 0)), (((MatchTaskChallenge)manager.currentChallenges[0]).task, manager.weekStarted));

        int done = 0, days = 0;
        for (int season = 0; season < 3; season++, career.ChangeSeason())
            while (career.PlayNextMatch())
            {
                // Copied before generateNewChallenges replaces the set, so the checks see what the
                // match just played has brought.
                var set = manager.currentChallenges.Cast<MatchTaskChallenge>().ToList();
                Assert.Equal([1, 2, 3], set.Select(task => task.tier));
                foreach (var task in set)
                {
                    Assert.False(ChallengeTasks.IsRetired(task.task));
                    Assert.InRange(task.currentLevel, 0, task.targetLevel);
                    Assert.Equal(task.isComplete(), task.doneLine != "");
                    Assert.NotEqual("", ChallengeTasks.Words(task, career.Game));
                    Assert.DoesNotContain("{", task.getTitle());
                }
                // The first two tasks must differ in kind. The third may repeat a kind, because
                // its target is part of the comparison: (sixes, 0), (fours, 0) and (sixes, 10) are
                // still three different entries.
                Assert.Equal(3, set.Select(task => (ChallengeTasks.KindOf(task.task), task.tier == 3 ? task.targetLevel : 0)).Distinct().Count());
                done += set.Count(task => task.isComplete());
                GameManager.rirerIraz.totalMatchesPlayed = ++days;
                manager.generateNewChallenges();
            }
        // Out of three tasks a match, between a third of a task and two tasks must be completed on
        // average: neither out of reach nor given away.
        Assert.InRange(done, days / 3, days * 2);
        Assert.Empty(career.Troubles);
    }

    /// <summary>
    /// The target decides the picture, not the number in the task's name. 130 has art of its own;
    /// the others are drawn on a board with three places, where 95 leaves the hundreds null, which
    /// Join writes as nothing.
    /// </summary>
    [Theory]
    [InlineData(130, "score-130", null)]
    [InlineData(175, "score-board", "1,7,5")]
    [InlineData(95, "score-board", ",9,5")]
    public void Score_targets_have_a_board(int target, string art, string? digits)
    {
        var task = ChallengeTasks.Challenge(ChallengeTasks.SCORE_150, ChallengeTasks.Tier.Easy, target, 0, null);
        Assert.Equal((art, digits), (ChallengeTasks.Art(task), ChallengeTasks.ScoreboardDigits(task) is { } shown ? string.Join(',', shown) : null));
    }

    /// <summary>
    /// A gate below zero gives each tier its lowest reward. Above that, the values fit a quarter of
    /// the gate for the easiest tier, the gate itself for medium and twice the gate for hard, in
    /// steps of 2,500. A half step goes up: 45,000 / 4 = 11,250 becomes 12,500, and 51,250 becomes
    /// 52,500.
    /// </summary>
    [Fact]
    public void Rewards_follow_the_gate_in_whole_steps() =>
        Assert.Equal([10_000, 25_000, 50_000, 100_000, 12_500, 52_500, 102_500],
        [
            .. Enum.GetValues<ChallengeTasks.Tier>().Select(tier => ChallengeTasks.Reward(tier, -5)),
            ChallengeTasks.Reward(ChallengeTasks.Tier.Easiest, 45_000),
            ChallengeTasks.Reward(ChallengeTasks.Tier.Medium, 51_250),
            ChallengeTasks.Reward(ChallengeTasks.Tier.Hard, 51_249),
        ]);
}
