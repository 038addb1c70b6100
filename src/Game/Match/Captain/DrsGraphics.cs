using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>A shape of the tracking picture. Its points run from the node's upper left corner, y down.</summary>
/// <param name="dash">Lengths of dash and gap.</param>
public sealed class DrsShapeGraphic(DrsShapeGraphic.Kind kind, Vector2[] points, float thickness = 1, bool closed = false, Vector2 dash = default) : ShapeGraphic
{
    /// <summary>A ring fills the node's rectangle and has no points.</summary>
    public enum Kind { Polygon, Line, Ring }

    private float reveal = 1;

    /// <summary>The share of a line that is drawn.</summary>
    public void SetReveal(float value)
    {
        value = Math.Clamp(value, 0, 1);
        if (MathF.Abs(value - reveal) > 1e-6f) Change(ref reveal, value);
    }

    protected override void Fill(Sketch sketch, Rect rect)
    {
        Vector2[] here = [.. points.Select(point => new Vector2(rect.x + point.X, rect.Top - point.Y))];
        switch (kind)
        {
            case Kind.Polygon: sketch.Polygon(here, Color.White); break;
            case Kind.Line: sketch.Line(here, new Stroke(thickness) { Shown = reveal, Dash = dash, Square = dash != default }, Color.White, closed); break;
            case Kind.Ring:
                sketch.Path(path => path.AddOval(new(rect.x + thickness / 2, rect.y + thickness / 2, rect.Right - thickness / 2, rect.Top - thickness / 2)), new Stroke(thickness), Color.White);
                break;
        }
    }
}

/// <summary>A part of a picture, laid onto the ground in perspective.</summary>
/// <param name="crop">The part of the texture, as shares of it from its upper left corner, y down.</param>
/// <param name="place">Where a point of the texture stands in the node, from its upper left corner, y down.</param>
public sealed class DrsPitchArtGraphic : MeshGraphic
{
    private const int columns = 8, rows = 24;

    private readonly Rect crop;
    private readonly Func<Vector2, Vector2> place;

    public DrsPitchArtGraphic(Texture? texture, Rect crop, Func<Vector2, Vector2> place) => (Texture, this.crop, this.place) = (texture, crop, place);

    protected override void Rebuild()
    {
        if (Points.Count > 0) return;
        var rect = Node.Rect;
        for (int row = 0; row <= rows; row++)
            for (int column = 0; column <= columns; column++)
            {
                var at = crop.Min + crop.Size * new Vector2(column / (float)columns, row / (float)rows);
                var point = place(at);
                Points.Add(new(rect.x + point.X, rect.Top - point.Y));
                Colors.Add(Color.White);
                TexturePoints.Add(new(at.X, 1 - at.Y));
                if (row == rows || column == columns) continue;
                int a = row * (columns + 1) + column, b = a + columns + 1;
                Triangles.AddRange([a, a + 1, b, a + 1, b + 1, b]);
            }
        Changed();
    }
}
