/*
 * Plays one ball of an innings in two stages: deciding what happens, then putting it on record.
 * bowlOneBall opens a new over when needed, refreshes intent and fields, and gets a BallDraw from
 * drawBall, either directly or through steeredOrLeaning. Record alone turns that draw into runs,
 * extras or a wicket, so a draw can be made twice and one of them dropped. The free-hit question
 * depends on the balls already recorded, so it has to be asked before scoring.
 */
using Kestova.Engine;

namespace Kestova.Career;

/// <summary>Bowling one ball. The order of the steps is part of the game: each draw leans on the one before.</summary>
public partial class Inning
{
    // Shares of a hundred dismissals; what is left over are catches.
    private const int Bowled = 17;
    private const int LegBefore = 10;
    private const int RunOut = 8;

    // One chance in so many.
    private const int Extra = 15;
    /// <summary>
    /// These are asked in turn, each only if the one before failed: of all extras 5% are byes,
    /// 47.5% leg byes, about 11.9% no-balls and the remaining 35.6% wides.
    /// </summary>
    private const int Byes = 20;
    private const int LegByes = 2;
    private const int NoBall = 4;
    public const int STAND_IN_BYES = 6;

    // Shares of a hundred catches.
    public const int CAUGHT_AND_BOWLED = 3;
    public const int CAUGHT_BEHIND = 17;

    public Ball bowlOneBall(Scorecard scorecard, CloseFinish.Hand closeFinish, int steerOvers, FirstMatch.Lean? lean)
    {
        bool reported = !isSuperOver && VornAnalytics.isUserMatch(scorecard);
        if (reported)
        {
            if (isBeforeFirstOver()) VornAnalytics.logEvent(LogKeys.EVENT_INNINGS_FIRST_BALL);
            // Asked before newOver, while the finished over is still the current one, so it is
            // logged as the next ball is about to be bowled.
            if (isEndOfOver() && getOversCompleted() == getNumPowerPlayOvers()) VornAnalytics.logEvent(LogKeys.EVENT_END_OF_POWERLAY);
        }

        healStuckOver();
        if (currentOver == null || isEndOfOver())
        {
            prepareAIBowlerForNextOver(scorecard, true);
            newOver();
        }
        // Intent and fields are refreshed before the draw, because drawBall reads the striker's
        // aggression and onStrikeField.
        updateAIBattingIntent(scorecard);
        updateAIBowlingField();
        updateUserBowlingField();

        if (isSuperOver) lean = null;
        var draw = closeFinish == CloseFinish.Hand.None && lean == null
            ? drawBall(scorecard)
            : steeredOrLeaning(scorecard, closeFinish, steerOvers, lean);
        var ball = Record(draw);
        needsToRunCleanup = true;

        if (reported && isEndOfOver() && GameManager.rirerIraz?.totalMatchesPlayed == 0)
            VornAnalytics.logEvent(LogKeys.EVENT_FIRST_MATCH_OVER_END, getOversCompleted().ToString(), isFirstInning() ? "1" : "2");
        return ball;
    }

    /// <summary>A line is chosen before its ball is on record: it still asks whether this ball is a free hit.</summary>
    private Ball Record(BallDraw draw)
    {
        lastBallSavedByFreeHit = draw.savedByFreeHit;
        previousBallBowledResult = draw.result;
        // Tested before the dismissal, since a saved draw still carries its reason and would
        // otherwise be given out. It scores a single instead.
        if (draw.savedByFreeHit)
        {
            previousBallBowledDescription = getShotPlayedDescription(1);
            previousBallBowledResult = 1;
            return scoreRuns(1);
        }
        if (draw.dismissal is { } reason)
        {
            var dismissal = generateRandomWicket(reason);
            previousBallBowledDescription = getWicketTakenDescription(dismissal);
            return wicket(dismissal);
        }
        // Such a draw also has its extras set to byes, so it must be caught before the general
        // case to get its own description.
        if (draw.standIn)
        {
            var bye = scoreExtras(ExtrasRuns.BYES);
            previousBallBowledDescription = getStandInByeDescription();
            return bye;
        }
        if (draw.extras is { } kind)
        {
            var extra = scoreExtras(kind);
            previousBallBowledDescription = getExtrasDescription(kind);
            // Asked after scoring, so that the no-ball itself can be what ended the innings.
            if (kind == ExtrasRuns.NO_BALL && isEndOfInning()) previousBallBowledDescription = WINNING_NO_BALL_DESCRIPTION;
            return extra;
        }
        int runs = draw.result;
        // A chase takes no more than it needs: with 1 to get, a drawn 3 scores 1. A four or six
        // counts in full.
        if (this is SecondInning chase && runs is not (4 or 6)) runs = Math.Min(runs, chase.getRunsRemaining());
        previousBallBowledResult = runs;
        previousBallBowledDescription = getShotPlayedDescription(runs);
        return scoreRuns(runs);
    }

