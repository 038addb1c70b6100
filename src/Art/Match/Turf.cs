using SkiaSharp;

namespace Kestova.Art;

/// <summary>The four surfaces of a pitch, the same wherever one is shown: from a chip 8 wide to a picture that fills the page.</summary>
public static class Turf
{
    public static readonly string[] Surfaces = ["green", "flat", "cracked", "mixed"];

    private static readonly Grain grain = new(88);
    private static readonly SKColor
        grass = Brush.Hex("#7DB957"), deepGrass = Brush.Hex("#5E9F46"), pale = Brush.Hex("#E9D8A8"), straw = Brush.Hex("#DCC58C"),
        dry = Brush.Hex("#CF9F5F"), burnt = Brush.Hex("#B9864A"), crack = Brush.Hex("#7C5430"), earth = Brush.Hex("#D8BB7E"), yellowed = Brush.Hex("#B9BC6C");

    /// <summary>The colour at a place of the strip, in metres from its middle: u across, v along.</summary>
    public static SKColor At(string surface, double u, double v)
    {
        double fine = grain.Smooth(u * 9, v * 7) - .5, soft = grain.Smooth(u * 1.3 + 40, v * .9 + 40);
        // Roller and mower leave bands along the strip.
        double band = Math.Sin(u * 6.2) > 0 ? .5 : -.5;
        switch (surface)
        {
            case "green": return Brush.Mix(Brush.Mix(grass, deepGrass, Math.Clamp(soft * 1.1 + fine * .5, 0, 1)), earth, Worn(v) * .55);
            case "flat": return Brush.Mix(pale, straw, Math.Clamp(.3 + fine * .35 + band * .22 + Worn(v) * .5, 0, 1));
            case "cracked":
                return Brush.Mix(Brush.Mix(dry, burnt, Math.Clamp(soft * .7 + fine * .5, 0, 1)), crack, Cracks(u, v, 1.35, 1));
            default:
                // Grass thins out into bare earth: yellowed first, then single tufts.
                double lush = Patches(u, v) + .1 * Tufts(u, v), green = Soft((lush - .44) / .17), thin = Soft((lush - .33) / .16);
                double side = Plates(u, v, 1.5);
                var bare = Brush.Mix(Brush.Mix(straw, dry, Math.Clamp(soft * .8 + fine * .4, 0, 1)), crack, Math.Clamp((.04 - side) / .04, 0, 1) * .5 * (1 - thin));
                return Brush.Mix(Brush.Mix(bare, yellowed, thin * .75), Brush.Mix(grass, deepGrass, soft), green);
        }
    }

    /// <summary>A surface that the groundsmen are still working towards: strength 1 shows it whole.</summary>
    public static SKColor Prepared(string surface, double strength, double u, double v)
    {
        double fine = grain.Smooth(u * 9, v * 7) - .5, soft = grain.Smooth(u * 1.5 + 90, v * 1.1 + 90);
        var plain = Brush.Mix(earth, straw, Math.Clamp(soft + fine * .6, 0, 1));
        switch (surface)
        {
            case "green":
                // Grass closes from single tufts to a full sward.
                double sward = Math.Clamp((strength * 1.5 - .22 - grain.Smooth(u * 3.1 + 11, v * 2.6 + 5) - fine * .5) * 5, 0, 1);
                return Brush.Mix(plain, At("green", u, v * .4), sward);
            case "flat":
                // Each pass of the roller leaves it paler and smoother.
                double rolled = Math.Sin(u * 5.6) > 0 ? .1 * strength : 0;
                return Brush.Light(Brush.Mix(Brush.Mix(plain, burnt, .3 * (1 - strength) + .5 * (1 - strength) * Math.Max(0, fine)), pale, strength), rolled);
            case "cracked":
                var tone = Brush.Mix(Brush.Mix(plain, dry, strength), burnt, Math.Clamp(soft * .7 * strength + fine * .4, 0, 1));
                return Brush.Mix(tone, crack, Cracks(u, v, 1.35, strength));
            default: return At("mixed", u, v);
        }
    }

