namespace Kestova.Career;

/// <summary>
/// What classes keep in static fields beside the open career. It has to go when another career takes its place, so whoever
/// keeps something says how to forget it, next to the fields:
/// <code>static Nets() => Leftovers.Forget += () => (lane, lastBowler) = (0, null);</code>
/// </summary>
public static class Leftovers
{
    private static readonly Lock gate = new();
    private static Action? all;

    /// <summary>Static constructors run on any thread.</summary>
    public static event Action Forget
    {
        add { lock (gate) all += value; }
        remove { lock (gate) all -= value; }
    }

    public static void ForgetAll()
    {
        Action? now;
        lock (gate) now = all;
        now?.Invoke();
    }
}
