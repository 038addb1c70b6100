namespace Kestova.Engine;

/// <summary>
/// The times of the current frame. The host advances it once a frame; tests set it by hand.
/// All times are seconds in double precision, since the start of the program.
/// </summary>
public static class StageClock
{
    /// <summary>Game time: stands still while <see cref="TimeScale"/> is 0 or the game is in the background.</summary>
    public static double GameTime { get; private set; }

    public static double GameDelta { get; private set; }

    /// <summary>Real time of this frame: never scaled, never cut.</summary>
    public static double RealTime { get; private set; }

    public static double RealDelta { get; private set; }

    public static double TimeScale { get; set; } = 1;

    /// <summary>Grows by one each frame.</summary>
    public static int Frame { get; private set; }

    /// <summary>The most game time that one frame may add, so that a stall swallows no ball.</summary>
    public static double LongestGameStep { get; set; } = double.PositiveInfinity;

    /// <summary>Where running time, dates and ticks come from.</summary>
    public static ITimeSource Source { get; set; } = new SystemTimeSource();

    /// <summary>Real time at this very moment, not of the frame.</summary>
    public static double Running => Source.Seconds;

    public static DateTime UtcNow => Source.UtcNow;

    public static DateTime LocalNow => Source.LocalNow;

    /// <summary>Milliseconds of the system, for seeds that shall differ.</summary>
    public static long TickCount => Source.TickCount;

    public static void Advance(double realSeconds)
    {
        Frame++;
        RealDelta = realSeconds;
        RealTime += realSeconds;
        GameDelta = Math.Min(realSeconds, LongestGameStep) * TimeScale;
        GameTime += GameDelta;
    }

    /// <summary>Sets everything back to the first moment; for tests and new hosts.</summary>
    public static void Reset()
    {
        (GameTime, GameDelta, RealTime, RealDelta, TimeScale, Frame) = (0, 0, 0, 0, 1, 0);
        LongestGameStep = double.PositiveInfinity;
    }
}

public interface ITimeSource
{
    double Seconds { get; }
    DateTime UtcNow { get; }
    DateTime LocalNow { get; }
    long TickCount { get; }
}

public sealed class SystemTimeSource : ITimeSource
{
    private readonly long start = System.Diagnostics.Stopwatch.GetTimestamp();

    public double Seconds => System.Diagnostics.Stopwatch.GetElapsedTime(start).TotalSeconds;
    public DateTime UtcNow => DateTime.UtcNow;
    public DateTime LocalNow => DateTime.Now;
    public long TickCount => Environment.TickCount64;
}
