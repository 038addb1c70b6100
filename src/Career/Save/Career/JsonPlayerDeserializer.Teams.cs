namespace Kestova.Career;

public static partial class JsonPlayerDeserializer
{
    private static readonly Lazy<Dictionary<string, TeamName>> teamNames = ByKey(TeamName.getAllTeamNames, name => name.postfix);
    private static readonly Lazy<Dictionary<string, Location>> locations = ByKey(Location.getAllLocations, JsonPlayerSerializer.LocationKey);
    /// <summary>
    /// Keyed by position.name, so a renamed position is no longer found in older field setups.
    /// </summary>
    private static readonly Lazy<Dictionary<string, FieldingPosition>> positions = ByKey(() => FieldingPosition.All, position => position.name);

    public static Location? LocationOrNull(string? text) => Find(locations, text);

    public static Team TeamFromJson(Dictionary<string, object?>? map)
    {
        var team = JsonHydrate.Alloc<Team>();
        team.name = J.Name(J.Get(map, "name"))!;
        team.foundedAs = J.Name(J.Get(map, "foundedAs"));
        team.teamName = TeamNameFromJson(J.Name(J.Get(map, "teamName")), J.Str(J.Get(map, "customTeamNameSprite")))!;
        team.location = LocationOrNull(J.Str(J.Get(map, "location")))!;
        team.color = new VornColor(J.Str(J.Get(map, "color"))!);
        team.spriteName = J.Str(J.Get(map, "spriteName"))!;
        team.useDefaultTeamLineup = J.Bool(J.Get(map, "useDefaultTeamLineup"));
        team.players = J.ArrOrEmpty(J.Get(map, "players")).ConvertAll(item => PlayerFromJson(J.Obj(item)));
        team.formerPlayers = J.ArrOrEmpty(J.Get(map, "formerPlayers"), J.Growing).ConvertAll(item => PlayerFromJson(J.Obj(item)));
        // Needs team.players in its saved order, since the place is an index into it. With 15
        // players, 0 to 14 name somebody, while -1 and 15 give null.
        team.teamCaptain = At(team.players, J.Get(map, "teamCaptain"));
        team.standInKeeper = At(team.players, J.Get(map, "standInKeeper"));
        team.armbandPromiseBrokenIn = J.Int(J.Get(map, "armbandPromiseBrokenIn"));
        // Runs once the fields are filled, so the hook sees the whole club.
        JsonHydrate.RunOnDeserialized(team);
        return team;
    }

    /// <summary>
    /// Positions that aren't found are dropped, so a setup can come back shorter than it was saved:
    /// nine texts with one unknown give eight positions.
    /// </summary>
    public static FieldSetup FieldSetupFromJson(Dictionary<string, object?>? map) => new(J.Name(J.Get(map, "name"))!,
        [.. J.ArrOrEmpty(J.Get(map, "positions")).Select(item => Find(positions, J.Str(item))).OfType<FieldingPosition>()]);

    /// <summary>The player at a saved place of a list; none for a place outside it.</summary>
    public static Player? At(List<Player> players, object? place) =>
        J.IntOrNull(place) is { } index && index >= 0 && index < players.Count ? players[index] : null;

    private static TeamName? TeamNameFromJson(string? postfix, string? ownSprite)
    {
        if (postfix == null) return null;
        // The shared name is used only without a sprite of its own. Otherwise a new TeamName is
        // made, so that the custom sprite doesn't end up on the shared object.
        if (ownSprite == null && Find(teamNames, postfix) is { } known) return known;
        return new TeamName(postfix, "") { spriteName = ownSprite! };
    }
}
