using SkiaSharp;

namespace Kestova.Art;

/// <summary>The grounds as they are played on: at the size of each page, near by, in three clubs' colours, resting beside cheering.</summary>
public static class GroundSheets
{
    private static readonly SKColor[] clubs = [Brush.Hex("#C0473F"), Brush.Hex("#D8B840"), Brush.Hex("#34549E")];

    public static void Write(Output output, params int[] levels) => Each(levels, (ground, land) =>
    {
        Side(output, ground, land);
        AsPlayed(output, ground, land, clubs[ground.Level % 3]);
    });

    /// <summary>Only the views of the stadium page.</summary>
    public static void Side(Output output, params int[] levels) => Each(levels, (ground, land) => Side(output, ground, land));

    /// <summary>One ground after the other; all of them when no level is named.</summary>
    private static void Each(int[] levels, Action<GroundModel, LandDrawing> show)
    {
        foreach (int level in levels.Length > 0 ? levels : [.. Enumerable.Range(1, 10)])
        {
            var ground = new GroundModel(level);
            using var land = GroundPictures.Land(ground);
            show(ground, land);
        }
    }

    private static void Side(Output output, GroundModel ground, LandDrawing land)
    {
        using var side = GroundPictures.Side(ground, 2, land);
        SKBitmap[] worn = [.. clubs.Select(club => Worn.By(club, side.Colours, side.Masks))];
        output.Png($"grounds/side-{ground.Level:00}", worn[ground.Level % 3]);
        // The calendar's card at its true size; below it, six times as large, the pavilion, the Main Stand and what lies before the near one.
        var sheet = new Sheet(clubs.Length, 450, 248);
        foreach (var part in (SKRect[])[new(544, 368, 1184, 721), new(1065, 365, 1140, 406), new(700, 325, 775, 366), new(930, 695, 1005, 736)])
            foreach (var picture in worn)
                sheet.Add((canvas, box) =>
                {
                    float scale = box.Width / part.Width;
                    Sheets.Show(canvas, picture, SKRect.Create(box.Left - part.Left * scale, box.Top - part.Top * scale, GroundPictures.WIDTH * scale, GroundPictures.HEIGHT * scale));
                });
        sheet.Write(output, $"grounds/pages-{ground.Level:00}");
        foreach (var picture in worn) picture.Dispose();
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
            using SKBitmap seated = Worn.By(club, resting.Colours, cheering.Masks), risen = Worn.By(club, cheering.Colours, cheering.Masks, cheering: true);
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
}
