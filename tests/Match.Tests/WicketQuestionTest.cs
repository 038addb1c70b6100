using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class WicketQuestionTest : IDisposable
{
    private readonly LiveMatchOnPage live = new(userBats: true);

    public void Dispose() => live.Dispose();

    private Inning Inning => live.Inning;

    /// <summary>A wicket that the match hasn't cleared up yet.</summary>
    private void LoseWicket()
    {
        while (true)
        {
            if (Inning.currentOver == null || Inning.isEndOfOver()) Inning.newOver();
            if (live.Match.bowlOneBall().isWicketTaken()) return;
            live.Match.postBallCleanup();
        }
    }

    [Fact]
    public void A_tap_that_meant_the_page_does_not_answer_it()
    {
        LoseWicket();
        var popup = WicketOverlay.load(Inning.lastWicket!, null);
        // The frame that opens it may be a long one, of which he sees nothing.
        live.Host.Frame(.6);
        live.Host.Tap(popup.yesButton!.Node);
        live.Host.TapKey(Key.Enter);
        Assert.True(popup.Exists);
        live.Host.Run(.5);
        live.Host.Tap(popup.yesButton!.Node);
        Assert.False(popup.Exists);
    }

    [Fact]
    public void Whoever_is_sent_in_passes_the_others_and_starts_as_he_was_told()
    {
        LoseWicket();
        var order = WicketAsk.Choices(Inning);
        int yes = 0;
        var popup = WicketOverlay.load(Inning.lastWicket!, () => yes++);
        live.Host.Run(2);
        Assert.Null(popup.AndroidBackWayOut());
        live.Host.Tap(popup.Node.Named("all")!);
        live.Host.Run(.2);
        live.Host.Tap(popup.Node.Named("row " + WicketAsk.Place(Inning, order[4]))!);
        live.Host.Run(.2);
        Assert.Equal((order[4], false), (popup.Pick, popup.ListOpen));
        // He stands on the last card, the first two stay.
        Assert.Equal(order[4].batsman.getShortName(), PlainName("card 3"));
        popup.Node.Find<EditableLevelBar>()!.increment();
        var button = popup.yesButton!;
        button.Press();
        button.Press();
        Assert.Equal(1, yes);
        Assert.Equal([order[4], .. order[..4], .. order[5..]], WicketAsk.Choices(Inning));
        Assert.Equal(popup.Step, WicketAsk.StartStep(Inning));
        live.Match.postBallCleanup();
        Assert.Contains(order[4], new[] { Inning.bat1, Inning.bat2 });

        string PlainName(string card) => popup.Node.Named(card)!.Child("name")!.Get<Label>()!.Text.Split(" (")[0];
    }

    [Fact]
    public void Nobody_is_asked_for_after_the_others_lose_a_wicket()
    {
        using var theirs = new LiveMatchOnPage(userBats: false);
        var inning = theirs.Inning;
        do
        {
            if (inning.currentOver == null || inning.isEndOfOver()) inning.newOver();
            if (theirs.Match.bowlOneBall().isWicketTaken()) break;
            theirs.Match.postBallCleanup();
        } while (!inning.isEndOfInning());
        var popup = WicketOverlay.load(inning.lastWicket!, null);
        Assert.False(popup.Asking);
        Assert.NotNull(popup.Node.Named("batter"));
        popup.yesButton!.Press();
        Assert.True(inning.needsToRunCleanup);
    }
}
