using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>A glowing line around what each level brings, and where it lies in the view from the side.</summary>
public static class Upgrades
{
    private const int PIXELS = 2, ROOM = 14;

    public static void Paint(Output output)
    {
        var boxes = new SortedDictionary<int, int[]>();
        var writing = new Lock();
        Parallel.For(2, 11, new ParallelOptions { MaxDegreeOfParallelism = 3 }, level =>
        {
            using var shape = Shape(level);
            var box = Bounds(shape);
            // Room for the glow; whole picture units.
            int left = Math.Max(0, box.Left / PIXELS - ROOM), top = Math.Max(0, box.Top / PIXELS - ROOM);
            int wide = Math.Min(GroundPictures.WIDTH, box.Right / PIXELS + ROOM) - left, high = Math.Min(GroundPictures.HEIGHT, box.Bottom / PIXELS + ROOM) - top;
            lock (writing) boxes[level] = [left, top, wide, high];
            output.Png($"Stadium/UI/upgrade-level-{level:00}", wide * PIXELS, high * PIXELS, canvas =>
            {
                canvas.Translate(-left * PIXELS, -top * PIXELS);
                Glow(canvas, shape, 13, 9, new(255, 205, 70, 235));
                Glow(canvas, shape, 5, .8f, SKColors.White);
                using var inside = new SKPaint { BlendMode = SKBlendMode.DstOut };
                canvas.DrawBitmap(shape, 0, 0, SKSamplingOptions.Default, inside);
                // A breath of gold remains on the new part itself.
                using var gold = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(new(255, 214, 96, 46), SKBlendMode.SrcIn) };
                canvas.DrawBitmap(shape, 0, 0, SKSamplingOptions.Default, gold);
            });
        });
        output.Text("Stadium/outlines", GroundData.Json(new { width = GroundPictures.WIDTH, height = GroundPictures.HEIGHT, levels = boxes }));
    }

    private static void Glow(SKCanvas canvas, SKBitmap shape, float wide, float soft, SKColor colour)
    {
        using var grown = SKImageFilter.CreateDilate(wide, wide);
        using var blurred = SKImageFilter.CreateBlur(soft, soft, grown);
        using var paint = new SKPaint { ImageFilter = blurred, ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn) };
        canvas.DrawBitmap(shape, 0, 0, SKSamplingOptions.Default, paint);
    }

    /// <summary>The new parts alone, as nothing but their outline.</summary>
    private static SKBitmap Shape(int level)
    {
        var view = GroundPictures.SideOf(PIXELS);
        var mesh = new GroundBuilder(new GroundModel(level), Scale.Side).NewSince(new GroundModel(level - 1)).Mesh;
        using var scene = new Scene(mesh, null).Light(view, Vector3.Zero, 160, 512, 64);
        using var taken = scene.Paint(view, GroundPictures.WIDTH * PIXELS, GroundPictures.HEIGHT * PIXELS);
        return taken.Colours.Copy();
    }

    private static SKRectI Bounds(SKBitmap shape)
    {
        var pixels = shape.GetPixelSpan();
        int left = int.MaxValue, top = int.MaxValue, right = 0, bottom = 0;
        for (int y = 0; y < shape.Height; y++)
            for (int x = 0; x < shape.Width; x++)
            {
                if (pixels[(y * shape.Width + x) * 4 + 3] < 100) continue;
                (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
            }
        return new(left, top, right, bottom);
    }
}
