namespace Kestova.Engine;

/// <summary>ClearLine deletes what stands before the caret in its line; a Mac has it.</summary>
public enum Key { Other, Escape, Enter, Space, Backspace, ClearLine, Delete, Left, Right, Up, Down, Home, End, PageUp, PageDown, Tab, A, C, V, X }

/// <summary>Command is Ctrl, or Cmd on a Mac. A plain key with Alt, Ctrl or Super is the system's, and none of ours.</summary>
public readonly record struct KeyPress(Key Key, bool Shift = false, bool Command = false, bool IsRepeat = false);

/// <summary>The selected object hears the keyboard; a text field, as a rule.</summary>
public interface IHearsKeys
{
    void KeyDown(KeyPress press);

    /// <summary>True keeps the release from everybody else.</summary>
    bool KeyUp(Key key);

    void Typed(string text);

    /// <summary>An input method shows what it has so far, before it is typed.</summary>
    void Composing(string text);

    /// <summary>Where the next letter comes, in px of the game area: input methods open their lists there.</summary>
    Rect Caret { get; }
}

/// <summary>What happened on the keyboard. Hosts tell it; the stage hears it at its place in the frame.</summary>
public static class Keyboard
{
    private static readonly Queue<Action> queue = new();
    private static readonly HashSet<Key> down = [], pressed = [], repeated = [], released = [];

    /// <summary>Keys that no selected object took.</summary>
    public static event Action<KeyPress>? Pressed;

    /// <summary>Whether Shift was held with the last key.</summary>
    public static bool WithShift { get; private set; }

    /// <summary>Raised when somebody begins or ends to want text, with the node that it goes to.</summary>
    public static event Action<Node?>? TextWanted;

    public static void TellDown(KeyPress press) => queue.Enqueue(() =>
    {
        if (Listener is { } listener) { listener.KeyDown(press); return; }
        (press.IsRepeat ? repeated : pressed).Add(press.Key);
        WithShift = press.Shift;
        down.Add(press.Key);
        Pressed?.Invoke(press);
    });

    /// <summary>The Escape that closes a system's dialog is let go over the game, and meant nothing here.</summary>
    public static void TellUp(Key key) => queue.Enqueue(() =>
    {
        bool wasPressedHere = down.Remove(key);
        if (Listener?.KeyUp(key) != true && wasPressedHere) released.Add(key);
    });

    public static void TellText(string text) => queue.Enqueue(() => Listener?.Typed(text));

    public static void TellComposing(string text) => queue.Enqueue(() => Listener?.Composing(text));

    /// <summary>Whether a key went down in this frame, and no selected object took it.</summary>
    public static bool WasPressed(Key key) => pressed.Contains(key);

    /// <summary>The same, and again and again while it is held.</summary>
    public static bool WasPressedOrHeld(Key key) => pressed.Contains(key) || repeated.Contains(key);

    /// <summary>Whether a key was let go in this frame. The back key is Escape, on release.</summary>
    public static bool WasReleased(Key key) => released.Contains(key);

    /// <summary>Where text is typed now, if anywhere.</summary>
    internal static Rect? Caret => Listener?.Caret;

    internal static void WantText(Node? node) => TextWanted?.Invoke(node);

    private static IHearsKeys? Listener => Pointer.Selected is { Exists: true } node ? node.Get<IHearsKeys>() : null;

    internal static void Dispatch()
    {
        if (released.Count > 0) released.Clear();
        if (pressed.Count > 0) pressed.Clear();
        if (repeated.Count > 0) repeated.Clear();
        for (int left = queue.Count; left > 0; left--)
        {
            try { queue.Dequeue()(); }
            catch (Exception error) { Log.Exception(error, "keyboard"); }
        }
    }

    internal static void Reset() { queue.Clear(); down.Clear(); released.Clear(); pressed.Clear(); repeated.Clear(); Pressed = null; }
}

/// <summary>Text that is copied and pasted. Hosts connect it to the system's clipboard.</summary>
public static class Clipboard
{
    private static string own = "";

    public static Func<string>? Read { get; set; }
    public static Action<string>? Write { get; set; }

    public static string Text
    {
        get => Read?.Invoke() ?? own;
        set { own = value; Write?.Invoke(value); }
    }
}
