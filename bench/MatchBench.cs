using BenchmarkDotNet.Attributes;
using Kestova.Career;
using Kestova.Career.Tests;
using MatchType = Kestova.Career.MatchType;

/// <summary>The rest of a round is played between two frames, so a whole match has about a millisecond.</summary>
[MemoryDiagnoser]
[MedianColumn]
public class MatchBench
{
    private List<Team> clubs = [];
    private int next;

    [GlobalSetup]
    public void OpenCareer() => clubs = new HeadlessCareer(LeagueType.INDIA).Game.league.teams.FindAll(club => !club.isUserTeam());

    [Benchmark]
    public Scorecard SimulatedMatch()
    {
        Team home = clubs[next % clubs.Count], away = clubs[(next + 1) % clubs.Count];
        next++;
        var match = new MatchController(new MatchDayCalendarItem(home, away, 0, new DateTime(2026, 5, 2), MatchType.PVP_EXHIBITION), home);
        match.simulateGame();
        return match.scorecard;
    }
}
