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
        Assert.Contains(page.BatterShown(0), inning.battingEleven);
        Assert.Contains(page.BatterShown(1), inning.battingEleven);
        // Nothing is left to bowl.
        Assert.NotEqual(BowlingViewScene.CHOOSE_BOWLER, Pages.Root!.Find<PlayBar>()!.label);
    }

    [Fact]
    public void A_match_that_goes_on_another_day_stands_as_it_was_left_from_its_first_picture_on()
    {
        career.currentUserMatchController.currentInning.bowlingLineup.lineup[10] = null;
        Open(Scene.BOWLING_VIEW);
        host.Run(1);
        var left = Look();
        Assert.True(left.under > 0);
        string saved = JsonGameSerializer.ToJsonString(career);
        GameManager.LeaveCareer();
        GameManager.OpenCareer(JsonGameDeserializer.FromJsonString(saved));
        Resize();
        Scene.load(Scene.BOWLING_VIEW);
        host.Frame();
        Assert.Equal(left, Look());

        static (string line, float under, float bandFoot, float bandTall, float row) Look()
        {
            var page = Pages.Root!.Find<FieldFirstPage>()!;
            var band = page.Choices!.Node;
            return (Pages.Root!.FindAll<Label>().First(label => label.Node is { name: "line", Parent.name: "line_row" }).Text, page.Under, band.OffsetMin.Y, band.Height, page.RowRect(0)!.OffsetMin.Y);
        }
    }

    [Fact]
    public void The_next_bowler_is_asked_for_when_the_card_beside_the_field_is_gone()
    {
        Open(Scene.BOWLING_VIEW);
        host.Run(1);
        var page = Pages.Root!.Find<FieldFirstPage>()!;
        var field = Pages.Root.Find<FieldBallPlay>()!;
        Assert.True(field.Node.Get<FieldCloseUp>()!.Open(field.stadium, RareCloseUps.Moment.Plane, default, new(0, 180), null, 0, null, null, null, null));
        var inning = MatchController.currentMatchController!.currentInning;
        inning.bowlingLineup.lineup[inning.getOversCompleted()] = null;
        GamePlayScene.live!.updateUI();
        host.Run(1);
        Assert.True(field.showsCard);
        Assert.Equal(0, page.Under);
        Assert.Equal(inning.getLastBallBowler(), Pages.Root.Find<BowlingGameplayView>()!.shownBowler);
        Picture("a card before the next bowler");
        Until(() => !field.showsCard);
        host.Run(.5);
        Assert.True(page.Under > 0);
    }

    [Fact]
    public void A_duck_that_the_next_ball_overtakes_fades_and_leaves_the_row_at_once()
    {
        Open(Scene.BOWLING_VIEW);
        host.Run(1);
        var duck = NoughtDuckView.On(Pages.Root!.Find<FieldFirstPage>()!);
        Assert.True(duck.Play(Pages.Root.Find<MainGameplayView>(), 0, MatchController.currentMatchController!.currentInning.bat1, NoughtDuck.Walk.Shake));
        host.Run(1.5);
        duck.Fade();
        host.Run(.1);
        var stage = Named("nought_duck");
        Assert.True(!duck.isPlaying && stage.On && stage.Get<FadeGroup>() is { Opacity: > .1f and < .9f });
        host.Run(.3);
        Assert.False(stage.On);
    }
}
