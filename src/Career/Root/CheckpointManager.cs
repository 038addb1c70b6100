namespace Kestova.Career;

/// <summary>
/// Walks the prompts that follow a match or greet a visit of the main menu. The prompts themselves are
/// the screens' and are put into the two lists at start-up.
/// </summary>
public class CheckpointManager : GameStateProcessor
{
    public bool lowOnCashCheckpointShownThisSeason;
    public bool rateUsShownThisSeason;
    public int randomEventCheckpointsShownThisSeason;
    public bool positiveEventCheckpointShown;

    /// <summary>Season year of the last question; 0 for never.</summary>
    public int havingFunAskedYear;

    public static List<ICheckPoint> matchEndCheckpoints = [new SaveGameCheckpoint()];
    public static List<ICheckPoint> mainMenuVisitCheckpoints = [new SaveGameCheckpoint()];

    /// <summary>The list after a match has run since the last one.</summary>
    public static bool roundEndCheckpointsRun = true;

    static CheckpointManager() => Leftovers.Forget += () => roundEndCheckpointsRun = true;

    public static bool mainMenuVisitRunCheckpoints()
    {
        bool acted = runCheckpointLists();
        SaveGameCheckpoint.flushPendingSave();
        return acted;
    }

    public static bool runCheckpointLists()
    {
        if (roundEndCheckpointsRun) return run(mainMenuVisitCheckpoints);
        roundEndCheckpointsRun = true;
        return run(matchEndCheckpoints);
    }

    /// <summary>True when a prompt acted; a save alone is none.</summary>
    public static bool run(List<ICheckPoint> checkpoints)
    {
        bool acted = false;
        foreach (var checkpoint in checkpoints)
        {
            if (!checkpoint.isEligible()) continue;
            checkpoint.performCheckpoint();
            acted |= checkpoint is not SaveGameCheckpoint;
            if (!checkpoint.isStackable()) break;
        }
        return acted;
    }

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        SaveGameCheckpoint.yesPleaseSave = true;
        roundEndCheckpointsRun = false;
    }

    public override void onEndSeason(Season season)
    {
        lowOnCashCheckpointShownThisSeason = false;
        rateUsShownThisSeason = false;
        randomEventCheckpointsShownThisSeason = 0;
    }
}
