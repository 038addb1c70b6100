using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Lets a career replace only its own backup without a word, and only one with no more in it. Otherwise the player is
/// asked, and what he kept isn't asked for again: another career until he backs up by hand, the same one until it has
/// gone on here or there.
/// </summary>
public static class FirstBackupGuard
{
    /// <summary>NotAsked: there is something to ask, and just now no place for a question.</summary>
    public enum Outcome { Upload, Keep, Unreachable, NotAsked }

    public enum Step { Upload, Keep, Unreachable, Ask }

    private const string LastCareer = "backup_last_career", LastUpload = "backup_last_upload", KeptPairSetting = "first_backup_kept_pair", KeptBackup = "first_backup_kept";
    private const int LookAgainMs = 100;

    private static string BackupPath => SaveGameAppStateDefinition.definition.getCloudJsonStoragePath();

    /// <summary>This device has never backed the career up.</summary>
    public static bool applies() => GameManager.rirerIraz != null && SaveGameUploadManager.hasNeverBackedUp();

    /// <param name="asking">Told true just before the question comes and false once it is gone.</param>
    public static async Task<Outcome> checkAsync(bool userInitiated, Func<bool> canAsk, Action<bool>? asking = null)
    {
        if (GameManager.rirerIraz == null) return Outcome.Upload;
        var saves = SaveGameAppStateDefinition.definition;
        string kept = DeviceSettings.GetText(KeptPairSetting);
        if ((GameManager.currentGame ?? saves.PreloadedCareer ?? await saves.readLocalCareerAsync()) is not { } local)
            // A file that is shut for a moment may be open again for the upload, and nobody would have been asked.
            return JsonSaveExporter.HasSlot(SaveGameSlot.SLOT_1) ? Outcome.Unreachable : Outcome.Upload;
        string deviceId = local.leaderboardID;
        bool keptSame = kept == KeptPair(deviceId, deviceId);
        // Only another career needs no second look: one that didn't read may be whole by now.
        if (!userInitiated && KeptThisCareer(kept, deviceId) && !keptSame && kept != KeptPair(null, deviceId)) return Outcome.Keep;

        // Before the look into it: what comes meanwhile is looked at another time.
        string? theirs = await ReplacedElsewhere();
        string? note = DeviceSettings.GetText(LastUpload);
        while (true)
        {
            var (state, career, cloudId, coins) = await saves.fetchCloudCareerAsync(note);
            // It was there. The folder's disk is away, or its content still on the way here.
            if (state == SaveGameAppStateDefinition.CloudBackup.None && DeviceSettings.Has(LastUpload)) return Outcome.Unreachable;
            bool same = career != null && cloudId == deviceId;
            int lead = same ? Played(career!).CompareTo(Played(local)) : 0;
            // This device has got past what he kept then, or another one has gone on from it.
            if (keptSame && (lead < 0 || theirs != null && theirs != DeviceSettings.GetText(KeptBackup, theirs))) kept = "";
            bool further = lead > 0 || same && coins > GameManager.rirerIraz.coins;
            switch (Decide(state, cloudId, deviceId, userInitiated, kept, applies(), DeviceSettings.GetText(LastCareer), further))
            {
                case Step.Upload:
                    // The same career and no further: this device may replace it like its own from now on.
                    if (same && theirs != null) Uploaded(BackupPath, theirs, deviceId);
                    return Outcome.Upload;
                case Step.Keep: return Outcome.Keep;
                case Step.Unreachable: return Outcome.Unreachable;
            }
            if (!canAsk()) return Outcome.NotAsked;
            // The note told which career it is, and the question shows it.
            if (career == null && cloudId != null && note != null) { note = null; continue; }

            asking?.Invoke(true);
            bool? answer = await askAsync(StartMenuCareerCard.Build(career)?.With(career!, coins), StartMenuCareerCard.Build(local)?.With(local, GameManager.rirerIraz.coins));
            asking?.Invoke(false);
            if (answer is not { } replace) return Outcome.Keep;
            VornAnalytics.logEvent(LogKeys.EVENT_BACKUP_CAREER_CLASH, replace ? "replaced" : "kept", userInitiated ? "user_initiated" : "automatic");
            if (replace)
            {
                ForgetAnswer();
                return Outcome.Upload;
            }
            DeviceSettings.Set(KeptPairSetting, KeptPair(cloudId, deviceId));
            DeviceSettings.Set(KeptBackup, theirs ?? "");
            if (further && !userInitiated && canAsk()) OfferToGoOn();
            return Outcome.Keep;
        }
    }

    /// <summary>The backup, when another device has made it since this one did.</summary>
    public static async Task<string?> ReplacedElsewhere()
    {
        try
        {
            string generation = (await CloudFileStore.Current.Metadata(BackupPath)).Generation;
            return CareerUploaded(DeviceSettings.GetText(LastUpload), BackupPath, generation) == null ? generation : null;
        }
        catch (Exception error) when (error is CloudStoreException or IOException or UnauthorizedAccessException) { return null; }
    }

