using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Loans as pictures need them. They are written past the bank, which knows nothing of their money.</summary>
public sealed partial class LoansScene
{
    public void CaptureRunning() => captureLoan(2, LoanManager.LoanFor(2), 13);

    /// <summary>As careers of old carry it.</summary>
    public void CaptureOldLoan()
    {
        var loan = Loan.getSmallLoan();
        loan.totalMatches = 0;
        captureLoan(0, loan, 5);
    }

    public void CaptureMoved()
    {
        var loan = LoanManager.LoanFor(2);
        captureLoan(2, loan, 8);
        loan.MoveRepayment();
        game.loanManager.untold = new() { moved = 1, movedAmount = loan.repaymentAmountPerMatch, lateFees = loan.LateFee };
        new LoanRepaymentCheckPoint().performCheckpoint();
    }

    public void CaptureBorrow() => borrow(1);

    public void CapturePaidOff()
    {
        captureLoan(3, null, 0);
        LoansPopup.PaidOff(3, 3, null);
    }

    private void captureLoan(int stars, Loan? loan, int repayments)
    {
        var loans = game.loanManager;
        (loans.bankStars, loans.smallLoan, loans.largeLoan) = (stars, loan, null);
        for (int i = 0; i < repayments; i++) loan!.Repay(loan.DueNextMatch);
        view.Rebuild();
    }
}
