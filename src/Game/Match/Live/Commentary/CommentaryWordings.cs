using System.Text.RegularExpressions;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Other ways to say a line of the match engine. For now every line is said as it stands.</summary>
public static class CommentaryWordings
{
    public static string? Current(string? line) => line;

    /// <summary>Batters are hitting out: in the death overs, and on a free hit.</summary>
    public static bool HitOutAt(Inning? inning) => inning != null && (inning.isDeathOvers() || inning.currentOver?.wasLastBallAFreeHit() == true);

    /// <param name="avoid">Words that what is seen on the field would belie.</param>
    public static string Say(string line, Regex? avoid, string? batter, string? bowler, bool hittingOut) => line;
}
