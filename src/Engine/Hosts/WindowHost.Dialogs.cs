using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Kestova.Engine;

/// <summary>The system's own dialogs.</summary>
public sealed unsafe partial class WindowHost
{
    private sealed record Question(string[] ForProgram, Action<string?> Chosen);

    private void ShowFolderDialog(Action<string?> chosen) =>
        SDL_ShowOpenFolderDialog(&Answered, Keep(new(["--directory"], chosen)), window, (byte*)null, false);

    private void ShowSaveDialog(string suggested, Action<string?> chosen) =>
        SDL_ShowSaveFileDialog(&Answered, Keep(new(["--save", "--confirm-overwrite", $"--filename={suggested}"], chosen)), window, null, 0, suggested);

    private static nint Keep(Question question)
    {
        // By itself the library opens one program after the other, and leaves them open when the game ends.
        if (OperatingSystem.IsLinux()) SDL_SetHint(SDL_HINT_FILE_DIALOG_DRIVER, "portal"u8);
        return GCHandle.ToIntPtr(GCHandle.Alloc(question));
    }

    /// <summary>Called on any thread, with no list when the dialog can't be shown and an empty one when it was left.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Answered(nint data, byte** paths, int filter)
    {
        var kept = GCHandle.FromIntPtr(data);
        var question = (Question)kept.Target!;
        kept.Free();
        string? path = paths == null ? null : Marshal.PtrToStringUTF8((nint)paths[0]) ?? "";
        MainThread.Post(() => { if (path == null && OperatingSystem.IsLinux()) DialogProgram.Ask(question.ForProgram, question.Chosen); else question.Chosen(path); });
    }
}
