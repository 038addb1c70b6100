using SkiaSharp;

namespace Kestova.Engine;

/// <summary>Pictures of the stage that nobody sees on screen: shared cards, screenshots.</summary>
public static class OffScreen
{
    /// <summary>A node with all below it, at px per u of its own frame. What is on screen stays untouched.</summary>
    public static Texture Draw(Node node, float scale, Color clear)
    {
        Layout.Settle(node);
        var rect = node.Rect;
        var info = Painter.Info(Math.Max(1, (int)MathF.Round(rect.width * scale)), Math.Max(1, (int)MathF.Round(rect.height * scale)));
        using var surface = SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Clear(Tints.Plain(clear));
        canvas.Translate(0, info.Height);
        canvas.Scale(info.Width / rect.width, -info.Height / rect.height);
        canvas.Translate(-rect.x, -rect.y);
        Painter.For(canvas).DrawHere(node);
        return new Texture(surface.Snapshot());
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
