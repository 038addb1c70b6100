using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The cash last shown for a career, so that the next page counts on from it. It doesn't keep the career alive.</summary>
public static class ShownBalance
{
    private static readonly WeakReference<Game?> shownFor = new(null);
    private static int amount;

    /// <summary>The amount to count from.</summary>
    public static int Arrive(Game career, int now)
    {
        int from = shownFor.TryGetTarget(out var known) && known == career ? amount : now;
        Show(career, now);
        return from;
    }

    public static void Show(Game career, int now) { shownFor.SetTarget(career); amount = now; }
}
