using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>Asks Wayland after each picture when it wants the next one.</summary>
internal static unsafe partial class WaylandSight
{
    private const uint ASK_FOR_FRAME = 3;
    private const string LIBRARY = "libwayland-client.so.0";

    private static readonly nint answerKind = NativeLibrary.GetExport(NativeLibrary.Load(LIBRARY), "wl_callback_interface");
    private static readonly nint* listener = MakeListener();
    private static readonly PictureDemand demand = new();

    private static nint question;

    /// <summary>Before a picture is handed over: the question goes along with it.</summary>
    public static void Ask(SDL_Window* window)
    {
        if (question != 0) return;
        nint surface = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WAYLAND_SURFACE_POINTER, 0), noArgument = 0;
        question = wl_proxy_marshal_array_constructor(surface, ASK_FOR_FRAME, &noArgument, answerKind);
        _ = wl_proxy_add_listener(question, listener, 0);
    }

    /// <summary>The picture is handed over.</summary>
    public static void Wait(double now) => demand.Shown(now);

    public static bool IsUnseen(double now) => demand.IsUnseen(now);

    /// <summary>The window is told that it is seen, or another one takes its place.</summary>
    public static void Forget()
    {
        if (question != 0) wl_proxy_destroy(question);
        question = 0;
        demand.Wanted();
    }

    [UnmanagedCallersOnly]
    private static void Answered(nint _, nint question, uint time) => Forget();

    private static nint* MakeListener()
    {
        nint* made = (nint*)NativeMemory.Alloc((nuint)sizeof(nint));
        *made = (nint)(delegate* unmanaged<nint, nint, uint, void>)&Answered;
        return made;
    }

    [LibraryImport(LIBRARY)] private static partial nint wl_proxy_marshal_array_constructor(nint about, uint request, nint* arguments, nint kind);
    [LibraryImport(LIBRARY)] private static partial int wl_proxy_add_listener(nint question, nint* listener, nint data);
    [LibraryImport(LIBRARY)] private static partial void wl_proxy_destroy(nint question);
}
