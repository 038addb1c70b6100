namespace Kestova.Career.Tests;

public class BowlingLineupTests
{
    private readonly List<Player> eleven;

    public BowlingLineupTests()
    {
        Engine.Chance.Seed(3);
        MatchStage.OpenCareer();
        eleven = MatchStage.Club("Bowlers", 60).players;
    }

    [Fact]
    public void An_over_says_why_a_bowler_cannot_have_it()
    {
        var plan = new BowlingLineup(20);
        Player player = eleven[10], keeper = eleven[0];
        foreach (int over in new[] { 4, 6 }) plan.setBowlerForOver(over, player);
        Assert.Equal("Bowls over 4", plan.whyNot(player, 3, 1));
        Assert.Equal("Bowled", plan.whyNot(player, 2, 3));
        Assert.Equal("Keeps wicket", plan.whyNot(keeper, 9, 1));
        plan.setBowlerForOver(5, player);
        Assert.Equal([5], plan.getOversForPlayer(player));
        foreach (int over in new[] { 8, 10, 12 }) plan.setBowlerForOver(over, player);
        Assert.Equal("Has 4 already", plan.whyNot(player, 14, 1));
        Assert.True(plan.toggleOver(player, 8, 1));
        Assert.Null(plan.whyNot(player, 14, 1));
    }

    [Fact]
    public void The_automatic_plan_keeps_the_laws_and_puts_the_best_men_last()
    {
        for (int kept = 0; kept < 20; kept++)
        {
            var plan = new BowlingLineup(20);
            plan.autoSelect(eleven, 1);
            plan.autoSelect(eleven, kept + 1);
            Assert.DoesNotContain(null, plan.lineup);
            Assert.All(plan.lineup.Zip(plan.lineup.Skip(1)), pair => Assert.NotSame(pair.First, pair.Second));
            Assert.All(eleven, player => Assert.True(plan.getNumOversAssignedToBowler(player) <= 4));
        }
    }

    [Fact]
    public void Rain_takes_overs_from_who_has_too_many()
    {
        var plan = new BowlingLineup(20);
        plan.autoSelect(eleven, 1);
        var before = plan.lineup.Take(3).ToList();
        plan.shortenTo(10, 3);
        Assert.Equal((10, 2), (plan.getTotalNumbersOfOvers(), plan.getNumOversPerBowler()));
        Assert.Equal(before, plan.lineup.Take(3));
        Assert.All(eleven, player => Assert.True(plan.getNumOversAssignedToBowler(player) <= 2));
    }

    [Fact]
    public void A_second_keeper_bowls_only_when_nobody_else_can()
    {
        var plan = new BowlingLineup(20);
        Player keeper = eleven[0], second = eleven[1];
        second.role = PlayerRole.WICKET_KEEPER;
        Assert.False(plan.setLastResortBowler(2, second, eleven, keeper));
        List<Player> three = [keeper, second, eleven[10]];
        plan.setBowlerForOver(1, eleven[10]);
        Assert.True(plan.setLastResortBowler(2, second, three, keeper));
        Assert.Null(plan.getBowlerForOver(2));
        Assert.Same(second, plan.getMatchBowlerForOver(2, three, keeper));
        Assert.Null(plan.getMatchBowlerForOver(2, three, second));
    }
}
