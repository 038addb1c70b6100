using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The club page and the shop, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 20, iterationCount: 60, invocationCount: 1)]
public class ClubBench
{
    private HeadlessHost host = null!;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        var game = Careers.Begin();
        foreach (var page in new[] { Scene.MY_CLUB, Scene.INVESTMENTS }) game.scenesOverlayShownFor.Add(page.name);
    }

    /// <summary>From the tap to its first picture: at most 30 ms.</summary>
    [Benchmark]
    public void Club() => host.Open(Scene.MY_CLUB.name);

    /// <summary>From the tap to its first picture: at most 30 ms.</summary>
    [Benchmark]
    public void Shop() => host.Open(Scene.INVESTMENTS.name);
}
