using System.Numerics;

namespace Kestova.Screens;

// What falls on the grass, and what the rollers leave there.
public static partial class GroundCare
{
    // Seconds.
    private const float TURN = 10, STAGGER = .15f, ON = 10, RISE = .6f, FADE = 1.2f, WET_EVERY = .13f, WET_HOLD = 3, WET_DRY = 4, MARK_FADE = 4;

    /// <summary>Metres.</summary>
    public const float REACH = 12, WET_R = 3.4f, STRIP_FAR = -1.75f, STRIP_NEAR = 1.4f;

    /// <summary>A wet patch's wet heart and its rim, of its radius.</summary>
    public const float WET_INNER = .8f, WET_OUTER = 1.18f;

    private const float SAG = .6f, LIFT = .2f;
    private const int ROOFED_FROM = 9;

    /// <param name="phase">The share of a turn at which its jet begins.</param>
    public readonly record struct Head(Vector2 at, float phase);

    /// <summary>The stripes of the first and the second pass: from and to along the pitch in metres.</summary>
    public readonly record struct Rolled(Vector2? first, Vector2? second, float see);

    private static readonly Head[]
        NONE = [],
        OPEN = [new(new(48, -17), 0), new(new(38, 28), .4f), new(new(0, 36), .8f), new(new(-38, 28), .2f), new(new(-48, -17), .6f)],
        ROOFED = [new(new(48, -17), 0), new(new(46, 9), .5f), new(new(-46, 9), .25f), new(new(-48, -17), .75f)];

    private static (Vector2[] Places, float[] Times)? landed;

    /// <summary>Where the hose man's water lands, place after place, and when.</summary>
    public static Vector2[] WetPlaces => (landed ??= Landed()).Places;
    public static float[] WetTimes => (landed ??= Landed()).Times;

    public static Head[] Heads(int level) => level <= BY_HAND ? NONE : level < ROOFED_FROM ? OPEN : ROOFED;

    /// <summary>When a sprinkler begins.</summary>
    public static float UpAt(int n) => AFTER + STAGGER * n;

    /// <summary>How far a sprinkler's jet reaches, and how clearly it is seen, both 0..1.</summary>
    public static void Water(float t, int n, out float reach, out float see)
    {
        (reach, see) = (0, 0);
        float since = t - UpAt(n);
        if (since is <= 0 or >= ON) return;
        float missing = MathF.Pow(1 - MathF.Min(1, since / RISE), 3), full = Halt(MathF.Min(1, (ON - since) / FADE));
        reach = (1 - missing) * (SAG + (1 - SAG) * full);
        see = full * MathF.Min(1, 1.8f * (1 - missing));
    }

    /// <summary>In degrees.</summary>
    public static float Angle(float since, float phase) => (since / TURN + phase) * 360 % 360;

    /// <summary>A point of a jet as seen from its head, in the picture's units; "up" 0 is its shadow on the grass.</summary>
    public static Vector2 Along(float deg, float u, float up)
    {
        const float FAR = REACH * PER_METRE;
        var (sin, cos) = MathF.SinCos(deg * MathF.PI / 180);
        return new(u * FAR * cos, sin * E * FAR * u - up * 4 * u * (1 - u) * LIFT * FAR * C);
    }

    /// <summary>0..1 of a patch that was watered so many seconds ago.</summary>
    public static float Wetness(float since) => since >= 0 ? 1 - Halt((since - WET_HOLD) / WET_DRY) : 0;

    /// <summary>How many places are wet, from the first on.</summary>
    public static int Wet(float t, out int first)
    {
        int count = first = 0;
        for (int i = 0; i < WetTimes.Length; i++)
            if (Wetness(t - WetTimes[i]) > 0 && count++ == 0) first = i;
        return count;
    }

    public static Rolled RolledAt(float t, int level)
    {
        bool byHand = level <= BY_HAND;
        float end = byHand ? ROLLER_WAY[ROLLER_PITCH].X + DRUM_R * TALL : RIDE_PITCH + (RIG_DRUM_AT + RIG_DRUM_R) * TALL, edge;
        var whole = new Vector2(-end, end);
        bool again;
        if (byHand && Roller(t, out var man))
        {
            again = man.phase == Phase.Back || man.phase == Phase.Rolling && man.aim.X > 0;
            edge = man.drum.X + (again ? -DRUM_R : DRUM_R) * TALL;
        }
        else if (!byHand && RideOn(t, out var rig))
        {
            if (rig.leg == 2) return new(whole, whole, 1);
            again = rig.leg == 1;
            const float NOSE = (RIG_DRUM_AT + RIG_DRUM_R) * TALL;
            edge = again ? rig.at.X - NOSE + MathF.Max(rig.at.Y, 0) : rig.at.X + NOSE;
        }
        else
        {
            float left = 1 - (t - (byHand ? AFTER + ROLLER_VISIT : AFTER + RIDE_AFTER + RIDE_VISIT)) / MARK_FADE;
            return left is > 0 and <= 1 ? new(whole, whole, left) : default;
        }
        if (again) return new(whole, edge > -end ? new(-end, MathF.Min(edge, end)) : null, 1);
        return edge < end ? new(new(MathF.Max(edge, -end), end), null, 1) : default;
    }

    private static (Vector2[], float[]) Landed()
    {
        List<Vector2> places = [];
        List<float> times = [];
        for (double since = WET_EVERY / 2; since < LINGER; since += WET_EVERY)
        {
            float t = AFTER + HOSE_AFTER + HOSE_OUT + (float)since;
            if (!Hose(t, out var man) || man.wet <= 0) continue;
            places.Add(man.land);
            times.Add(t);
        }
        return ([.. places], [.. times]);
    }
}
