namespace Kestova.Career;

/// <summary>
/// One innings: who bats and bowls, the overs, the two batters at the crease and the line that tells of
/// the last ball. A super over is a pair of innings of one over and two wickets.
/// </summary>
public partial class Inning
{
    public const int WICKETS = 10;
    public const int SUPER_OVER_WICKETS = 2;

    /// <summary>The result of a ball that got a batter out.</summary>
    public const int WICKET = -1;

    public Team battingTeam;
    public Team bowlingTeam;
    public BattingEleven battingEleven;
    public BowlingEleven bowlingEleven;
    public List<Over> overs = [];
    public BowlingLineup bowlingLineup;

    /// <summary>Kept for saved careers; play reads the bowler of an over from the line-up.</summary>
    public Bowler? currentBowler;

    /// <summary>The batters at the crease; a new one takes the slot of the one who is out.</summary>
    public Batter bat1 = null!;
    public Batter bat2 = null!;
    public int bat1AggressionValue = AggressionLevel.NEUTRAL1.value;
    public int bat2AggressionValue = AggressionLevel.NEUTRAL1.value;

    /// <summary>1 or 2: the batter whose bar a free hit raised; 0 when none.</summary>
    public int freeHitBoostedBatter;
    public bool freeHitBarMoved;
    public bool lastBallSavedByFreeHit;
    public int nextBatsman = 2;
    public int runsScored;
    public int wickets;
    public string previousBallBowledDescription { get; set { (field, lastBallWords) = (value, null); } } = "Let's get started!";

    /// <summary>How the commentary put that line: a match that goes on another day reads the same.</summary>
    public string? lastBallWords;
    public int previousBallBowledResult;

    /// <summary>A ball is recorded, but the next batter is not in and the ends are not changed.</summary>
    public bool needsToRunCleanup;
    public Over? currentOver;
    public MatchType? matchType;
    public StaticInningState battingState = null!;
    public bool startInningsApplauseDone;
    public PartnershipsManager? partnershipsManager;
    public bool isSuperOver;

    /// <summary>Overs of the innings after rain; 0 when it was not shortened.</summary>
    public int rainOvers;
    public bool closedByRain;

    /// <summary>The over for which the user is choosing a bowler; 0 when none.</summary>
    public int overBeingChosen;

    /// <summary>Out last; a review can bring him back.</summary>
    public Batter? lastWicket;

    /// <summary>Without given players the starting elevens play.</summary>
    public Inning(Team battingTeam, Team bowlingTeam, MatchType? matchType, string pitchType, List<Player>? batting, List<Player>? bowling)
    {
        (this.battingTeam, this.bowlingTeam, this.matchType) = (battingTeam, bowlingTeam, matchType);
        battingEleven = new BattingEleven(batting ?? battingTeam.getStartingEleven(pitchType));
        bowlingEleven = new BowlingEleven(bowling ?? bowlingTeam.getStartingEleven(pitchType));
        bowlingLineup = PlanBowling();
        StartBatting();
    }

    /// <summary>One innings of a super over.</summary>
    public Inning(Team battingTeam, Team bowlingTeam, MatchType? matchType, List<Player> battingOrder, Player bowler, string pitchType, List<Player>? bowling)
    {
        (this.battingTeam, this.bowlingTeam, this.matchType) = (battingTeam, bowlingTeam, matchType);
        isSuperOver = true;
        startInningsApplauseDone = true;
        battingEleven = new BattingEleven(battingOrder);
        bowlingEleven = new BowlingEleven(bowling ?? bowlingTeam.getStartingEleven(pitchType));
        bowlingLineup = new BowlingLineup(1);
        bowlingLineup.setBowlerForOver(1, bowler);
        bat1AggressionValue = bat2AggressionValue = AggressionLevel.AGGRESSIVE.value;
        StartBatting();
    }

