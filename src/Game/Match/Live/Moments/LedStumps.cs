using Kestova.Career;

namespace Kestova.Screens;

/// <summary>On the biggest grounds the stumps blink when the ball breaks them.</summary>
public static class LedStumps
{
    /// <summary>The lowest ground level that has them.</summary>
    public const int FROM = 8;

    /// <summary>Seconds lit and dark in each blink.</summary>
    public const double ON = .1, OFF = .07;

    /// <summary>Seconds that a wicket holds when they lit up.</summary>
    public const float HOLD = 1;

    private const float DARK_HOLD = .5f;

    /// <summary>In units of the pitch strip: the glow, and how far behind the striker's wicket it lies.</summary>
    public const float GLOW_RADIUS = 16, GLOW_AT = 1.2f;

    public static bool BigGround(int level) => level >= FROM;

    public static bool Breaks(WicketReason reason) => reason is WicketReason.BOWLED or WicketReason.RUN_OUT;

    public static bool Lights(WicketReason reason, int level) => BigGround(level) && Breaks(reason);

    public static bool LitAt(double seconds)
    {
        if (!(seconds >= 0)) return false;
        double phase = Math.Clamp(seconds - Math.Floor(seconds / (ON + OFF)) * (ON + OFF), 0, ON + OFF);
        return phase < ON;
    }

    public static float Hold(bool lit) => lit ? HOLD : DARK_HOLD;
}
