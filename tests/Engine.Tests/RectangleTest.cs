/*
 * Checks how a node's corners follow from its place, anchors, pivot, turn and scale, and how a
 * column takes its height from its children. A host is made for each test case and disposed after
 * it. Page() puts a page with a canvas on the Stage, and the nodes are built under it. Where a
 * change must not show, the corners are taken before and after it and compared.
 */
using System.Numerics;
using Xunit;

namespace Kestova.Engine.Tests;

public sealed class RectangleTest : IDisposable
{
    private readonly HeadlessHost host = new(scale: 2);

    public void Dispose() => host.Dispose();

    private static Node Page()
    {
        var page = new Node("page");
        page.Add<Canvas>();
        Stage.AddRoot(page);
        return page;
    }

    [Fact]
    public void The_kit_frame_counts_from_the_upper_left_corner()
    {
        var node = new Node("card", Page()).Place(10, 20, 100, 30);
        // The position is that of the middle, with y going up: 10 + 100 / 2 = 60 and -(20 + 30 /
        // 2) = -35. The corners are doubled by the scale of 2, and y counts from below on a page
        // 1200 high: 1200 - 2 * 20 = 1160 and 1200 - 2 * 50 = 1100.
        Assert.Equal(new Vector2(60, -35), node.Position);
        Assert.Equal([new(20, 1100), new(20, 1160), new(220, 1160), new(220, 1100)], node.WorldCorners());
    }

    [Theory]
    [InlineData(0f, 0f)]
    [InlineData(.3f, .7f)]
    public void A_moved_pivot_leaves_the_rectangle_where_it_is(float low, float high)
    {
        var node = new Node("card", Page()) { Growth = new(80, 40), AnchorMin = new(low), AnchorMax = new(high), Turn = 30, Scale = new(2, -1) };
        var before = node.WorldCorners();
        node.MovePivot(new(0, 1));
        var after = node.WorldCorners();
        for (int i = 0; i < 4; i++) Assert.True((before[i] - after[i]).Length() < .01f, $"corner {i}: {before[i]} {after[i]}");
        Assert.Equal(new Vector2(0, 1), node.Pivot);
    }

    [Fact]
    public void A_column_is_as_high_as_its_children_within_the_call_that_built_it()
    {
        var column = new Node("column", Page());
        column.Add(new ColumnGroup { Padding = Edges.All(12), Spacing = 8 });
        column.Add(new Fitter());
        new Node("a", column).Add(new LayoutItem { PreferredHeight = 14 });
        var b = new Node("b", column);
        b.Add(new LayoutItem { PreferredHeight = 30 });
        Layout.Settle(column);
        Assert.Equal(76, column.Height);
        // 12 + 14 + 8 leads to the top of b, and half of its 30 to its middle. With all of the 30
        // and the lower padding it makes the 76 above.
        Assert.Equal(-(12 + 14 + 8 + 15), b.Y);
    }

    [Fact]
    public void A_new_parent_keeps_the_place_on_screen_when_asked()
    {
        var page = Page();
        // The scale is even on both axes, so a turn and a scale of the card can make up for it; an
        // uneven one would skew a turned child.
        var turned = new Node("turned", page) { Turn = 40, Scale = new(1.5f) };
        var node = new Node("card", page) { Position = new(-30, 90), Turn = 10 };
        var before = node.WorldCorners();
        node.SetParent(turned);
        var after = node.WorldCorners();
        for (int i = 0; i < 4; i++) Assert.True((before[i] - after[i]).Length() < .01f);
    }
}
