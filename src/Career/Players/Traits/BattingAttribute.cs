namespace Kestova.Career;

/// <summary>A trait that changes how a man bats.</summary>
public abstract class BattingAttribute(string name) : PlayerAttribute(name)
{
    private const int NewBallOvers = 6;

    // Shared by every player who has them: none of these has a level.
    public static readonly PoorAgainstSpinAttribute POOR_AGAINST_SPIN = new();
    public static readonly PoorAgainstSeamAttribute POOR_AGAINST_SEAM = new();
    public static readonly PoorAgainstNewBallAttribute POOR_AGAINST_NEW_BALL = new();
    public static readonly PoorOnCrackedPitchesAttribute POOR_ON_CRACKED_PITCHES = new();
    public static readonly PoorOnGreenBeltsAttribute POOR_ON_GREEN_BELTS = new();
    public static readonly BattingOutOfPositionAttribute BATTING_OUT_OF_POSITION_NEW = new("Out Of Position");

    /// <summary>The name that older careers know the same trait by.</summary>
    public static readonly BattingOutOfPositionAttribute BATTING_OUT_OF_POSITION_OLD = new("Wrong Position");
    public static readonly InFormBattingAttribute BATTING_IN_FORM = new();

    public override bool suitsRole(PlayerRole role) => !role.Equals(PlayerRole.BOWLER);

    public new static List<PlayerAttribute> getAllAttributes() =>
    [
        new BigHitterAttribute(), new TheWallAttribute(), new FinisherAttribute(), new ThrivesAgainstSpinAttribute(),
        new ThrivesAgainstSeamAttribute(), new SpecialistChasingAttribute(), new SpecialistBattingFirstAttribute(), new FlatTrackBully(),
        new ThrivesOnCrackedPitches(), new ThrivesOnGreenBelts(), new ThrivesAgainstNewBall(), new MiddleOversMaestroAttribute(),
        new EyeInAttribute(),
        POOR_AGAINST_SEAM, POOR_AGAINST_SPIN, POOR_AGAINST_NEW_BALL, POOR_ON_CRACKED_PITCHES, POOR_ON_GREEN_BELTS,
    ];

    public static PlayerAttribute? getRandomAttribute(PlayerRole role, BattingPosition position, BowlerType? bowlerType) =>
        getRandomSuiting(getAllAttributes(), role, position, bowlerType);

    /// <summary>To draw from: the two specialists stand in it twice.</summary>
    public static List<PlayerAttribute> getTopOrderBattingAttributes() =>
    [
        new ThrivesAgainstNewBall(), new ThrivesAgainstSeamAttribute(), new SpecialistChasingAttribute(), new SpecialistBattingFirstAttribute(),
        new TheWallAttribute(), new SpecialistChasingAttribute(), new SpecialistBattingFirstAttribute(),
    ];

    public static List<PlayerAttribute> getLowerOrderBattingAttributes() => [new BigHitterAttribute(), new FinisherAttribute()];

    // The situations in which these traits count.

    protected static bool FacesSpin(Scorecard scorecard) => styleFaced(scorecard)?.isSpin() == true;

    protected static bool FacesSeam(Scorecard scorecard) => styleFaced(scorecard)?.isSeam() == true;

    /// <summary>Six overs in a match of any length, unlike the powerplay.</summary>
    protected static bool IsBallNew(Scorecard scorecard) =>
        scorecard.currentInning is { isSuperOver: false, currentOver.overNumber: <= NewBallOvers };

    protected static PitchConditions PitchOf(Scorecard scorecard) => scorecard.matchDayItem.getPitchConditions();

    private static BowlingStyle? styleFaced(Scorecard scorecard) => scorecard.currentInning.getCurrentBowler()?.player.bowlerType?.style;
}
