using System.ComponentModel;
using System.Diagnostics;

namespace Kestova.Engine;

/// <summary>
/// Asks for a file or folder where a Linux desktop has no dialogs of its own, such as a lone window manager. The window can be used
/// meanwhile, so a further question takes the place of the one that is open.
/// </summary>
public static class DialogProgram
{
    private static Process? open;

    /// <param name="chosen">Called on the main thread, as <see cref="FolderDialog"/> says.</param>
    public static async void Ask(string[] question, Action<string?> chosen)
    {
        const int LEFT = 1;
        Close();
        string? path = null;
        try
        {
            using var program = Process.Start(new ProcessStartInfo("zenity", ["--file-selection", .. question]) { RedirectStandardOutput = true })!;
            open = program;
            path = (await program.StandardOutput.ReadToEndAsync()).TrimEnd('\n');
            await program.WaitForExitAsync();
            if (open != program) path = "";
            else (open, path) = (null, program.ExitCode > LEFT ? null : path);
        }
        catch (Win32Exception) { }
        chosen(path);
    }

    /// <summary>Left alone, it would outlive the game.</summary>
    public static void Close()
    {
        open?.Kill();
        open = null;
    }
}
