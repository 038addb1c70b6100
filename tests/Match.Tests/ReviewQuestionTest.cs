using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class ReviewQuestionTest : IDisposable
{
    private readonly LiveMatchOnPage live = new(userBats: true);
    private readonly List<string> told = [];

    public void Dispose() => live.Dispose();

    private PotentialDRSOverlay Ask(DrsAnswer answer)
    {
        live.BowlUntil(inning => inning.getCurrentOverBallsBowled() > 0);
        var bowler = live.Inning.getLastBallBowler()!.player;
        return PotentialDRSOverlay.load(live.Inning.battingState.onStrike, false, null, bowler, answer, 1, "flat",
            result => told.Add("decided " + result), result => told.Add("finished " + result), () => told.Add("declined"));
    }

    private static DrsAnswer Missing => DrsAnswer.For("a ball", false, 0, DrsAnswer.Answer.DownLeg, picture: true);

    [Fact]
    public void A_review_is_decided_at_the_tap_and_told_after_the_replay()
    {
        var popup = Ask(Missing);
        live.Host.Run(1);
        Assert.Null(popup.AndroidBackWayOut());
        live.Host.Tap(popup.Node.Named("review")!);
        popup.onClickSkipReview();
        Assert.Equal(["decided Overturned"], told);
        live.Host.Run(1.1);
        Assert.Equal(["In line", "…", "…"], Words());
        // It goes on through a change of the window.
        Stage.Resize((int)Stage.AreaSize.X - 50, (int)Stage.AreaSize.Y);
        live.Host.Frame();
        Assert.Equal(["In line", "…", "…"], Words());
        Assert.Null(popup.AndroidBackWayOut());
        live.Host.Run(2.6);
        Assert.Equal(["In line", "In line", "Missing"], Words());
        popup.AndroidBackWayOut()!.Press();
        popup.onClickOk();
        Assert.Equal(["decided Overturned", "finished Overturned"], told);
        Assert.False(Overlay.AnyOpen);

        string[] Words() => [.. new[] { "check_pitching", "check_impact", "check_wickets" }.Select(name => popup.Node.Named(name)!.Named("word")!.Get<Label>()!.Text)];
    }

    [Fact]
    public void Only_who_has_chosen_it_spends_a_review_by_key()
    {
        Ask(Missing);
        live.Host.Run(1);
        live.Host.TapKey(Key.Enter);
        live.Host.TapKey(Key.Space);
        Assert.Empty(told);
        foreach (var key in (Key[])[Key.Right, Key.Right, Key.Space]) live.Host.TapKey(key);
        Assert.Equal(["decided Overturned"], told);
    }

    [Fact]
    public void The_bowler_s_style_is_called_what_other_pages_call_it()
    {
        var bowler = live.Inning.getLastBallBowler()?.player ?? live.Inning.bowlingEleven.bowlers[^1].player;
        bowler.bowlerType = BowlerType.LEFT_ARM_CHINAMAN;
        Assert.Equal($"{bowler.getShortName()} · Left-arm wrist spin", PotentialDRSOverlay.BowlerLine(bowler));
    }

    [Fact]
    public void The_picture_stands_where_the_metres_say()
    {
        var view = DrsTracking.Projector.For(false);
        var foot = view.At(0, 0, 0);
        Assert.Equal((125, 71.63, 84), (foot.X, Math.Round(foot.Y, 2), Math.Round(foot.Z, 2)));
        Assert.Equal(13.82, Math.Round(view.At(0, 0, .711).Y, 2));
        Assert.Equal(125 - view.At(.3, 2, .5).X, DrsTracking.Projector.For(true).At(.3, 2, .5).X - 125, 3);
    }
}
