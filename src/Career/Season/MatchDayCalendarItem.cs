namespace Kestova.Career;

public abstract class CalendarItem
{
    public DateTime dateTime;
}

/// <summary>One fixture of any competition.</summary>
public class MatchDayCalendarItem : CalendarItem
{
    public Team homeTeam;
    public Team awayTeam;
    /// <summary>The fixture's number in its competition: the place in a season's calendar, the round of a tournament.</summary>
    public int matchNumber;
    public WeatherConditions weatherConditions;
    public PitchConditions pitchConditions;
    public MatchType matchType;
    public PVPUser? opponentUser;
    /// <summary>The home ground's level when the match began; 0 until then.</summary>
    public int groundLevel;

    public MatchDayCalendarItem(Team home, Team away, int matchNumber, DateTime date)
        : this(home, away, matchNumber, date, MatchType.LEAGUE_GROUP_MATCH) { }

    public MatchDayCalendarItem(Team home, Team away, int matchNumber, DateTime date, MatchType matchType, PVPUser? opponentUser = null)
    {
        homeTeam = home;
        awayTeam = away;
        this.matchNumber = matchNumber;
        dateTime = date;
        this.matchType = matchType;
        this.opponentUser = opponentUser;
        weatherConditions = WeatherConditions.generateRandomWeatherConditions();
        pitchConditions = PitchConditions.generateRandomGroundConditions();
    }

    public Team opponentOf(Team? team) => team == homeTeam ? awayTeam : homeTeam;

    public bool isUserTeamGame() => homeTeam.isUserTeam() || awayTeam.isUserTeam();

    /// <summary>At the user's ground the pitch his groundsman has chosen now, elsewhere the fixture's own.</summary>
    public PitchConditions getPitchConditions() =>
        homeTeam.isUserTeam() ? GameManager.currentGame!.stadium.selectedPitchConditions : pitchConditions;

    public PitchConditions getPitchConditions(bool begun) => begun && pitchConditions != null ? pitchConditions : getPitchConditions();

    /// <summary>From here on a change of the groundsman's choice no longer touches this match.</summary>
    public void lockInPitchConditions() => pitchConditions = getPitchConditions();

    /// <summary>A match of an unknown kind could be played but never filed.</summary>
    public void OnDeserialized()
    {
        if (matchType?.isKnown() != true) matchType = MatchType.LEAGUE_GROUP_MATCH;
    }

    public override string ToString() => $"{matchNumber} {homeTeam.name} {awayTeam.name}";
}
