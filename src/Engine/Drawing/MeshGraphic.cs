using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>A colour of 8 bits a channel, straight alpha, as meshes keep it.</summary>
public readonly record struct Color32(byte r, byte g, byte b, byte a = 255)
{
    public static implicit operator Color32(Color c) => new(Color.Channel(c.r), Color.Channel(c.g), Color.Channel(c.b), Color.Channel(c.a));
    public static implicit operator Color(Color32 c) => Color.Bytes(c.r, c.g, c.b, c.a);
    internal SKColor Plain => new(r, g, b, a);
}

/// <summary>
/// Triangles with a colour and a texture point at each corner, drawn in list order, both faces. Their
/// edges are not smooth: where that shows, take a texture with a soft edge (<see cref="SoftSquare"/>).
/// </summary>
public class MeshGraphic : Graphic
{
    private static readonly SKPaint paint = new();
    private static Texture? soft;

    private Texture? texture;
    [NotCopied] private SKVertices? vertices;
    [NotCopied] private SKShader? shader;
    [NotCopied] private SKImage? shaderOf;
    [NotCopied] private SKPoint[] points = [], places = [];
    [NotCopied] private SKColor[] colors = [];
    [NotCopied] private ushort[] triangles = [];
    [NotCopied] private bool dirty = true;
    [NotCopied] private float density;

    /// <summary>In the local frame. At most 65,536.</summary>
    public List<Vector2> Points { get; private set; } = [];

    /// <summary>One for each point. Where a colour fades to nothing keep its red, green and blue.</summary>
    public List<Color32> Colors { get; private set; } = [];

    /// <summary>One for each point, 0..1 from the lower left corner; none without a texture.</summary>
    public List<Vector2> TexturePoints { get; private set; } = [];

    /// <summary>Three numbers of points for each triangle.</summary>
    public List<int> Triangles { get; private set; } = [];

    public Texture? Texture { get => texture; set { texture = value; dirty = true; LookChanged(); } }

    /// <summary>Takes a smaller copy of its texture where it is drawn much smaller than that is: triangles choose none by themselves.</summary>
    protected virtual bool ShrinksTexture => false;

    public override bool TakesTaps { get; set; } = false;

    /// <summary>A white square that fades over its last pixels, for small smooth pieces.</summary>
    public static Texture SoftSquare => soft is { Exists: true } made ? made : soft = MakeSoftSquare();

    public void Clear() { Points.Clear(); Colors.Clear(); TexturePoints.Clear(); Triangles.Clear(); Changed(); }

    /// <summary>Call it after the lists were changed.</summary>
    public void Changed() { dirty = true; Version++; LookChanged(); }

