/*
 * Mixes colours, draws filled and stroked shapes on a Skia canvas, and makes repeatable noise.
 * Painters give coordinates as doubles and the helpers narrow them to float, so callers need no
 * casts. Lists of points pass through Polygon, which both the filling and the stroking helpers use
 * and then dispose. Grain holds nothing but its seed, so a value depends on seed and position
 * alone, and neither the order of calls nor the thread changes it.
 */
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Short words for the few things that every painter does.</summary>
public static class Brush
{
    public static SKColor Hex(string text) => SKColor.Parse(text);

    /// <summary>
    /// Each channel, alpha too, moves from a at t = 0 to b at t = 1, and the cast drops the
    /// fraction: 100 towards 201 at .5 gives 150. Keep t within 0..1, because the cast does not
    /// clamp.
    /// </summary>
    public static SKColor Mix(SKColor a, SKColor b, double t) => new(
        (byte)(a.Red + (b.Red - a.Red) * t), (byte)(a.Green + (b.Green - a.Green) * t),
        (byte)(a.Blue + (b.Blue - a.Blue) * t), (byte)(a.Alpha + (b.Alpha - a.Alpha) * t));

    /// <summary>
    /// The dark target takes the alpha of c, so a see-through colour stays just as see-through. At
    /// .1 a red of 255 becomes 231.
    /// </summary>
    public static SKColor Dark(SKColor c, double t) => Mix(c, new SKColor(20, 26, 40, c.Alpha), t);

    public static SKColor Light(SKColor c, double t) => Mix(c, new SKColor(255, 250, 235, c.Alpha), t);

    public static void Fill(this SKCanvas canvas, SKPath path, SKColor color)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    public static void Fill(this SKCanvas canvas, SKColor color, params (double X, double Y)[] points)
    {
        using var path = Polygon(points);
        canvas.Fill(path, color);
    }

    public static void Area(this SKCanvas canvas, SKColor color, double left, double top, double right, double bottom) =>
        canvas.Fill(color, (left, top), (right, top), (right, bottom), (left, bottom));

    /// <summary>
    /// The path stays open, so the last point is not joined to the first. Round caps add half the
    /// width beyond both ends.
    /// </summary>
    public static void Line(this SKCanvas canvas, SKColor color, double width, params (double X, double Y)[] points)
    {
        using var path = Polygon(points, close: false);
        using var paint = new SKPaint
        {
            Color = color, IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = (float)width,
            StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round,
        };
        canvas.DrawPath(path, paint);
    }

    /// <summary>
    /// A negative ry, the default, stands for a circle of radius rx.
    /// </summary>
    public static void Disc(this SKCanvas canvas, SKColor color, double x, double y, double rx, double ry = -1)
    {
        using var paint = new SKPaint { Color = color, IsAntialias = true };
        canvas.DrawOval((float)x, (float)y, (float)rx, (float)(ry < 0 ? rx : ry), paint);
    }

    /// <summary>Draws something with soft edges.</summary>
    public static void Soft(SKCanvas canvas, float blur, Action<SKCanvas> draw)
    {
        using var filter = SKImageFilter.CreateBlur(blur, blur);
        using var paint = new SKPaint { ImageFilter = filter };
        // The layer gathers whatever draw paints, and Restore blurs it as one picture. So draw
        // must balance its own saves, or Restore would end the wrong one.
        canvas.SaveLayer(paint);
        draw(canvas);
        canvas.Restore();
    }

    /// <summary>
    /// The caller owns the path and must dispose it. No points give an empty path.
    /// </summary>
    public static SKPath Polygon((double X, double Y)[] points, bool close = true)
    {
        using var path = new SKPathBuilder();
        for (int i = 0; i < points.Length; i++)
            if (i == 0) path.MoveTo((float)points[i].X, (float)points[i].Y); else path.LineTo((float)points[i].X, (float)points[i].Y);
        if (close) path.Close();
        return path.Detach();
    }
}

/// <summary>Noise that comes out the same on every machine.</summary>
public readonly struct Grain(uint seed)
{
    /// <summary>
    /// Dividing by 2^32 keeps the result at 0 or above and below 1, so (int)(At(i) * n) never
    /// reaches n. Callers draw several independent numbers for one thing by changing y.
    /// </summary>
    public double At(int x, int y = 0)
    {
        uint h = (uint)x * 0x9E3779B1 ^ (uint)y * 0x85EBCA77 ^ seed * 0xC2B2AE3D;
        h ^= h >> 15; h *= 0x2C1B3C6D; h ^= h >> 12; h *= 0x297A2D39; h ^= h >> 15;
        return h / 4294967296.0;
    }

    /// <summary>Smooth noise in 0..1 with a feature size of one unit.</summary>
    public double Smooth(double x, double y)
    {
        // Floor, not a cast, so that negative places work: -0.5 lies in cell -1 at fraction .5.
        int ix = (int)Math.Floor(x), iy = (int)Math.Floor(y);
        double fx = x - ix, fy = y - iy;
        // The curve is flat at both ends, which lets neighbouring cells meet without a crease: .25
        // becomes .156.
        fx = fx * fx * (3 - 2 * fx); fy = fy * fy * (3 - 2 * fy);
        double top = At(ix, iy) + (At(ix + 1, iy) - At(ix, iy)) * fx, low = At(ix, iy + 1) + (At(ix + 1, iy + 1) - At(ix, iy + 1)) * fx;
        return top + (low - top) * fy;
    }
}
