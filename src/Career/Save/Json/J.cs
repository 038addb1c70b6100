using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// Typed reading of what <see cref="JsonReader"/> yields. A missing or mistyped value gives the caller's
/// fallback, so that older careers still load. Texts are cut to what a page can show: a file may come from anywhere.
/// What no career can hold raises, such as a list without end or a text that should be a date and is none.
/// </summary>
public static class J
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;
    public const string EpochIso = "1970-01-01T00:00:00.000Z";

    /// <summary>The timeline, the longest list that grows, has 700 entries after 200 seasons; the longest text has 67 letters.</summary>
    private const int MOST_ITEMS = 5000, MOST_LETTERS = 500;

    public static object? Get(Dictionary<string, object?>? obj, string key) => obj != null && obj.TryGetValue(key, out object? value) ? value : null;

    public static Dictionary<string, object?>? Obj(object? v) => v as Dictionary<string, object?>;

    public static List<object?>? Arr(object? v) => v is not List<object?> list ? null
        : list.Count <= MOST_ITEMS ? list
        : throw new FormatException($"A list of {list.Count} entries; no career has more than {MOST_ITEMS}");

    public static List<object?> ArrOrEmpty(object? v) => Arr(v) ?? [];

    public static string? Str(object? v) => v is string text ? Names.Cut(text, MOST_LETTERS) : null;

    /// <summary>What a man, a club or a town is called. Whoever names them elsewhere reads it the same way, so that they are found.</summary>
    public static string? Name(object? v) => v is string name ? Names.Cut(name) : null;

    /// <summary>A document within the document.</summary>
    public static string? Document(object? v) => v as string;

    public static List<string?> StrList(object? v) => ArrOrEmpty(v).ConvertAll(Str);

    public static bool Bool(object? v, bool fallback = false) => v is bool b ? b : fallback;

    public static int Int(object? v, int fallback = 0) => IntOrNull(v) ?? fallback;

    public static int? IntOrNull(object? v) => v switch
    {
        long n => unchecked((int)n),
        double d => (int)d,
        int n => n,
        _ => null,
    };

    public static long Long(object? v, long fallback = 0) => v switch
    {
        long n => n,
        double d => (long)d,
        int n => n,
        _ => fallback,
    };

    public static double Dbl(object? v, double fallback = 0) => v switch
    {
        double d => d,
        long n => n,
        int n => n,
        _ => fallback,
    };

    /// <summary>A point in time in UTC; a text without a zone is taken as UTC.</summary>
    public static DateTime Date(object? v, DateTime fallback) => v switch
    {
        EpochIso => Epoch,
        string { Length: > 0 } text => DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal),
        _ => fallback,
    };
}
