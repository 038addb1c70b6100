/*
 * Tests by brute force that saves, backups and restores survive being cut off. Run plays a career,
 * saves it to a temporary folder and then goes through the trials, which start this same program
 * again as a child process, kill it and check what lies on the disk. The methods whose names end
 * in Forever are the loops for such children: they print a number only after the work behind it
 * was reported done, and the parent takes these lines as promises. Points serve as the serial
 * number of a save, and coins are kept equal to them so that files of different saves can be told
 * apart. The trial with a full disk needs no child.
 */
using System.Diagnostics;
using System.Globalization;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;

/// <summary>
/// Tries to lose a career: ends processes at random moments while they save, back up or restore, starts two games on
/// one folder, and saves to a full disk. The career must always open afterwards and be at least as new as
/// the last save that was reported done. Run with "killed-saves", a number of times and, to fill it, a folder
/// on a disk of a few megabytes.
/// </summary>
public static class KilledSaves
{
    /// <summary>
    /// The fixed seed gives the same row of waiting times in each run, though where a child is hit
    /// still depends on its own speed.
    /// </summary>
    private static readonly SeededRandom random = new(1);

    public static void Run(int times, string? smallDisk)
    {
        // Parent and children must work on the same folder: it is set here for the parent, and
        // each child gets it as an argument.
        string folder = GameManager.persistentPath = Directory.CreateTempSubdirectory("kestova_killed_").FullName;
        using (var career = new HeadlessCareer())
        {
            career.PlaySeason();
            if (!JsonSaveExporter.Export(career.Game, SaveGameSlot.SLOT_1)) throw new InvalidOperationException("The first save failed.");
            KillSavers(folder, times);
            StartTwice(folder);
            CutBackups(folder, times);
            // Only a quarter of the rounds, rounded down: 100 gives 25, and fewer than 4 gives
            // none.
            CutRestores(folder, times / 4, career.Game);
            if (smallDisk != null) FillDisk(smallDisk, career.Game);
        }
        // A failed check throws past this line, so the folder then stays with the files that
        // failed.
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// The highest number reported is carried from round to round, so a later round also notices
    /// the loss of an earlier save.
    /// </summary>
    private static void KillSavers(string folder, int times)
    {
        int reported = 0, midWrite = 0;
        for (int round = 1; round <= times; round++)
        {
            // A number cut short by the kill, such as 12 instead of 128, can only be smaller, so
            // the maximum ignores it.
            foreach (string line in KilledAfterFirstLine("save-forever", folder))
                if (int.TryParse(line, CultureInfo.InvariantCulture, out int points)) reported = Math.Max(reported, points);
            // This has to be counted before the remains are cleared.
            if (Directory.EnumerateFiles(JsonSaveExporter.ExportDirectory, "*" + DataFiles.Unfinished).Any()) midWrite++;
            DataFiles.ClearRemains(folder);
            Game? opened = JsonSaveImporter.Import(SaveGameSlot.SLOT_1);
            // More points than reported are fine: the child may have finished save 41 and died
            // before it could print more than 40.
            if (opened == null || opened.points < reported)
                throw new InvalidOperationException($"Round {round}: save {reported} was reported done, but {opened?.points.ToString(CultureInfo.InvariantCulture) ?? "nothing"} came back.");
            // The child was killed only after its first reported save, so profile and career both
            // come from SaveForever and must agree.
            if (CoinsAtStart() is var coins && coins != opened.points)
                throw new InvalidOperationException($"Round {round}: the career of save {opened.points} came with the coins of save {coins}.");
        }
        Console.WriteLine($"{times} processes killed, {midWrite} of them in the middle of a write; {reported} saves reported done, none lost");
    }

    /// <summary>Ends a process a moment after it has said its first line, or after something has begun. Returns all that it said.</summary>
    private static string[] KilledAfterFirstLine(string work, string folder, Func<bool>? hasBegun = null)
    {
        using var child = Start(work, folder);
        // Waits until the child has done its work once. No line at all means that it ended before
        // that, and then the test would prove nothing.
        string first = child.StandardOutput.ReadLine() ?? throw new InvalidOperationException("The process ended by itself.");
        if (hasBegun == null) Thread.Sleep(random.Next(60));
        else
        {
            // Spins instead of sleeping, because a sleep can last longer than the moment to be
            // hit. The loop after it adds a random wait of less than 5 ms, a 200th of a second.
            while (!hasBegun()) { }
            // The files are put in place within some milliseconds.
            for (long until = Stopwatch.GetTimestamp() + random.Next((int)(Stopwatch.Frequency / 200)); Stopwatch.GetTimestamp() < until;) { }
        }
        child.Kill();
        // Lines that were still in the pipe at the kill count too, since the child had already
        // reported them.
        string rest = child.StandardOutput.ReadToEnd();
        // The parent looks at the files only when the child is really gone and can't write any
        // more.
        child.WaitForExit();
        return [first, .. rest.Split('\n', StringSplitOptions.RemoveEmptyEntries)];
    }

    private static Process Start(string work, string folder) =>
        Process.Start(new ProcessStartInfo(Environment.ProcessPath!, [work, folder]) { RedirectStandardOutput = true })!;

    private static void StartTwice(string folder)
    {
        using var first = Start("save-forever", folder);
        // The first game has saved once by now, so it surely holds the folder when the second one
        // starts.
        first.StandardOutput.ReadLine();
        using var second = Start("save-forever", folder);
        second.WaitForExit();
        // SaveForever returns 1 when it can't claim the folder. The first game must still be
        // running, or the second one's refusal would say nothing about two at a time.
        if (second.ExitCode == 0 || first.HasExited) throw new InvalidOperationException("Two games saved to one folder.");
        first.Kill();
        first.WaitForExit();
        Console.WriteLine("a second game on the same folder didn't start");
    }

    /// <summary>The backup must always be whole, and at least as new as the last one that was reported done.</summary>
    private static void CutBackups(string folder, int times)
    {
        // This must be the place below the cloud folder to which BackUpForever's store writes, as
        // the checks read the backup directly from there.
        string cloud = Directory.CreateDirectory(Path.Combine(folder, CLOUD, "saves", "player")).FullName, backup = Path.Combine(cloud, SaveGameAppStateDefinition.CLOUD_JSON_FILE_NAME);
        int reported = 0, midWrite = 0;
        for (int round = 1; round <= times; round++)
        {
            // A part left from the round before would make the wait end at once, before the new
            // child has begun to write.
            foreach (string part in Parts()) File.Delete(part);
            foreach (string line in KilledAfterFirstLine("back-up-forever", folder, () => Parts().Length > 0))
                if (int.TryParse(line, CultureInfo.InvariantCulture, out int points)) reported = Math.Max(reported, points);
            if (Parts().Length > 0) midWrite++;
            // The file exists, as the child has reported one backup before it can be killed. One
            // that can't be read as a career counts as -1, which is below any reported number and
            // fails.
            int stored = SaveGameAppStateDefinition.careerFromBundle(File.ReadAllBytes(backup))?.points ?? -1;
            if (stored < reported) throw new InvalidOperationException($"Round {round}: backup {reported} was reported done, but {stored} lies there.");
        }
        Console.WriteLine($"{times} backups cut off, {midWrite} of them in the middle of a write; {reported} reported done, none lost");

        // Looks at the folder anew at each call, as the wait for a write to begin needs it.
        string[] Parts() => Directory.GetFiles(cloud, "*" + FolderCloudStore.PART);
    }

    private static int CoinsAtStart()
    {
        // Forgets the profile held in memory, so that the coins come from a new load and not from
        // the round before.
        RirerIrazAppStateDefinition.definition.entity = null;
        return RirerIrazAppStateDefinition.definition.getEntityAsync().Result.coins;
    }

    /// <summary>Each backup holds as many points as coins, so a mixture shows.</summary>
    private static void CutRestores(string folder, int times, Game game)
    {
        // Makes backup 1 with 1 point and 1 coin, and backup 2 with 2 of each. Coins of 1 beside
        // points of 2 then prove a mixture.
        for (int kind = 1; kind <= 2; kind++)
        {
            game.points = kind;
            var profile = new RirerIrazAppStateEntity { coins = kind };
            string bundle = SaveGameAppStateDefinition.buildCloudBundle(JsonGameSerializer.ToJsonString(game), JsonRirerIrazSerializer.Serialize(profile));
            File.WriteAllText(Path.Combine(folder, $"backup{kind}"), bundle);
        }
        string underWay = Path.Combine(folder, DataFiles.RestoreNote);
        int undone = 0;
        for (int round = 1; round <= times; round++)
        {
            KilledAfterFirstLine("restore-forever", folder, () => File.Exists(underWay));
            // The note lies there while a restore is under way, so one that outlives the child
            // shows a restore cut in half.
            if (File.Exists(underWay)) undone++;
            // A career that doesn't open gives -1 points, which doesn't match the coins of either
            // backup.
            int coins = CoinsAtStart(), points = JsonSaveImporter.Import(SaveGameSlot.SLOT_1)?.points ?? -1;
            if (coins != points) throw new InvalidOperationException($"Round {round}: the career of backup {points} came with the coins of backup {coins}.");
        }
        Console.WriteLine($"{times} restores cut off, {undone} of them half done; none mixed two backups");
    }

    /// <summary>
    /// Fills the disk step by step while saving, and goes on until 20 saves were refused. It moves
    /// the game's folder to the small disk, so it has to be the last trial.
    /// </summary>
    private static void FillDisk(string folder, Game game)
    {
        GameManager.persistentPath = folder;
        GameManager.OpenCareer(game);
        var slot = SaveGameAppStateDefinition.definition;
        int landed = 0, refused = 0;
        string ballast = Path.Combine(folder, "ballast");
        for (int kilobytes = 0; refused < 20; kilobytes += 256)
        {
            using (FileStream file = File.Open(ballast, FileMode.Append))
            {
                // Flushes to the disk itself, so that the space is really taken. The exception is
                // expected as soon as the disk is full.
                try { file.Write(new byte[256 << 10]); file.Flush(true); }
                catch (IOException) { }
            }
            // Gives each try a higher number than all before: with 3 landed and 2 refused it is 6,
            // and if that lands, the next is 9.
            game.points = landed + refused + 1;
            bool saved = slot.saveGameAsync(false).Result;
            if (saved) landed = game.points; else refused++;
            // After a refusal the last save that landed must still open, so this is checked in
            // each round and not only after a success.
            if (JsonSaveImporter.Import(SaveGameSlot.SLOT_1)?.points is not { } points || points < landed)
                throw new InvalidOperationException($"The full disk lost save {landed}.");
        }
        File.Delete(ballast);
        // A refusal must not last: once the ballast is gone, the next save has to succeed.
        if (!slot.saveGameAsync(false).Result) throw new InvalidOperationException("There is room again, and still nothing is saved.");
        Console.WriteLine($"a disk ran full under the career: {landed} saved, then {refused} refused, none lost");
    }

    /// <summary>
    /// Returns 1 if another game holds the folder, and 0 when a save is refused. Otherwise it runs
    /// until it is killed.
    /// </summary>
    public static int SaveForever(string folder)
    {
        GameManager.persistentPath = folder;
        using var only = OnlyGame.Claim(folder);
        if (only == null) return 1;
        var slot = SaveGameAppStateDefinition.definition;
        // Goes on from the save that survived the last kill, so the numbers keep rising over the
        // rounds.
        slot.loadGameAsync(SaveGameSlot.SLOT_1).Wait();
        // As many points as coins, so that a mixture of two saves shows.
        GameManager.rirerIraz.coins = GameManager.currentGame.points;
        while (slot.saveGameAsync(false).Result)
        {
            Console.WriteLine(GameManager.currentGame.points.ToString(CultureInfo.InvariantCulture));
            // Both numbers rise together, and only after the line was printed, so what was printed
            // is what was saved.
            GameManager.rirerIraz.coins = ++GameManager.currentGame.points;
        }
        return 0;
    }

    /// <summary>
    /// Shared by BackUpForever, which writes below this folder, and CutBackups, which looks there.
    /// </summary>
    private const string CLOUD = "cloud";

    public static void BackUpForever(string folder)
    {
        GameManager.persistentPath = folder;
        DeviceSettings.Set(CloudFileStore.FolderSetting, Directory.CreateDirectory(Path.Combine(folder, CLOUD)).FullName);
        var slot = SaveGameAppStateDefinition.definition;
        slot.loadGameAsync(SaveGameSlot.SLOT_1).Wait();
        for (var end = BackupEnd.Written; end == BackupEnd.Written;)
        {
            // Rises before the backup, so each backup of this process has a number of its own.
            GameManager.currentGame.points++;
            // Nobody is there to answer a question: what this computer has written itself must never raise one.
            end = SharedBackup.Tend(BackupWish.Write, (question, _) => Task.FromResult<bool?>(question == BackupQuestion.None ? true : null)).Result;
            if (end == BackupEnd.Written) Console.WriteLine(GameManager.currentGame.points.ToString(CultureInfo.InvariantCulture));
        }
    }

    public static void RestoreForever(string folder)
    {
        GameManager.persistentPath = folder;
        _ = RirerIrazAppStateDefinition.definition.getEntityAsync().Result;
        // Both bundles are read once in advance, so the loop spends its time on restoring.
        CloudBundle[] backups = [.. new[] { 1, 2 }.Select(kind => CloudBundle.Read(File.ReadAllBytes(Path.Combine(folder, $"backup{kind}")))!)];
        for (int round = 0; ; round++)
        {
            // Takes the two in turn, 1, 2, 1 and so on, so each restore has to replace both the
            // points and the coins of the one before.
            SaveGameAppStateDefinition.definition.restoreDownloadedBundle(backups[round % 2]).Wait();
            Console.WriteLine(round);
        }
    }
}
