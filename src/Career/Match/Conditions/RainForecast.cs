using System.Globalization;

namespace Kestova.Career;

/// <summary>
/// Whether, when and how long it rains in a fixture. Seeded by the fixture, so that the preview, the
/// calendar, the news and the match itself know the same rain.
/// </summary>
public static class RainForecast
{
    /// <summary>The share of cloudy fixtures that bring showers.</summary>
    public const double ShowersShare = 1 / 3.0;

    /// <summary>Per cent.</summary>
    public static readonly int[] Chances = [40, 60, 80];

    /// <summary>By <see cref="RainPlan.When"/>.</summary>
    public static readonly double[] WhenWeights = [10, 40, 50];

    /// <summary>Overs lost in a match of 20.</summary>
    public static readonly int[] Lost = [2, 3, 4, 5, 6, 8, RainPlan.All];

    public static readonly double[] LostWeights = [20, 20, 18, 12, 10, 8, 12];

    /// <summary>The fewest overs a side that give a result.</summary>
    public static int MinimumOvers(int format) => format < 11 ? 3 : 5;

    /// <summary>A club's part of a fixture's key: its place in the league, which outlives a new name.</summary>
    public static string TeamKey(Team? club)
    {
        if (club == null) return "";
        int place = GameManager.currentGame?.league?.teams?.IndexOf(club) ?? -1;
        return place < 0 ? club.name : "#" + place.ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>Names a fixture for every draw about its weather.</summary>
    public static string KeyOf(MatchDayCalendarItem? fixture) => fixture == null ? "" : string.Create(
        CultureInfo.InvariantCulture,
        $"{DrsAnswer.DayTicks(fixture.dateTime)}|{TeamKey(fixture.homeTeam)}|{TeamKey(fixture.awayTeam)}|{fixture.matchNumber}");

    /// <summary>The rain chance of a cloudy fixture, in per cent.</summary>
    public static int ShowersChance(string key)
    {
        var random = new DrsAnswer.Random(DrsAnswer.Hash("sky:" + key));
        return random.Next() < ShowersShare ? Chances[random.Index(Chances.Length)] : 0;
    }

    public static RainPlan? PlanFor(string key, int chance, int format)
    {
        if (chance <= 0) return null;
        var random = new DrsAnswer.Random(DrsAnswer.Hash("rain:" + key));
        if (random.Next() * 100 >= chance) return null;
        var when = (RainPlan.When)Weighted(random, WhenWeights);
        int over = when == RainPlan.When.Before ? 0 : random.Index(format - 1) + 1;
        return new RainPlan(when, over, Scaled(Lost[Weighted(random, LostWeights)], format));
    }

    public static int Weighted(DrsAnswer.Random random, IReadOnlyList<double> weights) => DrsAnswer.Weighted(random, weights);

    public static int MostOversLost(int format) => Scaled(Lost.Max(), format);

    private static int Scaled(int lost, int format) => lost == RainPlan.All ? lost : (format * lost + 19) / 20;
}
