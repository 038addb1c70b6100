using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// A six onto a roof or into the trees costs the ball. Now and then the twelfth man comes with the box of spare
/// ones: a ball is tried, put back, and another one taken. Points lie in the frame of the field; times are seconds
/// since he set out.
/// </summary>
public static class BallBox
{
    /// <summary>Where the loose ball is.</summary>
    public enum BallIs { BOXED, OUT, BACK, TOSSED }

    /// <param name="slot">Its place in the box.</param>
    public readonly record struct Step(BallIs kind, double from, double seconds, int slot);

    /// <summary>A walk along a line with bends, slower at both ends.</summary>
    public sealed class Run
    {
        public readonly List<Vector2> points;
        public readonly List<double> starts = [], lengths = [];
        public readonly double speed, ramp, total, seconds;

        public Run(double speed, double ramp, params Vector2[] points)
        {
            (this.speed, this.ramp, this.points) = (speed, ramp, [.. points]);
            for (int i = 1; i < points.Length; i++)
            {
                starts.Add(total);
                lengths.Add(Vector2.Distance(points[i - 1], points[i]));
                total += lengths[^1];
            }
            seconds = total / speed + ramp;
        }

        public double FarAt(double t)
        {
            if (t <= 0) return 0;
            if (t >= seconds) return total;
            if (t < ramp) return speed * t * t / (2 * ramp);
            return t < seconds - ramp ? (t - ramp) * speed + ramp * speed / 2 : total - (seconds - t) * (seconds - t) * speed / (2 * ramp);
        }

        /// <param name="heading">Turns with the way, a little before and after each bend.</param>
        public Vector2 At(double t, out Vector2 heading)
        {
            const double TURNS = 7;
            double far = FarAt(t);
            heading = Towards(After(far - TURNS), After(far + TURNS));
            return After(far);
        }

        private Vector2 After(double far)
        {
            int leg = 0;
            while (leg < lengths.Count - 1 && starts[leg] + lengths[leg] < far) leg++;
            float share = lengths[leg] == 0 ? 1 : (float)Math.Clamp((far - starts[leg]) / lengths[leg], 0, 1);
            return Vector2.Lerp(points[leg], points[leg + 1], share);
        }

        /// <summary>When so much of the way is done.</summary>
        public double When(double far)
        {
            double lo = 0, hi = seconds;
            for (int i = 0; i < 40; i++)
                if ((lo + hi) / 2 is var middle && FarAt(middle) < far) lo = middle; else hi = middle;
            return hi;
        }
    }

    /// <summary>One visit. He fades in between the dugout's door and its gate.</summary>
    public sealed class Visit
    {
        public Vector2 mark, stand, door, gate, toBowler;
        public Run outbound = null!, back = null!;
        public double arrive, settled, opened, shutFrom, shutTo, leave, offGrass, seconds;
        public readonly List<Step> steps = [];
    }

    /// <param name="lid">Degrees.</param>
    /// <param name="along">How far the ball's step is.</param>
    /// <param name="empty">One bit a slot.</param>
    public readonly record struct Pose(Vector2 at, Vector2 boxAt, Vector2 boxFacing, double shows, double lid, double along, double height, BallIs ball, int slot, int empty);

    public const int MOST = 1, A_SEASON = 2, TOSSES = 2, ROW = 3, SLOTS = 6;
    public const double CHANCE = 1.0 / 15;

    /// <summary>The ball that is tried, and the one that is taken.</summary>
    public const int TRIED = 3, TAKEN = 4;

    // Seconds; the speed is units a second.
    public const double BEAT = .25, RUN = 165, EASE = .16, SETTLE = .16, OPEN = .24, TAKE = .32, FEEL = .62, THINK = .14, KEEP = .14, SHUT = .2, AFTER = .1, TURN = .4;

    /// <summary>How far from the mark he stops, and the room that he and the box want.</summary>
    public const float STAND = 27, ROOM = 15, CLEAR = 11, HELD = 9, BETWEEN = .52f, HAND = 7;
    public const double LID = 115, TOSS = .09;

    // The box before it is scaled.
    public const float K = 2.5f, W = 5.4f, H = 3.6f, WALL = .4f, R = .6f, GAP = 1.56f, LIFT = 20;

    public static readonly double[] TURNS = [0, 35, -35, 70, -70, 105, -105];

