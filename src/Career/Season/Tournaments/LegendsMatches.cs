/*
 * Schedules exhibition matches against the historic sides in rotation. The manager advances an
 * index, picks the opponent and creates a three-day match, whose initPlayers then builds the
 * opposing team and the fixture; until that call both are null. A running game must be set by
 * then.
 */
namespace Kestova.Career;

/// <summary>A historic national side for exhibition matches.</summary>
public abstract class LegendaryTeam
{
    /// <summary>A new club around the side's own eleven, who play in their fixed order.</summary>
    public abstract Team generateNewPlayingTeam();

    public abstract string getTeamSpecialDescription();

    protected static Player Legend(string name, Country country, PlayerRole role, BatsmanType batting, BowlerType bowling, int age, int rating) =>
        PlayerGenerator.genLegendaryPlayer(new PlayerProfile(name, country), role, batting, bowling, age, rating);

    protected static Team Side(string name, string logo, Location town, VornColor color, Player[] eleven)
    {
        Team team = new(new TeamName("", logo), name, town, color) { useDefaultTeamLineup = true };
        // Copies the references, not the players, so each team built from one array shares them.
        team.players.AddRange(eleven);
        return team;
    }
}

/// <summary>The current legends match and whose turn it is next.</summary>
public class MatchCenterLegendsGameManager
{
    public MatchCenterLegendsMatch? currentMatch;
    public int indexOfNextLegendsMatch = -1;

    public static List<LegendaryTeam> getEligibleLegendsTeams() =>
    [
        new India2007Legends(), new SouthAfrica438Legends(), new India2002NatwestLegends(), new England2022Legends(),
        new Australia2021Legends(), new India2011ODIWorldCupLegends(), new England2019ODIWorldCupLegends(), new Australia2015ODIWorldCupLegends(),
    ];

    /// <summary>
    /// Needs scheduleNextMatch first: the starting index of -1 would stay -1 after the remainder
    /// and throw.
    /// </summary>
    public LegendaryTeam getLegendsTeamToPlayAgainst()
    {
        List<LegendaryTeam> teams = getEligibleLegendsTeams();
        return teams[indexOfNextLegendsMatch % teams.Count];
    }

    /// <summary>
    /// The index moves first because the opponent is read from it. A match still running is
    /// followed without a gap; otherwise the new one counts from midnight today. With no match,
    /// Monday 15:00 gives Monday to Thursday at 00:00; calling again on Tuesday gives Thursday to
    /// Sunday.
    /// </summary>
    public void scheduleNextMatch(DateTime now)
    {
        indexOfNextLegendsMatch++;
        DateTime start = currentMatch != null && now < currentMatch.endTime ? currentMatch.endTime : now.Date;
        currentMatch = new MatchCenterLegendsMatch(start.AddDays(3), getLegendsTeamToPlayAgainst());
        currentMatch.initPlayers();
    }
}

public class MatchCenterLegendsMatch
{
    public DateTime startTime;
    public DateTime endTime;
    public LegendaryTeam opponent;
    public Team opponentTeam = null!;
    public MatchDayCalendarItem calendarItem = null!;
    public Scorecard? scorecard;
    public bool rewardsClaimed;

    public MatchCenterLegendsMatch(DateTime endTime, LegendaryTeam opponent)
    {
        this.endTime = endTime;
        this.opponent = opponent;
        startTime = endTime.AddDays(-3);
    }

    public void initPlayers()
    {
        opponentTeam = opponent.generateNewPlayingTeam();
        calendarItem = new MatchDayCalendarItem(GameManager.currentGame!.playerTeam, opponentTeam, 1, Engine.StageClock.LocalNow, MatchType.LEGENDS_MATCH);
    }

    /// <summary>
    /// False only when the user's team won and the reward is still unclaimed; an unplayed or unwon
    /// match counts as settled.
    /// </summary>
    public bool areRewardsClaimedIfEligible() => scorecard == null || !scorecard.didUserTeamWin() || rewardsClaimed;

    public void markRewardsClaimed() => rewardsClaimed = true;
}
