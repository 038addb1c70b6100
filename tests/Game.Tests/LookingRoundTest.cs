using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>
/// Who only opens his career, looks round and comes back on other days has done nothing, so no question about the backup may come
/// of it at his other computer. A member that changes all the same is set by <see cref="JObj.SetPassing"/>.
/// </summary>
public sealed class LookingRoundTest() : PageTest("new")
{
    private static readonly Scene[] pages = [Scene.ROSTER_USER, Scene.BOWLING_LINEUP, Scene.MARKET, Scene.SPONSORS, Scene.FINANCES_LANDING, Scene.FINANCES, Scene.LOANS, Scene.TRAINING,
        Scene.YOUTH_ACADEMY, Scene.YOUTH_CANDIDATES, Scene.STADIUM, Scene.CALENDAR, Scene.STANDINGS, Scene.STATISTICS, Scene.CHALLENGES, Scene.INVESTMENTS, Scene.MY_CLUB, Scene.SETTINGS, Scene.PREVIEW];

    [Theory]
    [InlineData("mid-season"), InlineData("window-shutting")]
    public void Looking_round_leaves_the_career_as_it_was(string state)
    {
        PlayedCareers.Open(state);
        RirerIrazAppStateDefinition.definition.entity = GameManager.rirerIraz;
        Come(hours: 0);
        var changed = new SortedDictionary<string, string>();
        JObj before = JsonGameSerializer.GameToJson(career);
        foreach (var page in pages)
        {
            Open(page);
            Shut();
            Open(Scene.MAIN_MENU);
            Shut();
            Compare(page.name);
        }
        foreach (int hours in new[] { 5, 24 * 9 })
        {
            Save();
            NewProcess.Begin();
            Scene.load(Scene.START_MENU_QOV);
            Until(() => QovSaveGameSlot.shown is { continueButton.On: true });
            Come(hours);
            Compare($"{hours} hours later");
        }
        Assert.True(changed.Count == 0, string.Join("\n", changed.Select(one => $"{one.Key}, {one.Value}")));

        void Compare(string when)
        {
            JObj now = JsonGameSerializer.GameToJson(career);
            foreach (string member in Differences("", before, now)) changed.TryAdd(member, when);
            before = now;
        }
    }

    /// <summary>The members that differ, as "section.member".</summary>
    private static IEnumerable<string> Differences(string at, object? a, object? b)
    {
        if (a is JPassing || b is JPassing) return [];
        if (a is JObj one && b is JObj other && at.Count(letter => letter == '.') < 2)
            return one.Entries.Concat(other.Entries).Select(entry => entry.Key).Distinct().SelectMany(key => Differences($"{at}.{key}", Value(one, key), Value(other, key)));
        return JsonWriter.Serialize(a) == JsonWriter.Serialize(b) ? [] : [at[1..]];

        static object? Value(JObj of, string key) => of.Entries.Find(entry => entry.Key == key).Value;
    }

    private void Come(int hours)
    {
        DezodOdaPrefab.Instantiate();
        (DezodOdaPrefab.prefab!.timerInitialised, DezodOdaPrefab.prefab.currentDatetime) = (true, new DateTime(2026, 12, 1, 8, 0, 0).AddHours(hours));
        if (hours == 0) Open(Scene.MAIN_MENU);
        else
        {
            QovSaveGameSlot.shown!.continueGame();
            Until(() => Pages.Name != Scene.START_MENU_QOV.name);
            host.Run(1);
        }
        Shut();
    }

    /// <summary>No answer and no reward: that would be something that he did.</summary>
    private void Shut()
    {
        while (Overlay.AnyOpen)
        {
            Overlay.AllOpen[^1].Node.Destroy();
            host.Run(.3);
        }
    }

    private void Save()
    {
        var saved = SaveGameAppStateDefinition.definition.saveGameAsync(false);
        Until(() => saved.IsCompleted);
        Assert.True(saved.Result);
    }
}
