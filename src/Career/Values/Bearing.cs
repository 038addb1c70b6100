using System.Numerics;

namespace Kestova.Career;

/// <summary>Directions around the ground: degrees, anticlockwise from +x.</summary>
public static class Bearing
{
    public static double Of(double x, double y) => Math.Atan2(y, x) * 180 / Math.PI;

    public static double Of(Vector2 p) => Of(p.X, p.Y);

    public static Vector2 At(double degrees, double far = 1) =>
        new((float)(Math.Cos(degrees * Math.PI / 180) * far), (float)(Math.Sin(degrees * Math.PI / 180) * far));

    /// <summary>From one to the other the short way round, from -180 to below 180.</summary>
    public static double Swing(double from, double to) => ((to - from) % 360 + 540) % 360 - 180;

    /// <summary>0 to 180.</summary>
    public static double Apart(double a, double b) => Math.Abs(Swing(b, a));
}

/// <summary>How a share of the way becomes a motion.</summary>
public static class Blend
{
    /// <summary>Sets off and arrives gently.</summary>
    public static double Smooth(double t) { t = Math.Clamp(t, 0, 1); return t * t * (3 - 2 * t); }

    public static float Smooth(float t) { t = Math.Clamp(t, 0, 1); return t * t * (3 - 2 * t); }

    /// <summary>Shoots a little past its end and comes back.</summary>
    public static double OutBack(double t) => t <= 0 ? 0 : t >= 1 ? 1 : 1 + 2.70158 * Math.Pow(t - 1, 3) + 1.70158 * (t - 1) * (t - 1);

    /// <summary>The part behind the comma, never negative.</summary>
    public static double Fraction(double v) => v - Math.Floor(v);
}
