using System.Text;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// The career's backup: one object with the texts of the career file and of the device profile. Nothing
/// that doesn't load ever replaces a backup, and nothing local changes before a download has been read.
/// </summary>
public sealed partial class SaveGameAppStateDefinition
{
    public const string CLOUD_JSON_FILE_NAME = "savedGames.json";

    public enum Landing
    {
        Stored,
        Failed,
        /// <summary>The player may not write there.</summary>
        Forbidden,
        /// <summary>Another backup lies there than the one that this was to replace.</summary>
        Overtaken,
    }

    /// <summary>The device's profile was lost, and the present one only stands in for it. Holds over restarts.</summary>
    public static bool ProfileStandsIn
    {
        get => DeviceSettings.GetText("profile_stands_in").Length > 0;
        set { if (value) DeviceSettings.Set("profile_stands_in", "yes"); else DeviceSettings.Delete("profile_stands_in"); }
    }

    /// <summary>What the last restore found that it leaves where it lies.</summary>
    public enum Unrestored
    {
        None,
        /// <summary>A career that only a later game can read.</summary>
        Newer,
        /// <summary>Another career than the one on this device, which nobody had allowed to go.</summary>
        Another,
        /// <summary>Another backup than the one that the player had agreed to.</summary>
        Changed,
    }

    public Unrestored unrestored { get; private set; }

    public string getCloudJsonStoragePath() => $"{getUploadStoragePath()}/{CLOUD_JSON_FILE_NAME}";

    protected override bool isRestorable(SaveGameAppStateEntity? restored) => restored?.game1 != null;

    public static string buildCloudBundle(string slot1Json, string? profileJson, string? line = null) => new CloudBundle(slot1Json, profileJson, line).Write();

    public override async Task uploadEntity(bool isUserInitiated, Action<long, long>? uploadStateHandler, Action? onCompleteHandler, Action? onErrorHandler) =>
        (await BackUp(isUserInitiated, null, uploadStateHandler) == Landing.Stored ? onCompleteHandler : onErrorHandler)?.Invoke();

    /// <param name="over">The generation that was looked at; none for whatever lies there.</param>
    public async Task<Landing> BackUp(bool isUserInitiated, string? over, Action<long, long>? progress = null)
    {
        ICloudBackups? services = CloudBackups.Answer;
        if (services?.WritesBlocked("career cloud backup") == true) return isUserInitiated ? Landing.Failed : Landing.Stored;
        int careerAt = services?.NewCareers ?? 0;
        if (!CloudFileStore.IsAvailable) return Refuse("There is no folder for it.");
        // Whoever allowed this backup had looked into the folder of this moment.
        ICloudFileStore store = CloudFileStore.Current;
        Log.Info($"[CloudSave] Signed in: {services?.UserId != null}");
        // A window that closes has just saved, and its thread waits for this.
        if (GameManager.currentGame != null && !AppLife.IsClosing)
        {
            bool saved = await saveGameAsync(false);
            await drainInFlightSave();
            if (!saved) return Refuse("The save before the backup didn't land — not uploading the older file.");
        }
        var (text, profile) = await Task.Run(readBackupPair);
        if (text == null) return await BackUpLegacy(isUserInitiated, progress);
        if (await Task.Run(() => CareerOrNull(() => text)) is not { } career)
            return Refuse("Local SLOT_1.json does not deserialize to a career — refusing to overwrite the cloud backup with it.");
        try { profile = await ProfileForBackup(profile, career, store); }
        catch (Exception error)
        {
            CloudBackups.Failed(error, "backup check");
            return Refuse("The backup that is there may hold the only whole profile, and can't be read now — leaving it.");
        }
        // Who only looked at his career would put it over what a sync program still has on its way here.
        if (!string.IsNullOrEmpty(over) && await LiesThere(store, over, text, profile)) return Landing.Stored;
        // Before it lies there: the power may go in between.
        string line = SharedBackup.Pass(career, CoinsOf(profile));
        byte[] bytes = await Task.Run(() => Encoding.UTF8.GetBytes(buildCloudBundle(text, profile, line)));
        try
        {
            if (await Upload(CLOUD_JSON_FILE_NAME, bytes, isUserInitiated, progress, store, over) is not { } generation) return Landing.Failed;
            if (services?.NewCareers == careerAt) SharedBackup.InStep(generation, career, CoinsOf(profile), over);
            return Landing.Stored;
        }
        catch (CloudStoreException error)
        {
            Log.Warning($"[CloudSave] {error.Message}");
            return error.Code == CloudStoreException.Overtaken ? Landing.Overtaken : Landing.Forbidden;
        }
    }

