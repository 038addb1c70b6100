using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Tells where a press lands, the moment it does. Places are units of a field, y down.</summary>
internal sealed class TrainingGroundTap : Component, IPressed
{
    public required Node field;
    public required Action<Vector2> onTap;

    public void PointerDown(PointerEvent e)
    {
        if (e.PointIn(field) is { } point) onTap(new(point.X - field.Rect.x, field.Rect.Top - point.Y));
    }
}

/// <summary>Tells how far a drag has pulled since the press, in units of a field, y up.</summary>
internal sealed class TrainingAimDrag : Component, IMayDrag, IDragged
{
    public required Node field;
    public required Action<Vector2> onAim;
    public required Action onRelease;

    // An aim follows from the first pixel on.
    public void DragMayFollow(PointerEvent e) => e.DragThreshold = 0;

    public void DragBegan(PointerEvent e) { }

    public void Dragged(PointerEvent e)
    {
        if (field.LocalPoint(e.PressPlace) is { } from && e.PointIn(field) is { } to) onAim(to - from);
    }

    public void DragEnded(PointerEvent e) => onRelease();
}
