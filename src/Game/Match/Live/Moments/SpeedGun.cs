using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The speed of the last ball, and the changes of pace. Nothing is measured yet.</summary>
public static partial class SpeedGun
{
    public enum Change { NONE, SLOWER, QUICKER, TOSSED }

    /// <summary>What came of a ball. A run out is none of these.</summary>
    public enum Sort { NONE, CAUGHT, BOWLED, SIX, FOUR, DOT, OTHER }

    public readonly record struct Reading(int kmh, bool quickest, Change change);

    private static readonly float[] Flight = [1, 2.5f, .7f, 1.5f], Loop = [0, 7.5f, 5, 16];

    /// <summary>Factor on the time a delivery is in the air.</summary>
    public static float FlightTime(Change change) => Flight[(int)change];

    public static float FlightLoop(Change change, float usual) => change == Change.NONE ? usual : Loop[(int)change];

    public static Reading? LastBall(Scorecard? card, Inning? inning, Player? bowler) => null;

    public static Change LastChange(Scorecard? card, Inning? inning) => Change.NONE;

    public static string? LineFor(Scorecard? card, Inning? inning, string? said) => null;

    public static string Words(int kmh) => $"{kmh} km/h";
}
