namespace Kestova.Career.Tests;

/// <summary>What the computer's captain decides in situations that can be worked out by hand.</summary>
public class CaptainTests
{
    private readonly Team home, away;

    public CaptainTests()
    {
        Engine.Chance.Seed(5);
        MatchStage.OpenCareer();
        (home, away) = (MatchStage.Club("Home", 60), MatchStage.Club("Away", 60, 1));
    }

    /// <summary>A chase with so many overs of dot balls behind it.</summary>
    private SecondInning Chase(int need, int down = 0, int oversGone = 0, bool superOver = false)
    {
        var match = MatchStage.Begun(home, away);
        match.scorecard.firstInning.closedByRain = true;
        match.advanceToSecondInnings();
        if (superOver)
        {
            match.currentInning.closedByRain = true;
            match.startSuperOverWithSuggestions();
            match.currentInning.closedByRain = true;
            match.advanceToSuperOverChase();
        }
        var chase = (SecondInning)match.currentInning;
        chase.setRunsToWin(need);
        chase.wickets = down;
        for (int over = 0; over < oversGone; over++)
        {
            chase.newOver();
            for (int ball = 0; ball < 6; ball++) chase.currentOver!.scoreRuns(0);
        }
        return chase;
    }

    [Theory]
    [InlineData(110, 0, 0, FieldType.ATTACKING)]
    [InlineData(200, 3, 0, FieldType.DEFENSIVE)]
    [InlineData(200, 7, 0, FieldType.ATTACKING)]
    [InlineData(160, 4, 0, FieldType.ATTACKING)]
    [InlineData(160, 3, 0, FieldType.NEUTRAL)]
    [InlineData(15, 3, 18, FieldType.DEFENSIVE)]
    public void A_field_to_defend_a_target(int need, int down, int oversGone, FieldType field) =>
        Assert.Equal(field, BowlingFieldDecision.compute(Chase(need, down, oversGone)));

    [Theory]
    [InlineData(9, 0, 7, FieldType.DEFENSIVE)]
    [InlineData(10, 0, 8, FieldType.DEFENSIVE)]
    [InlineData(6, 1, 4, FieldType.DEFENSIVE)]
    [InlineData(6, 0, 7, FieldType.DEFENSIVE)]
    [InlineData(3, 0, 4, FieldType.ATTACKING)]
    public void A_super_over_chase(int need, int down, int aggression, FieldType field)
    {
        var chase = Chase(need, down, superOver: true);
        Assert.Equal(aggression, AIBattingIntent.compute(chase, null!).teamIntent.value);
        Assert.Equal(field, BowlingFieldDecision.compute(chase));
    }

    [Fact]
    public void Batters_open_aggressively_and_a_hopeless_rate_leaves_no_choice()
    {
        var match = MatchStage.Begun(home, away);
        var start = AIBattingIntent.compute(match.currentInning, match.scorecard);
        Assert.Equal((AIBattingIntentReason.POWERPLAY_RESOURCES, 7, 7), (start.reason, start.bat1Intent.value, start.bat2Intent.value));

        var lost = AIBattingIntent.compute(Chase(260, 6, 2), match.scorecard);
        Assert.Equal((AIBattingIntentReason.EXTREME_CHASE_PRESSURE, 8), (lost.reason, lost.teamIntent.value));

        // An easy chase is played safely, but nobody blocks at the death.
        Assert.Equal(2, AIBattingIntent.compute(Chase(90), match.scorecard).teamIntent.value);
        Assert.Equal(4, AIBattingIntent.compute(Chase(6, 0, 17), match.scorecard).teamIntent.value);
    }

    [Theory]
    // Runs of each ball; -1 is a wicket.
    [InlineData(new[] { 1, 1, 1, 1, 1, 1, 1, 1, 1, 1, 2, -1 }, 2.15f)]
    [InlineData(new[] { 4, 4, 4, 4, 4, 0 }, -2.7f)]
    [InlineData(new[] { 6, 6, 6 }, 0f)]
    public void Figures_speak_for_or_against_a_bowler(int[] balls, float score)
    {
        var bowler = new Bowler(away.players[10]);
        var batter = new Batter(home.players[0]);
        foreach (var six in balls.Chunk(6))
        {
            var over = new Over(1);
            bowler.addOver(over);
            foreach (int runs in six)
                if (runs < 0) over.wicket(new Wicket(WicketReason.BOWLED, batter, bowler, null));
                else over.scoreRuns(runs);
        }
        Assert.Equal(score, AIBowlingDecision.getCurrentFiguresScore(bowler), 3);
    }

    [Theory]
    // Overs of the innings, the over to bowl, overs he has behind him, the most he may bowl.
    [InlineData(20, 16, 1, 4, false)]
    [InlineData(20, 16, 2, 4, true)]
    [InlineData(20, 17, 2, 4, false)]
    [InlineData(10, 3, 0, 2, true)]
    [InlineData(14, 11, 0, 3, true)]
    [InlineData(14, 10, 0, 3, false)]
    public void Two_overs_of_a_death_bowler_are_kept(int overs, int over, int bowled, int most, bool spends)
    {
        var inning = MatchStage.Begun(home, away).currentInning;
        inning.rainOvers = overs;
        var bowler = inning.bowlingEleven[10];
        for (int i = 0; i < bowled; i++) bowler.addOver(new Over(i));
        Assert.Equal(spends, AIBowlingDecision.wouldSpendReservedDeathOver(inning, bowler, over, most, 2));
    }

    [Fact]
    public void A_sixth_bowler_is_used_only_when_he_is_nearly_as_good_as_the_fifth()
    {
        var ratings = new[] { 80, 78, 75, 72, 70, 66, 64 };
        for (int i = 0; i < ratings.Length; i++)
            (away.players[i + 4].currentSkill.economy, away.players[i + 4].currentSkill.incisiveness) = (ratings[i], ratings[i]);
        var inning = MatchStage.Begun(home, away).currentInning;
        Assert.Equal(ratings.Take(6), AIBowlingDecision.getBowlingOptions(inning, false).Select(bowler => bowler.player.getBowlingOVR()));
        Assert.Equal(7, AIBowlingDecision.getBowlingOptions(inning, true).Count);
    }
}
