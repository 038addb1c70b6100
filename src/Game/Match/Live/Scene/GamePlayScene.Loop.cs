using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The ball loop. Before each ball it waits for the field and the page, then at the chosen pace; a ball that is
/// bowled is always played out, whatever happens meanwhile. How it is played stands in GamePlayScene.Delivery.cs.
/// </summary>
public partial class GamePlayScene
{
    /// <summary>Seconds for which a closing line is read before the next one, or before the innings ends.</summary>
    public const float CLOSE_READS = 1.6f;

    /// <summary>True on the page of the side that bats; none on a page without a side.</summary>
    protected virtual bool? pageBats => null;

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

            if (field == null) simulateBall(); else yield return playOut(field, tick);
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

    /// <summary>Steps of the pace; a stop is seen after each.</summary>
    private IEnumerator tenths(int steps, int run)
    {
        for (int step = 0; step < steps && (step == 0 || !shouldStop(run)); step++)
        {
            clock.Then(BallClock.Tenth);
            yield return clock.UntilDue();
        }
    }

    // ---- before the ball ----------------------------------------------------------------------------

    /// <summary>Waits for whatever moves on the field or is shown of the last ball, one after the other.</summary>
    private IEnumerator holds(int run)
    {
        var field = currentBallPlay();
        yield return hold(run, () => field is { IsRunning: true, isWalking: true });
        yield return hold(run, () => momentWaits);
        if (field == null) yield break;
        if (!shouldStop(run)) pointAtTheBars();
        yield return hold(run, () => nudge is { IsUnread: true });
        yield return hold(run, () => field.holdsTheMatch);
        foreach (var visitor in field.visitors)
        {
            if (shouldStop(run)) yield break;
            visitor.BeforeBall(Now, visitorsMayCome(), said.milestoneFromLastBall == null ? tellOfTheDog : null);
            yield return hold(run, () => field.holdsTheMatch);
        }
        if (shouldStop(run) || !field.IsRunning) yield break;
        // Naming a debutant may show his family.
        field.names.NameNewBowler(match!.currentInning);
        yield return hold(run, () => field.holdsTheMatch);
    }

    /// <summary>The pace counts anew from the end of a hold: nothing is caught up.</summary>
    private IEnumerator hold(int run, Func<bool> holds)
    {
        if (shouldStop(run) || !holds()) yield break;
        do yield return null; while (!shouldStop(run) && holds());
        clock.Start(Now);
    }

    private IEnumerator waitForTheBall(int run, EarlyRunUp early)
    {
        int steps = clock.NextWait();
        playBar?.Fill(steps * .2f);
        early.Plan(steps);
        for (int step = 0; step < steps; step++)
        {
            early.BeginAt(step);
            clock.Then(BallClock.Tenth);
            yield return clock.UntilDue();
            if (shouldStop(run)) yield break;
        }
    }

    /// <summary>A bowler with a long run-up sets off while the match still waits for the ball.</summary>
    private sealed class EarlyRunUp(GamePlayScene scene)
    {
        private readonly FieldBallPlay? field = scene.currentBallPlay();
        private int steps, tenths;
        private bool runs;

        public void Plan(int steps)
        {
            this.steps = steps;
            tenths = field?.earlyRunUpTenths(match!.currentInning, steps) ?? 0;
        }

        public void BeginAt(int step)
        {
            if (tenths <= 0 || step != steps - tenths || field is not { IsRunning: true }) return;
            field.runUp((tenths + runUpTenthsOf(scene.clock.paceTenths)) * .1f);
            runs = true;
        }

        public bool RunsOn(FieldBallPlay shown) => runs && field == shown;

        public void WalkBack() { if (runs && field is { IsRunning: true }) field.walkBack(steps * .05f); }
    }
}
