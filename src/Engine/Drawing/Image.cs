/*
 * Draws sprites and textures for nodes: Image in several forms, TextureView as a movable window
 * onto one texture. For both, DrawKept tries to reuse pixels through a RestingPicture and returns
 * false where the picture has to be painted; Paint then draws it with shaders, colour filters or
 * clips. Describe lists what decides the look, so that Flattened can share one picture between
 * branches that look alike. Each class has one static paint for all its instances, so Paint sets
 * it up on every call and takes the shader off afterwards.
 */
using System.Numerics;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// The numeric values must stay below 16, because Image.Describe adds 16 to them when the aspect is
/// kept.
/// </summary>
public enum ImageForm
{
    Stretched,
    /// <summary>Corners keep their size, edges and middle stretch.</summary>
    NineSlice,
    /// <summary>Repeats at natural size from the lower left corner.</summary>
    Tiled,
    /// <summary>Shows <see cref="Image.Share"/> of itself from the left.</summary>
    FromLeft,
    /// <summary>
    /// Keeps the right end: at a share of .25, a picture from x 0 to 200 shows only from 150 to
    /// 200.
    /// </summary>
    FromRight,
    /// <summary>A pie that opens from the bottom, clockwise.</summary>
    Pie,
}

/// <summary>Shows a sprite times its colour; without a sprite it is a plain rectangle.</summary>
public class Image : Graphic, ILayoutContent
{
    private static readonly SKPaint paint = new() { IsAntialias = true };

    private Sprite? sprite;
    private ImageForm form;
    private bool keepAspect;
    /// <summary>
    /// The setter clamps the share to 0..1 before it compares, so setting 1.5 on a full picture
    /// changes nothing.
    /// </summary>
    private float cornerScale = 1, share = 1;
    [NotCopied] private RestingPicture? resting;
    [NotCopied] private SKShader? tiles;
    /// <summary>
    /// What the tile shader was built from. DrawTiles rebuilds the shader as soon as one of the
    /// three differs.
    /// </summary>
    [NotCopied] private (SKImage? Image, Vector2 Tile, Vector2 Corner) tilesFor;

    /// <summary>
    /// Reports a layout change and not just a new look, because the natural size of the sprite
    /// feeds WidthWish and HeightWish.
    /// </summary>
    public Sprite? Sprite { get => sprite; set { if (sprite == value) return; sprite = value; LayoutChanged(); } }

    public ImageForm Form { get => form; set { form = value; LayoutChanged(); } }

    /// <summary>Fits the picture into the rectangle, centred, without distorting it.</summary>
    public bool KeepAspect { get => keepAspect; set { keepAspect = value; LookChanged(); } }

    /// <summary>Factor for the corners of a nine-slice.</summary>
    public float CornerScale { get => cornerScale; set { cornerScale = value; LookChanged(); } }

    /// <summary>0..1 of the filled forms.</summary>
    public float Share { get => share; set { value = Math.Clamp(value, 0, 1); if (share == value) return; share = value; LookChanged(); } }

    /// <summary>
    /// Nine-slices and tiles fill whatever size they get, so they wish for 0; the other forms wish
    /// for the sprite's natural width, or 0 without a sprite.
    /// </summary>
    public Wish WidthWish => new(0, form is ImageForm.NineSlice or ImageForm.Tiled ? 0 : sprite?.NaturalSize.X ?? 0, 0);
    public Wish HeightWish => new(0, form is ImageForm.NineSlice or ImageForm.Tiled ? 0 : sprite?.NaturalSize.Y ?? 0, 0);

    /// <summary>Where the picture stands in the local frame.</summary>
    public Rect PictureRect
    {
        get
        {
            var rect = Node.Rect;
            if (!keepAspect || sprite == null) return rect;
            var size = sprite.NaturalSize;
            // The smaller ratio wins, so that both sides fit: a 100 x 50 sprite in a 200 x 200
            // rectangle takes min(2, 4) = 2, becomes 200 x 100, and is then centred with 50 free
            // above and below.
            size *= MathF.Min(rect.width / size.X, rect.height / size.Y);
            return new(rect.Centre.X - size.X / 2, rect.Centre.Y - size.Y / 2, size.X, size.Y);
        }
    }

    /// <summary>
    /// Flattened.Read gives up on a branch with a graphic that isn't still. This holds only as long
    /// as each setting that alters the picture reports its change, which also binds subclasses.
    /// </summary>
    protected internal override bool IsStill => true;

