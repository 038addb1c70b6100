using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// A window onto longer content, along one axis. The content node hangs below the viewport (this node
/// unless another is named) and is held within it, without overshoot.
/// </summary>
public sealed class ScrollView : Component, IDragged, IMayDrag, IWheelTurned
{
    private Glide glide;
    private float shownOffset = float.NaN;
    private float? sought;
    private bool dragging;

    public Node Content = null!;
    public Node? Viewport;

    /// <summary>Scrolls from left to right instead of from top to bottom.</summary>
    public bool Across;

    /// <summary>u that one notch of the wheel moves.</summary>
    public float Sensitivity = 40;

    /// <summary>The share of its speed that a glide keeps each second; 0 stops at once.</summary>
    public float Inertia = .135f;

    /// <summary>Shown only while there is something to scroll.</summary>
    public ScrollBar? Bar;

    /// <summary>False holds the content still for the player, not for code.</summary>
    public bool Movable = true;

    /// <summary>The content's place changed.</summary>
    public event Action? Changed;

    private Node Window => Viewport ?? Node;
    private int Axis => Across ? 0 : 1;

    /// <summary>How far the content can move, in u.</summary>
    public float Range => MathF.Max(0, Layout.Along(Content.Size * Content.Scale, Axis) - Layout.Along(Window.Size, Axis));

    /// <summary>u that the content has moved from its top or left end; readable right after a rebuild.</summary>
    public float Offset
    {
        get
        {
            var top = Content.Rect;
            var inWindow = Vector2.Transform(new Vector2(top.x, top.Top), Content.ToParent);
            var w = Window.Rect;
            return Across ? w.x - inWindow.X : inWindow.Y - w.Top;
        }
        set { sought = null; Move(value); }
    }

    /// <summary>1 = the beginning, 0 = the end.</summary>
    public float Position
    {
        get { float range = Range; return range <= 0 ? 1 : 1 - Offset / range; }
        set { Stop(); Offset = (1 - Math.Clamp(value, 0, 1)) * Range; }
    }

    public void Stop()
    {
        glide = default;
        sought = null;
    }

    /// <summary>Goes to an offset, and on to it while the content still grows, until somebody touches the list.</summary>
    public void Seek(float offset)
    {
        Stop();
        sought = offset;
        Move(offset);
    }

    private void Move(float offset)
    {
        float by = Math.Clamp(offset, 0, Range) - Offset;
        if (MathF.Abs(by) < 1e-4f) return;
        Content.Position += Across ? new Vector2(-by, 0) : new Vector2(0, by);
    }

    /// <summary>How far to scroll on until a row shows down to its end, but never past its top.</summary>
    /// <param name="below">Stays free under it.</param>
    public float Missing(Node row, float below = 0)
    {
        var (box, window) = (row.Rect, Window.Rect);
        float end = window.y + below - row.PointIn(Window, box.Min).Y, room = window.Top - row.PointIn(Window, box.Max).Y;
        return MathF.Max(0, MathF.Min(end, room));
    }

    /// <summary>Scrolls as little as shows something whole, or else from its beginning on.</summary>
    /// <param name="around">Stays free on all sides.</param>
    public void Reveal(Node what, float around)
    {
        var box = what.Rect.Grown(Edges.All(around));
        Vector2 low = what.PointIn(Window, box.Min) - Window.Rect.Min, high = Window.Rect.Max - what.PointIn(Window, box.Max);
        var (before, after) = Across ? (low.X, high.X) : (high.Y, low.Y);
        if (before >= 0 && after >= 0) return;
        Stop();
        Offset += MathF.Min(before, -after);
    }

    public void DragMayFollow(PointerEvent e)
    {
        glide.StopFor(e, e.Hit!.IsBelow(Content));
        Stop();
    }

    public Claim ClaimDrag(Vector2 way) => !Movable ? Claim.Leaves : Range > ScrollBar.LEAST_RANGE && Across == MathF.Abs(way.X) > MathF.Abs(way.Y) ? Claim.Takes : Claim.Would;

    /// <summary>A strip moves by a wheel that only turns up and down, too, unless it lies in a list.</summary>
    public Claim ClaimWheel(Vector2 amount) => ClaimDrag(amount);

    public void DragBegan(PointerEvent e) => dragging = Movable;

    public void Dragged(PointerEvent e)
    {
        if (!dragging) return;
        var delta = e.DeltaIn(Window);
        float by = Across ? -delta.X : delta.Y;
        Offset += by;
        glide.Pull(new(by));
    }

    public void DragEnded(PointerEvent e) => dragging = false;

    public void WheelTurned(PointerEvent e)
    {
        if (!Movable) return;
        Stop();
        float notch = Across && e.Wheel.X != 0 ? -e.Wheel.X : e.Wheel.Y;
        Offset -= notch * Sensitivity;
    }

    protected override void LateStep()
    {
        if (glide.Step((float)StageClock.RealDelta, dragging, Inertia).X is var by && by != 0)
        {
            float before = Offset;
            Offset += by;
            if (Offset == before) glide.Stop(); else glide.Went();
        }
        float range = Range, now = Math.Clamp(sought ?? Offset, 0, range);
        if (now != Offset) Move(now);
        if (sought <= range) sought = null;
        if (Bar is { Exists: true }) { Bar.Node.On = Range > ScrollBar.LEAST_RANGE; if (Bar.Node.On) Bar.Show(); }
        if (now == shownOffset) return;
        shownOffset = now;
        Changed?.Invoke();
    }
}

/// <summary>Shows where a scroll view stands; its handle hides when all fits, and a scroll view that knows its bar hides it whole.</summary>
public sealed class ScrollBar : Component, IDragged, IMayDrag
{
    internal const float LEAST_RANGE = .5f;

    public ScrollView View = null!;
    public Node Handle = null!;

    protected override void LateStep() => Show();

    internal void Show()
    {
        float range = View.Range, window = Layout.Along((View.Viewport ?? View.Node).Size, View.Across ? 0 : 1);
        Handle.On = range > LEAST_RANGE;
        if (!Handle.On) return;
        float length = Layout.Along(Node.Size, View.Across ? 0 : 1);
        float part = MathF.Max(MathF.Min(24, length), length * window / (window + range)), at = (length - part) * (1 - View.Position);
        if (View.Across) Handle.PlaceFromCorner(at, 0, part, Node.Height); else Handle.PlaceFromCorner(0, at, Node.Width, part);
    }

    /// <summary>A press beside the handle brings it there, and it can be dragged on.</summary>
    public void DragMayFollow(PointerEvent e)
    {
        e.DragThreshold = 0;
        if (!Handle.On || e.PointIn(Handle) is not { } at || Handle.Rect.Contains(at)) return;
        View.Stop();
        Move(at - Handle.Rect.Centre);
    }

    public void DragBegan(PointerEvent e) { }

    public void Dragged(PointerEvent e) => Move(e.DeltaIn(Node));

    private void Move(Vector2 by)
    {
        float free = Layout.Along(Node.Size - Handle.Size, View.Across ? 0 : 1);
        if (free > 0) View.Offset += (View.Across ? by.X : -by.Y) / free * View.Range;
    }

    public void DragEnded(PointerEvent e) { }
}
