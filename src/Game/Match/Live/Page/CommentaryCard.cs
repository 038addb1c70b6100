using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The innings in words: one line, or the last balls above it once it is opened.</summary>
public sealed partial class CommentaryCard : ProjectBaseBehavior
{
    public void Show(CommentaryLog log, bool arrived) { }
    public float Lift { get; set; }
    public bool Aside { get; set; }
}
