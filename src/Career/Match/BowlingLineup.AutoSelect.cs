/*
 * Fills the open overs with the lawful plan of the highest total score. autoSelect clears those
 * overs and tries the best few bowlers, then wider pools, until AutoSelectPlan finds a plan;
 * failing that, the default filling takes over. The search works on places in the pool, and its
 * memo serves twice: to find the best total, then to read off who bowls each over.
 */
namespace Kestova.Career;

/// <summary>The best plan that the laws allow: specialists in their phase, the best men where it matters most.</summary>
public partial class BowlingLineup
{
    /// <summary>The trait of a bowler that counts in this over.</summary>
    public PlayerAttribute? getPhaseAttribute(Player? bowler, int over)
    {
        bool powerPlay = over <= getNumPowerPlayOvers(), death = over >= getDeathOversStart();
        // Takes the first trait in the list that fits, so a second one for the same phase is
        // ignored.
        return bowler?.currentSkill?.attributes?.Find(attribute => attribute switch
        {
            DeathBowlerAttribute or PoorDeathBowlerAttribute => death,
            PowerplaySpecialistAttribute or PoorPowerPlayBowler => powerPlay,
            MiddleOversSqueezeAttribute => !powerPlay && !death,
            _ => false,
        });
    }

    public int autoSelectScore(Player bowler, int over)
    {
        int rating = bowler.getBowlingOVR();
        if (getPhaseAttribute(bowler, over) is { } trait)
            rating += (trait.getRawEconomyModifier_ONLY_USE_FOR_DISPLAY() + trait.getRawIncisivenessModifier_ONLY_USE_FOR_DISPLAY()) / 2;
        // The weights draw good bowlers to the overs that count most: a rating of 80 is worth 8000
        // in the middle, 9200 in the power play and 10400 at the death.
        return rating * (over >= getDeathOversStart() ? 130 : over <= getNumPowerPlayOvers() ? 115 : 100);
    }

    public void autoSelect(List<Player> players, int firstOpenOver)
    {
        firstOpenOver = Math.Clamp(firstOpenOver, 1, lineup.Count + 1);
        // Must come before the counts below: with the open overs empty, only earlier overs use up
        // a bowler's allowance.
        clear(firstOpenOver - 1);
        int open = lineup.Count - firstOpenOver + 1;
        var pool = BestFirst(players.Distinct());
        if (open == 0 || pool.Count == 0) return;

        for (int size = Math.Min(pool.Count, BOWLERS_NEEDED); size <= pool.Count; size++)
        {
            var attack = pool.GetRange(0, size);
            var left = attack.ConvertAll(player => Math.Max(0, getNumOversPerBowler() - getNumOversAssignedToBowler(player))).ToArray();
            if (left.Sum() < open || AutoSelectPlan.best(this, attack, left, firstOpenOver) is not { } plan) continue;
            for (int i = 0; i < plan.Length; i++) lineup[firstOpenOver - 1 + i] = attack[plan[i]];
            return;
        }
        assignDefaultBowlingLineup(pool);
    }

    /// <summary>Tries every lawful plan over the open overs, remembering what it has already worked out.</summary>
    public static class AutoSelectPlan
    {
        /// <returns>For each open over the place of its bowler in the pool; none when no lawful plan exists.</returns>
        public static int[]? best(BowlingLineup lineup, List<Player> pool, int[] left, int firstOpenOver)
        {
            int slots = lineup.lineup.Count - firstOpenOver + 1;
            var score = new int[slots][];
            for (int k = 0; k < slots; k++) score[k] = [.. pool.Select(player => lineup.autoSelectScore(player, firstOpenOver + k))];
            // The bowler of the over before may not go on; -1, for none or one outside the pool,
            // bars nobody.
            int last = lineup.SlotOf(firstOpenOver - 1) is { } before ? pool.IndexOf(before) : -1;
            var remaining = (int[])left.Clone();
            var memo = new Dictionary<UInt128, int>();
            if (search(0, last, remaining, slots, score, memo) < 0) return null;

            var plan = new int[slots];
            for (int k = 0; k < slots; k++)
            {
                // Walks the best path through the memo. Only a strictly higher value replaces, so
                // a tie goes to the man earlier in the pool.
                int most = -1;
                for (int j = 0; j < pool.Count; j++)
                {
                    int value = Worth(k, j, last, remaining, slots, score, memo);
                    if (value > most) (most, plan[k]) = (value, j);
                }
                last = plan[k];
                remaining[last]--;
            }
            return plan;
        }

        /// <summary>The best total from over k on; -1 when it cannot be bowled.</summary>
        public static int search(int k, int last, int[] remaining, int slots, int[][] score, Dictionary<UInt128, int> memo)
        {
            if (k == slots) return 0;
            // The key packs the last bowler, the over and each man's overs left. Those get 4 bits
            // a man, so a count above 15 would run into its neighbour.
            var key = (UInt128)(uint)(last + 1) << 8 | (uint)k;
            foreach (int overs in remaining) key = key << 4 | (uint)overs;
            if (memo.TryGetValue(key, out int most)) return most;
            most = -1;
            for (int j = 0; j < remaining.Length; j++) most = Math.Max(most, Worth(k, j, last, remaining, slots, score, memo));
            return memo[key] = most;
        }

        private static int Worth(int k, int j, int last, int[] remaining, int slots, int[][] score, Dictionary<UInt128, int> memo)
        {
            if (j == last || remaining[j] == 0) return -1;
            // The whole search shares this array, so the over taken here must be given back before
            // returning.
            remaining[j]--;
            int rest = search(k + 1, j, remaining, slots, score, memo);
            remaining[j]++;
            return rest < 0 ? -1 : score[k][j] + rest;
        }
    }
}
