using System.Numerics;
using Kestova.Career;

namespace Kestova.Screens;

/// <summary>A drill at one moment.</summary>
/// <param name="Aim">Where the hand or the arrow keys aim just now.</param>
/// <param name="Teaches">Nobody has played a ball yet: a finger on the ground shows how.</param>
public readonly record struct DrillMoment(TrainingSession Session, Vector2? Aim = null, bool Teaches = false)
{
    /// <summary>Seconds for which it is shown what became of a ball.</summary>
    public const float FeedbackTime = 1.5f;

    public bool Played => Session.phase == 1;

    /// <summary>Seconds since the ball was bowled or, then, played.</summary>
    public float Seconds => Session.elapsed;

    /// <summary>How much of the ball's time had gone when it was played, or has by now.</summary>
    public float Share => Played ? Session.impact : Math.Clamp(Seconds / DrillKind.Of(Session).Duration(Session), 0, 1);

    public int Outcome => Played && Session.deliveries.Count > 0 ? Session.deliveries[^1] : 0;

    /// <summary>The side of the batter's bat: 1 is the right.</summary>
    public float Off => OffOf(Session);

    public static float OffOf(TrainingSession session) => DrillKind.Of(session).Bats && session.player?.batsmanType.isLeftHanded() == true ? -1 : 1;
}

/// <summary>What moves in a drill's picture.</summary>
/// <param name="Ball">None while the bowler has it.</param>
/// <param name="Arm">The bowler's, from 0, when it hangs, over the top, where it lets go at 0.5, to 1.</param>
/// <param name="Bowled">Seconds since the ball hit the near stumps.</param>
/// <param name="Finger">Shows what the hand has to do.</param>
public readonly record struct DrillPicture(DrillBall? Ball, BatterPose Bat, float Arm, float? Bowled = null, DrillFinger? Finger = null);

/// <param name="Down">How firmly it presses, 0 to 1.</param>
/// <param name="From">Where it has pulled from.</param>
public readonly record struct DrillFinger(Vector2 At, float Down, Vector2? From = null)
{
    /// <summary>Taps there once the moment has come.</summary>
    /// <param name="since">Seconds since that moment; it comes down a little before.</param>
    public static DrillFinger? Tap(Vector2 at, float since) => since is < -.5f or > .45f ? null : new(at + new Vector2(0, 14 * Math.Clamp(-since / .3f, 0, 1)), since < 0 ? 0 : 1 - since / .45f);
}
