/*
 * Turns the document's text into a complete Game. FromJson builds the league first, since the
 * club, the bowling plan and the registry come from it, then the seasons, the remaining sections
 * and finally the match in progress, which looks into several of them. After that it fills gaps,
 * runs the deserialization hooks, builds the state processors and applies the coach locks. A
 * document without a league, a valid user club, seasons or divisions is refused with an exception,
 * while many smaller gaps get defaults.
 */
namespace Kestova.Career;

/// <summary>
/// Rebuilds a career from its document, on any thread and next to an open career: it reads nothing of
/// <see cref="GameManager"/> and draws nothing from the game's own chance.
/// </summary>
public static partial class JsonGameDeserializer
{
    public static Game FromJsonString(string text) => FromJson(JsonReader.ParseObject(text));

    public static Game FromJson(Dictionary<string, object?>? root)
    {
        if (root == null) throw new FormatException("The document holds no career");
        var game = JsonHydrate.Alloc<Game>();
        game.league = LeagueFromJson(J.Obj(J.Get(root, "league")) ?? throw new FormatException("The career has no league"));
        Team club = game.league.playerTeam;

        ReadProgressAndEconomy(game, root);
        // The plan refers to players by their place in the club's squad, so the league must be
        // read before it. A plan without a saved maker counts as made by hand unless it is empty.
        game.bowlingLineup = BowlingLineupFromJson(J.Arr(J.Get(root, "bowlingLineup")), club);
        // Older careers don't say who made their plan.
        game.bowlingLineup.isByHand = J.Bool(J.Get(root, "bowlingLineupByHand"), fallback: !game.bowlingLineup.isEmpty());
        if (J.Arr(J.Get(root, "fieldSetups")) is { } fields)
            game.fieldSetups = fields.ConvertAll(item => JsonPlayerDeserializer.FieldSetupFromJson(J.Obj(item)));

        // Extra teams and players without a roster must be in the registry before the seasons are
        // read through it. The cup and the match in progress use this same registry later, so they
        // meet the same team and player objects.
        var registry = new JsonSeasonDeserializer(game.league.teams);
        registry.AppendExtraTeams(J.Arr(J.Get(root, "extraTeams"), J.Growing)?.ConvertAll(item => JsonPlayerDeserializer.TeamFromJson(J.Obj(item))));
        registry.RegisterRosterPlayers();
        registry.RegisterOrphans(J.Arr(J.Get(root, "orphanPlayers"), J.Growing)?.ConvertAll(item => JsonPlayerDeserializer.PlayerFromJson(J.Obj(item))));
        if (J.Obj(J.Get(root, "seasonManager")) is { } seasons) game.seasonManager = registry.SeasonManagerFromJson(seasons);
        // Nothing of a career works without a season and its divisions, not even its next save.
        if (game.seasonManager is not { seasons: [.., { } latest], divisions.Count: > 0 }) throw new FormatException("The career has no seasons or no divisions");
        // The last season in the list stands in for a missing current one. LiveScorecard needs it
        // to restore an unfiled league match.
        game.seasonManager.currentSeason ??= latest;

        // A career without a training centre could never be saved again.
        game.training = J.Obj(J.Get(root, "training")) is { } training ? new JsonTrainingDeserializer(club.players).TrainingFromJson(training) : new Training();
        if (J.Obj(J.Get(root, "youthAcademyManager")) is { } academy) game.youthAcademyManager = JsonMiscDeserializer.YouthAcademyManagerFromJson(academy);
        if (J.Obj(J.Get(root, "market")) is { } market) game.market = JsonMiscDeserializer.MarketFromJson(market);
        if (J.Obj(J.Get(root, "tournamentManager")) is { } tournaments)
            game.tournamentManager = new JsonTournamentDeserializer(club).TournamentManagerFromJson(tournaments);
        ReadFacilities(game, root);
        // Challenges, cup, objectives and transfer market are read even when their section is
        // missing, so those readers receive null and choose the result.
        game.dailyChallengeManager = new JsonChallengeDeserializer(club.players).ManagerFromJson(J.Obj(J.Get(root, "dailyChallengeManager")));
        ReadMeta(game, root);
        if (J.Obj(J.Get(root, "legendsGameManager")) is { } legends) game.legendsGameManager = LegendsManagerFromJson(legends, club);
        game.knockoutCupManager = new JsonCupDeserializer(registry).ManagerFromJson(J.Obj(J.Get(root, "knockoutCupManager")));
        game.boardObjectives = JsonBoardDeserializer.FromJson(J.Obj(J.Get(root, "boardObjectives")));
        game.transferMarket = JsonTransferMarketDeserializer.FromJson(J.Obj(J.Get(root, "transferMarket")));
        // Must follow the seasons, tournaments, legends match and cup, because LiveScorecard
        // searches them for the fixture. Moved up, it would find nothing and drop the match.
        RestoreCurrentUserMatchController(game, registry, J.Obj(J.Get(root, "currentUserMatchController")));

        // Comes before the hooks and buildGameStateProcessors, so that both find these sections
        // filled.
        EnsureBaselineFields(game);
        // Null means that the document has no locks; game.coaches is then not set here and
        // LockCoaches does nothing. Otherwise the full list goes in before the hooks run, and the
        // locks are applied at the end.
        List<object?>? coachLocks = J.Arr(J.Get(root, "coachesLocked"));
        if (coachLocks != null) game.coaches = Coach.getAllCoaches();
        JsonHydrate.RunOnDeserialized(game);
        game.gameStateProcessors = [.. game.buildGameStateProcessors()];
        LockCoaches(game, coachLocks);
        return game;
    }

