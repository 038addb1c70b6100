using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Evening and floodlight over the ground.</summary>
public sealed partial class MatchLights : ProjectBaseBehavior
{
    public static MatchLights? Dress(StadiumView? stands, Node? field, MatchDayCalendarItem? fixture, bool chase, float bowled) => null;
    public void SwitchOn() { }
    public void SixFlashes(Vector2 to, bool hold) { }
}
