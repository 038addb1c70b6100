using Kestova.Career;

namespace Kestova.Screens;

/// <summary>An over of 18 runs or more for the user's side.</summary>
public static partial class BigOverMoment
{
    public const int Least = 18;

    public static bool Due(Inning? inning, LiveMatchLines.Play play) =>
        inning is { isSuperOver: false } && !inning.isEndOfInning() && inning.battingTeam.isUserTeam()
        && !play.wicket && play.endsOver && play.overRuns >= Least;
}
