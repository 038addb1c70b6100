using System.Numerics;
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The academy at its highest level with every place taken, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 20, iterationCount: 60, invocationCount: 1)]
public class AcademyBench
{
    private const string Art = "Academy/ground-7";

    private HeadlessHost host = null!;
    private AcademyGround ground = null!;
    private Vector2 hand;
    private float up;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        var game = Careers.Begin();
        game.scenesOverlayShownFor.Add(Scene.YOUTH_ACADEMY.name);
        var academy = game.youthAcademyManager;
        while (academy.upgrade()) { }
        academy.generateIntake(game.currentYear);
        foreach (var youngster in academy.currentIntake().ToArray()) academy.signIntakeCandidate(youngster);
        host.Open(Scene.YOUTH_ACADEMY.name);
        host.Run(1);
        ground = Pages.Root!.Find<AcademyGround>()!;
    }

    /// <summary>All of it anew, as after each change: at most 30 ms.</summary>
    [Benchmark]
    public void Page() => ground.Rebuild();

    [GlobalSetup(Target = nameof(SlidingFrame))]
    public void GrabTheGrip()
    {
        Open();
        hand = host.Middle(Pages.Root!.Named("hide ground")!);
        host.Press(hand.X, hand.Y);
    }

    /// <summary>One frame while a hand slides the ground under the title and back: at most 8 ms.</summary>
    [Benchmark]
    public void SlidingFrame()
    {
        up = (up + 3) % 200;
        host.MoveTo(hand.X, hand.Y - 20 - MathF.Abs(100 - up));
        host.Frame();
    }

    /// <summary>The picture of the level below, out of seven files: at most 400 ms.</summary>
    [Benchmark]
    public void LevelPicture()
    {
        LevelArt.Unload(LevelArt.Load(Art));
        LevelArt.ReleaseUnusedSince(double.MaxValue);
    }
}
