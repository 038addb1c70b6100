using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Pictures with their material's colours worked in. Without a graphics card that takes twenty times as long as copying
/// them, and a face that fades or grows has a dozen layers, painted anew in each frame.
/// </summary>
internal static class TonedPictures
{
    private const long MOST_BYTES = 32 << 20;

    private static readonly Dictionary<(SKImage, SKColorFilter), SKImage> kept = [];
    private static long bytes;

    public static SKImage Of(SKImage picture, SKColorFilter colours)
    {
        if (kept.TryGetValue((picture, colours), out var toned)) return toned;
        if (bytes + picture.Info.BytesSize64 > MOST_BYTES) Forget();
        using var surface = SKSurface.Create(Painter.Info(picture.Width, picture.Height));
        using var paint = new SKPaint { ColorFilter = colours };
        surface.Canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, paint);
        bytes += picture.Info.BytesSize64;
        return kept[(picture, colours)] = surface.Snapshot();
    }

    public static void Forget()
    {
        foreach (var toned in kept.Values) toned.Dispose();
        kept.Clear();
        bytes = 0;
    }
}
