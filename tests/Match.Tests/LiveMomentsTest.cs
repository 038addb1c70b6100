using System.Numerics;
using Kestova.Career;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>When moments come, how long they last, and what they show when.</summary>
public sealed class LiveMomentsTest
{
    [Theory]
    [InlineData(MilestoneMoment.Kind.Fifty, SimulationSpeed.MEDIUM, false, 2.4, 2)]
    [InlineData(MilestoneMoment.Kind.Fifty, SimulationSpeed.MEDIUM, true, 1.56, 0)]
    [InlineData(MilestoneMoment.Kind.Hundred, SimulationSpeed.SLOW, false, 3.51, 3)]
    [InlineData(MilestoneMoment.Kind.HatTrick, SimulationSpeed.VERY_FAST, true, .9, 0)]
    public void A_milestone_holds_the_match_by_its_size_and_speed(MilestoneMoment.Kind kind, SimulationSpeed speed, bool theirs, double seconds, int waves)
    {
        var moment = MilestoneMoment.For(kind, speed, theirs, MilestoneMoment.Move.BatUp, staged: true);
        Assert.Equal((seconds, waves), (Math.Round(moment.T, 3), moment.waves));
        Assert.Equal(kind == MilestoneMoment.Kind.Hundred && !theirs, moment.staged);
    }

    [Fact]
    public void Every_celebration_begins_and_ends_with_the_arms_out_of_sight()
    {
        foreach (var speed in Enum.GetValues<SimulationSpeed>())
            foreach (var kind in Enum.GetValues<MilestoneMoment.Kind>())
                foreach (var move in Enum.GetValues<MilestoneMoment.Move>())
                {
                    var moment = MilestoneMoment.For(kind, speed, false, move, staged: true);
                    foreach (double t in new[] { 0, moment.T })
                        Assert.Equal((330, 330), (moment.k.arm.Sample(t)[0], moment.k.left.Sample(t)[0]));
                    Assert.InRange(moment.k.arm.Sample(moment.k.poster)[0], -160, 100);
                    Assert.Equal(0, moment.row.wash.Sample(moment.T)[0]);
                }
    }

    [Fact]
    public void The_last_move_of_a_fifty_is_not_repeated()
    {
        Assert.Equal(MilestoneMoment.Move.BatFlip, MilestoneMoment.Pick(7, MilestoneMoment.Move.FistPump));
        Assert.Equal(MilestoneMoment.Move.FistPump, MilestoneMoment.Pick(-7, null));
    }

    [Theory]
    [InlineData(50, SimulationSpeed.FAST, new[] { .32 }, .69)]
    [InlineData(50, SimulationSpeed.MEDIUM, new[] { .32, 1.27 }, 1.37)]
    [InlineData(100, SimulationSpeed.SLOW, new[] { .32, 1.27, 2.22 }, 1.37)]
    public void A_stand_knocks_as_often_as_there_is_time(int mark, SimulationSpeed speed, double[] knocks, double poster)
    {
        var plan = StandMoment.For(mark, speed);
        Assert.Equal(knocks, plan.knocks.Select(knock => Math.Round(knock, 3)));
        Assert.Equal(poster, plan.poster, 3);
        Assert.All(plan.knocks, knock => Assert.Equal(0, plan.At(knock).gap, 6));
    }

    [Fact]
    public void Only_a_longer_six_is_the_longest()
    {
        int longest = 0;
        Assert.Equal([false, false, true, false], new[] { 80, 70, 90, 90 }.Select(metres => FieldSixLanding.NoteLongest(null, metres, ref longest)));
    }

    [Fact]
    public void Bolts_keep_inside_their_band()
    {
        for (uint seed = 0; seed < 300; seed++)
        {
            var strike = new RainStorm.Strike(0, 0, seed * 7919);
            var bolt = RainStorm.BoltFor(strike, 337, new Vector2(seed % 2 == 0 ? 32 : 300, 100 + seed % 200), seed % 2 == 0 ? -1 : 1, 92, 318);
            Assert.All(bolt.trunk.Concat(bolt.forks.SelectMany(fork => fork)), p => Assert.True(p is { X: >= 4 and <= 333, Y: >= 92 and <= 318 }));
        }
    }

    [Theory]
    [InlineData(20, 20)]
    [InlineData(30, 24)]
    [InlineData(100, 50)]
    public void Fielders_run_half_way_to_the_hero_but_not_into_him(float away, float stops) =>
        Assert.Equal(stops, WicketMoment.HuddleSpot(new(away, 0), default, new(0, 200), new(0, -200)).X);

    [Fact]
    public void The_man_who_goes_in_early_moves_those_he_passes_down()
    {
        var career = PlayedCareers.Open("first-ball");
        var inning = career.currentUserMatchController!.currentInning;
        inning.newOver();
        inning.wicket(inning.generateRandomWicket(WicketReason.BOWLED));
        (inning.previousBallBowledResult, inning.needsToRunCleanup) = (Inning.WICKET, true);
        var order = inning.battingEleven.batters.ToArray();
        int due = Array.IndexOf(order, inning.getIncomingBatter());
        var pick = order[due + 2];
        Assert.Equal((due + 1, due + 2, due + 4), (WicketAsk.PlaceAfter(inning, pick, pick), WicketAsk.PlaceAfter(inning, pick, order[due]), WicketAsk.PlaceAfter(inning, pick, order[due + 3])));
        WicketAsk.Send(inning, pick, step: 4);
        Assert.Equal([pick, order[due], order[due + 1]], inning.battingEleven.batters[due..(due + 3)]);
        Assert.Equal(order[(due + 3)..], inning.battingEleven.batters[(due + 3)..]);
        Assert.Equal(AggressionLevel.VERY_AGGRESSIVE.value, FreeHit.Own(inning, WicketAsk.Slot(inning)));
    }

    [Fact]
    public void The_log_shows_one_line_and_keeps_the_rest_in_order()
    {
        var log = new CommentaryLog();
        Assert.False(log.After("Nobody bowled.", CommentaryLog.Tone.Green));
        for (int ball = 1; ball <= 7; ball++) Assert.True(log.Ball(ball, $"0.{ball}", $"Ball {ball}.", CommentaryLog.Tone.None));
        Assert.False(log.Ball(7, "0.7", "Ball 7, after a review.", CommentaryLog.Tone.Red));
        Assert.Equal(("Ball 7, after a review.", 5), (log.top.text, log.Older().Count));
        log.After("Fifty up!", CommentaryLog.Tone.Green);
        log.Note("Here comes the rain.", CommentaryLog.Tone.None);
        Assert.Equal("Here comes the rain.", log.top.text);
        Assert.Equal(["Ball 2.", "Ball 3.", "Ball 4.", "Ball 5.", "Ball 6.", "Ball 7, after a review.", "Fifty up!"], log.Older().Select(line => line.text));
    }
}
