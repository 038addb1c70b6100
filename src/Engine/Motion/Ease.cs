namespace Kestova.Engine;

/// <summary>A curve from 0 to 1 over the share of time that has passed.</summary>
public delegate float EaseCurve(float t);

public static class Ease
{
    public static readonly EaseCurve Linear = t => t;
    public static readonly EaseCurve InQuad = t => t * t;
    public static readonly EaseCurve OutQuad = t => 1 - (1 - t) * (1 - t);
    public static readonly EaseCurve InOutQuad = t => t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);
    public static readonly EaseCurve InSine = t => 1 - MathF.Cos(t * MathF.PI / 2);
    public static readonly EaseCurve OutSine = t => MathF.Sin(t * MathF.PI / 2);
    public static readonly EaseCurve InOutSine = t => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static readonly EaseCurve OutCubic = t => 1 - MathF.Pow(1 - t, 3);
    public static readonly EaseCurve OutQuart = t => 1 - MathF.Pow(1 - t, 4);
    public static readonly EaseCurve OutBack = OutBackBy(1.70158f);

    /// <summary>Where no ease is named, motion slows down quadratically.</summary>
    public static readonly EaseCurve Default = OutQuad;

    /// <summary>Shoots past its end and comes back; the larger the overshoot, the farther.</summary>
    public static EaseCurve OutBackBy(float overshoot) => t => 1 + (overshoot + 1) * (t - 1) * (t - 1) * (t - 1) + overshoot * (t - 1) * (t - 1);
}
