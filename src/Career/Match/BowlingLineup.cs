namespace Kestova.Career;

/// <summary>
/// Who bowls which over of an innings, with the laws of bowling: the keeper does not bowl, nobody bowls two
/// overs in a row, and nobody more than a fifth of them. Over numbers count from 1.
/// </summary>
public partial class BowlingLineup(int numOvers)
{
    /// <summary>Over how many bowlers a default plan spreads the overs.</summary>
    public const int BOWLERS_NEEDED = 5;

    /// <summary>One slot for each over; an empty one holds none.</summary>
    public List<Player?> lineup = [.. new Player?[numOvers]];

    /// <summary>The player gave or took overs himself since the whole plan was last written or cleared.</summary>
    public bool isByHand;

    public int getTotalNumbersOfOvers() => lineup.Count;

    public int getNumOversPerBowler() => OversRules.PerBowler(lineup.Count);

    public int getNumPowerPlayOvers() => OversRules.PowerPlay(lineup.Count);

    public int getDeathOversStart() => OversRules.DeathStart(lineup.Count);

    public static bool isEligibleBowler(Player? player) => player != null && !player.keepsWicket();

    private Player? SlotOf(int over) => over >= 1 && over <= lineup.Count ? lineup[over - 1] : null;

    public Player? getBowlerForOver(int over) => SlotOf(over) is { } player && isEligibleBowler(player) ? player : null;

    public List<int> getOversForPlayer(Player? player)
    {
        List<int> overs = [];
        for (int over = 1; over <= lineup.Count; over++)
            if (player != null && lineup[over - 1] == player) overs.Add(over);
        return overs;
    }

    public int getNumOversAssignedToBowler(Player? bowler) => CountBefore(bowler, lineup.Count + 1);

    public int getNumOversBowled(Player? bowler, int firstOpenOver) => CountBefore(bowler, firstOpenOver);

    private int CountBefore(Player? bowler, int over)
    {
        int count = 0;
        for (int i = 0; i < over - 1 && i < lineup.Count; i++)
            if (bowler != null && lineup[i] == bowler) count++;
        return count;
    }

    public void copy(BowlingLineup toCopy) => (lineup, isByHand) = ([.. toCopy.lineup], toCopy.isByHand);

    public bool isIncomplete() => lineup.Exists(player => !isEligibleBowler(player));

    public bool isEmpty() => lineup.TrueForAll(player => player == null);

    public List<int> getOpenOvers(List<Player> eleven)
    {
        List<int> overs = [];
        if (isEmpty()) return overs;
        for (int over = 1; over <= lineup.Count; over++)
            if (getBowlerForOver(over) is not { } bowler || !eleven.Contains(bowler)) overs.Add(over);
        return overs;
    }

    public void setBowlerForOver(int over, Player? bowler)
    {
        if (isEligibleBowler(bowler)) Put(over, bowler!);
    }

    private void Put(int over, Player bowler)
    {
        lineup[over - 1] = bowler;
        if (SlotOf(over - 1) == bowler) lineup[over - 2] = null;
        if (SlotOf(over + 1) == bowler) lineup[over] = null;
    }

    /// <summary>Takes later overs from him, the last one first, until he has no more than the laws allow.</summary>
    internal void DropSurplus(Player bowler, int over)
    {
        int surplus = getNumOversAssignedToBowler(bowler) - getNumOversPerBowler();
        for (int i = lineup.Count - 1; i >= over && surplus > 0; i--)
        {
            if (lineup[i] != bowler) continue;
            lineup[i] = null;
            surplus--;
        }
    }

    public bool toggleOver(Player bowler, int over, int firstOpenOver)
    {
        if (over < firstOpenOver || over > lineup.Count) return false;
        bool isHis = SlotOf(over) == bowler;
        if (!isHis && whyNot(bowler, over, firstOpenOver) != null) return false;
        if (isHis) lineup[over - 1] = null; else setBowlerForOver(over, bowler);
        return isByHand = true;
    }

    /// <summary>Why a bowler cannot take an over; none when he can.</summary>
    public string? whyNot(Player? bowler, int over, int firstOpenOver)
    {
        if (over < firstOpenOver) return "Bowled";
        if (!isEligibleBowler(bowler)) return "Keeps wicket";
        return SlotOf(over) == bowler ? null : Clash(bowler, over, getNumOversAssignedToBowler(bowler));
    }

    /// <summary>Nobody bowls two overs in a row, or more than his share.</summary>
    /// <param name="overInHandIsOpen">The over doesn't count against him where it is his already.</param>
    public bool hasRoomFor(Player bowler, int over, bool overInHandIsOpen) =>
        Clash(bowler, over, getNumOversAssignedToBowler(bowler) - (overInHandIsOpen && SlotOf(over) == bowler ? 1 : 0)) == null;

    private string? Clash(Player? bowler, int over, int assigned)
    {
        if (SlotOf(over - 1) == bowler) return $"Bowls over {over - 1}";
        if (SlotOf(over + 1) == bowler) return $"Bowls over {over + 1}";
        int most = getNumOversPerBowler();
        return assigned >= most ? $"Has {most} already" : null;
    }

    public void removePlayerFromLineup(Player player) => ClearWhere(slot => slot == player);

    public void removePlayersNotIn(List<Player> eligiblePlayers) => ClearWhere(slot => !eligiblePlayers.Contains(slot));

    private void ClearWhere(Func<Player, bool> goes)
    {
        for (int i = 0; i < lineup.Count; i++)
            if (lineup[i] is { } player && goes(player)) lineup[i] = null;
    }

    /// <summary>His overs go to others, the best bowler first.</summary>
    public void replacePlayerInLineup(Player player, List<Player> eleven)
    {
        var overs = getOversForPlayer(player);
        removePlayerFromLineup(player);
        var others = BestFirst(eleven.Where(other => other != player));
        foreach (int over in overs)
            if (others.Find(other => whyNot(other, over, 1) == null) is { } heir) setBowlerForOver(over, heir);
    }

    /// <param name="overToClearFrom">A place in the list: as many overs stay.</param>
    public void clear(int overToClearFrom)
    {
        isByHand = false;
        for (int i = Math.Max(0, overToClearFrom); i < lineup.Count; i++) lineup[i] = null;
    }

    /// <summary>Rain takes overs: the plan ends earlier, and nobody keeps more than the shorter innings allows.</summary>
    public void shortenTo(int overs, int oversBowled)
    {
        if (overs < 1 || overs >= lineup.Count) return;
        lineup.RemoveRange(overs, lineup.Count - overs);
        int most = getNumOversPerBowler();
        for (int i = oversBowled; i < lineup.Count; i++)
            if (CountBefore(lineup[i], i + 1) >= most) lineup[i] = null;
    }

    private static List<Player> BestFirst(IEnumerable<Player> players) =>
        players.Where(isEligibleBowler).OrderByDescending(player => player.getBowlingOVR()).ToList();
}
