namespace Kestova.Career;

/// <summary>The national league of a career: every club the career knows at home, the user's included.</summary>
public partial class League : GameStateProcessor
{
    public List<Team> teams = [];
    public List<Team> indiaTeams = [], australiaTeams = [], englandTeams = [], southAfricaTeams = [], pakistanTeams = [], bangladeshTeams = [];
    public string leagueLogo = AppConfig.logo;
    public string leagueName = AppConfig.shortName;
    public Team playerTeam;
    public Country country = null!;
    public LeagueType leagueType;

    public League(Team userTeam, LeagueType leagueType)
    {
        playerTeam = userTeam;
        this.leagueType = leagueType;
    }
}
