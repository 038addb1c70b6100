/*
 * Holds what can be said between two balls as tables that pair a moment with a test on a Play and
 * its possible lines. The tests read only the facts already gathered in the Play, such as the runs
 * needed before and after the ball or the boundaries in a row, so nothing here looks at the
 * innings itself. Several tests can hold for one ball: a chase that comes within ten while behind
 * meets both NeedOff and WithinTen, and the narrower entry stands first. Keep that order when
 * adding entries.
 */
namespace Kestova.Screens;

/// <summary>What is said between two balls, when neither an over nor a wicket comes first: a chase that gets tight, stands, totals, boundaries in a row.</summary>
public static partial class LiveMatchLines
{
    /// <summary>
    /// DotsRunning is compared for equality, so a fourth dot says nothing new, and the ThreeDots
    /// lines spell out "three", so the number and the words must change together. WithinRuns is
    /// itself inside the range: 10 still needed counts as within.
    /// </summary>
    public const int DotsRunning = 3, WithinRuns = 10;

    /// <summary>A chase is behind when it needs more than these runs an over.</summary>
    public const int BehindRate = 10;

    /// <summary>
    /// Must stay in ascending order, because landmarkOf takes the last match as the highest. It
    /// must not contain 0 either, which landmarkOf returns for none.
    /// </summary>
    public static readonly int[] TeamLandmarks = [50, 100, 150, 200, 250, 300];

    /// <summary>Also said when an over ends: they go before whatever is to be said of that.</summary>
    private static readonly Kind[] OnTheScore =
    [
        new(Moment.ScoresLevel, Who.Nobody, play => play.needBefore >= 2 && play.needAfter == 1 && !play.targetMoved,
            "Scores level! One to win.", "All square! A single wins it.", "Level! Anything at all wins it now.", "One more run, and it's over!",
            "The scores are level! One needed.", "Level now. Who wants to hit the winner?"),
        new(Moment.NeedOff, Who.Nobody, play => comesWithin(play) && isBehind(play),
            "{n} needed off {left}.", "{n} to get off {left}. A big ask.", "Still {n} needed, {left} left.", "{n} off {left}. It's a tall order.",
            "{n} to win, {left} to go.", "They need {n} off {left}.") { n = play => play.needAfter },
        new(Moment.WithinTen, Who.Nobody, comesWithin,
            "Just {n} to win now.", "{n} to win. They can smell it.", "Down to {n}!", "Only {n} needed now.", "{n} more, and it's theirs.",
            "They're nearly there. {n} to get.") { n = play => play.needAfter },
        new(Moment.HundredStandBehind, Who.Nobody, play => bringsUp(play, StandMoment.HUNDRED) && isBehind(play),
            "A hundred stand, but {n} still needed.", "A hundred together. {n} more to find.", "The stand is a hundred. {n} still to get.",
            "They've added a hundred, and need {n}.", "A hundred for this pair, yet {n} to win.",
            "A great stand, a hundred. But {n} to go!") { n = play => play.needAfter },
        new(Moment.HundredStand, Who.Nobody, play => bringsUp(play, StandMoment.HUNDRED),
            "A hundred partnership!", "These two have put on a hundred!", "The hundred stand! Wonderful batting!", "A hundred together! Who can stop them?",
            "Three figures for this partnership!", "Up comes the hundred stand!") { tone = Tone.Good },
        new(Moment.FiftyStandBehind, Who.Nobody, play => bringsUp(play, StandMoment.FIFTY) && isBehind(play),
            "A fifty stand, but {n} still needed.", "Fifty together. Now for the other {n}.", "The stand is fifty. The task is still {n}.",
            "They've added fifty, and need {n} more.", "Fifty for this pair, {n} still to get.",
            "A stand of fifty, with {n} left to get.") { n = play => play.needAfter },
        new(Moment.FiftyStand, Who.Nobody, play => bringsUp(play, StandMoment.FIFTY),
            "Fifty stand between these two!", "That's the fifty partnership!", "These two have put on fifty!", "Fifty together, and they touch gloves.",
            "A stand of fifty, nicely built.", "Up comes the fifty stand!") { tone = Tone.Good },
        new(Moment.TeamLandmark, Who.Nobody, play => landmarkOf(play) > 0,
            "{n} up in the {over} over!", "That brings up the {n}, in the {over} over.", "{n} on the board in the {over} over.", "Up comes the {n}, in the {over} over.",
            "The {n} is up. This is the {over} over.", "{n} up! We are in the {over} over.") { n = landmarkOf, tone = Tone.Good },
    ];

