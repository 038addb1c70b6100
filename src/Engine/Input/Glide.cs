using System.Numerics;

namespace Kestova.Engine;

/// <summary>How fast something is drawn along by a pointer, and how it glides on when it is let go.</summary>
internal struct Glide
{
    /// <summary>Seconds after which a movement counts for little; reports come unevenly.</summary>
    private const float MEMORY = .05f;

    /// <summary>u a second below which it stands still.</summary>
    private const float SLOWEST = 1;

    /// <summary>u a second above which the hand that comes down finds something else than it went for.</summary>
    private const float FAST = 20;

    private Vector2 pulled, way;
    private float time;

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

    public void Stop() => this = default;

    /// <summary>Stops for somebody who presses; the press is for that alone if what he hits came by fast.</summary>
    public void StopFor(PointerEvent press, bool isMoved)
    {
        press.StopsGlide |= isMoved && way != default && (way / time).Length() > FAST;
        Stop();
    }
}
