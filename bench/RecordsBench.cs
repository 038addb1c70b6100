/*
 * Measures how long three pages of records take to open when the career behind them is long. The
 * setup plays the career once, then picks the scorecards and the player to show. Before each
 * iteration the host goes back to an almost empty page, and the benchmark then opens its own page
 * and runs two frames.
 */
using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>From the tap to the first picture, in a career of ten seasons, drawn in memory at 450 x 800 pixels.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 10, iterationCount: 60, invocationCount: 1)]
public class RecordsBench
{
    private HeadlessHost host = null!;
    private List<Scorecard> cards = null!;
    private Player veteran = null!;
    private int next;

    [GlobalSetup]
    public void Play()
    {
        var career = new HeadlessCareer(LeagueType.INDIA);
        for (int season = 0; season < 10; season++) { career.PlaySeason(); career.ChangeSeason(); }
        career.PlaySeason();
        // Matches without a second innings are left out, so every card that is opened has two
        // innings to show.
        cards = [.. career.Game.seasonManager.seasons.SelectMany(season => season.scorecards).Where(card => card.secondInning != null)];
        veteran = career.Club.players.MaxBy(player => PlayerStatsPage.From(career.Game, player).career.matches)!;
        host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        // Puts a bare canvas under the calendar's name, so that going back between iterations
        // leaves hardly anything to draw.
        Pages.Register(Scene.CALENDAR.name, () => { var root = new Node("before"); root.Add<Canvas>(); return root; });
    }

    /// <summary>
    /// The job invokes once per iteration, so this comes before every single opening, and its time
    /// isn't counted.
    /// </summary>
    [IterationSetup]
    public void GoBack() { Scene.load(Scene.CALENDAR); host.Run(.2); }

    /// <summary>Another match each time: at most 100 ms.</summary>
    [Benchmark]
    public void OpenScorecard() { Scene.loadScorecardAdditive("Back", cards[next++ % cards.Count], seen: true); host.Frame(); host.Frame(); }

    /// <summary>At most 100 ms.</summary>
    [Benchmark]
    public void OpenStatistics() { Scene.loadAdditive(Scene.STATISTICS); host.Frame(); host.Frame(); }

    /// <summary>At most 100 ms.</summary>
    [Benchmark]
    public void OpenPlayersStatistics() { ProjectBaseBehavior.loadPlayerStatsAdditive(veteran); host.Frame(); host.Frame(); }
}
