using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The player's account, which on a computer is a folder that he chose, and his ways to a backup and back.</summary>
public static class VornCloudUtils
{
    public const string NoCloudTitle = "No cloud is set up", NoFolderTitle = "No folder could be chosen", CannotAsk = "This system can't ask you for one.";

    /// <summary>Each time the title page opens: what waited for the network may go now.</summary>
    public static void initCloud()
    {
        // Nobody is put into a group of which nobody would hear.
        if (ReportService.Current is not LocalReportLog) VornExperimentation.initCloudExperimentationUserProperties();
        FeedbackOutbox.Flush();
    }

    public static string? getCurrentUserID() => CloudFileStore.UserId;

    public static bool isUserSignedIn() => getCurrentUserID() != null;

    public static string? getCurrentUserName() => !isUserSignedIn() ? null : GameManager.rirerIraz?.playerName is { Length: > 0 } name ? name : "boss";

    /// <summary>Backups lie in this folder from now on. What lies in the one before stays there.</summary>
    public static void SignIn(string folder)
    {
        DeviceSettings.Set(CloudFileStore.FolderSetting, folder);
        if (Above(folder) is { } above) DeviceSettings.Set(CloudFileStore.FolderSetting, above);
        SaveGameUploadManager.FolderChanged();
    }

    /// <summary>Who looks for his backup on another computer sees only what the game has made there, and means the folder around that.</summary>
    private static string? Above(string folder)
    {
        if (!CloudFileStore.IsAvailable || Files.FolderExists(Path.Combine(folder, CloudFileStore.SAVES))) return null;
        string inner = Path.TrimEndingDirectorySeparator(folder);
        if (Path.GetFileName(inner) == CloudFileStore.UserId) inner = Path.GetDirectoryName(inner) ?? "";
        return Path.GetFileName(inner) == CloudFileStore.SAVES ? Path.GetDirectoryName(inner) : null;
    }

    /// <summary>Lets the player say where his backups lie.</summary>
    public static void ChooseFolder(Action chosen) => FolderDialog.Show(folder =>
    {
        if (folder == null) NoticeOverlay.loadBad(NoFolderTitle, CannotAsk);
        if (string.IsNullOrEmpty(folder)) return;
        SignIn(folder);
        chosen();
    });

    /// <summary>Backs the saved career up, together with the device profile.</summary>
    public static void signInAndUploadSaveFile(bool autoUpload)
    {
        if (isUserSignedIn()) BackupSaveFileOverlay.load(autoUpload);
        else SignInOverlay.load(() => BackupSaveFileOverlay.load(autoUpload));
    }

    /// <summary>
    /// Puts the backed-up career in place of the local one. The player first sees which folder it comes from; until
    /// he chooses another, his backups go on as before, so that nothing is lost by looking.
    /// </summary>
    public static void signInAndDownloadSaveFile(Action? restored) => SignInOverlay.load(() => ReturningUserOverlay.load(restored));
}
