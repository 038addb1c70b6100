namespace Kestova.Career;

/// <summary>
/// A cricket club. The league passes the career's events on to it, and it to its players. For the user's
/// club the first eleven of the squad play, in batting order; a computer club picks its eleven.
/// </summary>
public partial class Team : GameStateProcessor
{
    /// <summary>The fewest active players a club keeps.</summary>
    public const int MIN_SQUAD = 11;
    private const int ElevenSize = 11;

    public string name;

    /// <summary>The name that it began with, once the user has given it another.</summary>
    public string? foundedAs;
    public Location location;
    public TeamName teamName;
    public VornColor color;

    /// <summary>Path of the crest.</summary>
    public string spriteName;

    /// <summary>The squad, in batting order.</summary>
    public List<Player> players = [];
    public Player? teamCaptain;

    /// <summary>Keeps wicket when the eleven holds no wicket-keeper.</summary>
    public Player? standInKeeper;

    /// <summary>Season year of a broken promise of the captain's armband; 0 for never.</summary>
    public int armbandPromiseBrokenIn;

    /// <summary>Players who left the user's club; they may play for another one now.</summary>
    public List<Player> formerPlayers = [];

    /// <summary>The squad's order is the eleven for a computer club too.</summary>
    public bool useDefaultTeamLineup;

    public Team(TeamName teamName, string name, Location location, VornColor color)
    {
        this.teamName = teamName;
        this.name = name;
        this.location = location;
        this.color = color;
        spriteName = teamName.spriteName;
    }

    public Team(TeamName teamName, Location location)
        : this(teamName, $"{location.teamPrefix} {teamName.displayPostfix}", location, VornColor.getRandomTeamColor()) { }

    public Country country => location.country;

    /// <summary>For draws about the club: a new name must not be a new throw of the dice.</summary>
    public string seedName => foundedAs ?? name;

    public void Rename(string to)
    {
        foundedAs ??= name;
        name = to;
    }

    public Division division => GameManager.currentGame.divisions.Find(d => d.teams.Contains(this))
        ?? throw new InvalidOperationException(
            $"{name} not present in divisions. Current division: {GameManager.currentSeason.division.divisonNumber}");

    public void OnDeserialized() => formerPlayers ??= [];

    public bool isUserTeam() => GameManager.currentGame?.league?.playerTeam == this;

    public List<Player> getInjuredPlayers() => players.FindAll(player => player.injuryStatus.isCurrentlyInjured);

    public bool isStandInKeeping()
    {
        if (standInKeeper == null) return false;
        List<Player> eleven = getStartingEleven();
        return eleven.Contains(standInKeeper) && !eleven.Exists(player => player.isWicketKeeper());
    }

    public Player? keeperOf(IEnumerable<Player?> eleven)
    {
        bool standsIn = false;
        foreach (var player in eleven)
        {
            if (player == null) continue;
            if (player.isWicketKeeper()) return player;
            standsIn |= player == standInKeeper;
        }
        return standsIn ? standInKeeper : null;
    }

    /// <summary>While the user's match is on: his eleven is read anew for every innings.</summary>
    public bool isSquadLocked => isUserTeam() && MatchController.isMatchOn();

    /// <summary>Whether an eleven would be left. A locked squad keeps him for as long as the match lasts, whatever this says.</summary>
    public bool canLosePlayer(Player player) => player.isRetired || players.Count(other => other != player && !other.isRetired) >= MIN_SQUAD;

    public void addPlayer(Player player)
    {
        tellApart(player);
        players.Add(player);
        if (isUserTeam()) markBattingPositions();
    }

    /// <summary>Promises and sales go by the shown name, plans and scorecards by the short one: a newcomer who shares his with a man of the squad is given an initial more.</summary>
    private void tellApart(Player newcomer)
    {
        string name = newcomer.profile.playerName;
        int blank = name.IndexOf(' ') is > 0 and var first ? first : name.Length;
        for (char initial = 'A'; players.Exists(other => other != newcomer && other.getShortName() == newcomer.getShortName()); initial++)
            newcomer.profile.Rename($"{name[..blank]} {initial}.{name[blank..]}");
    }

