using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the match preview opens with.</summary>
public static partial class Preview
{
    public static MatchDayCalendarItem? item;

    /// <summary>It slides up on its first arrival only.</summary>
    public static bool shouldAnimate;

    static Preview() => Leftovers.Forget += () => (item, shouldAnimate) = (null, false);

    public static void Open(MatchDayCalendarItem fixture) => (item, shouldAnimate) = (fixture, true);
}