    /// <summary>
    /// The first two tests cannot both hold: two boundaries in a row are BackToBack, three or more
    /// InARow. The runs are counted within the over, so a four that ends one over and a four that
    /// starts the next are not back to back.
    /// </summary>
    private static readonly Kind[] BetweenBalls =
    [
        new(Moment.InARow, Who.Batter, play => play.boundaries >= 3,
            "{Count} {what} in a row for {batter}!", "That's {count} {what} running, {batter}!", "{batter} makes it {count} {what}!",
            "No stopping {batter}: {count} {what}!", "{Count} {what} on the trot, {batter}!", "{batter} is on fire! {Count} {what}.") { n = play => play.boundaries },
        new(Moment.BackToBack, Who.Batter, play => play.boundaries == 2,
            "Back-to-back {what} from {batter}!", "Two {what} in two balls for {batter}!", "{batter} hits two {what} in a row!", "Consecutive {what} from {batter}!",
            "And again! Two {what} for {batter}.", "{batter} does it again! Two {what}."),
        new(Moment.ThreeDots, Who.Bowler, play => play.dots == DotsRunning,
            "Three dots in a row from {bowler}.", "{bowler} strings three dots together.", "Three balls, nothing off them. {bowler}.",
            "{bowler} ties him down. Three dots.", "Nothing to hit from {bowler}. Three dots.", "Pressure from {bowler}. Three dots."),
    ];

    /// <summary>
    /// True only for the ball that crosses the line: 12 to 8 counts, 8 to 7 does not. A need of 1
    /// is left to ScoresLevel, and 0 or less means the chase is won. Outside a chase both needs are
    /// 0, so this is false.
    /// </summary>
    private static bool comesWithin(Play play) => play.needBefore > WithinRuns && play.needAfter is >= 2 and <= WithinRuns;

    /// <summary>
    /// Compares for equality with the stand landmark this ball reached, so fifty and hundred cannot
    /// both be true of one ball. After a wicket standAfter is 0.
    /// </summary>
    private static bool bringsUp(Play play, int stand) => StandMoment.Reached(play.standBefore, play.standAfter) == stand;

    /// <summary>
    /// Compares the needed rate with BehindRate by multiplying, which avoids rounding and a
    /// division by zero balls. With 30 balls left, 50 needed gives 300 &lt; 300, not behind, while
    /// 51 gives 300 &lt; 306, behind. Outside a chase needAfter is 0 and the first test fails.
    /// </summary>
    public static bool isBehind(Play play) => play.needAfter >= 1 && play.ballsLeft * BehindRate < play.needAfter * 6;

    /// <summary>The highest that the ball brought up; 0 for none.</summary>
    public static int landmarkOf(Play play) => TeamLandmarks.LastOrDefault(runs => play.teamBefore < runs && play.teamAfter >= runs);

    /// <summary>
    /// A run of fours alone is never longer than the run of boundaries, so reaching its length
    /// means all were fours; the same goes for sixes. After 4, 6, 6 there are 3 boundaries but only
    /// 2 sixes in a row, hence "boundaries". With no boundaries at all it answers "fours", so ask
    /// only when there are some.
    /// </summary>
    public static string whatOf(Play play) => play.fours >= play.boundaries ? "fours" : play.sixes >= play.boundaries ? "sixes" : "boundaries";
}
