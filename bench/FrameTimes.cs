using System.Globalization;
using Kestova.Engine;

/// <summary>
/// What frames cost, one by one: the processor's time, so that other programs don't matter, and the garbage they leave.
/// </summary>
public sealed class FrameTimes(int most)
{
    private readonly List<double> times = new(most);
    private readonly int collectionsBefore = GC.CollectionCount(0);
    private readonly long bytesBefore = GC.GetTotalAllocatedBytes(true);
    private int collections;

    public int Count => times.Count;

    public void Frame(HeadlessHost host)
    {
        // What the last frame's follow-up collected, such as the next over's preparation, isn't counted.
        collections = GC.CollectionCount(0) - collectionsBefore;
        var start = Environment.CpuUsage.TotalTime;
        host.Frame();
        times.Add((Environment.CpuUsage.TotalTime - start).TotalMilliseconds);
    }

    public void Print(string what)
    {
        long bytes = GC.GetTotalAllocatedBytes(true) - bytesBefore;
        times.Sort();
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture,
            $"{what}: {times.Count} frames, half below {times[times.Count / 2]:0.0} ms, 95 in 100 below {times[times.Count * 95 / 100]:0.0} ms, longest {times[^1]:0.0} ms, {bytes / times.Count} B "
                + $"a frame, {collections} collections"));
    }
}
