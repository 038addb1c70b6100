using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

// Where the arrows and Tab lead.
public sealed partial class PageKeys
{
    private const float ARROW_SCROLLS = 40, PAGE_SCROLLS = .9f;

    private ChosenAnswer? chosen;

    // Where Tab stood on each page: many pages build their buttons anew when one is pressed, or when he comes back.
    private readonly Dictionary<string, Vector2> walked = [];

    /// <summary>The page or popup that he goes through by Tab and arrows, until he takes the mouse.</summary>
    private Node? walkedIn;

    /// <summary>What was chosen when the window's width changed or Enter pressed it: many pages and popups build their buttons anew then.</summary>
    private sealed record Kept(string Path, int Place, bool IsWalking, bool MaySpend, int Until);

    private Kept? kept;
    private Vector2 area;

    private void KeepChosen()
    {
        if (chosen is { Exists: false }) chosen = null;
        if (Pointer.IsHeld || walkedIn is { Exists: false }) walkedIn = null;
        if (kept != null && chosen == null && AtPath(kept.Path).ElementAtOrDefault(kept.Place) is { } anew
            && (kept.MaySpend || anew.Node.Get<Deliberate>() == null)) Mark(anew, kept.IsWalking);
        if (Stage.AreaSize != area)
        {
            area = Stage.AreaSize;
            Keep(maySpend: true);
        }
        else if (kept?.Until < StageClock.Frame) kept = null;
    }

    /// <param name="maySpend">False where Enter was pressed once: what spends or decides is chosen for one press.</param>
    private void Keep(bool maySpend)
    {
        const int FRAMES_TO_LAY_OUT = 4;
        if (chosen == null) return;
        string path = PathOf(chosen.Answer.Node);
        kept = new(path, Math.Max(0, AtPath(path).IndexOf(chosen.Answer)), chosen.IsWalking, maySpend, StageClock.Frame + FRAMES_TO_LAY_OUT);
    }

    private static List<Button> AtPath(string path) => Button.Pressable().FindAll(button => PathOf(button.Node) == path);

    private static string PathOf(Node node) => node.Parent == null ? node.name : PathOf(node.Parent) + "/" + node.name;

    private void Mark(Button? button, bool isWalking = false)
    {
        if (button == null) return;
        if (button.Node.Above<ScrollView>() is { Movable: true } list) list.Reveal(button.Node, ChosenAnswer.Around);
        Unmark();
        chosen = ChosenAnswer.Frame(button, isWalking, maySpend: !MayBePressedByKey(button));
        if (isWalking) walked[Here] = button.Node.WorldBounds().Centre; else walkedIn = null;
    }

    private void Unmark()
    {
        chosen?.Node.Destroy();
        chosen = null;
    }

    /// <summary>Whoever takes the mouse again needs no mark.</summary>
    private void Forget(Node? pressed)
    {
        Unmark();
        kept = null;
    }

    private static string Here => $"{Pages.Name} {Overlay.AllOpen.LastOrDefault()?.GetType().Name}";

    private void Go(Node owner, Key key)
    {
        // Tab leads down as things are read, and with Shift up.
        var way = key switch
        {
            Key.Left => -Vector2.UnitX,
            Key.Right => Vector2.UnitX,
            Key.Up => Vector2.UnitY,
            Key.Down => -Vector2.UnitY,
            Key.Tab => Keyboard.WithShift ? Vector2.UnitY : -Vector2.UnitY,
            _ => default,
        };
        if (key == Key.Tab)
        {
            Tab(way, walked.TryGetValue(Here, out var place) ? place : null);
            walkedIn = owner;
        }
        else if (chosen != null ? chosen.IsWalking && chosen.Answer.IsWithinReach : walkedIn == owner && walked.ContainsKey(Here))
        {
            if (way == default || !Walk(way)) Scroll(owner, key);
        }
        else if (!Scroll(owner, key) && way != default) Choose(owner, way);
    }

    /// <summary>Marks the answer that lies that way. Where there are none, such as in a tour that asks for a tap on the page, the arrows lead to what can be tapped.</summary>
    private void Choose(Node owner, Vector2 way)
    {
        bool inMenu = owner.Get<OpenMenu>() != null;
        var order = InOrder(Button.Pressable().FindAll(button => button.Node.IsBelow(owner) && (inMenu || SlabLayout.IsSlab(button) && MayBePressedByKey(button))));
        int at = order.FindIndex(IsChosen);
        if (order.Count == 0) Tab(way);
        else if (at < 0) Mark(First(order, way));
        else
        {
            // Where nothing lies that way, in the order in which they are read. Left and Right end with their row, but where Up and Down scroll.
            var next = After(order, at, way);
            bool ends = way.Y == 0 && (Row(next) == Row(order[at]) || ListIn(owner) == null);
            Mark(Nearest(order, order[at].Node.WorldBounds(), way) ?? (ends ? order[at] : next));
        }
    }

