using System.Numerics;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>The flat land as a drawing in metres: grass, paths, marks, all that has no height.</summary>
public sealed class LandDrawing : IDisposable
{
    private readonly SKBitmap picture;
    private readonly float left, top, pixels;

    /// <param name="draw">draws with u to the right and v down</param>
    public LandDrawing(SKRect metres, float pixels, Action<SKCanvas> draw)
    {
        (left, top, this.pixels) = (metres.Left, metres.Top, pixels);
        picture = Output.Paint((int)(metres.Width * pixels), (int)(metres.Height * pixels), canvas =>
        {
            canvas.Scale(pixels);
            canvas.Translate(-left, -top);
            draw(canvas);
        });
    }

    public SKBitmap Picture => picture;

    public void Dispose() => picture.Dispose();

    public (float X, float Y) Place(float u, float v) => ((u - left) * pixels, (v - top) * pixels);
}

/// <summary>A painted picture, and where the game tints it: red for the club's colour, green for the seats', blue for people in the club's shirt.</summary>
public sealed record Taken(SKBitmap Colours, SKBitmap Masks) : IDisposable
{
    public void Dispose()
    {
        Colours.Dispose();
        Masks.Dispose();
    }
}

/// <summary>Solids on their land, lit by one sun and the whole sky, ready to be painted from any side.</summary>
public sealed class Scene(Mesh solids, LandDrawing? land) : IDisposable
{
    /// <summary>Samples along each side of a pixel. Each looks at another part of the sky and of the sun's disc: together they are smooth.</summary>
    private const int FINE = 4, SAMPLES = FINE * FINE, TILE = 64;

    // In the shade things turn cooler and darker; in the sun they have just the colour they are painted in.
    private static readonly Vector3 shade = new(.71f, .765f, .81f);

    /// <summary>What the game tints keeps its tone there: a yellow club's walls would turn olive.</summary>
    private static readonly Vector3 tintedShade = new(.8f, .79f, .785f);

    private static Vector3 ShadeOf(Part part) => (part & (Part.Club | Part.Seat)) != 0 ? tintedShade : shade;

    /// <summary>From how many places a pixel looks at each part of the sky. Close by, a few would leave a grain.</summary>
    public int Looks { get; init; } = 4;

    private Mesh mesh = solids;
    private DepthMap? sun;
    private Sky? sky;
    private Vector3 litFor;
    private bool[] open = [];
    private int side;
    private float openLeft, openTop;

    /// <summary>What the sun and the sky see. The middle and reach say which part of the scene is painted.</summary>
    public Scene Light(View view, Vector3 middle, double reach, int fine = 4096, int coarse = 1280)
    {
        litFor = Vector3.Normalize(view.Sun);
        var casting = new Casting(mesh.Triangles);
        sun = new(casting.All, litFor, middle, reach, fine, 8);
        sky = new(casting.Solid, middle, reach, coarse);
        FindOpenLand(middle, reach);
        return this;
    }

    /// <summary>Most of the land lies free under the whole sky: there nothing need be asked for every sample.</summary>
    private void FindOpenLand(Vector3 middle, double reach)
    {
        // Close by one would see where such squares end.
        if (Looks > 4) return;
        side = (int)(2 * reach) + 2;
        (openLeft, openTop) = (middle.X - (float)reach, middle.Y - (float)reach);
        var free = new bool[side * side];
        Parallel.For(0, side, y =>
        {
            for (int x = 0; x < side; x++)
            {
                Vector3 place = new(openLeft + x + .5f, openTop + y + .5f, .2f);
                free[y * side + x] = sun!.Sees(place, .1f) && sky!.IsOpen(place);
            }
        });
        open = new bool[side * side];
        for (int y = 1; y < side - 1; y++)
            for (int x = 1; x < side - 1; x++)
            {
                bool all = true;
                for (int i = 0; i < 9 && all; i++) all = free[(y + i / 3 - 1) * side + x + i % 3 - 1];
                open[y * side + x] = all;
            }
    }

