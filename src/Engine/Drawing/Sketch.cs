using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>A plain colour, a gradient between points, or one around a middle.</summary>
public readonly struct Fill
{
    private readonly Color[]? colors;
    private readonly float[]? stops;
    private readonly Vector2 from, to;
    private readonly bool round;

    public Fill(Color color) => Color = color;

    private Fill(Vector2 from, Vector2 to, bool round, (float At, Color Color)[] stops) : this(Color.White)
    {
        (this.from, this.to, this.round) = (from, to, round);
        colors = [.. stops.Select(stop => stop.Color)];
        this.stops = [.. stops.Select(stop => stop.At)];
    }

    internal Color Color { get; }

    /// <summary>Keeps its own colour under the graphic's, and is only faded by it.</summary>
    internal bool IsOwn { get; private init; }

    public static Fill Own(Color color) => new(color) { IsOwn = true };

    public static implicit operator Fill(Color color) => new(color);

    /// <summary>Stops at shares of the way from one point to the other.</summary>
    public static Fill Linear(Vector2 from, Vector2 to, params (float At, Color Color)[] stops) => new(from, to, false, stops);

    public static Fill Linear(Vector2 from, Vector2 to, Color first, Color last) => new(from, to, false, [(0, first), (1, last)]);

    /// <summary>Stops at shares of the radius.</summary>
    public static Fill Radial(Vector2 middle, float radius, params (float At, Color Color)[] stops) => new(middle, new(radius, 0), true, stops);

    public static Fill Radial(Vector2 middle, float radius, Color inner, Color outer) => new(middle, new(radius, 0), true, [(0, inner), (1, outer)]);

    internal SKShader? MakeShader()
    {
        if (colors == null) return null;
        var all = Array.ConvertAll(colors, Tints.Plain);
        return round
            ? SKShader.CreateRadialGradient(new(from.X, from.Y), MathF.Max(to.X, .001f), all, stops, SKShaderTileMode.Clamp)
            : SKShader.CreateLinearGradient(new(from.X, from.Y), new(to.X, to.Y), all, stops, SKShaderTileMode.Clamp);
    }
}

/// <summary>How a line is drawn. Widths and dashes are in u.</summary>
public readonly record struct Stroke(float Width)
{
    public bool Square { get; init; }

    /// <summary>Lengths of dash and gap.</summary>
    public Vector2 Dash { get; init; }

    /// <summary>Where the dashes begin.</summary>
    public float DashStart { get; init; }

    /// <summary>Only this share of the line's length is drawn, from its beginning.</summary>
    public float Shown { get; init; } = 1;
}

/// <summary>
/// What a shape is made of: paths with fills, drawn in the order they were added. Points are in the
/// local frame, y up; angles in degrees, anticlockwise from the right.
/// </summary>
public sealed class Sketch
{
    private readonly record struct Item(SKPath Path, SKPaint Paint, Color Color, bool IsOwn);

    private readonly List<Item> items = [];

    internal int Count => items.Count;

    /// <summary>Gradients and blurs are worked out for each pixel.</summary>
    internal bool IsCostly { get; private set; }

    /// <summary>All that is drawn lies within it.</summary>
    internal Rect Ink { get; private set; }

    public void Clear()
    {
        foreach (var item in items) { item.Path.Dispose(); item.Paint.Dispose(); }
        items.Clear();
        (IsCostly, Ink) = (false, default);
    }

    public Sketch Disc(Vector2 middle, float radius, Fill fill, float blur = 0) => Ellipse(middle, new(radius), fill, blur);

    public Sketch Ellipse(Vector2 middle, Vector2 radii, Fill fill, float blur = 0) =>
        Path(path => path.AddOval(new SKRect(middle.X - radii.X, middle.Y - radii.Y, middle.X + radii.X, middle.Y + radii.Y)), fill, blur);

    public Sketch Ring(Vector2 middle, float outer, float inner, Fill fill) => Path(path =>
    {
        path.FillType = SKPathFillType.EvenOdd;
        path.AddCircle(middle.X, middle.Y, outer);
        if (inner > 0) path.AddCircle(middle.X, middle.Y, inner);
    }, fill);

    public Sketch Sector(Vector2 middle, float outer, float inner, float fromDegrees, float sweepDegrees, Fill fill)
    {
        if (MathF.Abs(sweepDegrees) >= 360) return Ring(middle, outer, inner, fill);
        return sweepDegrees == 0 ? this : Path(path =>
        {
            path.ArcTo(Box(outer), fromDegrees, sweepDegrees, true);
            if (inner > 0) path.ArcTo(Box(inner), fromDegrees + sweepDegrees, -sweepDegrees, false);
            else path.LineTo(middle.X, middle.Y);
            path.Close();
        }, fill);

        SKRect Box(float r) => new(middle.X - r, middle.Y - r, middle.X + r, middle.Y + r);
    }

