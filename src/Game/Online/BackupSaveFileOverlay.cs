using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The player's own backup: how old the last one is, and a new one while he watches.</summary>
public sealed class BackupSaveFileOverlay : CloudPopup
{
    public const string TEMPLATE = "prefabs/UI/Overlay/backup_save_file", Done = "Your career is backed up", Failed = "Nothing was backed up", Kept = "Your backup is kept";

    private const string Checking = "Checking your cloud backup", BackingUp = "Backing up your save",
        NotWritten = "The career could not be written to this folder. The backup that was there is as it was.",
        NotReached = "This folder can't be reached, or your last backup is not in it any more. Is its disk connected, and has your cloud caught up? To start anew here, choose the folder again.",
        NotAllowed = "You may not write in this folder. Another user of this computer may keep his own backups there: choose another one for yours.";

    private string failure = NotWritten;
    private SharedBackup? ahead;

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
        failure = NotWritten;
        Wait(Welcome, Checking);
        bool? stored = false;
        try { stored = await uploadSaveFile(); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
        // Else a small career would only flicker.
        while (Exists && stored != null && StageClock.Running < since + FullScreenOverlay.MinSeconds) await MainThread.NextFrame();
        if (!Exists) return;
        if (stored == true) showLastUploaded(Done);
        else if (stored == null && ahead is { } there) Rest(Kept, ReturningUserOverlay.Further, "Close", "Go on from it", () => { Close(); FirstBackupGuard.GoOnFrom(there); });
        else if (stored == null) showLastUploaded(Kept);
        else showSomethingFailed();
    }

    /// <summary>Whether it was stored; none when the player keeps the backup that is there.</summary>
    private async Task<bool?> uploadSaveFile()
    {
        SaveGameAppStateDefinition.Landing landing;
        do
        {
            await SaveGameUploadManager.OtherBackup();
            (var outcome, string over, ahead) = await FirstBackupGuard.checkAsync(userInitiated: true, () => Exists, stepAside);
            switch (outcome)
            {
                case FirstBackupGuard.Outcome.Keep or FirstBackupGuard.Outcome.NotAsked: return null;
                case FirstBackupGuard.Outcome.Unreachable:
                    failure = NotReached;
                    return false;
                case FirstBackupGuard.Outcome.Forbidden:
                    failure = NotAllowed;
                    return false;
            }
            if (Exists) Wait(Welcome, BackingUp);
            await SaveGameUploadManager.OtherBackup();
            landing = await SaveGameUploadManager.Upload(over, userInitiated: true, Progress);
        }
        while (landing == SaveGameAppStateDefinition.Landing.Overtaken);
        if (landing == SaveGameAppStateDefinition.Landing.Forbidden) failure = NotAllowed;
        return landing == SaveGameAppStateDefinition.Landing.Stored;
    }

    private void showLastUploaded(string heading)
    {
        Rest(heading, $"{Welcome}\nLast backup: {SaveGameUploadManager.getLastUploadTimeReadable()}", "Close", "Back up now", onClickBackupNow, change: ChangeFolder);
    }

    private void showSomethingFailed()
    {
        Rest(Failed, failure, "Close", SlabLayout.TryAgainWords, onClickBackupNow, bad: true, change: ChangeFolder);
    }

    private void ChangeFolder() => VornCloudUtils.ChooseFolder(() => { if (Exists) onClickBackupNow(); });
}
