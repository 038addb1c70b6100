/*
 * Checks which of several nested views gets a pointer, and how far a flick carries on. The
 * constructor builds a page with one long list, and each test puts rows, sliders or a PanView into
 * its content. The tests then act as the player through the host: press, move, drag, wheel and
 * tap, with frames in between so that the views can react. Results are read from the list's
 * offset, from counted clicks and from the moves that Ground records.
 */
using System.Numerics;
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>Who gets a drag, a second finger or the wheel, and what becomes of a flick.</summary>
public sealed class DragTest : IDisposable
{
    private readonly HeadlessHost host = new() { Draws = false };
    private readonly Node page = new("page");
    private readonly ScrollView list;
    /// <summary>
    /// Filled by the PanView that Ground makes; it stays empty in tests without one.
    /// </summary>
    private readonly List<(Vector2 From, Vector2 To, float Factor)> moves = [];

    public DragTest()
    {
        page.Add<Canvas>();
        list = Scroller(page, 0, 0, 300, 500, across: false);
        Stage.AddRoot(page);
        host.Frame();
    }

    public void Dispose() => host.Dispose();

    private static ScrollView Scroller(Node parent, float x, float y, float width, float height, bool across)
    {
        var node = new Node("window", parent).Place(x, y, width, height);
        // Shows nothing, but gives the node a surface for the pointer to hit; the other nodes here
        // get one for the same reason.
        node.Add(new Image { Color = Color.Clear });
        node.Add<RectClip>();
        // The content is 5,000 long in the direction it scrolls and exactly as large as the window
        // in the other.
        return node.Add(new ScrollView { Content = new Node("content", node).PlaceFromCorner(0, 0, across ? 5000 : width, across ? height : 5000), Across = across });
    }

    /// <summary>
    /// The ground lies inside the list, so both want the same drag and wheel.
    /// </summary>
    private PanView Ground()
    {
        var node = new Node("ground", list.Content).Place(0, 0, 300, 400);
        node.Add(new Image { Color = Color.Clear });
        var pan = node.Add<PanView>();
        pan.Moved += (from, to, factor) => moves.Add((from, to, factor));
        return pan;
    }

    [Fact]
    public void A_list_scrolls_from_what_lies_in_it_and_the_rest_is_theirs()
    {
        var strip = Scroller(list.Content, 0, 0, 300, 50, across: true);
        var slider = new Node("slider", list.Content).Place(0, 100, 300, 30).Add(new Slider());
        slider.Node.Add(new Image { Color = Color.Clear });
        slider.SetQuietly(.9f);
        var field = new Node("field", list.Content).Place(0, 200, 300, 30).Add(new TextField());
        field.Node.Add(new Image { Color = Color.Clear });
        foreach (float y in (float[])[25, 115, 215])
        {
            // 24 up and only 10 across: the drag counts as upright and goes to the list, whichever
            // of the three it starts on.
            host.Drag(new(150, y), new(160, y - 24));
            Assert.InRange(list.Offset, 10, 40);
            // Back to the top, so that each round measures its own drag alone.
            list.Position = 1;
            host.Frame();
        }
        Assert.Equal((0f, .9f, false), (strip.Offset, slider.Value, field.IsEditing));
        // Now mostly sideways, so the drags belong to the strip, the slider and the field.
        host.Drag(new(250, 25), new(150, 35));
        host.Drag(new(150, 115), new(75, 125));
        host.Drag(new(150, 215), new(50, 225));
        Assert.True(strip.Offset > 80);
        // The slider takes the place of the pointer, not the way it went: it ends at 75 of 300,
        // which is .25, though it started from .9.
        Assert.Equal((0f, .25f, true), (MathF.Round(list.Offset), slider.Value, field.IsEditing));
        // The strip lies under the pointer but scrolls across, so the wheel passes on to the list.
        host.Wheel(150, 25, -1);
        Assert.Equal(list.Sensitivity, list.Offset, 3);
    }

    [Fact]
    public void A_second_finger_on_a_list_changes_nothing()
    {
        int clicks = 0;
        var row = new Node("row", list.Content).Place(0, 0, 300, 5000);
        row.Add(new Image { Color = Color.Clear });
        row.Add<Button>().OnClick(() => clicks++);
        host.Press(50, 300, 1);
        // The finger goes from 300 up to 200. The list may follow a little less than those 100, as
        // the drag has to be recognised first.
        for (int i = 0; i < 10; i++) { host.MoveTo(50, 290 - i * 10, 1); host.Frame(); }
        float before = list.Offset;
        Assert.InRange(before, 80, 100);
        host.Press(200, 100, 2);
        host.Frame();
        // 300 down with the second finger would take the list back to its top if it counted.
        host.MoveTo(200, 400, 2);
        host.Frame();
        host.Release(200, 400, 2);
        // The second finger taps the row as well, which must not press the button while the first
        // one holds the list.
        host.Press(200, 100, 2);
        host.Release(200, 100, 2);
        host.Frame();
        Assert.Equal((before, 0), (list.Offset, clicks));
    }

    [Fact]
    public void Two_fingers_move_and_grow_a_picture_at_once_and_are_no_tap()
    {
        var pan = Ground();
        pan.Tapped += _ => Assert.Fail("tapped");
        host.Press(100, 200, 1);
        host.Frame();
        host.Press(200, 200, 2);
        host.Frame();
        // Both fingers move before the next frame, so a single move has to tell of both.
        host.MoveTo(60, 210, 1);
        host.MoveTo(260, 210, 2);
        host.Frame();
        var (from, to, factor) = Assert.Single(moves);
        // From and to are the points midway between the fingers: (100 + 200) / 2 = 150 and (60 +
        // 260) / 2 = 160. Their distance grows from 100 to 200, hence the factor 2.
        Assert.Equal((new(150, 200), new(160, 210), 2f), (from, to, factor));
        host.Release(60, 210, 1);
        host.Release(260, 210, 2);
        // Time for a late tap or a glide to show up, which would add a move or fail the test.
        host.Run(.5);
        Assert.Single(moves);
        Assert.Equal((0f, false), (list.Offset, pan.IsHeld));
    }