    private async Task<Landing> BackUpLegacy(bool isUserInitiated, Action<long, long>? progress)
    {
        if (!Files.Exists(getStoragePathInternal())) return Refuse("No local save of any kind — nothing to back up.");
        entity = null;
        if ((await getByForceLoadingEntityAsync())?.game1 == null) return Refuse("Local legacy .gd is unreadable or empty — refusing to overwrite the cloud backup with it.");
        bool stored = false;
        await base.uploadEntity(isUserInitiated, progress, () => stored = true, null);
        // The newer file holds the profile, too.
        if (stored) await RirerIrazAppStateDefinition.definition.uploadEntity(isUserInitiated, null, null, () => stored = false);
        return stored ? Landing.Stored : Landing.Failed;
    }

    /// <summary>The same but for the numbers and times that come with each save.</summary>
    private async Task<bool> LiesThere(ICloudFileStore store, string over, string career, string? profile)
    {
        try
        {
            var (bytes, generation) = await store.Download(getCloudJsonStoragePath(), CloudFileStore.MostBytes);
            return generation == over && await Task.Run(() => CloudBundle.Read(bytes) is var there
                && ProfileOfSave.WithoutMark(there.Career ?? "") == ProfileOfSave.WithoutMark(career) && Lasting(there.Profile) == Lasting(profile));
        }
        catch (Exception error) when (error is CloudStoreException or FormatException) { return false; }

        static string? Lasting(string? profile)
        {
            if (profile == null || RirerIrazAppStateDefinition.parseRestoredProfile(profile) is not { } read) return profile;
            (read.saves, read.lastSaveUploadTime) = (0, default);
            return JsonRirerIrazSerializer.Serialize(read);
        }
    }

    private static Landing Refuse(string why)
    {
        Log.Warning($"[CloudSave] {why}");
        return Landing.Failed;
    }

    private static (string? Career, string? Profile) readBackupPair()
    {
        lock (JsonSaveExporter.Together) return (readSlotJson(), RirerIrazAppStateDefinition.definition.readProfileJsonOrNull());
    }

    /// <summary>
    /// The career's last backup may hold all that is left of the player's coins. A profile that only stands in takes them over
    /// before it goes there; while the local one can't be read, the one in the backup stays.
    /// </summary>
    private async Task<string?> ProfileForBackup(string? local, Game career, ICloudFileStore store)
    {
        if (local != null && !ProfileStandsIn) return local;
        string? stored = null;
        try
        {
            var (backup, _) = await store.Download(getCloudJsonStoragePath(), CloudFileStore.MostBytes);
            // Another career's holds another player's coins.
            if (await Task.Run(() => careerFromBundle(backup)) is { } there && there.leaderboardID == career.leaderboardID) stored = CloudBundle.Read(backup).Profile;
        }
        catch (CloudStoreException error) when (error.Code is CloudStoreException.ObjectNotFound or CloudStoreException.Unfit) { }
        if (!ProfileStandsIn) return stored;
        var device = RirerIrazAppStateDefinition.definition;
        if (stored != null && RirerIrazAppStateDefinition.parseRestoredProfile(stored) is { } lost && !IsStillHere(lost, await device.getEntityAsync()))
        {
            await device.takeBack(lost);
            SaveGameOverlay.Toast?.Invoke("Your coins are back", false);
        }
        ProfileStandsIn = false;
        return device.readProfileJsonOrNull();
    }

