using System.Text;
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Whose backup lies in the player's folder, seen from the career on this computer.</summary>
public enum Whose
{
    Nobody,
    /// <summary>One lay there, and the player hasn't taken the folder without it: its disk is away, or its content still on the way here.</summary>
    Gone,
    Unreachable,
    /// <summary>The player may not look: another user of this computer keeps his own there.</summary>
    Forbidden,
    /// <summary>This computer wrote or restored it, or it holds the very same: nothing is lost with it.</summary>
    Own,
    /// <summary>The player has seen it and kept it.</summary>
    Kept,
    /// <summary>Another computer's state of this career, and here nothing has happened since the last backup that could be saved.</summary>
    NothingNewHere,
    /// <summary>Another career, one that can't be read, or one that has parted from this.</summary>
    Another,
}

/// <summary>
/// The one backup in the player's folder, which his other computers write as well, and perhaps his brother's. Whoever
/// would replace, restore, delete or offer it looks here first; what he then does counts for this generation only.
/// </summary>
/// <param name="Generation">Of the object that was looked at; empty for none.</param>
/// <param name="Career">None for a backup that wasn't looked into, or can't be read.</param>
/// <param name="IsAhead">The same career, and further on in the game. More coins alone may be ones that were spent since.</param>
public sealed record SharedBackup(Whose Whose, string Generation = "", Game? Career = null, int? Coins = null, bool IsAhead = false)
{
    /// <summary>
    /// Settings, which older versions share. The written ones, newest first, stand between their path and their career; a sync
    /// program may bring any of them back. The state is the one in which this computer and the backup were last in step.
    /// </summary>
    private const string Written = "backup_last_upload", State = "backup_last_state", Expected = "backup_last_career", KeptPair = "first_backup_kept_pair", KeptFile = "first_backup_kept";

    private const int MostWritten = 20;

    private static SaveGameAppStateDefinition saves => SaveGameAppStateDefinition.definition;

    /// <param name="here">The career on this computer, if there is one.</param>
    /// <param name="toShow">Looks into one that was kept, too.</param>
    public static async Task<SharedBackup> Look(Game? here, bool toShow = false)
    {
        string generation = "";
        Game? career = null;
        int? coins = null;
        try
        {
            ICloudFileStore store = CloudFileStore.Current;
            try
            {
                generation = await store.Generation(saves.getCloudJsonStoragePath());
                if (IsWritten(generation, here)) return new(Whose.Own, generation);
                if (!toShow && IsKept(generation, here)) return new(Whose.Kept, generation);
                (byte[] bytes, generation) = await store.Download(saves.getCloudJsonStoragePath(), CloudFileStore.MostBytes);
                (career, coins) = await Task.Run(() => SaveGameAppStateDefinition.ContentOf(bytes));
            }
            catch (Exception error) when (CloudFileStore.isObjectNotFound(error))
            {
                generation = "";
                career = await saves.fetchLegacyCareerAsync(store);
            }
        }
        catch (CloudStoreException error) when (error.Code == CloudStoreException.Unfit) { }
        catch (CloudStoreException error) when (error.Code == CloudStoreException.Forbidden) { return new(Whose.Forbidden); }
        catch (Exception error) when (CloudFileStore.isObjectNotFound(error)) { return new(DeviceSettings.Has(Expected) || DeviceSettings.Has(KeptPair) ? Whose.Gone : Whose.Nobody); }
        catch (Exception error)
        {
            CloudBackups.Failed(error, "backup check");
            return new(Whose.Unreachable);
        }

        bool same = career != null && career.leaderboardID == here?.leaderboardID, unchanged = false;
        if (same)
        {
            string theirs = StateOf(career!, coins ?? CoinsHere), ours = StateOf(here!, CoinsHere), before = DeviceSettings.GetText(State);
            if (theirs == ours || theirs == before)
            {
                InStep(generation, career!, coins);
                return new(Whose.Own, generation);
            }
            unchanged = ours == before;
        }
        var found = new SharedBackup(unchanged ? Whose.NothingNewHere : Whose.Another, generation, career, coins, same && Played(career!).CompareTo(Played(here!)) > 0);
        // Another career goes on without him, and stays kept.
        if (DeviceSettings.GetText(KeptPair) == PairOf(career, here) && (career != null && !same || DeviceSettings.GetText(KeptFile) == generation))
        {
            DeviceSettings.Set(KeptFile, generation);
            return found with { Whose = Whose.Kept };
        }
        return found;
    }

    /// <summary>
    /// Something to look into: a backup that this computer neither wrote nor kept, and once more when anything has changed here since.
    /// Another text for each.
    /// </summary>
    /// <param name="here">None while it isn't known yet.</param>
    public static async Task<string?> News(Game? here)
    {
        try
        {
            string generation = await CloudFileStore.Current.Generation(saves.getCloudJsonStoragePath());
            if (IsWritten(generation, here) || IsKept(generation, here)) return null;
            return here == null || StateOf(here, CoinsHere) == DeviceSettings.GetText(State) ? generation : generation + " and changes";
        }
        catch (Exception error) when (error is CloudStoreException or IOException or UnauthorizedAccessException) { return null; }
    }

