namespace Kestova.Career;

/// <summary>The mark behind a player's name: captain, keeper, or both.</summary>
public static class PlayerMarks
{
    public const string Captain = "(c)";
    public const string Keeper = "(wk)";
    public const string CaptainKeeper = "(c & wk)";

    /// <summary>Behind the batter on strike.</summary>
    public const string OnStrike = "*";

    public static string Mark(bool captain, bool keeper) => (captain, keeper) switch
    {
        (true, true) => CaptainKeeper,
        (true, false) => Captain,
        (false, true) => Keeper,
        _ => "",
    };

    public static string Name(string name, string? mark) => string.IsNullOrEmpty(mark) ? name : $"{name} {mark}";

    public static bool IsCaptain(Player? player, Team? team) => player != null && team?.teamCaptain == player;

    /// <summary>The first wicket-keeper of an eleven, or the user's stand-in if he plays in it.</summary>
    public static Player? KeeperOf(IEnumerable<Player>? eleven)
    {
        if (eleven == null) return null;
        return GameManager.currentGame?.league?.playerTeam is { } club ? club.keeperOf(eleven) : eleven.FirstOrDefault(player => player?.isWicketKeeper() == true);
    }

    /// <summary>The eleven in which a club's players are marked.</summary>
    public static List<Player> ElevenOf(Team? team) =>
        team == null ? [] : team.players.Count <= BattingSlots.XI ? [.. team.players] : team.getStartingEleven();

    public static string MarkFor(Player? player)
    {
        if (player == null) return "";
        Team? club = player.team;
        return MarkIn(player, club, ElevenOf(club));
    }

    public static string MarkIn(Player? player, Team? team, IEnumerable<Player>? eleven) =>
        player == null ? "" : Mark(IsCaptain(player, team), KeeperOf(eleven) == player);

    public static string MarkIn(Player? player, Team? team, BattingEleven? battingEleven) =>
        MarkIn(player, team, battingEleven?.batters.Select(batter => batter.batsman));

    /// <summary>In a match its own elevens decide who keeps wicket.</summary>
    public static string MarkInMatch(Player? player, Scorecard? scorecard)
    {
        if (player != null && scorecard?.firstInning is { } innings)
        {
            if (innings.battingEleven.batters.Exists(batter => batter.batsman == player)) return MarkIn(player, innings.battingTeam, innings.battingEleven);
            if (innings.bowlingEleven.players.Contains(player)) return MarkIn(player, innings.bowlingTeam, innings.bowlingEleven.players);
        }
        return MarkFor(player);
    }

    /// <summary>In the match the user is playing now.</summary>
    public static string MarkLive(Player? player) => MarkInMatch(player, GameManager.currentGame?.currentUserMatchController?.scorecard);

    public static string NameFor(Player player) => Name(player.name, MarkFor(player));
}
