/*
 * Drives scenes frame by frame on a headless host and checks what happens in which frame. OnStage
 * puts components on a new page, and Teller writes its callbacks into the static list calls, which
 * the constructor empties for each test. Frames are numbered from 1, and the expected lists and
 * frame numbers count from there. Templates, page moves, tweens, routines and awaits are checked
 * against the same clock.
 */
using System.Collections;
using System.Numerics;
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>The order of a frame, page moves, routines and clocks. Frames are a quarter of a second long.</summary>
public sealed class FrameTest : IDisposable
{
    private readonly HeadlessHost host = new() { FrameSeconds = .25 };
    private static readonly List<string> calls = [];

    public FrameTest() => calls.Clear();

    public void Dispose() => host.Dispose();

    /// <summary>
    /// What comes again in each frame is written in frame 2 only, which keeps the lists to compare
    /// short.
    /// </summary>
    private sealed class Teller : Component
    {
        protected override void Created()
        {
            calls.Add("created");
            // The event is static, so SwitchedOff has to take the listener off again, or it would
            // go on writing after its node is gone.
            Stage.BeforeDrawing += Before;
        }
        private void Before() => calls.Add("before drawing");
        protected override void SwitchedOn() => calls.Add("on");
        protected override void Started()
        {
            calls.Add("started");
            Run(Steps());
            // Ten seconds are 40 frames, so the tween is still running in frame 2.
            Tween.Number(0f, 1f, 10, _ => { if (StageClock.Frame == 2) calls.Add("tween"); });
        }
        private static IEnumerator Steps() { yield return null; calls.Add("routine"); }
        protected override void Step() { if (StageClock.Frame == 2) calls.Add("step"); }
        protected override void LateStep() { if (StageClock.Frame == 2) calls.Add("late step"); }
        protected override void SwitchedOff() { calls.Add("off"); Stage.BeforeDrawing -= Before; }
        protected override void Destroyed() => calls.Add("destroyed");
    }

    private static Node OnStage(params Component[] components)
    {
        var root = new Node("page");
        foreach (var component in components) root.Add(component);
        Stage.AddRoot(root);
        return root;
    }

    [Fact]
    public void Calls_come_in_the_promised_order()
    {
        var page = OnStage(new Teller());
        host.Frame();
        Assert.Equal(["created", "on", "started", "before drawing"], calls);
        calls.Clear();
        host.Frame();
        Assert.Equal(["step", "routine", "tween", "late step", "before drawing"], calls);
        calls.Clear();
        page.Destroy();
        // Exists turns false at once, while the callbacks wait for the next frame.
        Assert.False(page.Exists);
        Assert.Empty(calls);
        host.Frame();
        Assert.Equal(["off", "destroyed"], calls);
        // Such as a popup that is closed in the frame in which it opened.
        OnStage(new Teller()).Destroy();
        host.Frame();
        // The page was gone before a frame could start its component.
        Assert.DoesNotContain("started", calls);
    }

    [Fact]
    public void A_list_rebuilt_in_one_step_is_the_new_one_at_once()
    {
        var page = OnStage();
        Node Build(int rows)
        {
            var list = new Node("list", page);
            list.Add(new ColumnGroup());
            list.Add(new Fitter());
            for (int i = 0; i < rows; i++) new Node("row", list).Add(new LayoutItem { PreferredHeight = 30 });
            return list;
        }
        var old = Build(2);
        var text = old.Add(new Label { Text = "typed" });
        host.Frame();
        old.Destroy();
        var built = Build(1);
        // The old list has the same name and is still waiting for its removal, but must already be
        // passed over. The height of 30 below is the one new row; the old list had two.
        Assert.Same(built, page.Child("list"));
        Layout.Settle(page);
        Assert.Equal(30, built.Height);
        host.Frame();
        // A label that is gone still gives its text to who holds it.
        Assert.Equal("typed", text.Text);
    }

    private sealed class ReadsItsTree : Component
    {
        public string setByLoader = "", seenAtStart = "", seenInTree = "";
        protected override void Created() => seenInTree = Node.Child("row/label")!.name;
        protected override void Started() => seenAtStart = setByLoader;
    }

    [Fact]
    public void A_template_finds_its_tree_whole_and_starts_after_its_loader()
    {
        Templates.Register("row", () =>
        {
            var root = new Node("root");
            // The component is added before its children are made. Created looks for the label, so
            // it must not run until the builder has returned the whole tree.
            var found = root.Add<ReadsItsTree>();
            new Node("label", new Node("row", root));
            return root;
        });
        var page = OnStage();
        var made = Templates.Load<ReadsItsTree>("row", page)!;
        Assert.Equal("label", made.seenInTree);
        // This comes after Created but before the first frame, in which Started reads it.
        made.setByLoader = "set";
        host.Frame();
        Assert.Equal("set", made.seenAtStart);
    }

