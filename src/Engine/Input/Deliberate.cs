namespace Kestova.Engine;

/// <summary>
/// On a button that spends or decides. Who taps his way on keeps his rhythm, whatever comes to lie under his hand: where he has just
/// tapped something else, such a button refuses a tap and looks switched off for a while. It takes none as soon as it has come, either.
/// </summary>
public abstract class Deliberate : Component
{
    /// <summary>
    /// Seconds of real time. Popups and pages are tapped away once or twice a second, and it takes half a second to see that something
    /// else is there and to hold the hand back: who has had a whole one has seen what he taps.
    /// </summary>
    public const double REST = 1;

    /// <summary>When it came, or became such a button.</summary>
    internal double Since { get; private set; }

    protected static void Mark<T>(Button button, bool so) where T : Deliberate, new()
    {
        if (so) button.Node.FindOrAdd<T>(); else button.Node.Get<T>()?.Remove();
    }

    protected override void SwitchedOn() => Since = StageClock.RealTime;
}
