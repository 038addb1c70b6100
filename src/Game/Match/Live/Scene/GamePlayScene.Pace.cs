using Kestova.Career;

namespace Kestova.Screens;

/// <summary>How fast the match runs, where it stops by itself, and what keeps it waiting.</summary>
public partial class GamePlayScene
{
    private FirstOverNudgeView? nudge => livePage?.Node.Get<FirstOverNudgeView>();

    public static int runUpTenthsOf(int tenths) => Math.Max(1, (int)Math.Round(tenths * .4, MidpointRounding.ToEven));

    /// <summary>An innings' last ball is read for as long as any other, and never for less than a moment.</summary>
    private static double lastBallRest(float tick) => Math.Max(LINE_READS * tick, SimulationSettings.TenthsFor(SimulationSpeed.MEDIUM) * .1);

    /// <summary>Seconds until the player has seen a wicket, or the last ball of an innings.</summary>
    private static double holdBeforeStops(Ball ball, bool inningsOver, float animations, float tick, float wicketAt, bool stumpsLit) =>
        // The last ball's own line is read before the innings' closing one takes its place.
        inningsOver ? Math.Max(animations, wicketAt + lastBallRest(tick)) : ball.isWicketTaken() ? WicketMoment.Hold(wicketAt, tick, LedStumps.Hold(stumpsLit)) : 0;

    // ---- what a press of play does ------------------------------------------------------------------

    /// <summary>The match stands where this page can bowl.</summary>
    /// <param name="pageBats">None for a page that belongs to neither side.</param>
    public static bool BallToBowl(MatchController? mc, bool? pageBats) =>
        mc?.currentInning is { } inning && !inning.isEndOfInning() && mc.getMatchState() == MatchState.REGULAR
        && (pageBats is not { } bats || bats == inning.battingTeam.isUserTeam());

    public static bool NobodyToBowl(Inning inning) => inning.bowlingTeam.isUserTeam() && inning.getCurrentBowler() == null;

    public static bool Toggles(SimulationState state, MatchController? mc, bool? pageBats) => state == SimulationState.SIMULATE || BallToBowl(mc, pageBats);

    public static bool StartsLoop(SimulationState state, MatchController? mc, bool? pageBats) => state == SimulationState.STOPPED || BallToBowl(mc, pageBats);

    public static int ballsBowled(Inning inning) => inning.overs.Sum(over => over.balls.Count);

    // ---- where it stops -------------------------------------------------------------------------------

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

    // ---- what is in the way -----------------------------------------------------------------------------

    private bool shouldStop(int run) => simulationState == SimulationState.STOPPED || run != simulationRun;

    /// <summary>The match runs, or a ball is still being played out.</summary>
    public bool isPlaying => simulationState != SimulationState.STOPPED || ballUnresolved;

    /// <summary>Something lies over the page, or it is at work. It keeps the match from starting by itself, and stops nothing.</summary>
    protected bool pageBusy() => !pageIsUp || raining || ballUnresolved || TossView.Current != null || viewSwitcher?.sheetIsOpen == true || Overlay.AnyOpen;

    private bool busyAtTheStart() => currentBallPlay() is { } field && (field.guard.guardStands || field.isWalking) || pageBusy();

    /// <summary>The field, while it is shown.</summary>
    protected FieldBallPlay? currentBallPlay() => mainPage() is { IsRunning: true } page ? page.ballPlay : null;

    /// <summary>The page with the field, shown or not.</summary>
    protected MainGameplayView? mainPage() => viewSwitcher?.currentView as MainGameplayView;

    /// <summary>All that lies on the page with the field, while it is shown.</summary>
    private FieldFirstPage? livePage => mainPage() is { IsRunning: true } page ? page.layout : null;

    private bool visitorsMayCome() => !raining && said.rainLine == null && !Overlay.AnyOpen && viewSwitcher?.sheetIsOpen != true;
}