    // ---- when he comes ------------------------------------------------------------------------------

    public static bool Loses(SixLandings.Place place) => place is SixLandings.Place.ROOF or SixLandings.Place.TREES;

    /// <param name="visits">In the innings.</param>
    public static bool DueAfter(SixLandings.Place place, int visits, int thisSeason, double roll) =>
        visits < MOST && thisSeason < A_SEASON && Loses(place) && roll < CHANCE;

    // ---- the visit ----------------------------------------------------------------------------------

    public static Visit VisitTo(Vector2 mark, IReadOnlyList<Vector2> everyone) => VisitTo(mark, everyone, Dugout.Door, Dugout.Gate);

    public static Visit VisitTo(Vector2 mark, IReadOnlyList<Vector2> everyone, Vector2 door, Vector2 gate)
    {
        var visit = new Visit { mark = mark, door = door, gate = gate, stand = StandBy(mark, gate, everyone) };
        visit.toBowler = Towards(visit.stand, mark);
        var past = Past(gate, visit.stand, everyone);
        (visit.outbound, visit.back) = (new(RUN, EASE, door, gate, past, visit.stand), new(RUN, EASE, visit.stand, past, gate, door));
        visit.arrive = visit.outbound.seconds + BEAT;
        visit.settled = visit.arrive + SETTLE;
        double t = visit.opened = visit.settled + OPEN;
        t = Add(BallIs.OUT, t, TAKE, TRIED);
        t = Add(BallIs.TOSSED, t, FEEL, TRIED);
        t = Add(BallIs.BACK, t, TAKE, TRIED) + THINK;
        visit.shutFrom = Add(BallIs.OUT, t, TAKE, TAKEN) + KEEP;
        visit.shutTo = visit.shutFrom + SHUT;
        visit.leave = visit.shutTo + AFTER;
        visit.offGrass = visit.leave + visit.back.When(visit.back.total - Vector2.Distance(gate, door));
        visit.seconds = visit.leave + visit.back.seconds;
        return visit;

        double Add(BallIs kind, double from, double seconds, int slot)
        {
            visit.steps.Add(new(kind, from, seconds, slot));
            return from + seconds;
        }
    }

    /// <summary>Beside the mark on the dugout's side, or farther round where somebody is in the way.</summary>
    private static Vector2 StandBy(Vector2 mark, Vector2 gate, IReadOnlyList<Vector2> everyone)
    {
        var way = Towards(mark, gate);
        (Vector2 At, float Room) best = (mark, -1);
        foreach (double turn in TURNS)
        {
            var at = mark + Bearing.At(Bearing.Of(way) + turn, STAND);
            float room = MathF.Min(RoomAt(at, everyone) / ROOM, RoomAt(Vector2.Lerp(at, mark, BETWEEN), everyone) / CLEAR);
            if (room >= 1) return at;
            if (room > best.Room) best = (at, room);
        }
        return best.At;
    }

    /// <summary>The bend half way that leads past everybody; the smallest that does.</summary>
    private static Vector2 Past(Vector2 from, Vector2 to, IReadOnlyList<Vector2> everyone)
    {
        const int MOST = 8;
        const float STEP = 6;
        var aside = Vector2.Normalize(new(from.Y - to.Y, to.X - from.X)) * STEP;
        (Vector2 At, float Room) best = (default, -1);
        for (int i = 0; i <= 2 * MOST; i++)
        {
            var bend = (from + to) / 2 + aside * ((i + 1) / 2 * (i % 2 == 0 ? 1 : -1));
            float room = ROOM;
            foreach (var man in everyone) room = MathF.Min(room, MathF.Min(Gulls.ToSegment(man, from, bend), Gulls.ToSegment(man, bend, to)));
            if (room > best.Room) best = (bend, room);
        }
        return best.At;
    }

    private static float RoomAt(Vector2 p, IReadOnlyList<Vector2> everyone)
    {
        float room = float.MaxValue;
        for (int i = 0; i < everyone.Count; i++) room = MathF.Min(room, Vector2.Distance(p, everyone[i]));
        return room;
    }

    private static Vector2 Towards(Vector2 from, Vector2 to) => Vector2.Distance(from, to) < .0001f ? Vector2.UnitY : Vector2.Normalize(to - from);

