using Kestova.Career;

namespace Kestova.Screens;

/// <summary>In his first match the coach shows the player the bars that he hasn't touched after an over.</summary>
public static partial class FirstOverNudge
{
    public static string BarOf(Inning? inning) => inning?.battingTeam.isUserTeam() == true ? "batting" : "bowling";

    public static bool HasMoved(Inning? inning) => false;

    /// <summary>The coach's line, once an innings; none when nothing is to be said.</summary>
    public static string? After(Inning? inning, bool firstMatch) => null;
}
