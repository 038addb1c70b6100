using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;
using Facts = Kestova.Screens.ScorecardFacts;

namespace Kestova.Screens;

// The tables under a picture. Columns are laid out from the right.
public sealed partial class ScorecardView
{
    private const float SectionLine = 28, HeadRow = 18, TableRow = 34, LinePad = 7, ColumnGap = 2, Edge = 4, NarrowTable = 290;
    private static readonly float[] BatColumns = [26, 26, 22, 22, 30], SuperOverColumns = [26, 26, 22, 22];

    private float Tables(Node page, float y, float w, Facts.Innings innings)
    {
        y = Section(page, y, w, innings.batting.name + " batting");
        y = TableHead(page, y, w, ["R", "B", "4s", "6s", "SR"], BatColumns);
        foreach (var row in innings.batters)
            y = Row(page, y, w, row.name, row.how, row.status == Facts.BatterStatus.Out ? Faint : Good, row.best,
                [$"{row.runs}", $"{row.balls}", $"{row.fours}", $"{row.sixes}", row.strikeRate], BatColumns, 0, Opens(row.player), false);
        if (innings.yetToBat.Count > 0)
            y = WordsLine(page, y, w, innings.StillToBatTitle, string.Join(", ", innings.yetToBat.Select(player => Whole(player.getShortName()))));
        y = WordsLine(page, y, w, $"Extras {innings.extras}", innings.extrasWords);
        if (innings.falls.Count > 0) y = WordsLine(page, y, w, "Wickets", string.Join(" · ", innings.falls.Select(fall => Whole(fall.Words))));
        y = Section(page, y, w, innings.bowling.name + " bowling");
        y = TableHead(page, y, w, ["O", "R", "W", "0s", "Econ"], BatColumns);
        foreach (var row in innings.bowlers)
            y = Row(page, y, w, row.name, row.bowling ? "bowling" : null, Good, row.best, [row.overs, $"{row.runs}", $"{row.wickets}", $"{row.dots}", row.econ], BatColumns, 2,
                at.graphic == Facts.Graphic.Balls ? () => LightBowler(row.player) : Opens(row.player), row.player == at.litBowler);
        return y;
    }

    /// <summary>None for a player who has no page any more.</summary>
    private Action? Opens(Player? player) => onPlayer is { } opens && player is { scrubbed: false } ? () => opens(player) : null;

    private static float Section(Node page, float y, float w, string title)
    {
        WordsFromLeft("section " + title, page, title, 12, Faint, Align.LowerLeft, 2, y, w - 4, SectionLine - 4);
        return y + SectionLine;
    }

    private static float TableHead(Node page, float y, float w, string[] heads, float[] columns)
    {
        var head = SuperOverDraw.Place(new Node("head", page), 0, y, w, HeadRow);
        float right = w - Edge;
        for (int i = columns.Length - 1; i >= 0; right -= columns[i--] + ColumnGap)
            WordsFromLeft(heads[i], head, heads[i], 10, Faint, Align.MiddleRight, right - columns[i], 0, columns[i], HeadRow);
        SuperOverDraw.Fill("rule", head, HeadDivider, 0, HeadRow - 1, w, 1);
        return y + HeadRow;
    }

    /// <param name="strong">The column that counts.</param>
    private static float Row(Node page, float y, float w, string name, string? how, Color howColour, bool best, string[] values, float[] columns, int strong,
        Action? tap, bool lit)
    {
        var row = SuperOverDraw.Place(new Node("row " + name, page), 0, y, w, TableRow);
        if (tap != null) PressRow(row, tap);
        if (lit) SuperOverDraw.Fill("lit", row, Gold.WithAlpha(.16f), 0, 0, w, TableRow);
        float nameWidth = w - 2 * Edge - (columns.Sum() + ColumnGap * (columns.Length - 1)) - 2;
        var words = WordsFromLeft("name", row, "", 14, best ? Gold : Color.White, string.IsNullOrEmpty(how) ? Align.MiddleLeft : Align.LowerLeft, Edge, 0, nameWidth, string.IsNullOrEmpty(how) ? TableRow : 18);
        NameFit.Fit(words, name, "", nameWidth, 14);
        // In a narrow window the figures make room for how he got out.
        bool above = w < NarrowTable && !string.IsNullOrEmpty(how);
        float howWidth = above ? w - 2 * Edge : nameWidth;
        if (!string.IsNullOrEmpty(how)) YouthAcademyUIFactory.FitLine(WordsFromLeft("how", row, how, 10, howColour, Align.UpperLeft, Edge, 18, howWidth, 16), howWidth);
        float right = w - Edge;
        for (int i = columns.Length - 1; i >= 0; right -= columns[i--] + ColumnGap)
            WordsFromLeft("value", row, values[i], 12, i != strong ? Muted : best ? Gold : Color.White, above ? Align.LowerRight : Align.MiddleRight, right - columns[i], 0, columns[i], above ? 17 : TableRow);
        SuperOverDraw.Fill("rule", row, Divider, 0, TableRow - 1, w, 1);
        return y + TableRow;
    }

    private static float WordsLine(Node page, float y, float w, string title, string words)
    {
        var line = new Node("line " + title, page);
        var head = WordsFromLeft("title", line, title, 12, Color.White, Align.UpperLeft, Edge, LinePad, 0, 15);
        head.Node.Width = Wide(head);
        var text = SuperOverDraw.Label("words", line, words, 12, Faint, Align.UpperLeft);
        float left = head.Node.Width + 12, room = w - 16 - head.Node.Width, height = words.Length == 0 ? 15 : SuperOverDraw.Height(text, room);
        SuperOverDraw.Place(text.Node, left, LinePad, room, height);
        float all = MathF.Max(15, height) + 2 * LinePad;
        SuperOverDraw.Place(line, 0, y, w, all);
        SuperOverDraw.Fill("rule", line, Divider, 0, all - 1, w, 1);
        return y + all;
    }
}
