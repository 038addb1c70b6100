namespace Kestova.Career;

/// <summary>Keeps one buffer between saves, sized by the last one, so that a save does not allocate its whole size again.</summary>
public static class SaveBytes
{
    private static readonly Lock gate = new();
    private static MemoryStream? idle;
    private static int lastLength;

    public static MemoryStream Rent()
    {
        MemoryStream? taken;
        int wanted;
        lock (gate)
        {
            (taken, idle) = (idle, null);
            wanted = lastLength + lastLength / 4 + 65536;
        }
        if (taken == null) return new MemoryStream(wanted);
        taken.SetLength(0);
        if (taken.Capacity / 2 > wanted) taken.Capacity = wanted;
        return taken;
    }

    public static void Return(MemoryStream buffer)
    {
        lock (gate)
        {
            lastLength = (int)buffer.Length;
            idle ??= buffer;
        }
    }
}
