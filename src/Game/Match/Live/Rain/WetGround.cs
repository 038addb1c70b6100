using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The wet look of a field and its stands.</summary>
public sealed partial class WetGround
{
    public static WetGround? On(Field field, StadiumView? stands) => null;
    public void Paint(float soaked, float coveredSoak, float dried, float sincePour, bool raining, float clear, float lap) { }
    public void Remove() { }
}
