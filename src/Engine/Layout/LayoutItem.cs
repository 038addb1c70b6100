using System.Numerics;

namespace Kestova.Engine;

/// <summary>What a node asks of the group above it, along one axis.</summary>
public readonly record struct Wish(float Least, float Preferred, float Flexible);

/// <summary>Content with a natural size: labels, images, groups. Widths are asked before heights.</summary>
public interface ILayoutContent
{
    Wish WidthWish { get; }

    /// <summary>At the node's present width.</summary>
    Wish HeightWish { get; }
}

/// <summary>Overrides what the content of its node asks; -1 leaves a value to the content.</summary>
public sealed class LayoutItem : Component
{
    private float leastWidth = -1, leastHeight = -1, preferredWidth = -1, preferredHeight = -1, flexibleWidth = -1, flexibleHeight = -1;
    private bool ignored;

    public float LeastWidth { get => leastWidth; set => Change(ref leastWidth, value); }
    public float LeastHeight { get => leastHeight; set => Change(ref leastHeight, value); }
    public float PreferredWidth { get => preferredWidth; set => Change(ref preferredWidth, value); }
    public float PreferredHeight { get => preferredHeight; set => Change(ref preferredHeight, value); }
    public float FlexibleWidth { get => flexibleWidth; set => Change(ref flexibleWidth, value); }
    public float FlexibleHeight { get => flexibleHeight; set => Change(ref flexibleHeight, value); }

    /// <summary>The group neither counts nor moves the node.</summary>
    public bool Ignored { get => ignored; set { ignored = value; LayoutChanged(); } }

    private void Change(ref float field, float value)
    {
        if (field == value) return;
        field = value;
        LayoutChanged();
    }
}

/// <summary>Sets its node to the preferred size of its content.</summary>
public sealed class Fitter : Component
{
    private bool width, height = true;

    public bool Width { get => width; set { width = value; LayoutChanged(); } }
    public bool Height { get => height; set { height = value; LayoutChanged(); } }
}
