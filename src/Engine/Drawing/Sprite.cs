using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>A picture, or a part of one, as images show it.</summary>
public sealed class Sprite
{
    private readonly Drawing? drawing;
    private SKImage? part;
    private int partVersion = -1;
    private Rect? visible;

    /// <summary>Stripes and tiles made in code keep 100 pixels per unit: a tile of 8 pixels is 8 u.</summary>
    public Sprite(Texture texture, Rect? rectangle = null, Vector2? pivot = null, Edges border = default, float pixelsPerUnit = 100)
    {
        Texture = texture;
        Rectangle = rectangle ?? new(0, 0, texture.Width, texture.Height);
        Pivot = pivot ?? new(.5f);
        Border = border;
        PixelsPerUnit = pixelsPerUnit;
        name = texture.name;
    }

    internal Sprite(Drawing drawing, string name)
    {
        this.drawing = drawing;
        this.name = name;
        Rectangle = new(0, 0, drawing.Width, drawing.Height);
        Pivot = new(.5f);
        PixelsPerUnit = 100;
    }

    /// <summary>A white disc that is as sharp at any size, and costs nothing while it grows.</summary>
    public static readonly Sprite Disc = new(DrawDisc(), "disc");

    /// <summary>The last part of the path it was loaded by.</summary>
    public string name;

    /// <summary>None for drawings, which have no pixels of their own.</summary>
    public Texture? Texture { get; }

    /// <summary>In pixels of the texture, from its lower left corner.</summary>
    public Rect Rectangle { get; }

    /// <summary>As a share of the rectangle.</summary>
    public Vector2 Pivot { get; }

    /// <summary>What a nine-slice leaves unstretched on each side, in pixels.</summary>
    public Edges Border { get; set; }

    public float PixelsPerUnit { get; }

    /// <summary>In u.</summary>
    public Vector2 NaturalSize => Rectangle.Size * (100 / PixelsPerUnit);

    /// <summary>The tight box of the visible part, as shares of the rectangle from its lower left corner.</summary>
    public Rect VisibleBox => visible ??= FindVisible();

    // Drawings are made at about the size at which they are shown: smaller copies would only cost time.
    internal SKSamplingOptions Sampling => Texture?.Sampling ?? new(SKFilterMode.Linear);

    /// <summary>The sprite's pixels, good for being shown at a width and height in px.</summary>
    internal SKImage? Image(float width, float height)
    {
        if (drawing != null) return drawing.At(MathF.Max(width / Rectangle.width, height / Rectangle.height));
        if (Texture?.Image is not { } whole) return null;
        if (Rectangle.width == Texture.Width && Rectangle.height == Texture.Height) return whole;
        if (part != null && partVersion == Texture.Version) return part;
        partVersion = Texture.Version;
        int top = (int)(Texture.Height - Rectangle.Top);
        return part = whole.Subset(new SKRectI((int)Rectangle.x, top, (int)Rectangle.Right, top + (int)Rectangle.height));
    }

    /// <summary>The sprite's pixels at a size of one's own: straight alpha, row 0 at the bottom.</summary>
    public byte[] GetPixels(int width, int height)
    {
        using var surface = SKSurface.Create(Painter.Info(width, height));
        surface.Canvas.Clear();
        if (Image(width, height) is { } image)
            surface.Canvas.DrawImage(image, new SKRect(0, 0, width, height), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        using var texture = new Texture(surface.Snapshot());
        return texture.GetPixels();
    }

    private static Drawing DrawDisc()
    {
        const float SIDE = 128;
        using var recorder = new SKPictureRecorder();
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
        recorder.BeginRecording(new(0, 0, SIDE, SIDE)).DrawCircle(SIDE / 2, SIDE / 2, SIDE / 2, paint);
        return new(recorder.EndRecording());
    }

    private Rect FindVisible()
    {
        const int SIDE = 128;
        var pixels = GetPixels(SIDE, SIDE);
        int left = SIDE, right = -1, bottom = SIDE, top = -1;
        for (int y = 0; y < SIDE; y++)
            for (int x = 0; x < SIDE; x++)
                if (pixels[(y * SIDE + x) * 4 + 3] > 8)
                {
                    left = Math.Min(left, x); right = Math.Max(right, x);
                    bottom = Math.Min(bottom, y); top = Math.Max(top, y);
                }
        return right < 0 ? new(0, 0, 1, 1) : new(left / (float)SIDE, bottom / (float)SIDE, (right - left + 1) / (float)SIDE, (top - bottom + 1) / (float)SIDE);
    }
}

/// <summary>A vector drawing from a file. It is turned into pixels at the size it is shown and kept.</summary>
internal sealed class Drawing(SKPicture picture)
{
    private sealed class Size(int width, SKImage image)
    {
        public readonly int Width = width;
        public readonly SKImage Image = image;
        public int Seen = Stage.Pictures;
    }

    private const int MOST = 16, LONGEST = 4096, PICTURES_UNSEEN = 600;

    /// <summary>Those with more than one size, as after a window was dragged.</summary>
    private static readonly HashSet<Drawing> several = [];

    private readonly List<Size> kept = [];

    public float Width { get; } = MathF.Max(1, picture.CullRect.Width);
    public float Height { get; } = MathF.Max(1, picture.CullRect.Height);

    /// <summary>At a scale of at least the one given; a growing picture makes few steps, always the same ones.</summary>
    public SKImage At(float scale)
    {
        int width = Math.Clamp((int)MathF.Ceiling(Width * scale - .01f), 1, LONGEST);
        int step = width <= 96 ? 1 : width <= 256 ? 16 : width <= 1024 ? 64 : 256;
        width = (width + step - 1) / step * step;
        for (int i = 0; i < kept.Count; i++)
            if (kept[i].Width == width) { kept[i].Seen = Stage.Pictures; return kept[i].Image; }
        if (kept.Count >= MOST) kept.RemoveAt(0);
        int height = Math.Max(1, (int)MathF.Round(width * Height / Width));
        using var surface = SKSurface.Create(Painter.Info(width, height));
        surface.Canvas.Clear();
        surface.Canvas.Scale(width / Width, height / Height);
        surface.Canvas.Translate(-picture.CullRect.Left, -picture.CullRect.Top);
        surface.Canvas.DrawPicture(picture);
        var image = surface.Snapshot();
        kept.Add(new(width, image));
        if (kept.Count > 1) lock (several) several.Add(this);
        return image;
    }

    /// <summary>A new picture begins: now and then the sizes go that are no longer drawn.</summary>
    public static void Tidy()
    {
        if (Stage.Pictures % PICTURES_UNSEEN != 0) return;
        lock (several) several.RemoveWhere(drawing => drawing.DropUnseen() <= 1);
    }

    private int DropUnseen()
    {
        int newest = kept.Max(size => size.Seen);
        kept.RemoveAll(size => size.Seen < newest && Stage.Pictures - size.Seen > PICTURES_UNSEEN);
        return kept.Count;
    }
}
