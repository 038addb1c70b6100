using System.Numerics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Draws at once, without keeping or allocating anything: for men, water, flags and birds that are
/// painted anew each frame. Points are in the local frame, y up.
/// </summary>
public sealed class Pen
{
    private readonly SKPaint paint = new() { IsAntialias = true, StrokeCap = SKStrokeCap.Round, StrokeJoin = SKStrokeJoin.Round };
    // One for the program: it is never let go.
    private readonly nint outline = PlainPath.New();
    private SKCanvas canvas = null!;
    private Color color;
    private Material? material;

    internal Pen On(SKCanvas canvas, Color color, Material? material) { (this.canvas, this.color, this.material) = (canvas, color, material); return this; }

    public void Disc(Vector2 middle, float radius, Color fill) { if (Ready(fill, 0)) canvas.DrawCircle(middle.X, middle.Y, radius, paint); }

    public void Ellipse(Vector2 middle, Vector2 radii, Color fill) { if (Ready(fill, 0)) canvas.DrawOval(middle.X, middle.Y, radii.X, radii.Y, paint); }

    public void Ring(Vector2 middle, float radius, float width, Color fill) { if (Ready(fill, width)) canvas.DrawCircle(middle.X, middle.Y, radius, paint); }

    public void Line(Vector2 from, Vector2 to, float width, Color fill) { if (Ready(fill, width)) canvas.DrawLine(from.X, from.Y, to.X, to.Y, paint); }

    public void Arc(Vector2 middle, Vector2 radii, float fromDegrees, float sweepDegrees, float width, Color fill)
    {
        if (Ready(fill, width)) canvas.DrawArc(new SKRect(middle.X - radii.X, middle.Y - radii.Y, middle.X + radii.X, middle.Y + radii.Y), fromDegrees, sweepDegrees, false, paint);
    }

    public void Box(Rect rect, float radius, Color fill)
    {
        if (Ready(fill, 0)) canvas.DrawRoundRect(new SKRect(rect.x, rect.y, rect.Right, rect.Top), radius, radius, paint);
    }

    /// <param name="round">Grows by half of it on all sides, with round corners.</param>
    public void Polygon(ReadOnlySpan<Vector2> points, Color fill, float round = 0) => Points(points, fill, round, true, round > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill);

    public void Lines(ReadOnlySpan<Vector2> points, float width, Color fill, bool closed = false) => Points(points, fill, width, closed, SKPaintStyle.Stroke);

    /// <summary>What is drawn until the end of the call moves, turns (degrees) and grows with the pen.</summary>
    public void Push(Vector2 at, float turn = 0, float scale = 1)
    {
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        if (turn != 0) canvas.RotateDegrees(turn);
        if (scale != 1) canvas.Scale(scale);
    }

    public void Pop() => canvas.Restore();

    private void Points(ReadOnlySpan<Vector2> points, Color fill, float width, bool closed, SKPaintStyle style)
    {
        if (points.Length < 2 || !Ready(fill, width)) return;
        paint.Style = style;
        PlainPath.Move(outline, points[0].X, points[0].Y);
        for (int i = 1; i < points.Length; i++) PlainPath.Line(outline, points[i].X, points[i].Y);
        if (closed) PlainPath.Close(outline);
        nint path = PlainPath.Take(outline);
        PlainPath.Draw(canvas.Handle, path, paint.Handle);
        PlainPath.Delete(path);
    }

    private bool Ready(Color fill, float width)
    {
        var mixed = fill * color;
        if (mixed.a <= 0) return false;
        Material.ReadyPlain(paint, material, mixed);
        paint.Style = width > 0 ? SKPaintStyle.Stroke : SKPaintStyle.Fill;
        paint.StrokeWidth = width;
        return true;
    }
}

/// <summary>The library's paths without its objects, of which each drawing would leave three behind as garbage.</summary>
internal static partial class PlainPath
{
    private const string LIBRARY = "libSkiaSharp";

    [LibraryImport(LIBRARY, EntryPoint = "sk_pathbuilder_new")] public static partial nint New();
    [LibraryImport(LIBRARY, EntryPoint = "sk_pathbuilder_move_to")] public static partial void Move(nint builder, float x, float y);
    [LibraryImport(LIBRARY, EntryPoint = "sk_pathbuilder_line_to")] public static partial void Line(nint builder, float x, float y);
    [LibraryImport(LIBRARY, EntryPoint = "sk_pathbuilder_close")] public static partial void Close(nint builder);

    /// <summary>The finished path; the builder is empty again.</summary>
    [LibraryImport(LIBRARY, EntryPoint = "sk_pathbuilder_detach_path")] public static partial nint Take(nint builder);
    [LibraryImport(LIBRARY, EntryPoint = "sk_canvas_draw_path")] public static partial void Draw(nint canvas, nint path, nint paint);
    [LibraryImport(LIBRARY, EntryPoint = "sk_path_delete")] public static partial void Delete(nint path);
}

/// <summary>Painted anew each frame by a subclass or a call.</summary>
public class PenGraphic : Graphic
{
    private static readonly Pen pen = new();
    private Painting? draws;

    /// <summary>Gets the pen and the node's rectangle in the local frame.</summary>
    public Action<Pen, Rect>? Draws { get => draws?.Call; set { draws = value == null ? null : new(value); LookChanged(); } }

    public override bool TakesTaps { get; set; } = false;

    protected virtual void Draw(Pen pen, Rect rect) => draws?.Call(pen, rect);

    public sealed override void Paint(Painter painter, Color color) => Draw(pen.On(painter.Canvas, color, Material), Node.Rect);

    // A copied node loses the listeners that code added, and must keep how it looks.
    private sealed record Painting(Action<Pen, Rect> Call);
}
