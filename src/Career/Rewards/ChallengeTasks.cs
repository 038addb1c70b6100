namespace Kestova.Career;

/// <summary>The catalogue of match tasks, and how hard each may be for a club of this form.</summary>
public static partial class ChallengeTasks
{
    public enum Tier { Easiest, Easy, Medium, Hard }

    /// <summary>Whether a task counts matches, keeps the best of one match, or waits for a fixture.</summary>
    public enum Measure { Count, Best, Fixture }

    // Careers hold these ids, whatever the number in them: they never change.
    public const string FIRST_MATCH = "first-match";
    public const string SIXES_5 = "sixes-5";
    public const string SCORE_160 = "score-160";
    public const string DOTS_30 = "dots-30";
    public const string HAUL_3 = "haul-3";
    public const string WICKETS_6 = "wickets-6";
    public const string WIN = "win";
    public const string SIXES_8 = "sixes-8";
    public const string SCORE_150 = "score-150";
    public const string FIVE_FOR = "five-for";
    public const string ALL_OUT = "all-out";
    public const string NAMED_50 = "named-50";
    public const string NAMED_3W = "named-3w";
    public const string SCORE_200 = "score-200";
    public const string TAIL_50 = "tail-50";
    public const string ABOVE = "above";
    public const string AWAY = "away";
    public const string CHASE = "chase";
    public const string MAIDEN = "maiden";
    public const string WIN_2 = "win-2";

    /// <summary>A day's set.</summary>
    public static readonly Tier[] TIERS = [Tier.Easy, Tier.Medium, Tier.Hard];
    public static readonly string[] WINS = [WIN, CHASE, AWAY, ABOVE];
    /// <summary>By tier: in how many of the last ten matches the club should have reached a target.</summary>
    public static readonly int[] REACHED = [7, 4, 2];
    /// <summary>Rewards are multiples of this.</summary>
    public const int STEP = 2500;
    /// <summary>Matches that make the club's form.</summary>
    public const int FORM = 10;

    /// <param name="title">{0} is a player's name, {1} the target in words.</param>
    /// <param name="none">What to say before anything counted.</param>
    /// <param name="retired">No longer drawn, but still counted where a career holds it.</param>
    public record Task(string id, Tier tier, Measure measure, int target, string art, string title, string none, bool retired = false);

    public static readonly IReadOnlyList<Task> POOL =
    [
        new(FIRST_MATCH, Tier.Easiest, Measure.Count, 1, "first-match", "Play your first match", "Your first match is waiting"),
        new(SIXES_5, Tier.Easiest, Measure.Best, 3, "sixes", "Hit {1} sixes in a match", "No sixes yet today", retired: true),
        new(SCORE_160, Tier.Easiest, Measure.Best, 130, "score-130", "Score {1} in a match", "Not batted yet today", retired: true),
        new(DOTS_30, Tier.Easiest, Measure.Best, 34, "dots", "Bowl {1} dot balls in a match", "No dot balls yet today"),
        new(HAUL_3, Tier.Easiest, Measure.Best, 3, "five-for", "Take a {1}-wicket haul", "No wickets yet today", retired: true),
        new(WICKETS_6, Tier.Easiest, Measure.Best, 6, "all-out", "Take {1} wickets in a match", "No wickets yet today"),
        new(WIN, Tier.Easy, Measure.Count, 1, "win", "Win a match", "Not yet today"),
        new(SIXES_8, Tier.Easy, Measure.Best, 5, "sixes", "Hit {1} sixes in a match", "No sixes yet today"),
        new(SCORE_150, Tier.Easy, Measure.Best, 150, "score-150", "Score {1} in a match", "Not batted yet today"),
        new(FIVE_FOR, Tier.Easy, Measure.Best, 4, "five-for", "Take a {1}-wicket haul", "No wickets yet today"),
        new(ALL_OUT, Tier.Easy, Measure.Best, 10, "all-out", "Bowl them out", "No wickets yet today"),
        new(NAMED_50, Tier.Medium, Measure.Best, 50, "tail-50", "Get {0} to {1}", "No runs yet today"),
        new(NAMED_3W, Tier.Medium, Measure.Best, 3, "five-for", "Take {1} wickets with {0}", "No wickets yet today"),
        new(SCORE_200, Tier.Medium, Measure.Best, 160, "score-160", "Score {1} in a match", "Not batted yet today", retired: true),
        new(TAIL_50, Tier.Medium, Measure.Best, 30, "tail-50", "Make {1} from number 6 or lower", "Not batted yet today"),
        new(ABOVE, Tier.Medium, Measure.Fixture, 1, "above", "Beat a side above you", "Not yet today"),
        new(AWAY, Tier.Medium, Measure.Fixture, 1, "win", "Win away from home", "Not yet today"),
        new(CHASE, Tier.Medium, Measure.Count, 1, "chase", "Win batting second", "Not yet today"),
        new(MAIDEN, Tier.Easiest, Measure.Best, 1, "maiden", "Bowl a maiden", "No maidens yet today", retired: true),
        new(WIN_2, Tier.Easy, Measure.Count, 2, "win-2", "Win {1} matches", "None won yet today", retired: true),
    ];