    private bool LiesOpen(Vector3 point)
    {
        int x = (int)(point.X - openLeft), y = (int)(point.Y - openTop);
        return (uint)x < (uint)side && (uint)y < (uint)side && open[y * side + x];
    }

    public void Dispose()
    {
        sun?.Dispose();
        sky?.Dispose();
        (sun, sky, mesh) = (null, null, new());
        // Its solids take so much room that the next scene can't wait for the collector's own time.
        GC.Collect();
    }

    /// <param name="only">when set, everything else hides what it hides but isn't painted itself</param>
    /// <param name="part">what of the picture is painted anew</param>
    /// <param name="rest">where the rest of it comes from</param>
    public Taken Paint(View view, int width, int height, Part only = Part.Plain, SKRectI? part = null, Taken? rest = null)
    {
        var colours = rest?.Colours.Copy() ?? new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        var masks = rest?.Masks.Copy() ?? new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        var window = part ?? new SKRectI(0, 0, width, height);
        var corners = new Vector3[mesh.Count * 3];
        Parallel.For(0, (mesh.Count + 4095) / 4096, block =>
        {
            var triangles = mesh.Triangles;
            for (int i = block * 4096; i < Math.Min(triangles.Length, block * 4096 + 4096); i++)
                (corners[i * 3], corners[i * 3 + 1], corners[i * 3 + 2]) = (view.At(triangles[i].A), view.At(triangles[i].B), view.At(triangles[i].C));
        });
        int across = (width + TILE - 1) / TILE, down = (height + TILE - 1) / TILE;
        var tiles = Sorted(corners, across, down);
        nint colourPixels = colours.GetPixels(), maskPixels = masks.GetPixels();
        bool InWindow(int tile)
        {
            var (row, column) = Math.DivRem(tile, across);
            return column * TILE < window.Right && (column + 1) * TILE > window.Left && row * TILE < window.Bottom && (row + 1) * TILE > window.Top;
        }
        var tileOrder = Enumerable.Range(0, across * down).Where(InWindow).ToArray();
        Parallel.For(0, tileOrder.Length, () => new Samples(), (n, _, samples) =>
        {
            int i = tileOrder[n];
            samples.Clear();
            foreach (int triangle in tiles.Of(i)) samples.Draw(corners.AsSpan(triangle * 3, 3), triangle, i % across * TILE, i / across * TILE);
            Resolve(samples, corners, view, i % across * TILE, i / across * TILE, width, height, only, colourPixels, maskPixels);
            return samples;
        }, _ => { });
        return new(colours, masks);
    }

    /// <summary>The game lays the lawn's shadow on at 42 %: so much of that is the shade of the grass beside it.</summary>
    private const int LAWN = 165;

