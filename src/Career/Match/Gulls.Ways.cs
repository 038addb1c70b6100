using System.Numerics;

namespace Kestova.Career;

/// <summary>The curves that birds fly, as four control points, and what their wings do on them.</summary>
public static partial class Gulls
{
    public static Vector2 Bez(Vector2[] path, float u)
    {
        float v = 1 - u;
        return v * v * v * path[0] + 3 * v * v * u * path[1] + 3 * v * u * u * path[2] + u * u * u * path[3];
    }

    /// <summary>How sharply the curve turns, left being positive, and where it heads, in degrees.</summary>
    public static float BezTurn(Vector2[] path, float u, out float facing)
    {
        float v = 1 - u;
        var way = 3 * v * v * (path[1] - path[0]) + 6 * v * u * (path[2] - path[1]) + 3 * u * u * (path[3] - path[2]);
        var bend = 6 * v * (path[2] - 2 * path[1] + path[0]) + 6 * u * (path[3] - 2 * path[2] + path[1]);
        facing = (float)Bearing.Of(way);
        float pace = way.Length();
        if (pace == 0) pace = 1;
        return (way.X * bend.Y - way.Y * bend.X) / (pace * pace * pace);
    }

    public static float BezLength(Vector2[] path)
    {
        const int STEPS = 24;
        float length = 0;
        var last = path[0];
        for (int i = 1; i <= STEPS; i++)
        {
            var next = Bez(path, i / (float)STEPS);
            length += Vector2.Distance(last, next);
            last = next;
        }
        return length;
    }

    // ---- wings --------------------------------------------------------------------------------------

    /// <summary>The span over one beat: wings raised look shorter from above.</summary>
    public static float StrokeSpan(float p, float depth)
    {
        float q = p < PASS_UP ? .5f * p / PASS_UP : .5f + .5f * (p - PASS_UP) / (1 - PASS_UP);
        return 1 - depth * (1 - PASS_RAISED) * (1 - MathF.Cos(2 * MathF.PI * q)) / 2;
    }

    public static float KiteStroke(float p) => 1 - (1 - KITE_RAISED) * (1 - MathF.Cos(2 * MathF.PI * p)) / 2;

    /// <summary>Left and right: the wing inside a turn looks shorter, the other a little longer.</summary>
    public static Vector2 SpansFor(float span, float bank)
    {
        float left = MathF.Max(0, bank), right = MathF.Max(0, -bank);
        return new(span * (1 - left + .3f * right), span * (1 - right + .3f * left));
    }

    public static Vector2 BankSpans(float span, float turn) => SpansFor(span, Math.Clamp(60 * turn, -1, 1) * PASS_BANK);

    // ---- ways ---------------------------------------------------------------------------------------

    /// <summary>Across the ground, past its middle but not over it.</summary>
    public static Vector2[] KiteWay(Dice dice)
    {
        for (int tries = 0; tries < KITE_TRIES; tries++)
        {
            double heading = 2 * Math.PI * dice.Next(), side = dice.Next() < .5 ? -1 : 1;
            double offset = side * (KITE_OFFSET_MIN + (KITE_OFFSET_MAX - KITE_OFFSET_MIN) * dice.Next());
            double second = (2 * dice.Next() - 1) * KITE_BEND, third = (2 * dice.Next() - 1) * KITE_BEND;
            var path = Across(heading, offset, second, third);
            KiteClear(path, out double shadow, out double bird);
            if (shadow >= KITE_CLEAR && bird is >= KITE_CLEAR and <= KITE_OVER) return path;
        }
        return Across(Math.PI / 2, (KITE_OFFSET_MIN + KITE_OFFSET_MAX) / 2, 0, 0);
    }

    private static Vector2[] Across(double heading, double offset, double second, double third)
    {
        double cos = Math.Cos(heading), sin = Math.Sin(heading);
        Vector2 At(double along, double side) => new((float)(cos * along - sin * side), (float)(sin * along + cos * side));
        return [At(-KITE_FAR, offset), At(-KITE_FAR / 3, offset + second), At(KITE_FAR / 3, offset + third), At(KITE_FAR, offset)];
    }

    /// <summary>How near the kite's shadow and the kite itself, which is drawn above it, come to the middle.</summary>
    public static void KiteClear(Vector2[] path, out double shadow, out double bird)
    {
        (shadow, bird) = (double.MaxValue, double.MaxValue);
        for (int i = 0; i <= 96; i++)
        {
            var at = Bez(path, i / 96f);
            shadow = Math.Min(shadow, at.Length());
            for (int drift = -1; drift <= 1; drift++) bird = Math.Min(bird, Far(at.X, at.Y + KITE_HEIGHT + drift * KITE_DRIFT));
        }
    }

    /// <summary>A way that bends away from a finger.</summary>
    public static Vector2[] VeerWay(Vector2 at, float facing, Vector2 finger, float veer, float far)
    {
        var way = Bearing.At(facing);
        bool onLeft = way.X * (finger.Y - at.Y) - way.Y * (finger.X - at.X) > 0;
        var turned = Bearing.At(onLeft ? facing - veer : facing + veer);
        float length = at.Length() + far, third = length / 3;
        return [at, at + third * way, at + (length - third) * turned, at + length * turned];
    }

    /// <summary>None for a kite that finds no way clear of the middle.</summary>
    public static Vector2[]? ShyWay(Vector2 at, float facing, Vector2 finger, bool kite)
    {
        if (!kite) return VeerWay(at, facing, finger, SPOOK_VEER, PASS_FAR);
        foreach (float veer in SPOOK_KITE_VEERS)
            foreach (var from in (ReadOnlySpan<Vector2>)[finger, 2 * at - finger])
            {
                var way = VeerWay(at, facing, from, veer, KITE_FAR);
                KiteClear(way, out double shadow, out double bird);
                if (shadow >= KITE_CLEAR && bird >= KITE_CLEAR) return way;
            }
        return null;
    }
}
