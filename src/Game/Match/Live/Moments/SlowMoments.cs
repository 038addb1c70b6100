using Kestova.Career;

namespace Kestova.Screens;

/// <summary>Balls worth watching are played at medium pace at least, however fast the match runs.</summary>
public static class SlowMoments
{
    public const SimulationSpeed SPEED = SimulationSpeed.MEDIUM;

    /// <summary>Waits that stay slow after such a ball: the rest behind it and the one before the next.</summary>
    public const int AFTER = 2;

    public static bool IsBig(CommentaryShot.Shot shot, WicketReason? wicket) =>
        shot.kind is CommentaryShot.Kind.FOUR or CommentaryShot.Kind.SIX || wicket is WicketReason.CAUGHT or WicketReason.RUN_OUT || shot.dropped;

    public static bool IsBig(CommentaryShot.Shot shot, Ball? ball) => IsBig(shot, ball?.wicket?.reason);

    public static bool Slows(SimulationSpeed chosen) => SimulationSettings.TenthsFor(chosen) < SimulationSettings.TenthsFor(SPEED);

    public static bool Slows(SimulationSettings settings) => !settings.skipSlowMoments && Slows(settings.speed);

    /// <summary>Below medium pace nobody runs after a ball.</summary>
    /// <param name="tick">Seconds of one step of the ball's pace.</param>
    public static bool Chases(float tick) => tick >= SimulationSettings.TenthsFor(SPEED) * .1f - .001f;
}
