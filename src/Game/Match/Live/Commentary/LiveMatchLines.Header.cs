using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The short lines that say how an innings stands.</summary>
public static partial class LiveMatchLines
{
    public const string BattingFirst = "Batting first", YetToBat = "Yet to bat";

    public static bool isLiveChase(int runsToWin, int ballsLeft, int wickets) => runsToWin > 0 && ballsLeft > 0 && wickets < Inning.WICKETS;

    /// <summary>"Need 24 off 15 balls".</summary>
    public static string chaseLine(int runsToWin, int ballsLeft) => $"Need {runsToWin} off {utils.countOf(ballsLeft, "ball")}";

    /// <param name="reversed">Wickets first.</param>
    public static string headerScore(int runs, int wickets, bool reversed) => reversed ? $"{wickets}/{runs}" : $"{runs}/{wickets}";

    /// <param name="shortenedTo">The overs that rain left of the innings; 0 when it took none.</param>
    public static string headerOvers(int overs, int balls, int shortenedTo = 0) =>
        shortenedTo < 1 ? $"{overs}.{balls} ov" : $"{overs}.{balls} of {shortenedTo} ov";

    public static string headerRunRate(int runs, int overs, int balls)
    {
        float bowled = overs + balls / 6f;
        double rate = bowled == 0 ? 0 : Math.Round((double)(runs / bowled), 1, MidpointRounding.ToEven);
        return "Run rate " + rate.ToString("0.##", CultureInfo.InvariantCulture);
    }

    public static string headerTarget(int runs) => $"Target {runs}";

    /// <summary>Rain changed what the chase needs.</summary>
    public static bool TargetMoved(Scorecard? scorecard) =>
        scorecard?.firstInning is { } first && (scorecard.rain is { innings: 1 } || scorecard.getTarget() != first.runsScored + 1);
}
