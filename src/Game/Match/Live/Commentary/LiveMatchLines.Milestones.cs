/*
 * Finds the personal milestone a ball brought, for the striker or the bowler, and words it.
 * milestoneAfter is the way in for text: it has momentAfter collect the facts from the innings,
 * which momentOf turns into at most one moment, and then names the player it belongs to.
 * Everything is read after the ball has been counted, so the caller must keep the striker's
 * earlier runs and pass them in. The batter's milestones are tested before the bowler's.
 */
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Fifties, hundreds and hat-tricks. They go before whatever else could be said of a ball.</summary>
public static partial class LiveMatchLines
{
    /// <summary>
    /// Lines under a batter's moment may use {batter} and {balls}, those under a bowler's moment
    /// {bowler}; milestoneAfter supplies one name only.
    /// </summary>
    private static readonly Lines[] Milestones =
    [
        new(Moment.Fifty,
            "Fifty for {batter}! Off {balls} balls.", "{batter} brings up fifty off {balls} balls!", "Raise the bat, {batter}! Fifty up.",
            "Fifty for {batter}, and the crowd rises!", "{batter} reaches fifty. Take a bow!", "Half-century for {batter}! {balls} balls.",
            "Fifty up for {batter}. What a knock!", "That's fifty for {batter}. Lovely stuff!"),
        new(Moment.Nineties,
            "{batter} into the nineties. Nervous times!", "Ninety up for {batter}. Deep breath now.", "{batter} is in the nineties. So close!",
            "The nineties for {batter}! Nobody sit down.", "{batter} can see a hundred from here.", "Into the nineties goes {batter}!"),
        new(Moment.Hundred,
            "A hundred for {batter}! What an innings!", "{batter} has his hundred! Stand up for him!", "There it is! A century for {batter}!",
            "Three figures for {batter}! Magnificent.", "{batter} gets there! One hundred!", "{batter} has a hundred! The ground stands."),
        new(Moment.OnAHatTrick,
            "{bowler} is on a hat-trick!", "Two in two for {bowler}! Can he do it?", "Everybody in! {bowler} is on a hat-trick!", "{bowler} has two in two balls!",
            "One more for a hat-trick, {bowler}!", "Hat-trick ball to come from {bowler}!"),
        new(Moment.HatTrick,
            "Hat-trick for {bowler}!", "Three in three! Hat-trick, {bowler}!", "He's done it! A hat-trick for {bowler}!", "{bowler} has a hat-trick! Unbelievable!",
            "Three balls, three wickets! {bowler}!", "Remember this one! {bowler}'s hat-trick!"),
        new(Moment.ThreeWickets,
            "Three wickets for {bowler}!", "That's three for {bowler}!", "{bowler} has his third!", "{bowler} runs through them! Three now.",
            "A third wicket for {bowler}!", "Three for {bowler}. What a day he's having!", "{bowler} again! Wicket number three.",
            "Who else? {bowler} takes his third!"),
        new(Moment.FiveWickets,
            "Five wickets for {bowler}! What a spell!", "A five-for! Take a bow, {bowler}!", "{bowler} has five! Keep the ball!",
            "Five! {bowler} has torn through them!", "That's the fifth for {bowler}! Sensational!", "{bowler} takes five! They can't play him."),
    ];

    /// <param name="bowlerLegalBalls">Which of the bowler's legal balls took a wicket of his.</param>
    /// <param name="hundredInReach">Enough balls and runs are left for it.</param>
    /// <param name="hatTrickBall">The bowler has another ball to come.</param>
    public static Moment? momentOf(bool extra, int runsBefore, int runsAfter, bool bowlerWicket, List<bool> bowlerLegalBalls, int bowlerWickets, int inningsWickets,
        bool hundredInReach, bool hatTrickBall)
    {
        // True only for the ball that crosses the mark: 48 to 54 reaches 50, 50 to 54 does not.
        // Extras do not add to the batter's runs, so they never reach one.
        bool Reaches(int runs) => !extra && runsBefore < runs && runsAfter >= runs;
        if (Reaches(100)) return Moment.Hundred;
        if (Reaches(50)) return Moment.Fifty;
        // Ends the search either way: with the hundred out of reach the answer is null, and the
        // bowler's moments are not tried.
        if (Reaches(90)) return hundredInReach ? Moment.Nineties : null;
        if (!bowlerWicket) return null;

        // Counts the wickets at the end of the list. For wicket, none, wicket, wicket it is 4 - 1
        // - 1 = 2. LastIndexOf gives -1 when no ball was without a wicket, which makes it the
        // whole count, and 0 for an empty list.
        int inARow = bowlerLegalBalls.Count - 1 - bowlerLegalBalls.LastIndexOf(false);
        // The order decides when several hold: a fifth wicket that completes a hat-trick is told
        // as the hat-trick, and a third that is also the second in a row as OnAHatTrick, if
        // another ball and another batter are to come. A fourth in a row is no new hat-trick.
        return inARow == 3 ? Moment.HatTrick
            : bowlerWickets == 5 ? Moment.FiveWickets
            : inARow == 2 && inningsWickets < Inning.WICKETS && hatTrickBall ? Moment.OnAHatTrick
            : bowlerWickets == 3 ? Moment.ThreeWickets
            : null;
    }

