using SkiaSharp;

namespace Kestova.Engine;

/// <summary>
/// One cut of the game's variable typeface. Some systems can't make any, and hand back the plain letters without a word:
/// those are narrowed, and thickened for bold ones.
/// </summary>
public sealed class TypefaceCut
{
    private const string WORD = "Kestova Cricket";

    /// <summary>By how much a cut that came out may differ from the known width.</summary>
    private const float TOLERANCE = .01f;

    private const int REGULAR = 400;

    private readonly SKTypeface typeface;
    private readonly float narrowed = 1;
    private readonly bool thickened;

    /// <param name="typeface">what the system made</param>
    /// <param name="weight">how bold it should be</param>
    /// <param name="wordWidth">how wide the game's name then is, as a share of the size</param>
    public TypefaceCut(SKTypeface typeface, int weight, float wordWidth)
    {
        this.typeface = typeface;
        using var plain = Font(typeface.UnitsPerEm);
        float share = wordWidth * plain.Size / plain.MeasureText(WORD);
        if (MathF.Abs(share - 1) < TOLERANCE) return;
        (narrowed, thickened) = (share, weight > REGULAR);
    }

    public static TypefaceCut Of(SKTypeface variable, int weight, int width, float wordWidth) =>
        new(variable.Clone([new() { Axis = Tag("wght"), Value = weight }, new() { Axis = Tag("wdth"), Value = width }]), weight, wordWidth);

    public int UnitsPerEm => typeface.UnitsPerEm;

    public SKFont Font(float size) => new(typeface, size)
    {
        Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true, Edging = SKFontEdging.Antialias, ScaleX = narrowed, Embolden = thickened,
    };

    private static uint Tag(string name) => (uint)(name[0] << 24 | name[1] << 16 | name[2] << 8 | name[3]);
}
