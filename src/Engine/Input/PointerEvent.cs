using System.Numerics;

namespace Kestova.Engine;

/// <summary>What a pointer did. Places are px from the lower left corner of the game area.</summary>
public sealed class PointerEvent
{
    /// <summary>0 for the mouse, a number of its own for each finger.</summary>
    public int Id;
    public Vector2 Place;
    public Vector2 PressPlace;

    /// <summary>Movement since the last event.</summary>
    public Vector2 Delta;

    /// <summary>One notch is an amount of 1, up positive.</summary>
    public Vector2 Wheel;

    /// <summary>On a click: a drag began since the press.</summary>
    public bool WasDragged;

    /// <summary>The press was given up because somebody above takes it as a drag; what it did is best undone.</summary>
    public bool WasTaken;

    /// <summary>A handler of "a drag may follow" had to stop a glide for it: what happens to lie there then isn't pressed.</summary>
    public bool StopsGlide;

    /// <summary>The most fingers that were down at the same time during the press.</summary>
    public int Fingers = 1;

    /// <summary>px of movement before a drag begins; a handler of "a drag may follow" may set it to 0.</summary>
    public float DragThreshold;

    /// <summary>The node that was hit.</summary>
    public Node? Hit;

    public Vector2? PointIn(Node node) => node.LocalPoint(Place);

    /// <summary>The movement in the units of a node.</summary>
    public Vector2 DeltaIn(Node node) { var scale = node.WorldScale; return new(Delta.X / scale.X, Delta.Y / scale.Y); }
}

/// <summary>What somebody answers who may get a drag or a turn of the wheel.</summary>
public enum Claim
{
    Leaves,
    /// <summary>Only where nobody above takes it.</summary>
    Would,
    Takes,
}

public interface IPressed { void PointerDown(PointerEvent e); }
public interface IReleased { void PointerUp(PointerEvent e); }
public interface IClicked { void PointerClick(PointerEvent e); }
public interface IMayDrag { void DragMayFollow(PointerEvent e); }
public interface IDragged
{
    /// <summary>Asked once, from the node that was hit upwards, when the way of the drag is known.</summary>
    Claim ClaimDrag(Vector2 way) => Claim.Takes;

    /// <summary>Whether a second finger joins the first; both then drag at once. Elsewhere it changes nothing.</summary>
    bool TakesTwo => false;

    void DragBegan(PointerEvent e);
    void Dragged(PointerEvent e);
    void DragEnded(PointerEvent e);
}
public interface IWheelTurned
{
    Claim ClaimWheel(Vector2 amount) => Claim.Takes;
    void WheelTurned(PointerEvent e);
}
public interface IHovered { void PointerOver(bool over); }

/// <summary>Asked for every hit on anything below its node; refused, the tap goes on to what lies beneath.</summary>
public interface ITapFilter { bool Accepts(Vector2 world); }
