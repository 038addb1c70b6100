/*
 * Converts the board's objectives to JSON and back. ToJson writes the board with its two lists,
 * current and waiting, and sends each entry through ObjectiveToJson; FromJson takes the same path
 * in reverse through Objectives and ObjectiveFromJson. The two classes share nothing but the key
 * names, so a key that changes on one side has to change on the other.
 */
namespace Kestova.Career;

public static class JsonBoardSerializer
{
    public static JObj? ToJson(BoardObjectives? board) => board == null ? null : new JObj(8)
        .Set("current", JArr.MapRequired(board.current, ObjectiveToJson))
        .Set("waiting", JArr.MapRequired(board.waiting, ObjectiveToJson))
        .Set("allThreeClaimed", board.allThreeClaimed)
        .Set("allThreeWaiting", board.allThreeWaiting)
        .SetPassing("seen", board.seen)
        .Set("year", board.year)
        .Set("championsLeague", board.championsLeague)
        .Set("lastFansKind", board.lastFansKind);

    /// <summary>
    /// The text given is written only if it has characters, and Text turns its absence back into
    /// "". Its length is read here, so it must not be null.
    /// </summary>
    public static JObj ObjectiveToJson(BoardObjective objective) => new JObj(12)
        .Set("slot", objective.slot)
        .Set("kind", objective.kind)
        .Set("title", objective.title)
        .Set("target", objective.target)
        .Set("progress", objective.progress)
        .Set("rank", objective.rank)
        .Set("team", objective.team)
        .Set("reward", objective.reward)
        .Set("result", objective.result)
        .Set("claimed", objective.claimed)
        .Set("season", objective.season)
        .Set("doneLine", objective.doneLine)
        .Also(json => { if (objective.given.Length > 0) json.Set("given", objective.given); });
}

public static class JsonBoardDeserializer
{
    /// <summary>
    /// ToJson answers null for a null board, but this method has no such case and builds a board. A
    /// caller who must tell the two apart looks at the map first.
    /// </summary>
    public static BoardObjectives FromJson(Dictionary<string, object?>? map) => new()
    {
        current = Objectives(J.Get(map, "current")),
        waiting = Objectives(J.Get(map, "waiting")),
        allThreeClaimed = J.Bool(J.Get(map, "allThreeClaimed")),
        allThreeWaiting = J.Int(J.Get(map, "allThreeWaiting")),
        seen = J.Bool(J.Get(map, "seen")),
        year = J.Int(J.Get(map, "year")),
        championsLeague = J.Bool(J.Get(map, "championsLeague")),
        lastFansKind = J.Str(J.Get(map, "lastFansKind")) ?? "",
    };

    public static BoardObjective ObjectiveFromJson(Dictionary<string, object?> map) => new()
    {
        slot = Text(map, "slot"),
        kind = Text(map, "kind"),
        title = Text(map, "title"),
        target = J.Int(J.Get(map, "target")),
        progress = J.Int(J.Get(map, "progress")),
        rank = J.Int(J.Get(map, "rank")),
        team = J.Name(J.Get(map, "team")) ?? "",
        reward = J.Int(J.Get(map, "reward")),
        result = J.Int(J.Get(map, "result")),
        claimed = J.Bool(J.Get(map, "claimed")),
        season = Text(map, "season"),
        doneLine = Text(map, "doneLine"),
        given = Text(map, "given"),
    };

    /// <summary>
    /// Entries that aren't JSON objects are dropped and the rest keep their order: an object, a
    /// null and a number give a list of one objective.
    /// </summary>
    private static List<BoardObjective> Objectives(object? value) =>
        [.. J.ArrOrEmpty(value).OfType<Dictionary<string, object?>>().Select(ObjectiveFromJson)];

    private static string Text(Dictionary<string, object?> map, string key) => J.Str(J.Get(map, key)) ?? "";
}
