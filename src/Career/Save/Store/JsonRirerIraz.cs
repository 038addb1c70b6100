namespace Kestova.Career;

/// <summary>Writes the device profile.</summary>
public static class JsonRirerIrazSerializer
{
    public static string Serialize(RirerIrazAppStateEntity profile) => JsonWriter.Serialize(ToJObj(profile));

    public static JObj ToJObj(RirerIrazAppStateEntity profile) => new JObj(20)
        .Set("eyeOnCashCheckpointShown", profile.eyeOnCashCheckpointShown)
        .Set("havingFunShown", profile.havingFunShown)
        .Set("rating", profile.rating)
        .Set("rateUsShown", profile.rateUsShown)
        .Set("referrerLogged", profile.referrerLogged)
        .Set("shareCoinsDay", profile.shareCoinsDay ?? "")
        .Set("shareCoinsPaidAt", JsonWriter.Iso(profile.shareCoinsPaidAt))
        .Set("dailyBonusPaidAt", JsonWriter.Iso(profile.dailyBonusPaidAt))
        .Set("vipExperienceManager", ClaimTimes(profile))
        .Set("playerEmail", profile.playerEmail)
        .Set("playerName", profile.playerName)
        .Set("totalMatchesPlayed", profile.totalMatchesPlayed)
        .Set("isQovCrossPromoShown", profile.isQovCrossPromoShown)
        .Set("coins", profile.coins)
        .Set("hasCoinsBeenMigratedToRirerIraz", profile.hasCoinsBeenMigratedToRirerIraz)
        .Set("lastSaveUploadTime", JsonWriter.Iso(profile.lastSaveUploadTime))
        .Set("hasPVPUserBeenSavedOnce", profile.hasPVPUserBeenSavedOnce)
        .Set("unlockedAvatarItems", JArr.Map(profile.unlockedAvatarItems ?? [], name => name))
        .Set("howToTrainInfoShown", profile.howToTrainInfoShown)
        .Set("saves", profile.saves);

    internal static JObj ClaimTimes(RirerIrazAppStateEntity profile)
    {
        VIPExperienceManager rewards = profile.vipExperienceManager ?? new VIPExperienceManager();
        return new JObj(2)
            .Set("lastRewardsClaimTime", JsonWriter.Iso(rewards.lastRewardsClaimTime))
            .Set("lastWeeklyRewardsClaimTime", JsonWriter.Iso(rewards.lastWeeklyRewardsClaimTime));
    }
}

/// <summary>Reads the device profile. What the text lacks stays as in a new profile.</summary>
public static class JsonRirerIrazDeserializer
{
    /// <summary>None for the text "null".</summary>
    public static RirerIrazAppStateEntity? Deserialize(string text, bool needsCoins = false) =>
        JsonReader.ParseObject(text) is not { } map ? null
        : needsCoins && J.IntOrNull(J.Get(map, "coins")) == null ? throw new FormatException("A profile without coins is none.")
        : FromObj(map);

    private static RirerIrazAppStateEntity FromObj(Dictionary<string, object?> map)
    {
        var profile = new RirerIrazAppStateEntity();
        profile.eyeOnCashCheckpointShown = J.Bool(J.Get(map, "eyeOnCashCheckpointShown"));
        profile.havingFunShown = J.Bool(J.Get(map, "havingFunShown"));
        profile.rating = J.Int(J.Get(map, "rating"));
        profile.rateUsShown = J.Bool(J.Get(map, "rateUsShown"));
        profile.referrerLogged = J.Bool(J.Get(map, "referrerLogged"));
        profile.shareCoinsDay = J.Str(J.Get(map, "shareCoinsDay")) ?? profile.shareCoinsDay;
        profile.shareCoinsPaidAt = J.Date(J.Get(map, "shareCoinsPaidAt"), J.Epoch);
        profile.dailyBonusPaidAt = J.Date(J.Get(map, "dailyBonusPaidAt"), J.Epoch);
        if (J.Obj(J.Get(map, "vipExperienceManager")) is { } rewards)
            profile.vipExperienceManager = new VIPExperienceManager
            {
                lastRewardsClaimTime = J.Date(J.Get(rewards, "lastRewardsClaimTime"), J.Epoch),
                lastWeeklyRewardsClaimTime = J.Date(J.Get(rewards, "lastWeeklyRewardsClaimTime"), J.Epoch),
            };
        profile.playerEmail = J.Str(J.Get(map, "playerEmail")) ?? profile.playerEmail;
        profile.playerName = J.Name(J.Get(map, "playerName")) ?? profile.playerName;
        profile.totalMatchesPlayed = J.Int(J.Get(map, "totalMatchesPlayed"));
        profile.isQovCrossPromoShown = J.Bool(J.Get(map, "isQovCrossPromoShown"));
        profile.coins = J.Int(J.Get(map, "coins"), profile.coins);
        profile.hasCoinsBeenMigratedToRirerIraz = J.Bool(J.Get(map, "hasCoinsBeenMigratedToRirerIraz"));
        profile.lastSaveUploadTime = J.ByOwnClock(J.Get(map, "lastSaveUploadTime"));
        profile.hasPVPUserBeenSavedOnce = J.Bool(J.Get(map, "hasPVPUserBeenSavedOnce"));
        profile.unlockedAvatarItems = J.StrList(J.Get(map, "unlockedAvatarItems"))!;
        profile.howToTrainInfoShown = J.Bool(J.Get(map, "howToTrainInfoShown"));
        profile.saves = J.Int(J.Get(map, "saves"));
        return profile;
    }
}
