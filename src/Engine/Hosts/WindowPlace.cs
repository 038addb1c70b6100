namespace Kestova.Engine;

/// <summary>A window's place and size without its border, in points; y grows down.</summary>
public readonly record struct WindowPlace(int X, int Y, int Width, int Height)
{
    /// <summary>
    /// What is remembered from a larger screen would put the foot of the page, or the title bar, out of reach. To the sides
    /// a window may hang over, as its player left it, unless it fills the screen.
    /// </summary>
    public WindowPlace HeldTo(WindowPlace screen)
    {
        int height = Math.Min(Height, screen.Height);
        return new(Width >= screen.Width ? screen.X : X, Math.Clamp(Y, screen.Y, screen.Y + screen.Height - height), Math.Min(Width, screen.Width), height);
    }
}
