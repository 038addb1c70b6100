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

    /// <summary>The share of its speed that a glide keeps each second.</summary>
    private const float INERTIA = .04f;

    /// <summary>u between a finger and the middle of all; closer ones would make the picture jump.</summary>
    private const float LEAST_SPREAD = 8;

    private readonly List<(int Id, Vector2 Before, Vector2 Now)> fingers = [];
    private Glide glide;

    /// <summary>False leaves a drag to the list that holds the picture.</summary>
    public Func<bool> Pans = () => true;

    /// <summary>False leaves the wheel to the list that holds the picture.</summary>
    public Func<bool> Zooms = () => true;

    /// <summary>What lay under the first place belongs under the second, so many times as large. Raised once a frame.</summary>
    public event Action<Vector2, Vector2, float>? Moved;

    /// <summary>A press of one finger that moved nothing.</summary>
    public event Action<Vector2>? Tapped;

    /// <summary>The picture hangs on a finger, and follows at once.</summary>
    public bool IsHeld => fingers.Count > 0;

    public bool TakesTwo => Pans() || Zooms();

    public Claim ClaimDrag(Vector2 way) => Pans() ? Claim.Takes : Claim.Leaves;

    public Claim ClaimWheel(Vector2 amount) => Zooms() && amount.Y != 0 ? Claim.Takes : Claim.Leaves;

    // What stands over the picture doesn't glide with it.
    public void DragMayFollow(PointerEvent e) => glide.StopFor(e, e.Hit == Node);

    public void DragBegan(PointerEvent e)
    {
        Follow();
        var by = e.DeltaIn(Node);
        var now = Place(e);
        fingers.Add((e.Id, now - new Vector2(by.X, -by.Y), now));
    }

    public void Dragged(PointerEvent e)
    {
        int at = fingers.FindIndex(finger => finger.Id == e.Id);
        if (at >= 0) fingers[at] = fingers[at] with { Now = Place(e) };
    }

    public void DragEnded(PointerEvent e)
    {
        Follow();
        fingers.RemoveAll(finger => finger.Id == e.Id);
    }

    public void WheelTurned(PointerEvent e)
    {
        glide.Stop();
        Moved?.Invoke(Place(e), Place(e), MathF.Exp(NOTCH * e.Wheel.Y));
    }

    public void PointerClick(PointerEvent e)
    {
        if (!e.WasDragged && e.Fingers == 1 && (e.Place - e.PressPlace).Length() < e.DragThreshold) Tapped?.Invoke(Place(e));
    }

    protected override void Step()
    {
        Follow();
        var by = glide.Step((float)StageClock.RealDelta, IsHeld, INERTIA);
        if (by == default) return;
        if (!Pans()) { glide.Stop(); return; }
        glide.Went();
        var middle = Node.Size / 2;
        Moved?.Invoke(middle, middle + by, 1);
    }

    protected override void SwitchedOff() { fingers.Clear(); glide.Stop(); }

    /// <summary>Hands on what the fingers did since the last time, as one move.</summary>
    private void Follow()
    {
        if (fingers.TrueForAll(finger => finger.Before == finger.Now)) return;
        Vector2 before = default, now = default;
        foreach (var finger in fingers) (before, now) = (before + finger.Before / fingers.Count, now + finger.Now / fingers.Count);
        float spreadBefore = 0, spread = 0;
        for (int i = 0; i < fingers.Count; i++)
        {
            spreadBefore += (fingers[i].Before - before).Length() / fingers.Count;
            spread += (fingers[i].Now - now).Length() / fingers.Count;
            fingers[i] = fingers[i] with { Before = fingers[i].Now };
        }
        if (fingers.Count == 1) glide.Pull(now - before); else glide.Stop();
        bool grows = fingers.Count > 1 && Zooms();
        if (!grows && !Pans()) return;
        Moved?.Invoke(before, now, grows ? MathF.Max(spread, LEAST_SPREAD) / MathF.Max(spreadBefore, LEAST_SPREAD) : 1);
    }

    private Vector2 Place(PointerEvent e)
    {
        var box = Node.Rect;
        return e.PointIn(Node) is { } point ? new(point.X - box.x, box.Top - point.Y) : default;
    }
}
