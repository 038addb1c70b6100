/*
 * Rebuilds the running cup and the record of past cups from JSON. ManagerFromJson reads the cup
 * through CupFromJson, which goes down into groups, clubs, rounds and ties, and reads each past
 * run through RunFromJson. Clubs are stored as numbers that the season registry resolves, so it
 * must know its teams before this reader is used. Fixtures and scorecards of ties are also left to
 * the registry.
 */
namespace Kestova.Career;

/// <summary>Reads what <see cref="JsonCupSerializer"/> writes.</summary>
public sealed class JsonCupDeserializer(JsonSeasonDeserializer registry)
{
    public KnockoutCupManager ManagerFromJson(Dictionary<string, object?>? map)
    {
        var manager = new KnockoutCupManager { current = CupFromJson(J.Obj(J.Get(map, "current"))) };
        // Entries that aren't objects are passed over here, whereas Each hands them to its reader
        // as null.
        foreach (object? item in J.ArrOrEmpty(J.Get(map, "history"), J.Growing))
            if (J.Obj(item) is { } run) manager.history.Add(RunFromJson(run));
        return manager;
    }

    /// <summary>
    /// No map means that no cup is running, and current stays null.
    /// </summary>
    private KnockoutCup? CupFromJson(Dictionary<string, object?>? map) => map == null ? null : new KnockoutCup
    {
        year = J.Int(J.Get(map, "year")),
        notice = J.Int(J.Get(map, "notice")),
        championsLeague = J.Bool(J.Get(map, "championsLeague")),
        groupsDrawn = J.Bool(J.Get(map, "groupsDrawn")),
        groups = Each(map, "groups", GroupFromJson),
        clubs = Each(map, "clubs", club => new KnockoutCupClub
        {
            team = Team(club, "team"),
            division = J.Division(J.Get(club, "division")),
            entryRound = J.Int(J.Get(club, "entryRound")),
        }),
        rounds = Each(map, "rounds", round => new KnockoutCupRound
        {
            date = J.Date(J.Get(round, "date"), J.Epoch),
            drawn = J.Bool(J.Get(round, "drawn")),
            ties = Each(round, "ties", TieFromJson),
        }),
    };

    private ChampionsLeagueGroup GroupFromJson(Dictionary<string, object?>? map) => new()
    {
        name = J.Name(J.Get(map, "name"))!,
        teams = J.ArrOrEmpty(J.Get(map, "teams")).ConvertAll(item => registry.TeamAt(J.Int(item))),
        results = Each(map, "results", result => new ChampionsLeagueResult
        {
            home = Team(result, "home"),
            away = Team(result, "away"),
            winner = Team(result, "winner"),
            marginRuns = J.Int(J.Get(result, "marginRuns")),
            marginWickets = J.Int(J.Get(result, "marginWickets")),
        }),
    };

    private KnockoutCupTie TieFromJson(Dictionary<string, object?>? map)
    {
        // The winner may be absent, as in a tie not yet decided. Reading it with J.Int, like home
        // and away, would yield some number in any case and so name a club; IntOrNull keeps null
        // as null, while a stored 4 becomes the registry's club 4.
        var tie = new KnockoutCupTie
        {
            home = Team(map, "home"),
            away = Team(map, "away"),
            winner = J.IntOrNull(J.Get(map, "winner")) is { } winner ? registry.TeamAt(winner) : null,
            marginRuns = J.Int(J.Get(map, "marginRuns")),
            marginWickets = J.Int(J.Get(map, "marginWickets")),
            tied = J.Bool(J.Get(map, "tied")),
            fixture = J.Obj(J.Get(map, "fixture")) is { } fixture ? registry.MatchDayFromJson(fixture) : null,
        };
        // The scorecard is read against its fixture, so the fixture has to be there first. A card
        // stored without one is ignored.
        if (tie.fixture != null && J.Obj(J.Get(map, "scorecard")) is { } card)
            tie.scorecard = registry.ScorecardForMatchDayFromJson(card, tie.fixture);
        return tie;
    }

    /// <summary>
    /// A past run names its opponent by text and not by number, so it needs no registry and stays
    /// readable whatever clubs that holds.
    /// </summary>
    private static KnockoutCupRun RunFromJson(Dictionary<string, object?> map) => new()
    {
        year = J.Int(J.Get(map, "year")),
        division = J.Division(J.Get(map, "division")),
        entryRound = J.Int(J.Get(map, "entryRound")),
        lastRound = J.Int(J.Get(map, "lastRound")),
        roundCount = J.Int(J.Get(map, "roundCount")),
        won = J.Bool(J.Get(map, "won")),
        opponent = J.Name(J.Get(map, "opponent")),
        marginRuns = J.Int(J.Get(map, "marginRuns")),
        marginWickets = J.Int(J.Get(map, "marginWickets")),
        tied = J.Bool(J.Get(map, "tied")),
        prizeMoney = J.Int(J.Get(map, "prizeMoney")),
        coins = J.Int(J.Get(map, "coins")),
        championsLeague = J.Bool(J.Get(map, "championsLeague")),
    };

    /// <summary>
    /// For clubs that must be there: the number goes to the registry without a check for absence.
    /// The winner of a tie can't be read this way.
    /// </summary>
    private Team Team(Dictionary<string, object?>? map, string key) => registry.TeamAt(J.Int(J.Get(map, key)));

    /// <summary>
    /// The list gets one element for each entry of the array, in the same order, so rounds and ties
    /// keep their positions.
    /// </summary>
    private static List<T> Each<T>(Dictionary<string, object?>? map, string key, Func<Dictionary<string, object?>?, T> read) =>
        J.ArrOrEmpty(J.Get(map, key)).ConvertAll(item => read(J.Obj(item)));
}
