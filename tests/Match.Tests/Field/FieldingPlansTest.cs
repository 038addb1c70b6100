using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Career.CommentaryShot;
using Name = Kestova.Screens.BoundaryLooks.Name;

namespace Kestova.Screens.Tests;

/// <summary>Who goes for the ball, when he has it, and what happens at edges, in the deep and at the rope.</summary>
public sealed class FieldingPlansTest
{
    private static readonly FieldingPosition[] Neutral = FieldSetup.NEUTRAL_PACE_FIELD_RESTRICTION.positions;

    private static Shot Hit(Kind kind, Vector2 to, int fielder = -1, bool lofted = false, float land = 0, bool dropped = false, Edge edge = Edge.NONE) =>
        new(kind, to, fielder, lofted, land, dropped, false, edge);

    private static bool Plan(Shot shot, int runs, WicketReason? wicket, List<Vector2> places, out FieldChase.Plan plan, bool twoMen = true, bool extra = false) =>
        FieldChase.TryPlan(shot, runs, extra, wicket, false, places, KEEPER, out plan, twoMen);

    public static IEnumerable<TheoryDataRow<string, int>> RunLines() =>
        CommentaryLines.Ones.Select(line => new TheoryDataRow<string, int>(line.Text, 1))
            .Concat(CommentaryLines.Twos.Select(line => new TheoryDataRow<string, int>(line.Text, 2)))
            .Concat(CommentaryLines.Threes.Select(line => new TheoryDataRow<string, int>(line.Text, 3)));

    [Theory]
    [MemberData(nameof(RunLines))]
    public void The_throw_comes_in_after_the_batters_are_home(string line, int runs)
    {
        foreach (var setup in FieldSetup.getPresetFields())
        {
            var places = FieldChase.Positions(setup.positions);
            Assert.True(Plan(read(line, setup.positions, 0), runs, null, places, out var plan));
            Assert.Equal(FieldChase.Kind.RUNS, plan.kind);
            Assert.InRange(plan.runEach, FieldChase.RUN_FASTEST, FieldChase.RUN_SLOWEST);
            // Only where a run can't be any faster may the throw win.
            if (plan.runEach > FieldChase.RUN_FASTEST) Assert.True(plan.arriveAt >= plan.home + FieldChase.MARGIN - 1e-9, setup.name);
            Assert.True(plan.gatherAt >= plan.roll && plan.gatherAt >= plan.reachAt);
            Assert.InRange(plan.reach.Length(), 0, (float)FieldChase.INSIDE + .01f);
        }
    }

    [Fact]
    public void Balls_that_nobody_chases_get_no_plan()
    {
        var places = FieldChase.Positions(Neutral);
        var deep = Hit(Kind.FIELDER, places[7], 7, true, 1);
        Assert.False(FieldChase.TryPlan(deep, 1, false, null, true, places, KEEPER, out _, true));
        Assert.False(Plan(deep, 0, WicketReason.BOWLED, places, out _));
        Assert.False(Plan(deep with { fielder = 12 }, 0, WicketReason.CAUGHT, places, out _));
        Assert.False(FieldChase.TryPlan(deep, 0, false, WicketReason.CAUGHT, false, null, KEEPER, out _, true));
        Assert.False(Plan(Hit(Kind.FIELDER, STRIKER + new Vector2(0, -60), 0), 0, WicketReason.CAUGHT, places, out _));
        Assert.True(Plan(Hit(Kind.FIELDER, STRIKER + new Vector2(0, -60.1f), 0), 0, WicketReason.CAUGHT, places, out _));
        Assert.False(Plan(Hit(Kind.SIX, new(0, -190)), 0, null, places, out _));
    }

