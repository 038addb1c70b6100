namespace Kestova.Screens;

/// <summary>Registers the templates of the widget kit.</summary>
public static class KitTemplates
{
    public static void Register()
    {
        TopBannerPrefab.Register();
        BankBalanceChangePrefab.Register();
        CoinChangePrefab.Register();
        MoneyFlickSound.Register();
    }
}
