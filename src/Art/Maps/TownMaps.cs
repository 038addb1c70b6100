/*
 * Draws one picture for each entry of a JSON file: All yields path and picture in turn, and Paint
 * passes each on to the output.
 */
using System.Text.Json;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The dot maps of the ten leagues: a dot on each town's box, more dots for the land between them.</summary>
public static class TownMaps
{
    public static void Paint(Output output)
    {
        foreach (var (path, picture) in All()) output.Png(path, picture);
    }

    public static IEnumerable<(string Path, SKBitmap Picture)> All()
    {
        // This is an iterator, so the document stays open until the caller's foreach ends.
        using var leagues = JsonDocument.Parse(Assets.Text("map/towns.json"));
        foreach (var league in leagues.RootElement.EnumerateObject())
        {
            var map = league.Value;
            yield return (map.GetProperty("picture").GetString()!, Output.Paint(map.GetProperty("width").GetInt32(), map.GetProperty("height").GetInt32(), canvas =>
            {
                // A dot is stored by its upper left corner; adding the radius of 2 gives the
                // centre.
                foreach (var dot in map.GetProperty("land").EnumerateArray())
                    canvas.Disc(SKColors.White, dot[0].GetInt32() + 2, dot[1].GetInt32() + 2, 2);
                foreach (var town in map.GetProperty("towns").EnumerateArray())
                {
                    // Doubles, so that an odd size halves exactly: 7 gives 3.5.
                    double w = town[3].GetInt32(), h = town[4].GetInt32();
                    canvas.Disc(SKColors.White, town[1].GetInt32() + w / 2, town[2].GetInt32() + h / 2, w / 2, h / 2);
                }
            }));
        }
    }
}
