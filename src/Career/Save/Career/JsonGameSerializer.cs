/*
 * Turns a live Game into a JObj tree, which ToJsonString passes to JsonWriter as text. GameToJson
 * has SeasonRegistry number the clubs and players first, and later sections name a club or player
 * by its place in a list. The player's own club is written directly, while other clubs go through
 * TeamSerializationCache. WarmFragmentCaches fills the same stores ahead of a save, one piece per
 * MoveNext.
 */
namespace Kestova.Career;

/// <summary>
/// Writes the whole career as one document. Its key order, and the order in which clubs and players get
/// their numbers, are the format: <see cref="JsonGameDeserializer"/> builds the same registry.
/// </summary>
public static partial class JsonGameSerializer
{
    /// <summary>
    /// Builds and writes on the calling thread, so the main-thread rule of GameToJson holds here
    /// too.
    /// </summary>
    public static string ToJsonString(Game game) => JsonWriter.Serialize(GameToJson(game));

    /// <summary>A snapshot that holds no live object, so that a worker may write it. Main thread only.</summary>
    public static JObj GameToJson(Game game)
    {
        SeasonSerializationCache.OnBeforeSerialize(game);
        Team club = game.league.playerTeam;
        // One registry serves the extra clubs, the season, the match and the cups, so that a
        // number means the same club or player in each.
        var (registry, orphans) = SeasonRegistry(game);

        var root = new JObj(64)
            .Set("orphanPlayers", JArr.Map(orphans, JsonPlayerSerializer.PlayerToJson))
            .Set("extraTeams", JArr.Map(registry.ExtraTeams, TeamSerializationCache.ToJson))
            .Set("seasonManager", registry.SeasonManagerToJson(game.seasonManager));
        // The EmitHot methods add to the same root, so their place among the Set calls decides
        // where their keys stand in the format.
        EmitHotProgress(root, game);
        root.Set("league", LeagueToJson(game.league));
        EmitHotEconomy(root, game);
        // An empty slot stays null and a player who isn't at the club becomes -1: the player at
        // place 3, nobody and a stranger give [3, null, -1].
        root.Set("bowlingLineup", JArr.Map(game.bowlingLineup?.lineup, player => player == null ? null : ReferenceIndexOf(club.players, player)))
            .Set("bowlingLineupByHand", game.bowlingLineup?.isByHand == true)
            .Set("fieldSetups", JArr.Map(game.fieldSetups, JsonPlayerSerializer.FieldSetupToJson))
            .Set("training", new JsonTrainingSerializer(club.players).TrainingToJson(game.training))
            .Set("youthAcademyManager", JsonMiscSerializer.YouthAcademyManagerToJson(game.youthAcademyManager))
            .Set("market", JsonMiscSerializer.MarketToJson(game.market))
            .Set("auctionManager", new JObj(1).Set("currentAuction", null))
            .Set("tournamentManager", new JsonTournamentSerializer(club).TournamentManagerToJson(game.tournamentManager));
        EmitHotFacilities(root, game);
        root.Set("dailyChallengeManager", new JsonChallengeSerializer(club.players).ManagerToJson(game.dailyChallengeManager));
        EmitHotMeta(root, game);
        root.Set("legendsGameManager", LegendsManagerToJson(game.legendsGameManager, club))
            .Set("currentUserMatchController", MatchControllerToJson(game, registry))
            .Set("knockoutCupManager", new JsonCupSerializer(registry).ManagerToJson(game.knockoutCupManager))
            .Set("boardObjectives", JsonBoardSerializer.ToJson(game.boardObjectives));
        if (JsonTransferMarketSerializer.HasAnything(game.transferMarket))
            root.Set("transferMarket", JsonTransferMarketSerializer.ToJson(game.transferMarket));
        return root;
    }

    /// <summary>Everybody a record of this career can name, and the players whom only records still know.</summary>
    public static (JsonSeasonSerializer Registry, List<Player> Orphans) SeasonRegistry(Game game)
    {
        // The order matters: league clubs, clubs from the season manager, cup clubs, roster
        // players, and orphans last, since an orphan is a player whom no roster has supplied.
        // Swapping steps would change the numbers.
        var registry = new JsonSeasonSerializer(game.league.teams);
        registry.DiscoverExtraTeams(game.seasonManager);
        registry.DiscoverCupTeams(JsonCupSerializer.Teams(game.knockoutCupManager).Concat(JsonCupSerializer.KeptTeams(game.seasonManager)));
        registry.RegisterRosterPlayers();
        var cups = JsonCupSerializer.Scorecards(game.knockoutCupManager).Concat(JsonCupSerializer.KeptScorecards(game.seasonManager));
        return (registry, registry.CollectOrphans(game.seasonManager, cups));
    }

