/*
 * Draws the career's page: tabs, a summary line and a list in which each season's row is followed
 * by its events. BuildCareer counts all rows first, so that the line along the side knows its two
 * ends. Each row works out its own height from how its words break, and the list is stacked once
 * they are all in it.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>All seasons of the career, newest first, each with what happened in it.</summary>
public sealed partial class CalendarView
{
    /// <summary>
    /// The height that each line after the first adds to a card.
    /// </summary>
    private const float BrokenLine = 13.2f;

    private void BuildCareer()
    {
        const float TOP = 99.6f;
        Tabs();
        Words("career", Node, career.Line, 12, Align.MiddleCentre, Muted, 12, 61, wide - 24, 15.6f, .3f);
        BuildList(TOP);
        // One row for each season and one for each event: two seasons with 3 and 1 events make 6.
        // k counts them as they are added, and the row at which it reaches the count is the last.
        int count = career.Seasons.Sum(season => 1 + season.Events.Count), k = 0;
        foreach (var season in career.Seasons)
        {
            // Arguments are worked out from left to right, so k is compared with 0 before it is
            // raised.
            SeasonHistoryRow(season, k == 0, ++k == count);
            foreach (string words in season.Events) AddEvent(words, ++k == count);
        }
        Restack();
    }

    private void SeasonHistoryRow(CalendarSeasonHistory past, bool first, bool last)
    {
        bool isTitle = past.TrophyKey != null;
        float y = isTitle ? 8.5f : 8, right = CardWide - 24;
        string[] outcome = Broken(past.Outcome, right - 50), cup = past.CupLine is { } line ? Broken(CupWords(line), CardWide - 76) : [];
        // Without a title, an outcome on two lines and a cup on one give 49 + 13.2 + 16 = 78.2.
        // The node is 6 taller than its card needs, which keeps the rows apart.
        float more = BrokenLine * (outcome.Length - 1), tall = (isTitle ? 50 : 49) + more + (cup.Length > 0 ? 16 + BrokenLine * (cup.Length - 1) : 0);
        var node = new Node("season " + past.Year, list.Content).PlaceFromCorner(Side, 0, wide - 2 * Side, tall + 6);
        FromMiddle(Words("year", node, past.Year.ToString(), 14, Align.MiddleCentre, Color.White, 0, 0, 40, 16, .2f), -8);
        Spine(node, true, false, past.Current, first, last, 10, true);
        var card = AddCard(node, CardColour);
        if (isTitle) Trophy(card.Node, 8, past.TrophyKey!);
        else
        {
            // The digits are cut from the ordinal: 2 gives "2nd" and leaves "ND". Without a
            // position there is a dash and no suffix.
            string place = past.Position > 0 ? past.Position.ToString() : "–", suffix = past.Position > 0 ? CalendarWords.Ordinal(past.Position)[place.Length..].ToUpperInvariant() : "";
            // Centres number and suffix together in the 31 from x = 10: widths of 10 and 13 start
            // at 14.
            float number = Wide(place, 18, 0), x = 10 + (31 - number - Wide(suffix, 10, .5f)) / 2;
            Words("place", card.Node, place, 18, Align.MiddleLeft, Color.White, x, 14.5f, number + 2, 20);
            Words("suffix", card.Node, suffix, 10, Align.MiddleLeft, Color.White, x + number + 1, 23.5f, 20, 10.8f, .5f);
        }
        Words("division", card.Node, past.Division, 14, Align.MiddleLeft, Color.White, 50, y, right - 50, 16.8f).FitTo(right - 50);
        // It has to begin with the separator. The loop below cuts at the last one each time, so it
        // ends with nothing left at the latest.
        string detail = " · " + past.Detail;
        // What has no room goes whole: first the points, then the record.
        while (detail.Length > 0 && Wide(past.Outcome + detail, TextSize.StepBelow(12)) > right - 50) detail = detail[..detail.LastIndexOf(" · ", StringComparison.Ordinal)];
        // Outcome and detail are measured together and share one size, as they stand on one line.
        int size = LineSize(right - 50, s => Wide(past.Outcome + detail, s));
        var tone = past.Tone switch { CalendarTone.Win => Good, CalendarTone.Loss => Bad, CalendarTone.Tie => Gold, _ => Color.White };
        float end = 50;
        for (int i = 0; i < outcome.Length; i++) end = 50 + Run(card.Node, 50, y + 19.8f + BrokenLine * i, outcome[i], size, tone, right: right);
        // An outcome that is too wide for one line has already lost its detail by the same
        // measure, so the detail only ever follows a first line.
        if (detail.Length > 0) Run(card.Node, end, y + 19.8f, detail, size, Muted);
        if (cup.Length > 0)
        {
            Picture("cup", card.Node, Resources.Sprite("Calendar/Trophies/knockout-cup"), 50, y + more + 36.5f, 12, 12, Color.White.WithAlpha(past.CupWon ? 1 : .5f));
            // Joining the parts puts back the blank that Broken took out, and both lines get the
            // same size.
            int cupSize = LineSize(CardWide - 76, s => Wide(string.Join(' ', cup), s));
            for (int i = 0; i < cup.Length; i++) Run(card.Node, 66, y + more + 36 + BrokenLine * i, cup[i], cupSize, past.CupWon ? Gold : Muted, right: CardWide - 10);
        }
        Arrow(card.Node, CardWide - 14.4f, isTitle ? 17 : 16.5f);
        if (past.OnTap is { } action) Tap(card, action);
        rows.Add(new(node, card, CardColour));
    }

    /// <summary>The picture says "cup", too: where room is short the words needn't.</summary>
    private string CupWords(string line) =>
        Wide(line, TextSize.StepBelow(12)) <= CardWide - 76 ? line : NumberWords.Capital(line[(line.IndexOf('·') + 1)..].TrimStart());

    /// <summary>One line, or two where it would be cut.</summary>
    private static string[] Broken(string words, float room)
    {
        // Goes back blank by blank until the first part fits. With "Lost in the final" and room
        // for "Lost in the", the second part is "final". The second part isn't measured and may
        // still be too wide; words without a blank stay whole.
        int at = words.Length;
        while (Wide(words[..at], TextSize.StepBelow(12)) > room && words.LastIndexOf(' ', at - 1) is > 0 and var blank) at = blank;
        return at == words.Length ? [words] : [words[..at], words[(at + 1)..]];
    }

    private void AddEvent(string words, bool last)
    {
        // The row starts without height because it depends on how many lines the words take in
        // this room. Two lines give 31.2, and 41.2 with the space around them.
        float room = wide - 2 * Side - 78;
        var node = new Node("event", list.Content).PlaceFromCorner(Side, 0, wide - 2 * Side, 0);
        var label = SuperOverDraw.Label("words", node, words, 12, Faint, Align.MiddleLeft);
        label.LineSpacing = 15.6f / Typesetter.LineHeight(12);
        float tall = Math.Max(1, label.LaidAt(room).Lines.Count) * 15.6f;
        label.Node.PlaceFromCorner(68, 5, room, tall);
        node.Height = tall + 10;
        Spine(node, true, false, false, false, last, 6, false);
        rows.Add(new(node, null, Color.Clear));
    }
}
