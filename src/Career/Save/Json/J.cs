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

    /// <summary>The longest lists have 57 entries and the longest text 67 letters.</summary>
    private const int MOST_ITEMS = 1000, MOST_LETTERS = 500;

    /// <summary>For lists that grow from season to season. After 200 the timeline, the longest, has 700 entries.</summary>
    public const int Growing = 10_000;

    private const int FIRST_YEAR = 1990, LAST_YEAR = 3000, MOST_DIVISIONS = 100, MOST_RUNS = 10_000;

    public static object? Get(Dictionary<string, object?>? obj, string key) => obj != null && obj.TryGetValue(key, out object? value) ? value : null;

    public static Dictionary<string, object?>? Obj(object? v) => v as Dictionary<string, object?>;

    public static List<object?>? Arr(object? v, int most = MOST_ITEMS) => v is not List<object?> list ? null
        : list.Count <= most ? list
        : throw new FormatException($"A list of {list.Count} entries, where no career has more than {most}");

    public static List<object?> ArrOrEmpty(object? v, int most = MOST_ITEMS) => Arr(v, most) ?? [];

    public static string? Str(object? v) => v is string text ? Names.Cut(text, MOST_LETTERS) : null;

    /// <summary>What a man, a club or a town is called. Whoever names them elsewhere reads it the same way, so that they are found.</summary>
    public static string? Name(object? v) => v is string name ? Names.Cut(name) : null;

    public static List<string> NameList(object? v) => [.. ArrOrEmpty(v).Select(Name).OfType<string>()];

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

    // Pages walk through all years, divisions and runs up to these.

    /// <summary>Of a season; 0 for none.</summary>
    public static int Year(object? v, int fallback = 0) => Int(v, fallback) is var year && year == 0 ? 0 : Within(year, FIRST_YEAR, LAST_YEAR, "season");

    public static int Division(object? v) => Within(Int(v), 0, MOST_DIVISIONS, "division");

    /// <summary>Of a whole innings.</summary>
    public static int Runs(object? v) => Within(Int(v), 0, MOST_RUNS, "score");

    private static int Within(int value, int least, int most, string what) =>
        value >= least && value <= most ? value : throw new FormatException($"No career has the {what} {value}");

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
    public static DateTime Date(object? v, DateTime fallback) => Time(v) is not { } time ? fallback
        : time.Year <= LAST_YEAR ? time
        : throw new FormatException($"No career comes to {time.Year}");

    /// <summary>When something was done by the computer's own clock. Where that was wrong by a thousand years it tells nothing, and nothing else is damaged.</summary>
    public static DateTime ByOwnClock(object? v) => Time(v) is { Year: <= LAST_YEAR } time ? time : Epoch;

    private static DateTime? Time(object? v) => v is not string { Length: > 0 } text ? null
        : text == EpochIso ? Epoch
        : DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal);
}
