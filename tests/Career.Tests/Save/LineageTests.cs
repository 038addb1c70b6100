using Kestova.Engine;

namespace Kestova.Career.Tests;

/// <summary>Two files of a career tell which of them holds the other, whatever became of them in between.</summary>
public sealed class LineageTests : IDisposable
{
    private static readonly SaveGameAppStateDefinition slot = SaveGameAppStateDefinition.definition;
    private readonly string persistentPath = GameManager.persistentPath;

    public LineageTests()
    {
        SynchronizationContext.SetSynchronizationContext(null);
        GameManager.persistentPath = Directory.CreateTempSubdirectory("kestova_lineage_").FullName;
        NewProcess.Begin();
        Careers.Begin();
        GameManager.rirerIraz = RirerIrazAppStateDefinition.definition.getEntityAsync().Result;
    }

    public void Dispose()
    {
        Directory.Delete(GameManager.persistentPath, recursive: true);
        GameManager.LeaveCareer();
        GameManager.persistentPath = persistentPath;
    }

    private static string SlotFile => JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1);

    /// <summary>The file after a save; more points stand for what was played.</summary>
    private static string Save(int played = 0)
    {
        GameManager.currentGame.points += played;
        Assert.True(slot.saveGameAsync(false).Result);
        return File.ReadAllText(SlotFile);
    }

    private static void Open(string? file = null)
    {
        if (file != null) JsonSaveExporter.WriteRestoredBase(SaveGameSlot.SLOT_1, file);
        slot.loadGameAsync(SaveGameSlot.SLOT_1).Wait();
    }

    /// <summary>">": the first holds the second and more. "=": the same. "|": both were played on apart.</summary>
    private static void AssertStand(string first, char how, string second)
    {
        Lineage one = Lineage.Of(first), other = Lineage.Of(second);
        Assert.Equal(how, (one.Holds(other), other.Holds(one)) switch { (true, true) => '=', (true, false) => '>', (false, true) => '<', _ => '|' });
    }

    [Fact]
    public void Each_save_holds_those_before_it_until_careers_part()
    {
        string founded = Save(), played = Save(1), same = Save();
        AssertStand(played, '>', founded);
        AssertStand(same, '=', played);
        Open();
        AssertStand(Save(), '=', played);
        string next = Save(1);
        AssertStand(next, '>', played);

        // From the same file twice, as two computers do it, or one that had an older file put back. The second time it says the same as the first.
        Open(played);
        string apart = Save(1);
        AssertStand(apart, '|', next);
        AssertStand(apart, '>', played);
        Open(next);
        AssertStand(Save(1), '>', next);

        Careers.Begin();
        AssertStand(Save(), '|', next);
    }

    [Fact]
    public void What_older_games_wrote_is_known_by_its_text()
    {
        string old = JsonGameSerializer.ToJsonString(GameManager.currentGame);
        AssertStand(old, '=', old);
        AssertStand(old, '|', old.Replace("\"points\":0", "\"points\":1"));
        // Opened and saved again at another computer, without a change.
        AssertStand($"{old[..^1]},\"profileSaves\":4,\"gameVersion\":\"0.9.0\"}}", '=', $"{old[..^1]},\"profileSaves\":5,\"gameVersion\":\"0.9.0\"}}");
        Open(old);
        // The update itself is no change.
        string updated = Save();
        AssertStand(updated, '=', old);
        AssertStand(Save(1), '>', updated);
    }

    /// <summary>Another version may write the same in another way.</summary>
    [Fact]
    public void An_update_of_the_game_is_no_change()
    {
        string before = Save(1), made = before[before.IndexOf("\"made\"", StringComparison.Ordinal)..], older = before.Replace(made, "\"made\":\"12\",\"gameVersion\":\"0.9.0\"}");
        Open(older);
        AssertStand(Save(), '=', before);
        AssertStand(Save(1), '>', before);
    }

    /// <summary>The one that began first may land last, and then not at all.</summary>
    [Fact]
    public async Task Of_two_saves_side_by_side_the_file_holds_both()
    {
        string before = Save();
        Game game = GameManager.currentGame;
        game.points++;
        Task<bool> first = JsonSaveExporter.ExportAsync(game, SaveGameSlot.SLOT_1);
        game.points++;
        Assert.True(JsonSaveExporter.Export(game, SaveGameSlot.SLOT_1) & await first);
        string both = await File.ReadAllTextAsync(SlotFile);
        AssertStand(both, '>', before);
        AssertStand(Save(), '=', both);
        AssertStand(Save(1), '>', both);
    }

    [Fact]
    public void A_thousand_sittings_are_remembered()
    {
        var lines = new List<Lineage> { Lineage.None };
        for (int sitting = 1; sitting <= Lineage.Most + 1; sitting++) lines.Add(lines[^1].Then((ulong)sitting, 3));
        Lineage last = Lineage.Of($"{{\"points\":0{lines[^1].Member}}}");
        Assert.True(last.Holds(lines[2]));
        Assert.False(last.Holds(lines[1]));
        Assert.False(lines[2].Holds(last));
    }
}
