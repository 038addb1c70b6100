using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The stadium page, drawn in memory at 450 x 800 pixels and at 1000 x 1800.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 10, iterationCount: 60, invocationCount: 1)]
public class StadiumBench
{
    private HeadlessHost host = null!;
    private StadiumCameraView view = null!;
    private int frames;

    [Params(800, 1800)]
    public int Height { get; set; }

    [Params(1, 10)]
    public int Level { get; set; }

    [GlobalSetup]
    public void Begin()
    {
        host = new HeadlessHost(337.5f, Height / 600f);
        var game = Careers.Begin();
        (game.stadium.level, game.bank.balance) = (Level, 100_000_000);
        GameStart.Register();
        Open();
        host.Run(1);
    }

    /// <summary>From the tap until the ground is seen: at most 200 ms.</summary>
    [Benchmark]
    public void Open()
    {
        LevelArt.ReleaseUnusedSince(double.PositiveInfinity);
        host.Open(Scene.STADIUM.name);
        view = Pages.Root!.Find<StadiumCameraView>()!;
        while (view.IsLoading) host.Frame();
        host.Frame();
    }

    /// <summary>One frame while the ground is dragged: at most 8 ms, and 16 ms in the large window.</summary>
    [Benchmark]
    public void DraggedFrame()
    {
        float by = frames++ / 30 % 2 == 0 ? 2 : -2;
        view.Gesture(default, new(by, by / 2), 1);
        host.Frame();
    }

    /// <summary>The same while it grows and shrinks.</summary>
    [Benchmark]
    public void ZoomedFrame()
    {
        view.ZoomBy(frames++ / 30 % 2 == 0 ? 1.03f : 1 / 1.03f);
        host.Frame();
    }

    /// <summary>The same while builders work, and the level before gives way to theirs.</summary>
    [Benchmark]
    public void BuildersFrame()
    {
        if (!view.IsBuildingIn) view.BuildIn(view.Level - 1);
        host.Frame();
    }
}
