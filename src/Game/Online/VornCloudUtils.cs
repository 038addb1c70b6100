using System.Collections;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Careers to the cloud and back, with the player watching.</summary>
public static class VornCloudUtils
{
    public const string NoCloudTitle = "No cloud is set up",
        NoCloudText = "Careers can be backed up to a folder that your devices share. No such folder is set on this device.";

    public static string? getCurrentUserID() => CloudBackups.Answer?.UserId;

    /// <summary>Backs the saved career up, together with the device profile.</summary>
    public static void signInAndUploadSaveFile() => Transfer("Backing up your save", Upload, "Your career is backed up",
        "The backup holds it as it is now.", "Nothing was backed up", "The career could not be written to the cloud's folder. The backup that was there is as it was.", null);

    /// <summary>Puts the backed-up career in place of the local one. Nothing local changes unless it reads.</summary>
    public static void signInAndDownloadSaveFile(Action? restored) => Transfer("Restoring your save", Download, "Your career is back",
        "Tap Continue to carry on.", "Nothing was restored", "There is no backup of yours that could be read. What is on this device is as it was.", restored);

    private static Task Upload(Action done, Action failed) => SaveGameAppStateDefinition.definition.uploadEntity(true, null, done, failed);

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
