using Kestova.Engine;

namespace Kestova.Career.Tests;

/// <summary>A career whose manager plays every match in one call and only looks after the squad's numbers.</summary>
public sealed class HeadlessCareer : IDisposable
{
    private const int ComfortableSquad = 15;

    public Game Game { get; }

    /// <summary>Failures that the game reported and lived with. A sound career has none.</summary>
    public List<string> Troubles { get; } = [];

    public HeadlessCareer(LeagueType league = LeagueType.UNITED_KINGDOM, uint seed = 7)
    {
        Log.Written += Listen;
        Game = Careers.Begin(league, seed);
        // Else other youngsters would come to its academy in every run.
        Game.leaderboardID = "headless";
    }

    public Team Club => Game.playerTeam;
    public Season Season => Game.currentSeason;

    private void Listen(LogLine line)
    {
        if (line.Kind is LogKind.Exception or LogKind.Error || line.Text.StartsWith("Handled exception", StringComparison.Ordinal))
            Troubles.Add(line.Text);
    }

    public void ChangeSeason() => Routine.RunToEnd(Game.seasonManager.initNewSeason());

    /// <summary>Plays the user's next match of any competition; false when the season holds none.</summary>
    public bool PlayNextMatch()
    {
        if (Game.getUserNextFixture() is not { } fixture) return false;
        MendSquad();
        new MatchController(fixture, fixture.homeTeam).simulateGame();
        return true;
    }

    public void PlaySeason()
    {
        while (PlayNextMatch()) { }
    }

    /// <summary>A career starts at the bottom. This swaps the club with one of the top division before anything is played.</summary>
    public void JoinTopDivision()
    {
        SeasonManager manager = Game.seasonManager;
        List<Team> top = manager.divisions[0].teams, bottom = manager.divisions[^1].teams;
        (top[0], bottom[bottom.IndexOf(Club)]) = (Club, top[0]);
        manager.seasons[0] = manager.currentSeason = new Season(manager.divisions[0], manager.currentYear, firstSeasonOfCareer: true);
        Game.knockoutCupManager.startSeason(manager);
        Game.boardObjectives.StartSeason(Game);
    }

    /// <summary>Files a result as if the match had been played: both sides all out, the better total wins.</summary>
    public static Scorecard Result(MatchDayCalendarItem fixture, int homeRuns, int awayRuns)
    {
        Scorecard card = new(fixture, fixture.homeTeam);
        Inning first = card.startFirstInnings(), chase = card.startSecondInnings(homeRuns + 1);
        (first.runsScored, chase.runsScored) = (homeRuns, awayRuns);
        first.wickets = chase.wickets = 10;
        first.closedByRain = chase.closedByRain = true;
        card.SCORECARD_STATE = Scorecard.State.MATCH_ENDED;
        return card;
    }

    /// <summary>What a manager does by hand: nobody's contract runs out, and there are always eleven to send out.</summary>
    private void MendSquad()
    {
        Club.players.RemoveAll(player => player.isRetired);
        if (Club.players.Count < ComfortableSquad) PlayerGenerator.getSquadForCountry(Club.players, Club.country, Math.Max(30, Club.getTeamAbility()));
        // Without one a player never grows too old for the game.
        foreach (Player player in Club.players) player.currentContract ??= PlayerContract.ForSeasons(Season.year, 2, 1000);
    }

    /// <summary>Makes the club as strong as that, in either direction.</summary>
    public void Train(int ability) => TopDivision.ShiftTo(Club, ability, lower: true);

    /// <summary>A club that wins some and loses some.</summary>
    public void TrainWithTheRest() => Train((int)Season.division.teams.Where(team => team != Club).Average(team => team.getTeamAbility()) + 3);

    public void Dispose()
    {
        Log.Written -= Listen;
        GameManager.LeaveCareer();
    }
}
