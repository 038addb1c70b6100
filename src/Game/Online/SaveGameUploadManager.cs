using System.Diagnostics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Backs the career up by itself: at the start, after each match and every three hours, but only while the player is on a calm page,
/// so that no question and no hitch meets him in a match; and once more when the window closes. Main thread only.
/// </summary>
public static class SaveGameUploadManager
{
    public const double UPLOAD_CADENCE_HOURS = 3;

    /// <summary>A window that is to close doesn't wait any longer for a slow folder.</summary>
    private const int LEAVING_MS = 5000;

    /// <summary>A sync program may bring another computer's backup long after the game has started.</summary>
    private const double LOOK_EVERY_SECONDS = 120;

    private static DateTime lastUploadAttemptTime;
    private static int matchesThen;
    private static double nextLook;
    private static bool backupWaiting;

    /// <summary>Each question comes once a start, and for each file.</summary>
    private static readonly HashSet<(BackupQuestion, string)> asked = [];

    /// <summary>Nothing of the career here was ever backed up, and the player was never asked about it. What is under way counts for another one.</summary>
    public static void startedNewCareer()
    {
        SharedBackup.NewCareers++;
        lastUploadAttemptTime = default;
        asked.Clear();
        if (GameManager.rirerIraz is not { } profile) return;
        profile.lastSaveUploadTime = DateTime.UnixEpoch;
        // With a career open, its next save writes the profile as well.
        if (GameManager.currentGame == null) _ = RirerIrazAppStateDefinition.definition.saveProfileAsync();
    }

    /// <summary>The game starts, with nothing under way and nothing tried.</summary>
    public static void Begin()
    {
        SharedBackup.Begin();
        (lastUploadAttemptTime, matchesThen, backupWaiting, SaveGameAppStateDefinition.ProfileUnread) = (default, -1, false, false);
        asked.Clear();
    }

    /// <summary>Backups lie in another folder from now on, which has had none from here.</summary>
    public static void FolderChanged()
    {
        startedNewCareer();
        BackupMemory.Forget();
        backUpWhenDue(SaveGameSlot.SLOT_1);
    }

    // ---- when -------------------------------------------------------------------------------------

    /// <summary>Called whenever the title page is shown. It looks again from time to time: a window may stay open for weeks.</summary>
    public static async void backUpWhenDue(SaveGameSlot slot)
    {
        nextLook = 0;
        var life = ServiceHost.Answer;
        if (backupWaiting || life == null) return;
        for (backupWaiting = true; ServiceHost.Answer == life; await Task.Delay(1000))
        {
            if (SharedBackup.backupInProgress || !mayBackUpNow() || StageClock.Running < nextLook && !shouldUploadSaveFile()) continue;
            nextLook = StageClock.Running + LOOK_EVERY_SECONDS;
            await backUpIfDue(slot);
        }
    }

    public static bool MayBackUpNow(bool careerOpen, bool mainMenuUp, bool popUpOpen) => !popUpOpen && (!careerOpen || mainMenuUp);

    public static bool mayBackUpNow() => MayBackUpNow(GameManager.currentGame != null, Pages.Name == Scene.MAIN_MENU.name, Overlay.AnyOpen);

    private static bool mayTry => !SaveGameAppStateDefinition.ProfileUnread && CloudFileStore.UserId != null && GameManager.rirerIraz != null;

    /// <summary>At the start, after each match, and every three hours.</summary>
    public static bool shouldUploadSaveFile() => mayTry && (GameManager.rirerIraz.totalMatchesPlayed != matchesThen || LongAgo(lastUploadAttemptTime) && LongAgo(GameManager.rirerIraz.lastSaveUploadTime));

    /// <summary>A time to come was written while the computer's clock ran ahead, and tells nothing.</summary>
    private static bool LongAgo(DateTime backup) => backup > DezodOdaPrefab.Now || (DezodOdaPrefab.Now - backup).TotalHours >= UPLOAD_CADENCE_HOURS;

    public static async Task backUpIfDue(SaveGameSlot slot)
    {
        try
        {
            if (!CloudFileStore.IsAvailable && !hasNeverBackedUp()) TellOfLostFolder();
            if (!mayTry) return;
            // What comes from another computer can't wait for three hours: the player would go on with the older career.
            if (!shouldUploadSaveFile() && !await SharedBackup.HasChanged()) return;
            (lastUploadAttemptTime, matchesThen) = (DezodOdaPrefab.Now, GameManager.rirerIraz.totalMatchesPlayed);
            if (await SaveGameAppStateDefinition.definition.doesSavedGameExistAsync(slot)) await uploadAllInBackground();
        }
        catch (Exception error)
        {
            Log.Warning($"[CloudSave] Background backup failed. {error.Message}");
        }
    }