    [Fact]
    public void A_picture_that_rests_leaves_drag_and_wheel_to_the_list()
    {
        var pan = Ground();
        host.Drag(new(150, 300), new(150, 250));
        host.Wheel(150, 100, 1);
        Assert.Equal(0, list.Offset);
        Assert.InRange(moves.Sum(move => move.From.Y - move.To.Y), 40, 60);
        // One notch of the wheel grows the picture by a fixed factor, so notches multiply.
        Assert.Equal(MathF.Exp(PanView.NOTCH), moves[^1].Factor);
        moves.Clear();
        // Both are asked as functions, so a picture can refuse at one time and accept at another.
        pan.Pans = pan.Zooms = () => false;
        // Lets the glide of the first drag run out, so that it adds no moves.
        host.Run(1);
        host.Drag(new(150, 300), new(150, 250));
        Assert.InRange(list.Offset, 40, 60);
        host.Wheel(150, 100, -1);
        Assert.InRange(list.Offset, 80, 100);
        Assert.Empty(moves);
    }

    /// <summary>A flick of 100 u in a tenth of a second, on screens and with mice of several speeds.</summary>
    [Theory]
    [InlineData(60, 60, false), InlineData(60, 1000, false), InlineData(144, 125, false), InlineData(60, 1000, true), InlineData(144, 1000, true)]
    public void A_flick_glides_as_far_with_every_mouse_and_screen(int frames, int reports, bool ground)
    {
        if (ground) Ground();
        host.FrameSeconds = 1.0 / frames;
        int told = 0;
        host.Press(150, 390);
        host.Frame();
        for (int frame = 1; frame <= frames / 10; frame++)
        {
            // Sends the reports that a mouse makes up to this frame. Multiplying across avoids
            // rounding: with 60 frames and 1,000 reports a second, the first frame gets reports 0
            // to 16.
            for (; told * frames < frame * reports; told++) host.MoveTo(150, 390 - 1000f * told / reports);
            host.Frame();
        }
        // The loop has counted one past the last report, so this lets go where the pointer already
        // is and adds no movement.
        host.Release(150, 390 - 1000f * (told - 1) / reports);
        host.Frame();
        float Way() => ground ? moves.Sum(move => move.From.Y - move.To.Y) : list.Offset;
        float before = Way();
        host.Run(4);
        // What is left of 1,000 u a second.
        float glide = 1000 / -MathF.Log(ground ? .04f : .135f);
        // A speed that keeps the share r each second covers 1,000 / -ln r in all: about 311 for
        // the ground with .04 and 499 for the list with .135. A fifth more or less is allowed, as
        // frames and reports do not line up.
        Assert.InRange(Way() - before, glide * .8f, glide * 1.2f);
    }

    [Theory]
    // A list that only creeps on is tapped as one that stands. The last one has just come to its end.
    [InlineData(.1, 0), InlineData(1.5, 0), InlineData(2.1, 1), InlineData(.1, 0, 4250f)]
    public void A_tap_that_stops_a_flick_presses_nothing(double later, int pressed, float from = 0)
    {
        // The content can move 5,000 - 500 = 4,500, so from 4,250 the drag and its glide reach the
        // end.
        list.Offset = from;
        int clicks = 0;
        var row = new Node("row", list.Content).Place(0, 0, 300, 5000);
        row.Add(new Image { Color = Color.Clear });
        row.Add<Button>().OnClick(() => clicks++);
        host.Drag(new(150, 400), new(150, 200), steps: 6);
        host.Run(later);
        host.Tap(150, 250);
        // Who wants to stop it may tap twice.
        if (pressed == 0) { host.Run(.1); host.Tap(150, 250); }
        // The list must stay here: the tap stops the glide for good and does not just hold it up.
        float stopped = list.Offset;
        host.Run(.5);
        Assert.Equal((pressed, stopped), (clicks, list.Offset));
        // The list stands now, so the same tap presses the button.
        host.Tap(150, 250);
        Assert.Equal(pressed + 1, clicks);
    }

    [Fact]
    public void A_row_that_spends_can_be_scrolled_at_once_and_tapped_where_the_scrolling_began()
    {
        int bought = 0;
        var row = new Node("row", list.Content).Place(0, 0, 300, 5000);
        row.Add(new Image { Color = Color.Clear });
        row.Add(new Button()).OnClick(() => bought++);
        row.Add<Spends>();
        // Covers the whole list until it is tapped, and then removes itself.
        var ok = new Node("ok", page).Place(0, 0, 300, 500);
        ok.Add(new Image { Color = Color.Clear });
        ok.Add(new Button()).OnClick(ok.Destroy);
        host.Run(2);
        host.Tap(150, 400);
        host.Run(.5);
        // Starts at the very place where the tap has just closed the cover, which must not hold
        // the drag back.
        host.Drag(new(150, 400), new(150, 300), steps: 4);
        Assert.True(list.Offset > 50);
        list.Stop();
        host.Run(.3);
        // Letting go after scrolling is no purchase, though the pointer never left the row.
        Assert.Equal(0, bought);
        host.Tap(150, 400);
        // One tap buys exactly once, even where the cover was tapped and the drag began.
        Assert.Equal(1, bought);
    }
}