    /// <summary>
    /// The computer gets a whole plan and rethinks it over by over. The user's own plan is made for 20 overs;
    /// in a shorter match he picks each bowler as the over comes.
    /// </summary>
    private BowlingLineup PlanBowling()
    {
        var plan = new BowlingLineup(getFormatOvers());
        if (!bowlingTeam.isUserTeam()) plan.assignDefaultBowlingLineup(bowlingEleven.players);
        else if (getFormatOvers() == 20)
        {
            var own = GameManager.currentGame.bowlingLineup;
            own.removePlayersNotIn(bowlingEleven.players);
            plan.copy(own);
        }
        else if (GameManager.simulateGames) plan.assignDefaultBowlingLineup(bowlingEleven.players);
        return plan;
    }

    private void StartBatting()
    {
        (bat1, bat2) = (battingEleven[0], battingEleven[1]);
        bat1.onStrike();
        bat2.offStrike();
        var field = GameManager.currentGame?.fieldSetups is [var first, ..] ? first : FieldSetup.ATTACKING_SPIN_FIELD_RESTRICTION;
        battingState = new StaticInningState { onStrike = bat1, offStrike = bat2, onStrikeField = field, offStrikeField = field };
        if (bowlingTeam.isUserTeam() && !isSuperOver) setUserFieldStep(FieldType.NEUTRAL);
    }

    public PartnershipsManager Partnerships => partnershipsManager ??= new PartnershipsManager();

    public List<Partnership> getPartnerships() =>
        Partnerships.computeInitialPartnerships(battingEleven, overs, isEndOfInning());

    public string getScoreForDisplay() => GameManager.currentGame?.simulationSettings.runsWicketsReversed == true
        ? $"{wickets} / {runsScored}"
        : $"{runsScored} / {wickets}";
}

/// <summary>The innings batting first, of the match or of a super over.</summary>
public sealed class FirstInning : Inning
{
    public FirstInning(Team battingTeam, Team bowlingTeam, MatchType? matchType, string pitchType)
        : base(battingTeam, bowlingTeam, matchType, pitchType, null, null) { }

    public FirstInning(Team battingTeam, Team bowlingTeam, MatchType? matchType, List<Player> battingOrder, Player bowler, string pitchType, List<Player>? bowling)
        : base(battingTeam, bowlingTeam, matchType, battingOrder, bowler, pitchType, bowling) { }
}

/// <summary>A chase.</summary>
public sealed class SecondInning : Inning
{
    /// <summary>The target of a super-over chase whose first innings is still on.</summary>
    public const int UnknownTarget = int.MaxValue;

    /// <summary>The score that wins.</summary>
    public int runsToWin;

    public SecondInning(Team battingTeam, Team bowlingTeam, MatchType? matchType, int runsToWin, string pitchType, List<Player>? batting, List<Player>? bowling)
        : base(battingTeam, bowlingTeam, matchType, pitchType, batting, bowling) => this.runsToWin = runsToWin;

    public SecondInning(Team battingTeam, Team bowlingTeam, MatchType? matchType, List<Player> battingOrder, Player bowler, string pitchType, List<Player>? bowling)
        : base(battingTeam, bowlingTeam, matchType, battingOrder, bowler, pitchType, bowling) => runsToWin = UnknownTarget;

    public override bool isEndOfInning() => base.isEndOfInning() || runsScored >= runsToWin;

    public int getRunsRemaining() => Math.Max(0, runsToWin - runsScored);

    /// <summary>Runs an over, to one decimal place.</summary>
    public double getRequiredRunRate()
    {
        int needed = getRunsRemaining();
        double oversLeft = getNumOversInMatch() - getOversCompleted() - getCurrentOverBallsBowled() / 6.0;
        return needed == 0 || oversLeft <= 0 ? 0 : Math.Round(needed / oversLeft, 1, MidpointRounding.ToEven);
    }

    public int getTarget() => runsToWin;

    public void setRunsToWin(int runs) => runsToWin = runs;
}

/// <summary>The two batters at the crease, each with the field set for him.</summary>
public sealed class StaticInningState
{
    public Batter onStrike = null!;
    public Batter offStrike = null!;
    public FieldSetup onStrikeField = null!;
    public FieldSetup offStrikeField = null!;

    public void switchBatsmen()
    {
        (onStrike, offStrike) = (offStrike, onStrike);
        (onStrikeField, offStrikeField) = (offStrikeField, onStrikeField);
        onStrike.onStrike();
        offStrike.offStrike();
    }
}
