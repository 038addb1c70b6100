namespace Kestova.Career;

/// <summary>The rule book of the national cup: who enters when, on which days, and for how much.</summary>
public static class KnockoutCupRules
{
    public const string Name = "Knockout Cup";

    /// <summary>Clubs entering together: places of a division in seed order, or with <c>from</c> 0 the whole of it.</summary>
    public readonly record struct Block(int division, int from, int to)
    {
        public bool isWholeDivision => from == 0;
    }

    public readonly record struct Prize(int cash);

    /// <summary>By division sizes, top first: for each round the blocks that enter, lowest division first.</summary>
    public static readonly IReadOnlyDictionary<string, Block[][]> Formats = new Dictionary<string, Block[][]>
    {
        ["8,8,6,6,6,4"] = [[Whole(6)], [Whole(5)], [Whole(4), Whole(3)], [Whole(2)], [Whole(1)]],
        ["8,8,6,6,4"] = [[Whole(5), Whole(4), Whole(3)], [Whole(2)], [Whole(1)]],
        ["8,6,6,4"] = [[Whole(4), Whole(3), Whole(2)], [Whole(1)]],
        ["8,6,4"] = [[Whole(3)], [Whole(2), Whole(1)]],
        ["6,6,4"] = [[Whole(3)], [Whole(2), new(1, 3, 6)], [new(1, 1, 2)]],
        ["10,4"] = [[Whole(2)], [new(1, 5, 10)], [new(1, 1, 4)]],
        ["8,4"] = [[Whole(2)], [new(1, 7, 8)], [new(1, 1, 6)]],
    };

    /// <summary>Formats worked out for other shapes, "none" included; also the lock that guards them.</summary>
    private static readonly Dictionary<string, Block[][]?> Generated = [];

    /// <summary>By rounds from the end: winning, reaching the final, the semi-finals and so on down.</summary>
    public static readonly IReadOnlyList<Prize> FromTheTop =
        [new(400000), new(250000), new(150000), new(100000), new(60000), new(40000), new(30000), new(20000)];

    private static Block Whole(int division) => new(division, 0, 0);

    public static string Shape(IReadOnlyList<int> sizesTopFirst) => string.Join(',', sizesTopFirst);

    public static IEnumerable<string> KnownShapes => Formats.Keys;

    public static Block[][]? FormatFor(IReadOnlyList<int> sizesTopFirst)
    {
        string shape = Shape(sizesTopFirst);
        if (Formats.TryGetValue(shape, out Block[][]? known)) return known;
        lock (Generated)
        {
            if (!Generated.TryGetValue(shape, out Block[][]? format)) Generated[shape] = format = Generate(sizesTopFirst);
            return format;
        }
    }

    public static int ClubsIn(Block block, IReadOnlyList<int> sizesTopFirst) =>
        block.isWholeDivision ? sizesTopFirst[block.division - 1] : block.to - block.from + 1;

    /// <summary>The number of clubs in each round.</summary>
    public static List<int> Fields(Block[][] format, IReadOnlyList<int> sizesTopFirst)
    {
        List<int> fields = [];
        int survivors = 0;
        foreach (Block[] entering in format)
        {
            fields.Add(survivors + entering.Sum(block => ClubsIn(block, sizesTopFirst)));
            survivors = fields[^1] / 2;
        }
        for (; survivors > 1; survivors /= 2) fields.Add(survivors);
        return fields;
    }

    public static int RoundCount(Block[][] format, IReadOnlyList<int> sizesTopFirst) => Fields(format, sizesTopFirst).Count;

