using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A pill and a ring at the player who asks for a review.</summary>
public sealed partial class ReviewSignalView : ProjectBaseBehavior
{
    public bool isPlaying => false;
    public static ReviewSignalView? Show(FieldTaps? taps, Node? dot) => null;
    public void Apply(float t) { }
    public void Play() { }
    public void Gone() => Node.Destroy();
}
