using System.Numerics;

namespace Kestova.Art;

// What light makes of each pixel.
public sealed partial class Scene
{
    // In the shade things turn cooler and darker; in the sun they have just the colour they are painted in.
    private static readonly Vector3 shade = new(.71f, .765f, .81f);

    /// <summary>What the game tints keeps its tone there: a yellow club's walls would turn olive.</summary>
    private static readonly Vector3 tintedShade = new(.8f, .79f, .785f);

    /// <summary>How one triangle lies in the picture: from a place there to the place in the world.</summary>
    private struct Surface
    {
        public Vector3 AlongX, AlongY, Colour;
        public Part Part;
        private Vector3 origin, normal, normalX, normalY;
        private bool curved;

        public void Take(in Triangle triangle, Vector3 a, Vector3 b, Vector3 c)
        {
            var grow = new Weights(a, b, c);
            Vector3 ab = triangle.B - triangle.A, ac = triangle.C - triangle.A;
            AlongX = ab * grow.Bx + ac * grow.Cx;
            AlongY = ab * grow.By + ac * grow.Cy;
            origin = triangle.A - AlongX * a.X - AlongY * a.Y;
            Colour = new(triangle.Colour.Red, triangle.Colour.Green, triangle.Colour.Blue);
            Part = triangle.Part;
            curved = triangle.NormalA != triangle.NormalB || triangle.NormalA != triangle.NormalC;
            normal = triangle.NormalA;
            if (!curved) return;
            Vector3 nb = triangle.NormalB - triangle.NormalA, nc = triangle.NormalC - triangle.NormalA;
            normalX = nb * grow.Bx + nc * grow.Cx;
            normalY = nb * grow.By + nc * grow.Cy;
            normal = triangle.NormalA - normalX * a.X - normalY * a.Y;
        }

        public readonly Vector3 At(float x, float y) => origin + AlongX * x + AlongY * y;

        /// <summary>Turned towards the viewer: faces have no back.</summary>
        public readonly Vector3 NormalAt(float x, float y, Vector3 viewer)
        {
            var seen = curved ? Vector3.Normalize(normal + normalX * x + normalY * y) : normal;
            return Vector3.Dot(seen, viewer) < 0 ? -seen : seen;
        }
    }

    /// <summary>Writes the pixels of one tile.</summary>
    private unsafe void Resolve(Samples samples, Vector3[] corners, View view, int left, int top, int width, int height, Part only, nint colourPixels, nint maskPixels)
    {
        var triangles = mesh.Triangles;
        var viewer = view.Viewer;
        var fill = Vector3.Normalize(viewer + new Vector3(0, 0, .2f) + litFor * .4f);
        var surface = new Surface();
        int last = -1;
        for (int y = 0; y < TILE && top + y < height; y++)
            for (int x = 0; x < TILE && left + x < width; x++)
            {
                int place = (top + y) * width + left + x;
                if (samples.Single(x, y) is >= 0 and var single)
                {
                    if (single != last) surface.Take(triangles[last = single], corners[single * 3], corners[single * 3 + 1], corners[single * 3 + 2]);
                    if (only != 0 && (surface.Part & only) == 0) continue;
                    ((uint*)colourPixels)[place] = Colour(Whole(surface, left + x, top + y, viewer, fill), 255);
                    ((uint*)maskPixels)[place] = Mask(TintOf(surface.Part, only) * 255);
                    continue;
                }
                Vector3 sum = Vector3.Zero, mask = Vector3.Zero;
                int painted = 0;
                for (int s = 0; s < SAMPLES; s++)
                {
                    int index = samples.At(x * FINE + s % FINE, y * FINE + s / FINE);
                    if (index < 0) continue;
                    if (index != last) surface.Take(triangles[last = index], corners[index * 3], corners[index * 3 + 1], corners[index * 3 + 2]);
                    if (only != 0 && (surface.Part & only) == 0) continue;
                    painted++;
                    float px = left + x + (s % FINE + .5f) / FINE, py = top + y + (s / FINE + .5f) / FINE;
                    var point = surface.At(px, py);
                    var colour = IsLand(surface) ? land!.ColourAt(point) : surface.Colour;
                    if (TakesShade(surface, point))
                    {
                        var normal = surface.NormalAt(px, py, viewer);
                        float lit = Facing(normal);
                        if (lit <= 0 || !SeesSun(point, normal, s)) lit = 0;
                        // Each sample asks its own part of the sky: else the seam of two triangles would show as a line.
                        colour *= LightOn(surface.Part, normal, fill, lit, sky!.Open(point, normal, s));
                    }
                    sum += colour;
                    mask += TintOf(surface.Part, only);
                }
                ((uint*)colourPixels)[place] = Colour(sum / SAMPLES, painted * 255 / SAMPLES);
                ((uint*)maskPixels)[place] = Mask(mask * 255 / SAMPLES);
            }
    }

