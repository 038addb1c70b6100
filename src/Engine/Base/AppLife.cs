namespace Kestova.Engine;

/// <summary>
/// Where the program stands with its system. Handlers run on the main thread and finish before
/// anything else happens; a closing process ends only after they returned, so they save synchronously.
/// </summary>
public static class AppLife
{
    /// <summary>Minimised, hidden, closed, or asked to end.</summary>
    public static event Action? WentToBackground;

    /// <summary>The next frame has the whole gap as real time.</summary>
    public static event Action? CameBack;

    /// <summary>The game plays on.</summary>
    public static event Action? FocusLost;

    public static event Action? FocusGained;

    /// <summary>The player wants to close the window. It stays open while anybody answers false.</summary>
    public static event Func<bool>? CloseAsked;

    /// <summary>The game itself wants to end. The host hears it.</summary>
    public static event Action? EndWanted;

    /// <summary>After the background handlers, when the program ends.</summary>
    public static event Action? Closing;

    public static bool InBackground { get; private set; }

    public static bool HasFocus { get; private set; } = true;

    public static bool IsClosing { get; private set; }

    /// <summary>Something plays that is watched without a hand on the mouse: the screen stays on, and some minutes longer.</summary>
    public static bool IsWatched { get; set; }

    // ---- told by hosts ------------------------------------------------------------------------

    public static void GoToBackground()
    {
        if (InBackground) return;
        InBackground = true;
        Pointer.TellLost();
        Raise(WentToBackground, "going to the background");
    }

    public static void ComeBack()
    {
        if (!InBackground) return;
        InBackground = false;
        Raise(CameBack, "coming back");
    }

    public static void TellFocus(bool has)
    {
        if (HasFocus == has) return;
        HasFocus = has;
        SystemMotion.ReadAnew();
        if (!has) Pointer.TellLost();
        Raise(has ? FocusGained : FocusLost, "focus");
    }

    /// <summary>Whether the window may close now. Who can't answer doesn't keep it open.</summary>
    public static bool MayClose()
    {
        bool may = true;
        Raise(CloseAsked, answer => may &= ((Func<bool>)answer)(), "asking whether to close");
        return may;
    }

    public static void End() => Raise(EndWanted, "ending");

    public static void Close()
    {
        if (IsClosing) return;
        IsClosing = true;
        GoToBackground();
        Raise(Closing, "closing");
    }

    /// <summary>For a new host.</summary>
    internal static void Reset()
    {
        (WentToBackground, CameBack, FocusLost, FocusGained, CloseAsked, EndWanted, Closing) = (null, null, null, null, null, null, null);
        (InBackground, HasFocus, IsClosing, IsWatched) = (false, true, false, false);
    }

    private static void Raise(Action? listeners, string what) => Raise(listeners, listener => ((Action)listener)(), what);

    private static void Raise(Delegate? listeners, Action<Delegate> call, string what)
    {
        foreach (var listener in listeners?.GetInvocationList() ?? [])
        {
            // One that fails must not keep the others from saving.
            try { call(listener); }
            catch (Exception error) { Log.Exception(error, what); }
        }
    }
}
