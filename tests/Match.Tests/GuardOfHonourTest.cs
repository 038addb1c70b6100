using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The last league match of a season in which an opener and the next man in have said farewell.</summary>
public sealed class GuardOfHonourTest() : PageTest("farewell")
{
    private static Inning Innings => career.currentUserMatchController.currentInning;

    private static FieldBallPlay Field => GamePlayScene.live!.viewSwitcher!.currentView is MainGameplayView page ? page.ballPlay! : null!;

    [Fact]
    public void An_opener_walks_out_between_the_fielders_and_the_third_man_after_the_first_wicket()
    {
        var (opener, third) = (Innings.battingEleven[0].batsman, Innings.battingEleven[2].batsman);
        career.simulationSettings.hideInningsIntroAnimation = true;
        Open(Scene.BATTING_VIEW);
        Assert.True(Field.guard.guardPlays);
        Until(() => Field.guard.guardWalks);
        Assert.Contains(opener.getShortName(), GamePlayScene.live!.commentaryNow);
        Assert.Equal(0, GamePlayScene.ballsBowled(Innings));
        Until(() => !Field.guard.guardPlays);
        Assert.Equal(CommentaryShot.STRIKER, Field.striker.Node.Position);

        // Else an opening stand may last the whole innings.
        foreach (var batter in Innings.battingEleven) batter.batsman.currentSkill = new(1, 1, 1, 1, []);
        // The match begins by itself once he is there.
        for (int frames = 0; !Field.guard.guardWalks; frames++)
        {
            Assert.True(frames < 9999 && Innings.wickets < 2, "nobody stands for the third man");
            host.Frame(.1);
            if (Overlay.AllOpen is [.., var popup]) (popup.AndroidBackWayOut() ?? popup.Node.Find<Button>())!.Press();
            else if (!GamePlayScene.live!.isPlaying && Innings.wickets == 0) GamePlayScene.live.onClickNext();
        }
        Assert.Contains(third.getShortName(), GamePlayScene.live!.commentaryNow);
    }
}
