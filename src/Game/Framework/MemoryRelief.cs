using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Numbers the pages as they close, and lets the caches forget what no recent page needed; all that the
/// open page doesn't use goes at once when memory runs low.
/// </summary>
public static class MemoryRelief
{
    public const int KeepSeconds = 120, QuietSeconds = 10, SamePageSeconds = 120;

    private static readonly List<double> pageClosedAt = [];
    private static double lastHeard = double.NegativeInfinity, lastRelief = double.NegativeInfinity;
    private static int relievedPage = -1;

    /// <summary>The number of the page now open: pages are counted from 0 in the order they open.</summary>
    public static int Page => pageClosedAt.Count;

    public static bool ClosedBefore(int page, double since) => page < Page && pageClosedAt[page] < since;

    public static void PageClosing() => PageClosing(StageClock.RealTime);

    public static void PageClosing(double now)
    {
        pageClosedAt.Add(now);
        ReleaseUnusedSince(now - KeepSeconds);
    }

    public static void ReleaseUnusedSince(double since)
    {
        Prefabs.releaseUnusedSince(since);
        PlacesAhead.LetGo();
        GroundAhead.ReleaseUnusedSince(since);
        LevelArt.ReleaseUnusedSince(since);
    }

    public static void ReleaseAllButThisPage() => ReleaseUnusedSince(double.PositiveInfinity);

    public static void Listen()
    {
        MemoryNotices.Noticed -= OnMemoryUsageChanged;
        MemoryNotices.Noticed += OnMemoryUsageChanged;
    }

    public static void OnMemoryUsageChanged(MemoryLevel level)
    {
        double now = StageClock.RealTime;
        if (!Heard(level >= MemoryLevel.High, now)) return;
        bool relieved = ShouldRelieve(now);
        if (relieved)
        {
            ReleaseAllButThisPage();
            Resources.ReleaseUnused();
            // What was let go still takes its room until then, pixels above all.
            GC.Collect();
        }
        VornAnalytics.logEvent(LogKeys.EVENT_PERF_LOW_MEMORY, new Dictionary<string, object?>
        {
            ["type"] = level == MemoryLevel.Critical ? "critical" : "high",
            ["type2"] = RamWords((int)MemoryNotices.MachineMegabytes),
            ["ram_mb"] = MemoryNotices.MachineMegabytes,
            ["reserved_mb"] = MemoryNotices.ReservedMegabytes,
            ["managed_mb"] = MemoryNotices.ManagedMegabytes,
            ["relieved"] = relieved,
        });
    }

    /// <summary>True for a notice that counts: not within ten seconds of the one before.</summary>
    public static bool Heard(bool high, double now)
    {
        if (!high || now - lastHeard < QuietSeconds) return false;
        lastHeard = now;
        return true;
    }

    public static bool ShouldRelieve(double now)
    {
        if (relievedPage == Page && now - lastRelief < SamePageSeconds) return false;
        lastRelief = now;
        relievedPage = Page;
        return true;
    }

    /// <summary>"3gb" for 3,000 MB: rounded up, at least one.</summary>
    public static string RamWords(int megabytes) => Math.Max(1, (megabytes + 1023) / 1024) + "gb";

    public static void StartOver()
    {
        Prefabs.Clear();
        pageClosedAt.Clear();
        lastHeard = lastRelief = double.NegativeInfinity;
        relievedPage = -1;
    }
}
