using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A rival who is out for nothing: his nought cracks, and a duck walks off along his row.</summary>
public static class NoughtDuck
{
    public enum Walk { Drag, Shake, Bawl }

    /// <param name="step">The walk's swing, -1 to 1.</param>
    /// <param name="time">Seconds since the duck came out.</param>
    /// <param name="tilt">The rocking nought, in degrees.</param>
    /// <param name="cracked">-1 while the nought is whole, then 0 to 1.</param>
    public readonly record struct Pose(bool duck, float x, float size, float step, float time, float tilt, float grow, float cracked);

    public const int WALKS = 3;
    public const float HALF_WIDE = 130 / 11f, SPEED = 67.5f, ROCK = .4f, ROCKS = 2, TILT = 16, GROW = 1.5f, SHELL = .35f, OUT = .2f, WAIT = .15f, SMALL = .4f,
        TALL = 20, FOOT = 2, APART = 6, DROP = 4, SPIN = 34, STEP_OUT = 2;

    /// <summary>What a walk trails behind it, and the length of its stride.</summary>
    private static readonly float[] TRAIL = [15, 11, 15], STRIDE = [11, 11, 10];

    private static int turn = -1;

    public static bool Due(Inning? inning, Batter? batter) =>
        inning?.battingTeam is { } club && batter != null && !club.isUserTeam() && batter.isOut() && batter.runsScored == 0 && !inning.isEndOfInning();

    /// <summary>All three in turn, from any of them.</summary>
    public static Walk NextWalk()
    {
        turn = turn < 0 ? (int)((StageClock.TickCount & int.MaxValue) % WALKS) : (turn + 1) % WALKS;
        return (Walk)turn;
    }

    public static void NextIs(Walk walk) => turn = ((int)walk + 2) % WALKS;

    public static float Seconds(float from, float edge, Walk walk) =>
        MathF.Max(0, edge + HALF_WIDE + TRAIL[(int)walk] - from) / SPEED + ROCK + OUT + WAIT;

    public static Pose At(float t, float from, float edge, Walk walk)
    {
        if (t < ROCK)
        {
            float u = Math.Clamp(t / ROCK, 0, 1);
            return new(false, from, 1, 0, 0, TILT * MathF.Sin(2 * MathF.PI * ROCKS * u), 1 + (GROW - 1) * Out(u), -1);
        }
        float since = t - ROCK, cracked = Math.Clamp(since / SHELL, 0, 1);
        if (t >= Seconds(from, edge, walk)) return new(false, from, 1, 0, 0, 0, GROW, cracked);
        float walked = SPEED * MathF.Max(0, since - OUT - WAIT);
        return new(true, from + walked, SMALL + (1 - SMALL) * Out(Math.Clamp(since / OUT, 0, 1)),
            walked > 0 ? MathF.Sin(2 * MathF.PI * walked / STRIDE[(int)walk]) : 0, since, 0, GROW, cracked);
    }

    private static float Out(float u) => 1 - (1 - u) * (1 - u);
}
