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
    public void What_has_no_end_is_not_read()
    {
        Assert.SkipUnless(File.Exists("/dev/zero"), "this system has no endless file");
        File.CreateSymbolicLink(At("endless"), "/dev/zero");
        System.Diagnostics.Process.Start("mkfifo", At("pipe")).WaitForExit();
        foreach (string path in new[] { At("endless"), At("pipe"), At("long", new string('a', (int)MOST + 1)), At("empty", "") }) Assert.Throws<InvalidDataException>(() => Files.Read(path, MOST));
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
