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
            GroundChecks.Ask(ground);
            using var land = GroundPictures.Land(ground);
            using (var side = GroundPictures.Side(ground, 2, land))
            using (var worn = Worn(side.Colours, side.Masks, clubs[level % 3])) output.Png($"grounds/side-{level:00}", worn);
            AsPlayed(output, ground, land, clubs[level % 3]);
        }
    }

    /// <summary>The small things of all levels: thumbnails, and the lines around what is new.</summary>
    public static void Small(Output output)
    {
        Parallel.For(1, 11, new ParallelOptions { MaxDegreeOfParallelism = 4 }, level =>
        {
            var ground = new GroundModel(level);
            using var land = GroundPictures.Land(ground, 3);
            GroundPictures.Thumbnail(output, ground, land);
        });
        Upgrades.Paint(output);
    }

    /// <summary>What a page of the live match shows of it, resting and cheering.</summary>
    private static void AsPlayed(Output output, GroundModel ground, LandDrawing land, SKColor club)
    {
        var (resting, cheering) = GroundPictures.Above(ground, land, output);
        using (resting)
        using (cheering)
        {
            string file = output.At($"in_match/Stadium/Grounds/masks-{ground.Level:00}.png");
            using var masks = SKBitmap.Decode(file, new SKImageInfo(GroundPictures.ABOVE, GroundPictures.ABOVE, SKColorType.Rgba8888, SKAlphaType.Premul));
            using SKBitmap seated = Worn(resting.Colours, masks, club), risen = Worn(cheering, masks, club, cheering: true);
            output.Png($"grounds/above-{ground.Level:00}", seated);
            const float wide = 436, high = 340;
            var sheet = new Sheet(2, 1072, 836);
            foreach (bool up in (bool[])[false, true])
                sheet.Add((canvas, box) =>
                {
                    canvas.Translate(box.Left, box.Top);
                    canvas.Scale(box.Width / wide);
                    canvas.Translate(wide / 2, high / 2);
                    var frame = SKRect.Create(-500, -500, 1000, 1000);
                    Sheets.Show(canvas, seated, frame);
                    if (up) Sheets.Show(canvas, risen, frame);
                    using var lawn = new SKPaint { Color = Brush.Hex("#43AC48"), IsAntialias = true };
                    canvas.DrawCircle(0, 0, 159, lawn);
                    using var boards = new SKPaint { Color = Brush.Hex("#F4F5F2"), IsAntialias = true, Style = SKPaintStyle.Stroke, StrokeWidth = 3.4f };
                    canvas.DrawCircle(0, 0, 172.7f, boards);
                });
            sheet.Write(output, $"grounds/played-{ground.Level:00}");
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
