using Kestova.Engine;
using Xunit;
using static Kestova.Career.RainPlan;

namespace Kestova.Career.Tests;

/// <summary>Whole matches between two computer clubs, with the weather chosen.</summary>
public class MatchDayTests : IDisposable
{
    public MatchDayTests() => Careers.Open();

    public void Dispose()
    {
        MatchTime.Pinned = null;
        GameManager.LeaveCareer();
    }

    /// <summary>What a stop did, the overs of both innings after it, and whether there is a result.</summary>
    [Theory]
    [InlineData(When.Before, 0, 6, RainRules.Kind.Resume, 14, 14, true)]
    [InlineData(When.Before, 0, All, RainRules.Kind.NoResult, 0, 0, false)]
    [InlineData(When.First, 6, 5, RainRules.Kind.Resume, 15, 15, true)]
    [InlineData(When.First, 12, 8, RainRules.Kind.InningsOver, 12, 12, true)]
    [InlineData(When.First, 15, 8, RainRules.Kind.InningsOver, 15, 12, true)]
    [InlineData(When.First, 9, All, RainRules.Kind.NoResult, 9, 0, false)]
    [InlineData(When.Second, 4, All, RainRules.Kind.NoResult, 20, 4, false)]
    [InlineData(When.Second, 5, All, RainRules.Kind.NoMorePlay, 20, 5, true)]
    [InlineData(When.Second, 15, 8, RainRules.Kind.NoMorePlay, 20, 15, true)]
    [InlineData(When.Second, 6, 2, RainRules.Kind.Resume, 20, 18, true)]
    public void Rain_takes_what_was_forecast(
        When when, int over, int lost, RainRules.Kind kind, int firstOvers, int chaseOvers, bool result)
    {
        int stops = 0;
        for (uint seed = 1; seed <= 12; seed++)
        {
            var match = Start(seed, new(when, over, lost));
            if (Play(match) is not { } outcome) continue;
            var card = match.scorecard;
            // A chase may be won by the rain itself.
            if (outcome.kind == RainRules.Kind.TargetReached) continue;
            stops++;
            Assert.Equal(kind, outcome.kind);
            Assert.Equal(!result, card.isNoResult());
            Assert.True(card.firstInning.getOversCompleted() <= firstOvers && card.secondInning.getOversCompleted() <= chaseOvers);
            if (outcome.kind == RainRules.Kind.NoMorePlay)
            {
                int ahead = card.secondInning.runsScored - card.rain!.par;
                var winner = ahead > 0 ? card.teamBattingSecond : ahead < 0 ? card.teamBattingFirst : null;
                Assert.Same(winner, card.getResultWinnerOrNullIfTie());
            }
            if (outcome.kind == RainRules.Kind.Resume && when == When.Second) Assert.Equal(outcome.target, card.getTarget());
            Assert.EndsWith(".", RainWords.End(card, outcome));
        }
        Assert.True(stops > 0);
    }

#if DEBUG
    /// <summary>Player builds let nobody hold the time of day.</summary>
    [Fact]
    public void The_commentary_notices_the_dew_once()
    {
        MatchTime.Pinned = MatchTime.Time.Night;
        int nights = 0;
        for (uint seed = 1; seed <= 10; seed++)
        {
            var match = Start(seed, null);
            var heard = new List<(int legal, string line)>();
            Play(match, ball =>
            {
                if (match.currentInning != match.scorecard.secondInning) return;
                if (PitchWords.Change(match.scorecard, match.currentInning, ball) is { } line)
                    heard.Add((match.currentInning.getOversCompleted() * 6 + match.currentInning.getCurrentOverBallsBowled(), line));
            });
            if (match.scorecard.secondInning.getOversCompleted() < 14) continue;
            nights++;
            Assert.Equal([60], heard.Where(one => PitchWords.DewDown.Contains(one.line)).Select(one => one.legal));
            Assert.Equal([78], heard.Where(one => PitchWords.DewAllDown.Contains(one.line)).Select(one => one.legal));
        }
        Assert.True(nights > 0);
    }
#endif

    [Fact]
    public void The_worn_pitch_looks_the_same_again()
    {
        var match = Start(3, null);
        Play(match);
        var card = match.scorecard;
        Inning?[] innings = [card.firstInning, card.secondInning, null];
        uint seed = PitchWear.SeedOf(card.matchDayItem);
        var wear = PitchWear.Of(seed, innings, null);
        Assert.Equal(innings.Sum(inning => inning?.overs.Sum(over => over.balls.Count) ?? 0), wear.marks.Count);
        Assert.All(wear.marks, mark => Assert.True(Math.Abs(mark.X) <= PitchWear.ACROSS && mark.Y is >= -7 and <= 20));
        var (marks, prints) = (wear.marks.ToList(), wear.prints.ToList());
        PitchWear.Of(seed, innings, null, wear);
        Assert.Equal(marks, wear.marks);
        Assert.Equal(prints, wear.prints);
        int settled = wear.overs;
        Assert.Equal(settled - 1, PitchWear.Of(seed, innings, card.firstInning.overs[0]).overs);
    }

    private static MatchController Start(uint seed, RainPlan? plan)
    {
        Chance.Seed(seed);
        utils.seed((int)seed);
        Team home = TeamGenerator.generateRandomTeamForTournament(60), away = TeamGenerator.generateRandomTeamForTournament(60);
        var fixture = new MatchDayCalendarItem(home, away, 1, new DateTime(2026, 5, 1).AddDays(seed));
        return new MatchController(fixture, home) { rainPlanCache = plan, rainPlanWorkedOut = true };
    }

    /// <summary>Plays both innings, without filing the match; returns what the rain did.</summary>
    private static RainRules.Outcome? Play(MatchController match, Action<Ball>? after = null)
    {
        match.currentInning = match.scorecard.startFirstInnings();
        var outcome = match.rainBeforeStart();
        Prepare();
        while (match.getMatchState() is var state && state is not (MatchState.END_MATCH or MatchState.SUPER_OVER_START))
        {
            if (state != MatchState.REGULAR)
            {
                match.advanceToSecondInnings();
                Prepare();
            }
            var ball = match.currentInning.bowlOneBall(match.scorecard, CloseFinish.Hand.None, 1, null);
            after?.Invoke(ball);
            match.currentInning.postBallBowledCleanup(RainRules.EndsInnings(match, match.currentInning));
            if (!match.isRainDue()) continue;
            bool expected = RainRules.EndsInnings(match, match.currentInning);
            outcome = match.rainStops();
            Assert.Equal(expected, match.currentInning.isEndOfInning());
            Prepare();
        }
        return outcome;

        void Prepare()
        {
            if (match.currentInning.isEndOfInning()) return;
            match.currentInning.completeBowlingLineupForSimulation();
            match.currentInning.prepareAIBowlerForNextOver(match.scorecard, false);
        }
    }
}
