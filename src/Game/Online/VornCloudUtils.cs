using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Careers to the cloud and back, with the player watching.</summary>
public static class VornCloudUtils
{
    public const string NoCloudTitle = "No cloud is set up",
        NoCloudText = "Careers can be backed up to a folder that your devices share. No such folder is set on this device.";

    private const string Checking = "Checking your cloud backup", BackingUp = "Backing up your save";

    public static string? getCurrentUserID() => CloudBackups.Answer?.UserId;

    /// <summary>Lets the player say where his backups lie.</summary>
    public static void ChooseFolder(Action chosen) => FolderDialog.Show(folder =>
    {
        if (folder == null) NoticeOverlay.loadBad("No folder could be chosen", "This system has no dialog for it.");
        if (string.IsNullOrEmpty(folder)) return;
        if (folder != DeviceSettings.GetText(CloudFileStore.FolderSetting))
        {
            DeviceSettings.Set(CloudFileStore.FolderSetting, folder);
            SaveGameUploadManager.FolderChanged();
        }
        chosen();
    });

    /// <summary>Backs the saved career up, together with the device profile. A backup that runs by itself is waited for.</summary>
    public static async void signInAndUploadSaveFile()
    {
        if (getCurrentUserID() == null) { NoticeOverlay.load(NoCloudTitle, NoCloudText); return; }
        bool? stored = null;
        try { await FullScreenOverlay.loadAsync(FirstBackupGuard.applies() ? Checking : BackingUp, async cover => stored = await BackUp(cover), null); }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            stored = false;
        }
        if (stored == true) NoticeOverlay.load("Your career is backed up", "The backup holds it as it is now.");
        else if (stored == false)
            NoticeOverlay.AddPairedAction(NoticeOverlay.loadBad("Nothing was backed up", "The career could not be written to the cloud's folder. The backup that was there is as it was."),
                "Other folder", () => ChooseFolder(signInAndUploadSaveFile));
    }

    /// <summary>Whether it was stored; none when the player keeps the backup that is there.</summary>
    private static async Task<bool?> BackUp(FullScreenOverlay cover)
    {
        await SaveGameUploadManager.OtherBackup();
        switch (await FirstBackupGuard.checkAsync(userInitiated: true, () => cover.Exists, asking => { if (cover.Exists) cover.Node.On = !asking; }))
        {
            case FirstBackupGuard.Outcome.Keep or FirstBackupGuard.Outcome.NotAsked: return null;
            case FirstBackupGuard.Outcome.Unreachable: return false;
        }
        if (cover.Exists) cover.title!.Text = BackingUp;
        await SaveGameUploadManager.OtherBackup();
        int careerAt = SaveGameUploadManager.NewCareers;
        bool stored = false;
        SaveGameUploadManager.backupInProgress = true;
        try { await SaveGameAppStateDefinition.definition.uploadEntity(true, null, () => stored = true, null); }
        finally { SaveGameUploadManager.backupInProgress = false; }
        if (stored && SaveGameUploadManager.Landed(careerAt)) SaveGameUploadManager.RememberLanding();
        return stored;
    }

    /// <summary>Puts the backed-up career in place of the local one. Nothing local changes unless it reads.</summary>
    public static async void signInAndDownloadSaveFile(Action? restored)
    {
        if (getCurrentUserID() == null) { NoticeOverlay.load(NoCloudTitle, NoCloudText); return; }
        bool back = false;
        try { await FullScreenOverlay.loadAsync("Restoring your save", () => SaveGameAppStateDefinition.definition.downloadEntityAndParse(null, _ => back = true, null), null); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
        if (back)
        {
            restored?.Invoke();
            NoticeOverlay.load("Your career is back", "Tap Continue to carry on.");
        }
        else NoticeOverlay.loadBad("Nothing was restored", "There is no backup of yours that could be read. What is on this device is as it was.");
    }
}
