using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// What a window shows around the game's area, and dims with the page: a still picture beside it. Bars above and below stay in the
/// page's own colour.
/// </summary>
public static class Surroundings
{
    // The picture at the window's size; made anew only with another window or picture.
    private static SKImage? fitted;
    private static (Texture? Of, int Width, int Height) fittedTo;

    /// <summary>None leaves the clear colour.</summary>
    public static Texture? Picture { get; set { if (field != value) Stage.PictureChanged(); field = value; } }

    /// <summary>Lies over the picture, as a popup's shade does over the page.</summary>
    public static Color Veil { get; set { if (!field.Equals(value)) Stage.PictureChanged(); field = value; } }

    internal static void Paint(SKCanvas canvas, int width, int height, in GameArea area)
    {
        if (Picture?.Image == null || (area.Width >= width && area.Height >= height)) return;
        int saved = canvas.Save();
        canvas.ClipRect(SKRect.Create(area.X, area.Y, area.Width, area.Height), SKClipOperation.Difference);
        if (area.Width < width) canvas.DrawImage(Fitted(width, height), 0, 0, SKSamplingOptions.Default);
        if (Veil.a > 0) canvas.DrawColor(Tints.Plain(Veil), SKBlendMode.SrcOver);
        canvas.RestoreToCount(saved);
    }

    private static SKImage Fitted(int width, int height)
    {
        if (fitted != null && fittedTo == (Picture, width, height)) return fitted;
        fitted?.Dispose();
        fittedTo = (Picture, width, height);
        var image = Picture!.Image!;
        float scale = MathF.Max((float)width / image.Width, (float)height / image.Height), w = image.Width * scale, h = image.Height * scale;
        using var surface = SKSurface.Create(Painter.Info(width, height, SKAlphaType.Opaque));
        surface.Canvas.DrawImage(image, SKRect.Create((width - w) / 2, (height - h) / 2, w, h), new SKSamplingOptions(SKCubicResampler.Mitchell));
        return fitted = surface.Snapshot();
    }
}
