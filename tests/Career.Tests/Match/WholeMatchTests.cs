namespace Kestova.Career.Tests;

public class WholeMatchTests
{
    public WholeMatchTests()
    {
        Engine.Chance.Seed(20);
        utils.seed(5);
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

    [Fact]
    public void Scores_look_like_cricket()
    {
        var clubs = Enumerable.Range(0, 10).Select(i => TeamGenerator.generateRandomTeamForTournament(50 + i)).ToList();
        var cards = Enumerable.Range(0, 1500).Select(i => MatchStage.Played(clubs[i % 10], clubs[(i + 1 + i / 10 % 9) % 10]).scorecard).ToList();
        var firsts = cards.FindAll(card => card.rain == null).ConvertAll(card => card.firstInning);
        var balls = firsts.SelectMany(inning => inning.overs).SelectMany(over => over.balls).ToList();
        double Share(Func<Ball, bool> what) => (double)balls.Count(what) / balls.Count;
        Assert.InRange(firsts.Average(inning => inning.runsScored), 145, 175);
        Assert.InRange(firsts.Average(inning => inning.wickets), 6, 7.5);
        Assert.InRange(firsts.Count(inning => inning.runsScored is < 40 or > 280), 0, firsts.Count / 100);
        Assert.InRange(Share(ball => ball.extrasRuns != null), 0.059, 0.067);
        Assert.InRange(Share(ball => ball.runsScored == 6), 0.03, 0.05);
        Assert.InRange(Share(ball => ball.wicket is { reason: WicketReason.CAUGHT }) / Share(ball => ball.isWicketTaken()), 0.62, 0.68);
        Assert.InRange(cards.Count(card => card.getMargin().winner == card.teamBattingSecond), 600, 900);
    }

    internal static void AssertAddsUp(Inning inning)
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
