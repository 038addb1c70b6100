using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks those who gave five stars to say so in public. Only where there is a page for it.</summary>
public static class RateUsOverlay
{
    public static YesNoOverlay load() =>
        YesNoOverlay.load("Glad you like it, boss!", $"Would you tell others what you think of the game? The board adds {utils.getMoneyForDisplay(Money.FIFTY_THOUSAND)} for your trouble.", onClickRate, null, "Rate us", "Not now");

    private static void onClickRate()
    {
        StoreReview.Ask(Publisher.Rating);
        GameManager.currentGame.bank.processOtherIncome(Money.FIFTY_THOUSAND);
        Payments.TellCash();
        GameManager.rirerIraz.rateUsShown = true;
    }
}

/// <summary>A computer has no store with a review sheet of its own, so a page is opened in the browser.</summary>
public static class StoreReview
{
    public static void Ask(string? storePage)
    {
        if (storePage == null) return;
        VornAnalytics.logEvent(LogKeys.EVENT_STORE_REVIEW, "store_page", "no_sheet");
        Links.Open(storePage);
    }
}
