using System.Numerics;

namespace Kestova.Engine;

/// <summary>Who is hit, and who gets what follows.</summary>
public static partial class Pointer
{
    /// <summary>The topmost node that takes a tap there: highest canvas number, then the one drawn last. What waits outside the picture is out of reach.</summary>
    public static Node? HitTest(Vector2 world)
    {
        if (!Stage.SafeArea.Contains(world)) return null;
        Node? best = null;
        int bestOrder = int.MinValue;
        for (int i = Stage.Roots.Count - 1; i >= 0; i--)
        {
            var root = Stage.Roots[i];
            int order = Stage.OrderOf(root);
            if (order <= bestOrder || !root.On) continue;
            if (Hit(root, world, Matrix3x2.Identity) is { } hit) (best, bestOrder) = (hit, order);
        }
        return best;
    }

    private static Node? Hit(Node node, Vector2 world, Matrix3x2 above)
    {
        if (!node.On) return null;
        var toWorld = node.ToParent * above;
        Vector2? local = null;
        bool inside = true;
        foreach (var component in node.components)
        {
            if (!component.Enabled) continue;
            switch (component)
            {
                case FadeGroup { TakesTaps: false }:
                case Canvas { TakesTaps: false }:
                case ITapFilter filter when !filter.Accepts(world): return null;
                case RectClip clip: inside = Local() is { } p && clip.Window.Contains(p); break;
            }
        }
        var near = inside && node.children.Count >= Node.MANY_CHILDREN ? Local() : null;
        if (inside)
            for (int i = node.children.Count - 1; i >= 0; i--)
                if (node.children[i] is var child && (near is not { } place || child.On && child.Reach.Contains(place)) && Hit(child, world, toWorld) is { } hit) return hit;
        foreach (var component in node.components)
            if (component is Graphic { Enabled: true, TakesTaps: true } graphic && Local() is { } p
                && node.Rect.Grown(graphic.TapReach).Contains(p) && graphic.AcceptsTap(p)) return node;
        return null;

        Vector2? Local()
        {
            if (local == null && Matrix3x2.Invert(toWorld, out var back)) local = Vector2.Transform(world, back);
            return local;
        }
    }

    /// <summary>The nearest node at or above that has a running handler of a kind.</summary>
    public static Node? Above<T>(Node node) where T : class
    {
        for (Node? at = node; at != null; at = at.Parent)
            foreach (var component in at.components)
                if (component is T && component.Enabled) return at;
        return null;
    }

    /// <summary>A hand over what can be pressed, a bar over what can be typed into. Hosts with a mouse ask once a frame; it stays as it is during a press.</summary>
    public static PointerLook Look
    {
        get
        {
            if (IsHeld) return field;
            var at = HitTest(Place);
            while (at != null && at.Get<TextField>() == null && at.Get<Button>() == null) at = at.Parent;
            return field = at?.Get<TextField>() is { Interactable: true } ? PointerLook.Text : at?.Get<Button>() is { CanAct: true } ? PointerLook.Hand : PointerLook.Arrow;
        }
    }

    /// <summary>The nearest node that takes a movement, or else the nearest that would.</summary>
    private static Node? WhoClaims<T>(Node? hit, Vector2 way, Func<T, Vector2, Claim> ask) where T : class
    {
        Node? second = null;
        for (var at = hit; at != null; at = at.Parent)
        {
            // Several handlers on one node get it together, so each has to agree.
            Claim? claim = null;
            if (at.Exists)
                foreach (var component in at.components)
                    if (component is T handler && component.Enabled && ask(handler, way) is var answer && !(answer >= claim)) claim = answer;
            if (claim == Claim.Takes) return at;
            if (claim == Claim.Would) second ??= at;
        }
        return second;
    }

    // ---- several fingers ----------------------------------------------------------------------

    private static bool IsDragged(Node node)
    {
        foreach (var press in presses.Values) if (press.Dragged == node) return true;
        return false;
    }

    /// <summary>Whether the place lies in something that another finger drags, and that has no use for two.</summary>
    private static bool IsHeldByAnother(Node hit)
    {
        foreach (var press in presses.Values)
            if (press.Dragged is { Exists: true } held && hit.IsBelow(held) && !TakesTwo(held)) return true;
        return false;
    }

    /// <summary>Two fingers on what takes two drag it from now on, and are no taps.</summary>
    private static void JoinFingers(Press second, Node hit)
    {
        for (var at = hit; at != null; at = at.Parent)
        {
            if (!TakesTwo(at)) continue;
            foreach (var first in presses.Values.ToArray())
            {
                if (first == second || first.Event.Hit?.IsBelow(at) != true || first.Dragged != null && first.Dragged != at) continue;
                first.Event.Delta = default;
                if (first.Stood != null) TakeAway(first);
                if (first.Dragged == null) BeginDrag(first, at);
                if (second.Dragged == null) BeginDrag(second, at);
            }
            return;
        }
    }

    private static bool TakesTwo(Node node)
    {
        foreach (var component in node.components) if (component is IDragged { TakesTwo: true } && component.Enabled) return true;
        return false;
    }
}
