using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>How the pages of the chip card place their parts: y runs down from the parent's upper edge.</summary>
public sealed partial class LiveChipCard
{
    /// <summary>The parent's width, less a bit on both sides.</summary>
    public static Node Span(Node node, float left, float right, float y, float h) => Between(node, 0, 1, left, -right, y, h);

    /// <summary>Between two shares of the parent's width; positive offsets go right.</summary>
    public static Node Between(Node node, float from, float to, float left, float right, float y, float h)
    {
        (node.AnchorMin, node.AnchorMax, node.Pivot) = (new(from, 1), new(to, 1), new(.5f, 1));
        (node.OffsetMin, node.OffsetMax) = (new(left, -(y + h)), new(right, -y));
        return node;
    }

    public static Node FromRight(Node node, float right, float y, float w, float h)
    {
        node.Anchor = node.Pivot = new(1, 1);
        (node.Size, node.Position) = (new(w, h), new(-right, -y));
        return node;
    }

    public static Node FromMiddle(Node node, float dx, float y, float w, float h)
    {
        node.Anchor = node.Pivot = new(.5f, 1);
        (node.Size, node.Position) = (new(w, h), new(dx, -y));
        return node;
    }

    /// <summary>Lets a page scroll; returns the content, whose height is the caller's to set.</summary>
    public static Node ScrollContent(Node page)
    {
        page.FindOrAdd<Image>().Color = Color.Clear;
        var content = new Node("content", page) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = default, Position = default };
        var bar = ScrollLook.Page(page.Add(new ScrollView { Content = content, Viewport = page, Sensitivity = 12 }))!;
        // In the card's margin, where it covers nothing.
        bar.Node.Position = new(ScrollLook.BarWidth, 0);
        return content;
    }
}
