using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The faces of the boards that show one picture, bent along the ring.</summary>
public sealed class StadiumStrips : MeshGraphic
{
    /// <summary>The most degrees of one straight piece.</summary>
    public const float STEP = 1.5f;

    /// <summary>An arc of the ring.</summary>
    /// <param name="up">Turns its picture half round.</param>
    public readonly record struct Band(float a0, float a1, float r0, float r1, bool up, Color colour);

    public readonly List<Band> bands = [];

    protected override bool IsStill => true;

    protected override bool ShrinksTexture => true;

    /// <summary>Lays the bands anew, after they were changed.</summary>
    public void Redraw()
    {
        Clear();
        foreach (var band in bands)
        {
            int first = Points.Count, n = Math.Max(1, (int)MathF.Ceiling((band.a1 - band.a0) / STEP));
            for (int j = 0; j <= n; j++)
            {
                float t = (float)j / n, across = band.up ? 1 - t : t;
                var way = Bearing.At(band.a0 + (band.a1 - band.a0) * t);
                Points.Add(way * band.r0);
                Points.Add(way * band.r1);
                TexturePoints.Add(new(across, band.up ? 0 : 1));
                TexturePoints.Add(new(across, band.up ? 1 : 0));
                Colors.Add(band.colour);
                Colors.Add(band.colour);
                if (j == 0) continue;
                int k = first + 2 * (j - 1);
                Triangles.AddRange([k, k + 1, k + 3, k, k + 3, k + 2]);
            }
        }
        Changed();
    }
}

/// <summary>The plain bands of the ring: shadows, and the edges that frame the boards' faces.</summary>
public sealed class StadiumBands : ShapeGraphic
{
    public readonly List<StadiumStrips.Band> bands = [];

    protected override void Fill(Sketch sketch, Rect rect)
    {
        foreach (var band in bands) sketch.Sector(rect.Centre, band.r1, band.r0, band.a0, band.a1 - band.a0, band.colour);
    }
}
