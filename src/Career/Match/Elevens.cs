using System.Collections;

namespace Kestova.Career;

public sealed class BattingEleven(List<Player> players) : IEnumerable<Batter>
{
    /// <summary>In batting order.</summary>
    public List<Batter> batters = players.ConvertAll(player => new Batter(player));

    public Batter this[int index]
    {
        get => batters[index];
        set => batters[index] = value;
    }

    public List<Batter>.Enumerator GetEnumerator() => batters.GetEnumerator();
    IEnumerator<Batter> IEnumerable<Batter>.GetEnumerator() => batters.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => batters.GetEnumerator();
}

public sealed class BowlingEleven(List<Player> players) : IEnumerable<Bowler>
{
    public List<Player> players = players;

    /// <summary>One for each player, also for those who never bowl.</summary>
    public List<Bowler> bowlers = players.ConvertAll(player => new Bowler(player));

    public Bowler this[int index]
    {
        get => bowlers[index];
        set => bowlers[index] = value;
    }

    public Bowler? getBowlerForPlayer(Player? player)
    {
        if (player == null) return null;
        foreach (var bowler in bowlers)
            if (bowler.player == player) return bowler;
        return null;
    }

    public List<Bowler>.Enumerator GetEnumerator() => bowlers.GetEnumerator();
    IEnumerator<Bowler> IEnumerable<Bowler>.GetEnumerator() => bowlers.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => bowlers.GetEnumerator();
}
