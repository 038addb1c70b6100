using System.Numerics;

namespace Kestova.Art;

/// <summary>Where a point of the world lies in a picture (pixels, y down), and how near it is to the viewer.</summary>
public abstract class View
{
    public abstract Vector3 At(Vector3 point);

    /// <summary>From the scene towards the viewer.</summary>
    public abstract Vector3 Viewer { get; }

    /// <summary>Towards the sun: it always shines from the picture's own upper left.</summary>
    public abstract Vector3 Sun { get; }
}

/// <summary>A parallel view: far things are as large as near ones.</summary>
/// <param name="bearing">where the viewer stands: 0 is the side view's place</param>
/// <param name="elevation">how far he looks down, in degrees</param>
public sealed class ParallelView(double x, double y, double pixels, double bearing = 0, double elevation = 38, Vector3 middle = default, double sunHeight = 46, double sunSide = -62) : View
{
    private readonly Vector3 right = Mesh.Polar(1, bearing + 90), toViewer = Mesh.Polar(Math.Cos(elevation * Math.PI / 180), bearing, Math.Sin(elevation * Math.PI / 180)),
        down = Mesh.Polar(Math.Sin(elevation * Math.PI / 180), bearing, -Math.Cos(elevation * Math.PI / 180));

    public override Vector3 Viewer => toViewer;

    // Seen from above the sun stands at the left and a little behind, so that shadows fall to the lower right.
    public override Vector3 Sun { get; } = Mesh.Polar(Math.Cos(sunHeight * Math.PI / 180), bearing + 180 - sunSide, Math.Sin(sunHeight * Math.PI / 180));

    public override Vector3 At(Vector3 point)
    {
        point -= middle;
        return new((float)(x + pixels * Vector3.Dot(point, right)), (float)(y + pixels * Vector3.Dot(point, down)), Vector3.Dot(point, toViewer));
    }
}

/// <summary>
/// The ground from above, in ground units from the middle of the pitch; bearing 0 lies to the right and 90 at the
/// top. High things lean outwards a little, as if one looked down into the bowl.
/// </summary>
/// <param name="lean">the height in metres from which one looks; 0 for straight down everywhere</param>
public sealed class AboveView(double x, double y, double pixels, double lean = AboveView.LEAN, Vector3 middle = default) : View
{
    public const double LEAN = 520;

    /// <summary>How high the sun stands: so low that great stands shade the edge of the lawn.</summary>
    private const double SUN = 30 * Math.PI / 180;

    public override Vector3 Viewer => Vector3.UnitZ;
    public override Vector3 Sun { get; } = Mesh.Polar(Math.Cos(SUN), 135, Math.Sin(SUN));

    public override Vector3 At(Vector3 point)
    {
        var (ux, uy) = Units(point, lean);
        var (mx, my) = Units(middle, lean);
        return new((float)(x + pixels * (ux - mx)), (float)(y - pixels * (uy - my)), point.Z);
    }

    /// <summary>Ground units, y up: the places that the live match counts in.</summary>
    public static (double X, double Y) Units(Vector3 point, double lean = LEAN)
    {
        double r = Math.Sqrt(point.X * point.X + point.Y * point.Y);
        double shift = 1 + GroundModel.BEYOND_ROPE * Math.Clamp((r - GroundModel.ROPE) / 2, 0, 1) / Math.Max(r * GroundModel.UNITS, 1);
        double scale = GroundModel.UNITS * shift * (lean > 0 ? 1 / (1 - point.Z / lean) : 1);
        return (point.Y * scale, point.X * scale);
    }
}
