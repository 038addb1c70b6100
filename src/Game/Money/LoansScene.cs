/*
 * Puts the bank page together and carries out what its buttons ask for. Register builds the frame
 * and hands borrow and payOff to the view as callbacks, so the view itself never moves money. Both
 * open a popup first; the loan and the cash change in the popup's callback. After a success the
 * cash display is told before the view is rebuilt from the loan manager.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The bank: the club borrows here, pays back early, and earns better loans by it.</summary>
public sealed partial class LoansScene : SceneBaseBehavior, BackButtonInterface
{
    private LoansView view = null!;

    public static void Register() => Pages.Register(Scene.LOANS.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.LOANS.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        var page = new LoansScene { view = LoansView.Create(column) };
        page.view.Show(GameManager.currentGame, page.borrow, page.payOff);
        root.Add(page);
        return root;
    });

    public void onClickBack() => unloadActiveScene();

    protected override string getAssistantOverlayText() =>
        "The bank rates us in stars, boss. Pay a loan off, once at least half of it is paid, and we earn the next star and a bigger, cheaper loan.\n\n"
        + "One loan at a time. If we can't cover a repayment after a match, the bank moves it to the end with a late fee.";

    /// <summary>
    /// The stars count from 1 and the ladder from 0, so a loan of 1 star is LADDER[0]. A value of 0
    /// would throw.
    /// </summary>
    public void borrow(int stars) => LoansPopup.Borrow(LoanManager.LADDER[stars - 1], () =>
    {
        // The reputation is read on confirming, not when the popup opens. A null loan means no
        // money is paid in, but the view is rebuilt either way.
        if (game.loanManager.Borrow(stars, game.getReputation()) is { } loan)
        {
            game.bank.processLoanIncome(loan.initialLoanAmount);
            Payments.TellCash();
        }
        view.Rebuild();
    });

    public void payOff(Loan loan)
    {
        string now = LoansView.money(loan.PayOffNow);
        string text = loan.PayOffSaves < 1 ? $"Pay the {now} left now." : $"Pay {now} now and save {LoansView.money(loan.PayOffSaves)} of interest.";
        if (!loan.EarnsStar && game.loanManager.Stars(game.getReputation()) < LoanManager.MAX_STARS) text += " It earns no star yet: that needs half its repayments made first.";
        var popup = PurchaseWithCashOverlay.load("Pay off the loan?", text, loan.PayOffNow, () => settle(loan), null);
        popup.yesButton!.Node.Find<Label>()!.Text = "Pay off";
        popup.noButton!.Node.Find<Label>()!.Text = "Cancel";
        SlabLayout.FitPair(popup.noButton, popup.yesButton, PopupWidth.Inner(popup.Node.Parent));
    }

    private void settle(Loan loan)
    {
        // The popup holds on to the loan it was opened for. If that loan has ended in the
        // meantime, nothing is charged.
        if (!game.loanManager.RunningLoans.Contains(loan)) return;
        // Read once, so that the pay-off and the star count after it work from the same
        // reputation.
        int reputation = game.getReputation();
        if (!game.bank.payOffLoan(game.loanManager, loan, reputation, out bool starEarned))
        {
            YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(this, loan.PayOffNow);
            return;
        }
        Payments.TellCash();
        view.Rebuild();
        int stars = game.loanManager.Stars(reputation);
        if (starEarned) LoansPopup.PaidOff(stars, stars, null);
        else ToastOverlay.loadToast(stars >= LoanManager.MAX_STARS ? "Loan paid off" : "Loan paid off. A star needs half its repayments made first.", delay: .5f);
    }
}
