using BenchmarkDotNet.Attributes;
using BenchmarkDotNet.Engines;
using Kestova.Career;
using Kestova.Career.Tests;

/// <summary>What the player waits for between two matches and between two seasons.</summary>
[MemoryDiagnoser]
[SimpleJob(RunStrategy.Monitoring, launchCount: 1, warmupCount: 5, iterationCount: 30, invocationCount: 1)]
public class SeasonBench
{
    private HeadlessCareer career = null!;
    private Scorecard lastMatch = null!;

    /// <summary>The largest league: 38 clubs in six divisions, the user's in an eight-club one.</summary>
    [IterationSetup(Target = nameof(RoundSweep))]
    public void BeforeSweep()
    {
        Open();
        lastMatch = PlayOnlyTheUsersMatch();
    }

    /// <summary>The other matches of the round and the cup's follow-up. At most 8 ms.</summary>
    [Benchmark]
    public void RoundSweep() => career.Game.league.onUserMatchEnd(lastMatch);

    [IterationSetup(Target = nameof(SeasonChange))]
    public void BeforeChange()
    {
        Open();
        career.PlaySeason();
    }

    /// <summary>From a finished season into the next one. At most 250 ms.</summary>
    [Benchmark]
    public void SeasonChange() => career.ChangeSeason();

    private void Open() => career = HeadlessCareer.InTopDivision(clubs: 38);

    private Scorecard PlayOnlyTheUsersMatch()
    {
        MatchDayCalendarItem fixture = career.Season.getNextGame();
        MatchController match = new(fixture, fixture.homeTeam);
        return career.PlayWithoutSweep(match);
    }

    [IterationCleanup]
    public void Close() => career.Dispose();
}
