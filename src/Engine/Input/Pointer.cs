using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// The mouse is a finger. Hosts tell what happened; the stage hears it at its place in the frame. One
/// press goes: down, drag may follow, drag begin, drag steps, up, click, drag end.
/// </summary>
public static class Pointer
{
    /// <summary>u of movement before a press becomes a drag.</summary>
    public const float DRAG_THRESHOLD = 6;

    /// <summary>Seconds of real time in which a second press at the same place belongs to the first.</summary>
    public const double DOUBLE_CLICK = .4;

    private enum What { Down, Move, Up, Wheel, Lost }

    private sealed class Press
    {
        public required PointerEvent Event;
        public Node? Pressed, Clickable, Draggable;
        public bool Dragging, Dragged;
    }

    private static readonly Queue<(What What, int Id, Vector2 Place, Vector2 Wheel)> queue = new();
    private static readonly Dictionary<int, Press> presses = [];
    private static Node? hovered;
    private static double lastDown = double.NegativeInfinity;
    private static Vector2 lastDownPlace;
    private static bool isUntouched;

    /// <summary>Where the mouse was last seen.</summary>
    public static Vector2 Place { get; private set; }

    /// <summary>A button or finger is held.</summary>
    public static bool IsHeld => presses.Count > 0;

    /// <summary>The one selected object; a text field, as a rule.</summary>
    public static Node? Selected { get; private set; }

    /// <summary>Raised before a press is handled, with the node that it hits.</summary>
    public static event Action<Node?>? Pressing;

    // ---- told by hosts, from the main thread --------------------------------------------------

    public static void TellDown(int id, Vector2 place) => queue.Enqueue((What.Down, id, place, default));
    public static void TellMove(int id, Vector2 place) => queue.Enqueue((What.Move, id, place, default));
    public static void TellUp(int id, Vector2 place) => queue.Enqueue((What.Up, id, place, default));
    public static void TellWheel(Vector2 place, Vector2 amount) => queue.Enqueue((What.Wheel, 0, place, amount));

    /// <summary>The window lost its focus: drags end and presses go up, without a click.</summary>
    public static void TellLost() => queue.Enqueue((What.Lost, 0, default, default));

    public static void Select(Node? node)
    {
        if (Selected == node) return;
        var old = Selected;
        Selected = node;
        if (old is { Exists: true }) old.Get<ISelectable>()?.SelectionChanged(false);
        node?.Get<ISelectable>()?.SelectionChanged(true);
    }

    internal static void Dispatch()
    {
        for (int left = queue.Count; left > 0; left--)
        {
            var (what, id, place, wheel) = queue.Dequeue();
            try
            {
                switch (what)
                {
                    case What.Down: Down(id, place); break;
                    case What.Move: Move(id, place); break;
                    case What.Up: Up(id, place); break;
                    case What.Wheel: Turn(place, wheel); break;
                    case What.Lost: Lose(); break;
                }
            }
            catch (Exception error) { Log.Exception(error, "pointer"); }
        }
    }

    private static void Down(int id, Vector2 place)
    {
        if (presses.ContainsKey(id) || IsMeantForWhatWas(place)) return;
        var hit = HitTest(place);
        Place = place;
        Call(() => Pressing?.Invoke(hit));
        if (Selected != null && (hit == null || !hit.IsBelow(Selected))) Select(null);
        var e = new PointerEvent { Id = id, Place = place, PressPlace = place, Hit = hit, DragThreshold = DRAG_THRESHOLD * Stage.AreaSize.Y / 600 };
        var press = new Press { Event = e };
        presses[id] = press;
        if (hit == null) return;
        press.Pressed = Above<IPressed>(hit) ?? Above<IReleased>(hit) ?? Above<IClicked>(hit);
        press.Clickable = Above<IClicked>(hit);
        press.Draggable = Above<IDragged>(hit);
        Tell<IPressed>(press.Pressed, e, static (c, e) => c.PointerDown(e));
        if (press.Draggable != null) Tell<IMayDrag>(press.Draggable, e, static (c, e) => c.DragMayFollow(e));
    }

    /// <summary>Something else lies under the pointer now, because a popup opened or closed.</summary>
    public static void EndDoubleClick() => isUntouched = true;

    // Who double-clicks "Next" wants one page, not two: the rest of the clicks must not reach the new one, however long it took to
    // build. They count from the click that led there, or somebody who goes on tapping would never get further.
    private static bool IsMeantForWhatWas(Vector2 place)
    {
        if (isUntouched && StageClock.RealTime - StageClock.RealDelta - lastDown < DOUBLE_CLICK
            && (place - lastDownPlace).Length() < DRAG_THRESHOLD * Stage.AreaSize.Y / 600) return true;
        (isUntouched, lastDown, lastDownPlace) = (false, StageClock.RealTime, place);
        return false;
    }

    private static void Move(int id, Vector2 place)
    {
        if (id == 0) { Place = place; if (!IsHeld) Hover(HitTest(place)); }
        if (!presses.TryGetValue(id, out var press)) return;
        var e = press.Event;
        e.Delta = place - e.Place;
        if (e.Delta == Vector2.Zero) return;
        e.Place = place;
        if (press.Draggable is not { Exists: true } target) return;
        if (!press.Dragging)
        {
            if ((place - e.PressPlace).Length() < e.DragThreshold) return;
            press.Dragging = press.Dragged = true;
            if (press.Draggable != press.Pressed && press.Pressed != null)
            {
                // A list takes the drag away from a tile in it: the tile goes up, and no click will come.
                Tell<IReleased>(press.Pressed, e, static (c, e) => c.PointerUp(e));
                press.Pressed = press.Clickable = null;
            }
            Tell<IDragged>(target, e, static (c, e) => c.DragBegan(e));
        }
        Tell<IDragged>(target, e, static (c, e) => c.Dragged(e));
    }

