using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The flat land as a drawing in metres: grass, paths, marks, all that has no height.</summary>
public sealed class LandDrawing : IDisposable
{
    private readonly SKBitmap picture;
    private readonly float left, top, pixels;
    private readonly int wide, high;
    private readonly nint dots;

    /// <param name="draw">draws with u to the right and v down</param>
    public LandDrawing(SKRect metres, float pixels, Action<SKCanvas> draw)
    {
        (left, top, this.pixels) = (metres.Left, metres.Top, pixels);
        picture = Output.Paint((int)(metres.Width * pixels), (int)(metres.Height * pixels), canvas =>
        {
            canvas.Scale(pixels);
            canvas.Translate(-left, -top);
            draw(canvas);
        });
        (wide, high, dots) = (picture.Width, picture.Height, picture.GetPixels());
    }

    public void Dispose() => picture.Dispose();

    /// <summary>Its colour at a place; beyond its edge the edge goes on.</summary>
    public unsafe Vector3 ColourAt(Vector3 place)
    {
        int x = Math.Clamp((int)((place.X - left) * pixels), 0, wide - 1), y = Math.Clamp((int)((place.Y - top) * pixels), 0, high - 1);
        uint dot = ((uint*)dots)[y * wide + x];
        return new(dot & 255, dot >> 8 & 255, dot >> 16 & 255);
    }
}
