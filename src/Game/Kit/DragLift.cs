using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A row that is held: slightly larger and lighter, with a soft shadow.</summary>
public sealed class DragLift : Component
{
    public const float Scale = 1.03f, ShadowAlpha = .45f, LiftTime = .12f, SettleTime = .2f;
    public const string ShadowName = "drag_shadow";
    private const float Lightening = 10 / 255f;

    /// <summary>The look that a row has when it is let go; a clear fill stands for none.</summary>
    public readonly record struct State(float scale, float shade, Color fill);

    private SoftShadow? shadow;
    private Graphic? fill;
    private Color rest;
    private Vector2 pivot;
    private List<RectClip> crops = [];
    private float elapsed;

    /// <param name="surface">The part of the row that carries its fill; the row itself unless told.</param>
    public static DragLift Lift(Node row, Node? surface = null)
    {
        var lift = row.FindOrAdd<DragLift>();
        lift.pivot = row.Pivot;
        row.MovePivot(new(.5f));
        lift.crops = [.. row.Components.OfType<RectClip>().Where(crop => crop.Enabled)];
        foreach (var crop in lift.crops) crop.Enabled = false;
        if (lift.shadow == null)
        {
            lift.shadow = Shadow(row, surface ?? row);
            lift.fill = (surface ?? row).Get<Graphic>();
            lift.rest = lift.fill?.Color ?? default;
        }
        lift.elapsed = ReducedMotion.Enabled ? LiftTime : 0;
        lift.Show();
        return lift;
    }

    public static State Drop(Node row)
    {
        if (row.Get<DragLift>() is not { } lift) return new(1, 0, Color.Clear);
        var state = new State(row.Scale.X, lift.shadow?.Color.a ?? 0, lift.fill?.Color ?? Color.Clear);
        // A colour that the page gave it meanwhile stays.
        if (lift.fill != null && lift.fill.Color == lift.lifted(lift.eased())) lift.fill.Color = lift.rest;
        row.Scale = new(1);
        row.MovePivot(lift.pivot);
        foreach (var crop in lift.crops) crop.Enabled = true;
        Discard(lift.shadow?.Node);
        lift.Remove();
        return state;
    }

    public static SoftShadow Shadow(Node parent, Node surface)
    {
        var node = new Node(ShadowName, parent);
        node.MoveFirst();
        node.Add(new LayoutItem { Ignored = true });
        var size = Vector2.Max(parent.Rect.Size, new(.01f));
        node.AnchorMin = (surface.PointIn(parent, surface.Rect.Min) - parent.Rect.Min) / size;
        node.AnchorMax = (surface.PointIn(parent, surface.Rect.Max) - parent.Rect.Min) / size;
        node.OffsetMin = node.OffsetMax = default;
        return node.Add(new SoftShadow { Color = Color.Black.WithAlpha(0) });
    }

    public static void Discard(Node? node) => node?.Destroy();

    public static Color Lighter(Color colour) => Lighter(colour, 1);

    private static Color Lighter(Color colour, float share) =>
        new(colour.r + Lightening * share, colour.g + Lightening * share, colour.b + Lightening * share, colour.a);

    private float eased() => elapsed < 0 ? 0 : 1 - MathF.Pow(1 - MathF.Min(elapsed / LiftTime, 1), 2);

    private Color lifted(float ease) => Lighter(rest, ease);

    private void Show()
    {
        float e = eased();
        Node.Scale = new(1 + e * (Scale - 1));
        if (shadow != null) shadow.Color = Color.Black.WithAlpha(e * ShadowAlpha);
        if (fill != null) fill.Color = lifted(e);
    }

    protected override void Step()
    {
        if (elapsed >= LiftTime) return;
        elapsed += (float)StageClock.RealDelta;
        Show();
    }
}

/// <summary>How the sheets that are pulled down slide and settle.</summary>
public static class GripSlide
{
    public const float Seconds = .22f;

    public static float Start => ReducedMotion.Enabled ? Seconds : 0;

    public static float At(float from, float to, float elapsed)
    {
        float t = Math.Clamp(elapsed / Seconds, 0, 1);
        return from + (to - from) * t * t * (3 - 2 * t);
    }

    /// <summary>A third of the way is enough, in the direction of the drag.</summary>
    /// <param name="fraction">How far the sheet is open.</param>
    /// <param name="travelled">Positive when the drag moved it towards closed.</param>
    public static float Settle(float fraction, float travelled) => fraction >= (travelled > 0 ? .66f : .34f) ? 1 : 0;
}