    /// <summary>
    /// Compares identity, not equality, so two players with equal data keep separate places. The
    /// first match wins, and -1 means the item isn't in the list; JsonPlayerDeserializer.At reads
    /// -1 back as nobody.
    /// </summary>
    public static int ReferenceIndexOf<T>(List<T> list, T? item) where T : class
    {
        for (int i = 0; i < list.Count; i++)
            if (ReferenceEquals(list[i], item)) return i;
        return -1;
    }

    /// <summary>
    /// The tags are spelled out, so renaming an enum member leaves them as they are. A league
    /// without a tag stops the save with an exception.
    /// </summary>
    public static string LeagueTypeTag(LeagueType type) => type switch
    {
        LeagueType.INDIA => "india",
        LeagueType.PAKISTAN => "pakistan",
        LeagueType.BANGLADESH => "bangladesh",
        LeagueType.AUSTRALIA => "australia",
        LeagueType.NEW_ZEALAND => "newZealand",
        LeagueType.UNITED_KINGDOM => "unitedKingdom",
        LeagueType.SOUTH_AFRICA => "southAfrica",
        LeagueType.SRI_LANKA => "sriLanka",
        LeagueType.AFGHANISTAN => "afghanistan",
        LeagueType.WEST_INDIES => "westIndies",
        _ => throw new InvalidOperationException($"Unmapped LeagueType '{type}' — add it to {nameof(LeagueTypeTag)}."),
    };

    /// <summary>Fills the stores of kept texts, one piece a step. Ends when another career is opened.</summary>
    public static IEnumerator<object?> WarmFragmentCaches(Game game)
    {
        if (GameManager.currentGame != game) yield break;
        JsonSeasonSerializer registry = SeasonRegistry(game).Registry;
        using var pieces = WarmPieces(game, registry).GetEnumerator();
        // Checked again after each pause, since another career may have been opened while the
        // caller held the iterator.
        while (GameManager.currentGame == game)
        {
            SeasonSerializationCache.OnBeforeSerialize(game);
            if (!pieces.MoveNext()) yield break;
            yield return null;
        }
    }

    private static IEnumerable<object?> WarmPieces(Game game, JsonSeasonSerializer registry)
    {
        foreach (object? piece in registry.WarmFragmentCaches(game.seasonManager)) yield return piece;
        // The league's list is copied because the loop pauses at each yield, and a List changed
        // while it is enumerated makes the next step throw.
        foreach (Team team in registry.ExtraTeams.Concat(game.league.teams.ToArray()))
        {
            // LeagueTeamsToJson writes this club without the cache, so a kept text would go unused
            // there.
            if (team == game.league.playerTeam) continue;
            TeamSerializationCache.ToJson(team);
            yield return null;
        }
    }

    /// <summary>
    /// playerTeam and the country buckets hold places in league.teams, so a club's data stands once
    /// in this section and the places are only right beside the teams array of the same snapshot.
    /// </summary>
    private static JObj LeagueToJson(League league) => new JObj(12)
        .Set("leagueType", LeagueTypeTag(league.leagueType))
        .Set("leagueName", league.leagueName)
        .Set("leagueLogo", league.leagueLogo)
        .Set("teams", LeagueTeamsToJson(league))
        .Set("playerTeam", ReferenceIndexOf(league.teams, league.playerTeam))
        .Set("indiaTeams", Bucket(league, league.indiaTeams))
        .Set("australiaTeams", Bucket(league, league.australiaTeams))
        .Set("englandTeams", Bucket(league, league.englandTeams))
        .Set("southAfricaTeams", Bucket(league, league.southAfricaTeams))
        .Set("pakistanTeams", Bucket(league, league.pakistanTeams))
        .Set("bangladeshTeams", Bucket(league, league.bangladeshTeams))
        .Set("country", league.country?.name);

    private static JArr LeagueTeamsToJson(League league)
    {
        // One allowance for the whole loop: it is passed by reference, so what one club uses up is
        // gone for the clubs after it.
        int mayKeep = TeamSerializationCache.KeptAfreshPerSave;
        var teams = new JArr(league.teams.Count);
        foreach (Team team in league.teams)
            teams.Add(team == league.playerTeam ? JsonPlayerSerializer.TeamToJson(team) : TeamSerializationCache.ToJsonOrWritten(team, ref mayKeep));
        return teams;
    }

    /// <summary>
    /// A missing bucket is written as an empty array. Clubs at places 4 and 7 of the league give
    /// [4, 7].
    /// </summary>
    private static JArr Bucket(League league, List<Team>? bucket) => JArr.MapRequired(bucket ?? [], team => ReferenceIndexOf(league.teams, team));
}
