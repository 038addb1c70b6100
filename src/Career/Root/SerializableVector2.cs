using System.Numerics;

namespace Kestova.Career;

/// <summary>A point on the field's plane, in the form the save keeps.</summary>
public struct SerializableVector2(float x, float y)
{
    public float x = x;
    public float y = y;

    public static implicit operator Vector2(SerializableVector2 point) => new(point.x, point.y);

    public static implicit operator SerializableVector2(Vector2 point) => new(point.X, point.Y);

    public override readonly string ToString() => string.Format("[{0}, {1}]", x, y);
}
