using System.Numerics;

namespace Kestova.Screens;

// At the small grounds one man waters the outfield, and another pushes a roller over the pitch and back.
public static partial class GroundCare
{
    // Seconds: the hose man's day, then the roller man's.
    private const float HOSE_AFTER = 7, HOSE_OUT = 5, LINGER = 30, HOSE_TURN = 1, HOSE_BACK = 21, HOSE_VISIT = 57, TAP = .5f, SWAY = 2.6f;
    private const float ROLLER_OUT = 17, PASS = 8, ROLLER_TURN = 4.5f, ROLLER_BACK = 19.5f, ROLLER_VISIT = 57;

    /// <summary>Metres from the man to where his water lands, and how wide it lands to either side.</summary>
    public const float THROW = 8, SPREAD = 2.2f;

    /// <summary>In figure units, like the drum.</summary>
    public const float HANDLE = 1.25f, DRUM_R = .34f, DRUM_HALF = .46f;

    private const float SWING = 38, COIL_FROM = .16f, COIL_TO = .34f;

    // Points of the ways: where watering starts, and where the pitch does.
    private const int WATER_FROM = 2, ROLLER_PITCH = 8;

    public static readonly Vector2[] HOSE_WAY = [new(51, -51), new(48, -36), new(46, -20), new(43, -4), new(37, 11), new(27, 22), new(13, 29)];
    private static readonly Vector2[] ROLLER_WAY =
        [new(47.5f, -50.5f), new(44.5f, -36), new(42.3f, -22), new(41.6f, -13), new(40.3f, -7.2f), new(36.8f, -3.2f), new(30, -1.2f), new(22, -.2f), new(8.5f, 0), new(-8.5f, 0)];

    public static readonly float[] HOSE_LENGTHS = Lengths(HOSE_WAY);
    private static readonly float[] ROLLER_LENGTHS = Lengths(ROLLER_WAY);

    /// <summary>A groundsman at one moment; directions have the length 1.</summary>
    public struct Man
    {
        public Vector2 at, going;

        /// <summary>Where the nozzle points; for the roller man the way to his drum.</summary>
        public Vector2 aim;

        /// <summary>Where the water lands.</summary>
        public Vector2 land;

        public Vector2 drum;
        public bool pushing;
        public Phase phase;

        /// <summary>Metres walked: moves the legs.</summary>
        public float u;

        /// <summary>0..1: how much water flows, and how much of the hose is wound up.</summary>
        public float wet, coil;

        /// <summary>Metres that the drum has rolled.</summary>
        public float rolled;

        public float see;
    }

    /// <summary>Where a man's hands, hat and nozzle are, in the picture.</summary>
    public readonly record struct Pose(Vector2 feet, Vector2 hand, Vector2 tip, Vector2 hat, Vector2 brim, float coil);

    /// <summary>False while the man isn't out.</summary>
    public static bool Hose(float t, out Man man)
    {
        man = default;
        float a = t - AFTER - HOSE_AFTER;
        if (a is <= 0 or >= HOSE_VISIT) return false;
        float first = HOSE_LENGTHS[WATER_FROM], all = HOSE_LENGTHS[^1], sweep = 0;
        int sign = 1;
        if (a < HOSE_OUT) man.u = Ease(a / HOSE_OUT) * first;
        else if (a < HOSE_OUT + LINGER)
        {
            float since = a - HOSE_OUT;
            man.phase = Phase.Watering;
            man.u = first + Ease(since / LINGER) * (all - first);
            man.wet = Math.Clamp(MathF.Min(since, LINGER - since) / TAP, 0, 1);
            sweep = MathF.Sin(t * 2 * MathF.PI / SWAY) * SWING * MathF.PI / 180;
        }
        else
        {
            man.phase = Phase.RollingUp;
            man.u = (1 - Ease((a - HOSE_OUT - LINGER - HOSE_TURN) / HOSE_BACK)) * all;
            man.coil = 1 - man.u / all;
            sign = -1;
        }
        man.at = On(HOSE_WAY, HOSE_LENGTHS, out var way, man.u);
        man.going = way * sign;
        man.aim = Vector2.Transform(man.going, Matrix3x2.CreateRotation(sweep));
        man.land = man.at + man.aim * THROW;
        man.see = Seen(a, HOSE_VISIT);
        return true;
    }

    /// <summary>False while the man isn't out. He always pushes the drum ahead of him, so he walks around it at the pitch's far end.</summary>
    public static bool Roller(float t, out Man man)
    {
        man = default;
        float a = t - AFTER;
        if (a is <= 0 or >= ROLLER_VISIT) return false;
        const float AGAIN = ROLLER_OUT + PASS + ROLLER_TURN, HOME = AGAIN + PASS, AWAY = HANDLE * TALL;
        float pitch = ROLLER_LENGTHS[ROLLER_PITCH], end = ROLLER_LENGTHS[^1], along, turned = -1;
        // He stands behind the drum on the gate's side, and on the other side after he turned.
        int side = a < AGAIN ? -1 : 1;
        if (a < ROLLER_OUT) along = AWAY + Ease(a / ROLLER_OUT) * (pitch - AWAY);
        else if (a < ROLLER_OUT + PASS) (man.phase, along) = (Phase.Rolling, pitch + Ease((a - ROLLER_OUT) / PASS) * (end - pitch));
        else if (a < AGAIN) (man.phase, along, turned) = (Phase.Turning, end, Ease((a - ROLLER_OUT - PASS) / ROLLER_TURN) * MathF.PI);
        else if (a < HOME) (man.phase, along) = (Phase.Rolling, end - Ease((a - AGAIN) / PASS) * (end - pitch));
        else (man.phase, along) = (Phase.Back, (1 - Ease((a - HOME) / ROLLER_BACK)) * pitch);

        man.pushing = true;
        man.drum = man.land = On(ROLLER_WAY, ROLLER_LENGTHS, out _, along);
        if (turned >= 0)
        {
            var back = Unit(On(ROLLER_WAY, ROLLER_LENGTHS, out _, end - AWAY) - man.drum);
            var near = back.X >= 0 ? new Vector2(-back.Y, back.X) : new Vector2(back.Y, -back.X);
            var (sin, cos) = MathF.SinCos(turned);
            var from = back * cos + near * sin;
            man.at = man.drum + from * AWAY;
            man.aim = -from;
            man.going = Unit((near * cos - back * sin) * sin - from * (1 - sin));
        }
        else
        {
            man.aim = man.going = Unit(man.drum - On(ROLLER_WAY, ROLLER_LENGTHS, out _, along + side * AWAY));
            man.at = man.drum - man.aim * AWAY;
        }
        man.rolled = side < 0 ? along - AWAY : 2 * end - AWAY - along;
        man.u = man.rolled + (side > 0 ? MathF.PI : MathF.Max(turned, 0)) * AWAY;
        man.see = Seen(a, ROLLER_VISIT);
        return true;
    }

    public static Pose PoseOf(in Man man) => new(
        Spot(man.at), Raised(man.at + man.aim * .45f * TALL, TALL), Raised(man.at + man.aim * .7f * TALL, .95f * TALL), Raised(man.at, 1.68f * TALL),
        new Vector2(1, E) * .27f * TALL * PER_METRE, man.coil > 0 ? (COIL_FROM + (COIL_TO - COIL_FROM) * man.coil) * TALL * PER_METRE : 0);
}
