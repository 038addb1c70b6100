using SkiaSharp;

namespace Kestova.Art;

/// <summary>One laughing face, to judge what is drawn to fit it, such as a raised arm. The debug page "faces" shows real players.</summary>
public static class Portrait
{
    public const string SKIN = "#A8714A", SHIRT = "#34549E";

    public static void Draw(SKCanvas canvas, Drawings drawings, SKRect box)
    {
        Tint skin = new("#D88A4C", SKIN), hair = new("#352E2E", "#3D2F28");
        foreach (var (layer, tint) in new (string, Tint?)[]
        {
            ("jersey", new("#299F9D", SHIRT)), ("neck", skin), ("face", skin), ("eyes_happy", null), ("lashes/lashes_1", hair), ("nose/nose_1", null),
            ("mouth/mouth_laugh", null), ("hair/hairs_3", hair),
        })
            drawings.Draw(canvas, "avatar/" + layer, box, tint);
    }
}