    /// <summary>
    /// Inverts LeagueTypeTag by trying each enum value, so the tags are kept in one place only. The
    /// cast to a nullable type matters: without it, an unknown tag would give the enum's zero value
    /// instead of the exception.
    /// </summary>
    public static LeagueType LeagueTypeFromTag(string? tag) =>
        Enum.GetValues<LeagueType>().Where(type => JsonGameSerializer.LeagueTypeTag(type) == tag).Select(type => (LeagueType?)type).FirstOrDefault()
        ?? throw new InvalidOperationException($"Unmapped LeagueType tag '{tag}' — add it to {nameof(JsonGameSerializer.LeagueTypeTag)}.");

    private static League LeagueFromJson(Dictionary<string, object?> map)
    {
        List<Team> teams = J.ArrOrEmpty(J.Get(map, "teams")).ConvertAll(item => JsonPlayerDeserializer.TeamFromJson(J.Obj(item)));
        int user = J.Int(J.Get(map, "playerTeam"));
        // The user's club is saved as an index into the teams. With 10 teams, 0 to 9 pass; an
        // empty list fails for any index.
        if (user < 0 || user >= teams.Count) throw new FormatException($"The user's club is number {user} of {teams.Count}");
        var league = JsonHydrate.Alloc<League>();
        league.playerTeam = teams[user];
        league.leagueType = LeagueTypeFromTag(J.Str(J.Get(map, "leagueType")));
        league.leagueName = J.Name(J.Get(map, "leagueName")) ?? "Qov";
        league.leagueLogo = J.Str(J.Get(map, "leagueLogo")) ?? "logo";
        league.teams = teams;
        league.indiaTeams = ResolveTeamBucket("indiaTeams");
        league.australiaTeams = ResolveTeamBucket("australiaTeams");
        league.englandTeams = ResolveTeamBucket("englandTeams");
        league.southAfricaTeams = ResolveTeamBucket("southAfricaTeams");
        league.pakistanTeams = ResolveTeamBucket("pakistanTeams");
        league.bangladeshTeams = ResolveTeamBucket("bangladeshTeams");
        if (J.Str(J.Get(map, "country")) is { } country) league.country = Country.parseCountry(country);
        return league;

        // Buckets hold indices, so each entry becomes the same Team object as in league.teams.
        // Entries that aren't valid indices are dropped silently, unlike the user's club, which
        // must resolve.
        List<Team> ResolveTeamBucket(string key) =>
            [.. from item in J.ArrOrEmpty(J.Get(map, key)) let index = J.Int(item, -1) where index >= 0 && index < teams.Count select teams[index]];
    }

    private static BowlingLineup BowlingLineupFromJson(List<object?>? slots, Team club)
    {
        // No saved slots means a new plan for 20 overs; otherwise the plan is as long as the saved
        // list.
        if (slots is not { Count: > 0 }) return new BowlingLineup(20);
        var plan = new BowlingLineup(slots.Count);
        for (int i = 0; i < slots.Count; i++)
        {
            // A negative or missing place leaves the slot empty. A place beyond the squad is an
            // error: with 15 players, 14 is the last one accepted.
            int place = J.Int(slots[i], -1);
            if (place >= club.players.Count) throw new FormatException($"The bowling plan names player {place} of {club.players.Count}");
            if (place >= 0) plan.lineup[i] = club.players[place];
        }
        return plan;
    }

    /// <summary>Sections that older careers lack altogether.</summary>
    private static void EnsureBaselineFields(Game game)
    {
        game.gameStateProcessors ??= [];
        game.tutorial ??= new Tutorial();
        game.stadium ??= new Stadium();
        game.timelineManager ??= new TimelineManager();
        game.simulationSettings ??= new SimulationSettings();
        game.market ??= new Market();
        game.checkpointManager ??= new CheckpointManager();
        if (string.IsNullOrEmpty(game.leaderboardID)) game.initLeaderboardID();
    }

    /// <summary>The listed coaches are shared by all careers, so a career's own locks need coaches of their own.</summary>
    private static void LockCoaches(Game game, List<object?>? locks)
    {
        // Locks go by position in the coach list, so that order is part of the saved format. With
        // one saved lock and three coaches, the first takes the saved value and the other two keep
        // their listed state.
        if (locks == null || game.coaches == null) return;
        game.coaches = [.. game.coaches.Select((coach, i) => new Coach(coach.name, coach.spriteName, coach.bonus, coach.bonusSpriteName,
            coach.longDescription, i < locks.Count ? J.Bool(locks[i]) : coach.isLocked))];
    }
}
