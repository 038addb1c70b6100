using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A rival's nought cracks, and a duck walks off.</summary>
public sealed partial class NoughtDuckView : ProjectBaseBehavior
{
    public bool isPlaying => false;
    public static NoughtDuckView On(FieldFirstPage page) => page.Node.FindOrAdd<NoughtDuckView>();
    public bool Play(MainGameplayView view, int k, Batter batter, NoughtDuck.Walk walk) => false;
    public void End() { }
}
