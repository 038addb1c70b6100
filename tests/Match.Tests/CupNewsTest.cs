using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class CupNewsTest() : PageTest("ten-seasons")
{
    [Fact]
    public void News_of_the_cup_are_told_once_and_lead_to_the_draw()
    {
        Stub(Scene.STANDINGS);
        Open(Scene.STANDINGS);
        var cup = career.knockoutCupManager.current!;
        cup.notice = KnockoutCup.NOTICE_DRAWN;
        SaveGameCheckpoint.yesPleaseSave = false;
        var popup = PlayoffQualificationOverlay.ShowCup(cup)!;
        int closed = 0;
        popup.callback = () => closed++;
        host.Run(1);
        Assert.True(SaveGameCheckpoint.yesPleaseSave);
        Assert.Null(PlayoffQualificationOverlay.ShowCup(cup));
        var draw = popup.Node.Find<CupDrawMotion>()!;
        Assert.False(draw.Finished);
        Assert.False(Named("side opponent").Child("crest")!.Get<FadeGroup>()!.TakesTaps);
        Named("draw_tap").Get<SButton>()!.Press();
        Assert.True(draw.Finished);
        Assert.Equal(1, FadeGroup.OpacityAt(Named("side opponent").Child("crest")!));
        Tap("see_the_draw_button");
        host.Run(1);
        Assert.Equal((0, Scene.KNOCKOUT_CUP.name), (closed, Pages.Name));
        Assert.Equal(cup.userLastRound, Pages.Root!.Find<KnockoutCupView>()!.SelectedRound);
        Assert.False(Overlay.AnyOpen);
    }
}
