using BenchmarkDotNet.Attributes;
using Kestova.Career;
using Kestova.Engine;

/// <summary>The model's two heaviest moments outside a match: a new world, and the news of a result.</summary>
[MemoryDiagnoser]
public class CareerBench
{
    private Scorecard match = null!;

    [GlobalSetup]
    public void Setup()
    {
        GameManager.rirerIraz = new RirerIrazAppStateEntity();
        NewWorld();
        Game career = GameManager.currentGame;
        MatchDayCalendarItem fixture = career.getUserNextFixture()!;
        match = new Scorecard(fixture, fixture.homeTeam);
        match.startFirstInnings();
        match.startSecondInnings(1);
    }

    /// <summary>38 clubs with their squads, divisions and the first season's fixtures: at most 60 ms.</summary>
    [Benchmark]
    public void NewWorld()
    {
        Team club = new(TeamName.TIGERS, Location.getAllLocations().FindLast(town => town.country.Equals(Country.INDIA))!);
        GameManager.OpenCareer(new(club, LeagueType.INDIA, CurrencyType.DOLLAR, GameManager.selectedCoach));
        Routine.RunToEnd(GameManager.seasonManager.initNewSeason());
    }

    /// <summary>The end of any match, told to every club and player: at most 2 ms.</summary>
    [Benchmark]
    public void AnyMatchEnd() => GameManager.currentGame.sendOnAnyMatchEndEvent(match);
}
