using SkiaSharp;

namespace Kestova.Art;

/// <summary>The places that the game relies on, drawn over a view of the ground to see whether the views agree.</summary>
public static class GroundMarks
{
    /// <param name="at">From radius, bearing and height to a place in the picture.</param>
    public static void Draw(SKCanvas canvas, GroundModel ground, Func<double, double, double, (double X, double Y)> at)
    {
        SKColor boards = Brush.Hex("#E8308A"), towers = Brush.Hex("#1FD0FF"), people = Brush.Hex("#FFD21F"), builders = Brush.Hex("#FF5A1F");
        foreach (var (from, to) in GroundModel.Strips)
        {
            canvas.Line(boards, 2.5, [.. Enumerable.Range(0, 13).Select(i => at(70.1, from + (to - from) * i / 12, 1.87))]);
            canvas.Line(boards, 2.5, at(68, from, 0), at(73, from, 0));
        }
        foreach (double bearing in ground.Towers) Ring(canvas, towers, at(ground.TowerR(bearing), bearing, 0), 13);
        Ring(canvas, people, at(ground.PavilionR - 6, GroundModel.PAVILION, 0), 9);
        Ring(canvas, people, at(77, GroundModel.FAMILY, 2), 7);
        foreach (double bearing in GroundModel.PressSeats) Ring(canvas, SKColors.White, at(67, bearing, 0), 6);
        Ring(canvas, builders, at(GroundModel.STANDS + 8, ground.Builders, 4), 18);
    }

    private static void Ring(SKCanvas canvas, SKColor color, (double X, double Y) at, double size)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, IsAntialias = true };
        foreach (var (tone, width) in new[] { (SKColors.Black, 6), (color, 3) })
        {
            (paint.Color, paint.StrokeWidth) = (tone, width);
            canvas.DrawCircle((float)at.X, (float)at.Y, (float)size, paint);
        }
    }
}
