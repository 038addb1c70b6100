using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>
/// X11 tells of each press twice: for the mouse, and for the pointer that it moves. The library takes both for one. But
/// a window manager may hold the second back until the button is up, and then it looks like another click, however long
/// the window takes to read them. What the mouse itself did is told once.
/// </summary>
internal static unsafe class X11Presses
{
    private const int OF_AN_EXTENSION = 35, MOUSE_PRESSED = 15;

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct XEvent
    {
        public readonly int Type;
        private readonly nuint serial;
        private readonly int wasSent;
        private readonly nint display;
        private readonly int extension;
        public readonly int What;
    }

    private static bool isEverTold, isPressed;

    public static void HearOnce()
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        SDL_SetX11EventHook(&Hear, 0);
        SDL_SetEventFilter(&Keep, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Hear(nint _, nint told)
    {
        if (*(XEvent*)told is { Type: OF_AN_EXTENSION, What: MOUSE_PRESSED }) isEverTold = isPressed = true;
        return true;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static SDLBool Keep(nint _, SDL_Event* e)
    {
        if (e->Type != SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN || !isEverTold) return true;
        bool isFirst = isPressed;
        isPressed = false;
        return isFirst;
    }
}
