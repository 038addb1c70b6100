/*
 * Covers two sources of rewards: the thirty-day bonus and the wheel of fortune. For the bonus, a
 * claim must match the manager's current day and runs a callback that pays, and the day moves on
 * only when the callback has returned. For the wheel, a prize is reserved first and consumed
 * later, so one that is pending blocks the next spin. The wording shown for rewards is checked as
 * well.
 */
namespace Kestova.Career.Tests;

public class BonusAndWheelTests
{
    [Fact]
    public void The_cycle_pays_each_day_once_and_starts_again()
    {
        var manager = new DailyBonusManager();
        var claimed = new DateTime(2026, 3, 2, 12, 0, 0, DateTimeKind.Utc);
        Assert.True(DailyBonusModel.SecondsUntilDue(manager, claimed) <= 0);
        int coins = 0;
        // Claims all carry the same time, so tryConsumeDay goes by the day's number and leaves the
        // waiting time to SecondsUntilDue. A refused claim that paid anyway would add 1,000 and
        // spoil the total of 275.
        for (int day = 0; day < 30; day++)
        {
            Assert.False(manager.tryConsumeDay(day + 1, claimed, () => coins += 1000));
            Assert.True(manager.tryConsumeDay(day, claimed, () =>
            {
                // The day hasn't moved yet while the reward is being paid, so currentDay still
                // names the day claimed. A second claim from inside the callback must be refused,
                // though its number matches.
                coins += DailyBonusRewardTable.forDayIndex(manager.currentDay).coins;
                Assert.False(manager.tryConsumeDay(day, claimed, () => coins += 1000));
            }));
        }
        Assert.Equal((0, 275), (manager.currentDay, coins));
        Assert.Equal(86_400, DailyBonusModel.SecondsUntilDue(manager, claimed));

        // A payment that throws must leave day and time untouched and must not block the next try,
        // which succeeds below.
        Assert.Throws<InvalidOperationException>(() => manager.tryConsumeDay(0, claimed.AddDays(1), () => throw new InvalidOperationException()));
        Assert.Equal((0, claimed), (manager.currentDay, manager.lastDailyBonusDateTime));
        Assert.True(manager.tryConsumeDay(0, claimed.AddDays(1), () => { }));
    }

    [Fact]
    public void The_month_shows_where_the_player_stands()
    {
        Careers.Begin();
        // Days wrap at both ends: 0 means day 30 and 31 means day 1, with the rewards of those
        // days.
        Assert.Equal((30, 1, 50, 5), (DailyBonusModel.Wrap(0), DailyBonusModel.Wrap(31), DailyBonusModel.RewardFor(0).coins, DailyBonusModel.RewardFor(31).coins));
        var waiting = new DailyBonusModel(4, DailyBonusClock.Waiting, 10, false, DailyBonusReminder.Offered).Nodes();
        Assert.Equal([DailyBonusNodeState.Done, DailyBonusNodeState.Next, DailyBonusNodeState.Ahead], new[] { 2, 3, 4 }.Select(i => waiting[i].State));
        // The time shown stays between zero and one second short of a day: 90,000 seconds are 25
        // hours and appear as 23:59:59.
        Assert.Equal(("Next bonus in 23:59:59", "Next bonus in 0:00:00"), (DailyBonusWords.NextLine(90_000), DailyBonusWords.NextLine(-5)));
        // Day 3 has no amount because it gives an attribute pack, which PackType names below.
        Assert.Equal("5 coins|$50k||10 coins|1 spin|$50k|15 coins|+2 seasons",
            string.Join('|', Enumerable.Range(1, 8).Select(day => DailyBonusWords.Value(DailyBonusModel.RewardFor(day)))));
        Assert.Equal("5|$50k||10|1|$50k|15|+2", string.Join('|', Enumerable.Range(1, 8).Select(day => DailyBonusWords.Figure(DailyBonusModel.RewardFor(day)))));
        // A kind that is new here gets its words before anybody is shown a wheel with "0".
        var unknown = new DailyBonusReward(0, 0, 0, -1, null, 0);
        foreach (var say in new[] { DailyBonusWords.Art, DailyBonusWords.Value, DailyBonusWords.Figure }) Assert.Throws<UnexpectedSwitchCaseException>(() => say(unknown));
        Assert.Equal(["Batting attribute", "Contract extension", "Bowling attribute"], new[] { 3, 8, 11 }.Select(DailyBonusWords.PackType));
        Assert.IsType<DeathBowlerAttribute>(DailyBonusWords.PackAttribute(11));
    }

    [Fact]
    public void The_wheel_keeps_its_odds_and_a_reserved_prize()
    {
        var wheel = new WheelOfFortuneManager();
        // Going through all hundred rolls gives the exact shares without chance: the number of
        // rolls that lead to each prize must equal its entry in PRIZE_ODDS.
        Assert.Equal(WheelOfFortuneManager.PRIZE_ODDS,
            Enumerable.Range(0, 100).GroupBy(wheel.prizeForRoll).OrderBy(prize => prize.Key).Select(prize => prize.Count()));

        int first = wheel.nextPrize();
        Assert.Contains(first, WheelOfFortuneManager.PACK_PRIZES);
        (SaveGameCheckpoint.yesPleaseSave, DezodOdaPrefab.saveFlushRequested) = (false, false);
        Assert.True(wheel.tryReserveSpin(first));
        // Reserving must ask for a save. Both flags are static and were cleared just before, so
        // they can only have been set by the reservation.
        Assert.Equal((true, true), (SaveGameCheckpoint.yesPleaseSave, DezodOdaPrefab.saveFlushRequested));
        // With spins to spare, the refusal that follows can only come from the prize still
        // pending.
        wheel.addAdditionalSpins(3);
        Assert.False(wheel.tryReserveSpin(2));
        Assert.True(wheel.tryConsumePendingPrize(out int prize) && prize == first && !wheel.tryConsumePendingPrize(out _));

        wheel.pendingPrizeIndex = 12;
        wheel.spinsLeft = -4;
        // Loaded values are put in order here: a negative number of spins becomes 0 and a pending
        // prize of 12 is dropped.
        wheel.OnDeserialized();
        Assert.Equal((0, null), (wheel.spinsLeft, wheel.pendingPrizeIndex));
    }
}
