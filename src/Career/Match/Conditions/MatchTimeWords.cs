/*
 * Supplies the wording about matches under lights: the coach's remark and the floodlights news.
 * KeyOf makes a text key from a fixture's day and team names. Coach hashes the key it is given, so
 * the same key and time bring the same remark however often it is asked.
 */
namespace Kestova.Career;

/// <summary>What is said about evening matches.</summary>
public static class MatchTimeWords
{
    public const string FloodlightsTitle = "Floodlights are up!";

    /// <summary>
    /// The 5:30 is typed in and has to agree with MatchTime.DayNightStart, which is 1050 minutes.
    /// </summary>
    public static readonly string[] DayNightLines =
    [
        "Day/night, boss. Whoever bats second does it under the lights.",
        "We start at 5:30, boss. The second innings is under the lights.",
        "Day/night match, boss. The sun's down by the break, so the chase is under the lights.",
    ];

    public static readonly string[] NightLines =
    [
        "Night match under the lights, boss. The crowd love it, so let's give them something.",
        "Lights on from the first ball tonight, boss. Big crowd, big atmosphere.",
        "It's a night match, boss. Nothing beats cricket under the lights.",
    ];

    public static string KeyOf(MatchDayCalendarItem? fixture) => fixture is { homeTeam: { } home, awayTeam: { } away }
        ? $"{MatchTime.DateKey(fixture.dateTime)}|{home.name}|{away.name}"
        : "";

    /// <summary>What the coach says about the hour of every third evening match.</summary>
    public static string? Coach(MatchTime.Time time, string key)
    {
        // The hash decides, not a count, so about one key in three passes.
        if (MatchTime.Hash(key + "|evening") % 3 != 0) return null;
        string[]? lines = time switch
        {
            MatchTime.Time.DayNight => DayNightLines,
            MatchTime.Time.Night => NightLines,
            _ => null,
        };
        // The second suffix gives a separate hash: the one above is a multiple of 3 here and would
        // pick index 0 of three lines each time.
        return lines?[MatchTime.Hash(key + "|coach") % lines.Length];
    }

    public static string FloodlightsLine(MatchTime.Time time, string match, string town) => time switch
    {
        MatchTime.Time.Night => $"Our first night match is {match}.",
        MatchTime.Time.DayNight => $"Our first day/night match is {match}.",
        _ => $"Night cricket comes to {town} next season.",
    };
}
