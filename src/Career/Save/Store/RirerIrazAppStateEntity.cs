namespace Kestova.Career;

/// <summary>The device profile: what outlives a career. Changing it doesn't save it; it is written after each career save.</summary>
public class RirerIrazAppStateEntity
{
    public bool eyeOnCashCheckpointShown;
    public bool havingFunShown;
    /// <summary>Below 1 means not rated.</summary>
    public int rating;
    public bool rateUsShown;
    public bool referrerLogged;
    public string shareCoinsDay = "";
    public DateTime shareCoinsPaidAt = DateTime.UnixEpoch;
    /// <summary>When a daily bonus was last paid, to whichever club.</summary>
    public DateTime dailyBonusPaidAt = DateTime.UnixEpoch;
    public VIPExperienceManager vipExperienceManager = new();
    public string playerEmail = "";
    public string playerName = "Mr. Manager";
    public int totalMatchesPlayed;
    public bool isQovCrossPromoShown;
    public int coins = CoinManager.STARTING_COINS;
    public bool hasCoinsBeenMigratedToRirerIraz;
    /// <summary>The epoch means never.</summary>
    public DateTime lastSaveUploadTime = DateTime.UnixEpoch;
    public bool hasPVPUserBeenSavedOnce;
    public List<string> unlockedAvatarItems = [];
    public bool howToTrainInfoShown;
    /// <summary>How often it has been saved.</summary>
    public int saves;
}
