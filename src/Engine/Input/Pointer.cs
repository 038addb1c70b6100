using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// The mouse is a finger. Hosts tell what happened; the stage hears it at its place in the frame. One
/// press goes: down, drag may follow, drag begin, drag steps, up, click, drag end.
/// </summary>
public static partial class Pointer
{
    /// <summary>u of movement before a press becomes a drag.</summary>
    public const float DRAG_THRESHOLD = 6;

    /// <summary>Seconds of real time within which turns of the wheel belong together.</summary>
    private const double TURNS_APART = .25;

    private enum What { Down, Move, Up, Wheel, Left, Cancelled, Lost }

    private sealed class Press
    {
        public required PointerEvent Event;
        public Node? Pressed, Clickable, Dragged;
        public bool IsAsked;

        /// <summary>Where the pressed node stood when somebody above it took the drag: until that moves it, the press may still be a click.</summary>
        public Vector2? Stood;
    }

    private static readonly List<(What What, int Id, Vector2 Place, Vector2 Wheel)> queue = [];
    private static readonly Dictionary<int, Press> presses = [];
    private static Node? hovered, turned;
    private static double lastTurn;

    /// <summary>Rounds of input that may still be meant for what was seen before this page.</summary>
    private static int unseenRounds;

    /// <summary>Where the mouse was last seen.</summary>
    public static Vector2 Place { get; private set; }

    /// <summary>A button or finger is held.</summary>
    public static bool IsHeld => presses.Count > 0;

    /// <summary>The one selected object; a text field, as a rule.</summary>
    public static Node? Selected { get; private set; }

    /// <summary>Raised before a press is handled, with the node that it hits.</summary>
    public static event Action<Node?>? Pressing;

    // ---- told by hosts, from the main thread --------------------------------------------------

    public static void TellDown(int id, Vector2 place) => queue.Add((What.Down, id, place, default));

    /// <summary>All moves of one pointer within a frame are one, however often a fast mouse reports.</summary>
    public static void TellMove(int id, Vector2 place)
    {
        int last = queue.Count - 1;
        while (last >= 0 && queue[last].What != What.Lost && (queue[last].Id != id || queue[last].What == What.Wheel)) last--;
        if (last >= 0 && queue[last].What == What.Move) queue[last] = (What.Move, id, place, default);
        else queue.Add((What.Move, id, place, default));
    }

    public static void TellUp(int id, Vector2 place)
    {
        TellMove(id, place);
        queue.Add((What.Up, id, place, default));
    }

    public static void TellWheel(Vector2 place, Vector2 amount) => queue.Add((What.Wheel, 0, place, amount));

    /// <summary>The system takes a touch back, as that of a palm: no click comes.</summary>
    public static void TellCancelled(int id) => queue.Add((What.Cancelled, id, default, default));

    /// <summary>The mouse left the window, perhaps faster than it reports.</summary>
    public static void TellLeft() => queue.Add((What.Left, 0, default, default));

