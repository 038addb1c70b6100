using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The drawn pitch of the live field.</summary>
public sealed partial class MatchPitch : ProjectBaseBehavior
{
    public bool isBroken { get; private set; }
    public Node? strikersRect => null;

    public static MatchPitch? On(Node field, Node people, int at) => null;
    public void Dress(PitchConditions? conditions) { }
    public void Wear(MatchController? controller, bool settled) { }
    public void Break(bool lit) { }
    public void Whole() { }
    public void ScatterSawdust() { }
    public void SawdustFree() { }
}
