using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A rival batter who is out for nothing walks off as a duck.</summary>
public static partial class NoughtDuck
{
    public const int Walks = 3;

    private static int walk = -1;

    public static bool Due(Inning? inning, Batter? batter) =>
        inning != null && batter != null && !inning.isEndOfInning() && !inning.battingTeam.isUserTeam() && batter.isOut() && batter.runsScored == 0;

    public static int NextWalk() => walk = (walk < 0 ? (int)(StageClock.TickCount % Walks) : walk + 1) % Walks;
}