    /// <summary>
    /// The cheapest way to bring every club in, weakest first, so that the last entering round leaves a power of two.
    /// Cheap are few divisions in a round, cuts between divisions, and no division that sends a single club.
    /// </summary>
    public static Block[][]? Generate(IReadOnlyList<int> sizesTopFirst)
    {
        if (sizesTopFirst.Count == 0 || sizesTopFirst.Sum() <= 3 || sizesTopFirst.Any(size => size < 1)) return null;

        List<(int division, int place)> slots = [];
        for (int division = sizesTopFirst.Count; division >= 1; division--)
            for (int place = sizesTopFirst[division - 1]; place >= 1; place--) slots.Add((division, place));

        Dictionary<(int entered, int survivors), (int cost, int next)?> solved = [];
        List<Block[]> rounds = [];
        for (int entered = 0, survivors = 0; entered < slots.Count;)
        {
            if (Best(entered, survivors) is not { } step) return null;
            rounds.Add(slots.Skip(entered).Take(step.next)
                .GroupBy(slot => slot.division)
                .Select(group => group.Count() == sizesTopFirst[group.Key - 1]
                    ? Whole(group.Key)
                    : new Block(group.Key, group.Min(slot => slot.place), group.Max(slot => slot.place)))
                .ToArray());
            entered += step.next;
            survivors = (survivors + step.next) / 2;
        }
        return [.. rounds];

        (int cost, int next)? Best(int entered, int survivors)
        {
            if (solved.TryGetValue((entered, survivors), out (int, int)? known)) return known;
            (int cost, int next)? best = null;
            int divisions = 0, inDivision = 0, lonely = 0;
            for (int count = 1; entered + count <= slots.Count; count++)
            {
                bool newDivision = count == 1 || slots[entered + count - 1].division != slots[entered + count - 2].division;
                if (newDivision) (divisions, inDivision) = (divisions + 1, 0);
                inDivision++;
                if (inDivision == 1) lonely++;
                else if (inDivision == 2) lonely--;

                int field = survivors + count;
                if (field < 2 || field % 2 != 0) continue;
                int end = entered + count;
                bool boundary = end == slots.Count || slots[end].division != slots[end - 1].division;
                int cost = 6 * (divisions - 1) * (divisions - 1) + (boundary ? 1 : 11) + 20 * lonely;
                if (end < slots.Count)
                {
                    if (Best(end, field / 2) is not { } rest) continue;
                    cost += rest.cost;
                }
                else if (!int.IsPow2(field))
                {
                    continue;
                }
                if (best == null || cost < best.Value.cost) best = (cost, count);
            }
            solved[(entered, survivors)] = best;
            return best;
        }
    }

    /// <summary>Round days spread between the user's league matches; the final is six days after the last of them.</summary>
    public static List<DateTime> Dates(IEnumerable<DateTime> leagueDates, int count)
    {
        List<DateTime> days = leagueDates.Select(date => date.Date).Distinct().Order().ToList();
        DateTime last = days[^1], final = last.AddDays(6);
        HashSet<DateTime> reserved = [.. days, last.AddDays(3), final];

        DateTime start = days[0].AddDays(1), end = last.AddDays(-1);
        int span = end < start ? 0 : (end - start).Days;
        List<DateTime> dates = [];
        for (int round = 0; round < count - 1; round++)
        {
            double offset = count == 2 ? span * 0.5 : (double)span * round / (count - 2);
            DateTime date = start.AddDays(Math.Round(offset, MidpointRounding.ToEven));
            if (dates.Count > 0 && date <= dates[^1]) date = dates[^1].AddDays(1);
            while (!reserved.Add(date)) date = date.AddDays(1);
            dates.Add(date);
        }
        dates.Add(final);
        return dates;
    }

    /// <summary>For reaching round <paramref name="index"/>, counted from 0. Merely entering pays nothing.</summary>
    public static int ForReaching(int index, int count)
    {
        int fromTheEnd = count - index;
        return index > 0 && fromTheEnd >= 0 && fromTheEnd < FromTheTop.Count ? FromTheTop[fromTheEnd].cash : 0;
    }

    public static int Winners => FromTheTop[0].cash;

    public static int Earned(int entryRound, int lastRoundReached, bool won, int count)
    {
        int cash = won ? Winners : 0;
        for (int round = entryRound + 1; round <= lastRoundReached; round++) cash += ForReaching(round, count);
        return cash;
    }

    public static string RoundName(int index, int count) => (count - 1 - index) switch
    {
        2 => "Quarter-finals",
        1 => "Semi-finals",
        0 => "Final",
        _ => $"Round {index + 1}",
    };

    public static string RoundInWords(int index, int count) => (count - 1 - index) switch
    {
        2 => "the quarter-finals",
        1 => "the semi-finals",
        0 => "the final",
        _ => $"Round {index + 1}",
    };

    public static string RoundShort(int index, int count) => (count - 1 - index) switch
    {
        2 => "QF",
        1 => "SF",
        0 => "Final",
        _ => $"R{index + 1}",
    };
}