    public void removePlayer(Player player) => removePlayer(player, keptAsFormer: true);

    /// <summary>A player who was sold isn't kept among the former ones.</summary>
    public void removePlayer(Player player, bool keptAsFormer)
    {
        Game career = GameManager.currentGame;
        bool ours = isUserTeam();
        refuseWhileLocked();
        if (ours)
        {
            if (career.currentSeason != null) player.recordOvrSnapshot(career.currentSeason.year);
            if (keptAsFormer) formerPlayers.Add(player);
        }
        players.Remove(player);
        if (ours) career.bowlingLineup.replacePlayerInLineup(player, getStartingEleven());
        else career.bowlingLineup.removePlayerFromLineup(player);
        standDown(player);
        if (!ours) return;
        career.sendOnPlayerReleased(player);
        markBattingPositions();
    }

    /// <summary>Who leaves the eleven also leaves the bowling plan. Batting marks stay as they were until they are asked for.</summary>
    public void swapPlayerPositions(Player player1, Player player2)
    {
        refuseWhileLocked();
        int place1 = players.IndexOf(player1), place2 = players.IndexOf(player2);
        if (place1 < 0 || place2 < 0)
            throw new ArgumentException($"{(place1 < 0 ? player1 : player2).name} isn't in the squad of {name}.");
        players[place1] = player2;
        players[place2] = player1;
        if (place1 >= ElevenSize) benched(player2);
        if (place2 >= ElevenSize) benched(player1);
    }

    /// <summary>False, and nothing changes, unless the order holds the whole squad and each player once, and while the squad is locked.</summary>
    public bool reorderPlayers(List<Player> order)
    {
        if (isSquadLocked || order.Count != players.Count || !new HashSet<Player>(order).SetEquals(players)) return false;
        List<Player> wanted = [.. order];
        for (int place = 0; place < wanted.Count; place++) players[place] = wanted[place];
        for (int place = ElevenSize; place < players.Count; place++) benched(players[place]);
        return true;
    }

    private void refuseWhileLocked()
    {
        if (isSquadLocked) throw new InvalidOperationException($"The squad of {name} can't change while its match is on.");
    }

    private void benched(Player player) => GameManager.currentGame.bowlingLineup.replacePlayerInLineup(player, getStartingEleven());

    public void markBattingPositions()
    {
        for (int place = 0; place < players.Count; place++) players[place].markBattingPosition(place);
    }

    public bool withdrawTransferOffers()
    {
        bool any = false;
        foreach (var player in players)
        {
            any |= player.transferInterest != null;
            player.transferInterest = null;
        }
        return any;
    }

    public bool makeCaptain(Player? player)
    {
        if (player == null || player.isRetired || !players.Contains(player)) return false;
        teamCaptain = player;
        return true;
    }

    public bool makeStandInKeeper(Player? player)
    {
        if (player == null || player.isRetired || !getStartingEleven().Contains(player)) return false;
        standInKeeper = player;
        return true;
    }

    /// <summary>Takes the armband and the gloves from him; false when he had neither.</summary>
    public bool standDown(Player player)
    {
        bool any = false;
        if (teamCaptain == player) (teamCaptain, any) = (null, true);
        if (standInKeeper == player) (standInKeeper, any) = (null, true);
        return any;
    }

    /// <summary>Ends what retired players still hold. They stay in the squad.</summary>
    public bool settleRetiredPlayers()
    {
        bool any = false;
        foreach (var player in players)
        {
            if (!player.isRetired) continue;
            if (player.currentContract is { } contract && !contract.isContractExpired())
            {
                contract.terminate();
                any = true;
            }
            any |= standDown(player);
        }
        return any;
    }

    public override string ToString() =>
        $"Team Name: {name}\nLocation: {location}\n\n PLAYERS" + string.Concat(players.Select(player => $"\n\n{player}"));
}
