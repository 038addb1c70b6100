/*
 * Rebuilds divisions, seasons, fixtures and season totals from parsed JSON maps, turning club and
 * player numbers back into shared objects. A number is just a position in teams or playersById, so
 * the lists must be filled in the writer's order before any record is read: clubs from the
 * constructor, AppendExtraTeams, RegisterRosterPlayers, then RegisterOrphans.
 * SeasonManagerFromJson reads divisions first and then seasons, each of which reads its calendar,
 * scorecards, cache and totals. Keyed records look clubs up strictly through TeamAt, while the
 * keyless lines of the totals go through Line, which gives null for an unknown number.
 */
using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// The reading side of <see cref="JsonSeasonSerializer"/>: the same clubs and players in the same order,
/// then the records that name them by number. A number outside the registry fails the read.
/// </summary>
public sealed partial class JsonSeasonDeserializer(IEnumerable<Team> clubs)
{
    /// <summary>
    /// A club's number is its place here. The list is a copy, so appending extra teams leaves the
    /// caller's collection alone.
    /// </summary>
    private readonly List<Team> teams = [.. clubs];
    /// <summary>
    /// A player's number is the place he took when first registered; inserting or removing in the
    /// middle would make later numbers name other people.
    /// </summary>
    private readonly List<Player> playersById = [];
    /// <summary>
    /// Compares by identity, so two separate players with equal contents still get a number each.
    /// </summary>
    private readonly HashSet<Player> registered = new(ReferenceEqualityComparer.Instance);

    /// <summary>
    /// Extra clubs take the next free numbers: after 10 clubs the first extra is number 10. Call it
    /// before RegisterRosterPlayers, which walks only the clubs present at that moment. Null adds
    /// nothing, and a club given twice is held twice.
    /// </summary>
    public void AppendExtraTeams(IEnumerable<Team>? extra) => teams.AddRange(extra ?? []);

    /// <summary>
    /// Numbers players club by club, the current squad before the former players. If the first club
    /// has 2 players and 1 former player, they become 0, 1 and 2, and the second club starts at 3.
    /// </summary>
    public void RegisterRosterPlayers()
    {
        foreach (Team club in teams)
        {
            foreach (Player player in club.players) Register(player);
            foreach (Player player in club.formerPlayers) Register(player);
        }
    }

    /// <summary>
    /// Gives numbers to players who are in no club's lists. It belongs after the rosters, or every
    /// roster number would shift. Null is taken as nobody.
    /// </summary>
    public void RegisterOrphans(IEnumerable<Player>? players)
    {
        foreach (Player player in players ?? []) Register(player);
    }

    public void Register(Player player)
    {
        // Add returns false for an object already seen, so a player met again keeps his first
        // number and uses up no new one.
        if (registered.Add(player)) playersById.Add(player);
    }

    /// <summary>
    /// With 10 clubs, 0 to 9 are found, while -1 and 10 throw a FormatException that reports the
    /// bad number and the count.
    /// </summary>
    public Team TeamAt(int index) => index >= 0 && index < teams.Count
        ? teams[index]
        : throw new FormatException($"There is no club number {index} among {teams.Count}");

    /// <summary>
    /// Strict like TeamAt; the lines of the totals use Line.Player instead, where an unknown number
    /// gives null.
    /// </summary>
    public Player PlayerById(int id) => id >= 0 && id < playersById.Count
        ? playersById[id]
        : throw new FormatException($"There is no player number {id} among {playersById.Count}");

    public SeasonManager SeasonManagerFromJson(Dictionary<string, object?> map)
    {
        var manager = JsonHydrate.Alloc<SeasonManager>();
        manager.currentYear = J.Year(J.Get(map, "currentYear"), 2026);
        // Must come before the seasons, because SeasonFromJson searches manager.divisions for an
        // object to share.
        manager.divisions = J.ArrOrEmpty(J.Get(map, "divisions")).ConvertAll(item => DivisionFromJson(J.Obj(item)));
        manager.seasons = J.ArrOrEmpty(J.Get(map, "seasons"), J.Growing).ConvertAll(item => SeasonFromJson(J.Obj(item), manager));
        // The writer puts null when there is no current season and -1 when that season is not in
        // the list; either way currentSeason is left unset. A number past the end fails: 3 is
        // refused when there are 3 seasons.
        int current = J.Int(J.Get(map, "currentSeason"), -1);
        if (current >= 0)
            manager.currentSeason = current < manager.seasons.Count
                ? manager.seasons[current]
                : throw new FormatException($"There is no season number {current} among {manager.seasons.Count}");
        return manager;
    }