    /// <summary>How much of the sun is hidden from the lawn, as black of that strength.</summary>
    /// <param name="from">from a pixel to its place on the ground</param>
    public SKBitmap ShadowOnLawn(int size, Func<double, double, Vector3?> from)
    {
        var picture = new SKBitmap(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        var shadow = new byte[size * size * 4];
        Parallel.For(0, size, y =>
        {
            for (int x = 0; x < size; x++)
            {
                if (from(x + .5, y + .5) is not { } place) continue;
                int hidden = 0;
                for (int s = 0; s < 25; s++)
                    if (!sun!.Sees(place + new Vector3((s % 5 - 2) * .8f, (s / 5 - 2) * .8f, .1f), .05f)) hidden++;
                shadow[(y * size + x) * 4 + 3] = (byte)(hidden * LAWN / 25);
            }
        });
        System.Runtime.InteropServices.Marshal.Copy(shadow, 0, picture.GetPixels(), shadow.Length);
        return picture;
    }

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
        public readonly int[] Triangle = new int[SIDE * SIDE];

        public void Clear()
        {
            Array.Fill(near, float.MinValue);
            Array.Fill(Triangle, -1);
        }

        public void Draw(ReadOnlySpan<Vector3> corners, int triangle, int left, int top)
        {
            var from = new Vector3(left, top, 0);
            var size = new Vector3(FINE, FINE, 1);
            Vector3 a = (corners[0] - from) * size, b = (corners[1] - from) * size, c = (corners[2] - from) * size;
            int y0 = Math.Max(0, (int)MathF.Ceiling(Math.Min(a.Y, Math.Min(b.Y, c.Y)) - .5f)), y1 = Math.Min(SIDE - 1, (int)MathF.Floor(Math.Max(a.Y, Math.Max(b.Y, c.Y)) - .5f));
            int x0 = Math.Max(0, (int)MathF.Ceiling(Math.Min(a.X, Math.Min(b.X, c.X)) - .5f)), x1 = Math.Min(SIDE - 1, (int)MathF.Floor(Math.Max(a.X, Math.Max(b.X, c.X)) - .5f));
            if (y0 > y1 || x0 > x1) return;
            float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            if (Math.Abs(area) < 1e-8f) return;
            float bx = (c.Y - a.Y) / area, by = -(c.X - a.X) / area, cx = -(b.Y - a.Y) / area, cy = (b.X - a.X) / area;
            float zx = bx * (b.Z - a.Z) + cx * (c.Z - a.Z);
            for (int y = y0; y <= y1; y++)
            {
                // A hair's breadth of overlap closes the seams between neighbours.
                float v = y + .5f - a.Y, u = x0 + .5f - a.X, wb = u * bx + v * by, wc = u * cx + v * cy;
                var span = new Span1D(x1 - x0);
                if (!span.Keep(wb + 1e-5f, bx) || !span.Keep(wc + 1e-5f, cx) || !span.Keep(1.00001f - wb - wc, -bx - cx)) continue;
                int at = y * SIDE + x0 + span.From;
                float z = a.Z + wb * (b.Z - a.Z) + wc * (c.Z - a.Z) + zx * span.From;
                for (int x = span.From; x <= span.To; x++, at++, z += zx)
                {
                    if (z <= near[at]) continue;
                    near[at] = z;
                    Triangle[at] = triangle;
                }
            }
        }
    }

    /// <summary>How one triangle lies in the picture: from a place there to the place in the world.</summary>
    private struct Surface
    {
        public Vector3 Origin, AlongX, AlongY, Colour, Normal;
        public Vector3 NormalX, NormalY;
        public Part Part;
        public bool Curved;

        public void Take(in Triangle triangle, Vector3 a, Vector3 b, Vector3 c)
        {
            float area = (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);
            float bx = (c.Y - a.Y) / area, by = -(c.X - a.X) / area, cx = -(b.Y - a.Y) / area, cy = (b.X - a.X) / area;
            Vector3 ab = triangle.B - triangle.A, ac = triangle.C - triangle.A;
            AlongX = ab * bx + ac * cx;
            AlongY = ab * by + ac * cy;
            Origin = triangle.A - AlongX * a.X - AlongY * a.Y;
            Colour = new(triangle.Colour.Red, triangle.Colour.Green, triangle.Colour.Blue);
            Part = triangle.Part;
            Curved = triangle.NormalA != triangle.NormalB || triangle.NormalA != triangle.NormalC;
            Normal = triangle.NormalA;
            if (!Curved) return;
            Vector3 nb = triangle.NormalB - triangle.NormalA, nc = triangle.NormalC - triangle.NormalA;
            NormalX = nb * bx + nc * cx;
            NormalY = nb * by + nc * cy;
            Normal = triangle.NormalA - NormalX * a.X - NormalY * a.Y;
        }
    }

