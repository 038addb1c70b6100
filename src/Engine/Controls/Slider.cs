using System.Numerics;

namespace Kestova.Engine;

/// <summary>A value between two ends, set by pressing or dragging along the node.</summary>
public sealed class Slider : Component, IPressed, IReleased, IMayDrag, IDragged
{
    private float value, valueBefore;

    public float Least, Most = 1;
    public bool WholeNumbers;
    public bool Interactable = true;

    /// <summary>Stretched from the left up to the value, if there.</summary>
    public Node? Filled;
    /// <summary>Stands at the value, if there.</summary>
    public Node? Handle;

    public event Action<float>? Changed;

    public float Value { get => value; set { float old = this.value; SetQuietly(value); if (old != this.value) Changed?.Invoke(this.value); } }

    /// <summary>Sets the value without the event.</summary>
    public void SetQuietly(float to)
    {
        to = Math.Clamp(to, Math.Min(Least, Most), Math.Max(Least, Most));
        value = WholeNumbers ? MathF.Round(to) : to;
        Show();
    }

    public float Share => Most == Least ? 0 : (value - Least) / (Most - Least);

    protected override void SwitchedOn() => Show();

    private void Show()
    {
        if (Filled != null) { Filled.AnchorMin = new(0, Filled.AnchorMin.Y); Filled.AnchorMax = new(Share, Filled.AnchorMax.Y); }
        if (Handle != null) { Handle.AnchorMin = new(Share, Handle.AnchorMin.Y); Handle.AnchorMax = new(Share, Handle.AnchorMax.Y); }
        Stage.PictureChanged();
    }

    private void Follow(PointerEvent e)
    {
        if (!Interactable || !FadeGroup.InteractableAt(Node) || e.PointIn(Node) is not { } p || Node.Width <= 0) return;
        Value = Least + (Most - Least) * Math.Clamp((p.X - Node.Rect.x) / Node.Width, 0, 1);
    }

    public void PointerDown(PointerEvent e) { valueBefore = value; Follow(e); }

    public void PointerUp(PointerEvent e) { if (e.WasTaken) Value = valueBefore; else Follow(e); }

    /// <summary>A mouse that hardly moves means the slider; a finger may be about to scroll the list around it.</summary>
    public void DragMayFollow(PointerEvent e) { if (e.Id == 0) e.DragThreshold /= 3; }

    public Claim ClaimDrag(Vector2 way) => MathF.Abs(way.X) >= MathF.Abs(way.Y) ? Claim.Takes : Claim.Would;
    public void DragBegan(PointerEvent e) { }
    public void Dragged(PointerEvent e) => Follow(e);
    public void DragEnded(PointerEvent e) { }
}