    /// <summary>The file was only away, and is back: a profile that stands in was never backed up, or has seen less.</summary>
    private static bool IsStillHere(RirerIrazAppStateEntity lost, RirerIrazAppStateEntity present) =>
        present.lastSaveUploadTime.Year > DateTime.UnixEpoch.Year && present.totalMatchesPlayed >= lost.totalMatchesPlayed;

    public override Task downloadEntityAndParse(Action<long, long>? downloadStateHandler, Action<SaveGameAppStateEntity>? onCompleteHandler, Action? onErrorHandler) =>
        Restore(null, downloadStateHandler, onCompleteHandler, onErrorHandler);

    /// <param name="only">The generation that the player agreed to; none for whatever lies there.</param>
    public async Task Restore(string? only, Action<long, long>? downloadStateHandler, Action<SaveGameAppStateEntity>? onCompleteHandler, Action? onErrorHandler)
    {
        unrestored = Unrestored.None;
        byte[] bytes;
        string generation;
        try
        {
            (bytes, generation) = await CloudFileStore.Current.Download(getCloudJsonStoragePath(), CloudFileStore.MostBytes, downloadStateHandler);
        }
        catch (Exception error) when (CloudFileStore.isObjectNotFound(error))
        {
            Log.Info("No JSON cloud backup; falling back to binary .gd restore.");
            await RestoreLegacy(downloadStateHandler, onCompleteHandler, onErrorHandler);
            return;
        }
        catch (Exception error)
        {
            Log.Warning("JSON cloud backup download faulted (not object-not-found) — reporting failure instead of falling back to the legacy .gd.");
            CloudBackups.Failed(error, "savedGames.json download");
            onErrorHandler?.Invoke();
            return;
        }
        string? here = (await careerHereAsync())?.leaderboardID, there = here == null ? null : (await Task.Run(() => careerFromBundle(bytes)))?.leaderboardID;
        if (there != null && there != here) unrestored = Unrestored.Another;
        else if (only != null && only != generation) unrestored = Unrestored.Changed;
        if (unrestored == Unrestored.None && await restoreDownloadedBundle(bytes, generation)) onCompleteHandler?.Invoke(await getEntityAsync());
        else onErrorHandler?.Invoke();
    }

