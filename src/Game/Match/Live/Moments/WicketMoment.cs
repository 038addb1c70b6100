using System.Numerics;

namespace Kestova.Screens;

/// <summary>How the fielders celebrate a wicket, and how long batters walk. Places are in field units around the pitch's middle.</summary>
public static class WicketMoment
{
    public const float HOLD = .5f, CLOSE = 75, SHARE = .5f, HUDDLE = 24, CLEAR = 16, WALK = 150, JOG = 300, MIN = .45f, MAX = 1.8f, IN_AFTER = .25f, OUT_ALPHA = .6f, CHASE_MOST = 2.4f;

    private static readonly (float Seconds, float Height)[] LEAPS = [(.45f, .45f), (.4f, .28f)];

    /// <summary>The hero's scale while he leaps.</summary>
    public static float LeapSize(float t)
    {
        foreach (var (seconds, height) in LEAPS)
        {
            if (t < 0) break;
            if (t < seconds) return 1 + MathF.Sin(t * MathF.PI / seconds) * height;
            t -= seconds;
        }
        return 1;
    }

    /// <summary>Where a fielder's run towards the hero ends, clear of both batters.</summary>
    public static Vector2 HuddleSpot(Vector2 from, Vector2 hero, Vector2 batterA, Vector2 batterB)
    {
        float distance = Vector2.Distance(from, hero);
        if (distance <= HUDDLE) return from;
        var spot = hero + (from - hero) * (MathF.Max(distance * SHARE, HUDDLE) / distance);
        return clear(clear(spot, batterA), batterB);
    }

    public static Vector2 clear(Vector2 spot, Vector2 batter)
    {
        float distance = Vector2.Distance(spot, batter);
        if (distance >= CLEAR) return spot;
        return batter + (distance <= .000001f ? Vector2.UnitX : (spot - batter) / distance) * CLEAR;
    }

    public static float Seconds(float distance, bool fast) => Math.Clamp(distance / (fast ? JOG : WALK), MIN, MAX);

    /// <param name="wicketAt">When the wicket fell, in seconds of the ball's own play.</param>
    /// <param name="tick">One step of the ball's pace.</param>
    /// <param name="hold">What the lit stumps ask for besides.</param>
    public static float Hold(float wicketAt, float tick, float hold) => MathF.Min(MathF.Max(wicketAt, 0), tick * CHASE_MOST) + hold;
}
