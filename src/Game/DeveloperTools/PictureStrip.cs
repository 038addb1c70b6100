using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>Moments of a page side by side, row by row: motion can only be judged in many pictures at once.</summary>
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
        // About as wide as it is high: a long ribbon can't be looked at whole.
        int across = (int)Math.Ceiling(count / Math.Max(1, Math.Round(Math.Sqrt((double)count * width / height)))), rows = (count + across - 1) / across;
        using var surface = SKSurface.Create(new SKImageInfo(across * (width + Gap) - Gap, rows * (height + Gap) - Gap));
        surface.Canvas.Clear(SKColors.Black);
        for (int i = 0; i < count; i++)
        {
            surface.Canvas.DrawImage(moments[i], i % across * (width + Gap), i / across * (height + Gap), SKSamplingOptions.Default);
            moments[i].Dispose();
        }
        using var strip = surface.Snapshot();
        using var png = strip.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
