using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>The squad page with 25 players, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 20, iterationCount: 60, invocationCount: 1)]
public class SquadBench
{
    private const int Players = 25;

    private HeadlessHost host = null!;
    private ScrollView list = null!;
    private Node badge = null!;
    private float step = 7;

    [GlobalSetup]
    public void Open()
    {
        host = new HeadlessHost(337.5f, 800 / 600f);
        var game = Careers.Begin();
        game.scenesOverlayShownFor.Add(Scene.ROSTER_USER.name);
        GameStart.Register();
        var club = game.playerTeam;
        foreach (var player in game.league.teams.Where(team => team != club).SelectMany(team => team.players).Take(Players - club.players.Count).ToArray()) club.addPlayer(player);
        club.players[1].currentSkill.attributes = [new FinisherAttribute()];
        Page();
        host.Run(1.5);
        badge = Pages.Root!.FindAll<RosterItemUserTeam>()[1].Node.Named("attribute_badge")!;
    }

    /// <summary>All 25 rows, over as many frames as they take: at most 30 ms.</summary>
    [Benchmark]
    public void Page()
    {
        host.Draws = false;
        host.Open(Scene.ROSTER_USER.name);
        while (Pages.Root!.FindAll<RosterItemUserTeam>().Count < Players) host.Frame();
        host.Draws = true;
        list = Pages.Root.Find<ScrollView>()!;
    }

    /// <summary>One frame of the moving list: at most 6 ms.</summary>
    [Benchmark]
    public void ScrolledFrame()
    {
        if (list.Position is <= 0 or >= 1) step = list.Position <= 0 ? -7 : 7;
        list.Offset += step;
        host.Frame();
    }

    /// <summary>One frame while a badge's card unfolds or folds in its row: at most 8 ms.</summary>
    [Benchmark]
    public void UnfoldingFrame()
    {
        if (frames++ % 10 == 0) badge.Get<Button>()!.Click.Invoke();
        host.Frame();
    }

    private int frames;
}
