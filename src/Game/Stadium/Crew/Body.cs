using System.Numerics;

namespace Kestova.Screens;

/// <summary>The frame of a figure, a machine or a part of one: it turns what is said of it into points of the page, y down.</summary>
/// <param name="at">Where it stands on the page.</param>
/// <param name="f">The way it faces on the ground, of length 1, the second toward the viewer.</param>
/// <param name="U">Page units to one of its own.</param>
/// <param name="E">How far depth is shortened.</param>
/// <param name="C">How far height is shortened.</param>
public readonly record struct Body(Vector2 at, Vector2 f, float U, float E, float C)
{
    /// <summary>Right of it is across above 0.</summary>
    public Vector2 At(float ahead, float across, float up) =>
        at + U * new Vector2(f.X * ahead - f.Y * across, E * (f.Y * ahead + f.X * across) - C * up);

    public Vector2 Up(float up) => new(0, -U * C * up);

    /// <summary>A direction on the ground as one on the page, of its own length.</summary>
    public Vector2 Flat(Vector2 way) => new(way.X, way.Y * E);

    /// <summary>The side toward the viewer: 1 right, -1 left.</summary>
    public int Near => f.X >= 0 ? 1 : -1;

    public Body Facing(Vector2 way) => this with { f = way };
}
