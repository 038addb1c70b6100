using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The body of a page that places its pieces itself: a column between the banner and the lower buttons. It is laid
/// out anew when something marked it, or when the page's size changed, always before the frame is drawn.
/// </summary>
public abstract class PageView : Component
{
    /// <summary>Left free for the banner above, and for the buttons below.</summary>
    public const float Bottom = 50;

    private bool dirty = true;
    private Vector2 laidOutFor;

    /// <param name="place">Among the page's own pieces; the first is drawn behind all others.</param>
    protected static T Hang<T>(string name, Node safeArea, int place, T view) where T : PageView
    {
        var node = new Node(name, safeArea).Fill(0, Bottom, 0, Bottom);
        node.SiblingIndex = place;
        return node.Add(view);
    }

    protected void MarkForLayout() => dirty = true;

    protected void LayoutNow()
    {
        laidOutFor = Node.Parent!.Size;
        YouthAcademyUIFactory.CapToDesignWidth(Node);
        dirty = false;
        if (Node.Width > 0 && Node.Height > 0) Layout(Node.Width, Node.Height);
    }

    protected abstract void Layout(float width, float height);

    protected override void SwitchedOn() => Stage.BeforeDrawing += LayoutWhenDue;

    protected override void SwitchedOff() => Stage.BeforeDrawing -= LayoutWhenDue;

    protected override void SizeChanged() => MarkForLayout();

    protected override void LateStep() { if (dirty) LayoutNow(); }

    private void LayoutWhenDue()
    {
        if (Exists && (dirty || Vector2.DistanceSquared(Node.Parent!.Size, laidOutFor) >= 1e-10f)) LayoutNow();
    }

    /// <summary>Starts a motion and ends the one of its kind that still runs.</summary>
    protected void Restart(ref Routine? running, System.Collections.IEnumerator motion)
    {
        running?.Stop();
        running = Run(motion);
    }

    protected static System.Collections.IEnumerator Over(float seconds, Action<float> pose, float delay = 0) => MotionClock.Over(seconds, pose, delay);
}
