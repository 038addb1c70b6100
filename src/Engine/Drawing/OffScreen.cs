using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Pictures of the stage that nobody sees on screen: shared cards, screenshots.</summary>
public static class OffScreen
{
    /// <summary>A node with all below it, at px per u of its own frame. What is on screen stays untouched.</summary>
    public static Texture Draw(Node node, float scale, Color clear)
    {
        var info = Size(node, scale);
        using var surface = SKSurface.Create(info);
        Paint(surface.Canvas, node, info, clear);
        return new Texture(surface.Snapshot());
    }

    /// <summary>The same without a pause on the page: what is drawn is written down at once, and workers turn it into pixels.</summary>
    public static Task<Texture> DrawBeside(Node node, float scale, Color clear)
    {
        var info = Size(node, scale);
        using var recorder = new SKPictureRecorder();
        Paint(recorder.BeginRecording(info.Rect, useRTree: true), node, info, clear);
        var written = recorder.EndRecording();
        return Task.Run(() => { using (written) return Painted(written, info); });
    }

    /// <summary>In bands, side by side: always as many, so that a picture comes out alike on every machine.</summary>
    private static Texture Painted(SKPicture drawn, SKImageInfo info)
    {
        const int BANDS = 12;
        using var surface = SKSurface.Create(info);
        using var pixels = surface.PeekPixels();
        // One is left to the page.
        Parallel.For(0, BANDS, new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount - 1) }, n =>
        {
            int top = info.Height * n / BANDS, bottom = info.Height * (n + 1) / BANDS;
            if (top == bottom) return;
            using var band = SKSurface.Create(Painter.Info(info.Width, bottom - top), pixels.GetPixels(0, top), pixels.RowBytes);
            band.Canvas.Translate(0, -top);
            band.Canvas.DrawPicture(drawn);
        });
        return new Texture(surface.Snapshot()).Unpacked();
    }

    private static SKImageInfo Size(Node node, float scale)
    {
        Layout.Settle(node);
        return Painter.Info(Math.Max(1, (int)MathF.Round(node.Rect.width * scale)), Math.Max(1, (int)MathF.Round(node.Rect.height * scale)));
    }

    private static void Paint(SKCanvas canvas, Node node, SKImageInfo info, Color clear)
    {
        var rect = node.Rect;
        canvas.Clear(Tints.Plain(clear));
        canvas.Translate(0, info.Height);
        canvas.Scale(info.Width / rect.width, -info.Height / rect.height);
        canvas.Translate(-rect.x, -rect.y);
        Painter.For(canvas).DrawHere(node);
    }

    /// <summary>The whole game area as it was just drawn; for routines that waited for the picture.</summary>
    public static Texture Frame()
    {
        using var surface = SKSurface.Create(Painter.Info((int)Stage.AreaSize.X, (int)Stage.AreaSize.Y));
        surface.Canvas.Clear(Tints.Plain(Stage.ClearColor));
        bool stale = Stage.PictureIsStale;
        Stage.Draw(surface.Canvas);
        if (stale) Stage.PictureChanged();
        return new Texture(surface.Snapshot());
    }
}
