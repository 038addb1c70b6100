using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// When a page or a popup goes, the last picture fades over the new one. Only a window shows it: it is no part of the stage, so
/// taps go through it, and pictures that are taken don't have it.
/// </summary>
public static class Afterimage
{
    private const double SECONDS = .12;

    /// <summary>How far it has faded when the new picture is first seen. That one is as strong from the start, or a slow page would seem to come later.</summary>
    private const double BEGINS = .035;

    private static SKImage? picture;
    private static double age;

    /// <summary>How to get at what the window shows; set by whoever shows afterimages.</summary>
    public static Func<SKImage?>? Source { get; set; }

    /// <summary>Keeps what is shown, before it changes.</summary>
    internal static void Keep()
    {
        // Of all that goes in one frame, the first still saw the whole picture.
        if (Source == null || SystemMotion.IsReduced || (picture != null && age == 0)) return;
        var shown = Source();
        Drop();
        picture = shown;
    }

    /// <summary>Lies over the new picture, which has just been painted.</summary>
    public static void Paint(SKCanvas canvas)
    {
        if (picture == null) return;
        age = age == 0 ? BEGINS : age + StageClock.RealDelta;
        if (age >= SECONDS || canvas.DeviceClipBounds.Size != picture.Info.Size) { Drop(); return; }
        double left = 1 - age / SECONDS;
        using var paint = new SKPaint { ColorF = new(0, 0, 0, (float)(left * left)) };
        canvas.DrawImage(picture, 0, 0, SKSamplingOptions.Default, paint);
        Stage.PictureChanged();
    }

    public static void Drop()
    {
        picture?.Dispose();
        (picture, age) = (null, 0);
    }
}
