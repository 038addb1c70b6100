namespace Kestova.Engine;

/// <summary>
/// Whether anybody sees a window. Many desktops don't tell it that it is minimised or on a hidden workspace. But after
/// each picture they say when they want the next one, and for a window that nobody sees that never comes.
/// </summary>
public sealed class PictureDemand
{
    /// <summary>Seconds. Some desktops still want a picture a second of a window that lies under others.</summary>
    private const double SURELY_UNSEEN = 2;

    private double since = double.PositiveInfinity;

    public void Shown(double now) => since = Math.Min(since, now);

    /// <summary>The next picture is wanted, or there is a new window.</summary>
    public void Wanted() => since = double.PositiveInfinity;

    public bool IsUnseen(double now) => now - since > SURELY_UNSEEN;
}
