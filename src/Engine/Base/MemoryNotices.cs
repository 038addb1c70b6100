namespace Kestova.Engine;

public enum MemoryLevel { Low, Medium, High, Critical }

/// <summary>How much memory the process takes, raised on the main thread when the level changes.</summary>
public static class MemoryNotices
{
    private const double SECONDS_BETWEEN = 2;

    private static double nextReading;
    private static int page, rests;

    public static event Action<MemoryLevel>? Noticed;

    public static MemoryLevel Level { get; private set; }

    /// <summary>Megabytes of the machine, as far as the process may use them.</summary>
    public static long MachineMegabytes => GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20;

    public static long ReservedMegabytes => Environment.WorkingSet >> 20;

    public static long ManagedMegabytes => GC.GetTotalMemory(false) >> 20;

    /// <summary>Raises a notice by hand, for tests and developer tools.</summary>
    public static void Raise(MemoryLevel level)
    {
        Level = level;
        if (Noticed == null) return;
        foreach (var listener in Noticed.GetInvocationList())
        {
            try { ((Action<MemoryLevel>)listener)(level); }
            catch (Exception error) { Log.Exception(error, "memory notice"); }
        }
    }

    /// <summary>Called by the window host each frame; reads every other second.</summary>
    internal static void Watch()
    {
        if (StageClock.Running < nextReading) return;
        nextReading = StageClock.Running + SECONDS_BETWEEN;
        // While it comes, a page still lets go of the last one's pictures, and moves. Workers may read for it even longer, so there is a second time.
        rests = Pages.Opened == page ? rests + 1 : 0;
        page = Pages.Opened;
        if (rests is 1 or 5) Task.Run(LargeBlocks.GiveBack);
        double share = ReservedMegabytes / Math.Max(512.0, Math.Min(MachineMegabytes, 4096));
        var now = share < .35 ? MemoryLevel.Low : share < .6 ? MemoryLevel.Medium : share < .8 ? MemoryLevel.High : MemoryLevel.Critical;
        if (now != Level) Raise(now);
    }
}