    /// <summary>How far a career has come; between two matches the money tells that has passed through the club.</summary>
    private static (int Seasons, int Matches, int Overs, long Money) Played(Game career)
    {
        var live = career.currentUserMatchController?.scorecard;
        return (career.seasonManager?.seasons?.Count ?? 0, VornAnalytics.careerMatchesPlayed(career),
            (live?.firstInning?.getOversCompleted() ?? 0) + (live?.secondInning?.getOversCompleted() ?? 0),
            (long)career.bank.getNetIncomeThisSeason() + career.bank.getNetExpenditureThisSeason());
    }

    /// <summary>Whoever keeps a backup that is further on will want to play it. Only the title page can exchange careers.</summary>
    private static void OfferToGoOn()
    {
        if (Pages.Root?.Find<MainMenu>() is not { } menu) ReturningUserOverlay.load(() => Scene.load(Scene.START_MENU_QOV));
        else YesNoOverlay.load("Go on from your backup?", "It holds more than the career on this device.", () =>
        {
            QovSaveGameSlot.wantsBackup = true;
            menu.onClickStartupScreen();
        }, null, "Go on", "Not now");
    }

    /// <summary>None when the question went away unanswered.</summary>
    private static async Task<bool?> askAsync(StartMenuCareerCard? cloud, StartMenuCareerCard? device)
    {
        bool? answer = null;
        var popup = BackupClashPopup.Show(cloud, device, () => answer = true, () => answer = false);
        while (answer == null && popup.Exists) await Task.Delay(LookAgainMs);
        return answer;
    }

    /// <param name="cloudIsFurther">The cloud holds the same career, but played on, perhaps on another device.</param>
    public static Step Decide(SaveGameAppStateDefinition.CloudBackup backup, string? cloudCareerId, string? deviceCareerId, bool userInitiated, string keptPair,
        bool neverBackedUp, string lastCareerId, bool cloudIsFurther = false) => backup switch
    {
        SaveGameAppStateDefinition.CloudBackup.None => Step.Upload,
        SaveGameAppStateDefinition.CloudBackup.Unreachable => Step.Unreachable,
        _ when cloudCareerId != null && cloudCareerId == deviceCareerId && !cloudIsFurther => Step.Upload,
        _ when !cloudIsFurther && !neverBackedUp && lastCareerId.Length > 0 && lastCareerId == cloudCareerId => Step.Upload,
        _ => userInitiated || keptPair != KeptPair(cloudCareerId, deviceCareerId) ? Step.Ask : Step.Keep,
    };

    public static string KeptPair(string? cloudCareerId, string? deviceCareerId) => $"{cloudCareerId}/{deviceCareerId}";

    public static bool KeptThisCareer(string keptPair, string? deviceCareerId) =>
        keptPair.Length > 0 && !string.IsNullOrEmpty(deviceCareerId) && keptPair.EndsWith("/" + deviceCareerId, StringComparison.Ordinal);

    // ---- what the last backup was ------------------------------------------------------------------

    /// <summary>Device and cloud hold the same now, so what was answered about their difference is over.</summary>
    public static void BackedUp(string? careerId)
    {
        if (!string.IsNullOrEmpty(careerId)) DeviceSettings.Set(LastCareer, careerId);
        ForgetAnswer();
    }

    public static void ForgetAnswer()
    {
        DeviceSettings.Delete(KeptPairSetting);
        DeviceSettings.Delete(KeptBackup);
    }

    /// <summary>Another career begins: it has no claim to the place of the last one.</summary>
    public static void ForgetCareer() => DeviceSettings.Delete(LastCareer);

    /// <summary>The next check looks into the backup, whatever lies there.</summary>
    public static void ForgetUpload() => DeviceSettings.Delete(LastUpload);

    public static void Uploaded(string? path, string? generation, string? careerId)
    {
        if (UploadNote(path, generation, careerId) is { Length: > 0 } note) DeviceSettings.Set(LastUpload, note); else ForgetUpload();
    }

    public static string UploadNote(string? path, string? generation, string? careerId) =>
        string.IsNullOrEmpty(path) || string.IsNullOrEmpty(generation) || string.IsNullOrEmpty(careerId) ? "" : $"{path}\n{generation}\n{careerId}";

    /// <summary>The career of the noted upload, when the cloud still holds that very object. Older versions noted the file's time before its generation.</summary>
    public static string? CareerUploaded(string? note, string? path, string? generation) =>
        !string.IsNullOrEmpty(note) && !string.IsNullOrEmpty(path) && !string.IsNullOrEmpty(generation)
        && note.Split('\n') is [var notedPath, var noted, { Length: > 0 } career] && notedPath == path && noted[(noted.IndexOf('-') + 1)..] == generation ? career : null;
}
