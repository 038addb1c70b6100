using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Names the button that Enter presses, where it is no blue slab.</summary>
public interface IHasMainButton { Button? mainButton { get; } }

/// <summary>Asks something over the page without being a popup: the keys are for its answers.</summary>
public interface IAnswersKeys;

/// <summary>On a menu that lies open over its page: the keys are for its rows, and the back key closes it.</summary>
public sealed class OpenMenu(Action close) : Component
{
    public void Close() => close();
}

/// <summary>On a button that spends cash or coins, or replaces what the player has made: a key is soon pressed once too often, so only Tab leads to it, for one press.</summary>
public sealed class ByHandOnly : Deliberate
{
    public static void Mark(Button button, bool so = true) => Mark<ByHandOnly>(button, so);
}

/// <summary>On a button that uses up what comes once, such as a review: Enter presses it when the arrows or Tab have chosen it, and never by itself.</summary>
public sealed class OnceChosen : Deliberate
{
    public static void Mark(Button button, bool so = true) => Mark<OnceChosen>(button, so);
}

/// <summary>On a button that decides something, and that a key may press.</summary>
public sealed class Decides : Deliberate
{
    public static void Mark(Button button) => Mark<Decides>(button, so: true);
}

/// <summary>
/// The keyboard on a page, or on the topmost popup over it: arrows choose between answers, Enter and Space press the
/// chosen one, or else what a player would press next, and a list is scrolled by the arrows that go its way. Tab leads
/// to all that can be tapped, and from there the arrows go on to what lies that way.
/// </summary>
public abstract partial class SceneBaseBehavior
{
    private const float ARROW_SCROLLS = 40, PAGE_SCROLLS = .9f;

    private static int keyFrame = -1;
    private static ChosenAnswer? chosen;

    // Where Tab stood on each page: many pages build their buttons anew when one is pressed, or when he comes back.
    private static readonly Dictionary<string, Vector2> walked = [];

    /// <summary>The page or popup that he goes through by Tab and arrows, until he takes the mouse.</summary>
    private static Node? walkedIn;

    /// <summary>What was chosen when the window's width changed or Enter pressed it: many pages and popups build their buttons anew then.</summary>
    private sealed record Kept(string Path, int Place, bool IsWalking, bool MaySpend, int Until);

    private static Kept? kept;
    private static Vector2 area;

    private static void keepChosen()
    {
        if (Pointer.IsHeld) walkedIn = null;
        if (kept != null && chosen is not { Exists: true } && AtPath(kept.Path).ElementAtOrDefault(kept.Place) is { } anew
            && (kept.MaySpend || anew.Node.Get<Deliberate>() == null)) mark(anew, kept.IsWalking);
        if (Stage.AreaSize != area)
        {
            area = Stage.AreaSize;
            keep(maySpend: true);
        }
        else if (kept?.Until < StageClock.Frame) kept = null;
    }

    /// <param name="maySpend">False where Enter was pressed once: what spends or decides is chosen for one press.</param>
    private static void keep(bool maySpend)
    {
        const int FRAMES_TO_LAY_OUT = 4;
        if (chosen is not { Exists: true }) return;
        string path = PathOf(chosen.Answer.Node);
        kept = new(path, Math.Max(0, AtPath(path).IndexOf(chosen.Answer)), chosen.IsWalking, maySpend, StageClock.Frame + FRAMES_TO_LAY_OUT);
    }

    private static List<Button> AtPath(string path) => reachable().FindAll(button => PathOf(button.Node) == path);

    private static string PathOf(Node node) => node.Parent == null ? node.name : PathOf(node.Parent) + "/" + node.name;

