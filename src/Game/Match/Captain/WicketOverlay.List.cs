/*
 * Draws the page that lists all the batters who may go in next. List stacks a title, a line, a
 * scrolling window of rows and the back button, and returns the height the page needs. ListRow
 * draws one batter, whose tap goes to PickFromList; the back button goes to CloseList. All rows
 * are equally tall, so a row's place and the scroll offset follow from its index alone.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class WicketOverlay
{
    private const float Row = 48, RowGap = 4, RowsShown = 5.5f;

    /// <summary>All who may go in.</summary>
    private float List()
    {
        const float titleTall = 22, lineGap = 4;
        // Five and a half rows with five gaps make 284, so a longer list is cut through a row
        // instead of ending at an edge.
        float most = RowsShown * Row + MathF.Floor(RowsShown) * RowGap, y = PadTop;
        Head(WicketAskWords.ListTitle, 18, Color.White, y, titleTall);
        y += titleTall + lineGap;
        y += Line("list_line", WicketAskWords.ListLine, y, VornColor.TEXT_MUTED, out _) + Gap;
        // The last row has no gap after it: 8 rows make 8 * 52 - 4 = 412, of which 284 are seen.
        float total = choices.Count * (Row + RowGap) - RowGap, seen = MathF.Min(total, most);
        var list = new Node("list", page).PlaceFromCorner(PadSide, y, inner, seen);
        list.Add<RectClip>();
        var content = LiveChipCard.ScrollContent(list);
        content.Height = total;
        for (int i = 0; i < choices.Count; i++) ListRow(content, choices[i], i);
        // Scrolls the picked row into view. At index 6 its lower edge is 360, so the list moves by
        // 360 - 284 + 4 = 80, and at most by total - seen. If the pick is not in the list, IndexOf
        // gives -1, the edge lies above 0 and nothing moves.
        float bottom = choices.IndexOf(Pick!) * (Row + RowGap) + Row;
        if (bottom > seen) list.Get<ScrollView>()!.Offset = MathF.Min(total - seen, bottom - seen + RowGap);
        y += seen + Gap;

        // The page's main button has no use here; Summary turns it on again.
        yesButton!.Node.On = false;
        listBack = SlabLayout.Create(page!, "back", WicketAskWords.Back, SlabButton.Size.Regular, SlabLayout.Role.Back, CloseList);
        listBack.Node.Place((width - listBack.Node.Width) / 2, y, listBack.Node.Width, listBack.Node.Height);
        return y + listBack.Node.Height + PadBottom;
    }

    private void ListRow(Node content, Batter batter, int index)
    {
        const float left = 4, face = 44, faceWide = 40, gauge = 28, badge = 18, badgeGap = 3, pad = 8, textGap = 6, edge = 3, flag = 12, icon = 11, iconGap = 4, nameTall = 20, roleTall = 18,
            narrow = 240;
        var player = batter.batsman;
        var row = new Node("row " + WicketAsk.Place(inning!, batter), content).PlaceFromCorner(0, index * (Row + RowGap), inner, Row);
        row.Add<RectClip>();
        SuperOverDraw.Pressable(row.Add(new Image { Color = batter == Pick ? Palette.Chosen : Palette.Card }), 1.2f).OnClick(() => PickFromList(batter));
        // The face reaches 2 below the row, where the row's clip cuts it off.
        SuperOverDraw.Avatar("face", row, player, team, left - (face - faceWide) / 2, Row - face + 2, face, AvatarMood.Focused);
        // As on the cards: at the place that he gets by what is picked now.
        bool outOfPosition = WicketAsk.OutAfter(inning!, Pick!, batter);
        if (index == 0) SuperOverDraw.Fill("next in", row, VornColor.PROGRESS_DOTS_ACTIVE, 0, 0, edge, Row);
        SuperOverDraw.Gauge("gauge", row, Rating(player, outOfPosition), inner - pad - gauge, (Row - gauge) / 2, gauge);
        // Under an inner width of 240 only one badge is asked for, which leaves the name more
        // room.
        var traits = Badges(player, inner < narrow ? 1 : 2, outOfPosition);
        // Counts the width used up from the right edge, starting with the gauge at 8 + 28 + 6 =
        // 42. The badges must be laid before the name and role, whose widths are what is left.
        float right = pad + gauge + textGap;
        // Laid from right to left, so going backwards keeps the first trait leftmost.
        foreach (var trait in traits.AsEnumerable().Reverse())
        {
            AttributeBadge.Create(row, trait, badge).Node.Place(inner - right - badge, (Row - badge) / 2, badge, badge);
            right += badge + badgeGap;
        }
        if (traits.Count > 0) right += badgeGap;

        const float x = left + faceWide + textGap, words = x + flag + iconGap, top = (Row - nameTall - roleTall) / 2 + .5f;
        Picture("flag", player.profile.nationality.getFlagSprite(), x, top + (nameTall - flag) / 2, flag);
        var name = SuperOverDraw.Label("name", row, "", 14, Color.White, Align.MiddleLeft);
        name.Node.Place(words, top, inner - words - right, nameTall);
        FitName(name, player.name, player, inner - words - right, 14);
        // The icon is smaller than the flag above it, so half the difference centres both on one
        // line.
        Picture("role icon", player.getPlayerTypeIcon(), x + (flag - icon) / 2, top + nameTall - 1 + (roleTall - icon) / 2, icon);
        var role = SuperOverDraw.Name("role", row, RoleWords.Batting(player.batsmanType), 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        role.Node.Place(words, top + nameTall - 1, inner - words - right, roleTall);

        // Pictures take no taps, which leaves them to the row beneath.
        void Picture(string called, Sprite? sprite, float at, float y, float size) =>
            new Node(called, row).PlaceFromCorner(at, y, size, size).Add(new Image { Sprite = sprite, KeepAspect = true, TakesTaps = false });
    }
}
