using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Reads the data that comes with the match's pictures. It is strict: a file that is wrong is refused whole.</summary>
public static class ArtJson
{
    private static readonly HashSet<string> told = [];

    /// <summary>None when there is no such file.</summary>
    public static Dictionary<string, object?>? Read(string path) =>
        Resources.Text(path) is not { } text ? null : JsonReader.ParseObject(text) ?? throw new FormatException($"\"{path}\" holds nothing.");

    /// <summary>For whoever draws: a file that is wrong counts as missing, and is reported once.</summary>
    public static T? OrNone<T>(Func<T?> load) where T : class
    {
        try { return load(); }
        catch (Exception error) when (error is FormatException or KeyNotFoundException or InvalidCastException or ArgumentException or System.IO.IOException)
        {
            if (told.Add(typeof(T).FullName + error.Message)) VornAnalytics.logHandledException(error);
            return null;
        }
    }

    public static float Number(object? value) => value switch
    {
        long whole => whole,
        double real => (float)real,
        _ => throw new FormatException($"\"{value}\" should be a number."),
    };

    public static float Positive(object? value) => Number(value) is > 0 and var number ? number : throw new FormatException($"\"{value}\" should be more than 0.");

    public static string Text(object? value) => value as string ?? throw new FormatException($"\"{value}\" should be a text.");

    public static Dictionary<string, object?> Map(object? value) => value as Dictionary<string, object?> ?? throw new FormatException($"\"{value}\" should be an object.");

    public static List<object?> List(object? value, int least = 0) =>
        value is List<object?> list && list.Count >= least ? list : throw new FormatException($"\"{value}\" should be a list of {least} or more.");

    public static float[] Numbers(object? value, int least) => [.. List(value, least).Select(Number)];

    public static Vector2 Point(object? value) { var list = List(value, 2); return new(Number(list[0]), Number(list[1])); }

    /// <summary>x, y, width and height, y down.</summary>
    public static Rect Box(object? value) { var n = Numbers(value, 4); return new(n[0], n[1], n[2], n[3]); }

    public static Color Colour(object? value) => Color.TryParse(Text(value), out var colour) ? colour : throw new FormatException($"\"{value}\" is no colour.");
}
