using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The end of a player's cloud account: all that he has backed up goes, and what is on this device stays.</summary>
public static class CloudAccount
{
    /// <summary>Asks twice.</summary>
    /// <param name="deleted">Called when nothing is left of it.</param>
    public static void AskToDelete(Action deleted)
    {
        if (VornCloudUtils.getCurrentUserID() == null)
        {
            NoticeOverlay.load(VornCloudUtils.NoCloudTitle, "So there is no account to delete. Your career is kept on this device alone.");
            return;
        }
        YesNoOverlay.load("Delete account?", "Your cloud backup will be deleted. The career on this device stays.", () => AskAgain(deleted), null, "Delete", "Keep").Destructive();
    }

    private static void AskAgain(Action deleted) => YesNoOverlay.load("Are you sure?", "A deleted backup can't be brought back.",
        () => FullScreenOverlay.load("Deleting your account", Delete(), () =>
        {
            deleted();
            var notice = NoticeOverlay.load("Account deleted", "Nothing of yours is left in the cloud.");
            if (FeedbackOutbox.IsOpen) NoticeOverlay.AddPairedAction(notice, "My messages, too", GetInTouchOverlay.AskToDelete);
        }, Failed),
        null, "Delete for good", "Keep").Destructive();

    private static IEnumerator Delete()
    {
        // A backup under way would put back what is deleted.
        while (SaveGameUploadManager.backupInProgress) yield return null;
        var work = CloudFileStore.Current.DeleteFolder(CloudFileStore.UserFolder);
        while (!work.IsCompleted) yield return null;
        work.GetAwaiter().GetResult();
        // Else the next backup would bring it all back.
        DeviceSettings.Delete(CloudFileStore.FolderSetting);
        SaveGameUploadManager.Forget();
        SharedBackup.Forget();
        SaveGameUploadManager.RememberLanding();
    }

    private static void Failed() => NoticeOverlay.loadBad("Account not deleted", "The cloud's folder could not be reached. Your backup may still be there, so please try again.");
}
