using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What another club's squad page opens with.</summary>
public static partial class RosterOtherTeamScene
{
    public static Team? teamToLoad;

    /// <summary>The club picks its eleven for this pitch.</summary>
    public static string? pitchToLoad;

    public static void Open(Team team, string? pitchType) => (teamToLoad, pitchToLoad) = (team, pitchType);
}
