using Kestova.Career;

namespace Kestova.Screens;

public sealed partial class StatisticsLists
{
    public const string Batting = "Batting", Bowling = "Bowling";
    private const string Dash = "–";

    /// <param name="column">Heads the value; the two <paramref name="heads"/> stand before it.</param>
    /// <param name="eachInnings">A row for each innings or spell, not for each player.</param>
    public sealed record Stat(string category, string title, string pill, string column, string[] heads, bool lessIsBetter = false, bool eachInnings = false);

    public static readonly Stat Runs = new(Batting, "Runs", "Runs", "Runs", ["Inns", "Avg"]), Average = new(Batting, "Average", "Average", "Avg", ["Inns", "Runs"]),
        StrikeRate = new(Batting, "Strike rate", "Strike rate", "SR", ["Balls", "Runs"]), Highest = new(Batting, "Highest scores", "Highest", "HS", ["B", "v"], eachInnings: true),
        Fifties = new(Batting, "Fifties", "50s", "50s", ["Inns", "HS"]), Hundreds = new(Batting, "Hundreds", "100s", "100s", ["Inns", "HS"]),
        Fours = new(Batting, "Fours", "4s", "4s", ["Inns", "Runs"]), Sixes = new(Batting, "Sixes", "6s", "6s", ["Inns", "Runs"]),
        NotOuts = new(Batting, "Not outs", "Not outs", "NO", ["Inns", "Runs"]), Wickets = new(Bowling, "Wickets", "Wickets", "W", ["O", "Econ"]),
        BowlingAverage = new(Bowling, "Average", "Average", "Avg", ["W", "Runs"], lessIsBetter: true),
        BowlingStrikeRate = new(Bowling, "Strike rate", "Strike rate", "SR", ["W", "O"], lessIsBetter: true),
        Economy = new(Bowling, "Economy", "Economy", "Econ", ["O", "W"], lessIsBetter: true),
        Best = new(Bowling, "Best figures", "Best figures", "Best", ["O", "v"], eachInnings: true);

    public static readonly Stat[] Stats =
        [Runs, Average, StrikeRate, Highest, Fifties, Hundreds, Fours, Sixes, NotOuts, Wickets, BowlingAverage, BowlingStrikeRate, Economy, Best];

    public static IEnumerable<Stat> In(string category) => Stats.Where(stat => stat.category == category);

    /// <summary>Equal figures keep their order and share no rank.</summary>
    public List<Row> RowsOf(Stat stat, bool yoursOnly)
    {
        Sums sums = yoursOnly ? yours : all;
        IEnumerable<Row> rows;
        if (stat == Highest)
            rows = sums.innings.Where(one => one.runs > 0).OrderByDescending(one => one.runs).ThenBy(one => one.balls)
                .Select(one => new Row(one.player, 0, Score(one.runs, one.notOut), [$"{one.balls}", null], [null, one.opponent], one.runs));
        else if (stat == Best)
            rows = sums.spells.Where(one => one.wickets > 0 || one.runs > 0).OrderByDescending(one => one.wickets).ThenBy(one => one.runs)
                .Select(one => new Row(one.player, 0, $"{one.wickets}/{one.runs}", [Overs(one.balls), null], [null, one.opponent], one.wickets));
        else
        {
            rows = stat.category == Batting ? sums.bats.Select(one => BattingRow(stat, one)).OfType<Row>() : sums.bowls.Select(one => BowlingRow(stat, one)).OfType<Row>();
            rows = stat.lessIsBetter ? rows.OrderBy(row => row.key) : rows.OrderByDescending(row => row.key);
        }
        return [.. rows.Select((row, i) => row with { rank = i + 1 })];
    }

    /// <summary>None for who doesn't belong on the list.</summary>
    private static Row? BattingRow(Stat stat, Bats b)
    {
        string innings = $"{b.innings}", runs = $"{b.runs}", high = b.high is { } top ? Score(top, b.highNotOut) : Dash;
        if (stat == Runs) return Count(b.runs, innings, OneDecimal(b.outs == 0 ? null : (float)b.runs / b.outs));
        if (stat == Average) return Share(b.runs, b.outs, innings, runs);
        if (stat == StrikeRate) return Share(100 * b.runs, b.balls, $"{b.balls}", runs);
        if (stat == Fifties) return Count(b.fifties, innings, high);
        if (stat == Hundreds) return Count(b.hundreds, innings, high);
        return Count(stat == Fours ? b.fours : stat == Sixes ? b.sixes : b.notOuts, innings, runs);

        Row? Count(int value, string first, string second) => value < 1 ? null : new(b.player, 0, $"{value}", [first, second], [null, null], value);
        Row? Share(int amount, int of, string first, string second) => Figure(b.player, amount, of, first, second);
    }

    private static Row? BowlingRow(Stat stat, Bowls b)
    {
        string overs = Overs(b.balls), wickets = $"{b.wickets}";
        float? economy = b.balls == 0 ? null : b.runs / (b.balls / 6f);
        if (stat == Economy) return economy is { } rate ? new(b.player, 0, OneDecimal(rate), [overs, wickets], [null, null], rate) : null;
        if (b.wickets == 0) return null;
        if (stat == Wickets) return new(b.player, 0, wickets, [overs, OneDecimal(economy)], [null, null], b.wickets);
        return stat == BowlingAverage ? Figure(b.player, b.runs, b.wickets, wickets, $"{b.runs}") : Figure(b.player, b.balls, b.wickets, wickets, overs);
    }

    private static Row? Figure(Player player, int amount, int of, string first, string second) =>
        of == 0 ? null : new(player, 0, OneDecimal((float)amount / of), [first, second], [null, null], (float)amount / of);

    private static string Score(int runs, bool notOut) => $"{runs}{(notOut ? "*" : "")}";

    private static string OneDecimal(float? value) => value is { } number ? utils.getNumberWithDecimalPointForDisplay(number) : Dash;

    private static string Overs(int balls) => ScorecardFacts.OversText(balls);
}
