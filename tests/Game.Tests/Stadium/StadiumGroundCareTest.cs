using System.Numerics;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The groundsmen as a page shows them.</summary>
public sealed class StadiumGroundCareTest : IDisposable, IGroundView
{
    private static readonly StadiumGroundCare.Frame frame = new(GroundCare.PITCH, new(168, 150), .5f);

    private readonly HeadlessHost host = new(337, 1);
    private readonly Func<bool> reduced = ReducedMotion.Read;
    private readonly Node page = new("page");

    public event Action? Reframed;

    public bool Framing(out Vector2 camera, out Vector2 at, out float s) { (camera, at, s) = frame; return true; }

    public void Dispose()
    {
        host.Dispose();
        ReducedMotion.Read = reduced;
    }

    private StadiumGroundCare Open(int level)
    {
        page.Add<Canvas>();
        page.Add(new Image { Color = Color.Hex("#5FAE52") });
        var care = StadiumGroundCare.Create(page, this);
        care.Level = level;
        Stage.AddRoot(page);
        care.Open(0);
        host.Frame();
        return care;
    }

    private static Vector2 RollerAt(float t) { GroundCare.Roller(t, out var man); return frame.View(GroundCare.Spot(man.at)) - new Vector2(0, 8); }

    [Fact]
    public void A_tapped_man_lifts_his_cap_once_and_then_may_be_greeted_again()
    {
        var care = Open(0);
        Assert.Equal(1, care.Level);
        host.Run(20);
        Assert.False(care.Tap(new(20, 20)));
        Assert.True(care.Tap(RollerAt(care.Now)));
        Assert.False(care.Tap(RollerAt(care.Now)));
        host.Run(GroundCare.TIP_SECONDS);
        care.Shown = false;
        Assert.False(care.Tap(RollerAt(care.Now)));
        care.Shown = true;
        Assert.True(care.Tap(RollerAt(care.Now)));
    }

    [Fact]
    public void Watered_grass_is_dark_until_it_dries_and_moves_with_the_ground()
    {
        var care = Open(2);
        care.Hold(30);
        host.Frame();
        GroundCare.Wet(30, out int first);
        var wet = GroundCare.WetPlaces[first + 40];
        Assert.True(care.WetGrass.Enabled && care.WetAt(wet) > .9f && care.WetAt(new(-40, 0)) == 0);
        care.WetGrass.Node.Position += new Vector2(50, 0);
        var moved = care.WetGrass.Node.Position;
        Reframed!.Invoke();
        Assert.Equal(50, moved.X - care.WetGrass.Node.Position.X, .01f);
        care.Hold(52);
        host.Frame();
        Assert.False(care.WetGrass.Enabled || care.WetAt(wet) > 0);
        care.Hold(null);
        host.Run(80);
        Assert.False(care.root.On);
    }

    [Fact]
    public void Nobody_comes_out_where_motion_is_unwelcome()
    {
        ReducedMotion.Read = () => true;
        var care = Open(1);
        host.Run(20);
        Assert.False(care.Playing || care.Tap(RollerAt(20)));
    }
}
