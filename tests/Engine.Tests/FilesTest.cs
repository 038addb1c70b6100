/*
 * Checks how files are made, read, written and looked for where links, absent disks, pipes or
 * another game get in the way. Each test lays out its own case under the folder from FolderTest:
 * At turns a name into a path there and, when given a text, writes it first. Tests that cannot be
 * set up on the running system are skipped.
 */
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>A data folder may hold anything, and so may a folder that is shared with others.</summary>
public sealed class FilesTest : FolderTest
{
    private const long MOST = 1000;

    [Fact]
    public void Nothing_is_written_into_a_file_that_a_link_leads_to()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        string his = At("his", "his");
        File.CreateSymbolicLink(At("planted"), his);
        Assert.Throws<IOException>(() => Files.Create(At("planted")));
        // A plain file that is already there is refused as well.
        Assert.Throws<IOException>(() => Files.Create(his));
        // Removing takes away the link and leaves the text behind it alone.
        Files.Remove(At("planted"));
        Assert.Equal("his", File.ReadAllText(his));
    }

    [Fact]
    public void A_file_that_the_player_keeps_elsewhere_is_written_there()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        string real = At("disk/career", "old");
        File.CreateSymbolicLink(At("career"), real);
        Files.WriteAtomically(At("career"), "new"u8);
        Assert.Equal("new", File.ReadAllText(real));
        Assert.Equal(real, new FileInfo(At("career")).LinkTarget);
        // No helper file may be left beside the real one.
        Assert.Equal([real], Directory.GetFiles(At("disk")));
    }

    [Fact]
    public void Files_whose_disk_is_away_count_as_there()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "links are for administrators there");
        string link = At("careers"), career = Path.Combine(link, "SLOT_1.json"), disk = At("disk/careers");
        Directory.CreateSymbolicLink(link, disk);
        // The link leads to a folder that is not there, as when a disk is away, so the career
        // counts as there and held.
        Assert.True(Files.Exists(career) && Files.IsHeld(career));
        Directory.CreateDirectory(disk);
        Assert.False(Files.Exists(career));
        // A link to a folder is no file. Below, no link is on the way, so what is missing is
        // simply missing.
        Assert.False(Files.Exists(link));
        Assert.False(Files.Exists(Path.Combine(disk, "nowhere", "SLOT_1.json")));
    }

    [Fact]
    public void Files_whose_disk_goes_in_the_middle_of_a_game_count_as_there()
    {
        Assert.SkipWhen(OperatingSystem.IsWindows(), "no folder moves there while a file in it is held");
        string data = At("stick/data"), career = Path.Combine(data, "careers", "SLOT_1.json");
        Directory.CreateDirectory(data);
        using var game = OnlyGame.Claim(data);
        Assert.False(Files.Exists(career));
        Directory.Move(At("stick"), At("pocket"));
        Assert.True(Files.Exists(career) && Files.IsHeld(career));
        Assert.False(Files.Exists(At("letter.txt")));
        // The folder that the disk was seen through stays.
        Directory.CreateDirectory(data);
        // An empty folder at the old path is not the one that was claimed.
        Assert.True(Files.Exists(career));
        // Directory.Move does not move onto a folder that exists, so this one has to go first.
        Directory.Delete(At("stick"), recursive: true);
        Directory.Move(At("pocket"), At("stick"));
        Assert.False(Files.Exists(career));
    }

    [Fact]
    public void What_has_no_end_is_not_read()
    {
        Assert.SkipUnless(File.Exists("/dev/zero"), "this system has no endless file");
        File.CreateSymbolicLink(At("endless"), "/dev/zero");
        System.Diagnostics.Process.Start("mkfifo", At("pipe")).WaitForExit();
        // Opening a pipe that nobody writes to would block, so a wrong answer here can also be a
        // test that hangs.
        foreach (string path in new[] { At("endless"), At("pipe"), At("empty", "") }) Assert.Empty(Files.Read(path, MOST));
        // One byte over the bound throws instead of giving a cut text.
        Assert.Throws<InvalidDataException>(() => Files.Read(At("long", new string('a', (int)MOST + 1)), MOST));
    }

    /// <summary>On a memory stick everybody has all rights to it, whoever holds it.</summary>
    [Fact]
    public void A_folder_in_use_is_never_taken_from_who_holds_it()
    {
        string path = At(OnlyGame.FILE, "his");
        if (!OperatingSystem.IsWindows()) File.SetUnixFileMode(path, (UnixFileMode)0b111_111_111);
        // The second claim is made while the first is still open.
        using (OnlyGame.Claim(folder)) Assert.Null(OnlyGame.Claim(folder));
        Assert.Equal("his", File.ReadAllText(path));
    }

    [Fact]
    public void A_mark_before_a_text_is_no_part_of_it()
    {
        string path = At("marked");
        File.WriteAllBytes(path, [0xEF, 0xBB, 0xBF, .. "{}"u8]);
        Assert.Equal("{}", Files.ReadText(path, MOST));
        // This text is shorter than the three bytes of the mark and must still come back whole.
        Assert.Equal("{", Files.ReadText(At("short", "{"), MOST));
    }
}
