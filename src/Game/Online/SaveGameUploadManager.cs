using System.Diagnostics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Backs the career up by itself: at most once in three hours, and only while the player is on a calm page,
/// so that no question and no hitch meets him in a match, and once more when the window closes. Main thread only.
/// </summary>
public static class SaveGameUploadManager
{
    public const double UPLOAD_CADENCE_HOURS = 3;

    /// <summary>A window that is to close doesn't wait any longer for a slow folder.</summary>
    private const int LEAVING_MS = 5000;

    private static readonly Func<Task> aSecond = () => Task.Delay(1000);

    /// <summary>A sync program may bring another computer's backup long after the game has started.</summary>
    private const double LOOK_EVERY_SECONDS = 120;

    private static DateTime lastUploadAttemptTime;
    private static double nextLook;
    private static bool backupWaiting, profileUnread;

    /// <summary>What the player was last asked about or offered.</summary>
    private static string? heardOf;

    /// <summary>One upload at a time, the player's own among them.</summary>
    public static bool backupInProgress { get; set; }

    /// <summary>Ends when nothing is uploaded any more.</summary>
    public static async Task OtherBackup() { while (backupInProgress) await Task.Delay(100); }

    /// <summary>Moves whenever a career is started or deleted, or the folder changes: a backup that began before counts for neither.</summary>
    public static int NewCareers { get; private set; }

    public static bool SameCareer(int careerAt) => careerAt == NewCareers;

    public static void careerDeleted() => NewCareers++;

    public static void startedNewCareer()
    {
        NewCareers++;
        Forget();
    }

    /// <summary>The game starts, with nothing under way and nothing tried.</summary>
    public static void Begin()
    {
        NewCareers++;
        (lastUploadAttemptTime, backupWaiting, backupInProgress, profileUnread, heardOf) = (default, false, false, false, null);
    }

    /// <summary>Nothing is backed up by itself now: the backup may be what brings the player's coins back.</summary>
    public static void ProfileUnread() => profileUnread = true;

    public static void ProfileRestored() => SaveGameAppStateDefinition.ProfileStandsIn = profileUnread = false;

    /// <summary>Backups lie in another folder from now on, which has had none from here.</summary>
    public static void FolderChanged()
    {
        NewCareers++;
        Forget();
        SharedBackup.Forget();
        RememberLanding();
        backUpWhenDue(SaveGameSlot.SLOT_1, mayBackUpNow);
    }

    // ---- when -------------------------------------------------------------------------------------

    /// <summary>Called whenever the title page is shown. It looks again from time to time: a window may stay open for weeks.</summary>
    /// <param name="canAsk">Whether a question may be shown now.</param>
    public static async void backUpWhenDue(SaveGameSlot slot, Func<bool> canAsk)
    {
        nextLook = 0;
        var life = ServiceHost.Answer;
        if (backupWaiting || life == null) return;
        for (backupWaiting = true; ServiceHost.Answer == life; await aSecond())
        {
            if (backupInProgress || !mayBackUpNow() || StageClock.Running < nextLook) continue;
            nextLook = StageClock.Running + LOOK_EVERY_SECONDS;
            await backUpIfDue(slot, canAsk);
        }
    }

    public static bool MayBackUpNow(bool careerOpen, bool mainMenuUp, bool popUpOpen) => !popUpOpen && (!careerOpen || mainMenuUp);

    public static bool mayBackUpNow() => MayBackUpNow(GameManager.currentGame != null, Pages.Name == Scene.MAIN_MENU.name, Overlay.AnyOpen);

    private static bool mayTry => !profileUnread && VornCloudUtils.getCurrentUserID() != null && GameManager.rirerIraz != null;

    public static bool shouldUploadSaveFile() => mayTry && LongAgo(lastUploadAttemptTime) && LongAgo(GameManager.rirerIraz.lastSaveUploadTime);

    /// <summary>A time to come was written while the computer's clock ran ahead, and tells nothing.</summary>
    private static bool LongAgo(DateTime backup) => backup > DezodOdaPrefab.Now || (DezodOdaPrefab.Now - backup).TotalHours >= UPLOAD_CADENCE_HOURS;

    public static async Task backUpIfDue(SaveGameSlot slot, Func<bool> canAsk)
    {
        try
        {
            if (!CloudFileStore.IsAvailable && !hasNeverBackedUp()) TellOfLostFolder();
            if (!mayTry || !await SaveGameAppStateDefinition.definition.doesSavedGameExistAsync(slot)) return;
            // What comes from another computer can't wait for three hours: the player would go on with the older career.
            string? news = await SharedBackup.News(GameManager.currentGame ?? SaveGameAppStateDefinition.definition.PreloadedCareer);
            bool due = shouldUploadSaveFile();
            if (!due && (news == null || news == heardOf)) return;
            heardOf = news;
            if (due) lastUploadAttemptTime = DezodOdaPrefab.Now;
            await uploadAllInBackground(canAsk, due);
        }
        catch (Exception error)
        {
            Log.Warning($"[CloudSave] Background backup failed. {error.Message}");
        }
    }

    // ---- the backup -------------------------------------------------------------------------------

