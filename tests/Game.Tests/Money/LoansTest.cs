using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The bank, as a club without money meets it.</summary>
public sealed class LoansTest() : PageTest("in-the-red")
{
    private static void Repay(int times)
    {
        for (int i = 0; i < times; i++) career.loanManager.smallLoan!.Repay(career.loanManager.smallLoan.DueNextMatch);
    }

    private void Borrow(string amount)
    {
        Tap(Named(amount + " loan").Named("Borrow")!);
        Tap("yes_button");
    }

    [Fact]
    public void A_club_in_the_red_borrows_pays_back_and_earns_a_better_loan()
    {
        Open(Scene.LOANS);
        int before = career.bankBalance;
        Assert.True(before < 0);

        Tap(Named("$100,000 loan").Named("Borrow")!);
        // A key is soon pressed once too often.
        host.TapKey(Key.Enter);
        Back();
        Assert.Equal((null, before), (career.loanManager.Running, career.bankBalance));
        Borrow("$100,000");
        Assert.Equal(before + 100_000, career.bankBalance);
        Assert.Equal("$108,000", Text("Owed"));

        // Nobody lends twice, and the coach says why.
        Tap(Named("$250,000 loan").Named("Borrow")!);
        Assert.Equal(nameof(CoachSpeechOverlay), Popup);
        ClosePopups();

        Repay(5);
        career.bank.balance = 60_000;
        Open(Scene.LOANS);
        Tap("Pay it off");
        Picture("loan-pay-off");
        Tap("yes", 1.5);
        Assert.Equal((null, 10_000, 2), (career.loanManager.Running, career.bankBalance, career.loanManager.bankStars));
        Assert.Equal("The bank will now lend you up to $250,000.", Text("line"));
        Tap("ok_button");
        Borrow("$250,000");
        Assert.Equal(260_000, career.bankBalance);
    }

    [Fact]
    public void A_loan_that_cannot_be_cleared_stays_and_one_cleared_early_earns_no_star()
    {
        Open(Scene.LOANS);
        Borrow("$100,000");
        Tap("Pay it off");
        Tap("yes");
        Assert.NotNull(career.loanManager.Running);
        Assert.Equal(nameof(YesNoOverlay), Popup);
        ClosePopups();

        career.bank.balance = 500_000;
        Tap("Pay it off");
        Assert.Contains("earns no star", Overlay.AllOpen[^1].overlayText!.Text);
        Picture("loan-no-star");
        Tap("yes");
        Assert.Equal((null, 0, 400_000), (career.loanManager.Running, career.loanManager.bankStars, career.bankBalance));
    }

    [Fact]
    public void Nothing_more_is_promised_to_who_has_borrowed_again()
    {
        var loans = career.loanManager;
        loans.Borrow(1, career.getReputation());
        career.bank.balance = 2_000_000;
        Repay(9);
        PlayedCareers.PlayNextMatch(career);
        // Something else was asked first, and then he went to the bank.
        Assert.NotNull(loans.Borrow(2, career.getReputation()));
        Open(Scene.LOANS);
        new LoanRepaymentCheckPoint().performCheckpoint();
        host.Run(1);
        Picture("loan-paid-off-with-another");
        Assert.Equal(("Loan paid off!", "It earned us the next star."), (Overlay.AllOpen[^1].title!.Text, Text("line")));
    }

    [Theory]
    [InlineData(0, "$0")]
    [InlineData(1_234_567, "$1,234,567")]
    [InlineData(-5_000, "−$5,000")]
    [InlineData(long.MinValue, "−$9,223,372,036,854,775,808")]
    public void The_bank_counts_in_dollars(long amount, string words) => Assert.Equal(words, LoansView.money(amount));
}
