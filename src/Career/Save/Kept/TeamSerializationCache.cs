using System.Runtime.CompilerServices;

namespace Kestova.Career;

/// <summary>The texts of clubs that did not change since they were written. Main thread only.</summary>
public static class TeamSerializationCache
{
    /// <summary>How many club texts one save may newly keep, so that no save writes the whole league twice.</summary>
    public const int KeptAfreshPerSave = 10;

    private sealed class Entry
    {
        public JRaw? json;
        public int[] numbers = [];
        public object?[] others = [];
    }

    private static readonly ConditionalWeakTable<Team, Entry> entries = [];
    private static readonly TeamStamp scratch = new();

    /// <summary>The club's kept text, made when there is none or the club has changed.</summary>
    public static JRaw ToJson(Team team)
    {
        Entry? entry = Stamped(team, out bool asNoted);
        return asNoted && entry!.json != null ? entry.json : Keep(team, entry);
    }

    /// <summary>
    /// A changed club is written and only its stamp noted: most likely it changes again before the next
    /// save. Its text is kept once it was the same in two saves.
    /// </summary>
    public static object ToJsonOrWritten(Team team, ref int mayKeep)
    {
        Entry? entry = Stamped(team, out bool asNoted);
        if (!asNoted)
        {
            Note(team, entry);
            return JsonPlayerSerializer.TeamToJson(team);
        }
        if (entry!.json != null) return entry.json;
        if (mayKeep < 1) return JsonPlayerSerializer.TeamToJson(team);
        mayKeep--;
        return Keep(team, entry);
    }

    public static void ClearAll() => entries.Clear();

    private static Entry? Stamped(Team team, out bool asNoted)
    {
        scratch.Clear();
        JsonPlayerSerializer.StampTeam(scratch, team);
        entries.TryGetValue(team, out Entry? entry);
        asNoted = entry != null && scratch.Matches(entry.numbers, entry.others);
        return entry;
    }

    private static Entry Note(Team team, Entry? entry)
    {
        if (entry == null) entries.Add(team, entry = new Entry());
        scratch.CopyTo(ref entry.numbers, ref entry.others);
        entry.json = null;
        return entry;
    }

    private static JRaw Keep(Team team, Entry? entry) =>
        Note(team, entry).json = new JRaw(JsonWriter.Serialize(JsonPlayerSerializer.TeamToJson(team)));
}
