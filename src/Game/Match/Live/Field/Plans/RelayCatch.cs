using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.FieldChase;

namespace Kestova.Screens;

/// <summary>
/// A catch at the rope in two parts: the man who steps over it flicks the ball up, and a mate takes it, or he
/// himself after stepping back. Times are ticks.
/// </summary>
public static class RelayCatch
{
    /// <summary>A mate completes the catch; or the man is alone.</summary>
    public enum Look { MATE, ALONE }

    public struct Plan
    {
        public Look look;
        public int thrower, catcher;
        /// <summary>-1 for none.</summary>
        public int mate;
        /// <summary>Where the thrower stands, takes the ball, flicks it up and lands beyond the rope.</summary>
        public Vector2 home, take, flickFrom, over;
        /// <summary>Where the ball comes down; where the mate comes from; where the thrower joins him.</summary>
        public Vector2 to, mateFrom, beside;
        public double reachAt, roll, flickAt, overAt, leaveAt, backAt, downAt, end;
        /// <summary>Height of the flick.</summary>
        public double rise;
    }

    /// <param name="up">Height as a share of <see cref="Plan.rise"/>.</param>
    public readonly record struct Moment(Vector2 thrower, Vector2 mate, Vector2 ground, bool inAir, float up);

    public const double ROPE = 155, DEEP = 110, REACH = 120, HANG = 1.25, TAKE_AT = 150, SHARE = .3, ALONG = 25, DRIFT = 5, OVER = 9;
    public const double TOSS = 26, TOSS_MOST = 44, IN_FROM = 142, RISE = 16, RISE_ALONE = 22, FLIGHT = .75, BESIDE = 8, PAUSE = .15, BACK_AT = 148;
    public const double EARLY = .04, GROW = .25, CHANCE_A = .25, CHANCE_B = .0625;

    /// <summary>Relays in a match.</summary>
    public const int MOST = 1;

    /// <summary>Room that every point of it needs inside the picture.</summary>
    public const float CLEAR = 7;

    public const string ALONE = "Over the rope and back! What a catch!";
    public const string RELAY_AT_ROPE = "Relay catch at the rope!";
    private const string CAUGHT_AT = "Caught at ";

    private const double STEP_OVER = .6 * PACE, JOINS = .6;

    /// <param name="played">Relays already shown in this match.</param>
    /// <param name="shown">The part of the field that the page shows, and <paramref name="tab"/> what covers it.</param>
    /// <param name="roll">Decides between 0 and 1 whether a relay that could be shown is.</param>
    public static bool TryPick(CommentaryShot.Shot shot, IReadOnlyList<Vector2>? positions, int played, out Plan plan, Rect shown, Rect tab, double roll)
    {
        plan = default;
        if (played >= MOST) return false;
        double chance = CHANCE_A;
        if (!TryPlan(shot, positions, Look.MATE, out var found) || !Shown(found, shown, tab))
        {
            chance = CHANCE_B;
            if (!TryPlan(shot, positions, Look.ALONE, out found) || !Shown(found, shown, tab)) return false;
        }
        if (roll >= chance) return false;
        plan = found;
        return true;
    }

    public static bool TryPlan(CommentaryShot.Shot shot, IReadOnlyList<Vector2>? positions, Look look, out Plan plan)
    {
        plan = default;
        if (positions == null || shot.fielder < 0 || shot.fielder >= positions.Count) return false;
        var home = P.of(positions[shot.fielder]);
        if (home.length < DEEP) return false;
        int mate = NearestMate(positions, shot.fielder, home);
        var mateFrom = mate < 0 ? default : P.of(positions[mate]);
        if (look == Look.MATE && (mate < 0 || gap(mateFrom, home) > REACH)) return false;

        // He takes it as far along the rope towards his mate as he can get to in time.
        double alpha = Math.Atan2(home.y, home.x), d = mate < 0 ? 0 : turn(home, mateFrom);
        double side = d < 0 ? -1 : 1, shift = ALONG / TAKE_AT;
        if (mate >= 0) shift = Math.Min(Math.Abs(d) * SHARE, shift);
        P take = default;
        double roll = 0, reachAt = 0;
        for (int n = 6; n >= 0; n--)
        {
            take = polar(TAKE_AT, alpha + side * shift * n / 6);
            roll = HANG * rollTime(BAT, take);
            reachAt = gap(home, take) / PACE + REACT;
            if (reachAt <= roll - EARLY) break;
        }
        double beta = Math.Atan2(take.y, take.x);
        P flickFrom = polar(ROPE - 1, beta + side * DRIFT / ROPE), over = polar(ROPE + OVER, beta + side * 2 * DRIFT / ROPE);
        double flickAt = roll + gap(take, flickFrom) / PACE, overAt = flickAt + gap(flickFrom, over) / STEP_OVER;
        plan = new()
        {
            look = look, thrower = shot.fielder, catcher = shot.fielder, mate = -1, home = home.v, take = take.v, flickFrom = flickFrom.v, over = over.v,
            reachAt = Math.Min(reachAt, roll - EARLY), roll = roll, flickAt = flickAt, overAt = overAt,
        };
        if (look == Look.ALONE) { ComeBack(ref plan, over, side); return true; }
        if (TossTo(ref plan, mate, mateFrom, flickFrom, over)) return true;
        plan = default;
        return false;
    }

