/*
 * Builds JObj trees from live objects, key by key in a fixed order. The academy and each of its
 * slots are normalized before they are read, so saving may change the live objects as well as copy
 * them. Youngsters go through YouthPlayerToJson wherever they sit, and their grown players through
 * JsonPlayerSerializer. Some values are left out or written as null when not set, and
 * JsonMiscDeserializer supplies them again.
 */
namespace Kestova.Career;

/// <summary>Writes the match settings, the youth academy, the market of free agents and the training points.</summary>
public static class JsonMiscSerializer
{
    /// <summary>
    /// Each setting is written even when it equals the reader's default, so changing a default
    /// there doesn't alter the settings of a saved game.
    /// </summary>
    public static JObj SimulationSettingsToJson(SimulationSettings settings) => new JObj(9)
        .Set("stopAtEndOfOver", settings.stopAtEndOfOver)
        .Set("stopOnFallOfWicket", settings.stopOnFallOfWicket)
        .Set("speed", SimulationSpeedName(settings.speed))
        .Set("runsWicketsReversed", settings.runsWicketsReversed)
        .Set("hideInningsIntroAnimation", settings.hideInningsIntroAnimation)
        .Set("stopAtEndOfPowerPlay", settings.stopAtEndOfPowerPlay)
        .Set("stopBeforeFreeHit", settings.stopBeforeFreeHit)
        .Set("stopAtDeathOvers", settings.stopAtDeathOvers)
        .Set("skipSlowMoments", settings.skipSlowMoments);

    /// <summary>
    /// Stricter than the reader: a speed without a name throws here, while an unknown name is read
    /// as MEDIUM. A new speed needs an arm in both switches.
    /// </summary>
    public static string SimulationSpeedName(SimulationSpeed speed) => speed switch
    {
        SimulationSpeed.SLOW => "slow",
        SimulationSpeed.MEDIUM => "medium",
        SimulationSpeed.FAST => "fast",
        SimulationSpeed.VERY_FAST => "veryFast",
        _ => throw new InvalidOperationException($"Unknown SimulationSpeed: {speed}"),
    };

    public static JObj YouthAcademyManagerToJson(YouthAcademyManager academy)
    {
        // Must come before the object is built, because the values below are copied from the
        // normalized fields.
        academy.normalizeAcademyState();
        // The 12 matches the keys below: eleven that are set each time, and intakeRevealPending
        // only while it is true.
        return new JObj(12)
            .Set("currentLevel", academy.currentLevel)
            .SetPassing("potentialYouthCandidates", JArr.MapRequired(academy.potentialYouthCandidates, YouthPlayerToJson))
            .Set("youthAcademySlots", JArr.MapRequired(academy.youthAcademySlots, YouthAcademySlotToJson))
            .Set("scoutingFocus", academy.scoutingFocus)
            .Set("scoutingStartTime", UnlockTimeOrNull(academy.scoutingStartTime))
            .Set("scoutingEndTime", UnlockTimeOrNull(academy.scoutingEndTime))
            .Set("scoutingSlotIndex", academy.scoutingSlotIndex)
            .Set("totalGraduates", academy.totalGraduates)
            .Set("intakeRulesVersion", academy.intakeRulesVersion)
            .SetPassing("lastIntakeSeason", academy.lastIntakeSeason)
            .Set("lastTimeYouthCandidatesGenerated", JsonWriter.Iso(academy.lastTimeYouthCandidatesGenerated))
            .Also(json => { if (academy.intakeRevealPending) json.SetPassing("intakeRevealPending", true); });
    }

    public static JObj YouthAcademySlotToJson(YouthAcademySlot slot)
    {
        slot.normalizeScoutingState();
        // assessmentMatchesPlayed has to be written even at 0. YouthAcademyManagerFromJson takes
        // an academy in which no slot has that key for an older layout and keeps only its level,
        // so leaving out zeros could lose a new academy's slots.
        return new JObj(12)
            .Set("isLocked", slot.isLocked)
            .Set("index", slot.index)
            .Set("unlockCost", slot.unlockCost)
            .Set("assessmentMatchesPlayed", slot.assessmentMatchesPlayed)
            .Set("scoutingFocus", slot.scoutingFocus)
            .Set("scoutingStartTime", UnlockTimeOrNull(slot.scoutingStartTime))
            .Set("scoutingEndTime", UnlockTimeOrNull(slot.scoutingEndTime))
            .Set("scoutingAcademyLevel", slot.scoutingAcademyLevel)
            .Set("scoutingProspectTarget", slot.scoutingProspectTarget)
            .Set("potentialYouthCandidates", JArr.MapRequired(slot.potentialYouthCandidates, YouthPlayerToJson))
            .Set("unlockTime", UnlockTimeOrNull(slot.unlockTime))
            .Set("player", slot.player == null ? null : YouthPlayerToJson(slot.player));
    }

    /// <summary>
    /// The role, batting and bowling texts are the keys under which JsonPlayerDeserializer looks up
    /// its shared values. If one of these texts changes, youngsters saved under the old one get the
    /// default instead. A youngster without a grown player has null under "player".
    /// </summary>
    public static JObj YouthPlayerToJson(YouthPlayer youngster) => new JObj(15)
        .Set("profile", new JObj(3)
            .Set("playerFullName", youngster.profile.playerFullName)
            .Set("nationality", youngster.profile.nationality?.name)
            .Set("customAvatar", JsonPlayerSerializer.AvatarToJson(youngster.profile.customAvatar)))
        .Set("role", youngster.role.role)
        .Set("batsmanType", JsonPlayerSerializer.BatsmanTypeKey(youngster.batsmanType))
        .Set("bowlerType", youngster.bowlerType.description)
        .Set("age", youngster.age)
        .Set("potentialAbility", youngster.potentialAbility)
        .Set("abilityLow", youngster.abilityLow)
        .Set("abilityHigh", youngster.abilityHigh)
        .Set("abilityKnown", youngster.abilityKnown)
        .Set("developmentMode", youngster.developmentMode)
        .Set("trainingProgress", youngster.trainingProgress)
        .Set("signedAbility", youngster.signedAbility)
        .Set("intakeSeason", youngster.intakeSeason)
        .Set("trainingBoostedLastMatch", youngster.trainingBoostedLastMatch)
        .Set("player", youngster.player == null ? null : JsonPlayerSerializer.PlayerToJson(youngster.player));

    /// <summary>
    /// signedFromFive is written only when it holds at least one name; the pattern turns away a
    /// null list and an empty one alike.
    /// </summary>
    public static JObj MarketToJson(Market market) => new JObj(5)
        .Set("marketBuyingTipsShown", market.marketBuyingTipsShown)
        .Set("roundsTillRefresh", market.roundsTillRefresh)
        .Set("lastMarketGenerationTime", JsonWriter.Iso(market.lastMarketGenerationTime))
        .Set("players", JArr.MapRequired(market.players, JsonPlayerSerializer.PlayerToJson))
        .Also(json => { if (market.signedFromFive is { Count: > 0 } names) json.Set("signedFromFive", JArr.Map(names, name => name)); });

    /// <summary>
    /// Zeros are written too, because the reader would take a missing key for 3 points.
    /// </summary>
    public static JObj TrainingPointsToJson(TrainingPoints points) => new JObj(2)
        .Set("battingPoints", points.battingPoints)
        .Set("bowlingPoints", points.bowlingPoints);

    /// <summary>The epoch stands for "not set" and is written as null.</summary>
    private static string? UnlockTimeOrNull(DateTime time) => JsonWriter.Iso(time) is var text && text == J.EpochIso ? null : text;
}
