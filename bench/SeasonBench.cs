using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career;
using Kestova.Career.Tests;

/// <summary>What the player waits for between two matches and between two seasons, in the largest league: 38 clubs in six divisions.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 5, iterationCount: 20, invocationCount: 1)]
public class SeasonBench
{
    private HeadlessCareer career = null!;
    private Scorecard usersMatch = null!;

    /// <summary>The round's other three matches and the cup's next steps: at most 8 ms.</summary>
    [Benchmark]
    public void RoundSweep() => career.Game.league.onUserMatchEnd(usersMatch);

    /// <summary>From a finished season into the next one: at most 250 ms.</summary>
    [Benchmark]
    public void SeasonChange() => career.ChangeSeason();

    /// <summary>Every match of the career and every season change: at most 20 s.</summary>
    [Benchmark]
    public void TwelveYears()
    {
        while (career.Game.currentYear < 2026 + 12)
        {
            career.PlaySeason();
            career.ChangeSeason();
        }
    }

    [IterationSetup(Target = nameof(RoundSweep))]
    public void BeforeTheSweep()
    {
        OpenInTopDivision();
        Game game = career.Game;
        // The match is filed, but the league hears of it only when the clock runs.
        game.gameStateProcessors.Remove(game.league);
        career.PlayNextMatch();
        game.gameStateProcessors.Insert(0, game.league);
        usersMatch = career.Season.scorecards[^1];
    }

    [IterationSetup(Target = nameof(SeasonChange))]
    public void BeforeTheChange()
    {
        OpenInTopDivision();
        career.PlaySeason();
    }

    [IterationSetup(Target = nameof(TwelveYears))]
    public void BeforeTheYears() => career = new HeadlessCareer(LeagueType.INDIA);

    [IterationCleanup]
    public void Close() => career.Dispose();

    /// <summary>A career starts at the bottom, where a round has two matches. The top division has four.</summary>
    private void OpenInTopDivision()
    {
        career = new HeadlessCareer(LeagueType.INDIA);
        SeasonManager manager = career.Game.seasonManager;
        List<Team> top = manager.divisions[0].teams, bottom = manager.divisions[^1].teams;
        (top[0], bottom[bottom.IndexOf(career.Club)]) = (career.Club, top[0]);
        manager.seasons[0] = manager.currentSeason = new Season(manager.divisions[0], manager.currentYear, firstSeasonOfCareer: true);
        career.Game.knockoutCupManager.startSeason(manager);
    }
}
