using System.Globalization;
using Kestova.Engine;

namespace Kestova.Career;

#pragma warning disable CS8981 // The whole game calls it so.
/// <summary>Numbers in the game's own words, and the chance that everyone shares.</summary>
public static class utils
#pragma warning restore CS8981
{
    private static Random r = new();

    /// <summary>
    /// How all money is written. Set up by hand: the machine's own culture data may be missing or different.
    /// </summary>
    public static readonly CultureInfo MONEY_CULTURE = dollars();

    /// <summary>The shared generator. Put another in its place to repeat its draws.</summary>
    public static Random stream { get => r; set => r = value; }

    public static void seed(int value) => r = new Random(value);

    /// <summary>A whole number from 0 to <paramref name="maxValue"/> - 1; 0 for 0.</summary>
    public static int random(int maxValue) => r.Next(maxValue);

    /// <summary>Runs a draw whose every chance follows from the seed, and leaves the game's own chances where they were.</summary>
    public static void Isolated(int seed, Action<SeededRandom> draw)
    {
        var (state, shared) = (Chance.State, stream);
        try
        {
            Chance.Seed((uint)seed);
            stream = new Random(seed);
            draw(new SeededRandom(seed ^ 0x5BD1E995));
        }
        finally
        {
            (Chance.State, stream) = (state, shared);
        }
    }

    public static string getMoneyForDisplay(int money) =>
        (money < 0 ? "−" : "") + Math.Abs((long)money).ToString("C0", MONEY_CULTURE);

    /// <summary>"$1.25M", "$12k", "$1.6k", "−$800".</summary>
    public static string getMoneyForDisplayShort(int money)
    {
        decimal amount = Math.Abs((decimal)money);
        string text = amount switch
        {
            >= 999_500 => digits(amount / 1_000_000, "0.##") + "M",
            >= 10_000 => digits(Math.Round(amount / 1_000, MidpointRounding.AwayFromZero), "0") + "k",
            >= 1_000 => digits(amount / 1_000, "0.#") + "k",
            _ => digits(amount, "0"),
        };
        return (money < 0 ? "−" : "") + MONEY_CULTURE.NumberFormat.CurrencySymbol + text;
    }

    /// <summary>"9.8" and "9.0": such numbers stand below each other.</summary>
    public static string getNumberWithDecimalPointForDisplay(double number) => number.ToString("0.0", CultureInfo.InvariantCulture);

    public static string getRunRateForDisplay(double rate) => rate.ToString("0.##", CultureInfo.InvariantCulture) + " runs per over";

    public static string getWeatherForDisplay(int temperature) => temperature.ToString(CultureInfo.InvariantCulture) + "° C";

    /// <summary>"1 run", "2 runs", "2 matches".</summary>
    public static string countOf(int count, string singular) =>
        count.ToString(CultureInfo.InvariantCulture) + " " + singular + (count == 1 ? "" : singular.EndsWith("ch", StringComparison.Ordinal) ? "es" : "s");

    /// <summary>The ending of an ordinal: "st" for 21, "th" for 12.</summary>
    public static string getSuperscript(int value) => (value % 100, value % 10) switch
    {
        (11 or 12 or 13, _) => "th",
        (_, 1) => "st",
        (_, 2) => "nd",
        (_, 3) => "rd",
        _ => "th",
    };

    /// <summary>The first such weekday on or after the date, without a time of day.</summary>
    public static DateTime getDateTimeOfNextDay(DateTime date, DayOfWeek wanted) =>
        date.Date.AddDays((wanted - date.DayOfWeek + 7) % 7);

    /// <summary>The colour of a rating bar, from its filled share.</summary>
    public static Color getSliderColor(float sliderValue) => VornColor.RatingColour(MathF.Round(sliderValue * 1000) / 10);

    private static string digits(decimal value, string format) => value.ToString(format, CultureInfo.InvariantCulture);

    private static CultureInfo dollars()
    {
        var culture = (CultureInfo)CultureInfo.InvariantCulture.Clone();
        culture.NumberFormat.CurrencySymbol = "$";
        culture.NumberFormat.CurrencyNegativePattern = 1;
        return CultureInfo.ReadOnly(culture);
    }
}
