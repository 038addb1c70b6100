/*
 * Plays one career on to 2, 10 and 20 seasons and at each length times the snapshot, the whole
 * save and the load. It then plays a few matches of the next season and times snapshots taken in
 * the middle of a match. The saves go to a temporary folder, which has to be set before the career
 * is made and used.
 */
using System.Diagnostics;
using Kestova.Career;
using Kestova.Career.Tests;

/// <summary>
/// Saving and loading careers that were really played. Run with "save". Limits: the snapshot 8 ms once the
/// texts are warm and 1 ms after an over of a match, a whole save of ten seasons 250 ms, its load 600 ms.
/// </summary>
public static class SaveBench
{
    private const int Repetitions = 7;

    public static void Run()
    {
        GameManager.persistentPath = Directory.CreateTempSubdirectory("kestova_bench_").FullName;
        using var career = new HeadlessCareer();
        int played = 0;
        foreach (int seasons in (int[])[2, 10, 20])
        {
            // The count outlives the outer loop, so one career grows on. For 10 it starts at 2,
            // plays eight more seasons and changes after each but the last, which is measured
            // while finished and changed below.
            for (; played < seasons; played++)
            {
                career.PlaySeason();
                if (played + 1 < seasons) career.ChangeSeason();
            }
            Measure(career.Game, seasons);
            career.ChangeSeason();
            for (int match = 0; match < 3; match++) career.PlayNextMatch();
            Console.WriteLine(string.Create(System.Globalization.CultureInfo.InvariantCulture, $"            snapshot after an over {AfterAnOver(career.Game):0.00} ms"));
        }
        Directory.Delete(GameManager.persistentPath, recursive: true);
    }

    private static void Measure(Game game, int seasons)
    {
        // The order matters: the cold time is taken once, straight after clearing, because a
        // snapshot may leave warm texts behind. The loop below then steps the warmer to its end
        // before the repeated runs.
        SeasonSerializationCache.ClearAll();
        double cold = Best(1, () => JsonGameSerializer.GameToJson(game));
        using (var warm = JsonGameSerializer.WarmFragmentCaches(game)) while (warm.MoveNext()) { }
        double snapshot = Best(Repetitions, () => JsonGameSerializer.GameToJson(game));
        double save = Best(Repetitions, () => Check(JsonSaveExporter.Export(game, SaveGameSlot.SLOT_1)));
        // Reads the file that the save above has just left in the same slot.
        double load = Best(Repetitions, () => Check(JsonSaveImporter.Import(SaveGameSlot.SLOT_1) != null));
        long size = new FileInfo(JsonSaveExporter.PathForSlot(SaveGameSlot.SLOT_1)).Length;
        Console.WriteLine(string.Create(System.Globalization.CultureInfo.InvariantCulture,
            $"{seasons,2} seasons  {size / 1024,6} KB  snapshot {snapshot:0.0} ms (cold {cold:0.0})  whole save {save:0.0} ms  load {load:0.0} ms"));
    }

    private static double AfterAnOver(Game game)
    {
        var match = new MatchController(game.getUserNextFixture()!, game.playerTeam);
        match.beginMatch();
        match.currentInning = match.scorecard.startFirstInnings();
        match.currentInning.completeBowlingLineupForSimulation();
        match.currentInning.prepareAIBowlerForNextOver(match.scorecard, false);
        double best = double.MaxValue;
        for (int ball = 1; !match.currentInning.isEndOfInning(); ball++)
        {
            match.bowlOneBall();
            match.postBallCleanup();
            // The check comes after each sixth ball bowled, and each state is timed once. An
            // innings that ends before its sixth ball gives double.MaxValue.
            if (ball % 6 == 0) best = Math.Min(best, Best(1, () => JsonGameSerializer.GameToJson(game)));
        }
        // The career is played on after this, so it must not keep a match that stops after one
        // innings.
        game.currentUserMatchController = null;
        return best;
    }

    /// <summary>
    /// Takes the shortest time, since other work on the machine can only lengthen a run.
    /// </summary>
    private static double Best(int times, Action work)
    {
        double best = double.MaxValue;
        for (int i = 0; i < times; i++)
        {
            var watch = Stopwatch.StartNew();
            work();
            best = Math.Min(best, watch.Elapsed.TotalMilliseconds);
        }
        return best;
    }

    /// <summary>
    /// Throws, so that a save or load that failed quickly can't pass for a fast one.
    /// </summary>
    private static void Check(bool worked)
    {
        if (!worked) throw new InvalidOperationException("The career was not saved or did not load.");
    }
}
