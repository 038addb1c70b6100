/*
 * Shows the club's stars and one row for each loan on the ladder. Show stores the career and the
 * two callbacks and must come before the first layout, which reads the career. Rebuild only asks
 * for a new layout; Layout then clears the node and draws everything again from the loan manager,
 * so no row has to be kept up to date. Hero and StepRow return their heights, from which Layout
 * works out where the next row goes. A running loan's row is completed by LoanBody.
 */
using System.Globalization;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>The bank's rating of the club and its five loans: on offer, out of reach, or being paid back.</summary>
public sealed partial class LoansView : PageView
{
    public const string StarSprite = "Challenges/star", GreyStarSprite = "Challenges/star-grey", BankSprite = "bank/bank_small";

    private const float Side = 12, Pad = 12, RowGap = 6, BlockGap = 10, HeroTall = 80, HeroArt = 56, StepHeight = 58, TermsLine = 15,
        StepArtW = 52, StepArtH = 40, Star = 18, SmallStar = 12, StarGap = 2, LineHeight = 16, Narrow = 300, Narrowest = 250, LockedOpacity = .4f;
    private const string PayingBack = "Paying back";

    private static readonly Color Muted = VornColor.TEXT_MUTED, Faint = VornColor.TEXT_FAINT, Good = VornColor.TEXT_GOOD, Gold = VornColor.GOLD;

    private Game game = null!;
    private Action<int>? onBorrow;
    private Action<Loan>? onPayOff;
    private ScrollView? scroll;

    /// <summary>How large the pictures are, 0 where there is no room for any, and where the words beside them begin.</summary>
    private float art, wordsAt;

    public static LoansView Create(Node safeArea) => Hang("Loans", safeArea, 0, new LoansView());

    /// <param name="borrow">Gets the stars of the loan that is asked for.</param>
    public void Show(Game career, Action<int>? borrow, Action<Loan>? payOff)
    {
        (game, onBorrow, onPayOff) = (career, borrow, payOff);
        Rebuild();
    }

    /// <summary>
    /// Draws nothing itself: the change is seen once the layout has run.
    /// </summary>
    public void Rebuild() => MarkForLayout();

    /// <summary>The bank counts in dollars, whatever the club's currency is.</summary>
    public static string money(long amount) => (amount < 0 ? "−$" : "$") + Math.Abs((decimal)amount).ToString("N0", CultureInfo.InvariantCulture);

    public static string Matches(int n) => utils.countOf(n, "match");

    public static void StarRow(Node parent, float x, float y, float size, float gap, int have, int of)
    {
        // Star i starts at x + i * (size + gap), so stars of 18 with a gap of 2 start at 0, 20 and
        // 40. The first ones, as many as have says, are lit.
        for (int i = 0; i < of; i++)
            SuperOverDraw.Picture("Star " + (i + 1), parent, Prefabs.loadSprite(i < have ? StarSprite : GreyStarSprite), x + i * (size + gap), y, size);
    }

    protected override void Layout(float width, float height)
    {
        // Kept before the nodes are cleared, because the scroll view is made anew below. Without
        // it the list would jump to the top on every rebuild.
        float at = scroll?.Offset ?? 0;
        Node.Clear();

        var window = new Node("List", Node).Fill();
        var content = new Node("Content", window).PlaceFromCorner(0, 0, width, 0);
        scroll = PageList.Scroll(window, content);

        int stars = game.loanManager.Stars(game.getReputation());
        // Both fields have to be set before Hero and StepRow, which read them. Pictures are left
        // out below a width of 250, drawn at 60% below 300 and in full from there on.
        art = width < Narrowest ? 0 : width < Narrow ? .6f : 1;
        // Beside a full picture the words begin at 18 + 52 = 70, beside a small one at 49.2, and
        // without one at 10.
        wordsAt = art > 0 ? 18 + StepArtW * art : 10;
        float y = BlockGap + Hero(content, width, stars) + BlockGap;
        foreach (var step in LoanManager.LADDER) y += StepRow(content, y, width, step, stars) + RowGap;
        // Takes back the gap after the last row and leaves 8 below it instead. The height has to
        // be set before the offset is put back, as it decides how far the list can scroll.
        content.Height = y - RowGap + 8;
        scroll.Offset = at;
    }

    private float Hero(Node content, float width, int stars)
    {
        var card = SuperOverDraw.Fill("Bank rating", content, Palette.Card, Side, BlockGap, width - 2 * Side, HeroTall).Node;
        SuperOverDraw.Picture("Bank", card, Prefabs.loadSprite(BankSprite), Pad, (HeroTall - HeroArt * art) / 2, HeroArt * art);
        float left = art > 0 ? Pad + HeroArt * art + Pad : Pad;
        // The stars follow the title's measured width, not the 120 its box is given.
        float x = left + Words("Title", card, "Bank rating", 14, Color.White, Align.MiddleLeft, left, 20, 120, 20).TextWidth + 8;
        // The stars share what is left of the line, held between 12 and 18. If MAX_STARS were 5, a
        // space of 80 less four gaps of 2 would give 72 / 5 = 14.4 each.
        float size = Math.Clamp((width - 2 * Side - Pad - x - (LoanManager.MAX_STARS - 1) * StarGap) / LoanManager.MAX_STARS, SmallStar, Star);
        // Smaller stars move down by half the difference, which keeps them centred on the title.
        StarRow(card, x, 21 + (Star - size) / 2, size, StarGap, stars, LoanManager.MAX_STARS);
        float room = width - 2 * Side - Pad - left;
        YouthAcademyUIFactory.FitLine(Words("Line", card, stars < LoanManager.MAX_STARS ? "Pay off a loan to earn the next star" : "The bank will lend you anything on its books",
            12, Muted, Align.MiddleLeft, left, 44, room, LineHeight), room);
        return HeroTall;
    }

