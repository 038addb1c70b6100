using System.Numerics;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Who is on the grounds at which moment, where, and what taps do.</summary>
public sealed class GroundsCrewTest
{
    private static readonly StadiumGroundCare.Frame Frame = new(GroundCare.PITCH, new(168, 150), .5f);

    [Theory]
    [InlineData(1, 2.9f, "")]
    [InlineData(3, 5, "Roller")]
    [InlineData(1, 30, "Hose Roller")]
    [InlineData(1, 62, "Hose")]
    [InlineData(1, 68, "")]
    [InlineData(4, 13.9f, "")]
    [InlineData(10, 40, "Rider")]
    [InlineData(4, 72.1f, "")]
    public void Small_grounds_are_kept_by_hand_and_large_ones_by_machine(int level, float t, string expected)
    {
        var who = new GroundCare.Who[2];
        int count = GroundCare.WhoIsOut(level, t, who, new TapBox[2]);
        Assert.Equal(expected, string.Join(' ', who.Take(count)));
    }

    [Fact]
    public void Nobody_jumps_from_one_place_to_another()
    {
        const float STEP = 1 / 60f, FASTEST = 12 * STEP;
        GroundCare.Man hose = default, roller = default;
        GroundCare.Rig rig = default;
        for (float t = 0; t < 80; t += STEP)
        {
            if (GroundCare.Hose(t, out var man)) { if (hose.see > 0) Assert.InRange(Vector2.Distance(man.at, hose.at), 0, FASTEST); }
            if (GroundCare.Roller(t, out var other) && roller.see > 0)
            {
                Assert.InRange(Vector2.Distance(other.at, roller.at), 0, FASTEST);
                Assert.Equal(GroundCare.HANDLE * GroundCare.TALL, Vector2.Distance(other.at, other.drum), .01f);
            }
            if (GroundCare.RideOn(t, out var next) && rig.see > 0)
            {
                Assert.InRange(Vector2.Distance(next.at, rig.at), 0, 1.5f * FASTEST);
                Assert.True(Vector2.Dot(next.facing, rig.facing) > .97f, $"The machine spins at {t}.");
            }
            (hose, roller, rig) = (man, other, next);
        }
    }

    [Fact]
    public void Grass_is_wet_where_the_water_landed_and_dries()
    {
        Assert.Equal(231, GroundCare.WetPlaces.Length);
        Assert.Equal(0, GroundCare.Wet(15, out _));
        Assert.InRange(GroundCare.Wet(30, out int first), 50, 55);
        Assert.Equal(1, GroundCare.Wetness(3));
        Assert.Equal(0, GroundCare.Wetness(7));
        Assert.InRange(GroundCare.WetTimes[first], 23, 23.2f);
        Assert.Equal(0, GroundCare.Wet(52, out _));
    }

    [Fact]
    public void The_pitch_is_rolled_twice_and_the_stripes_fade()
    {
        foreach (int level in new[] { 1, 5 })
        {
            float lastFirst = 0, lastSecond = 0;
            for (float t = 3; t < GroundCare.OverOf(level) - 8; t += .1f)
            {
                var rolled = GroundCare.RolledAt(t, level);
                float one = Length(rolled.first), two = Length(rolled.second);
                Assert.True(one >= lastFirst - .001f && two >= lastSecond - .001f && (two == 0 || one > 20), $"Level {level} at {t}: {one}, {two}.");
                (lastFirst, lastSecond) = (one, two);
                if (level == 1 && t > 55) break;
            }
            Assert.Equal(lastFirst, lastSecond, 2);
        }
        Assert.Equal(.5f, GroundCare.RolledAt(62, 1).see, 2);
        Assert.Equal(default, GroundCare.RolledAt(64.1f, 1));

        static float Length(Vector2? span) => span is { } x ? x.Y - x.X : 0;
    }

