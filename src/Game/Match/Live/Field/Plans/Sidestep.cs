using System.Numerics;

namespace Kestova.Screens;

/// <summary>One step of somebody who goes somewhere: straight on, or along the side of whoever is in his way.</summary>
public static class Sidestep
{
    /// <summary>Field units ahead at which he sees somebody in his way.</summary>
    private const float SEES = 20;

    /// <summary>How many people in a row are passed on one side before he tries the other.</summary>
    private const int ROW = 5;

    /// <param name="most">How far he gets with this step.</param>
    /// <param name="others">Where the others are, and how near their middles may come to his.</param>
    /// <param name="waits">He rather waits than goes back round the other side.</param>
    /// <param name="side">The side on which he passes them, kept until the way is free: 1 is his left, 0 none yet.</param>
    public static Vector2 Towards(Vector2 from, Vector2 to, float most, IReadOnlyList<(Vector2 At, float Room)> others, bool waits, ref int side)
    {
        float way = Vector2.Distance(from, to), step = MathF.Min(way, most);
        if (way < 1e-4f) return to;
        var ahead = (to - from) / way;
        if (InTheWay(from, ahead, MathF.Min(way, step + SEES), others) is not { } first)
        {
            side = 0;
            return step == way ? to : from + ahead * step;
        }
        if (side == 0) side = ahead.X * (first.At - from).Y - ahead.Y * (first.At - from).X > 0 ? -1 : 1;
        if (Along(side) is { } at) return at;
        if (waits || Along(-side) is not { } back) return from;
        side = -side;
        return back;

        Vector2? Along(int side)
        {
            var man = first;
            for (int passed = 0; passed < ROW; passed++)
            {
                var on = Past(from, man, side);
                if (InTheWay(from, on, step, others) is not { } next) return from + on * step;
                man = next;
            }
            return null;
        }
    }

    public static bool IsFree(Vector2 from, Vector2 to, IReadOnlyList<(Vector2 At, float Room)> others) =>
        InTheWay(from, Vector2.Normalize(to - from), Vector2.Distance(from, to), others) == null;

    /// <summary>Whom he would touch first within so many units.</summary>
    private static (Vector2 At, float Room)? InTheWay(Vector2 from, Vector2 on, float within, IReadOnlyList<(Vector2 At, float Room)> others)
    {
        const float BRUSHES = .05f;
        (Vector2, float)? first = null;
        foreach (var (at, room) in others)
        {
            var man = at - from;
            float along = Vector2.Dot(man, on), aside = MathF.Sqrt(MathF.Max(0, man.LengthSquared() - along * along));
            // Whoever is too near already may stay so, but comes no nearer.
            if (along <= 0 || aside >= MathF.Min(room, man.Length()) - BRUSHES) continue;
            float touches = MathF.Max(0, along - MathF.Sqrt(MathF.Max(0, room * room - aside * aside)));
            if (touches < within) (first, within) = ((at, room), touches);
        }
        return first;
    }

    /// <summary>The direction that just passes a man.</summary>
    private static Vector2 Past(Vector2 from, (Vector2 At, float Room) man, int side)
    {
        var way = man.At - from;
        float distance = MathF.Max(1e-3f, way.Length());
        return Vector2.Transform(way / distance, Matrix3x2.CreateRotation(side * MathF.Asin(MathF.Min(1, man.Room / distance))));
    }
}
