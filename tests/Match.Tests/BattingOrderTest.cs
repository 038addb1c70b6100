/*
 * Drags rows of the batting order during a live innings and compares the order in the innings
 * before and after the drop. The page lists only batters who have not gone in yet, so its first
 * row is not the first in the order. Both tests use one drag, which can change the match while the
 * row is still held.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens.Tests;

public sealed class BattingOrderTest : IDisposable
{
    private readonly LiveMatchOnPage live = new(userBats: true);
    private readonly BattingOrderPage page;

    public BattingOrderTest()
    {
        page = BattingOrderPage.Create(new Node("body", live.Page).Fill());
        page.Node.Fill();
        live.Host.Frame();
        // Frames run before and after the update, so the handles have their places when a test
        // reads their middles.
        page.UpdateUI();
        live.Host.Frame();
    }

    public void Dispose() => live.Dispose();

    private List<Player> Order => live.Inning.battingEleven.batters.ConvertAll(batter => batter.batsman);

    /// <summary>Drags the third row to the top and lets something happen before it is dropped.</summary>
    private void DragThirdToTop(Action meanwhile)
    {
        var handles = page.Node.FindAll<DraggableListViewBars>();
        // Aims 8 above the middle of the top handle, so the row is dropped over the first one.
        Vector2 from = live.Host.Middle(handles[2].Node), to = live.Host.Middle(handles[0].Node) - new Vector2(0, 8);
        live.Host.Press(from.X, from.Y);
        // Moves in 20 small steps with a frame after each, so the page can follow the row as under
        // a real finger.
        for (int i = 1; i <= 20; i++) { live.Host.MoveTo(from.X, from.Y + (to.Y - from.Y) * i / 20f); live.Host.Frame(); }
        meanwhile();
        live.Host.Release(to.X, to.Y);
        live.Host.Run(.5);
    }

    [Fact]
    public void The_batter_dragged_to_the_top_goes_in_next()
    {
        var before = Order;
        DragThirdToTop(() => { });
        // Two batters are in, so the rows start at index 2 and the third row is before[4]. It goes
        // to index 2 and the two it passed move down by one.
        Assert.Equal([before[4], before[2], before[3], before[5]], Order[2..6]);
        Assert.Contains(before[4].getLastName(), page.Node.FindAll<DraggableListViewBars>()[0].Node.Parent!.name);
    }

    [Fact]
    public void A_wicket_while_a_row_is_held_discards_the_drop()
    {
        List<Player> then = [];
        DragThirdToTop(() =>
        {
            // The third man is in: the order that was dragged would put another over him.
            live.Inning.wickets++;
            live.Inning.bat1 = live.Inning.battingEleven[live.Inning.nextBatsman++];
            // Taken after the wicket and before the drop, so the comparison shows that the drop
            // itself changed nothing.
            then = Order;
        });
        Assert.Equal(then, Order);
        // Three of the eleven have gone in by now, which leaves 11 - 3 = 8 rows.
        Assert.Equal(8, page.Node.FindAll<DraggableListViewBars>().Count);
    }
}
