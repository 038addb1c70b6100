using Kestova.Engine;

namespace Kestova.Career;

/// <summary>
/// What goes into a backup and comes out of one: the texts of the career file and of the device profile. Nothing that doesn't load ever replaces a
/// backup, and nothing local changes before the backup has been read.
/// </summary>
public sealed partial class SaveGameAppStateDefinition
{
    public const string CLOUD_JSON_FILE_NAME = "savedGames.json";

    /// <summary>The device's profile was lost, and the present one only stands in for it. Holds over restarts.</summary>
    public static bool ProfileStandsIn
    {
        get => DeviceSettings.GetText("profile_stands_in").Length > 0;
        set { if (value) DeviceSettings.Set("profile_stands_in", "yes"); else DeviceSettings.Delete("profile_stands_in"); }
    }

    /// <summary>It couldn't be read in this run. Nothing is backed up by itself meanwhile: the backup may be what brings the player's coins back.</summary>
    public static bool ProfileUnread { get; set; }

    public static string getCloudJsonStoragePath() => $"{CloudFileStore.UserFolder}/{CLOUD_JSON_FILE_NAME}";

    public static string buildCloudBundle(string slot1Json, string? profileJson) => new CloudBundle(slot1Json, profileJson).Write();

    public static Game? careerFromBundle(byte[] bytes) => CareerOrNull(() => CloudBundle.Read(bytes)?.Career);

    /// <summary>The career on this device, open or not. One that must be read for it doesn't become the open one.</summary>
    public async Task<Game?> careerHereAsync()
    {
        if (GameManager.currentGame is { } open) return open;
        // The title page reads it just now, or is about to: once is enough.
        RefreshMenuPreload();
        if (preloadTask is { } reading) await reading;
        return PreloadedCareer ?? await readLocalCareerAsync();
    }

    private static Task<Game?> readLocalCareerAsync() => Task.Run(() => CareerOrNull(readSlotJson));

    /// <summary>The files of this device that belong together.</summary>
    public static CloudBundle readBackupPair()
    {
        lock (JsonSaveExporter.Together) return new(readSlotJson(), RirerIrazAppStateDefinition.definition.readProfileJsonOrNull());
    }

    private static string? readSlotJson()
    {
        if (JsonSaveExporter.HasSlot(SaveGameSlot.SLOT_1)) return Files.ReadText(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), CloudFileStore.MostBytes);
        // One that was lost isn't the one from before all that. Under the old name "null" stands for a career that was given up.
        return !JsonSaveExporter.HasCareer(SaveGameSlot.SLOT_1) && HoldsOldCareer && Files.ReadText(definition.getStoragePathInternal(), CloudFileStore.MostBytes) is var old && old != "null" ? old : null;
    }

    public static Game? CareerOrNull(Func<string?> text)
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

    /// <summary>
    /// The career's last backup may hold all that is left of the player's coins. A profile that only stands in takes them over
    /// before it goes there; while the local one can't be read, the one in the backup stays.
    /// </summary>
    /// <param name="stored">None in another career's backup: that holds another player's coins.</param>
    public static async Task<string?> ProfileForBackup(string? local, string? stored)
    {
        if (!ProfileStandsIn) return local ?? stored;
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

    /// <summary>Puts a career and its profile in place of the local ones: both, or neither. Only for what has been read whole.</summary>
    public async Task restoreDownloadedBundle(CloudBundle backup)
    {
        var profile = backup.Profile == null ? null : RirerIrazAppStateDefinition.parseRestoredProfile(backup.Profile);
        await drainInFlightSave();
        using var before = new SetAside(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1), RirerIrazAppStateDefinition.JsonPath);
        JsonSaveExporter.WriteRestoredBase(SaveGameSlot.SLOT_1, backup.Career!);
        // Else the next save of the open one would undo the restore. It is on disk: what fails from here on puts it back.
        GameManager.LeaveCareer();
        if (profile != null) await RirerIrazAppStateDefinition.definition.commitRestoredProfile(profile);
        else Log.Info("[CloudSave] Bundle carries no profile — keeping the local device profile.");
        before.Forget();
    }
}
