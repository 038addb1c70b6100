using System.Numerics;
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Moments borrow the rows of the live page, and give them back as they were, however they end.</summary>
public sealed class LiveRowsTest : PageTest
{
    private readonly FieldFirstPage page;
    private int ended;

    public LiveRowsTest() : base("mid-match-batting")
    {
        Open(Scene.BATTING_VIEW);
        page = Pages.Root!.Find<FieldFirstPage>()!;
        host.Run(1);
    }

    private RowMoment Begin(string moment, bool still = false)
    {
        const SimulationSpeed speed = SimulationSpeed.MEDIUM;
        var move = MilestoneMoment.Move.BatUp;
        Action count = () => ended++;
        var (milestone, stand, win) = (MilestoneRow.On(page), StandRow.On(page), WinRow.On(page));
        Assert.True(moment switch
        {
            "fifty" => milestone.Play(0, MilestoneMoment.Kind.Fifty, speed, false, still, count, move, 0),
            "hundred" => milestone.Play(1, MilestoneMoment.Kind.Hundred, speed, false, still, count, move, 61),
            "their hat-trick" => milestone.Play(2, MilestoneMoment.Kind.HatTrick, speed, true, still, count, move, 0),
            "stand" => stand.Play(50, speed, still, count),
            "great stand" => stand.Play(100, speed, still, count),
            _ => win.Play(WinMoment.Side.Chase, 164, null, speed, still),
        }, moment);
        return moment switch { "fifty" or "hundred" or "their hat-trick" => milestone, "win" => win, _ => stand };
    }

    /// <summary>Everything that a moment may touch in the rows, and in the bowler's.</summary>
    private string Rows()
    {
        var seen = new List<string>();
        foreach (int k in new[] { 0, 1, 2 })
        {
            var parts = page.Parts(k)!;
            Describe(parts.fill!.Node);
            Describe(parts.card.Node);
        }
        return string.Join('\n', seen);

        void Describe(Node node)
        {
            var graphic = node.Get<Graphic>();
            seen.Add($"{node.name} {node.On} {node.Position} {node.Growth} {node.Scale} {node.Turn} {graphic?.Color} {graphic?.DrawOpacity} {node.Get<FadeGroup>()?.Opacity ?? 1}");
            foreach (var child in node.Children) Describe(child);
        }
    }

    [Theory]
    [InlineData("fifty")]
    [InlineData("hundred")]
    [InlineData("their hat-trick")]
    [InlineData("stand")]
    [InlineData("great stand")]
    [InlineData("win")]
    public void Rows_are_given_back_exactly(string moment)
    {
        string before = Rows();
        var ends = new Action<RowMoment>[] { row => row.End(), row => row.Enabled = false };
        foreach (var end in ends)
        {
            var row = Begin(moment);
            host.Run(.6);
            Assert.NotEqual(before, Rows());
            end(row);
            row.End();
            row.Enabled = true;
            host.Run(.1);
            Assert.Equal(before, Rows());
        }
        Assert.Equal(moment == "win" ? 0 : ends.Length, ended);
    }

    [Theory]
    [InlineData("fifty", false, false)]
    [InlineData("fifty", true, false)]
    [InlineData("stand", false, false)]
    [InlineData("stand", true, true)]
    [InlineData("win", false, true)]
    [InlineData("win", true, true)]
    public void Some_moments_end_by_themselves(string moment, bool still, bool stays)
    {
        var row = Begin(moment, still);
        host.Run(6);
        Assert.Equal(stays, row.isPlaying);
    }

    [Theory]
    [InlineData(277)]
    [InlineData(337)]
    [InlineData(450)]
    public void Bats_are_waved_beside_the_words(float width)
    {
        Resize(width);
        Open(Scene.BATTING_VIEW);
        Assert.True(WinRow.On(Pages.Root!.Find<FieldFirstPage>()!).Play(WinMoment.Side.Chase, 188, null, SimulationSpeed.MEDIUM, false));
        var row = Named("win");
        Rect[] words = [.. new[] { "number", "words" }.Select(name => row.Named(name)!.WorldBounds()).Select(box => new Rect(box.x, box.y + box.height / 4, box.width, box.height / 2))];
        for (int frame = 0; frame < 240; frame++)
        {
            host.Frame();
            foreach (var bat in row.FindAll<Image>().Where(image => image.Node.name == "bat"))
            {
                var corners = bat.Node.WorldCorners();
                for (int at = 0; at < 40; at++)
                {
                    var point = Vector2.Lerp(corners[at / 10], corners[(at / 10 + 1) % 4], at % 10 / 10f);
                    Assert.DoesNotContain(words, box => box.Contains(point));
                }
            }
        }
    }

    [Fact]
    public void A_tap_ends_a_milestone()
    {
        var row = Begin("fifty");
        host.Run(.3);
        Tap(page.page.Named("milestone")!.Named("tap")!);
        Assert.Equal((false, 1), (row.isPlaying, ended));
    }

    [Fact]
    public void Rows_decline_while_a_panel_is_open()
    {
        Tap(page.RowRect(1)!.Named("set_tap")!);
        Assert.False(StandRow.On(page).Play(50, SimulationSpeed.MEDIUM, false, () => ended++));
        Assert.False(WinRow.On(page).Play(WinMoment.Side.Chase, 164, null, SimulationSpeed.MEDIUM, false));
        Assert.Equal(0, ended);
    }
}
