/*
 * Plays presses, drags, wheel turns and waits through a headless host and checks which components
 * hear of them, in which order and how often. Small components write each call into a shared list,
 * so many tests simply compare that list, while others count clicks or read offsets and button
 * states. The host's calls move time and the pointer's state along, so the order of the lines in a
 * test is part of what it checks. Later tests deal with time: which taps count after the thing
 * under the finger has changed.
 */
using System.Numerics;
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>
/// Has nothing of its own. Put on a node with a button, it makes that button wait as its base class
/// demands, and a test can add it at any moment.
/// </summary>
internal sealed class Spends : Deliberate;

public sealed class PointerTest : IDisposable
{
    private readonly HeadlessHost host = new() { Draws = false };
    private readonly Node page = new("page");
    /// <summary>
    /// Filled by the tiles and grips of one test. It starts empty, because the test framework makes
    /// a new instance for each case.
    /// </summary>
    private readonly List<string> calls = [];

    /// <summary>
    /// The frame lets the page be laid out before a test begins to tap on it.
    /// </summary>
    public PointerTest() { page.Add<Canvas>(); Stage.AddRoot(page); host.Frame(); }

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Paints nothing, yet as a graphic it gives its node an area that taps can hit, or that keeps
    /// them from what lies below.
    /// </summary>
    private sealed class Patch : Graphic { public override void Paint(Painter painter, Color color) { } }

    private sealed class Tile(List<string> calls, string name) : Component, IPressed, IReleased, IClicked
    {
        public void PointerDown(PointerEvent e) => calls.Add(name + " down");
        public void PointerUp(PointerEvent e) => calls.Add(name + " up");
        public void PointerClick(PointerEvent e) => calls.Add(name + (e.WasDragged ? " click after drag" : " click"));
    }

    /// <summary>
    /// Writes down the stages of a drag and can move a node along with it.
    /// </summary>
    private sealed class Grip(List<string> calls, string name) : Component, IDragged
    {
        public Node? Moves { get; init; }
        public void DragBegan(PointerEvent e) => calls.Add(name + " begin");
        public void Dragged(PointerEvent e)
        {
            // Steps in a row are written once, so the lists don't depend on how many moves the
            // host makes. After another entry a new one begins. The last entry can be read because
            // the begin of the drag was written before.
            if (!calls[^1].EndsWith("steps")) calls.Add(name + " steps");
            // Moving something tells the engine that the drag had an effect, and that decides
            // whether the tile below may still be clicked.
            if (Moves != null) Moves.Position += e.DeltaIn(Node);
        }
        public void DragEnded(PointerEvent e) => calls.Add(name + " end");
    }

    private Node Box(string name, Node parent, float x, float y, float w, float h)
    {
        var node = new Node(name, parent).Place(x, y, w, h);
        node.Add<Patch>();
        return node;
    }

    [Fact]
    public void A_press_while_a_page_is_built_never_reaches_it()
    {
        int taps = 0;
        // Hides the field of the same name, so this test runs on a host of its own.
        using var host = new HeadlessHost();
        Pages.Register("next", () =>
        {
            var root = new Node("next");
            var button = new Node("button", root).Fill();
            button.Add(new Image { TakesTaps = true });
            button.Add(new Button()).OnClick(() => taps++);
            // Whoever is impatient presses while it takes so long.
            host.Press(100, 100);
            host.Release(100, 100);
            return root;
        });
        Pages.Open("next");
        for (int i = 0; i < 3; i++) host.Frame();
        // The press belongs to what was there before the page, so it is dropped even though its
        // place is now covered by the button. The tap after it shows that the button works.
        Assert.Equal(0, taps);
        host.Tap(100, 100);
        Assert.Equal(1, taps);
    }

    [Fact]
    public void A_grip_is_clicked_before_its_drag_ends()
    {
        var grip = Box("grip", page, 0, 0, 200, 200);
        grip.Add(new Tile(calls, "grip"));
        grip.Add(new Grip(calls, "grip"));
        host.Drag(new(50, 50), new(70, 50));
        // The node is tile and grip at once and so still gets its click, marked as one after a
        // drag. The drag ends last, so the click can be judged while the drag is still known.
        Assert.Equal(["grip down", "grip begin", "grip steps", "grip up", "grip click after drag", "grip end"], calls);
    }

    [Fact]
    public void A_list_takes_the_drag_from_its_tile_and_no_click_comes()
    {
        var list = Box("list", page, 0, 0, 200, 200);
        var tile = Box("tile", list, 0, 0, 100, 100);
        tile.Add(new Tile(calls, "tile"));
        list.Add(new Grip(calls, "list") { Moves = tile });
        host.Drag(new(50, 50), new(50, 90));
        // The tile is let go in the middle of the drag, as soon as something has moved. This is
        // why the steps appear twice, before and after it.
        Assert.Equal(["tile down", "list begin", "list steps", "tile up", "list steps", "list end"], calls);
    }

