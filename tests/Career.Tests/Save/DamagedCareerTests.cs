/*
 * Feeds damaged saves to the deserializer and checks that each is refused with an accepted kind of
 * exception or gives a career that can be played and saved. The tests start from the text of a
 * good career and damage it as raw text, as a parsed tree or by replacing names and numbers. Open
 * is the common judge for random damage; tests of names and limits call the deserializer
 * themselves, since they expect one definite outcome.
 */
using System.Text.RegularExpressions;

namespace Kestova.Career.Tests;

/// <summary>
/// Files are cut, scribbled on and edited by hand. Each either opens as a career that goes on and can be
/// saved again, or fails with a sentence.
/// </summary>
public sealed class DamagedCareerTests : IDisposable
{
    /// <summary>
    /// Holds wrong types, empty containers, null and numbers out of range. The two containers are
    /// shared between rounds, so nothing may be added to them.
    /// </summary>
    private static readonly object?[] wrongValues = [null, "x", "", -1, 999_999, long.MaxValue, 0.5, true, new List<object?>(), new Dictionary<string, object?>()];

    private readonly HeadlessCareer career = new(LeagueType.NEW_ZEALAND);
    /// <summary>
    /// The fixed seed gives each test the same damage on every run, so a failure can be repeated
    /// from its message.
    /// </summary>
    private readonly Random random = new(5);

    public void Dispose() => career.Dispose();

    /// <summary>Damaged files for each test. Now and then it is worth asking for thousands.</summary>
    private static readonly int Times = int.TryParse(Environment.GetEnvironmentVariable("DAMAGED_CAREERS"), out int asked) ? asked : 60;

    [Fact]
    public void Cut_and_scribbled_files()
    {
        career.PlayNextMatch();
        string good = JsonGameSerializer.ToJsonString(career.Game);
        for (int i = 0; i < Times; i++)
        {
            int at = random.Next(good.Length), length = random.Next(1, 30);
            // Four kinds in turn: cut off the rest, drop up to 29 characters, overwrite one with
            // any ASCII character, or repeat a piece from elsewhere. For i = 6 the remainder is 2,
            // so one character is overwritten and the length stays the same.
            string damaged = (i % 4) switch
            {
                0 => good[..at],
                1 => good.Remove(at, Math.Min(length, good.Length - at)),
                2 => good[..at] + (char)random.Next(128) + good[(at + 1)..],
                _ => good.Insert(at, good.Substring(random.Next(good.Length - length), length)),
            };
            Open(damaged, $"damage {i} at {at}");
        }
    }

    [Fact]
    public void Files_with_wrong_values()
    {
        // A finished season, a change of season and one more match put past and present into the
        // tree, so the random walk has more kinds of members to hit.
        career.PlaySeason();
        career.ChangeSeason();
        career.PlayNextMatch();
        var root = JsonReader.ParseObject(JsonGameSerializer.ToJsonString(career.Game))!;
        for (int i = 0; i < Times; i++)
        {
            // Walks down to a random member, wherever it lies, and puts something else there for a moment.
            object node = root;
            string path = "";
            while (true)
            {
                var map = node as Dictionary<string, object?>;
                var list = node as List<object?>;
                int count = map?.Count ?? list!.Count;
                // An empty container offers nothing to replace, so this round ends without opening
                // a file.
                if (count == 0) break;
                int pick = random.Next(count);
                string? key = map?.ElementAt(pick).Key;
                object? was = key != null ? map![key] : list![pick];
                path += $"/{key ?? $"{pick}"}";
                // A container is entered four times in five and otherwise replaced whole. A plain
                // value ends the walk at once, without a draw from random.
                if (was is Dictionary<string, object?> or List<object?> && random.Next(5) > 0)
                {
                    node = was;
                    continue;
                }
                object? wrong = wrongValues[random.Next(wrongValues.Length)];
                Put(wrong);
                Open(JsonWriter.Serialize(Tree(root)), $"{path} = {JsonWriter.Serialize(Tree(wrong))}");
                // The tree is parsed once for all rounds, so the old value must go back or damage
                // would pile up and the reported path would no longer explain a failure.
                Put(was);
                break;

                void Put(object? value)
                {
                    if (key != null) map![key] = value;
                    else list![pick] = value;
                }
            }
        }
    }

    [Fact]
    public void Matches_of_an_unknown_kind()
    {
        string good = JsonGameSerializer.ToJsonString(career.Game), damaged = good.Replace("\"matchType\":\"league\"", "\"matchType\":\"x\"");
        // Guards the test itself: if the saved form of matchType changed, Replace would find
        // nothing and an undamaged file would be opened.
        Assert.NotEqual(good, damaged);
        Open(damaged, "unknown kinds of matches");
    }

