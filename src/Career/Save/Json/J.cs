using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// Typed reading of what <see cref="JsonReader"/> yields. A missing or mistyped value gives the caller's
/// fallback, so that older careers still load; only a text that should be a date and is none raises.
/// </summary>
public static class J
{
    public static readonly DateTime Epoch = DateTime.UnixEpoch;
    public const string EpochIso = "1970-01-01T00:00:00.000Z";

    public static object? Get(Dictionary<string, object?>? obj, string key) => obj != null && obj.TryGetValue(key, out object? value) ? value : null;

    public static Dictionary<string, object?>? Obj(object? v) => v as Dictionary<string, object?>;

    public static List<object?>? Arr(object? v) => v as List<object?>;

    public static List<object?> ArrOrEmpty(object? v) => v as List<object?> ?? [];

    public static string? Str(object? v) => v as string;

    public static List<string?> StrList(object? v) => ArrOrEmpty(v).ConvertAll(item => item as string);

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
