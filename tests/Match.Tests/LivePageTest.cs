using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The page under the field, while the player's club bats.</summary>
public sealed class LivePageTest : PageTest
{
    private readonly FieldFirstPage page;

    public LivePageTest() : base("mid-match-batting")
    {
        Open(Scene.BATTING_VIEW);
        page = Pages.Root!.Find<FieldFirstPage>()!;
    }

    private float Foot(int row) => page.RowRect(row)!.OffsetMin.Y;

    [Fact]
    public void A_tap_on_a_batters_runs_explains_his_form_and_lifts_what_lies_above()
    {
        float card = page.commentary!.cardRect.OffsetMin.Y;
        Tap(page.RowRect(1)!.Named("set_tap")!);
        float tall = page.Lifted;
        Assert.Equal((1, true), (page.OpenRow, tall > 40));
        Assert.Equal((166 + tall, 124 + tall, card + tall), (Foot(0), Foot(1), page.commentary.cardRect.OffsetMin.Y));
        // A moment that needs both rows has to do without while it is open.
        Assert.Equal(-1, page.OtherBatter(0));

        Tap(page.RowRect(0)!.Named("set_tap")!);
        Assert.Equal((0, 124f), (page.OpenRow, Foot(1)));
        Tap(page.RowRect(0)!.Named("set_tap")!);
        Assert.Equal((-1, 166f, 1), (page.OpenRow, Foot(0), page.OtherBatter(0)));
    }

    [Theory]
    [InlineData(277)]
    [InlineData(337)]
    public void Names_and_runs_stay_within_their_cards(float width)
    {
        foreach (var player in career.playerTeam.players) player.profile.playerFullName = "Bartholomew Featherstonehaugh-Cholmondeley";
        Resize(width);
        Scene.load(Scene.BATTING_VIEW);
        host.Run(1);
        var narrow = Pages.Root!.Find<FieldFirstPage>()!;
        for (int k = 0; k < 2; k++)
        {
            var parts = narrow.Parts(k)!;
            var name = parts.card.playerName!;
            Assert.True(name.Node.X + name.TextWidth <= parts.card.Node.Width, $"row {k}: \"{name.Text}\" runs over its card");
            Assert.True(parts.line!.X + parts.line.Width <= parts.card.Node.Width, $"row {k}: the runs run over their card");
        }
    }

    [Fact]
    public void Few_pictures_do_while_the_match_waits_for_its_player()
    {
        // No bird comes meanwhile, and no ball out of the stands.
        foreach (var visitor in Pages.Root!.Find<FieldBallPlay>()!.visitors) ((Component)visitor).Enabled = false;
        host.Run(PlayBarRules.BREATHE_AFTER + 1);
        Assert.Equal((true, false), (Stage.IsCalm, AppLife.IsWatched));
        GamePlayScene.live!.onClickSimulateOver();
        host.Run(.5);
        Assert.Equal((false, true), (Stage.IsCalm, AppLife.IsWatched));
        GamePlayScene.live.onClickSimulateOver();
        host.Run(30);
        Assert.True(Stage.IsCalm);
        var popup = AlertOverlay.load("Wicket", "Who goes in?", null);
        host.Run(PlayBarRules.BREATHE_AFTER - .5);
        Assert.False(Stage.IsCalm);
        host.Run(1.5);
        Assert.True(Stage.IsCalm);
        Tween.MoveY(popup.Node, 10, 1);
        host.Run(.5);
        Assert.False(Stage.IsCalm);
        Open(Scene.MAIN_MENU);
        Assert.False(Stage.IsCalm);
    }

