using System.Globalization;
using System.Runtime.CompilerServices;

namespace Kestova.Career;

[Flags]
public enum LeaderCap { None = 0, Runs = 1, Wickets = 2, Both = 3 }

/// <summary>
/// Who wears the season's two caps, for the most runs and the most wickets.
/// A cap changes heads only when somebody goes strictly past its wearer.
/// </summary>
public class LeadersCaps
{
    public const string RunsName = "Orange cap", WicketsName = "Purple cap";

    public Player? runs, wickets;
    public Dictionary<Player, int> runTotals = new(ReferenceEqualityComparer.Instance), wicketTotals = new(ReferenceEqualityComparer.Instance);
    /// <summary>Players in the order their first figure was counted; it separates those level on top.</summary>
    public List<Player> runOrder = [], wicketOrder = [];

    private static LeadersCaps? cached;
    private static Season? cachedSeason;
    private static int cachedCount = -1;
    private static List<Team> cachedClubs = [];
    private static int cachedSquads;

    /// <summary>The match on screen.</summary>
    public static Live? Current { get; private set; }
    private static object? currentBy;
    /// <summary>A match the user has left half-way: its caps are still worn.</summary>
    private static Live? away;

    static LeadersCaps() => Leftovers.Forget += () =>
    {
        (cached, cachedSeason, cachedCount, cachedClubs, cachedSquads) = (null, null, -1, [], 0);
        (Current, currentBy, away) = (null, null, null);
    };

    public int Runs(Player? player) => player != null && runTotals.TryGetValue(player, out int total) ? total : 0;

    public int Wickets(Player? player) => player != null && wicketTotals.TryGetValue(player, out int total) ? total : 0;

    public LeaderCap CapOf(Player? player) => player == null
        ? LeaderCap.None
        : (player == runs ? LeaderCap.Runs : 0) | (player == wickets ? LeaderCap.Wickets : 0);

    public static bool Wears(Player? player, CustomAvatar? avatar) => player?.profile != null && player.profile.hasCustomAvatar(avatar);

    // The season so far

    public static Season? LeagueSeason(Game? game) => game?.currentSeason is not { } current
        ? null
        : game.seasonManager?.getSeason(current.year).Find(season => !season.isChampionsLeague());

    public static LeadersCaps Of(Game? game)
    {
        Season? season = LeagueSeason(game);
        if (season?.scorecards == null) return new LeadersCaps();
        if (cached != null && cachedSeason == season && cachedCount == season.scorecards.Count && Stamp(cachedClubs) == cachedSquads) return cached;

        List<Scorecard> whole = season.scorecards.FindAll(card => card.firstInning != null && card.secondInning != null);
        List<Team> clubs = whole.SelectMany(card => (Team[])[card.teamBattingFirst, card.teamBattingSecond]).Distinct().ToList();
        var squads = new HashSet<Player>(clubs.SelectMany(club => club.players), ReferenceEqualityComparer.Instance);
        LeadersCaps caps = new();
        List<(Player, int)> runFigures = [], wicketFigures = [];
        foreach (Scorecard card in whole)
        {
            Figures(card, runFigures, wicketFigures);
            caps.Add(runFigures.Where(figure => squads.Contains(figure.Item1)), wicketFigures.Where(figure => squads.Contains(figure.Item1)));
        }
        (cached, cachedSeason, cachedCount, cachedClubs, cachedSquads) = (caps, season, season.scorecards.Count, clubs, Stamp(clubs));
        return caps;
    }

    /// <summary>Changes whenever a player joins or leaves one of the squads.</summary>
    private static int Stamp(List<Team> clubs)
    {
        int sum = 0;
        foreach (Team club in clubs)
            foreach (Player player in club.players) sum = unchecked(sum + RuntimeHelpers.GetHashCode(player));
        return sum;
    }

    /// <summary>A match's runs and wickets, super overs left out.</summary>
    private static void Figures(Scorecard card, List<(Player, int)> runs, List<(Player, int)> wickets)
    {
        runs.Clear();
        wickets.Clear();
        Read(card.firstInning);
        Read(card.secondInning);

        void Read(Inning? innings)
        {
            if (innings == null) return;
            foreach (Batter batter in innings.battingEleven.batters)
                if (batter.batsman != null) runs.Add((batter.batsman, batter.runsScored));
            foreach (Bowler bowler in innings.bowlingEleven.bowlers)
                if (bowler.player != null) wickets.Add((bowler.player, bowler.getWicketsTaken()));
        }
    }

    private void Add(IEnumerable<(Player, int)> matchRuns, IEnumerable<(Player, int)> matchWickets)
    {
        foreach ((Player player, int value) in matchRuns) Count(player, value, runTotals, runOrder);
        foreach ((Player player, int value) in matchWickets) Count(player, value, wicketTotals, wicketOrder);
        runs = Holder(runTotals, runOrder, runs);
        wickets = Holder(wicketTotals, wicketOrder, wickets);
    }

