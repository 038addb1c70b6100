using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The toss at the ground, over the page that opens behind it. It isn't shown yet.</summary>
public sealed partial class TossView : Component
{
    /// <summary>None when no toss is on.</summary>
    public static TossView? Current { get; }
}
