namespace Kestova.Engine;

/// <summary>The keyboard of the windowless host.</summary>
public sealed partial class HeadlessHost
{
    /// <summary>Presses and releases a key; the back key acts on its release.</summary>
    public void TapKey(Key key) { Keyboard.TellDown(new(key)); Frame(); Keyboard.TellUp(key); Frame(); }

    public void Type(string text) { Keyboard.TellText(text); Frame(); }
}