    private void answerKeys()
    {
        // Two page components of one frame must not both answer the same key.
        if (StageClock.Frame == keyFrame || !anyKey()) return;
        // A page's own part that only keeps the player on it leaves him the keys.
        var popups = Blockers().FindAll(blocker => blocker is Overlay or IAnswersKeys);
        var owner = popups.Count == 0 ? Node : (topPopupForBack(popups) ?? popups.Find(blocker => blocker is IAnswersKeys))?.Node;
        if (owner == null) return;
        if (owner.Find<OpenMenu>() is { } menu) owner = menu.Node;
        keyFrame = StageClock.Frame;
        if (enter())
        {
            if (Pointer.HasJustChanged || pressed(owner) is not { } button) return;
            // Two quick ones are one, wherever the first has led.
            Pointer.EndDoubleClick();
            if (!MayBePressedByKey(button)) ChosenAnswer.Unmark();
            else if (chosen is { IsWalking: true }) keep(maySpend: false);
            button.Click.Invoke();
        }
        else if (Keyboard.WasPressedOrHeld(Key.Tab))
        {
            tab(Keyboard.WithShift ? -1 : 1);
            walkedIn = owner;
        }
        else if (chosen is { Exists: true } ? chosen.IsWalking && IsWithinReach(chosen.Answer) : walkedIn == owner && walked.ContainsKey(Here))
        {
            if (!arrow() || !walk()) scroll(owner);
        }
        else if (!scroll(owner)) choose(owner);
    }

    private static bool enter() => Keyboard.WasPressed(Key.Enter) || Keyboard.WasPressed(Key.Space);

    private static bool anyKey() => enter() || arrow() || Keyboard.WasPressedOrHeld(Key.Tab) || Keyboard.WasPressedOrHeld(Key.PageUp) || Keyboard.WasPressedOrHeld(Key.PageDown)
        || Keyboard.WasPressed(Key.Home) || Keyboard.WasPressed(Key.End);

    private static bool arrow() => Keyboard.WasPressedOrHeld(Key.Left) || Keyboard.WasPressedOrHeld(Key.Right) || Keyboard.WasPressedOrHeld(Key.Up) || Keyboard.WasPressedOrHeld(Key.Down);

    private static Button? pressed(Node owner) =>
        chosen is { Exists: true, Answer: { CanAct: true } answer } && (chosen.IsWalking || answer.Node.IsBelow(owner))
            && (chosen.MaySpend || MayBePressedByKey(answer)) && IsWithinReach(answer) ? answer : mainButton(owner);

    /// <summary>The largest blue slab that a tap would reach; none where two are alike, or where it would spend or destroy something.</summary>
    internal static Button? mainButton(Node owner)
    {
        if (owner.Find<IHasMainButton>()?.mainButton is { CanAct: true } named) return IsWithinReach(named) ? named : null;
        var slabs = owner.FindAll<Button>()
            .Where(button => button.CanAct && button.Node.Get<Image>() is { } face && face.Color == Palette.Action && IsWithinReach(button))
            .OrderByDescending(button => Area(button.Node)).Take(2).ToArray();
        return slabs.Length > 0 && MayBePressedByKey(slabs[0]) && slabs[0].Node.Get<OnceChosen>() == null && (slabs.Length == 1 || Area(slabs[0].Node) > Area(slabs[1].Node) * 1.05f) ? slabs[0] : null;
    }

    private static bool MayBePressedByKey(Button button) => button.Node.Get<ByHandOnly>() == null && button.Node.Get<Image>()?.Color != SlabLayout.Danger;

    /// <summary>Marks the answer that lies that way. Where there are none, such as in a tour that asks for a tap on the page, the arrows lead to what can be tapped.</summary>
    private static void choose(Node owner)
    {
        if (!arrow()) return;
        int step = (int)(Way.X - Way.Y);
        bool inMenu = owner.Get<OpenMenu>() != null;
        var answers = reachable().FindAll(button => button.Node.IsBelow(owner) && (inMenu || SlabLayout.IsSlab(button) && MayBePressedByKey(button)));
        if (answers.Count == 0) { tab(step); return; }
        var order = inOrder(answers);
        int at = IndexOfChosen(order);
        if (at < 0) { mark(firstOf(order, step)); return; }
        // Where nothing lies that way, in the order in which they are read. Left and Right don't go round to the other end of their row.
        var next = order[(at + step + order.Count) % order.Count];
        mark(nearest(order, order[at].Node.WorldBounds()) ?? (Way.Y == 0 && Row(next) == Row(order[at]) ? order[at] : next));
    }

    private static int IndexOfChosen(List<Button> buttons) => chosen is { Exists: true } ? buttons.IndexOf(chosen.Answer) : -1;

