using SkiaSharp;

namespace Kestova.Engine;

/// <summary>An image that shows only where another picture, laid over the same rectangle, is solid.</summary>
public class MaskedImage : Image
{
    private Sprite? mask;

    /// <summary>Without a mask the whole image shows.</summary>
    public Sprite? Mask { get => mask; set { if (mask == value) return; mask = value; PaintAnew(); } }

    internal override void Describe(Flattened.Look look)
    {
        base.Describe(look);
        look.Things.Add(mask);
    }

    internal override bool DrawKept(Painter painter, Color color) => mask == null && base.DrawKept(painter, color);

    public override void Paint(Painter painter, Color color)
    {
        var r = PictureRect;
        if (r.width <= 0 || r.height <= 0) return;
        if (mask?.Image(r.width * painter.PixelsPerUnit, r.height * painter.PixelsPerUnit) is not { } shape) { base.Paint(painter, color); return; }
        var canvas = painter.Canvas;
        using var within = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.SaveLayer(new SKRect(r.x, r.y, r.Right, r.Top), null);
        base.Paint(painter, color);
        canvas.Scale(1, -1);
        canvas.DrawImage(shape, new SKRect(r.x, -r.Top, r.Right, -r.y), mask.Sampling, within);
        canvas.Restore();
    }
}