    public static Moment? momentAfter(Inning inning, Ball ball, Batter striker, int runsBefore)
    {
        var bowler = inning.getLastBallBowler();
        var (hundredInReach, hatTrickBall) = ReachOf(inning, striker.runsScored);
        // An unknown bowler counts as having no balls and no wickets.
        return momentOf(ball.extrasRuns != null, runsBefore, striker.runsScored, isBowlersWicket(ball), legalBallsOf(bowler), bowler?.getWicketsTaken() ?? 0, inning.wickets,
            hundredInReach, hatTrickBall);
    }

    public static string? milestoneAfter(Inning inning, Ball ball, Batter striker, int runsBefore)
    {
        if (momentAfter(inning, ball, striker, runsBefore) is not { } moment) return null;
        // Each moment that momentOf can return needs a place here, or this throws.
        var his = moment switch
        {
            Moment.Fifty or Moment.Nineties or Moment.Hundred => striker.batsman,
            Moment.OnAHatTrick or Moment.HatTrick or Moment.ThreeWickets or Moment.FiveWickets => inning.getLastBallBowler()?.player,
            _ => throw new UnexpectedSwitchCaseException(),
        };
        return Say(moment, his?.name ?? "", striker.ballsFaced);
    }

    /// <param name="runs">The striker's, after the ball.</param>
    public static (bool hundredInReach, bool hatTrickBall) ReachOf(Inning inning, int runs)
    {
        // Once the innings is over, neither a hundred nor a hat-trick can follow.
        if (inning.isEndOfInning()) return (false, false);
        // On 91, 9 are missing: two balls left can bring 12, one only 6. In a chase with 4 to get,
        // 3 and then a six still make it; with 3 to get, at most 8 more can be scored and the
        // hundred is out of reach.
        int missing = 100 - runs;
        // A last six may take a chase five runs beyond its target.
        bool hundred = inning.getBallsLeft() * 6 >= missing && !(inning is SecondInning chase && chase.getRunsRemaining() + 5 < missing);
        // Within an over the bowler goes on. At its end he needs an over left of his quota; the
        // one just bowled is already in his count.
        bool bowlsOn = !inning.isEndOfOver() || inning.getLastBallBowler() is not { } bowler || bowler.overs.Count < inning.bowlingLineup.getNumOversPerBowler();
        return (hundred, bowlsOn);
    }

    /// <summary>
    /// Joins all his overs, so a hat-trick may run from one over into the next. Wides and other
    /// balls that are not legal are left out and do not break a run.
    /// </summary>
    public static List<bool> legalBallsOf(Bowler? bowler) =>
        bowler == null ? [] : [.. bowler.overs.SelectMany(over => over.balls).Where(ball => ball.IsLegal).Select(isBowlersWicket)];

    /// <summary>
    /// A run-out is not credited to the bowler, so it also breaks his run of wickets.
    /// </summary>
    public static bool isBowlersWicket(Ball ball) => ball.wicket is { } wicket && wicket.reason != WicketReason.RUN_OUT;

    /// <summary>
    /// Looks for three in a row anywhere in his bowling, where momentOf looks only at the latest
    /// balls. False for no bowler.
    /// </summary>
    public static bool TookHatTrick(Bowler? bowler)
    {
        int inARow = 0;
        foreach (bool wicket in legalBallsOf(bowler))
        {
            inARow = wicket ? inARow + 1 : 0;
            if (inARow == 3) return true;
        }
        return false;
    }
}
