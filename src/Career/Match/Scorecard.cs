using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The record of one match: both innings, the super overs, what rain did, and who played for whom.</summary>
public partial class Scorecard
{
    public enum State
    {
        MATCH_NOT_STARTED,
        FIRST_INNINGS,
        /// <summary>Super overs are played in it, too.</summary>
        SECOND_INNINGS,
        MATCH_ENDED,
    }

    /// <summary>Super overs after which a level match is a tie.</summary>
    public const int MAX_SUPER_OVERS = 3;

    public static readonly List<Inning> NoSuperOvers = [];

    public Team teamBattingFirst;
    public Team teamBattingSecond;
    public MatchDayCalendarItem matchDayItem;

    /// <summary>None before the start.</summary>
    public Inning firstInning = null!;

    /// <summary>The chase; none before it begins. A finished match always has one.</summary>
    public Inning secondInning = null!;

    /// <summary>What the user's prepared pitch adds to the skills of suited bowlers, and the surface it was.</summary>
    public int pitchSurfaceBoost;
    public string pitchBoostSurface = "";

    /// <summary>What a prepared flat track adds to both batting skills.</summary>
    public int pitchBattingOVRBoost;

    /// <summary>Running time of the program, in seconds.</summary>
    public float matchStartTime;
    public float matchEndTime;
    public List<Player> playersInjured = [];

    /// <summary>Man of the match; none before the end and for a no result.</summary>
    public Player? MOTM;

    /// <summary>In pairs: the side batting first, then the chase.</summary>
    public List<Inning> superOverInnings = [];

    /// <summary>What rain did; none when it stayed dry.</summary>
    public RainStop? rain;

    /// <summary>Metres of the longest six of the user's live match.</summary>
    public int longestSix;
    public State SCORECARD_STATE;

    public Scorecard(MatchDayCalendarItem fixture, Team battingFirst)
    {
        matchDayItem = fixture;
        (teamBattingFirst, teamBattingSecond) = battingFirst == fixture.homeTeam
            ? (fixture.homeTeam, fixture.awayTeam)
            : (fixture.awayTeam, fixture.homeTeam);
    }

    private MatchType? Type => matchDayItem?.matchType;

    public int getFormatOvers() => Type?.getNumOversInMatch() ?? 20;

    public Inning startFirstInnings()
    {
        matchStartTime = (float)StageClock.Running;
        SCORECARD_STATE = State.FIRST_INNINGS;
        firstInning = new FirstInning(teamBattingFirst, teamBattingSecond, Type, PitchPhase.PitchOf(this));
        if (VornAnalytics.isUserMatch(this)) VornAnalytics.logEvent(LogKeys.EVENT_FIRST_INNING_BEGIN);
        return firstInning;
    }

    public Inning startSecondInnings(int runsToWin)
    {
        SCORECARD_STATE = State.SECOND_INNINGS;
        secondInning = new SecondInning(teamBattingSecond, teamBattingFirst, Type, runsToWin, PitchPhase.PitchOf(this),
            ElevenOf(teamBattingSecond), ElevenOf(teamBattingFirst));
        if (VornAnalytics.isUserMatch(this) && !isNoResult()) VornAnalytics.logEvent(LogKeys.EVENT_SECOND_INNING_BEGIN);
        return secondInning;
    }

    public Inning currentInning => SCORECARD_STATE switch
    {
        State.FIRST_INNINGS => firstInning,
        State.SECOND_INNINGS => currentSuperOverInning() ?? secondInning,
        State.MATCH_ENDED => secondInning,
        _ => throw new VornShouldNotBeHereException(),
    };

    public bool isEndOfMatch()
    {
        if (SCORECARD_STATE == State.MATCH_ENDED) return true;
        if (secondInning == null || !secondInning.isEndOfInning()) return false;
        return !isLevelAfterTwoInnings() || getSuperOverWinnerOrNull() != null || superOversCompleted() >= MAX_SUPER_OVERS;
    }

    /// <summary>Closes the record, once.</summary>
    public void endMatch()
    {
        if (SCORECARD_STATE == State.MATCH_ENDED) return;
        matchEndTime = (float)StageClock.Running;
        SCORECARD_STATE = State.MATCH_ENDED;
        MOTM = isNoResult() ? null : computeMOTM();
        firstInning.partnershipsManager = null;
        secondInning.partnershipsManager = null;
        foreach (var inning in superOvers) inning.partnershipsManager = null;
    }

    /// <summary>Who plays for a club: a computer club keeps the eleven it began the match with.</summary>
    public List<Player> ElevenOf(Team team)
    {
        var starting = team.getStartingEleven(PitchPhase.PitchOf(this));
        return Fielded(team) is { } fielded && (fielded.Count != starting.Count || !starting.TrueForAll(fielded.Contains)) ? fielded : starting;
    }

    public List<Player>? Fielded(Team? team)
    {
        if (team == null || firstInning == null || team.isUserTeam()) return null;
        var players = team == teamBattingFirst
            ? firstInning.battingEleven.batters.ConvertAll(batter => batter.batsman)
            : firstInning.bowlingEleven.players;
        return players is { Count: 11 } && !players.Contains(null!) ? players : null;
    }

    public Team opponentOf(Team? team) => team == teamBattingFirst ? teamBattingSecond : teamBattingFirst;

    public bool isTeamPlaying(Team? team) => team != null && (team == teamBattingFirst || team == teamBattingSecond);

    public Batter? getBatterObjectForPlayer(Player player) => BatterIn(firstInning, player) ?? BatterIn(secondInning, player);

    public Bowler? getBowlerObjectForPlayer(Player player) =>
        firstInning?.bowlingEleven.getBowlerForPlayer(player) ?? secondInning?.bowlingEleven.getBowlerForPlayer(player);

    private static Batter? BatterIn(Inning? inning, Player player) => inning?.battingEleven.batters.Find(batter => batter.batsman == player);

    /// <summary>Remembers the pitch that the user's groundsman has prepared.</summary>
    public void CapturePitchBoost(Stadium stadium)
    {
        var pitch = stadium.selectedPitchConditions;
        pitchBattingOVRBoost = pitch.isFlatTrack() ? stadium.PitchStrength(pitch) : 0;
        pitchSurfaceBoost = Stadium.HasPitchBoost(pitch) && !pitch.isFlatTrack() ? stadium.PitchStrength(pitch) : 0;
        pitchBoostSurface = pitch.type;
    }

    /// <summary>Only old careers hold a surface boost on a flat track.</summary>
    public int PitchConsistencyBoost() => pitchBoostSurface == PitchConditions.FLAT_TRACK.type ? pitchSurfaceBoost : 0;

    public int PitchBowlingBoost(BowlingStyle? style)
    {
        if (style == null || pitchSurfaceBoost == 0) return 0;
        bool suits = style.isSpin() && pitchBoostSurface == PitchConditions.CRACKED_AND_UNEVEN.type
            || style.isSeam() && pitchBoostSurface == PitchConditions.GREEN_BELT.type;
        return suits ? pitchSurfaceBoost : 0;
    }
}
