using System.Buffers;
using System.Numerics;

namespace Kestova.Art;

/// <summary>The part of a row of samples that lies inside a triangle.</summary>
internal struct Span1D(int last)
{
    public int From = 0, To = last;

    /// <summary>Keeps the places at which a value that starts so and grows by a step isn't negative.</summary>
    public bool Keep(float start, float step)
    {
        if (step > 1e-9f) { if (start < 0) From = Math.Max(From, (int)Math.Min(MathF.Ceiling(-start / step), int.MaxValue / 2)); }
        else if (step < -1e-9f) To = start < 0 ? -1 : Math.Min(To, (int)Math.Min(start / -step, int.MaxValue / 2));
        else if (start < 0) To = -1;
        return From <= To;
    }
}

/// <summary>What a light sees first: everything behind it lies in shade.</summary>
public sealed class DepthMap : IDisposable
{
    private readonly Vector3 right, up, light;
    private readonly float left, low, scale;
    private readonly int size;
    private readonly float[] depth;

    /// <param name="skip">triangles that this light takes no notice of</param>
    /// <param name="light">towards the light</param>
    /// <param name="reach">half the width of the part of the world that matters</param>
    /// <param name="workers">each fills its own rows, so that nobody waits and the result is always the same</param>
    public DepthMap(Triangle[] triangles, bool[]? skip, Vector3 light, Vector3 middle, double reach, int size, int workers)
    {
        this.size = size;
        this.light = Vector3.Normalize(light);
        right = Vector3.Normalize(Vector3.Cross(this.light, Math.Abs(light.Z) < .95f ? Vector3.UnitZ : Vector3.UnitX));
        up = Vector3.Cross(right, this.light);
        scale = (float)(size / (2 * reach));
        left = Vector3.Dot(middle, right) - (float)reach;
        low = Vector3.Dot(middle, up) - (float)reach;
        depth = ArrayPool<float>.Shared.Rent(size * size);
        if (workers == 1) Fill(triangles, skip, null, 0, size);
        else
        {
            // Which rows a triangle touches, so that a worker passes over the others' quickly.
            var rows = new (short From, short To)[triangles.Length];
            Parallel.For(0, workers, i =>
            {
                for (int t = triangles.Length * i / workers; t < (int)(triangles.Length * (i + 1L) / workers); t++)
                {
                    float a = Row(triangles[t].A), b = Row(triangles[t].B), c = Row(triangles[t].C);
                    rows[t] = ((short)Math.Clamp(Math.Min(a, Math.Min(b, c)) - 1, -1, size), (short)Math.Clamp(Math.Max(a, Math.Max(b, c)) + 1, -1, size));
                }
            });
            Parallel.For(0, workers, i => Fill(triangles, skip, rows, size * i / workers, size * (i + 1) / workers));
        }
    }

    /// <summary>Gives the memory back: it is large, and the next light needs it.</summary>
    public void Dispose() => ArrayPool<float>.Shared.Return(depth);

    private float Row(Vector3 point) => (Vector3.Dot(point, up) - low) * scale;

    private Vector3 Place(Vector3 point) => new((Vector3.Dot(point, right) - left) * scale, Row(point), Vector3.Dot(point, light));

    private void Fill(Triangle[] triangles, bool[]? skip, (short From, short To)[]? rows, int top, int bottom)
    {
        depth.AsSpan(top * size, (bottom - top) * size).Fill(float.MinValue);
        for (int t = 0; t < triangles.Length; t++)
        {
            if (rows != null && (rows[t].From >= bottom || rows[t].To < top)) continue;
            if (skip != null && skip[t]) continue;
            ref readonly var triangle = ref triangles[t];
            if ((triangle.Part & (Part.Thin | Part.Land)) != 0) continue;
            Vector3 a = Place(triangle.A), b = Place(triangle.B), c = Place(triangle.C);
            int y0 = Math.Max(top, (int)MathF.Ceiling(Math.Min(a.Y, Math.Min(b.Y, c.Y)) - .5f)), y1 = Math.Min(bottom - 1, (int)MathF.Floor(Math.Max(a.Y, Math.Max(b.Y, c.Y)) - .5f));
            if (y0 > y1) continue;
            int x0 = Math.Max(0, (int)MathF.Ceiling(Math.Min(a.X, Math.Min(b.X, c.X)) - .5f)), x1 = Math.Min(size - 1, (int)MathF.Floor(Math.Max(a.X, Math.Max(b.X, c.X)) - .5f));
            if (x0 > x1) continue;
            float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            if (Math.Abs(area) < 1e-7f) continue;
            float bx = (c.Y - a.Y) / area, by = -(c.X - a.X) / area, cx = -(b.Y - a.Y) / area, cy = (b.X - a.X) / area;
            float zx = bx * (b.Z - a.Z) + cx * (c.Z - a.Z);
            for (int y = y0; y <= y1; y++)
            {
                float v = y + .5f - a.Y, u = x0 + .5f - a.X, wb = u * bx + v * by, wc = u * cx + v * cy;
                var span = new Span1D(x1 - x0);
                if (!span.Keep(wb, bx) || !span.Keep(wc, cx) || !span.Keep(1 - wb - wc, -bx - cx)) continue;
                float z = a.Z + wb * (b.Z - a.Z) + wc * (c.Z - a.Z) + zx * span.From;
                foreach (ref float seen in depth.AsSpan(y * size + x0 + span.From, span.To - span.From + 1))
                {
                    if (z > seen) seen = z;
                    z += zx;
                }
            }
        }
    }

    public bool Sees(Vector3 point, float slack)
    {
        int x = (int)((Vector3.Dot(point, right) - left) * scale), y = (int)((Vector3.Dot(point, up) - low) * scale);
        return (uint)x >= (uint)size || (uint)y >= (uint)size || depth[y * size + x] <= Vector3.Dot(point, light) + slack;
    }

    /// <summary>The same for a place beside the point on its own surface: looked at from ever other places, an edge turns soft.</summary>
    /// <param name="aside">how far beside, in dots of this map</param>
    public bool Sees(Vector3 point, float slack, Vector2 aside, Vector3 normal) =>
        Sees(point + Beside(aside.X / scale, aside.Y / scale, normal), slack);

    /// <summary>Along the surface, not through it: a sloping roof would else shade itself in a fine grain.</summary>
    private Vector3 Beside(float x, float y, Vector3 normal)
    {
        var across = right * x + up * y;
        return across - light * (Vector3.Dot(across, normal) / Vector3.Dot(light, normal));
    }
}
