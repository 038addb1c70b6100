using System.Numerics;
using System.Runtime.CompilerServices;
using Kestova.Career;

namespace Kestova.Screens.Tests;

/// <summary>What the visitors of the field may do, without a page to show them on.</summary>
public sealed class SideShowRulesTest
{
    private static readonly RainStop FIRST_INNINGS = new() { innings = 1, balls = 60, oversAfter = 15 }, BREAK = new() { innings = 1, balls = 90, oversAfter = 15 };

    [Fact]
    public void Rain_and_dew_wet_the_outfield()
    {
        Assert.Equal((1.0, .5, 0.0), (BallSpray.Damp(FIRST_INNINGS, 0, 60, false, 20), BallSpray.Damp(FIRST_INNINGS, 0, 72, false, 20), BallSpray.Damp(FIRST_INNINGS, 0, 59, false, 20)));
        Assert.Equal((1.0, 0.0), (BallSpray.Damp(BREAK, 1, 0, false, 20), BallSpray.Damp(BREAK, 1, 24, false, 20)));
        Assert.Equal((0.0, .15625, 1.0, 0.0), (BallSpray.Damp(null, 1, 59, true, 20), BallSpray.Damp(null, 1, 60, true, 20), BallSpray.Damp(null, 1, 78, true, 20),
            BallSpray.Damp(null, 1, 78, false, 20)));
    }

#if DEBUG
    /// <summary>Player builds let nobody hold the time of day.</summary>
    [Fact]
    public void Dew_falls_by_the_clock_even_in_a_shortened_chase()
    {
        var chase = Bare<SecondInning>();
        chase.rainOvers = 12;
        var card = Bare<Scorecard>();
        (card.secondInning, card.matchDayItem) = (chase, Bare<MatchDayCalendarItem>());
        var match = Bare<MatchController>();
        (match.scorecard, match.currentInning) = (card, chase);
        MatchTime.Pinned = MatchTime.Time.Night;
        try { Assert.Equal((0f, .15625f), (BallSpray.Damp(match, 59), BallSpray.Damp(match, 60))); }
        finally { MatchTime.Pinned = null; }
    }
#endif

    [Fact]
    public void A_wet_stretch_throws_up_drops_that_fall_again()
    {
        var spray = new BallSpray.Spray(5);
        spray.Run(default, new(100, 0), .5, .5, .03);
        Assert.Equal(0, spray.count);
        spray.Run(default, new(100, 0), .5, .5, 1);
        Assert.Equal(37, spray.count);
        spray.At(1, []);
        Assert.Equal(0, spray.count);
    }

    [Fact]
    public void A_dog_keeps_clear_of_people_and_pitch()
    {
        for (uint seed = 0; seed < 20; seed++)
        {
            var route = DogStopsPlay.RouteFor(Gulls.AROUND, new(seed))!;
            for (double t = 0; DogStopsPlay.DogAt(route, t, out var pose); t += .02)
            {
                Assert.True(Gulls.ToSegment(pose.at, new(0, -26), new(0, 26)) > DogStopsPlay.PITCH - 1);
                Assert.All(Gulls.AROUND, person => Assert.True(Vector2.Distance(person, pose.at) > DogStopsPlay.CLEAR - .01));
            }
            Assert.Equal(route.seconds - DogStopsPlay.PET_COSTS, DogStopsPlay.VisitClock(route.seconds, [1]), 9);
        }
    }

    [Fact]
    public void A_beach_ball_stays_on_the_page_and_goes_on_from_a_tap()
    {
        List<BeachBall.Point> fans = [.. Enumerable.Range(0, 120).Select(i => new BeachBall.Point(190 * Math.Cos(i * Math.PI / 60), 190 * Math.Sin(i * Math.PI / 60)))];
        var page = new BeachBall.Box(-150, 150, 260, -260);
        for (uint seed = 0; seed < 20; seed++)
        {
            var route = BeachBall.RouteFor(fans, page, new(seed))!;
            Assert.InRange(route.pats.Count, BeachBall.LEAST, BeachBall.PATS_MAX);
            Stays(route);
            double tapped = route.pats[1].at + 200;
            Assert.True(BeachBall.BallAt(route, tapped, out var before));
            var on = BeachBall.PatOn(route, tapped, fans, page, new(seed))!;
            Assert.True(BeachBall.BallAt(on, 0, out var after));
            Assert.Equal((before.at, before.h, before.angle), (after.at, after.h, after.angle));
            Stays(on);
        }
        Assert.Null(BeachBall.RouteFor(fans[..4], page, new(1)));

        void Stays(BeachBall.Route route)
        {
            for (double t = 0; BeachBall.BallAt(route, t, out var place); t += 20)
                Assert.True(BeachBall.InWindow(new(place.at.x, place.at.y + place.h), page, 0));
        }
    }

    [Fact]
    public void Flags_celebrate_until_they_are_lowered_and_rest()
    {
        var clock = new CrowdLife.Clock(10, [0, 1, 2], [.. Enumerable.Range(0, 10)], new Gulls.Dice(3).Next);
        Assert.Equal(4, clock.Celebrate(0, six: true, held: true));
        Assert.Equal(4, clock.Step(60, 0).Count(flag => flag is { extra: true, raised: 1 }));
        clock.Lower(60);
        Assert.Empty(clock.Step(60.5, 0));
        Assert.Equal(3, clock.Celebrate(70, six: false, held: false));
    }

    private static T Bare<T>() => (T)RuntimeHelpers.GetUninitializedObject(typeof(T));
}
