using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the keys at the foot of a live match say, and how they glow while they wait.</summary>
public static class PlayBarRules
{
    public enum Glyph { None, Play, Pause, Chevrons }

    public readonly record struct Shown(string word, Glyph glyph, bool running);

    public const float BEAT = .6f, GLYPH_WIDTH = 11, GLYPH_HEIGHT = 12, GLYPH_GAP = 8, PAUSE_BAR = .36f, HEIGHT = 50, DOCK_INSET = 6, DOCK_HEIGHT = 44, DOCK_PAD = 5,
        DOCK_KEY = 34, SPEED_WIDTH = 48, COG = 18, CHEVRONS_WIDTH = 29, CHEVRONS_HEIGHT = 10, CHEVRON_STROKE = 2, SPEED_GAP = 2, BREATHE_AFTER = 3, BREATHE_EVERY = 1.6f,
        GLOW_BLUR = 7, GLOW_SPREAD = 1, GLOW_UNDER = 1.5f;
    public const int CHEVRONS = 4, SPEED_SIZE = 10;
    public const string PLAY = "Play", PAUSE = "Pause", SIMULATE = "Simulate", COUNT_TWO = "Stop (...2)", COUNT_ONE = "Stop (...1)", WICKET = "Stop (Wicket)";

    public static readonly Color FILL = Color.Bytes(0x5D, 0x77, 0xBB), KEY = Color.Bytes(0x4A, 0x62, 0xA4), DIM = Color.Bytes(0x2F, 0x3F, 0x72),
        GLOW = Color.Bytes(0x96, 0xB2, 0xFF, 128);

    /// <summary>Offsets of the glow's rings, in halves of its fall-off.</summary>
    public static readonly float[] GLOW_RINGS = [-.5f, 0, .5f, 1, 1.5f, 2, 2.6f];

    public static Shown Says(string? label) =>
        label?.StartsWith("Stop", StringComparison.Ordinal) == true ? new(PAUSE, Glyph.Pause, true)
        : label == SIMULATE ? new(PLAY, Glyph.Play, false)
        : new(label ?? "", Glyph.None, false);

    /// <summary>The key goes on filling while it counts down to the next ball.</summary>
    public static bool KeepsFill(string? label) => label is COUNT_TWO or COUNT_ONE;

    public static SimulationSpeed NextSpeed(SimulationSpeed speed) => speed == SimulationSpeed.VERY_FAST ? SimulationSpeed.SLOW : speed + 1;

    public static int ChevronsLit(SimulationSpeed speed) => Math.Clamp((int)speed + 1, 1, CHEVRONS);

    public static string SpeedName(SimulationSpeed speed) => SimulationSettings.simulationSpeedOptions[(int)speed];

    public static bool PlaysOn(bool playing, bool stops, bool ready) => playing && !stops && ready;

    /// <summary>Whether an innings may start without a tap.</summary>
    public static bool StartsItself(bool bowled, bool ready, bool busy, bool running) => !bowled && ready && !busy && !running;

    /// <param name="still">Seconds without a touch while the match waits.</param>
    public static bool Breathes(bool waits, bool covered, float still) => waits && !covered && still >= BREATHE_AFTER;

    public static float Breath(float seconds) => .5f - .5f * MathF.Cos(2 * MathF.PI * seconds / BREATHE_EVERY);

    /// <summary>The strength of the glow at a distance outside the key.</summary>
    public static float GlowAt(float beyond, float breath) => breath <= 0 ? 0 : breath * Past((beyond - breath) / (breath * GLOW_BLUR / 2));

    /// <summary>How far outside the key a ring of the glow lies; the first lies under its edge.</summary>
    public static float GlowRing(int ring, float breath) => ring == 0 ? -GLOW_UNDER : breath + GLOW_RINGS[ring - 1] * GLOW_BLUR * breath / 2;

    /// <summary>The share of a normal distribution that lies more than so many widths above its middle.</summary>
    public static float Past(float widths)
    {
        float x = MathF.Abs(widths) / MathF.Sqrt(2), t = 1 / (1 + .3275911f * x);
        float tail = t * (.254829592f + t * (-.284496736f + t * (1.421413741f + t * (-1.453152027f + t * 1.061405429f)))) * MathF.Exp(-x * x) / 2;
        return widths < 0 ? 1 - tail : tail;
    }
}
