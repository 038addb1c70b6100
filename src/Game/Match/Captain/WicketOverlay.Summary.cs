/*
 * Builds the page shown after a wicket. Summary moves y down through the tally, the title and how
 * the batter was out; then Asking decides between the question of who goes in next and a plain
 * card of the batter who is out. The confirm button closes both, and the returned height includes
 * the bottom padding. Question returns the new y, whereas Cost returns only its own height. With
 * motion on, the parts come in one after another on the shared timetable of constants, centred on
 * Hit, when the new pip lights.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class WicketOverlay
{
    private const float TallyTall = 48, TitleHeight = 36, LineGap = 4, OutCard = 64, OkGap = 6, OutGap = 4, CardHeight = 114, CardGap = 6, CardAlone = 96, StartLine = 14, StartGap = 6,
        BarThick = 28.9f;

    // Seconds: the new pip lights, and everything else follows it.
    private const double Hit = .45, TitleAt = Hit + .05, TitleIn = .15, CountAt = Hit + .1, LineAt = Hit + .25, CardAt = Hit + .35, HeadAt = Hit + .45, CardsAt = Hit + .5, StartAt = Hit + .55;

    /// <summary>
    /// Made by Question, so SayStart may only run after that.
    /// </summary>
    private RichLabel? startLine;

    private float Summary(bool motion)
    {
        float y = PadTop;
        // Without an innings there is nothing to count, and the title moves up into the tally's
        // place.
        if (inning != null)
        {
            Tally(inning, motion);
            y += TallyTall + Gap;
        }
        Head(WicketWords.Title, 30, ours ? VornColor.TEXT_BAD : VornColor.TEXT_GOOD, y, TitleHeight);
        y += TitleHeight + LineGap;
        // Line returns its height, which is added to y with the gap. The gap is smaller when
        // asking, because the line about the batter who is out follows and belongs with this one.
        y += Line("how_out", WicketWords.HowOut(outBatter.wicketTaken), y, VornColor.TEXT_MUTED, out var how) + (Asking ? OutGap : Gap);
        // Whichever node follows the how-out line, kept so that both branches share one entrance
        // below.
        Node? below = null;
        if (Asking)
        {
            y += Line("out_line", WicketAskWords.Out(outBatter), y, Color.White, out var who) + Gap;
            below = who.Node;
            y = Question(y, motion);
        }
        else if (outBatter.batsman != null)
        {
            below = new Node("batter", page).Place(PadSide, y, inner, OutCard);
            BuildCard(below, outBatter, team, inner);
            y += OutCard + Gap;
        }

        var ok = yesButton!.Node;
        // The list page turns this button off, so it has to be turned on again when coming back.
        ok.On = true;
        if (ok.Find<Label>(withOff: true) is { } label) label.Text = Asking ? WicketAskWords.Send : "Continue";
        ok.Place((width - SlabLayout.WidthFor(yesButton, SlabButton.Size.Large)) / 2, y + OkGap, SlabLayout.WidthFor(yesButton, SlabButton.Size.Large), SlabButton.Height(SlabButton.Size.Large));
        // Only the parts made here are animated; Tally and Question start their own entrances from
        // the same flag.
        if (motion)
        {
            FadeIn(title!.Node, TitleAt, TitleIn);
            RiseIn(how.Node, LineAt);
            if (below != null) RiseIn(below, CardAt);
        }
        return y + OkGap + ok.Height + PadBottom;
    }

    /// <summary>A pip for each wicket, the new one in full colour.</summary>
    private void Tally(Inning inning, bool motion)
    {
        const float pip = 15, top = 6, countGap = 8, countTall = 17;
        // Kept within range so the row can be drawn whatever the count: at least one pip, and no
        // more down than there are pips. With 0 down, no pip counts as new.
        int most = Math.Max(1, inning.getMaxWickets()), down = Math.Clamp(inning.wickets, 0, most);
        // The gap is at most 6 and shrinks so that the pips fit: 10 of them in 186 leave 36 for 9
        // gaps, so 4 each. A single pip has no gap, which also avoids dividing by zero.
        float gap = most == 1 ? 0 : MathF.Min(6, (inner - most * pip) / (most - 1));
        Color side = ours ? VornColor.BANNER_NEGATIVE : VornColor.GREEN, standing = VornColor.PROGRESS_DOTS_INACTIVE;
        float wide = most * pip + (most - 1) * gap;
        var row = new Node("pips", page).Place((inner - wide) / 2 + PadSide, PadTop + top, wide, pip);
        for (int i = 1; i <= most; i++)
        {
            var disc = new Node("pip " + i, row).Place((i - 1) * (pip + gap), 0, pip, pip).Add(new Image { Sprite = Sprite.Disc, TakesTaps = false });
            // With 3 down out of 10, pips 1 and 2 are half faded, pip 3 has the full colour and 4
            // to 10 are still standing.
            disc.Color = i < down ? side.WithAlpha(.5f) : i == down ? side : standing;
            // The delay grows with the index, so the row fills from left to right: pip 1 starts at
            // .105 seconds, pip 10 at .33.
            if (motion) Light(disc, .08 + i * .025, isNew: i == down);
        }
        var count = SuperOverDraw.Label("down", page!, WicketWords.Down(down), 14, Color.White, Align.MiddleCentre);
        count.Node.Place(PadSide, PadTop + top + pip + countGap, inner, countTall);
        if (motion) RiseIn(count.Node, CountAt);

        void Light(Image disc, double delay, bool isNew)
        {
            const double grows = .25, swells = .225;
            // Taken before the disc is made transparent, since it is the colour the animation must
            // end on; the result then matches the page drawn without motion.
            var colour = disc.Color;
            disc.Color = (isNew ? standing : colour).WithAlpha(0);
            disc.Node.Scale = new(.3f);
            var sequence = new Sequence(disc).Insert(delay, Tween.Scale(disc.Node, 1, grows)).Insert(delay, Tween.Colour(disc, isNew ? standing : colour, grows));
            // The new pip first appears as if still standing. At Hit it takes its own colour and
            // swells to 1.6, then it is back to its size .45 seconds after Hit.
            if (isNew)
                sequence.Insert(Hit, Tween.Colour(disc, colour, .15)).Insert(Hit, Tween.Scale(disc.Node, 1.6f, swells))
                    .Insert(Hit + swells, Tween.Scale(disc.Node, 1, swells).Ease(Ease.OutBack));
            sequence.RealTime().BoundTo(disc.Node);
        }
    }

    // ---- the question ---------------------------------------------------------------------------------------------------

    private float Question(float y, bool motion)
    {
        // Lays out the heading, the cards, the cost of the pick and the starting level, and
        // returns the y below them.
        const float headTop = 2, headHeight = 26;
        var head = new Node("ask_head", page).Place(PadSide, y + headTop, inner, headHeight);
        var label = SuperOverDraw.Label("label", head, choices.Count == 1 ? WicketAskWords.LastMan : WicketAskWords.Head, 10, VornColor.TEXT_MUTED, Align.MiddleLeft);
        label.Wrap = false;
        label.Node.Fill();
        // The cards cannot show all the choices then, so the heading gets a button that opens the
        // full list.
        if (choices.Count > WicketAsk.CARDS)
        {
            var all = SlabLayout.Create(head, "all", WicketAskWords.All(choices.Count), SlabButton.Size.Small, SlabLayout.Role.Go, OpenList).Node;
            all.Place(inner - all.Width, (headHeight - all.Height) / 2, all.Width, all.Height);
        }
        y += headTop + headHeight + CardGap;

        var shown = WicketAsk.Shown(choices, Pick);
        var row = new Node("cards", page).Place(PadSide, y, inner, CardHeight);
        // Several cards share the width: three in 300 get (300 - 12) / 3 = 96 each. A single card
        // stays at 96 or less and is centred instead of stretched.
        float wide = shown.Count == 1 ? MathF.Min(inner, CardAlone) : (inner - (shown.Count - 1) * CardGap) / shown.Count, left = shown.Count == 1 ? (inner - wide) / 2 : 0;
        for (int i = 0; i < shown.Count; i++) ChoiceCard(row, shown[i], i, left + i * (wide + CardGap), wide);
        // The chosen look is given here by comparing each batter with Pick, once the loop above
        // has put its cards in the list; ChoiceCard itself starts them all alike.
        foreach (var card in cards) card.fill.Color = card.batter == Pick ? Palette.Chosen : Palette.Card;
        y += CardHeight + Gap;

        // Null and an empty list both fail the pattern, so a pick that costs nobody his place
        // leaves no empty line.
        if (WicketAsk.PutOut(inning!, Pick) is { Count: > 0 } put) y += Cost(put, y) + Gap;
        var start = new Node("start", page).Place(PadSide, y, inner, StartLine + StartGap + BarThick);
        startLine = SuperOverDraw.Line("line", start, "", 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        startLine.Markup = true;
        startLine.Node.Place(0, 0, inner, StartLine);
        StartBar(start);
        // The label was made empty; this gives it its first text from the current Step.
        SayStart();
        if (motion)
        {
            RiseIn(head, HeadAt, taps: true);
            RiseIn(row, CardsAt, taps: true);
            RiseIn(start, StartAt, taps: true);
        }
        return y + start.Height + Gap;
    }

    private void ChoiceCard(Node row, Batter batter, int index, float x, float wide)
    {
        const float pad = 6, place = 12, faceTop = 20, face = 44, nameTop = 65, nameTall = 18, footTop = 85, gauge = 22, badge = 18, footGap = 4, nameSide = 4;
        var player = batter.batsman;
        // This is about the batting place, not a dismissal: the list page passes the same result
        // on as outOfPosition. It follows from the current pick, so it can differ after another
        // choice, and it feeds both the badges and the rating.
        bool isOut = WicketAsk.OutAfter(inning!, Pick, batter);
        var card = new Node("card " + (index + 1), row).Place(x, 0, wide, CardHeight);
        var fill = card.Add(new Image { Color = Palette.Card });
        SuperOverDraw.Pressable(fill, 1.2f).OnClick(() => PickCard(batter));
        SuperOverDraw.Label("place", card, WicketAskWords.Place(WicketAsk.PlaceAfter(inning!, Pick, batter)), 10, VornColor.TEXT_MUTED, Align.MiddleCentre).Node.Place(0, pad, wide, place);
        SuperOverDraw.Avatar("face", card, player, team, (wide - face) / 2, faceTop, face, AvatarMood.Focused);
        var name = SuperOverDraw.Label("name", card, "", 12, Color.White, Align.MiddleCentre);
        name.Node.Place(nameSide, nameTop, wide - 2 * nameSide, nameTall);
        FitName(name, player.getShortName(), player, wide - 2 * nameSide, 12);

        var trait = Badges(player, 1, isOut).FirstOrDefault();
        // Gauge and badge are centred as one group: 22 + 4 + 18 = 44 starts at 26 in a card of 96.
        // Without a trait the gauge alone starts at 37.
        float left = (wide - (trait != null ? gauge + footGap + badge : gauge)) / 2;
        SuperOverDraw.Gauge("gauge", card, Rating(player, isOut), left, footTop, gauge);
        if (trait != null) AttributeBadge.Create(card, trait, badge).Node.Place(left + gauge + footGap, footTop + (gauge - badge) / 2, badge, badge);
        // Remembered with its fill so that the card can be coloured by the pick.
        cards.Add(new(batter, fill));
    }

    /// <summary>Whom the pick costs his place.</summary>
    private float Cost(List<Batter> put, float y)
    {
        // This one label also serves as the measure: Fits writes trial texts into it, so the final
        // text has to be set after the last trial decision.
        var line = SuperOverDraw.Line("cost", page!, "", 12, Color.White, Align.UpperCentre);
        line.Markup = true;
        string who = Who(byName: true);
        // Names come first. If several batters are put out and their names alone are too wide, the
        // shorter wording without names is used; a single name is kept even when it does not fit.
        if (put.Count > 1 && !Fits(who)) who = Who(byName: false);
        string what = WicketAskWords.CostWhat(put.Count).Replace(WicketAskWords.OutOfPosition, Markup.Colored(WicketAskWords.OutOfPosition, VornColor.TEXT_BAD));
        // Who and what share a line if they fit together, otherwise they are split between them.
        // Wrapping is turned on after the measuring and still catches a part that is too wide
        // alone.
        line.Text = Fits($"{who} {what}") ? $"{who} {what}" : $"{who}\n{what}";
        line.Wrap = true;
        float height = SuperOverDraw.Height(line, inner);
        line.Node.Place(PadSide, y, inner, height);
        return height;

        // Made literal so that characters in a name are not read as markup; the colour is added
        // only to the other half of the sentence.
        string Who(bool byName) => Markup.Literal(WicketAskWords.CostWho(inning!, Pick!, put, byName));

        bool Fits(string words)
        {
            line.Text = words;
            return line.TextWidth <= inner;
        }
    }

    private void StartBar(Node start)
    {
        var bar = Prefabs.load<AggressionPrefab>(LivePageTemplates.BAR, start);
        bar.Node.name = "start_bar";
        // The bar's own text is hidden because the line above it already names the level.
        bar.text.Node.On = false;
        LivePageTemplates.LayDown(bar.editableLevelBar);
        // Starts at the current Step. A change is stored before SayStart runs, since that reads
        // Step to find the name.
        bar.editableLevelBar.InitialiseSteps(Step, step =>
        {
            Step = step;
            SayStart();
        });
        // Scaling by the ratio of the two thicknesses draws the bar BarThick thick, which is the
        // height Question keeps free for it.
        bar.Node.Scale = new(BarThick / EditableLevelBar.THICK);
        bar.Node.Anchor = new(.5f, 0);
        bar.Node.Position = new(0, BarThick / 2);
    }

    /// <summary>
    /// Needs startLine to exist and Step to be a valid index into STEPS.
    /// </summary>
    private void SayStart() => startLine!.Text = WicketAskWords.StartsOn + Markup.Colored(AggressionLevel.STEPS[Step].name, Color.White);

    /// <summary>The batter who is out, with his figures and his club's crest.</summary>
    public static void BuildCard(Node card, Batter batter, Team? team, float wide)
    {
        // texts is what the name may not use: 68 on the left for the portrait, and 48 on the right
        // for the crest of 28, its margin of 10 and a space of 10.
        const float pad = 6, face = 52, crest = 28, left = 68, texts = 116;
        card.Add(new Image { Color = Palette.Card, TakesTaps = false });
        // Without a team, portrait and crest are both left out, but the name and figures keep
        // their place.
        if (team != null)
        {
            MatchResultContent.Portrait(card, batter.batsman, team, AvatarLook.Of(AvatarMood.Gutted), pad, pad, face);
            SuperOverDraw.Crest("crest", card, team, wide - crest - 10, (OutCard - crest) / 2, crest);
        }
        var name = SuperOverDraw.Label("name", card, "", 14, Color.White, Align.MiddleLeft);
        name.Node.Place(left, 13, wide - texts, 20);
        FitName(name, batter.batsman.name, batter.batsman, wide - texts, 14);
        var figures = SuperOverDraw.Label("figures", card, MatchEndSummary.Figures(true, batter.runsScored, batter.ballsFaced, false, false, 0, 0), 12, Color.White, Align.MiddleLeft);
        figures.Node.Place(left, 33, wide - texts, 16);
    }
}
