using System.Numerics;

namespace Kestova.Engine;

/// <summary>Clips everything below its node to the node's rectangle; taps outside are refused.</summary>
public sealed class RectClip : Component
{
    private Edges padding;
    private Vector2 softness;

    /// <summary>Positive hides a part of the side, negative lets something out, in u.</summary>
    public Edges Padding { get => padding; set { padding = value; LookChanged(); } }

    /// <summary>The opacity rises from 0 at the padded edge to 1 this far inside, per axis, in u.</summary>
    public Vector2 Softness { get => softness; set { softness = value; LookChanged(); } }

    public Rect Window => Node.Rect.Grown(-padding);
}

/// <summary>The alpha of the node's own graphic clips its children.</summary>
public sealed class PictureMask : Component
{
    private bool showsPicture;

    /// <summary>Whether the mask's own picture is drawn too.</summary>
    public bool ShowsPicture { get => showsPicture; set { showsPicture = value; LookChanged(); } }
}