    /// <summary>
    /// Leaves out the base method, which would tie the look to this very object; so two images with
    /// equal settings can share pixels. Rectangle, material and colours are added by
    /// Flattened.Read. A subclass that shows more must add it here, or different pictures would
    /// count as the same.
    /// </summary>
    internal override void Describe(Flattened.Look look)
    {
        look.Things.Add(sprite);
        // The same texture object can get new content; its version tells the two apart.
        look.Numbers.Add(sprite?.Texture?.Version ?? 0);
        look.Numbers.Add((int)form + (keepAspect ? 16 : 0));
        look.Numbers.Add(share);
        look.Numbers.Add(cornerScale);
    }

    internal override bool DrawKept(Painter painter, Color color)
    {
        // Only stretched pictures are kept. A plain rectangle without a painting material is left
        // to Paint, and so is a material that reads what lies below, since its result depends on
        // more than this image.
        if (form != ImageForm.Stretched || sprite == null && Material is not { Paints: true } || Material is { ReadsBelow: true }) return false;
        var rect = PictureRect;
        float scale = painter.PixelsPerUnit;
        // The area in pixels, not in u, decides: 10 x 10 u at 3 pixels per unit count as 900.
        if (rect.width * rect.height * scale * scale < RestingPicture.LEAST) return false;
        var image = sprite?.Image(rect.width * scale, rect.height * scale);
        // The colour goes in twice: whole for drawing, and with alpha 1 in the description of the
        // picture, so that a mere fade leaves that description unchanged.
        return (resting ??= new()).Draw(painter, this, color, new(image, rect, default, Tints.Plain(color.WithAlpha(1)), Material, HashCode.Combine(Version, Material?.InputsSeen)));
    }

    public override void Paint(Painter painter, Color color)
    {
        var rect = PictureRect;
        // Stands before the Save, so this way out needs no Restore.
        if (rect.width == 0 || rect.height == 0) return;
        var canvas = painter.Canvas;
        canvas.Save();
        // Clips while y still grows up, as ClipShare expects. It returns false when the share is
        // 0, and then nothing is drawn.
        if (form is ImageForm.FromLeft or ImageForm.FromRight or ImageForm.Pie && !ClipShare(canvas, rect)) { canvas.Restore(); return; }
        // Skia puts the first row of an image at the smallest y, so the axis is turned and the
        // target holds negated heights: a rectangle from y 10 to 30 becomes -30 to -10.
        canvas.Scale(1, -1);
        var target = new SKRect(rect.x, -rect.Top, rect.Right, -rect.y);
        float scale = sprite == null ? 0 : painter.PixelsPerUnit;
        var image = sprite == Sprite.Disc && Material is not { Paints: true } ? null : sprite?.Image(rect.width * scale, rect.height * scale);
        // A painting material gets the colour through its shader and works in the y-up frame, so
        // the flip is undone and the paint itself stays white and without a filter.
        if (Material is { Paints: true } material)
        {
            canvas.Scale(1, -1);
            paint.Shader = material.PictureShader(image, sprite?.Texture?.Wrap ?? TextureWrap.Clamp, sprite?.Sampling ?? default, rect, color);
            paint.Color = SKColors.White;
            paint.ColorFilter = null;
            paint.BlendMode = material.Shader!.Blend;
            canvas.DrawRect(new SKRect(rect.x, rect.y, rect.Right, rect.Top), paint);
            paint.Shader = null;
        }
        else if (sprite == null || sprite == Sprite.Disc && form == ImageForm.Stretched)
        {
            // Reached without a sprite in whatever form, and for a stretched disc, which is drawn
            // as an oval and needs no image.
            Engine.Material.ReadyPlain(paint, Material, color);
            if (sprite == null) canvas.DrawRect(target, paint); else canvas.DrawOval(target, paint);
        }
        else if (image != null)
        {
            Engine.Material.Ready(paint, Material, color);
            switch (form)
            {
                case ImageForm.NineSlice: DrawSlices(canvas, sprite, scale, target); break;
                case ImageForm.Tiled: DrawTiles(canvas, sprite, image, target); break;
                // Stretched and the filled forms all draw the whole picture; for the latter, the
                // clip set above cuts off the rest. Where the toned copy is used, the filter must
                // go, or the colours would be applied twice.
                default:
                    if (painter.IsInMemory && Material is { TonesAlike: true } && image.Width <= TonedPictures.WIDEST && paint.ColorFilter is { } colours)
                        (image, paint.ColorFilter) = (TonedPictures.Of(image, colours), null);
                    canvas.DrawImage(image, target, sprite.Sampling, paint);
                    break;
            }
        }
        canvas.Restore();
    }

