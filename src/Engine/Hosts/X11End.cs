using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>
/// Whoever logs off an X11 desktop cuts its windows off, and the system's library ends a program whose window is gone. It
/// asks once before, and there the game can still save.
/// </summary>
internal static unsafe partial class X11End
{
    private static Action? ended;

    /// <summary>Calls back on the thread that missed the window. Nothing may touch the window any more.</summary>
    public static void Hear(Action ended)
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        X11End.ended = ended;
        XSetIOErrorHandler(&CutOff);
    }

    [UnmanagedCallersOnly]
    private static int CutOff(nint display)
    {
        ended?.Invoke();
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);
}