    [Theory]
    [InlineData("gull", true)]
    [InlineData("gull", false)]
    [InlineData("flock", false)]
    [InlineData("beach ball", false)]
    [InlineData("paper plane", false)]
    public void Whoever_crosses_the_field_meanwhile_is_drawn_in_full(string visitor, bool underPopup)
    {
        FieldPaperPlane.Forget();
        var play = Pages.Root!.Find<FieldBallPlay>()!;
        if (underPopup) AlertOverlay.load("Wicket", "Who goes in?", null);
        host.Run(PlayBarRules.BREATHE_AFTER + 2);
        Assert.True(Stage.IsCalm);
        double now = StageClock.GameTime;
        Assert.True(visitor switch
        {
            "gull" => play.gullsView!.PassNow(now),
            "flock" => play.gullsView!.Arrive(now, 5) > 0,
            "beach ball" => play.Node.Get<FieldBeachBall>()!.ComeUp(now),
            _ => play.planeView!.Come(now),
        });
        host.Run(.5);
        Assert.False(Stage.IsCalm);
        // Birds and a plane that have come down may stay for long.
        bool rests = false;
        for (int frame = 0; frame < 60 * 30 && !rests; frame++)
        {
            host.Frame();
            rests = Stage.IsCalm;
        }
        Assert.True(rests);
    }

    [Fact]
    public void Nothing_blinks_under_a_popup()
    {
        var card = Pages.Root!.Find<MatchHeaderClubs>()!.card;
        GamePlayScene.live!.flashHeader(VornColor.FLASH_GREEN, 3);
        host.Run(.25);
        Assert.Equal(VornColor.FLASH_GREEN.color, card.Color);
        AlertOverlay.load("Boundary", "It went for four.", null);
        GamePlayScene.live.flashHeader(VornColor.FLASH_RED, 3);
        for (int frame = 0; frame < 60; frame++)
        {
            host.Frame();
            Assert.Equal(GamePlayScene.HEADER_CARD.color, card.Color);
        }
    }

    [Fact]
    public void The_commentary_opens_as_it_was_left()
    {
        var log = CommentaryLog.For(MatchController.currentMatchController!.currentInning);
        for (int i = 0; i < 4; i++) log.Ball(900 + i, $"8.{i}", $"Line {i}.", CommentaryLog.Tone.None);
        page.commentary!.Show(log, arrived: false);
        Tap(page.commentary.tab);
        Assert.True(page.commentary is { isOpen: true, openHeight: > 50 });
        Open(Scene.BATTING_VIEW);
        Assert.True(Pages.Root!.Find<FieldFirstPage>()!.commentary!.isOpen);
    }

    [Fact]
    public void An_open_commentary_drops_its_oldest_lines_before_it_reaches_the_chips()
    {
        var log = CommentaryLog.For(MatchController.currentMatchController!.currentInning);
        for (int i = 0; i < 6; i++) log.Ball(900 + i, $"8.{i}", string.Join(' ', Enumerable.Repeat("A long line about a short ball.", 5)), CommentaryLog.Tone.None);
        page.commentary!.Show(log, arrived: false);
        Tap(page.commentary.tab);
        int shown = page.commentary.olderRows;
        Tap(page.RowRect(1)!.Named("set_tap")!);
        Assert.InRange(page.commentary.olderRows, 1, shown - 1);
        Assert.True(page.commentary.tab.PointIn(page.page, page.commentary.tab.Rect.Max).Y <= page.page.Rect.Top - FieldFirstPage.FIELD_TOP);
        Tap(page.RowRect(1)!.Named("set_tap")!);
        Assert.Equal(shown, page.commentary.olderRows);
    }

    [Fact]
    public void Only_a_new_ball_grows_into_the_last_six()
    {
        var strip = Pages.Root!.Find<Last6Balls>()!;
        host.Run(1);
        var newest = strip.marks[0].Circle.Node;
        var grown = newest.Scale;
        strip.updateLast6(MatchController.currentMatchController!.currentInning);
        Assert.Equal(grown, newest.Scale);
    }

    [Fact]
    public void The_speed_key_steps_the_careers_speed()
    {
        var settings = career.simulationSettings;
        settings.speed = SimulationSpeed.FAST;
        var bar = Pages.Root!.Find<PlayBar>()!;
        Tap(bar.speedKey!.Node);
        Assert.Equal(SimulationSpeed.VERY_FAST, settings.speed);
        Tap(bar.speedKey.Node);
        Assert.Equal((SimulationSpeed.SLOW, 1), (settings.speed, bar.speedChevrons!.Lit));
    }

    [Fact]
    public void Enter_plays_on()
    {
        var bar = Pages.Root!.Find<PlayBar>()!;
        Assert.False(bar.shown.running);
        host.TapKey(Key.Enter);
        host.Run(.5);
        Assert.True(bar.shown.running);
    }
}
