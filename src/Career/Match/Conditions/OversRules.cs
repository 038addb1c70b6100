namespace Kestova.Career;

/// <summary>The phases and bowling limits of an innings of any length.</summary>
public static class OversRules
{
    // Ten times the share, in whole numbers, so that halves always round up.
    public static int PowerPlay(int overs) => (3 * overs + 5) / 10;

    public static int DeathOvers(int overs) => overs >= 15 ? 4 : overs >= 8 ? 3 : 2;

    /// <summary>The first death over, counted from 1.</summary>
    public static int DeathStart(int overs) => overs - DeathOvers(overs) + 1;

    public static int PerBowler(int overs) => (overs + 4) / 5;
}
