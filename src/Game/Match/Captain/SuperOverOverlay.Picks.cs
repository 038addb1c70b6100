/*
 * Lets the captain choose the batters and the bowler for a super over. Picks opens the popup with
 * a suggestion, and showPicks draws it; a tap on a tile or on the bowler's card opens showList for
 * that slot, and Take writes the choice and goes back to showPicks. Both pages store in shown the
 * call that draws them again, then run begin, add their pieces while moving the shared y down, and
 * close with finish. The picks object is changed in place and reaches onStart only through the
 * start button.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class SuperOverOverlay
{
    private const float TileHeight = 130, TileFace = 48, TileText = 2, TileForm = 85, RowHeight = 56, RowGap = 6, ListMost = 372, BowlerHeight = 60;

    private Scorecard scorecard = null!;
    private SuperOverRules.Picks picks = null!;
    private Action<SuperOverRules.Picks>? onStart;

    private Team Club => UserIn(scorecard);

    private bool Chasing => scorecard.superOverBattingFirst() != Club;

    /// <summary>Three batters and a bowler, with the captain's suggestion in place.</summary>
    public static SuperOverOverlay Picks(Scorecard scorecard, Action<SuperOverRules.Picks>? onStart)
    {
        var popup = open("super_over_picks");
        (popup.scorecard, popup.onStart) = (scorecard, onStart);
        // The scorecard must be set by now, since Club reads it, and showPicks in turn needs the
        // picks.
        popup.picks = SuperOverRules.Suggest(scorecard, popup.Club);
        popup.showPicks();
        return popup;
    }

    private void showPicks()
    {
        shown = showPicks;
        begin();
        // One is added to name the super over about to be played.
        heading(SuperOverWords.Name(scorecard.superOverNumber() + 1), SuperOverDraw.Won, 18);
        line(SuperOverWords.PicksLine(!Chasing), SuperOverDraw.Muted, lift: -4);
        caption("BATTERS");
        // Three tiles with two gaps of 8 fill the row: an inner width of 316 gives 100 each.
        float w = (inner - 16) / 3;
        // The index goes in as an argument, so each tile's click keeps its own slot; a lambda over
        // the loop variable here would see its final value.
        for (int i = 0; i < picks.batters.Count; i++) AddTile(i, Pad + i * (w + 8), w);
        y += TileHeight + Gap;
        caption("BOWLER");
        var card = Card(panel!, "bowler", Pad, y, inner, BowlerHeight, false, () => showList(-1));
        AddRow(card, BowlerHeight, 44, picks.bowler, batting: false, null, RoleWords.Bowling(picks.bowler.bowlerType));
        y += BowlerHeight + 12;
        button("Start " + ComingInSentence(scorecard), () => Leave(() => onStart?.Invoke(picks)));
        finish();
    }

    /// <summary>
    /// Draws at the shared y without moving it, so that the tiles stand side by side; showPicks
    /// steps past the row afterwards.
    /// </summary>
    private void AddTile(int i, float x, float w)
    {
        var player = picks.batters[i];
        var tile = Card(panel!, $"batter {i + 1}", x, y, w, TileHeight, false, () => showList(i));
        SuperOverDraw.Disc("number", tile, 13, 13, 16, Palette.Quiet);
        SuperOverDraw.Label("n", tile, $"{i + 1}", 10, Color.White, Align.MiddleCentre).Node.Place(5, 5, 16, 16);
        SuperOverDraw.Swap(tile, w - 13, 13);
        float face = (w - TileFace) / 2;
        SuperOverDraw.Avatar("face", tile, player, Club, face, 10, TileFace, AvatarMood.Focused);
        SuperOverDraw.Gauge("rating", tile, player.getBattingOVR(), face - 4, 42, 20);
        var name = SuperOverDraw.Label("name", tile, "", 14, Color.White, Align.MiddleCentre);
        name.Wrap = false;
        name.Node.Place(TileText, 64, w - 2 * TileText, 18);
        NameFit.Fit(name, player.getShortName(), "", w - 2 * TileText, 14);
        SuperOverDraw.Blocks(tile, SuperOverRules.Form(scorecard, player), (w - PlayerFormSlider.Width(narrow)) / 2, TileForm, narrow);
        // The badge takes the place of the role. It is centred after it is made, because its width
        // is only known then.
        if (SuperOverDraw.CountingBadge(tile, player, batting: true, Chasing, w - 8) is { } badge) badge.Place((w - badge.Width) / 2, 100, badge.Width, badge.Height);
        else SuperOverDraw.Name("role", tile, RoleWords.Role(player.role), 12, SuperOverDraw.Muted, Align.MiddleCentre).Node.Place(TileText, 98, w - 2 * TileText, 16);
    }

    // ---- the lists behind the picks -----------------------------------------------------------------------------------

    /// <param name="slot">The batter's place; -1 for the bowler.</param>
    private void showList(int slot)
    {
        bool batting = slot >= 0;
        shown = () => showList(slot);
        // Read before begin starts the new page, so that a redraw keeps the list where it was
        // scrolled. Coming from the picks there is no list, and it starts at 0.
        float scrolled = panel?.Child("list")?.Get<ScrollView>()!.Offset ?? 0;
        begin();
        heading(batting ? $"Batter {slot + 1}" : "Bowler", SuperOverDraw.Won, 18);
        var candidates = SuperOverRules.Candidates(scorecard, Club, batting);
        // The last row has no gap below it: 7 rows need 7 * 62 - 6 = 428 and scroll within 372,
        // while 3 rows need 180 and the box shrinks to that.
        float all = candidates.Count * (RowHeight + RowGap) - RowGap, seen = MathF.Min(all, ListMost);
        var list = Box("list", seen);
        // The negative padding widens the clip by Pad, so that the scroll bar, placed outside the
        // list's edge, isn't cut off.
        list.Add(new RectClip { Padding = new(0, 0, -Pad, 0) });
        var rows = new Node("rows", list) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, all), Position = default };
        var scroll = PageList.Scroll(list, rows);
        scroll.Bar!.Node.Position = new((Pad + ScrollLook.BarWidth) / 2, 0);
        scroll.Offset = scrolled;
        for (int k = 0; k < candidates.Count; k++)
        {
            var candidate = candidates[k];
            var player = candidate.player;
            bool picked = batting ? picks.batters.Contains(player) : picks.bowler == player;
            // A player who must sit out stays in the list, dimmed and without a click, and SubLine
            // gives the reason.
            var card = Card(rows, "pick " + player.getLastName(), 0, k * (RowHeight + RowGap), inner, RowHeight, picked, candidate.sitsOut ? null : () => Take(player, slot));
            if (candidate.sitsOut) card.Add(new FadeGroup { Opacity = .45f });
            AddRow(card, RowHeight, 40, player, batting, candidate.form, SubLine(candidate, slot));
        }
        y += seen + 12;
        var back = SuperOverDraw.Slab(panel!, "back", "Back", SlabButton.Size.Regular, SlabLayout.Role.Back, showPicks);
        float w = MathF.Min(inner, back.Width);
        back.Place((width - w) / 2, y, w, SlabButton.Height(SlabButton.Size.Regular));
        y += 44;
        finish();
    }

    /// <summary>Who held another place gives it to the man he replaces.</summary>
    private void Take(Player player, int slot)
    {
        if (slot < 0) picks.bowler = player;
        else
        {
            // Choosing a man who already has a place swaps the two. With A, B, C, putting C first
            // writes A into the third place and then C into the first: C, B, A. The old holder
            // must be moved before his slot is overwritten, or he would be lost and C would stand
            // twice.
            int held = picks.batters.IndexOf(player);
            if (held >= 0) picks.batters[held] = picks.batters[slot];
            picks.batters[slot] = player;
        }
        showPicks();
    }

    /// <summary>
    /// The reasons go by weight: sitting out comes first, then a batting place held in another
    /// slot, and only then the figures of the day.
    /// </summary>
    private string SubLine(SuperOverRules.Candidate candidate, int slot)
    {
        bool batting = slot >= 0;
        var player = candidate.player;
        if (candidate.sitsOut) return (batting ? "Out in super over " : "Bowled super over ") + SatOutBy(player, batting);
        int held = batting ? picks.batters.IndexOf(player) : -1;
        return held < 0 || held == slot ? today(player, batting) : $"Batting {held + 1}";
    }

    /// <summary>The super over in which he was out, or which he bowled.</summary>
    private int SatOutBy(Player player, bool batting)
    {
        // Finds the first super over innings that rules him out: one where he was out for the
        // club, or one where he bowled its first over. The check on overs keeps an innings without
        // any from being asked for its bowler.
        int at = scorecard.superOvers.FindIndex(innings => batting
            ? innings.battingTeam == Club && innings.battingEleven.batters.Exists(batter => batter.batsman == player && batter.isOut())
            : innings.bowlingTeam == Club && innings.overs.Count > 0 && innings.bowlingLineup.getBowlerForOver(1) == player);
        // The list holds two innings for each super over, so indexes 0 and 1 give 1, and 2 and 3
        // give 2.
        return at / 2 + 1;
    }

    private string today(Player player, bool batting)
    {
        // Reads from the left as (the club batted first) == batting. A club that batted second
        // bowled in the first innings, so for its bowlers false == false picks the first.
        Inning ours = scorecard.firstInning.battingTeam == Club == batting ? scorecard.firstInning : scorecard.secondInning;
        if (batting)
        {
            var batter = ours.battingEleven.batters.Find(batter => batter.batsman == player);
            // A star marks a batter who is not out, as in "34* (20) today".
            return batter == null || batter.hasNotBatted() ? "Did not bat today" : $"{batter.runsScored}{(batter.isOut() ? "" : "*")} ({batter.ballsFaced}) today";
        }
        var bowler = ours.bowlingEleven.getBowlerForPlayer(player);
        return bowler == null || bowler.getBallsBowled() < 1 ? "Did not bowl today" : $"{bowler.getWicketsTaken()} / {bowler.getRunsConceded()} off {bowler.getOversBowledString()} today";
    }

    /// <summary>Face, name and a line below it, what counts now, and the rating.</summary>
    private void AddRow(Node card, float height, float face, Player player, bool batting, PlayerForm? form, string says)
    {
        // The text ends 8 short of the gauge. The gauge, with the form blocks below it if there
        // are any, is centred as one piece: 28 high alone, 42 with them, so top is 7 in a row of
        // 56.
        float right = inner - 38, left = face + 16, end = inner - 46, top = (height - (form == null ? 28 : 42)) / 2;
        SuperOverDraw.Avatar("face", card, player, Club, 6, 8, face, AvatarMood.Focused);
        SuperOverDraw.Gauge("rating", card, batting ? player.getBattingOVR() : player.getBowlingOVR(), right, top, 28);
        if (form != null) SuperOverDraw.Blocks(card, form, right + .75f, top + 32, narrow: true);
        var name = SuperOverDraw.Label("name", card, player.name, 14, Color.White, Align.MiddleLeft);
        name.Wrap = false;
        var line = SuperOverDraw.Name("line", card, says, 12, SuperOverDraw.Muted, Align.MiddleLeft);
        float nameEnd = end, lineEnd = end;
        if (SuperOverDraw.CountingBadge(card, player, batting, Chasing, end - left) is { } badge)
        {
            // The badge stands beside both lines only if the longer one still fits. With 198 of
            // room and a badge of 60, a name of 120 needs 188 and fits; one of 140 needs 208, so
            // the badge drops to the lower line.
            bool beside = badge.Width + MathF.Max(name.WidthAtSize(14), line.WidthAtSize(12)) + 8 <= end - left;
            badge.Place(end - badge.Width, beside ? (height - badge.Height) / 2 : height / 2 + 1 + (16 - badge.Height) / 2, badge.Width, badge.Height);
            lineEnd = end - badge.Width - (beside ? 8 : 6);
            // A badge on the lower line shortens only that line, and the name keeps the full
            // width.
            if (beside) nameEnd = lineEnd;
        }
        name.Node.Place(left, height / 2 - 18, nameEnd - left, 18);
        NameFit.Fit(name, player.name, "", nameEnd - left, 14);
        line.Node.Place(left, height / 2 + 1, MathF.Max(0, lineEnd - left), 16);
        // Measured against the final width, after the badge has taken its share; a line that is
        // too long gives way to shorter words.
        if (line.WidthAtSize(TextSize.Label) > line.Node.Width) line.Text = RoleWords.Shorter(says);
    }
}