    [Fact]
    public void Two_outfielders_go_for_a_high_ball_and_one_inside_the_ring_goes_alone()
    {
        List<Vector2> places = [new(0, -147), new(60, -130), new(20, -62), new(-60, 0)];
        Assert.True(Plan(Hit(Kind.FIELDER, places[0], 0, true, 1), 0, WicketReason.CAUGHT, places, out var plan));
        Assert.True(plan is { twoMen: true, other: 1, threeMen: true, third: 2, roll: FieldChase.SKIER });
        Assert.Equal((places[0] + places[1]) / 2 * .82f, plan.stop);
        Assert.True(Plan(Hit(Kind.FIELDER, places[0], 0, true, 1), 0, WicketReason.CAUGHT, places, out plan, twoMen: false));
        Assert.False(plan.twoMen);
        Assert.True(Plan(Hit(Kind.FIELDER, places[2], 2, true, 1), 0, WicketReason.CAUGHT, places, out plan));
        Assert.False(plan.twoMen);

        places[1] = new(100, -110);
        Assert.True(Plan(Hit(Kind.FIELDER, places[0], 0, true, 1), 0, WicketReason.CAUGHT, places, out plan));
        Assert.False(plan.twoMen);
    }

    [Fact]
    public void The_looks_of_a_high_ball_come_in_turn_and_skip_the_third_man_who_is_not_there()
    {
        var pair = new FieldChase.Plan { twoMen = true };
        List<FieldChase.Skier> seen = [];
        for (int i = 0, turn = 0; i < 6; i++) seen.Add(FieldChase.SkierFor(turn, pair, out turn));
        Assert.Equal([FieldChase.Skier.PULLS_UP, FieldChase.Skier.YOURS, FieldChase.Skier.BACK_UP, FieldChase.Skier.KEEPER, FieldChase.Skier.LATE, FieldChase.Skier.PULLS_UP], seen);
        Assert.Equal(FieldChase.Skier.LATE, FieldChase.SkierFor(-1, pair, out int next));
        Assert.Equal(0, next);
        Assert.Equal(FieldChase.Skier.THREE, FieldChase.SkierFor(4, pair with { threeMen = true }, out _));
    }

    [Fact]
    public void Every_man_under_a_high_ball_moves_without_a_jump_and_never_farther_than_he_may()
    {
        List<Vector2> places = [new(0, -147), new(60, -130), new(20, -62)];
        Plan(Hit(Kind.FIELDER, places[0], 0, true, 1), 0, WicketReason.CAUGHT, places, out var plan);
        foreach (var look in FieldChase.SKIERS)
        {
            var skied = FieldChase.Skied(plan, look);
            foreach (Func<FieldChase.Plan, double, Vector2> man in new[] { FieldChase.CatcherAt, FieldChase.OtherAt, FieldChase.ThirdAt })
                for (double t = 0; t < 2.8; t += .01)
                {
                    Vector2 at = man(skied, t), next = man(skied, t + .01);
                    Assert.True(Vector2.Distance(at, next) < 2.2f, $"{look} at {t:0.00}: {at} to {next}");
                    Assert.InRange(next.Length(), 0, 147.01f);
                }
            Assert.True(Vector2.Distance(FieldChase.CatcherAt(skied, skied.roll), plan.stop) < .01f);
        }
    }

    [Fact]
    public void A_catch_in_the_deep_that_goes_down_pops_out_to_the_freer_side()
    {
        var line = CommentaryLines.DeepDrops["Pulled to deep mid wicket. One run."];
        var field = FieldSetup.ATTACKING_SPIN_FIELD_RESTRICTION.positions;
        var places = FieldChase.Positions(field);
        var shot = read(line, field, 0);
        Assert.True(DeepDrop.TryPlan(shot, 1, places, KEEPER, out var plan));
        Assert.InRange(Vector2.Distance(plan.land, plan.lies), 11, 12.01f);
        Assert.True(plan.reachAt <= plan.roll && plan.downAt > plan.roll && plan.gatherAt > plan.downAt && plan.arriveAt > plan.homeAt);
        Assert.False(DeepDrop.TryPlan(shot, 0, places, KEEPER, out _));
        Assert.False(DeepDrop.TryPlan(shot with { dropped = false }, 1, places, KEEPER, out _));
    }

