using System.Numerics;

namespace Kestova.Engine;

/// <summary>A rectangle with y growing upwards.</summary>
public readonly record struct Rect(float x, float y, float width, float height)
{
    public float Right => x + width;
    public float Top => y + height;
    public Vector2 Min => new(x, y);
    public Vector2 Max => new(x + width, y + height);
    public Vector2 Size => new(width, height);
    public Vector2 Centre => new(x + width / 2, y + height / 2);

    public static Rect Between(Vector2 min, Vector2 max) => new(min.X, min.Y, max.X - min.X, max.Y - min.Y);

    public bool Contains(Vector2 p) => p.X >= x && p.X < Right && p.Y >= y && p.Y < Top;

    public Rect Intersect(Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        var max = Vector2.Max(min, Vector2.Min(Max, other.Max));
        return Between(min, max);
    }

    /// <summary>Pushes each side outwards by its amount; negative amounts pull it in.</summary>
    public Rect Grown(Edges by) => new(x - by.left, y - by.bottom, width + by.left + by.right, height + by.bottom + by.top);
}

/// <summary>An amount for each side of a rectangle, in canvas units.</summary>
public readonly record struct Edges(float left, float bottom, float right, float top)
{
    public static Edges All(float amount) => new(amount, amount, amount, amount);
    public static Edges operator -(Edges e) => new(-e.left, -e.bottom, -e.right, -e.top);
}