    /// <summary>Adds four corners and their two triangles: lower left, upper left, upper right, lower right.</summary>
    public void AddQuad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color32 color)
    {
        int n = Points.Count;
        Points.Add(a); Points.Add(b); Points.Add(c); Points.Add(d);
        for (int i = 0; i < 4; i++) Colors.Add(color);
        TexturePoints.Add(new(0, 0)); TexturePoints.Add(new(0, 1)); TexturePoints.Add(new(1, 1)); TexturePoints.Add(new(1, 0));
        Triangles.Add(n); Triangles.Add(n + 1); Triangles.Add(n + 2);
        Triangles.Add(n); Triangles.Add(n + 2); Triangles.Add(n + 3);
    }

    /// <summary>An upright quad around a middle.</summary>
    public void AddQuad(Vector2 middle, Vector2 size, Color32 color)
    {
        var half = size / 2;
        AddQuad(middle - half, new(middle.X - half.X, middle.Y + half.Y), middle + half, new(middle.X + half.X, middle.Y - half.Y), color);
    }

    /// <summary>Fills the lists before they are drawn; for meshes that are made anew each frame.</summary>
    protected virtual void Rebuild() { }

    public override void Paint(Painter painter, Color color)
    {
        Rebuild();
        if (Triangles.Count < 3) return;
        if (dirty) Upload();
        var image = ShrinksTexture ? texture?.Halved(HalvingsOn(painter.Canvas.TotalMatrix)) : texture?.Image;
        if (image != shaderOf)
        {
            shader?.Dispose();
            shader = image?.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, texture!.Sampling, SKMatrix.CreateScale((float)texture.Width / image.Width, (float)texture.Height / image.Height));
            shaderOf = image;
        }
        Engine.Material.Ready(paint, Material, color);
        if (Material == null) { paint.Color = SKColors.White; paint.ColorFilter = Tints.For(color); }
        paint.Shader = shader;
        painter.Canvas.DrawVertices(vertices!, SKBlendMode.Modulate, paint);
        paint.Shader = null;
    }

    /// <summary>As often as the texture stays at least as fine as the screen.</summary>
    private int HalvingsOn(SKMatrix m)
    {
        float scale = MathF.Sqrt(MathF.Abs(m.ScaleX * m.ScaleY - m.SkewX * m.SkewY));
        return density > 0 && scale > 0 ? Math.Clamp((int)MathF.Log2(density / scale), 0, 8) : 0;
    }

    /// <summary>Pixels of the texture along one u.</summary>
    private float Density()
    {
        double ofTexture = 0, drawn = 0;
        for (int i = 0; i + 2 < triangles.Length; i += 3)
        {
            ofTexture += Area(places, triangles[i], triangles[i + 1], triangles[i + 2]);
            drawn += Area(points, triangles[i], triangles[i + 1], triangles[i + 2]);
        }
        return drawn > 0 ? (float)Math.Sqrt(ofTexture / drawn) : 0;

        static float Area(SKPoint[] p, int a, int b, int c) => MathF.Abs((p[b].X - p[a].X) * (p[c].Y - p[a].Y) - (p[c].X - p[a].X) * (p[b].Y - p[a].Y));
    }

    private void Upload()
    {
        if (Colors.Count != Points.Count) throw new InvalidOperationException($"A mesh of {Points.Count} points has {Colors.Count} colours.");
        if (Points.Count > ushort.MaxValue + 1) throw new InvalidOperationException($"A mesh can't have {Points.Count} points.");
        Fit(ref points, Points.Count);
        for (int i = 0; i < points.Length; i++) points[i] = new(Points[i].X, Points[i].Y);
        Fit(ref colors, Colors.Count);
        for (int i = 0; i < colors.Length; i++) colors[i] = Colors[i].Plain;
        Fit(ref triangles, Triangles.Count);
        for (int i = 0; i < triangles.Length; i++) triangles[i] = (ushort)Triangles[i];
        Fit(ref places, Points.Count);
        if (texture != null)
            for (int i = 0; i < places.Length; i++) places[i] = new(TexturePoints[i].X * texture.Width, (1 - TexturePoints[i].Y) * texture.Height);
        if (ShrinksTexture && texture != null) density = Density();
        dirty = false;
        vertices?.Dispose();
        // A texture in its own colours takes half the time.
        bool plain = texture != null && !Colors.Exists(static color => color != new Color32(255, 255, 255));
        vertices = SKVertices.CreateCopy(SKVertexMode.Triangles, points, texture == null ? null : places, plain ? null : colors, triangles);
    }

    private static void Fit<T>(ref T[] array, int length) { if (array.Length != length) array = new T[length]; }

    private static Texture MakeSoftSquare()
    {
        const int SIDE = 16;
        var pixels = new byte[SIDE * SIDE * 4];
        for (int y = 0; y < SIDE; y++)
            for (int x = 0; x < SIDE; x++)
            {
                int rim = Math.Min(Math.Min(x, SIDE - 1 - x), Math.Min(y, SIDE - 1 - y));
                int at = (y * SIDE + x) * 4;
                pixels[at] = pixels[at + 1] = pixels[at + 2] = 255;
                pixels[at + 3] = (byte)Math.Min(255, rim * 110);
            }
        var texture = Texture.FromPixels(SIDE, SIDE, pixels);
        texture.Filter = TextureFilter.Trilinear;
        return texture;
    }
}
