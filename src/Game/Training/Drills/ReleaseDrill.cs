/*
 * Runs a timing drill with three release moments: SetUp stores them in the session, Target asks
 * Ball for the current one, and Judge scores a tap by when it comes, not by where it lands. At
 * turns the running moment or the outcome into a picture.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The bowler's: the ball has to leave the hand in its moment, which is another one each time.</summary>
public sealed class ReleaseDrill : DrillKind
{
    private static readonly float[] targets = [.30f, .52f, .74f];

    public override string Key => "release";
    public override int Focus => 3;
    public override string Title => "Release";
    public override string Task => "Tap the ground when the marker is in the gold";
    public override string Hint => "Tap anywhere to release";
    public override string Keys => "Space";

    public override string Note(TrainingSession session, int outcome) =>
        outcome switch { 2 => "Clean bowled", 1 => "Past the outside edge", _ => Mistimed(session, "Watch your line") };

    /// <summary>
    /// Each target is its base plus less than .08, so the windows from .30, .52 and .74 don't
    /// overlap; .52 with a draw of .5 becomes .56.
    /// </summary>
    protected override void SetUp(TrainingSession session, SeededRandom random) =>
        session.targets = Shuffled(targets.Select(target => target + (float)(random.NextDouble() * .08)), random);

    /// <summary>
    /// Falls back to Contact when Ball has no target to give.
    /// </summary>
    public override float? Target(TrainingSession session) => Ball(session.targets, session) ?? Contact;

    public override int Judge(TrainingSession session, Vector2? hand) => hand == null ? 0 : Timing(session, Target(session)!.Value);

    public override DrillPicture At(DrillMoment now) => now.Played
        ? DrillBowler.Delivery(now.Seconds, .6f, now.Outcome switch { 2 => 0, 1 => .34f, _ => .95f }, now.Outcome > 0 ? BatterPose.Block : BatterPose.Leave)
        : new(null, BatterPose.Stance, .1f + .3f * now.Share, Finger: TapsInTime(now));
}
