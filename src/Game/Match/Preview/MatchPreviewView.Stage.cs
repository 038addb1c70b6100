/*
 * Builds the upper half of the page: badge, stakes line, the two clubs' cards and the v between
 * them. Hero walks down with a running y that must add up as SidesTop does, then centres the cards
 * in the height that is left. The names and the crest size come from Rebuild, already fitted, and
 * SideOf lays them out in the order SideHeight adds them up. Each piece is placed first and then
 * handed to its entrance.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class MatchPreviewView
{
    /// <summary>The stage reaches up to the window's edge, under the top banner.</summary>
    private void Hero(float height, float crest, Fitted[] names)
    {
        // The clipped stage starts higher by this much, and the inner node is pushed down by the
        // same amount, so everything placed in hero still counts from the view's own top.
        float above = TopBleed;
        var stage = new Node("Hero", Node).Place(0, -above, width, above + height);
        stage.Add<RectClip>();
        var hero = new Node("Stage", stage).Place(0, above, width, height);
        float y = BarHeight;
        if (model!.Badge != null)
        {
            Badge(hero, y + TopGap);
            y += TopGap + BadgeHeight;
        }
        if (model.Stakes != null)
        {
            // Wrapped measures the text at the same width as StakesTall, so the step below covers
            // all its lines.
            Swell(Shadowed(Wrapped("Stakes", hero, model.Stakes, Side, y + TopGap, width - 2 * Side, StakesHeight)), BadgeBeat, .8f);
            y += TopGap + StakesTall;
        }
        y += SidesGap;
        // Spare height is split evenly above and below: with 400 in all, y at 100, a card of 250
        // and 14 at the bottom, 36 are spare and the cards start at 118. Max keeps them from
        // sliding up into the badge when there is too little.
        float card = SideCardHeight(names, crest), top = y + MathF.Max(0, (height - y - card - StageBottom) / 2), right = Side + Column + VsWidth + 2 * SideGap;
        // The cards go in before the crests, names and signs, which are their siblings and have to
        // lie on top.
        SideCard(hero, model.Home, Side, top, card, home: true);
        SideCard(hero, model.Away, right, top, card, home: false);
        SideOf(hero, model.Home, names[0], Side + CardInset, top + CardTop, crest, home: true);
        SideOf(hero, model.Away, names[1], right + CardInset, top + CardTop, crest, home: false);
        Opens(hero, Side, top, "Home opens");
        Opens(hero, right, top, "Away opens");
        // The crest's box is 1.12 times the crest, so .56 is its middle; 14 is half the height of
        // the v.
        var versus = SuperOverDraw.Words("v", hero, "v", 24, Color.White, Align.MiddleCentre, Side + Column + SideGap, top + CardTop + crest * .56f - 14, VsWidth, 28);
        versus.Italic = true;
        Pop(Shadowed(versus));
    }

    /// <summary>
    /// Returns the node, so that a label can go straight on to an entrance.
    /// </summary>
    private static Node Shadowed(Label label)
    {
        label.Node.Add<Shadow>();
        return label.Node;
    }

    private float TopBleed
    {
        get
        {
            var canvas = Node.Above<Canvas>()?.Node;
            // The distance from this view's top edge to the canvas's top edge, measured in the
            // canvas's space. It is 0 without a canvas or when the view already reaches that high.
            return canvas == null ? 0 : MathF.Max(0, canvas.Rect.Top - Node.PointIn(canvas, Node.Rect.Max).Y);
        }
    }

    private void Badge(Node hero, float y)
    {
        const float spacing = .8f;
        // The first match wins: a Champions League match keeps its purple even if it also has a
        // gold badge or falls on a pink day.
        var (words, fill) = model switch
        {
            { ChampionsLeague: true } => (Color.White, VornColor.CHAMPIONS_PURPLE.color),
            { GoldBadge: true } => (Palette.Page, VornColor.GOLD.color),
            { Day: ThemedDay.Day.Pink } => (Color.White, ThemedDay.PINK.color),
            _ => (Color.White, VornColor.GREEN.color),
        };
        string text = model!.Badge!;
        // Spacing is added once per letter, plus 14 for the margins: ten letters add 8 + 14 to the
        // measured width.
        float wide = Typesetter.Width(text, 10) + spacing * text.Length + 14;
        var badge = SuperOverDraw.Fill("Badge", hero, fill, (width - wide) / 2, y, wide, BadgeHeight).Node;
        var label = SuperOverDraw.Line("Badge text", badge, text, 10, words, Align.MiddleCentre);
        // Spacing is given in hundredths of the letter size: 8 at size 10 makes the .8 counted in
        // the width.
        label.LetterSpacing = 100 * spacing / 10;
        label.Node.Fill();
        Swell(badge, BadgeBeat, .8f);
    }

    private void SideCard(Node hero, MatchPreviewSide side, float x, float y, float height, bool home)
    {
        const float stripe = 4;
        string name = home ? "Home" : "Away";
        var card = SuperOverDraw.Fill(name + " card", hero, Palette.Card, x, y, Column, height);
        OpensSquad(card, side.Team);
        // The strip is a sibling of the card, not its child, so it doesn't fade with it but grows
        // by itself.
        var strip = SuperOverDraw.Fill(name + " strip", hero, side.Colour, x, y, Column, stripe).Node;
        FadeIn(card.Node, HeroBeat.At, HeroBeat.For);
        if (!animate) return;
        // The home strip grows from its left edge and the away strip from its right, both towards
        // the middle. Only the x scale starts at 0, so the strip keeps its thickness.
        strip.MovePivot(new(home ? 0 : 1, .5f));
        strip.Scale = new(0, 1);
        tweens.Add(Tween.Scale(strip, 1, HeroBeat.For, HeroBeat.At).Ease(Ease.OutCubic));
    }

    private void SideOf(Node hero, MatchPreviewSide side, Fitted name, float x, float y, float crest, bool home)
    {
        // The picture is centred in a box of fixed height, so both names start at the same y
        // whatever the shape of the crests.
        float column = SideColumn, box = crest * 1.12f;
        var size = MatchPreviewRules.CrestSize(side.Crest?.Rectangle.Size, crest, crest * 1.3f, box);
        var picture = Picture(home ? "Home crest" : "Away crest", hero, side.Crest, x + (column - size.X) / 2, y + (box - size.Y) / 2, size.X, size.Y);
        OpensSquad(picture, side.Team);
        Stamp(picture.Node, home);

        var label = SuperOverDraw.Words("Name", hero, side.Name, name.Size, Color.White, Align.UpperCentre, x, y + box + ItemGap, column, name.Line * name.Lines);
        (label.Wrap, label.CutBelow, label.LineSpacing) = (true, true, name.Line / Typesetter.LineHeight(name.Size));
        Rise(Shadowed(label), NamesBeat, 6);

        // The same sum as in SideHeight, up to the info row.
        float info = y + box + ItemGap + name.Line * name.Lines + ItemGap;
        // Without a standing the venue takes the row, always one line and without dots, as
        // InfoHeight expects.
        if (side.Standing == null)
        {
            Rise(SuperOverDraw.Words("Venue", hero, side.Venue, 12, Muted, Align.MiddleCentre, x, info, column, InfoLine).Node, NamesBeat, 6);
            return;
        }
        float wide = Typesetter.Width(side.Standing, 12);
        Label standing;
        if (InfoOnOneLine(side))
        {
            // Text and dots are centred as one group: in a column of 138, a text of 60 with 7 + 47
            // for the dots leaves 24, so it starts 12 in.
            float left = x + (column - wide - (model!.ShowForm ? InfoGap + DotsWidth : 0)) / 2;
            standing = SuperOverDraw.Words("Standing", hero, side.Standing, 12, Muted, Align.MiddleLeft, left, info, wide + 2, InfoLine);
            if (model.ShowForm) Dots(hero, side.Form, left + wide + InfoGap, info + (InfoLine - Dot) / 2);
        }
        else
        {
            standing = Wrapped("Standing", hero, side.Standing, x, info, column, InfoLine);
            if (model!.ShowForm) Dots(hero, side.Form, x + (column - DotsWidth) / 2, info + StandingTall(side) + InfoGap);
        }
        // The dots aren't part of this node; they come in later, one by one, from Dots.
        Rise(standing.Node, NamesBeat, 6);
    }

    /// <summary>The last five results; those not played yet are grey, at the left.</summary>
    private void Dots(Node hero, char[] form, float x, float y)
    {
        const int count = 5;
        for (int k = 0; k < count; k++)
        {
            // Counts from the end of form: with three results the indexes run -2, -1, 0, 1, 2,
            // which gives two grey dots and then the three; with seven they start at 2 and the
            // oldest two are left out.
            int letter = form.Length - count + k;
            var dot = new Node($"Form {k + 1}", hero).Place(x + k * (Dot + DotGap), y, Dot, Dot);
            dot.Add(new Image { Sprite = Sprite.Disc, Color = letter < 0 ? NoGame : VornColor.FormColour(form[letter]), TakesTaps = false });
            Swell(dot, DotsBeat, 0, k, .15f);
        }
    }

    /// <summary>A card leads to the club's squad.</summary>
    private void Opens(Node hero, float x, float y, string name)
    {
        const float top = 8, right = 7, wide = 8, tall = 20;
        // Only the sign; the tap is wired to the card itself in SideCard.
        FadeIn(SuperOverDraw.Words(name, hero, "›", 18, LabelGrey, Align.MiddleCentre, x + Column - right - wide, y + top, wide, tall).Node, OpensBeat.At, .3f);
    }
}
