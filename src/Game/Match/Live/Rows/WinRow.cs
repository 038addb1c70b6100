using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The winners of a match over their own rows.</summary>
public sealed partial class WinRow : ProjectBaseBehavior
{
    public bool isPlaying => false;
    public static WinRow On(FieldFirstPage page) => page.Node.FindOrAdd<WinRow>();
    public bool Play(WinMoment.Side side, int number, List<Player>? who, SimulationSpeed speed, bool still) => false;
    public void End() { }
}
