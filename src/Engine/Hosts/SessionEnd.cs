using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>
/// Whoever logs off or shuts down Windows ends the program with it. The window is told by a message that the library
/// hands on to nobody, and once that is answered, the process may be gone at any moment.
/// </summary>
internal static unsafe partial class SessionEnd
{
    private const uint END_SESSION = 0x16;
    private const int WINDOW_PROCEDURE = -4;

    private static nint before;
    private static Action? ended;

    /// <summary>Calls back on the main thread, and Windows waits until that returns.</summary>
    public static void Hear(SDL_Window* window, Action ended)
    {
        if (!OperatingSystem.IsWindows()) return;
        nint handle = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0);
        if (handle == 0) return;
        SessionEnd.ended = ended;
        before = SetWindowLongPtr(handle, WINDOW_PROCEDURE, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Answer);
    }

    [UnmanagedCallersOnly]
    private static nint Answer(nint window, uint message, nint isSure, nint why)
    {
        if (message == END_SESSION && isSure != 0)
            try { ended?.Invoke(); }
            catch (Exception error) { Log.Exception(error, "the end of the session"); }
        return CallWindowProc(before, window, message, isSure, why);
    }

    [LibraryImport("user32.dll", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, nint value);

    [LibraryImport("user32.dll", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);
}
