namespace Kestova.Career;

/// <summary>
/// Gives every club and player of a career its number, and writes seasons, fixtures and scorecards with
/// these numbers. The registry must be complete before anything is written: first the clubs, then their
/// players, then the players that only old records know. Its order is part of the file format.
/// </summary>
public sealed partial class JsonSeasonSerializer
{
    private readonly List<Team> teams = [];
    private readonly List<Team> extraTeams = [];
    private readonly Dictionary<Team, int> teamIndices = new(ReferenceEqualityComparer.Instance);
    private readonly List<Player> playersById = [];
    private readonly Dictionary<Player, int> playerIds = new(ReferenceEqualityComparer.Instance);

    /// <summary>Set while a scorecard is written that may name strangers; their ids are -1 then.</summary>
    private bool writingIfHeld, missed;

    public JsonSeasonSerializer(IEnumerable<Team> clubs)
    {
        foreach (Team club in clubs) AddTeam(club);
    }

    /// <summary>Clubs outside the league, in the order they were found.</summary>
    public IReadOnlyList<Team> ExtraTeams => extraTeams;

    public void DiscoverExtraTeams(SeasonManager manager)
    {
        foreach (Division division in manager.divisions) DiscoverCupTeams(division.teams);
        foreach (Season season in manager.seasons) DiscoverCupTeams(season.division.teams);
        if (manager.currentSeason != null) DiscoverCupTeams(manager.currentSeason.division.teams);
    }

    public void DiscoverCupTeams(IEnumerable<Team?> clubs)
    {
        foreach (Team? club in clubs)
            if (club != null && AddTeam(club)) extraTeams.Add(club);
    }

    public void RegisterRosterPlayers()
    {
        foreach (Team club in teams)
        {
            foreach (Player player in club.players ?? []) Register(player);
            foreach (Player player in club.formerPlayers ?? []) Register(player);
        }
    }

    /// <summary>Registers whoever the records name and no squad holds, and returns them.</summary>
    public List<Player> CollectOrphans(SeasonManager manager, IEnumerable<Scorecard> otherScorecards)
    {
        List<Player> orphans = [];
        foreach (Season season in manager.seasons)
            foreach (Scorecard card in season.scorecards ?? []) VisitCard(card);
        foreach (Scorecard card in otherScorecards) VisitCard(card);
        foreach (Season season in manager.seasons)
        {
            if (season.totals == null) continue;
            foreach (PlayerSeasonLine line in season.totals.players) Visit(line.player);
            foreach (ClubMatchLine line in season.totals.matches)
            {
                Visit(line.motm);
                Visit(line.topBat);
                Visit(line.topBowl);
            }
        }
        return orphans;

        void VisitCard(Scorecard? card)
        {
            if (card == null) return;
            VisitInning(card.firstInning);
            VisitInning(card.secondInning);
            foreach (Inning inning in card.superOverInnings ?? []) VisitInning(inning);
            Visit(card.MOTM);
        }

        void VisitInning(Inning? inning)
        {
            if (inning == null) return;
            foreach (Batter batter in inning.battingEleven.batters) Visit(batter.batsman);
            foreach (Bowler bowler in inning.bowlingEleven.bowlers) Visit(bowler.player);
        }

        void Visit(Player? player)
        {
            if (player != null && Register(player)) orphans.Add(player);
        }
    }

    /// <summary>True for a player who had no number yet.</summary>
    public bool Register(Player player)
    {
        if (!playerIds.TryAdd(player, playersById.Count)) return false;
        playersById.Add(player);
        generation = -1;
        return true;
    }

    public bool IsRegistered(Player player) => playerIds.ContainsKey(player);

    public int TeamIndex(Team? club)
    {
        if (club == null || !teamIndices.TryGetValue(club, out int index))
            throw new InvalidOperationException($"team not in registry: {club?.name ?? "<null>"}");
        return marking == null ? index : Mark(club);
    }

    public int TeamIndexOrMinus(Team club) => teamIndices.GetValueOrDefault(club, -1);

    public int PlayerId(Player? player)
    {
        if (player == null || !playerIds.TryGetValue(player, out int id))
        {
            if (!writingIfHeld) throw new InvalidOperationException($"player not registered: {player?.name ?? "<null>"}");
            missed = true;
            return -1;
        }
        return marking == null ? id : Mark(player);
    }

    public static bool SameOrder<T>(IReadOnlyList<T> was, IReadOnlyList<T> now) where T : class
    {
        if (was.Count != now.Count) return false;
        for (int i = 0; i < was.Count; i++)
            if (!ReferenceEquals(was[i], now[i])) return false;
        return true;
    }

    private bool AddTeam(Team club)
    {
        if (!teamIndices.TryAdd(club, teams.Count)) return false;
        teams.Add(club);
        generation = -1;
        return true;
    }

    private object? TeamOrNull(Team? club) => club == null ? null : TeamIndex(club);

    private object? PlayerOrNull(Player? player) => player == null ? null : PlayerId(player);
}
