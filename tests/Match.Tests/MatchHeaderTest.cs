using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class MatchHeaderTest : IDisposable
{
    private readonly LiveMatchOnPage live = new(userBats: true);
    private readonly MatchHeaderClubs header;

    public MatchHeaderTest() => header = MatchHeaderClubs.Create(live.Page, 0, MatchHeaderClubs.CardColour);

    public void Dispose() => live.Dispose();

    private string Says(string label) => Markup.Plain(header.Node.Named(label)!.Get<Label>()!.Text);

    private void Show(Ball? ball = null, float tick = 0, bool reversed = false)
    {
        header.Show(live.Match.scorecard, live.Inning, live.Career.playerTeam, reversed, ball, tick);
        live.Host.Frame();
    }

    [Fact]
    public void The_score_says_what_matters_at_each_stage_of_a_match()
    {
        Show();
        Assert.Equal(("0/0  0.0 ov", "Batting first"), (Says("score"), Says("line2")));

        live.BowlUntil(inning => inning.getOversCompleted() == 6);
        Show(reversed: true);
        Assert.StartsWith($"{live.Inning.wickets}/{live.Inning.runsScored}  6.0 ov", Says("score"));
        Assert.StartsWith("Run rate ", Says("line2"));

        live.BowlUntil(_ => false);
        int first = live.Inning.runsScored;
        live.Match.advanceToSecondInnings();
        Show();
        Assert.Equal($"Need {first + 1} off 120 balls", Says("line2"));
        // The player's club stays on the left with its total; the other one bats.
        Assert.True(header.Node.Child("end_left/total")!.On && header.Node.Child("end_right/bat")!.On && !header.Node.Child("end_left/bat")!.On);

        live.BowlUntil(_ => false);
        Show();
        Assert.DoesNotContain("ov", Says("score"));
    }

    [Fact]
    public void Runs_count_up_and_a_newer_score_ends_the_motion_in_place()
    {
        Show();
        live.Inning.runsScored = 4;
        Show(new Ball(4), tick: .6f);
        Assert.True(header.isMoving);
        Assert.StartsWith("0/0", Says("score"));
        live.Host.Run(.2);
        Assert.StartsWith("2/0", Says("score"));
        live.Host.Run(.2);
        Assert.False(header.isMoving);

        live.Inning.wickets = 1;
        Show(new Ball(0), tick: .6f);
        live.Host.Run(1.4);
        Assert.True(header.isMoving);
        live.Inning.runsScored = 5;
        Show();
        Assert.False(header.isMoving);
        Assert.StartsWith("5/1", Says("score"));
        Assert.Empty(header.Node.Named("score")!.Children);
    }

    [Fact]
    public void A_new_wicket_is_never_red_on_the_red_of_its_flash()
    {
        Show();
        live.Inning.wickets = 1;
        Show(new Ball(0), tick: .6f);
        live.Host.Run(.5);
        string red = VornColor.TEXT_BAD.color.ToHexRGBA();
        string Drop() => header.Node.Named("wickets_drop")!.Get<Label>()!.Text;
        Assert.Contains(red, Drop());
        header.card.Color = VornColor.FLASH_RED;
        live.Host.Frame();
        Assert.DoesNotContain(red, Drop());
    }
}
