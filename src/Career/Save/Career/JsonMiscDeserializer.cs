/*
 * Rebuilds the match settings, the youth academy, the market and the training points from parsed
 * maps. The academy and the market are allocated, filled field by field, and only then passed to
 * normalizeAcademyState or RunOnDeserialized, which work on the saved values. Youngsters in the
 * academy's list, in a slot's list and in the slot itself all come through YouthPlayerFromJson,
 * which leans on JsonPlayerDeserializer for the profile, the types and the grown player.
 */
namespace Kestova.Career;

/// <summary>
/// Reads what JsonMiscSerializer writes, so a key renamed there must be renamed here: a key that
/// isn't found gives a default and raises no error.
/// </summary>
public static class JsonMiscDeserializer
{
    /// <summary>
    /// Only stopOnFallOfWicket is on when its key is missing. "medium" has no arm of its own and
    /// reaches MEDIUM through the default, as an unknown speed does.
    /// </summary>
    public static SimulationSettings SimulationSettingsFromJson(Dictionary<string, object?> map) => new()
    {
        stopAtEndOfOver = J.Bool(J.Get(map, "stopAtEndOfOver")),
        stopOnFallOfWicket = J.Bool(J.Get(map, "stopOnFallOfWicket"), true),
        speed = J.Str(J.Get(map, "speed")) switch
        {
            "slow" => SimulationSpeed.SLOW,
            "fast" => SimulationSpeed.FAST,
            "veryFast" => SimulationSpeed.VERY_FAST,
            _ => SimulationSpeed.MEDIUM,
        },
        runsWicketsReversed = J.Bool(J.Get(map, "runsWicketsReversed")),
        hideInningsIntroAnimation = J.Bool(J.Get(map, "hideInningsIntroAnimation")),
        stopAtEndOfPowerPlay = J.Bool(J.Get(map, "stopAtEndOfPowerPlay")),
        stopBeforeFreeHit = J.Bool(J.Get(map, "stopBeforeFreeHit")),
        stopAtDeathOvers = J.Bool(J.Get(map, "stopAtDeathOvers")),
        skipSlowMoments = J.Bool(J.Get(map, "skipSlowMoments")),
    };

    /// <summary>Of an academy in an older layout only the level is kept.</summary>
    public static YouthAcademyManager YouthAcademyManagerFromJson(Dictionary<string, object?> map)
    {
        int level = J.Int(J.Get(map, "currentLevel"), 1);
        List<object?> slots = J.ArrOrEmpty(J.Get(map, "youthAcademySlots"));
        // One slot with assessmentMatchesPlayed is enough to mark the current layout. With no
        // slots, or none that has the key, a save at level 3 becomes a new academy at level 3 and
        // its candidates and slots are passed over.
        if (!slots.Exists(item => J.Obj(item)?.ContainsKey("assessmentMatchesPlayed") == true))
        {
            var fresh = new YouthAcademyManager { currentLevel = level };
            fresh.resetLegacyAcademyState();
            return fresh;
        }
        var academy = JsonHydrate.Alloc<YouthAcademyManager>();
        academy.currentLevel = level;
        academy.potentialYouthCandidates = Candidates(map);
        academy.youthAcademySlots = slots.ConvertAll(item => YouthAcademySlotFromJson(J.Obj(item)));
        academy.scoutingFocus = J.Str(J.Get(map, "scoutingFocus")) ?? "";
        // The writer puts null for the epoch, and the fallback turns that null into the epoch
        // again.
        academy.scoutingStartTime = J.Date(J.Get(map, "scoutingStartTime"), J.Epoch);
        academy.scoutingEndTime = J.Date(J.Get(map, "scoutingEndTime"), J.Epoch);
        // The fallback is -1 because 0 is the place of the first slot.
        academy.scoutingSlotIndex = J.Int(J.Get(map, "scoutingSlotIndex"), -1);
        academy.totalGraduates = J.Int(J.Get(map, "totalGraduates"));
        academy.intakeRulesVersion = J.Int(J.Get(map, "intakeRulesVersion"));
        academy.lastIntakeSeason = J.Int(J.Get(map, "lastIntakeSeason"));
        academy.lastTimeYouthCandidatesGenerated = J.Date(J.Get(map, "lastTimeYouthCandidatesGenerated"), J.Epoch);
        // The key is written only while the flag is true, so its absence means false.
        academy.intakeRevealPending = J.Bool(J.Get(map, "intakeRevealPending"));
        // The report is not part of the saved academy and starts empty after a load.
        academy.lastMatchReport = [];
        // Comes last because it works on the fields filled above; the writer makes the same call
        // before it reads them.
        academy.normalizeAcademyState();
        return academy;
    }

