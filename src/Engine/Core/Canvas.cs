using System.Numerics;

namespace Kestova.Engine;

public enum CanvasFit
{
    /// <summary>Between the width's and the height's ratio, blended by <see cref="Canvas.Match"/>.</summary>
    Match,
    /// <summary>The smaller ratio: the reference fits inside.</summary>
    Expand,
    /// <summary>The larger ratio: the reference covers the area.</summary>
    Shrink,
}

/// <summary>
/// On a root node: the frame in which a page is laid out. Its node fills the game area, measured in
/// canvas units. A lower node that carries one has a tap receiver of its own and looks the same.
/// </summary>
public sealed class Canvas : Component
{
    private int order;

    /// <summary>Root canvases are drawn from the lowest number up.</summary>
    public int Order { get => order; set { order = value; Stage.PictureChanged(); } }

    public Vector2 ReferenceSize = new(337, 600);
    public CanvasFit Fit = CanvasFit.Match;

    /// <summary>0 = by width, 1 = by height.</summary>
    public float Match = 1;

    /// <summary>False lets every tap through this canvas.</summary>
    public bool TakesTaps = true;

    /// <summary>px per canvas unit.</summary>
    public float ScaleFactor { get; private set; } = 1;

    /// <summary>Fits the root's rectangle to the area.</summary>
    public void FitArea()
    {
        if (!Node.IsRoot) return;
        var ratio = Stage.AreaSize / ReferenceSize;
        ScaleFactor = Fit switch
        {
            CanvasFit.Expand => MathF.Min(ratio.X, ratio.Y),
            CanvasFit.Shrink => MathF.Max(ratio.X, ratio.Y),
            _ => MathF.Pow(2, MathF.Log2(ratio.X) * (1 - Match) + MathF.Log2(ratio.Y) * Match),
        };
        Node.Anchor = Vector2.Zero;
        Node.Scale = new(ScaleFactor);
        Node.Growth = Stage.AreaSize / ScaleFactor;
        Node.Position = Stage.AreaSize * Node.Pivot;
    }
}
