/*
 * Keeps the club's balance and sorts each movement of money into a season counter. Spending that
 * the balance must cover goes through Spend, which checks it and answers by callback; costs that
 * may overdraw go straight to Take, and income goes through Earn. Those helpers change a counter
 * and the balance together and ask for a save. Loans keep their own books in LoanManager, so the
 * two loan methods here move the cash that matches them. The counters run until the season ends,
 * when resetCounters clears them and notes the new starting balance.
 */
namespace Kestova.Career;

/// <summary>
/// The club's money, in whole units of its currency, with a counter for each kind of income and cost of the season.
/// Amounts are taken as absolute values, so nothing can turn a cost into income.
/// </summary>
public partial class Bank : GameStateProcessor
{
    /// <summary>Below zero only after a cost that may overdraw.</summary>
    public int balance
    {
        get;
        set
        {
            // Holds one step back only: two assignments in a row leave the value between them
            // here, not the one before both.
            previousBalance = field;
            field = value;
            SaveGameCheckpoint.yesPleaseSave = true;
        }
    }

    public int seasonStartingBalance;
    public int playerContractExpenditureThisSeason;
    public int releasedPlayerExpenditureThisSeason;
    public int otherExpenditureThisSeason;
    public int trainingPacksExpenditureThisSeason;
    public int stadiumUpgradeExpenditureThisSeason;
    public int loanPaymentsExpendiureThisSeason;
    public int sponsorIncomeThisSeason;
    public int investmentIncomeThisSeason;
    public int stadiumIncomeThisSeason;
    public int prizeMoneyIncomeThisSeason;
    public int merchIncomeThisSeason;
    public int otherIncomeThisSeason;
    public int loanIncomeThisSeason;
    public int previousBalance;
    /// <summary>
    /// Money actually paid, so 0 after a match in which no loan ran or all repayments were moved.
    /// </summary>
    public int loanRepaymentLastMatch;

    public Bank()
    {
        // Must come before resetCounters, which copies the balance into seasonStartingBalance.
        balance = Money.GAME_START_MONEY;
        resetCounters();
    }

    public void processTransferExpenditure(int cost, Action successCallback, Action failureCallback) =>
        Spend(cost, ref playerContractExpenditureThisSeason, successCallback, failureCallback);

    public void processTrainingUpgradedExpenditure(int cost, Action successCallback, Action failureCallback) =>
        Spend(cost, ref trainingPacksExpenditureThisSeason, successCallback, failureCallback);

    public void processStadiumUpgradeExpenditure(int cost, Action successCallback, Action failureCallback) =>
        Spend(cost, ref stadiumUpgradeExpenditureThisSeason, successCallback, failureCallback);

    public void processOtherExpenditure(int cost, Action successCallback, Action failureCallback) =>
        Spend(cost, ref otherExpenditureThisSeason, successCallback, failureCallback);

    /// <summary>
    /// No check, no callback and no Buying signal: the cost is taken even when it exceeds the
    /// balance, so 300 from 200 leaves -100.
    /// </summary>
    public void processOtherExpenditureAllowingNegativeBalance(int cost) => Take(Math.Abs(cost), ref otherExpenditureThisSeason);
    public void processTrainingExpenditureAllowingNegativeBalance(int cost) => Take(Math.Abs(cost), ref trainingPacksExpenditureThisSeason);

    public void processLoanIncome(int income) => Earn(income, ref loanIncomeThisSeason);
    public void processSponsorIncome(int income) => Earn(income, ref sponsorIncomeThisSeason);
    public void processInvestmentIncome(int income) => Earn(income, ref investmentIncomeThisSeason);
    public void processStadiumIncome(int income) => Earn(income, ref stadiumIncomeThisSeason);
    public void processPrizeMoneyIncome(int income) => Earn(income, ref prizeMoneyIncomeThisSeason);
    public void processMerchIncome(int income) => Earn(income, ref merchIncomeThisSeason);
    public void processOtherIncome(int income) => Earn(income, ref otherIncomeThisSeason);

    /// <summary>
    /// A plain sum of the income counters with no costs taken off; borrowed money counts as income
    /// here.
    /// </summary>
    public int getNetIncomeThisSeason() =>
        sponsorIncomeThisSeason + investmentIncomeThisSeason + stadiumIncomeThisSeason + prizeMoneyIncomeThisSeason
        + merchIncomeThisSeason + otherIncomeThisSeason + loanIncomeThisSeason;

