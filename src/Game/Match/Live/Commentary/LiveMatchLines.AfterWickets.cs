using Kestova.Career;

namespace Kestova.Screens;

/// <summary>What is said when a wicket has fallen.</summary>
public static partial class LiveMatchLines
{
    /// <summary>A wicket on this total is bad luck at work.</summary>
    public const int Nelson = 111;

    /// <summary>A good batter throws his wicket away: so much better than the bowler, and out for less.</summary>
    public const int WentForItGap = 15, WentForItRuns = 10;

    /// <summary>Who comes in is announced down to this place of the order.</summary>
    public const int AnnouncedTo = 6;

    private static readonly Kind[] AfterWickets =
    [
        new(Moment.ShortOfHundred, Who.Batter, play => play.batterRuns is >= 90 and < 100,
            "{batter} falls {n} short of a hundred.", "So close! {batter} is out {n} short.", "{batter} misses a hundred by {n}.", "No hundred for {batter}. {n} short!",
            "Heartbreak for {batter}, {n} short.", "{batter} goes in the nineties!") { n = play => 100 - play.batterRuns, tone = Tone.Bad },
        new(Moment.ShortOfFifty, Who.Batter, play => play.batterRuns is >= 40 and < 50,
            "{batter} falls {n} short of fifty.", "No fifty for {batter}. {n} short!", "{batter} misses his fifty by {n}.", "So near! {batter} goes {n} short of fifty.",
            "{batter} deserved fifty. {n} short.", "Fifty was there for {batter}. {n} short.") { n = play => 50 - play.batterRuns, tone = Tone.Bad },
        new(Moment.StandBroken, Who.Nobody, play => play.standBefore >= 50,
            "That ends a stand of {n}.", "The stand is broken, at {n}.", "They put on {n}. Not any more.", "At last! The stand ends on {n}.",
            "The breakthrough! That stand was worth {n}.", "{n} together, and now they're parted.") { n = play => play.standBefore, tone = Tone.Bad },
        new(Moment.Duck, Who.Batter, play => play.batterRuns == 0 && play.batterBalls >= 2,
            "{batter} goes for a duck.", "No runs for {batter}.", "{batter} is out without scoring.", "A duck for {batter}. A long walk back.",
            "Nothing on the board for {batter}. Out!", "{batter} never got going. Out for nought.") { tone = Tone.Bad },
        .. Spells,
        new(Moment.NewBatter, Who.Incoming, play => IsAnnounced(play.incoming, play.incomingAt),
            "{batter} comes in at {position}.", "In walks {batter}, at number {position}.", "{batter} is the new batter, at {position}.",
            "Here comes {batter}, in at {position}.", "{batter} to bat at number {position}.", "Next in: {batter}, at {position}."),
    ];

    /// <summary>None below the first six of the order, and for the openers.</summary>
    public static string? NewBatter(string name, int place) => IsAnnounced(name, place) ? SayWith(Moment.NewBatter, name, ("position", Positions[place])) : null;

    private static bool IsAnnounced(string? name, int place) => !string.IsNullOrEmpty(name) && place is >= 3 and <= AnnouncedTo;

    // ---- these go before all others ---------------------------------------------------------------------------

    private static readonly Lines[] WorstWickets =
    [
        new(Moment.GoldenDuck,
            "Golden duck for {batter}! Out first ball.", "One ball, no runs. {batter} has to go!", "{batter} is out first ball! Golden duck.",
            "First ball! {batter} walks straight back.", "In and out! A golden duck for {batter}.", "A golden duck! {batter} can't believe it.",
            "No time to settle! {batter} goes at once.", "{batter} only took guard! Golden duck."),
        new(Moment.Nelson,
            "Nelson strikes! A wicket on 111.", "Wicket on 111! Nelson bites again.", "Never trust Nelson! Wicket on 111.", "Nelson claims another on 111!",
            "Lift your feet! Wicket on 111.", "Nelson's curse! A wicket on 111."),
        new(Moment.WentForIt,
            "{batter} went for it, and he's gone.", "{batter} took him on, and lost.", "Too much, too soon from {batter}.", "{batter} wanted a big one. Out!",
            "You can see what {batter} was after. Gone!", "{batter} swings for glory, and has to go."),
    ];

    public static string? wicketLine(bool wicket, int runs, int ballsFaced, string batter, int inningsRuns) =>
        !wicket ? null
        : runs == 0 && ballsFaced == 1 ? Say(Moment.GoldenDuck, batter, 0)
        : inningsRuns == Nelson ? Say(Moment.Nelson, "", 0)
        : null;

    /// <param name="bar">How hard the striker went at the ball.</param>
    public static string? wicketLineAfter(Inning inning, Ball ball, Batter striker, AggressionLevel? bar)
    {
        var batter = striker.batsman;
        if (wicketLine(ball.isWicketTaken(), striker.runsScored, striker.ballsFaced, batter.name, inning.runsScored) is { } line) return line;
        return inning.getLastBallBowler() is { } bowler && WentForIt(isBowlersWicket(ball), striker.runsScored, bar, batter.getBattingOVR(), bowler.player.getBowlingOVR())
            ? SayWith(Moment.WentForIt, batter.name)
            : null;
    }

    public static bool WentForIt(bool bowlersWicket, int runs, AggressionLevel? bar, int batterOvr, int bowlerOvr) =>
        bowlersWicket && runs < WentForItRuns && bar != null && (bar.isAggressive() || bar.isVeryAggressive()) && batterOvr - bowlerOvr >= WentForItGap;
}
