using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How a free hit is spoken of.</summary>
public static class FreeHitWords
{
    public const string Chip = "Free hit";

    /// <summary>Said for a ball that would have been a wicket.</summary>
    public static string Saved() => "Would have been out, but it's a free hit!";

    public static string Boundary(int runs) => runs == 6 ? "Six off the free hit!" : "Four off the free hit!";

    public static string Line(Player striker) => striker.getShortName() + " can only be run out next ball.";

    /// <param name="was">The batter's own intent, which the free hit raised.</param>
    public static string Bar(int was) => AggressionLevel.VERY_AGGRESSIVE.name
        + (was == FreeHit.MostAggressive ? ", as he was." : $" for it, then back to {AggressionLevel.getAggressionLevel(was).name}.");
}
