using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>A live match played from the menu through its page and back, as a player does.</summary>
public sealed class LiveMatchTest : IDisposable
{
    private readonly HeadlessHost host = new() { Draws = false };
    private readonly Game career;

    public LiveMatchTest()
    {
        GameStart.Register();
        Scene.StartOver();
        career = Careers.Begin();
    }

    public void Dispose()
    {
        host.Frame();
        var idle = SaveGameAppStateDefinition.definition.drainInFlightSave();
        while (!idle.IsCompleted) { Thread.Sleep(5); host.Frame(); }
        host.Dispose();
        SaveGameCheckpoint.handOffPending();
    }

    [Fact]
    public void A_match_leads_from_the_menu_through_both_innings_and_back()
    {
        career.simulationSettings.speed = SimulationSpeed.VERY_FAST;
        Scene.load(Scene.MAIN_MENU);
        host.Run(1);
        int next = career.currentSeason.nextGame;
        ((MainMenu)GameManager.scene!).loadPreview(career.getUserNextFixture()!);
        host.Run(1);
        ((Preview)GameManager.scene!).onClickNext();
        host.Run(1);
        ((RosterPreviewSelectLineupScene)GameManager.scene!).onClickNext();
        for (int frames = 0; GamePlayScene.live == null && frames < 200; frames++)
        {
            host.Frame(.1);
            TossView.Current?.Call(heads: true);
            TossView.Current?.Choose(bat: true);
        }
        Assert.NotNull(GamePlayScene.live);
        for (int frames = 0; GamePlayScene.live != null && frames < 200_000; frames++)
        {
            host.Frame(.1);
            if (Overlay.AllOpen is [.., var top]) (top.AndroidBackWayOut() ?? top.Node.Named("primary_button")?.Get<Button>() ?? top.Node.Find<Button>())?.Press();
            else if (GamePlayScene.live is { isPlaying: false } scene) scene.onClickNext();
        }
        Assert.Null(GamePlayScene.live);
        Assert.Equal(Scene.ATTRIBUTE_GROWTH, Scene.currentScene);
        host.Run(1);
        while (Overlay.AllOpen is [.., var news]) { news.AndroidBackWayOut()!.Press(); host.Run(.5); }
        GameManager.scene!.Node.Find<DefaultBackButton>()!.onClick();
        host.Run(1);
        Assert.Equal(Scene.MAIN_MENU, Scene.currentScene);
        Assert.True(career.currentSeason.nextGame > next);
    }
}
