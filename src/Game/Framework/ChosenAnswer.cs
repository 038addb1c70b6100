using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A frame about the answer that Enter presses, white with dark edges: it is seen on any ground.</summary>
public sealed class ChosenAnswer : Component
{
    /// <summary>How far the frame reaches out of a slab.</summary>
    public const float Around = 5;

    public Button Answer { get; private init; } = null!;

    /// <summary>The arrows go on from it to all that lies around it.</summary>
    public bool IsWalking { get; private init; }

    /// <summary>It was chosen as a button that spends; one that only becomes such a button under the frame was not.</summary>
    public bool MaySpend { get; private init; }

    public static ChosenAnswer Frame(Button button, bool isWalking, bool maySpend)
    {
        // A slab stands free, or nearly always; a tile of a list would lose the frame's edge there.
        float inside = SlabLayout.IsSlab(button) && HasRoom(button.Node) ? 2 - Around : 2;
        var frame = new Node("chosen_answer", button.Node).Fill(inside, inside, inside, inside);
        frame.Add(new ShapeGraphic { Draws = static (sketch, rect) => sketch.Frame(rect, 8, new Stroke(4), Palette.Page).Frame(rect, 8, new Stroke(2), Color.White) });
        frame.Add(new LayoutItem { Ignored = true });
        return frame.Add(new ChosenAnswer { Answer = button, IsWalking = isWalking, MaySpend = maySpend });
    }

    private static bool HasRoom(Node slab)
    {
        var frame = slab.Rect.Grown(Edges.All(Around - .1f));
        for (var at = slab.Parent; at != null; at = at.Parent)
            if (Window(at) is { } window && !(window.Contains(slab.PointIn(at, frame.Min)) && window.Contains(slab.PointIn(at, frame.Max)))) return false;
        return true;

        // Nothing is seen beyond the page, either.
        static Rect? Window(Node node) => node.Parent == null ? node.Rect : node.Get<RectClip>() is { Enabled: true } clip ? clip.Window : null;
    }
}
