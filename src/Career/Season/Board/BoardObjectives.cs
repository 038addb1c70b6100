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
    /// <summary>The club to beat, or the first visitors.</summary>
    public string team = "";
    public int reward;
    public int result;
    public bool claimed;
    public string season = "";
    public string doneLine = "";
    /// <summary>The kind of trait that the fans' pack gave; empty until somebody has it.</summary>
    public string given = "";
}

/// <summary>The board's objectives of the season: one for the league, one for the cup, one for the fans.</summary>
public partial class BoardObjectives
{
    public const int OPEN = 0, MET = 1, MISSED = 2;

    public List<BoardObjective> current = [];
    /// <summary>Those of the league season whose rewards wait until its Champions League is over, too.</summary>
    public List<BoardObjective> waiting = [];
    /// <summary>This and the value after it are only carried through saves of old careers.</summary>
    public bool allThreeClaimed;
    public int allThreeWaiting;
    /// <summary>The user has looked at the board since the objectives were set.</summary>
    public bool seen;
    public int year;
    public bool championsLeague;
    public string lastFansKind = "";

    /// <summary>The traits of which the fans give one.</summary>
    public static readonly List<Type> FansPackPool =
    [
        typeof(BigHitterAttribute), typeof(TheWallAttribute), typeof(FinisherAttribute), typeof(ThrivesAgainstSpinAttribute),
        typeof(ThrivesAgainstSeamAttribute), typeof(SpecialistChasingAttribute), typeof(SpecialistBattingFirstAttribute),
        typeof(FlatTrackBully), typeof(ThrivesOnCrackedPitches), typeof(ThrivesOnGreenBelts), typeof(ThrivesAgainstNewBall),
        typeof(DeathBowlerAttribute), typeof(PartnershipBreakerAttribute), typeof(StockBowlerAttribute),
        typeof(SpeedsterBowlerAttribute), typeof(PowerplaySpecialistAttribute), typeof(UnconventionalActionBowler),
    ];

    public bool IsFor(Season? season) =>
        season != null && current.Count > 0 && year == season.year && championsLeague == season.isChampionsLeague();

    public bool HasSomethingToClaim => current.Exists(objective => objective is { result: MET, claimed: false });

    public bool ShowAlert => HasSomethingToClaim || (current.Count > 0 && !seen);

    public string BoardWants(Season? season) =>
        IsFor(season) && current.Find(objective => objective.slot == BoardRules.League) is { } league ? BoardRules.BoardWants(league.title) : "";

    public int CashOf(BoardObjective objective) => objective.slot == BoardRules.League ? objective.reward : 0;

    private bool CanClaim(BoardObjective? objective) =>
        objective is { result: MET, claimed: false } && (current.Contains(objective) || waiting.Contains(objective));

    /// <summary>Pays the reward of a met league or cup objective, once.</summary>
    public bool Collect(Game game, BoardObjective? objective)
    {
        if (!CanClaim(objective) || objective!.slot == BoardRules.Fans) return false;
        if (objective.slot == BoardRules.League) game.bank.processOtherIncome(CashOf(objective));
        else if (objective.slot == BoardRules.Cup) game.wheelOfFortuneManager.addAdditionalSpins(BoardRules.CupSpins);
        objective.claimed = true;
        return true;
    }

    /// <summary>Gives the fans' pack to a player. Marked as claimed only once he has it, so that a failure costs nothing.</summary>
    public bool CollectPack(Game game, BoardObjective? objective, Player? player, PlayerAttributeTrainingItem? pack)
    {
        if (!CanClaim(objective) || objective!.slot != BoardRules.Fans || player == null || pack == null) return false;
        pack.applyToPlayer(player);
        (objective.claimed, objective.given) = (true, pack.attribute.GetType().Name);
        return true;
    }

    /// <summary>The fans' pack of a season: the same however often it is asked for, since it follows from the season's label. One that was given keeps its trait.</summary>
    public PlayerAttributeTrainingItem PackFor(BoardObjective objective)
    {
        int index = (int)(Math.Abs((long)LabelHash(objective.season ?? "")) % 1000);
        PlayerAttribute trait = PlayerAttribute.getUpgradablePositiveAttributeForIndex(index, PlayerAttributeTrainingItem.Squad(),
            objective.given.Length > 0 ? FansPackPool.FindAll(kind => kind.Name == objective.given) : FansPackPool);
        trait.attributeLevel = BoardRules.FansPackLevel;
        return new PlayerAttributeTrainingItem(trait);
    }

    private static int LabelHash(string label)
    {
        int even = 5381, odd = 5381;
        for (int i = 0; i < label.Length; i++)
        {
            if (i % 2 == 0) even = unchecked(even * 33) ^ label[i];
            else odd = unchecked(odd * 33) ^ label[i];
        }
        return unchecked(even + odd * 1566083941);
    }
}
