using Kestova.Career;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>What the scorecard says of a match must agree with itself, whatever the match was like.</summary>
public sealed class ScorecardFactsTest : IDisposable
{
    public void Dispose() => GameManager.LeaveCareer();

    [Fact]
    public void Balls_men_and_stands_add_up_to_the_score_in_every_match_of_two_seasons()
    {
        var career = PlayedCareers.Open("ten-seasons");
        var cards = career.seasonManager.seasons.SelectMany(season => season.scorecards).Where(card => card.firstInning != null).ToList();
        Assert.True(cards.Count > 50);
        foreach (var card in cards)
        {
            ScorecardFacts facts = new(card);
            foreach (var innings in facts.innings.Concat(facts.superOvers.SelectMany(pair => pair)))
            {
                // Rain may have come before the first ball.
                Assert.Equal((innings.runs, innings.wickets), innings.overList is [.., var last] ? (last.total, last.wicketsSoFar) : (0, 0));
                Assert.Equal(innings.runs, innings.overList.Sum(over => over.runs));
                Assert.Equal(innings.runs, innings.batters.Sum(batter => batter.runs) + innings.extras);
                Assert.Equal(innings.wickets, innings.falls.Count);
                Assert.All(innings.batters.Where(batter => batter.balls > 0), batter => Assert.Equal(100.0 * batter.runs / batter.balls, double.Parse(batter.strikeRate, System.Globalization.CultureInfo.InvariantCulture), .051));
                Assert.Equal(innings.legal, innings.overList.Sum(over => over.legal));
                Assert.True(innings.overList.Count <= innings.slots && innings.batters.Count(batter => batter.best) <= 1 && innings.bowlers.Count(bowler => bowler.best) <= 1);
                if (!innings.superOver) Assert.Equal(innings.runs, innings.stands.Sum(stand => stand.runs));
            }
            var end = facts.RaceAt(facts.RaceLast);
            Assert.Equal("At the end", end.when);
            Assert.Contains(facts.winner?.name ?? (card.isNoResult() ? "No result" : "Tied"), end.lead);
        }
    }

    [Fact]
    public void A_live_chase_says_what_it_needs()
    {
        var match = PlayedCareers.Open("last-over").currentUserMatchController;
        ScorecardFacts facts = new(match.scorecard);
        int need = ((SecondInning)match.currentInning).getRunsRemaining();
        Assert.Equal(($"Need {need} off 6 balls", ScorecardFacts.Tone.Good, true), (facts.sides[1].line, facts.sides[1].tone, facts.sides[1].live));
        Assert.Equal((1, "19.0", null), (facts.OpeningInnings, facts.innings[1].overs, facts.winner));
        Assert.Equal(["Powerplay · 1-6", "Middle · 7-16", "Death · 17-20"], facts.Phases().Select(phase => phase.name));
        Assert.Equal("After 19 overs", facts.RaceAt(19).when);
        Assert.NotNull(facts.RaceAt(19).lead);
        Assert.Null(facts.RaceAt(20).lead);

        // Whoever bats has had a ball of over 20, and the other side all six.
        match.currentInning.completeBowlingLineupForSimulation();
        match.bowlOneBall();
        match.postBallCleanup();
        facts = new(match.scorecard);
        Assert.Equal((19, new ScorecardFacts.Readout("In over 20", null, ScorecardFacts.Tone.None)), (facts.RaceOpening, facts.RaceAt(20)));
    }

    [Fact]
    public void Before_the_chase_the_other_side_is_yet_to_bat()
    {
        ScorecardFacts facts = new(PlayedCareers.Open("mid-match-batting").currentUserMatchController.scorecard);
        Assert.Equal(["Batting", "Yet to bat"], facts.sides.Select(side => side.line));
        Assert.Equal("Still to bat", facts.innings[0].StillToBatTitle);
    }
}
