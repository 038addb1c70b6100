using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>The system's library for X11 ends a program at each error, unless the program takes it itself.</summary>
internal static unsafe partial class X11Errors
{
    /// <summary>What is told of an error.</summary>
    [StructLayout(LayoutKind.Explicit)]
    private readonly struct XError
    {
        [FieldOffset(32)] public readonly byte Code;
        [FieldOffset(33)] public readonly byte Request;
    }

    private static Action? ended;

    /// <summary>A graphics driver that doesn't load asks for what the server hasn't. The window is drawn without it then.</summary>
    public static bool MayComeOfDriver { get; set; } = true;

    /// <summary>
    /// Whoever logs off an X11 desktop cuts its windows off. That can't be outlived, but the game can still save: it is called back
    /// on the thread that missed the window, and may not touch that any more.
    /// </summary>
    public static void Outlive(Action ended)
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        X11Errors.ended = ended;
        XSetIOErrorHandler(&CutOff);
        XSetErrorHandler(&Refused);
    }

    [UnmanagedCallersOnly]
    private static int CutOff(nint display)
    {
        ended?.Invoke();
        return 0;
    }

    [UnmanagedCallersOnly]
    private static int Refused(nint display, XError* error)
    {
        if (!MayComeOfDriver) Log.Warning($"The X server answered request {error->Request} with error {error->Code}.");
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetIOErrorHandler(delegate* unmanaged<nint, int> handler);

    [LibraryImport("libX11.so.6")]
    private static partial nint XSetErrorHandler(delegate* unmanaged<nint, XError*, int> handler);
}
