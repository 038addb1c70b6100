using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Where the photographers sit, and who flashes when. The same moment always gives the same volley.</summary>
public static class PressPhotographers
{
    /// <summary>The bearings of the corners that they sit in.</summary>
    public static readonly double[] CORNERS = [324, 216, 41];
    public const double SEAT = 166, APART = 9.5, FLASH_AT = 3.9;

    /// <summary>The ground levels from which more of them come, and how many then sit in each corner.</summary>
    public static readonly int[] FROM = [1, 5, 7, 9];
    public static readonly int[][] SIT = [[1, 0, 0], [1, 1, 0], [2, 2, 0], [2, 2, 2]];

    // Seconds, but for the turns in degrees and the shares.
    public const float FLASH = .2f, GROW = .4f, TURN = 40, TURN_END = 90;
    public const double WICKET_LEAD = .04, WICKET_SPAN = .46, LEAD = .3, TAIL = .55, LEAST = .25, RATE = 1.3, BIG = 1.8, WOBBLE = .2, JITTER_FROM = .15, JITTER_BY = .7;
    public const int ALONE = 2;

    /// <param name="n">Counts over all corners.</param>
    public readonly record struct Place(int n, int corner, float angle, Vector2 at);

    /// <param name="at">Seconds after the moment began.</param>
    public readonly record struct Shot(int who, float at);

    public sealed record Volley(double lead, double span, float ends, int each, List<Shot> shots);

    /// <param name="turn">Degrees.</param>
    public readonly record struct Glint(float size, float turn);

    /// <summary>What a moment that is held shows.</summary>
    public static readonly Glint STILL = new(1, TURN);

    public static int[] SitFor(int level)
    {
        int plan = Array.FindLastIndex(FROM, from => level >= from);
        return plan < 0 ? [0, 0, 0] : [.. SIT[plan]];
    }

    public static int CountAt(int level) => SitFor(level).Sum();

    public static List<Place> Places(int level)
    {
        var places = new List<Place>();
        var sit = SitFor(level);
        for (int corner = 0; corner < sit.Length; corner++)
            for (int j = 0; j < sit[corner]; j++)
            {
                double angle = CORNERS[corner] + (j - (sit[corner] - 1) / 2.0) * APART / SEAT * 180 / Math.PI;
                places.Add(new(places.Count, corner, (float)angle, Bearing.At(angle, SEAT)));
            }
        return places;
    }

    /// <summary>Out of the ground through a seat.</summary>
    public static Vector2 Away(float angle) => Bearing.At(angle);

    public static Vector2 Along(float angle) => Bearing.At(angle + 90);

    public static Vector2 FlashAt(Place place) => Bearing.At(place.angle, SEAT - FLASH_AT);

    // ---- volleys ------------------------------------------------------------------------------------

    /// <param name="n">Moments before this one.</param>
    public static Volley Wicket(int count, int n) => volley(WICKET_LEAD, WICKET_SPAN, count == 1 ? ALONE : 1, 0, count, n);

    public static Volley Moment(MilestoneMoment.Kind kind, SimulationSpeed speed, bool theirs, int count, int n)
    {
        double span = Math.Max(LEAST, MilestoneMoment.HoldFor(kind, speed, theirs) - LEAD - TAIL);
        int each = Math.Max(1, (int)Math.Floor(span * (MilestoneMoment.IsBig(kind) ? BIG : RATE) + .5));
        return volley(LEAD, span, each, WOBBLE, count, n);
    }

    private static Volley volley(double lead, double span, int each, double wobble, int count, int n)
    {
        var shots = new List<Shot>();
        var order = Enumerable.Range(0, count).OrderBy(who => Hash01(who, 7, n)).ToArray();
        for (int index = 0; index < count; index++)
        {
            int who = order[index];
            double slot = (index + JITTER_FROM + Hash01(who, 0, n) * JITTER_BY) / count;
            for (int i = 0; i < each; i++)
                shots.Add(new(who, (float)Math.Clamp(lead + span / each * (slot + i + (Hash01(who, i + 1, n) - .5) * wobble), lead, lead + span)));
        }
        return new(lead, span, count >= 1 ? (float)(lead + span + FLASH) : 0, each, [.. shots.OrderBy(shot => shot.at).ThenBy(shot => shot.who)]);
    }

    /// <summary>A fixed number in [0, 1) for any three.</summary>
    public static double Hash01(int a, int b, int c)
    {
        uint h = unchecked((uint)(a + 1) * 0x9E3779B1 ^ (uint)(b + 1) * 0x85EBCA77 ^ (uint)(c + 1) * 0xC2B2AE3D);
        h = unchecked((h ^ h >> 15) * 0x2C1B3C6D);
        h = unchecked((h ^ h >> 12) * 0x297A2D39);
        return (h ^ h >> 15) / 4294967296.0;
    }

    /// <summary>A flash at a share of its time.</summary>
    public static Glint GlintAt(float u)
    {
        if (u is <= 0 or >= 1) return new(0, TURN_END);
        if (u < GROW) { float a = 1 - u / GROW; return new(1 - a * a, u * TURN / GROW); }
        float v = (u - GROW) / (1 - GROW);
        return new(1 - v, TURN + (TURN_END - TURN) * v);
    }
}
