namespace Kestova.Career;

/// <summary>Writes the training centre. A player is his place in the user's squad; one who left it is -1.</summary>
public sealed class JsonTrainingSerializer(List<Player> userRoster)
{
    public JObj TrainingToJson(Training training) => new JObj()
        .Set("sessionCycle", training.sessionCycle)
        .Set("lastSettledMatch", training.lastSettledMatch)
        .Set("sessions", JArr.Map(training.sessions ?? [], SessionToJson))
        .Set("isUnlocked", training.isUnlocked || training.playersBeingTrained is { Count: > 0 })
        .Set("lastTrainingTime", JsonWriter.Iso(training.lastTrainingTime))
        .SetPassing("lastTrainingPackTime", JsonWriter.Iso(training.lastTrainingPackTime))
        .Set("playersBeingTrained", JArr.MapRequired(training.playersBeingTrained, SlotToJson))
        .Set("trainingPoints", JsonMiscSerializer.TrainingPointsToJson(training.trainingPoints))
        .Set("matchesTillRefresh", training.matchesTillRefresh)
        .SetPassing("trainingItems", JArr.MapRequired(training.trainingItems, TrainingItemToJson))
        .Set("history", JArr.Map(training.history ?? [], HistoryToJson))
        .Set("shopPack", training.shopPack == null ? null : TrainingItemToJson(training.shopPack));

    public static JObj TrainingItemToJson(TrainingItem item)
    {
        var json = new JObj(4).Set("type", item?.GetType().Name).Set("isUsed", item?.isUsed);
        return item switch
        {
            BattingSkillGainTrainingItem batting => json.Set("consistency", batting.consistency).Set("aggression", batting.aggression),
            BowlingSkillGainTrainingItem bowling => json.Set("economy", bowling.economy).Set("incisiveness", bowling.incisiveness),
            PlayerAttributeTrainingItem trait => json.Set("attribute", JsonPlayerSerializer.AttributeToJson(trait.attribute)),
            ContractExtensionTrainingItem contract => json.Set("numYears", contract.numYears),
            _ => throw new InvalidOperationException($"Unknown training item type: {item?.GetType().Name ?? "null"}"),
        };
    }

    private int Place(Player player) => JsonGameSerializer.ReferenceIndexOf(userRoster, player);

    private JObj? SlotToJson(PlayerTrainingSlot? slot) => slot == null ? null : new JObj(3)
        .Set("player", Place(slot.player))
        .Set("trainingIndex", slot.trainingIndex)
        .Set("trainingGainFromLastSession", slot.trainingGainFromLastSession);

    private JObj HistoryToJson(TrainingSessionRecord record) => new JObj(5)
        .Set("player", Place(record.player))
        .Set("match", record.match)
        .Set("focus", record.focus)
        .Set("amount", record.amount)
        .Set("manual", record.manual);

    private JObj SessionToJson(TrainingSession session) => new JObj(27)
        .Set("player", Place(session.player))
        .Set("cycle", session.cycle)
        .Set("focus", session.focus)
        .Set("status", session.status)
        .Set("ball", session.ball)
        .Set("phase", session.phase)
        .Set("before", session.before)
        .Set("after", session.after)
        .Set("progress", session.progress)
        .Set("amount", session.amount)
        .Set("matchBonus", session.matchBonus)
        .Set("elapsed", session.elapsed)
        .Set("impact", session.impact)
        .Set("manual", session.manual)
        .Set("matchApplied", session.matchApplied)
        .Set("deliveries", JArr.MapRequired(session.deliveries, n => n))
        .Set("targets", JArr.MapRequired(session.targets, n => n))
        .Set("game", session.game ?? "")
        .Set("paces", JArr.Map(session.paces ?? [], n => n))
        .Set("gaps", JArr.Map(session.gaps ?? [], n => n))
        .Set("spots", JArr.Map(session.spots ?? [], n => n))
        .Set("lines", JArr.Map(session.lines ?? [], n => n))
        .Set("lane", session.lane)
        .Set("landed", session.landed)
        .Set("landingX", session.landingX)
        .Set("landingY", session.landingY)
        .Set("place", session.place);
}
