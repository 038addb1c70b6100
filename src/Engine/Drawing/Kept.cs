using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Pixels that were drawn once and are copied from then on. They are let go when they were not shown for a
/// while, when the page changes, and when memory runs low.
/// </summary>
internal sealed class KeptPixels
{
    private const long MOST_BYTES = 96 << 20;
    private const int PICTURES_UNSEEN = 3600;

    private static readonly List<KeptPixels> all = [];
    private static readonly SKPaint paint = new();
    private static long bytes;
    private static int picture;

    private readonly bool ofPage;
    private SKImage? image;
    private int seen;

    private KeptPixels(SKImage image, bool ofPage)
    {
        (this.image, this.ofPage, seen) = (image, ofPage, picture);
        bytes += image.Info.BytesSize64;
        all.Add(this);
    }

    public bool Exists => image != null;

    /// <summary>None when too much is kept already. Those of a page go with it; others may be shown by the next one, too.</summary>
    public static KeptPixels? Keep(SKImage image, bool ofPage = true)
    {
        while (bytes + image.Info.BytesSize64 > MOST_BYTES && all.MinBy(pixels => pixels.seen) is { } oldest && oldest.seen < picture - 1) oldest.LetGo();
        if (bytes + image.Info.BytesSize64 <= MOST_BYTES) return new(image, ofPage);
        image.Dispose();
        return null;
    }

    /// <summary>Copies the pixels to a place on the screen; between two pixels they are blended.</summary>
    public void Draw(SKCanvas canvas, float x, float y, float opacity = 1)
    {
        seen = picture;
        paint.Color = SKColors.White.WithAlpha(Color.Channel(opacity));
        canvas.Save();
        canvas.ResetMatrix();
        bool whole = x == MathF.Floor(x) && y == MathF.Floor(y);
        canvas.DrawImage(image!, x, y, new SKSamplingOptions(whole ? SKFilterMode.Nearest : SKFilterMode.Linear), paint);
        canvas.Restore();
    }

    public void LetGo()
    {
        if (image == null) return;
        bytes -= image.Info.BytesSize64;
        image.Dispose();
        image = null;
        all.Remove(this);
    }

    public static void Forget() { while (all.Count > 0) all[^1].LetGo(); }

    public static void PageGone()
    {
        for (int i = all.Count - 1; i >= 0; i--)
            if (all[i].ofPage) all[i].LetGo();
    }

    /// <summary>A new picture begins; true when something was let go.</summary>
    public static bool Tidy()
    {
        picture++;
        int before = all.Count;
        for (int i = all.Count - 1; i >= 0; i--)
            if (picture - all[i].seen > PICTURES_UNSEEN) all[i].LetGo();
        return all.Count < before;
    }
}

/// <summary>All that decides over the pixels of a large picture, but for its place.</summary>
internal readonly record struct PictureLook(SKImage? Image, Rect Rect, Rect Window, SKColor Color, Material? Material, int Version);

/// <summary>
/// A large picture that rests. Without a graphics card it takes ten times as long to scale it, and fifty times to
/// have a shader paint it, as to copy what was drawn before.
/// </summary>
internal sealed class RestingPicture
{
    /// <summary>Pixels below which copying gains nothing.</summary>
    public const float LEAST = 128 * 128;

    /// <summary>Pixels from which on several threads paint.</summary>
    private const int MANY = 1 << 16;

    private PictureLook look;
    private SKMatrix matrix;
    private SKRectI box, screen;
    private KeptPixels? kept;
    private bool isSolid;

    /// <summary>
    /// Copies the pixels of a graphic that looks and lies as it did last time, however much it fades; false if it has to
    /// be painted.
    /// </summary>
    public bool Draw(Painter painter, Graphic graphic, Color color, in PictureLook now)
    {
        var canvas = painter.Canvas;
        var at = canvas.TotalMatrix;
        if (now != look || at != matrix || painter.Screen != screen)
        {
            (look, matrix, screen) = (now, at, painter.Screen);
            kept?.LetGo();
            // What a shader paints is worth it at once: several threads do it.
            if (now.Material is not { Paints: true }) return false;
        }
        if (kept is not { Exists: true } && (kept = Make(painter, graphic, color.WithAlpha(1))) == null) return false;
        kept.Draw(canvas, box.Left, box.Top, color.a);
        if (!isSolid || box.Contains(canvas.DeviceClipBounds)) return true;
        // Of an opaque picture only whole pixels are kept; what its edges cover in part is painted.
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(new SKRect(box.Left, box.Top, box.Right, box.Bottom), SKClipOperation.Difference, antialias: false);
        canvas.SetMatrix(at);
        graphic.Paint(painter, color);
        canvas.Restore();
        return true;
    }

    private KeptPixels? Make(Painter painter, Graphic graphic, Color color)
    {
        var r = look.Rect;
        var covered = matrix.MapRect(new SKRect(r.x, r.y, r.Right, r.Top));
        box = SKRectI.Intersect(SKRectI.Ceiling(covered, outwards: true), screen);
        if (box.Width <= 0 || box.Height <= 0) return null;
        using var drawn = painter.Record(graphic, color, matrix);
        using var surface = SKSurface.Create(Painter.Info(box.Width, box.Height));
        Paint(drawn, surface);
        using var pixels = surface.PeekPixels();
        var inner = SKRectI.Intersect(SKRectI.Floor(covered, inwards: true), screen);
        isSolid = inner.Width > 0 && inner.Height > 0 && IsOpaque(pixels, inner.Left - box.Left, inner.Top - box.Top, inner.Width, inner.Height);
        if (!isSolid) return KeptPixels.Keep(surface.Snapshot());
        nint first = pixels.GetPixels(inner.Left - box.Left, inner.Top - box.Top);
        box = inner;
        return KeptPixels.Keep(SKImage.FromPixelCopy(Painter.Info(inner.Width, inner.Height, SKAlphaType.Opaque), first, pixels.RowBytes));
    }

    private void Paint(SKPicture drawn, SKSurface surface)
    {
        // Smooth slanted edges come out a little differently where a band begins.
        bool isPlain = look.Material is { Paints: true } && matrix.SkewX == 0;
        int bands = !isPlain || box.Width * box.Height < MANY ? 1 : Math.Min(Environment.ProcessorCount, 8);
        if (bands == 1) { Band(surface.Canvas, 0); return; }
        using var pixels = surface.PeekPixels();
        Parallel.For(0, bands, n =>
        {
            int top = box.Height * n / bands, bottom = box.Height * (n + 1) / bands;
            using var part = SKSurface.Create(Painter.Info(box.Width, bottom - top), pixels.GetPixels(0, top), pixels.RowBytes);
            Band(part.Canvas, top);
        });

        void Band(SKCanvas canvas, int top) { canvas.Translate(-box.Left, -box.Top - top); canvas.DrawPicture(drawn); }
    }

    private static unsafe bool IsOpaque(SKPixmap pixels, int left, int top, int width, int height)
    {
        for (int y = top; y < top + height; y++)
            foreach (uint pixel in new ReadOnlySpan<uint>((void*)pixels.GetPixels(left, y), width))
                if (pixel >> 24 != 255) return false;
        return true;
    }
}