    [Fact]
    public void Slip_and_keeper_dive_leap_or_run_by_the_edge()
    {
        var places = FieldChase.Positions(Neutral);
        bool Edged(Edge edge, Vector2 to, out EdgeLooks.Plan plan, int chaser = -1) =>
            EdgeLooks.TryPlan(Hit(Kind.FOUR, to, edge: edge), STRIKER, places, KEEPER, .3f, chaser, out plan);

        var past = Vector2.Normalize(new Vector2(-.413f, .911f)) * 155;
        Assert.True(Edged(Edge.PAST, past, out var plan));
        Assert.True(plan.slip is { moves: true, fielder: 0 } && !plan.keeper.moves);
        Assert.False(Edged(Edge.PAST, past, out _, chaser: 0));
        // A ball through his hands is no dive past it.
        Assert.False(Edged(Edge.PAST, STRIKER + (places[0] - STRIKER) * 4, out _));
        Assert.True(Edged(Edge.BEATS, past, out plan));
        Assert.True(plan.keeper.moves && plan.slip.startAt >= plan.keeper.startAt + EdgeLooks.LATE - 1e-6f);
        Assert.True(Edged(Edge.OVER, past, out plan));
        Assert.Equal(1 + EdgeLooks.LEAP_UP, EdgeLooks.Size(plan.slip, plan.slip.leapAt + EdgeLooks.LEAP / 2), .001);
        Assert.Equal(places[0], EdgeLooks.At(plan.slip, plan.doneAt));
        Assert.False(Edged(Edge.THICK, past, out _));
        places[0] = places[1] = new(-60, 20);
        Assert.False(Edged(Edge.BEATS, past, out _));
    }

    [Fact]
    public void A_lofted_ball_rises_comes_down_and_runs_on()
    {
        var four = Hit(Kind.FOUR, STRIKER + new Vector2(0, -150), lofted: true, land: .8f);
        Assert.Equal(150 * .8f * .28f, BallFlight.Peak(four, STRIKER), .001);
        Assert.Equal(BallFlight.Peak(four, STRIKER), BallFlight.at(four, STRIKER, .4f).height, .001);
        Assert.True(BallFlight.at(four, STRIKER, .8f) is { landed: true, height: < .001f });
        Assert.Equal(14, BallFlight.Arc(four, STRIKER, 12).Count);
        Assert.Equal(13, BallFlight.Arc(four with { land = 1 }, STRIKER, 12).Count);
        Assert.Equal(5, BallFlight.Peak(four with { land = 0 }, STRIKER));
        Assert.Equal(50, BallFlight.Peak(four with { land = 1, to = STRIKER + new Vector2(250, 0) }, STRIKER));
        Assert.Equal(0, BallFlight.at(four with { lofted = false }, STRIKER, .4f).height);
    }

    [Theory]
    [InlineData(8, 6, 1)]
    [InlineData(6, 4, 1)]
    [InlineData(4, 3, 0)]
    [InlineData(2, 1, 0)]
    public void A_long_run_up_starts_early(int tenths, int seam, int spin)
    {
        Assert.Equal(seam, BowlerLooks.SEAM.earlyTenths(tenths));
        Assert.Equal(spin, BowlerLooks.SPIN.earlyTenths(tenths));
    }

    [Fact]
    public void Boundaries_never_look_the_same_twice_while_there_is_a_choice()
    {
        var shown = new Rect(-200, -200, 400, 400);
        var six = BoundaryLooks.Options(Hit(Kind.SIX, new(0, -192), lofted: true, land: 1), new(0, -180), null, shown);
        Assert.Equal([Name.CAUGHT, Name.GONE, Name.SCRAMBLE, Name.CLEARS], six.Select(look => look.name));
        var picks = Enumerable.Range(0, 6).Select(number => BoundaryLooks.Pick(six, number, null)!.name).ToArray();
        Assert.Equal([Name.CAUGHT, Name.GONE, Name.GONE, Name.GONE, Name.SCRAMBLE, Name.CLEARS], picks);
        foreach (var last in picks)
            for (int number = -7; number < 7; number++) Assert.NotEqual(last, BoundaryLooks.Pick(six, number, last)!.name);

        // Without a ground around it the page shows nothing beyond the rope.
        var bare = BoundaryLooks.Options(Hit(Kind.SIX, new(0, -192), lofted: true, land: 1), new(0, -192), null, default);
        Assert.Equal([Name.CAUGHT, Name.GONE], bare.Select(look => look.name));
        Assert.Equal(new(0, -155), bare[1].exit);
        Assert.Equal(new(0, -200), bare[1].far);

        List<Vector2> men = [new(10, -60), new(-6, -60), new(2, -7)];
        var air = BoundaryLooks.Options(Hit(Kind.FOUR, new(2, -155), lofted: true, land: .8f), new(2, -155), men, shown);
        Assert.Equal([Name.LANDS, Name.OVER], air.Select(look => look.name));
        Assert.Equal(0, air[1].fielder);
        Assert.Equal(Name.OVER, BoundaryLooks.Pick(air, 0, Name.LANDS)!.name);
        // He turns as the ball passes him, not some time later.
        var (_, start, seconds) = FoursAndSixes.overRun(air[1], new(2, -155), .3f, .6f);
        Assert.InRange(start, 0, .3f);
        Assert.InRange(seconds, 0, BoundaryLooks.OVER_RUN * .6f);
        Assert.Equal(Name.LANDS, BoundaryLooks.Pick(air, 0, Name.OVER)!.name);
        Assert.Equal(Name.LANDS, BoundaryLooks.Pick([air[0]], 3, Name.LANDS)!.name);
    }

