/*
 * Drives the service object through simulated frames and checks its clock, countdowns, network
 * time requests, saves and daily stamps. The constructor replaces the static hooks for host, saver
 * and network time with recorders, and Dispose puts them back, since they outlive a test. Frame
 * moves StageClock and then calls Step and BeforeDraw, so a test controls all time that passes.
 * Network time is Noon whenever the network is on, and asks counts the requests.
 */
using System.Collections;
using Kestova.Engine;
using Xunit;

namespace Kestova.Career.Tests;

public sealed class ServiceObjectTests : IDisposable
{
    private sealed class Host : IServiceHost
    {
        public void Adopt(DezodOdaPrefab service) { }
        /// <summary>
        /// Runs the routine to its end within the call, so a time request is answered before Start
        /// or Step goes on and no test has to wait.
        /// </summary>
        public void Run(IEnumerator routine) { while (routine.MoveNext()) { } }
    }

    private sealed class Saver : ICareerSaver
    {
        public List<string> Saves { get; } = [];

        public Task<bool> Save(bool synchronousWrite)
        {
            Saves.Add(synchronousWrite ? "at once" : "soon");
            return Task.FromResult(true);
        }

        public void SaveWithNotice() => Saves.Add("shown");
    }

    private sealed class Countdown(bool fails = false) : IVornTimer
    {
        public List<DateTime> Ticks { get; } = [];
        public int Errors { get; private set; }

        public void onTimerTick(DateTime currentTime)
        {
            // The tick is recorded before the throw, which lets a test compare the failing
            // countdown's ticks with those of a sound one.
            Ticks.Add(currentTime);
            if (fails) throw new InvalidOperationException("This countdown always fails.");
        }

        public void onTimerError() => Errors++;
    }

    private static readonly DateTime Noon = new(2026, 4, 1, 12, 0, 0, DateTimeKind.Utc);

    private readonly Saver saver = new();
    private readonly DezodOdaPrefab service = new();
    private bool online = true;
    private int asks;

    public ServiceObjectTests()
    {
        // The clock and the open career are static and may hold what an earlier test left, so both
        // are cleared before the hooks are set.
        StageClock.Reset();
        GameManager.LeaveCareer();
        ServiceHost.Answer = new Host();
        CareerSaver.Answer = saver;
        DezodOdaPrefab.NetworkTime = Ask;
    }

    public void Dispose()
    {
        ServiceHost.Answer = null;
        CareerSaver.Answer = null;
        DezodOdaPrefab.NetworkTime = Network.getTimestamp;
        GameManager.LeaveCareer();
    }

    private IEnumerator Ask(Action<long> success, Action error)
    {
        // An iterator's body runs only once it is stepped, so this counts requests that the host
        // really ran, not routines merely created.
        asks++;
        if (online) success(new DateTimeOffset(Noon).ToUnixTimeSeconds());
        else error();
        yield break;
    }

    private void Frame(double seconds)
    {
        StageClock.Advance(seconds);
        service.Step();
        service.BeforeDraw();
    }

    [Fact, ProvokesErrors]
    public void The_clock_moves_in_whole_seconds_and_one_failing_countdown_stops_no_other()
    {
        Countdown failing = new(fails: true), sound = new();
        service.Start();
        service.registerTimerCallback(failing);
        service.registerTimerCallback(sound);

        // The running sums are 0.4, 0.8, 1.2, 1.6, 2.0 and 12.6 s, so six frames bring three
        // ticks. The last gap gives one tick at second 12, not ten ticks.
        foreach (double pause in new[] { 0.4, 0.4, 0.4, 0.4, 0.4, 10.6 }) Frame(pause);

        // 1.2 s, then 2.0 s with the fraction carried over, then the long gap in one step.
        Assert.Equal([Noon.AddSeconds(1), Noon.AddSeconds(2), Noon.AddSeconds(12)], sound.Ticks);
        Assert.Equal(sound.Ticks, failing.Ticks);
        Assert.Equal(0, sound.Errors);
    }

    [Fact]
    public void Without_the_network_a_countdown_is_warned_once_and_the_clock_starts_when_it_is_back()
    {
        online = false;
        Countdown stays = new(), leaves = new();
        service.registerTimerCallback(stays);
        service.registerTimerCallback(leaves);
        Frame(5.5);
        // Removed after 5.5 s, before a warning has come; its error count therefore stays 0 while
        // the one that stays is warned once in the 11 s that follow.
        service.removeTimerCallback(leaves);
        Frame(1);
        Frame(10);
        Assert.Equal((1, 0, 0), (stays.Errors, leaves.Errors, stays.Ticks.Count));

        online = true;
        service.syncClock();
        Frame(1);
        Assert.Single(stays.Ticks);
    }

