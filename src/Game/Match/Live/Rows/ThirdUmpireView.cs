using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Two lamps over the stumps, while a run-out is looked at.</summary>
public sealed partial class ThirdUmpireView : ProjectBaseBehavior
{
    public bool isPlaying => false;
    public static ThirdUmpireView? Show(FieldTaps? taps, Node? stumps, Node? keeper, ThirdUmpire.Answer answer) => null;
    public void Play() { }
    public void Gone() => Node.Destroy();
}