    private unsafe void Resolve(Samples samples, Vector3[] corners, View view, int left, int top, int width, int height, Part only, nint colourPixels, nint maskPixels)
    {
        var triangles = mesh.Triangles;
        var viewer = view.Viewer;
        uint* landPixels = land == null ? null : (uint*)land.Picture.GetPixels();
        int landWide = land?.Picture.Width ?? 0, landHigh = land?.Picture.Height ?? 0;
        var fill = Vector3.Normalize(viewer + new Vector3(0, 0, .2f) + litFor * .4f);
        var surface = new Surface();
        int last = -1;
        for (int y = 0; y < TILE && top + y < height; y++)
            for (int x = 0; x < TILE && left + x < width; x++)
            {
                int place = (top + y) * width + left + x;
                if (OneSurface(samples, x, y) is >= 0 and var single)
                {
                    if (single != last) surface.Take(triangles[last = single], corners[single * 3], corners[single * 3 + 1], corners[single * 3 + 2]);
                    if (only != 0 && (surface.Part & only) == 0) continue;
                    (((uint*)colourPixels)[place], ((uint*)maskPixels)[place]) = (Whole(surface, left + x, top + y, viewer, fill, landPixels, landWide, landHigh), MaskOf(surface.Part, only));
                    continue;
                }
                Vector3 sum = Vector3.Zero, mask = Vector3.Zero;
                int painted = 0;
                for (int s = 0; s < SAMPLES; s++)
                {
                    int sx = x * FINE + s % FINE, sy = y * FINE + s / FINE, index = samples.Triangle[sy * TILE * FINE + sx];
                    if (index < 0) continue;
                    if (index != last) surface.Take(triangles[last = index], corners[index * 3], corners[index * 3 + 1], corners[index * 3 + 2]);
                    if (only != 0 && (surface.Part & only) == 0) continue;
                    painted++;
                    float px = left + (sx + .5f) / FINE, py = top + (sy + .5f) / FINE;
                    var point = surface.Origin + surface.AlongX * px + surface.AlongY * py;
                    var colour = surface.Colour;
                    if ((surface.Part & Part.Land) != 0 && landPixels != null)
                    {
                        var (lx, ly) = land!.Place(point.X, point.Y);
                        uint pixel = landPixels[Math.Clamp((int)ly, 0, landHigh - 1) * landWide + Math.Clamp((int)lx, 0, landWide - 1)];
                        colour = new(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255);
                    }
                    if ((surface.Part & Part.Bright) == 0 && ((surface.Part & Part.Land) == 0 || !LiesOpen(point)))
                    {
                        var normal = surface.Curved ? Vector3.Normalize(surface.Normal + surface.NormalX * px + surface.NormalY * py) : surface.Normal;
                        if (Vector3.Dot(normal, viewer) < 0) normal = -normal;
                        float lit = Math.Min(1.12f, Vector3.Dot(normal, litFor) / litFor.Z);
                        // The sun has a size: the edge of a shadow is soft.
                        if (lit <= 0 || !sun!.Sees(point + normal * .14f + new Vector3((s % FINE - 1.5f) * .13f, (s / FINE - 1.5f) * .13f, 0), .08f)) lit = 0;
                        // Each sample asks its own part of the sky: else the seam of two triangles would show as a line.
                        float open = sky!.Open(point, normal, s);
                        var dark = ShadeOf(surface.Part);
                        var light = (dark + (Vector3.One - dark) * lit) * (.7f + .3f * open);
                        if (lit < 1) light += new Vector3(.13f * (1 - lit) * Math.Max(0, Vector3.Dot(normal, fill) - normal.Z));
                        colour *= light;
                    }
                    sum += colour;
                    if ((surface.Part & Part.Club) != 0) mask += (surface.Part & Part.Person) != 0 && only != 0 ? Vector3.UnitZ : Vector3.UnitX;
                    if ((surface.Part & Part.Seat) != 0) mask += Vector3.UnitY;
                }
                sum = Vector3.Clamp(sum / SAMPLES, Vector3.Zero, new(255));
                mask = mask * 255 / SAMPLES;
                ((uint*)colourPixels)[place] = (uint)(sum.X + .5f) | (uint)(sum.Y + .5f) << 8 | (uint)(sum.Z + .5f) << 16 | (uint)(painted * 255 / SAMPLES) << 24;
                ((uint*)maskPixels)[place] = (uint)mask.X | (uint)mask.Y << 8 | (uint)mask.Z << 16 | 0xFF000000;
            }
    }