    /// <summary>The window lost its focus: drags end and presses go up, without a click.</summary>
    public static void TellLost() => queue.Add((What.Lost, 0, default, default));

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
        bool seen = unseenRounds == 0;
        if (!seen) unseenRounds--;
        int told = queue.Count;
        for (int i = 0; i < told; i++)
        {
            var (what, id, place, wheel) = queue[i];
            // Pressed while the page was still being built: nobody can have meant what he hadn't seen.
            if (!seen && what is What.Down or What.Wheel) continue;
            try
            {
                switch (what)
                {
                    case What.Down: Down(id, place); break;
                    case What.Move: Move(id, place); break;
                    case What.Up: Up(id, place); break;
                    case What.Wheel: Turn(place, wheel); break;
                    case What.Left: if (!IsHeld) Hover(null); break;
                    case What.Cancelled: if (presses.Remove(id, out var press)) LetGo(press); break;
                    case What.Lost: Lose(); break;
                }
            }
            catch (Exception error) { Log.Exception(error, "pointer"); }
        }
        queue.RemoveRange(0, told);
    }

    private static void Down(int id, Vector2 place)
    {
        if (presses.ContainsKey(id)) return;
        var hit = HitTest(place);
        if (hit != null && IsHeldByAnother(hit) || !Counts(id, place, hit)) return;
        Place = place;
        Call(() => Pressing?.Invoke(hit));
        if (Selected != null && (hit == null || !hit.IsBelow(Selected))) Select(null);
        var e = new PointerEvent { Id = id, Place = place, PressPlace = place, Hit = hit, DragThreshold = DRAG_THRESHOLD * Stage.AreaSize.Y / 600 };
        var press = new Press { Event = e };
        presses[id] = press;
        foreach (var other in presses.Values) other.Event.Fingers = Math.Max(other.Event.Fingers, presses.Count);
        if (hit == null) return;
        for (var at = hit; at != null; at = at.Parent) Tell<IMayDrag>(at, e, static (c, e) => c.DragMayFollow(e));
        // The second tap of a hand that tries to stop a list was meant for that, too.
        if (e.StopsGlide) EndDoubleClick();
        else if (!isRefused)
        {
            press.Pressed = Above<IPressed>(hit) ?? Above<IReleased>(hit) ?? Above<IClicked>(hit);
            press.Clickable = Above<IClicked>(hit);
            Tell<IPressed>(press.Pressed, e, static (c, e) => c.PointerDown(e));
        }
        if (presses.Count > 1) JoinFingers(press, hit);
    }

    private static void Move(int id, Vector2 place)
    {
        if (id == 0) { Place = place; if (!IsHeld) Hover(HitTest(place)); }
        if (!presses.TryGetValue(id, out var press)) return;
        var e = press.Event;
        e.Delta = place - e.Place;
        if (e.Delta == Vector2.Zero) return;
        e.Place = place;
        if (!press.IsAsked && (place - e.PressPlace).Length() >= e.DragThreshold)
        {
            press.IsAsked = true;
            var way = place - e.PressPlace;
            if (WhoClaims<IDragged>(e.Hit, way, static (c, way) => c.ClaimDrag(way)) is { } taker && !IsDragged(taker))
            {
                if (press.Pressed is { Exists: true } pressed && pressed != taker && pressed.IsBelow(taker)) press.Stood = pressed.WorldPoint(default);
                BeginDrag(press, taker);
            }
        }
        if (press.Dragged == null) return;
        Tell<IDragged>(press.Dragged, e, static (c, e) => c.Dragged(e));
        TakeIfMoved(press);
    }

    private static void BeginDrag(Press press, Node taker)
    {
        (press.Dragged, press.IsAsked) = (taker, true);
        if (taker != press.Pressed && press.Stood == null) TakeAway(press);
        Tell<IDragged>(taker, press.Event, static (c, e) => c.DragBegan(e));
    }

    /// <summary>A list that scrolls takes the drag away from a tile in it. One that has nowhere to go leaves it its click: a quick hand presses while the mouse still moves.</summary>
    private static void TakeIfMoved(Press press)
    {
        const float STILL = 1;
        if (press.Stood is { } stood && (press.Pressed is not { Exists: true } pressed || (pressed.WorldPoint(default) - stood).Length() > STILL)) TakeAway(press);
    }

    /// <summary>The tile goes up, and no click will come.</summary>
    private static void TakeAway(Press press)
    {
        press.Event.WasTaken = true;
        Tell<IReleased>(press.Pressed, press.Event, static (c, e) => c.PointerUp(e));
        press.Event.WasTaken = false;
        press.Pressed = press.Clickable = null;
        press.Stood = null;
        WasNoTap();
    }

    private static void Up(int id, Vector2 place)
    {
        if (!presses.Remove(id, out var press)) return;
        var e = press.Event;
        e.Delta = default;
        TakeIfMoved(press);
        e.WasDragged = press.Dragged != null && press.Stood == null;
        if (press.Pressed != null) Tell<IReleased>(press.Pressed, e, static (c, e) => c.PointerUp(e));
        if (press.Clickable is { Exists: true } clickable && HitTest(place) is { } over && Above<IClicked>(over) == clickable)
            Tell<IClicked>(clickable, e, static (c, e) => c.PointerClick(e));
        if (press.Dragged != null) Tell<IDragged>(press.Dragged, e, static (c, e) => c.DragEnded(e));
        // A button that was pressed looks as ever until the mouse moves again.
        if (!IsHeld) Hover(null);
    }

    private static void Turn(Vector2 place, Vector2 amount)
    {
        if (HitTest(place) is not { } hit) return;
        // A list that scrolls keeps the wheel when something else that takes it comes to lie under the pointer.
        if (StageClock.RealTime - lastTurn > TURNS_APART || turned is not { Exists: true } || !hit.IsBelow(turned))
            turned = WhoClaims<IWheelTurned>(hit, amount, static (c, amount) => c.ClaimWheel(amount));
        lastTurn = StageClock.RealTime;
        // What was under the mouse moves on with its list.
        if (turned != null && !IsHeld) Hover(null);
        Tell<IWheelTurned>(turned, new PointerEvent { Place = place, PressPlace = place, Wheel = amount, Hit = hit }, static (c, e) => c.WheelTurned(e));
    }

    private static void Lose()
    {
        foreach (var press in presses.Values.ToArray()) LetGo(press);
        presses.Clear();
        Hover(null);
    }

    private static void LetGo(Press press)
    {
        if (press.Pressed != null) Tell<IReleased>(press.Pressed, press.Event, static (c, e) => c.PointerUp(e));
        if (press.Dragged != null) Tell<IDragged>(press.Dragged, press.Event, static (c, e) => c.DragEnded(e));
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
    internal static void Forget() { presses.Clear(); hovered = turned = null; (last.Button, last.On) = (null, null); waiting = default; Selected = null; EndDoubleClick(); unseenRounds = 2; }

    internal static void Reset() { Forget(); unseenRounds = 0; queue.Clear(); Pressing = null; last = (double.NegativeInfinity, nowhere, null, null); changedAt = double.NegativeInfinity; }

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

/// <summary>What the mouse says of the place under it.</summary>
public enum PointerLook { Arrow, Hand, Text }

/// <summary>Something that can be the one selected object.</summary>
public interface ISelectable { void SelectionChanged(bool selected); }
