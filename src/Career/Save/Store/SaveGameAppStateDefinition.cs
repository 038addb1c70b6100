using System.Diagnostics;

namespace Kestova.Career;

/// <summary>What the file under the old name holds.</summary>
public sealed class SaveGameAppStateEntity
{
    public Game? game1;
}

/// <summary>
/// Where the career is kept. A save writes the career and then, only when that worked, the device profile as it was at
/// the same moment. Main thread only; workers make the texts and touch the files.
/// </summary>
public sealed partial class SaveGameAppStateDefinition : AppStateDefinition<SaveGameAppStateEntity>
{
    /// <summary>The least and the spared part of a frame, in ms, for filling the stores of texts after a load.</summary>
    public const int WARM_MS_PER_FRAME = 8, WARM_FRAME_RESERVE_MS = 8;

    public static readonly SaveGameAppStateDefinition definition = new();

    /// <summary>The open career came from the file under the old name and has not been written under the new one.</summary>
    private bool pendingBinaryMigration;
    private readonly SaveQueue queue = new();

    protected override string getLocalDiskFileName() => DataFiles.OldCareer;

    protected override string Encode(SaveGameAppStateEntity record) => record.game1 == null ? "null" : JsonGameSerializer.ToJsonString(record.game1);

    protected override SaveGameAppStateEntity Decode(string text) =>
        new() { game1 = JsonReader.ParseObject(text) is { } root ? JsonSaveImporter.Build(root, text) : null };

    /// <summary>
    /// True when the career and the profile are on disk. Synchronous writing is for the moment before the
    /// process may end: both files are written before the call returns, next to a save that still runs.
    /// </summary>
    public Task<bool> saveGameAsync(bool synchronousWrite)
    {
#if DEBUG
        if (PlayedCareers.IsThrowAway(GameManager.currentGame)) return Task.FromResult(true);
#endif
        Log.Info("Saving Game!");
        if (!queue.Busy) return queue.Run(() => Save(synchronousWrite));
        Log.Info("Existing Save In Progress. Queueing a follow-up save.");
        Task<bool> queued = queue.Join();
        if (!synchronousWrite || GameManager.currentGame == null) return queued;

        Log.Info("[Save] pause-time synchronous save alongside the in-flight one.");
        ProfileOfSave? profile = RirerIrazAppStateDefinition.definition.ForSave();
        bool written = MayWrite && JsonSaveExporter.Export(GameManager.currentGame, GameManager.slotBeingUsed, profile);
        if (!written) VornAnalytics.logError(LogKeys.ERROR_SAVING_ASYNC);
        bool landed = written && RirerIrazAppStateDefinition.definition.Landed(profile);
        if (!landed) SaveGameCheckpoint.yesPleaseSave = true;
        return Task.FromResult(landed);
    }

    public Task drainInFlightSave() => queue.Drain();

    /// <summary>Between two seasons the career does not add up; the last good file must stay.</summary>
    private static bool MayWrite => !SeasonManager.isChangingSeason;

    private async Task<bool> Save(bool synchronousWrite)
    {
        SaveGameSlot slot = GameManager.slotBeingUsed;
        bool migrating = pendingBinaryMigration && !JsonSaveExporter.HasSlot(slot);
        bool career = false, landed = false;
        try
        {
            ProfileOfSave? profile = RirerIrazAppStateDefinition.definition.ForSave();
            career = MayWrite && (synchronousWrite
                ? JsonSaveExporter.Export(GameManager.currentGame, slot, profile)
                : await JsonSaveExporter.ExportAsync(GameManager.currentGame, slot, profile));
            if (career)
            {
                logSaveTelemetry();
                landed = RirerIrazAppStateDefinition.definition.Landed(profile);
            }
            else
            {
                Log.Error($"JSON save did not complete for slot {slot}.");
                VornAnalytics.logError(LogKeys.ERROR_SAVING_ASYNC);
            }
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            VornAnalytics.logError(LogKeys.ERROR_SAVING_ASYNC);
            Log.Error("Error when savign game!");
        }
        if (migrating && career)
        {
            VornAnalytics.logEvent(LogKeys.EVENT_MIGRATE_BINARY_TO_JSON);
            pendingBinaryMigration = false;
        }
        else if (migrating) VornAnalytics.logError(LogKeys.ERROR_MIGRATE_BINARY_TO_JSON);

        Log.Info(landed ? "Saving Game Complete!" : "Saving Game Failed!");
        if (!landed) SaveGameCheckpoint.yesPleaseSave = true;
        return landed;
    }

    private static void logSaveTelemetry()
    {
        if (JsonSaveExporter.lastSaveStats is not { } stats) return;
        Log.Info($"[Perf] save: serialize={stats.serializeMs}ms write={stats.writeMs}ms size={stats.sizeBytes / 1024}KB sync={stats.synchronousWrite}");
        VornAnalytics.logEvent(LogKeys.EVENT_PERF_SAVE_FULL, new Dictionary<string, object?>
        {
            ["serialize_ms"] = (int)stats.serializeMs,
            ["write_ms"] = (int)stats.writeMs,
            ["size_kb"] = stats.sizeBytes / 1024,
            ["sync_write"] = stats.synchronousWrite,
        });
    }

    public static int WarmMsPerFrame(int targetFrameRate) =>
        Math.Max(WARM_MS_PER_FRAME, 1000 / (targetFrameRate > 0 ? targetFrameRate : 60) - WARM_FRAME_RESERVE_MS);

    /// <summary>Fills the stores of texts over several frames, so that the first save after a load is as quick as the others.</summary>
    private static async Task warmFirstSave(Game game)
    {
        // Without frames there is nobody to spare.
        if (SynchronizationContext.Current == null) return;
        var total = Stopwatch.StartNew();
        double work = 0;
        int frames = 0;
        try
        {
            using IEnumerator<object?> pieces = JsonGameSerializer.WarmFragmentCaches(game);
            for (bool more = true; more; frames++)
            {
                await MainThread.NextFrame();
                var frame = Stopwatch.StartNew();
                do more = pieces.MoveNext();
                while (more && frame.ElapsedMilliseconds < WarmMsPerFrame(Stage.TargetFrameRate));
                work += frame.Elapsed.TotalMilliseconds;
            }
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
        }
        Log.Info($"[Perf] warm first save: {work:0}ms of work over {frames} frames ({total.ElapsedMilliseconds}ms)");
    }
}
