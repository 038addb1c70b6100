namespace Kestova.Screens;

/// <summary>
/// Paces the balls by due times in game time: n steps last n steps' time, however long the frames are.
/// </summary>
public sealed class BallClock
{
    /// <summary>Seconds of one step of the pace. The field's steps are another, rounder length.</summary>
    public const double Tenth = 7 / 60.0;
    private const double Slack = .0005;

    public double due { get; private set; }

    public void Start(double now) => due = now;

    public void Then(double seconds) => due += seconds;

    public void ThenFrom(double now, double seconds) => due = Math.Max(due, now) + seconds;

    public bool Due(double now) => due <= now + Slack;
}