    /// <summary>
    /// Narrows the canvas to the shown share and returns false if nothing is left to draw. A full
    /// share needs no clip, so the pie is only built for less than a whole turn.
    /// </summary>
    private bool ClipShare(SKCanvas canvas, Rect rect)
    {
        if (share <= 0) return false;
        if (share >= 1) return true;
        if (form == ImageForm.Pie)
        {
            var c = rect.Centre;
            // Wider than the distance from the centre to a corner, so the arc stays outside the
            // rectangle and only the two straight edges of the pie cut the picture. At a share of
            // .25 the lower left quarter shows.
            float reach = rect.width + rect.height;
            using var pie = new SKPathBuilder();
            pie.MoveTo(c.X, c.Y);
            // y grows up here, so a negative sweep runs clockwise on screen.
            pie.ArcTo(new SKRect(c.X - reach, c.Y - reach, c.X + reach, c.Y + reach), -90, -360 * share, false);
            pie.Close();
            using var path = pie.Detach();
            canvas.ClipPath(path, SKClipOperation.Intersect, antialias: true);
            return true;
        }
        float width = rect.width * share, x = form == ImageForm.FromLeft ? rect.x : rect.Right - width;
        canvas.ClipRect(new SKRect(x, rect.y, x + width, rect.Top), SKClipOperation.Intersect, antialias: true);
        return true;
    }

    private void DrawSlices(SKCanvas canvas, Sprite sprite, float pixelsPerUnit, SKRect target)
    {
        var border = sprite.Border;
        // u per pixel of the sprite; corners shrink together where the rectangle is too small for them.
        float unit = 100 / sprite.PixelsPerUnit * cornerScale;
        float needX = (border.left + border.right) * unit, needY = (border.top + border.bottom) * unit;
        if (needX > target.Width) unit *= target.Width / needX;
        // Divides by the height needed at the unit that the width may already have shrunk. If both
        // borders need 40 in a 20 x 30 target, the width halves the unit, the corners then need
        // only 20 of 30, and Min keeps the unit from growing again.
        if (needY > target.Height) unit *= MathF.Min(1, target.Height / ((border.top + border.bottom) * unit));
        float natural = unit * pixelsPerUnit;
        // Asks for an image by the size at which the corners appear, not by the size of the
        // target, since only the middle stretches.
        var image = sprite.Image(sprite.Rectangle.width * natural, sprite.Rectangle.height * natural)!;
        // Image pixels per sprite pixel. The image may come in another size than the sprite's
        // rectangle, so the borders have to be converted before they can cut it.
        float k = image.Width / sprite.Rectangle.width;
        int left = Round(border.left * k), right = image.Width - Round(border.right * k), top = Round(border.top * k), bottom = image.Height - Round(border.bottom * k);
        // Keeps the middle at least one pixel wide and high where the borders meet: left 10 and
        // right 10 give 10 to 11.
        var middle = new SKRectI(Math.Min(left, image.Width - 1), Math.Min(top, image.Height - 1), Math.Max(right, left + 1), Math.Max(bottom, top + 1));
        float scale = unit / k;
        // Makes one canvas unit one image pixel, the size at which a nine-patch draws its corners;
        // the target is divided by the same scale to stay in place.
        canvas.Scale(scale);
        canvas.DrawImageNinePatch(image, middle, new SKRect(target.Left / scale, target.Top / scale, target.Right / scale, target.Bottom / scale), SKFilterMode.Linear, paint);

        static int Round(float value) => (int)MathF.Round(value);
    }

    private void DrawTiles(SKCanvas canvas, Sprite sprite, SKImage image, SKRect target)
    {
        var tile = sprite.NaturalSize;
        // In the flipped frame Bottom is the lower edge on screen, so whole tiles start at the
        // lower left corner and are cut at the right and the top.
        var corner = new Vector2(target.Left, target.Bottom);
        if (tiles == null || tilesFor != (image, tile, corner))
        {
            tilesFor = (image, tile, corner);
            tiles?.Dispose();
            tiles = image.ToShader(SKShaderTileMode.Repeat, SKShaderTileMode.Repeat, sprite.Sampling,
                new SKMatrix(tile.X / image.Width, 0, corner.X, 0, tile.Y / image.Height, corner.Y, 0, 0, 1));
        }
        paint.Shader = tiles;
        canvas.DrawRect(target, paint);
        paint.Shader = null;
    }
}

/// <summary>Shows a texture through a window.</summary>
public class TextureView : Graphic
{
    private static readonly SKPaint paint = new() { IsAntialias = true };

