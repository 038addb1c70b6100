namespace Kestova.Career;

/// <summary>Filling a plan: a quick default one, empty slots, and who may bowl when nobody else can.</summary>
public partial class BowlingLineup
{
    public void assignDefaultBowlingLineup(List<Player> players)
    {
        ClearWhere(player => !isEligibleBowler(player));
        if (!lineup.Contains(null)) return;
        var pool = BestFirst(players);
        if (pool.Count > BOWLERS_NEEDED) pool.RemoveRange(BOWLERS_NEEDED, pool.Count - BOWLERS_NEEDED);
        for (int i = 0; i < lineup.Count; i++) lineup[i] ??= getBowler(pool, i);
    }

    /// <summary>
    /// Early overs go at random among those who may bowl; later ones to whoever would otherwise be left with
    /// overs that he can no longer bowl.
    /// </summary>
    public Player? getBowler(List<Player> players, int position)
    {
        int most = getNumOversPerBowler();
        var candidates = new List<Player>(players.Count);
        foreach (var player in players)
        {
            int assigned = getNumOversAssignedToBowler(player);
            if (assigned >= most || SlotOf(position) == player || SlotOf(position + 2) == player) continue;
            bool now = most == 2 ? position >= 4 && assigned == 0 : position >= 8 && assigned < 2;
            if (now || most == 4 && position >= 16 && assigned == 2) return player;
            candidates.Add(player);
        }
        return candidates.Count == 0 ? null : candidates[utils.random(candidates.Count)];
    }

    /// <summary>Better a bowler against the laws than none.</summary>
    public void fillAnyEmptySlots(List<Player> players)
    {
        for (int i = 0; i < lineup.Count; i++)
            if (!isEligibleBowler(lineup[i]) && players.Where(isEligibleBowler).MinBy(getNumOversAssignedToBowler) is { } least) lineup[i] = least;
    }

    /// <summary>Fills one over while anybody at all can bowl it.</summary>
    public Player? fillOver(int over, List<Player> eleven)
    {
        if (over < 1 || over > lineup.Count) return null;
        var bowler = eleven.Distinct().Where(isEligibleBowler)
            .OrderBy(player => whyNot(player, over, 1) == null ? 0 : SlotOf(over - 1) != player ? 1 : 2)
            .ThenBy(getNumOversAssignedToBowler)
            .ThenByDescending(player => player.getBowlingOVR())
            .FirstOrDefault();
        if (bowler != null) lineup[over - 1] = bowler;
        return bowler;
    }

    /// <summary>He did not bowl the over before and has not bowled all his overs. Overs planned for later do not count.</summary>
    internal bool HasOverLeft(Player player, int over) => SlotOf(over - 1) != player && CountBefore(player, over) < getNumOversPerBowler();

    public bool anyoneCanBowl(int over, List<Player> eleven)
    {
        foreach (var player in eleven)
            if (isEligibleBowler(player) && HasOverLeft(player, over)) return true;
        return false;
    }

    /// <summary>A second keeper may bowl when nobody else can.</summary>
    public bool mayBowlAsLastResort(Player? player, int over, List<Player> eleven, Player? keeper) =>
        player != null && player.isWicketKeeper() && player != keeper && eleven.Contains(player)
        && over >= 1 && over <= lineup.Count && HasOverLeft(player, over) && !anyoneCanBowl(over, eleven);

    public bool setLastResortBowler(int over, Player player, List<Player> eleven, Player? keeper)
    {
        if (!mayBowlAsLastResort(player, over, eleven, keeper)) return false;
        lineup[over - 1] = player;
        return true;
    }

    public Player? getMatchBowlerForOver(int over, List<Player> eleven, Player? keeper) =>
        getBowlerForOver(over) ?? (SlotOf(over) is { } player && mayBowlAsLastResort(player, over, eleven, keeper) ? player : null);

    /// <summary>Whether the rest of the innings can still be bowled within the laws once he has had this over.</summary>
    public bool leavesInningsBowlable(Player bowler, int over, List<Player> eleven)
    {
        int rest = lineup.Count - over;
        int most = getNumOversPerBowler();
        int possible = 0;
        foreach (var player in eleven.Distinct().Where(isEligibleBowler))
        {
            int left = most - CountBefore(player, over) - (player == bowler ? 1 : 0);
            int turns = player == bowler ? rest / 2 : (rest + 1) / 2;
            possible += Math.Max(0, Math.Min(left, turns));
        }
        return possible >= rest;
    }
}
