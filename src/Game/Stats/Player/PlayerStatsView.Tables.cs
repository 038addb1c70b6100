using Kestova.Career;
using Kestova.Engine;
using Page = Kestova.Screens.PlayerStatsPage;

namespace Kestova.Screens;

public sealed partial class PlayerStatsView
{
    private const float Caption = 12, CaptionGap = 4, CaptionInset = 2, HeadRow = 16, LineHeight = 24, RowGap = 2, RowPad = 8, Cell = 4, YearCell = 44, NarrowTable = 290, NarrowYearCell = 36,
        Crest = 14, CrestGap = 5,
        ChevronRoom = 12, Band = 16, BandGap = 4, RowsTop = Caption + CaptionGap + HeadRow + RowGap;

    private static readonly Color LeagueWords = VornColor.TEXT_FAINT.color, CupWords = VornColor.GOLD.color, ChampionsWords = VornColor.CHAMPIONS_PURPLE.color,
        Best = VornColor.GOLD.color, Duck = VornColor.TEXT_BAD.color, RowFill = VornColor.GREY_ITEMS_BACKGROUND.color, Faint = VornColor.TEXT_FAINT.color;

    private static readonly string[] CareerBattingHeads = ["M", "Runs", "HS", "Avg", "SR", "50", "100"], CareerBowlingHeads = ["M", "O", "W", "Best", "Avg", "Econ", "SR"],
        MatchBattingHeads = ["R", "B", "4s", "6s", "SR"], MatchBowlingHeads = ["O", "R", "W", "Econ"];

    /// <summary>Career columns share the width; a season's have their own.</summary>
    private static readonly float[] CareerBattingShares = [1, 1.3f, 1.1f, 1.1f, 1.3f, .9f, 1], CareerBowlingShares = [1, 1.2f, 1, 1.3f, 1.2f, 1.1f, 1.1f],
        MatchBattingCells = [30, 26, 22, 22, 36], MatchBowlingCells = [26, 26, 22, 36];

    private readonly record struct Value(string Words, Color Color)
    {
        public static implicit operator Value(string words) => new(words, Color.White);
        public static implicit operator Value(int number) => new($"{number}", Color.White);
    }

    // ---- the career ---------------------------------------------------------------------------------------

    private float CareerBatting(Node block, float w) => CareerTable(block, w, "BATTING", CareerBattingHeads, CareerBattingShares, tally =>
        [tally.matches, tally.runs, new(Page.HighScore(tally), tally.high >= 50 ? Best : Color.White), Page.OneDecimal(tally.Average), Page.OneDecimal(tally.StrikeRate), tally.fifties,
            tally.hundreds]);

    private float CareerBowling(Node block, float w)
    {
        if (page.career.ballsBowled == 0) return Nothing(block, w, "BOWLING", "No overs bowled yet");
        return CareerTable(block, w, "BOWLING", CareerBowlingHeads, CareerBowlingShares, tally =>
        [
            tally.bowledIn, tally.ballsBowled == 0 ? Page.Dash : Page.Overs(tally.ballsBowled), tally.ballsBowled == 0 ? Page.Dash : tally.wickets,
            new(tally.best == null ? Page.Dash : Page.Figures(tally.best), tally.best?.wickets >= 4 ? Best : Color.White),
            Page.OneDecimal(tally.BowlingAverage), Page.OneDecimal(tally.Economy), Page.OneDecimal(tally.BowlingStrikeRate),
        ]);
    }

    private float CareerTable(Node block, float w, string caption, string[] heads, float[] shares, Func<Page.Tally, Value[]> values)
    {
        float label = w < NarrowTable ? NarrowYearCell : YearCell, unit = (w - 2 * RowPad - label - Cell * shares.Length) / shares.Sum(), y = RowsTop;
        float[] cells = [.. shares.Select(share => share * unit)];
        Captions(block, w, caption, "");
        Heads(block, heads, label, cells);
        foreach (var year in page.years)
        {
            int option = year.year;
            y = Row(block, w, y, RowFill, Page.PillWord(option), null, label, cells, values(year.tally), () => Pick(option), chevron: false);
        }
        if (page.years.Count > 1) y = Row(block, w, y, Palette.Cell, "Career", null, label, cells, values(page.career), null, chevron: false);
        return y - RowGap;
    }

    // ---- one season ---------------------------------------------------------------------------------------

    private float SeasonBatting(Node block, float w, Page.Year year)
    {
        var tally = year.tally;
        if (tally.innings == 0) return Nothing(block, w, "BATTING", $"No innings in {year.year}");
        return SeasonTable(block, w, "BATTING", $"{tally.innings} innings", MatchBattingHeads, MatchBattingCells, year.matches, match => !match.batted
                ? [new("DNB", Faint), "", "", "", ""]
                : [new(Page.Score(match), match.runs >= 50 ? Best : match.Duck ? Duck : Color.White), match.balls, match.fours, match.sixes,
                    Page.OneDecimal(match.balls == 0 ? null : match.runs * 100f / match.balls)],
            tally.Average, [tally.runs, tally.balls, tally.fours, tally.sixes, Page.OneDecimal(tally.StrikeRate)]);
    }