    private static int NearestMate(IReadOnlyList<Vector2> positions, int thrower, P home)
    {
        int mate = -1;
        double least = double.MaxValue;
        for (int i = 0; i < positions.Count; i++)
        {
            var at = P.of(positions[i]);
            if (i == thrower || at.length < DEEP || gap(at, home) >= least) continue;
            (mate, least) = (i, gap(at, home));
        }
        return mate;
    }

    private static void ComeBack(ref Plan plan, P over, double side)
    {
        var to = polar(BACK_AT, Math.Atan2(over.y, over.x) - side * DRIFT / ROPE);
        plan.to = to.v;
        plan.leaveAt = plan.overAt + PAUSE;
        plan.backAt = plan.leaveAt + gap(over, to) / PACE;
        plan.downAt = plan.end = plan.backAt + EARLY;
        plan.rise = RISE_ALONE;
    }

    /// <summary>As short a toss as the mate can reach; false when he reaches none.</summary>
    private static bool TossTo(ref Plan plan, int mate, P mateFrom, P flickFrom, P over)
    {
        double downAt = plan.overAt + FLIGHT;
        for (double toss = TOSS; toss <= TOSS_MOST; toss += 2)
        {
            var to = within(towards(flickFrom, mateFrom, Math.Min(1, toss / Math.Max(gap(flickFrom, mateFrom), 1e-6))), IN_FROM);
            if (gap(mateFrom, to) / PACE > downAt - EARLY - REACT) continue;
            plan.catcher = plan.mate = mate;
            plan.mateFrom = mateFrom.v;
            plan.to = to.v;
            plan.downAt = downAt;
            plan.end = downAt + JOINS;
            plan.beside = towards(to, over, Math.Min(1, BESIDE / Math.Max(gap(to, over), 1e-6))).v;
            plan.rise = RISE;
            return true;
        }
        return false;
    }

    /// <summary>Whether the page shows all of it.</summary>
    public static bool Shown(Plan plan, Rect shown, Rect tab)
    {
        var top = (plan.flickFrom + plan.to) / 2 + new Vector2(0, (float)plan.rise);
        foreach (var p in (ReadOnlySpan<Vector2>)[plan.over, plan.flickFrom, plan.to, top])
        {
            if (p.X - CLEAR < shown.x || p.X + CLEAR > shown.Right || p.Y - CLEAR < shown.y || p.Y + CLEAR > shown.Top) return false;
            if (p.X + CLEAR > tab.x && p.X - CLEAR < tab.Right && p.Y + CLEAR > tab.y && p.Y - CLEAR < tab.Top) return false;
        }
        return true;
    }

    /// <summary>The shot as it flies to the rope, and who holds it in the end.</summary>
    public static CommentaryShot.Shot Flown(CommentaryShot.Shot shot, Plan plan) => shot with { lofted = true, land = 1, to = plan.take, fielder = plan.catcher };

    public static string Words(Look look, string engineLine) =>
        look == Look.ALONE ? ALONE
        : engineLine.StartsWith(CAUGHT_AT, StringComparison.Ordinal) ? string.Concat("Relay catch at ", engineLine.AsSpan(CAUGHT_AT.Length))
        : RELAY_AT_ROPE;

    public static Moment At(Plan plan, double t)
    {
        var thrower = t < plan.reachAt ? seg(false, plan.home, plan.take, REACT, plan.reachAt, t)
            : t < plan.roll ? plan.take
            : t < plan.flickAt ? seg(false, plan.take, plan.flickFrom, plan.roll, plan.flickAt, t)
            : t < plan.overAt ? seg(true, plan.flickFrom, plan.over, plan.flickAt, plan.overAt, t)
            : plan.look == Look.ALONE ? seg(false, plan.over, plan.to, plan.leaveAt, plan.backAt, t)
            : seg(true, plan.over, plan.beside, plan.downAt, plan.downAt + JOINS, t);
        var mate = plan.mate < 0 ? thrower : seg(false, plan.mateFrom, plan.to, REACT, plan.downAt - EARLY, t);
        if (t < plan.flickAt || t >= plan.downAt) return new(thrower, mate, default, false, 0);
        float u = (float)((t - plan.flickAt) / (plan.downAt - plan.flickAt));
        return new(thrower, mate, Vector2.Lerp(plan.flickFrom, plan.to, Math.Clamp(u, 0, 1)), true, 4 * u * (1 - u));
    }

    /// <summary>The signed angle from one direction to another.</summary>
    public static double turn(P a, P b)
    {
        double angle = Math.Atan2(b.y, b.x) - Math.Atan2(a.y, a.x);
        return angle > Math.PI ? angle - 2 * Math.PI : angle <= -Math.PI ? angle + 2 * Math.PI : angle;
    }

    public static P polar(double r, double angle) => new(r * Math.Cos(angle), r * Math.Sin(angle));

    public static P within(P p, double r) => p.length > r ? p * (r / p.length) : p;

    private static Vector2 seg(bool eased, Vector2 a, Vector2 b, double from, double until, double t)
    {
        double u = until <= from ? 1 : clamp((t - from) / (until - from), 0, 1);
        return a + (b - a) * (float)(eased ? 1 - (1 - u) * (1 - u) : u);
    }
}
