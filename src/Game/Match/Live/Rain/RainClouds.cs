using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The eight clouds of a rainy sky: where they stand, and their pictures, painted of soft puffs. The pixels can
/// be painted ahead on a worker; the pictures go when the last sky that shows them does.
/// </summary>
public static class RainClouds
{
    /// <param name="x">For a side cloud how far its outer edge lies inside the page, for a top one its left edge from the page's middle.</param>
    /// <param name="side">-1 left, 0 top, 1 right.</param>
    public readonly record struct Cloud(float x, float y, float w, int side);

    public static readonly Cloud[] CLOUDS =
    [
        new(-22, 112, 108, -1), new(-34, 200, 124, -1), new(-20, 294, 102, -1), new(-26, 102, 114, 1),
        new(-32, 216, 118, 1), new(-22, 304, 104, 1), new(-98.5f, 72, 100, 0), new(21.5f, 64, 108, 0),
    ];

    /// <summary>A cloud's picture goes beyond its box by a margin, and has so many pixels in a unit.</summary>
    public const float MARGIN = 8, PIXELS = 2, TALL = .75f;

    /// <summary>Shares of a puff's radius: it is thick as far as the first, and gone at the second. With harder edges each would show through the next.</summary>
    private const float THICK = .35f, THIN = 1.12f;

    private static readonly Vector3[] PUFF = [new(242, 245, 247), new(203, 211, 218), new(152, 164, 174)];
    private static readonly Color SHADE = Color.Bytes(16, 23, 30);

    private static Task<byte[][]>? painting;
    private static Texture[]? pictures;
    private static int users;
    private static Texture? shade, shadeBeside;

    public static bool paintedAhead => painting != null;

    public static void PaintAhead() { if (pictures == null) painting ??= Task.Run(PaintAll); }

    public static void ForgetUnused() => painting = null;

    /// <summary>The pictures, until <see cref="Release"/> was called as often.</summary>
    public static Texture[] Take()
    {
        users++;
        if (pictures != null) return pictures;
        byte[][]? painted = null;
        try { painted = painting?.GetAwaiter().GetResult(); }
        catch (Exception error) { Log.Exception(error, "clouds"); }
        painting = null;
        painted ??= PaintAll();
        return pictures = [.. painted.Select((pixels, i) => Picture(pixels, CLOUDS[i].w))];
    }

    public static void Release()
    {
        if (--users > 0 || pictures == null) return;
        foreach (var texture in pictures) texture.Dispose();
        pictures = null;
    }

    /// <summary>Centre and radius of each puff of a cloud, from its upper left corner, y down; always the same ones.</summary>
    public static List<Vector3> Puffs(int seed, float w)
    {
        var random = new DrsAnswer.Random(DrsAnswer.Hash("cloud:" + seed));
        List<Vector3> puffs = [new(.5f, .37f, .28f)];
        for (int i = 0; i < 7; i++)
        {
            double angle = i / 7.0 * 2 * Math.PI + .6 * random.Next(), reach = .2 + .08 * random.Next();
            puffs.Add(new((float)(.5 + Math.Cos(angle) * reach * 1.3), (float)(.37 + Math.Sin(angle) * reach * .85), (float)(.12 + .08 * random.Next())));
        }
        return puffs.ConvertAll(puff => puff * w);
    }

    private static (int Across, int Down) Size(float w) =>
        ((int)MathF.Ceiling((w + 2 * MARGIN) * PIXELS), (int)MathF.Ceiling((TALL * w + 2 * MARGIN) * PIXELS));

    private static byte[][] PaintAll() => [.. CLOUDS.Select((cloud, i) => Pixels(Puffs(i, cloud.w), cloud.w))];

    private static Texture Picture(byte[] pixels, float w)
    {
        var (across, down) = Size(w);
        var texture = Texture.FromPixels(across, down, pixels);
        texture.Mipmaps = false;
        return texture;
    }

    private static byte[] Pixels(List<Vector3> puffs, float w)
    {
        var (across, down) = Size(w);
        var pixels = new byte[across * down * 4];
        for (int j = 0; j < down; j++)
            for (int i = 0; i < across; i++)
            {
                float px = (i + .5f) / PIXELS - MARGIN, py = (down - .5f - j) / PIXELS - MARGIN, alpha = 0;
                var colour = Vector3.Zero;
                foreach (var puff in puffs)
                {
                    float dx = px - puff.X, dy = py - puff.Y, cover = RainGround.Smooth(THIN, THICK, MathF.Sqrt(dx * dx + dy * dy) / puff.Z);
                    if (cover <= 0) continue;
                    colour = colour * (1 - cover) + Lit(dx, dy, puff.Z) * cover;
                    alpha = cover + alpha * (1 - cover);
                }
                int at = (j * across + i) * 4;
                if (alpha <= .0001f) continue;
                colour = Vector3.Min(colour / alpha, new(255));
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (Channel(colour.X), Channel(colour.Y), Channel(colour.Z), Channel(alpha * 255));
            }
        return pixels;

        static byte Channel(float value) => (byte)Math.Clamp(MathF.Round(value), 0, 255);
    }

    /// <summary>Light falls on a puff from above and the left.</summary>
    private static Vector3 Lit(float dx, float dy, float r)
    {
        dx += .24f * r;
        dy += .36f * r;
        float q = MathF.Sqrt(dx * dx + dy * dy) / (1.56f * r);
        return q < .55f ? Vector3.Lerp(PUFF[0], PUFF[1], q / .55f) : Vector3.Lerp(PUFF[1], PUFF[2], Math.Clamp((q - .55f) / .45f, 0, 1));
    }

    /// <summary>Darkest along the top and both sides, clear towards the foot.</summary>
    public static Texture Shade => shade is { Exists: true } made ? made : shade = Shaded(x => Math.Clamp(1 - MathF.Min(x, 1 - x) / .24f, 0, 1), _ => 1);

    /// <summary>Goes on from the shade's edge, and fades out.</summary>
    public static Texture ShadeBeside => shadeBeside is { Exists: true } made ? made : shadeBeside = Shaded(_ => 1, x => 1 - x);

    /// <param name="sideAt">How close to a side a point across is.</param>
    private static Texture Shaded(Func<float, float> sideAt, Func<float, float> shows)
    {
        const int across = 50, down = 40;
        var pixels = new byte[across * down * 4];
        for (int r = 0; r < down; r++)
            for (int c = 0; c < across; c++)
            {
                float a = 1 - (r + .5f) / down, x = (c + .5f) / across;
                float fade = Math.Clamp((1 - a) / .22f, 0, 1), top = .5f * Math.Clamp(1 - a / .36f, 0, 1);
                Color32 pixel = SHADE.WithAlpha(shows(x) * fade * (top + (1 - top) * .6f * sideAt(x)));
                int at = (r * across + c) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (pixel.r, pixel.g, pixel.b, pixel.a);
            }
        return Texture.FromPixels(across, down, pixels);
    }
}
