/*
 * Measures one frame of a chosen ground show in a window held in memory. Open builds the page with
 * the ground's picture and one show on it, and Frame then moves the clock t on by a sixtieth of a
 * second and has the host step and draw. The class is itself the view that the ground care asks
 * for its framing, so camera and zoom stay as Open set them.
 */
using System.Numerics;
using BenchmarkDotNet.Attributes;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The people and machines of the grounds over the ground's picture, as close as a player can look.</summary>
[MemoryDiagnoser, InProcess, MinColumn, IterationCount(12), WarmupCount(4)]
public class CrewBench : IGroundView
{
    private HeadlessHost host = null!;
    private StadiumGroundCare.Frame frame;
    private Action<float> show = null!;
    private float t;

    /// <summary>
    /// The framing doesn't change after Open, so there is nothing to announce and subscribers
    /// aren't kept.
    /// </summary>
    public event Action? Reframed { add { } remove { } }

    [Params("450x800", "1000x1800")]
    public string Size { get; set; } = "450x800";

    [Params("two cranes", "lorry", "fitters", "hose and roller", "sprinklers")]
    public string Show { get; set; } = "two cranes";

    public bool Framing(out Vector2 camera, out Vector2 at, out float s) { (camera, at, s) = frame; return true; }

    [GlobalSetup]
    public void Open()
    {
        // The page is always 600 units high: 1000x1800 gives a scale of 3 and a width of 333.3
        // units.
        int width = int.Parse(Size[..Size.IndexOf('x')]), height = int.Parse(Size[(Size.IndexOf('x') + 1)..]);
        host = new HeadlessHost(width * 600f / height, height / 600f);
        var page = new Node("page");
        page.Add<Canvas>();
        // Where there is most to see.
        var camera = Show switch { "fitters" => new Vector2(950, 400), "lorry" => new(700, 650), "two cranes" => new(690, 420), _ => GroundCare.PITCH + new Vector2(90, 20) };
        frame = new(camera, new(168, 180), 1.4f);
        var corner = frame.View(default);
        new Node("ground", page).PlaceFromCorner(corner.X, corner.Y, 1440 * frame.s, 1120 * frame.s).Add(new Image { Sprite = new(LevelArt.Load("Stadium/Levels/level-09")!) });
        if (Show is "hose and roller" or "sprinklers")
        {
            var care = StadiumGroundCare.Create(page, this);
            care.root.MoveLast();
            care.Level = Show == "sprinklers" ? 5 : 1;
            // The show's clock runs in a loop, from 4 to 12 for the sprinklers and from 16 to 40
            // for the roller.
            show = t => care.Hold(Show == "sprinklers" ? 4 + t % 8 : 16 + t % 24);
        }
        else
        {
            var builders = BuildersGraphic.Create(page);
            var site = UpgradeBuilders.StadiumSite(Show == "lorry" ? 3 : 9);
            var schedule = BoardFitters.ScheduleOf(BoardFitters.PlanOf(["new"], ["new"]));
            builders.framing = () => frame;
            // These clocks read the field t whenever they are asked, which is why show has nothing
            // to do in this branch.
            if (Show == "fitters") (builders.fitting, builders.fittingClock) = (() => schedule, () => 2 + t % 18);
            else (builders.site, builders.clock) = (() => site, () => .5f + t % 4);
            show = _ => { };
        }
        Stage.AddRoot(page);
        // Work that only the first frames cause is done here, outside the measurement.
        for (int i = 0; i < 5; i++) Frame();
    }

    [GlobalCleanup]
    public void Close() => host.Dispose();

    [Benchmark(Description = "a frame of the show: step and draw (8 ms, 16 ms at 1000 x 1800, no garbage)")]
    public void Frame()
    {
        show(t += 1 / 60f);
        host.Frame();
    }
}
