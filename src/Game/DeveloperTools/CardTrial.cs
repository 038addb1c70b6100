using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>Draws the same moment of each page in memory and by the graphics card. Only edges may differ: each does them in its own way.</summary>
public static class CardTrial
{
    /// <summary>Differences of a channel that nobody sees, and the share of a picture's points that may still be off.</summary>
    private const int UNSEEN = 24;
    private const double MOST = .0005;

    /// <summary>The pages that look different, each with its share; both pictures of these lie in the folder.</summary>
    public static List<string> Run(HeadlessHost host, CardSurface card, string folder)
    {
        Directory.CreateDirectory(folder);
        List<string> bad = [];
        foreach (string page in Pages.Names.Order().ToArray())
        {
            PageVisits.Open(page);
            host.Run(2);
            using var memory = host.Snapshot();
            using var drawn = host.Snapshot(card.Surface);
            double share = BeyondEdges(memory, drawn);
            if (share <= MOST) continue;
            bad.Add($"{page} ({share:0.0%})");
            Write(page + " - memory", memory);
            Write(page + " - card", drawn);
        }
        return bad;

        void Write(string name, SKImage picture)
        {
            using var data = picture.Encode(SKEncodedImageFormat.Png, 100);
            File.WriteAllBytes(Path.Combine(folder, name + ".png"), data.ToArray());
        }
    }

    /// <summary>The share of points whose colour lies outside of what the other picture has in and around their place.</summary>
    private static double BeyondEdges(SKImage one, SKImage other)
    {
        using SKPixmap a = one.PeekPixels(), b = other.PeekPixels();
        ReadOnlySpan<byte> from = a.GetPixelSpan(), to = b.GetPixelSpan();
        int off = 0;
        for (int y = 1; y < a.Height - 1; y++)
            for (int x = 1; x < a.Width - 1; x++)
                for (int channel = 0; channel < 3; channel++)
                {
                    int value = to[y * b.RowBytes + x * 4 + channel], least = 255, most = 0;
                    for (int near = 0; near < 9; near++)
                    {
                        int there = from[(y + near / 3 - 1) * a.RowBytes + (x + near % 3 - 1) * 4 + channel];
                        (least, most) = (Math.Min(least, there), Math.Max(most, there));
                    }
                    if (value >= least - UNSEEN && value <= most + UNSEEN) continue;
                    off++;
                    break;
                }
        return off / ((double)a.Width * a.Height);
    }
}
