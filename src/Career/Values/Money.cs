namespace Kestova.Career;

/// <summary>Amounts with a name, in whole units of the career's currency.</summary>
public static class Money
{
    public const int HUNDRED = 100;
    public const int FIVE_HUNDRED = 500;
    public const int THOUSAND = 1_000;
    public const int FIVE_THOUSAND = 5_000;
    public const int TEN_THOUSAND = 10_000;
    public const int TWENTY_THOUSAND = 20_000;
    public const int TWENTY_FIVE_THOUSAND = 25_000;
    public const int FIFTY_THOUSAND = 50_000;
    public const int HUNDRED_THOUSAND = 100_000;
    public const int TWO_HUNDRED_THOUSAND = 200_000;
    public const int QUARTER_MILLION = 250_000;
    public const int HALF_MILLION = 500_000;
    public const int MILLION = 1_000_000;

    /// <summary>What a new club has in the bank.</summary>
    public const int GAME_START_MONEY = 500_000;
}
