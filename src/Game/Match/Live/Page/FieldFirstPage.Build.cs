/*
 * Lays out the match page by moving parts of the existing gameplay view into new rows, and adds
 * the few labels, tabs and lines that the view lacks. Build places the field band, the stadium,
 * the batters' rows, the bowler's row and the commentary card, then settles the layout and calls
 * fit. The arrays for cards and names share one index: 0 and 1 are the batters, 2 is the bowler.
 * Build fills them and the fitting code reads them, skipping entries left null, so a missing view
 * part costs only its own place.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class FieldFirstPage
{
    private void Build()
    {
        band = new Node("field_band", page).Fill(0, FIELD_BOTTOM, 0, FIELD_TOP);
        if (view.field is { } live)
        {
            // The field is centred in the band by anchor and pivot, so that fit can scale it about
            // its middle.
            field = live.Node;
            field.SetParent(band, keepPlace: false);
            field.Anchor = field.Pivot = new(.5f);
            field.Position = default;
        }
        stadium = StadiumView.Build(page, FIELD_BOTTOM - 2, STANDS_TO);
        FarBird.Over(stadium);

        if (isBowling)
        {
            // When bowling, the batters stand side by side at the same height, each on half the
            // page, with insets of 2 that leave a gap of 4 between them. They get no aggression
            // bar.
            rowFoot = [PAIR_ROW, PAIR_ROW];
            BatterRow(Row("their_batter_1", PAIR_ROW, ROW_HEIGHT, 0, .5f, SIDE, 2), view.batsman1, null, 0);
            BatterRow(Row("their_batter_2", PAIR_ROW, ROW_HEIGHT, .5f, 1, 2, SIDE), view.batsman2, null, 1);
        }
        else
        {
            BatterRow(Row("batter_row_1", BATTER_ROWS[0], ROW_HEIGHT), view.batsman1, view.bat1AggressionPrefab, 0);
            BatterRow(Row("batter_row_2", BATTER_ROWS[1], ROW_HEIGHT), view.batsman2, view.bat2AggressionPrefab, 1);
            // BatterRow stores the row before it checks for a card, so rows 0 and 1 are set here
            // even when a batter is missing.
            Divider(rows[1]!, WORDS, 4);
        }
        battingTab = Tab(rows[0]!, "player_icons/bat", BATTING_TAB);
        Stripe(battingTab);
        BowlerRow();
        commentary = CommentaryCard.Build(this, page);
        // fit reads widths and heights, which hold only once the layout has settled.
        Layout.Settle(page);
        fit();
    }

    /// <summary>A band of the page between two shares of its width.</summary>
    private Node Row(string name, float bottom, float height, float fromX = 0, float toX = 1, float left = SIDE, float right = SIDE)
    {
        // The shares give the two sides and the insets then move them inwards. On a page 400 wide,
        // shares 0 to .5 with insets 10 and 2 span 10 to 198.
        var row = new Node(name, page) { AnchorMin = new(fromX, 0), AnchorMax = new(toX, 0), OffsetMin = new(left, bottom), OffsetMax = new(-right, bottom + height) };
        row.Add(new Image { Color = MatchHeaderClubs.CardColour, TakesTaps = false });
        return row;
    }

    private void BatterRow(Node row, BatterAvatarPrefab? card, AggressionPrefab? bar, int k)
    {
        rows[k] = row;
        if (card == null) return;
        cards[k] = card;
        // The bar's centre lies BAR_IN from the row's right edge, so the card stops at twice that.
        // A BAR_IN of 40 would end the card 80 before the edge.
        CardInto(row, card, bar != null ? 2 * BAR_IN : 0, FACE, new(8, 10), new(WORDS, -5));
        names[k] = card.playerName;
        // The parent that holds the runs is what PlaceLine later moves, to make way for the form.
        lines[k] = card.runs?.Node.Parent;
        // Unwrapped, the texts stay on one line, which PlaceLine's width check counts on.
        foreach (var text in new[] { card.runs, card.balls })
            if (text != null) text.Wrap = false;
        if (card.batsmanForm is { } form)
        {
            forms[k] = form;
            form.Node.SetParent(card.Node, keepPlace: false);
            form.Node.On = true;
            form.Node.Turn = 0;
            form.Node.Scale = new(1);
            // Starts in the wide dress; PlaceLine chooses again once the page width is known.
            form.Dress(false);
            Pin(form.Node, new(0, 0), new(0, .5f), WORDS, LINE_UP);
        }
        SetTap(card.Node, k);
        if (bar != null) LaySideways(bar, row);
    }

    /// <summary>A bar is made upright: it lies down here, and its signs stay upright.</summary>
    private static void LaySideways(AggressionPrefab bar, Node row)
    {
        const float scale = BAR_SCALE * BAR_SCALE;
        var node = bar.Node;
        node.SetParent(row, keepPlace: false);
        Pin(node, new(1, 0), new(.5f), -BAR_IN, BAR_UP);
        node.Scale = new(scale);
        if (bar.editableLevelBar is { } level) LivePageTemplates.LayDown(level);
        if (bar.text is not { } word) return;
        // The word is inside the scaled bar, so its distance and size are divided by the scale to
        // come out unscaled in the row. At a scale of .5, a distance of 10 is written as 20 and
        // the word is doubled.
        Pin(word.Node, new(.5f), new(.5f), 0, -BAR_WORD / scale);
        word.Node.Scale = new(1 / scale);
        word.Align = Align.MiddleCentre;
        word.Wrap = false;
    }

    /// <summary>Stretches a card over its row, and puts its face, ring and name in their places.</summary>
    private static void CardInto(Node row, PlayerAvatarPrefab card, float right, float face, Vector2 ring, Vector2 name)
    {
        card.Node.SetParent(row, keepPlace: false);
        card.Node.Fill(0, 0, right, 0);
        card.Node.Scale = new(1);
        if (card.customAvatar is { } avatar)
        {
            // The centre lies half a face plus 4 from the left. A face of 50 gives 25 + 4 = 29 and
            // a scale of .5, which leaves a margin of 4 for an avatar 100 wide.
            Pin(avatar.Node, new(0, .5f), new(.5f), face / 2 + 4, 0);
            avatar.Node.Scale = new(face / 100);
        }
        // The prefab is preferred and the plain rating stands in for it; with neither, the ring is
        // skipped.
        if ((card.ovrPrefab?.Node ?? card.ovr?.Node) is { } gauge)
        {
            Pin(gauge, new(0), new(.5f), ring.X, ring.Y);
            // Brings a gauge of any width to RING across, so the gauge must already have a width
            // above zero. One twice as wide as RING is halved.
            gauge.Scale = new(RING / gauge.Width);
            OwnCanvas.Give(gauge);
        }
        if (card.playerName is not { } label) return;
        // A holder between card and name is stretched first, so that the name's offsets count from
        // the card's corner.
        if (label.Node.Parent is { } above && above != card.Node) above.Fill();
        Pin(label.Node, new(0, 1), new(0, 1), name.X, name.Y);
        (label.Size, label.Align, label.Wrap) = (14, Align.UpperLeft, false);
    }

    private static void Pin(Node node, Vector2 anchor, Vector2 pivot, float x, float y)
    {
        // The position is the distance from the anchor to the pivot, y upwards. Anchor (0, .5),
        // pivot (.5, .5) and x 29 put the node's centre 29 from the parent's left edge at half
        // height.
        node.Anchor = anchor;
        node.Pivot = pivot;
        node.Position = new(x, y);
    }

    private void BowlerRow()
    {
        float bottom = isBowling ? BOWLING_ROW : BOWLER_ROW;
        cardTop = bottom + BOWLER_ROW_HEIGHT;
        var row = Row("bowler_row", bottom, BOWLER_ROW_HEIGHT);
        bowlingTab = Tab(row, "icons/cricket-ball", BOWLING_TAB);
        Stripe(bowlingTab);
        if (view.bowler is { } card)
        {
            cards[2] = card;
            names[2] = card.playerName;
            // The 150 kept free on the right is the width that BallsInto gives the strip of last
            // balls.
            CardInto(row, card, 150, BOWLER_FACE, new(8, 12), new(BOWLER_WORDS, -8));
            figures = SuperOverDraw.WordsFromLeft("figures", card.Node, "", 14, Color.White, Align.UpperLeft, BOWLER_WORDS, 26, 120, 16);
            figures.Markup = true;
            pace = SuperOverDraw.WordsFromLeft("pace", card.Node, "", 12, VornColor.TEXT_MUTED, Align.UpperLeft, BOWLER_WORDS, 8, 60, 14);
            // While this is off, PlacePace leaves it alone.
            pace.Node.On = false;
        }
        if (view is BowlingGameplayView { chooseBowler: { } choose }) AskForBowler(choose, row);
        if (view.last6Balls is { } last) BallsInto(row, last.Node);
        if (isBowling) FieldRow();
    }

    /// <summary>The prompt that shows while nobody is set to bowl: here it stands still in the bowler's place.</summary>
    private static void AskForBowler(Node choose, Node row)
    {
        choose.SetParent(row, keepPlace: false);
        choose.PlaceFromCorner(BOWLER_WORDS, 8, 120, 16);
        choose.Scale = new(1);
        // A running fitter would replace the size just given with that of its text.
        if (choose.Get<Fitter>() is { } fitter) fitter.Enabled = false;
        // A fade still running would go on changing the opacity, so it is stopped before the
        // prompt is made fully visible.
        if (choose.Get<FadeGroup>() is { } group) { Tween.KillOf(group); group.Opacity = 1; }
        if (choose.Get<TextGraphic>() is { } words)
            (words.Text, words.Size, words.Color, words.Align, words.Wrap, words.Markup) = (NO_BOWLER, 14, Color.White, Align.UpperLeft, false, false);
        SuperOverDraw.WordsFromLeft("choose_one", choose, CHOOSE_ONE, 10, VornColor.TEXT_FAINT, Align.UpperLeft, 0, 18, 120, 14);
    }

    private void BallsInto(Node row, Node strip)
    {
        // The strip takes the row's full height and a fixed width of 150, measured from the right
        // edge.
        strip.SetParent(row, keepPlace: false);
        (strip.AnchorMin, strip.AnchorMax, strip.Pivot) = (new(1, 0), new(1, 1), new(1, .5f));
        (strip.Growth, strip.Position, strip.Scale) = (new(150, 0), new(-SIDE, 0), new(1));
        if (strip.Child("Text") is { } caption)
        {
            Pin(caption, new(1), new(1), 0, -5);
            caption.Size = new(150, 12);
            if (caption.Get<TextGraphic>() is { } words) (words.Size, words.Align, words.Wrap) = (10, Align.UpperRight, false);
        }
        // Without this child, balls stays null and fit leaves out the scaling.
        if (strip.Child("balls") is not { } circles) return;
        balls = circles;
        OwnCanvas.Give(circles);
        // With the pivot on the right edge, the circles keep that edge in place when fit scales
        // them.
        Pin(circles, new(1, 0), new(1, .5f), 0, BALLS_UP);
        if (circles.Get<LayoutGroup>() is { } group) group.Align = Align.MiddleRight;
    }

    private void FieldRow()
    {
        fieldRow = Row("field_row", FIELD_ROW, FIELD_ROW_HEIGHT);
        Divider(fieldRow, FIELD_LEFT, FIELD_LEFT);
        SuperOverDraw.WordsFromLeft("field_label", fieldRow, FIELD_WORD, 10, VornColor.TEXT_FAINT, Align.UpperLeft, FIELD_LEFT, FIELD_LABEL_TOP, 60, 12);
        if (view is not BowlingGameplayView { fieldBar: { } bar }) return;
        bar.Node.SetParent(fieldRow, keepPlace: false);
        // The offset is to the bar's centre: a side of 10 and 80 across would give -50, leaving 10
        // free at the right.
        Pin(bar.Node, new(1, .5f), new(.5f), -(FIELD_BAR_SIDE + FIELD_BAR_ACROSS / 2), 0);
        bar.Node.Scale = new(FIELD_BAR_SCALE);
        if (bar.editableLevelBar is { } level) LivePageTemplates.LayDown(level);
        if (bar.text is not { } word) return;
        // The word leaves the bar for the row, so the bar's scale no longer reaches it and it
        // needs no counter-scale.
        word.Node.SetParent(fieldRow, keepPlace: false);
        Pin(word.Node, new(0, 1), new(0, 1), FIELD_LEFT, -FIELD_NAME_TOP);
        word.Node.Scale = new(1);
        (word.Size, word.Align, word.Wrap) = (14, Align.UpperLeft, false);
    }

    /// <summary>A small flag on the upper left corner of a row.</summary>
    public Node Tab(Node row, string glyph, string word)
    {
        // Its lower left corner sits on the row's upper left corner, so the tab stands above the
        // row. The fitter sets the width from the contents, so whatever is added later, such as
        // the commentary's chevron, widens it.
        var tab = new Node("side_tab", row) { Anchor = new(0, 1), Pivot = new(0), Position = default, Growth = new(0, TAB_HEIGHT) };
        tab.Add(new Image { Color = MatchHeaderClubs.CardColour, TakesTaps = false });
        tab.Add(new RowGroup { Padding = new(TAB_PAD_LEFT, 0, TAB_PAD_RIGHT, 0), Spacing = TAB_GAP, Align = Align.MiddleLeft });
        tab.Add(new Fitter { Width = true, Height = false });
        var picture = new Node("glyph", tab);
        picture.Add(new Image { Sprite = Prefabs.loadSprite(glyph), Material = SilhouetteMaterial.Shared, Color = VornColor.TEXT_FAINT, KeepAspect = true, TakesTaps = false });
        picture.Add(new LayoutItem { LeastWidth = TAB_GLYPH, LeastHeight = TAB_GLYPH, PreferredWidth = TAB_GLYPH, PreferredHeight = TAB_GLYPH });
        new Node("word", tab).Write(word, 10, VornColor.TEXT_FAINT);
        return tab;
    }

    private static void Stripe(Node tab)
    {
        // Starts hidden. It is stretched by its anchors, short of the tab's ends by STRIPE_LIP,
        // and is ignored by the row layout so that it does not push the glyph aside.
        var stripe = new Node("stripe", tab)
        {
            AnchorMin = new(0), AnchorMax = new(0, 1), OffsetMin = new(STRIPE_LIP, STRIPE_LIP), OffsetMax = new(STRIPE_LIP + STRIPE, -STRIPE_LIP), On = false,
        };
        stripe.MoveFirst();
        stripe.Add(new LayoutItem { Ignored = true });
        stripe.Add(new Image { TakesTaps = false });
    }

    private static void Divider(Node row, float left, float right)
    {
        // Hangs 1 unit down from the row's upper edge, inside the row.
        var line = new Node(DIVIDER_NAME, row) { AnchorMin = new(0, 1), AnchorMax = new(1), OffsetMin = new(left, -1), OffsetMax = new(-right, 0) };
        line.Add(new Image { Color = DIVIDER, TakesTaps = false });
    }
}
