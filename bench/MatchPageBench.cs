using System.Globalization;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>
/// How long the frames of a real match take on the live page, drawn in memory at 450 x 800 with the full crowd
/// of the highest ground, over by over and in every light. It counts the processor's time, so that other programs don't matter. Run with "match-page"; limit 8 ms a frame, and no
/// garbage collection during an over.
/// </summary>
public static class MatchPageBench
{
    private const int OVERS = 3;

    public static void Run()
    {
        using var host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        foreach (var time in Enum.GetValues<MatchTime.Time>()) Measure(host, time);
    }

    private static void Measure(HeadlessHost host, MatchTime.Time time)
    {
        Scene.StartOver();
        MatchDayCalendarItem? fixture = null;
        for (uint seed = 7; fixture == null && seed < 40; seed++)
        {
            var career = Careers.Begin(seed: seed);
            career.stadium.level = 10;
            fixture = career.getUserNextFixture() is { } next && next.homeTeam == career.playerTeam && MatchTime.Of(next) == time ? next : null;
        }
        if (fixture == null) return;
        MatchEntrance.Start(fixture, fixture.homeTeam);
        var settings = GameManager.currentGame.simulationSettings;
        (settings.speed, settings.stopAtEndOfOver, settings.stopOnFallOfWicket) = (SimulationSpeed.MEDIUM, false, false);
        host.Run(3);
        for (int over = 1; over <= OVERS; over++) Over(host, $"{time}, over {over}");
    }

    private static void Over(HeadlessHost host, string what)
    {
        var innings = MatchController.currentMatchController!.currentInning;
        int before = innings.getOversCompleted(), collected = 0, first = GC.CollectionCount(0);
        long allocated = GC.GetTotalAllocatedBytes();
        var times = new List<double>(20_000);
        while (innings.getOversCompleted() == before && times.Count < 20_000)
        {
            if (Overlay.AllOpen is [.., var top]) (top.AndroidBackWayOut() ?? top.Node.Find<Button>())?.Press();
            else if (GamePlayScene.live is { isPlaying: false } scene) scene.onClickNext();
            collected = GC.CollectionCount(0) - first;
            var start = Environment.CpuUsage.TotalTime;
            host.Frame();
            times.Add((Environment.CpuUsage.TotalTime - start).TotalMilliseconds);
        }
        allocated = GC.GetTotalAllocatedBytes() - allocated;
        times.Sort();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{what}: {times.Count} frames, half below {times[times.Count / 2]:0.0} ms, 95 in 100 below {times[times.Count * 95 / 100]:0.0} ms, longest {times[^1]:0.0} ms, {allocated / times.Count} B a frame, {collected} collections"));
    }
}