    // ---- the backup -------------------------------------------------------------------------------

    private static async Task uploadAllInBackground()
    {
        int careerAt = SharedBackup.NewCareers;
        bool waits;
        do
        {
            waits = false;
            var end = await SharedBackup.Tend(BackupWish.Write, async (question, there) =>
            {
                // Whoever went on before the question could come hasn't answered it: the next calm page asks.
                waits = !mayBackUpNow();
                if (waits || question != BackupQuestion.None && !asked.Add((question, there.Generation))) return null;
                if (question == BackupQuestion.None) return true;
                bool? answer = await FirstBackupGuard.askAsync(question, there);
                if ((question, answer) == (BackupQuestion.GoOn, true)) FirstBackupGuard.GoOnFromBackup();
                if ((question, answer) == (BackupQuestion.Update, true)) VornCloudUtils.ChooseFolder(() => { });
                if ((question, answer) == (BackupQuestion.Replace, false)) FirstBackupGuard.TellWhatIsNotBackedUp(there.CanGoOn);
                return answer;
            });
            // Whoever relies on backups must know when there are none.
            if (end is not (BackupEnd.Written or BackupEnd.Kept or BackupEnd.Unasked or BackupEnd.Gone) && Pages.Root != null) ToastOverlay.loadToast("Your backup couldn't be made", bad: true);
        }
        while (waits && await WaitForCalmPage(careerAt));
    }

    /// <summary>
    /// The window closes, and the career is saved. Whoever goes on at another computer finds all that was played here;
    /// only where he would have to be asked first, it waits for the next start.
    /// </summary>
    public static void BackUpOnLeaving()
    {
        // What the disk refused can't be backed up, and with no career open nothing was played.
        if (GameManager.currentGame == null || SaveGameCheckpoint.yesPleaseSave || SaveGameAppStateDefinition.ProfileStandsIn || !mayTry) return;
        var waited = Stopwatch.StartNew();
        // One that runs may miss the last minutes, and would be cut off. It goes on in calls to this thread.
        for (; SharedBackup.backupInProgress && waited.ElapsedMilliseconds < LEAVING_MS; Thread.Sleep(10)) MainThread.RunQueued();
        if (SharedBackup.backupInProgress) return;
        Task.Run(() => SharedBackup.Tend(BackupWish.Write, (question, _) => Task.FromResult<bool?>(question == BackupQuestion.None ? true : null)))
            .Wait(Math.Max(0, LEAVING_MS - (int)waited.ElapsedMilliseconds));
    }

    /// <summary>With damaged settings the folder is forgotten, and the backups would end without a word. Said once.</summary>
    private static void TellOfLostFolder()
    {
        startedNewCareer();
        NoticeOverlay.loadBad("Your backups have stopped", "This device no longer knows the folder they lie in. Choose it again in the settings: what is there is as it was.");
    }

    /// <summary>False when another career has begun, or this one was deleted, before the page was calm.</summary>
    private static async Task<bool> WaitForCalmPage(int careerAt)
    {
        do await Task.Delay(1000); while (careerAt == SharedBackup.NewCareers && !mayBackUpNow());
        return careerAt == SharedBackup.NewCareers;
    }

    // ---- how long ago --------------------------------------------------------------------------------

    public static bool hasNeverBackedUp() => GameManager.rirerIraz is not { } profile || profile.lastSaveUploadTime.Year <= DateTime.UnixEpoch.Year;

    public static string getLastUploadTimeReadable() => hasNeverBackedUp() ? "Never" : LastUploadReadable(DezodOdaPrefab.Now - GameManager.rirerIraz.lastSaveUploadTime);

    public static string LastUploadReadable(TimeSpan span) => span switch
    {
        // Written while the clock ran ahead.
        { TotalHours: < -1 } => "Unknown",
        { TotalSeconds: < 2 } => "Just now",
        { TotalMinutes: < 1 } => $"{(int)span.TotalSeconds} seconds ago",
        { TotalMinutes: < 2 } => "1 minute ago",
        { TotalHours: < 1 } => $"{(int)span.TotalMinutes} minutes ago",
        { TotalHours: < 2 } => "1 hour ago",
        _ => $"{(int)span.TotalHours} hours ago",
    };
}
