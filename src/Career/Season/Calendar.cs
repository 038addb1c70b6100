/*
 * Draws the dates of a season. Each table entry is a month with a first and a last day, and Draw
 * picks one date from it by chance, so two calls for the same year can differ and the caller has
 * to keep the list.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The match days of a season: one date for each round of the user's club.</summary>
public static class Calendar
{
    /// <summary>
    /// The windows stand in date order and do not overlap, which is why Draw needs no sort; 22
    /// entries give 22 match days.
    /// </summary>
    private static readonly (int Month, int From, int To)[] Regular =
    [
        (4, 18, 19), (4, 22, 23), (4, 25, 27),
        (5, 1, 2), (5, 5, 6), (5, 8, 10), (5, 13, 15), (5, 17, 19), (5, 21, 23), (5, 26, 28),
        (6, 1, 3), (6, 5, 7), (6, 9, 12), (6, 14, 17), (6, 19, 22), (6, 24, 28),
        (7, 1, 3), (7, 5, 7), (7, 9, 11), (7, 13, 16), (7, 18, 20), (7, 22, 24),
    ];

    private static readonly (int Month, int From, int To)[] ChampionsLeague =
    [
        (9, 18, 19), (9, 22, 23), (9, 25, 27),
        (10, 1, 2), (10, 5, 6), (10, 8, 10), (10, 13, 15), (10, 17, 19), (10, 21, 23), (10, 26, 28),
        (11, 1, 3), (11, 5, 7), (11, 9, 12), (11, 14, 17), (11, 19, 22), (11, 24, 27),
        (12, 1, 3), (12, 5, 7), (12, 9, 11), (12, 13, 15), (12, 17, 20),
    ];

    public static List<DateTime> getRegularSeasonCalendar(int year) => Draw(year, Regular);

    public static List<DateTime> getChampionsLeagueCalendar(int year) => Draw(year, ChampionsLeague);

    /// <summary>
    /// ToList fixes the draw; a lazy query would roll new dates on each reading.
    /// </summary>
    private static List<DateTime> Draw(int year, (int Month, int From, int To)[] days) =>
        days.Select(day => new DateTime(year, day.Month, Chance.Within(day.From, day.To))).ToList();
}
