using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The settings as a player finds them: every row does what it says, and what he chose stays.</summary>
public sealed class SettingsTest() : PageTest(state: null)
{
    private sealed class Before : SceneBaseBehavior;

    private void Open()
    {
        Pages.Register(Scene.START_MENU_QOV.name, () => { var root = new Node("before"); root.Add<Canvas>(); root.Add<Before>(); return root; });
        Scene.load(Scene.START_MENU_QOV);
        host.Frame();
        GameManager.scene!.loadSettings();
        host.Run(.8);
    }

    private static string? Says => Overlay.AllOpen.LastOrDefault()?.title?.Text;

    [Fact]
    public void Without_a_career_the_device_still_has_its_settings()
    {
        Open();
        Picture("settings-start");
        Assert.Equal([null, null, null, null, null], new[] { "save", "backup", "match", "vibration", "follow" }.Select(Find));
        Tap("off");
        Assert.False(GameManager.soundEnabled);
        Tap("back_button");
        Open();
        Assert.False(GameManager.soundEnabled);
        Tap("on");
        Assert.True(GameManager.soundEnabled);
        Assert.Null(Find("delete"));
    }

    [Fact]
    public void Backups_are_offered_once_there_is_a_folder_for_them()
    {
        PlayedCareers.Open("new");
        Open();
        Assert.Equal([null, null], new[] { "backup", "delete" }.Select(Find));
        FolderDialog.Opener = chosen => chosen("");
        Tap("folder");
        Assert.Null(Find("backup"));
        FolderDialog.Opener = chosen => chosen(Path.Combine(Files.DataFolder, "gone"));
        Tap("folder");
        Assert.Null(Find("folder"));
        Assert.NotNull(Named("delete"));
        host.Tap(Named("backup").Child("backup")!);
        Until(() => Says == "Nothing was backed up");
        // His disk is away, or the folder was moved.
        FolderDialog.Opener = chosen => chosen(Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName);
        Picture("backup-folder-gone");
        Tap("other_folder");
        FolderDialog.Opener = null;
        Until(() => Says == "Your career is backed up");
    }

    [Fact]
    public void Match_settings_count_at_once_and_are_saved()
    {
        var chosen = PlayedCareers.Open("new").simulationSettings;
        Open();
        Picture("settings");
        Tap("match");
        Picture("match-settings");
        SaveGameCheckpoint.yesPleaseSave = false;
        Tap("runs first");
        Assert.False(SaveGameCheckpoint.yesPleaseSave);
        foreach (var name in new[] { "wicket", "free hit", "slow moments", "wickets first" }) Tap(name);
        Assert.Equal((false, true, true, true), (chosen.stopOnFallOfWicket, chosen.stopBeforeFreeHit, chosen.skipSlowMoments, chosen.runsWicketsReversed));
        Assert.True(SaveGameCheckpoint.yesPleaseSave);
        Tap("done_button");
        Assert.Null(Says);
    }

    [Fact]
    public void A_career_is_saved_backed_up_and_its_backup_deleted_after_two_questions()
    {
        DeviceSettings.Set(CloudFileStore.FolderSetting, Directory.CreateDirectory(Path.Combine(Files.DataFolder, "cloud")).FullName);
        PlayedCareers.Open("new");
        Open();
        string Line() => Named("backup").Child("words/line")!.Get<Label>()!.Text;
        bool BackedUp() => File.Exists(Path.Combine(Files.DataFolder, "cloud", "saves", "player", SaveGameAppStateDefinition.CLOUD_JSON_FILE_NAME));
        Assert.Equal("Not backed up yet", Line());
        host.Tap(Named("save").Child("save")!);
        Until(() => JsonSaveExporter.HasSlot(SaveGameSlot.SLOT_1) && !Unavailable.IsSet(Named("save").Child("save")!.Get<Button>()));
        host.Tap(Named("backup").Child("backup")!);
        Until(() => Says == "Your career is backed up");
        Assert.True(BackedUp());
        host.TapKey(Key.Escape);
        host.Run(1.5);
        Assert.StartsWith("Backed up ", Line());
        Picture("settings-cloud");
        Tap("delete");
        Tap("yes");
        // One that runs by itself must not bring back what is deleted.
        SharedBackup.backupInProgress = true;
        Tap("yes", 2);
        Assert.True(BackedUp());
        SharedBackup.backupInProgress = false;
        Until(() => Says == "Account deleted");
        Assert.False(BackedUp());
        host.TapKey(Key.Escape);
        host.Run(1.5);
        // No backup comes back by itself.
        Assert.Equal([null, null], new[] { "backup", "delete" }.Select(Find));
        Assert.NotNull(Find("folder"));
        Assert.True(JsonSaveExporter.HasSlot(SaveGameSlot.SLOT_1));
    }

