using System.Globalization;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>The words behind the braces of a news line.</summary>
public static partial class CoachNews
{
    /// <summary>In these "{opp}" is the next opponent, elsewhere the last one.</summary>
    private static readonly HashSet<string> NextTopics =
        ["first", "next", "cup", "knockout", "clinch", "last-chance", "survive", "safe", "their-wins", "their-losses", "met-won", "met-lost"];

    public sealed record Zone(string place, string places, string prize, string noPrize);

    public static readonly IReadOnlyDictionary<string, Zone> Zones = new Dictionary<string, Zone>
    {
        ["play-off"] = new("a play-off place", "the play-off places", "the play-off", "no play-off"),
        ["playoffs"] = new("a play-off place", "the play-off places", "the play-offs", "no play-off"),
        ["champions"] = new("a Champions League place", "the Champions League places", "the Champions League", "no Champions League"),
        ["semis"] = new("a semi-final place", "the semi-final places", "the semi-finals", "no semi-final"),
        ["quarters"] = new("a quarter-final place", "the quarter-final places", "the quarter-finals", "no quarter-final"),
    };

    public static readonly IReadOnlyDictionary<string, (string Name, string Stake)> Stages = new Dictionary<string, (string, string)>
    {
        ["play-off"] = ("play-off", "win and we go up"),
        ["quarter-final"] = ("quarter-final", "win and we're in the semi-finals"),
        ["semi-final"] = ("semi-final", "win and we're in the final"),
        ["final"] = ("the final", "win and we're champions"),
        ["qualifier 1"] = ("Qualifier 1", "win and we're in the final"),
        ["eliminator"] = ("the Eliminator", "lose and we're out"),
        ["qualifier 2"] = ("Qualifier 2", "win and we're in the final"),
    };

    public static string Fill(string template, Facts f, string topic) => Fill(template, f, topic, StandingOf(f));

    public static string Fill(string template, Facts f, string topic, Standing s) => Braces.Fill(template, word => Word(word, f, topic, s));

    private static string? Word(string key, Facts f, string topic, Standing s) => key switch
    {
        "year" => Digits(f.year),
        "league" => f.league,
        "stakes" => StakesOf(f),
        "board" => f.board,
        "opp" => NextTopics.Contains(topic) ? f.next.opponent : f.last.opponent,
        "where" => f.next.home ? "at home" : "away",
        "odds" => OddsOf(f.next.chance),
        "margin" => MarginOf(f.last.runs, f.last.wickets),
        "count" => InWords(Math.Max(f.run.won, f.run.lost)),
        "ended" => InWords(f.run.ended),
        "star" => f.last.star.name,
        "figures" => FiguresOf(f.last.star),
        "ourRuns" => Digits(f.last.ourRuns),
        "ourWickets" => Digits(f.last.ourWickets),
        "theirRuns" => Digits(f.last.theirRuns),
        "theirWickets" => Digits(f.last.theirWickets),
        "target" => Digits(f.last.theirRuns + 1),
        "spare" => SpareOf(f.last.ballsLeft),
        "riser" => CountOrName([.. f.risers.Select(riser => riser.name)]),
        "riserOvr" => Digits(f.risers.FirstOrDefault()?.ovr ?? 0),

        "pos" => f.place == 1 ? "top" : Nth(f.place),
        "posIn" => f.place == 1 ? "top of" : Nth(f.place) + " in",
        "left" => InWords(f.left),
        "prize" => Zones.GetValueOrDefault(f.zone)?.prize ?? "",
        "noPrize" => Zones.GetValueOrDefault(f.zone)?.noPrize ?? "",
        "zonePlace" => Zones.GetValueOrDefault(f.zone)?.place ?? "",
        "lead" => PointsOf(s.lead),
        "gap" => PointsOf(s.gap),
        "safety" => PointsOf(s.safety),
        "clearBottom" => s.clear < 1 ? "level on points with the bottom" : PointsOf(s.clear) + " clear of the bottom",
        "outNth" => Nth(f.up + 1),
        "inNth" => Nth(f.up),
        "aboveNth" => Nth(Math.Max(1, f.table.Count - 1)),
        "rival" => f.rival.name,
        "rivalNth" => Nth(f.rival.place),

        "theirs" => f.next.place == 1 ? "top" : Nth(f.next.place),
        "stage" => StageOf(f).Name,
        "stageWin" => StageOf(f).Stake,
        "theirRun" => InWords(Math.Max(f.next.theirWon, f.next.theirLost)),
        "metMargin" => MarginOf(f.next.metRuns, f.next.metWickets),
        "rainTime" => f.next.rainTime,
        "rainWhere" => f.next.rainWhere,
        "seats" => Thousands(f.next.seats),
        "crowd" => Digits(f.next.crowd),
        "sponsor" => f.next.bonusSponsor,
        "bonus" => utils.getMoneyForDisplay(f.next.bonus),

        "unfit" => CountOrName(Unfit(f)),
        "hurt" => CountOrName([.. f.injured.Select(hurt => hurt.name)]),
        "out" => MatchesOf(f.injured.FirstOrDefault()?.matches ?? 1),
        "sad" => CountOrName([.. f.unhappy.Select(sad => sad.name)]),
        "sadFor" => f.unhappy.FirstOrDefault() is { } sad && ForTheSeason(f, sad.matches) ? "the season" : MatchesOf(f.unhappy.FirstOrDefault()?.matches ?? 1),
        "bench" => CountOrName(f.bench),
        "ending" => CountOrName(f.ending),
        "farewell" => CountOrName(f.farewell),
        "going" => CountOrName([.. f.retiring.Select(going => going.name)]),
        "goingIn" => MatchesOf(f.retiring.FirstOrDefault()?.matches ?? 1),
        "coaching" => InWords(f.coaching),
        "newPlayers" => InWords(f.market.count) + " new players",
        "best" => Digits(f.market.best),
        "topBat" => f.leaders.bat,
        "topRuns" => Digits(f.leaders.runs),
        "topBowl" => f.leaders.bowl,
        "topWickets" => Digits(f.leaders.wickets),
        "topScore" => CountOf(f.leaders.runs, "run"),
        "topHaul" => CountOf(f.leaders.wickets, "wicket"),
        "grad" => CountOrName(f.graduates),
        "intake" => f.intake == 1 ? "one youngster" : InWords(f.intake) + " youngsters",
        "room" => InWords(f.places),
        "boardSlot" => f.boardMet.FirstOrDefault() ?? "",
        "boardMet" => InWords(f.boardMet.Count),
        "paperRank" => PaperOf(f.paper.rank, f.paper.clubs),
        "clubs" => InWords(f.paper.clubs),
        "seasonNo" => Digits(f.career.season),
        "climb" => f.career.start.Length == 0 || f.career.start == f.league ? "still in " + f.league : $"from {f.career.start} to {f.league}",
        "windowEnd" => f.window.left < 2 ? "our next match" : "match " + Digits(f.window.last),
        "bids" => InWords(f.window.bids),
        "bidFor" => f.window.bidFor,
        "moved" => InWords(f.window.moved) + (f.window.moved == 1 ? " player" : " players"),
        _ => null,
    };

