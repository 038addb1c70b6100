using System.Numerics;

namespace Kestova.Engine;

/// <summary>How fast something is drawn along by a pointer, and how it glides on when it is let go.</summary>
internal struct Glide
{
    /// <summary>Seconds after which a movement counts for little; reports come unevenly.</summary>
    private const float MEMORY = .05f;

    /// <summary>u a second below which it stands still.</summary>
    private const float SLOWEST = 1;

    /// <summary>u a second above which the hand that comes down finds something else than it went for: half of a low row further on.</summary>
    private const float FAST = 60;

    /// <summary>Seconds that a hand takes to come down: who presses so soon after a glide came to its end meant to stop it.</summary>
    private const double HAND = .2;

    private Vector2 pulled, way;
    private float time;
    private double wentUntil;

    /// <summary>It was moved by hand.</summary>
    public void Pull(Vector2 by) => pulled += by;

    /// <summary>Once a frame: how far it moves by itself.</summary>
    /// <param name="keeps">The share of its speed that is left after a second.</param>
    public Vector2 Step(float seconds, bool held, float keeps)
    {
        if (seconds <= 0) return default;
        if (held || pulled != default)
        {
            float fades = MathF.Exp(-seconds / MEMORY);
            (way, time, pulled) = (way * fades + pulled, time * fades + seconds, default);
            return default;
        }
        if (way == default) return default;
        way *= MathF.Pow(keeps, seconds);
        var speed = way / time;
        if (speed.Length() >= SLOWEST) return speed * seconds;
        Stop();
        return default;
    }

    /// <summary>What it carries did move, and was not at its end.</summary>
    public void Went() { if ((way / time).Length() > FAST) wentUntil = StageClock.RealTime + HAND; }

    /// <summary>At its end, where a hand may still be on its way to stop it.</summary>
    public void Stop() => (pulled, way, time) = (default, default, 0);

    /// <summary>Stops for somebody who presses; the press is for that alone if what he hits came by fast.</summary>
    public void StopFor(PointerEvent press, bool isMoved)
    {
        press.StopsGlide |= isMoved && StageClock.RealTime < wentUntil;
        this = default;
    }
}
