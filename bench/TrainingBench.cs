using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The training centre with all eight places taken, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 20, iterationCount: 60, invocationCount: 1)]
public class TrainingBench
{
    private HeadlessHost host = null!;
    private TrainingGround ground = null!;
    private float step = 3, place = 150;
    private bool pulls;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f) { WaitsForWorkers = true };
        var game = Careers.Begin();
        game.scenesOverlayShownFor.Add(Scene.TRAINING.name);
        GameStart.Register();
        while (game.training.AddPlace()) { }
        foreach (var player in game.playerTeam.players) game.training.Assign(player, 0);
        Page();
        host.Run(1);
        ground.ZoomIn();
    }

    /// <summary>The whole page, from the career: at most 30 ms.</summary>
    [Benchmark]
    public void Page()
    {
        host.Draws = false;
        host.Open(Scene.TRAINING.name);
        host.Draws = true;
        ground = Pages.Root!.Find<TrainingGround>()!;
    }

    /// <summary>One frame while the ground is pulled: at most 8 ms.</summary>
    [Benchmark]
    public void PannedFrame()
    {
        if (!pulls) host.Press(150, 150);
        pulls = true;
        if (place is < 100 or > 200) step = -step;
        host.MoveTo(place += step, 150);
        host.Frame();
    }
}