    private static void Up(int id, Vector2 place)
    {
        Move(id, place);
        if (!presses.Remove(id, out var press)) return;
        var e = press.Event;
        e.Delta = default;
        e.WasDragged = press.Dragged;
        if (press.Pressed != null) Tell<IReleased>(press.Pressed, e, static (c, e) => c.PointerUp(e));
        if (press.Clickable is { Exists: true } clickable && HitTest(place) is { } over && Above<IClicked>(over) == clickable)
            Tell<IClicked>(clickable, e, static (c, e) => c.PointerClick(e));
        if (press.Dragging) Tell<IDragged>(press.Draggable, e, static (c, e) => c.DragEnded(e));
    }

    private static void Turn(Vector2 place, Vector2 amount)
    {
        if (HitTest(place) is not { } hit || Above<IWheelTurned>(hit) is not { } target) return;
        Tell<IWheelTurned>(target, new PointerEvent { Place = place, PressPlace = place, Wheel = amount, Hit = hit }, static (c, e) => c.WheelTurned(e));
    }

    private static void Lose()
    {
        foreach (var press in presses.Values.ToArray())
        {
            if (press.Pressed != null) Tell<IReleased>(press.Pressed, press.Event, static (c, e) => c.PointerUp(e));
            if (press.Dragging) Tell<IDragged>(press.Draggable, press.Event, static (c, e) => c.DragEnded(e));
        }
        presses.Clear();
        Hover(null);
    }

    private static void Hover(Node? hit)
    {
        var now = hit == null ? null : Above<IHovered>(hit);
        if (now == hovered) return;
        var old = hovered;
        hovered = now;
        if (old is { Exists: true }) Call(() => old.Get<IHovered>()?.PointerOver(false));
        if (now != null) Call(() => now.Get<IHovered>()?.PointerOver(true));
    }

    /// <summary>The page changes: nothing that was pressed is left.</summary>
    internal static void Forget() { presses.Clear(); hovered = null; Selected = null; isUntouched = true; }

    internal static void Reset() { Forget(); queue.Clear(); Pressing = null; lastDown = double.NegativeInfinity; }

    // ---- who is hit ---------------------------------------------------------------------------

    /// <summary>The topmost node that takes a tap there: highest canvas number, then the one drawn last.</summary>
    public static Node? HitTest(Vector2 world)
    {
        Node? best = null;
        int bestOrder = int.MinValue;
        for (int i = Stage.Roots.Count - 1; i >= 0; i--)
        {
            var root = Stage.Roots[i];
            int order = Stage.OrderOf(root);
            if (order <= bestOrder || !root.On) continue;
            if (Hit(root, world, Matrix3x2.Identity) is { } hit) (best, bestOrder) = (hit, order);
        }
        return best;
    }

    private static Node? Hit(Node node, Vector2 world, Matrix3x2 above)
    {
        if (!node.On) return null;
        var toWorld = node.ToParent * above;
        Vector2? local = null;
        bool inside = true;
        foreach (var component in node.components)
        {
            if (!component.Enabled) continue;
            switch (component)
            {
                case FadeGroup { TakesTaps: false }:
                case Canvas { TakesTaps: false }:
                case ITapFilter filter when !filter.Accepts(world): return null;
                case RectClip clip: inside = Local() is { } p && clip.Window.Contains(p); break;
            }
        }
        if (inside)
            for (int i = node.children.Count - 1; i >= 0; i--)
                if (Hit(node.children[i], world, toWorld) is { } hit) return hit;
        foreach (var component in node.components)
            if (component is Graphic { Enabled: true, TakesTaps: true } graphic && Local() is { } p
                && node.Rect.Grown(graphic.TapReach).Contains(p) && graphic.AcceptsTap(p)) return node;
        return null;

        Vector2? Local()
        {
            if (local == null && Matrix3x2.Invert(toWorld, out var back)) local = Vector2.Transform(world, back);
            return local;
        }
    }

    /// <summary>The nearest node at or above that has a running handler of a kind.</summary>
    public static Node? Above<T>(Node node) where T : class
    {
        for (Node? at = node; at != null; at = at.Parent)
            foreach (var component in at.components)
                if (component is T && component.Enabled) return at;
        return null;
    }

    private static void Tell<T>(Node? node, PointerEvent e, Action<T, PointerEvent> call) where T : class
    {
        if (node is not { Exists: true }) return;
        foreach (var component in node.components.ToArray())
            if (component is T handler && component.Enabled)
                try { call(handler, e); }
                catch (Exception error) { Log.Exception(error, $"{component.GetType().Name} on \"{node.name}\""); }
    }

    private static void Call(Action call)
    {
        try { call(); }
        catch (Exception error) { Log.Exception(error, "pointer"); }
    }
}

/// <summary>Something that can be the one selected object.</summary>
public interface ISelectable { void SelectionChanged(bool selected); }
