using Kestova.Career;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class FinancesTest() : PageTest("mid-season")
{
    [Fact]
    public void Debts_show_at_a_glance_and_lead_to_the_bank()
    {
        Open(Scene.FINANCES_LANDING);
        Assert.Null(Find("plus_line"));
        Assert.Null(Find("Loans outstanding"));
        career.loanManager.Borrow(1, 0);
        career.bank.processLoanIncome(100_000);
        Open(Scene.FINANCES_LANDING);
        Assert.Equal(("Plus $100,000 borrowed", "-$108,000", "-$10,800"), (Text("plus_line"), Text("Loans outstanding figure"), Text("Repayment per match figure")));
        Tap("loans_button", 1);
        Assert.Equal(Scene.LOANS, Scene.currentScene);
    }

    [Fact]
    public void The_balance_counts_on_from_what_the_page_before_showed()
    {
        Open(Scene.FINANCES_LANDING);
        int before = career.bankBalance;
        career.bank.processOtherIncome(400_000);
        Scene.load(Scene.FINANCES_LANDING);
        host.Run(.1);
        Assert.InRange(Named("bank_balance").Get<BankBalancePrefab>()!.moneyPrefab.number, before, before + 200_000);
        host.Run(1);
        Assert.Equal(utils.getMoneyForDisplay(before + 400_000), Text("bank_balance"));
    }

    [Fact]
    public void A_rich_club_in_a_narrow_window_still_gets_at_its_plus()
    {
        Resize(225);
        career.bank.balance = 2_000_000_000;
        Open(Scene.FINANCES_LANDING);
        Tap("plus", 1);
        Assert.Equal(Scene.INVESTMENTS, Scene.currentScene);
    }

    /// <summary>No money is told twice or forgotten.</summary>
    [Fact]
    public void The_lines_add_up_to_what_came_in_and_went_out()
    {
        var bank = career.bank;
        bank.resetCounters();
        (bank.sponsorIncomeThisSeason, bank.investmentIncomeThisSeason, bank.stadiumIncomeThisSeason, bank.prizeMoneyIncomeThisSeason,
            bank.merchIncomeThisSeason, bank.otherIncomeThisSeason, bank.loanIncomeThisSeason) = (1, 2, 4, 8, 16, 32, 64);
        (bank.playerContractExpenditureThisSeason, bank.releasedPlayerExpenditureThisSeason, bank.otherExpenditureThisSeason,
            bank.trainingPacksExpenditureThisSeason, bank.stadiumUpgradeExpenditureThisSeason, bank.loanPaymentsExpendiureThisSeason) = (1, 2, 4, 8, 16, 32);
        Open(Scene.FINANCES);
        Assert.Equal((127, -63), (Sum("Income lines"), Sum("Expenses lines")));
        Assert.Equal(3, -Named("playerContractExpenditure").Get<FinancesRowPrefab>()!.money.number);
        Tap("Expenses");
        Assert.Equal((0f, 1f), (Named("Income lines").Get<Engine.FadeGroup>()!.Opacity, Named("Expenses lines").Get<Engine.FadeGroup>()!.Opacity));

        static int Sum(string panel) => Named(panel).FindAll<FinancesRowPrefab>().Sum(row => row.money.number);
    }
}