    [Fact]
    public void A_page_move_takes_exactly_one_frame_and_ends_all_motion()
    {
        Node? survivor = null;
        Pages.Register("old", () => new Node("old"));
        Pages.Register("new", () => new Node("new"));
        host.Open("old");
        // The node hangs under the old root, which goes with its page. Survive must keep it, with
        // its corners in the same place in the world.
        survivor = new Node("sound", Pages.Root) { Position = new(30, 40) };
        var corners = survivor.WorldCorners();
        survivor.Survive();
        bool killed = false, completed = false;
        Tween.Number(0f, 1f, 9, _ => { }).OnKill(() => killed = true).OnComplete(() => completed = true);
        // This only asks for the move: the old root stays until the next frame.
        Pages.Open("new");
        Assert.Equal("old", Pages.Root!.name);
        host.Frame();
        Assert.Equal("new", Pages.Root!.name);
        Assert.True(killed);
        // The tween has run for far less than its 9 seconds, and being killed does not count as
        // completing.
        Assert.False(completed);
        Assert.True(survivor.Exists);
        Assert.Equal(corners, survivor.WorldCorners());
    }

    [Fact, ProvokesErrors]
    public void Routines_go_on_in_the_promised_frames()
    {
        var frames = new List<int>();
        bool cleaned = false;
        var owner = new Teller();
        var page = OnStage(owner);
        IEnumerator Inner()
        {
            frames.Add(StageClock.Frame);
            yield return null;
            frames.Add(StageClock.Frame);
            yield return Wait.Seconds(.5);
            frames.Add(StageClock.Frame);
        }
        IEnumerator Fails() { yield return null; throw new InvalidOperationException("on purpose"); }
        IEnumerator Outer()
        {
            try
            {
                yield return Inner();
                frames.Add(StageClock.Frame);
                yield return Fails();
                frames.Add(StageClock.Frame);
                yield return Wait.Seconds(100);
            }
            finally { cleaned = true; }
        }
        host.Frame();
        owner.Run(Outer());
        for (int i = 0; i < 8; i++) host.Frame();
        // Inner starts at once in frame 1 and goes on in 2. Waiting .5 s takes two frames, so it
        // ends in 4, and Outer goes on in that same frame. Fails throws in 5, which ends only
        // itself: Outer goes on there as well.
        Assert.Equal([1, 2, 4, 4, 5], frames);
        // Outer is now waiting for 100 s. Switching the page off ends it early, and its finally
        // block must still run.
        page.On = false;
        Assert.True(cleaned);
    }

    [Fact]
    public void Game_time_can_stand_while_real_time_goes_on_uncut()
    {
        float game = 0, real = 0;
        Tween.Number(0f, 100f, 20, v => game = v).Ease(Ease.Linear);
        Tween.Number(0f, 100f, 20, v => real = v).Ease(Ease.Linear).RealTime();
        StageClock.TimeScale = 0;
        // One very long frame. The real tween makes 100 in 20 s, so 10.6 s bring it to 53, which
        // shows that real time is not capped.
        host.Frame(10.6);
        host.Frame(0);
        Assert.Equal(0, game);
        Assert.Equal(10.6, StageClock.RealTime, 9);
        Assert.Equal(53, real, 3);
    }

    [Fact]
    public async Task Awaits_come_back_to_the_main_thread_a_frame_later()
    {
        var frames = new List<int>();
        async Task Loop()
        {
            for (int i = 0; i < 5; i++) { await MainThread.NextFrame(); frames.Add(StageClock.Frame); }
        }
        var loop = Loop();
        for (int i = 0; i < 5; i++) host.Frame();
        // Checked before the await, so the loop must have gone on inside the calls of host.Frame
        // and not later on another thread.
        Assert.Equal([1, 2, 3, 4, 5], frames);
        await loop;
    }

    [Fact]
    public void A_stopped_routine_goes_no_further_when_what_it_waits_for_ends_with_it()
    {
        var owner = new Counter();
        OnStage(owner);
        // The loop has no end of its own, so the finally block runs here because Stop ends the
        // routine.
        IEnumerator Inner() { try { while (true) yield return null; } finally { calls.Add("inner ends"); } }
        IEnumerator Outer() { yield return Inner(); calls.Add("outer went on"); }
        var outer = owner.Run(Outer());
        host.Frame();
        outer.Stop();
        // The end of Inner must not wake Outer, which would add its own line.
        Assert.Equal(["inner ends"], calls);
        Assert.False(outer.Running);
    }

    [Fact]
    public void A_copy_points_into_itself_and_leaves_listeners_behind()
    {
        var page = OnStage();
        var source = new Node("card", page);
        var button = new Node("button", source).Add<Button>();
        var teller = source.Add<Counter>();
        int heard = 0;
        // Bind names a target and a method, so the copy can point to its own Counter. The listener
        // of OnClick is not copied.
        button.Click.Bind(teller, nameof(Counter.Up));
        button.OnClick(() => heard++);
        var copy = source.Copy(page);
        copy.Find<Button>()!.Press();
        // Pressing the copy's button counts once in the copy and leaves the source and the
        // listener at 0.
        Assert.Equal((0, 1, 0), (teller.count, copy.Get<Counter>()!.count, heard));
    }

    private sealed class Counter : Component { public int count; public void Up() => count++; }
}
