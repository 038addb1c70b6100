using System.Numerics;
using static Kestova.Career.CommentaryShot;

namespace Kestova.Screens;

/// <summary>How high a shot flies, and where its ball is at any moment.</summary>
public static class BallFlight
{
    /// <summary>Height at the top for each field unit of carry, and its bounds.</summary>
    public const float RISE = .28f, LOWEST = 5, HIGHEST = 50;

    /// <param name="ground">The point of the grass below the ball.</param>
    /// <param name="air">Where the ball is drawn: that point moved up the screen by the height.</param>
    /// <param name="landed">It came down and runs on.</param>
    public readonly record struct At(Vector2 ground, Vector2 air, float height, float peak, bool landed);

    public static float Peak(Shot shot, Vector2 from) =>
        shot.lofted ? Math.Clamp(Vector2.Distance(shot.to, from) * shot.land * RISE, LOWEST, HIGHEST) : 0;

    /// <summary>Where a ball in the air comes down.</summary>
    public static Vector2 LandAt(Shot shot, Vector2 from) => from + (shot.to - from) * Math.Clamp(shot.land, 0, 1);

    public static At at(Shot shot, Vector2 from, float t)
    {
        float c = Math.Clamp(t, 0, 1), peak = Peak(shot, from);
        float u = shot.lofted && shot.land > 0 ? MathF.Min(c / shot.land, 1) : 1;
        var ground = from + (shot.to - from) * c;
        float height = 4 * peak * u * (1 - u);
        return new(ground, ground + new Vector2(0, height), height, peak, shot.lofted && c >= shot.land);
    }

    /// <summary>The arc through the air, and behind it the end of the run along the grass, if there is one.</summary>
    public static List<Vector2> Arc(Shot shot, Vector2 from, int segments)
    {
        var points = new List<Vector2>(Math.Max(segments, 0) + 2);
        var land = LandAt(shot, from);
        float peak = Peak(shot, from);
        for (int i = 0; i <= segments; i++)
        {
            float s = segments == 0 ? 0 : i / (float)segments;
            points.Add(from + (land - from) * s + new Vector2(0, 4 * peak * s * (1 - s)));
        }
        if (shot.land < 1) points.Add(shot.to);
        return points;
    }
}
