/*
 * Adds up a season's earnings and words the extra money separately, so that loans and purchases do
 * not pass for income. The Bank overloads read the season's figures and hand them to the overloads
 * that take plain numbers; without a bank they give 0 or an empty text.
 */
namespace Kestova.Career;

/// <summary>What a season brought in: the club's own earnings, and what it borrowed or bought on top.</summary>
public static class SeasonMoney
{
    public static int Earned(Bank? bank) => bank == null ? 0 : Earned(bank.stadiumIncomeThisSeason, bank.sponsorIncomeThisSeason,
        bank.merchIncomeThisSeason, bank.prizeMoneyIncomeThisSeason, bank.otherIncomeThisSeason);

    public static int Earned(int gate, int sponsors, int merchandise, int prizeMoney, int other) =>
        gate + sponsors + merchandise + prizeMoney + other;

    public static string Plus(Bank? bank) => bank == null ? "" : Plus(bank.loanIncomeThisSeason, bank.investmentIncomeThisSeason);

    /// <summary>
    /// Only amounts above zero are mentioned: with both it reads "Plus … borrowed and … from
    /// bonuses and the shop", with one the "and" part falls away, and with none the text is empty.
    /// </summary>
    public static string Plus(int borrowed, int shop)
    {
        List<string> parts = [];
        if (borrowed > 0) parts.Add(utils.getMoneyForDisplay(borrowed) + " borrowed");
        if (shop > 0) parts.Add(utils.getMoneyForDisplay(shop) + " from bonuses and the shop");
        return parts.Count == 0 ? "" : "Plus " + string.Join(" and ", parts);
    }
}