    [Fact]
    public void Who_starts_offline_gets_the_time_later_and_is_asked_for_ever_more_seldom()
    {
        online = false;
        service.Start();
        List<int> askedAt = [];
        // The count is taken after Start, so the request made there is left out of the list.
        for (int second = 1, known = asks; second <= 2200; second++)
        {
            Frame(1);
            if (asks > known) askedAt.Add(second);
            known = asks;
        }
        // The pauses are 30, 60, 120, 240, 480, 600 and 600 s: each doubles the last until 600 is
        // the limit.
        Assert.Equal([30, 90, 210, 450, 930, 1530, 2130], askedAt);

        online = true;
        for (int i = 0; i < 600; i++) Frame(1);
        Assert.True(service.timerInitialised);
        // One request at Start and seven in the loop make eight. The ninth falls due at second
        // 2730, within the 600 further frames, and once it is answered no more follow.
        Assert.Equal(9, asks);
    }

    [Fact]
    public void A_save_is_written_when_it_was_asked_for_and_a_flush_comes()
    {
        DezodOdaPrefab.saveFlushRequested = true;
        SaveGameCheckpoint.yesPleaseSave = true;
        Frame(0.1);
        Assert.Empty(saver.Saves);
        Assert.True(SaveGameCheckpoint.yesPleaseSave, "without a career the request waits");

        Careers.Open();
        Frame(0.1);
        Assert.Empty(saver.Saves);

        // BeforeDraw alone is called here, so the write has to come from it and not from Step. The
        // save request made before a career was open is still waiting.
        DezodOdaPrefab.saveFlushRequested = DezodOdaPrefab.saveFlushBeforeDraw = true;
        service.BeforeDraw();
        Assert.Equal(["soon"], saver.Saves);

        // Nothing new to save.
        DezodOdaPrefab.saveFlushRequested = true;
        Frame(0.1);
        Assert.Equal(["soon"], saver.Saves);

        // Going to the background writes synchronously and needs no new save request, unlike a
        // flush.
        service.GoToBackground();
        Assert.Equal(["soon", "at once"], saver.Saves);
    }

    [Fact]
    public void Training_packs_are_rebuilt_a_day_after_the_last_time()
    {
        Game career = Careers.Begin();
        service.Start();
        // The stamp is a day old at Noon plus 2 s. After the first frame a second is missing and
        // it stays; after the second exactly 86,400 s have passed and it becomes the current time.
        career.training.lastTrainingPackTime = Noon.AddSeconds(2 - 86_400);
        Frame(1);
        Assert.Equal(Noon.AddSeconds(2 - 86_400), career.training.lastTrainingPackTime);
        Frame(1);
        Assert.Equal(Noon.AddSeconds(2), career.training.lastTrainingPackTime);
    }

    private sealed class OwnTime : ITimeSource
    {
        public double Slept;
        public double Seconds => StageClock.RealTime;
        /// <summary>
        /// Slept moves the wall clock but not Seconds, just as a sleeping computer's date runs on
        /// while its frame time stands still.
        /// </summary>
        public DateTime UtcNow => Noon.AddSeconds(StageClock.RealTime + Slept);
        public DateTime LocalNow => UtcNow;
        public long TickCount => 0;
    }

    [Fact]
    public void After_the_computer_slept_the_time_is_asked_for_until_it_is_told()
    {
        var (usual, own) = (StageClock.Source, new OwnTime());
        StageClock.Source = own;
        try
        {
            service.Start();
            for (int i = 0; i < 100; i++) Frame(1);
            Assert.Equal(1, asks);
            online = false;
            // Nine hours open up between wall clock and frame time, which the next frame must
            // notice and answer with a new request.
            own.Slept = 9 * 3600;
            Frame(1);
            Assert.Equal(2, asks);
            // The network comes back a while after the computer has.
            online = true;
            for (int i = 0; i < 100; i++) Frame(1);
            // The failed request is repeated once the network is back, and after the answer the
            // remaining frames ask no more.
            Assert.Equal(3, asks);
        }
        finally { StageClock.Source = usual; }
    }

    [Fact]
    public void What_a_clock_that_ran_ahead_has_stamped_is_due_a_day_from_now()
    {
        Game career = Careers.Begin();
        service.Start();
        var ahead = Noon.AddYears(3);
        (career.training.lastTrainingPackTime, career.dailyBonusManager.lastDailyBonusDateTime, career.lastAdClickTime) = (ahead, ahead, ahead);
        Frame(1);
        // Read after the frame, because the stamps are pulled back to the time of that frame and
        // not to Noon.
        var now = service.currentDatetime;
        Assert.Equal((now, now, now), (career.training.lastTrainingPackTime, career.dailyBonusManager.lastDailyBonusDateTime, career.lastAdClickTime));
        Frame(86_400);
        Assert.Equal(now.AddDays(1), career.training.lastTrainingPackTime);
    }
}
