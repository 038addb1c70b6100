/*
 * Draws the lower part of a loan row while that loan is being paid back: the debt, a rail of its
 * repayments and the button that ends it early. StepRow calls LoanBody after drawing the upper
 * part, and has already made the card LoanBodyHeight taller. Everything here is placed at fixed
 * distances from top, so a new line needs a larger LoanBodyHeight as well. The button reports the
 * loan through onPayOff and changes nothing itself.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

public sealed partial class LoansView
{
    /// <summary>
    /// The band of the pay-off button starts 90 below top and is OffHeight tall, so it ends at 90 +
    /// 44 = 134, which is LoanBodyHeight.
    /// </summary>
    private const float LoanBodyHeight = 134, OweHeight = 28, RailHeight = 10, OffHeight = 44, Inset = 10, Brief = 210;
    private const int LongRail = 30;

    private static readonly Color RailChosen = Color.Hex("#4b556c"), RuleChosen = Color.Hex("#46506a"), Missed = new(.98f, .235f, .275f, .6f);
    private static readonly Color Paid = VornColor.GREEN;

    /// <summary>What is owed, how far it is paid back, and what ends it now.</summary>
    private void LoanBody(Node row, Loan loan, float top, float edge)
    {
        float wide = edge - Inset;
        Words("You owe", row, "You owe", 12, Muted, Align.LowerLeft, Inset, top, 100, OweHeight);
        Words("Owed", row, money(loan.loanLeft), 24, Color.White, Align.LowerRight, edge - 200, top, 200, OweHeight);
        Rail(row, loan, Inset, top + 36, wide);
        int moved = loan.movedRepayments;
        Words("Paid", row, $"{loan.MatchesPaid} of {loan.TotalMatches} paid · " + (moved == 0 ? $"{money(loan.repaymentAmountPerMatch)} per match" : $"{moved} moved to the end"),
            12, Muted, Align.MiddleLeft, Inset, top + 54, wide, LineHeight);
        SuperOverDraw.Fill("Rule", row, RuleChosen, Inset, top + 80, wide, 1);

        bool brief = wide < Brief;
        string now = money(loan.PayOffNow), saving = $"Saves {money(loan.PayOffSaves)}{(brief ? "" : " of interest")}", offer = brief ? "Now for" : "Pay it off now for";
        var payNow = Words("Pay it off now", row, $"{offer} {now}", 12, Muted, Align.MiddleLeft, Inset, top + 94, wide, LineHeight);
        // The width left for words beside a regular button, with a gap of 10. If the offer or the
        // saving needs more, the small button is used.
        float most = wide - SlabButton.MinWidth(SlabButton.Size.Regular) - 10;
        var size = MathF.Max(payNow.TextWidth, WidthOf(saving, 12)) <= most ? SlabButton.Size.Regular : SlabButton.Size.Small;
        var button = SlabLayout.Create(row, "Pay it off", "Pay it off", size, SlabLayout.Role.Go, () => onPayOff?.Invoke(loan));
        var (buttonWide, high) = (button.Node.Width, button.Node.Height);
        button.Node.Place(edge - buttonWide, top + 90 + (OffHeight - high) / 2, buttonWide, high);

        float room = wide - buttonWide - 10;
        // Measured while the label still holds plain text; the colour tags for the amount are put
        // in afterwards. Even beside the small button the words may be too long, and then they go
        // down one text size.
        if (payNow.TextWidth > room) payNow.Size = TextSize.StepBelow(12);
        payNow.Node.Place(Inset, top + 94, room, LineHeight);
        (payNow.Markup, payNow.Text) = (true, $"{offer} <color=#ffffff>{now}</color>");
        bool saves = loan.PayOffSaves >= 1;
        YouthAcademyUIFactory.FitLine(Words("Saves", row, saves ? saving : "Nothing left to save", 12, saves ? Good : Faint, Align.MiddleLeft, Inset, top + 112, room, LineHeight), room);
    }

    /// <summary>A segment for each repayment: paid, missed, to come, and those that were moved to the end.</summary>
    private static void Rail(Node row, Loan loan, float x, float y, float wide)
    {
        // Each moved repayment takes two segments: the missed one and its replacement at the end.
        // With 10 matches, 3 paid and 2 moved there are 12 segments: 0 to 2 paid, 3 and 4 missed,
        // 5 to 9 to come, 10 and 11 gold.
        int paid = loan.MatchesPaid, moved = loan.movedRepayments, count = loan.TotalMatches + moved;
        // Segments and gaps together fill the width exactly. Above 30 segments the gap halves,
        // which leaves more of the width to the segments.
        float gap = count > LongRail ? 1 : 2, segment = (wide - gap * (count - 1)) / count;
        for (int i = 0; i < count; i++)
        {
            var color = i < paid ? Paid : i < paid + moved ? Missed : i < count - moved ? RailChosen : Gold;
            SuperOverDraw.Fill("Repayment " + (i + 1), row, color, x + i * (segment + gap), y, segment, RailHeight);
        }
    }
}
