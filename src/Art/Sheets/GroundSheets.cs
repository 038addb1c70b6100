using SkiaSharp;

namespace Kestova.Art;

/// <summary>The grounds as they are played on: at the size of each page, near by, in three clubs' colours, resting beside cheering.</summary>
public static class GroundSheets
{
    private static readonly SKColor[] clubs = [Brush.Hex("#C0473F"), Brush.Hex("#D8B840"), Brush.Hex("#34549E")];

    public static void Write(Output output, params int[] levels)
    {
        foreach (int level in levels.Length > 0 ? levels : [.. Enumerable.Range(1, 10)])
        {
            var ground = new GroundModel(level);
            using var land = GroundPictures.Land(ground);
            using (var side = GroundPictures.Side(ground, 2, land))
            using (var worn = Worn(side.Colours, side.Masks, clubs[level % 3])) output.Png($"grounds/side-{level:00}", worn);
        }
    }

    /// <summary>As the game's shader does: white things take the club's colour and keep their shades.</summary>
    public static SKBitmap Worn(SKBitmap picture, SKBitmap masks, SKColor club, bool cheering = false)
    {
        var worn = picture.Copy();
        var pixels = worn.GetPixelSpan().ToArray();
        var mask = masks.GetPixelSpan();
        for (int y = 0; y < picture.Height; y++)
            for (int x = 0; x < picture.Width; x++)
            {
                int at = (y * picture.Width + x) * 4, m = (y * masks.Height / picture.Height * masks.Width + x * masks.Width / picture.Width) * 4;
                double tinted = mask[m + (cheering ? 2 : 0)] / 255.0, seat = cheering ? 0 : mask[m + 1] / 255.0;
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