    private static double Ease(double u)
    {
        u = Math.Clamp(u, 0, 1);
        return u < .5 ? 2 * u * u : 1 - 2 * (1 - u) * (1 - u);
    }

    // ---- one moment of it ---------------------------------------------------------------------------

    public static bool PoseAt(Visit? visit, double t, out Pose pose)
    {
        pose = default;
        if (visit == null || t < BEAT || t >= visit.seconds) return false;
        Vector2 at = visit.stand, heading, boxAt;
        if (t < visit.arrive) boxAt = Held(at = visit.outbound.At(t - BEAT, out heading), heading);
        else if (t >= visit.leave)
        {
            // He swings the box round as he turns: from before the bowler to before himself.
            at = visit.back.At(t - visit.leave, out _);
            visit.back.At(Math.Max(TURN, t - visit.leave), out heading);
            double from = Bearing.Of(visit.toBowler), f = Ease((t - visit.leave) / TURN);
            if (f < 1) heading = Bearing.At(from + Bearing.Swing(from, Bearing.Of(heading)) * f);
            boxAt = at + heading * (float)(HELD + (BETWEEN * STAND - HELD) * (1 - f));
        }
        else
        {
            float f = (float)Ease((t - visit.arrive) / SETTLE);
            visit.outbound.At(visit.outbound.seconds, out var last);
            heading = Vector2.Lerp(last, visit.toBowler, f);
            heading = heading.Length() < .0001f ? visit.toBowler : Vector2.Normalize(heading);
            boxAt = Vector2.Lerp(Held(at, heading), Vector2.Lerp(visit.stand, visit.mark, BETWEEN), f);
        }
        float wayIn = Vector2.Distance(visit.door, visit.gate);
        double shows = wayIn == 0 ? 1 : Math.Min(1, Vector2.Distance(at, visit.door) / wayIn);
        double lid = t < visit.settled || t >= visit.shutTo ? 0 : LID * (t < visit.shutFrom ? Ease((t - visit.settled) / OPEN) : 1 - Ease((t - visit.shutFrom) / SHUT));

        (BallIs ball, int slot, int empty, double along, double height) = (BallIs.BOXED, 0, 0, 0, 0);
        foreach (var step in visit.steps)
        {
            if (t < step.from) break;
            double u = (t - step.from) / step.seconds;
            if (step.kind == BallIs.OUT) empty |= 1 << step.slot;
            if (step.kind == BallIs.BACK && u >= 1) empty &= ~(1 << step.slot);
            if (u >= 1) continue;
            (ball, slot, along) = (step.kind, step.slot, Ease(u));
            if (ball == BallIs.TOSSED) height = Math.Abs(Math.Sin(TOSSES * Math.PI * u)) * TOSS;
        }
        pose = new(at, boxAt, heading, shows, lid, along, height, ball, slot, empty);
        return true;

        static Vector2 Held(Vector2 at, Vector2 heading) => at + heading * HELD;
    }

    /// <summary>Degrees by which the box is turned.</summary>
    public static float Turn(Vector2 facing) => MathF.Atan2(-facing.X, facing.Y) * 180 / MathF.PI;

    public static Vector2 Slot(int n) => new((n % ROW - 1) * GAP, (n / ROW - .5f) * GAP * .95f);

    /// <summary>The loose ball's place and its size as drawn; false while there is none.</summary>
    public static bool BallAt(Visit visit, Pose pose, out Vector2 at, out float across)
    {
        const float BALL = 2 * R * K;
        var hand = visit.mark - visit.toBowler * HAND;
        if (pose.ball == BallIs.TOSSED)
        {
            (at, across) = (hand + new Vector2(0, (float)pose.height * LIFT * K), (1.6f + .6f * (float)pose.height) * BALL);
            return true;
        }
        float u = pose.ball == BallIs.BACK ? 1 - (float)pose.along : (float)pose.along, lift = .2f * u * (1 - u);
        var slot = pose.boxAt + Vector2.Transform(Slot(pose.slot) * K, Matrix3x2.CreateRotation(Turn(pose.boxFacing) * MathF.PI / 180));
        (at, across) = (Vector2.Lerp(slot, hand, u) + new Vector2(0, lift * LIFT * K), (1 + .6f * u + 2 * lift) * BALL);
        return pose.ball != BallIs.BOXED;
    }
}
