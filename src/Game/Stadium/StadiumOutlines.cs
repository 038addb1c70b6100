using System.Globalization;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The part of the ground's picture that each level changes, in the picture's units, y down.</summary>
public sealed class StadiumOutlines
{
    private const string Path = "Stadium/outlines";
    private static StadiumOutlines? loaded;

    private readonly Dictionary<int, Rect> levels = [];

    public float width, height;

    /// <summary>None without the data, or when it can't be read.</summary>
    public static StadiumOutlines? Load() => loaded ??= ArtObject.Read(Path, Parse);

    public static StadiumOutlines Parse(string json)
    {
        var file = ArtObject.Parse(json);
        var outlines = new StadiumOutlines { width = file.Float("width"), height = file.Float("height") };
        var levels = file.Object("levels");
        foreach (string level in levels.Keys)
            outlines.levels[int.Parse(level, CultureInfo.InvariantCulture)] = levels.Doubles(level) is [var x, var y, var w, var h, ..]
                ? new((float)x, (float)y, (float)w, (float)h) : throw new FormatException($"The stands of level {level} need four numbers.");
        return outlines;
    }

    private Rect Whole => new(0, 0, width, height);

    /// <summary>The whole picture when a level has none.</summary>
    public Rect Box(int level) => levels.GetValueOrDefault(level, Whole);

    /// <summary>Around all stands that were built up to a level.</summary>
    public Rect Ground(int level)
    {
        Rect? all = null;
        for (int built = 2; built <= Math.Max(level, 2); built++)
            if (levels.TryGetValue(built, out var box))
                all = all is not { } sofar ? box
                    : Rect.Between(System.Numerics.Vector2.Min(sofar.Min, box.Min), System.Numerics.Vector2.Max(sofar.Max, box.Max));
        return all ?? Whole;
    }
}
