using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The break between the two innings.</summary>
public static class InningsCompletedOverlay
{
    public static Overlay load(Scorecard scorecard, Action onStart)
    {
        var (first, chase) = (scorecard.firstInning, (SecondInning)scorecard.secondInning);
        return NoticeOverlay.load("End of first innings", $"{first.battingTeam.name} made {first.getScoreForDisplay()}. {chase.battingTeam.name} need {chase.runsToWin} to win.",
            onStart, chase.battingTeam.isUserTeam() ? "Start batting" : "Start bowling");
    }
}
