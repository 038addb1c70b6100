using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Paints the small figures of the field in code: layers of shapes, each given by its distance from a point.
/// Figures are painted once; during the gulls' own set-up that happens beside the game, and the pixels come later.
/// </summary>
public sealed partial class FieldGulls
{
    /// <summary>How far a point lies outside a shape, in its units; less than 0 inside. It may read only what it holds itself.</summary>
    public delegate float Distance(Vector2 p);

    public readonly record struct Layer(Distance inside, Color colour);

    /// <summary>A painting under way.</summary>
    public sealed record Begun(Texture texture, Rect box, Layer[] layers, Task<byte[]> pixels);

    /// <summary>Pixels to a unit of a shape, and units of the field.</summary>
    public const float PX_PER_K = 20, K = 2.5f;

    private static readonly List<Begun> begun = [];
    private static bool drawAhead;

    /// <summary>Has workers paint what is made meanwhile.</summary>
    public static void DrawAhead(Action make)
    {
        drawAhead = true;
        try { make(); }
        finally { drawAhead = false; }
    }

    /// <summary>A sprite whose pivot is the shapes' origin. Later layers lie on top.</summary>
    public static Sprite draw(string name, Rect box, params Layer[] layers)
    {
        int wide = (int)MathF.Round(box.width * PX_PER_K), tall = (int)MathF.Round(box.height * PX_PER_K);
        var texture = new Texture(wide, tall) { name = name, Mipmaps = false };
        if (drawAhead)
        {
            texture.SetPixels(new byte[wide * tall * 4]);
            begun.Add(new(texture, box, layers, Task.Run(() => pixelsOf(box, wide, tall, layers))));
        }
        else texture.SetPixels(pixelsOf(box, wide, tall, layers));
        return new Sprite(texture, pivot: new(-box.x / box.width, -box.y / box.height), pixelsPerUnit: PX_PER_K);
    }

    public static Sprite draw(string name, float half, params Layer[] layers) => draw(name, new Rect(-half, -half, 2 * half, 2 * half), layers);

    /// <summary>Puts finished paintings into their textures.</summary>
    /// <param name="wait">Until all are finished.</param>
    public static void finishDrawings(bool wait)
    {
        for (int i = begun.Count - 1; i >= 0; i--)
        {
            var one = begun[i];
            if (!one.pixels.IsCompleted && !wait) continue;
            byte[] pixels;
            try { pixels = one.pixels.GetAwaiter().GetResult(); }
            catch (Exception error) when (error is not OutOfMemoryException) { pixels = pixelsOf(one.box, one.texture.Width, one.texture.Height, one.layers); }
            begun.RemoveAt(i);
            if (one.texture.Exists) one.texture.SetPixels(pixels);
        }
    }

    /// <summary>The sprite with all its pixels, unless the set-up is still running.</summary>
    public static Sprite finished(Sprite sprite)
    {
        if (!drawAhead && begun.Count > 0) finishDrawings(true);
        return sprite;
    }

    public static byte[] pixelsOf(Rect box, int wide, int tall, Layer[] layers)
    {
        var pixels = new byte[wide * tall * 4];
        for (int row = 0; row < tall; row++)
            for (int column = 0; column < wide; column++)
            {
                var p = new Vector2(box.x + box.width * (column + .5f) / wide, box.y + box.height * (row + .5f) / tall);
                float r = 0, g = 0, b = 0, alpha = 0;
                foreach (var (inside, colour) in layers)
                {
                    float a = colour.a * Math.Clamp(.5f - PX_PER_K * inside(p), 0, 1), under = alpha * (1 - a), sum = a + under;
                    if (sum <= 0) { r = g = b = alpha = 0; continue; }
                    (r, g, b, alpha) = ((colour.r * a + r * under) / sum, (colour.g * a + g * under) / sum, (colour.b * a + b * under) / sum, sum);
                }
                int at = (row * wide + column) * 4;
                (pixels[at], pixels[at + 1], pixels[at + 2], pixels[at + 3]) = (Color.Channel(r), Color.Channel(g), Color.Channel(b), Color.Channel(alpha));
            }
        return pixels;
    }

    // ---- shapes -------------------------------------------------------------------------------------

    public static Distance ellipse(Vector2 centre, float rx, float ry) => p =>
    {
        var q = p - centre;
        float k0 = new Vector2(q.X / rx, q.Y / ry).Length(), k1 = new Vector2(q.X / (rx * rx), q.Y / (ry * ry)).Length();
        return k1 == 0 ? -MathF.Min(rx, ry) : k0 * (k0 - 1) / k1;
    };

    public static Distance circle(float x, float y, float r) => ellipse(new(x, y), r, r);

    public static Distance polygon(params ReadOnlySpan<Vector2> points)
    {
        var corners = points.ToArray();
        return p =>
        {
            float distance = float.MaxValue;
            bool inside = false;
            for (int i = 0, j = corners.Length - 1; i < corners.Length; j = i++)
            {
                Vector2 a = corners[j], b = corners[i];
                distance = MathF.Min(distance, Gulls.ToSegment(p, a, b));
                if (p.Y < a.Y != p.Y < b.Y && p.X < b.X + (p.Y - b.Y) * (a.X - b.X) / (a.Y - b.Y)) inside = !inside;
            }
            return inside ? -distance : distance;
        };
    }

    public static Distance stroke(Vector2 a, Vector2 b, float width) => p => Gulls.ToSegment(p, a, b) - width / 2;

    /// <summary>Distance of a point from the curve that c pulls between a and b.</summary>
    public static float curve(Vector2 p, Vector2 a, Vector2 c, Vector2 b)
    {
        const int PIECES = 24;
        float distance = float.MaxValue;
        var last = a;
        for (int i = 1; i <= PIECES; i++)
        {
            var next = On(a, c, b, i / (float)PIECES);
            distance = MathF.Min(distance, Gulls.ToSegment(p, last, next));
            last = next;
        }
        return distance;
    }

    /// <summary>Goes on from the last point of an outline along a curve.</summary>
    public static List<Vector2> curveTo(List<Vector2> points, Vector2 pull, Vector2 to)
    {
        var from = points[^1];
        for (int i = 1; i <= 10; i++) points.Add(On(from, pull, to, i / 10f));
        return points;
    }

    private static Vector2 On(Vector2 a, Vector2 c, Vector2 b, float t) => (1 - t) * (1 - t) * a + 2 * t * (1 - t) * c + t * t * b;

    public static Color rgb(int hex) => Color.Bytes(hex >> 16 & 255, hex >> 8 & 255, hex & 255);

    /// <summary>An image that shows a figure and turns about its origin.</summary>
    public static Image Figure(string name, Node parent, Sprite sprite, Color colour, float size = 1)
    {
        var image = new Node(name, parent) { Position = default }.Add(new Image { Color = colour, TakesTaps = false });
        wear(image, sprite, size);
        return image;
    }

    /// <summary>Shows a figure in its own size, which depends on how many pixels it has.</summary>
    public static void wear(Image image, Sprite sprite, float size)
    {
        image.Sprite = sprite;
        image.Node.Pivot = sprite.Pivot;
        image.Node.Size = sprite.Rectangle.Size * (K * size / PX_PER_K);
    }
}