    /// <param name="stood">Where he was before the mark went.</param>
    private void Tab(Vector2 way, Vector2? stood = null)
    {
        var order = InOrder(Button.Pressable());
        int at = order.FindIndex(IsChosen);
        if (at < 0 && stood is { } place) at = order.FindIndex(button => button.Node.WorldBounds().Contains(place));
        Mark(at < 0 ? First(order, way) : After(order, at, way), isWalking: true);
    }

    private bool IsChosen(Button button) => button == chosen?.Answer;

    /// <summary>As they are read.</summary>
    private static List<Button> InOrder(List<Button> buttons) => [.. buttons.OrderByDescending(Row).ThenBy(button => button.Node.WorldBounds().Centre.X)];

    private static float Row(Button button) => MathF.Round(button.Node.WorldBounds().Centre.Y);

    private static Button After(List<Button> order, int at, Vector2 way) => order[(at + (IsOnward(way) ? 1 : order.Count - 1)) % order.Count];

    private static bool IsOnward(Vector2 way) => way.X > way.Y;

    /// <summary>Left begins with a row's left one, Right with its right one.</summary>
    private static Button? First(List<Button> order, Vector2 way)
    {
        if (order.Count == 0) return null;
        var end = order[IsOnward(way) ? 0 : ^1];
        return way.X < 0 ? order.Find(IsBeside) : way.X > 0 ? order.FindLast(IsBeside) : end;

        bool IsBeside(Button button) => Row(button) == Row(end);
    }

    /// <summary>From where he stands to the nearest that way; its list shows all that it has before the mark leaves it. False when nothing lies there.</summary>
    private bool Walk(Vector2 way)
    {
        // Where the buttons were built anew, perhaps after a while, he stands on what lies there now.
        var stood = chosen?.Answer.Node.WorldBounds().Centre ?? walked[Here];
        var marked = (chosen?.Answer ?? Button.Pressable().Find(button => button.Node.WorldBounds().Contains(stood)))?.Node;
        var next = Next();
        if (marked?.Above<ScrollView>() is { Movable: true } list && list.Across == (way.Y == 0) && next?.Node.IsBelow(list.Node) != true)
        {
            float before = list.Offset;
            list.Stop();
            list.Offset += list.Across ? way.X * marked.Width : -way.Y * marked.Height;
            if (list.Offset != before && Next() is var shown) next = shown?.Node.IsBelow(list.Node) == true ? shown : Button.Pressable().Find(button => button.Node == marked);
        }
        Mark(next, isWalking: true);
        return next != null;

        Button? Next() => Nearest(Button.Pressable(), marked?.WorldBounds() ?? new(stood.X, stood.Y, 0, 0), way);
    }

    /// <summary>The nearest that way, if there is one.</summary>
    private static Button? Nearest(List<Button> buttons, Rect from, Vector2 way)
    {
        Vector2 along = Vector2.Abs(way), aside = new(along.Y, along.X);
        return buttons.FindAll(button => IsThatWay(button.Node.WorldBounds())).MinBy(button => Far(button.Node.WorldBounds()));

        Vector2 Gap(Rect to) => Vector2.Abs(to.Centre - from.Centre) - (to.Size + from.Size) / 2;

        // In one row or column they may overlap, as a button does that lies on its card.
        bool IsThatWay(Rect to) => Vector2.Dot(to.Centre - from.Centre, way) > 0
            && (Vector2.Dot(Gap(to), along) > -2 || MathF.Abs(Vector2.Dot(to.Centre - from.Centre, aside)) < 2);

        // From edge to edge, however wide they are. What lies in the same row or column comes before what lies aslant, and of a
        // row below a wide tile its middle.
        float Far(Rect to) => MathF.Max(0, Vector2.Dot(Gap(to), along)) + 4 * MathF.Max(0, Vector2.Dot(Gap(to), aside)) + .1f * MathF.Abs(Vector2.Dot(to.Centre - from.Centre, aside));
    }

    /// <summary>False when no list goes that way.</summary>
    private static bool Scroll(Node owner, Key key)
    {
        if (key is Key.Left or Key.Right || ListIn(owner) is not { } list) return false;
        float page = Window(list).Height * PAGE_SCROLLS;
        list.Stop();
        list.Offset = key switch
        {
            Key.Home => 0,
            Key.End => list.Range,
            Key.Down => list.Offset + ARROW_SCROLLS,
            Key.Up => list.Offset - ARROW_SCROLLS,
            Key.PageDown => list.Offset + page,
            _ => list.Offset - page,
        };
        return true;
    }

    /// <summary>The largest list that the arrows scroll.</summary>
    private static ScrollView? ListIn(Node owner)
    {
        return owner.FindAll<ScrollView>().Where(view => view is { IsRunning: true, Movable: true, Across: false, Range: > 1 } && IsSeen(Window(view))).MaxBy(view => Area(Window(view)));

        static bool IsSeen(Node node) => Pointer.HitTest(node.WorldBounds().Centre) is not { } hit || hit.IsBelow(node) || node.IsBelow(hit);
    }

    private static Node Window(ScrollView view) => view.Viewport ?? view.Node;
}
