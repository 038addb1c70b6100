using Kestova.Engine;
using SkiaSharp;

namespace Kestova.Art;

/// <summary>Lettering in the game's own typeface, for boards and signs.</summary>
public static class Words
{
    private static readonly TypefaceCut heavy = Open();

    private static TypefaceCut Open()
    {
        using var stream = typeof(Words).Assembly.GetManifestResourceStream("Roboto.ttf") ?? throw new InvalidOperationException("The typeface is missing from the painter.");
        var variable = SKTypeface.FromStream(stream) ?? throw new InvalidOperationException("The typeface can't be read.");
        return TypefaceCut.Of(variable, weight: 800, width: 88, wordWidth: 6.758f);
    }

    /// <summary>The outline of a word whose capitals are one high, from its left end on the line.</summary>
    public static SKPath Outline(string text)
    {
        using var font = heavy.Font(100);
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