    public MatchDayCalendarItem TournamentMatchDayFromJson(Dictionary<string, object?>? map) => MatchDayFromJson(map);

    public MatchDayCalendarItem MatchDayFromJson(Dictionary<string, object?>? map)
    {
        var fixture = JsonHydrate.Alloc<MatchDayCalendarItem>();
        // Both clubs go through TeamAt, so a fixture with an unknown club fails the whole read.
        fixture.homeTeam = Team(map, "home");
        fixture.awayTeam = Team(map, "away");
        fixture.matchNumber = J.Int(J.Get(map, "matchNumber"));
        fixture.dateTime = J.Date(J.Get(map, "dateTime"), J.Epoch);
        fixture.weatherConditions = new WeatherConditions(J.Str(J.Get(map, "weatherType"))!, J.Int(J.Get(map, "weatherTemp")));
        string? pitch = J.Str(J.Get(map, "pitch"));
        // Only the pitch's type is in the document; its conditions are looked up by that name. An
        // unknown name throws InvalidOperationException, not the FormatException used for bad
        // numbers.
        fixture.pitchConditions = PitchConditions.getAllPitchConditions().Find(conditions => conditions.type == pitch)
            ?? throw new InvalidOperationException($"Unknown pitch type: {pitch}");
        fixture.matchType = new MatchType(J.Str(J.Get(map, "matchType"))!);
        fixture.opponentUser = PvpUserFromJson(J.Obj(J.Get(map, "opponentUser")));
        // The writer leaves this key out unless the level is above zero, so its absence is normal.
        fixture.groundLevel = J.Int(J.Get(map, "groundLevel"));
        // Comes after the fields are set, so that whatever it runs finds the fixture filled in.
        JsonHydrate.RunOnDeserialized(fixture);
        return fixture;
    }

    private static PVPUser? PvpUserFromJson(Dictionary<string, object?>? map) => map == null ? null : new PVPUser
    {
        name = J.Name(J.Get(map, "name")),
        cloudUID = J.Str(J.Get(map, "cloudUID")),
        teamID = J.Str(J.Get(map, "teamID")),
        teamOVR = J.Int(J.Get(map, "teamOVR")),
        timestampTicks = J.Long(J.Get(map, "timestampTicks")),
        deviceOS = J.Str(J.Get(map, "deviceOS")),
        appVersion = J.Str(J.Get(map, "appVersion")),
    };

    private Team Team(Dictionary<string, object?>? map, string key) => TeamAt(J.Int(J.Get(map, key)));

    private Division DivisionFromJson(Dictionary<string, object?>? map)
    {
        // The order of the clubs matters beyond this object: MatchManagerDivision compares it when
        // it looks for a division to share.
        var division = new Division(
            J.ArrOrEmpty(J.Get(map, "teams")).ConvertAll(item => TeamAt(J.Int(item))),
            J.Division(J.Get(map, "number")),
            [.. J.ArrOrEmpty(J.Get(map, "winnings")).Select(item => J.Int(item))]);
        // When the list is absent, the value left by the constructor stays; an empty list does
        // replace it.
        if (J.Arr(J.Get(map, "reputationChange")) is { } change) division.reputationChange = change.ConvertAll(item => J.Int(item));
        return division;
    }

