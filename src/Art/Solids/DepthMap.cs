using System.Buffers;
using System.Numerics;
using System.Runtime.CompilerServices;

namespace Kestova.Art;

/// <summary>The part of a row of samples that lies inside a triangle.</summary>
internal struct Span1D(int last)
{
    public int From = 0, To = last;

    /// <summary>Keeps the places at which a value that starts so and grows by a step isn't negative.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Keep(float start, float step)
    {
        if (step > 1e-9f) { if (start < 0) From = Math.Max(From, (int)Math.Min(MathF.Ceiling(-start / step), int.MaxValue / 2)); }
        else if (step < -1e-9f) To = start < 0 ? -1 : Math.Min(To, (int)Math.Min(start / -step, int.MaxValue / 2));
        else if (start < 0) To = -1;
        return From <= To;
    }
}

/// <summary>A triangle as it lies in a picture: how the weights of its second and third corner grow along x and y.</summary>
internal readonly struct Weights
{
    public readonly float Area, Bx, By, Cx, Cy;

    private readonly Vector3 a, b, c;

    /// <summary>How much nearer the next dot of a row lies.</summary>
    public float Zx => Bx * (b.Z - a.Z) + Cx * (c.Z - a.Z);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public Weights(Vector3 a, Vector3 b, Vector3 c)
    {
        (this.a, this.b, this.c) = (a, b, c);
        Area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
        (Bx, By, Cx, Cy) = ((c.Y - a.Y) / Area, -(c.X - a.X) / Area, -(b.Y - a.Y) / Area, (b.X - a.X) / Area);
    }

    /// <summary>The dots of a row that lie on the triangle, counted from x0, and how near the first of them is.</summary>
    /// <param name="overlap">How far the triangle reaches beyond its edges.</param>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public bool Row(int y, int x0, int x1, float overlap, out Span1D span, out float z)
    {
        float v = y + .5f - a.Y, u = x0 + .5f - a.X, wb = u * Bx + v * By, wc = u * Cx + v * Cy;
        span = new(x1 - x0);
        z = 0;
        if (!span.Keep(wb + overlap, Bx) || !span.Keep(wc + overlap, Cx) || !span.Keep(1 + overlap - wb - wc, -Bx - Cx)) return false;
        z = a.Z + wb * (b.Z - a.Z) + wc * (c.Z - a.Z) + Zx * span.From;
        return true;
    }
}

/// <summary>What a light sees first: everything behind it lies in shade.</summary>
public sealed class DepthMap : IDisposable
{
    /// <summary>They are large, and each scene needs as many again.</summary>
    private static readonly ArrayPool<float> rooms = ArrayPool<float>.Create(1 << 25, 4);

    private readonly int size, start;
    private readonly float[] depth;
    private readonly Matrix4x4 toMap;
    private readonly bool isOwn;

    /// <summary>The map's own directions in the world: along its rows, up its columns, and towards the light.</summary>
    public readonly Vector3 Right, Up, Light;

    /// <summary>Where its corner lies along them, in metres, and its dots per metre.</summary>
    public readonly float Left, Low, Scale;