    [Theory]
    [InlineData("his", "no"), InlineData("his", "yes"), InlineData("mine", "yes")]
    public void With_an_account_goes_nobody_else_s_file_and_what_isn_t_here_only_when_he_says_so(string whose, string answer)
    {
        string cloud = Path.Combine(Files.DataFolder, "cloud"), player = Directory.CreateDirectory(Path.Combine(cloud, "saves", "player")).FullName;
        string backup = Path.Combine(player, SaveGameAppStateDefinition.CLOUD_JSON_FILE_NAME), diary = Path.Combine(player, "diary.txt");
        DeviceSettings.Set(CloudFileStore.FolderSetting, cloud);
        File.WriteAllText(diary, "Dear diary");
        PlayedCareers.Open("new").leaderboardID = whose;
        File.WriteAllText(backup, SaveGameAppStateDefinition.buildCloudBundle(JsonGameSerializer.ToJsonString(career), null));
        career.leaderboardID = "mine";
        career.bank.otherExpenditureThisSeason += 5_000;
        Open();
        Tap("delete");
        Tap("yes");
        Tap("yes", 2);
        Until(() => Says == (whose == "his" ? BackupClashPopup.DeleteTitle : BackupClashPopup.DeleteOwnTitle));
        host.Run(2 * Deliberate.REST);
        Picture("settings-delete-another");
        Assert.True(File.Exists(backup));
        Tap(answer);
        Until(() => Says == "Account deleted");
        Assert.Equal((answer == "no", true, false), (File.Exists(backup), File.Exists(diary), CloudFileStore.IsAvailable));
    }

    [Fact]
    public void Backups_that_were_deleted_are_not_missed_at_the_next_start()
    {
        DeviceSettings.Set(CloudFileStore.FolderSetting, Directory.CreateDirectory(Path.Combine(Files.DataFolder, "cloud")).FullName);
        RirerIrazAppStateDefinition.definition.entity = GameManager.rirerIraz;
        GameManager.rirerIraz.lastSaveUploadTime = StageClock.UtcNow;
        Open();
        Tap("delete");
        Tap("yes");
        Tap("yes");
        Until(() => Says == "Account deleted");
        Until(() => File.Exists(RirerIrazAppStateDefinition.JsonPath));
        Assert.Contains("\"lastSaveUploadTime\":\"1970", File.ReadAllText(RirerIrazAppStateDefinition.JsonPath));
    }

    [Fact]
    public void Only_safe_links_are_offered()
    {
        var opened = new List<string>();
        Links.Opener = url => { opened.Add(url); return true; };
        DeviceSettings.Set("ig_page_uri", "https://example.org/kestova");
        DeviceSettings.Set("fb_page_uri", "http://example.org/kestova");
        Resize(height: 730);
        PlayedCareers.Open("new");
        Open();
        Picture("settings-730");
        Assert.Null(Find("facebook"));
        Tap("instagram");
        Assert.Equal(["https://example.org/kestova"], opened);
        Links.Opener = null;
    }

    [Theory]
    [InlineData(50_000, 20, "Low on cash")]
    [InlineData(50_001, 20, null)]
    [InlineData(200_000, 8, "")]
    [InlineData(200_000, 9, null)]
    public void The_coach_warns_of_an_empty_purse_once(int cash, int matches, string? title)
    {
        var career = PlayedCareers.Open("new");
        Open();
        career.bank.balance = cash;
        GameManager.rirerIraz.totalMatchesPlayed = matches;
        CheckpointManager.roundEndCheckpointsRun = true;
        SaveGameCheckpoint.yesPleaseSave = false;
        Assert.Equal(title != null, CheckpointManager.runCheckpointLists());
        Assert.Equal((title != null, title != null), (SaveGameCheckpoint.yesPleaseSave, Overlay.AnyOpen));
        if (title?.Length > 0) Assert.Equal(title, Says);
        SaveGameCheckpoint.yesPleaseSave = false;
        Assert.False(CheckpointManager.runCheckpointLists());
    }
}
