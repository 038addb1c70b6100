/*
 * Builds one bowler's row and handles the attribute card that can hang below it. AddRow lays the
 * row out from the right edge inwards: gauge, then badges, then whatever width is left for the
 * name, and AddWords fills in the texts and over dots. Opening a card changes the row's height,
 * and Relayout, which is called after such a change, moves the rows below it and resizes the
 * panel.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class OneClickBowlingSelectionOverlay
{
    private const float RowHeight = 60, FaceX = 5, FaceTop = 6, Face = 54, TextX = 61, GaugeSize = 30, RightPad = 8, TextGap = 4, NameLine = 18, Line = 15, LineGap = 1,
        Dot = 6, DotGap = 3, FiguresGap = 6, Badge = 18, BadgeGap = 3, StripSide = 8, StripFoot = 8, StripFallbackWidth = 230, LinesTop = 5;

    private sealed class Row(Node node)
    {
        public readonly Node node = node;
        /// <summary>
        /// Relayout stacks the rows by this value, so a change shows only after the next Relayout.
        /// </summary>
        public float height = RowHeight;
    }

    /// <summary>
    /// Shared by all rows, so it outlives the rows that a redraw throws away.
    /// </summary>
    private readonly AttributeStripHost strip = new();

    private void AddRow(Bowler bowler)
    {
        var player = bowler.player;
        var node = new Node("bowler " + player.getLastName(), list);
        var row = new Row(node);
        rows.Add(row);
        LiveChipCard.Span(node, 0, 0, 0, RowHeight);
        var pick = new Node("pick", node).Fill();
        SuperOverDraw.Pressable(pick.Add(new Image { Color = Palette.Card }), 1.2f).OnClick(() => OnClickBowler(bowler));
        AcademyPortrait.Build(node, player, FaceX, FaceTop, Face);
        // During a match the rating includes the boosts that apply in this scorecard.
        int rating = MatchController.isMatchInProgress() ? player.getBowlingOVRWithBoostsApplied(scorecard) : player.getBowlingOVR();
        LiveChipCard.FromRight(SuperOverDraw.Gauge("rating", node, rating, 0, 0, GaugeSize), RightPad, (RowHeight - GaugeSize) / 2, GaugeSize, GaugeSize);

        // Both insets start at 8 + 30 + 4 = 42 from the right edge.
        float words = RightPad + GaugeSize + TextGap, name = words;
        PlayerAttribute? open = null;
        float openInset = 0;
        // Runs backwards because the badges are placed from right to left, which leaves the first
        // trait nearest the name. Two badges sit at insets 42 and 63, and the name then stops at
        // 84 + 3 = 87.
        foreach (var trait in Badges(player).AsEnumerable().Reverse())
        {
            // A copy for the tap handler: name goes on growing, and the closure would otherwise
            // see its final value.
            float inset = name;
            var badge = AttributeBadge.Create(node, trait, Badge, () => OnBadgeTap(row, player, trait, inset));
            LiveChipCard.FromRight(badge.Node, inset, LinesTop, Badge, Badge);
            if (AttributeStrip.IsOpen(player, trait)) (open, openInset) = (trait, inset);
            name += Badge + BadgeGap;
        }
        if (name > words) name += BadgeGap;
        AddWords(node, bowler, name, words);
        // A redraw has thrown away the node the card hung from, so a trait that is still open gets
        // its card again on the new row.
        if (open != null) OpenStrip(row, player, open, openInset);
    }

    private void AddWords(Node row, Bowler bowler, float nameInset, float inset)
    {
        var player = bowler.player;
        var name = SuperOverDraw.Label("name", row, "", 14, Color.White, Align.MiddleLeft);
        LiveChipCard.Span(name.Node, TextX, nameInset, LinesTop, NameLine);
        // The room is worked out from the panel: at a width of 300 and no badges, 300 - 16 - 61 -
        // 42 = 181.
        NameFit.Keep(name, player.name, PlayerMarks.MarkInMatch(player, scorecard), 14, panel.Width - 2 * PadSide - TextX - nameInset);
        float y = LinesTop + NameLine + LineGap;
        var style = SuperOverDraw.Name("style", row, RoleWords.Bowling(player.bowlerType), 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        LiveChipCard.Span(style.Node, TextX, inset, y, Line);
        y += Line + LineGap;

        int most = inning.bowlingLineup.getNumOversPerBowler();
        for (int i = 0; i < most; i++) new Node($"over {i + 1}", row).PlaceFromCorner(TextX + (Dot + DotGap) * i, y + (Line - Dot) / 2, Dot, Dot).Add<Disc>();
        // The dots are found again by their node names, which count from 1 while i counts from 0.
        // The names here and in the loop above must agree.
        BowlingLineupBoard.PaintDots(i => row.Child($"over {i + 1}"), inning.bowlingLineup.getNumOversBowled(player, over), inning.bowlingLineup.getNumOversAssignedToBowler(player));
        bool yetToBowl = bowler.getBallsBowled() < 1;
        // With 4 overs the last dot ends at 61 + 36 - 3 = 94, so the figures start at 100.
        float behindDots = TextX + (Dot + DotGap) * most - DotGap + FiguresGap;
        // The words give way to the plain figures where they would run into the gauge.
        bool says = yetToBowl && Typesetter.Width("Yet to bowl", TextSize.Label) <= panel.Width - 2 * PadSide - behindDots - inset;
        var figures = SuperOverDraw.Name("figures", row, says ? "Yet to bowl" : bowler.getPrintableFigures(), 12, yetToBowl ? VornColor.TEXT_FAINT : Color.White, Align.MiddleLeft);
        LiveChipCard.Span(figures.Node, behindDots, inset, y, Line);
    }

    private void OnBadgeTap(Row row, Player player, PlayerAttribute attribute, float inset)
    {
        // Folds all rows back first, so that a card opened earlier leaves no gap behind.
        foreach (var each in rows) each.height = RowHeight;
        if (strip.Tap(player, attribute)) OpenStrip(row, player, attribute, inset);
        Relayout();
    }

    /// <summary>The card hangs below its row, which grows by it.</summary>
    private void OpenStrip(Row row, Player player, PlayerAttribute attribute, float inset) =>
        strip.Open(row.node, player, attribute, () => MathF.Max(0, row.node.Width - 2 * StripSide), StripFallbackWidth, width => width + StripSide - inset - Badge / 2, height =>
        {
            // Called with the card's height: a card of 100 makes the row 100 + 60 + 8 = 168.
            row.height = height + RowHeight + StripFoot;
            Relayout();
        }).Position = new(StripSide, -RowHeight);
}
