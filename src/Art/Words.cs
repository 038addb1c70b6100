using SkiaSharp;

namespace Kestova.Art;

/// <summary>Lettering in the game's own typeface, for boards and signs.</summary>
public static class Words
{
    private static readonly SKTypeface heavy = Open();

    private static SKTypeface Open()
    {
        using var stream = typeof(Words).Assembly.GetManifestResourceStream("Roboto.ttf") ?? throw new InvalidOperationException("The typeface is missing from the painter.");
        using var variable = SKTypeface.FromStream(stream) ?? throw new InvalidOperationException("The typeface can't be read.");
        return variable.Clone([new() { Axis = Tag("wght"), Value = 800 }, new() { Axis = Tag("wdth"), Value = 88 }]);
    }

    private static uint Tag(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);

    /// <summary>The outline of a word whose capitals are one high, from its left end on the line.</summary>
    public static SKPath Outline(string text)
    {
        using var font = new SKFont(heavy, 100) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        using var path = font.GetTextPath(text);
        float capital = 71.1f;
        var scaled = new SKPath();
        path.Transform(SKMatrix.CreateScale(1 / capital, 1 / capital), scaled);
        return scaled;
    }

    /// <summary>Writes a word around a middle; its capitals have the given height unless it must be narrower.</summary>
    /// <returns>how wide it became</returns>
    public static float Write(SKCanvas canvas, string text, float x, float y, float high, SKColor colour, float most = float.MaxValue)
    {
        using var outline = Outline(text);
        var box = outline.TightBounds;
        float scale = Math.Min(high, most / box.Width);
        canvas.Save();
        canvas.Translate(x - box.MidX * scale, y + scale / 2);
        canvas.Scale(scale);
        canvas.Fill(outline, colour);
        canvas.Restore();
        return box.Width * scale;
    }
}
