using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Thousands of small four-cornered pieces with smooth edges, painted pixel by pixel: a quarter of the time
/// that triangles take, which have no smooth edges either. Corners must run around a convex shape.
/// </summary>
public class SmoothQuads : Graphic
{
    private static readonly SKPaint paint = new();
    private static readonly bool blueFirst = SKImageInfo.PlatformColorType == SKColorType.Bgra8888;

    private Filling? fills;
    [NotCopied] private Piece[] pieces = new Piece[64];
    [NotCopied] private int count;
    [NotCopied] private bool dirty = true;
    [NotCopied] private uint[] pixels = [];
    [NotCopied] private SKImage? image;
    [NotCopied] private bool onCard;
    [NotCopied] private SKMatrix paintedAt;
    [NotCopied] private SKRectI box;
    [NotCopied] private Color32 paintedIn;

    private struct Piece { public Vector2 a, b, c, d; public Color32 color; }

    // A copied node loses the listeners that code added, and must keep how it looks.
    private sealed record Filling(Action Call);

    /// <summary>Adds all pieces anew; called before they are next drawn whenever <see cref="Redraw"/> was.</summary>
    public Action? Fills { get => fills?.Call; set { fills = value == null ? null : new(value); Redraw(); } }

    public override bool TakesTaps { get; set; } = false;

    public void Redraw() { dirty = true; LookChanged(); }

    /// <summary>A piece by its corners in the local frame.</summary>
    public void Add(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color32 color)
    {
        if (color.a == 0) return;
        if (count == pieces.Length) Array.Resize(ref pieces, count * 2);
        pieces[count++] = new Piece { a = a, b = b, c = c, d = d, color = color };
    }

    protected override void SizeChanged() => Redraw();

    protected override void Destroyed() { DropImage(); pixels = []; }

    public override void Paint(Painter painter, Color color)
    {
        var canvas = painter.Canvas;
        var matrix = canvas.TotalMatrix;
        Color32 tone = color.WithAlpha(1);
        if (dirty || matrix != paintedAt || tone != paintedIn)
        {
            if (dirty) { count = 0; fills?.Call(); }
            (dirty, paintedAt, paintedIn, onCard) = (false, matrix, tone, canvas.Context != null);
            PaintPixels(matrix, canvas.DeviceClipBounds);
        }
        if (image == null) return;
        paint.Color = SKColors.White.WithAlpha(Color.Channel(color.a));
        canvas.Save();
        canvas.ResetMatrix();
        canvas.DrawImage(image, box.Left, box.Top, new SKSamplingOptions(SKFilterMode.Nearest), paint);
        canvas.Restore();
    }

    // At its full speed from the first frame on, where the runtime would else begin with slow code.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void PaintPixels(SKMatrix matrix, SKRectI visible)
    {
        var before = (box.Width, box.Height);
        box = default;
        if (count > 0) box = Cover(matrix, visible);
        if (box.Width <= 0 || box.Height <= 0) { DropImage(); return; }
        int size = box.Width * box.Height;
        // The picture shares these pixels, so they must not move.
        if (pixels.Length < size) { DropImage(); pixels = GC.AllocateArray<uint>(size, pinned: true); }
        else Array.Clear(pixels, 0, size);

        var toPixels = new Matrix3x2(matrix.ScaleX, matrix.SkewY, matrix.SkewX, matrix.ScaleY, matrix.TransX, matrix.TransY);
        var corner = new Vector2(box.Left, box.Top);
        for (int i = 0; i < count; i++)
        {
            ref var p = ref pieces[i];
            PaintPiece(Vector2.Transform(p.a, toPixels) - corner, Vector2.Transform(p.b, toPixels) - corner,
                Vector2.Transform(p.c, toPixels) - corner, Vector2.Transform(p.d, toPixels) - corner, p.color);
        }
        // In memory the picture is read where it lies; a graphics card keeps a copy of each.
        if (onCard || before != (box.Width, box.Height)) DropImage();
        image ??= SKImage.FromPixels(Painter.Info(box.Width, box.Height), Marshal.UnsafeAddrOfPinnedArrayElement(pixels, 0));
    }

