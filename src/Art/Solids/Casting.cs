using System.Numerics;

namespace Kestova.Art;

/// <summary>The corners of all solids that cast a shadow, three by three.</summary>
public sealed class Casting
{
    private readonly Vector3[] corners;

    public ArraySegment<Vector3> All => corners;

    /// <summary>All but poles and rails: they would only draw rays on the land, the sky shines around them.</summary>
    public ArraySegment<Vector3> Solid { get; }

    public Casting(ReadOnlySpan<Triangle> triangles)
    {
        int count = 0;
        foreach (ref readonly var triangle in triangles) if (Casts(triangle.Part)) count++;
        corners = new Vector3[count * 3];
        // What is slender fills it from the end.
        int first = 0, last = corners.Length;
        foreach (ref readonly var triangle in triangles)
        {
            if (!Casts(triangle.Part)) continue;
            int at = IsSlender(triangle) ? last -= 3 : (first += 3) - 3;
            (corners[at], corners[at + 1], corners[at + 2]) = (triangle.A, triangle.B, triangle.C);
        }
        Solid = new(corners, 0, first);
    }

    private static bool Casts(Part part) => (part & (Part.Thin | Part.Land)) == 0;

    private static bool IsSlender(in Triangle triangle)
    {
        Vector3 ab = triangle.B - triangle.A, ac = triangle.C - triangle.A, bc = triangle.C - triangle.B;
        float longest = Math.Max(ab.LengthSquared(), Math.Max(ac.LengthSquared(), bc.LengthSquared()));
        // Its height over its longest side.
        return Vector3.Cross(ab, ac).LengthSquared() < .3f * .3f * longest && longest > .5f;
    }
}
