/*
 * Builds the panel under the road for the selected knockout round. RoundPanel writes the head and
 * then takes one of three ways: Hat with its draw button while the draw is to be made, Ties once
 * the round is drawn, or NotDrawn with the date to wait for. The helpers place their nodes at a
 * given offset down the card and return the height they used, which RoundPanel adds up to size the
 * card. Rows, notes and head are also put in parts for the motion to use.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The chosen round: its ties, when it will be drawn, or the clubs in the hat.</summary>
public sealed partial class KnockoutCupView
{
    private const float PanelPad = 10, HeadTall = 32, TieTall = 28;

    /// <summary>A panel's title, and what is said at its right.</summary>
    private void Head(Node card, string title, string sub)
    {
        var name = Line("Name", card, title, 14, Color.White, Align.MiddleLeft, PanelPad, 8, 120, 18);
        // The sub line gets what the title's real width leaves over, so a long title narrows it
        // rather than running into it.
        float left = MathF.Ceiling(name.TextWidth) + 18;
        parts.head.AddRange([name.Node, Line("Sub", card, sub, 12, Muted, Align.MiddleRight, left, 8, Inner - PanelPad - left, 18).Node]);
    }

    /// <summary>
    /// The height is 0 here because it is known only when the contents are laid out; whoever calls
    /// this must set it afterwards, as RoundPanel does.
    /// </summary>
    private Node Panel(float y) => parts.panel = SuperOverDraw.Fill("Round", content, Palette.Card, Side, y, Inner, 0).Node;

    private float RoundPanel(float y)
    {
        // The index must be a real round, as it is used on cup.rounds directly. GroupStage, -1,
        // must go to GroupStagePanel, which Rebuild sees to.
        int index = SelectedRound, count = cup!.roundCount;
        var round = cup.rounds[index];
        var card = Panel(y);
        // The format can be null and the lists shorter than the rounds; the fallbacks then pass an
        // empty block list and a field of 0.
        Head(card, KnockoutCupRules.RoundName(index, count), KnockoutCupWords.RoundSub(format?.ElementAtOrDefault(index) ?? [], index, fields.ElementAtOrDefault(index)));
        float h = HeadTall;
        if (Welcoming) h += Hat(card, round, h);
        else
        {
            // The line is for rounds still to be won through to: with entry and last round both 1,
            // round 1 has none, while round 2 has one if reaching it pays.
            if (Pays(index))
            {
                parts.notes.Add(Line("Prize", card, champions ? ChampionsLeagueWords.ReachingPays(index) : KnockoutCupWords.ReachingPays(index, count), 12, Gold, Align.MiddleLeft, PanelPad, h,
                    Inner - 2 * PanelPad, 14).Node);
                h += 20;
            }
            h += round.drawn ? Ties(card, round, h) : NotDrawn(card, index, h);
        }
        // Offsets inside the card count from its top, so setting the height last moves nothing
        // already placed.
        card.PlaceFromCorner(Side, y, Inner, h);
        return h;
    }

    /// <summary>The club can still reach the round, and gets money for it.</summary>
    private bool Pays(int index) => !cup!.isUserOut && !cup.isUserOutInGroup && !cup.didUserWin && cup.userLastRound < index && cup.userEntryRound < index
        && (champions || cup.userEntryRound >= 0 && KnockoutCupRules.ForReaching(index, cup.roundCount) > 0);

    private float Ties(Node card, KnockoutCupRound round, float top)
    {
        float y = top;
        foreach (var tie in round.ties)
        {
            TieRow(card, tie, y);
            y += TieTall;
            // The strip must come right after its row, because ResultStrip attaches itself to the
            // newest entry of parts.rows. CardTie gets none, since the card above already offers
            // its scorecard.
            if (tie != CardTie && Opens(tie)) y += ResultStrip(card, tie, y);
        }
        return y + 4 - top;
    }

    private float NotDrawn(Node card, int index, float y)
    {
        // A round is drawn after the one before it, so that round's date is given. Round 0 has
        // none before it: a Champions League cup falls back on round 0's own date, another cup
        // shows an empty line.
        string line = champions ? ChampionsLeagueWords.DrawnAfter(index, cup!.rounds[Math.Max(index - 1, 0)].date)
            : index == 0 ? "" : KnockoutCupWords.DrawnAfter(index, cup!.roundCount, cup.rounds[index - 1].date);
        float room = Inner - 2 * PanelPad;
        // A line too wide for the panel is broken at its comma instead of being shrunk by Line.
        // The height returned grows with it, from 22 to 36.
        bool breaks = line.Contains(", ") && Typesetter.Width(line, 12) > room;
        parts.notes.Add(Line("Wait", card, breaks ? line.Replace(", ", ",\n") : line, 12, Muted, Align.MiddleLeft, PanelPad, y, room, breaks ? 28 : 14).Node);
        return breaks ? 36 : 22;
    }

    private void TieRow(Node card, KnockoutCupTie tie, float y)
    {
        const float between = 44;
        bool yours = tie.home == user || tie.away == user;
        var fill = SuperOverDraw.Fill("Tie", card, yours ? Palette.Chosen : Palette.Card, 0, y, Inner, TieTall);
        var row = fill.Node;
        SuperOverDraw.Fill("Rule", row, Palette.DarkRule, 0, 0, Inner, 1);
        // Both halves are equally wide around a middle of 44: with Inner 324 each gets (324 - 20 -
        // 44) / 2 = 130.
        float wide = (Inner - 2 * PanelPad - between) / 2;
        var made = new CupPageMotion.RowParts
        {
            row = row, fill = fill, yours = yours, home = PairSide(row, tie.home, tie, PanelPad, wide, away: false), away = PairSide(row, tie.away, tie, PanelPad + wide + between, wide, away: true),
        };
        parts.rows.Add(made);
        // A lower number is a higher division, so a division 3 club that beats one of division 1
        // makes an upset, 1 < 3. Champions League ties are never marked.
        made.upset = !champions && tie.isPlayed && cup!.divisionOf(tie.opponentOf(tie.winner)) < cup.divisionOf(tie.winner);
        if (made.upset)
        {
            // Centred on the gap between the halves; a word wider than the gap would reach evenly
            // into both.
            float tag = MathF.Ceiling(Typesetter.Width("UPSET", 10)) + 8, left = PanelPad + wide + (between - tag) / 2;
            made.middle.Add(SuperOverDraw.Fill("Upset fill", row, Color.Hex("#5A4A24"), left, 7, tag, 14).Node);
            made.middle.Add(Line("Upset", row, "UPSET", 10, Gold, Align.MiddleCentre, left, 7, tag, 14).Node);
        }
        else made.middle.Add(Line("v", row, "v", 12, Faint, Align.MiddleCentre, PanelPad + wide, 0, between, TieTall).Node);
    }

    /// <summary>A club's half of a tie; who was beaten is faint.</summary>
    private Node PairSide(Node row, Team team, KnockoutCupTie tie, float x, float wide, bool away)
    {
        const float crest = 20, left = 26, beaten = .4f;
        var side = new Node(away ? "Away" : "Home", row).Place(x, 0, wide, TieTall);
        // Crests stand at the outer edges, the home club's left and the away club's right, so both
        // names face the middle.
        Picture("Crest", side, team.sprite, away ? wide - crest : 0, 4, crest, crest);
        ClubName(side, team, away, away ? 0 : left, wide - left, TieTall);
        if (tie.isPlayed && tie.winner != team) side.Add(new FadeGroup { Opacity = beaten });
        return side;
    }

    private float ResultStrip(Node card, KnockoutCupTie tie, float y)
    {
        float tall = SlabButton.Height(SlabButton.Size.Small);
        var strip = SuperOverDraw.Fill("Result", card, Palette.Chosen, 0, y, Inner, tall + 6).Node;
        // Ties has just added this tie's row, so the last entry is the one the strip belongs to.
        parts.rows[^1].strip = strip;
        var slab = SlabLayout.Create(strip, "Scorecard", "Scorecard", SlabButton.Size.Small, SlabLayout.Role.Go, () => onScorecard(tie.scorecard!)).Node;
        // The button's width comes from its own label, so it is placed only after it is made, and
        // the margin text takes what is left beside it.
        slab.Place(Inner - PanelPad - slab.Width, 0, slab.Width, tall);
        bool won = tie.winner == user;
        Line("Margin", strip, PlayoffQualificationSummary.Margin(won, tie.tied, tie.marginRuns, tie.marginWickets, tie.decidedBySuperOver), 12, won ? WinText : Lost, Align.MiddleLeft,
            PanelPad, 0, Inner - 3 * PanelPad - slab.Width, tall);
        return tall + 6;
    }

    /// <summary>All clubs of the round, by division, before the player has drawn them.</summary>
    private float Hat(Node card, KnockoutCupRound round, float y)
    {
        const int across = 6;
        const float label = 50, gap = 6, cell = 34, cellGap = 4;
        // With Inner 324 a cell is (324 - 20 - 50 - 6 - 20) / 6 = 38 wide and the crest stops at
        // 26. In a narrower column the crest shrinks with its cell. b is the height used so far,
        // counted from y.
        float wide = (Inner - 2 * PanelPad - label - gap - (across - 1) * cellGap) / across, crest = MathF.Min(wide, 26), b = 2;
        // The ties already exist at this point; they are flattened into a set of clubs so that the
        // pairings aren't given away before the draw.
        var drawn = round.ties.SelectMany(tie => new[] { tie.home, tie.away }).ToHashSet();
        // The highest division number, the lowest division, comes first. Clubs of the cup with no
        // tie in this round are left out.
        var divisions = cup!.clubs.Where(club => drawn.Contains(club.team)).GroupBy(club => club.division).OrderByDescending(division => division.Key).ToList();
        foreach (var division in divisions)
        {
            var clubs = division.Select(club => club.team).ToList();
            Line("Division", card, $"Division {division.Key}", 12, Muted, Align.MiddleLeft, PanelPad, y + b, label, cell);
            for (int k = 0; k < clubs.Count; k++)
            {
                bool yours = clubs[k] == user;
                // Cells fill from left to right, six to a row: club 7, counted from 0, stands in
                // the second cell of the second row.
                var box = SuperOverDraw.Fill("Club", card, yours ? Palette.Chosen : HatFill, PanelPad + label + gap + (wide + cellGap) * (k % across), y + b + (cell + cellGap) * (k / across), wide,
                    cell).Node;
                Picture("Crest", box, clubs[k].sprite, (wide - crest) / 2, (cell - crest) / 2, crest, crest);
                if (yours) YouTag(box, Palette.Action, wide / 2, 25);
            }
            // Rounds up: 8 clubs give (8 + 5) / 6 = 2 rows, and 6 give 1.
            int rows = (clubs.Count + across - 1) / across;
            // Eight clubs without the user's, in a division that isn't the last, add 2 * 34 + 4 +
            // 6 = 78. The user's division gets 4 more, as the tag hangs low in its cell.
            b += rows * cell + (rows - 1) * cellGap + (clubs.Contains(user) ? 4 : 0) + (division == divisions[^1] ? 0 : gap);
        }
        DrawButton(card, y + b + 10);
        // Of the 58, 10 is the space above the button and 48 is for the button and what lies under
        // it.
        return b + 58;
    }

    private void DrawButton(Node card, float y)
    {
        var slab = SlabLayout.Create(card, KnockoutCupWords.IntroDraw, KnockoutCupWords.IntroDraw, SlabButton.Size.Large, SlabLayout.Role.Go, MakeTheDraw).Node;
        // The button keeps its own width unless the panel is narrower.
        float wide = MathF.Min(Inner - 2 * PanelPad, slab.Width);
        slab.Place((Inner - wide) / 2, y, wide, slab.Height);
    }
}
