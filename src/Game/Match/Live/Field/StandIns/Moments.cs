using Kestova.Career;

namespace Kestova.Screens;

// Pace of the big balls. Whoever brings the real class removes its entry here.

public static class SlowMoments
{
    /// <summary>Only at the usual pace or slower is there time to run after a ball.</summary>
    public static bool Chases(float tick) => tick >= SimulationSettings.TenthsFor(SimulationSpeed.MEDIUM) * .1f - .001f;
    public static bool Slows(SimulationSpeed chosen) => SimulationSettings.TenthsFor(chosen) < SimulationSettings.TenthsFor(SimulationSpeed.MEDIUM);
}

public static class SpeedGun
{
    public enum Change { NONE, SLOWER, QUICKER, TOSSED }
    public static float FlightTime(Change change) => change switch { Change.SLOWER => 2.5f, Change.QUICKER => .7f, Change.TOSSED => 1.5f, _ => 1 };
    public static float FlightLoop(Change change, float usual) => change switch { Change.SLOWER => 7.5f, Change.QUICKER => 5, Change.TOSSED => 16, _ => usual };
}
