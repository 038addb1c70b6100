using System.Numerics;
using System.Text.Json;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>
/// Pictures that hold numbers for the wet ground: which patches dry first, how deep each puddle is, and when the
/// roller sweeps each point.
/// </summary>
internal static class RainPictures
{
    private const int FIELD = 256, POOL = 128;
    private const float TRAIL = 12;

    public static void Paint(Output output)
    {
        using var ground = JsonDocument.Parse(Assets.Text("no_atlas/rain/ground/ground.json"));
        using var sopper = JsonDocument.Parse(Assets.Text("no_atlas/rain/sopper/sopper.json"));
        Data(output, "no_atlas/rain/ground/patches", FIELD, p => new(Math.Clamp((Cloudy(Bent(p * 5), 4) - .5f) * 2.1f + .5f, 0, 1), 0));
        int seed = 0;
        foreach (var puddle in ground.RootElement.GetProperty("puddles").EnumerateArray())
        {
            var shift = new Vector2(++seed * 19.7f, seed * 7.3f);
            Data(output, "no_atlas/rain/ground/" + puddle.GetProperty("name").GetString(), POOL, p => new(Depth(p * 2 - Vector2.One, shift), 0));
        }
        float extent = sopper.RootElement.GetProperty("sweep").GetProperty("extent").GetSingle();
        Vector2[] lap = [.. sopper.RootElement.GetProperty("lap").GetProperty("points").EnumerateArray().Select(point => new Vector2(point[0].GetSingle(), point[1].GetSingle()))];
        Data(output, "no_atlas/rain/sopper/sweep", FIELD, p => Swept((p * 2 - Vector2.One) * extent, lap));
    }

    /// <summary>Shallow at a shore with bays and tongues, deep in the middle.</summary>
    private static float Depth(Vector2 p, Vector2 shift)
    {
        float shore = .76f + .52f * (Cloudy(p * 1.5f + shift, 2) - .5f) * 2, r = new Vector2(p.X, p.Y * 1.45f).Length() / MathF.Max(shore, .2f);
        return Math.Clamp((1 - r) * 1.25f + .1f * (Cloudy(p * 2 + shift, 2) - .5f), 0, .99f) * Math.Clamp((1 - p.Length()) * 8, 0, 1);
    }

    /// <summary>The share of the lap at which the roller comes by, and how much of its width touches the point; y runs down.</summary>
    private static Vector2 Swept(Vector2 p, Vector2[] lap)
    {
        float far = 0, at = 0, nearest = float.MaxValue;
        for (int i = 1; i < lap.Length; i++)
        {
            var way = lap[i] - lap[i - 1];
            float length = way.Length(), along = Math.Clamp(Vector2.Dot(p - lap[i - 1], way) / (length * length), 0, 1), distance = Vector2.Distance(p, lap[i - 1] + way * along);
            if (distance < nearest) (nearest, at) = (distance, far + along * length);
            far += length;
        }
        return new(at / far, Math.Clamp((TRAIL - nearest) / 4, 0, 1));
    }

    /// <param name="paint">Red and green of a point, 0 to 1 from the upper left corner.</param>
    private static void Data(Output output, string path, int side, Func<Vector2, Vector2> paint)
    {
        using var picture = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        for (int y = 0; y < side; y++)
            for (int x = 0; x < side; x++)
            {
                var value = paint(new Vector2(x + .5f, y + .5f) / side);
                picture.SetPixel(x, y, new SKColor((byte)MathF.Round(value.X * 255), (byte)MathF.Round(value.Y * 255), 0));
            }
        output.Png(path, picture);
    }

    /// <summary>Pushes a point aside by noise, so that nothing runs straight.</summary>
    private static Vector2 Bent(Vector2 p) => p + 1.1f * new Vector2(Noise(p * .9f + new Vector2(31, 7)), Noise(p * .9f + new Vector2(3, 57)));

    /// <summary>Soft noise from 0 to 1, of several sizes laid over one another, each turned against the last.</summary>
    private static float Cloudy(Vector2 p, int octaves)
    {
        float sum = 0, weight = .5f, all = 0;
        for (int i = 0; i < octaves; i++)
        {
            sum += weight * Noise(p + new Vector2(i * 13.1f, i * 5.7f));
            all += weight;
            weight *= .55f;
            p = new Vector2(.8f * p.X - .6f * p.Y, .6f * p.X + .8f * p.Y) * 2.03f;
        }
        return sum / all;
    }

    private static float Noise(Vector2 p)
    {
        float x = MathF.Floor(p.X), y = MathF.Floor(p.Y), u = p.X - x, v = p.Y - y;
        u = u * u * (3 - 2 * u);
        v = v * v * (3 - 2 * v);
        float top = Dice(x, y) + (Dice(x + 1, y) - Dice(x, y)) * u, foot = Dice(x, y + 1) + (Dice(x + 1, y + 1) - Dice(x, y + 1)) * u;
        return top + (foot - top) * v;
    }

    private static float Dice(float x, float y)
    {
        uint h = (uint)((int)x * 374761393 + (int)y * 668265263);
        h = (h ^ (h >> 13)) * 1274126177;
        return ((h ^ (h >> 16)) & 0xFFFF) / 65535f;
    }
}