    private void DropImage() { image?.Dispose(); image = null; }

    /// <summary>The pixels that the pieces cover, in steps, so that small motions leave the size as it is.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private SKRectI Cover(SKMatrix matrix, SKRectI visible)
    {
        const int STEP = 32;
        Vector2 least = new(float.MaxValue), most = new(float.MinValue);
        for (int i = 0; i < count; i++)
        {
            ref var p = ref pieces[i];
            least = Vector2.Min(least, Vector2.Min(Vector2.Min(p.a, p.b), Vector2.Min(p.c, p.d)));
            most = Vector2.Max(most, Vector2.Max(Vector2.Max(p.a, p.b), Vector2.Max(p.c, p.d)));
        }
        var all = matrix.MapRect(new SKRect(least.X, least.Y, most.X, most.Y));
        return SKRectI.Intersect(new(Down(all.Left), Down(all.Top), Down(all.Right) + 2 * STEP, Down(all.Bottom) + 2 * STEP), visible);

        static int Down(float side) => (int)MathF.Floor((Math.Clamp(side, -1e6f, 1e6f) - 1) / STEP) * STEP;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void PaintPiece(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Color32 color)
    {
        var low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        int left = Math.Max(0, (int)MathF.Floor(low.X - .5f)), right = Math.Min(box.Width, (int)MathF.Ceiling(high.X + .5f));
        int top = Math.Max(0, (int)MathF.Floor(low.Y - .5f)), bottom = Math.Min(box.Height, (int)MathF.Ceiling(high.Y + .5f));
        if (left >= right || top >= bottom) return;

        // How far a pixel lies inside each edge, for all four edges at once. What two opposite edges leave of
        // the pixel, times what the other two leave, is the share that the piece covers.
        var x = new Vector4(a.X, b.X, c.X, d.X);
        var y = new Vector4(a.Y, b.Y, c.Y, d.Y);
        var toX = new Vector4(b.X, c.X, d.X, a.X) - x;
        var toY = new Vector4(b.Y, c.Y, d.Y, a.Y) - y;
        float turn = (c.X - a.X) * (d.Y - b.Y) - (c.Y - a.Y) * (d.X - b.X);
        if (turn == 0) return;
        color = new((byte)(color.r * paintedIn.r / 255), (byte)(color.g * paintedIn.g / 255), (byte)(color.b * paintedIn.b / 255), color.a);
        if (blueFirst) color = new(color.b, color.g, color.r, color.a);
        var length = Vector4.SquareRoot(toX * toX + toY * toY) * MathF.Sign(turn);
        length = new(Some(length.X), Some(length.Y), Some(length.Z), Some(length.W));
        var acrossX = -toY / length;
        var acrossY = toX / length;
        var start = (new Vector4(left + .5f) - x) * acrossX + (new Vector4(top + .5f) - y) * acrossY + new Vector4(.5f);

        for (int row = top; row < bottom; row++, start += acrossY)
        {
            var inside = start;
            int at = row * box.Width + left;
            for (int column = left; column < right; column++, at++, inside += acrossX)
            {
                var share = Vector4.Clamp(inside, Vector4.Zero, Vector4.One);
                float one = share.X + share.Z - 1, other = share.Y + share.W - 1;
                if (one <= 0 || other <= 0) continue;
                uint alpha = (uint)(one * other * color.a + .5f);
                if (alpha == 0) continue;
                uint under = pixels[at], rest = 255 - alpha;
                uint rb = (color.r | (uint)color.b << 16) * alpha + (under & 0xFF00FF) * rest + 0x800080;
                uint ga = (color.g | 0xFF0000u) * alpha + (under >> 8 & 0xFF00FF) * rest + 0x800080;
                pixels[at] = (rb + (rb >> 8 & 0xFF00FF)) >> 8 & 0xFF00FF | (ga + (ga >> 8 & 0xFF00FF)) & 0xFF00FF00;
            }
        }

        static float Some(float length) => MathF.Abs(length) < 1e-6f ? 1e-6f : length;
    }
}
