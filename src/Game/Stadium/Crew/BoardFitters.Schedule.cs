using System.Numerics;

namespace Kestova.Screens;

// Who hangs which boards, and when.
public static partial class BoardFitters
{
    // Seconds, the first until the crews set off.
    private const float AFTER = 1, LOWER = .55f, PRESS = .4f, BACK = .4f, CHEER = 1.3f;

    /// <summary>Picture units a second.</summary>
    private const float PACE = 20;

    /// <summary>Metres from the pitch's middle: where the fitters walk.</summary>
    private const float WALK = 66.2f;

    // The crews' posts, the strips that each looks after, in order, and how the two men look.
    private static readonly Crew[] CREWS =
        [new("right", 90, [15, 0, 1], [0, 1]), new("gate", 135, [2, 3, 4], [2, 0]), new("left", 270, [8, 7, 6, 5], [1, 2])];

    public enum Kind { Walk, Hang, Cheer }

    public sealed record Crew(string id, float at, int[] beat, int[] men);

    /// <param name="wears">The sponsor on each strip.</param>
    /// <param name="fit">The strips that get a new board.</param>
    public sealed record Plan(string[] wears, List<int> fit);

    /// <summary>A way along the ring: angles, and how far in the picture each lies from the start.</summary>
    public sealed record Path(float[] at, float[] run, float metres) { public float length => run[^1]; }

    /// <summary>A part of a crew's way. Widths are the pair's, in degrees.</summary>
    public sealed record Leg(Kind kind, float t0, float t1, float mid, float wide0, float wide1)
    {
        /// <summary>Metres walked before it.</summary>
        public float walked;

        /// <summary>1 when they walk toward larger angles, else -1.</summary>
        public int way = 1;

        /// <summary>How many boards hung before.</summary>
        public int top;

        public int strip = -1;
        public Path? path;
    }

    /// <param name="todo">The strips it hangs, in order.</param>
    public sealed record Gang(Crew crew, int[] todo, List<Leg> legs, float t0, float t1);

    /// <param name="fitted">When each strip's board goes up: minus infinity for those that hang already.</param>
    public sealed record Schedule(Plan plan, List<Gang> gangs, float[] fitted)
    {
        public float starts => AFTER;
        public float ends { get; } = gangs.Count == 0 ? 0 : gangs.Max(gang => gang.t1);
        public bool Up(int strip, float t) => t >= fitted[strip];
    }

    /// <param name="onBoards">The sponsors with boards, in the order of the ring.</param>
    public static Plan PlanOf(IReadOnlyList<string> onBoards, IReadOnlyCollection<string> fresh)
    {
        string[] wears = onBoards.Count == 0 ? [] : [.. Strips().Select(strip => onBoards[strip.index % onBoards.Count])];
        return new(wears, [.. Strips().Where(strip => wears.Length > 0 && Whole(strip) && fresh.Contains(wears[strip.index])).Select(strip => strip.index)]);
    }

    public static Schedule ScheduleOf(Plan plan)
    {
        var fitted = new float[Strips().Length];
        Array.Fill(fitted, float.NegativeInfinity);
        foreach (int strip in plan.fit) fitted[strip] = float.PositiveInfinity;
        return new(plan, [.. CREWS.Select(crew => GangOf(crew, [.. crew.beat.Where(plan.fit.Contains)], fitted)).OfType<Gang>()], fitted);
    }

    /// <summary>The show's best moment, for pictures.</summary>
    public static float HeldOf(Schedule s)
    {
        if ((s.gangs.Find(one => one.crew.id == "gate") ?? s.gangs.FirstOrDefault()) is not { } gang) return 0;
        var hangs = gang.legs.FindAll(leg => leg.kind == Kind.Hang);
        return hangs[Math.Min(1, hangs.Count - 1)].t0 + .55f * LOWER;
    }

    private static Gang? GangOf(Crew crew, int[] todo, float[] fitted)
    {
        if (todo.Length == 0) return null;
        List<Leg> legs = [];
        float t = AFTER, from = crew.at, walked = 0, wide = Strips()[todo[0]].Wide;
        int way = 1;
        for (int k = 0; k < todo.Length; k++)
        {
            var strip = Strips()[todo[k]];
            float at = Near(strip.Mid, from);
            var path = PathOf(from, at, WALK);
            way = at >= from ? 1 : -1;
            legs.Add(new(Kind.Walk, t, t += path.length / PACE, at, wide, strip.Wide) { walked = walked, way = way, top = k, path = path });
            (wide, from, walked) = (strip.Wide, at, walked + path.metres);
            fitted[strip.index] = t + LOWER;
            legs.Add(new(Kind.Hang, t, t += LOWER + PRESS + BACK, at, wide, wide) { walked = walked, way = way, top = k, strip = strip.index });
        }
        legs.Add(new(Kind.Cheer, t, t += CHEER, from, wide, wide) { walked = walked, way = way, top = todo.Length });
        return new(crew, todo, legs, AFTER, t);
    }

    private static Path PathOf(float from, float to, float r)
    {
        int steps = Math.Max(1, (int)MathF.Ceiling(2 * MathF.Abs(to - from) - .0001f));
        float[] at = new float[steps + 1], run = new float[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            at[i] = from + (to - from) * i / steps;
            if (i > 0) run[i] = run[i - 1] + Vector2.Distance(Place(r, at[i - 1], 0), Place(r, at[i], 0));
        }
        return new(at, run, MathF.Abs(to - from) * MathF.PI / 180 * r);
    }

    /// <summary>The same place in the turn nearest to another.</summary>
    private static float Near(float a, float from) => a - 360 * MathF.Round((a - from) / 360);
}
