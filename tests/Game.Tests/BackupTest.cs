using Kestova.Career;
using Kestova.Engine;
using Xunit;
using static Kestova.Career.SaveGameAppStateDefinition;

namespace Kestova.Screens.Tests;

/// <summary>Backups that run by themselves, and what they ask before they replace another career's.</summary>
public sealed class BackupTest : PageTest
{
    [Theory]
    [InlineData(CloudBackup.None, null, false, "", false, "", FirstBackupGuard.Step.Upload)]
    [InlineData(CloudBackup.Unreachable, null, true, "", false, "", FirstBackupGuard.Step.Unreachable)]
    [InlineData(CloudBackup.Found, "mine", false, "", true, "", FirstBackupGuard.Step.Upload)]
    [InlineData(CloudBackup.Found, "other", false, "", true, "other", FirstBackupGuard.Step.Ask)]
    [InlineData(CloudBackup.Found, "other", false, "", false, "other", FirstBackupGuard.Step.Upload)]
    [InlineData(CloudBackup.Found, "other", false, "other/mine", false, "third", FirstBackupGuard.Step.Keep)]
    [InlineData(CloudBackup.Found, "other", true, "other/mine", false, "third", FirstBackupGuard.Step.Ask)]
    [InlineData(CloudBackup.Found, null, false, "", false, "", FirstBackupGuard.Step.Ask)]
    public void Another_career_s_backup_is_never_replaced_unasked(CloudBackup cloud, string? holds, bool byHand, string kept, bool neverBackedUp, string last, FirstBackupGuard.Step step) =>
        Assert.Equal(step, FirstBackupGuard.Decide(cloud, holds, "mine", byHand, kept, neverBackedUp, last));

    [Fact]
    public void A_career_is_backed_up_by_itself_and_the_answer_about_another_one_is_kept()
    {
        string shared = Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName, backup = Path.Combine(shared, "saves", "player", CLOUD_JSON_FILE_NAME);
        DeviceSettings.Set(CloudFileStore.FolderSetting, shared);
        SaveGameUploadManager.startedNewCareer();
        Open(Scene.MAIN_MENU);
        ClosePopups();
        Assert.True(Wait(definition.saveGameAsync(false)));
        var backingUp = SaveGameUploadManager.backUpIfDue(SaveGameSlot.SLOT_1, () => true);
        Until(() => backingUp.IsCompleted);
        Assert.True(File.Exists(backup));
        Assert.False(SaveGameUploadManager.shouldUploadSaveFile());

        byte[] first = File.ReadAllBytes(backup);
        career.leaderboardID = "another";
        SaveGameUploadManager.startedNewCareer();
        VornCloudUtils.signInAndUploadSaveFile();
        Until(() => Overlay.AllOpen is [{ title.Text: BackupClashPopup.Title }]);
        host.Run(1);
        Picture("backup-clash");
        Tap("no");
        Until(() => DeviceSettings.GetText("first_backup_kept_pair").Length > 0 && Popup == null);
        Assert.Equal(first, File.ReadAllBytes(backup));
        Assert.Equal(FirstBackupGuard.Outcome.Keep, Wait(FirstBackupGuard.checkAsync(userInitiated: false, () => true)));
    }

    [Fact]
    public void The_player_s_own_backup_waits_for_one_that_runs_by_itself()
    {
        DeviceSettings.Set(CloudFileStore.FolderSetting, Directory.CreateDirectory(Path.Combine(Files.DataFolder, "shared")).FullName);
        Open(Scene.SETTINGS);
        SaveGameUploadManager.backupInProgress = true;
        Tap(Named("backup").Find<Button>()!.Node);
        host.Run(2);
        Picture("backup-waits");
        Assert.Equal(nameof(FullScreenOverlay), Popup);
        SaveGameUploadManager.backupInProgress = false;
        Until(() => Overlay.AllOpen is [{ title.Text: "Your career is backed up" }]);
        Assert.False(SaveGameUploadManager.hasNeverBackedUp());
    }

    private T Wait<T>(Task<T> work)
    {
        Until(() => work.IsCompleted);
        return work.Result;
    }
}
