/*
 * Builds a row of the batting order and runs the trait card that can hang beneath it. Draw calls
 * MakeRow for each batter still to come; MakeRow places handle, portrait, rating and badges, then
 * AddWords fills the width that is left. A tap on a badge goes to OnBadgeTap, which resets the row
 * heights, opens or shuts the card through the shared strip, settles the layout and scrolls the
 * row into view. The card gets its room from Heighten, which changes the row's layout item.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class BattingOrderPage
{
    private const float Handle = 26, HandleGlyph = 16, Face = 44, FaceWidth = 40, FaceLeft = 24, FaceTop = 6, TextGap = 6, IconGap = 4, GaugeSize = 28, RightPad = 8, Badge = 18,
        BadgeGap = 3, NextEdge = 3, Flag = 12, RoleIcon = 11, StripLeft = 24, StripRight = 8, StripFoot = 8, StripFallbackWidth = 230;
    private const double RevealSeconds = .2;

    /// <summary>Weaknesses first, and what warns of injuries last.</summary>
    public static IEnumerable<PlayerAttribute> InBadgeOrder(IEnumerable<PlayerAttribute> badges) =>
        badges.OrderBy(trait => trait is InjuryProneAttribute ? 2 : trait.isNegativeAttribute() ? 0 : 1);

    /// <summary>
    /// Draw enters the row in rows only after this returns, so nothing in here may look it up
    /// there.
    /// </summary>
    private Node MakeRow(Batter batter, bool isNext)
    {
        var player = batter.batsman;
        float width = content.Width;
        var row = new Node("batter " + player.getLastName(), content);
        // Least and preferred height are equal, so the column can't squeeze the row. The width is
        // only a start: LateStep follows later changes.
        row.Add(new LayoutItem { PreferredWidth = width, LeastHeight = RowHeight, PreferredHeight = RowHeight });
        row.Add<FadeGroup>();
        row.Add<RectClip>();
        var fill = new Node("fill", row).Fill();
        fill.Add(new Image { Color = Palette.Card, TakesTaps = false });
        row.Add(new DragToRepositionScrollViewItem { surface = fill });

        // The clear button begins right of the handle and ends 28 + 8 = 36 short of the right
        // edge, so that a touch on the handle doesn't open the player.
        var open = LiveChipCard.Span(new Node("open player", row), Handle, GaugeSize + RightPad, 0, RowHeight);
        open.Add(new Image { Color = Color.Clear });
        open.Add(new SButton()).OnClick(() => loadPlayerView(player));
        var handle = new Node("handle", row).PlaceFromCorner(0, 0, Handle, RowHeight);
        handle.Add(new Image { Color = Color.Clear });
        handle.Add<DraggableListViewBars>();
        new Node("glyph", handle).PlaceFromCorner((Handle - HandleGlyph) / 2, (RowHeight - HandleGlyph) / 2, HandleGlyph, HandleGlyph)
            .Add(new Image { Sprite = Prefabs.loadSprite("sprites/list_icon"), Color = Color.White.WithAlpha(.45f), KeepAspect = true, TakesTaps = false });

        // The shoulders go down to the row's edge.
        AcademyPortrait.Build(row, player, FaceLeft, FaceTop, Face).Size = new(Face, RowHeight - FaceTop);
        if (isNext) SuperOverDraw.Fill("next in", row, VornColor.PROGRESS_DOTS_ACTIVE, 0, 0, NextEdge, RowHeight);
        var match = MatchController.isMatchInProgress() ? MatchController.currentMatchController!.scorecard : null;
        int rating = match != null ? player.getBattingOVRWithBoostsApplied(match) : player.getBattingOVR();
        LiveChipCard.FromRight(SuperOverDraw.Gauge("rating", row, rating, 0, 0, GaugeSize), RightPad, (RowHeight - GaugeSize) / 2, GaugeSize, GaugeSize);

        // How much of the row is taken, counted from its right edge: 8 + 28 + 6 = 42 without
        // badges, 42 + 2 * 21 + 3 = 87 with two.
        float right = RightPad + GaugeSize + TextGap;
        // Cut to two after sorting, so a weakness is kept before others and an injury warning is
        // the first to go. Null attributes count as none.
        var traits = InBadgeOrder((player.currentSkill.attributes ?? []).Where(AttributeIcons.IsBadge)).Take(2).ToArray();
        // Badges are laid from the right, so the reversed order puts the first trait leftmost.
        foreach (var trait in traits.Reverse())
        {
            // A copy for each badge: right goes on growing, and the tap callback would otherwise
            // read its final value.
            float inset = right;
            var badge = AttributeBadge.Create(row, trait, Badge, () => OnBadgeTap(row, player, trait, inset));
            LiveChipCard.FromRight(badge.Node, inset, (RowHeight - Badge) / 2, Badge, Badge);
            // On a redraw Draw has dropped the old card, but its trait may still count as open.
            // The new row then takes the card up again; if none does, Draw closes it.
            if (AttributeStrip.IsOpen(player, trait)) OpenStrip(row, player, trait, inset);
            right += Badge + BadgeGap;
        }
        if (traits.Length > 0) right += BadgeGap;
        AddWords(row, player, right, width);
        return row;
    }

    private static void AddWords(Node row, Player player, float right, float width)
    {
        // Icons start at 26 + 40 + 6 = 72, words at 72 + 12 + 4 = 88. Both lines with their gap
        // are 33 high, which leaves 7.5 above and below in a row of 48.
        const float left = Handle + FaceWidth + TextGap, nameTop = 7.5f, nameHeight = 16, roleTop = 26.5f, roleHeight = 14;
        Picture("flag", player.profile.nationality.getFlagSprite(), left, nameTop + (nameHeight - Flag) / 2, Flag);
        var name = SuperOverDraw.Label("name", row, "", 14, Color.White, Align.MiddleLeft);
        LiveChipCard.Span(name.Node, left + Flag + IconGap, right, nameTop, nameHeight);
        // The name gets what lies between 88 and right: 300 - 88 - 42 = 170 in a row 300 wide
        // without badges.
        NameFit.Keep(name, player.name, PlayerMarks.MarkLive(player), 14, width - left - Flag - IconGap - right);
        Picture("role icon", player.getPlayerTypeIcon(), left + (Flag - RoleIcon) / 2, roleTop + (roleHeight - RoleIcon) / 2, RoleIcon);
        var role = SuperOverDraw.Name("role", row, RoleWords.Batting(player.batsmanType), 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        LiveChipCard.Span(role.Node, left + Flag + IconGap, right, roleTop, roleHeight);

        void Picture(string called, Sprite? sprite, float x, float y, float size) =>
            new Node(called, row).PlaceFromCorner(x, y, size, size).Add(new Image { Sprite = sprite, KeepAspect = true, TakesTaps = false });
    }

    // ---- the card of a trait ------------------------------------------------------------------------------------

    private void OnBadgeTap(Node row, Player player, PlayerAttribute attribute, float inset)
    {
        // The open card may hang in another row, so all shrink before one grows.
        foreach (var each in rows.Keys) Heighten(each, RowHeight);
        bool opens = strip.Tap(player, attribute);
        // The inset places the notch: in a row 300 wide the card is 268 wide, and inset 42 gives
        // 268 + 8 - 42 - 9 = 225 from its left edge, which is the badge's middle.
        if (opens) OpenStrip(row, player, attribute, inset);
        Layout.Settle(content);
        // Reveal measures the row, so its new height must have been settled before.
        if (opens) Reveal(row);
    }

    /// <summary>The card hangs below its row, which grows by it.</summary>
    private void OpenStrip(Node row, Player player, PlayerAttribute attribute, float inset) =>
        strip.Open(row, player, attribute, () => MathF.Max(0, content.Width - StripLeft - StripRight), StripFallbackWidth, width => width + StripRight - inset - Badge / 2,
            height => Heighten(row, RowHeight + height + StripFoot)).Position = new(StripLeft, -RowHeight);

    private void CloseBadge()
    {
        foreach (var row in rows.Keys) Heighten(row, RowHeight);
        strip.Shut();
        Layout.Settle(content);
    }

    /// <summary>
    /// Both heights change together; a least height left behind would keep the row tall after the
    /// card is gone.
    /// </summary>
    private static void Heighten(Node row, float height) { if (row.Get<LayoutItem>() is { } item) item.LeastHeight = item.PreferredHeight = height; }

    /// <summary>Scrolls until the whole row is seen, its top at any rate.</summary>
    private void Reveal(Node row)
    {
        Node.Above<LiveChipCard>()?.Refresh();
        var scroll = Node.Get<ScrollView>()!;
        float shift = scroll.Missing(row);
        if (shift <= .5f) return;
        // A scroll still under way would move the offset against the tween.
        scroll.Stop();
        if (Stage.InPlay && !ReducedMotion.Enabled) Tween.Number(scroll.Offset, scroll.Offset + shift, RevealSeconds, at => scroll.Offset = at).BoundTo(content);
        else scroll.Offset += shift;
    }
}
