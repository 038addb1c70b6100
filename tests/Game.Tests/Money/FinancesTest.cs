using Kestova.Career;
using Kestova.Engine;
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
        Assert.Equal(("Plus $100,000 borrowed", "−$108,000", "−$10,800"), (Text("plus_line"), Text("Loans outstanding figure"), Text("Repayment per match figure")));
        Tap("loans_button", 1);
        Assert.Equal(Scene.LOANS, Scene.currentScene);
    }

    [Fact]
    public void Todays_balance_stands_there_from_the_first_picture()
    {
        Open(Scene.FINANCES_LANDING);
        career.bank.processOtherIncome(400_000);
        Scene.load(Scene.FINANCES_LANDING);
        host.Frame();
        Assert.Equal(utils.getMoneyForDisplay(career.bankBalance), Text("bank_balance"));
    }

    /// <summary>What the player hears of a payment, and where.</summary>
    [Fact]
    public void A_payment_is_told_once_beside_the_sum_that_there_is()
    {
        Open(Scene.INVESTMENTS);
        Tap("cash_20");
        // The page's own purses tell it.
        string now = utils.getMoneyForDisplay(career.bankBalance);
        Assert.Equal((now, "+$55,000", "−20"), (Text(Named("cash"), "value"), Text(Named("cash"), "receipt"), Text(Named("coins"), "receipt")));
        Assert.Equal((null, null), (Find("cash_banner"), Find("coins_banner")));

        // Whoever leaves at once hears it on the next page, which has none.
        career.bank.processOtherIncome(7_000);
        Payments.TellCash();
        Open(Scene.LOANS);
        host.Run(.5);
        var banner = Named("cash_banner");
        Assert.Equal(("Club cash  +$7,000", utils.getMoneyForDisplay(career.bankBalance)), (System.Text.RegularExpressions.Regex.Replace(Text(banner, "caption"), "<.*?>", ""), Text(banner, "number")));

        // A popup dims the purse, so that a banner tells it; it goes with the popup.
        Open(Scene.INVESTMENTS);
        Tap(Named("wheel").Child("card")!);
        career.coinManager.coins += 3;
        host.Run(.5);
        Assert.NotNull(Find("coins_banner"));
        Tap("done_button", 1);
        Assert.Null(Find("coins_banner"));

        // He leaves for the title page, and deletes his club there while he still reads it.
        Payments.TellCash();
        Open(Scene.START_MENU_QOV);
        Until(() => Find("cash_banner") != null);
        GameManager.LeaveCareer();
        host.Run(.2);
        Assert.NotNull(Find("cash_banner"));

        static string Text(Node within, string name) => within.Named(name)!.Find<TextGraphic>()!.Text;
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
