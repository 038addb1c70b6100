namespace Kestova.Career;

/// <summary>What the popups say when coins or cash run short.</summary>
public static class OverlayStrings
{
    public const string NOT_ENOUGH_COINS_TITLE = "Not enough coins";
    public const string NOT_ENOUGH_COINS_DESCRIPTION = "You need more coins for this. Get them here, or any time with the + by your coins.";
    public const string NOT_ENOUGH_COINS_BUTTON_YES = "Get coins";
    public const string NOT_ENOUGH_COINS_BUTTON_NO = "Cancel";
    public const string NOT_ENOUGH_MONEY_TITLE = "Not enough cash";
    public const string NOT_ENOUGH_MONEY_DESCRIPTION = "You need more cash for this. Top up here, or any time with the + by your cash.";
    public const string NOT_ENOUGH_MONEY_BUTTON_YES = "Get cash";
    public const string NOT_ENOUGH_MONEY_BUTTON_NO = "Cancel";
    public const string LOW_ON_CASH_TITLE = "Low on cash";
    public const string LOW_ON_CASH_DESCRIPTION = "We're running low on cash. You can top up any time.";
    public const string IN_THE_RED_TITLE = "In the red";
    public const string IN_THE_RED = "We're in the red. Top up before the next match.";
    public const string LOW_ON_CASH_BUTTON_YES = "Get cash";

    public static string InTheRed(int debt) => $"We're {utils.getMoneyForDisplay(debt)} in the red. You can top up any time.";

    public static string NeedMoreCash(long shortBy) => shortBy < 1
        ? NOT_ENOUGH_MONEY_DESCRIPTION
        : $"You need {utils.getMoneyForDisplay((int)Math.Min(shortBy, int.MaxValue))} more. Top up here, or any time with the + by your cash.";

    public static string NeedMoreCoins(long shortBy) => shortBy < 1
        ? NOT_ENOUGH_COINS_DESCRIPTION
        : $"You need {shortBy} more {(shortBy == 1 ? "coin" : "coins")}. Get them here, or any time with the + by your coins.";
}
