/*
 * Offers the user's club three generated players and replaces them at the start of a season and
 * after every third league game short of the last. A draw gives each slot a role, a country and a
 * tier; Band turns the tier into a rating range, BestCandidate looks for a player near it and
 * IntoBand adjusts him until he fits. Signing moves a player out of the list and his name into
 * signedFromFive, so the two counts together stay at three. ensureFull relies on that sum to see
 * whether a new draw is due.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Three free agents who wait for a call during the season, and the names of those already signed.</summary>
public class Market : GameStateProcessor
{
    public const int SIZE = 3;
    /// <summary>League games between draws.</summary>
    public const int ROTATE_EVERY = 3;
    public const int MAX_CEILING = 90;
    public const int MIN_OVR = 20, MAX_OVR = 99;
    /// <summary>
    /// These pairs are offsets from the club's level in the player's role, applied in Band.
    /// </summary>
    public const int GOOD_LOW = 2, GOOD_HIGH = 7;
    public const int MIDDLING_LOW = -5, MIDDLING_HIGH = 0;
    public const int CHEAP_LOW = -15, CHEAP_HIGH = -8;
    public const int REACH_TOP = 2;
    /// <summary>One draw in this many has an injury-prone bargain.</summary>
    public const int PRONE_EVERY = 10;
    public const int PRONE_ABOVE_MIN = 3, PRONE_ABOVE_MAX = 7;
    private const int Candidates = 30;
    private const int AllRoundBonus = 5;

    /// <summary>Makes two draws in the same moment differ. Whoever holds the clock begins it anew.</summary>
    public static int draws { get; set; }

    /// <summary>
    /// A draw holds one Middling, one Cheap and one that is either Good or Prone.
    /// </summary>
    public enum Tier { Good, Middling, Cheap, Prone }

    public bool marketBuyingTipsShown;
    public List<Player> players = [];
    public int roundsTillRefresh = 4;
    public DateTime lastMarketGenerationTime = DateTime.UnixEpoch;
    /// <summary>
    /// Names from the current draw only; the next draw clears them.
    /// </summary>
    public List<string> signedFromFive = [];

    public void OnDeserialized()
    {
        // A save may leave either list null, and the other methods use them without checking.
        players ??= [];
        signedFromFive ??= [];
    }

    /// <summary>The best player whom a club of this reputation can hope for.</summary>
    public static int ceiling(int reputation) => 40 + Math.Min(50, Math.Max(0, reputation) / 2);

    public void refreshPlayers()
    {
        if (GameManager.currentGame is { playerTeam: { } club } game) refreshPlayers(ceiling(game.getReputation()), club);
    }

    /// <summary>A draw that cannot be repeated, and that leaves the game's own chances where they were.</summary>
    public void refreshPlayers(int reach, Team club) =>
        utils.Isolated((int)StageClock.TickCount ^ ++draws * 0x2545F491, _ => drawThree(reach, club));

    private void drawThree(int reach, Team club)
    {
        players.Clear();
        signedFromFive.Clear();
        // A number rather than a flag, because it shortens the random ranges below and so keeps
        // them off the last slot, the keeper's.
        int needsKeeper = hasFitKeeper(club) ? 0 : 1;
        PlayerRole[] roles =
        [
            PlayerRole.BATSMAN, PlayerRole.BOWLER,
            needsKeeper == 0 && CoinFlip.flip() ? PlayerRole.ALL_ROUNDER : PlayerRole.WICKET_KEEPER,
        ];

        // A keeper whom the club needs speaks its language and stays fit.
        int abroad = Chance.Below(0, SIZE - needsKeeper);
        bool hasProne = Chance.Below(0, PRONE_EVERY) == 0;
        // Only an injury-prone top player must avoid the needed keeper's slot; a Good one may be
        // the keeper.
        int top = Chance.Below(0, SIZE - (hasProne ? needsKeeper : 0));
        // A step of 1 or 2 round the three slots can't land on top again: top 2 with step 2 gives
        // 1. The slot left over is Cheap.
        int middling = (top + Chance.Below(1, SIZE)) % SIZE;

        for (int i = 0; i < SIZE; i++)
        {
            var role = roles[i];
            var country = i == abroad ? Country.getRandomCountryExcept(club.country) : club.country;
            var tier = i == top ? hasProne ? Tier.Prone : Tier.Good : i == middling ? Tier.Middling : Tier.Cheap;
            var band = Band(tier, Level(club, role), reach);
            var player = BestCandidate(role, country, band);
            IntoBand(player, band);
            // Compares with the squad and with those already drawn, so each player must join the
            // list before the next is named.
            player.profile = PlayerGenerator.NamedApart(player.profile, club.players.Concat(players));
            if (tier == Tier.Prone) player.currentSkill.attributes.Add(new InjuryProneAttribute());
            players.Add(player);
        }
        players = ordered(players);
    }

    /// <summary>
    /// Makes up to 30 players, stops at the first inside the band and otherwise keeps the nearest.
    /// For a band of 53 to 57, a rating of 50 is 3 away, and a later one equally far doesn't
    /// replace it. The first candidate always beats the starting distance, so the result is not
    /// null.
    /// </summary>
    private static Player BestCandidate(PlayerRole role, Country country, (int low, int high) band)
    {
        bool keeper = role.Equals(PlayerRole.WICKET_KEEPER);
        int bonus = keeper || role.Equals(PlayerRole.ALL_ROUNDER) ? AllRoundBonus : 0;
        Player? best = null;
        int nearest = int.MaxValue;
        for (int i = 0; i < Candidates && nearest > 0; i++)
        {
            var style = keeper ? BowlingStyle.NA : BowlingStyle.getRandomBowlingStyle();
            // The bonus raises only what the generator is asked for; the rating that comes back is
            // measured against the plain band.
            int target = Math.Min(MAX_OVR, Chance.Within(band.low, band.high) + bonus);
            var candidate = PlayerGenerator.genPlayer(role, style, country, target);
            int rating = candidate.getOVR();
            int distance = Math.Max(0, Math.Max(band.low - rating, rating - band.high));
            if (distance < nearest) (best, nearest) = (candidate, distance);
        }
        return best!;
    }

    /// <summary>
    /// Level 50 and reach 55 give 53 to 57 for Good, 60 to 64 for Prone, 45 to 50 for Middling and
    /// 35 to 42 for Cheap. A high reach lifts Good and Prone only.
    /// </summary>
    public static (int low, int high) Band(Tier tier, int level, int reach)
    {
        int top = Math.Max(level + GOOD_HIGH, reach);
        var (low, high) = tier switch
        {
            Tier.Good => (Math.Max(level + GOOD_LOW, reach - REACH_TOP), top),
            Tier.Prone => (top + PRONE_ABOVE_MIN, top + PRONE_ABOVE_MAX),
            Tier.Middling => (level + MIDDLING_LOW, level + MIDDLING_HIGH),
            _ => (level + CHEAP_LOW, level + CHEAP_HIGH),
        };
        low = Math.Clamp(low, MIN_OVR, MAX_OVR);
        // Keeps the band from turning inside out after the clamp: level 20 makes Cheap 5 to 12,
        // which becomes 20 to 20.
        return (low, Math.Max(low, Math.Min(high, MAX_OVR)));
    }

    public static void IntoBand(Player player, (int low, int high) band)
    {
        while (player.getOVR() < band.low) Nudge(player, 1);
        while (player.getOVR() > band.high) Nudge(player, -1);
        // The season's starting skills follow the adjusted ones, so the nudges don't show as a
        // change since its start.
        var (now, start) = (player.currentSkill, player.seasonStartSkill);
        (start.consistency, start.aggression) = (now.consistency, now.aggression);
        (start.economy, start.incisiveness) = (now.economy, now.incisiveness);
    }

    /// <summary>Moves one skill of the player's trade: up the weaker, down the stronger.</summary>
    public static void Nudge(Player player, int step)
    {
        var skill = player.currentSkill;
        int batting = player.getBattingOVR(), bowling = player.getBowlingOVR();
        // An all-rounder with equal ratings gains in batting and loses in bowling.
        bool bowls = player.role.Equals(PlayerRole.BOWLER)
            || player.role.Equals(PlayerRole.ALL_ROUNDER) && (step > 0 ? batting > bowling : batting <= bowling);
        if (bowls)
        {
            // Reads as (economy > incisiveness) == (step < 0). With economy 60 and incisiveness
            // 55, a step of 1 raises incisiveness to 56 and a step of -1 lowers economy to 59.
            if (skill.economy > skill.incisiveness == step < 0) skill.economy += step;
            else skill.incisiveness += step;
        }
        else if (skill.consistency > skill.aggression == step < 0) skill.consistency += step;
        else skill.aggression += step;
    }

    /// <summary>Best first, cheaper first among equals.</summary>
    public static List<Player> ordered(IEnumerable<Player> players) =>
        [.. players.OrderByDescending(player => player.getOVR()).ThenBy(player => player.marketCost)];

    public static bool hasFitKeeper(Team club) =>
        club.players.Exists(player => player.isWicketKeeper() && TransferMarket.IsFit(player));

    /// <summary>
    /// Wicket-keepers are measured against the batting, like batsmen.
    /// </summary>
    public static int Level(Team club, PlayerRole role) =>
        role.Equals(PlayerRole.BOWLER) ? club.getBowlingAbility()
        : role.Equals(PlayerRole.ALL_ROUNDER) ? club.getTeamAbility()
        : club.getBattingAbility();

    public static int leagueGames(Season season, Team club) =>
        season.getPlayerCalendar(club).Count(fixture => fixture.matchNumber < season.numGames);

    /// <summary>
    /// With 12 league games this holds after 3, 6 and 9, but not after 12, when no league game is
    /// left.
    /// </summary>
    public static bool rotatesAfter(int played, int leagueGames) => played > 0 && played % ROTATE_EVERY == 0 && played < leagueGames;

    /// <summary>Games until three others come; 0 when none do this season.</summary>
    public static int matchesToNext(int played, int leagueGames)
    {
        // After 4 games the next multiple is 6, so 2 remain; after exactly 3 it is 6 again, not 3.
        int next = played + ROTATE_EVERY - played % ROTATE_EVERY;
        return rotatesAfter(next, leagueGames) ? next - played : 0;
    }

    public static bool isNewThree(int played, int leagueGames) => played == 0 || rotatesAfter(played, leagueGames);

    public bool isNewThree(Season season, Team club)
    {
        int played = season.getGamesPlayedBy(club);
        // Before the first game this follows onStartSeason, which draws nobody for a Champions
        // League season.
        return played == 0 ? !season.isChampionsLeague() : rotatesAfter(played, leagueGames(season, club));
    }

    /// <summary>True when the market was short of players and drew anew.</summary>
    public bool ensureFull()
    {
        // Signed players still fill their place: two on offer and one signed is a full market.
        if (players.Count <= SIZE && players.Count + signedFromFive.Count == SIZE) return false;
        refreshPlayers();
        return true;
    }

    /// <summary>Everybody of this draw, the signed ones as they now stand in the squad.</summary>
    public List<Player> lineUp(Team? club)
    {
        List<Player> all = [.. players];
        // Signed players are looked up by name in the squad, so one who has left it, or a null
        // club, drops out of the line-up.
        foreach (string name in signedFromFive)
            if (club?.players.Find(player => player.name == name) is { } signed && !all.Contains(signed)) all.Add(signed);
        return ordered(all);
    }

    /// <summary>
    /// Someone still on offer is not signed, even if he shares a name with one who is.
    /// </summary>
    public bool isSigned(Player player) => !players.Contains(player) && signedFromFive.Contains(player.name);

    public void onSigned(Player player)
    {
        players.Remove(player);
        if (!signedFromFive.Contains(player.name)) signedFromFive.Add(player.name);
    }

    /// <summary>Keeps a signed player known after the user changed his name.</summary>
    public void Renamed(Team? club, Player? player, string? was)
    {
        if (player == null || string.IsNullOrEmpty(was) || players.Contains(player) || was == player.name) return;
        int at = signedFromFive.IndexOf(was);
        // When another squad member bears the old name, the entry may be his and stays.
        if (at < 0 || club?.players.Exists(other => other != player && other.name == was) == true) return;
        signedFromFive[at] = player.name;
    }

    /// <summary>
    /// Leaves no name behind, unlike onSigned, so the count falls short and the next ensureFull
    /// draws anew.
    /// </summary>
    public void removePlayer(Player player) => players.Remove(player);

    public override void onStartSeason(Season season)
    {
        if (!season.isChampionsLeague()) refreshPlayers();
    }

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // Only league matches can bring a new draw; a scorecard without a match type is ignored.
        if (scorecard.matchDayItem?.matchType?.Equals(MatchType.LEAGUE_GROUP_MATCH) != true) return;
        if (GameManager.currentGame is not { currentSeason: { } season, playerTeam: { } club }) return;
        if (rotatesAfter(season.getGamesPlayedBy(club), leagueGames(season, club))) refreshPlayers();
    }
}
