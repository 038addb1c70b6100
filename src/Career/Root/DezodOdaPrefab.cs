using System.Collections;

namespace Kestova.Career;

/// <summary>
/// The one service object of the process. It keeps the game clock, which only the network sets; ticks the
/// countdowns; rebuilds what is due by the clock; and turns save requests into saves.
/// </summary>
public class DezodOdaPrefab
{
    private const double PatienceSeconds = 6, CLOCK_ASK_FIRST_SECONDS = 30, CLOCK_ASK_MOST_SECONDS = 600;

    public static DezodOdaPrefab? prefab;

    /// <summary>The clock has been set from the network time at least once.</summary>
    public bool timerInitialised;

    /// <summary>UTC, once set.</summary>
    public DateTime currentDatetime = DateTime.MinValue;

    /// <summary>The same, and the computer's own time for as long as it isn't set: where a wrong clock does little harm.</summary>
    public static DateTime Now => prefab is { timerInitialised: true } service ? service.currentDatetime : StageClock.UtcNow;

    public List<IVornTimer> timerCallbacks = [];

    /// <summary>Network time requests not yet answered.</summary>
    public int clockAsks;

    /// <summary>Real time of the program, in seconds, up to which the clock has been advanced.</summary>
    public double previousTime;

    public static bool saveFlushRequested;

    /// <summary>The save starts in this very frame, before it is drawn.</summary>
    public static bool saveFlushBeforeDraw;

    /// <summary>Where the time comes from: the routine calls one of the two with the Unix time in seconds, or none.</summary>
    public static Func<Action<long>, Action, IEnumerator> NetworkTime { get; set; } = Network.getTimestamp;

    private readonly List<(IVornTimer Client, double Until)> waitingForTheClock = [];

    private int asksMade;
    private double nextClockAsk = double.MaxValue;

    /// <summary>The computer slept, and the running time with it: the clock is behind until the network tells the time again.</summary>
    private bool isBehind;

    /// <summary>How far the computer's own time was ahead of the running time in the last frame, in seconds.</summary>
    private double ownTimeAhead = double.NaN;

    /// <summary>Every page calls this when it opens; the first call makes the object.</summary>
    public static void Instantiate()
    {
        if (prefab != null) return;
        prefab = new DezodOdaPrefab();
        VornAnalytics.noteMainThread();
        ServiceHost.Answer?.Adopt(prefab);
    }

    /// <summary>Once, before the first frame.</summary>
    public void Start()
    {
        reportLaunch();
        askForTheTime();
        VornAnalytics.flushPendingEvents();
    }

    private void askForTheTime()
    {
        fetchNetworkTime();
        asksMade = 0;
        nextClockAsk = StageClock.RealTime + ClockAskDelaySeconds(asksMade);
    }

    public void registerTimerCallback(IVornTimer client)
    {
        timerCallbacks.Add(client);
        if (!timerInitialised) fetchNetworkTime();
        waitingForTheClock.Add((client, StageClock.GameTime + PatienceSeconds));
    }

    public void removeTimerCallback(IVornTimer client) => timerCallbacks.Remove(client);

    /// <summary>Asks for the time unless it is known or already asked for.</summary>
    public void syncClock()
    {
        if ((isBehind || !timerInitialised) && clockAsks == 0) fetchNetworkTime();
    }

    /// <summary>Seconds from one ask to the next: twice as long each time, up to ten minutes.</summary>
    public static double ClockAskDelaySeconds(int asksMade) => Math.Min(CLOCK_ASK_FIRST_SECONDS * (1 << Math.Clamp(asksMade, 0, 5)), CLOCK_ASK_MOST_SECONDS);

    /// <summary>Whoever starts offline gets his daily rewards once the network is there.</summary>
    private void askForTheTimeAgain()
    {
        if (timerInitialised && !isBehind || StageClock.RealTime < nextClockAsk) return;
        syncClock();
        nextClockAsk = StageClock.RealTime + ClockAskDelaySeconds(++asksMade);
    }

    private void noticeSleep()
    {
        const double sleptSeconds = 60;
        double ahead = (StageClock.UtcNow - DateTime.UnixEpoch).TotalSeconds - StageClock.RealTime;
        if (ahead - ownTimeAhead > sleptSeconds)
        {
            isBehind = true;
            askForTheTime();
        }
        ownTimeAhead = ahead;
    }

