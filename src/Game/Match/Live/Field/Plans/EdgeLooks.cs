using System.Numerics;
using Kestova.Career;
using static Kestova.Career.CommentaryShot;

namespace Kestova.Screens;

/// <summary>What slip and keeper do when the ball takes an edge: a dive, a run in, a leap. Times are seconds after the bat.</summary>
public static class EdgeLooks
{
    /// <param name="fielder">-1 for the keeper.</param>
    /// <param name="upAt">When he starts back.</param>
    public readonly record struct Move(
        bool moves, int fielder, Vector2 from, Vector2 to, float startAt, float arriveAt, float upAt, bool leaps = false, float leapAt = 0)
    {
        public float doneAt => moves ? upAt + BACK : 0;
    }

    public readonly record struct Plan(Edge edge, Move slip, Move keeper)
    {
        public float doneAt => MathF.Max(slip.doneAt, keeper.doneAt);
    }

    /// <summary>A dive, how early the slip goes and how late after the keeper, the time on the ground and back.</summary>
    public const float DIVE = .12f, LEAD = .04f, LATE = .03f, DOWN = .5f, BACK = .36f;

    /// <summary>By how much a dive misses the ball, and how far one at a ball that beats both goes across its line.</summary>
    public const float MISS = 4.5f, ACROSS = 3;
    public const float LEAP = .2f, LEAP_UP = .45f, TURN = 5, TURN_FOR = .35f;

    public static readonly Vector2[] SLIPS = [PointOf(FieldingPosition.FIRST_SLIP), PointOf(FieldingPosition.SECOND_SLIP)];

    private static Vector2 PointOf(FieldingPosition position) => new(position.position.x, position.position.y);

    /// <param name="travel">Seconds that the ball travels.</param>
    /// <param name="chaser">The fielder who goes after the ball; -1 for none.</param>
    public static bool TryPlan(Shot shot, Vector2 bat, IReadOnlyList<Vector2>? positions, Vector2 keeperAt, float travel, int chaser, out Plan plan)
    {
        plan = new(shot.edge, default, default);
        int slip = SlipOf(positions, shot);
        if (travel <= 0 || slip < 0 || slip == chaser) return false;
        Vector2 home = positions![slip], to = shot.to;
        float passes = ShareTo(bat, to, home) * travel;
        switch (shot.edge)
        {
            case Edge.PAST:
                plan = plan with { slip = Dive(slip, home, DiveTo(bat, to, home, MISS), MathF.Max(0, passes - LEAD)) };
                return Vector2.DistanceSquared(plan.slip.to, home) >= 1e-10f;
            case Edge.BEATS:
                float keeps = ShareTo(bat, to, keeperAt) * travel;
                plan = new(shot.edge, Dive(slip, home, DiveTo(bat, to, home, -ACROSS), MathF.Max(passes, keeps + LATE)),
                    Dive(-1, keeperAt, DiveTo(bat, to, keeperAt, -ACROSS), keeps));
                return true;
            case Edge.SHORT:
                plan = plan with { slip = new(true, slip, home, to, 0, travel, travel + DOWN) };
                return true;
            case Edge.OVER:
                float leapAt = MathF.Max(0, passes - LEAP / 2), lands = leapAt + LEAP;
                var way = (to - bat) / MathF.Max(Vector2.Distance(to, bat), 1e-6f);
                plan = plan with { slip = new(true, slip, home, home + way * TURN, lands, lands + TURN_FOR, lands + TURN_FOR + DOWN, true, leapAt) };
                return true;
            default:
                return false;
        }
    }

    private static Move Dive(int fielder, Vector2 from, Vector2 to, float at) => new(true, fielder, from, to, at, at + DIVE, at + DIVE + DOWN);

    public static Vector2 At(Move move, float t)
    {
        if (!move.moves || t < move.startAt) return move.from;
        if (t < move.arriveAt)
        {
            float u = (t - move.startAt) / MathF.Max(.001f, move.arriveAt - move.startAt);
            return Vector2.Lerp(move.from, move.to, 1 - (1 - u) * (1 - u));
        }
        if (t < move.upAt) return move.to;
        float back = MathF.Min(1, (t - move.upAt) / BACK);
        return Vector2.Lerp(move.to, move.from, back < .5f ? 2 * back * back : 1 - (2 - 2 * back) * (2 - 2 * back) / 2);
    }

    public static float Size(Move move, float t) =>
        move.leaps && t >= move.leapAt && t < move.leapAt + LEAP ? 1 + LEAP_UP * MathF.Sin(MathF.PI * (t - move.leapAt) / LEAP) : 1;

    /// <summary>First slip, else second slip; when the ball falls short, whoever is nearer to it, or one would have to get past the other. -1 when neither is manned.</summary>
    private static int SlipOf(IReadOnlyList<Vector2>? positions, Shot shot)
    {
        foreach (var spot in shot.edge == Edge.SHORT ? SLIPS.OrderBy(spot => Vector2.Distance(spot, shot.to)) : SLIPS.AsEnumerable())
            for (int i = 0; i < (positions?.Count ?? 0); i++)
                if (Vector2.DistanceSquared(positions![i], spot) < 1) return i;
        return -1;
    }

    /// <summary>How far along the ball's way it comes nearest to a point.</summary>
    public static float ShareTo(Vector2 bat, Vector2 to, Vector2 p)
    {
        var way = to - bat;
        return way.Length() < .01f ? 0 : Math.Clamp(Vector2.Dot(p - bat, way) / way.LengthSquared(), 0, 1);
    }

    /// <summary>Towards the ball's line: short of it by a miss, or across it by a negative one.</summary>
    public static Vector2 DiveTo(Vector2 bat, Vector2 to, Vector2 home, float miss)
    {
        var d = bat + (to - bat) * ShareTo(bat, to, home) - home;
        float length = d.Length();
        return length <= miss || length < .01f ? home : home + d / length * (length - miss);
    }
}
