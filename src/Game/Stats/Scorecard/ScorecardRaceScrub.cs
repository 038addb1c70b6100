using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A finger along the race picks an over; one that goes up or down scrolls the page.</summary>
public sealed class ScorecardRaceScrub : Component, IPressed, IMayDrag, IDragged
{
    /// <summary>Gets the distance from the chart's left edge.</summary>
    public Action<float>? onScrub;
    public ScrollView? scroll;
    private bool scrolling;

    public void PointerDown(PointerEvent e) => Scrub(e);

    public void DragMayFollow(PointerEvent e) => scroll?.DragMayFollow(e);

    public void DragBegan(PointerEvent e)
    {
        var way = e.Place - e.PressPlace;
        scrolling = MathF.Abs(way.Y) > MathF.Abs(way.X);
        if (scrolling) scroll?.DragBegan(e);
        else Scrub(e);
    }

    public void Dragged(PointerEvent e)
    {
        if (scrolling) scroll?.Dragged(e);
        else Scrub(e);
    }

    public void DragEnded(PointerEvent e)
    {
        if (scrolling) scroll?.DragEnded(e);
        scrolling = false;
    }

    private void Scrub(PointerEvent e)
    {
        if (e.PointIn(Node) is { } at) onScrub?.Invoke(at.X + Node.Pivot.X * Node.Width);
    }
}