    public BallDraw drawBall(Scorecard scorecard)
    {
        int result = BallResultComputer.computeResult(battingState.onStrike, getCurrentBowler()!, battingState.onStrikeField,
            FreeHit.StrikerPlaysAt(this), scorecard);
        if (result == WICKET)
        {
            var reason = generateRandomWicketReason();
            // The reason is kept even when the free hit saves the striker: bowled is flagged as
            // saved, a run out stands.
            return new BallDraw(result, reason, FreeHit.IsNext(this) && !FreeHit.CanBeOut(reason), null, false);
        }
        // Only balls without a wicket get here. The drawn result stays in the draw, but Record
        // scores the extra instead of it.
        if (Chance.Below(0, Extra) == 0) return new BallDraw(result, null, false, DrawExtra(), false);
        if (StandInMisses(result, isFieldingWithoutKeeper())) return new BallDraw(result, null, false, ExtrasRuns.BYES, true);
        return BallDraw.Runs(result);
    }

    private static ExtrasRuns DrawExtra() =>
        Chance.Below(0, Byes) == 0 ? ExtrasRuns.BYES
        : Chance.Below(0, LegByes) == 0 ? ExtrasRuns.LEG_BYES
        : Chance.Below(0, NoBall) == 0 ? ExtrasRuns.NO_BALL
        : ExtrasRuns.WIDE;

    public BallDraw steeredOrLeaning(Scorecard scorecard, CloseFinish.Hand closeFinish, int steerOvers, FirstMatch.Lean? lean)
    {
        Func<BallDraw> draw = () => drawBall(scorecard);
        if (lean is { } towards)
        {
            // The lambda captures the variable, not its value; without this copy the new draw
            // would call itself endlessly.
            var plain = draw;
            draw = () => FirstMatch.Draw(this, towards.club, towards, plain);
        }
        // The close finish receives the draw with any lean already in it; when it returns null, an
        // ordinary draw is made.
        return CloseFinish.Ball(this, scorecard, closeFinish, draw, steerOvers) ?? draw();
    }

    public static WicketReason generateRandomWicketReason()
    {
        // Rolls 0 to 16 are bowled, 17 to 26 leg before, 92 to 99 run out, and the 65 between are
        // catches.
        int roll = Chance.Below(0, 100);
        return roll < Bowled ? WicketReason.BOWLED
            : roll < Bowled + LegBefore ? WicketReason.LBW
            : roll >= 100 - RunOut ? WicketReason.RUN_OUT
            : WicketReason.CAUGHT;
    }

    /// <summary>With no keeper in the eleven, one ball in six that should be a dot slips past the man behind the stumps.</summary>
    public static bool StandInMisses(int result, bool fieldingWithoutKeeper) =>
        result == 0 && fieldingWithoutKeeper && Chance.Below(0, STAND_IN_BYES) == 0;

    public Wicket generateRandomWicket(WicketReason reason)
    {
        var striker = battingState.onStrike;
        if (reason == WicketReason.RUN_OUT)
            return new Wicket(reason, striker, null, bowlingEleven[Chance.Below(0, bowlingEleven.bowlers.Count)].player);

        var bowler = getCurrentBowler()!;
        Player? catcher = null;
        if (reason == WicketReason.CAUGHT)
        {
            catcher = catcherFor(Chance.Below(0, 100));
            var keeper = getWicketKeeper();
            // With no caught strings allowed, an outfielder's catch passes to the keeper, if there
            // is one; the bowler keeps his own.
            if (keeper != null && catcher != keeper && catcher != bowler.player && getAllowedCaughtStrings().Length == 0) catcher = keeper;
        }
        return new Wicket(reason, striker, bowler, catcher);
    }

    public Player catcherFor(int roll)
    {
        var bowler = getCurrentBowler()!.player;
        if (roll < CAUGHT_AND_BOWLED) return bowler;
        var keeper = getWicketKeeper();
        // Rolls 3 to 19. With no keeper, or a keeper who is bowling, they fall through to the
        // other fielders.
        if (roll < CAUGHT_AND_BOWLED + CAUGHT_BEHIND && keeper != null && keeper != bowler) return keeper;

        int others = 0;
        foreach (var player in bowlingEleven.players)
            if (player != bowler && player != keeper) others++;
        if (others == 0) return bowler;
        // With nine others, roll 20 gives place 2, the third of them in team order. The count
        // above must use the same test as the loop below, and zero has to return first, as the
        // remainder would throw.
        int place = roll % others;
        foreach (var player in bowlingEleven.players)
            if (player != bowler && player != keeper && place-- == 0) return player;
        return bowler;
    }
}
