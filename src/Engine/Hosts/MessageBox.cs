using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.InteropServices;
using System.Text;
using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>Says something where the game has no window.</summary>
public static unsafe partial class MessageBox
{
    private const uint ERROR_SIGN = 0x10;
    private const int LONGEST_LINE = 60;

    /// <summary>Returns when it was read, or when there is no way to show it.</summary>
    public static void Show(string title, string text)
    {
        if (OperatingSystem.IsWindows()) _ = ShowOnWindows(0, text, title, ERROR_SIGN);
        else if (!ShowByLibrary(title, text)) ShowByDesktop(title, text);
    }

    private static bool ShowByLibrary(string title, string text)
    {
        try { return SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, InLines(text), null); }
        catch (DllNotFoundException) { return false; }
    }

    /// <summary>The library's own box is as wide as its longest line, and a screen may be narrower.</summary>
    private static string InLines(string text)
    {
        var lines = new StringBuilder();
        int length = 0;
        foreach (string word in text.Split(' '))
        {
            bool fits = (length += word.Length + 1) <= LONGEST_LINE;
            if (!fits) length = word.Length;
            lines.Append(lines.Length == 0 ? "" : fits ? " " : "\n").Append(word);
        }
        return lines.ToString();
    }

    /// <summary>The library may be what is missing. Every desktop has one of these programs; the last one is macOS's.</summary>
    private static void ShowByDesktop(string title, string text)
    {
        foreach (string[] call in (string[][])[
            ["zenity", "--error", "--no-markup", $"--title={title}", $"--text={text}"],
            ["kdialog", "--title", title, "--error", text],
            ["xmessage", "-center", text],
            ["notify-send", "--urgency=critical", title, text],
            ["osascript", "-e", "on run {title, text}", "-e", "display alert title message text as critical", "-e", "end run", title, text]])
        {
            try
            {
                using var program = Process.Start(call[0], call[1..]);
                program.WaitForExit();
                return;
            }
            catch (Win32Exception) { }
        }
    }

    [LibraryImport("user32.dll", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16), DefaultDllImportSearchPaths(DllImportSearchPath.System32)]
    private static partial int ShowOnWindows(nint owner, string text, string title, uint kind);
}
