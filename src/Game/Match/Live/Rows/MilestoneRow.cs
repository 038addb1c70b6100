using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A player's milestone on his own row: his face grows, his arms go up, the row turns gold.</summary>
public sealed partial class MilestoneRow : ProjectBaseBehavior
{
    public static readonly Color GOLD = VornColor.GOLD.color, WASH = Color.Bytes(104, 80, 22).WithAlpha(.94f), LIGHT = Color.Bytes(255, 240, 190).WithAlpha(.22f);

    public bool isPlaying => false;
    public static MilestoneRow On(FieldFirstPage page) => page.Node.FindOrAdd<MilestoneRow>();

    /// <returns>False when it can't be shown; the match then goes on at once.</returns>
    public bool Play(int k, MilestoneMoment.Kind kind, SimulationSpeed speed, bool theirs, bool still, Action? ended, MilestoneMoment.Move move, int balls) => false;
    public void End() { }
    public bool LandCap() => false;
}
