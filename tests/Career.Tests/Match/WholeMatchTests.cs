using Xunit;

namespace Kestova.Career.Tests;

public class WholeMatchTests
{
    public WholeMatchTests()
    {
        Engine.Chance.Seed(20);
        MatchStage.OpenCareer();
    }

    [Fact]
    public void Every_figure_of_a_match_adds_up_to_the_same_score()
    {
        var clubs = new[] { 35, 50, 65, 80 }.Select((rating, i) => MatchStage.Club($"Club{i}", rating, i)).ToList();
        for (int i = 0; i < 2000; i++)
        {
            var card = MatchStage.Played(clubs[i % 4], clubs[(i + 1 + i / 4 % 3) % 4]).scorecard;
            Assert.Equal(Scorecard.State.MATCH_ENDED, card.SCORECARD_STATE);
            foreach (var inning in new[] { card.firstInning, card.secondInning }.Concat(card.superOvers)) AssertAddsUp(inning);
            Assert.True(card.superOvers.Count > 0 == (card.secondInning.runsScored == card.getTieScore() && !card.isRainedOff()), card.getMatchSummary());
            Assert.Equal(card.isNoResult(), card.MOTM == null);
        }
    }

    private static void AssertAddsUp(Inning inning)
    {
        var balls = inning.overs.SelectMany(over => over.balls).ToList();
        int extras = balls.Count(ball => ball.extrasRuns != null);
        int byes = inning.overs.Sum(over => over.getByes() + over.getLegByes());
        Assert.Equal(inning.runsScored, inning.battingEleven.Sum(batter => batter.runsScored) + extras);
        Assert.Equal(inning.runsScored, inning.bowlingEleven.Sum(bowler => bowler.getRunsConceded()) + byes);
        Assert.Equal(inning.runsScored, inning.getPartnerships().Sum(partnership => partnership.runs));
        Assert.Equal(inning.wickets, inning.battingEleven.Count(batter => batter.isOut()));
        Assert.Equal(inning.wickets, balls.Count(ball => ball.isWicketTaken()));
        Assert.Equal(balls.Count(ball => ball.extrasRuns != ExtrasRuns.WIDE), inning.battingEleven.Sum(batter => batter.ballsFaced));
        Assert.True(inning.wickets <= inning.getMaxWickets() && inning.overs.Count <= inning.getNumOversInMatch());
        Assert.All(inning.overs.SkipLast(1), over => Assert.True(over.isEndOfOver()));
        Assert.Equal(inning.overs.Count, inning.bowlingEleven.Sum(bowler => bowler.overs.Count));
        if (inning.isSuperOver) return;
        Assert.All(inning.bowlingEleven, bowler =>
        {
            Assert.True(bowler.overs.Count <= 4);
            Assert.All(bowler.overs.Zip(bowler.overs.Skip(1)), pair => Assert.True(pair.Second.overNumber > pair.First.overNumber + 1));
            Assert.False(bowler.overs.Count > 0 && bowler.player.isWicketKeeper());
        });
    }
}
