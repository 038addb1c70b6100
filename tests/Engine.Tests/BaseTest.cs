/*
 * Checks the services below the game: seeded numbers, digests, the claim that keeps a second start
 * from opening another window, compiling ahead, and the settings file. The settings tests write a
 * file, open it, change it and open it again, so that what they compare comes from the disk and
 * not from memory. DeviceSettings is static: each of these tests ends with Open(null) before it
 * deletes its file.
 */
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Xunit;

namespace Kestova.Engine.Tests;

public sealed class BaseTest
{
    /// <summary>Careers are made from these numbers: another runtime must not bring others.</summary>
    [Fact]
    public void Seeded_numbers_stay_the_same_for_ever()
    {
        var random = new SeededRandom(20260927);
        Assert.Equal([1889745572, 18808687, 895426984], [random.Next(), random.Next(), random.Next()]);
    }

    [Fact]
    public void A_borrowed_draw_leaves_no_trace_and_bounds_may_be_the_wrong_way_round()
    {
        var before = Chance.State;
        int[] Draw() => [.. Enumerable.Range(0, 5).Select(_ => Chance.Below(0, 1_000_000))];
        var first = Draw();
        // Putting the state back replays the same five numbers, so code can draw in between
        // without changing what follows.
        Chance.State = before;
        Assert.Equal(first, Draw());
        // With 5 and 3 swapped the result still lies from 3 to 5, and equal bounds give that
        // number instead of an error.
        for (int i = 0; i < 50; i++) Assert.InRange(Chance.Below(5, 3), 3, 5);
        Assert.Equal(4, Chance.Below(4, 4));
    }

    /// <summary>Careers are sealed and backups told apart by them.</summary>
    [Fact]
    public void Hashes_of_our_own_are_everybody_s()
    {
        var bytes = new byte[300];
        new Random(1).NextBytes(bytes);
        // Both digests work in blocks of 64 bytes and add the length at the end, so a text of 56
        // to 63 bytes spills into one more block. Lengths from 0 to 300 pass this edge several
        // times, and the platform's own digests give the expected values.
        for (int length = 0; length <= bytes.Length; length++)
        {
            var text = bytes.AsSpan(0, length);
            Assert.Equal(SHA256.HashData(text), Digest.Sha256(text));
            Assert.Equal(MD5.HashData(text), Digest.Md5(text));
        }
    }

