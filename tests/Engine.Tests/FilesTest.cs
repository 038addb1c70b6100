using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>A data folder may hold anything, and so may a folder that is shared with others.</summary>
public sealed class FilesTest : IDisposable
{
    private const long MOST = 1000;

    private readonly string folder = Directory.CreateTempSubdirectory("kestova-files-").FullName;

    public void Dispose() => Directory.Delete(folder, recursive: true);

    private string At(string name, string? text = null)
    {
        string path = Path.Combine(folder, name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        if (text != null) File.WriteAllText(path, text);
        return path;
    }

    [Fact]
    public void Only_what_the_game_left_unfinished_is_cleared()
    {
        string[] kept =
        [
            At("notes_temp", "his"), At("letters/of_1998_temp", "his"), At("settings.json.old_temp", "his"), At("settings.json", "ours"), At("velk_export/SLOT_1.json.earlier", "ours"),
            At("elsewhere/SLOT_1.json.77_temp", "another folder's"),
        ];
        string[] left = [At("settings.json.123_temp", "ours"), At("velk_export/SLOT_1.json.earlier.9_temp", "ours")];
        DataFiles.ClearRemains(folder);
        Assert.All(kept, path => Assert.True(File.Exists(path), path));
        Assert.All(left, path => Assert.False(File.Exists(path), path));
        Directory.Delete(At("velk_export"), recursive: true);
        Directory.CreateSymbolicLink(At("velk_export"), At("elsewhere"));
        DataFiles.ClearRemains(folder);
        Assert.All(kept[..^2], path => Assert.True(File.Exists(path), path));
        Assert.True(File.Exists(kept[^1]), "cleared through a link");
        // The folder itself may be one, however it is written.
        string again = At("settings.json.123_temp", "ours");
        Directory.CreateSymbolicLink(At("link"), folder);
        DataFiles.ClearRemains(At("link") + Path.DirectorySeparatorChar);
        Assert.False(File.Exists(again));
    }

    [Fact]
    public void Nothing_is_written_into_a_file_that_a_link_leads_to()
    {
        string his = At("his", "his");
        File.CreateSymbolicLink(At("planted"), his);
        Assert.Throws<IOException>(() => Files.Create(At("planted")));
        Assert.Throws<IOException>(() => Files.Create(his));
        Files.Remove(At("planted"));
        Assert.Equal("his", File.ReadAllText(his));
    }

    [Fact]
    public void A_file_that_the_player_keeps_elsewhere_is_written_there()
    {
        string real = At("disk/career", "old");
        File.CreateSymbolicLink(At("career"), real);
        Files.WriteAtomically(At("career"), "new"u8);
        Assert.Equal("new", File.ReadAllText(real));
        Assert.Equal(real, new FileInfo(At("career")).LinkTarget);
        Assert.Equal([real], Directory.GetFiles(At("disk")));
    }

    [Fact]
    public void Files_whose_disk_is_away_count_as_there()
    {
        string link = At("careers"), career = Path.Combine(link, "SLOT_1.json"), disk = At("disk/careers");
        Directory.CreateSymbolicLink(link, disk);
        Assert.True(Files.Exists(career) && Files.IsHeld(career));
        Directory.CreateDirectory(disk);
        Assert.False(Files.Exists(career));
        Assert.False(Files.Exists(link));
        Assert.False(Files.Exists(Path.Combine(disk, "nowhere", "SLOT_1.json")));
    }

    [Fact]
    public void What_has_no_end_is_not_read()
    {
        Assert.SkipUnless(File.Exists("/dev/zero"), "this system has no endless file");
        File.CreateSymbolicLink(At("endless"), "/dev/zero");
        System.Diagnostics.Process.Start("mkfifo", At("pipe")).WaitForExit();
        foreach (string path in new[] { At("endless"), At("pipe"), At("long", new string('a', (int)MOST + 1)), At("empty", "") }) Assert.Throws<InvalidDataException>(() => Files.Read(path, MOST));
    }

    [Theory]
    [InlineData("""{ "editor.fontSize": 13 }""", null, "", true)]
    [InlineData("""{ "volume": 80 } // damaged, or not ours""", null, "", true)]
    [InlineData("""{ "window_width": 450 }""", null, "", false)]
    [InlineData("""{ "cloud_folder": "/ho""", null, "", false)]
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
        Assert.Equal(taken, DataFiles.TakenName(folder) != null);
    }

    [Theory]
    [InlineData(false, false, true)]
    [InlineData(true, false, false)]
    [InlineData(false, true, false)]
    public void A_data_folder_is_closed_to_others_unless_the_player_chose_it(bool isNamed, bool isLink, bool closed)
    {
        if (OperatingSystem.IsWindows()) return;
        const UnixFileMode all = (UnixFileMode)0b111_101_101, some = (UnixFileMode)0b110_100_100, own = (UnixFileMode)0b111_000_000;
        string[] ours = [At($"data/{DataFiles.InUse}", ""), At($"data/{DataFiles.Settings}", "{}"), At($"data/{DataFiles.Career}", "{}")];
        string theirs = At("data/letter.txt", "his"), data = At("data");
        foreach (string path in ours.Append(theirs)) File.SetUnixFileMode(path, some);
        File.SetUnixFileMode(data, all);
        if (isLink) Directory.CreateSymbolicLink(At("link"), data);
        DataFiles.CloseToOthers(isLink ? At("link") : data, isNamed);
        Assert.Equal(closed ? own : all, File.GetUnixFileMode(data));
        foreach (string path in ours) Assert.Equal(some & own, File.GetUnixFileMode(path));
        Assert.Equal(some, File.GetUnixFileMode(theirs));
    }

    /// <summary>On a memory stick everybody has all rights to it, whoever holds it.</summary>
    [Fact]
    public void A_folder_in_use_is_never_taken_from_who_holds_it()
    {
        string path = At(DataFiles.InUse, "his");
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(path, (UnixFileMode)0b111_111_111);
        using (OnlyGame.Claim(folder)) Assert.Null(OnlyGame.Claim(folder));
        Assert.Equal("his", File.ReadAllText(path));
    }

    [Fact]
    public void A_mark_before_a_text_is_no_part_of_it()
    {
        string path = At("marked");
        File.WriteAllBytes(path, [0xEF, 0xBB, 0xBF, .. "{}"u8]);
        Assert.Equal("{}", Files.ReadText(path, MOST));
        Assert.Equal("{", Files.ReadText(At("short", "{"), MOST));
    }
}