    /// <summary>Returns its height.</summary>
    private float StepRow(Node content, float y, float width, LoanManager.Step step, int stars)
    {
        // Null when this step's loan isn't running; the row is then an offer, open or locked.
        var running = game.loanManager.RunningLoans.FirstOrDefault(loan => loan.LadderStep == step.stars);
        // A running loan is never shown as locked, even if the club now has fewer stars than its
        // step asks for.
        bool locked = running == null && step.stars > stars;
        // A running loan shows the terms it carries itself; the ladder's terms are for offers.
        int amount = running?.initialLoanAmount ?? step.amount, perMatch = running?.repaymentAmountPerMatch ?? step.RepaymentPerMatch;
        string length = Matches(running?.TotalMatches ?? step.matches), terms = $"{money(perMatch)} per match";
        // The lack of stars is named before the other loan that is in the way. An empty reason
        // means that the button works.
        string reason = running != null ? "" : locked ? CoachLines.StarsNeeded(step.stars) : game.loanManager.CanBorrow ? "" : CoachLines.OneLoan;

        float edge = width - 2 * Side - 10;
        // An estimate, made before the row exists: it decides whether the terms need a second
        // line, and so how tall the row is. The button can't be placed until that height is known.
        float right = running != null ? WidthOf(PayingBack, 12) : MathF.Max(SlabButton.MinWidth(SlabButton.Size.Small), WidthOf(reason, 10));
        float room = edge - MathF.Ceiling(right) - wordsAt - 8;
        bool twoLines = WidthOf($"{terms} · {length}", 12) > room;
        float tall = StepHeight + (twoLines ? TermsLine : 0);

        var row = SuperOverDraw.Fill(money(step.amount) + " loan", content, running != null ? Palette.Chosen : Palette.Card, Side, y, width - 2 * Side, tall + (running != null ? LoanBodyHeight : 0)).Node;
        // The locked fade goes on this inner node. The button and its reason hang on the row
        // itself and so keep their full strength.
        var words = new Node("Loan", row).Place(0, 0, width - 2 * Side, tall);
        if (locked) words.Add(new FadeGroup { Opacity = LockedOpacity });
        SuperOverDraw.Picture("Cash", words, Prefabs.loadSprite(step.art)).Node.Place(8, (tall - StepArtH * art) / 2, StepArtW * art, StepArtH * art);

        // Without a running loan the room is worked out again below, now with the real width of
        // the button if that is larger than the estimate.
        if (running != null) Words(PayingBack, row, PayingBack, 12, Gold, Align.MiddleRight, edge - 90, 0, 90, tall);
        else room = edge - MathF.Max(right, BorrowButton(row, step, locked, reason, edge, tall)) - wordsAt - 8;

        var sum = Words("Amount", words, money(amount), 14, Color.White, Align.MiddleLeft, wordsAt, 11, 150, 18);
        var rate = Words("Rate", words, $" · {running?.interestRate ?? step.rate}%", 14, Muted, Align.MiddleLeft, wordsAt, 11, 60, 18);
        // Amount and rate shrink together to keep one size. This comes before the rate is placed,
        // since its position depends on the amount's width.
        if (room < sum.TextWidth + rate.TextWidth) sum.Size = rate.Size = TextSize.StepBelow(14);
        rate.Node.Place(wordsAt + sum.TextWidth, 11, 60, 18);

        if (twoLines)
        {
            YouthAcademyUIFactory.FitLine(Words("Terms", words, terms, 12, Muted, Align.MiddleLeft, wordsAt, 31, 170, LineHeight), room);
            YouthAcademyUIFactory.FitLine(Words("Length", words, length, 12, Muted, Align.MiddleLeft, wordsAt, 31 + TermsLine, 170, LineHeight), room);
        }
        else Words("Terms", words, $"{terms} · {length}", 12, Muted, Align.MiddleLeft, wordsAt, 31, 170, LineHeight);
        if (running != null) LoanBody(row, running, tall, edge);
        return row.Height;
    }

    /// <summary>Returns its width.</summary>
    private float BorrowButton(Node row, LoanManager.Step step, bool locked, string reason, float edge, float tall)
    {
        var button = SlabLayout.Create(row, "Borrow", "Borrow", SlabButton.Size.Small, SlabLayout.Role.Go, () => onBorrow?.Invoke(step.stars));
        var (wide, high) = (button.Node.Width, button.Node.Height);
        // With a reason the button moves up by 8, half of the 16 kept free beneath it.
        button.Node.Place(edge - wide, (tall - high - (reason.Length > 0 ? 16 : 0)) / 2, wide, high);
        // A step that isn't locked has a reason only when CanBorrow is false, and the text then
        // reads the running loan's debt. Another ground for refusing would need a text of its own
        // here.
        if (reason.Length > 0)
            Unavailable.Set(button, reason, locked ? CoachLines.StarsNeededSays(money(step.amount), step.stars) : CoachLines.OneLoanSays(money(game.loanManager.Running!.loanLeft)), Align.UpperRight);
        return wide;
    }

    private static float WidthOf(string words, int size) => Typesetter.Width(words, size);
}
