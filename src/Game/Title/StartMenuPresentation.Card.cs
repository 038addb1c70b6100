/*
 * Builds the card that shows a saved career above the Continue button, and the bin button beside
 * that button. BuildCareerCard makes the nodes once with empty texts; ApplyCareerCard fills them
 * from a StartMenuCareerCard, hides rows without data and lets Reflow close the gaps. It runs
 * again when the card changes or the page gets another size, so each run must set anew whatever an
 * earlier one changed. Texts are set before their neighbours are placed, because positions depend
 * on measured widths.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class StartMenuPresentation
{
    /// <summary>A word on a small plate that is as wide as the word.</summary>
    private readonly record struct Pill(Node rect, Label label, float padding)
    {
        public void Set(string? value)
        {
            // The text goes in first, because TextWidth has to measure the new word. Null counts
            // as an empty word and leaves a plate of twice the padding.
            label.Text = value ?? "";
            rect.Width = label.TextWidth + 2 * padding;
        }
    }

    private readonly Image[] formSquares = new Image[5];
    private StartMenuCareerCard? shownCard;
    private Node summary = null!, names = null!, statsRow = null!, formGroup = null!, nextRow = null!;
    private Label club = null!, season = null!, hook = null!, continueLabel = null!;
    private Image crest = null!, opponentCrest = null!;
    private Pill position, next;

    private void BuildCareerCard(Node parent)
    {
        summary = Rect("Career summary", parent);
        summary.Add(new RoundedBox { Radius = 4, Color = shadeOfNight.WithAlpha(.55f) });
        // 122 is the height with both optional rows: 10 + 44 + (8 + 20) + (8 + 22) + 10. Reflow
        // replaces it when a card is applied.
        AnchorBottom(summary, PrimaryHeight + CardGap, 122);

        var identity = TopStretch(Rect("Club identity", summary), CardPadding, CrestSize, CardPadding, CardPadding);
        crest = LeftBlock(Rect("Club crest", identity), 0, CrestSize, CrestSize).Add(new Image { KeepAspect = true, TakesTaps = false });
        names = Rect("Club name and season", identity);
        club = Label("Club name", names, "", 18, Color.White, Align.UpperLeft);
        TopStretch(club.Node, 0, 22, 0, 0);
        season = Label("Season and division", names, "", 12, VornColor.TEXT_MUTED, Align.UpperLeft);
        TopStretch(season.Node, 24, 16, 0, 0);

        statsRow = Rect("Position and form", summary);
        position = MakePill("League position", statsRow, 10, 8);
        formGroup = Rect("Form guide", statsRow);
        var formLabel = Label("Form label", formGroup, "FORM", 10, VornColor.TEXT_FAINT, Align.MiddleLeft);
        float word = formLabel.TextWidth;
        LeftBlock(formLabel.Node, 0, word, 20);
        for (int i = 0; i < formSquares.Length; i++)
            formSquares[i] = LeftBlock(Rect($"Form {i + 1}", formGroup), word + FormGap + (FormSquare + FormGap) * i, FormSquare, FormSquare).Add(new Image { TakesTaps = false });
        // The group ends where the last square ends: word + 4 + 5 * 10 + 4 * 4, so word + 70.
        // ApplyCareerCard compares this width with the row's.
        LeftBlock(formGroup, 0, word + FormGap + 5 * FormSquare + 4 * FormGap, 20);

        nextRow = Rect("Next match", summary);
        next = MakePill("Next label", nextRow, 10, 6);
        opponentCrest = LeftBlock(Rect("Opponent crest", nextRow), 0, OpponentCrestSize, OpponentCrestSize).Add(new Image { KeepAspect = true, TakesTaps = false });
        hook = Label("Next match", nextRow, "", TextSize.Title, warm, Align.MiddleLeft);
    }

    private void BuildDeleteButton(Node parent)
    {
        var button = SlabLayout.Create(parent, "Delete save", "", SlabButton.Size.Large, SlabLayout.Role.Back, slot.startNewClub).Node;
        button.Anchor = button.Pivot = default;
        button.Size = new(DeleteWidth, PrimaryHeight);
        button.Position = default;
        new Node("Bin", button) { Size = new(18, 20) }.Add(new Image { Sprite = Prefabs.loadSprite("icons/trash"), Color = SlabLayout.BackLabel, KeepAspect = true, TakesTaps = false });
    }

    private void ApplyCareerCard(StartMenuCareerCard? card)
    {
        shownCard = card;
        // Set before the return, so that a career that has gone also takes "Resume match" off the
        // button.
        continueLabel.Text = WayInto(card);
        summary.On = card != null;
        if (card == null) return;

        season.Text = card.details;
        bool hasCrest = Show(crest, card.crest);
        TopStretch(names, 2, 40, hasCrest ? CrestSize + IdentityGap : 0, 0);
        FitClub(club, card.club, NameRoom(menu.Width, hasCrest));

        bool stats = card.position != null || card.form.Count > 0, hasNext = card.nextLabel != null;
        // Has to run before the form guide is tested below, since it gives statsRow the width that
        // the test reads.
        Reflow(stats, hasNext);
        statsRow.On = stats;
        position.rect.On = card.position != null;
        if (card.position != null) position.Set(card.position);
        // The pill's width is that of the word just set. Without a position the form guide starts
        // at the row's left edge.
        formGroup.X = card.position != null ? position.rect.Width + StatsGap : 0;
        // Beside "OUT IN THE QUARTER-FINALS" a narrow window has no room for it.
        formGroup.On = card.form.Count > 0 && formGroup.X + formGroup.Width <= statsRow.Width;
        // A list shorter than five leaves the squares on the right off; entries past the fifth are
        // not shown.
        for (int i = 0; i < formSquares.Length; i++)
        {
            formSquares[i].Node.On = i < card.form.Count;
            if (i < card.form.Count) formSquares[i].Color = FormColour(card.form[i]);
        }

        nextRow.On = hasNext;
        if (!hasNext) return;
        next.Set(card.nextLabel);
        // left moves along the row, past the pill and then past the crest if there is one, and the
        // hook gets what remains. A pill of 50 with a crest gives 50 + 8 + 22 + 8 = 88.
        float left = next.rect.Width + NextGap;
        if (Show(opponentCrest, card.opponentCrest))
        {
            opponentCrest.Node.X = left;
            left += OpponentCrestSize + NextGap;
        }
        TopStretch(hook.Node, 0, OpponentCrestSize, left, 0);
        FitSingleLine(hook, nextRow.Width - left, card.hook, card.hookWithoutDay);
    }

    private static bool Show(Image image, string? path)
    {
        // A null path and a load that yields no sprite end alike: the image is off and the caller
        // gives its space to the text.
        image.Sprite = path == null ? null : Prefabs.loadSprite(path);
        return image.Node.On = image.Sprite != null;
    }

    private static Color FormColour(StartMenuCareerCard.FormResult result) => result switch
    {
        StartMenuCareerCard.FormResult.Win => VornColor.FORM_WIN,
        StartMenuCareerCard.FormResult.Loss => VornColor.FORM_LOSS,
        StartMenuCareerCard.FormResult.NoResult => VornColor.FORM_NO_RESULT,
        _ => VornColor.FORM_TIE,
    };

    /// <summary>
    /// At full menu width this is 293 - 20 = 273, or 219 beside a crest (44 + 10).
    /// </summary>
    private static float NameRoom(float menuWidth, bool crest) =>
        MathF.Min(menuWidth, MenuMaxWidth) - 2 * CardPadding - (crest ? CrestSize + IdentityGap : 0);

    private static void FitClub(Label label, string name, float room)
    {
        label.Text = name;
        // Back to full size first, as an earlier fit for a narrower page may have shrunk the
        // label.
        label.Size = 18;
        if (room > 0) YouthAcademyUIFactory.FitLine(label, room);
        // A smaller name stands on the same line.
        label.Align = label.Size < 18 ? Align.LowerLeft : Align.UpperLeft;
    }

    /// <summary>The card is as high as the rows that it has.</summary>
    private void Reflow(bool stats, bool hasNext)
    {
        // y is the lower edge of the last row placed, counted from the card's top. With just the
        // next match it goes from 54 to 84, and the card becomes 94 high.
        float y = CardPadding + CrestSize;
        if (stats) { TopStretch(statsRow, y + CardRowGap, 20, CardPadding, CardPadding); y += CardRowGap + 20; }
        if (hasNext) { TopStretch(nextRow, y + CardRowGap, OpponentCrestSize, CardPadding, CardPadding); y += CardRowGap + OpponentCrestSize; }
        AnchorBottom(summary, PrimaryHeight + CardGap, y + CardPadding);
    }

    /// <summary>The full text, else the shorter one, else as much of that as there is room for.</summary>
    private static void FitSingleLine(Label text, float available, string? full, string? shorter)
    {
        (text.Text, text.Size) = (full ?? "", TextSize.Title);
        if (available <= 0 || text.TextWidth <= available) return;
        text.Text = shorter ?? "";
        text.FitTo(available);
    }
}
