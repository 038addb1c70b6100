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

    /// <summary>A strong club's every match, with cups and champions leagues, and every season change: at most 20 s.</summary>
    [Benchmark]
    public void TwelveYears()
    {
        while (career.Game.currentYear < 2026 + 12)
        {
            career.Train(97);
            career.PlaySeason();
            career.Train(55);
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
    public void BeforeTheYears() => OpenInTopDivision();

    [IterationCleanup]
    public void Close() => career.Dispose();

    private void OpenInTopDivision()
    {
        career = new HeadlessCareer(LeagueType.INDIA);
        career.JoinTopDivision();
    }
}
