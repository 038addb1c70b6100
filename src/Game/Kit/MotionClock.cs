using System.Collections;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The time that presentation moves by: real time, which no pause stops.</summary>
public static class MotionClock
{
    /// <summary>Holds all presentation at one instant, for pictures.</summary>
    public static double? Held;

    public static double Now => Held ?? StageClock.RealTime;

    /// <summary>Ends once the time has passed; without a length at once.</summary>
    public static IEnumerator Wait(float seconds)
    {
        for (double end = Now + seconds; Now < end;) yield return null;
    }

    /// <summary>Poses something every frame at the share of a time that has passed, from 0 up to and with 1; at 1 at once where motion is reduced.</summary>
    public static IEnumerator Over(float seconds, Action<float> pose, float delay = 0)
    {
        if (ReducedMotion.Enabled) { pose(1); yield break; }
        double start = Now + delay;
        while (Now < start) yield return null;
        for (float t = 0; ; t = Math.Clamp((float)((Now - start) / seconds), 0, 1))
        {
            pose(t);
            if (t >= 1) yield break;
            yield return null;
        }
    }
}

/// <summary>Whether the player asked for less motion. Kept until the window's focus changes, so that asking costs nothing.</summary>
public static class ReducedMotion
{
    private static bool known, enabled;

    /// <summary>Where the answer comes from; pictures and tests may set another.</summary>
    public static Func<bool> Read { get; set { field = value; Forget(); } } = () => SystemMotion.IsReduced;

    public static bool Enabled
    {
        get
        {
            if (!known) { enabled = Read(); known = true; }
            return enabled;
        }
    }

    public static void Forget() => known = false;

    /// <summary>Goes to its end at once where nothing is to move.</summary>
    public static Tween OrAtOnce(this Tween tween)
    {
        if (Enabled) tween.Complete();
        return tween;
    }

    /// <summary>Draws something as it comes to rest: the player has seen its motion.</summary>
    public static void AtRest(Action draw)
    {
        var (before, wasKnown) = (enabled, known);
        (enabled, known) = (true, true);
        try { draw(); }
        finally { (enabled, known) = (before, wasKnown); }
    }
}
