using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// An object of one of the game's own data files. A file that is missing or wrong is a fault of the build, and
/// the tests find it there; while a match runs it is logged once, and the match goes on without it.
/// </summary>
public readonly struct ArtObject(Dictionary<string, object?> members)
{
    private static readonly HashSet<string> reported = [];

    private static readonly Dictionary<string, string> named = new()
    {
        ["black"] = "#000000", ["silver"] = "#C0C0C0", ["gray"] = "#808080", ["grey"] = "#808080", ["white"] = "#FFFFFF", ["maroon"] = "#800000",
        ["red"] = "#FF0000", ["purple"] = "#800080", ["fuchsia"] = "#FF00FF", ["green"] = "#008000", ["lime"] = "#00FF00", ["olive"] = "#808000",
        ["yellow"] = "#FFFF00", ["navy"] = "#000080", ["blue"] = "#0000FF", ["teal"] = "#008080", ["aqua"] = "#00FFFF",
    };

    public static ArtObject Parse(string json) => new(JsonReader.ParseObject(json) ?? throw new FormatException("The file holds no object."));

    /// <summary>None for a file that is missing or can't be read.</summary>
    public static T? Read<T>(string path, Func<string, T> parse) where T : class
    {
        if (Resources.Text(path) is not { } text) return null;
        try { return parse(text); }
        catch (Exception error) when (error is FormatException or KeyNotFoundException or InvalidCastException or ArgumentException or OverflowException)
        {
            if (reported.Add(path)) Log.Exception(error, $"art file \"{path}\"");
            return null;
        }
    }

    public bool Has(string key) => members.ContainsKey(key);

    public IEnumerable<string> Keys => members.Keys;

    // ---- single values ------------------------------------------------------------------------------

    public double Double(string key) => Number(members[key]);

    /// <summary>0 for anything that is no number.</summary>
    public float Float(string key) => Loose(members[key]);

    public int Int(string key) => (int)Float(key);

    public string Text(string key) => (string)members[key]!;

    public bool Flag(string key) => (bool)members[key]!;

    /// <summary>Clear for a text that is no colour.</summary>
    public Color Colour(string key) => ColourOf(members[key]);

    public Vector2 Pair(string key) => PairOf(members[key]);

    public ArtObject Object(string key) => new((Dictionary<string, object?>)members[key]!);

    public ArtObject? Maybe(string key) => Has(key) ? Object(key) : null;

    // ---- lists --------------------------------------------------------------------------------------

    public IEnumerable<ArtObject> Objects(string key) => All(key).Select(one => new ArtObject((Dictionary<string, object?>)one!));

    public List<string> Texts(string key) => All(key).ConvertAll(one => (string)one!);

    public List<double> Doubles(string key) => All(key).ConvertAll(Number);

    public Color[] Colours(string key) => [.. All(key).Select(ColourOf)];

    public List<Vector2> Pairs(string key) => All(key).ConvertAll(PairOf);

    /// <summary>A list of lists of numbers.</summary>
    public List<double[]> Rows(string key) => RowsOf(All(key));

    /// <summary>A list of such lists.</summary>
    public List<List<double[]>> Tables(string key) => All(key).ConvertAll(table => RowsOf((List<object?>)table!));

    private static List<double[]> RowsOf(List<object?> rows) => rows.ConvertAll(row => ((List<object?>)row!).ConvertAll(Number).ToArray());

    private List<object?> All(string key) => (List<object?>)members[key]!;

    // ---- reading ------------------------------------------------------------------------------------

    private static double Number(object? value) => value switch
    {
        long whole => whole,
        double real => real,
        _ => throw new FormatException($"\"{value ?? "null"}\" is no number."),
    };

    private static float Loose(object? value) => value is long or double ? (float)Number(value) : 0;

    private static Vector2 PairOf(object? value) => value is List<object?> { Count: >= 2 } pair ? new(Loose(pair[0]), Loose(pair[1])) : throw new FormatException("A pair needs two numbers.");

    private static Color ColourOf(object? value)
    {
        string text = value as string ?? "";
        if (named.TryGetValue(text.ToLowerInvariant(), out var hex)) text = hex;
        // The short forms give each digit once.
        if (text.Length is 4 or 5 && text[0] == '#') text = "#" + string.Concat(text.Skip(1).Select(digit => new string(digit, 2)));
        return Color.TryParse(text, out var colour) ? colour : Color.Clear;
    }
}
