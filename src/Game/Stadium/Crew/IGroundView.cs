using System.Numerics;

namespace Kestova.Screens;

/// <summary>What shows a ground's picture, and tells where it is.</summary>
public interface IGroundView
{
    /// <summary>The camera was placed.</summary>
    event Action? Reframed;

    /// <summary>The picture's point in the middle of the view, where that is in the view, and u a unit of the picture; false while nothing can be drawn on it.</summary>
    bool Framing(out Vector2 camera, out Vector2 at, out float s);
}
