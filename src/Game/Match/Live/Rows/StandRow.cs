using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Two batters greet each other over a stand of fifty or a hundred.</summary>
public sealed partial class StandRow : ProjectBaseBehavior
{
    public bool isPlaying => false;
    public static StandRow On(FieldFirstPage page) => page.Node.FindOrAdd<StandRow>();
    public bool Play(int mark, SimulationSpeed speed, bool still, Action? ended) => false;
    public void End() { }
}
