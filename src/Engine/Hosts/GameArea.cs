namespace Kestova.Engine;

/// <summary>
/// The part of a window in which the game is drawn: 600 u high and at most 337 u wide, in the middle.
/// A window narrower than 277 u gets bars above and below instead.
/// </summary>
public readonly record struct GameArea(int X, int Y, int Width, int Height)
{
    public const int UNITS_HIGH = 600, MOST_UNITS_WIDE = 337, LEAST_UNITS_WIDE = 277;

    /// <summary>In px, y down from the window's upper edge.</summary>
    public static GameArea Fit(int windowWidth, int windowHeight)
    {
        windowWidth = Math.Max(1, windowWidth);
        windowHeight = Math.Max(1, windowHeight);
        int height = (int)Math.Min(windowHeight, (long)windowWidth * UNITS_HIGH / LEAST_UNITS_WIDE);
        height = Math.Max(1, height);
        int width = Math.Max(1, (int)Math.Min(windowWidth, (long)height * MOST_UNITS_WIDE / UNITS_HIGH));
        return new((windowWidth - width) / 2, (windowHeight - height) / 2, width, height);
    }
}
