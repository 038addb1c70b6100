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
            double atOnce = Waited(level, 0);
            GroundAhead.ReleaseUnusedSince(double.PositiveInfinity);
            LevelArt.ReleaseUnusedSince(double.PositiveInfinity);
            double later = Waited(level, 1000);
            GroundAhead.ReleaseUnusedSince(double.PositiveInfinity);
            LevelArt.ReleaseUnusedSince(double.PositiveInfinity);
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"ground {level}: ready after {atOnce:0} ms; asked for a second ahead, the page waits {later:0.0} ms"));
        }
    }

    private static double Waited(int level, int ahead)
    {
        var watch = Stopwatch.StartNew();
        GroundAhead.Ask(level);
        if (ahead > 0)
        {
            Thread.Sleep(ahead);
            watch.Restart();
        }
        var (ground, _, _) = GroundAhead.Take(level);
        double waited = watch.Elapsed.TotalMilliseconds;
        LevelArt.Unload(ground);
        return waited;
    }
}
