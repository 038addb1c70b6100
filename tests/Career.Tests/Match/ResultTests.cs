namespace Kestova.Career.Tests;

public class ResultTests
{
    private readonly Team home, away;

    public ResultTests()
    {
        MatchStage.OpenCareer();
        (home, away) = (MatchStage.Club("Home", 60), MatchStage.Club("Away", 60, 1));
    }

    private Scorecard Finished(int first, int second, int down, RainStop? rain = null, int target = 0)
    {
        var card = MatchStage.Begun(home, away).scorecard;
        card.firstInning.runsScored = first;
        card.firstInning.closedByRain = true;
        card.startSecondInnings(target == 0 ? first + 1 : target);
        (card.secondInning.runsScored, card.secondInning.wickets, card.secondInning.closedByRain) = (second, down, true);
        card.rain = rain;
        return card;
    }

    [Fact]
    public void A_result_reads_as_it_was_won()
    {
        RainStop ended = new() { innings = 2, noMorePlay = true, par = 120 }, shortened = new() { innings = 1, oversAfter = 12 };
        (Scorecard card, string summary)[] cases =
        [
            (Finished(150, 149, 8), "Home won by 1 run"),
            (Finished(150, 151, 3), "Away won by 7 wickets"),
            (Finished(150, 154, 9), "Away won by 1 wicket"),
            (Finished(150, 150, 9), "Tied game between Home and Away"),
            (Finished(150, 119, 3, ended), "Home won by 1 run (DLS)"),
            (Finished(150, 121, 3, ended), "Away won by 1 run (DLS)"),
            (Finished(150, 120, 3, ended), "Match tied (DLS)"),
            (Finished(150, 131, 4, shortened, 131), "Away won by 6 wickets (DLS)"),
            (Finished(80, 10, 0, new RainStop { innings = 2, noMorePlay = true, noResult = true }), "No result"),
        ];
        foreach (var (card, summary) in cases)
        {
            card.endMatch();
            Assert.Equal(summary, card.getMatchSummary());
            Assert.Equal(summary == "No result", card.MOTM == null);
        }
    }

    [Fact]
    public void The_best_man_plays_for_the_winners()
    {
        var card = Finished(150, 151, 3);
        card.firstInning.battingEleven[3].runsScored = 90;
        card.secondInning.battingEleven[5].runsScored = 60;
        card.secondInning.battingEleven[2].runsScored = 61;
        card.endMatch();
        Assert.Same(card.secondInning.battingEleven[2].batsman, card.MOTM);
    }

    [Fact]
    public void A_side_all_out_is_charged_all_its_overs()
    {
        var card = Finished(150, 80, 10);
        Assert.Equal(20, card.nrrChaseOvers());
        card.secondInning.wickets = 9;
        Assert.Equal(0, card.nrrChaseOvers());
    }

    [Fact]
    public void Three_level_super_overs_are_a_tie_and_whoever_chased_last_bats_first()
    {
        var match = MatchStage.Begun(home, away);
        match.scorecard.firstInning.closedByRain = true;
        match.advanceToSecondInnings();
        match.currentInning.closedByRain = true;
        Team[] first = [away, home, away];
        for (int i = 0; i < 3; i++)
        {
            Assert.Equal(MatchState.SUPER_OVER_START, match.getMatchState());
            match.startSuperOverWithSuggestions();
            var inning = match.currentInning;
            Assert.Same(first[i], inning.battingTeam);
            if (i == 1) Assert.NotSame(match.scorecard.superOvers[1].getBowlerForOver(1), inning.getBowlerForOver(1));
            inning.newOver();
            inning.closedByRain = true;
            Assert.Equal(MatchState.SUPER_OVER_BREAK, match.getMatchState());
            Assert.Same(inning, match.scorecard.currentInning);
            match.advanceToSuperOverChase();
            Assert.Equal(1, ((SecondInning)match.currentInning).getTarget());
            match.currentInning.newOver();
            match.currentInning.closedByRain = true;
        }
        Assert.Equal(MatchState.END_MATCH, match.getMatchState());
        match.endMatch();
        Assert.True(match.scorecard.getMargin().tie);
    }

    [Fact]
    public void A_match_ends_once_and_one_that_could_not_be_filed_never_begins()
    {
        var match = MatchStage.Played(home, away);
        float ended = match.scorecard.matchEndTime;
        match.endMatch();
        Assert.Equal(ended, match.scorecard.matchEndTime);
        Assert.Throws<ArgumentException>(() => new MatchController(MatchStage.Fixture(home, away, new MatchType("beach")), home));
    }

    [Fact]
    public void Figures_lead_with_what_mattered()
    {
        Assert.Equal("3/20 · 29 off 18", MatchEndSummary.Figures(true, 29, 18, false, true, 3, 20));
        Assert.Equal("30* off 18 · 3/20", MatchEndSummary.Figures(true, 30, 18, true, true, 3, 20));
        Assert.Equal(["0th", "1st", "12th", "21st", "102nd", "113th"], new[] { 0, 1, 12, 21, 102, 113 }.Select(MatchEndSummary.Ordinal));
        Assert.Equal("11th win in a row · now 1st", MatchEndSummary.TableLine(true, false, 11, 1, "Division 2"));
        var worm = MatchEndSummary.Worm([6, 0, 10], [0, 1], 4, 17);
        Assert.Equal([(0, 0), (6, 0), (6, 1), (17, 0)], worm.Select(point => (point.runs, point.wickets)));
        Assert.Equal(2.667f, worm[^1].over, 3);
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(300, 100)]
    [InlineData(500, 200)]
    [InlineData(18000, 6300)]
    public void A_hit_on_the_board_pays(int rate, int pay) => Assert.Equal(pay, BoardTarget.Pay(rate));
}
