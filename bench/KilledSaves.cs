using System.Diagnostics;
using System.Globalization;
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;

/// <summary>
/// Ends a process at random moments while it saves. The career must always open afterwards and be at
/// least as new as the last save that was reported done. Run with "killed-saves" and a number of times.
/// </summary>
public static class KilledSaves
{
    public static void Run(int times)
    {
        string folder = GameManager.persistentPath = Directory.CreateTempSubdirectory("kestova_killed_").FullName;
        using (var career = new HeadlessCareer())
        {
            career.PlaySeason();
            if (!JsonSaveExporter.Export(career.Game, SaveGameSlot.SLOT_1)) throw new InvalidOperationException("The first save failed.");
        }
        var random = new SeededRandom(1);
        int reported = 0, midWrite = 0;
        for (int round = 1; round <= times; round++)
        {
            using var child = Process.Start(new ProcessStartInfo(Environment.ProcessPath!, ["save-forever", folder]) { RedirectStandardOutput = true })!;
            if (child.StandardOutput.ReadLine() is not { } first) throw new InvalidOperationException("The saving process ended by itself.");
            Thread.Sleep(random.Next(60));
            child.Kill();
            foreach (string line in child.StandardOutput.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Prepend(first))
                if (int.TryParse(line, CultureInfo.InvariantCulture, out int points)) reported = Math.Max(reported, points);
            child.WaitForExit();

            if (File.Exists(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1) + "_temp")) midWrite++;
            Game? opened = JsonSaveImporter.Import(SaveGameSlot.SLOT_1);
            if (opened == null || opened.points < reported)
                throw new InvalidOperationException($"Round {round}: save {reported} was reported done, but {opened?.points.ToString(CultureInfo.InvariantCulture) ?? "nothing"} came back.");
            if (RirerIrazAppStateDefinition.definition.readProfileJsonOrNull() == null) throw new InvalidOperationException($"Round {round}: the profile is gone.");
        }
        Console.WriteLine($"{times} processes killed, {midWrite} of them in the middle of a write; {reported} saves reported done, none lost");
        Directory.Delete(folder, recursive: true);
    }

    public static void SaveForever(string folder)
    {
        GameManager.persistentPath = folder;
        var slot = SaveGameAppStateDefinition.definition;
        slot.loadGameAsync(SaveGameSlot.SLOT_1).Wait();
        while (slot.saveGameAsync(false).Result)
        {
            Console.WriteLine(GameManager.currentGame.points.ToString(CultureInfo.InvariantCulture));
            GameManager.currentGame.points++;
        }
    }
}