    /// <summary>
    /// A slot whose saved flag or cost is missing comes back locked, at a cost of Money.MILLION.
    /// </summary>
    private static YouthAcademySlot YouthAcademySlotFromJson(Dictionary<string, object?>? map) =>
        new(J.Bool(J.Get(map, "isLocked"), true), J.Int(J.Get(map, "index")), J.Int(J.Get(map, "unlockCost"), Money.MILLION))
        {
            assessmentMatchesPlayed = J.Int(J.Get(map, "assessmentMatchesPlayed")),
            scoutingFocus = J.Str(J.Get(map, "scoutingFocus")) ?? "",
            scoutingStartTime = J.Date(J.Get(map, "scoutingStartTime"), J.Epoch),
            scoutingEndTime = J.Date(J.Get(map, "scoutingEndTime"), J.Epoch),
            scoutingAcademyLevel = J.Int(J.Get(map, "scoutingAcademyLevel")),
            scoutingProspectTarget = J.Int(J.Get(map, "scoutingProspectTarget")),
            potentialYouthCandidates = Candidates(map),
            unlockTime = J.Date(J.Get(map, "unlockTime"), J.Epoch),
            player = J.Obj(J.Get(map, "player")) is { } player ? YouthPlayerFromJson(player) : null,
        };

    private static List<YouthPlayer> Candidates(Dictionary<string, object?>? map) =>
        J.ArrOrEmpty(J.Get(map, "potentialYouthCandidates")).ConvertAll(item => YouthPlayerFromJson(J.Obj(item)));

    private static YouthPlayer YouthPlayerFromJson(Dictionary<string, object?>? map)
    {
        PlayerProfile profile = JsonPlayerDeserializer.ProfileFromJson(J.Obj(J.Get(map, "profile")));
        profile.playerFullName ??= "";
        string? batsmanType = J.Str(J.Get(map, "batsmanType"));
        // An unknown role becomes BATSMAN here, whereas PlayerFromJson leaves a grown player's
        // role null.
        return new YouthPlayer(profile,
            JsonPlayerDeserializer.RoleOrNull(J.Str(J.Get(map, "role"))) ?? PlayerRole.BATSMAN,
            // Unlike for a grown player, the middle order is the default here.
            JsonPlayerDeserializer.BatsmanTypeOrNull(batsmanType) ?? BatsmanType.MIDDLE_ORDER_RIGHT_HAND,
            JsonPlayerDeserializer.BowlerTypeOrDefault(J.Str(J.Get(map, "bowlerType"))),
            J.Int(J.Get(map, "age"), 18), J.Int(J.Get(map, "potentialAbility")))
        {
            // The -1 fallbacks for abilityLow, abilityHigh and signedAbility keep a missing value
            // apart from a saved 0.
            abilityLow = J.Int(J.Get(map, "abilityLow"), -1),
            abilityHigh = J.Int(J.Get(map, "abilityHigh"), -1),
            abilityKnown = J.Bool(J.Get(map, "abilityKnown")),
            developmentMode = J.Str(J.Get(map, "developmentMode")) ?? "assess",
            trainingProgress = J.Int(J.Get(map, "trainingProgress")),
            signedAbility = J.Int(J.Get(map, "signedAbility"), -1),
            intakeSeason = J.Int(J.Get(map, "intakeSeason")),
            trainingBoostedLastMatch = J.Bool(J.Get(map, "trainingBoostedLastMatch")),
            player = J.Obj(J.Get(map, "player")) is { } player ? JsonPlayerDeserializer.PlayerFromJson(player) : null,
        };
    }

    public static Market MarketFromJson(Dictionary<string, object?> map)
    {
        var market = JsonHydrate.Alloc<Market>();
        market.marketBuyingTipsShown = J.Bool(J.Get(map, "marketBuyingTipsShown"));
        market.roundsTillRefresh = J.Int(J.Get(map, "roundsTillRefresh"), 4);
        market.lastMarketGenerationTime = J.Date(J.Get(map, "lastMarketGenerationTime"), J.Epoch);
        market.players = J.ArrOrEmpty(J.Get(map, "players")).ConvertAll(item => JsonPlayerDeserializer.PlayerFromJson(J.Obj(item)));
        // The writer leaves this key out when there are no names.
        market.signedFromFive = J.NameList(J.Get(map, "signedFromFive"));
        // Has to follow the assignments, so that the hook sees the market as it was saved.
        JsonHydrate.RunOnDeserialized(market);
        return market;
    }

    /// <summary>
    /// Each kind falls back to 3 points on its own; a saved 0 stays 0.
    /// </summary>
    public static TrainingPoints TrainingPointsFromJson(Dictionary<string, object?>? map) => new()
    {
        battingPoints = J.Int(J.Get(map, "battingPoints"), 3),
        bowlingPoints = J.Int(J.Get(map, "bowlingPoints"), 3),
    };
}
