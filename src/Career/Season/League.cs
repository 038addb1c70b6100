namespace Kestova.Career;

/// <summary>
/// The national league of a career: every club the career knows at home, the user's included.
/// The first to hear of the career's events, which it passes on to its clubs.
/// </summary>
public class League : GameStateProcessor
{
    public List<Team> teams = [];
    /// <summary>Carried through saves of old careers; nothing fills them any more.</summary>
    public List<Team> indiaTeams = [], australiaTeams = [], englandTeams = [], southAfricaTeams = [], pakistanTeams = [], bangladeshTeams = [];
    public string leagueLogo = GameManager.app.logo();
    public string leagueName = GameManager.app.shortName();
    public Team playerTeam;
    public Country? country;
    public LeagueType leagueType;

    public League(Team userTeam, LeagueType leagueType)
    {
        playerTeam = userTeam;
        this.leagueType = leagueType;
    }

    public override void onBeforeFirstSeason()
    {
        teams = TeamGenerator.getTeamsForLeague(playerTeam, leagueType);
        Tell(teams, 0, static (team, _) => team.onBeforeFirstSeason());
    }

    public override void onStartSeason(Season season)
    {
        Tell(teams, season, static (team, starting) => team.onStartSeason(starting));
        TopDivision.KeepUp(season, playerTeam);
    }

    public override void onEndSeason(Season season)
    {
        Tell(teams, season, static (team, ended) => team.onEndSeason(ended));
        VersionManager versions = GameManager.currentGame!.versionManager;
        versions.version = Math.Max(versions.version, VersionManager.GRADUAL_AGE_DECLINE_VERSION);
    }

    public override void onAnyMatchEnd(Scorecard scorecard)
    {
        Tell(teams, scorecard, static (team, match) => team.onAnyMatchEnd(match));
        MatchType type = scorecard.matchDayItem.matchType;
        if (!type.isLeagueMatch() && !type.isKnockoutCupMatch()) return;
        // Champions league visitors belong to no list of ours, yet their players tire and get hurt as well.
        foreach (Team side in (Team[])[scorecard.teamBattingFirst, scorecard.teamBattingSecond])
            if (!teams.Contains(side)) side.onAnyMatchEnd(scorecard);
    }

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        Game game = GameManager.currentGame!;
        GameManager.rirerIraz.totalMatchesPlayed++;
        Tell(teams, scorecard, static (team, match) => team.onUserMatchEnd(match));

        MatchType type = scorecard.matchDayItem.matchType;
        Season season = game.currentSeason!;
        bool veteransDecline = type.Equals(MatchType.LEAGUE_GROUP_MATCH) && !season.isChampionsLeague()
            && game.versionManager.version >= VersionManager.GRADUAL_AGE_DECLINE_VERSION;

        if (type.isLeagueMatch()) game.seasonManager.finishSimulatingRound();
        game.knockoutCupManager.onUserMatchEnd(scorecard);

        if (!veteransDecline) return;
        int completed = season.getGamesPlayedBy(playerTeam), total = season.getNumRounds();
        foreach (Team team in teams) team.applyVeteranDeclineIfDue(completed, total);
    }
}