    /// <summary>Where the grass has held, from 0 to 1: large patches with ragged shores.</summary>
    private static double Patches(double u, double v) =>
        .66 * grain.Smooth(u * .85 + v * .14 + 7, v * .4 - u * .2 + 3) + .24 * grain.Smooth(u * 1.9 - v * .5 + 60, v * 1.1 + u * .6 + 20) + .1 * grain.Smooth(u * 4.3 + v * 1.7, v * 3.1 - u * 2);

    private static double Tufts(double u, double v) => grain.Smooth(u * 11 + v * 5, v * 9 - u * 6) - .5;

    private static double Soft(double share) { double t = Math.Clamp(share, 0, 1); return t * t * (3 - 2 * t); }

    private static double Worn(double v) => Math.Clamp(1 - Math.Abs(Math.Abs(v) - 9) / 2.2, 0, 1);

    /// <summary>How deep a place lies in a crack, from 0 to 1: ragged lines that gape here and close there, with finer ones branching off.</summary>
    /// <param name="dry">how far the earth has dried: cracks grow longer and wider with it</param>
    private static double Cracks(double u, double v, double size, double dry)
    {
        double Bend(double much, double often, int which) => much * (grain.Smooth(u * often + which, v * often + which) - .5);
        double x = u + Bend(.32, 1.9, 20) + Bend(.1, 5.5, 50), y = v + Bend(.32, 1.9, 80) + Bend(.1, 5.5, 110);
        double gape = grain.Smooth(u * 1.3 + 140, v * 1.1 + 140), branch = grain.Smooth(u * 1.7 + 170, v * 1.5 + 170);
        double Line(double edge, double width) => width <= 0 ? 0 : Math.Clamp((width - edge) / .035, 0, 1);
        return Math.Max(Line(Plates(x, y, size), .16 * (gape - .55 + .5 * dry)), .7 * Line(Plates(x + 31, y + 17, size * .55), .12 * (branch - .93 + .5 * dry)));
    }

    /// <summary>Plates of dried mud: how far the nearest edge of one is.</summary>
    private static double Plates(double u, double v, double size)
    {
        u /= size; v /= size;
        int iu = (int)Math.Floor(u), iv = (int)Math.Floor(v);
        double first = 9, second = 9;
        for (int y = iv - 1; y <= iv + 1; y++)
            for (int x = iu - 1; x <= iu + 1; x++)
            {
                double du = x + .15 + .7 * grain.At(x, y + 500) - u, dv = y + .15 + .7 * grain.At(x, y + 900) - v, d = Math.Sqrt(du * du + dv * dv);
                if (d < first) (first, second) = (d, first); else if (d < second) second = d;
            }
        return (second - first) * size;
    }

    /// <summary>Fills a rectangle with a surface.</summary>
    /// <param name="across">metres across the rectangle</param>
    /// <param name="along">metres along it</param>
    public static void Fill(SKCanvas canvas, SKRectI box, string surface, double across, double along) =>
        Fill(canvas, box, (s, t) => At(surface, s * across, t * along));

    /// <param name="tone">the colour at a place, both shares from -.5 to .5</param>
    public static void Fill(SKCanvas canvas, SKRectI box, Func<double, double, SKColor> tone)
    {
        using var picture = new SKBitmap(new SKImageInfo(box.Width, box.Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var pixels = new byte[box.Width * box.Height * 4];
        Parallel.For(0, box.Height, y =>
        {
            for (int x = 0; x < box.Width; x++)
            {
                double s = (x + .5) / box.Width - .5, t = (y + .5) / box.Height - .5;
                var colour = tone(s, t);
                int at = (y * box.Width + x) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (colour.Red, colour.Green, colour.Blue, 255);
            }
        });
        System.Runtime.InteropServices.Marshal.Copy(pixels, 0, picture.GetPixels(), pixels.Length);
        canvas.DrawBitmap(picture, box.Left, box.Top, SKSamplingOptions.Default);
    }
}
