using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Marks a part of a page that moves a lot: it gets a tap receiver of its own and looks the same.</summary>
public static class OwnCanvas
{
    public static Canvas Give(Node node)
    {
        if (node.Get<Canvas>() is { } there) return there;
        return node.Add(new Canvas { TakesTaps = node.FindAll<Graphic>(withOff: true).Exists(graphic => graphic.TakesTaps) });
    }

    /// <summary>For nodes that get their buttons later.</summary>
    public static Canvas GiveForLater(Node node)
    {
        var canvas = Give(node);
        canvas.TakesTaps = true;
        return canvas;
    }
}
