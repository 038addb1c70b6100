using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Screens;

/// <summary>What the stage shows now, drawn once more into memory: it works in any host.</summary>
public static class Screenshot
{
    public static byte[] Png()
    {
        using var surface = SKSurface.Create(new SKImageInfo((int)Stage.AreaSize.X, (int)Stage.AreaSize.Y));
        surface.Canvas.Clear(new SKColor(Color.Channel(Stage.ClearColor.r), Color.Channel(Stage.ClearColor.g), Color.Channel(Stage.ClearColor.b)));
        Stage.Draw(surface.Canvas);
        // The window hasn't had this picture yet.
        Stage.PictureChanged();
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
