using System.Collections;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Careers to the cloud and back, with the player watching.</summary>
public static class VornCloudUtils
{
    public const string NoCloudTitle = "No cloud is set up",
        NoCloudText = "Careers can be backed up to a folder that your devices share. No such folder is set on this device.";

    private const string NothingTitle = "Nothing was backed up", NothingText = "The career could not be written to the cloud's folder. The backup that was there is as it was.";

    public static string? getCurrentUserID() => CloudBackups.Answer?.UserId;

    /// <summary>Backs the saved career up, together with the device profile.</summary>
    public static async void signInAndUploadSaveFile()
    {
        if (getCurrentUserID() == null) { NoticeOverlay.load(NoCloudTitle, NoCloudText); return; }
        if (SaveGameUploadManager.backupInProgress) return;
        SaveGameUploadManager.backupInProgress = true;
        try
        {
            switch (await FirstBackupGuard.checkAsync(userInitiated: true, () => true))
            {
                case FirstBackupGuard.Outcome.Upload: TransferUp(); break;
                case FirstBackupGuard.Outcome.Unreachable: NoticeOverlay.loadBad(NothingTitle, NothingText); break;
            }
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            NoticeOverlay.loadBad(NothingTitle, NothingText);
        }
        finally { SaveGameUploadManager.backupInProgress = false; }
    }

    private static void TransferUp() => Transfer("Backing up your save", Upload, "Your career is backed up",
        "The backup holds it as it is now.", NothingTitle, NothingText, null);

    /// <summary>Puts the backed-up career in place of the local one. Nothing local changes unless it reads.</summary>
    public static void signInAndDownloadSaveFile(Action? restored) => Transfer("Restoring your save", Download, "Your career is back",
        "Tap Continue to carry on.", "Nothing was restored", "There is no backup of yours that could be read. What is on this device is as it was.", restored);

    private static Task Upload(Action done, Action failed) => SaveGameAppStateDefinition.definition.uploadEntity(true, null, () =>
    {
        SaveGameUploadManager.Landed(SaveGameUploadManager.NewCareers);
        SaveGameUploadManager.RememberLanding();
        done();
    }, failed);

    private static Task Download(Action done, Action failed) => SaveGameAppStateDefinition.definition.downloadEntityAndParse(null, _ => done(), failed);

    private static void Transfer(string title, Func<Action, Action, Task> work, string goodTitle, string good, string badTitle, string bad, Action? then)
    {
        if (getCurrentUserID() == null) { NoticeOverlay.load(NoCloudTitle, NoCloudText); return; }
        FullScreenOverlay.load(title, Watched(work), () => { then?.Invoke(); NoticeOverlay.load(goodTitle, good); }, () => NoticeOverlay.loadBad(badTitle, bad));
    }

    private static IEnumerator Watched(Func<Action, Action, Task> work)
    {
        bool done = false;
        var task = work(() => done = true, () => done = false);
        while (!task.IsCompleted) yield return null;
        if (!done) throw new IOException("The cloud's folder did not take or give the career.", task.Exception);
    }
}
