using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Club colours as grounds for white words, which read on dark ones only.</summary>
public static class UnderWhite
{
    /// <summary>Small words read at 4.5; the rest is for whites that are a little off.</summary>
    private const float Least = 4.8f;

    /// <summary>The colour itself, or as much darker as white words need.</summary>
    public static Color Of(Color colour)
    {
        const float step = .96f;
        while (Contrast(colour) < Least) colour = new(colour.r * step, colour.g * step, colour.b * step, colour.a);
        return colour;
    }

    /// <summary>For large words on a colour that has to stay as it is: white, and dark where white would be lost.</summary>
    public static Color Words(Color ground) => Contrast(ground) < 2 ? Palette.Ink : Color.White;

    /// <summary>Of white over the colour, 1 to 21.</summary>
    private static float Contrast(Color colour) => 1.05f / (.2126f * Linear(colour.r) + .7152f * Linear(colour.g) + .0722f * Linear(colour.b) + .05f);

    private static float Linear(float channel) => channel <= .04045f ? channel / 12.92f : MathF.Pow((channel + .055f) / 1.055f, 2.4f);
}
