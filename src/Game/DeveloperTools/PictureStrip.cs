using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>Moments of a page side by side: motion can only be judged in a row of pictures.</summary>
public static class PictureStrip
{
    private const int Gap = 4;

    /// <summary>A PNG of so many frames, so many seconds apart; the first is the frame that stands.</summary>
    public static byte[] Take(HeadlessHost host, int count, double seconds)
    {
        List<SKImage> moments = [host.Snapshot()];
        while (moments.Count < count)
        {
            host.Run(seconds);
            moments.Add(host.Snapshot());
        }
        var (width, height) = (moments[0].Width, moments[0].Height);
        using var surface = SKSurface.Create(new SKImageInfo(count * (width + Gap) - Gap, height));
        surface.Canvas.Clear(SKColors.Black);
        for (int i = 0; i < count; i++)
        {
            surface.Canvas.DrawImage(moments[i], i * (width + Gap), 0, SKSamplingOptions.Default);
            moments[i].Dispose();
        }
        using var strip = surface.Snapshot();
        using var png = strip.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
