namespace Kestova.Career.Tests;

public class BallOddsTests
{
    [Theory]
    // Equal skills: a set batter, a new one; then a much better batter; then a far better bowler at the cap.
    [InlineData(0, 0.75f, 0.03125f)]
    [InlineData(0, 1.3f, 0.0541667f)]
    [InlineData(-3, 0.75f, 0.0195313f)]
    [InlineData(7, 0.75f, 0.2f)]
    public void Wicket_odds(float edge, float multiplier, float odds) =>
        Assert.Equal(odds, BallResultComputer.computeWicketProbability(edge, multiplier), 5);

    [Theory]
    [InlineData(0, 4, 0.1333333f)]
    [InlineData(-3, 4, 0.3f)]
    [InlineData(-3, 8, 0.4f)]
    [InlineData(0, 1, 0.0333333f)]
    public void Boundary_odds(float edge, int aggression, float odds) =>
        Assert.Equal(odds, BallResultComputer.computeBoundaryProbability(edge, AggressionLevel.getAggressionLevel(aggression), 1), 5);

    [Fact]
    public void Fields_lean_as_their_men_stand()
    {
        (string name, FieldType inPowerPlay, FieldType after)[] expected =
        [
            ("Attacking 1", FieldType.ATTACKING, FieldType.VERY_ATTACKING), ("Attacking 2", FieldType.ATTACKING, FieldType.VERY_ATTACKING),
            ("Attacking 3", FieldType.NEUTRAL, FieldType.ATTACKING), ("Attacking 4", FieldType.NEUTRAL, FieldType.ATTACKING),
            ("Neutral 1", FieldType.NEUTRAL, FieldType.ATTACKING), ("Neutral 2", FieldType.NEUTRAL, FieldType.ATTACKING),
            ("Neutral 3", FieldType.DEFENSIVE, FieldType.DEFENSIVE), ("Neutral 4", FieldType.NEUTRAL, FieldType.DEFENSIVE),
            ("Defensive 1", FieldType.DEFENSIVE, FieldType.ATTACKING), ("Defensive 2", FieldType.DEFENSIVE, FieldType.ATTACKING),
            ("Defensive 3", FieldType.DEFENSIVE, FieldType.VERY_DEFENSIVE), ("Defensive 4", FieldType.DEFENSIVE, FieldType.VERY_DEFENSIVE),
        ];
        Assert.Equal(expected, FieldSetup.getPresetFields().Select(field => (field.name, field.getFieldType(true), field.getFieldType(false))));
        Assert.Equal(FieldType.VERY_DEFENSIVE, FieldSetup.StepOf(FieldSetup.ForStep(FieldType.VERY_DEFENSIVE, true, BowlingStyle.SPIN), true));
        Assert.Equal("Leg Slip", FieldingPosition.getClosestPosition(0, 47, false).name);
        Assert.Equal("First Slip", FieldingPosition.getClosestPosition(2, 47, true).name);
    }

    [Fact]
    public void A_chase_is_steered_to_where_a_close_finish_is_likeliest()
    {
        var course = CloseFinish.courseTo(1);
        Assert.Equal([1, 0.4f, 0.4f, 0.4f, 0.4f, 0.4f, 0.4f, 0], Enumerable.Range(1, 8).Select(need => course[0, need]));
        Assert.Equal(0.6992f, course[1, 1], 4);
        Assert.Equal(0.8523f, course[1, 2], 4);
        Assert.Equal((13, 9, 0), (CloseFinish.Aim(3, 30, 5), CloseFinish.Aim(2, 16, 5), CloseFinish.Aim(3, 40, 8)));
    }

    [Fact]
    public void The_kinder_of_two_balls_depends_on_who_bats()
    {
        BallDraw dot = BallDraw.Runs(0), four = BallDraw.Runs(4), bowled = new(-1, WicketReason.BOWLED, false, null, false);
        Assert.Equal(four, FirstMatch.Kinder(dot, four, true));
        Assert.Equal(bowled, FirstMatch.Kinder(dot, bowled, false));
        Assert.Equal(dot, FirstMatch.Kinder(dot, bowled, true));
        var saved = bowled with { savedByFreeHit = true };
        Assert.Equal((1, false), (saved.runs, saved.isWicket));
    }
}