    private static void tab(int step)
    {
        var order = inOrder(reachable());
        int at = IndexOfChosen(order);
        if (at < 0 && Keyboard.WasPressedOrHeld(Key.Tab) && walked.TryGetValue(Here, out var place)) at = order.FindIndex(button => button.Node.WorldBounds().Contains(place));
        mark(at < 0 ? firstOf(order, step) : order[(at + step + order.Count) % order.Count], isWalking: true);
    }

    /// <summary>Left begins with a row's left one, Right with its right one.</summary>
    private static Button? firstOf(List<Button> order, int step)
    {
        if (order.Count == 0) return null;
        var end = order[step > 0 ? 0 : ^1];
        return Keyboard.WasPressedOrHeld(Key.Left) ? order.Find(IsBeside) : Keyboard.WasPressedOrHeld(Key.Right) ? order.FindLast(IsBeside) : end;

        bool IsBeside(Button button) => Row(button) == Row(end);
    }

    /// <summary>As they are read.</summary>
    private static List<Button> inOrder(List<Button> buttons) => [.. buttons.OrderByDescending(Row).ThenBy(button => button.Node.WorldBounds().Centre.X)];

    private static float Row(Button button) => MathF.Round(button.Node.WorldBounds().Centre.Y);

    /// <summary>From where he stands to the nearest that way; its list shows all that it has before the mark leaves it. False when nothing lies there.</summary>
    private static bool walk()
    {
        // Where the buttons were built anew, perhaps after a while, he stands on what lies there now.
        var stood = walked[Here];
        var marked = (chosen is { Exists: true } ? chosen.Answer : reachable().Find(button => button.Node.WorldBounds().Contains(stood)))?.Node;
        var next = Next();
        if (marked?.Above<ScrollView>() is { Movable: true } list && list.Across == (Way.Y == 0) && next?.Node.IsBelow(list.Node) != true)
        {
            float before = list.Offset;
            list.Stop();
            list.Offset += list.Across ? Way.X * marked.Width : -Way.Y * marked.Height;
            if (list.Offset != before && Next() is var shown) next = shown?.Node.IsBelow(list.Node) == true ? shown : reachable().Find(button => button.Node == marked);
        }
        mark(next, isWalking: true);
        return next != null;

        Button? Next() => nearest(reachable(), marked?.WorldBounds() ?? new(stood.X, stood.Y, 0, 0));
    }

    /// <summary>Where the arrow points.</summary>
    private static Vector2 Way => Keyboard.WasPressedOrHeld(Key.Left) ? -Vector2.UnitX : Keyboard.WasPressedOrHeld(Key.Right) ? Vector2.UnitX
        : Keyboard.WasPressedOrHeld(Key.Up) ? Vector2.UnitY : -Vector2.UnitY;

    /// <summary>The nearest that way, if there is one.</summary>
    private static Button? nearest(List<Button> buttons, Rect from)
    {
        Vector2 way = Way, along = Vector2.Abs(way), aside = new(along.Y, along.X);
        return buttons.FindAll(button => IsThatWay(button.Node.WorldBounds())).MinBy(button => Far(button.Node.WorldBounds()));

        Vector2 Gap(Rect to) => Vector2.Abs(to.Centre - from.Centre) - (to.Size + from.Size) / 2;

        // In one row or column they may overlap, as a button does that lies on its card.
        bool IsThatWay(Rect to) => Vector2.Dot(to.Centre - from.Centre, way) > 0
            && (Vector2.Dot(Gap(to), along) > -2 || MathF.Abs(Vector2.Dot(to.Centre - from.Centre, aside)) < 2);

        // From edge to edge, however wide they are. What lies in the same row or column comes before what lies aslant, and of a
        // row below a wide tile its middle.
        float Far(Rect to) => MathF.Max(0, Vector2.Dot(Gap(to), along)) + 4 * MathF.Max(0, Vector2.Dot(Gap(to), aside)) + .1f * MathF.Abs(Vector2.Dot(to.Centre - from.Centre, aside));
    }

    private static List<Button> reachable() => [.. Stage.Roots.SelectMany(root => root.FindAll<Button>()).Where(button => button.CanAct && IsWithinReach(button))];

