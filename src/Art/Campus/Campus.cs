/*
 * Turns a list of pieces with level ranges into pictures, outlines and thumbnails. Take gathers
 * the pieces of a level in a new mesh, lays the drawn land under them, lights the scene and paints
 * it through View. Outlines projects pieces through the same view at scale 1, so its shares fit
 * the full picture. Take may run for several levels at once, so the Land and Build callbacks must
 * not change shared state.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>One thing of a place, and the levels at which it stands there.</summary>
public sealed record Piece(int From, int To, Action<Mesh> Build);

/// <summary>A place that grows over eight levels and is seen from one side.</summary>
/// <param name="Metre">picture units a metre</param>
/// <param name="Middle">where the world's origin lies in the picture</param>
public sealed record Campus(int Width, int Height, double Metre, double Elevation, SKPoint Middle, Action<SKCanvas, int> Land, Piece[] Trees, Piece[] Pieces)
{
    /// <summary>
    /// Levels count from 1 to 8, and both ends of a piece's range belong to it.
    /// </summary>
    public const int LEVELS = 8;

    /// <summary>
    /// The corner is subtracted before scaling, so it is in picture units. With Middle (450, 480),
    /// corner (260, 250) and scale 4, the world's origin falls on pixel (760, 920).
    /// </summary>
    public View View(double pixels, SKPoint corner = default) => new ParallelView((Middle.X - corner.X) * pixels, (Middle.Y - corner.Y) * pixels, Metre * pixels, 0, Elevation);

    /// <summary>
    /// Half the ground that the picture shows, in metres, with a margin: .62 instead of .5. The
    /// height is divided by the sine because a slanting view shortens the ground. For 1600 x 1200
    /// at 38 degrees the height counts as 1949, which gives about 54 metres.
    /// </summary>
    private double Reach => Math.Max(Width, Height / Math.Sin(Elevation * Math.PI / 180)) / Metre * .62;

    private Mesh Built(int level, bool ground, bool trees, bool houses)
    {
        var mesh = new Mesh();
        // Must equal the reach in Take, so that the ground and the drawing laid on it cover the
        // same square.
        float reach = (float)Reach + 20;
        if (ground) mesh.Face(SKColors.Magenta, Part.Land, new(-reach, -reach, 0), new(reach, -reach, 0), new(reach, reach, 0), new(-reach, reach, 0));
        foreach (var piece in (Piece[])[.. trees ? Trees : [], .. houses ? Pieces : []]) if (piece.From <= level && level <= piece.To) piece.Build(mesh);
        return mesh;
    }

    /// <summary>A part of the picture at a scale of its own.</summary>
    public Taken Take(int level, SKRect part, double pixels, bool houses = true, bool trees = true, Part only = Part.Plain)
    {
        float reach = (float)Reach + 20;
        // The scale is capped so that the side of the land drawing stays within 3600, however
        // sharp the picture is.
        using var land = new LandDrawing(new(-reach, -reach, reach, reach), (float)Math.Min(Metre * pixels, 3600 / (2 * reach)), canvas => Land(canvas, level));
        var view = View(pixels, part.Location);
        using var scene = new Scene(Built(level, true, trees, houses), land).Light(view, Vector3.Zero, Reach, 4096, 1024);
        return scene.Paint(view, (int)(part.Width * pixels), (int)(part.Height * pixels), only);
    }

    /// <summary>The outline of each thing that a level brings, in shares of the picture.</summary>
    public object Outlines(int level)
    {
        // At scale 1 points come out in picture units, and dividing by Width and Height makes them
        // shares. Only pieces that begin at this level count, not those that still stand from
        // before.
        var view = View(1);
        return new
        {
            polygons = Pieces.Where(piece => piece.From == level).Select(piece =>
            {
                var mesh = new Mesh();
                piece.Build(mesh);
                var points = new List<Vector2>();
                foreach (var face in mesh.Triangles)
                    foreach (var corner in (Vector3[])[face.A, face.B, face.C]) { var at = view.At(corner); points.Add(new(at.X / Width, at.Y / Height)); }
                return new { points = Hull(points).Select(point => new { x = Math.Round(point.X, 4), y = Math.Round(point.Y, 4) }) };
            }),
        };
    }

    /// <summary>
    /// The convex hull by halves: one sweep in sorted order, one back. The corners of a unit square
    /// give (0,0), (1,0) from the first and (1,1), (0,1) from the second. There must be at least
    /// one point, as each half removes its last.
    /// </summary>
    private static List<Vector2> Hull(List<Vector2> points)
    {
        var sorted = points.Distinct().OrderBy(point => point.X).ThenBy(point => point.Y).ToArray();
        List<Vector2> Half(IEnumerable<Vector2> from)
        {
            var hull = new List<Vector2>();
            foreach (var point in from)
            {
                while (hull.Count > 1 && Cross(hull[^2], hull[^1], point) <= 0) hull.RemoveAt(hull.Count - 1);
                hull.Add(point);
            }
            // The last point of one half is the first of the other, so it would come twice.
            hull.RemoveAt(hull.Count - 1);
            return hull;
        }
        static float Cross(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        return [.. Half(sorted), .. Half(sorted.Reverse())];
    }

    /// <summary>A part of the picture, as small as a stamp.</summary>
    public static void Thumbnail(Output output, string path, Taken taken, SKRect part)
    {
        // The crop is in pixels of the picture taken, not in picture units. The mipmaps average
        // the many pixels that fall on one of the stamp's. The caller keeps and disposes what was
        // taken.
        using var worn = Worn.By(Worn.ThumbnailClub, taken.Colours, taken.Masks);
        using var image = SKImage.FromBitmap(worn);
        output.Png(path, Worn.THUMBNAIL_WIDE, Worn.THUMBNAIL_HIGH, canvas => canvas.DrawImage(image, part, SKRect.Create(Worn.THUMBNAIL_WIDE, Worn.THUMBNAIL_HIGH), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear), null));
    }
}
