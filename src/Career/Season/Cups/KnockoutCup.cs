namespace Kestova.Career;

/// <summary>A season's cup: the national knockout cup, or the champions league with its groups.</summary>
public partial class KnockoutCup
{
    public const int NOTICE_NONE = 0, NOTICE_JOINS = 1, NOTICE_DRAWN = 2, NOTICE_OUT = 3, NOTICE_WINNERS = 4;

    public int year;
    public List<KnockoutCupClub> clubs = [];
    public List<KnockoutCupRound> rounds = [];
    /// <summary>News that no screen has shown yet, one of the NOTICE values.</summary>
    public int notice;
    public bool championsLeague;
    public List<ChampionsLeagueGroup> groups = [];
    /// <summary>The user has made the draw of the groups.</summary>
    public bool groupsDrawn;
}

public class KnockoutCupClub
{
    public Team team = null!;
    /// <summary>The club's division, or the number of its champions league group.</summary>
    public int division;
    public int entryRound;
}

public class KnockoutCupRound
{
    public DateTime date;
    public bool drawn;
    public List<KnockoutCupTie> ties = [];

    public bool isComplete => drawn && ties.TrueForAll(tie => tie.isPlayed);
}

public class KnockoutCupTie
{
    public Team home = null!, away = null!;
    public Team? winner;
    public int marginRuns, marginWickets;
    /// <summary>The match gave no winner and the tie rule decided.</summary>
    public bool tied;
    /// <summary>Only on the user's ties.</summary>
    public MatchDayCalendarItem? fixture;
    public Scorecard? scorecard;

    public bool isPlayed => winner != null;
    public Team opponentOf(Team? team) => team == home ? away : home;
    public bool decidedBySuperOver => scorecard != null && scorecard.wasDecidedBySuperOver();
}

public class ChampionsLeagueGroup
{
    public string name = "";
    public List<Team> teams = [];
    /// <summary>Simulated results, two a round; none for the user's own group, which is a season.</summary>
    public List<ChampionsLeagueResult> results = [];
}

public class ChampionsLeagueResult
{
    public Team home = null!, away = null!, winner = null!;
    public int marginRuns, marginWickets;
}

/// <summary>A line of a group table, worked out when asked for.</summary>
public class ChampionsLeagueRow
{
    public Team team = null!;
    public int played, won, lost, points, tied, noResults;
    public float netRunRate;
}
