namespace Kestova.Engine;

/// <summary>The keyboard of the windowless host, and what the system tells a program.</summary>
public sealed partial class HeadlessHost
{
    /// <summary>Presses and releases a key; the back key acts on its release.</summary>
    public void TapKey(Key key, bool shift = false, bool command = false)
    {
        Keyboard.TellDown(new(key, shift, command));
        Frame();
        Keyboard.TellUp(key);
        Frame();
    }

    /// <summary>Types into the selected field.</summary>
    public void Type(string text) { Keyboard.TellText(text); Frame(); }

    /// <summary>Closes the game as its window would: the background work is done when the call returns.</summary>
    public void Close() { if (AppLife.MayClose()) AppLife.Close(); }
}
