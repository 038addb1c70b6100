using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The live match: it bowls the user's match ball by ball through the match engine, at the pace he chose, and shows what the
/// engine recorded. It never decides a ball. This file reads like a match, from the press of play until it is known what
/// follows a ball. What comes on the way has a file or a class of its own; the page itself stands in GamePlayScene.Page.cs.
/// </summary>
public partial class GamePlayScene : SceneBaseBehavior, NextButtonInterface, BackButtonInterface, IAndroidBackTarget
{
    public enum SimulationState { SIMULATE, STOPPED }

    /// <summary>The page that is open, or none.</summary>
    public static GamePlayScene? live { get; private set; }

    /// <summary>The only switch between running and standing still.</summary>
    public SimulationState simulationState { get; private set; } = SimulationState.STOPPED;

    /// <summary>Number of the loop's present run; older ones end at their next look.</summary>
    private int simulationRun;

    /// <summary>A ball is bowled, and the field still plays it.</summary>
    private bool ballUnresolved;
    private readonly BallClock clock = new();
    private LastBall last = new(null);

    /// <summary>What the ball made, while it is shown.</summary>
    private MomentShow moments => field ??= new(() => raining ? null : livePage, releaseBowler);

    protected bool momentWaits => moments.momentDue != null;

    // ---- the match runs, and stops ---------------------------------------------------------------------------

    /// <summary>The play button: starts the match, or stops it after the ball that is on its way.</summary>
    public virtual void onClickSimulateOver()
    {
        if (raining || !Toggles(simulationState, match, pageBats)) return;
        if (simulationState == SimulationState.SIMULATE && Now < startedItselfUntil) return;
        startedInning = match?.currentInning;
        if (!StartsLoop(simulationState, match, pageBats))
        {
            stop();
            if (CommentaryLog.LastBall(match?.currentInning) is { } ball) showOnBar(stopLabel(ball));
            return;
        }
        if (simulationState == SimulationState.SIMULATE) stop();
        else
        {
            viewSwitcher?.OnSimulationStart();
            simulationState = SimulationState.SIMULATE;
        }
        // Also when stopping: the new run takes the number, so that the old one ends at its next look.
        Run(simulate());
    }

    /// <summary>No further ball is bowled until the player goes on. Every popup calls it.</summary>
    public static void stopSimulation()
    {
        live?.stop();
        live?.clubs?.StopFlash();
    }

    /// <summary>For pages that changed the match.</summary>
    public static void stopSimulationAndTriggerUIUpdate()
    {
        stopSimulation();
        live?.updateUIBetweenBalls();
    }

    private void stop() => simulationState = SimulationState.STOPPED;

    private IEnumerator simulate()
    {
        int run = ++simulationRun;
        var balls = Run(bowlBallAfterBall(run));
        yield return balls;
        if (balls.Error is { } error)
        {
            VornAnalytics.logHandledException(error);
            if (run == simulationRun) stop();
        }
        if (run == simulationRun || simulationState == SimulationState.STOPPED) updateUI();
    }

    private IEnumerator bowlBallAfterBall(int run)
    {
        while (ballUnresolved) yield return null;
        clock.StartRun();
        while (!shouldStop(run))
        {
            showOnBar(PlayBarRules.COUNT_TWO);
            yield return holds(run);
            if (shouldStop(run)) yield break;

            var early = new EarlyRunUp(this);
            yield return waitForTheBall(run, early);
            if (shouldStop(run)) { early.WalkBack(); yield break; }
            bool leftBehind = match!.currentInning.needsToRunCleanup;
            if (leftBehind || !BallToBowl(match, pageBats) || NobodyToBowl(match.currentInning))
            {
                early.WalkBack();
                stop();
                // Only an error leaves a ball unsettled; a page that opens now would settle it, too.
                if (leftBehind) takeUpTheMatch();
                yield break;
            }

            showOnBar(PlayBarRules.COUNT_ONE);
            float tick = clock.paceTick;
            var field = currentBallPlay();
            int runUp = field != null ? runUpTenthsOf(clock.paceTenths) : clock.paceTenths;
            clock.Start(Now);
            if (field != null && !early.RunsOn(field)) field.runUp(runUp * .1f);
            yield return tenths(runUp, run);
            if (shouldStop(run)) { field?.walkBack(tick * .5f); yield break; }

            if (field == null) simulateBall(); else yield return playOut(field);
            if (last.scoredBall == null) { stop(); yield break; }
            restAfter(last.scoredBall);
            yield return tenths(clock.NextWait(), run);
        }
    }

