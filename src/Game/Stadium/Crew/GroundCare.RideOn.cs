using System.Numerics;

namespace Kestova.Screens;

// The larger grounds have a roller with a seat: out over the pitch, back over it in reverse, and home.
public static partial class GroundCare
{
    // Seconds.
    private const float RIDE_AFTER = 11, RIDE_OUT = 17, RIDE_PASS = 7, RIDE_BACKING = 13, RIDE_VISIT = 58, RIDE_HOME = 21;

    // Metres.
    private const float RIDE_PITCH = 5.5f, RIDE_SWING = 9;

    // Figure units.
    public const float RIG_DRUM_R = .36f, RIG_DRUM_HALF = .5f, RIG_DRUM_AT = .7f;
    private const float RIG_HEIGHT = 2.05f, WHEELBASE = 1.36f;

    private const int ARC_POINTS = 7;

    /// <summary>Picture units to a metre, between those across and those in depth.</summary>
    private const float MEAN_METRE = .8f * PER_METRE;

    private static readonly Vector2[] RIDE_WAY =
        [new(48.4f, -50), new(47.2f, -38), new(46, -26), new(45.2f, -15), new(45, -8), new(44.2f, -2.2f), new(41.4f, .8f), new(35, 1.2f), new(22, 0)];

    // In the picture's units: an even pace is even to the eye.
    private static readonly Vector2[][] rideLegs = RideLegs();
    private static readonly float[][] rideLengths = Array.ConvertAll(rideLegs, Lengths);

    public struct Rig
    {
        public Vector2 at;

        /// <summary>Where the nose points, also in reverse.</summary>
        public Vector2 facing;

        public bool reverse;
        public int leg;
        public Phase phase;

        /// <summary>Metres that its drums have rolled.</summary>
        public float rolled;

        public float see;
    }

    /// <summary>False while the machine isn't out.</summary>
    public static bool RideOn(float t, out Rig rig)
    {
        rig = default;
        float a = t - AFTER - RIDE_AFTER;
        if (a is <= 0 or >= RIDE_VISIT) return false;
        const float PITCH_LONG = 2 * RIDE_PITCH * PER_METRE, BACK = RIDE_OUT + RIDE_PASS, HOME = BACK + RIDE_BACKING;
        float toEnd = rideLengths[0][^1], backing = rideLengths[1][^1], along;
        if (a < RIDE_OUT) along = Ease(a / RIDE_OUT) * (toEnd - PITCH_LONG);
        else if (a < BACK) (rig.phase, along) = (Phase.Rolling, toEnd - PITCH_LONG + Halt((a - RIDE_OUT) / RIDE_PASS) * PITCH_LONG);
        else if (a < HOME)
        {
            along = Halt((a - BACK) / RIDE_BACKING) * backing;
            (rig.leg, rig.phase) = (1, along <= PITCH_LONG ? Phase.Rolling : Phase.Turning);
        }
        else
        {
            along = Halt((a - HOME) / RIDE_HOME) * rideLengths[2][^1];
            (rig.leg, rig.phase) = (2, along < rideLengths[2][ARC_POINTS] ? Phase.Turning : Phase.Back);
        }
        var (way, lengths) = (rideLegs[rig.leg], rideLengths[rig.leg]);
        rig.reverse = rig.leg == 1;
        rig.at = Metres(On(way, lengths, out _, along));
        // The heading is that from one axle to the other, so that it turns softly.
        const float AXLE = WHEELBASE / 2 * TALL * MEAN_METRE;
        rig.facing = Unit(Metres(On(way, lengths, out _, along + AXLE)) - Metres(On(way, lengths, out _, along - AXLE))) * (rig.reverse ? -1 : 1);
        rig.rolled = (rig.leg switch { 0 => along, 1 => toEnd - along, _ => toEnd - backing + along }) / MEAN_METRE;
        rig.see = Seen(a, RIDE_VISIT);
        return true;
    }

    private static Vector2[][] RideLegs()
    {
        Vector2 end = new(-RIDE_PITCH, 0), aside = new(RIDE_PITCH + RIDE_SWING, RIDE_SWING + 3.2f);
        Vector2[][] legs =
        [
            [.. RIDE_WAY, -end, end],
            [end, .. Arc((sin, cos) => new(RIDE_PITCH + RIDE_SWING * sin, RIDE_SWING - RIDE_SWING * cos)), aside],
            [aside, .. Arc((sin, cos) => new(RIDE_PITCH + 2 * RIDE_SWING - RIDE_SWING * cos, RIDE_SWING - RIDE_SWING * sin)), .. RIDE_WAY.SkipLast(1).Reverse()],
        ];
        return Array.ConvertAll(legs, leg => Array.ConvertAll(leg, Spot));

        static IEnumerable<Vector2> Arc(Func<float, float, Vector2> point) =>
            Enumerable.Range(0, ARC_POINTS).Select(i => MathF.SinCos(i * MathF.PI / 2 / (ARC_POINTS - 1))).Select(angle => point(angle.Sin, angle.Cos));
    }
}