    [Fact]
    public void A_drag_that_moved_nothing_was_a_click_of_a_quick_hand()
    {
        var list = Box("list", page, 0, 0, 200, 200);
        Box("tile", list, 0, 0, 100, 100).Add(new Tile(calls, "tile"));
        list.Add(new Grip(calls, "list"));
        // Eight units are enough to begin a drag, but nothing moves, so the tile keeps its press
        // and is clicked on release. The drag of 100 further down also moves nothing, and is too
        // long for a click.
        host.Drag(new(50, 50), new(58, 50), steps: 2);
        Assert.Equal(["tile down", "list begin", "list steps", "tile up", "tile click", "list end"], calls);
        calls.Clear();
        host.Drag(new(50, 50), new(150, 50));
        Assert.DoesNotContain("tile click", calls);
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Losing_the_focus_or_a_touch_ends_a_drag_without_a_click(bool isTakenBack)
    {
        var grip = Box("grip", page, 0, 0, 200, 200);
        grip.Add(new Tile(calls, "grip"));
        grip.Add(new Grip(calls, "grip"));
        host.Press(50, 50);
        host.MoveTo(90, 50);
        // Both ways of losing the pointer must leave the same list: the press and the drag are
        // ended, and no click comes. The release afterwards finds nothing left to end.
        if (isTakenBack) Pointer.TellCancelled(0); else Pointer.TellLost();
        host.Frame();
        host.Release(90, 50);
        host.Frame();
        Assert.Equal(["grip down", "grip begin", "grip steps", "grip up", "grip end"], calls);
    }

    /// <summary>
    /// Refuses taps inside the given rectangle. World y runs upwards.
    /// </summary>
    private sealed class Hole(Rect open) : Component, ITapFilter { public bool Accepts(Vector2 world) => !open.Contains(world); }

    [Fact]
    public void A_filter_lets_taps_through_a_popup_at_one_place()
    {
        Box("under", page, 0, 0, 337, 600).Add(new Tile(calls, "page"));
        var popup = Box("popup", page, 0, 0, 337, 600);
        // In world units this is y 500 to 600, the top of the page. The tap at 50 from the top
        // lands at world y 550 and goes through; the one at 300 is stopped. The filter sits on the
        // popup but must hold for the panel inside it as well.
        popup.Add(new Hole(new Rect(0, 500, 100, 100)));
        Box("panel", popup, 0, 0, 337, 600).Add(new Tile(calls, "popup"));
        host.Tap(50, 50);
        host.Tap(50, 300);
        Assert.Equal(["page down", "page up", "page click", "popup down", "popup up", "popup click"], calls);
    }

    [Fact]
    public void A_scroll_view_reads_and_takes_its_place_at_once()
    {
        var view = Box("view", page, 0, 0, 300, 500);
        view.Add<RectClip>();
        var content = new Node("content", view).PlaceFromCorner(0, 0, 300, 900);
        var scroll = view.Add(new ScrollView { Content = content, Sensitivity = 20 });
        // Position runs from 1 at the top to 0 at the bottom, while the offset counts from the
        // top. With 900 of content in a view of 500 the offset can reach 400.
        Assert.Equal((1f, 0f), (scroll.Position, scroll.Offset));
        scroll.Position = 0;
        Assert.Equal(400, scroll.Offset, 3);
        host.Wheel(100, 100, 1);
        Assert.Equal(380, scroll.Offset, 3);
        // Five turns of nine at 20 each ask for 900, far past the end, and the offset must stop at
        // 400.
        for (int i = 0; i < 5; i++) host.Wheel(100, 100, -9);
        Assert.Equal(400, scroll.Offset, 3);
        // The list got shorter.
        content.Height = 600;
        host.Frame();
        // Only 600 - 500 = 100 is left to scroll, so the offset is pulled back, and the content is
        // really moved there too.
        Assert.Equal((100f, 0f), (scroll.Offset, content.Y - 100));
    }

    [Fact]
    public void A_button_acts_only_where_a_tap_reaches_it()
    {
        int clicks = 0;
        var box = Box("button", page, 20, 20, 80, 30);
        box.Add<Button>().OnClick(() => clicks++);
        host.Tap(box);
        Assert.Equal(1, clicks);
        Assert.Single(Button.Pressable());
        // A patch over the page is enough to take the tap from the button, and the list of
        // pressable buttons must agree.
        var veil = Box("veil", page, 0, 0, 337, 600);
        host.Tap(box);
        Assert.Empty(Button.Pressable());
        veil.Destroy();
        // The veil is gone, so now the group alone stops the button. The count stays at 1 to the
        // end.
        page.Add<FadeGroup>().Interactable = false;
        host.Tap(box);
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void The_mouse_shows_what_can_be_pressed_or_typed_into()
    {
        var button = Box("button", page, 0, 0, 100, 50).Add(new Button());
        Box("field", page, 0, 100, 100, 50).Add(new TextField());
        Box("ground", page, 0, 200, 100, 50);
        // The query runs as it is compared, so the mouse visits the three boxes one after the
        // other.
        Assert.Equal([PointerLook.Hand, PointerLook.Text, PointerLook.Arrow], new[] { 25, 125, 225 }.Select(Over));
        host.Press(50, 25);
        host.Frame();
        Assert.Equal(PointerLook.Arrow, Over(25));
        host.Release(50, 25);
        host.Frame();
        // It has acted, and looks as ever until the mouse moves again.
        Assert.Equal(ButtonState.Normal, button.State);
        // The tuple is evaluated from left to right: the mouse moves first, and then the state is
        // read.
        Assert.Equal((PointerLook.Hand, ButtonState.Highlighted), (Over(26), button.State));
        host.Run(.2);
        // The colour fades in, and after .2 s it is expected to be halfway.
        Assert.Equal(Color.Lerp(button.Tints[0], button.Tints[1], .5f), button.Node.Get<Patch>()!.Tint);
        button.Interactable = false;
        Assert.Equal(PointerLook.Arrow, Over(25));

        // Moves the mouse and lets a frame pass, so each call changes what later lines find.
        PointerLook Over(int y) { host.MoveTo(50, y); host.Frame(); return Pointer.Look; }
    }

    [Fact]
    public void A_row_that_the_wheel_takes_from_under_the_mouse_looks_as_ever()
    {
        var view = Box("view", page, 0, 0, 300, 500);
        var content = new Node("content", view).PlaceFromCorner(0, 0, 300, 900);
        view.Add(new ScrollView { Content = content });
        var row = Box("row", content, 0, 0, 300, 100).Add(new Button());
        host.MoveTo(50, 50);
        host.Frame();
        Assert.Equal(ButtonState.Highlighted, row.State);
        host.Wheel(50, 50, -1);
        // The mouse hasn't moved, but the list has. The highlight must go with the wheel turn
        // itself, without a further frame from the test.
        Assert.Equal(ButtonState.Normal, row.State);
    }

    [Fact]
    public void A_dead_button_is_pale_from_the_first_picture_on()
    {
        var face = Box("button", page, 0, 0, 100, 50);
        var button = face.Add(new Button());
        host.Frame();
        button.Interactable = false;
        host.Frame();
        // After a single frame the tint is fully that of a disabled button. There is no fade as
        // there is for the highlight.
        Assert.Equal(button.Tints[(int)ButtonState.Disabled], face.Get<Patch>()!.Tint);
    }

    [Fact]
    public void A_press_beside_the_bar_s_handle_takes_the_list_there()
    {
        var view = Box("view", page, 0, 0, 300, 500);
        var scroll = view.Add(new ScrollView { Content = new Node("content", view).PlaceFromCorner(0, 0, 280, 1500) });
        var track = Box("track", page, 300, 0, 10, 500);
        track.Add(new ScrollBar { View = scroll, Handle = new Node("handle", track) });
        host.Frame();
        host.Press(305, 250);
        host.Frame();
        // The list can scroll by 1500 - 500 = 1000, and the press in the middle of the track asks
        // for half of that.
        Assert.Equal(500, scroll.Offset, 0);
        host.MoveTo(305, 350);
        host.Frame();
        host.Release(305, 350);
        host.Frame();
        // A handle as long as the visible share, a third of 500, has 333 to travel. Moving 100 is
        // .3 of that, so 300 is added to the 500.
        Assert.Equal(800, scroll.Offset, 0);
    }

    [Fact]
    public void What_waits_outside_the_window_is_out_of_reach()
    {
        // The page is 600 high and this box begins at 610, so it can be laid out but not reached.
        Box("slides in later", page, 0, 610, 100, 40).Add(new Tile(calls, "bar"));
        host.Tap(50, 630);
        Assert.Empty(calls);
    }

    [Fact]
    public void A_double_click_moves_on_by_one_page()
    {
        int presses = 0;
        Pages.Register("next", () =>
        {
            var root = new Node("next").Place(0, 0, 337, 600);
            root.Add<Patch>();
            // Each press opens the same page again, with a new button in the same place. A second
            // tap would therefore always find something to press.
            root.Add<Button>().OnClick(() => { presses++; Pages.Open("next"); });
            return root;
        });
        host.Open("next");
        for (int i = 0; i < 4; i++) { host.Tap(168, 560); host.Run(.1); }
        // Four taps a tenth of a second apart count as one.
        Assert.Equal(1, presses);
        host.Run(Pointer.DOUBLE_CLICK);
        host.Tap(168, 560);
        Assert.Equal(2, presses);
        // The second click came while the page was built, and is heard afterwards.
        host.Press(168, 560);
        host.Frame(1);
        host.Release(168, 560);
        host.Run(1);
        Assert.Equal(2, presses);
        for (int i = 0; i < 4; i++) { host.Tap(168, 560); host.Run(.3); }
        // At .3 s apart, two of the four taps count: the presses go from 2 to 4.
        Assert.Equal(4, presses);
    }

    [Theory]
    // Who taps on in his rhythm has time to see what lies there now; a double click spends nothing, either.
    [InlineData(.5, 2, 0), InlineData(.9, 2, 0), InlineData(.15, 6, 0)]
    // Who still taps it after that means it, however fast he is.
    [InlineData(.5, 4, 2), InlineData(.9, 4, 2), InlineData(.7, 3, 1)]
    // After a rest he has seen it, and the same button tapped again goes on at once.
    [InlineData(1.2, 1, 1), InlineData(1.2, 3, 3)]
    public void What_spends_takes_no_tap_that_was_meant_for_what_lay_there(double rhythm, int taps, int spent)
    {
        int bought = 0;
        var shop = Box("swap coins", page, 0, 0, 200, 100);
        shop.Add(new Button()).OnClick(() => bought++);
        shop.Add<Spends>();
        // Covers the shop exactly and destroys itself when clicked, so the next tap in the same
        // place meets the button that spends.
        var ok = Box("ok", page, 0, 0, 200, 100);
        ok.Add(new Button()).OnClick(ok.Destroy);
        host.Run(3);
        host.Tap(100, 50);
        for (int i = 0; i < taps; i++) { host.Run(rhythm); host.Tap(100, 50); }
        // The rows belong together: at .5 s two taps buy nothing and four buy two, so it is the
        // third and fourth that count. Six quick taps at .15 s buy nothing at all.
        Assert.Equal(spent, bought);

        host.Run(1.2);
        host.Tap(100, 50);
        for (int i = 0; i < 3; i++) { host.Run(.1); host.Tap(100, 50); }
        // After a rest the four taps all count, although they are only .1 s apart: the button has
        // been there unchanged and has been seen.
        Assert.Equal(spent + 4, bought);
    }

    /// <summary>"See offer" becomes "Sign sponsor".</summary>
    [Theory]
    [InlineData(.2, 1, 0), InlineData(.6, 1, 0), InlineData(.8, 2, 1), InlineData(1.2, 1, 1)]
    public void A_button_that_begins_to_spend_rests_from_the_press_that_led_there(double rhythm, int taps, int spent)
    {
        int bought = 0;
        var offer = Box("offer", page, 0, 0, 200, 100);
        offer.Add(new Button()).OnClick(() =>
        {
            // The first click only adds the component to its own button, without buying. The node
            // and its place stay the same, so the wait can't depend on a new button appearing.
            if (offer.Get<Spends>() != null) bought++;
            else offer.Add<Spends>();
        });
        host.Run(3);
        host.Tap(100, 50);
        for (int i = 0; i < taps; i++) { host.Run(rhythm); host.Tap(100, 50); }
        Assert.Equal(spent, bought);
    }

    [Fact]
    public void A_button_that_comes_by_itself_where_the_hand_rests_is_seen_before_it_spends()
    {
        int bought = 0;
        var play = Box("play", page, 0, 0, 200, 100);
        play.Add(new Button());
        host.Tap(100, 50);
        host.Run(5);
        var review = Box("review", page, 0, 0, 200, 100);
        var button = review.Add(new Button()).OnClick(() => bought++);
        review.Add<Spends>();
        host.Run(.2);
        host.Tap(100, 50);
        // The hand has been still for five seconds, but the button is just .2 s old. It refuses
        // the tap and shows itself disabled meanwhile.
        Assert.Equal((0, ButtonState.Disabled), (bought, button.State));
        // Who has moved his hand to it means it, and so does who has had the time to read it.
        host.Tap(130, 50);
        Assert.Equal((1, ButtonState.Normal), (bought, button.State));
        review.Destroy();
        host.Run(5);
        review = Box("review", page, 0, 0, 200, 100);
        review.Add(new Button()).OnClick(() => bought++);
        review.Add<Spends>();
        // The new button comes under the hand's latest place. The taps follow .3 and .6 s after it
        // appeared, and exactly one of them may buy, which takes the count from 1 to 2.
        for (int i = 0; i < 2; i++) { host.Run(.3); host.Tap(130, 50); }
        Assert.Equal(2, bought);
    }
}