    /// <summary>Says what the ball left to say, and stops where the player asked for it.</summary>
    private void restAfter(Ball ball)
    {
        tellTheRest(say: true);
        if (nudgeAfter(ball) || settingsStopAfter(ball)) stop();
        showOnBar(stopLabel(ball));
        // His row was kept for a moment that gave way to another line: the next over's bowler takes it.
        if (!momentWaits && match!.currentInning is var inning && !inning.isEndOfInning() && mainPage() is { heldBowler: null } page
            && page.shownBowler != inning.getCurrentBowler()) updateUIBetweenBalls();
    }

    // ---- a ball ----------------------------------------------------------------------------------------------

    /// <summary>Whatever fails on the way, a ball that the engine has bowled is settled, once.</summary>
    private IEnumerator playOut(FieldBallPlay field)
    {
        ballUnresolved = true;
        try
        {
            var playing = Run(playBall(field));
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

    private IEnumerator playBall(FieldBallPlay field)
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
            clock.NoFaster(SimulationSettings.TenthsFor(SlowMoments.SPEED));
        // A pace that is raised now begins once the batters have run and changed ends.
        else if (inning.isEndOfOver() || Fielding.runsRun(ball) > 1) clock.NoFaster(clock.paceTenths);
        float tick = clock.paceTick;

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

    // ---- after the ball --------------------------------------------------------------------------------------

    /// <summary>Clears the ball up in the match, or asks the player first.</summary>
    private void resolveBall(Ball ball)
    {
        // Clearing up changes the striker, the over and perhaps the innings: what the ball made is seen before, what is said of it comes after.
        var due = shown(() => momentFor(ball));
        shown(() => holdBowler(due?.bowler));
        var inning = match!.currentInning;
        stopAfterBall(ball);
        saveTheOver(inning);
        shown(() => ballLines(ball, due));
    }

    private void stopAfterBall(Ball ball)
    {
        bool ballHolds = PlayBarRules.PlaysOn(simulationState == SimulationState.SIMULATE, settingsStopAfter(ball), true);
        var (played, inning) = (match!, match!.currentInning);
        if (offersBattingReview(played, ball)) ask(MatchController.PENDING_BATTING_REVIEW);
        else if (last.isAppealedFor) ask(MatchController.PENDING_FIELDING_APPEAL);
        else if (ball.isWicketTaken() && game.simulationSettings.stopOnFallOfWicket && !WinMoment.SkipsWicket(played.scorecard, inning, ball)) showWicket(inning.lastWicket!, ballHolds);
        else
        {
            afterBall();
            if (played.currentInning.getCurrentBowler() == null) stop();
        }

        void ask(int review)
        {
            played.offerReview(review);
            showPendingReview(ballHolds);
        }
    }

    /// <summary>Clears the ball up in the engine, then shows what changed.</summary>
    private MatchState afterBall()
    {
        var inning = match!.currentInning;
        match.postBallCleanup();
        shown(walkOut);
        var state = match.getMatchState();
        handleState(state);
        saveTheOver(inning);
        return state;
    }

    private void handleState(MatchState state)
    {
        if (state == MatchState.REGULAR)
        {
            if (match!.isRainDue()) rainStops(); else updateUI();
            return;
        }
        stop();
        switch (state)
        {
            case MatchState.PLAYER_TEAM_START_BATTING or MatchState.PLAYER_TEAM_START_BOWLING:
                var bowler = match!.currentInning.getLastBallBowler();
                // This page belongs to the side that is done: who opens the next innings stands on the next one.
                mainPage()?.HoldBatters();
                match.advanceToSecondInnings();
                holdBowler(bowler);
                updateUI();
                InningsCompletedOverlay.load(match.scorecard, openInnings);
                break;
            case MatchState.END_MATCH when match!.scorecard.superOvers.Count == 0:
                finishMatch();
                break;
            case MatchState.END_MATCH:
                updateUI();
                superOverEnd();
                break;
            case MatchState.SUPER_OVER_START:
                updateUI();
                superOverStart();
                break;
            case MatchState.SUPER_OVER_BREAK:
                updateUI();
                superOverBreak();
                break;
            default:
                throw new UnexpectedSwitchCaseException();
        }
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
