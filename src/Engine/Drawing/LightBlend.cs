using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// Multiplies a picture in memory by another one, or adds it. Without a graphics card Skia takes ten to thirty
/// times as long for anything but plain laying over.
/// </summary>
internal static class LightBlend
{
    private static readonly Vector<ushort> full = new(255);
    private static readonly SKPixmap below = new(), above = new();

    /// <summary>False when it has to be left to Skia.</summary>
    /// <param name="alpha">Of the light, 0 to 1.</param>
    public static unsafe bool Draw(SKCanvas canvas, SKImage light, int x, int y, SKBlendMode blend, float alpha)
    {
        if (blend is not (SKBlendMode.Modulate or SKBlendMode.Plus) || !canvas.IsClipRect) return false;
        if (canvas.Surface?.PeekPixels(below) != true || !light.PeekPixels(above) || below.ColorType != above.ColorType || below.BytesPerPixel != 4) return false;
        var box = SKRectI.Intersect(SKRectI.Intersect(canvas.DeviceClipBounds, below.Rect), SKRectI.Create(x, y, above.Width, above.Height));
        var share = new Vector<ushort>((ushort)MathF.Round(Math.Clamp(alpha, 0, 1) * 256));
        for (int row = box.Top; row < box.Bottom; row++)
        {
            var to = new Span<byte>((void*)below.GetPixels(box.Left, row), box.Width * 4);
            var from = new ReadOnlySpan<byte>((void*)above.GetPixels(box.Left - x, row - y), to.Length);
            if (blend == SKBlendMode.Plus) Add(to, from, share); else Multiply(to, from, share);
        }
        return true;
    }

    // Waiting to be called often, as all code does that is worth compiling well, they would take ten times as long in a page's first pictures.
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Multiply(Span<byte> to, ReadOnlySpan<byte> from, Vector<ushort> share)
    {
        var toPieces = MemoryMarshal.Cast<byte, Vector<byte>>(to);
        var fromPieces = MemoryMarshal.Cast<byte, Vector<byte>>(from);
        for (int i = 0; i < toPieces.Length; i++)
        {
            if (fromPieces[i] == Vector<byte>.AllBitsSet) continue;
            Vector.Widen(toPieces[i], out var a, out var b);
            // What the light takes away.
            Vector.Widen(~fromPieces[i], out var c, out var d);
            toPieces[i] = Vector.Narrow(Product(a, full - (c * share >>> 8)), Product(b, full - (d * share >>> 8)));
        }
        for (int i = toPieces.Length * Vector<byte>.Count; i < to.Length; i++) to[i] = (byte)((to[i] * (255 - ((255 - from[i]) * share[0] >> 8)) + 127) / 255);
    }

    /// <summary>Divided by 255 and rounded.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    private static Vector<ushort> Product(Vector<ushort> a, Vector<ushort> b)
    {
        var product = a * b + new Vector<ushort>(128);
        return product + (product >>> 8) >>> 8;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static void Add(Span<byte> to, ReadOnlySpan<byte> from, Vector<ushort> share)
    {
        var toPieces = MemoryMarshal.Cast<byte, Vector<byte>>(to);
        var fromPieces = MemoryMarshal.Cast<byte, Vector<byte>>(from);
        for (int i = 0; i < toPieces.Length; i++)
        {
            if (fromPieces[i] == Vector<byte>.Zero) continue;
            Vector.Widen(fromPieces[i], out var a, out var b);
            var light = Vector.Narrow(a * share >>> 8, b * share >>> 8);
            toPieces[i] = Vector.Min(toPieces[i], ~light) + light;
        }
        for (int i = toPieces.Length * Vector<byte>.Count; i < to.Length; i++) to[i] = (byte)Math.Min(255, to[i] + (from[i] * share[0] >> 8));
    }
}
