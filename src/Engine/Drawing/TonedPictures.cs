using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Pictures with their material's colours worked in. Without a graphics card that takes twenty times as long as copying
/// them, and a face that fades or grows has a dozen layers, painted anew in each frame.
/// </summary>
internal static class TonedPictures
{
    /// <summary>Pixels across; larger pictures are few.</summary>
    public const int WIDEST = 512;

    private const long MOST_BYTES = 32 << 20;

    private static readonly Dictionary<(SKImage, SKColorFilter), SKImage> kept = [];
    private static long bytes;

    /// <param name="clearToo">What is clear takes on a colour, too, as a light that multiplies makes it white.</param>
    public static SKImage Of(SKImage picture, SKColorFilter colours, bool clearToo = false)
    {
        if (kept.TryGetValue((picture, colours), out var toned)) return toned;
        if (bytes + picture.Info.BytesSize64 > MOST_BYTES) Forget();
        bytes += picture.Info.BytesSize64;
        return kept[(picture, colours)] = Tone(picture, colours, clearToo);
    }

    /// <summary>Most layers are clear but for a small part, and several threads tone that.</summary>
    private static SKImage Tone(SKImage picture, SKColorFilter colours, bool clearToo)
    {
        const int BANDS = 8, FEW = 1 << 14;
        using var surface = SKSurface.Create(Painter.Info(picture.Width, picture.Height));
        var ink = clearToo ? picture.Info.Rect : Ink(picture);
        if (ink.Width * ink.Height < FEW) Band(surface.Canvas, ink);
        else
        {
            using var pixels = surface.PeekPixels();
            Parallel.For(0, BANDS, n =>
            {
                var band = new SKRectI(ink.Left, ink.Top + ink.Height * n / BANDS, ink.Right, ink.Top + ink.Height * (n + 1) / BANDS);
                using var part = SKSurface.Create(Painter.Info(picture.Width, picture.Height), pixels.GetPixels(), pixels.RowBytes);
                Band(part.Canvas, band);
            });
        }
        return surface.Snapshot();

        void Band(SKCanvas canvas, SKRectI band)
        {
            using var paint = new SKPaint { ColorFilter = colours };
            canvas.ClipRect(band);
            canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, paint);
        }
    }

    /// <summary>The box of all that isn't clear.</summary>
    private static unsafe SKRectI Ink(SKImage picture)
    {
        using var pixels = picture.PeekPixels();
        if (pixels is not { BytesPerPixel: 4 }) return picture.Info.Rect;
        var ink = SKRectI.Empty;
        for (int y = 0; y < picture.Height; y++)
        {
            var row = new ReadOnlySpan<uint>((void*)pixels.GetPixels(0, y), picture.Width);
            int first = row.IndexOfAnyExcept(0u);
            if (first < 0) continue;
            var inked = new SKRectI(first, y, row.LastIndexOfAnyExcept(0u) + 1, y + 1);
            if (ink.IsEmpty) ink = inked; else ink.Union(inked);
        }
        return ink;
    }

    public static void Forget()
    {
        foreach (var toned in kept.Values) toned.Dispose();
        kept.Clear();
        bytes = 0;
    }
}
