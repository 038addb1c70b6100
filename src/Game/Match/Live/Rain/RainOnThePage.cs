using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Rain over the live page: clouds, drops, covers, groundsmen, puddles, lightning, and the bar that counts the lost overs.</summary>
public sealed partial class RainOnThePage : ProjectBaseBehavior
{
    /// <summary>Seconds from easing to play.</summary>
    public float playAfter => 3;
    public bool overcast => false;
    public bool holdsSawdust => false;

    /// <summary>How overcast the sky looks, from 0 to 1.</summary>
    public float clouded => 0;

    public static RainOnThePage On(Node parent) => parent.FindOrAdd<RainOnThePage>();
    public static void PaintAheadFor(MatchController? match) { }
    public static void ForgetUnusedClouds() { }

    public void Sky(float value) { }
    public void HoldSawdust() { }
    public void Pour(Field? field, Node? lowerBar, float buildSeconds) { }
    public void Storm(List<RainStorm.Strike> strikes) { }
    public void StopsPlay(float coversIn, bool alreadyOn) { }
    public void Bar(string words) { }
    public void BarOver(string words) { }
    public void Ease(bool coversOff) { }
    public void StaffAway() { }
    public void Clear() { }
    public void SettleGround() { }
}
