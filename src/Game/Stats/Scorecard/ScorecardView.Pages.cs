using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;
using Facts = Kestova.Screens.ScorecardFacts;

namespace Kestova.Screens;

// The header with its cards, and the two kinds of page below it.
public sealed partial class ScorecardView
{
    private const float SidesTop = 8, SideHeight = 48, SidesGap = 6, SidesFoot = 6, SideInset = 8, SideInsetNarrow = 6, Crest = 28, CrestNarrow = 24,
        CrestGap = 6, CrestGapNarrow = 4, NarrowRow = 290, LiveDot = 6, SuperOverTab = 30, SuperOverCrest = 18,
        PillsTop = 2, PillHeight = 24, PillPad = 10, PillGap = 4, PillsFoot = 6, CardTop = 2, OverCardTop = 6;

    /// <summary>Returns the header's height.</summary>
    private float Sides(Node column, float width)
    {
        float inner = width - 2 * Side;
        bool narrow = inner <= NarrowRow;
        float card = (inner - SidesGap) / 2;
        for (int k = 0; k < facts.sides.Count; k++) SideCard(column, k, Side + k * (card + SidesGap), card, narrow);
        float height = SidesTop + SideHeight + SidesFoot;
        if (facts.superOvers.Count == 0) return height;
        SuperOverTabRow(column, Side, height, inner);
        return height + SuperOverTab + SidesFoot;
    }

    private void SideCard(Node column, int k, float x, float w, bool narrow)
    {
        Facts.Side side = facts.sides[k];
        float crest = narrow ? CrestNarrow : Crest, inset = narrow ? SideInsetNarrow : SideInset, left = inset + crest + (narrow ? CrestGapNarrow : CrestGap);
        float room = w - left - inset;
        bool chosen = side.innings != null && at.innings != SuperOvers && facts.innings.IndexOf(side.innings) == at.innings;
        var card = TabCard($"side {k + 1}", column, x, SidesTop, w, SideHeight, chosen);
        SuperOverDraw.Crest("crest", card, side.team, inset, (SideHeight - crest) / 2, crest);
        var tag = side.team.isUserTeam() ? YourClubMark.Tag(card) : null;
        float tagLeft = tag == null ? w : w - inset - (side.live ? 10 : 0) - tag.Width;
        if (tag != null) SuperOverDraw.Place(tag, tagLeft, 3, tag.Width, YourClubMark.TagHeight);
        if (side.innings is not { } innings)
        {
            card.Add(new FadeGroup { Opacity = .72f });
            WordsFromLeft("line", card, side.line, 12, Faint, Align.MiddleLeft, left, 0, room, SideHeight);
            return;
        }
        Tap(card, () => OpenInnings(facts.innings.IndexOf(innings)));
        float top = side.line == null ? 14 : 7;
        var score = WordsFromLeft("score", card, innings.score, 18, ChosenLook.Words(chosen), Align.LowerLeft, left, top, 0, 20);
        string bowled = $"({innings.overs})";
        while (Wide(score) + 4 + Typesetter.Width(bowled, 10) > room && score.Size > TextSize.Body) score.Size = TextSize.StepBelow((int)score.Size);
        score.Node.Width = Wide(score);
        // In a narrow window the score needs the room.
        if (left + score.Node.Width > tagLeft) tag?.Destroy();
        var overs = WordsFromLeft("overs", card, bowled, 10, Faint, Align.LowerLeft, left + score.Node.Width + 4, top - 1.5f, room - score.Node.Width - 4, 20);
        // Where they meet, the tag moves up.
        if (left + score.Node.Width + 4 + overs.TextWidth > tagLeft && tag is { Exists: true }) tag.Y += 2;
        if (side.line != null)
        {
            var line = WordsFromLeft("line", card, side.line, 10, ColourOf(side.tone), Align.MiddleLeft, left, 29, room, 12);
            line.Node.Add<RectClip>();
            if (innings.need != null && line.TextWidth > room) line.Text = Facts.NeedShort(innings);
        }
        if (side.live) Run(Pulse(SuperOverDraw.Disc("live", card, w - 11, 11, LiveDot, Good)));
    }

    private static Color ColourOf(Facts.Tone tone) => tone switch { Facts.Tone.Good => Good, Facts.Tone.Bad => Bad, Facts.Tone.Gold => Gold, _ => Muted };

