namespace Kestova.Career;

/// <summary>The club's standing with its lender: a rating of one to five stars, each opening a bigger and cheaper loan.</summary>
public class LoanManager
{
    public const int MAX_STARS = 5;
    public const int TWO_STAR_REPUTATION = 30;

    /// <summary>By stars, from one.</summary>
    public static readonly Step[] LADDER =
    [
        new(1, 100_000, 8, 10, "icons/coins/cash"),
        new(2, 250_000, 6, 20, "icons/coins/pile_med"),
        new(3, 500_000, 5, 20, "icons/coins/pile_large"),
        new(4, 1_000_000, 4, 40, "icons/coins/pile_very_large"),
        new(5, 2_000_000, 3, 40, "bank/bank_small"),
    ];

    /// <summary>The running loan; every new one goes here.</summary>
    public Loan? smallLoan;
    /// <summary>A second running loan, which only older careers carry.</summary>
    public Loan? largeLoan;
    /// <summary>0 until the first star is earned.</summary>
    public int bankStars;
    /// <summary>What the repayments did that nobody has been told yet: missed ones, and loans that are paid off.</summary>
    public Repayments untold;

    /// <param name="rate">Percent.</param>
    public readonly record struct Step(int stars, int amount, int rate, int matches, string art)
    {
        public int RepaymentPerMatch => new Loan(amount, rate, matches).repaymentAmountPerMatch;
    }

    /// <summary>What the repayments after a match did.</summary>
    public record struct Repayments(int taken, int moved, int movedAmount, int lateFees, int finished, int starsEarned);

    public Loan? Running => smallLoan ?? largeLoan;
    public bool CanBorrow => Running == null;

    public IEnumerable<Loan> RunningLoans
    {
        get
        {
            if (smallLoan != null) yield return smallLoan;
            if (largeLoan != null) yield return largeLoan;
        }
    }

    public int Stars(int reputation) =>
        bankStars < 1 ? reputation < TWO_STAR_REPUTATION ? 1 : 2 : Math.Min(bankStars, MAX_STARS);

    public int Limit(int reputation) => LADDER[Stars(reputation) - 1].amount;

    public static Loan LoanFor(int stars)
    {
        var step = LADDER[stars - 1];
        return new Loan(step.amount, step.rate, step.matches) { ladderStep = stars };
    }

    /// <summary>The new loan, whose money the caller still has to credit; null when the bank refuses.</summary>
    public Loan? Borrow(int stars, int reputation) =>
        !CanBorrow || stars < 1 || Stars(reputation) < stars ? null : smallLoan = LoanFor(stars);

    /// <summary>True when the closed loan earned a star.</summary>
    public bool Close(Loan? loan, int reputation)
    {
        if (loan == null) return false;
        bool earns = loan.EarnsStar && bankStars < MAX_STARS;
        if (smallLoan == loan) smallLoan = null;
        else if (largeLoan == loan) largeLoan = null;
        if (earns) bankStars = Stars(reputation) + 1;
        return earns;
    }

    /// <summary>Settles one match's repayments against the balance; the bank takes the money.</summary>
    public Repayments TakeRepayments(int balance, int reputation)
    {
        var done = new Repayments();
        foreach (var loan in RunningLoans.ToList())
        {
            int due = loan.DueNextMatch;
            if (balance - done.taken < due)
            {
                done.movedAmount += due;
                done.lateFees += loan.LateFee;
                done.moved++;
                loan.MoveRepayment();
                continue;
            }
            done.taken += due;
            if (!loan.Repay(due)) continue;
            done.finished++;
            if (Close(loan, reputation)) done.starsEarned++;
        }
        untold = new(0, untold.moved + done.moved, untold.movedAmount + done.movedAmount, untold.lateFees + done.lateFees,
            untold.finished + done.finished, untold.starsEarned + done.starsEarned);
        return done;
    }

    /// <summary>Missed repayments have been told, or no longer matter.</summary>
    public void ForgetMissed() => untold = untold with { moved = 0, movedAmount = 0, lateFees = 0 };

    public int getTotalLoanRepaymentForNextMatch() => RunningLoans.Sum(loan => loan.DueNextMatch);
    public int getTotalLoanAmountLeft() => RunningLoans.Sum(loan => loan.loanLeft);
}
