using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Places that follow their parent's width.</summary>
public static class Bands
{
    /// <summary>Across the parent, a distance below its top.</summary>
    public static Node Band(this Node node, float top, float height, float left = 0, float right = 0)
    {
        node.AnchorMin = new(0, 1);
        node.AnchorMax = new(1, 1);
        node.Pivot = new(.5f, 1);
        node.OffsetMin = new(left, -top - height);
        node.OffsetMax = new(-right, -top);
        return node;
    }

    /// <summary>Across the parent's foot.</summary>
    public static Node FootBand(this Node node, float bottom, float height, float left = 0, float right = 0)
    {
        node.AnchorMin = default;
        node.AnchorMax = new(1, 0);
        node.Pivot = new(.5f, 0);
        node.OffsetMin = new(left, bottom);
        node.OffsetMax = new(-right, bottom + height);
        return node;
    }
}