    [Fact]
    public void A_tap_greets_whoever_is_nearest()
    {
        GroundCare.Hose(30, out var hose);
        GroundCare.Roller(30, out var roller);
        Assert.True(GroundCare.TapHits(1, 30, Frame, Frame.View(GroundCare.Spot(hose.at)) - new Vector2(0, 8), out var hit) && hit == GroundCare.Who.Hose);
        Assert.True(GroundCare.TapHits(1, 30, Frame, Frame.View(GroundCare.Spot(roller.at)) - new Vector2(0, 8), out hit) && hit == GroundCare.Who.Roller);
        Assert.False(GroundCare.TapHits(1, 30, Frame, new(20, 20), out _));
    }

    [Fact]
    public void Builders_come_for_every_new_level_and_for_no_other()
    {
        foreach (var (site, last) in new (Func<int, UpgradeBuilders.Site?>, int)[] { (UpgradeBuilders.StadiumSite, 10), (UpgradeBuilders.TrainingSite, 8), (UpgradeBuilders.AcademySite, 8) })
        {
            Assert.Null(site(1));
            Assert.Null(site(last + 1));
            for (int level = 2; level <= last; level++)
            {
                var one = site(level)!;
                Assert.Same(one, site(level));
                Assert.InRange(one.crew.Length, 2, 5);
                Assert.NotEmpty(one.dust);
                if (one.rig is UpgradeBuilders.Rig.Hands or UpgradeBuilders.Rig.Scaffold) continue;
                // The load comes down over its place, as far as the jib reaches.
                UpgradeBuilders.At(3, out var m);
                var (a, b) = one.rig == UpgradeBuilders.Rig.Tower ? Ends(UpgradeBuilders.CraneAt(one, m, 0)) : Ends(UpgradeBuilders.RigAt(one, m, 0));
                var way = one.G.Metres(one.crane, one.target);
                Assert.Equal(one.crane.X + GroundCare.Unit(way).X * one.reach * one.G.pm, (a.X + b.X) / 2, 0);
            }
        }
        Assert.Equal(13, UpgradeBuilders.StadiumSite(8)!.up);
        Assert.NotNull(UpgradeBuilders.StadiumSite(9)!.also);

        static (Vector2, Vector2) Ends(object pose) => pose is UpgradeBuilders.Crane c ? (c.loadA, c.loadB) : pose is UpgradeBuilders.Rigged r ? (r.loadA, r.loadB) : default;
    }

    [Theory]
    [InlineData(6, 2, 0)]
    [InlineData(6, .05f, -1)]
    [InlineData(6, 5, -1)]
    [InlineData(3, 2, 0)]
    [InlineData(3, .3f, -1)]
    [InlineData(2, 2, -1)]
    public void Only_a_machine_that_stands_can_be_tapped(int level, float t, int expected)
    {
        var site = UpgradeBuilders.StadiumSite(level)!;
        Assert.Equal(expected, UpgradeBuilders.RigHitAt(site, t, Frame, Frame.View(site.crane) - new Vector2(0, 12)));
    }

    [Fact]
    public void A_tapped_hook_swings_once_and_the_show_ends_with_an_empty_picture()
    {
        using var host = new HeadlessHost(337, 1);
        var page = new Node("page");
        page.Add<Canvas>();
        float t = 2;
        var site = UpgradeBuilders.StadiumSite(6)!;
        var builders = BuildersGraphic.Create(page);
        (builders.site, builders.clock, builders.framing) = (() => site, () => t, () => Frame);
        Stage.AddRoot(page);
        host.Frame();
        var crane = Frame.View(site.crane) - new Vector2(0, 12);
        byte Red() => host.Pixel((int)crane.X, (int)crane.Y + 6).Red;
        Assert.True(builders.Playing);
        byte shown = Red();
        Assert.True(builders.Tap(crane));
        Assert.False(builders.Tap(crane));
        host.Run(1.7);
        Assert.True(builders.Tap(crane));
        t = 5;
        host.Frame();
        host.Frame();
        Assert.False(builders.Playing || builders.Tap(crane));
        Assert.NotEqual(shown, Red());
    }
}
