using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One ball on the field, from the bowler's hand until the match has settled it.</summary>
public partial class GamePlayScene
{
    /// <summary>Whatever fails on the way, a ball that the engine has bowled is settled, once.</summary>
    /// <param name="tick">Seconds of one step of the field's animations.</param>
    private IEnumerator playOut(FieldBallPlay field, float tick)
    {
        ballUnresolved = true;
        try
        {
            var playing = Run(playBall(field, tick));
            yield return playing;
            if (playing.Error is { } error)
            {
                VornAnalytics.logHandledException(error);
                last.scoredBall = match!.unresolvedBall();
                if (last.scoredBall == null) yield break;
                if (last.rivalReview != null && match.pendingReview == MatchController.NO_PENDING_REVIEW) applyRivalReview(null);
            }
            resolveBall(last.scoredBall!);
            // Garbage goes between two overs, when hardly anything moves, and so not while a ball flies.
            if (last.inning!.isEndOfOver()) GC.Collect(0);
        }
        finally
        {
            ballUnresolved = false;
            clock.BallOver();
        }
    }

    private IEnumerator playBall(FieldBallPlay field, float tick)
    {
        var inning = match!.currentInning;
        int number = inning.getBallsBowled();
        var ball = bowlBall();
        var positions = inning.battingState.onStrikeField.positions;
        var shot = CommentaryShot.read(inning.previousBallBowledDescription, positions, number);
        // Nobody shouts for leg-before when the keeper has the ball.
        if (last.isAppealedFor || last.rivalReview != null) shot = shot with { kind = CommentaryShot.Kind.PAD, to = CommentaryShot.STRIKER };
        var places = FieldChase.Positions(positions);
        var bowler = inning.getLastBallBowler()?.player;
        var refer = last.rivalReview != null || inning.isEndOfInning()
            ? ThirdUmpire.Answer.NONE
            : ThirdUmpire.Refers(shot, ball, places, BowlerLooks.For(bowler).keeper, number, upstairsSent);
        if ((SlowMoments.IsBig(shot, ball) || refer != ThirdUmpire.Answer.NONE) && SlowMoments.Slows(game.simulationSettings))
        {
            clock.SlowDown();
            tick = clock.paceTick;
        }

        var played = field.play(new(shot, ball, places, bowler, tick, number)
        {
            faces = (last.before!.striker, last.before.partner),
            overEnded = inning.isEndOfOver(),
            seeWicket = ball.isWicketTaken() && !inning.isEndOfInning(),
            holdEnds = last.rivalReview != null,
            hitsBoard = match.lastBallHitTheBoard,
            paceChange = SpeedGun.LastChange(match.scorecard, inning),
            refer = refer,
        });
        clock.ThenFrom(Now, played.lasts);
        yield return clock.UntilDue();

        // The field sends upstairs only what it could play as close.
        bool upstairs = played.upstairs != ThirdUmpire.Answer.NONE, fell = ball.isWicketTaken() || inning.isEndOfInning();
        float animations = field.afterBall();
        if (upstairs) upstairsSent++;
        else
        {
            // A run out falls with the throw, a relayed catch with the second man: nobody is told of it before.
            for (double ended = Now; Now < ended + played.wicketAt;) yield return null;
            flashHeadlines(ball);
        }
        double saidAt = Now;

        if (upstairs) yield return askTheThirdUmpire(field, played, ball);
        else if (fell) yield return showWhatFell(inning, ball, played, animations, tick);
        if (last.rivalReview != null)
        {
            if (!upstairs && !fell) showBall(ball);
            yield return playRivalReview(field, saidAt);
        }
        // The answers were waited for without the clock: what follows must not catch up, or the bowler has no time for his run-up.
        if (upstairs || last.rivalReview != null) clock.Start(Now);
    }

    /// <summary>A wicket, or the end of an innings, is seen before anything else comes.</summary>
    private IEnumerator showWhatFell(Inning inning, Ball ball, PlayedBall played, float animations, float tick)
    {
        bool inningsOver = inning.isEndOfInning();
        if (inningsOver) holdBowler(inning.getLastBallBowler());
        showBall(ball);
        var win = inningsOver ? winAfter(inning, ball, tick) : null;
        // Counted from the end of the ball's flight, like the wait for the wicket itself.
        clock.Then(holdBeforeStops(ball, inningsOver, animations, tick, played.wicketAt, played.stumpsLit));
        yield return clock.UntilDue();
        if (!inningsOver) yield break;

        while (clubs is { IsRunning: true, isMoving: true }) yield return null;
        double rest = 0;
        if (closingFor(inning, ball) is { } closing)
        {
            if (LineAfterBall.milestoneOf(last, ball) is { } milestone)
            {
                sayAfterBall(milestone);
                yield return Wait.Seconds(CLOSE_READS);
            }
            sayAfterBall(Remark.On(closing));
            last.isClosed = true;
            rest = CLOSE_READS;
        }
        clock.Start(Now);
        clock.Then(Math.Max(rest, lastBallRest(tick)));
        yield return clock.UntilDue();
        if (win != null) yield return win;
    }

    private void showBall(Ball ball)
    {
        updateUI();
        showOnBar(stopLabel(ball));
    }

    // ---- the engine's side of a ball --------------------------------------------------------------------

    private Ball bowlBall()
    {
        LeadersCaps.Current?.Land();
        var inning = match!.currentInning;
        (last, said) = (LastBall.Next(inning), new());
        moments.endMoment(moments.momentDue);
        duck?.Fade();

        var ball = last.scoredBall = match.bowlOneBall();
        // Whoever loses a batter, or the match in its last over, could else end the program and have the over again.
        if (ball.isWicketTaken() || inning.getBallsLeft() <= 6) SaveGameCheckpoint.saveSoon();
        last.ballStrikerBar = AggressionLevel.getAggressionLevel(FreeHit.Own(inning, inning.bat1 == last.before!.striker ? 1 : 2));
        if (inning.lastBallSavedByFreeHit) said.freeHitLine = FreeHitWords.Saved();
        last.rivalReview = RivalReview.ForLastBall(match);
        last.isAppealedFor = bringsAnAppeal(ball);
        return ball;
    }

    /// <summary>A ball that nobody sees: the page with the field isn't shown.</summary>
    private void simulateBall()
    {
        bowlBall();
        if (last.rivalReview != null) applyRivalReview(null);
        resolveBall(last.scoredBall!);
        flashHeadlines(last.scoredBall!);
    }

    /// <summary>What is only shown may fail: the match goes on without it.</summary>
    private static T? shown<T>(Func<T?> show)
    {
        try { return show(); }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            return default;
        }
    }

    private static void shown(Action show) => shown<object>(() => { show(); return null; });
}
