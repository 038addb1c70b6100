using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The toss at the ground, over the page that opens behind it. It isn't shown yet.</summary>
public sealed partial class TossView : Component
{
    /// <summary>None when no toss is on.</summary>
    public static TossView? Current { get; private set; }

    /// <summary>The players' walk to the middle takes a running toss over.</summary>
    public static TossView? Claim() => Current;

    /// <summary>The toss has handed the ground over.</summary>
    public bool Going { get; private set; } = true;

    /// <summary>The live page's field and the title of the innings are there: the toss can give way to them.</summary>
    public void Ready(Node field, Node titleCard) { }

    public void Dismiss() { Current = null; Node.Destroy(); }
}
