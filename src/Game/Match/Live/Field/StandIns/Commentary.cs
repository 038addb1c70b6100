using Kestova.Career;

namespace Kestova.Screens;

// What the field asks of the commentary's knowledge of players. Whoever brings the real class removes its entry here.

public sealed class NameFacts;

public static class TapAnswers
{
    public enum Role { Fielder, Keeper, Bowler, Striker, Partner }
    public enum Moment { Batter, Catcher, Bowler }
    public readonly record struct Fact;
}

public static class Last6Balls
{
    public static string Words(Ball ball) => ball.extrasRuns switch
    {
        ExtrasRuns.BYES => "1b",
        ExtrasRuns.WIDE => "Wd",
        ExtrasRuns.LEG_BYES => "1lb",
        ExtrasRuns.NO_BALL => "Nb",
        _ => ball.runsScored.ToString(System.Globalization.CultureInfo.InvariantCulture),
    };
}