    /// <param name="corners">of the solids, three by three</param>
    /// <param name="light">towards the light</param>
    /// <param name="reach">half the width of the part of the world that matters</param>
    /// <param name="workers">each fills its own rows, so that nobody waits and the result is always the same</param>
    /// <param name="room">holds the map, when several lie side by side</param>
    public DepthMap(ArraySegment<Vector3> corners, Vector3 light, Vector3 middle, double reach, int size, int workers, ArraySegment<float>? room = null)
    {
        this.size = size;
        Light = Vector3.Normalize(light);
        Right = Vector3.Normalize(Vector3.Cross(Light, Math.Abs(light.Z) < .95f ? Vector3.UnitZ : Vector3.UnitX));
        Up = Vector3.Cross(Right, Light);
        Scale = (float)(size / (2 * reach));
        Left = Vector3.Dot(middle, Right) - (float)reach;
        Low = Vector3.Dot(middle, Up) - (float)reach;
        toMap = new(Right.X * Scale, Up.X * Scale, Light.X, 0, Right.Y * Scale, Up.Y * Scale, Light.Y, 0, Right.Z * Scale, Up.Z * Scale, Light.Z, 0, -Left * Scale, -Low * Scale, 0, 1);
        isOwn = room == null;
        (depth, start) = room is { } given ? (given.Array!, given.Offset) : (Rent(size * size), 0);
        if (workers == 1) Fill(corners, null, 0, size);
        else
        {
            // Which rows a triangle touches, so that a worker passes over the others' quickly.
            int count = corners.Count / 3;
            var rows = new (short From, short To)[count];
            Parallel.For(0, workers, i =>
            {
                for (int t = (int)(count * (long)i / workers); t < (int)(count * (i + 1L) / workers); t++)
                {
                    float a = Row(corners[t * 3]), b = Row(corners[t * 3 + 1]), c = Row(corners[t * 3 + 2]);
                    rows[t] = ((short)Math.Clamp(Math.Min(a, Math.Min(b, c)) - 1, -1, size), (short)Math.Clamp(Math.Max(a, Math.Max(b, c)) + 1, -1, size));
                }
            });
            Parallel.For(0, workers, i => Fill(corners, rows, size * i / workers, size * (i + 1) / workers));
        }
    }

    public static float[] Rent(int dots) => rooms.Rent(dots);

    public static void Return(float[] room) => rooms.Return(room);

    public void Dispose() { if (isOwn) Return(depth); }

    private float Row(Vector3 point) => (Vector3.Dot(point, Up) - Low) * Scale;

    private void Fill(ReadOnlySpan<Vector3> corners, (short From, short To)[]? rows, int top, int bottom)
    {
        depth.AsSpan(start + top * size, (bottom - top) * size).Fill(float.MinValue);
        for (int t = 0; t < corners.Length; t += 3)
        {
            if (rows != null && (rows[t / 3].From >= bottom || rows[t / 3].To < top)) continue;
            Vector3 a = Vector3.Transform(corners[t], toMap), b = Vector3.Transform(corners[t + 1], toMap), c = Vector3.Transform(corners[t + 2], toMap);
            Vector3 low = Vector3.MinNative(a, Vector3.MinNative(b, c)), high = Vector3.MaxNative(a, Vector3.MaxNative(b, c));
            // Most are smaller than a dot, and lie between the dots' middles.
            int y0 = Math.Max(top, (int)MathF.Ceiling(low.Y - .5f)), y1 = Math.Min(bottom - 1, (int)MathF.Floor(high.Y - .5f));
            if (y0 > y1) continue;
            int x0 = Math.Max(0, (int)MathF.Ceiling(low.X - .5f)), x1 = Math.Min(size - 1, (int)MathF.Floor(high.X - .5f));
            if (x0 > x1) continue;
            var grow = new Weights(a, b, c);
            if (Math.Abs(grow.Area) < 1e-7f) continue;
            float zx = grow.Zx;
            for (int y = y0; y <= y1; y++)
            {
                if (!grow.Row(y, x0, x1, 0, out var span, out float z)) continue;
                foreach (ref float seen in depth.AsSpan(start + y * size + x0 + span.From, span.To - span.From + 1))
                {
                    if (z > seen) seen = z;
                    z += zx;
                }
            }
        }
    }

    public bool Sees(Vector3 point, float slack)
    {
        int x = (int)((Vector3.Dot(point, Right) - Left) * Scale), y = (int)((Vector3.Dot(point, Up) - Low) * Scale);
        return (uint)x >= (uint)size || (uint)y >= (uint)size || depth[start + y * size + x] <= Vector3.Dot(point, Light) + slack;
    }
}