    /// <summary>Most pixels show a single surface: its light is asked once, except where the edge of a shadow crosses it.</summary>
    private Vector3 Whole(in Surface surface, int x, int y, Vector3 viewer, Vector3 fill)
    {
        float px = x + .5f, py = y + .5f;
        var point = surface.At(px, py);
        var colour = surface.Colour;
        if (IsLand(surface))
        {
            colour = Vector3.Zero;
            for (int s = 0; s < 4; s++) colour += land!.ColourAt(point + surface.AlongX * (s % 2 * .5f - .25f) + surface.AlongY * (s / 2 * .5f - .25f)) / 4;
        }
        if (!TakesShade(surface, point)) return colour;
        var normal = surface.NormalAt(px, py, viewer);
        float lit = Facing(normal);
        lit = lit <= 0 ? 0 : lit * Sunny(surface, x, y, normal);
        return colour * LightOn(surface.Part, normal, fill, lit, sky!.Open(point, normal, x, y, Looks));
    }

    private bool IsLand(in Surface surface) => land != null && (surface.Part & Part.Land) != 0;

    private bool TakesShade(in Surface surface, Vector3 point) => (surface.Part & Part.Bright) == 0 && !(IsLand(surface) && LiesOpen(point));

    /// <summary>How squarely a surface faces the sun: 1 for flat land.</summary>
    private float Facing(Vector3 normal) => Math.Min(1.12f, Vector3.Dot(normal, litFor) / litFor.Z);

    /// <summary>What share of its colour a surface shows.</summary>
    /// <param name="fill">where a weak light comes from that rounds off what lies in the shade</param>
    /// <param name="lit">how much of the sun reaches it</param>
    /// <param name="open">how much of the sky it sees</param>
    private static Vector3 LightOn(Part part, Vector3 normal, Vector3 fill, float lit, float open)
    {
        var dark = (part & (Part.Club | Part.Seat)) != 0 ? tintedShade : shade;
        var light = (dark + (Vector3.One - dark) * lit) * (.7f + .3f * open);
        return lit < 1 ? light + new Vector3(.13f * (1 - lit) * Math.Max(0, Vector3.Dot(normal, fill) - normal.Z)) : light;
    }

    /// <summary>How much of the sun reaches a pixel: its corners are asked first.</summary>
    private float Sunny(in Surface surface, int x, int y, Vector3 normal)
    {
        int seen = 0;
        foreach (int s in (ReadOnlySpan<int>)[0, FINE - 1, SAMPLES - FINE, SAMPLES - 1]) if (SeesSun(PointOf(surface, x, y, s), normal, s)) seen++;
        if (seen is 0 or 4) return seen / 4f;
        seen = 0;
        for (int s = 0; s < SAMPLES; s++) if (SeesSun(PointOf(surface, x, y, s), normal, s)) seen++;
        return seen / (float)SAMPLES;
    }

    private static Vector3 PointOf(in Surface surface, int x, int y, int sample) => surface.At(x + (sample % FINE + .5f) / FINE, y + (sample / FINE + .5f) / FINE);

    /// <summary>The sun has a size: each sample looks at another part of it, and the edge of a shadow is soft.</summary>
    private bool SeesSun(Vector3 point, Vector3 normal, int sample) =>
        sun!.Sees(point + normal * .14f + new Vector3((sample % FINE - 1.5f) * .13f, (sample / FINE - 1.5f) * .13f, 0), .08f);

    /// <summary>Where the game tints a surface: red, green and blue as the masks have them.</summary>
    private static Vector3 TintOf(Part part, Part only)
    {
        var tint = (part & Part.Seat) != 0 ? Vector3.UnitY : Vector3.Zero;
        if ((part & Part.Club) != 0) tint += (part & Part.Person) != 0 && only != 0 ? Vector3.UnitZ : Vector3.UnitX;
        return tint;
    }

    private static uint Colour(Vector3 colour, int alpha)
    {
        colour = Vector3.Clamp(colour, Vector3.Zero, new(255));
        return (uint)(colour.X + .5f) | (uint)(colour.Y + .5f) << 8 | (uint)(colour.Z + .5f) << 16 | (uint)alpha << 24;
    }

    private static uint Mask(Vector3 tint) => (uint)tint.X | (uint)tint.Y << 8 | (uint)tint.Z << 16 | 0xFF000000;
}
