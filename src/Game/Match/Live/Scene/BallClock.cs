using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Paces the balls by due times in game time: n steps last n steps' time, however long the frames are. A big moment is never
/// shown faster than at medium pace.
/// </summary>
public sealed class BallClock
{
    /// <summary>Seconds of one step of the pace. The field's steps are another, rounder length.</summary>
    public const double Tenth = 7 / 60.0;
    private const double Slack = .0005;

    /// <summary>The present ball, and then so many waits, have at least so many steps.</summary>
    private bool slowBall;
    private int slowTicks, slowTenths;

    /// <summary>When the rest behind the last such ball ends.</summary>
    private double rested;

    public double due { get; private set; }

    private static double Now => StageClock.GameTime;

    /// <summary>Steps of the pace between two balls.</summary>
    public int paceTenths
    {
        get
        {
            int chosen = GameManager.career.simulationSettings.getTenthsOfSecondsToWait();
            return slowBall || slowTicks > 0 ? Math.Max(chosen, slowTenths) : chosen;
        }
    }

    /// <summary>One step of the field's animations, in seconds.</summary>
    public float paceTick => paceTenths * .1f;

    public void Start(double now) => due = now;

    public void Then(double seconds) => due += seconds;

    public void ThenFrom(double now, double seconds) => due = Math.Max(due, now) + seconds;

    public bool Due(double now) => due <= now + Slack;

    public IEnumerator UntilDue() { while (!Due(Now)) yield return null; }

    /// <summary>The ball that is bowled now, the rest behind it and the wait before the next go no faster than this.</summary>
    public void NoFaster(int tenths) => (slowBall, slowTicks, slowTenths) = (true, SlowMoments.AFTER, tenths);

    public void BallOver()
    {
        if (slowBall) rested = Now + paceTenths * Tenth;
        slowBall = false;
    }

    /// <summary>The steps of the wait that begins now; with it a slow moment wears off.</summary>
    public int NextWait()
    {
        int steps = paceTenths;
        if (slowTicks > 0) slowTicks--;
        return steps;
    }

    /// <summary>A new run begins at the chosen pace, or after that rest.</summary>
    public void StartRun()
    {
        slowTicks = 0;
        Start(Math.Max(Now, rested));
    }
}