    [Fact]
    public void A_catch_goes_over_the_rope_and_back_only_where_all_of_it_is_seen()
    {
        var shown = new Rect(-180, -180, 360, 360);
        List<Vector2> men = [new(-100, -100), new(-20, -145), new(60, 20)];
        var shot = Hit(Kind.FIELDER, men[0], 0, true, 1);
        Assert.True(RelayCatch.TryPick(shot, men, 0, out var plan, shown, default, .2));
        Assert.True(plan is { look: RelayCatch.Look.MATE, mate: 1, catcher: 1 });
        Assert.False(RelayCatch.TryPick(shot, men, 0, out _, shown, default, .25));
        Assert.False(RelayCatch.TryPick(shot, men, 1, out _, shown, default, 0));
        Assert.False(RelayCatch.TryPick(shot, men, 0, out _, new Rect(-120, -120, 240, 240), default, 0));
        Assert.True(RelayCatch.At(plan, (plan.flickAt + plan.downAt) / 2) is { inAir: true, up: > .999f });
        for (double t = 0; t < plan.end; t += .01)
            Assert.True(Vector2.Distance(RelayCatch.At(plan, t).thrower, RelayCatch.At(plan, t + .01).thrower) < 1.6f);

        men[1] = new(60, -110);
        Assert.True(RelayCatch.TryPick(shot, men, 0, out plan, shown, default, .06));
        Assert.True(plan is { look: RelayCatch.Look.ALONE, mate: -1, catcher: 0 });
        Assert.Equal("Relay catch at long on!", RelayCatch.Words(RelayCatch.Look.MATE, "Caught at long on!"));
        Assert.Equal(RelayCatch.RELAY_AT_ROPE, RelayCatch.Words(RelayCatch.Look.MATE, "Taken!"));
    }

    [Fact]
    public void Only_the_first_close_call_at_its_place_goes_upstairs()
    {
        var field = FieldSetup.DEFENSIVE_SPIN_FIELD_RESTRICTION.positions;
        var places = FieldChase.Positions(field);
        var shot = read("Dabbed towards point. One run.", field, 0);
        Assert.Equal(ThirdUmpire.Answer.NOT_OUT, ThirdUmpire.Refers(shot, new Ball(1), places, KEEPER, 0, 0));
        Assert.Equal(ThirdUmpire.Answer.NONE, ThirdUmpire.Refers(shot, new Ball(1), places, KEEPER, 9, 0));
        Assert.Equal(ThirdUmpire.Answer.NONE, ThirdUmpire.Refers(shot, new Ball(1), places, KEEPER, 8, 1));
        Assert.Equal(ThirdUmpire.Answer.NONE, ThirdUmpire.Refers(shot, new Ball(2), places, KEEPER, 8, 0));
        var runOut = new Ball(0, new Wicket(WicketReason.RUN_OUT, new Batter(null!), null, null));
        var hit = read("Direct hit! That's out!", field, 2);
        Assert.Equal(ThirdUmpire.Answer.OUT, ThirdUmpire.Refers(hit, runOut, places, KEEPER, 3, 0));
        Assert.Equal(ThirdUmpire.Answer.NONE, ThirdUmpire.Refers(hit with { mixUp = true }, runOut, places, KEEPER, 3, 0));
    }
}