    /// <summary>One kind of target.</summary>
    /// <param name="start">By tier, for a club with too few matches behind it; 0 for none.</param>
    public record Rung(string kind, string task, int[] start, int least, Tier from, Tier to, int cap = int.MaxValue)
    {
        public bool Offers(Tier tier) => tier >= from && tier <= to;
    }

    public static readonly IReadOnlyList<Rung> LADDER =
    [
        new("sixes", SIXES_8, [3, 5, 6, 8], 2, Tier.Easiest, Tier.Hard),
        new("total", SCORE_150, [130, 150, 170, 190], 120, Tier.Easiest, Tier.Hard),
        new("dots", DOTS_30, [34, 38, 42, 46], 30, Tier.Easiest, Tier.Hard),
        new("haul", FIVE_FOR, [3, 4, 0, 5], 3, Tier.Easiest, Tier.Hard, 10),
        new("wickets", WICKETS_6, [6, 0, 0, 0], 5, Tier.Easiest, Tier.Medium, 10),
        new("batter", NAMED_50, [0, 0, 50, 60], 30, Tier.Medium, Tier.Hard),
        new("bowler", NAMED_3W, [0, 0, 3, 4], 2, Tier.Medium, Tier.Hard, 10),
        new("tail", TAIL_50, [0, 0, 30, 40], 20, Tier.Medium, Tier.Hard),
    ];

    public static List<string> AllTasks() => [.. POOL.Select(task => task.id)];
    public static Task? Find(string? id) => POOL.FirstOrDefault(task => task.id == id);
    public static Tier TierOf(string? id) => Find(id)?.tier ?? Tier.Easiest;
    public static Tier TierOf(MatchTaskChallenge challenge) => challenge.tier is >= 0 and <= 3 ? (Tier)challenge.tier : TierOf(challenge.task);
    public static int TargetOf(string? id) => Find(id)?.target ?? 1;
    public static bool IsRetired(string? id) => Find(id)?.retired == true;

    /// <summary>What a task measures; two tasks of a kind never stand in one set.</summary>
    public static string KindOf(string id) => id switch
    {
        FIVE_FOR or HAUL_3 => "haul",
        SCORE_150 or SCORE_160 or SCORE_200 => "total",
        SIXES_5 or SIXES_8 => "sixes",
        DOTS_30 => "dots",
        NAMED_3W => "bowler",
        NAMED_50 => "batter",
        TAIL_50 => "tail",
        ALL_OUT or WICKETS_6 => "wickets",
        _ => id,
    };

    public static Rung? RungOf(string kind) => LADDER.FirstOrDefault(rung => rung.kind == kind);
    public static bool Offers(string kind, Tier tier) => RungOf(kind)?.Offers(tier) == true;
    public static int StartOf(string kind, Tier tier) => RungOf(kind) is { } rung && rung.Offers(tier) ? rung.start[(int)tier] : 0;

    /// <summary>The target for a club that reached these values lately, newest first; -1 for none.</summary>
    /// <param name="strict">Refuses a target that is too far from what the tier asks for.</param>
    public static int TargetFor(string kind, List<int> values, Tier tier, bool strict) =>
        RungOf(kind) is { } rung && rung.Offers(tier) ? LadderTarget(values, tier, rung.start[(int)tier], rung.least, rung.cap, strict) : -1;

    public static int LadderTarget(List<int> values, Tier tier, int start, int least, int cap, bool strict)
    {
        if (values.Count < FORM) return start > 0 && start <= cap ? start : -1;

        var last = values.Take(FORM).OrderDescending().ToList();
        int Reached(int value) => last.Count(reached => reached >= value);
        int beyond = last[0] + 1, wanted = beyond;
        if (tier != Tier.Hard)
        {
            int want = REACHED[(int)tier];
            foreach (int value in last.Distinct())
                if (Math.Abs(Reached(value) - want) < Math.Abs(Reached(wanted) - want)) wanted = value;
        }
        int target = Math.Max(wanted, least);
        if (target > cap) return -1;
        if (!strict) return target;
        if (tier == Tier.Hard) return target == beyond ? target : -1;
        int off = Reached(target) - REACHED[(int)tier];
        return off >= -1 && off <= (target == cap ? 0 : 1) ? target : -1;
    }

    public static int Points(Tier tier) => tier switch { Tier.Easiest => 20, Tier.Easy => 40, Tier.Medium => 60, _ => 100 };

    /// <param name="gate">The club's ordinary gate.</param>
    public static int Reward(Tier tier, int gate)
    {
        var (quarters, floor) = tier switch
        {
            Tier.Easiest => (1, 10_000),
            Tier.Easy => (2, 25_000),
            Tier.Medium => (4, 50_000),
            _ => (8, 100_000),
        };
        long twice = (long)Math.Max(0, gate) * quarters / 2;
        return (int)Math.Max(floor, (twice + STEP) / (2 * STEP) * STEP);
    }

    public static Tier WinTier(int wins, int played) =>
        played < FORM ? Tier.Easy : wins switch { >= 7 => Tier.Easiest, >= 4 => Tier.Easy, _ => Tier.Medium };

    public static Tier WinFamilyTier(int wins, int played) => played >= FORM && wins >= 7 ? Tier.Easy : Tier.Medium;
}
