using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>
/// Close run-outs, and singles that were nearly one, go to the third umpire: which balls, how long everybody waits, and what is
/// said of it. His gestures are in <see cref="ThirdUmpireView"/>.
/// </summary>
public static class ThirdUmpire
{
    public enum Answer { NONE, OUT, NOT_OUT }

    public const int EVERY = 8, AN_INNINGS = 1;

    /// <summary>Seconds until the answer, and for which it is read.</summary>
    public const float WAIT = 2, READS = 1.5f;

    public const string ASK = "Close! Was he home?", HOME = "Not out! He's home. One run.";

    /// <summary>A single run faster than this, in ticks, was nearly a run-out.</summary>
    private const double TIGHT = .39;

    /// <param name="keeper">Where the keeper stands for this bowler.</param>
    /// <param name="ballsBefore">Legal balls of the innings before this one.</param>
    /// <param name="sentUp">Balls of this innings that were referred already.</param>
    public static Answer Refers(CommentaryShot.Shot shot, Ball? ball, IReadOnlyList<Vector2>? positions, Vector2 keeper, int ballsBefore, int sentUp)
    {
        if (positions == null || ball == null || sentUp >= AN_INNINGS) return Answer.NONE;
        bool close = ball.wicket != null ? ball.wicket.reason == WicketReason.RUN_OUT && !shot.mixUp : ball is { extrasRuns: null, runsScored: 1 } && ballsBefore % EVERY == 0;
        if (!close) return Answer.NONE;
        bool chased = FieldChase.TryPlan(shot, ball.wicket == null ? 1 : 0, false, ball.wicket?.reason, false, positions, keeper, out var plan, twoMen: true);
        return Of(shot, ball, chased, plan, ballsBefore);
    }

    /// <summary>The answer for a ball that the field plays with this chase.</summary>
    public static Answer Of(CommentaryShot.Shot shot, Ball? ball, bool chased, FieldChase.Plan plan, int ballsBefore)
    {
        if (ball == null || !chased) return Answer.NONE;
        if (ball.wicket != null)
            return ball.wicket.reason == WicketReason.RUN_OUT && plan.kind == FieldChase.Kind.RUN_OUT && !shot.mixUp ? Answer.OUT : Answer.NONE;
        return ball is { extrasRuns: null, runsScored: 1 } && plan.kind == FieldChase.Kind.RUNS && plan.who != FieldChase.Who.KEEPER
            && plan.runEach < TIGHT && ballsBefore % EVERY == 0 ? Answer.NOT_OUT : Answer.NONE;
    }
}