    private Season SeasonFromJson(Dictionary<string, object?>? map, SeasonManager manager)
    {
        Division division = DivisionFromJson(J.Obj(J.Get(map, "division")));
        var season = JsonHydrate.Alloc<Season>();
        // The division just read serves as a search key. If number and club order both match one
        // of the manager's divisions, that object is used; otherwise, as for a season with other
        // clubs, the season keeps its own.
        season.division = MatchManagerDivision(manager, division) ?? division;
        season.year = J.Year(J.Get(map, "year"));
        // Null stays null here instead of becoming an empty list, since the serializer recognises
        // seasons it may keep as text by their null calendar. It is set before the cards, which
        // the writer links to fixtures by position in this calendar.
        season.calendar = J.Arr(J.Get(map, "calendar"))?.ConvertAll(item => MatchDayFromJson(J.Obj(item)));
        season.prizeMoneyAwarded = J.Bool(J.Get(map, "prizeMoneyAwarded"));
        season.scorecards = J.ArrOrEmpty(J.Get(map, "scorecards")).ConvertAll(item => ScorecardFromJson(J.Obj(item), season));
        if (J.Obj(J.Get(map, "scrubbedCache")) is { } cache) season.scrubbedSeasonCache = ScrubbedCacheFromJson(cache);
        if (J.Obj(J.Get(map, "totals")) is { } totals) season.totals = TotalsFromJson(totals);
        season.foldFailed = J.Bool(J.Get(map, "foldFailed"));
        // The writer omits this key when there are no cup cards, so the usual result is an empty
        // list.
        season.cupScorecards = J.ArrOrEmpty(J.Get(map, "cupScorecards")).ConvertAll(item => ScorecardFromJson(J.Obj(item), season));
        return season;
    }

    /// <summary>A season of today's divisions shares their very object, as it did when it was saved.</summary>
    private static Division? MatchManagerDivision(SeasonManager manager, Division read) => manager.divisions.Find(division =>
        division.divisonNumber == read.divisonNumber && JsonSeasonSerializer.SameOrder(division.teams, read.teams));

    private ScrubbedSeasonCache ScrubbedCacheFromJson(Dictionary<string, object?> map)
    {
        var cache = JsonHydrate.Alloc<ScrubbedSeasonCache>();
        // A null winner leaves the field untouched, but a number outside the registry still fails.
        if (J.IntOrNull(J.Get(map, "playoffWinner")) is { } winner) cache.playoffWinner = TeamAt(winner);
        cache.leaguePositions = J.ArrOrEmpty(J.Get(map, "leaguePositions")).ConvertAll(item => TeamAt(J.Int(item)));
        cache.pointsScored = TeamMap(map, "pointsScored", v => J.Int(v));
        cache.matchesPlayed = TeamMap(map, "matchesPlayed", v => J.Int(v));
        cache.matchesWon = TeamMap(map, "matchesWon", v => J.Int(v));
        cache.matchesLost = TeamMap(map, "matchesLost", v => J.Int(v));
        cache.nrr = TeamMap(map, "nrr", v => (float)J.Dbl(v));
        // Left out by the writer when empty; TeamMap then gives an empty map, not null.
        cache.matchesNoResult = TeamMap(map, "matchesNoResult", v => J.Int(v));
        return cache;
    }

    /// <summary>
    /// Reads an object whose keys are club numbers as text, the form TeamMapToJson writes.
    /// </summary>
    private Dictionary<Team, T> TeamMap<T>(Dictionary<string, object?> map, string key, Func<object?, T> value)
    {
        var read = new Dictionary<Team, T>();
        // The key "12" gives club 12. Only digits with an optional leading sign parse, whatever
        // the machine's culture; "-1" parses and is then refused by TeamAt. Two keys for one club,
        // such as "1" and "01", leave the later value.
        foreach (var (index, item) in J.Obj(J.Get(map, key)) ?? [])
            read[TeamAt(int.Parse(index, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture))] = value(item);
        return read;
    }

    private SeasonTotals TotalsFromJson(Dictionary<string, object?> map)
    {
        var totals = new SeasonTotals();
        // A line whose player number names nobody is dropped, because its figures would belong to
        // no one. Match lines below are kept even when their names resolve to null.
        foreach (object? item in J.ArrOrEmpty(J.Get(map, "players")))
            if (PlayerLineFromJson(new Line(this, J.ArrOrEmpty(item))) is { } line) totals.players.Add(line);
        foreach (object? item in J.ArrOrEmpty(J.Get(map, "matches")))
            totals.matches.Add(MatchLineFromJson(new Line(this, J.ArrOrEmpty(item))));
        return totals;
    }

