using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// What the live match says beside the line of the ball itself. All kinds are listed here; when each is said, and in which
/// words, stands in the file of its time: .AfterWickets.cs, .AfterOvers.cs, .BetweenBalls.cs and their neighbours.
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

    /// <summary>These go before anything else that could be said of the ball.</summary>
    public static bool Outranks(Moment? moment) => moment is Moment.PowerplayEnd or Moment.DeathOvers or Moment.WithinTen or Moment.ScoresLevel or Moment.NeedOff;

    public static bool IsStand(Moment? moment) => moment is Moment.FiftyStand or Moment.HundredStand or Moment.FiftyStandBehind or Moment.HundredStandBehind;

    /// <summary>These go before how far a six went, and who caught it.</summary>
    public static bool OutranksSix(Moment? moment) => Outranks(moment) || IsStand(moment)
        || moment is Moment.TeamLandmark or Moment.BigOver or Moment.StandBroken or Moment.SpellGood or Moment.SpellMixed or Moment.SpellDear;

    // ---- which kind it is ---------------------------------------------------------------------------------------

    /// <summary>Whose name stands in a line.</summary>
    private enum Who { Nobody, Batter, Bowler, Incoming }

    /// <param name="wordings">Words in braces are filled by whoever says them.</param>
    private record Lines(Moment moment, params string[] wordings);

    /// <summary>A kind of line that comes by itself. Of a list, the first that is due is said.</summary>
    private sealed record Kind(Moment moment, Who who, Func<Play, bool> due, params string[] wordings) : Lines(moment, wordings)
    {
        /// <summary>What {n} stands for, and {count} in words.</summary>
        public Func<Play, int> n { get; init; } = _ => 0;
        public Tone tone { get; init; }

        public string NameIn(Play play) => who switch { Who.Batter => play.batter, Who.Bowler => play.bowler, Who.Incoming => play.incoming, _ => null } ?? "";
    }

    private static Kind? KindOf(Play play) =>
        play.wicket ? FirstDue(AfterWickets, play) : FirstDue(OnTheScore, play) ?? (play.endsOver ? FirstDue(AfterOvers, play) : null) ?? FirstDue(BetweenBalls, play);

    /// <summary>Of a bowler nothing is said where none is known.</summary>
    private static Kind? FirstDue(Kind[] kinds, Play play) => Array.Find(kinds, kind => kind.due(play) && (kind.who != Who.Bowler || kind.NameIn(play) != ""));

    public static Moment? momentOf(Play play) => KindOf(play)?.moment;

    public static PlayLine? sayPlay(Play play)
    {
        if (KindOf(play) is not { } kind) return null;
        int n = kind.n(play);
        string line = SayWith(kind.moment, kind.NameIn(play), ("n", n), ("count", countWord(n).ToLowerInvariant()), ("what", whatOf(play)),
            ("score", $"{play.teamAfter} for {play.wickets}"), ("over", ordinal(play.over)), ("left", utils.countOf(play.ballsLeft, "ball")),
            ("figures", $"{play.bowlerWickets} for {play.bowlerRuns}"), ("position", Positions[play.incomingAt]));
        return new() { moment = kind.moment, line = line, tone = kind.tone };
    }

    // ---- how a line is drawn ------------------------------------------------------------------------------------

    public static Dictionary<Moment, string[]> Wordings => field ??= new Lines[][] { Milestones, WorstWickets, AfterWickets, AfterOvers, OnTheScore, BetweenBalls, Endings, AskedFor }
        .SelectMany(lines => lines).Distinct().ToDictionary(lines => lines.moment, lines => lines.wordings);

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
