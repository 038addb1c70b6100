using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A finger along the race picks an over; one that goes up or down scrolls the page.</summary>
public sealed class ScorecardRaceScrub : Component, IPressed, IDragged
{
    /// <summary>Gets the distance from the chart's left edge.</summary>
    public Action<float>? onScrub;

    public void PointerDown(PointerEvent e) => Scrub(e);
    public Claim ClaimDrag(Vector2 way) => MathF.Abs(way.Y) > MathF.Abs(way.X) ? Claim.Would : Claim.Takes;
    public void DragBegan(PointerEvent e) => Scrub(e);
    public void Dragged(PointerEvent e) => Scrub(e);
    public void DragEnded(PointerEvent e) { }

    private void Scrub(PointerEvent e)
    {
        if (e.PointIn(Node) is { } at) onScrub?.Invoke(at.X + Node.Pivot.X * Node.Width);
    }
}
