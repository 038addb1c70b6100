using System.Diagnostics;
using System.Globalization;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>
/// How long it takes until the pictures of a ground are ready for drawing after they were asked for, and how much of
/// that the page waits that shows them: at once, as a match opens after a saved one, and a second later, as after a
/// preview. Run with "grounds"; limit 400 ms.
/// </summary>
public static class GroundBench
{
    public static void Run()
    {
        using var host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        // The first one also warms up the code.
        foreach (int level in (int[])[3, 1, 5, 10])
        {
            var tries = Enumerable.Range(0, 7).Select(_ => Waited(level, 0)).ToArray();
            double later = Waited(level, 1000).Wall;
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
                $"ground {level}: ready after {tries.Min(one => one.Wall):0} ms at best, with {tries.Min(one => one.Worked):0} ms of all processors' time; asked for a second ahead, the page waits "
                    + $"{later:0.0} ms"));
        }
    }

    private static (double Wall, double Worked) Waited(int level, int ahead)
    {
        var look = GroundAhead.Look.Of(level, Color.Bytes(192, 71, 63));
        var worked = Environment.CpuUsage.TotalTime;
        var watch = Stopwatch.StartNew();
        GroundAhead.Ask(look);
        if (ahead > 0)
        {
            Thread.Sleep(ahead);
            watch.Restart();
        }
        GroundAhead.Take(look);
        double waited = watch.Elapsed.TotalMilliseconds;
        worked = Environment.CpuUsage.TotalTime - worked;
        GroundAhead.ReleaseUnusedSince(double.PositiveInfinity);
        return (waited, worked.TotalMilliseconds);
    }
}
