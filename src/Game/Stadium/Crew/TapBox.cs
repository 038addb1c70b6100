using System.Numerics;

namespace Kestova.Screens;

/// <summary>What a tap can hit on a ground, in its picture's units, y down.</summary>
public readonly record struct TapBox(Vector2 least, Vector2 most)
{
    /// <summary>No finger is finer, in u of the page.</summary>
    private const float FINGER = 44;

    public static TapBox Empty => new(new(float.MaxValue), new(float.MinValue));

    public Vector2 Middle => (least + most) / 2;

    public TapBox With(Vector2 point) => new(Vector2.Min(least, point), Vector2.Max(most, point));

    public TapBox With(TapBox other) => new(Vector2.Min(least, other.least), Vector2.Max(most, other.most));

    public bool IsHit(StadiumGroundCare.Frame frame, Vector2 point)
    {
        var away = Vector2.Abs(point - frame.View(Middle));
        var half = Vector2.Max((most - least) * frame.s, new(FINGER)) / 2;
        return away.X <= half.X && away.Y <= half.Y;
    }
}
