using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// What the live match says about special moments, beside the line of the ball itself. So far it opens an
/// innings and closes it; of the moments in between it says nothing yet.
/// </summary>
public static partial class LiveMatchLines
{
    public enum Moment
    {
        Fifty, Nineties, GoldenDuck, Nelson, Hundred, OnAHatTrick, HatTrick, ThreeWickets, FiveWickets, FreeHitSaved, FreeHitFour, FreeHitSix,
        BackToBack, InARow, ThreeDots, TeamLandmark, FiftyStand, HundredStand, PowerplayEnd, BigOver, Maiden, ShortOfHundred, ShortOfFifty,
        StandBroken, Duck, SpellGood, SpellDear, NewBatter, AllOut, InningsClosed, WonByBoundary, ChaseWon, WonOffLastBall, Tied, ChaseAllOut,
        ChaseShort, WithinTen, ScoresLevel, CrowdCatch, SixDistance, SixLongest, OrangeCap, PurpleCap, DeathOvers, FiftyStandBehind,
        HundredStandBehind, NeedOff, SpellMixed, SlowerWicket, SlowerBeaten, SlowerSix, QuickerWicket, QuickerBeaten, TossedWicket, TossedSix,
        WentForIt,
    }

    public enum Tone { None, Good, Bad }

    /// <summary>The facts of one ball, as the innings stands just after it.</summary>
    public record struct Play
    {
        public bool wicket, endsOver;
        public int standBefore, standAfter, overRuns;
    }

    public sealed class PlayLine
    {
        public Moment moment;
        public string line = "";
        public Tone tone;
    }

    public static string chaseOpens(int target) => $"{target} to win. Here we go!";

    public static string firstOverOpens(string bowler) => $"{bowler} to bowl the first over.";

    public static PlayLine? closeAfter(Scorecard? scorecard, Inning? inning, Ball? ball, Batter? striker) =>
        scorecard == null || inning == null || ball == null || inning.isSuperOver || !inning.isEndOfInning() || scorecard.isRainedOff() || scorecard.isNoResult()
            ? null
            : new() { moment = Moment.InningsClosed, line = $"They finish on {inning.runsScored} for {inning.wickets}." };

    public static int worth(Ball ball) => ball.extrasRuns != null ? 1 : ball.runsScored;

    public static Play? playOf(Inning inning, Ball ball, Batter striker, int teamBefore, Scorecard? scorecard) => null;

    public static PlayLine? playAfter(Inning inning, Ball ball, Batter striker, int teamBefore, Scorecard? scorecard) => null;

    public static Moment? playMomentAfter(Inning inning, Ball ball, Batter striker, int teamBefore, Scorecard? scorecard) => null;

    public static string? milestoneAfter(Inning inning, Ball ball, Batter striker, int runsBefore) => null;

    public static Moment? momentAfter(Inning inning, Ball ball, Batter striker, int runsBefore) => null;

    public static string? wicketLineAfter(Inning inning, Ball ball, Batter striker, AggressionLevel? bar) => null;

    public static bool Outranks(Moment? moment) => false;

    public static bool OutranksSix(Moment? moment) => false;

    public static bool IsStand(Moment? moment) => moment is Moment.FiftyStand or Moment.HundredStand or Moment.FiftyStandBehind or Moment.HundredStandBehind;

    public static string Say(Moment moment, string name, int balls) => moment == Moment.CrowdCatch ? "Caught in the crowd!" : "";

    public static string CapTaken(int cap, string name, bool level) => cap == 2 ? $"{name} takes the purple cap!" : $"{name} takes the orange cap!";

    public static string HowFar(int metres, bool longest) => longest ? $"{metres} metres! The biggest of the match!" : $"That's gone {metres} metres!";

    /// <summary>None below the first six of the order, and for the openers.</summary>
    public static string? NewBatter(string name, int place) => null;
}
