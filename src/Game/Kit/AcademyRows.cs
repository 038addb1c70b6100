/*
 * Builds the pieces of an academy row from nodes, images and labels, and works out how tall the
 * text parts become. Box makes a node and Place positions it; Label, Meter and ToggleCell are
 * built on them. Identity lays out a youngster's whole block: it first settles the widths, then
 * lets Fit size each line, and last places the lines by the heights that came back. The class
 * keeps no state between calls, but Fit changes the label it measures, so a label has to hold its
 * final text before it is fitted.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Parts of the academy's rows and cards, placed by their upper left corner. Heights are returned, so that rows can stack.</summary>
public static class AcademyRows
{
    public const float Pad = 8, Face = 56, GaugeSize = 36, SmallGauge = 24, More = 22, Gap = 8, StripHeight = 26, MeterHeight = 6, ToggleWidth = 104, ToggleGap = 2, LineHeight = 15;
    private const float Flag = 15, NameHeight = 17, TextLeft = Pad + Face + Gap;

    public static readonly Color Card = Palette.Card, Cell = Palette.Cell, Picked = Palette.Chosen, Rail = Color.Bytes(83, 84, 84);
    private static readonly Color ReminderFill = Color.Hex("#F5C542");

    /// <summary>
    /// Without a colour the node gets no image and serves as a bare frame. A filled box takes no
    /// taps, so it does not block a button that lies beneath it.
    /// </summary>
    public static Node Box(string name, Node parent, float x, float y, float w, float h, Color? colour = null)
    {
        var box = Place(new Node(name, parent), x, y, w, h);
        if (colour is { } fill) box.Add(new Image { Color = fill, TakesTaps = false });
        return box;
    }

    public static Node Place(Node node, float x, float y, float w, float h) => node.PlaceFromCorner(x, y, w, h);

    public static Label Label(Node parent, string text, float x, float y, float w, float h, int size, Color colour, Align align) =>
        Box(text, parent, x, y, w, h).Add(new Label { Text = text, Size = size, Color = colour, Align = align, Wrap = true, TakesTaps = false });

    /// <summary>A row this narrow has no room for a rating beside the name: it stands on the face's corner.</summary>
    public const float NarrowRow = 230;

    /// <summary>Who a youngster is: face, flag, name, age and role, and how good he is.</summary>
    public static float Identity(Node card, YouthPlayer youngster, float cardW, float rightRoom)
    {
        // Returns the height without the Pad above it, and at least Face, so a caller that stacks
        // something below must add the Pad itself.
        AcademyPortrait.Build(card, youngster, Pad, Pad, Face);
        bool narrow = cardW < NarrowRow;
        // 8 + 56 + 4 - 24 = 44: the small gauge ends at 68, 4 beyond the face's edge at 64, and
        // still clear of the text at 72.
        const float corner = Pad + Face + 4 - SmallGauge;
        float right = cardW - Pad - rightRoom, gaugeX = narrow ? corner : right - GaugeSize;
        Gauge(card, youngster, gaugeX, narrow ? corner : 18, narrow ? SmallGauge : GaugeSize);
        // At cardW 300 and no rightRoom the gauge starts at 256, which leaves 176 for the text and
        // 155 for the name. At 220 the gauge takes no width from the text: 140 and 119.
        float textW = (narrow ? right : gaugeX - Gap) - TextLeft, nameW = textW - Flag - 6;

        // Flag and labels start at 0, 0 because their tops depend on heights that are known only
        // after fitting.
        var flag = Box("Flag", card, 0, 0, Flag, Flag);
        flag.Add(new Image { Sprite = youngster.profile.nationality.getFlagSprite(), KeepAspect = true, TakesTaps = false });
        var name = Label(card, youngster.profile.playerName, 0, 0, nameW, NameHeight, 14, Color.White, Align.MiddleLeft);
        name.Wrap = false;
        NameFit.Fit(name, youngster.profile.playerName, "", nameW, 14);

        var second = Label(card, $"{youngster.age} · {youngster.roleName()}", 0, 0, textW, LineHeight, 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        string? style = youngster.extraStyle();
        // Age and role name together are too long for one line, but the playing style alone fits:
        // the second line then keeps the plain role and the style moves to a third. If the style
        // does not fit either, the second line wraps instead.
        if (style == null && !OneLine(second, second.Text, textW) && OneLine(second, youngster.playingStyle(), textW))
        {
            second.Text = $"{youngster.age} · {RoleWords.Role(youngster.role)}";
            style = youngster.playingStyle();
        }
        var third = style == null ? null : Label(card, style, 0, 0, textW, LineHeight, 12, VornColor.TEXT_FAINT, Align.MiddleLeft);

        float h2 = Fit(second, textW), h3 = third == null ? 0 : Fit(third, textW) + 3;
        // The 20 is the name's 17 and a gap of 3. One line of 15 below it gives 35, so the text
        // starts at 10.5 + 8 = 18.5, centred on the face. Text taller than the face starts at Pad
        // and grows downwards.
        float total = h2 + 20 + h3, top = MathF.Max((Face - total) / 2, 0) + Pad;
        Place(flag, TextLeft, top + 1, Flag, Flag);
        Place(name.Node, TextLeft + Flag + 6, top, nameW, NameHeight);
        Place(second.Node, TextLeft, top + 20, textW, h2);
        // h3 includes the gap of 3 above the third line, so it is taken off the label's height.
        if (third != null) Place(third.Node, TextLeft, top + 23 + h2, textW, h3 - 3);
        return MathF.Max(total, Face);
    }

    /// <summary>A range until the scouts know his ability, then the number and what he gained here.</summary>
    public static Node Gauge(Node card, YouthPlayer youngster, float x, float y, float size)
    {
        if (!youngster.abilityKnown) return SuperOverDraw.RangeGauge("Ability", card, youngster.shownLow(), youngster.shownHigh(), x, y, size);
        var gauge = SuperOverDraw.Gauge("Ability", card, youngster.currentAbility(), x, y, size);
        // No gain, or one of zero or less, leaves the gauge without a mark.
        if (youngster.abilityGain() is > 0 and var gain) gauge.Get<RatingGauge>()!.SetGap("+" + gain, RatingGauge.UpColour);
        return gauge;
    }

    /// <summary>Whether words fit on one line, at worst one size smaller.</summary>
    public static bool OneLine(Label line, string words, float w) => Width(line, words, TextSize.StepBelow((int)line.Size)) <= w;

    /// <summary>One line if a step smaller does it, else as many as it takes; returns the height.</summary>
    public static float Fit(Label line, float w)
    {
        // Wrapping goes off first, so that the words are measured as a single line. Text that fits
        // at neither size wraps at its full size, not the smaller one.
        line.Wrap = false;
        if (line.TextWidth <= w) return LineHeight;
        int smaller = TextSize.StepBelow((int)line.Size);
        if (line.WidthAtSize(smaller) <= w) { line.Size = smaller; return LineHeight; }
        line.Wrap = true;
        return MathF.Max(SuperOverDraw.Height(line, w), LineHeight);
    }

    public static float Width(Label line, string words, int size) => Typesetter.Width(words, size, line.Bold);

    /// <summary>Rich text.</summary>
    public static string Range(YouthPlayer youngster) =>
        VornColor.RatingRichText($"{youngster.shownLow()}–{youngster.shownHigh()}", (youngster.shownLow() + youngster.shownHigh()) / 2f);

    public static void Toggle(Node card, float x, float y, bool assessing, Action assess, Action train)
    {
        // (104 - 2) / 2 = 51, so the second half starts 53 to the right and ends at 104. Both
        // halves keep their action, the picked one too.
        const float cell = (ToggleWidth - ToggleGap) / 2;
        ToggleCell(card, "Mode assess", "Assess", x, y, cell, assessing, assess);
        ToggleCell(card, "Mode train", "Train", x + cell + ToggleGap, y, cell, !assessing, train);
    }

    public static SButton ToggleCell(Node card, string name, string word, float x, float y, float w, bool picked, Action action)
    {
        var cell = Box(name, card, x, y, w, StripHeight);
        // Unlike the fill that Box can add, this image is left able to take taps, as it is the
        // button's target.
        var fill = cell.Add(new Image { Color = picked ? Palette.Chosen : Palette.Cell });
        Label(cell, word, 0, 0, w, StripHeight, 12, picked ? Color.White : VornColor.TEXT_MUTED, Align.MiddleCentre);
        var button = cell.Add(new SButton { Target = fill });
        button.OnClick(action);
        return button;
    }

    /// <summary>A bar in as many segments as there are steps.</summary>
    public static Node Meter(Node card, float x, float y, float w, int total, float done, float height = MeterHeight)
    {
        var rail = Box("Meter", card, x, y, w, height, Rail);
        // At least one segment, so a total of zero does not divide by zero. With 4 steps, 2.5 done
        // and a width of 100 the bar fills 62.5.
        int n = Math.Max(total, 1);
        Box("Done", rail, 0, 0, Math.Clamp(done / n, 0, 1) * w, height, VornColor.GREEN);
        // Breaks are added after the fill so that they cut through it. They have the card's colour
        // and look like gaps only on such a ground.
        for (int i = 1; i < n; i++) Box("Break", rail, i * w / n - 1, 0, 2, height, Palette.Card);
        return rail;
    }

    /// <summary>A badge for what waits for the player.</summary>
    public static void Reminder(Node parent, float x, float y)
    {
        var disc = SuperOverDraw.Disc("reminder", parent, x + 9, y + 9, 18, ReminderFill).Node;
        SuperOverDraw.Words("!", disc, "!", 14, Palette.SignInk, Align.MiddleCentre).Node.Fill();
    }

    /// <param name="text">Rich text.</param>
    public static float Line(Node card, string text, float x, float y, float w)
    {
        var line = Label(card, text, x, y, w, StripHeight, 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        // Set before measuring, or the tags would count as words in the height.
        line.Markup = true;
        float height = MathF.Max(MathF.Ceiling(line.HeightAt(w)), StripHeight);
        Place(line.Node, x, y, w, height);
        return height;
    }
}
