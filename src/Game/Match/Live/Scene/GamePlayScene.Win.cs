using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A win of the user's club is celebrated on the page before the result comes.</summary>
public partial class GamePlayScene
{
    private const int Shown = 5;

    private WinRow? winRow;

    /// <summary>The innings is held until then; 0 when nothing is celebrated.</summary>
    private double winUntil;

    public bool winWaits => Now < winUntil;

    private void winAfter(Inning inning, Ball ball, float tick)
    {
        winUntil = 0;
        if (match == null || rivalReview != null || match.hasPendingReview() || offersBattingReview(match, ball) || raining || mainPage()?.ballPlay == null || ReducedMotion.Enabled) return;
        var side = WinMoment.Due(match.scorecard, inning);
        if (side == WinMoment.Side.None) return;
        winUntil = Now + tick + WinMoment.HoldFor(game.simulationSettings.speed);
        Run(playWin(side, inning, ball, tick));
    }

    private IEnumerator playWin(WinMoment.Side side, Inning inning, Ball ball, float tick)
    {
        yield return Wait.Seconds(tick);
        if (livePage is not { } page || match?.currentInning != inning || raining || !shown(celebrate)) winUntil = 0;

        bool celebrate()
        {
            bool inTheField = side == WinMoment.Side.Field;
            winRow = WinRow.On(page);
            if (!winRow.Play(side, WinMoment.NumberOf(side, match!.scorecard), inTheField ? WinMoment.Who(inning, ball, Shown) : null, game.simulationSettings.speed, false)) return false;
            if (page.stadium is { } stadium)
            {
                if (ClubColours.InMatch(inTheField ? inning.bowlingTeam : inning.battingTeam) is { } colour)
                {
                    stadium.Wave(colour, false);
                    Run(waveAgain(stadium, colour, () => winRow is { Exists: true, isPlaying: true }));
                }
                if (!inTheField) stadium.dugout?.Cheer(true);
            }
            if (inTheField) currentBallPlay()?.RunIn(false);
            return true;
        }
    }
}
