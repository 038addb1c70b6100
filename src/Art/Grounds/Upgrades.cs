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
        output.Json("Stadium/outlines", new { width = GroundPictures.WIDTH, height = GroundPictures.HEIGHT, levels = boxes });
    }

    private static void Glow(SKCanvas canvas, SKBitmap shape, int wide, float soft, SKColor colour)
    {
        using var grown = Grown(shape, wide);
        using var blurred = SKImageFilter.CreateBlur(soft, soft);
        using var paint = new SKPaint { ImageFilter = blurred, ColorFilter = SKColorFilter.CreateBlendMode(colour, SKBlendMode.SrcIn) };
        canvas.DrawBitmap(grown, -wide, -wide, SKSamplingOptions.Default, paint);
    }

    /// <summary>The shape as an outline that reaches so much further to every side; so much larger is its picture.</summary>
    private static SKBitmap Grown(SKBitmap shape, int by)
    {
        int width = shape.Width, height = shape.Height, row = width + 2 * by;
        var pixels = shape.GetPixelSpan();
        var grown = new SKBitmap(new SKImageInfo(row, height + 2 * by, SKColorType.Alpha8, SKAlphaType.Premul));
        var alpha = new byte[grown.ByteCount];
        // It lies in the lower right corner, and grows to the left and up.
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++) alpha[(y + 2 * by) * row + x + 2 * by] = pixels[(y * width + x) * 4 + 3];
        Spread(alpha, 1, 2 * by + 1);
        Spread(alpha, row, 2 * by + 1);
        System.Runtime.InteropServices.Marshal.Copy(alpha, 0, grown.GetPixels(), alpha.Length);
        return grown;
    }

    /// <summary>Each place takes the most of so many places, of which it is the first: twice as many after every round.</summary>
    private static void Spread(Span<byte> places, int step, int count)
    {
        for (int known = 1; known < count; known = Math.Min(known * 2, count))
        {
            int next = Math.Min(known, count - known) * step, at = 0;
            for (; at + next + Vector<byte>.Count <= places.Length; at += Vector<byte>.Count)
                Vector.Max(new Vector<byte>(places[at..]), new Vector<byte>(places[(at + next)..])).CopyTo(places[at..]);
            for (; at + next < places.Length; at++) places[at] = Math.Max(places[at], places[at + next]);
        }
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
        int left = int.MaxValue, top = int.MaxValue, right = 0, bottom = 0, width = shape.Width, height = shape.Height;
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                if (pixels[(y * width + x) * 4 + 3] < 100) continue;
                (left, top, right, bottom) = (Math.Min(left, x), Math.Min(top, y), Math.Max(right, x + 1), Math.Max(bottom, y + 1));
            }
        return new(left, top, right, bottom);
    }
}
