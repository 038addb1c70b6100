using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The end of a season and the start of the next one.</summary>
public static partial class EndSeasonScene
{
    /// <summary>The season's end was celebrated already.</summary>
    public static bool animationShown;

    /// <summary>Pays the season's prizes, once.</summary>
    public static void SettleSeason(Game game) { }

    public static void StartNewSeason() =>
        FullScreenOverlay.load("Starting the new season", GameManager.seasonManager.initNewSeason(), KnockoutCupScene.OpenNewSeason, () => Scene.load(Scene.START_MENU_QOV));
}
