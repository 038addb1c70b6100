/*
 * Builds the contents of the report's cards: match, money, player news and academy. Each card
 * method gets a node and a width, places its pieces downwards from the top and returns the height
 * it used, which the caller needs to size the card and set the next one. People in both lists go
 * through PersonRow, which decides what stands at the right, gives the words the rest and takes
 * its height from them. With play set, pieces start in an earlier state and motion brings them to
 * the end; without it the end state is drawn at once.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class MatchReportView
{
    private const int Line = 12;
    private const float Gauge = 28, HealGap = 4, WordsLeft = 60, RowRight = 10, LeastRow = 52, NameLine = 16.1f, LineGap = 1, FaceSize = 44;

    // ---- the match --------------------------------------------------------------------------------------

    private float MatchCard(Node card, float w, bool play)
    {
        var match = report.match!;
        bool narrow = w <= 290;
        // The 30 is a margin of 10 at both ends and 10 between the sides: at w = 300 each side is
        // 135 wide, at 10 and 155.
        float crest = narrow ? 24 : 28, left = crest + (narrow ? 4 : 6), sideWidth = (w - 30) / 2;
        for (int i = 0; i < match.sides.Length; i++)
        {
            var side = SuperOverDraw.Rect($"side {i + 1}", card).Place(10 + i * (sideWidth + 10), 10, sideWidth, 28);
            SuperOverDraw.Crest("crest", side, match.sides[i].team, 0, (28 - crest) / 2, crest);
            Score(side, match.sides[i], left, sideWidth - left);
        }

        var button = SlabLayout.Create(card, "scorecard", "Scorecard", SlabButton.Size.Small, SlabLayout.Role.Back, () => onScorecard?.Invoke(match.scorecard)).Node;
        float wide = button.Width, room = w - 30 - wide;
        button.Place(w - 10 - wide, 46, wide, 26);
        var result = SuperOverDraw.Words("result", card, match.result, 14, ColourOf(match.outcome), Align.MiddleLeft);
        // One step smaller at most; the button's width is already taken off the room.
        if (result.TextWidth > room) Step(result);
        result.Node.Place(10, 46, room, 26);
        // The row of result and button ends at 46 + 26 = 72, and 10 is the lower margin.
        return 82;
    }

    private static void Score(Node side, MatchReport.Side innings, float x, float room)
    {
        if (innings.score == null)
        {
            SuperOverDraw.Label("did not bat", side, innings.line, 12, VornColor.TEXT_FAINT, Align.MiddleLeft).Node.Place(x, 0, room, 28);
            return;
        }
        var score = SuperOverDraw.Words("score", side, innings.score, 18, Color.White, Align.LowerLeft);
        // Made before the loop because its width counts there: the score shrinks step by step
        // until both texts fit or it reaches body size. The 5 is the 1 added to the score's width
        // and the 4 between the texts.
        var overs = SuperOverDraw.Words("overs", side, innings.overs, 10, VornColor.TEXT_FAINT, Align.LowerLeft);
        while (room < MathF.Ceiling(score.TextWidth) + 5 + overs.TextWidth && score.Size > TextSize.Body) Step(score);
        float width = MathF.Min(MathF.Ceiling(score.TextWidth) + 1, room);
        score.Node.Place(x, 4, width, 20);
        overs.Node.Place(x + width + 4, 2.5f, MathF.Max(0, room - width - 4), 20);
    }

    public static Color ColourOf(MatchReport.Outcome outcome) =>
        outcome switch { MatchReport.Outcome.Won => SuperOverDraw.Won, MatchReport.Outcome.Lost => SuperOverDraw.Lost, _ => SuperOverDraw.Gold };

    // ---- money ------------------------------------------------------------------------------------------

    private float MoneyCard(Node card, float w, bool play)
    {
        const float top = 10, pile = 48, pileGap = 10, side = 14, rowHeight = 24.4f, inset = 2;
        int sum = report.Total;
        var total = SuperOverDraw.Words("total", card, MatchReport.Signed(sum), 24, VornColor.MoneyColour(sum), Align.MiddleLeft);
        // Measured with the final sum in place, before CountUp sets the text to zero, so that pile
        // and number are centred for the end: with w = 300 and a text of 92, left is 75.
        float wide = total.TextWidth, left = (w - wide - pile - pileGap) / 2;
        SuperOverDraw.Picture("cash pile", card, Prefabs.loadSprite("icons/coins/pile_med")).Node.Place(left, top, pile, pile);
        total.Node.Place(left + pile + pileGap, top, wide + 4, pile);
        if (play) CountUp(total, sum);

        float y = top + pile + 14, rowWidth = w - 2 * side;
        for (int i = 0; i < report.money.Count; i++, y += rowHeight)
        {
            var (words, money) = report.money[i];
            var row = SuperOverDraw.Rect("row " + words, card).Place(side, y, rowWidth, rowHeight);
            if (i > 0) SuperOverDraw.Fill("divider", row, RowDivider, 0, 0, rowWidth, 1);
            var title = SuperOverDraw.Words("title", row, words, Line, VornColor.TEXT_MUTED, Align.MiddleLeft);
            var amount = SuperOverDraw.Words("amount", row, MatchReport.Signed(money), Line, VornColor.MoneyColour(money), Align.MiddleRight);
            float room = rowWidth / 2;
            // A title wider than half the row may run up to the amount: with a row of 272 and an
            // amount of 40 it gets 272 - 4 - 40 - 8 = 220.
            if (title.TextWidth > room)
            {
                room = rowWidth - 2 * inset - amount.TextWidth - 8;
                if (title.TextWidth > room) Step(title);
            }
            title.Node.Place(inset, 0, room, rowHeight);
            amount.Node.Place(rowWidth / 2, 0, rowWidth / 2 - inset, rowHeight);
            // Place comes first, as RiseIn takes the row's present Y for its goal. Rows follow .12
            // apart: .25, .37, .49.
            if (play) RiseIn(row, i * RowStep + CountAt);
        }
        return y + 8;
    }

    // ---- people -----------------------------------------------------------------------------------------

    private float NewsCard(Node card, float w, bool play)
    {
        if (report.news.Count == 0) return QuietCard(card, w);
        float y = 0;
        foreach (var entry in report.news)
            y += PersonRow(card, y, w, entry.player, entry.Look, entry.Injured && entry.rated ? Phrases.Whole(entry.Line) : entry.Line,
                entry.Good ? VornColor.TEXT_GOOD : VornColor.TEXT_BAD, PlayerMarks.MarkFor(entry.player), entry, play);
        return y;
    }

    private float AcademyCard(Node card, float w, bool play)
    {
        float y = 0;
        // No news entry is passed, so these rows have no gauge, tag or heal button and can't be
        // pressed.
        foreach (var (player, line, good) in report.academy)
            y += PersonRow(card, y, w, player, default, Phrases.Whole(line), good ? VornColor.TEXT_GOOD : VornColor.TEXT_MUTED, "", null, play);
        return y;
    }

    private static float QuietCard(Node card, float w)
    {
        const float side = 20;
        var squad = SuperOverDraw.Picture("squad", card, Prefabs.loadSprite("icons/roster"));
        squad.Color = Color.White.WithAlpha(.55f);
        squad.Node.Place((w - 36) / 2, 14, 36, 32);
        float y = 52;
        foreach (var (name, words, size, color) in new[]
        {
            ("title", "No news from the squad", 14, Color.White),
            ("line", "Ratings, training and injuries show here after a match", 12, VornColor.TEXT_MUTED.color),
        })
        {
            var label = SuperOverDraw.Label(name, card, words, size, color, Align.UpperCentre);
            // Measured for the width the label will get, so that a longer text pushes the next one
            // down.
            float height = SuperOverDraw.Height(label, w - 2 * side);
            label.Node.Place(side, y, w - 2 * side, height);
            y += height + 4;
        }
        return y + 12;
    }

    private float PersonRow(Node card, float y, float w, Player player, AvatarLook look, string words, VornColor tone, string? mark, MatchReport.News? news, bool play)
    {
        var row = SuperOverDraw.Rect("row " + card.Children.Count(child => child.name.StartsWith("row ", StringComparison.Ordinal)), card);
        // Room starts at the right edge, loses what stands at the right and then WordsLeft: a
        // rated row without a heal button at w = 300 has 290 - 38 - 60 = 192.
        float edge = w - RowRight, room = edge;
        bool rated = news is { rated: true };
        Button? heal = null;
        Label? tag = null;
        if (news is { Injured: true } && heals)
        {
            heal = SlabLayout.Create(row, "heal", "Heal", SlabButton.Size.Small, SlabLayout.Role.Go, () => onHeal?.Invoke(player));
            heal.Node.Width = SlabLayout.WithCoins(heal, "Heal", CoinManager.HEAL_INJURY_COST, SlabButton.Size.Small);
            room -= heal.Node.Width + 10;
        }
        else if (rated) room -= Gauge + 10;
        else if (news is { Injured: false, healed: false })
        {
            // Neither rated, injured nor healed leaves training as the only news. The tag takes at
            // most .4 of the row, so the name keeps some space.
            tag = SuperOverDraw.Words("more", row, "Training", Line, VornColor.TEXT_MUTED, Align.MiddleRight);
            room -= MathF.Min(tag.TextWidth + 1, w * .4f) + 10;
        }

        room -= WordsLeft;
        var name = SuperOverDraw.Line("name", row, "", 14, Color.White, Align.MiddleLeft);
        NameFit.Fit(name, player.name, mark, room, 14);
        var line = SuperOverDraw.Label("line", row, words, (int)Line, tone, Align.UpperLeft);
        line.Text = Phrases.Fit(line, words, room);
        float lineHeight = SuperOverDraw.Height(line, room), text = NameLine + LineGap + lineHeight;
        // Button and gauge share the right side when an injured player was rated: a button 26 high
        // gives 26 + 28 + 4 = 58, so the row is at least 66 high, above the usual 52.
        float stack = heal != null && rated ? heal.Node.Height + Gauge + HealGap : 0, height = MathF.Max(MathF.Max(LeastRow, text + 8), stack + 8);

        name.Node.Place(WordsLeft, (height - text) / 2, room, NameLine);
        line.Node.Place(WordsLeft, (height - text) / 2 + NameLine + LineGap, room, lineHeight);
        SuperOverDraw.Avatar("face", row, player, GameManager.currentGame?.playerTeam, 6, (height - FaceSize) / 2, FaceSize, look);
        tag?.Node.Place(WordsLeft + room + 10, 0, edge - WordsLeft - room - 10, height);

        float gaugeTop = (height - (stack > 0 ? stack : Gauge)) / 2;
        if (rated)
        {
            // With motion the gauge starts at the old rating and Tick moves it on; otherwise it
            // gets the new one and its mark at once.
            var gauge = SuperOverDraw.Gauge("rating", row, play ? news!.before : news!.after, edge - Gauge, gaugeTop, Gauge);
            if (play) Tick(gauge, news); else Changed(gauge, news);
        }
        if (heal != null) heal.Node.Place(edge - heal.Node.Width, stack > 0 ? gaugeTop + Gauge + HealGap : (height - heal.Node.Height) / 2, heal.Node.Width, heal.Node.Height);
        if (y > 0) SuperOverDraw.Fill("divider", row, RowDivider, 0, 0, w, 1);
        row.Place(0, y, w, height);
        if (news != null && onPlayer != null) Press(row, () => onPlayer(player));
        return height;
    }

    /// <summary>
    /// Shared by the still drawing and the motion, so both end alike. With a change of 0 no state
    /// is set.
    /// </summary>
    private static void Changed(Node node, MatchReport.News entry)
    {
        var gauge = node.Get<RatingGauge>()!;
        gauge.SetFillColor(VornColor.RatingColour(entry.after));
        gauge.SetValue(entry.after);
        if (entry.Change != 0) gauge.SetState(entry.Change < 1 ? RatingGauge.State.Weakened : RatingGauge.State.Boosted, entry.Change);
        gauge.number.Text = entry.after.ToString();
    }

    private static void Press(Node row, Action action)
    {
        row.Add(new Image());
        // A plain button: the game's own would tint the row's pieces, too.
        row.Add(new Button { FadeSeconds = .05f, Tints = [CardFill, Color.Lerp(CardFill, Color.White, .04f), CardFill] })
            .OnClick(ButtonClickSound.Play).OnClick(action);
    }

    /// <summary>
    /// Goes down one step only; a caller that needs more has to measure again and repeat.
    /// </summary>
    private static void Step(Label label) => label.Size = TextSize.StepBelow((int)label.Size);
}
