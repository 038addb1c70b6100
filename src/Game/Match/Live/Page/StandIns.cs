using System.Numerics;

namespace Kestova.Screens;

// What the walk-out asks of the dugout; it goes when the dugout arrives.

public static class Dugout
{
    public static Vector2 Door => new(-126.84f, 106.3f);
    public static Vector2 Gate => new(-118.47f, 100.65f);
}
