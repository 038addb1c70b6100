namespace Kestova.Career;

/// <summary>One loan of the club. All of its money is worked out in single precision and cut to whole units.</summary>
public class Loan
{
    public const float LATE_FEE = 0.1f;

    public int initialLoanAmount;
    /// <summary>Money still owed, interest and late fees included.</summary>
    public int loanLeft;
    /// <summary>Percent.</summary>
    public int interestRate;
    /// <summary>Repayments still to make, one a match.</summary>
    public int repaymentMatches;
    public int repaymentAmountPerMatch;
    /// <summary>1 to 5; 0 in loans of older careers.</summary>
    public int ladderStep;
    /// <summary>Repayments agreed; 0 in loans of older careers.</summary>
    public int totalMatches;
    public int movedRepayments;

    public Loan(int initialLoanAmount, int interestRate, int repaymentMatches)
    {
        this.initialLoanAmount = initialLoanAmount;
        this.interestRate = interestRate;
        this.repaymentMatches = totalMatches = repaymentMatches;
        float rate = interestRate / 100f;
        int share = repaymentMatches == 0 ? 0 : initialLoanAmount / repaymentMatches;
        loanLeft = initialLoanAmount + (int)(rate * initialLoanAmount);
        float interest = rate * share;
        repaymentAmountPerMatch = (int)(interest + share);
    }

    /// <summary>The two loans that older careers could take.</summary>
    public static Loan getSmallLoan() => new(Money.TWO_HUNDRED_THOUSAND, 5, 20);
    public static Loan getLargeLoan() => new(Money.HALF_MILLION, 4, 50);

    public int LadderStep => ladderStep > 0 ? ladderStep : initialLoanAmount > Money.TWO_HUNDRED_THOUSAND ? 3 : 2;

    public int TotalMatches
    {
        get
        {
            if (totalMatches >= 1) return totalMatches;
            int least = Math.Max(repaymentMatches, 1);
            if (repaymentAmountPerMatch < 1) return least;
            int debt = initialLoanAmount + (int)(interestRate / 100f * initialLoanAmount);
            return Math.Max(least, (int)MathF.Round((float)debt / repaymentAmountPerMatch, MidpointRounding.ToEven));
        }
    }

    public int MatchesPaid => Math.Max(0, TotalMatches - repaymentMatches);
    public int InterestPerMatch => Math.Max(0, repaymentAmountPerMatch - initialLoanAmount / TotalMatches);

    /// <summary>What clears the loan today: the interest of the repayments not yet made is forgiven.</summary>
    public int PayOffNow => Math.Clamp(loanLeft - repaymentMatches * InterestPerMatch, 0, Math.Max(0, loanLeft));
    public int PayOffSaves => loanLeft - PayOffNow;

    /// <summary>The last repayment is whatever is left.</summary>
    public int DueNextMatch => repaymentMatches < 2 ? loanLeft : Math.Min(repaymentAmountPerMatch, loanLeft);
    public int LateFee => (int)MathF.Round(repaymentAmountPerMatch * LATE_FEE, MidpointRounding.ToEven);
    public bool EarnsStar => 2 * MatchesPaid >= TotalMatches;

    /// <summary>True when nothing is left to pay.</summary>
    public bool Repay(int amount)
    {
        loanLeft -= amount;
        repaymentMatches = Math.Max(0, repaymentMatches - 1);
        return loanLeft <= 0;
    }

    /// <summary>Puts the repayment that the club could not cover after the last one, for a fee.</summary>
    public void MoveRepayment()
    {
        movedRepayments++;
        loanLeft += LateFee;
        repaymentMatches = Math.Max(1, repaymentMatches);
    }
}
