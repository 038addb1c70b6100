using System.Numerics;

namespace Kestova.Engine;

/// <summary>How far a branch reaches, so that rows outside a list's window are passed over, in drawing and in the search for what a tap hits.</summary>
public sealed partial class Node
{
    /// <summary>With fewer children it is quicker to look at each of them.</summary>
    internal const int MANY_CHILDREN = 8;

    private Rect reach;
    private Vector2 reachSize;
    private int reachReadAt = int.MinValue;

    /// <summary>The box around the rectangles of this node and all below it, in the parent's frame. Taps beyond a graphic's edge count; what is painted there doesn't.</summary>
    internal Rect Reach => Around(OwnReach, ToParent);

    internal Rect OwnReach
    {
        get
        {
            var size = Size;
            if (size == reachSize && !LooksNewSince(reachReadAt)) return reach;
            var (min, max) = (Rect.Min, Rect.Max);
            foreach (var component in components)
                if (component is Graphic graphic) Add(Rect.Grown(graphic.TapReach));
            foreach (var child in children)
                if (child.on) Add(child.Reach);
            (reachSize, reachReadAt) = (size, Stage.Pictures);
            return reach = Rect.Between(min, max);

            void Add(Rect box) => (min, max) = (Vector2.Min(min, box.Min), Vector2.Max(max, box.Max));
        }
    }

    private static Rect Around(Rect r, Matrix3x2 m)
    {
        Vector2 a = Vector2.Transform(r.Min, m), b = Vector2.Transform(r.Max, m);
        if (m.M12 == 0) return Rect.Between(Vector2.Min(a, b), Vector2.Max(a, b));
        Vector2 c = Vector2.Transform(new(r.x, r.Top), m), d = Vector2.Transform(new(r.Right, r.y), m);
        return Rect.Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }
}
