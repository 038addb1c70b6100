/*
 * Lays rings and lines over a finished view at places taken from the ground's model. Each place
 * goes as radius, bearing and height through the given view, so the same code marks any view, and
 * a mark beside its object shows a mismatch.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The places that the game relies on, drawn over a view of the ground to see whether the views agree.</summary>
public static class GroundMarks
{
    public static void Draw(SKCanvas canvas, GroundModel ground, View view)
    {
        SKColor boards = Brush.Hex("#E8308A"), towers = Brush.Hex("#1FD0FF"), people = Brush.Hex("#FFD21F"), builders = Brush.Hex("#FF5A1F");
        (double, double) At(double r, double bearing, double h = 0) { var at = view.At(Mesh.Polar(r, bearing, h)); return (at.X, at.Y); }
        foreach (var (from, to) in GroundModel.Strips)
        {
            // Thirteen points let the line bend with the boards: a strip from 90 to 102 gets one
            // at each degree.
            canvas.Line(boards, 2.5, [.. Enumerable.Range(0, 13).Select(i => At(70.1, from + (to - from) * i / 12, 1.87))]);
            // A tick across the strip shows which end is its start.
            canvas.Line(boards, 2.5, At(68, from), At(73, from));
        }
        foreach (double bearing in ground.Towers) Ring(canvas, towers, At(ground.TowerR(bearing), bearing, GroundBuilder.TowerHigh), 13);
        Ring(canvas, people, At(ground.PavilionFront, GroundModel.PAVILION), 9);
        Ring(canvas, people, At(77, GroundModel.FAMILY, 2), 7);
        foreach (double bearing in GroundModel.PressSeats) Ring(canvas, SKColors.White, At(67, bearing), 6);
        Ring(canvas, builders, At(GroundModel.STANDS + 8, ground.Builders, 4), 18);
    }

    private static void Ring(SKCanvas canvas, SKColor color, (double X, double Y) at, double size)
    {
        using var paint = new SKPaint { Style = SKPaintStyle.Stroke, IsAntialias = true };
        // Black goes first and wider, leaving a dark rim of 1.5 around the colour on both sides.
        foreach (var (tone, width) in new[] { (SKColors.Black, 6), (color, 3) })
        {
            (paint.Color, paint.StrokeWidth) = (tone, width);
            canvas.DrawCircle((float)at.X, (float)at.Y, (float)size, paint);
        }
    }
}
