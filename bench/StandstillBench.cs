using System.Diagnostics;
using Kestova.Career;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>
/// The longest frames on the way from the main menu through the toss and the innings break, on a ground that was asked for ahead.
/// Run on two cores with "taskset -c 0,1 ... standstills", or "standstills DayNight"; limit 300 ms at 900 x 1600 pixels.
/// </summary>
public static class StandstillBench
{
    private const int LISTED = 8, FRAMES_BEFORE = 400, MOST = 20_000;

    /// <param name="time">Of a match on the highest ground; else it is one by day on a small one.</param>
    public static void Run(MatchTime.Time? time)
    {
        using var host = new HeadlessHost(337.5f, 1600 / 600f);
        GameStart.Register();
        var fixture = time is { } wanted ? MatchPageBench.FirstMatchAt(wanted)! : PlayedCareers.Open("mid-season").getUserNextFixture()!;
        PageVisits.Open(Scene.MAIN_MENU.name);
        MatchAhead.Ask(fixture);
        // As on the way from the title into a career.
        GameStart.CompileAhead();
        for (int i = 0; i < FRAMES_BEFORE; i++) { host.Frame(); Thread.Sleep(10); }
        MatchEntrance.Start(fixture, fixture.homeTeam);
        var match = MatchController.currentMatchController!;
        var longest = new List<(double Ms, double Processor, string What)>();
        host.FrameSeconds = .05;
        bool second = false;
        for (int frame = 0, left = MOST; frame < left; frame++)
        {
            if (!second && match.currentInning != match.scorecard.firstInning) (second, left) = (true, frame + 200);
            if (frame % 10 == 9)
            {
                if (Overlay.AllOpen is [.., var top]) (top.AndroidBackWayOut() ?? top.Node.Find<Button>())?.Press();
                else if (GamePlayScene.live is { isPlaying: false } scene) scene.onClickNext();
            }
            string what = $"frame {frame}, {Pages.Name}, {(Overlay.AllOpen is [.., var open] ? open.GetType().Name : "no popup")}";
            (long start, var processor) = (Stopwatch.GetTimestamp(), Environment.CpuUsage.TotalTime);
            host.Frame();
            longest.Add((Stopwatch.GetElapsedTime(start).TotalMilliseconds, (Environment.CpuUsage.TotalTime - processor).TotalMilliseconds, what));
        }
        foreach (var (ms, processor, what) in longest.OrderByDescending(frame => frame.Processor).Take(LISTED)) Console.WriteLine($"{ms:0} ms, {processor:0} ms of the processor: {what}");
    }
}