    private static (string Name, string Stake) StageOf(Facts f) => Stages.GetValueOrDefault(f.next.stage, ("knockout match", "win and we go through"));

    private static string MarginOf(int runs, int wickets) => runs >= 1 ? CountOf(runs, "run") : CountOf(wickets, "wicket");

    private static string Digits(int n) => n.ToString(CultureInfo.InvariantCulture);

    // ---- also for other pages ---------------------------------------------------------------------------------

    public static string InWords(int n) => n == 0 ? "no" : NumberWords.Of(n);

    public static string CountOf(int n, string word) => utils.countOf(n, word);

    public static string PointsOf(int n) => n == 1 ? "a point" : InWords(n) + " points";

    public static string MatchesOf(int n) => n > 1 ? InWords(n) + " matches" : "the next match";

    public static string BallsOf(int n) => n == 1 ? "a ball" : InWords(n) + " balls";

    public static string SpareOf(int balls) => balls < 1 ? "off the last ball" : $"with {BallsOf(balls)} to spare";

    public static string Nth(int n) => CalendarWords.Ordinal(n);

    public static string PaperOf(int rank, int clubs) => rank < 2 ? "the strongest" : rank < clubs ? Nth(rank) + " strongest" : "the weakest";

    public static string Thousands(int n) => n.ToString("N0", CultureInfo.InvariantCulture);

    public static string CountOrName(IReadOnlyList<string> names) => names.Count switch { 0 => "", 1 => names[0], var count => InWords(count) };

    public static string FiguresOf(Star star)
    {
        string bowling = $"{Digits(star.wickets)} for {Digits(star.conceded)}";
        if (star is { runs: >= 30, wickets: >= 2 }) return $"{Digits(star.runs)} runs and {bowling}";
        if (star.runs < 1 || star.runs / 10.0 < 2 * star.wickets) return bowling;
        return $"{Digits(star.runs)}{(star.notOut ? " not out" : "")} off {Digits(star.balls)}";
    }

    public static string OddsOf(int chance) => chance switch
    {
        > 59 => $"we're favourites at {Digits(chance)}%",
        > 40 => $"it's close: {Digits(chance)}% for us",
        _ => $"we're underdogs at {Digits(chance)}%",
    };

    public static string StakesOf(Facts f)
    {
        string tail = f.down ? ", last goes down" : "";
        return f.zone switch
        {
            "play-off" => "top two play off for promotion" + tail,
            "playoffs" => $"top {InWords(f.up)} play off for the title{tail}",
            "champions" => $"{(f.up == 1 ? "the winners reach" : $"top {InWords(f.up)} reach")} the Champions League{tail}",
            "semis" => $"top {InWords(f.up)} reach the semi-finals{tail}",
            "quarters" => $"top {InWords(f.up)} reach the quarter-finals{tail}",
            _ => f.down ? "last place goes down" : "",
        };
    }
}
