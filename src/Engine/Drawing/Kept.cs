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
    private static int picture, madeIn;

    private readonly bool ofPage;
    private SKImage? image;
    private int seen;

    private KeptPixels(SKImage image, bool ofPage)
    {
        (this.image, this.ofPage, seen, madeIn) = (image, ofPage, picture, picture);
        bytes += image.Info.BytesSize64;
        all.Add(this);
    }

    public bool Exists => image != null;

    /// <summary>Whether others had pixels made for this same picture; what can wait leaves it to the next one, or there'd be a pause.</summary>
    public static bool MadeNow => madeIn == picture;

    /// <summary>None when too much is kept already. Those of a page go with it; others may be shown by the next one, too.</summary>
    public static KeptPixels? Keep(SKImage image, bool ofPage = true)
    {
        while (bytes + image.Info.BytesSize64 > MOST_BYTES && all.MinBy(pixels => pixels.seen) is { } oldest && oldest.seen < picture - 1) oldest.LetGo();
        if (bytes + image.Info.BytesSize64 <= MOST_BYTES) return new(image, ofPage);
        image.Dispose();
        return null;
    }

    /// <summary>Multiplies the screen by the pixels, or adds them; false when the light has to be painted.</summary>
    public bool Shine(Painter painter, int x, int y, SKBlendMode blend, float opacity)
    {
        seen = picture;
        return !painter.InLayer && LightBlend.Draw(painter.Canvas, image!, x, y, blend, opacity);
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
    private SKMatrix matrix, last;
    private SKRectI box, area, screen;
    private KeptPixels? kept;
    private bool isSolid, isWhole;

    /// <summary>
    /// Copies the pixels of a graphic that looks as it did last time, however much it fades, also while it slides; false
    /// if it has to be painted.
    /// </summary>
    public bool Draw(Painter painter, Graphic graphic, Color color, in PictureLook now)
    {
        var canvas = painter.Canvas;
        var at = canvas.TotalMatrix;
        bool lies = at == last, isNew = now != look || !IsSlid(last, at) || painter.Screen != screen;
        last = at;
        if (isNew)
        {
            (look, screen) = (now, painter.Screen);
            kept?.LetGo();
            // What a shader paints is worth it at once: several threads do it.
            if (now.Material is not { Paints: true }) return false;
        }
        float x = at.TransX - matrix.TransX, y = at.TransY - matrix.TransY;
        if (kept is not { Exists: true } || !isWhole && !Slid(area, x, y).Contains(screen) || lies && (x, y) != (0, 0) && !KeptPixels.MadeNow)
        {
            kept?.LetGo();
            (matrix, area, x, y) = (at, screen, 0, 0);
            // What slides will soon show parts that are out of sight now.
            if (!lies && !isNew) area.Inflate(screen.Width / 2, screen.Height / 2);
            if ((kept = Make(painter, graphic, color.WithAlpha(1))) == null) return false;
        }
        if (now.Material is { NeedsBelow: true } light) return kept.Shine(painter, box.Left + Round(x), box.Top + Round(y), light.Blend, color.a);
        if (!isSolid) { kept.Draw(canvas, box.Left + x, box.Top + y, color.a); return true; }
        var solid = Slid(box, x, y);
        kept.Draw(canvas, solid.Left, solid.Top, color.a);
        if (solid.Contains(canvas.DeviceClipBounds)) return true;
        // Of an opaque picture only whole pixels are kept; what its edges cover in part is painted.
        canvas.Save();
        canvas.ResetMatrix();
        canvas.ClipRect(new SKRect(solid.Left, solid.Top, solid.Right, solid.Bottom), SKClipOperation.Difference, antialias: false);
        canvas.SetMatrix(at);
        graphic.Paint(painter, color);
        canvas.Restore();
        return true;
    }

    private static int Round(float value) => (int)MathF.Round(value);

    private static SKRectI Slid(SKRectI rect, float x, float y) => SKRectI.Create(rect.Left + Round(x), rect.Top + Round(y), rect.Width, rect.Height);

    /// <summary>Whether one lies at most elsewhere than the other.</summary>
    private static bool IsSlid(SKMatrix a, SKMatrix b) => (a.ScaleX, a.SkewX, a.SkewY, a.ScaleY) == (b.ScaleX, b.SkewX, b.SkewY, b.ScaleY);

    private KeptPixels? Make(Painter painter, Graphic graphic, Color color)
    {
        var r = look.Rect;
        var covered = matrix.MapRect(new SKRect(r.x, r.y, r.Right, r.Top));
        var all = SKRectI.Ceiling(covered, outwards: true);
        box = SKRectI.Intersect(all, area);
        isWhole = box == all;
        if (box.Width <= 0 || box.Height <= 0) return null;
        using var drawn = painter.Record(graphic, color, matrix);
        using var surface = SKSurface.Create(Painter.Info(box.Width, box.Height));
        Paint(drawn, surface);
        using var pixels = surface.PeekPixels();
        var inner = SKRectI.Intersect(SKRectI.Floor(covered, inwards: true), area);
        isSolid = look.Material is not { NeedsBelow: true } && inner.Width > 0 && inner.Height > 0 && IsOpaque(pixels, inner.Left - box.Left, inner.Top - box.Top, inner.Width, inner.Height);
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

        void Band(SKCanvas canvas, int top)
        {
            // What multiplies is painted on white: then it shows its factors.
            if (look.Material?.Blend == SKBlendMode.Modulate) canvas.Clear(SKColors.White);
            canvas.Translate(-box.Left, -box.Top - top);
            canvas.DrawPicture(drawn);
        }
    }

    private static unsafe bool IsOpaque(SKPixmap pixels, int left, int top, int width, int height)
    {
        for (int y = top; y < top + height; y++)
            foreach (uint pixel in new ReadOnlySpan<uint>((void*)pixels.GetPixels(left, y), width))
                if (pixel >> 24 != 255) return false;
        return true;
    }
}
