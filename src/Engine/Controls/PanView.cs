using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// A window onto a picture that moves in both directions. It turns mouse, fingers and wheel into one kind of
/// move; how far the picture follows is its owner's to say. Places are u from this node's upper left corner, y down.
/// </summary>
public sealed class PanView : Component, IDragged, IMayDrag, IWheelTurned, IClicked
{
    /// <summary>What one notch of the wheel makes of the size.</summary>
    public const float NOTCH = .12f;

    /// <summary>False leaves a drag to the list that holds the picture.</summary>
    public Func<bool> Pans = () => true;

    /// <summary>False leaves the wheel to the list that holds the picture.</summary>
    public Func<bool> Zooms = () => true;

    /// <summary>What lay under the first place belongs under the second, so many times as large.</summary>
    public event Action<Vector2, Vector2, float>? Moved;

    /// <summary>A press that moved nothing.</summary>
    public event Action<Vector2>? Tapped;

    /// <summary>The picture hangs on a finger, and follows at once.</summary>
    public bool IsHeld { get; private set; }

    public void DragMayFollow(PointerEvent e) { }

    public void DragBegan(PointerEvent e) => IsHeld = Pans();

    public void Dragged(PointerEvent e)
    {
        if (!IsHeld) return;
        var after = Place(e);
        var by = e.DeltaIn(Node);
        Moved?.Invoke(after - new Vector2(by.X, -by.Y), after, 1);
    }

    public void DragEnded(PointerEvent e) => IsHeld = false;

    public void WheelTurned(PointerEvent e)
    {
        if (Zooms()) Moved?.Invoke(Place(e), Place(e), MathF.Exp(NOTCH * e.Wheel.Y));
    }

    public void PointerClick(PointerEvent e) { if (!e.WasDragged) Tapped?.Invoke(Place(e)); }

    private Vector2 Place(PointerEvent e)
    {
        var box = Node.Rect;
        return e.PointIn(Node) is { } point ? new(point.X - box.x, box.Top - point.Y) : default;
    }
}