    private static void Count(Player player, int value, Dictionary<Player, int> totals, List<Player> order)
    {
        if (!totals.TryGetValue(player, out int total)) order.Add(player);
        totals[player] = total + value;
    }

    private static Player? Holder(Dictionary<Player, int> totals, List<Player> order, Player? wearer)
    {
        Player? leader = null;
        int most = 0;
        foreach (Player player in order)
            if (totals[player] > most) (leader, most) = (player, totals[player]);
        return leader == null || (wearer != null && totals.GetValueOrDefault(wearer) >= most) ? wearer : leader;
    }

    private void CopyFrom(LeadersCaps other)
    {
        (runs, wickets) = (other.runs, other.wickets);
        Copy(other.runTotals, runTotals);
        Copy(other.wicketTotals, wicketTotals);
        runOrder.Clear();
        runOrder.AddRange(other.runOrder);
        wicketOrder.Clear();
        wicketOrder.AddRange(other.wicketOrder);

        static void Copy(Dictionary<Player, int> from, Dictionary<Player, int> to)
        {
            to.Clear();
            foreach ((Player player, int total) in from) to.Add(player, total);
        }
    }

    // What the screens show

    /// <param name="owner">The live match scene; only it can end the tracking again.</param>
    public static void Begin(object owner, Game? game, Scorecard? scorecard, bool counts)
    {
        currentBy = owner;
        away = null;
        Current = new Live(Of(game), scorecard, counts);
        // A match resumed half-way shows its present caps at once.
        Current.After();
        Current.Land();
    }

    public static void End(object owner)
    {
        if (currentBy != owner) return;
        currentBy = null;
        Current!.Land();
        away = Current;
        Current = null;
    }

    public static LeadersCaps Shown(Game? game)
    {
        if (Current != null) return Current.shown;
        if (away != null && (away.card == null || away.card.SCORECARD_STATE == Scorecard.State.MATCH_ENDED
            || away.card != game?.currentUserMatchController?.scorecard)) away = null;
        return away?.shown ?? Of(game);
    }

    public static LeaderCap On(Game? game, Player? player) => player == null ? LeaderCap.None : Shown(game).CapOf(player);

    public static LeaderCap OnFace(Game? game, CustomAvatar? avatar)
    {
        if (game == null || avatar == null) return LeaderCap.None;
        LeadersCaps caps = Shown(game);
        return (Wears(caps.runs, avatar) ? LeaderCap.Runs : 0) | (Wears(caps.wickets, avatar) ? LeaderCap.Wickets : 0);
    }

    public static int Total(Game? game, Player? player, LeaderCap cap) =>
        cap == LeaderCap.Wickets ? Shown(game).Wickets(player) : Shown(game).Runs(player);

    public static string Fact(LeaderCap cap, int total) =>
        total.ToString("N0", CultureInfo.InvariantCulture) + (cap == LeaderCap.Wickets ? " wickets" : " runs") + ", the division's most";

    public static bool Gained(LeaderCap before, LeaderCap after) => (after & ~before) != 0;

    /// <summary>A cap that changed heads on the last ball.</summary>
    /// <param name="level">He only drew level and went ahead on the order of the figures.</param>
    public readonly record struct Take(Player player, LeaderCap cap, bool level);

    /// <summary>The caps through one match. What is shown runs a ball behind what is known.</summary>
    public class Live(LeadersCaps before, Scorecard? card, bool counts)
    {
        public readonly LeadersCaps before = before;
        public readonly Scorecard? card = card;
        public readonly bool counts = counts;
        public LeadersCaps now = before;
        public LeadersCaps shown = before;

        // Two working states used in turn, so that the next one can be built while the other is still shown.
        private readonly LeadersCaps one = new(), other = new();
        private readonly List<(Player, int)> matchRuns = [], matchWickets = [];
        private readonly List<Take> taken = [];

        public bool Pending => shown.runs != now.runs || shown.wickets != now.wickets;

        public void Land() => shown = now;

        /// <summary>Works out the caps as if the match ended now; answers which changed heads.</summary>
        public IReadOnlyList<Take> After()
        {
            taken.Clear();
            if (!counts || card == null) return taken;
            (Player? runsWearer, Player? wicketsWearer) = (now.runs, now.wickets);
            LeadersCaps next = shown == one ? other : one;
            next.CopyFrom(before);
            Figures(card, matchRuns, matchWickets);
            next.Add(matchRuns, matchWickets);
            // Nobody is crowned in the middle of a season's first match.
            if (before.runs == null) next.runs = null;
            if (before.wickets == null) next.wickets = null;

            if (next.runs != null && next.runs != runsWearer)
                taken.Add(new Take(next.runs, LeaderCap.Runs, runsWearer != null && next.Runs(runsWearer) == next.Runs(next.runs)));
            if (next.wickets != null && next.wickets != wicketsWearer)
                taken.Add(new Take(next.wickets, LeaderCap.Wickets, wicketsWearer != null && next.Wickets(wicketsWearer) == next.Wickets(next.wickets)));
            now = next;
            return taken;
        }
    }
}
