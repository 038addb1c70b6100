using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using Microsoft.Win32.SafeHandles;

namespace Kestova.Art;

/// <summary>
/// The terminal in which the build was started. Of all that is written during a build, `dotnet run` shows only errors and warnings, and this
/// is neither. Where there is no terminal, such as on a server that builds, nobody is told.
/// </summary>
internal static partial class BuildTerminal
{
    private const uint GENERIC_WRITE = 0x40000000;
    private const int MOST_ABOVE = 20;

    public static void Tell(string text)
    {
        try
        {
            if (OperatingSystem.IsWindows() && !JoinBuild()) return;
            using var terminal = OperatingSystem.IsWindows()
                ? new FileStream(CreateFile("CONOUT$", GENERIC_WRITE, FileShare.ReadWrite, 0, FileMode.Open, 0, 0), FileAccess.Write, bufferSize: 0)
                : new FileStream("/dev/tty", FileMode.Open, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0);
            terminal.Write(Encoding.UTF8.GetBytes(text + Environment.NewLine));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or Win32Exception or ArgumentException or InvalidOperationException) { }
    }

    /// <summary>On Windows the build gives whatever it starts a terminal without a window. The one that is seen belongs to who started the build.</summary>
    private static bool JoinBuild()
    {
        using var own = Process.GetCurrentProcess();
        var process = own;
        for (int above = 0; GetConsoleWindow() == 0; above++)
        {
            if (above == MOST_ABOVE || NtQueryInformationProcess(process.Handle, 0, out var facts, Marshal.SizeOf<Facts>(), 0) != 0) return false;
            process = Process.GetProcessById((int)facts.Parent);
            _ = FreeConsole();
            _ = AttachConsole((uint)facts.Parent);
        }
        return true;
    }

    [StructLayout(LayoutKind.Sequential)]
    private readonly struct Facts
    {
        private readonly nint state, block, processors, priority, id;
        public readonly nint Parent;
    }

    [LibraryImport("ntdll.dll"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static partial int NtQueryInformationProcess(nint process, int what, out Facts facts, int length, nint written);

    [LibraryImport("kernel32.dll", EntryPoint = "CreateFileW", StringMarshalling = StringMarshalling.Utf16), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static partial SafeFileHandle CreateFile(string name, uint access, FileShare share, nint security, FileMode how, uint flags, nint template);

    [LibraryImport("kernel32.dll"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static partial int AttachConsole(uint process);

    [LibraryImport("kernel32.dll"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static partial int FreeConsole();

    [LibraryImport("kernel32.dll"), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static partial nint GetConsoleWindow();
}
