/*
 * Words the start and the end of an innings. The opening lines are given only while no ball has
 * been bowled, and are null otherwise. For the end, closeAfter reads the scorecard into a Close,
 * closeMomentOf decides from those facts which ending it was, and sayClose fills a line for it and
 * sets the tone. Super overs get an opening line here but no closing one.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How an innings opens, and how it ends.</summary>
public static partial class LiveMatchLines
{
    /// <summary>
    /// The target's remainder picks the line, so a target of 181 takes index 1, "Chasing 181. Let's
    /// get started!". Reordering or adding lines changes which one a given target gets.
    /// </summary>
    public static readonly string[] ChaseOpens =
        ["{target} to win. Here we go!", "Chasing {target}. Let's get started!", "{target} needed. Off we go!", "The chase is on: {target} to win."];
    public static readonly string[] FirstOver =
        ["{bowler} to bowl the first over.", "{bowler} has the new ball. Here we go!", "Here we go! {bowler} opens the bowling.", "{bowler} to start us off. Play!"];

    /// <summary>
    /// Null for a super over, for the first innings and once a ball has been bowled.
    /// </summary>
    public static string? chaseOpeningLine(Scorecard card, Inning inning) =>
        !inning.isSuperOver && inning == card.secondInning && CommentaryLog.LastBall(inning) == null ? chaseOpens(card.getTarget()) : null;

    /// <summary>
    /// Also null while no bowler has been chosen, since each line names him.
    /// </summary>
    public static string? firstOverLine(Scorecard card, Inning inning) =>
        !inning.isSuperOver && inning == card.firstInning && CommentaryLog.LastBall(inning) == null && inning.getCurrentBowler() is { } bowler
            ? firstOverOpens(bowler.player.name)
            : null;

    /// <summary>
    /// A super over's chase opens like any other chase; its other innings is introduced by its
    /// number and the two batters.
    /// </summary>
    public static string? superOverOpeningLine(Scorecard card, Inning inning)
    {
        // Both batters must be at the crease, even for a chase whose line does not name them.
        if (!inning.isSuperOver || CommentaryLog.LastBall(inning) != null || inning.battingState is not { onStrike: { } striker, offStrike: { } partner }) return null;
        // A second innings whose target is still unknown takes the other branch, so the
        // placeholder is not read out as a target. The list holds innings, two to a super over:
        // indexes 0 and 1 give number 1, 2 and 3 give number 2.
        return inning is SecondInning { runsToWin: < SecondInning.UnknownTarget } chase
            ? chaseOpens(chase.runsToWin)
            : SuperOverWords.Opens(card.superOvers.IndexOf(inning) / 2 + 1, striker.batsman.getShortName(), partner.batsman.getShortName());
    }

    /// <summary>
    /// The braces of a moment must be among the words sayClose passes for it: {n} for a count of
    /// runs, {score}, {spare}, or {hit} with {batter}.
    /// </summary>
    private static readonly Lines[] Endings =
    [
        new(Moment.AllOut,
            "All out for {n}.", "That's the last wicket! {n} all out.", "Bowled out for {n}.", "The last man goes. {n} all out.", "Ten down. All out for {n}.",
            "Everybody out for {n}!"),
        new(Moment.InningsClosed,
            "They finish on {score}.", "That's the innings: {score}.", "The innings closes on {score}.", "{score}. That's the total to beat.", "Overs done: {score}.",
            "Innings over, {score} on the board."),
        new(Moment.WonByBoundary,
            "{batter} finishes it with a {hit}!", "A {hit} to win it from {batter}!", "{batter} seals it with a {hit}!", "That's the match! A {hit} by {batter}.",
            "{batter} hits the winning {hit}!", "Game over! {batter} ends it with a {hit}."),
        new(Moment.ChaseWon,
            "The winning run! {spare} to spare.", "They've done it, with {spare} to spare.", "Chase complete, with {spare} left!", "That's the match, {spare} to spare.",
            "Home with {spare} in hand!", "Target reached with {spare} unused."),
        new(Moment.WonOffLastBall,
            "Won off the last ball!", "The last ball wins it! Unbelievable!", "Off the very last ball! They've done it!", "It came down to one ball, and they got it!",
            "Last ball, winning runs! What a match!", "They left it late! Won off the last ball!"),
        new(Moment.Tied,
            "Scores level! It's a tie.", "A tie! Nothing between them.", "The scores are level. It's a tie!", "It finishes level. What a match!",
            "Tied! Neither side could find one more.", "Level at the end. A tie!"),
        new(Moment.ChaseAllOut,
            "All out! They fall {n} short.", "The last wicket! {n} short of a tie.", "All out, {n} short. That's the match!", "That's it! All out, beaten by {n}.",
            "Bowled out, {n} short!", "Nobody left to bat! {n} short."),
        new(Moment.ChaseShort,
            "They fall {n} short.", "Out of balls! {n} short.", "The overs are gone, and they're {n} short.", "No more balls. {n} short in the end.",
            "It ends there. They are {n} short.", "They run out of overs, {n} short."),
    ];

    /// <summary>The facts of an innings' end.</summary>
    public record struct Close
    {
        /// <summary>
        /// targetMoved only affects the wording of InningsClosed and Tied.
        /// </summary>
        public bool chase, allOut, targetMoved;
        public int runs, wickets, ballsLeft;

        /// <summary>What a chase still needs; none or less when it is won, 1 when it is tied.</summary>
        public int need;

        /// <summary>Runs off the bat from the last ball.</summary>
        public int hit;
        /// <summary>
        /// The striker at the last ball. Without a name, a win by a boundary is told as a plain
        /// ChaseWon.
        /// </summary>
        public string? batter;
    }

    /// <summary>The same words whenever the page is opened before the first ball.</summary>
    public static string chaseOpens(int target) => Braces.Fill(ChaseOpens[Math.Abs(target) % ChaseOpens.Length], ("target", target));

    /// <summary>
    /// Adds up the letters' character codes, so a name gets the same line in every run, which
    /// string.GetHashCode does not promise. "Al" gives 65 + 108 = 173, and 173 % 4 = 1. An empty
    /// name gives index 0.
    /// </summary>
    public static string firstOverOpens(string bowler) => Braces.Fill(FirstOver[bowler.Sum(letter => letter) % FirstOver.Length], ("bowler", bowler));

    /// <summary>
    /// The need is looked at before the wickets, so a side that is all out with 1 needed has tied.
    /// A six that wins off the last ball is WonOffLastBall, not WonByBoundary, because the balls
    /// left are tested first.
    /// </summary>
    public static Moment closeMomentOf(Close close) =>
        !close.chase ? close.allOut ? Moment.AllOut : Moment.InningsClosed
        : close.need <= 0 ? close.ballsLeft == 0 ? Moment.WonOffLastBall : close.hit is 4 or 6 && !string.IsNullOrEmpty(close.batter) ? Moment.WonByBoundary : Moment.ChaseWon
        : close.need == 1 ? Moment.Tied
        : close.allOut ? Moment.ChaseAllOut : Moment.ChaseShort;

    public static PlayLine sayClose(Close close)
    {
        var moment = closeMomentOf(close);
        // Needs an arm for each moment closeMomentOf can return, or it throws. The margin is one
        // less than the need, because the target lies one past level: 5 still needed is 4 short of
        // a tie.
        var (line, tone) = moment switch
        {
            Moment.AllOut => (SayWith(moment, "", ("n", close.runs)), Tone.Bad),
            Moment.InningsClosed => (Total(("score", $"{close.runs} for {close.wickets}")), Tone.None),
            Moment.Tied => (Total(), Tone.None),
            Moment.WonByBoundary => (SayWith(moment, close.batter!, ("hit", close.hit == 6 ? "six" : "four")), Tone.Good),
            Moment.ChaseWon => (SayWith(moment, "", ("spare", utils.countOf(close.ballsLeft, "ball"))), Tone.Good),
            Moment.WonOffLastBall => (SayWith(moment, ""), Tone.Good),
            Moment.ChaseAllOut => (SayWith(moment, "", ("n", close.need - 1)), Tone.Bad),
            Moment.ChaseShort => (SayWith(moment, "", ("n", close.need - 1)), Tone.None),
            _ => throw new UnexpectedSwitchCaseException(),
        };
        return new() { moment = moment, line = line, tone = tone };

        // When rain moved the target, the totals no longer tell who is ahead, so lines that
        // SaysLevel picks out are dropped from the choice.
        string Total(params (string word, object value)[] values) => SayWith(moment, "", close.targetMoved ? line => !SaysLevel(line) : null, values);
    }

    public static PlayLine? closeAfter(Scorecard? scorecard, Inning? inning, Ball? ball, Batter? striker)
    {
        // Call it once the ball has been counted, as it relies on the innings already being over.
        // A match that was rained off or had no result gets no closing line.
        if (scorecard == null || ball == null || inning is not { isSuperOver: false } || !inning.isEndOfInning() || scorecard.isRainedOff() || scorecard.isNoResult()) return null;
        bool chase = inning == scorecard.secondInning;
        // An innings that is neither of the scorecard's two gets no line.
        if (!chase && inning != scorecard.firstInning) return null;
        // A hit counts only off the bat: extras or a wicket make it 0, so a chase won by a wide is
        // not credited to the striker as a boundary.
        return sayClose(new()
        {
            chase = chase, allOut = inning.wickets >= inning.getMaxWickets(), targetMoved = TargetMoved(scorecard),
            runs = inning.runsScored, wickets = inning.wickets, ballsLeft = inning.getBallsLeft(), need = chase ? scorecard.getRunsToWin() : 0,
            hit = ball.extrasRuns == null && !ball.isWicketTaken() ? ball.runsScored : 0, batter = striker?.batsman.name,
        });
    }
}
