using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Who looks after the ground while its page is open. All follows from the seconds since the page opened and from the
/// ground's level, so that the show can be held at any moment. Places are metres from the pitch's middle, x along the
/// pitch, y toward the viewer; the picture has its own units, y down. Small grounds are watered and rolled by hand.
/// </summary>
public static partial class GroundCare
{
    public const int LEVELS = 10, BY_HAND = 3;
    public const float PER_METRE = 3.512195f;

    /// <summary>Seconds before anybody comes out.</summary>
    public const float AFTER = 3;

    /// <summary>Metres to a figure's unit: people are giants, or nobody would see them.</summary>
    public const float TALL = 4.5f;

    private const float GATE_FADE = .4f;

    /// <summary>The ground is seen from 38 degrees above: how far depth is shortened, and height.</summary>
    public const float E = .6156615f, C = .7880108f;

    /// <summary>The pitch's middle in the picture.</summary>
    public static Vector2 PITCH => new(864, 545);

    public enum Phase { Out, Watering, RollingUp, Rolling, Turning, Back }

    public static Vector2 Spot(Vector2 metres) => PITCH + new Vector2(metres.X, metres.Y * E) * PER_METRE;

    public static Vector2 Metres(Vector2 picture) => (picture - PITCH) / PER_METRE / new Vector2(1, E);

    /// <summary>A point above the ground.</summary>
    public static Vector2 Raised(Vector2 metres, float height) => Spot(metres) - new Vector2(0, height * PER_METRE * C);

    /// <summary>Sets off and stops softly, but walks at an even pace between.</summary>
    public static float Ease(float x) { x = Math.Clamp(x, 0, 1); return .5f * x + .5f * x * x * (3 - 2 * x); }

    public static float Halt(float x) => Blend.Smooth(x);

    public static Vector2 Unit(Vector2 v) => v == default ? v : v / v.Length();

    /// <summary>How far along a way each of its points lies.</summary>
    public static float[] Lengths(Vector2[] way)
    {
        var lengths = new float[way.Length];
        for (int i = 1; i < way.Length; i++) lengths[i] = lengths[i - 1] + Vector2.Distance(way[i - 1], way[i]);
        return lengths;
    }

    /// <summary>The point at a distance along a way, which goes straight on beyond both ends.</summary>
    public static Vector2 On(Vector2[] way, float[] lengths, out Vector2 u, float along)
    {
        int k = 1;
        while (k < way.Length - 1 && lengths[k] < along) k++;
        u = Unit(way[k] - way[k - 1]);
        return way[k - 1] + u * (along - lengths[k - 1]);
    }

    /// <summary>Seconds after which nobody is out and nothing is left to see.</summary>
    public static float OverOf(int level) => level <= BY_HAND ? AFTER + HOSE_AFTER + HOSE_VISIT : AFTER + RIDE_AFTER + RIDE_VISIT + MARK_FADE;

    private static float Seen(float since, float visit) => MathF.Min(1, MathF.Min(since, visit - since) / GATE_FADE);
}
