using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The title page without a graphics card, at 450 x 800 pixels. It runs at 30 frames a second.</summary>
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 2, iterationCount: 20, invocationCount: 1)]
public class TitleBench
{
    private const int Frames = 55;
    private HeadlessHost host = null!;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f) { FrameSeconds = 1.0 / StartMenuPresentation.Rate };
        GameStart.Register();
        Scene.load(Scene.START_MENU_QOV);
        host.Run(7);
    }

    /// <summary>One frame while four thousand people turn their cards: at most 14 ms.</summary>
    [Benchmark(OperationsPerInvoke = Frames)]
    public void CrowdTurns()
    {
        GameManager.canvas.Find<StartMenuCards>()!.Next();
        for (int i = 0; i < Frames; i++) host.Frame();
    }

    [GlobalCleanup]
    public void Close() => host.Dispose();
}
