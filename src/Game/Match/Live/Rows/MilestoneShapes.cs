using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The band of light that sweeps over a row, and the discs of its badge.</summary>
public static class MilestoneShapes
{
    private const int SIZE = 64;

    /// <summary>The ring's width as a share of its diameter.</summary>
    private const float LINE = 1 / 9f;

    private static Sprite? light, ring, disc;

    /// <summary>Clear at both ends, full in the middle.</summary>
    public static Sprite Light => Kept(ref light, () => Make(SIZE, 1, (x, _) => MathF.Min(x, SIZE - x) / SIZE / .45f));

    public static Sprite Ring => Kept(ref ring, () => Round(1 - 2 * LINE));

    public static Sprite Disc => Kept(ref disc, () => Round(0));

    /// <param name="hole">As a share of the radius.</param>
    public static Sprite Round(float hole)
    {
        const float r = SIZE / 2f;
        return Make(SIZE, SIZE, (x, y) =>
        {
            float d = MathF.Sqrt((x - r) * (x - r) + (y - r) * (y - r));
            return Math.Clamp(r - d, 0, 1) * (hole > 0 ? Math.Clamp(d - r * hole, 0, 1) : 1);
        });
    }

    private static Sprite Kept(ref Sprite? kept, Func<Sprite> make) => kept is { Texture.Exists: true } there ? there : kept = make();

    private static Sprite Make(int width, int height, Func<float, float, float> alpha)
    {
        var pixels = new byte[width * height * 4];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                int at = (y * width + x) * 4;
                pixels[at] = pixels[at + 1] = pixels[at + 2] = 255;
                pixels[at + 3] = Color.Channel(alpha(x + .5f, y + .5f));
            }
        return new(Texture.FromPixels(width, height, pixels));
    }
}
