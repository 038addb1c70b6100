using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// One way into each page. The openers that pass something on stand beside the page that takes it.
/// </summary>
public abstract partial class ProjectBaseBehavior
{
    public void loadMainMenu() => Scene.load(Scene.MAIN_MENU);
    public static void loadStartMenu() => Scene.load(Scene.START_MENU_QOV);
    public void loadPickLeague() => Scene.loadAdditive(Scene.PICK_LEAGUE);
    public void loadClub() => Scene.loadAdditive(Scene.MY_CLUB);
    public void loadSponsors() => Scene.loadAdditive(Scene.SPONSORS, false);
    public void loadRosterUserTeam() => Scene.loadAdditive(Scene.ROSTER_USER);
    public void loadBowlingLineup() => Scene.loadAdditive(Scene.BOWLING_LINEUP);
    public void loadBattingView() => Scene.loadBattingView();
    public void loadBowlingView() => Scene.loadBowlingView();
    public void loadAttributeGrowthScene() => Scene.load(Scene.ATTRIBUTE_GROWTH);
    public void loadEndSeason() => Scene.load(Scene.END_SEASON);
    public void loadCalendar() => Scene.loadAdditive(Scene.CALENDAR);
    public void loadStatistics() => Scene.loadAdditive(Scene.STATISTICS);
    public void loadMarket() => Scene.loadAdditive(Scene.MARKET);
    public void loadTrainingScene() => Scene.loadAdditive(Scene.TRAINING);
    public void loadStadium() => Scene.loadAdditive(Scene.STADIUM);
    public void loadChallenges() => Scene.loadAdditive(Scene.CHALLENGES);
    public void loadYouthAcademy() => Scene.loadAdditive(Scene.YOUTH_ACADEMY);
    public void loadInvestmentsAdditive() => Scene.loadAdditive(Scene.INVESTMENTS);
    public void loadFinancesAdditive() => Scene.loadAdditive(Scene.FINANCES);
    public void loadFinancesLandingScene() => Scene.loadAdditive(Scene.FINANCES_LANDING);
    public void loadLoansScene() => Scene.loadAdditive(Scene.LOANS);
    public void loadSettings() => Scene.loadAdditive(Scene.SETTINGS);

    public void loadPreview(MatchDayCalendarItem calendarItem) => Scene.loadAdditive(Scene.PREVIEW, calendarItem);
    public static void loadPreviewInPlace(MatchDayCalendarItem calendarItem) => Scene.loadInPlace(Scene.PREVIEW, calendarItem);

    /// <summary>The champions league has no table to show but its cup page.</summary>
    public void loadStandings(Season seasonToLoad)
    {
        if (game.knockoutCupManager?.cupOf(seasonToLoad) is { championsLeague: true }) { KnockoutCupScene.Open(-1); return; }
        Scene.loadAdditive(Scene.STANDINGS, seasonToLoad);
    }

    /// <summary>A player of old seasons of whom only his name is kept has no page.</summary>
    public static void loadPlayerView(Player player)
    {
        if (!player.scrubbed) Scene.loadAdditive(Scene.PLAYER_VIEW, player);
    }

    public static void loadRoster(Team team, string? pitchType = null)
    {
        if (team.isUserTeam()) Scene.loadAdditive(Scene.ROSTER_USER);
        else RosterOtherTeamScene.Open(team, false, null, pitchType);
    }

    /// <summary>The bowling plan, as a page of the match that is on.</summary>
    public void loadInMatchBowlingLineup() => canvas.Find<GamePlayViewSwitcher>()?.openSheet(GamePlayViewSwitcher.BOWLING_LINEUP_INDEX, animate: true);
}
