using System.Numerics;
using Kestova.Career;
using static Kestova.Screens.FieldChase;

namespace Kestova.Screens;

/// <summary>A catch put down in the deep: the ball pops out, the man looks for it, the batters run. Times are ticks.</summary>
public static class DeepDrop
{
    public struct Plan
    {
        public int catcher;
        /// <summary>Where he stands, where the ball comes into his hands, and where it lies afterwards.</summary>
        public Vector2 home, land, lies;
        public double roll, reachAt;
        /// <summary>When the ball lies still, and when he has it again.</summary>
        public double downAt, gatherAt;
        public Vector2 throwTo;
        public double throwTime, arriveAt, runEach, homeAt;
    }

    /// <summary>How far aside the ball pops, how long it hops, and how long he looks for it.</summary>
    public const double FAR = 12, HOP = .7, LOOK = .6;

    /// <summary>Height of the hop, and how much larger the ball is at its top.</summary>
    public const double RISE = 11, GROW = .275;

    public static bool TryPlan(CommentaryShot.Shot shot, int runs, IReadOnlyList<Vector2>? positions, Vector2 keeperAt, out Plan plan)
    {
        plan = default;
        if (runs <= 0 || !shot.dropped || positions == null || shot.fielder < 0 || shot.fielder >= positions.Count) return false;
        P home = P.of(positions[shot.fielder]), land = home;
        plan.catcher = shot.fielder;
        plan.home = home.v;
        if (FieldChase.TryPlan(shot, 0, false, WicketReason.CAUGHT, false, positions, keeperAt, out var taken, twoMen: false) && taken.kind == Kind.CATCH)
        {
            land = P.of(taken.stop);
            (plan.roll, plan.reachAt) = (taken.roll, taken.reachAt);
        }
        else plan.roll = rollTime(BAT, home);

        var w = (land - BAT) * (1 / Math.Max(gap(BAT, land), 1));
        P one = inside(land + new P(-w.y, w.x) * FAR), other = inside(land + new P(w.y, -w.x) * FAR);
        var lies = RoomAt(other, positions, shot.fielder) > RoomAt(one, positions, shot.fielder) ? other : one;

        plan.land = land.v;
        plan.lies = lies.v;
        plan.downAt = plan.roll + HOP;
        plan.gatherAt = plan.downAt + LOOK + gap(land, lies) / PACE;
        plan.throwTo = keeperAt;
        plan.throwTime = clamp(gap(lies, P.of(keeperAt)) / THROW_PACE, THROW_MIN, THROW_MAX);
        plan.arriveAt = plan.gatherAt + GATHER + plan.throwTime;
        plan.runEach = clamp((plan.arriveAt - MARGIN - START) / runs, RUN_FASTEST, RUN_SLOWEST);
        plan.homeAt = plan.runEach * runs + START;
        return true;
    }

    private static double RoomAt(P at, IReadOnlyList<Vector2> positions, int but)
    {
        double least = double.MaxValue;
        for (int i = 0; i < positions.Count; i++)
            if (i != but) least = Math.Min(least, gap(P.of(positions[i]), at));
        return least;
    }

    /// <summary>The shot as it flies into his hands.</summary>
    public static CommentaryShot.Shot Flown(CommentaryShot.Shot shot, Plan plan) => shot with { lofted = true, to = plan.land, land = 1 };

    /// <summary>Ticks that the field still needs once the ball is in his hands.</summary>
    public static double Left(Plan plan) => Math.Max(plan.arriveAt, plan.homeAt) - plan.roll;

    /// <summary>When the ball is gathered and the batters are home.</summary>
    public static double EndsFreeAt(Plan plan) => Math.Max(plan.gatherAt, plan.homeAt);
}