    /// <param name="due">Otherwise it is only about what the player must be asked.</param>
    private static async Task uploadAllInBackground(Func<bool> canAsk, bool due)
    {
        if (backupInProgress)
        {
            Log.Info("[CloudSave] A backup is already running — skipping.");
            return;
        }
        int careerAt = NewCareers;
        SaveGameAppStateDefinition.Landing landing;
        do
        {
            FirstBackupGuard.Answer answer;
            bool asked = false;
            // Whoever went on before the question could come hasn't answered it: the next calm page asks.
            while ((answer = await FirstBackupGuard.checkAsync(userInitiated: false, canAsk, _ => asked = true)).Outcome == FirstBackupGuard.Outcome.NotAsked)
            {
                await aSecond();
                if (!await WaitForCalmPage(careerAt, mayBackUpNow, aSecond)) return;
            }
            if (answer.Outcome is FirstBackupGuard.Outcome.Unreachable or FirstBackupGuard.Outcome.Forbidden) TellOfFailure(answer.Outcome == FirstBackupGuard.Outcome.Forbidden);
            // Two computers that are both open would else answer each other's backups for ever.
            if (answer.Outcome != FirstBackupGuard.Outcome.Upload || !due && !asked) return;
            if (!await WaitForCalmPage(careerAt, mayBackUpNow, aSecond) || backupInProgress) return;
            landing = await Upload(answer.Over, userInitiated: false);
        }
        while (landing == SaveGameAppStateDefinition.Landing.Overtaken);
        if (landing != SaveGameAppStateDefinition.Landing.Stored) TellOfFailure(landing == SaveGameAppStateDefinition.Landing.Forbidden);
    }

    /// <param name="over">The generation that the player allowed to replace.</param>
    public static async Task<SaveGameAppStateDefinition.Landing> Upload(string over, bool userInitiated, Action<long, long>? progress = null)
    {
        int careerAt = NewCareers;
        var landing = SaveGameAppStateDefinition.Landing.Failed;
        backupInProgress = true;
        try { landing = await SaveGameAppStateDefinition.definition.BackUp(userInitiated, over, progress); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
        finally { backupInProgress = false; }
        if (landing == SaveGameAppStateDefinition.Landing.Stored && Landed(careerAt)) RememberLanding();
        return landing;
    }

    /// <summary>
    /// The window closes, and the career is saved. Whoever goes on at another computer finds all that was played here;
    /// only where he would have to be asked first, it waits for the next start.
    /// </summary>
    public static void BackUpOnLeaving()
    {
        // What the disk refused can't be backed up, and with no career open nothing was played.
        if (GameManager.currentGame == null || SaveGameCheckpoint.yesPleaseSave) return;
        if (profileUnread || SaveGameAppStateDefinition.ProfileStandsIn || VornCloudUtils.getCurrentUserID() == null) return;
        var waited = Stopwatch.StartNew();
        // One that runs may miss the last minutes, and would be cut off. It goes on in calls to this thread.
        for (; backupInProgress && waited.ElapsedMilliseconds < LEAVING_MS; Thread.Sleep(10)) MainThread.RunQueued();
        if (backupInProgress) return;
        var backup = Task.Run(async () => await FirstBackupGuard.checkAsync(userInitiated: false, canAsk: () => false) is { Outcome: FirstBackupGuard.Outcome.Upload, Over: var over }
            && await SaveGameAppStateDefinition.definition.BackUp(false, over) == SaveGameAppStateDefinition.Landing.Stored);
        try { if (backup.Wait(Math.Max(0, LEAVING_MS - (int)waited.ElapsedMilliseconds)) && backup.Result && Landed(NewCareers)) RirerIrazAppStateDefinition.definition.saveEntitySynchronously(); }
        catch (AggregateException error) { VornCloudStorageQueries.logFailure(error, "last backup"); }
    }

    /// <summary>Whoever relies on backups must know when there are none.</summary>
    private static void TellOfFailure(bool forbidden)
    {
        if (Pages.Root != null) ToastOverlay.loadToast(forbidden ? "You may not write in your backup folder" : "Your backup couldn't be made", bad: true);
    }

    /// <summary>With damaged settings the folder is forgotten, and the backups would end without a word. Said once.</summary>
    private static void TellOfLostFolder()
    {
        Forget();
        RememberLanding();
        NoticeOverlay.loadBad("Your backups have stopped", "This device no longer knows the folder they lie in. Choose it again in the settings: what is there is as it was.");
    }

    /// <summary>False when another career has begun, or this one was deleted, before the page was calm.</summary>
    public static async Task<bool> WaitForCalmPage(int careerAt, Func<bool> mayNow, Func<Task> waitASecond)
    {
        while (SameCareer(careerAt) && !mayNow()) await waitASecond();
        return SameCareer(careerAt);
    }

    /// <summary>Stamps the time of a backup, unless it was another career's.</summary>
    public static bool Landed(int careerAt)
    {
        if (!SameCareer(careerAt) || GameManager.rirerIraz is not { } profile) return false;
        profile.lastSaveUploadTime = DezodOdaPrefab.Now;
        return true;
    }

    /// <summary>With a career open, its next save writes the profile as well.</summary>
    public static async void RememberLanding()
    {
        if (GameManager.currentGame == null && !await RirerIrazAppStateDefinition.definition.saveProfileAsync())
            Log.Warning("[CloudSave] The backup's time could not be written; the next save writes it.");
    }

    // ---- how long ago --------------------------------------------------------------------------------

    /// <summary>The career counts as never backed up, and the player as never asked about it.</summary>
    public static void Forget()
    {
        (lastUploadAttemptTime, heardOf) = (default, null);
        if (GameManager.rirerIraz is { } profile) profile.lastSaveUploadTime = DateTime.UnixEpoch;
    }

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
