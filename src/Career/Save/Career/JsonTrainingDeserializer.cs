namespace Kestova.Career;

public sealed class JsonTrainingDeserializer(List<Player> userRoster)
{
    public Training TrainingFromJson(Dictionary<string, object?> map)
    {
        var training = JsonHydrate.Alloc<Training>();
        training.sessionCycle = J.Int(J.Get(map, "sessionCycle"));
        training.lastSettledMatch = J.Str(J.Get(map, "lastSettledMatch")) ?? "";
        training.sessions = [.. J.ArrOrEmpty(J.Get(map, "sessions")).Select(item => SessionFromJson(J.Obj(item))).OfType<TrainingSession>()];
        training.history = [.. J.ArrOrEmpty(J.Get(map, "history")).Select(item => HistoryFromJson(J.Obj(item))).OfType<TrainingSessionRecord>()];
        training.lastTrainingTime = J.Date(J.Get(map, "lastTrainingTime"), J.Epoch);
        training.lastTrainingPackTime = J.Date(J.Get(map, "lastTrainingPackTime"), J.Epoch);
        training.playersBeingTrained = J.Arr(J.Get(map, "playersBeingTrained"))?.ConvertAll(item => SlotFromJson(J.Obj(item))) ?? [null];
        training.isUnlocked = J.Bool(J.Get(map, "isUnlocked"), training.playersBeingTrained.Count > 0);
        training.trainingPoints = JsonMiscDeserializer.TrainingPointsFromJson(J.Obj(J.Get(map, "trainingPoints")));
        training.matchesTillRefresh = J.Int(J.Get(map, "matchesTillRefresh"), 3);
        training.trainingItems = [.. J.ArrOrEmpty(J.Get(map, "trainingItems")).Select(item => JsonTrainingItems.FromJson(J.Obj(item))).OfType<TrainingItem>()];
        training.shopPack = JsonTrainingItems.FromJson(J.Obj(J.Get(map, "shopPack"))) as PlayerAttributeTrainingItem;
        training.RemoveRetiredTrainees();
        return training;
    }

    private PlayerTrainingSlot? SlotFromJson(Dictionary<string, object?>? map) =>
        map == null || PlayerAt(map, 0) is not { } player ? null : new PlayerTrainingSlot
        {
            player = player,
            trainingIndex = J.Int(J.Get(map, "trainingIndex")),
            trainingGainFromLastSession = J.Int(J.Get(map, "trainingGainFromLastSession")),
        };

    private TrainingSessionRecord? HistoryFromJson(Dictionary<string, object?>? map) => PlayerAt(map, -1) is not { } player ? null : new TrainingSessionRecord
    {
        player = player,
        match = J.Int(J.Get(map, "match")),
        focus = J.Int(J.Get(map, "focus")),
        amount = J.Int(J.Get(map, "amount")),
        manual = J.Bool(J.Get(map, "manual")),
    };

    private TrainingSession? SessionFromJson(Dictionary<string, object?>? map) => PlayerAt(map, -1) is not { } player ? null : new TrainingSession
    {
        player = player,
        cycle = J.Int(J.Get(map, "cycle")),
        focus = J.Int(J.Get(map, "focus")),
        status = J.Int(J.Get(map, "status")),
        ball = J.Int(J.Get(map, "ball")),
        phase = J.Int(J.Get(map, "phase")),
        before = J.Int(J.Get(map, "before")),
        after = J.Int(J.Get(map, "after")),
        progress = J.Int(J.Get(map, "progress")),
        amount = J.Int(J.Get(map, "amount")),
        matchBonus = J.Int(J.Get(map, "matchBonus")),
        elapsed = Real(map, "elapsed"),
        impact = Real(map, "impact"),
        manual = J.Bool(J.Get(map, "manual")),
        matchApplied = J.Bool(J.Get(map, "matchApplied")),
        deliveries = Whole(map, "deliveries"),
        targets = Reals(map, "targets"),
        game = J.Str(J.Get(map, "game")) ?? "",
        paces = Whole(map, "paces"),
        gaps = Whole(map, "gaps"),
        spots = Whole(map, "spots"),
        lines = Reals(map, "lines"),
        lane = J.Int(J.Get(map, "lane"), -1),
        landed = J.Bool(J.Get(map, "landed")),
        landingX = Real(map, "landingX"),
        landingY = Real(map, "landingY"),
        place = J.Int(J.Get(map, "place")),
    };

    private Player? PlayerAt(Dictionary<string, object?>? map, int absent) =>
        JsonPlayerDeserializer.At(userRoster, (long)J.Int(J.Get(map, "player"), absent));

    private static float Real(Dictionary<string, object?>? map, string key) => (float)J.Dbl(J.Get(map, key));

    private static List<int> Whole(Dictionary<string, object?>? map, string key) => J.ArrOrEmpty(J.Get(map, key)).ConvertAll(item => J.Int(item));

    private static List<float> Reals(Dictionary<string, object?>? map, string key) => J.ArrOrEmpty(J.Get(map, key)).ConvertAll(item => (float)J.Dbl(item));
}

public static class JsonTrainingItems
{
    /// <summary>None for a kind of pack or a trait that the game doesn't know.</summary>
    public static TrainingItem? FromJson(Dictionary<string, object?>? map)
    {
        TrainingItem? item = J.Str(J.Get(map, "type")) switch
        {
            nameof(BattingSkillGainTrainingItem) => new BattingSkillGainTrainingItem(J.Int(J.Get(map, "consistency")), J.Int(J.Get(map, "aggression"))),
            nameof(BowlingSkillGainTrainingItem) => new BowlingSkillGainTrainingItem(J.Int(J.Get(map, "economy")), J.Int(J.Get(map, "incisiveness"))),
            nameof(PlayerAttributeTrainingItem) => JsonPlayerDeserializer.AttributeFromJson(J.Obj(J.Get(map, "attribute"))) is { } trait
                ? new PlayerAttributeTrainingItem(trait)
                : null,
            nameof(ContractExtensionTrainingItem) => new ContractExtensionTrainingItem(J.Int(J.Get(map, "numYears"))),
            _ => null,
        };
        if (item != null) item.isUsed = J.Bool(J.Get(map, "isUsed"));
        return item;
    }
}
