using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A win of the user's club is celebrated on the page before the result comes.</summary>
public partial class GamePlayScene
{
    private const int Shown = 5;

    /// <returns>What the end of the innings waits for; none when nothing is celebrated.</returns>
    private Routine? winAfter(Inning inning, Ball ball, float tick)
    {
        if (last.rivalReview != null || match!.hasPendingReview() || offersBattingReview(match, ball) || raining || mainPage()?.ballPlay == null || ReducedMotion.Enabled) return null;
        var side = WinMoment.Due(match.scorecard, inning);
        return side == WinMoment.Side.None ? null : Run(playWin(side, inning, ball, tick));
    }

    private IEnumerator playWin(WinMoment.Side side, Inning inning, Ball ball, float tick)
    {
        double winUntil = Now + tick + WinMoment.HoldFor(game.simulationSettings.speed);
        yield return Wait.Seconds(tick);
        if (livePage is not { } page || match?.currentInning != inning || raining) yield break;
        bool inTheField = side == WinMoment.Side.Field;
        var winRow = WinRow.On(page);
        if (!winRow.Play(side, WinMoment.NumberOf(side, match.scorecard), inTheField ? WinMoment.Who(inning, ball, Shown) : null, game.simulationSettings.speed, false)) yield break;
        if (ClubColours.InMatch(inTheField ? inning.bowlingTeam : inning.battingTeam) is { } colour)
            MomentShow.Wave(page, colour, winRow);
        if (inTheField) currentBallPlay()?.RunIn(false); else page.stadium?.dugout?.Cheer(true);
        while (Now < winUntil) yield return null;
    }
}