    private void SuperOverTabRow(Node column, float x, float y, float w)
    {
        bool chosen = at.innings == SuperOvers;
        var tab = TabCard("super over", column, x, y, w, SuperOverTab, chosen);
        Tap(tab, () => OpenInnings(SuperOvers));
        var name = WordsFromLeft("name", tab, SuperOverWords.Name(facts.superOvers.Count), 12, Gold, Align.MiddleLeft, 0, 0, 0, 27);
        var scores = facts.superOvers[^1].ConvertAll(innings => (innings, line: WordsFromLeft("score", tab, innings.score, 14, ChosenLook.Words(chosen), Align.MiddleLeft, 0, 0, 0, 27)));
        float left = (w - Wide(name) - scores.Sum(score => Wide(score.line) + 34)) / 2;
        SuperOverDraw.Place(name.Node, left, 0, Wide(name), 27);
        left += Wide(name);
        foreach (var (innings, line) in scores)
        {
            SuperOverDraw.Crest("crest", tab, innings.batting, left + 12, 4.5f, SuperOverCrest);
            SuperOverDraw.Place(line.Node, left + 34, 0, Wide(line), 27);
            left += 34 + Wide(line);
        }
    }

    private void Pills(Node page, float y, float room)
    {
        // A narrow window takes it from the space around the words.
        float words = Facts.Pills.Sum(pill => MathF.Ceiling(Typesetter.Width(Facts.PillName(pill), 12)));
        float x = 0, pad = MathF.Min(PillPad, (room - words - PillGap * (Facts.Pills.Length - 1)) / (2 * Facts.Pills.Length));
        foreach (var pill in Facts.Pills)
        {
            string word = Facts.PillName(pill);
            var tile = SuperOverDraw.Picture("pill " + word, page, null);
            var label = WordsFromLeft("word", tile.Node, word, 12, Color.White, Align.MiddleCentre, 0, 0, 0, PillHeight);
            float w = MathF.Ceiling(label.TextWidth) + 2 * pad;
            label.Node.Fill();
            SuperOverDraw.Place(tile.Node, x, y, w, PillHeight);
            ChosenLook.Paint(tile, pill == at.graphic, label);
            Tap(tile.Node, () => Pick(pill));
            x += w + PillGap;
        }
    }

    private float InningsPage(Node page, float w, bool play)
    {
        if (facts.innings.Count == 0) return PillsTop;
        var innings = facts.innings[Math.Clamp(at.innings, 0, facts.innings.Count - 1)];
        // Both sides' overs are compared there: one that only the other side has reached can be chosen, too.
        if (at.over < 0 || at.over >= (at.graphic == Facts.Graphic.Both ? facts.RaceLast : innings.overList.Count)) at.over = innings.overList.Count == 0 ? -1 : innings.OpeningOver;
        Pills(page, PillsTop, w);
        float y = PillsTop + PillHeight + PillsFoot + CardTop;
        y = at.graphic switch
        {
            Facts.Graphic.Overs => OversGraphic(page, y, w, innings, play),
            Facts.Graphic.Both => BothGraphic(page, y, w, play),
            Facts.Graphic.Balls => BallsGraphic(page, y, w, innings, play),
            Facts.Graphic.Stands => StandsGraphic(page, y, w, innings, play),
            _ => RaceGraphic(page, y, w, play),
        };
        if (at.graphic is Facts.Graphic.Overs or Facts.Graphic.Balls && at.over >= 0)
        {
            y += OverCardTop;
            y += OverCard(page, y, w, innings.OverTitle(at.over), innings.overList[at.over]);
        }
        return Tables(page, y, w, innings);
    }

    private float SuperOverPage(Node page, float w)
    {
        float y = 0;
        for (int n = 0; n < facts.superOvers.Count; n++)
            foreach (var innings in facts.superOvers[n])
            {
                string which = facts.superOvers.Count > 1 ? SuperOverWords.Name(n + 1) + " · " : "";
                y = Section(page, y, w, $"{which}{innings.batting.name} · {innings.score}");
                if (innings.overList.Count > 0) y += OverCard(page, y, w, innings.bowling.name + " bowling", innings.overList[0]) + 4;
                y = TableHead(page, y, w, ["R", "B", "4s", "6s"], SuperOverColumns);
                foreach (var row in innings.batters)
                    y = Row(page, y, w, row.name, row.how, row.status == Facts.BatterStatus.Out ? Faint : Good, false,
                        [$"{row.runs}", $"{row.balls}", $"{row.fours}", $"{row.sixes}"], SuperOverColumns, 0, Opens(row.player), false);
            }
        return y;
    }
}
