using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>On the champions league's trophy: in its season stars twinkle around it on the main menu.</summary>
public sealed class ChampionsLeagueTrophyPrefab : ProjectBaseBehavior
{
    protected override void Started()
    {
        var stars = Node.Add<StarsEffect>();
        if (Pages.Name != Scene.MAIN_MENU.name || !GameManager.currentSeason.isChampionsLeague() || ReducedMotion.Enabled) return;
        stars.createMainMenuSceneStarsEffect();
        // Behind all that stands beside the trophy.
        stars.rootGO!.SetParent(Node.Parent);
        stars.rootGO.MoveFirst();
    }
}
