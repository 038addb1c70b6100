using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Coins for a shared picture, once in 24 hours.</summary>
public static class ShareCoins
{
    public const int Coins = 5;
    public const string Source = "share";

    private const string Day = "yyyy-MM-dd";

    private static readonly TimeSpan Wait = TimeSpan.FromHours(24);

    /// <summary>Raised after each payment.</summary>
    public static event Action? Paid;

    private static DateTime Local(DateTime time) => DateTime.SpecifyKind(time, DateTimeKind.Utc).ToLocalTime();

    /// <summary>
    /// Only by the network's time: whoever sets the computer's own clock forward is paid nothing for it. A payment in the future
    /// was made while that clock still counted, and must not bar the next ones for years.
    /// </summary>
    public static bool Offered => DezodOdaPrefab.prefab is { timerInitialised: true } clock && GameManager.rirerIraz is { } profile && GameManager.currentGame != null
        && (LastPaid(profile) is not { } last || (clock.currentDatetime - last).Duration() >= Wait);

    /// <summary>Profiles of older versions know only the day.</summary>
    public static DateTime? LastPaid(RirerIrazAppStateEntity profile) => profile.shareCoinsPaidAt > DateTime.UnixEpoch ? profile.shareCoinsPaidAt
        : DateTime.TryParseExact(profile.shareCoinsDay, Day, CultureInfo.InvariantCulture, DateTimeStyles.AssumeLocal | DateTimeStyles.AdjustToUniversal, out var day) ? day
        : null;

    /// <summary>A picture was shared; true when that was paid for.</summary>
    public static bool Answer()
    {
        if (!Offered) return false;
        var now = DezodOdaPrefab.Now;
        (GameManager.rirerIraz.shareCoinsPaidAt, GameManager.rirerIraz.shareCoinsDay) = (now, Local(now).ToString(Day, CultureInfo.InvariantCulture));
        GameManager.currentGame.coinManager.processIncome(Coins, Source);
        Paid?.Invoke();
        return true;
    }
}
