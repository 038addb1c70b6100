using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// What the live match says beside the line of the ball itself. How a line is drawn stands here; when a moment has come, in
/// .Milestones.cs, .Play.cs and .Close.cs; the lines, in .Wordings.cs.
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

    public sealed class PlayLine
    {
        public Moment moment;
        public string line = "";
        public Tone tone;
    }

    /// <summary>How many lines of a moment are not said again.</summary>
    public const int RecentPerMoment = 4;

    private static readonly string[] Counts = ["No", "One", "Two", "Three", "Four", "Five", "Six"];
    private static readonly string[] Positions = ["", "one", "two", "three", "four", "five", "six", "seven", "eight", "nine", "ten", "eleven"];

    private static readonly Dictionary<Moment, List<string>> Said = [];

    public static string Say(Moment moment, string name, int balls) => Braces.Fill(Draw(moment), ("batter", name), ("bowler", name), ("balls", balls));

    /// <summary>Only lines that fit; they share the memory of the others.</summary>
    public static string SayOnly(Moment moment, string name, Func<string, bool> fits) => Braces.Fill(Draw(moment, fits), ("batter", name), ("bowler", name));

    /// <summary>With the values of further words in braces, and a short name where the line gets long.</summary>
    public static string SayWith(Moment moment, string name, params (string word, object value)[] values) => SayWith(moment, name, null, values);

    public static string SayWith(Moment moment, string name, Func<string, bool>? fits, params (string word, object value)[] values) =>
        FitName(Braces.Fill(Draw(moment, fits), [("batter", name), ("bowler", name), .. values]), name);

    /// <summary>Nothing of level scores or a total to beat, which a target moved by rain would belie.</summary>
    public static string SayPlain(Moment moment) => SayOnly(moment, "", line => !SaysLevel(line));

    public static string FitName(string line, string name) =>
        line.Length <= CommentaryWordings.Fits || name.Length == 0 ? line : line.Replace(name, Player.ShortName(name));

    public static string countWord(int count) => count >= 0 && count < Counts.Length ? Counts[count] : $"{count}";

    public static string ordinal(int number) => number + (number % 100 is 11 or 12 or 13 ? "th" : (number % 10) switch { 1 => "st", 2 => "nd", 3 => "rd", _ => "th" });

    public static bool SaysAhead(string line) => line.Contains("passes") || line.Contains("top of") || line.Contains("Most ");

    public static bool SaysLevel(string line) => line.Contains("level", StringComparison.OrdinalIgnoreCase) || line.Contains("total to beat");

    private static string Draw(Moment moment, Func<string, bool>? fits = null)
    {
        var lines = Wordings[moment];
        if (fits != null && lines.Where(fits).ToArray() is { Length: > 0 } fitting) lines = fitting;
        return CommentaryWordings.Draw(Said, moment, lines, RecentPerMoment);
    }
}
