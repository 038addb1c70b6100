/*
 * Draws the season card and the loans card onto a page, from top to bottom. Each method starts a
 * card, fills its head, adds rows below and ends in Close, which gives the card its height and
 * returns the foot, so that the caller can place the next card under it. Widths are the card's
 * own, and every y inside a card counts down from its top. Nothing is kept between calls: the
 * figures are those of the moment of drawing.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The two cards of the finances page: a head with a way on, and rows with a figure each.</summary>
public static class FinancesCards
{
    public const float Pad = 12, RowTall = 36;

    private const float WordsTop = 9, WordsTopOverNote = 8, NoteTop = 27, NoteFoot = 8;
    private static readonly Color Fill = Palette.Card, Rule = Palette.Rule;

    /// <summary>The season's money: what is there, what came in and what went out. Returns the card's foot.</summary>
    public static float Season(Node page, Bank bank, float y, float width, Action details)
    {
        // A rich club's cash needs a line of its own in a narrow window.
        bool beside = BankBalancePrefab.WidthFor(bank.balance) <= width - 2 * Pad - SlabButton.MinWidth(SlabButton.Size.Small) - 8;
        // Beside the button the chip starts 27 down and ends at 53, inside a head of 62. Under it
        // the chip starts at 38 and ends at 64, so the head grows to 74 and the button is centred
        // in its first 40.
        float top = beside ? 62 : 74;
        var card = Card("season", page, y, width);
        SuperOverDraw.Words("title", card, "Club cash", 10, VornColor.TEXT_FAINT, Align.UpperLeft).Node.Place(Pad, 10, 120, 12);
        var chip = BankBalancePrefab.Create(card, showPlusButton: true).Node;
        chip.Anchor = chip.Pivot = new(0, 1);
        chip.Position = new(Pad, beside ? -27 : -38);
        Slab(card, "finances_button", "Details", beside ? top : 40, width, details);

        string plus = SeasonMoney.Plus(bank);
        // The first row's height is 36 alone; over a note it is the note's height plus 27 above
        // and 8 below. A note 12 tall gives 47, so under a head of 62 the expenses start at 109
        // and the card ends at 145.
        float note = plus.Length == 0 ? 0 : Note(card, plus, top, width), earned = note > 0 ? note + NoteTop + NoteFoot : RowTall;
        Row(card, "Earned this season", SeasonMoney.Earned(bank), top, width, overNote: note > 0);
        Row(card, "Expenses this season", -bank.getNetExpenditureThisSeason(), top + earned, width);
        return Close(card, top + earned + RowTall, y, width);
    }

    /// <summary>The bank, and what is owed to it. Returns the card's foot.</summary>
    public static float Loans(Node page, LoanManager loans, int reputation, float y, float width, Action open)
    {
        const float top = 66, art = 52, narrow = 230;
        float wordsAt = width < narrow ? Pad : Pad + art + Pad;
        var card = Card("loans", page, y, width);
        if (width >= narrow) SuperOverDraw.Picture("art", card, Prefabs.loadSprite(LoansView.BankSprite), Pad, (top - art) / 2, art);
        // The stars share the room from the words' left edge to 8 short of the button. Each gets
        // an equal part, less the 2 that separates it from the next, and at most 14.
        float room = Slab(card, "loans_button", "Loans", top, width, open) - wordsAt - 8, star = MathF.Min(14, room / LoanManager.MAX_STARS - 2);
        SuperOverDraw.Name("title", card, "Bank rating", 12, VornColor.TEXT_MUTED, Align.MiddleLeft).Node.Place(wordsAt, 15, room, 16);
        LoansView.StarRow(card, wordsAt, 41 - star / 2, star, 2, loans.Stars(reputation), LoanManager.MAX_STARS);
        int owed = loans.getTotalLoanAmountLeft();
        // With nothing owed the card ends at its head, 66 tall. The two rows would bring it to
        // 138.
        if (owed == 0) return Close(card, top, y, width);
        Row(card, "Loans outstanding", -owed, top, width);
        Row(card, "Repayment per match", -loans.getTotalLoanRepaymentForNextMatch(), top + RowTall, width);
        return Close(card, top + 2 * RowTall, y, width);
    }

    /// <summary>
    /// Starts without a height, which is known only when the rows are in; Close sets it.
    /// </summary>
    private static Node Card(string name, Node page, float y, float width) => SuperOverDraw.Fill(name, page, Fill, Pad, y, width, 0).Node;

    /// <summary>What hangs in a card keeps its distance to the card's top.</summary>
    private static float Close(Node card, float height, float y, float width)
    {
        card.Place(Pad, y, width, height);
        return y + height;
    }

    /// <summary>Returns its left edge.</summary>
    private static float Slab(Node card, string name, string words, float head, float width, Action action)
    {
        var slab = SuperOverDraw.Slab(card, name, words, SlabButton.Size.Small, SlabLayout.Role.Go, action);
        slab.Place(width - Pad - slab.Width, (head - slab.Height) / 2 + 1, slab.Width, slab.Height);
        return width - Pad - slab.Width;
    }

    private static void Row(Node card, string words, int amount, float y, float width, bool overNote = false)
    {
        float top = y + (overNote ? WordsTopOverNote : WordsTop);
        SuperOverDraw.Fill("rule", card, Rule, 0, y, width, 1);
        SuperOverDraw.Words(words, card, words, 14, Color.White, Align.UpperLeft).Node.Place(Pad, top, 170, 18);
        var figure = SuperOverDraw.Words(words + " figure", card, "", 14, Color.White, Align.UpperRight).Node.Place(width - Pad - 130, top, 130, 18);
        figure.Add(new MoneyTextPrefab { number = amount });
    }

    /// <summary>Returns its height.</summary>
    private static float Note(Node card, string words, float y, float width)
    {
        var note = SuperOverDraw.Label("plus_line", card, words, 10, VornColor.TEXT_FAINT, Align.UpperLeft);
        // The floor of 40 keeps the width positive in a very narrow card. The height is measured
        // at the same width the note is placed with, or its wrapped lines would not match the row.
        float wide = MathF.Max(width - 2 * Pad, 40), high = MathF.Ceiling(note.HeightAt(wide));
        note.Node.Place(Pad, y + NoteTop, wide, high);
        return high;
    }
}