    [Fact]
    public void A_second_start_finds_the_window_however_its_folder_is_written()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        var folder = Directory.CreateTempSubdirectory("kestova").FullName;
        string careers = Path.Combine(folder, "disk", "careers"), link = Path.Combine(folder, "link");
        Directory.CreateDirectory(careers);
        // The target is relative to the folder that holds the link, so link/careers and
        // disk/careers are the same place.
        Directory.CreateSymbolicLink(link, "disk");
        using var only = OnlyGame.Claim(careers);
        only!.Listen(careers, () => { });
        // A separator at the end and the way through the link both find the window. The folder
        // above is another place, and nobody listens there.
        Assert.Equal([true, true, false], new[] { careers + Path.DirectorySeparatorChar, Path.Combine(link, "careers"), folder }.Select(OnlyGame.Knock));
    }

    /// <summary>As who clicks the icon again because no window opened at once.</summary>
    [Fact]
    public async Task A_second_start_that_was_there_before_the_window_keeps_no_later_one_from_finding_it()
    {
        string folder = Directory.CreateTempSubdirectory("kestova").FullName;
        using var only = OnlyGame.Claim(folder);
        var early = Task.Run(() => OnlyGame.Knock(folder));
        // Gives the early knock time to be waiting before anyone listens.
        await Task.Delay(100);
        only!.Listen(folder, () => { });
        // The parts are evaluated from left to right: the early knock is answered first, then two
        // more must still get through, so one answer must not end the listening.
        Assert.Equal((true, true, true), (await early, OnlyGame.Knock(folder), OnlyGame.Knock(folder)));
    }

    private sealed class Routine : IDisposable { public void Dispose() => GC.KeepAlive(this); }

    /// <summary>Each step of a routine is called in this way.</summary>
    [Fact]
    public void Code_is_compiled_ahead_also_where_only_an_interface_calls_it()
    {
        // Has to run before the first call, and Dispose is called through the interface only, so
        // nothing else here names it directly.
        CodeAhead.Compile(typeof(Routine));
        IDisposable routine = new Routine();
        // Counts for this thread only, as tests on other threads compile methods meanwhile. If
        // Dispose were compiled at its first call, the second count would be higher.
        long compiled = System.Runtime.JitInfo.GetCompiledMethodCount(currentThread: true);
        routine.Dispose();
        Assert.Equal(compiled, System.Runtime.JitInfo.GetCompiledMethodCount(currentThread: true));
    }

    /// <summary>
    /// The first text breaks off in the middle of a name; the second is valid JSON, but a list and
    /// not an object.
    /// </summary>
    [Theory, ProvokesErrors]
    [InlineData("{ \"sound\": 0, \"na")]
    [InlineData("[1]")]
    public void Damaged_settings_count_as_empty_and_are_set_aside(string damaged)
    {
        var folder = Directory.CreateTempSubdirectory("kestova").FullName;
        var file = Path.Combine(folder, "settings.json");
        try
        {
            File.WriteAllText(file, damaged);
            DeviceSettings.Open(file);
            Assert.False(DeviceSettings.Has("sound"));
            // The damaged text is kept word for word, so the player can still rescue something
            // from it.
            Assert.Equal(damaged, File.ReadAllText(file + ".damaged"));
            DeviceSettings.Set("sound", 0);
            DeviceSettings.Open(file);
            Assert.True(DeviceSettings.Has("sound"));
            // Those that were set aside before stay.
            File.WriteAllText(file, "{");
            // The second damaged file gets a number in its name, as ".damaged" is taken.
            DeviceSettings.Open(file);
            Assert.Equal((damaged, "{"), (File.ReadAllText(file + ".damaged"), File.ReadAllText(file + ".1.damaged")));
        }
        finally
        {
            DeviceSettings.Open(null);
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>
    /// Each value is valid JSON, but neither text nor a whole number that fits an int.
    /// </summary>
    [Theory]
    [InlineData("1.5"), InlineData("[\"/backups\"]"), InlineData("{\"on\":1}"), InlineData("1e20")]
    public void What_no_setting_can_be_costs_only_its_own_line(string value)
    {
        var file = Path.GetTempFileName();
        try
        {
            // With a letter as older editors write it.
            File.WriteAllText(file, $"{{ \"name\": \"José\", \"folder\": \"/backups\", \"sound\": {value} }}", Encoding.Latin1);
            // In Latin1 the é is a single byte that is not valid UTF-8. The settings around it
            // must be read all the same.
            DeviceSettings.Open(file);
            // The unusable value counts as missing, so both getters return the fallback they are
            // given.
            Assert.Equal(("/backups", false, 7, "none"), (DeviceSettings.GetText("folder"), DeviceSettings.Has("sound"), DeviceSettings.GetInt("sound", 7), DeviceSettings.GetText("sound", "none")));
            DeviceSettings.Set("speed", 2);
            // Set writes the file anew and must carry the odd value over as it was spelled: 1e20
            // may not come back as a long number. Spaces are removed because the layout may
            // change.
            Assert.Contains(value, Regex.Replace(File.ReadAllText(file), @"\s", ""), StringComparison.Ordinal);
        }
        finally
        {
            DeviceSettings.Open(null);
            File.Delete(file);
        }
    }

    [Fact, ProvokesErrors]
    public void Settings_that_another_program_holds_at_the_start_are_neither_lost_nor_in_the_way()
    {
        var folder = Directory.CreateTempSubdirectory("kestova").FullName;
        var file = Path.Combine(folder, "settings.json");
        try
        {
            // As a player may write them.
            File.WriteAllText(file, "{ \"folder\": \"/backups\", // mine\n \"sound\": true, }", Encoding.Unicode);
            // Nobody else may open the file during this block, so Open cannot read it and Set
            // cannot save.
            using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
            {
                DeviceSettings.Open(file);
                DeviceSettings.Set("sound", 0);
            }
            // The first change after the file is free has to bring together three things: what
            // stands in the file, the sound set while it was held, and the new speed.
            DeviceSettings.Set("speed", 2);
            DeviceSettings.Open(file);
            // The folder comes from the file, and the later 0 wins over the true written there.
            // The fallback 9 would show that the sound was lost.
            Assert.Equal(("/backups", 0, 2), (DeviceSettings.GetText("folder"), DeviceSettings.GetInt("sound", 9), DeviceSettings.GetInt("speed")));

            // Who held it took it away.
            using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None)) DeviceSettings.Open(file);
            File.Delete(file);
            // With the file gone there is nothing to merge, and Set has to make a new one.
            DeviceSettings.Set("speed", 3);
            DeviceSettings.Open(file);
            Assert.Equal(3, DeviceSettings.GetInt("speed"));
        }
        finally
        {
            DeviceSettings.Open(null);
            Directory.Delete(folder, recursive: true);
        }
    }
}
