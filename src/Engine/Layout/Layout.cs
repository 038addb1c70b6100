using System.Numerics;

namespace Kestova.Engine;

/// <summary>
/// Works out what groups and fitters decide: all widths from the top down, then all heights, since a
/// wrapped text is as high as its width lets it be.
/// </summary>
public static class Layout
{
    /// <summary>Settles one branch before it returns, on the stage or still being built.</summary>
    public static void Settle(Node node)
    {
        for (int round = 0; round < 4; round++)
            if (!SettleTree(node)) return;
    }

    /// <summary>Settles everything before it returns.</summary>
    public static void SettleAll() => Stage.Settle();

    public static float PreferredWidth(Node node) => Ask(node, 0).Preferred;

    public static float PreferredHeight(Node node) => Ask(node, 1).Preferred;

    /// <summary>Counts the rounds of settling: what changes after its node was settled is looked at in the next one.</summary>
    internal static int Round { get; private set; } = 1;

    /// <summary>True when something moved, so that another round is due.</summary>
    internal static bool SettleTree(Node root)
    {
        Round++;
        bool changed = Arrange(root, 0);
        changed |= Arrange(root, 1);
        TellSizes(root, isOn: true);
        return changed;
    }

    internal static bool Counts(Node child) => child.On && child.Get<LayoutItem>() is not { Ignored: true };

    internal static Wish Ask(Node node, int axis) => node.KnownWish(axis) ?? node.KeepWish(axis, WorkOut(node, axis));

    private static Wish WorkOut(Node node, int axis)
    {
        float least = 0, preferred = 0, flexible = 0;
        LayoutItem? item = null;
        for (int i = 0; i < node.components.Count; i++)
        {
            var component = node.components[i];
            if (!component.Enabled) continue;
            if (component is LayoutItem found) item = found;
            else if (component is ILayoutContent content)
            {
                Wish wish;
                try { wish = axis == 0 ? content.WidthWish : content.HeightWish; }
                catch (Exception error) { component.Report(error, "measuring"); continue; }
                least = MathF.Max(least, wish.Least);
                preferred = MathF.Max(preferred, wish.Preferred);
                flexible = MathF.Max(flexible, wish.Flexible);
            }
        }
        if (item != null)
        {
            var (l, p, f) = axis == 0
                ? (item.LeastWidth, item.PreferredWidth, item.FlexibleWidth)
                : (item.LeastHeight, item.PreferredHeight, item.FlexibleHeight);
            if (l >= 0) least = l;
            if (p >= 0) preferred = p;
            if (f >= 0) flexible = f;
        }
        return new(least, MathF.Max(least, preferred), flexible);
    }

    private static bool Arrange(Node node, int axis)
    {
        bool changed = false;
        Fitter? fitter = null;
        LayoutGroup? group = null;
        for (int i = 0; i < node.components.Count; i++)
            switch (node.components[i])
            {
                case Fitter { Enabled: true } f: fitter = f; break;
                case LayoutGroup { Enabled: true } g: group = g; break;
            }
        if (fitter != null && (axis == 0 ? fitter.Width : fitter.Height))
        {
            float wanted = Ask(node, axis).Preferred;
            if (Along(node.Size, axis) != wanted)
            {
                changed = true;
                if (axis == 0) node.Width = wanted; else node.Height = wanted;
            }
        }
        if (group != null)
            try { changed |= group.Arrange(axis); }
            catch (Exception error) { group.Report(error, "arranging"); }
        for (int i = 0; i < node.children.Count; i++)
            if (node.children[i] is { On: true, NeedsSettling: true } child) changed |= Arrange(child, axis);
        return changed;
    }

    // What is off hears of its size, but is laid out only when it is switched on.
    private static void TellSizes(Node node, bool isOn)
    {
        node.TellSize();
        if (isOn) node.Settled();
        for (int i = 0; i < node.children.Count; i++)
        {
            var child = node.children[i];
            bool childOn = isOn && child.On;
            if (childOn ? child.NeedsSettling : child.Size != child.toldSize) TellSizes(child, childOn);
        }
    }

    internal static float Along(Vector2 v, int axis) => axis == 0 ? v.X : v.Y;
}
