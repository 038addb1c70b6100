using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The end of a player's cloud account: all that he has backed up goes, and what is on this device stays.</summary>
public static class CloudAccount
{
    private const string TheirsStays = "The backup in the folder is as it was.";

    /// <summary>Asks twice, and once more before anything goes that isn't on this device.</summary>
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

    private static void AskAgain(Action deleted) =>
        YesNoOverlay.load("Are you sure?", "A deleted backup can't be brought back.", () => Delete(deleted), null, "Delete for good", "Keep").Destructive();

    /// <param name="allowed">The generation that may go although it holds more than this device.</param>
    private static async void Delete(Action deleted, string? allowed = null)
    {
        SharedBackup there = new(Whose.Unreachable);
        Game? here = null;
        bool goes = false;
        try
        {
            await FullScreenOverlay.loadAsync("Deleting your account", async () =>
            {
                // A backup under way would put back what is deleted.
                await SaveGameUploadManager.OtherBackup();
                here = await SaveGameAppStateDefinition.definition.careerHereAsync();
                there = await SharedBackup.Look(here, toShow: true);
                goes = !there.HoldsMore || there.Generation == allowed;
                if (goes) await there.Delete();
            }, null);
        }
        catch (CloudStoreException error) when (error.Code == CloudStoreException.Overtaken)
        {
            Delete(deleted, allowed);
            return;
        }
        catch (Exception error)
        {
            VornCloudStorageQueries.logFailure(error, "account deletion");
            Failed();
            return;
        }
        if (goes) End(deleted, there.Whose is Whose.Nobody or Whose.Gone ? "There was no backup in the folder." : "Your cloud backup is deleted.");
        else if (there.Whose == Whose.Forbidden) End(deleted, TheirsStays);
        else BackupClashPopup.AskToDelete(StartMenuCareerCard.Build(there.Career)?.With(there.Career!, there.Coins), there.Career != null && there.Career.leaderboardID == here?.leaderboardID,
            () => Delete(deleted, there.Generation), () => End(deleted, TheirsStays));
    }

    private static void End(Action deleted, string words)
    {
        // Else the next backup would bring it all back.
        DeviceSettings.Delete(CloudFileStore.FolderSetting);
        SaveGameUploadManager.FolderChanged();
        deleted();
        var notice = NoticeOverlay.load("Account deleted", words);
        if (FeedbackOutbox.IsOpen) NoticeOverlay.AddPairedAction(notice, "My messages, too", GetInTouchOverlay.AskToDelete);
    }

    private static void Failed() => NoticeOverlay.loadBad("Account not deleted", "The cloud's folder could not be reached. Your backup may still be there, so please try again.");
}
