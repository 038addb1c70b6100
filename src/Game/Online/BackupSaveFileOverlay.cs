using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The player's own backup: how old the last one is, and a new one while he watches.</summary>
public sealed class BackupSaveFileOverlay : CloudPopup
{
    public const string TEMPLATE = "prefabs/UI/Overlay/backup_save_file", Done = "Your career is backed up", Failed = "Nothing was backed up";

    private bool canGoOn;

    public static void Register() => Register<BackupSaveFileOverlay>(TEMPLATE, "backup_save_file");

    public static BackupSaveFileOverlay load(bool shouldAutoUpload)
    {
        var popup = Prefabs.loadOverlay<BackupSaveFileOverlay>(TEMPLATE);
        if (shouldAutoUpload) popup.onClickBackupNow(); else popup.showLastUploaded("Cloud backup");
        return popup;
    }

    public async void onClickBackupNow()
    {
        if (Busy) return;
        double since = StageClock.Running;
        Wait(Welcome, "Checking your cloud backup");
        var end = await SharedBackup.Tend(BackupWish.WriteByHand, Ask, Progress);
        // Else a small career would only flicker.
        while (Exists && end != BackupEnd.Kept && StageClock.Running < since + FullScreenOverlay.MinSeconds) await MainThread.NextFrame();
        if (!Exists) return;
        string says = FirstBackupGuard.Says(end, BackupWish.WriteByHand);
        if (end == BackupEnd.Written) showLastUploaded(says);
        else if (end != BackupEnd.Kept) Rest(Failed, says, "Close", SlabLayout.TryAgainWords, onClickBackupNow, bad: true, change: ChangeFolder);
        else if (canGoOn) Rest(FirstBackupGuard.Kept, FirstBackupGuard.NothingMeanwhile, "Close", "Go on from it", () => { Close(); FirstBackupGuard.GoOnFromBackup(); }, change: ChangeFolder);
        else Rest(FirstBackupGuard.Kept, FirstBackupGuard.NothingMeanwhile, "Close", change: ChangeFolder);
    }

    private async Task<bool?> Ask(BackupQuestion question, SharedBackup there)
    {
        if (!Exists) return null;
        canGoOn = there.CanGoOn;
        if (question != BackupQuestion.None) return await AsideFor(question, there);
        Wait(Welcome, "Backing up your save");
        return true;
    }

    private void showLastUploaded(string heading) =>
        Rest(heading, $"{Welcome}\nLast backup: {SaveGameUploadManager.getLastUploadTimeReadable()}", "Close", "Back up now", onClickBackupNow, change: ChangeFolder);

    private void ChangeFolder() => VornCloudUtils.ChooseFolder(() => { if (Exists) onClickBackupNow(); });
}
