/*
 * Runs a real FieldStage in a headless host and checks what its views around the field do. Open
 * comes first in each test: it builds a page with a canvas and the stage, lets it run for .2
 * seconds and leaves it in the fields that the tests share. A test then starts something through
 * Play or stage, moves time on with host.Run or host.Frame where it needs to, and reads the view's
 * state, its geometry or the painted pixels. Dispose closes the host and leaves the career, so
 * that neither reaches the next test.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>What happens around the field: how long it takes, and what a tap finds.</summary>
public sealed class AroundTheFieldTest : IDisposable
{
    /// <summary>
    /// Filled by Open and not by a constructor, because each test picks its own page size and
    /// scale. Dispose uses the host too, so Open has to succeed before a test does anything else.
    /// </summary>
    private HeadlessHost host = null!;
    private FieldStage stage = null!;

    public void Dispose() { host.Dispose(); GameManager.LeaveCareer(); }

    private FieldBallPlay Play => stage.Play;

    /// <summary>
    /// The host takes the scale before the height, unlike this method. It has to exist before the
    /// nodes are made, and the short run lets the stage build the views that Play hands out. What
    /// the dog and the paper plane remember is static and would otherwise come over from an earlier
    /// test.
    /// </summary>
    private void Open(float width, float height, float scale = 1)
    {
        host = new HeadlessHost(width, scale, height) { Draws = false };
        GameStart.Register();
        var page = new Node("page");
        page.Add<Canvas>();
        stage = page.Add<FieldStage>();
        Stage.AddRoot(page);
        host.Run(.2);
        FieldDog.Forget();
        FieldPaperPlane.Forget();
    }

    [Theory]
    [InlineData(337, 600)]
    [InlineData(277, 600)]
    [InlineData(450, 600)]
    [InlineData(900, 600)]
    public void A_tap_finds_what_lies_under_it(float width, float height)
    {
        Open(width, height);
        var taps = Play.tapsView!;
        var dots = new List<FieldTaps.Dot>();
        Play.Dots(dots);
        Assert.True(dots.Count >= 11);
        // One capital at the start and none after it: "Deep point" passes, "Deep Point" and a bare
        // "P" do not.
        Assert.All(dots.Where(dot => dot.role == TapAnswers.Role.Fielder), dot => Assert.Matches("^[A-Z][^A-Z]+$", dot.name));
        foreach (var dot in dots)
        {
            Tap(dot.rect.WorldPoint(default));
            Assert.Equal(TapAnswers.Kind.Dot, taps.lastOn);
            // Somebody else may stand as near; the one named is no farther away.
            Assert.True(Vector2.Distance(taps.nameDot!.WorldPoint(default), dot.rect.WorldPoint(default)) < 1);
        }

        // The dog fades in, so the loop waits until it is opaque, for 100 steps of .1 or 10
        // seconds at most. If it never gets there, the tap below is still made and the asserts
        // decide.
        Assert.True(Play.dogView!.ComeOn(StageClock.GameTime, null));
        for (int i = 0; i < 100 && Play.dogView.pose.alpha < 1; i++) host.Run(.1);
        Tap(Play.dogView.worldAt);
        Assert.Equal((TapAnswers.Kind.Dog, true), (taps.lastOn, taps.lastAnswered));
        Assert.Equal(1, Play.dogView.petted);

        void Tap(Vector2 world)
        {
            var at = taps.Local(world);
            taps.Tap(at, StageClock.GameTime);
        }
    }

    [Fact]
    public void Cameras_flash_where_fans_sit()
    {
        Open(337, 600);
        // Lights and crowd have to be asked for the same level, as the seats differ from ground to
        // ground.
        const int LEVEL = 8;
        var lights = stage.Stadium.Node.FindOrAdd<MatchLights>();
        lights.Show(stage.Stadium, stage.Field.Node, MatchTime.Light.Night, false, LEVEL, false, 1);
        lights.SixFlashes(Bearing.At(60), MatchLights.Cameras.Held, 0);
        var corners = stage.Stadium.Ground!.Named("match_lights_flashes")!.Get<MeshGraphic>()!.Points;
        Assert.Equal(4 * MatchLights.FlashCount, corners.Count);
        for (int i = 0; i < corners.Count; i += 4)
        {
            // Each flash is a quad of four corners in a row. Corners i and i + 2 lie across from
            // each other, so half their sum is the middle: (0, 0) and (4, 4) give (2, 2).
            var at = (corners[i] + corners[i + 2]) / 2;
            Assert.Contains(StadiumArt.CrowdAt(LEVEL), fan => Vector2.Distance(at, new((float)fan.x, (float)fan.y)) < .1f);
        }
    }

    [Fact]
    public void Cards_that_are_up_stay_painted_when_a_club_changes_its_colour()
    {
        Open(337, 600);
        stage.Stadium.Cheer(Bearing.At(60, 200), true);
        host.Run(.8);
        // No frame runs between this and the check: the cards must still have their texture as
        // soon as Dress returns, not only after the next painting.
        stage.Dress(VornColor.TEAM_1, VornColor.TEAM_3, 5);
        Assert.True(stage.Stadium.Cards is { Up: true, Drawn: > 0, Texture: not null });
    }

    [Fact]
    public void A_call_and_its_tail_are_one_shape()
    {
        Open(337, 600, scale: 8);
        Assert.True(Play.callsView!.Say(Play.striker.Node, RunningCalls.Word.YES, StageClock.GameTime));
        host.Run(.3);
        var bubble = Play.callsView.Node.Children[^1];
        // The round end leaves its edge here, where the tail is still wide.
        foreach (float aside in (float[])[-3, 3])
        {
            // A quarter of a unit inside the bubble's left edge is two pixels at scale 8; at scale
            // 1 it would fall within a single pixel. World y grows upwards and pixel rows grow
            // downwards, hence the subtraction from the height of the area.
            var seam = bubble.WorldPoint(new(bubble.Rect.x + .25f, bubble.Rect.Centre.Y + aside));
            Assert.InRange(host.Pixel((int)seam.X, (int)(Stage.AreaSize.Y - seam.Y)).Green, 0, 90);
        }
    }

    [Fact]
    public void Each_landing_lasts_as_long_as_the_match_waits_for_it()
    {
        Open(337, 600);
        var (card, stadium) = (Play.landingView!, stage.Stadium);
        stage.Dress(Color.White, Color.White, 8);
        foreach (var place in Enum.GetValues<SixLandings.Place>())
            foreach (bool birds in place == SixLandings.Place.TREES ? (bool[])[true, false] : [false])
            {
                (card.forcePlace, card.forceAnywhere, card.forceBirds) = (place, true, birds);
                // The ball's way over the page: at t = 0 it is at the middle of the field, at t =
                // 1 it is 200 units out.
                Vector2 Flown(float t) => stadium.OnPage(new Vector2(200, 0) * t);
                var plan = place switch
                {
                    SixLandings.Place.CROWD => card.PlanCatch(stadium, new(200, 0), Flown, stadium.OnPage(default), 3),
                    SixLandings.Place.SIGHTSCREEN => card.PlanScreen(stadium, new(0, 180), Flown, stadium.OnPage(default), 3),
                    _ => card.PlanFor(stadium, new(1, 0), Flown, .9f, stadium.OnPage(default), 3),
                };
                Assert.True(plan != null, $"{place} has no card.");
                // Without a wait before it enters, the seconds counted below are those of the card
                // alone.
                plan.enters = 0;
                card.Play(plan, stadium, SixLandings.LEAD, 0);
                double shown = 0;
                // Adds up frame by frame how long the card is up. The limit of 10 seconds turns a
                // card that never goes away into a failed range instead of an endless loop.
                for (; card.isShowing && shown < 10; shown += host.FrameSeconds) host.Frame();
                Assert.InRange(shown, SixLandings.WholeSeconds(place, birds) - .12, SixLandings.WholeSeconds(place, birds) + .12);
            }
    }

    [Theory]
    [InlineData(150, -150)]
    [InlineData(-150, -150)]
    [InlineData(-150, -55)]
    public void A_name_can_be_read_beside_the_close_up_of_a_six(float x, float y)
    {
        Open(337, 600);
        var (card, stadium) = (Play.landingView!, stage.Stadium);
        stage.Dress(Color.White, Color.White, 8);
        card.forceAnywhere = true;
        card.forcePlace = SixLandings.Place.TREES;
        var line = new Vector2(x, y);
        card.Play(card.PlanFor(stadium, line, t => stadium.OnPage(line * t), .9f, stadium.OnPage(default), 3), stadium, SixLandings.LEAD, 0);
        // The card is already playing when the name is placed, so it is the name that has to find
        // room beside it.
        Play.tapsView!.Show(Play.bowler.Node, TapAnswers.Moment.Bowler, TapAnswers.Role.Bowler, "P. Balasubramaniam", StageClock.GameTime, 0, default);
        host.Run(.3);
        var hidden = card.Edge!.WorldBounds().Intersect(Play.tapsView.nameRect!.WorldBounds());
        // Rectangles that only touch can still intersect in a strip without width or height, so an
        // overlap is harmless when either side is under .01: 40 by 0 passes, 40 by 2 fails.
        Assert.True(hidden.width < .01f || hidden.height < .01f, $"{hidden} of it is covered");
    }

    [Fact]
    public void Dew_twinkles_smoothly_after_weeks()
    {
        Open(337, 600, scale: 4);
        // 21 days are 1,814,400 seconds. A float of that size moves in steps of .125 seconds, so a
        // twinkle reckoned from such a time would stand still for several frames and then jump.
        StageClock.Advance(TimeSpan.FromDays(21).TotalSeconds);
        var dew = DewOnTheGrass.On(stage.Field);
        dew.Show(true, false);
        var seen = new HashSet<string>();
        for (int i = 0; i < 30; i++)
        {
            host.Frame();
            // All sparkles of one frame become one string, so the set counts the frames that
            // differ. Of 30 frames at most 10 may repeat an earlier one.
            seen.Add(string.Join(' ', DewSparkles.Places.Select(place => dew.Sparkles!.Node.WorldPoint(place)).Select(at => host.Pixel((int)at.X, (int)(Stage.AreaSize.Y - at.Y)))));
        }
        Assert.InRange(seen.Count, 20, 30);
    }

    [Fact]
    public void A_ball_on_the_grass_sends_the_gulls_away()
    {
        Open(337, 600);
        var gulls = Play.gullsView!;
        Assert.True(gulls.Arrive(StageClock.GameTime, 5) >= Gulls.FLOCK_MIN);
        host.Run(4);
        Assert.True(gulls.staying);
        // The spot is kept in the field's own coordinates, while Shoo wants a place in the world.
        gulls.Shoo(Play.field.Node.WorldPoint(gulls.spot), StageClock.GameTime);
        host.Run(3);
        Assert.False(gulls.any);
    }
}
