using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>From the preview through the toss onto the match's page.</summary>
public sealed class TossTest() : PageTest("match-day")
{
    private static TossView toss => TossView.Current!;

    private static string Title => toss.Node.Named("card")!.Find<Label>()!.Text;

    private void GoToTheToss(int matchesPlayed = 9)
    {
        GameManager.rirerIraz.totalMatchesPlayed = matchesPlayed;
        foreach (var player in career.playerTeam.players) player.injuryStatus.resetInjury();
        Open(Scene.PREVIEW);
        Tap("next_button", 1);
        Tap("next_button", 2);
    }

    private void CallHeads(bool winning)
    {
        // A match in which it falls that way.
        var fixture = RosterPreviewSelectLineupScene.calendarItem!;
        while (TossView.LuckOf(fixture).Next() < .5 != winning) fixture.matchNumber++;
        Tap(toss.Node.Named("heads")!, 3);
    }

    [Fact]
    public void Whoever_wins_the_toss_says_who_bats()
    {
        GoToTheToss();
        CallHeads(winning: true);
        Assert.Equal(TossAtGround.YOU_WON, Title);
        host.Run(1.2);
        Assert.Null(GamePlayScene.live);
        Tap(toss.Node.Named("choose")!.Named("bowl")!, .1);
        Strip("toss", 12, .35);
        Until(() => TossView.Current == null);
        Assert.IsType<BowlingViewScene>(GamePlayScene.live);
    }

    [Fact]
    public void The_coin_lands_clear_of_the_captains_names_in_a_wide_window()
    {
        Resize(456);
        GoToTheToss();
        CallHeads(winning: true);
        host.Run(1.2);
        Assert.True(toss.Node.Named("coin")!.Child("coin")!.WorldBounds().Top <= toss.Node.Named("your_captain")!.Named("tag")!.WorldBounds().y);
    }

#if DEBUG
    // Only developers' builds let rain be ordered.
    [Theory]
    [InlineData(225)]
    [InlineData(240)]
    [InlineData(337)]
    public void What_the_coach_reads_stands_above_the_pitch_s_day(float wide)
    {
        Resize(wide);
        RainRules.PinRain(career.getUserNextFixture()!, new(RainPlan.When.First, 5, 1), false);
        GoToTheToss();
        Picture($"toss rain {wide}");
        var read = toss.Node.Named("read")!.Named("line")!.Get<Label>()!;
        Assert.True(read.Laid.Lines.Count > 1);
        Assert.True(read.Node.WorldBounds().Top - read.TextHeight * read.Node.WorldScale.Y >= toss.Node.Named("Strip")!.WorldBounds().Top);
    }
#endif

    [Fact]
    public void A_lost_toss_goes_on_by_itself()
    {
        GoToTheToss();
        CallHeads(winning: false);
        Assert.EndsWith("won the toss", Title);
        host.Run(1.4);
        bool bats = toss.UserBats;
        Assert.Equal(TossAtGround.YouAre(bats), Title);
        Until(() => TossView.Current == null);
        Assert.Equal(bats, GamePlayScene.live is BattingViewScene);
    }

    [Fact]
    public void Whoever_leaves_a_lost_toss_has_lost_it_when_he_comes_back()
    {
        GoToTheToss();
        CallHeads(winning: false);
        toss.Node.Destroy();
        GoToTheToss();
        Tap(toss.Node.Named("tails")!, 3);
        Assert.EndsWith("won the toss", Title);
    }

    [Fact]
    public void Arrows_and_Enter_toss_and_choose()
    {
        GoToTheToss(matchesPlayed: 0);
        host.TapKey(Key.Enter);
        Assert.Equal(TossAtGround.THE_TOSS, Title);
        host.TapKey(Key.Right);
        Picture("toss by keys");
        host.TapKey(Key.Enter);
        host.Run(5);
        host.TapKey(Key.Right);
        host.TapKey(Key.Enter);
        Until(() => TossView.Current == null);
        Assert.IsType<BowlingViewScene>(GamePlayScene.live);
    }

    [Fact]
    public void The_first_match_begins_with_luck()
    {
        GoToTheToss(matchesPlayed: 0);
        CallHeads(winning: false);
        Assert.Equal(TossAtGround.YOU_WON, Title);
    }

    [Fact]
    public void Without_the_walk_to_the_middle_the_toss_leaves_alone()
    {
        career.simulationSettings.hideInningsIntroAnimation = true;
        GoToTheToss();
        CallHeads(winning: false);
        Until(() => GamePlayScene.live != null);
        Strip("toss-alone", 12, .4);
        Until(() => TossView.Current == null);
    }

    [Fact]
    public void The_popup_tosses_too()
    {
        GameManager.rirerIraz.totalMatchesPlayed = 0;
        Open(Scene.MAIN_MENU);
        ClosePopups();
        string chosen = "";
        CoinTossOverlay.load(() => chosen = "bat", () => chosen = "bowl", theyBowlFirst: false);
        host.Run(.5);
        Strip("toss-popup", 2, .1);
        Tap("heads_button", .1);
        Strip("toss-popup-2", 9, .55);
        Tap("bowl_button");
        Assert.Equal("bowl", chosen);
        Assert.Null(Popup);
    }

    [Fact]
    public void Without_motion_the_coin_lies_there_at_once()
    {
        var read = ReducedMotion.Read;
        ReducedMotion.Read = () => true;
        try
        {
            GoToTheToss();
            CallHeads(winning: true);
            Assert.Equal(TossAtGround.YOU_WON, Title);
            Picture("toss-still");
            Tap(toss.Node.Named("choose")!.Named("bat")!, .1);
            Until(() => TossView.Current == null);
            Assert.IsType<BattingViewScene>(GamePlayScene.live);
        }
        finally { ReducedMotion.Read = read; }
    }
}
