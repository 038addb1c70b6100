using Kestova.Engine;

namespace Kestova.Career;

/// <summary>What lies in the backup's place, seen from the career on this device. A fifth kind, away, is what a folder raises that doesn't answer.</summary>
public enum BackupKind
{
    /// <summary>Nothing is lost with it: nothing, the same state, an older one of this career, or a file that the player has let go.</summary>
    Free,
    /// <summary>Nothing, though one is awaited.</summary>
    Gone,
    /// <summary>This career, with all that is here and more.</summary>
    Further,
    /// <summary>What a later game wrote. Nothing here can tell what would go with it, and by an update the player can have it.</summary>
    Newer,
    /// <summary>This career, parted from here; another one; or what can't be read.</summary>
    Other,
}

public enum BackupQuestion
{
    None,
    /// <summary>None lies there any more. May a new one take its place?</summary>
    BeginAnew,
    /// <summary>It holds all that is here. Will he go on from it?</summary>
    GoOn,
    /// <summary>A later game wrote it, and it stays. Will he keep his backups elsewhere until he has updated?</summary>
    Update,
    Replace,
    /// <summary>Something here isn't in it. May that go?</summary>
    Restore,
    Delete,
}

/// <summary>
/// The one backup in the player's folder, which his other computers write as well, and perhaps his brother's. What lies there, and what is to be
/// asked about it, stands here; what is done with it in SharedBackup.Tend.cs.
/// </summary>
/// <param name="Generation">Of the file that was looked at; empty for none.</param>
/// <param name="Holds">None for what can't be read.</param>
/// <param name="Here">The career on this device. None where there is none, or where it can't be read.</param>
public sealed partial record SharedBackup(string Generation, CloudBundle? Holds, Game? Here)
{
    private static SaveGameAppStateDefinition saves => SaveGameAppStateDefinition.definition;

    public BackupKind Kind { get; private init; }

    /// <summary>Built only where a question shows it, or where it is to be restored. None for one that can't be read.</summary>
    public Game? Career { get; init; }

    /// <summary>The player could go on from it: another state of the career here, and one that can be read.</summary>
    public bool CanGoOn => IsOwn && Career != null && !IsOfLaterGame;

    public bool IsOwn => Here != null && Holds?.CareerId == Here.leaderboardID;

    /// <summary>The very state that is here.</summary>
    private bool IsSame { get; init; }

    /// <summary>Its career can be shown, if at all, but not opened here.</summary>
    private bool IsOfLaterGame => Holds?.Career is { } career && SaveSeal.IsNewer(career);

    /// <summary>The oldest versions kept career and profile in two files, which stay beside a newer one.</summary>
    private bool IsOfOldForm { get; init; }

    /// <summary>Another career goes on without the player, and stays what he said of it.</summary>
    private string About => !IsOwn && Holds?.CareerId is { Length: > 0 } career ? career : Generation;

    /// <summary>He has said what is to become of it. Of one that was only further on he hears again once he has played on here.</summary>
    private bool IsAnswered => Kind == BackupKind.Further ? BackupMemory.AnswerTo(Generation) != null : Kind is BackupKind.Newer or BackupKind.Other && BackupMemory.AnswerTo(About) == BackupMemory.STAYS;

    private BackupQuestion QuestionFor(BackupWish wish) => (wish, Kind) switch
    {
        (BackupWish.Restore, BackupKind.Further) => BackupQuestion.None,
        // Coins outlive a career that was given up, and the backup's would take their place.
        (BackupWish.Restore, _) => Here != null || Holds?.Profile != null && GameManager.rirerIraz?.coins > CoinManager.STARTING_COINS ? BackupQuestion.Restore : BackupQuestion.None,
        (_, BackupKind.Free) or (BackupWish.Delete, BackupKind.Gone) => BackupQuestion.None,
        (_, BackupKind.Gone) => BackupQuestion.BeginAnew,
        (BackupWish.Delete, _) => BackupQuestion.Delete,
        (BackupWish.Write, BackupKind.Further) => BackupQuestion.GoOn,
        (BackupWish.Write, BackupKind.Newer) => BackupQuestion.Update,
        _ => BackupQuestion.Replace,
    };

    // ---- looking ------------------------------------------------------------------------------------

    /// <summary>Raises for a folder that is away.</summary>
    private static async Task<SharedBackup> Look(ICloudFileStore store, Action<long, long>? progress)
    {
        bool isSaved = true;
        // A window that closes has just saved, and its thread waits for this.
        if (GameManager.currentGame != null && !AppLife.IsClosing)
        {
            isSaved = await saves.saveGameAsync(false);
            await saves.drainInFlightSave();
        }
        var there = await downloadEntityAndParse(store, progress) with { Here = isSaved ? await saves.careerHereAsync() : null };
        seen = there.IsOfOldForm ? "" : there.Generation;
        if (there.Here != null) BackupMemory.IsFor(there.Here.leaderboardID);
        return await Task.Run(there.Compared);
    }

    private static async Task<SharedBackup> downloadEntityAndParse(ICloudFileStore store, Action<long, long>? progress)
    {
        string path = SaveGameAppStateDefinition.getCloudJsonStoragePath();
        try
        {
            var (bytes, generation) = await store.Download(path, CloudFileStore.MostBytes, progress);
            return new(generation, await Task.Run(() => CloudBundle.Read(bytes)), null);
        }
        catch (CloudStoreException error) when (error.Code == CloudStoreException.Unfit) { return new(await store.Generation(path), null, null); }
        catch (Exception error) when (CloudFileStore.isObjectNotFound(error)) { }
        var (career, written) = await OldFile(store, DataFiles.OldCareer);
        if (career == null) return new("", null, null);
        string? profile = (await OldFile(store, DataFiles.Profile)).Text ?? (await OldFile(store, DataFiles.OldProfile)).Text;
        return new(written, new(career, profile), null) { IsOfOldForm = true };
    }

    private static async Task<(string? Text, string Generation)> OldFile(ICloudFileStore store, string name)
    {
        try
        {
            var (bytes, generation) = await store.Download($"{CloudFileStore.UserFolder}/{name}", CloudFileStore.MostBytes);
            return (Files.TextOf(bytes), generation);
        }
        catch (CloudStoreException error) when (error.Code is CloudStoreException.ObjectNotFound or CloudStoreException.Unfit) { return (null, ""); }
    }

    /// <summary>Both careers carry the names of the states that they have gone through.</summary>
    private SharedBackup Compared()
    {
        if (Generation.Length == 0) return this with { Kind = BackupMemory.IsAwaited ? BackupKind.Gone : BackupKind.Free };
        bool isHere = false, isThere = false;
        if (Here != null && Holds?.Career is { } career)
        {
            Lineage ours = Here.sitting.Line, theirs = Lineage.Of(career);
            (isHere, isThere) = (ours.Holds(theirs), theirs.Holds(ours));
        }
        var kind = BackupMemory.AnswerTo(Generation) == BackupMemory.MAY_GO ? BackupKind.Free
            : IsOfLaterGame ? BackupKind.Newer : isHere ? BackupKind.Free : isThere ? BackupKind.Further : BackupKind.Other;
        return this with { Kind = kind, IsSame = isHere && isThere };
    }

    /// <summary>What can't be read isn't further on, whatever names stand in it.</summary>
    private SharedBackup Opened()
    {
        try { return Holds?.Career is { } career ? this with { Career = JsonSaveImporter.Glimpse(career) } : this; }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            return this with { Kind = Kind == BackupKind.Further ? BackupKind.Other : Kind };
        }
    }
}
