namespace Kestova.Career.Tests;

public class BankTests
{
    private readonly Bank bank = new() { balance = 1_000 };

    [Theory]
    [InlineData(1_000, true, 0)]
    [InlineData(-1_000, true, 0)]
    [InlineData(1_001, false, 1_000)]
    public void A_cost_is_paid_in_full_or_not_at_all(int cost, bool paid, int left)
    {
        var answers = new List<bool>();
        bank.processStadiumUpgradeExpenditure(cost, () => answers.Add(bank.balance == left), () => answers.Add(false));
        Assert.Equal([paid], answers);
        Assert.Equal((left, paid ? 1_000 : 0), (bank.balance, bank.stadiumUpgradeExpenditureThisSeason));
    }

    [Fact]
    public void Only_our_own_man_of_the_match_brings_prize_money()
    {
        var career = Careers.Begin();
        var fixture = career.currentSeason.getPlayerNextGame()!;
        var rival = fixture.homeTeam.isUserTeam() ? fixture.awayTeam : fixture.homeTeam;
        int before = career.bank.balance;
        career.bank.onUserMatchEnd(new Scorecard(fixture, rival) { MOTM = rival.players[0] });
        Assert.Equal(before, career.bank.balance);
        career.bank.onUserMatchEnd(new Scorecard(fixture, rival) { MOTM = career.playerTeam.players[0] });
        Assert.True(career.bank.balance > before);
    }

    [Fact]
    public void A_season_s_books_close_to_the_balance()
    {
        bank.resetCounters();
        bank.processSponsorIncome(-300);
        bank.processMerchIncome(200);
        bank.processOtherExpenditureAllowingNegativeBalance(2_000);
        Assert.Equal((-500, 500, 2_000), (bank.balance, bank.getNetIncomeThisSeason(), bank.getNetExpenditureThisSeason()));
        Assert.Equal(bank.balance, bank.seasonStartingBalance + bank.getNetIncomeThisSeason() - bank.getNetExpenditureThisSeason());

        bank.resetCounters();
        Assert.Equal((-500, 0, 0), (bank.seasonStartingBalance, bank.getNetIncomeThisSeason(), bank.getNetExpenditureThisSeason()));
    }

    [Theory]
    [InlineData(1, 10_800, 108_000, 800, 1_080)]
    [InlineData(2, 13_250, 265_000, 750, 1_325)]
    [InlineData(3, 26_250, 525_000, 1_250, 2_625)]
    [InlineData(4, 26_000, 1_040_000, 1_000, 2_600)]
    [InlineData(5, 51_500, 2_060_000, 1_500, 5_150)]
    public void Loans_cost_what_the_bank_s_page_says(int stars, int aMatch, int total, int interest, int lateFee)
    {
        var loan = LoanManager.LoanFor(stars);
        Assert.Equal((aMatch, total, interest, lateFee), (loan.repaymentAmountPerMatch, loan.loanLeft, loan.InterestPerMatch, loan.LateFee));
    }

    [Fact]
    public void A_repayment_that_the_club_cannot_cover_moves_to_the_end_of_the_loan()
    {
        var loans = new LoanManager();
        Assert.Null(loans.Borrow(2, 29));
        var loan = loans.Borrow(2, 30)!;
        Assert.Null(loans.Borrow(1, 30));

        bank.balance = 13_249;
        bank.takeLoanRepayments(loans, 30);
        Assert.Equal((13_249, 266_325, 20), (bank.balance, loan.loanLeft, loan.repaymentMatches));

        bank.balance = 1_000_000;
        for (int match = 0; match < 20; match++) bank.takeLoanRepayments(loans, 30);
        Assert.Equal(1_000_000 - 266_325, bank.balance);
        // Nobody was told in the meantime.
        Assert.Equal(new LoanManager.Repayments(0, 1, 13_250, 1_325, 1, 1), loans.untold);
        // The first star is earned on top of the two that the reputation gives.
        Assert.Equal((true, 3), (loans.CanBorrow, loans.Stars(0)));
    }

    [Theory]
    [InlineData(9, 137_500, false)]
    [InlineData(10, 125_000, true)]
    public void Paying_off_early_forgives_interest_and_half_way_earns_a_star(int paid, int cost, bool star)
    {
        var loans = new LoanManager();
        var loan = loans.Borrow(2, 30)!;
        bank.balance = 2_000_000;
        for (int match = 0; match < paid; match++) bank.takeLoanRepayments(loans, 30);
        int before = bank.balance;
        Assert.Equal(cost, loan.PayOffNow);
        Assert.True(bank.payOffLoan(loans, loan, 30, out bool earned));
        Assert.Equal((star, cost), (earned, before - bank.balance));
    }

    [Fact]
    public void Nobody_hears_of_a_missed_repayment_once_the_loan_is_paid_off()
    {
        var loans = new LoanManager();
        var loan = loans.Borrow(2, 30)!;
        bank.balance = 0;
        bank.takeLoanRepayments(loans, 30);
        bank.balance = 2_000_000;
        Assert.Equal(1, loans.untold.moved);
        Assert.True(bank.payOffLoan(loans, loan, 30, out _));
        Assert.Equal(default, loans.untold);
    }

    [Fact]
    public void An_older_career_s_second_loan_waits_when_the_first_took_the_money()
    {
        var loans = new LoanManager { smallLoan = Loan.getSmallLoan(), largeLoan = Loan.getLargeLoan() };
        loans.smallLoan.totalMatches = loans.largeLoan.totalMatches = 0;
        Assert.Equal((20, 50, 2, 3), (loans.smallLoan.TotalMatches, loans.largeLoan.TotalMatches, loans.smallLoan.LadderStep, loans.largeLoan.LadderStep));

        bank.balance = 11_000;
        var after = bank.takeLoanRepayments(loans, 0);
        Assert.Equal((10_500, 1, 10_400, 500), (after.taken, after.moved, after.movedAmount, bank.balance));
    }
}
