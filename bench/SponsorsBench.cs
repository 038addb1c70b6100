using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The pages of the club's money, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 20, iterationCount: 60, invocationCount: 1)]
public class SponsorsBench
{
    private HeadlessHost host = null!;
    private ScrollView loans = null!;
    private float step = 7;
    private int chosen;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f);
        var game = Careers.Begin();
        foreach (var scene in new[] { Scene.SPONSORS, Scene.FINANCES_LANDING, Scene.FINANCES, Scene.LOANS }) game.scenesOverlayShownFor.Add(scene.name);
        GameStart.Register();
        game.loanManager.smallLoan = LoanManager.LoanFor(5);
    }

    /// <summary>Each page with its first picture: at most 30 ms.</summary>
    [Benchmark] public void Sponsors() => host.Open(Scene.SPONSORS.name);
    [Benchmark] public void Offers() { Scene.SPONSORS.about = true; Sponsors(); }
    [Benchmark] public void ManageFinances() => host.Open(Scene.FINANCES_LANDING.name);
    [Benchmark] public void Finances() => host.Open(Scene.FINANCES.name);
    [Benchmark] public void Loans() => host.Open(Scene.LOANS.name);

    [GlobalSetup(Targets = [nameof(ScrolledFrame)])]
    public void OpenLoans()
    {
        Open();
        Loans();
        host.Run(1);
        loans = Pages.Root!.Find<ScrollView>()!;
    }

    /// <summary>One frame of the moving list: at most 6 ms.</summary>
    [Benchmark]
    public void ScrolledFrame()
    {
        if (loans.Position is <= 0 or >= 1) step = loans.Position <= 0 ? -7 : 7;
        loans.Offset += step;
        host.Frame();
    }

    [GlobalSetup(Targets = [nameof(StampedFrame)])]
    public void OpenOffers()
    {
        Open();
        Offers();
        host.Run(1);
    }

    /// <summary>One frame while the logos of an offer land; every tenth draws the page anew: at most 8 ms.</summary>
    [Benchmark]
    public void StampedFrame()
    {
        if (chosen++ % 10 == 0) Pages.Root!.Find<SponsorShowcase>()!.Select(chosen / 10 % 2);
        host.Frame();
    }
}
