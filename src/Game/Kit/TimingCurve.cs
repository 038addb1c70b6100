namespace Kestova.Screens;

/// <summary>
/// Timing curves from (0, 0) to (1, 1), given by two control points, as designers hand them over.
/// </summary>
public static class TimingCurve
{
    private const float Near = 1e-5f;

    public static float At(float t, float x1, float y1, float x2, float y2)
    {
        t = Math.Clamp(t, 0, 1);
        float u = t;
        for (int step = 0; step < 8; step++)
        {
            float off = Coordinate(u, x1, x2) - t;
            if (MathF.Abs(off) < Near) break;
            float slope = Slope(u, x1, x2);
            if (MathF.Abs(slope) < Near) break;
            u = Math.Clamp(u - off / slope, 0, 1);
        }
        return Coordinate(u, y1, y2);
    }

    public static float Coordinate(float u, float a, float b) => 3 * (1 - u) * (1 - u) * u * a + 3 * (1 - u) * u * u * b + u * u * u;

    public static float Slope(float u, float a, float b) => 3 * (1 - u) * (1 - u) * a + 6 * (1 - u) * u * (b - a) + 3 * u * u * (1 - b);

    /// <summary>Early and soft: most of what settles into its place.</summary>
    public static float Ease(float t) => At(t, .3f, .7f, .4f, 1);

    public static float EaseOut(float t) => At(t, 0, 0, .58f, 1);

    public static float EaseInOut(float t) => At(t, .42f, 0, .58f, 1);

    /// <summary>Passes 1 before it settles.</summary>
    public static float Overshoot(float t) => At(t, .34f, 1.56f, .64f, 1);
}

/// <summary>How something is stamped onto the page: it drops in large, tilted and clear, lands, and settles.</summary>
public static class Stamp
{
    public const float Time = .32f;

    private static readonly (float time, float scale, float turn, float alpha)[] keys = [(0, 1.32f, 7, 0), (.55f, .94f, -1, 1), (.8f, 1.03f, 0, 1), (1, 1, 0, 1)];

    /// <summary>Scale, turn in degrees and opacity at a share of the stamp's time.</summary>
    public static (float scale, float turn, float alpha) At(float p)
    {
        int i = 0;
        while (i < keys.Length - 2 && keys[i + 1].time < p) i++;
        var (from, to) = (keys[i], keys[i + 1]);
        float e = TimingCurve.Ease((p - from.time) / (to.time - from.time));
        return (Between(from.scale, to.scale), Between(from.turn, to.turn), Between(from.alpha, to.alpha));

        float Between(float a, float b) => a + (b - a) * e;
    }
}
