using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Fifty and hundred partnerships of the user's batters.</summary>
public static partial class StandMoment
{
    /// <summary>50, 100 or 0.</summary>
    public static int Due(Inning? inning, LiveMatchLines.Play play) =>
        inning == null || inning.isSuperOver || inning.isEndOfInning() || !inning.battingTeam.isUserTeam() || play.wicket
            ? 0
            : Reached(play.standBefore, play.standAfter);

    public static int Reached(int before, int after) => before < 100 && after >= 100 ? 100 : before < 50 && after >= 50 ? 50 : 0;
}