    private Texture? texture;
    private Rect window = new(0, 0, 1, 1);
    [NotCopied] private RestingPicture? resting;
    [NotCopied] private SKShader? shader;
    /// <summary>
    /// What the shader was built from; ShaderFor compares it before it reuses the shader.
    /// </summary>
    [NotCopied] private (SKImage? Image, Rect Rect, Rect Window) shaderFor;

    public Texture? Texture { get => texture; set { if (texture == value) return; texture = value; LookChanged(); } }

    /// <summary>0..1 from the lower left corner; beyond it the texture clamps or repeats.</summary>
    public Rect Window { get => window; set { if (window == value) return; window = value; LookChanged(); } }

    protected internal override bool IsStill => true;

    internal override void Describe(Flattened.Look look)
    {
        look.Things.Add(texture);
        look.Numbers.Add(texture?.Version ?? 0);
        look.Add(window);
    }

    internal override bool DrawKept(Painter painter, Color color)
    {
        var rect = Node.Rect;
        float scale = painter.PixelsPerUnit;
        if (rect.width * rect.height * scale * scale < RestingPicture.LEAST || Material is { ReadsBelow: true }) return false;
        // As in Image, the alpha is kept out of the description. The window is part of it, so each
        // shift of the window describes another picture.
        return (resting ??= new()).Draw(painter, this, color, new(texture?.Image, rect, window, Tints.Plain(color.WithAlpha(1)), Material, HashCode.Combine(Version, Material?.InputsSeen)));
    }

    public override void Paint(Painter painter, Color color)
    {
        var rect = Node.Rect;
        var image = texture?.Image;
        // A texture that no longer exists draws nothing, while no texture at all goes on and gives
        // a plain rectangle.
        if (rect.width == 0 || rect.height == 0 || texture is { Exists: false }) return;
        var canvas = painter.Canvas;
        var target = new SKRect(rect.x, rect.y, rect.Right, rect.Top);
        if (Material is { Paints: true } material)
        {
            // The shader sees the window's own points.
            var whole = window.width == 0 || window.height == 0 ? rect
                : new Rect(rect.x - window.x / window.width * rect.width, rect.y - window.y / window.height * rect.height, rect.width / window.width, rect.height / window.height);
            // The rectangle is that of the whole texture, of which the window fills the node:
            // window x .25 and width .5 over 0 to 100 give -50 to 150. An empty window falls back
            // to the node's rectangle, which avoids dividing by zero.
            paint.Shader = material.PictureShader(image, texture?.Wrap ?? TextureWrap.Clamp, texture?.Sampling ?? default, whole, color);
            paint.Color = SKColors.White;
            paint.ColorFilter = null;
            paint.BlendMode = material.Shader!.Blend;
        }
        else
        {
            Engine.Material.Ready(paint, Material, color);
            if (painter.IsInMemory && Material is { IsLight: true } light && image?.Width <= TonedPictures.WIDEST && paint.ColorFilter is { } colours)
            {
                bool multiplies = light.Blend == SKBlendMode.Modulate;
                // What multiplies fades towards white, and not towards nothing.
                if (!multiplies || color.a >= 1) (image, paint.ColorFilter) = (TonedPictures.Of(image, colours, clearToo: multiplies), null);
                // Apart from the page it comes out the same, in a sixth of the time.
                if (painter.IsApart) paint.BlendMode = SKBlendMode.SrcOver;
            }
            // Has to follow the toning, because the shader is built from whichever image was
            // chosen there.
            paint.Shader = image == null ? null : ShaderFor(texture!, image, rect);
        }
        canvas.DrawRect(target, paint);
        paint.Shader = null;
    }

    private SKShader ShaderFor(Texture texture, SKImage image, Rect rect)
    {
        if (shader != null && shaderFor == (image, rect, window)) return shader;
        shaderFor = (image, rect, window);
        shader?.Dispose();
        // Units per image pixel, with y negative because rows run down while the frame runs up. A
        // 200 x 100 image, window (.5, 0, .5, 1) and rectangle (0, 0, 100, 50) give 1 and -.5; the
        // offsets become -100 and 50, so column 100 lands on the left edge and row 0 on the top.
        float x = rect.width / (window.width * image.Width), y = -rect.height / (window.height * image.Height);
        var mode = texture.Wrap == TextureWrap.Repeat ? SKShaderTileMode.Repeat : SKShaderTileMode.Clamp;
        return shader = image.ToShader(mode, mode, texture.Sampling,
            new SKMatrix(x, 0, rect.x - window.x * image.Width * x, 0, y, rect.y - (window.y - 1) * image.Height * -y, 0, 0, 1));
    }
}
