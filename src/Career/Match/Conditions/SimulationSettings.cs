namespace Kestova.Career;

public enum SimulationSpeed { SLOW, MEDIUM, FAST, VERY_FAST }

/// <summary>How the live match runs, as the player likes it. Saved with the career.</summary>
public class SimulationSettings
{
    public bool stopAtEndOfOver;
    public bool stopOnFallOfWicket = true;
    public SimulationSpeed speed = SimulationSpeed.MEDIUM;
    /// <summary>Scores are written wickets first.</summary>
    public bool runsWicketsReversed;
    public bool hideInningsIntroAnimation;
    public bool stopAtEndOfPowerPlay;
    public bool stopBeforeFreeHit;
    public bool stopAtDeathOvers;
    public bool skipSlowMoments;

    /// <summary>By speed.</summary>
    public static readonly List<string> simulationSpeedOptions = ["Slow", "Medium", "Fast", "Very fast"];

    /// <summary>Tenths of a second between two balls.</summary>
    public static int TenthsFor(SimulationSpeed speed) =>
        speed is >= SimulationSpeed.SLOW and <= SimulationSpeed.VERY_FAST ? 8 - 2 * (int)speed : throw new UnexpectedSwitchCaseException();

    public int getTenthsOfSecondsToWait() => TenthsFor(speed);

    /// <summary>The over just finished is the last one before the death overs, and the player wants to stop there.</summary>
    public bool stopsBeforeDeathOvers(int oversCompleted, int deathOversStart) =>
        stopAtDeathOvers && oversCompleted + 1 == deathOversStart;
}