    public Sketch Box(Rect rect, float radius, Fill fill, float blur = 0) => Box(rect, new Vector4(radius), fill, blur);

    /// <summary>Radii of the upper left, upper right, lower right and lower left corner.</summary>
    public Sketch Box(Rect rect, Vector4 radii, Fill fill, float blur = 0) => Path(path => AddBox(path, rect, radii), fill, blur);

    public Sketch Frame(Rect rect, float radius, Stroke stroke, Fill fill) => Path(path => AddBox(path, rect, new(radius)), stroke, fill);

    public Sketch Polygon(ReadOnlySpan<Vector2> points, Fill fill)
    {
        var all = Points(points);
        return Path(path => path.AddPoly(all, close: true), fill);
    }

    public Sketch Line(Vector2 from, Vector2 to, Stroke stroke, Fill fill) => Line([from, to], stroke, fill);

    /// <summary>A line through points, with round joints.</summary>
    public Sketch Line(ReadOnlySpan<Vector2> points, Stroke stroke, Fill fill, bool closed = false)
    {
        var all = Points(points);
        return Path(path => path.AddPoly(all, closed), stroke, fill);
    }

    public Sketch Path(Action<SKPathBuilder> build, Fill fill, float blur = 0) => Add(build, fill, null, blur);

    public Sketch Path(Action<SKPathBuilder> build, Stroke stroke, Fill fill, float blur = 0) => Add(build, fill, stroke, blur);

    internal static void AddBox(SKPathBuilder path, Rect rect, Vector4 radii)
    {
        float most = MathF.Min(rect.width, rect.height) / 2;
        radii = Vector4.Min(radii, new Vector4(MathF.Max(0, most)));
        using var box = new SKRoundRect();
        // y grows up, so the corner that the library calls upper is the lower one.
        box.SetRectRadii(new SKRect(rect.x, rect.y, rect.Right, rect.Top),
            [new(radii.W, radii.W), new(radii.Z, radii.Z), new(radii.Y, radii.Y), new(radii.X, radii.X)]);
        path.AddRoundRect(box);
    }

    private Sketch Add(Action<SKPathBuilder> build, Fill fill, Stroke? stroke, float blur)
    {
        using var builder = new SKPathBuilder();
        build(builder);
        var path = builder.Detach();
        var paint = new SKPaint { IsAntialias = true, IsDither = true, Shader = fill.MakeShader() };
        if (blur > 0) paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur);
        if (stroke is { } line)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.StrokeWidth = line.Width;
            paint.StrokeCap = line.Square ? SKStrokeCap.Butt : SKStrokeCap.Round;
            paint.StrokeJoin = line.Square ? SKStrokeJoin.Miter : SKStrokeJoin.Round;
            if (line.Shown <= 0) { path.Dispose(); paint.Dispose(); return this; }
            if (line.Shown < 1)
            {
                using var measure = new SKPathMeasure(path);
                using var part = new SKPathBuilder();
                measure.GetSegment(0, measure.Length * line.Shown, part, true);
                path.Dispose();
                path = part.Detach();
            }
            if (line.Dash != Vector2.Zero) paint.PathEffect = SKPathEffect.CreateDash([line.Dash.X, line.Dash.Y], line.DashStart);
        }
        items.Add(new(path, paint, fill.Color, fill.IsOwn));
        IsCostly |= paint.Shader != null || blur > 0;
        // Sharp corners of a line reach farther than its width.
        float beyond = blur * 3 + (stroke is { } pen ? pen.Width * (pen.Square ? 2 : .5f) : 0);
        var box = path.Bounds;
        var ink = new Rect(box.Left, box.Top, box.Width, box.Height).Grown(Edges.All(beyond));
        Ink = items.Count == 1 ? ink : Rect.Between(Vector2.Min(Ink.Min, ink.Min), Vector2.Max(Ink.Max, ink.Max));
        return this;
    }

    internal void Draw(SKCanvas canvas, Material? material, Color color)
    {
        foreach (ref readonly var item in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items))
        {
            var mixed = item.IsOwn ? item.Color.WithAlpha(item.Color.a * color.a) : item.Color * color;
            if (mixed.a <= 0) continue;
            if (item.Paint.Shader == null) Material.ReadyPlain(item.Paint, material, mixed);
            else Material.Ready(item.Paint, material, mixed);
            canvas.DrawPath(item.Path, item.Paint);
        }
    }

    private static SKPoint[] Points(ReadOnlySpan<Vector2> points)
    {
        var all = new SKPoint[points.Length];
        for (int i = 0; i < all.Length; i++) all[i] = new(points[i].X, points[i].Y);
        return all;
    }
}
