using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>What X11 tells and the library doesn't hand on, or hands on twice.</summary>
internal static unsafe class X11Events
{
    private const int WINDOW_DESTROYED = 17, OF_AN_EXTENSION = 35, MOUSE_PRESSED = 15;

    [StructLayout(LayoutKind.Explicit)]
    private readonly struct XEvent
    {
        [FieldOffset(0)] public readonly int Type;
        [FieldOffset(36)] public readonly int What;
        [FieldOffset(40)] public readonly long Window;
    }

    private static Action? taken;
    private static long window;
    private static bool isEverTold, isPressed;

    /// <param name="taken">Another program has destroyed the window, which the library goes on drawing.</param>
    public static void Hear(Action taken)
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        X11Events.taken = taken;
        SDL_SetX11EventHook(&Hear, 0);
        SDL_SetEventFilter(&HearOnce, 0);
    }

    /// <summary>The game's window from now on: those before it were its own to destroy.</summary>
    public static void Follow(SDL_Window* shown) => window = SDL_GetNumberProperty(SDL_GetWindowProperties(shown), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint _, nint told)
    {
        var e = (XEvent*)told;
        if (e->Type == OF_AN_EXTENSION && e->What == MOUSE_PRESSED) isEverTold = isPressed = true;
        if (e->Type == WINDOW_DESTROYED && e->Window == window) taken?.Invoke();
        return true;
    }

    /// <summary>
    /// X11 tells of each press twice: for the mouse, and for the pointer that it moves. The library takes both for one. But
    /// a window manager may hold the second back until the button is up, and then it looks like another click, however long
    /// the window takes to read them. What the mouse itself did is told once.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool HearOnce(nint _, SDL_Event* e)
    {
        if (e->Type != SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN || !isEverTold) return true;
        bool isFirst = isPressed;
        isPressed = false;
        return isFirst;
    }
}
