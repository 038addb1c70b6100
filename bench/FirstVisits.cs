using System.Diagnostics;
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;
using Kestova.Screens;

/// <summary>
/// What a player waits for on the first visit of a page, coming from the main menu. Each visit has a process of its own, so that
/// no page profits from another, and the quickest of some counts, so that other programs don't. Run with "first-visits", and the names of
/// pages if only some matter; limit 30 ms until the page's first picture.
/// </summary>
public static class FirstVisits
{
    private const int TIMES = 5, FRAMES = 60, PAUSE = 10, REST = 1500;

    public static void Run(string[] names)
    {
        if (names.Length == 0) names = [.. Scene.getAllScenes().Where(scene => scene.requireGameManager()).Select(scene => scene.name)];
        foreach (string name in names)
        {
            var visits = Enumerable.Range(0, TIMES).Select(_ => InOwnProcess(name)).ToArray();
            Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name,-30} opened in {visits.Min(visit => visit[0]),5:0.0} ms, then the longest frame {visits.Min(visit => visit[1]),5:0.0} ms"));
        }
    }

    private static double[] InOwnProcess(string name)
    {
        using var visit = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["first-visit", name]) { RedirectStandardOutput = true })!;
        return [.. visit.StandardOutput.ReadToEnd().Split(' ').Select(number => double.Parse(number, CultureInfo.InvariantCulture))];
    }

    public static void Visit(string name)
    {
        using var host = new HeadlessHost(337.5f, 800 / 600f);
        GameStart.Register();
        PlayedCareers.Open("mid-season");
        PageVisits.Open(Scene.MAIN_MENU.name);
        Longest(host, FRAMES);
        Thread.Sleep(REST);
        PageVisits.Open(name);
        Console.Write(string.Create(CultureInfo.InvariantCulture, $"{Longest(host, 1)} {Longest(host, FRAMES)}"));
    }

    /// <summary>The longest of some frames, with the pauses in which workers get on.</summary>
    private static double Longest(HeadlessHost host, int frames)
    {
        double longest = 0;
        for (int i = 0; i < frames; i++)
        {
            long start = Stopwatch.GetTimestamp();
            host.Frame();
            longest = Math.Max(longest, Stopwatch.GetElapsedTime(start).TotalMilliseconds);
            Thread.Sleep(PAUSE);
        }
        return longest;
    }
}
