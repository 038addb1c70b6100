/*
 * Repeats one of three motions on a node for as long as the component runs. Add attaches it,
 * SwitchedOn notes the starting time, and each Step hands the time since then to Pose. Pose works
 * out turn or scale from that time alone, so nothing adds up between frames and a given time gives
 * the same pose.
 */
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Keeps something moving so that it is seen: a reward waits there.</summary>
public sealed class ChallengeMotion : Component
{
    public enum Kind { Spin, Wobble, Breathe }

    public const float SpinPeriod = 8, WobblePeriod = 1.9f, BreathePeriod = 1.2f, BreatheScale = .06f;

    /// <summary>A long rest and a short shake; turns are clockwise.</summary>
    private static readonly (float Share, float Turn, float Scale)[] WobbleKeys =
        [(0, 0, 1), (.52f, 0, 1), (.6f, -9, 1.1f), (.68f, 8, 1.12f), (.76f, -5, 1.08f), (.84f, 3, 1.03f), (1, 0, 1)];

    private Kind kind;
    private double start;

    public static ChallengeMotion Add(Node target, Kind kind)
    {
        OwnCanvas.Give(target);
        return target.Add(new ChallengeMotion { kind = kind });
    }

    protected override void SwitchedOn() => start = MotionClock.Now;

    /// <summary>
    /// Under reduced motion the time stays 0, which is the rest pose of every kind: no turn, scale
    /// 1.
    /// </summary>
    protected override void Step() => Pose(ReducedMotion.Enabled ? 0 : MotionClock.Now - start);

    public void Pose(double t)
    {
        switch (kind)
        {
            case Kind.Spin:
                Node.Turn = -360 * Share(SpinPeriod);
                break;
            case Kind.Wobble:
                float share = Share(WobblePeriod);
                // The search starts at 1 so that next - 1 exists, and the last key at 1 ends it. A
                // share of .56 falls halfway between .52 and .6: turn 4.5 after the sign change,
                // scale 1.05.
                int next = Array.FindIndex(WobbleKeys, 1, key => key.Share >= share);
                var (from, to) = (WobbleKeys[next - 1], WobbleKeys[next]);
                float x = (share - from.Share) / (to.Share - from.Share), eased = x * x * (3 - 2 * x);
                (Node.Turn, Node.Scale) = (-float.Lerp(from.Turn, to.Turn, eased), new(float.Lerp(from.Scale, to.Scale, eased)));
                break;
            case Kind.Breathe:
                Node.Scale = new(1 + BreatheScale * (1 - MathF.Cos(2 * MathF.PI * Share(BreathePeriod))) / 2);
                break;
        }

        float Share(float period) => (float)(t / period % 1);
    }
}
