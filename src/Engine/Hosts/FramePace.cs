namespace Kestova.Engine;

/// <summary>Frames last a whole number of the screen's refreshes, and each shows as much time, or what slides would judder.</summary>
public sealed class FramePace
{
    private const double USUAL = 60;

    /// <summary>Seconds below which a driver didn't wait for the screen, and the share of a deviation that one frame mends.</summary>
    private const double SHORTEST_WAIT = .0005, MENDS = .05;

    private double owed;

    /// <summary>Seconds between two refreshes.</summary>
    public double Refresh { get; private set; } = 1 / USUAL;

    /// <summary>A screen that doesn't tell has the usual rate.</summary>
    public void Follow(double refreshesPerSecond) => Refresh = 1 / (refreshesPerSecond > 0 ? refreshesPerSecond : USUAL);

    /// <summary>Seconds that a frame lasts, as near as the screen allows to the wanted number a second.</summary>
    public double Period(int wanted) => Refresh * Math.Max(1, Math.Ceiling(1 / Refresh / (wanted > 0 ? wanted : USUAL) - .5));

    /// <summary>The time that a frame moves the stage on by. What is left over is made up for later.</summary>
    public double Shown(double passed)
    {
        double due = passed + owed, whole = Math.Round(due / Refresh) * Refresh;
        owed = whole > 0 ? due - whole : 0;
        return whole > 0 ? whole : Math.Max(0, due);
    }

    /// <summary>
    /// By how much the next frame begins later, after a finished picture waited for its refresh. Pictures are best ready
    /// in the middle between two refreshes: close to one, some would miss it.
    /// </summary>
    public double Shift(double waited) => waited < SHORTEST_WAIT ? 0 : (Math.Min(waited, Refresh) - Refresh / 2) * MENDS;
}
