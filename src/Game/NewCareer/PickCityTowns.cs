using System.Text.Json;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Where each league's towns lie on its map. The maps are painted from the same table, so every town has its dot.</summary>
public static class PickCityTowns
{
    /// <summary>The town's dot, in shares of the map from its upper left corner.</summary>
    public readonly record struct Town(string name, float x, float y, float width, float height);

    /// <param name="sprite">The picture's path.</param>
    /// <param name="width">In pixels, as is the height.</param>
    /// <param name="towns">By name.</param>
    public sealed record Map(string sprite, float width, float height, Town[] towns)
    {
        /// <summary>The row of a town; an empty one when the map doesn't know it.</summary>
        public Town Of(Location? place) => Array.Find(towns, town => town.name == place?.town);
    }

    public static readonly IReadOnlyDictionary<LeagueType, Map> Maps = Read();

    private static Dictionary<LeagueType, Map> Read()
    {
        using var table = JsonDocument.Parse(Resources.Text("map/towns") ?? throw new InvalidOperationException("The table of the towns is missing."));
        return table.RootElement.EnumerateObject().ToDictionary(league => Enum.Parse<LeagueType>(league.Name), league => ReadMap(league.Value));
    }

    private static Map ReadMap(JsonElement map)
    {
        float width = map.GetProperty("width").GetSingle(), height = map.GetProperty("height").GetSingle();
        return new(map.GetProperty("picture").GetString()!, width, height, [.. map.GetProperty("towns").EnumerateArray().Select(row =>
            new Town(row[0].GetString()!, row[1].GetSingle() / width, row[2].GetSingle() / height, row[3].GetSingle() / width, row[4].GetSingle() / height))]);
    }
}