    /// <summary>Every frame, before the pages' own steps.</summary>
    public void Step()
    {
        noticeSleep();
        askForTheTimeAgain();
        drainSaveFlush();
        warnWhoWaitedTooLong();
        if (!timerInitialised) return;

        int seconds = (int)(StageClock.RealTime - previousTime);
        if (seconds < 1) return;
        currentDatetime = currentDatetime.AddSeconds(seconds);
        // The fraction of a second carries over.
        previousTime += seconds;

        // Before the pages hear of it, which show what is due.
        if (GameManager.currentGame is { } open)
        {
            guard(() => leaveNoStampAhead(open));
            guard(() => open.training.renewDuePacks(currentDatetime));
        }
        for (int i = 0; i < timerCallbacks.Count; i++)
        {
            IVornTimer client = timerCallbacks[i];
            guard(() => client.onTimerTick(currentDatetime));
        }
        if (GameManager.currentGame is not { } career) return;
        guard(() => career.youthAcademyManager.ensureScoutingReport(currentDatetime));
    }

    /// <summary>Every frame, after all steps and before drawing.</summary>
    public void BeforeDraw()
    {
        if (saveFlushBeforeDraw) drainSaveFlush();
    }

    /// <summary>
    /// The window is hidden or closing, or the system ends the program. The career is on disk when this
    /// returns, whether or not a save was asked for.
    /// </summary>
    /// <param name="saves">False where the player has saved and left it.</param>
    public void GoToBackground(bool saves = true)
    {
        guard(reportAbandonedMatch);
        VornAnalytics.logEvent(LogKeys.EVENT_APP_BACKGROUND);
        if (GameManager.currentGame == null || !saves) return;
        SaveGameCheckpoint.handOffPending();
        CareerSaver.Answer?.Save(synchronousWrite: true);
    }

    public void ReturnToForeground()
    {
        reportLaunch();
        VornAnalytics.logEvent(LogKeys.EVENT_APP_RESUME);
    }

    /// <summary>A computer has no notification that could have opened the game.</summary>
    private static void reportLaunch() => VornAnalytics.logEvent(LogKeys.EVENT_APP_LAUNCH, "none");

    private void fetchNetworkTime()
    {
        if (ServiceHost.Answer is not { } host) return;
        clockAsks++;
        host.Run(NetworkTime(setClock, () => clockAsks--));
    }

    private void setClock(long unixSeconds)
    {
        clockAsks--;
        (timerInitialised, isBehind) = (true, false);
        previousTime = StageClock.RealTime;
        currentDatetime = DateTime.UnixEpoch.AddSeconds(unixSeconds);
    }

    private void warnWhoWaitedTooLong()
    {
        // One at a time: a client may leave, or another come, while one is told.
        while (waitingForTheClock.FindIndex(wait => wait.Until <= StageClock.GameTime) is >= 0 and var due)
        {
            IVornTimer client = waitingForTheClock[due].Client;
            waitingForTheClock.RemoveAt(due);
            if (!timerInitialised && timerCallbacks.Contains(client)) guard(client.onTimerError);
        }
    }

    /// <summary>What a clock that ran ahead has stamped would stay shut for years: it counts as done now.</summary>
    private void leaveNoStampAhead(Game career)
    {
        hold(ref career.training.lastTrainingPackTime);
        hold(ref career.dailyBonusManager.lastDailyBonusDateTime);
        hold(ref career.lastAdClickTime);
        if (GameManager.rirerIraz is { } device) hold(ref device.dailyBonusPaidAt);
        if (GameManager.rirerIraz?.vipExperienceManager is { } rewards)
        {
            hold(ref rewards.lastRewardsClaimTime);
            hold(ref rewards.lastWeeklyRewardsClaimTime);
        }
        foreach (var slot in career.youthAcademyManager.youthAcademySlots)
        {
            var early = slot.scoutingStartTime - currentDatetime;
            if (early > TimeSpan.Zero) (slot.scoutingStartTime, slot.scoutingEndTime) = (currentDatetime, slot.scoutingEndTime - early);
        }

        void hold(ref DateTime stamp) { if (stamp > currentDatetime) stamp = currentDatetime; }
    }

    private static void drainSaveFlush()
    {
        saveFlushBeforeDraw = false;
        if (!saveFlushRequested || SeasonManager.isChangingSeason) return;
        saveFlushRequested = false;
        // Without a career the request waits for one.
        if (GameManager.currentGame != null && SaveGameCheckpoint.handOffPending()) CareerSaver.Answer?.Save(synchronousWrite: false);
    }

    private static void reportAbandonedMatch()
    {
        if (GameManager.currentGame == null || MatchController.currentMatchController?.scorecard is not { } match || match.isEndOfMatch()) return;
        Inning? inning = match.firstInning == null ? null : match.currentInning;
        string innings = inning == null || inning.isFirstInning() ? "1" : "2";
        int overs = inning?.getOversCompleted() ?? 0;
        VornAnalytics.logEvent(LogKeys.EVENT_MATCH_ABANDONED, innings, overs.ToString(System.Globalization.CultureInfo.InvariantCulture));
    }

    /// <summary>One failing countdown stops neither the others nor the clock.</summary>
    private static void guard(Action step)
    {
        try { step(); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
    }
}
