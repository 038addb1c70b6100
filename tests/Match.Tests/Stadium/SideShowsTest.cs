/*
 * Tests the ball box, the speed gun and the row for a big over, starting from a saved match in
 * which the user's team bats. The rules of the box are asked directly, by stepping through a
 * visit's time and checking each pose, and so are the gun's readings. The big over needs the
 * batting page open and running, since it covers the bowler's row there and has to restore it.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Ball box, speed gun and big over: what a match rarely brings.</summary>
public sealed class SideShowsTest() : PageTest("mid-match-batting")
{
    [Fact]
    public void The_spare_balls_come_once_an_innings_and_twice_a_season()
    {
        var box = new FieldBallBox();
        var inning = career.currentUserMatchController.currentInning;
        // A static switch, so the finally below must turn it off again for the tests that follow.
        FieldBallBox.everySix = true;
        try
        {
            foreach (var (place, due) in ((SixLandings.Place, bool)[])[(SixLandings.Place.CARS, false), (SixLandings.Place.CROWD, false), (SixLandings.Place.ROOF, true),
                (SixLandings.Place.TREES, true)])
            {
                box.landedAt = place;
                Assert.Equal(due, box.AfterBall(inning, inningsOver: false));
            }
            // No new landing was set since the trees, which were due. AfterBall uses a landing up,
            // so the next ball must not bring the box again.
            Assert.False(box.AfterBall(inning, inningsOver: false));
        }
        finally { FieldBallBox.everySix = false; }
        // A visit in this innings or two in the season rule the box out; none in the innings and
        // one in the season still allow it.
        Assert.Equal((false, false, true), (BallBox.DueAfter(SixLandings.Place.ROOF, 1, 0, 0), BallBox.DueAfter(SixLandings.Place.ROOF, 0, 2, 0), BallBox.DueAfter(SixLandings.Place.ROOF, 0, 1, .06)));
    }

    [Fact]
    public void The_twelfth_man_finds_room_takes_one_ball_and_leaves()
    {
        var mark = new Vector2(0, -100);
        var free = BallBox.VisitTo(mark, []);
        Assert.Equal(BallBox.STAND, Vector2.Distance(free.stand, mark), .01);
        // Somebody now stands on the very place that was chosen before, so the visit has to end
        // elsewhere, at least ROOM away from him.
        var crowded = BallBox.VisitTo(mark, [free.stand]);
        Assert.True(Vector2.Distance(crowded.stand, free.stand) >= BallBox.ROOM);
        int most = 0;
        for (double t = 0; t < free.seconds + 1; t += .02)
            if (BallBox.PoseAt(free, t, out var pose)) { most |= pose.empty; Assert.InRange(pose.shows, 0, 1); }
            else Assert.True(t < BallBox.BEAT + .021 || t > free.seconds - .021);
        BallBox.PoseAt(free, free.shutTo, out var closed);
        // Both slots were empty at some time, but when the lid shuts only the taken ball is
        // missing: the one that was tried has been put back.
        Assert.Equal((1 << BallBox.TRIED | 1 << BallBox.TAKEN, 1 << BallBox.TAKEN, 0.0), (most, closed.empty, closed.lid));
        Assert.True(free.offGrass < free.seconds);
    }

    [Fact]
    public void The_twelfth_man_walks_round_the_fielders_and_swings_his_box()
    {
        foreach (var setup in FieldSetup.getPresetFields())
            foreach (var mark in (Vector2[])[BowlerLooks.SEAM.mark, BowlerLooks.SPIN.mark])
            {
                var everyone = FieldChase.Positions(setup.positions);
                var visit = BallBox.VisitTo(mark, everyone);
                Vector2? box = null;
                // Starts after the first beat, because the loop ends at the first time without a
                // pose and would otherwise check nothing.
                for (double t = BallBox.BEAT; BallBox.PoseAt(visit, t, out var pose); t += 1 / 60.0)
                {
                    Assert.All(everyone, man => Assert.True(Vector2.Distance(man, pose.at) > FieldBallPlay.DOT, $"{setup.name}, {t:0.00} s: he walks through the man at {man}"));
                    Assert.True(box == null || Vector2.Distance(box.Value, pose.boxAt) < 8, $"{setup.name}, {t:0.00} s: the box jumps from {box} to {pose.boxAt}");
                    box = pose.boxAt;
                }
            }
    }

    [Fact]
    public void A_reading_never_changes_and_fits_its_bowler()
    {
        // A fixed number, unlike string.GetHashCode, which differs from one run of .NET to the
        // next.
        Assert.Equal(0x1CC93DBCu, SpeedGun.Fnv("abc"));
        var match = career.currentUserMatchController;
        var inning = match.currentInning;
        var bowler = inning.getLastBallBowler()!.player;
        var reading = SpeedGun.LastBall(match.scorecard, inning, bowler)!.Value;
        var band = SpeedGun.Band(bowler.bowlerType)!;
        Assert.InRange(reading.kmh, band.from * .8, band.to + 12);
        Assert.Equal(reading, SpeedGun.LastBall(match.scorecard, inning, bowler));
        // The batsman on strike did not bowl the last ball, so there is no reading for him.
        Assert.Null(SpeedGun.LastBall(match.scorecard, inning, inning.battingState.onStrike.batsman));
        Assert.Equal(.6f, SpeedGun.Chance(SpeedGun.SLOWER_DEATH, [0, 3.5f], SpeedGun.Sort.CAUGHT));
        Assert.Equal("138 km/h", SpeedGun.Words(138));
    }

    [Theory]
    [InlineData(337)]
    [InlineData(277)]
    public void A_big_over_falls_on_the_bowlers_row_and_gives_it_back(float width)
    {
        Resize(width);
        Open(Scene.BATTING_VIEW);
        Until(() => GamePlayScene.live != null);
        host.Run(8);
        var page = Pages.Root!.Find<FieldFirstPage>()!;
        var (row, bowler) = (BigOverRow.On(page), page.Parts(2)!.card.player!);
        // Seven balls, because the wide does not count towards the six. With its one run they make
        // 6 + 4 + 0 + 1 + 6 + 1 + 4 = 22.
        var over = new Over(3) { balls = { new(6), new(4), new(0), new(ExtrasRuns.WIDE), new(6), new(1), new(4) } };
        int covered = 0, ended = 0;
        var fill = page.Parts(2)!.fill!.Color;

        Assert.True(row.Play(over, bowler, SimulationSpeed.MEDIUM, still: true, () => covered++, () => ended++));
        Picture($"big-over-{width}");
        Assert.Equal((7, "22"), (row.Balls, row.Number.Text));
        // A still row is ended by hand here. The row must call back once and give the fill its old
        // colour.
        row.End();
        Assert.Equal((1, fill), (ended, page.Parts(2)!.fill!.Color));

        Assert.True(row.Play(over, bowler, SimulationSpeed.MEDIUM, still: false, () => covered++, () => ended++));
        host.Run(row.Playing!.T + .1);
        // The counter runs on from the first showing, so 2 means that this one, too, ended exactly
        // once, this time by itself.
        Assert.Equal((false, 2, fill), (row.isPlaying, ended, page.Parts(2)!.fill!.Color));
        Assert.True(covered >= 1);
        // The row belongs to the bowler, and this player is from the side that bats, so the row
        // refuses him.
        Assert.False(row.Play(over, career.playerTeam.players[0], SimulationSpeed.MEDIUM, false, null, null));
    }
}