    // Initialisers run in the order in which they are written, which is the order of the values in a line.
    private static PlayerSeasonLine? PlayerLineFromJson(Line l) => l.Player() is not { } player ? null : new PlayerSeasonLine
    {
        player = player, bowlOrder = l.Int(), matches = l.Int(), won = l.Int(), innings = l.Int(), runs = l.Int(), balls = l.Int(),
        outs = l.Int(), notOuts = l.Int(), fours = l.Int(), sixes = l.Int(),
        fifties = l.Int(), hundreds = l.Int(), ducks = l.Int(), high = l.Int(), highNotOut = l.Bool(),
        bestRuns = l.Int(), bestBalls = l.Int(), bestFours = l.Int(), bestSixes = l.Int(), bestNotOut = l.Bool(), bestAgainst = l.Team(),
        outCaught = l.Int(), outBowled = l.Int(), outLbw = l.Int(), outRunOut = l.Int(),
        bowledIn = l.Int(), ballsBowled = l.Int(), runsConceded = l.Int(), wickets = l.Int(), maidens = l.Int(), dots = l.Int(),
        wides = l.Int(), noBalls = l.Int(), fourWickets = l.Int(), fiveWickets = l.Int(),
        tookCaught = l.Int(), tookBowled = l.Int(), tookLbw = l.Int(),
        bestWickets = l.Int(), bestConceded = l.Int(), bestSpellBalls = l.Int(), bestSpellAgainst = l.Team(),
        catches = l.Int(), runOuts = l.Int(), motm = l.Int(),
    };

    /// <summary>
    /// Takes 32 values in the order of MatchLineToJson. Swapping two initialisers shifts values
    /// without any error; a new field belongs at the end on both sides, where shorter lines read as
    /// defaults.
    /// </summary>
    private static ClubMatchLine MatchLineFromJson(Line l) => new()
    {
        number = l.Int(), date = l.Date(), type = l.Name(), opponent = l.Team()!, home = l.Bool(), battedFirst = l.Bool(),
        runs = l.Int(), wickets = l.Int(), balls = l.Int(), theirRuns = l.Int(), theirWickets = l.Int(), theirBalls = l.Int(),
        result = l.Int(), byRuns = l.Bool(), margin = l.Int(), superOver = l.Bool(), dls = l.Bool(), motm = l.Player(), motmName = l.Name(),
        topBat = l.Player(), topBatRuns = l.Int(), topBatBalls = l.Int(), topBatNotOut = l.Bool(),
        topBowl = l.Player(), topBowlWickets = l.Int(), topBowlRuns = l.Int(),
        theirTopBat = l.Name(), theirTopBatRuns = l.Int(), theirTopBatBalls = l.Int(),
        theirTopBowl = l.Name(), theirTopBowlWickets = l.Int(), theirTopBowlRuns = l.Int(),
    };

    /// <summary>Walks along the values of one line. Past the end there are only defaults; a number that names nobody gives none.</summary>
    private sealed class Line(JsonSeasonDeserializer registry, List<object?> values)
    {
        /// <summary>
        /// Shared by all the readers below, so each call uses up one value, even when that value
        /// turns out to be unusable.
        /// </summary>
        private int next;

        /// <summary>
        /// For a line holding [5, 2], two calls give 5 and 2, and every later call gives null,
        /// which the typed readers turn into their defaults.
        /// </summary>
        private object? Next() => next < values.Count ? values[next++] : null;
        public int Int() => J.Int(Next());
        public bool Bool() => J.Bool(Next());
        public string Name() => J.Name(Next()) ?? "";
        public DateTime Date() => J.Date(Next(), J.Epoch);
        public Player? Player() => At(registry.playersById);
        public Team? Team() => At(registry.teams);

        /// <summary>
        /// Null, negative and too large numbers all give null without throwing, so one lost name
        /// does not stop the rest of the line from being read.
        /// </summary>
        private T? At<T>(List<T> list) where T : class =>
            J.IntOrNull(Next()) is { } id && id >= 0 && id < list.Count ? list[id] : null;
    }
}
