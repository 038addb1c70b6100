using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class SuperOverTest : IDisposable
{
    private readonly LiveMatchOnPage live = new(userBats: true);

    public SuperOverTest()
    {
        live.BowlUntil(_ => false);
        live.Match.advanceToSecondInnings();
        live.BowlUntil(inning => inning.getOversCompleted() == 5);
        var chase = (SecondInning)live.Inning;
        chase.runsScored = chase.runsToWin - 1;
        chase.closeForRain();
    }

    public void Dispose() => live.Dispose();

    private Scorecard Card => live.Match.scorecard;

    [Fact]
    public void A_batter_picked_for_another_place_changes_places_and_the_start_acts_once()
    {
        List<SuperOverRules.Picks> started = [];
        var popup = SuperOverOverlay.Picks(Card, started.Add);
        var suggested = SuperOverRules.Suggest(Card, live.Career.playerTeam).batters;
        live.Host.Run(.5);
        // The back key leaves a list, and nothing else; another width doesn't even scroll it back.
        live.Host.Tap(popup.Node.Named("bowler")!);
        live.Host.Run(.3);
        popup.Node.Find<ScrollView>()!.Offset = 40;
        Stage.Resize((int)(.47f * Stage.AreaSize.Y), (int)Stage.AreaSize.Y);
        live.Host.Frame();
        Assert.Equal(40, popup.Node.Find<ScrollView>()!.Offset);
        popup.AndroidBackWayOut()!.Press();
        live.Host.Run(.3);
        Assert.Null(popup.AndroidBackWayOut());
        live.Host.Tap(popup.Node.Named("batter 1")!);
        live.Host.Run(.3);
        var third = popup.Node.Named("rows")!.Children.First(row => row.Child("line")!.Get<Label>()!.Text == "Batting 3");
        live.Host.Tap(third);
        live.Host.Run(.3);
        var start = popup.Node.Named("primary_button")!.Get<Button>()!;
        start.Press();
        start.Press();
        Assert.Equal([suggested[2], suggested[1], suggested[0]], Assert.Single(started).batters);
        Assert.False(Overlay.AnyOpen);
    }

    [Fact]
    public void A_tap_that_was_meant_for_the_match_answers_no_popup()
    {
        int answers = 0;
        var popup = SuperOverOverlay.Tie(Card, () => answers++);
        live.Host.Frame();
        live.Host.Tap(popup.Node.Named("primary_button")!);
        Assert.Equal(0, answers);
        live.Host.Run(.6);
        live.Host.Tap(popup.Node.Named("primary_button")!);
        Assert.Equal(1, answers);
    }

    [Fact]
    public void In_a_narrow_window_the_bowlers_kind_is_told_whole()
    {
        foreach (var player in live.Career.playerTeam.players) player.bowlerType = BowlerType.FAST_MEDIUM_RIGHT_HAND;
        Stage.Resize((int)(.4f * Stage.AreaSize.Y), (int)Stage.AreaSize.Y);
        live.Host.Frame();
        var line = SuperOverOverlay.Picks(Card, null).Node.Named("bowler")!.Child("line")!.Get<Label>()!;
        Assert.Equal("Right fast-medium", line.Text);
        Assert.True(line.WidthAtSize(TextSize.Label) <= line.Node.Width);
    }

    [Fact]
    public void The_score_is_written_as_the_player_likes_it()
    {
        live.Career.simulationSettings.runsWicketsReversed = true;
        Assert.Equal("1 / 12", SuperOverWords.Score(12, 1));
    }

    [Fact]
    public void The_words_tell_what_the_chase_needs_and_how_it_ended()
    {
        var theirs = Card.teamBattingFirst.isUserTeam() ? Card.teamBattingSecond : Card.teamBattingFirst;
        SuperOverRules.Picks first = SuperOverRules.Suggest(Card, Card.superOverBattingFirst()), second = SuperOverRules.Suggest(Card, Card.superOverChasing());
        var innings = live.Match.currentInning = Card.startSuperOver(first.batters, second.bowler, second.batters, first.bowler);
        Assert.Equal("Super over · 6 balls left", SuperOverWords.InfoLine(Card));
        innings.runsScored = 11;
        innings.closeForRain();
        var chase = live.Match.currentInning = Card.startSuperOverChase();
        chase.newOver();
        chase.scoreRuns(4);
        Assert.Equal("Super over · You need 8 off 5 balls", SuperOverWords.InfoLine(Card));
        // The user's club bats second here, and stands on the left all the same.
        Assert.Equal("Need 8 off 5 balls", MatchHeaderClubs.Describe(Card, chase, live.Career.playerTeam, false).line2);
        chase.scoreRuns(6);
        chase.scoreRuns(2);
        Assert.Equal("Won with 3 balls to spare", SuperOverWords.Margin(innings, chase, live.Career.playerTeam));
        chase.runsScored = 8;
        Assert.Equal(theirs.name + " won by 3 runs", SuperOverWords.Margin(innings, chase, theirs));
    }
}
