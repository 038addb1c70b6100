/*
 * Builds the frame, banner and foot bar that the pages share, and gives other pages the calls that
 * open them; those for the city and the team first store the choices in static fields of the page
 * to come.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the three pages of a new career have in common.</summary>
internal static class NewCareerPage
{
    public static (Node Root, Node SafeArea) Build(Scene scene)
    {
        var (root, safeArea) = PageFrame.Build(scene.name, Palette.Page);
        TopBannerPrefab.Add(safeArea);
        FootBar.AddNext(safeArea);
        return (root, safeArea);
    }
}

// One way into each page.
public abstract partial class ProjectBaseBehavior
{
    public void loadPickCity(LeagueType leagueType)
    {
        // Set before the load, because the page reads the league and the arriving flag in Started.
        PickCityScene.selectLeague(leagueType);
        Scene.loadAdditive(Scene.PICK_CITY);
    }

    public void loadBuildTeamQov(LeagueType leagueType, Location city)
    {
        BuildTeamQovScene.leagueType = leagueType;
        BuildTeamQovScene.citySelected = city;
        Scene.loadAdditive(Scene.BUILD_TEAM_QOV);
    }

    public void loadShowDivisonsStartSeason() => Scene.loadAdditive(Scene.SHOW_DIVSIONS, true);
    public void loadShowDivisonsInGame() => Scene.loadAdditive(Scene.SHOW_DIVSIONS, false);
}
