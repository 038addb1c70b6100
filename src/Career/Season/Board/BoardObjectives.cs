namespace Kestova.Career;

/// <summary>One of the three things the board wants this season.</summary>
public class BoardObjective
{
    public string slot = "";
    public string kind = "";
    public string title = "";
    public int target;
    public int progress;
    /// <summary>The squad's strength rank in its division when the objective was set.</summary>
    public int rank;
    public string team = "";
    public int reward;
    public int result;
    public bool claimed;
    public string season = "";
    public string doneLine = "";
}

/// <summary>The board's objectives of the season: set, counted, settled and paid.</summary>
public partial class BoardObjectives
{
    public const int OPEN = 0, MET = 1, MISSED = 2;

    public List<BoardObjective> current = [];
    public List<BoardObjective> waiting = [];
    public bool allThreeClaimed;
    public int allThreeWaiting;
    public bool seen;
    public int year;
    public bool championsLeague;
    public string lastFansKind = "";

    public static readonly IReadOnlyList<Type> FansPackPool =
    [
        typeof(BigHitterAttribute), typeof(TheWallAttribute), typeof(FinisherAttribute), typeof(ThrivesAgainstSpinAttribute),
        typeof(ThrivesAgainstSeamAttribute), typeof(SpecialistChasingAttribute), typeof(SpecialistBattingFirstAttribute),
        typeof(FlatTrackBully), typeof(ThrivesOnCrackedPitches), typeof(ThrivesOnGreenBelts), typeof(ThrivesAgainstNewBall),
        typeof(DeathBowlerAttribute), typeof(PartnershipBreakerAttribute), typeof(StockBowlerAttribute),
        typeof(SpeedsterBowlerAttribute), typeof(PowerplaySpecialistAttribute), typeof(UnconventionalActionBowler),
    ];
}
