using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>
/// How long the frames of a real match take on the live page, drawn in memory with the full crowd of the highest ground,
/// over by over and in every light. It counts the processor's time, so that other programs don't matter. Run with "match-page"; limit 8 ms a
/// frame at 450 x 800 pixels and 10 ms at 1000 x 1800, and no garbage collection during an over.
/// </summary>
public static class MatchPageBench
{
    private const int OVERS = 3, MOST = 20_000;

    public static void Run()
    {
        foreach (int height in new[] { 800, 1800 })
            foreach (var time in Enum.GetValues<MatchTime.Time>()) Measure(height, time);
    }

    private static void Measure(int height, MatchTime.Time time)
    {
        using var host = new HeadlessHost(337.5f, height / 600f);
        GameStart.Register();
        RepeatableRun.Begin(seed: 1);
        if (FirstMatchAt(time) is not { } fixture) return;
        MatchEntrance.Start(fixture, fixture.homeTeam);
        var settings = GameManager.currentGame.simulationSettings;
        (settings.speed, settings.stopAtEndOfOver, settings.stopOnFallOfWicket) = (SimulationSpeed.MEDIUM, false, false);
        host.Run(3);
        for (int over = 1; over <= OVERS; over++) Over(host, $"{height} px, {time}, over {over}");
    }

    /// <summary>Of a new career that begins with a home match at that time, on the highest ground.</summary>
    public static MatchDayCalendarItem? FirstMatchAt(MatchTime.Time time)
    {
        for (uint seed = 7; seed < 40; seed++)
        {
            var career = Careers.Begin(seed: seed);
            career.stadium.level = 10;
            if (career.getUserNextFixture() is { } next && next.homeTeam == career.playerTeam && MatchTime.Of(next) == time) return next;
        }
        return null;
    }

    private static void Over(HeadlessHost host, string what)
    {
        var innings = MatchController.currentMatchController!.currentInning;
        int before = innings.getOversCompleted();
        var frames = new FrameTimes(MOST);
        while (innings.getOversCompleted() == before && frames.Count < MOST)
        {
            if (Overlay.AllOpen is [.., var top]) (top.AndroidBackWayOut() ?? top.Node.Find<Button>())?.Press();
            else if (GamePlayScene.live is { isPlaying: false } scene) scene.onClickNext();
            // The same balls in every run: another one leaves more garbage than a change of the code.
            RepeatableRun.Seed((uint)GamePlayScene.ballsBowled(innings));
            frames.Frame(host);
        }
        frames.Print(what);
    }
}
