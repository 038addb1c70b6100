using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Whatever is asked of clock and chance comes out alike in every run: pictures can be compared to the byte.</summary>
public static class RepeatableRun
{
    public static void Begin(uint seed)
    {
        StageClock.Source = new GameClock();
        DezodOdaPrefab.NetworkTime = NetworkTime;
        short careers = 0;
        Game.NewID = () => new((int)seed, ++careers, 0, new byte[8]);
        Seed(seed);
    }

    /// <summary>For each picture of many: what one page draws must not move another's.</summary>
    public static void Seed(uint seed)
    {
        Chance.Seed(seed);
        utils.seed((int)seed);
    }

    /// <summary>The network's time, answered at once.</summary>
    private static System.Collections.IEnumerator NetworkTime(Action<long> set, Action failed)
    {
        yield return null;
        set(new DateTimeOffset(StageClock.UtcNow).ToUnixTimeSeconds());
    }

    /// <summary>Time passes by frames only.</summary>
    public sealed class GameClock : ITimeSource
    {
        private static readonly DateTime start = new(2026, 5, 2, 12, 0, 0, DateTimeKind.Utc);

        public double Seconds => StageClock.RealTime;
        public DateTime UtcNow => start.AddSeconds(StageClock.RealTime);
        public DateTime LocalNow => DateTime.SpecifyKind(UtcNow, DateTimeKind.Local);
        public long TickCount => (long)(StageClock.RealTime * 1000);
    }
}