    /// <summary>Puts a downloaded career and its profile in place of the local ones: both, or neither.</summary>
    /// <param name="generation">Of the object that it comes from: this device is in step with that one then.</param>
    public async Task<bool> restoreDownloadedBundle(byte[] data, string? generation = null)
    {
        try
        {
            var (career, profileJson, line) = CloudBundle.Read(data);
            if (await Task.Run(() => CareerOrNull(() => career)) is not { } restored)
            {
                Log.Error("[CloudSave] Downloaded backup does not deserialize to a career — restore failed, local save untouched.");
                if (career != null && SaveSeal.IsNewer(JsonReader.ParseObject(career))) unrestored = Unrestored.Newer;
                return false;
            }
            RirerIrazAppStateEntity? profile = profileJson == null ? null : RirerIrazAppStateDefinition.parseRestoredProfile(profileJson);
            if (profileJson != null && profile == null)
            {
                Log.Error("[CloudSave] Downloaded backup's profile does not read — restore failed, local save untouched.");
                return false;
            }
            await drainInFlightSave();
            using var before = new SetAside(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), RirerIrazAppStateDefinition.JsonPath);
            JsonSaveExporter.WriteRestoredBase(SaveGameSlot.SLOT_1, career!);
            Game? open = GameManager.currentGame;
            DropOpenCareer();
            try
            {
                if (profile != null) await RirerIrazAppStateDefinition.definition.commitRestoredProfile(profile);
                else Log.Info("[CloudSave] Bundle carries no profile — keeping the local device profile.");
            }
            catch
            {
                if (open != null)
                {
                    GameManager.OpenCareer(open);
                    SaveGameCheckpoint.yesPleaseSave = true;
                }
                throw;
            }
            before.Forget();
            if (generation != null)
            {
                SharedBackup.Pass(restored, profile?.coins, line ?? "");
                SharedBackup.InStep(generation, restored, profile?.coins);
            }
            return true;
        }
        catch (FormatException error)
        {
            Log.Warning($"Cloud backup did not read, {data.Length} bytes downloaded: {error.Message}");
            VornAnalytics.logHandledException(new FormatException($"Cloud backup cut off or unreadable ({data.Length} bytes downloaded): {error.Message}", error));
        }
        catch (Exception error)
        {
            Log.Warning("Failed to parse JSON cloud backup.");
            VornAnalytics.logHandledException(error);
        }
        return false;
    }

    private async Task RestoreLegacy(Action<long, long>? progress, Action<SaveGameAppStateEntity>? onComplete, Action? onError)
    {
        await drainInFlightSave();
        SaveGameAppStateEntity? restored = null;
        await base.downloadEntityAndParse(progress, record => restored = record, null);
        if (restored?.game1 == null)
        {
            Log.Info("Legacy .gd restore produced no career — keeping the local save.");
            SharedBackup.Miss();
            onError?.Invoke();
            return;
        }
        DropOpenCareer();
        // The next load reads the restored file only when there is no newer one.
        JsonSaveExporter.DeleteSlot(SaveGameSlot.SLOT_1);
        await RirerIrazAppStateDefinition.definition.downloadEntityAndParse(null,
            RirerIrazAppStateDefinition.definition.adoptRestoredProfileEntity,
            () => Log.Warning("[CloudSave] Legacy profile restore failed — keeping the local device profile."));
        onComplete?.Invoke(restored);
    }

    /// <summary>Else its next save would undo the restore.</summary>
    private static void DropOpenCareer() => GameManager.LeaveCareer();

    /// <summary>The career of a backup, and what lies beside it; nothing for a damaged one.</summary>
    public static (Game? Career, int? Coins, string Line) ContentOf(byte[] bytes)
    {
        try
        {
            var bundle = CloudBundle.Read(bytes);
            return (CareerOrNull(() => bundle.Career), CoinsOf(bundle.Profile), bundle.Line ?? "");
        }
        catch (FormatException error)
        {
            VornAnalytics.logHandledException(error);
            return (null, null, "");
        }
    }

    private static int? CoinsOf(string? profile) => profile == null ? null : RirerIrazAppStateDefinition.parseRestoredProfile(profile)?.coins;

    /// <summary>The older kind of backup, which counts where no newer one lies.</summary>
    public async Task<Game?> fetchLegacyCareerAsync(ICloudFileStore store)
    {
        var (bytes, _) = await store.Download($"{getUploadStoragePath()}/{getUploadedFileName()}", CloudFileStore.MostBytes);
        return await Task.Run(() => parseLegacyBytes(bytes)?.game1);
    }

    public static Game? careerFromBundle(byte[] bytes) => CareerOrNull(() => CloudBundle.Read(bytes).Career);

    /// <summary>The career on this device, open or not. One that must be read for it doesn't become the open one.</summary>
    public async Task<Game?> careerHereAsync() => GameManager.currentGame ?? PreloadedCareer ?? await readLocalCareerAsync();

    private static Task<Game?> readLocalCareerAsync() => Task.Run(() => CareerOrNull(readSlotJson));

    private static Game? CareerOrNull(Func<string?> text)
    {
        try
        {
            return text() is { Length: > 0 } json ? JsonSaveImporter.Deserialize(json) : null;
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            return null;
        }
    }

    private static string? readSlotJson() => JsonSaveExporter.HasSlot(SaveGameSlot.SLOT_1)
        ? Files.ReadText(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), CloudFileStore.MostBytes) : null;
}
