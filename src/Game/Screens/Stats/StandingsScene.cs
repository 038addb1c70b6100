using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What the table page opens with.</summary>
public static partial class StandingsScene
{
    public static Season? seasonToLoad;

    static StandingsScene() => Leftovers.Forget += () => seasonToLoad = null;
}