    private float SeasonBowling(Node block, float w, Page.Year year)
    {
        var tally = year.tally;
        if (tally.bowledIn == 0) return Nothing(block, w, "BOWLING", $"No overs bowled in {year.year}");
        return SeasonTable(block, w, "BOWLING", utils.countOf(tally.bowledIn, "match"), MatchBowlingHeads, MatchBowlingCells, year.matches.FindAll(match => match.bowled),
            match => [Page.Overs(match.ballsBowled), match.runsConceded, new($"{match.wickets}", match.wickets >= 4 ? Best : Color.White),
                Page.OneDecimal(match.runsConceded / (match.ballsBowled / 6f))],
            tally.BowlingAverage, [Page.Overs(tally.ballsBowled), tally.runsConceded, tally.wickets, Page.OneDecimal(tally.Economy)]);
    }

    private float SeasonTable(Node block, float w, string caption, string count, string[] heads, float[] cells, List<Page.Match> matches, Func<Page.Match, Value[]> values, float? average,
        Value[] total)
    {
        if (w < NarrowTable)
        {
            // Fours and sixes give way to the names.
            int[] kept = [.. Enumerable.Range(0, heads.Length).Where(i => heads[i] is not ("4s" or "6s"))];
            T[] Kept<T>(T[] all) => [.. kept.Select(i => all[i])];
            var whole = values;
            (heads, cells, total, values) = (Kept(heads), Kept(cells), Kept(total), match => Kept(whole(match)));
        }
        float label = w - 2 * RowPad - cells.Sum() - Cell * cells.Length - ChevronRoom, y = RowsTop;
        Captions(block, w, caption, count);
        Heads(block, heads, label, cells);
        foreach (var group in Page.ByCompetition(matches))
        {
            if (group.heading is { } competition)
            {
                y += y == RowsTop ? -RowGap : BandGap;
                var colour = competition switch { Page.Competition.Cup => CupWords, Page.Competition.ChampionsLeague => ChampionsWords, _ => LeagueWords };
                SuperOverDraw.Words("band", block, Page.Heading(competition), 10, colour, Align.MiddleLeft, CaptionInset, y + 3, w, Caption);
                y += Band + RowGap;
            }
            foreach (var match in group.matches) y = Row(block, w, y, RowFill, match.opponent.name, match.opponent, label, cells, values(match), () => onMatch(match.scorecard!), chevron: true);
        }
        return Row(block, w, y, Palette.Cell, "Average " + Page.OneDecimal(average), null, label, cells, total, null, chevron: false) - RowGap;
    }

    // ---- pieces -------------------------------------------------------------------------------------------

    private static void Captions(Node block, float w, string caption, string count)
    {
        SuperOverDraw.Words("caption", block, caption, 10, Faint, Align.MiddleLeft, CaptionInset, 0, w / 2, Caption);
        SuperOverDraw.Words("count", block, count, 10, Faint, Align.MiddleRight, w / 2, 0, w / 2 - CaptionInset, Caption);
    }

    private static void Heads(Node block, string[] heads, float label, float[] cells)
    {
        float x = label + RowPad + Cell;
        for (int i = 0; i < cells.Length; x += cells[i++] + Cell) SuperOverDraw.Words("head " + heads[i], block, heads[i], 10, Faint, Align.MiddleRight, x, Caption + CaptionGap, cells[i], HeadRow);
    }

    /// <summary>Returns where the next one begins.</summary>
    private static float Row(Node block, float w, float y, Color fill, string words, Team? opponent, float label, float[] cells, Value[] values, Action? tap, bool chevron)
    {
        var row = SuperOverDraw.Fill("row " + words, block, fill, 0, y, w, LineHeight);
        float left = RowPad;
        if (opponent != null)
        {
            SuperOverDraw.Crest("crest", row.Node, opponent, left, (LineHeight - Crest) / 2, Crest);
            left += Crest + CrestGap;
        }
        float room = label - left + RowPad;
        var name = SuperOverDraw.Words("label", row.Node, words, w < NarrowTable ? 10 : 12, Color.White, Align.MiddleLeft, left, 0, room, LineHeight);
        if (opponent != null) NameFit.FitClub(name, opponent, room);
        float x = label + RowPad + Cell;
        for (int i = 0; i < cells.Length; x += cells[i++] + Cell) SuperOverDraw.Words($"cell {i}", row.Node, values[i].Words, w < NarrowTable ? 10 : 12, values[i].Color, Align.MiddleRight, x, 0, cells[i],
            LineHeight);
        if (chevron) SuperOverDraw.Words("chevron", row.Node, "›", 18, Faint, Align.MiddleCentre, x - Cell, -1, ChevronRoom, LineHeight);
        if (tap != null) Tap(row, tap);
        return y + LineHeight + RowGap;
    }

    private static float Nothing(Node block, float w, string caption, string words)
    {
        Captions(block, w, caption, "");
        Bar(block, words, VornColor.TEXT_MUTED.color, "", Color.White, 0, Caption + CaptionGap, w);
        return Caption + CaptionGap + ProfileRow;
    }

    private static void Bar(Node parent, string words, Color color, string value, Color valueColor, float x, float y, float w)
    {
        var bar = SuperOverDraw.Fill(words, parent, RowFill, x, y, w, ProfileRow).Node;
        SuperOverDraw.Words("words", bar, words, 12, color, Align.MiddleLeft, RowPad, 0, w - 2 * RowPad, ProfileRow);
        SuperOverDraw.Words("value", bar, value, 12, valueColor, Align.MiddleRight, RowPad, 0, w - 2 * RowPad, ProfileRow);
    }
}
