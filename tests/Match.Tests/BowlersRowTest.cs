using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

/// <summary>Whose figures stand under the field while the player's club bowls.</summary>
public sealed class BowlersRowTest() : PageTest("mid-match-bowling")
{
    [Fact]
    public void A_ball_keeps_its_bowler_until_it_is_cleared_up_and_the_last_one_for_good()
    {
        career.simulationSettings.speed = SimulationSpeed.VERY_FAST;
        Open(Scene.BOWLING_VIEW);
        var page = Pages.Root!.Find<BowlingGameplayView>()!;
        var inning = MatchController.currentMatchController!.currentInning;
        for (int frame = 0; Popup != nameof(InningsCompletedOverlay); frame++)
        {
            Assert.True(frame < 20_000, "The innings never ends.");
            host.Frame(.05);
            if (inning.needsToRunCleanup) Assert.Equal(inning.getLastBallBowler(), page.shownBowler);
            if (Popup == nameof(InningsCompletedOverlay)) break;
            if (Overlay.AllOpen is [.., var top]) (top.AndroidBackWayOut() ?? top.Node.Find<Button>())?.Press();
            else if (frame % 20 == 19 && GamePlayScene.live is { isPlaying: false } scene) scene.onClickNext();
        }
        host.Run(3);
        Assert.Equal(inning.getLastBallBowler(), page.shownBowler);
    }
}