    private static void mark(Button? button, bool isWalking = false)
    {
        if (button == null) return;
        if (button.Node.Above<ScrollView>() is { Movable: true } list) list.Reveal(button.Node, ChosenAnswer.Around);
        ChosenAnswer.Unmark();
        chosen = ChosenAnswer.Mark(button, isWalking);
        if (isWalking) walked[Here] = button.Node.WorldBounds().Centre; else walkedIn = null;
    }

    private static string Here => $"{Pages.Name} {Overlay.AllOpen.LastOrDefault()?.GetType().Name}";

    /// <summary>False when no list goes that way.</summary>
    private static bool scroll(Node owner)
    {
        if (Keyboard.WasPressedOrHeld(Key.Left) || Keyboard.WasPressedOrHeld(Key.Right)) return false;
        var list = owner.FindAll<ScrollView>().Where(view => view is { IsRunning: true, Movable: true, Across: false, Range: > 1 } && IsSeen(view.Viewport ?? view.Node))
            .MaxBy(view => Area(view.Viewport ?? view.Node));
        if (list == null) return false;
        float page = (list.Viewport ?? list.Node).Height * PAGE_SCROLLS;
        list.Stop();
        list.Offset = Keyboard.WasPressed(Key.Home) ? 0 : Keyboard.WasPressed(Key.End) ? list.Range
            : list.Offset + (Keyboard.WasPressedOrHeld(Key.Down) ? ARROW_SCROLLS : Keyboard.WasPressedOrHeld(Key.Up) ? -ARROW_SCROLLS : Keyboard.WasPressedOrHeld(Key.PageDown) ? page : -page);
        return true;
    }

    private static float Area(Node node) => node.Width * node.Height;

    private static bool IsSeen(Node node) => Pointer.HitTest(node.WorldBounds().Centre) is not { } hit || hit.IsBelow(node) || node.IsBelow(hit);

    private static bool IsWithinReach(Button button) =>
        Pointer.HitTest(button.Node.WorldBounds().Centre) is { } hit && Pointer.Above<IClicked>(hit) == button.Node;

    /// <summary>A frame about the answer that Enter presses, white with dark edges: it is seen on any ground. Whoever takes the mouse again needs it no more.</summary>
    private sealed class ChosenAnswer : Component
    {
        public Button Answer { get; private init; } = null!;

        /// <summary>It was chosen as a button that spends; one that only becomes such a button under the frame was not.</summary>
        public bool MaySpend { get; private init; }

        /// <summary>The arrows go on from it to all that lies around it.</summary>
        public bool IsWalking { get; private init; }

        /// <summary>How far the frame reaches out of a slab.</summary>
        public const float Around = 5;

        public static ChosenAnswer Mark(Button button, bool isWalking)
        {
            // A slab stands free, or nearly always; a tile of a list would lose the frame's edge there.
            float inside = SlabLayout.IsSlab(button) && HasRoom(button.Node) ? 2 - Around : 2;
            var frame = new Node("chosen_answer", button.Node).Fill(inside, inside, inside, inside);
            frame.Add(new ShapeGraphic { Draws = static (sketch, rect) => sketch.Frame(rect, 8, new Stroke(4), Palette.Page).Frame(rect, 8, new Stroke(2), Color.White) });
            frame.Add(new LayoutItem { Ignored = true });
            Pointer.Pressing += Unmark;
            return frame.Add(new ChosenAnswer { Answer = button, IsWalking = isWalking, MaySpend = !MayBePressedByKey(button) });
        }

        private static bool HasRoom(Node slab)
        {
            var frame = slab.Rect.Grown(Edges.All(Around - .1f));
            for (var at = slab.Parent; at != null; at = at.Parent)
                if (at.Get<RectClip>() is { Enabled: true } clip && !(clip.Window.Contains(slab.PointIn(at, frame.Min)) && clip.Window.Contains(slab.PointIn(at, frame.Max)))) return false;
            return true;
        }

        public static void Unmark()
        {
            Pointer.Pressing -= Unmark;
            if (chosen is { Exists: true }) chosen.Node.Destroy();
            chosen = null;
        }

        private static void Unmark(Node? pressed)
        {
            kept = null;
            Unmark();
        }
    }
}