    /// <summary>The triangle that fills a whole pixel, or -1.</summary>
    private static int OneSurface(Samples samples, int x, int y)
    {
        int at = y * FINE * TILE * FINE + x * FINE, index = samples.Triangle[at];
        for (int row = 0; row < FINE; row++)
            if (samples.Triangle.AsSpan(at + row * TILE * FINE, FINE).ContainsAnyExcept(index)) return -1;
        return index;
    }

    private static uint MaskOf(Part part, Part only) =>
        0xFF000000 | ((part & Part.Seat) != 0 ? 0xFF00u : 0) | ((part & Part.Club) == 0 ? 0 : (part & Part.Person) != 0 && only != 0 ? 0xFF0000u : 0xFFu);

    /// <summary>Most pixels show a single surface: its light is asked once, except where the edge of a shadow crosses it.</summary>
    private unsafe uint Whole(in Surface surface, int x, int y, Vector3 viewer, Vector3 fill, uint* landPixels, int landWide, int landHigh)
    {
        var point = surface.Origin + surface.AlongX * (x + .5f) + surface.AlongY * (y + .5f);
        var colour = surface.Colour;
        bool isLand = (surface.Part & Part.Land) != 0 && landPixels != null;
        if (isLand)
        {
            colour = Vector3.Zero;
            for (int s = 0; s < 4; s++)
            {
                var part = point + surface.AlongX * (s % 2 * .5f - .25f) + surface.AlongY * (s / 2 * .5f - .25f);
                var (lx, ly) = land!.Place(part.X, part.Y);
                uint pixel = landPixels[Math.Clamp((int)ly, 0, landHigh - 1) * landWide + Math.Clamp((int)lx, 0, landWide - 1)];
                colour += new Vector3(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255) / 4;
            }
        }
        if ((surface.Part & Part.Bright) == 0 && !(isLand && LiesOpen(point)))
        {
            var normal = surface.Curved ? Vector3.Normalize(surface.Normal + surface.NormalX * (x + .5f) + surface.NormalY * (y + .5f)) : surface.Normal;
            if (Vector3.Dot(normal, viewer) < 0) normal = -normal;
            float lit = Math.Min(1.12f, Vector3.Dot(normal, litFor) / litFor.Z);
            lit = lit <= 0 ? 0 : lit * Sunny(surface, x, y, normal);
            float open = sky!.Open(point, normal, x, y, Looks);
            var dark = ShadeOf(surface.Part);
            var light = (dark + (Vector3.One - dark) * lit) * (.7f + .3f * open);
            if (lit < 1) light += new Vector3(.13f * (1 - lit) * Math.Max(0, Vector3.Dot(normal, fill) - normal.Z));
            colour *= light;
        }
        colour = Vector3.Clamp(colour, Vector3.Zero, new(255));
        return (uint)(colour.X + .5f) | (uint)(colour.Y + .5f) << 8 | (uint)(colour.Z + .5f) << 16 | 0xFF000000;
    }

    /// <summary>How much of the sun reaches a pixel: its corners are asked first.</summary>
    private float Sunny(in Surface surface, int x, int y, Vector3 normal)
    {
        int seen = 0;
        foreach (int s in (ReadOnlySpan<int>)[0, FINE - 1, SAMPLES - FINE, SAMPLES - 1]) if (SeesSun(surface, x, y, normal, s)) seen++;
        if (seen is 0 or 4) return seen / 4f;
        seen = 0;
        for (int s = 0; s < SAMPLES; s++) if (SeesSun(surface, x, y, normal, s)) seen++;
        return seen / (float)SAMPLES;
    }

    private bool SeesSun(in Surface surface, int x, int y, Vector3 normal, int s)
    {
        var point = surface.Origin + surface.AlongX * (x + (s % FINE + .5f) / FINE) + surface.AlongY * (y + (s / FINE + .5f) / FINE);
        return sun!.Sees(point + normal * .14f + new Vector3((s % FINE - 1.5f) * .13f, (s / FINE - 1.5f) * .13f, 0), .08f);
    }
}
