using System.Runtime.InteropServices;
using Kestova.Engine;

namespace Kestova.Desktop;

/// <summary>On Windows a program with a window has no terminal. Started from one, it can still answer there.</summary>
internal static class Terminal
{
    private const uint OF_WHO_STARTED_IT = uint.MaxValue;

    private static bool joined;

    public static void Join() => joined = OperatingSystem.IsWindows() && AttachConsole(OF_WHO_STARTED_IT) != 0;

    /// <summary>Says why the game can't open. Whoever clicked its icon has no terminal, and would see nothing happen.</summary>
    public static void Refuse(string game, string reason)
    {
        Console.Error.WriteLine(reason);
#if !DEBUG // Whoever builds the game reads that, and a script of his would wait for a click.
        if (OperatingSystem.IsWindows() ? GetConsoleWindow() == 0 : Console.IsErrorRedirected) MessageBox.Show(game, reason);
#endif
    }

    /// <summary>Else the game would end with the terminal. Errors still go to a file, if one was named.</summary>
    public static void Leave()
    {
        if (!joined) return;
        _ = FreeConsole();
        Console.SetError(new StreamWriter(Console.OpenStandardError()) { AutoFlush = true });
    }

    [DllImport("kernel32.dll"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern int AttachConsole(uint process);

    [DllImport("kernel32.dll"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern int FreeConsole();

    [DllImport("kernel32.dll"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static extern nint GetConsoleWindow();
}
