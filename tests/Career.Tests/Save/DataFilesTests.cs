/*
 * Checks how the game treats a data folder that may also hold files of other programs: which
 * leftovers it clears, when it regards the folder as taken, and whose access rights it changes.
 * Each test lays out files through At in the test folder, calls one DataFiles method and looks at
 * the result on disk.
 */
using Kestova.Engine;

namespace Kestova.Career.Tests;

/// <summary>Whoever starts the game may name any folder for it.</summary>
public sealed class DataFilesTests : FolderTest
{
    [Fact]
    public void Only_what_the_game_left_unfinished_is_cleared()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        string[] kept =
        [
            At("notes_temp", "his"), At("letters/of_1998_temp", "his"), At("settings.json.old_temp", "his"), At("settings.json", "ours"), At("velk_export/SLOT_1.json.earlier", "ours"),
            At("elsewhere/SLOT_1.json.77_temp", "another folder's"),
        ];
        // These have one of the game's file names followed by a number and _temp. Among the kept
        // ones, settings.json.old_temp lacks the number and notes_temp the game's name.
        string[] left = [At("settings.json.123_temp", "ours"), At("velk_export/SLOT_1.json.earlier.9_temp", "ours")];
        DataFiles.ClearRemains(folder);
        Assert.All(kept, path => Assert.True(File.Exists(path), path));
        Assert.All(left, path => Assert.False(File.Exists(path), path));
        Directory.Delete(At("velk_export"), recursive: true);
        // The export folder is now a link to a place whose SLOT_1.json.77_temp fits the pattern,
        // so only the link can keep it from being cleared.
        Directory.CreateSymbolicLink(At("velk_export"), At("elsewhere"));
        DataFiles.ClearRemains(folder);
        // The last two are left out: the test has just deleted the one in velk_export itself, and
        // the other gets its own message below.
        Assert.All(kept[..^2], path => Assert.True(File.Exists(path), path));
        Assert.True(File.Exists(kept[^1]), "cleared through a link");
        // The folder itself may be one, however it is written.
        string again = At("settings.json.123_temp", "ours");
        // A link given as the folder itself is followed, unlike one found inside it, and the
        // separator at the end must not change that.
        Directory.CreateSymbolicLink(At("link"), folder);
        DataFiles.ClearRemains(At("link") + Path.DirectorySeparatorChar);
        Assert.False(File.Exists(again));
    }

    [Theory]
    [InlineData("""{ "editor.fontSize": 13 }""", null, "", true)]
    [InlineData("""{ "volume": 80 } // damaged, or not ours""", null, "", true)]
    [InlineData("""{ "window_width": 450, "sound_enabled": true, "font.size": 13 }""", null, "", true)]
    [InlineData("""{ "sound_enabled": 0, "cloud_folder": "/home/a""", null, "", false)]
    [InlineData("""{ "window_width": 450 }""", "in_use", "", false)]
    [InlineData("""{ "window_width": 450, "skier_look_turn": 2 }""", null, "", false)]
    [InlineData("""{ "time_uri": "https""", null, "", false)]
    [InlineData("""{ "volume": 80 }""", "in_use", "", false)]
    [InlineData("""{ "volume": 80 }""", "in_use", "by him", true)]
    [InlineData("""{ "volume": 80 }""", "rando_shit.json.earlier", "", false)]
    [InlineData("""{ "volume": 80 }""", "letter.txt", "", true)]
    [InlineData("""{ "volume": 80 }""", "savedGames.gd", "{}", true)]
    [InlineData("", "savedGames.gd", "no career", true)]
    [InlineData("", "savedGames.gd", "{}", false)]
    [InlineData("", "savedGames.gd", "null", false)]
    [InlineData("", null, "", false)]
    public void Another_program_s_files_are_told_from_the_game_s(string settings, string? beside, string text, bool taken)
    {
        At(DataFiles.Settings, settings);
        if (beside != null) At(beside, text);
        // A volume setting alone does not prove the folder to be the game's: with nothing beside
        // it, or with letter.txt, the folder is taken, but an empty in_use makes it free. An
        // in_use with text in it does not.
        Assert.Equal(taken, DataFiles.TakenName(folder) != null);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void A_data_folder_is_closed_to_others_unless_the_player_chose_it(bool isNamed, bool isLink, bool closed)
    {
        if (OperatingSystem.IsWindows()) return;
        // These are the modes 755, 644 and 700 in octal.
        const UnixFileMode all = (UnixFileMode)0b111_101_101, some = (UnixFileMode)0b110_100_100, own = (UnixFileMode)0b111_000_000;
        string[] ours = [At($"data/{DataFiles.InUse}", ""), At($"data/{DataFiles.Settings}", "{}"), At($"data/{DataFiles.Career}", "{}")];
        string theirs = At("data/letter.txt", "his"), data = At("data");
        foreach (string path in ours.Append(theirs)) File.SetUnixFileMode(path, some);
        File.SetUnixFileMode(data, all);
        if (isLink) Directory.CreateSymbolicLink(At("link"), data);
        DataFiles.CloseToOthers(isLink ? At("link") : data, isNamed);
        Assert.Equal(closed ? own : all, File.GetUnixFileMode(data));
        // The game's own files lose access for others in all three cases: 644 & 700 leaves 600.
        // Only the folder's mode depends on whether it was named or linked.
        foreach (string path in ours) Assert.Equal(some & own, File.GetUnixFileMode(path));
        Assert.Equal(some, File.GetUnixFileMode(theirs));
    }
}