    /// <summary>It is of no career on this computer, and none that was backed up from it.</summary>
    public bool IsAnotherCareer(Game? here) => Whose is Whose.Forbidden or Whose.Kept or Whose.Another && (Career == null || Career.leaderboardID != here?.leaderboardID);

    /// <summary>Deletes what the game has written there. Raises when another one has come into its place.</summary>
    public async Task Delete()
    {
        if (Whose == Whose.Unreachable) throw new CloudStoreException(CloudStoreException.Unknown, "Nobody knows what lies there.");
        ICloudFileStore store = CloudFileStore.Current;
        await store.Delete(saves.getCloudJsonStoragePath(), Generation);
        foreach (string older in new[] { DataFiles.OldCareer, DataFiles.Profile, DataFiles.OldProfile }) await store.Delete($"{CloudFileStore.UserFolder}/{older}");
    }

    // ---- what this computer knows of it ------------------------------------------------------------

    /// <summary>The same lies there as here, and what was answered about their difference is over.</summary>
    /// <param name="restored">What was written before led to another state than the present one.</param>
    public static void InStep(string generation, Game career, int? coins, bool restored = false)
    {
        string path = saves.getCloudJsonStoragePath();
        var before = !restored && Note is var (notedPath, written, id) && notedPath == path && id == career.leaderboardID ? written : [];
        DeviceSettings.Set(Written, $"{path}\n{string.Join(' ', before.Prepend(generation).Distinct().Take(MostWritten))}\n{career.leaderboardID}");
        DeviceSettings.Set(State, StateOf(career, coins ?? CoinsHere));
        DeviceSettings.Set(Expected, career.leaderboardID);
        ForgetAnswer();
    }

    /// <summary>The player keeps it, whatever happens here, until he backs up by hand or another one lies there.</summary>
    public void Keep(Game here)
    {
        DeviceSettings.Set(KeptPair, PairOf(Career, here));
        DeviceSettings.Set(KeptFile, Generation);
    }

    /// <summary>The player takes his folder as it is, even if there is no backup any more.</summary>
    public static void TakeFolderAsItIs()
    {
        ForgetAnswer();
        DeviceSettings.Delete(Expected);
    }

    /// <summary>An older state was opened here: the backup may hold more, whoever wrote it.</summary>
    public static void ForgetWritten()
    {
        DeviceSettings.Delete(Written);
        DeviceSettings.Delete(State);
    }

    /// <summary>Backups lie in another folder from now on, or nowhere.</summary>
    public static void Forget()
    {
        ForgetWritten();
        TakeFolderAsItIs();
    }

    private static void ForgetAnswer()
    {
        DeviceSettings.Delete(KeptPair);
        DeviceSettings.Delete(KeptFile);
    }

    private static (string Path, string[] Written, string Career)? Note =>
        DeviceSettings.GetText(Written).Split('\n') is [var path, var written, { Length: > 0 } career] ? (path, written.Split(' '), career) : null;

    /// <summary>Older versions noted the file's time before its generation.</summary>
    private static bool IsWritten(string generation, Game? here) => Note is var (path, written, career) && path == saves.getCloudJsonStoragePath()
        && (here == null || here.leaderboardID == career) && written.Any(one => one[(one.IndexOf('-') + 1)..] == generation);

    private static bool IsKept(string generation, Game? here) =>
        DeviceSettings.GetText(KeptFile) == generation && DeviceSettings.GetText(KeptPair).EndsWith("/" + here?.leaderboardID, StringComparison.Ordinal);

    private static string PairOf(Game? there, Game? here) => $"{there?.leaderboardID}/{here?.leaderboardID}";

    // ---- two states of one career ------------------------------------------------------------------

    private static int CoinsHere => GameManager.rirerIraz?.coins ?? 0;

    /// <summary>How far a career has come; between two matches the money tells that has passed through the club.</summary>
    private static (int Seasons, int Matches, int Overs, long Money) Played(Game career)
    {
        var live = career.currentUserMatchController?.scorecard;
        return (career.seasonManager?.seasons?.Count ?? 0, VornAnalytics.careerMatchesPlayed(career),
            (live?.firstInning?.getOversCompleted() ?? 0) + (live?.secondInning?.getOversCompleted() ?? 0),
            (long)career.bank.getNetIncomeThisSeason() + career.bank.getNetExpenditureThisSeason());
    }

    /// <summary>What the player has made of it. Whatever comes by itself with a new day, or by looking at a page, has no part in it.</summary>
    private static string StateOf(Game career, int coins)
    {
        var squad = JArr.Map(career.playerTeam.players, player => new JArr(3).Add(player.profile.playerFullName)
            .Add(JsonPlayerSerializer.SkillToJson(player.currentSkill)).Add(JsonPlayerSerializer.ContractToJson(player.currentContract)));
        return Convert.ToHexStringLower(Digest.Md5(Encoding.UTF8.GetBytes($"{Played(career)} {career.bankBalance} {coins} {JsonWriter.Serialize(squad)}")));
    }
}
