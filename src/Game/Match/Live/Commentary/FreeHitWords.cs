using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How a free hit is spoken of.</summary>
public static class FreeHitWords
{
    public const string Chip = "Free hit";

    /// <summary>Said for a ball that would have been a wicket.</summary>
    public static string Saved() => LiveMatchLines.Say(LiveMatchLines.Moment.FreeHitSaved, "", 0);

    public static string Boundary(int runs) => LiveMatchLines.Say(runs == 6 ? LiveMatchLines.Moment.FreeHitSix : LiveMatchLines.Moment.FreeHitFour, "", 0);

    public static string Line(Player striker) => striker.getShortName() + " can only be run out next ball.";

    /// <param name="was">The batter's own intent, which the free hit raised.</param>
    public static string Bar(int was) => AggressionLevel.VERY_AGGRESSIVE.name
        + (was == FreeHit.MostAggressive ? ", as he was." : $" for it, then back to {AggressionLevel.getAggressionLevel(was).name}.");
}
