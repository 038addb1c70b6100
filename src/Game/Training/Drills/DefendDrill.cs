/*
 * Runs the drill in which a ball is blocked by a well-timed tap. SetUp shuffles the paces into the
 * session, Duration reads the current one back, Judge rates the tap, and At turns a moment into
 * ball, bat and bowler.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Balls of three paces, each to be blocked in its moment.</summary>
public sealed class DefendDrill : DrillKind
{
    /// <summary>Milliseconds.</summary>
    private static readonly int[] paces = [2200, 2600, 3000];

    public override string Key => "defend";
    public override int Focus => 0;
    public override string Title => "Defend";
    public override string Task => "Tap the ground when the marker is in the gold";
    public override string Hint => "Tap anywhere to defend";
    public override string Keys => "Space";

    public override string Note(TrainingSession session, int outcome) => outcome > 0 ? "Played back down the pitch" : Mistimed(session, "Through to the keeper");

    protected override void SetUp(TrainingSession session, SeededRandom random) => session.paces = Shuffled(paces, random);

    /// <summary>
    /// A pace that is missing or not in the list falls back to the base duration; 2600 gives 2.6
    /// seconds.
    /// </summary>
    public override float Duration(TrainingSession session) => Ball(session.paces, session) is { } pace && paces.Contains(pace) ? pace / 1000f : base.Duration(session);

    /// <summary>
    /// Only the moment counts: the place of the tap is ignored, and no tap scores 0.
    /// </summary>
    public override int Judge(TrainingSession session, Vector2? hand) => hand == null ? 0 : Timing(session, Contact);

    public override DrillPicture At(DrillMoment now)
    {
        var ball = DrillBall.Bowled(now.Share, now.Off);
        if (!now.Played) return new(ball, BatterPose.Waiting(now.Share), DrillBowler.After(now), Finger: TapsInTime(now));
        // A share below 1 means the ball was still on its way, so he plays the block; otherwise he
        // lowers his bat.
        var bat = now.Share < 1 ? BatterPose.Played(BatterPose.Block, now.Seconds) : BatterPose.Left(now.Seconds);
        // A missed ball keeps its pace: from a share of .8, .26 seconds at 2.6 a ball bring it to
        // .9.
        if (now.Outcome == 0) return new(DrillBall.Bowled(now.Share + now.Seconds / Duration(now.Session), now.Off), bat, DrillBowler.After(now));
        // An outcome of 2 sends the ball farther back up the pitch, to 84 instead of 120.
        return new(ball.HitTo(new(DrillBall.Middle + 14 * now.Off, now.Outcome == 2 ? 84 : 120), now.Seconds, 1.4f, 5), bat, DrillBowler.After(now));
    }
}
