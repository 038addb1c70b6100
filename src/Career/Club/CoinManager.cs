using System.Globalization;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The career's hand on the coins, which belong to the device's profile and outlive every career.</summary>
public class CoinManager
{
    public const int STARTING_COINS = 25;
    public const int SIGN_YOUTH_PLAYER_COST = 10;
    public const int REFRESH_TRAINING_PACKS_NOW_COST = 5;
    public const int REFRESH_MARKET_PLAYERS_NOW_COST = 10;
    public const int HEAL_INJURY_COST = 5;
    public const int RECONSIDER_RETIREMENT_COST = 20;

    /// <summary>The count that careers once carried themselves; moved into the profile on first use.</summary>
    public int _coins = STARTING_COINS;
    public int previousBalance;

    public int coins
    {
        get
        {
            if (!Profile.hasCoinsBeenMigratedToRirerIraz)
            {
                int stored = getPlayerPrefsCoins();
                migrateCoinStoreToRirerIraz(stored == -1 ? _coins : stored);
            }
            return Profile.coins;
        }
        set
        {
            previousBalance = coins;
            Profile.coins = value;
            SaveGameCheckpoint.saveSoon();
            if (!quiet) ClubScreens.CoinsChanged?.Invoke();
        }
    }

    private static bool quiet;

    private static RirerIrazAppStateEntity Profile =>
        GameManager.rirerIraz ?? throw new VornShouldNotBeHereException("no device profile holds the coins");

    public void processIncome(int amount, string source)
    {
        if (amount < 1) return;
        coins += amount;
        VornAnalytics.logEvent(LogKeys.EVENT_EARN_COINS, source, amount.ToString(CultureInfo.InvariantCulture));
    }

    public void processExpenditure(int cost, Action successCallback, Action failureCallback)
    {
        cost = Math.Abs(cost);
        int held = coins;
        if (held >= cost)
        {
            coins = held - cost;
            successCallback();
            return;
        }
        VornAnalytics.logEvent(LogKeys.EVENT_COINS_INSUFFICIENT,
            cost.ToString(CultureInfo.InvariantCulture), (cost - held).ToString(CultureInfo.InvariantCulture));
        failureCallback();
    }

    /// <summary>Runs a change of the coins without showing it.</summary>
    public static void quietly(Action change)
    {
        bool before = quiet;
        quiet = true;
        try
        {
            change();
        }
        finally
        {
            quiet = before;
        }
    }

    /// <summary>Buys something at once. When the coins fall short, the player may get more and try the same again.</summary>
    /// <param name="stillWanted">False when there is nothing left to buy; nothing is spent then.</param>
    public void purchase(int cost, string logKey, Action onSuccess, CoinsWant? want, Func<bool>? stillWanted)
    {
        if (stillWanted?.Invoke() == false) return;
        ClubScreens.Buying?.Invoke();
        processExpenditure(cost, () =>
        {
            VornAnalytics.logEvent(LogKeys.EVENT_SPEND_COINS, logKey, cost.ToString(CultureInfo.InvariantCulture));
            SaveGameCheckpoint.saveSoon();
            onSuccess();
        }, () => ClubScreens.NotEnoughCoins?.Invoke(cost, want, () => purchase(cost, logKey, onSuccess, want, stillWanted)));
    }

    /// <summary>A new career never starts with fewer coins than a new player gets.</summary>
    public void topUpForNewCareer()
    {
        if (GameManager.rirerIraz == null) return;
        int shortfall = STARTING_COINS - coins;
        if (shortfall < 1) return;
        Profile.coins = STARTING_COINS;
        VornAnalytics.logEvent(LogKeys.EVENT_EARN_COINS, "new_career", shortfall.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>The count once kept among the device's settings; -1 when there is none.</summary>
    public int getPlayerPrefsCoins() => DeviceSettings.GetInt("coins", -1);

    public void migrateCoinStoreToRirerIraz(int coins)
    {
        Profile.coins = coins;
        Profile.hasCoinsBeenMigratedToRirerIraz = true;
    }
}