    public int getNetExpenditureThisSeason() =>
        playerContractExpenditureThisSeason + releasedPlayerExpenditureThisSeason + otherExpenditureThisSeason
        + trainingPacksExpenditureThisSeason + stadiumUpgradeExpenditureThisSeason + loanPaymentsExpendiureThisSeason;

    public void resetCounters()
    {
        seasonStartingBalance = balance;
        playerContractExpenditureThisSeason = releasedPlayerExpenditureThisSeason = otherExpenditureThisSeason = 0;
        trainingPacksExpenditureThisSeason = stadiumUpgradeExpenditureThisSeason = loanPaymentsExpendiureThisSeason = 0;
        sponsorIncomeThisSeason = investmentIncomeThisSeason = stadiumIncomeThisSeason = prizeMoneyIncomeThisSeason = 0;
        merchIncomeThisSeason = otherIncomeThisSeason = loanIncomeThisSeason = 0;
    }

    /// <summary>The division's prize for a man of the match from the user's club.</summary>
    public override void onUserMatchEnd(Scorecard scorecard)
    {
        // A missing man of the match compares as not true and pays nothing. The same amount is
        // noted in the match's books and credited, so the two agree.
        if (scorecard.MOTM?.isUserTeamPlayer() == true)
            processPrizeMoneyIncome(MatchDayBooks.For(scorecard).manOfTheMatch = GameManager.seasonManager.getMOTMPrizeMoney());
    }

    public override void onEndSeason(Season season) => resetCounters();

    /// <summary>Takes what the match's repayments came to. Called after every other match income, so that it can pay for them.</summary>
    public LoanManager.Repayments takeLoanRepayments(LoanManager loans, int reputation)
    {
        // LoanManager only updates the loans and reports the sum; the cash leaves the balance
        // below. It moves any repayment the balance can't cover, so taken never overdraws a
        // balance that was not already negative.
        var repayments = loans.TakeRepayments(balance, reputation);
        loanRepaymentLastMatch = repayments.taken;
        // Skipping zero leaves previousBalance as it was and asks for no save.
        if (repayments.taken > 0) Take(repayments.taken, ref loanPaymentsExpendiureThisSeason);
        return repayments;
    }

    /// <summary>
    /// Returns true when the loan was paid off; starEarned is a separate answer. A loan of 100,000
    /// at 8 percent over 10 matches costs 10,800 a match; after four repayments 64,800 is owed, and
    /// paying off now takes 60,000. Four of ten is less than half, so it earns no star.
    /// </summary>
    public bool payOffLoan(LoanManager loans, Loan? loan, int reputation, out bool starEarned)
    {
        starEarned = false;
        if (loan == null || balance < loan.PayOffNow) return false;
        Take(loan.PayOffNow, ref loanPaymentsExpendiureThisSeason);
        starEarned = loans.Close(loan, reputation);
        // With no loan left running, missed repayments need no telling any more.
        if (loans.CanBorrow) loans.ForgetMissed();
        return true;
    }

    /// <summary>
    /// Calls exactly one of the two callbacks. A cost equal to the balance is allowed and leaves 0.
    /// </summary>
    private void Spend(int cost, ref int counter, Action successCallback, Action failureCallback)
    {
        ClubScreens.Buying?.Invoke();
        cost = Math.Abs(cost);
        if (balance < cost)
        {
            failureCallback();
            return;
        }
        // Money moves before the success callback, which therefore sees the reduced balance.
        Take(cost, ref counter);
        successCallback();
    }

    // Money is saved in the frame in which it moves, and with it what it paid for.
    private void Take(int cost, ref int counter)
    {
        counter += cost;
        balance -= cost;
        SaveGameCheckpoint.saveSoon();
    }

    private void Earn(int income, ref int counter)
    {
        // A club can be richer than its books can say; it must not be made poor by that.
        long earned = Math.Abs((long)income);
        // The sum is made in long and capped before the cast, so 2,147,483,000 plus 1,000 stops at
        // 2,147,483,647 rather than wrapping below zero. Counter and balance are capped
        // separately.
        counter = (int)Math.Min(counter + earned, int.MaxValue);
        balance = (int)Math.Min(balance + earned, int.MaxValue);
        SaveGameCheckpoint.saveSoon();
    }
}
