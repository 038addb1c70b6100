using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>What the drills ask for and how they judge it.</summary>
public sealed class DrillTest() : PageTest("mid-season")
{
    private static TrainingSession Ball(string drill) => Array.Find(DrillKind.All, kind => kind.Key == drill)!.Challenge(career.playerTeam.players[0]);

    [Fact]
    public void Three_balls_never_ask_for_the_same_twice_running()
    {
        for (int i = 0; i < 200; i++)
        {
            var gaps = Ball("gap").gaps;
            Assert.True(gaps.Count == 3 && gaps[0] != gaps[1] && gaps[1] != gaps[2]);
            Assert.Equal((3, 3), (Ball("length").spots.Distinct().Count(), Ball("length").lines.Distinct().Count()));
            Assert.Equal((3, 3), (Ball("defend").paces.Distinct().Count(), Ball("release").targets.Distinct().Count()));
        }
    }

    [Theory]
    [InlineData(1, 1, .76f, 2)]
    [InlineData(0, 1, .72f, 1)]
    [InlineData(0, 1, .80f, 0)]
    [InlineData(0, 2, .72f, 0)]
    [InlineData(1, 1, .62f, 1)]
    [InlineData(1, 1, .61f, 0)]
    [InlineData(-1, 1, .72f, 0)]
    public void Gaps_want_the_lane_and_the_moment(int lane, int open, float moment, int grade)
    {
        // Off is at the side of the bat: at the left for a left-hander.
        foreach (var hand in new[] { BatsmanType.TOP_ORDER_LEFT_HAND, BatsmanType.TOP_ORDER_RIGHT_HAND })
        {
            var session = Ball("gap");
            (session.player.batsmanType, session.gaps, session.impact) = (hand, [open], moment);
            float x = 160 + 100 * (lane - 1) * (hand.isLeftHanded() ? 1 : -1);
            Assert.Equal(grade, DrillKind.Of(session).Judge(session, lane < 0 ? null : new Vector2(x, 120)));
            Assert.Equal(lane, session.lane);
        }
    }

    [Fact]
    public void Arrows_that_are_held_leave_the_ball_on_the_pitch()
    {
        var session = Ball("length");
        foreach (var way in new Vector2[] { new(0, -1), new(0, 1), new(1, 0), new(-1, 0) })
        {
            Vector2? aim = null;
            for (int i = 0; i < 60; i++) aim = DrillKind.Of(session).Steer(aim, way);
            DrillKind.Of(session).Judge(session, aim);
            (session.phase, session.elapsed) = (1, .5f);
            Assert.InRange(DrillKind.Of(session).At(new(session)).Ball!.Value.X, -60, 60);
            Assert.InRange(session.landingY, .05f, 1);
        }
    }

    [Fact]
    public void Nobody_swings_at_a_ball_that_is_through()
    {
        foreach (var kind in DrillKind.All.Where(kind => kind.Bats))
        {
            var session = kind.Challenge(career.playerTeam.players[0]);
            session.impact = 1;
            (session.phase, session.deliveries, session.elapsed) = (1, [kind.Judge(session, null)], .2f);
            Assert.Equal(BatterPose.Lifted, kind.At(new(session)).Bat);
        }
    }

    /// <summary>Whatever becomes of a ball: it passes the wicket, or knocks it over.</summary>
    [Fact]
    public void No_ball_runs_through_stumps_that_stand()
    {
        foreach (var kind in DrillKind.All)
            for (int i = 0; i < 60; i++)
            {
                var session = kind.Challenge(career.playerTeam.players[i % 11]);
                // Left alone, or played at any moment and to any place.
                session.impact = i % 4 == 0 ? 1 : i / 60f;
                int outcome = kind.Judge(session, i % 4 == 0 ? null : kind.Pull == null ? new(30 + 5 * i, 120) : new(.04f * i - 1.2f, .3f + .01f * i));
                var balls = new List<DrillPicture>();
                for (; session.elapsed < session.impact * kind.Duration(session); session.elapsed += .01f) balls.Add(kind.At(new(session)));
                (session.phase, session.deliveries) = (1, [outcome]);
                for (session.elapsed = 0; session.elapsed < DrillMoment.FeedbackTime; session.elapsed += .01f) balls.Add(kind.At(new(session)));
                Assert.DoesNotContain(balls, now => now is { Ball: { Depth: > .8f and < .83f } ball, Bowled: null } && MathF.Abs(ball.X) < 10);
            }
    }
}
