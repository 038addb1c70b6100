using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Small pictures worked out pixel by pixel: shades, glows, balls.</summary>
public static class Pixels
{
    /// <param name="color">Asked for every column and row; row 0 is the lowest.</param>
    public static Texture Paint(int width, int height, Func<int, int, Color> color, TextureFilter filter = TextureFilter.Bilinear)
    {
        var rgba = new byte[width * height * 4];
        for (int y = 0, at = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                var c = color(x, y);
                rgba[at++] = Color.Channel(c.r);
                rgba[at++] = Color.Channel(c.g);
                rgba[at++] = Color.Channel(c.b);
                rgba[at++] = Color.Channel(c.a);
            }
        var texture = Texture.FromPixels(width, height, rgba);
        texture.Filter = filter;
        texture.Mipmaps = filter == TextureFilter.Trilinear;
        return texture;
    }
}
