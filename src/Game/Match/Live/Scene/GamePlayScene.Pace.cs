using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the next ball waits for, and where the match stops by itself.</summary>
public partial class GamePlayScene
{
    public static int runUpTenthsOf(int tenths) => Math.Max(1, (int)Math.Round(tenths * .4, MidpointRounding.ToEven));

    private bool shouldStop(int run) => simulationState == SimulationState.STOPPED || run != simulationRun;

    /// <summary>Steps of the pace; a stop is seen after each.</summary>
    private IEnumerator tenths(int steps, int run)
    {
        for (int step = 0; step < steps && (step == 0 || !shouldStop(run)); step++)
        {
            clock.Then(BallClock.Tenth);
            while (!clock.Due(Now)) yield return null;
        }
    }

    /// <summary>Waits for whatever moves on the field or is shown of the last ball, one after the other.</summary>
    private IEnumerator holds(int run)
    {
        var field = currentBallPlay();
        // Stopped and started again at once: the batters still run or change ends.
        yield return hold(run, () => !clock.Due(Now));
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
            while (!clock.Due(Now)) yield return null;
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

    // ---- what a press of play does ---------------------------------------------------------------------------

    /// <summary>True on the page of the side that bats; none on a page without a side.</summary>
    protected virtual bool? pageBats => null;

    /// <summary>The match stands where this page can bowl.</summary>
    /// <param name="pageBats">None for a page that belongs to neither side.</param>
    public static bool BallToBowl(MatchController? mc, bool? pageBats) =>
        mc?.currentInning is { } inning && !inning.isEndOfInning() && mc.getMatchState() == MatchState.REGULAR
        && (pageBats is not { } bats || bats == inning.battingTeam.isUserTeam());

    public static bool NobodyToBowl(Inning inning) => inning.bowlingTeam.isUserTeam() && inning.getCurrentBowler() == null;

    public static bool Toggles(SimulationState state, MatchController? mc, bool? pageBats) => state == SimulationState.SIMULATE || BallToBowl(mc, pageBats);

    public static bool StartsLoop(SimulationState state, MatchController? mc, bool? pageBats) => state == SimulationState.STOPPED || BallToBowl(mc, pageBats);

    public static int ballsBowled(Inning inning) => inning.overs.Sum(over => over.balls.Count);

    // ---- where it stops --------------------------------------------------------------------------------------

    /// <summary>The play button's word after a ball.</summary>
    public static string stopLabel(Ball ball) => ball switch
    {
        _ when ball.isWicketTaken() => PlayBarRules.WICKET,
        { extrasRuns: ExtrasRuns.WIDE } => "Stop (Wide!)",
        { extrasRuns: ExtrasRuns.BYES } => "Stop (Bye)",
        { extrasRuns: ExtrasRuns.LEG_BYES } => "Stop (Leg bye)",
        { extrasRuns: ExtrasRuns.NO_BALL } => "Stop (No ball)",
        { runsScored: 0 } => "Stop (Dot ball)",
        { runsScored: 1 } => "Stop (1 run)",
        _ => $"Stop ({ball.runsScored} runs)",
    };

    /// <summary>The player asked to stop here. Wickets are not among it: they stop the match by their popup.</summary>
    private bool settingsStopAfter(Ball ball)
    {
        var (settings, inning) = (game.simulationSettings, match!.currentInning);
        if (ball.extrasRuns == ExtrasRuns.NO_BALL && settings.stopBeforeFreeHit) return true;
        if (!inning.isEndOfOver()) return false;
        int completed = inning.getOversCompleted();
        return settings.stopAtEndOfOver
            || settings.stopAtEndOfPowerPlay && completed == inning.getNumPowerPlayOvers()
            || settings.stopsBeforeDeathOvers(completed, inning.getDeathOversStart());
    }

    private FirstOverNudgeView? nudge => livePage?.Node.Get<FirstOverNudgeView>();

    /// <summary>
    /// In the first match the coach points at the bars after an over; the match then waits. Where a bowler must be
    /// chosen first, that covers the bar: he does it once the player plays on.
    /// </summary>
    private bool nudgeAfter(Ball ball) =>
        !ball.isWicketTaken() && !match!.hasPendingReview() && last.rivalReview == null && match.currentInning == last.inning && !NobodyToBowl(last.inning) && pointAtTheBars();

    private bool pointAtTheBars()
    {
        var inning = match!.currentInning;
        if (livePage is not { } page || raining || nudge is { isShowing: true } || FirstOverNudge.Due(inning) is not { } line) return false;
        var view = FirstOverNudgeView.Show(page, line, CoachSpeechOverlay.currentCoach(),
            () => simulationState == SimulationState.SIMULATE && nudge is not { IsUnread: true } || FirstOverNudge.HasMoved(inning) || match?.currentInning != inning,
            () => FirstOverNudge.WasRead(inning));
        VornAnalytics.logEvent(LogKeys.EVENT_FIRST_OVER_NUDGE, FirstOverNudge.BarOf(inning));
        return view.isShowing;
    }
}
