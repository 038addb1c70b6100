using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the page may call already, and what will be played soon.</summary>
public sealed partial class FieldBallPlay
{
    public const int RINGS = 6;

    // the delivery
    public void readLook(Inning? inning) => look = BowlerLooks.For(inning?.getCurrentBowler()?.player);
    public int earlyRunUpTenths(Inning inning, int tickTenths) { readLook(inning); return look.earlyTenths(tickTenths); }
    public void runUp(float seconds) { }
    public void walkBack(float seconds) { }
    public float play(CommentaryShot.Shot shot, Ball delivery, List<Vector2>? field, Player? ballBowler, float tick, int number) => 0;

    // after the ball
    public static int runsRun(Ball ball) => 0;
    public float afterBall(CommentaryShot.Shot shot, Ball ball, bool overEnded, float tick) => 0;
    public void ChangeEnds(float tick) { }

    // the third umpire and reviews
    public ThirdUmpireView? ShowThirdUmpire() => null;
    public void AnswerUpstairs() { }
    public ReviewSignalView? ShowReviewSignal(Inning? inning, bool fielding) => null;
    public Node? SignalDot(Inning? inning, bool fielding) => null;

    // wickets and walks
    public void SeeWicketNow(Ball? delivery) { }
    public float WalkOut(Inning? inning, Vector2 door, float tick, bool fast, bool wicketStands, bool facedOnStrike, Action? honour) => 0;
    public void RunIn(bool held) { }
    public float RunOff(Vector2 door, bool instant) => 0;
    public float WalkOn(Inning? inning, Vector2 door) => 0;

    private void dropUmpire() { }
    private void endWicketMoment() { }
    private void backOn() { }
    private void LetGoOfTheBall() { }
    private void hideBall() { }
    private void ageLine(double now) { }
    private void hideRuns() { }
    private void RestRuns() { }
    private Label runsLabel() => new Node("ball_runs", people).Add(new Label { Color = GOLD, Size = 14, Bold = true });
    private FieldArc boundaryMark(string name, Color colour) => new Node(name, lines) { Size = default, Position = default }.Add(new FieldArc { Color = colour, Enabled = false });
}
