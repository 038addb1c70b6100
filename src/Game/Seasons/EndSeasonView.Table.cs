/*
 * Draws the final table with its legend and notes, from the top down, and returns the height of it
 * all. TableCard first fixes the columns from the right edge inwards, and what remains becomes the
 * room for the club names. The same column list then serves the heads and each row, so the two
 * stay in line. Legend continues below the last row and places the colour keys and up to three
 * notes, each according to the height already taken.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// The final table, what its colours mean and the notes on how the season was decided.
public sealed partial class EndSeasonView
{
    private const float CardPad = 8, TableHead = 16, TableRow = 26, RowGap = 2, Cell = 4, NameLeft = 52, PtsColumn = 28, ZoneBar = 3, LegendGap = 6, LegendRow = 12, LegendRowGap = 4, KeyBox = 8,
        KeyGap = 5, KeysGap = 12;

    private float TableCard(Node card, float w)
    {
        // The figure columns are 22 wide, or 18 when ties or matches without result need a column
        // too. Here x is the left edge of the points column, 6 from the row's right end.
        float tw = w - 2 * CardPad, c = page.ties || page.noResults ? 18 : 22, x = tw - 6 - PtsColumn, y = CardPad + TableHead + RowGap;
        // Built from right to left: each x -= moves the edge and hands it to the column. For w =
        // 313 without extra columns, PTS stands at 263, L at 237 and W at 211.
        List<(string Head, float X, float Width, Func<EndSeasonPage.Row, int> Says)> columns = [("PTS", x, PtsColumn, row => row.points)];
        if (page.noResults) columns.Add(("NR", x -= Cell + c, c, row => row.noResults));
        if (page.ties) columns.Add(("T", x -= Cell + c, c, row => row.tied));
        columns.Add(("L", x -= Cell + c, c, row => row.lost));
        columns.Add(("W", x -= Cell + c, c, row => row.won));
        // Heads lie on the card and need its padding added. The figures lie in a row that already
        // starts at that padding, so they use the column's X alone.
        foreach (var column in columns)
            SuperOverDraw.Place(SuperOverDraw.Line("head " + column.Head, card, column.Head, 10, VornColor.TEXT_FAINT, Align.MiddleCentre).Node, column.X + CardPad, CardPad, column.Width, TableHead);
        // With W at 211 the names get 211 - 4 - 52 = 155.
        float names = x - Cell - NameLeft;
        foreach (var line in page.table)
        {
            var row = SuperOverDraw.Fill($"row {line.position}", card, line.user ? Palette.Chosen : Palette.Cell, CardPad, y, tw, TableRow).Node;
            if (line.zone != StandingsEnum.NOTHING) SuperOverDraw.Fill("zone", row, StandingsColours.colorForZone(line.zone), 0, 0, ZoneBar, TableRow);
            SuperOverDraw.Place(SuperOverDraw.Label("position", row, $"{line.position}", 12, VornColor.TEXT_FAINT, Align.MiddleLeft).Node, 8, 0, 16, TableRow);
            SuperOverDraw.Crest("crest", row, line.team, 28, 4, 18);
            Name(row, line, names);
            foreach (var column in columns)
            {
                bool points = column.Head == "PTS";
                var figure = SuperOverDraw.Line(column.Head, row, $"{column.Says(line)}", points ? 14 : 12, points ? Color.White : VornColor.TEXT_MUTED, Align.MiddleCentre);
                SuperOverDraw.Place(figure.Node, column.X, 0, column.Width, TableRow);
            }
            // With a rise of 0 the rows only fade in, each .04 seconds after the one above: the
            // fourth starts at .24.
            if (Moves) RiseIn(row, .12f + .04f * (line.position - 1), .3f, 0);
            y += TableRow + RowGap;
        }
        // The loop left a row gap below the last row; the legend's gap replaces it.
        y += LegendGap - RowGap;
        return y + Legend(card, CardPad, y, tw) + LegendGap + CardPad;
    }

    private static void Name(Node row, EndSeasonPage.Row line, float room)
    {
        var name = SuperOverDraw.Label("name", row, line.team.name, 12, Color.White, Align.MiddleLeft);
        SuperOverDraw.Place(name.Node, NameLeft, 0, room, TableRow);
        if (!line.user) { NameFit.FitClub(name, line.team, room); return; }
        var tag = YourClubMark.TagAfter(name);
        // The order matters: the tag's width is set aside, the name is fitted to the rest, and
        // only then does its text width tell where the tag goes.
        NameFit.FitClub(name, line.team, room - YourClubMark.TagGap - tag.Width);
        tag.Position = new(MathF.Ceiling(name.TextWidth) + YourClubMark.TagGap, 0);
    }

    private float Legend(Node card, float x, float y, float w)
    {
        // right is where the next key starts on the shared row, and tall is the height used so
        // far. It stays 0 when there are neither keys nor notes, so the first thing drawn gets no
        // gap above it.
        float right = HeadInset, tall = 0;
        for (int k = 0; k < page.legend.Count; k++)
        {
            SuperOverDraw.Fill($"key {k}", card, StandingsColours.colorForZone(page.legend[k]), x + right, y + (LegendRow - KeyBox) / 2, KeyBox, KeyBox);
            var word = SuperOverDraw.Line($"key word {k}", card, page.legendWords[k], 10, VornColor.TEXT_FAINT, Align.MiddleLeft);
            float wide = MathF.Ceiling(word.TextWidth) + 1;
            SuperOverDraw.Place(word.Node, x + right + KeyBox + KeyGap, y, wide, LegendRow);
            right += KeyBox + KeyGap + wide + KeysGap;
            tall = LegendRow;
        }
        if (page.finalNote is { } final)
        {
            var note = SuperOverDraw.Label("final", card, final, 10, VornColor.TEXT_MUTED, Align.MiddleRight);
            // The note shares the keys' row if both fit, otherwise it goes 16 lower. On a width of
            // 297 with keys up to 200, a note 90 wide needs 291 and stays; one 100 wide needs 301
            // and moves down.
            float down = tall > 0 && right + MathF.Ceiling(Typesetter.Width(final, 10)) + 1 > w ? LegendRow + LegendRowGap : 0;
            SuperOverDraw.Place(note.Node, x + HeadInset, y + down, w - 2 * HeadInset, LegendRow);
            YouthAcademyUIFactory.FitLine(note, w - HeadInset);
            tall = down + LegendRow;
        }
        // These notes may wrap, so each is measured at its width before it is placed, and the next
        // one starts below its real height.
        foreach (var (name, words) in new[] { ("play-off", page.playOffNote), ("level", page.levelNote) })
        {
            if (words == null) continue;
            var note = SuperOverDraw.Label(name, card, words, 10, VornColor.TEXT_MUTED, Align.UpperLeft);
            float height = SuperOverDraw.Height(note, w - 2 * HeadInset), top = tall > 0 ? tall + LegendRowGap : 0;
            SuperOverDraw.Place(note.Node, x + HeadInset, y + top, w - 2 * HeadInset, height);
            tall = top + height;
        }
        return tall;
    }
}
