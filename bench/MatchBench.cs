using BenchmarkDotNet.Attributes;
using Kestova.Career;
using Kestova.Engine;
using MatchType = Kestova.Career.MatchType;

/// <summary>The rest of a round is played between two frames, so a whole match has about a millisecond.</summary>
[MemoryDiagnoser]
[MedianColumn]
public class MatchBench
{
    private const int Clubs = 38;
    private List<Team> clubs = [];
    private int next;

    [GlobalSetup]
    public void OpenCareer()
    {
        Chance.Seed(1);
        utils.seed(1);
        GameManager.rirerIraz = new RirerIrazAppStateEntity();
        var game = new Game(new Team(TeamName.TIGERS, Location.SYDNEY), LeagueType.AUSTRALIA, CurrencyType.DOLLAR, GameManager.selectedCoach);
        GameManager.currentGame = game;
        clubs = Enumerable.Range(0, Clubs).Select(i => TeamGenerator.generateRandomTeamForTournament(45 + i % 20)).ToList();
        foreach (var club in clubs) club.teamCaptain = club.players[0];
        game.league.teams.AddRange(clubs);
    }

    [Benchmark]
    public Scorecard SimulatedMatch()
    {
        Team home = clubs[next % Clubs], away = clubs[(next + 1) % Clubs];
        next++;
        var match = new MatchController(new MatchDayCalendarItem(home, away, 0, new DateTime(2026, 5, 2), MatchType.PVP_EXHIBITION), home);
        match.simulateGame();
        return match.scorecard;
    }
}