    /// <summary>A page tries again and again to fit a name, and nobody has to open the career for that: its backup lies in a folder for all.</summary>
    [Fact]
    public void Names_without_end_are_cut_and_still_name_the_same()
    {
        career.PlayNextMatch();
        string rival = career.Game.transferMarket.listings[0].club, man = career.Game.transferMarket.listings[0].player, text = JsonGameSerializer.ToJsonString(career.Game);
        // The quotes limit the replacement to whole strings, and all places that hold a name
        // change alike. Three different letters keep the names distinct after they are cut.
        foreach (var (name, letter) in new[] { (rival, 'W'), (man, 'M'), (career.Club.name, 'Q') }) text = text.Replace($"\"{name}\"", $"\"{new string(letter, 100_000)}\"");
        Game read = JsonGameDeserializer.FromJsonString(text);
        // Each name had 100,000 letters, so a result within twice the normal size shows that they
        // were cut wherever they are stored.
        Assert.InRange(JsonGameSerializer.ToJsonString(read).Length, 0, JsonGameSerializer.ToJsonString(career.Game).Length * 2);
        Assert.Equal(new string('Q', Names.Longest), read.playerTeam.name);
        var listing = read.transferMarket.listings[0];
        // Listings refer to club and player by name; both sides have to be cut to the same length
        // or this lookup fails.
        Assert.Contains(read.league.teams.Find(team => team.name == listing.club)!.players, player => player.name == listing.player);
    }

    /// <summary>The calendar walks through all years, a chart through all runs, and a page has a row for each player.</summary>
    [Fact]
    public void Numbers_and_lists_without_end_are_damage()
    {
        career.PlayNextMatch();
        string good = JsonGameSerializer.ToJsonString(career.Game);
        // One key is damaged at a time, in all its places, so each limit has to be enforced on its
        // own.
        foreach (var (key, endless) in new[] { ("startingYear", -2_000_000_000), ("currentYear", 2_000_000_000), ("number", 100_000_000), ("runsScored", 100_000_000) })
        {
            string damaged = Regex.Replace(good, $"\"{key}\":\\d+", $"\"{key}\":{endless}");
            Assert.NotEqual(good, damaged);
            Assert.Throws<FormatException>(() => JsonGameDeserializer.FromJsonString(damaged));
        }
        var root = JsonReader.ParseObject(good)!;
        var squad = (List<object?>)((Dictionary<string, object?>)((List<object?>)((Dictionary<string, object?>)root["league"]!)["teams"]!)[0]!)["players"]!;
        // The same player object is added 1001 times, so the entries are valid in themselves and
        // the length of the list is what must be refused.
        squad.AddRange(Enumerable.Repeat(squad[0], 1001));
        Assert.Throws<FormatException>(() => JsonGameDeserializer.FromJson(root));
    }

    private void Open(string text, string damage)
    {
        Game read;
        try
        {
            read = JsonGameDeserializer.FromJsonString(text);
        }
        catch (Exception error)
        {
            // The "and not" binds only to ArgumentException, so its other subclasses pass too. A
            // NullReferenceException, InvalidCastException or KeyNotFoundException fails the test,
            // as it would mean the damage was met by accident and not by a check.
            Assert.True(error is FormatException or InvalidOperationException or ArgumentException and not ArgumentNullException, $"{damage}: {error}");
            return;
        }
        // The career read becomes the open one in place of the test's own, so a test has to finish
        // playing its career before the first call.
        GameManager.OpenCareer(read);
        Exception? failure = Record.Exception(() =>
        {
            // Saved before and after the match, because damage may show only in the writing or
            // only once play has touched it. Without a next fixture the match is skipped.
            JsonGameSerializer.ToJsonString(read);
            if (read.getUserNextFixture() is { } fixture) new MatchController(fixture, fixture.homeTeam).simulateGame();
            JsonGameSerializer.ToJsonString(read);
        });
        Assert.True(failure == null, $"{damage} opens, but doesn't go on: {failure}");
    }

    /// <summary>
    /// Turns the reader's dictionaries and lists into the writer's JObj and JArr, level by level;
    /// plain values pass unchanged.
    /// </summary>
    private static object? Tree(object? value) => value switch
    {
        Dictionary<string, object?> map => map.Aggregate(new JObj(), (json, member) => json.Set(member.Key, Tree(member.Value))),
        List<object?> list => JArr.Map(list, Tree),
        _ => value,
    };
}
