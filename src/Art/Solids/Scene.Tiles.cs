using System.Numerics;

namespace Kestova.Art;

// What is seen: the picture is worked out in tiles, and in each the nearest triangle is found.
public sealed partial class Scene
{
    /// <summary>Samples along each side of a pixel. Each looks at another part of the sky and of the sun's disc: together they are smooth.</summary>
    private const int FINE = 4, SAMPLES = FINE * FINE, TILE = 64;

    /// <summary>The triangles that touch each tile, one tile after the other.</summary>
    private readonly record struct Bins(int[] Starts, int[] Items)
    {
        public ReadOnlySpan<int> Of(int tile) => Items.AsSpan(Starts[tile], Starts[tile + 1] - Starts[tile]);
    }

    private static Bins Sorted(Vector3[] corners, int across, int down)
    {
        var starts = new int[across * down + 1];
        (int X0, int X1, int Y0, int Y1) Box(int i)
        {
            Vector3 low = Vector3.Min(corners[i], Vector3.Min(corners[i + 1], corners[i + 2])) / TILE, high = Vector3.Max(corners[i], Vector3.Max(corners[i + 1], corners[i + 2])) / TILE;
            return (Math.Max(0, (int)MathF.Floor(low.X)), Math.Min(across - 1, (int)MathF.Floor(high.X)), Math.Max(0, (int)MathF.Floor(low.Y)), Math.Min(down - 1, (int)MathF.Floor(high.Y)));
        }
        for (int i = 0; i < corners.Length; i += 3)
        {
            var (x0, x1, y0, y1) = Box(i);
            for (int y = y0; y <= y1; y++) for (int x = x0; x <= x1; x++) starts[y * across + x + 1]++;
        }
        for (int i = 1; i < starts.Length; i++) starts[i] += starts[i - 1];
        var items = new int[starts[^1]];
        var at = starts.AsSpan(0, starts.Length - 1).ToArray();
        for (int i = 0; i < corners.Length; i += 3)
        {
            var (x0, x1, y0, y1) = Box(i);
            for (int y = y0; y <= y1; y++) for (int x = x0; x <= x1; x++) items[at[y * across + x]++] = i / 3;
        }
        return new(starts, items);
    }

    /// <summary>The nearest triangle at each sample of one tile.</summary>
    private sealed class Samples
    {
        private const int SIDE = TILE * FINE;
        private readonly float[] near = new float[SIDE * SIDE];
        private readonly int[] nearest = new int[SIDE * SIDE];

        /// <summary>The triangle at a sample, or -1.</summary>
        public int At(int x, int y) => nearest[y * SIDE + x];

        /// <summary>The triangle that fills a whole pixel, or -1.</summary>
        public int Single(int x, int y)
        {
            int at = y * FINE * SIDE + x * FINE, index = nearest[at];
            for (int row = 0; row < FINE; row++)
                if (nearest.AsSpan(at + row * SIDE, FINE).ContainsAnyExcept(index)) return -1;
            return index;
        }

        public void Clear()
        {
            Array.Fill(near, float.MinValue);
            Array.Fill(nearest, -1);
        }

        public void Draw(ReadOnlySpan<Vector3> corners, int triangle, int left, int top)
        {
            var from = new Vector3(left, top, 0);
            var size = new Vector3(FINE, FINE, 1);
            Vector3 a = (corners[0] - from) * size, b = (corners[1] - from) * size, c = (corners[2] - from) * size;
            int y0 = Math.Max(0, (int)MathF.Ceiling(Math.Min(a.Y, Math.Min(b.Y, c.Y)) - .5f)), y1 = Math.Min(SIDE - 1, (int)MathF.Floor(Math.Max(a.Y, Math.Max(b.Y, c.Y)) - .5f));
            int x0 = Math.Max(0, (int)MathF.Ceiling(Math.Min(a.X, Math.Min(b.X, c.X)) - .5f)), x1 = Math.Min(SIDE - 1, (int)MathF.Floor(Math.Max(a.X, Math.Max(b.X, c.X)) - .5f));
            if (y0 > y1 || x0 > x1) return;
            var grow = new Weights(a, b, c);
            if (Math.Abs(grow.Area) < 1e-8f) return;
            float zx = grow.Zx;
            for (int y = y0; y <= y1; y++)
            {
                // A hair's breadth of overlap closes the seams between neighbours.
                if (!grow.Row(y, x0, x1, 1e-5f, out var span, out float z)) continue;
                int at = y * SIDE + x0 + span.From;
                for (int x = span.From; x <= span.To; x++, at++, z += zx)
                {
                    if (z <= near[at]) continue;
                    near[at] = z;
                    nearest[at] = triangle;
                }
            }
        }
    }
}
