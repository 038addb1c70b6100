using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The scrolling list of a page, between its banner and its lower bar. Its rows stand below each other, as wide as the column.</summary>
public static class PageList
{
    public const float Side = 10, Gap = 6;

    /// <summary>Rows hang into the node of what is returned; each says its height by a <see cref="LayoutItem"/> or by its content.</summary>
    /// <param name="top">What is left free above it; the banner's height unless said.</param>
    public static TListViewContent Add(Node column, float top = TopBannerPrefab.Height, float bottom = FootBar.Height, float gap = Gap, float side = Side)
    {
        var window = new Node("list", column).Fill(bottom: bottom, top: top);
        var content = new Node("content", window) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = default, Position = default };
        content.Add(new ColumnGroup { Padding = new(side, gap, side, gap), Spacing = gap, StretchesWidth = true });
        content.Add<Fitter>();
        Scroll(window, content);
        return content.Add(new TListViewContent { clearOnStart = false });
    }

    /// <summary>Lets a content that is laid out by hand scroll in its window: down with a bar, or across without one.</summary>
    public static ScrollView Scroll(Node window, Node content, bool across = false, bool bar = true)
    {
        // It takes the drags that begin between two rows.
        if (window.Get<Graphic>() == null) window.Add(new Image { Color = Color.Clear });
        if (window.Get<RectClip>() == null) window.Add<RectClip>();
        var scroll = window.Add(new ScrollView { Content = content, Across = across });
        if (bar && !across) ScrollLook.Page(scroll);
        return scroll;
    }
}
