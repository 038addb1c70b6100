/*
 * Writes a club as a JSON object, with its players passed through PlayerToJson, and holds the
 * helpers for names, places and field settings. People who have a post in the club are saved as
 * positions in the squad list, so the order of that list is part of the format.
 */
namespace Kestova.Career;

public static partial class JsonPlayerSerializer
{
    /// <summary>
    /// Built on first use and then kept, so the catalogue is turned into a set only once.
    /// </summary>
    private static readonly Lazy<HashSet<string>> catalogueNames = new(() => [.. TeamName.getAllTeamNames().Select(name => name.postfix)]);

    /// <summary>A whole club with its squad and its former players.</summary>
    public static JObj TeamToJson(Team team)
    {
        var json = new JObj(13)
            .Set("name", team.name)
            .Set("teamName", team.teamName?.postfix)
            .Set("location", team.location == null ? null : LocationKey(team.location))
            .Set("country", team.location?.country?.name)
            .Set("color", team.color?._hexColor)
            .Set("spriteName", team.spriteName)
            .Set("useDefaultTeamLineup", team.useDefaultTeamLineup)
            .Set("players", JArr.MapRequired(team.players, PlayerToJson))
            .Set("formerPlayers", JArr.MapRequired(team.formerPlayers, PlayerToJson))
            .Set("teamCaptain", team.teamCaptain == null ? null : Place(team, team.teamCaptain));
        if (team.foundedAs != null) json.Set("foundedAs", team.foundedAs);
        if (IsNonCatalogTeamName(team.teamName)) json.Set("customTeamNameSprite", team.teamName!.spriteName);
        // Nobody, or anyone with a negative place, leaves the key out; place 0 is the first player
        // and is written.
        if (Place(team, team.standInKeeper) is >= 0 and var keeper) json.Set("standInKeeper", keeper);
        if (team.armbandPromiseBrokenIn != 0) json.Set("armbandPromiseBrokenIn", team.armbandPromiseBrokenIn);
        return json;
    }

    /// <summary>Towns of one name lie in several countries.</summary>
    public static string LocationKey(Location location) => $"{location.town}|{location.country.name}";

    public static bool IsNonCatalogTeamName(TeamName? name) => name != null && !catalogueNames.Value.Contains(name.postfix);

    public static JObj FieldSetupToJson(FieldSetup field) => new JObj(2)
        .Set("name", field.name)
        .Set("positions", JArr.Map(field.positions, position => position.name));

    /// <summary>
    /// Looks only in the current squad, not among former players.
    /// </summary>
    private static int Place(Team team, Player? player) =>
        player == null ? -1 : JsonGameSerializer.ReferenceIndexOf(team.players, player);
}
