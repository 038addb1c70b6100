using System.Numerics;
using Kestova.Career;
using MatchType = Kestova.Career.MatchType;

namespace Kestova.Screens;

/// <summary>
/// Two lines of fielders between the batters' gate and the crease, through which a retiring player walks out:
/// who is honoured, where they stand, and how long everything takes. Lengths are field units, times seconds.
/// </summary>
public static class GuardOfHonour
{
    public const int ROWS = 6;

    /// <summary>From the walk's middle to each line, and between two pairs.</summary>
    public const float LANE = 18, SPACE = 17;

    /// <summary>Free before the crease, and before the gate.</summary>
    public const float NEAR = 44, INSIDE = 12;

    public const float FORM_AFTER = .45f, JOG = 300, FORM_MIN = .6f, FORM_MAX = 1.1f, WAIT = .3f, ARRIVE = .7f, PACE = 100, STAY = .4f,
        BACK = 150, BACK_MIN = .36f, BACK_MAX = 1.8f;

    public static readonly string[] LINES =
    [
        "Guard of honour for {0}. Last league game.",
        "They line up for {0}'s last league game.",
        "{0}'s last league game. A guard of honour.",
    ];

    public static bool Honours(Player? player, MatchDayCalendarItem? fixture) =>
        player != null && GameManager.currentGame != null && player.isUserTeamPlayer() && player.hasAnnouncedFarewell()
        && IsLastLeagueMatch(fixture, GameManager.currentSeason);

    /// <summary>The last match of the user's club in the group; play-offs and cups come without a guard.</summary>
    public static bool IsLastLeagueMatch(MatchDayCalendarItem? fixture, Season? season)
    {
        if (season?.calendar == null || season.isChampionsLeague() || !IsOwnGroupMatch(fixture)) return false;
        var last = season.calendar.Where(IsOwnGroupMatch).MaxBy(match => match.matchNumber);
        return last != null && (last == fixture || last.matchNumber == fixture!.matchNumber);
    }

    private static bool IsOwnGroupMatch(MatchDayCalendarItem? fixture) =>
        fixture?.matchType is { } type && type.Equals(MatchType.LEAGUE_GROUP_MATCH) && fixture.isUserTeamGame();

    public static string Line(int roll, string name) => Braces.Fill(LINES[Math.Abs(roll % LINES.Length)], ("0", name));

    /// <summary>Pairs from the crease outwards, the right-hand one first; an odd man ends the left line.</summary>
    public static Vector2[] Spots(Vector2 gate, Vector2 crease, int count)
    {
        float length = Vector2.Distance(gate, crease);
        if (count <= 0 || length < 1e-6f) return [];
        count = Math.Min(count, 2 * ROWS);
        var along = (gate - crease) / length;
        var right = new Vector2(along.Y, -along.X) * LANE;
        int pairs = (count + 1) / 2;
        float gap = count < 3 ? 0 : Math.Clamp((length - NEAR - INSIDE) / (pairs - 1), 0, SPACE);
        var spots = new List<Vector2>(count);
        for (int i = 0; spots.Count < count; i++)
        {
            var centre = crease + along * (NEAR + gap * i);
            if (count - spots.Count >= 2) spots.Add(centre + right);
            spots.Add(centre - right);
        }
        return [.. spots];
    }

    /// <summary>For each person the number of his spot, or -1: whoever is nearest to a spot takes it.</summary>
    public static int[] Places(Vector2[] spots, Vector2[] people)
    {
        var places = new int[people.Length];
        Array.Fill(places, -1);
        var taken = new bool[spots.Length];
        var pairs = from person in Enumerable.Range(0, people.Length)
                    from spot in Enumerable.Range(0, spots.Length)
                    orderby Vector2.Distance(people[person], spots[spot]), person, spot
                    select (person, spot);
        foreach (var (person, spot) in pairs)
            if (places[person] < 0 && !taken[spot]) (places[person], taken[spot]) = (spot, true);
        return places;
    }

    public static float FormSeconds(float farthest) => Math.Clamp(farthest / JOG, FORM_MIN, FORM_MAX);

    public static float WalkSeconds(float way) => way / PACE;

    public static float BackSeconds(float farthest) => Math.Clamp(farthest / BACK, BACK_MIN, BACK_MAX);

    public static float Ease(float t) => t < .5f ? 2 * t * t : 1 - (2 - 2 * t) * (2 - 2 * t) / 2;

    /// <summary>The share of the way after a share of the time: he starts walking, he doesn't sprint off.</summary>
    public static float Walked(float t)
    {
        t = Math.Clamp(t, 0, 1);
        return .75f * t + .25f * Ease(t);
    }

    public static float Length(Vector2[] way)
    {
        float length = 0;
        for (int i = 1; i < way.Length; i++) length += Vector2.Distance(way[i - 1], way[i]);
        return length;
    }

    public static Vector2 Along(Vector2[] way, float share)
    {
        if (way.Length == 0) return default;
        float left = Math.Clamp(share, 0, 1) * Length(way);
        for (int i = 1; i < way.Length; i++)
        {
            float piece = Vector2.Distance(way[i - 1], way[i]);
            if (left < piece) return Vector2.Lerp(way[i - 1], way[i], left / piece);
            left -= piece;
        }
        return way[^1];
    }
}
