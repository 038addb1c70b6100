/*
 * Passes one call on to the Register method of each squad page, overlay and prefab, so another one
 * joins this group by getting its own line here.
 */
namespace Kestova.Screens;

/// <summary>Registers all that shows the club's people.</summary>
public static class SquadPages
{
    public static void Register()
    {
        RosterUserTeamScene.Register();
        RosterPreviewSelectLineupScene.Register();
        RosterOtherTeamScene.Register();
        BowlingLineupScene.Register();
        RosterTeamChecklistOverlay.Register();
        BannersInjuryOverlay.Register();
        ReleasePlayerOverlay.Register();
        PlayerEventOverlay.Register();
        PlayerAttributeAppliedChangePrefab.Register();
    }
}
