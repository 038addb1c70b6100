using SkiaSharp;

namespace Kestova.Art;

/// <summary>A painted picture as the game shows it: white things take the club's colour and keep their shades.</summary>
public static class Worn
{
    /// <summary>Thumbnails are as large as a stamp, and show every club in the same blue.</summary>
    public const int THUMBNAIL_WIDE = 224, THUMBNAIL_HIGH = 144;
    public static readonly SKColor ThumbnailClub = Brush.Hex("#2F6FC4");

    /// <param name="cheering">the standing crowd has its shirts in a channel of its own</param>
    public static SKBitmap By(SKColor club, SKBitmap picture, SKBitmap masks, bool cheering = false)
    {
        var worn = picture.Copy();
        var pixels = worn.GetPixelSpan().ToArray();
        var mask = masks.GetPixelSpan();
        int width = picture.Width, height = picture.Height, masksWide = masks.Width, masksHigh = masks.Height;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                int at = (y * width + x) * 4, m = (y * masksHigh / height * masksWide + x * masksWide / width) * 4;
                double tinted = mask[m + (cheering ? 2 : 0)] / 255.0, seat = cheering ? 0 : mask[m + 1] / 255.0;
                if (tinted == 0 && seat == 0) continue;
                for (int c = 0; c < 3; c++)
                {
                    double tone = (c == 0 ? club.Red : c == 1 ? club.Green : club.Blue) / 255.0, pale = .35 + .65 * tone;
                    pixels[at + c] = (byte)(pixels[at + c] * (1 - tinted + tinted * tone) * (1 - seat + seat * pale));
                }
            }
        System.Runtime.InteropServices.Marshal.Copy(pixels, 0, worn.GetPixels(), pixels.Length);
        return worn;
    }
}
