using Kestova.Career;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>
/// What the process takes on the main menu after each match that was watched, and after each of eight seasons in one sitting, without a
/// collection that the game itself wouldn't make. All is saved as players' careers are. Run with "memory", or "memory 12" for as many
/// seasons; limit 550 MB after two matches at 450 x 800 pixels, 500 MB after eight seasons, and hardly more than after four.
/// </summary>
public static class MemoryBench
{
    private const int WATCHED_AT_FIRST = 3, MOST = 20_000, REST = 3;

    private static readonly string[] pages =
    [
        Scene.STADIUM.name, Scene.TRAINING.name, Scene.YOUTH_ACADEMY.name, Scene.ROSTER_USER.name, Scene.CALENDAR.name, Scene.STANDINGS.name, Scene.MARKET.name,
    ];

    public static void Run(int seasons)
    {
        Files.DataFolder = Directory.CreateTempSubdirectory("kestova_bench_").FullName;
        using var host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        var career = PlayedCareers.Open("new");
        for (int season = 1; season <= seasons; season++)
        {
            for (int match = 1; career.getUserNextFixture() is { } fixture; match++)
            {
                if (match > (season == 1 ? WATCHED_AT_FIRST : 1)) { PlayedCareers.PlayNextMatch(career); continue; }
                Watch(host, fixture);
                Rest(host);
                Print($"season {season}, match {match}");
            }
            foreach (string page in pages) { PageVisits.Open(page); host.Run(1); }
            PageVisits.Open(Scene.END_SEASON.name);
            host.Run(1);
            EndSeasonScene.SettleSeason(career);
            EndSeasonScene.ForgetShown();
            EndSeasonScene.StartNewSeason();
            for (int frame = 0; Pages.Name == Scene.END_SEASON.name; frame++)
            {
                if (frame == MOST) throw new InvalidOperationException("The next season doesn't start.");
                host.Frame();
            }
            Rest(host);
            Print($"season {season}");
        }
        Directory.Delete(Files.DataFolder, recursive: true);
    }

    private static void Watch(HeadlessHost host, MatchDayCalendarItem fixture)
    {
        MatchEntrance.Start(fixture, fixture.homeTeam);
        host.FrameSeconds = .05;
        for (int frame = 0; frame < MOST && MatchController.isMatchOn(); frame++)
        {
            // Those of a super over begin with the picks, and go on at the end.
            if (Overlay.AllOpen is [.., var top]) (top.AndroidBackWayOut() ?? (top is SuperOverOverlay ? top.Node.FindAll<Button>()[^1] : top.Node.Find<Button>()))?.Press();
            else if (GamePlayScene.live is { isPlaying: false } scene) scene.onClickNext();
            host.Frame();
        }
        if (MatchController.isMatchOn()) throw new InvalidOperationException($"The match doesn't end: {Pages.Name}, {string.Join(", ", Overlay.AllOpen)}.");
        host.FrameSeconds = 1 / 60.0;
    }

    private static void Rest(HeadlessHost host)
    {
        PageVisits.Open(Scene.MAIN_MENU.name);
        host.Run(REST);
        // As the window does when a page has come to rest.
        LargeBlocks.GiveBack();
    }

    private static void Print(string when)
    {
        Console.WriteLine($"{when}: {Environment.WorkingSet >> 20} MB, of which {GC.GetGCMemoryInfo().TotalCommittedBytes >> 20} MB are the runtime's with {GC.GetTotalMemory(false) >> 20} MB in use; "
            + $"{Environment.CpuUsage.TotalTime.TotalSeconds:0} s of the processor");
    }
}
