using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Lets something breathe so that it is seen: a reward waits there.</summary>
public sealed class ChallengeMotion : Component
{
    private const float Period = 1.2f, Grows = .06f;

    private double start;

    public static ChallengeMotion Add(Node target)
    {
        OwnCanvas.Give(target);
        return target.Add(new ChallengeMotion());
    }

    protected override void SwitchedOn() => start = MotionClock.Now;

    protected override void Step()
    {
        double t = ReducedMotion.Enabled ? 0 : MotionClock.Now - start;
        Node.Scale = new(1 + Grows * (1 - MathF.Cos(2 * MathF.PI * (float)(t / Period % 1))) / 2);
    }
}
