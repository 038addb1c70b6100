using System.Numerics;

namespace Kestova.Screens;

// How far the show is at a moment, and where a tower crane is then. All limits are shares of the show.
public static partial class UpgradeBuilders
{
    private const float RISE_TO = .13f, AWAY_FROM = .84f, AWAY_TO = .98f, LIFT_FROM = .13f, LIFT_TO = .60f, SET_FROM = .60f, SET_TO = .67f, HOOK_FROM = .63f, HOOK_TO = .80f, IN_FROM = .02f, IN_TO = .11f,
        OUT_FROM = .87f, OUT_TO = .97f, WORK = .62f, CHEER_UP_FROM = .64f, CHEER_UP_TO = .70f, CHEER_DOWN_FROM = .84f, CHEER_DOWN_TO = .88f, DUST_FROM = .14f, DUST_TO = .70f, ALSO_LATE = .06f;

    // A tapped hook swings: seconds, times a second, and how far for its rope's length, or at least in metres.
    public const float SWING_SECONDS = 1.6f;
    private const float SWING_HZ = 1.4f, SWING_AMP = .35f, SWING_LEAST = 1.5f;

    /// <summary>Metres that a load hangs below its hook.</summary>
    private const float SLING = 1.2f;

    /// <summary>How far each part of the show is; all 0..1.</summary>
    public struct Moment
    {
        /// <summary>The share of the show, and its seconds.</summary>
        public float u, t;

        /// <summary>How much of a crane or scaffold stands, and how clearly it is seen.</summary>
        public float rise, craneSee;

        /// <summary>The way of the load, how much of it still hangs there, and the way of the empty hook.</summary>
        public float lift, load, hook;

        public float crewSee, work, cheer, dust;
        public bool working;
    }

    /// <summary>A tower crane's points in the picture, and its jib's angle.</summary>
    public readonly record struct Crane(float angle, Vector2 foot, Vector2 top, Vector2 apex, Vector2 tip, Vector2 tail, Vector2 trolley, Vector2 hook, Vector2 loadA, Vector2 loadB);

    /// <summary>False outside the show.</summary>
    public static bool At(float t, out Moment m)
    {
        float u = t / SECONDS;
        m = default;
        if (u is not (>= 0 and < 1)) return false;
        float away = 1 - Ease(u, AWAY_FROM, AWAY_TO);
        m = new()
        {
            u = u, t = t,
            rise = (1 - MathF.Pow(1 - Span(u, 0, RISE_TO), 3)) * away,
            craneSee = MathF.Min(1, 2 * Span(u, 0, .05f)) * away,
            lift = Ease(u, LIFT_FROM, LIFT_TO),
            load = 1 - Ease(u, SET_FROM, SET_TO),
            hook = Ease(u, HOOK_FROM, HOOK_TO),
            crewSee = Ease(u, IN_FROM, IN_TO) * (1 - Ease(u, OUT_FROM, OUT_TO)),
            work = Span(u, 0, WORK), working = u < WORK,
            cheer = Ease(u, CHEER_UP_FROM, CHEER_UP_TO) * (1 - Ease(u, CHEER_DOWN_FROM, CHEER_DOWN_TO)),
            dust = Ease(u, DUST_FROM, .2f) * (1 - Ease(u, LIFT_TO, DUST_TO)),
        };
        return true;
    }

    /// <summary>The moment for a second crane, which begins later and ends with the first.</summary>
    public static Moment Later(Moment m) { m.lift = Ease(m.u, LIFT_FROM + ALSO_LATE, LIFT_TO); return m; }

    /// <param name="sway">From <see cref="SwingAt"/>.</param>
    public static Crane CraneAt(Site s, in Moment m, float sway)
    {
        var (G, r, p) = (s.G, m.rise, s.crane);
        float angle = s.from + (s.to - s.from) * m.lift;
        var (sin, cos) = MathF.SinCos(angle);
        float high = HookHeight(s, m, 2.2f * s.section) * r, hangs = MathF.Max(high - SLING, 0);
        var swing = new Vector2(MathF.Max(MathF.Max(s.mast * r - high, 0) * SWING_AMP, SWING_LEAST) * sway * G.pm * r, 0);
        Vector2 Jib(float along, float up) => G.From(p, along * cos, along * sin, up);
        float reach = r * s.reach, mast = s.mast * r;
        var load = LoadOf(s.load);
        float length = load.length * r;
        // A pole hangs upright, anything else lies across the jib.
        var a = load.stands ? Jib(reach, hangs) : G.From(p, reach * cos + length / 2 * sin, reach * sin - length / 2 * cos, hangs);
        var b = load.stands ? Jib(reach, hangs - length) : G.From(p, reach * cos - length / 2 * sin, reach * sin + length / 2 * cos, hangs);
        return new(angle, p, G.From(p, 0, 0, mast), G.From(p, 0, 0, mast + s.section * 2.6f * r), Jib(r * s.jib, mast), Jib(-.36f * r * s.jib, mast),
            Jib(reach, mast), Jib(reach, high) + swing, a + swing, b + swing);
    }

    /// <summary>How far aside a hook is, so many seconds after it was tapped.</summary>
    public static float SwingAt(float x) =>
        x is >= 0 and < SWING_SECONDS ? (1 - x / SWING_SECONDS) * (1 - x / SWING_SECONDS) * MathF.Sin(2 * MathF.PI * SWING_HZ * x) : 0;

    /// <summary>The hook comes down with the load and goes up again without it.</summary>
    private static float HookHeight(Site s, in Moment m, float belowMast)
    {
        float top = MathF.Max(s.up + 1, s.mast - belowMast), set = top + (s.up + SLING - top) * Ease(m.lift, .25f, 1);
        return set + (top - set) * m.hook;
    }
}
