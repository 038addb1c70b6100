/*
 * Decides whether animations are to be cut down, stopping at the first source that answers.
 * IsReduced takes Forced, then the kept answer in known, and only when both are null runs Read,
 * which probes the platform through FromSystem. ReadAnew drops the kept answer, so the next look
 * at IsReduced probes again; Forced stays as it is.
 */
using System.Runtime.InteropServices;

namespace Kestova.Engine;

/// <summary>
/// Whether the player asked for less motion: on the command line, else in the system's settings where
/// they can be read, else in the device setting "reduced_motion". Kept until the focus changes.
/// </summary>
public static partial class SystemMotion
{
    private const uint GET_ANIMATION = 0x1042;
    private const long MOST_BYTES = 1 << 20;

    private static bool? known;

    /// <summary>Overrides the system; the command line sets it.</summary>
    public static bool? Forced { get; set; }

    public static bool IsReduced => Forced ?? (known ??= Read());

    public static void ReadAnew() => known = null;

    /// <summary>
    /// The comparison binds tighter than ??, so a false from the system is final and the device
    /// setting counts only on null.
    /// </summary>
    private static bool Read() => FromSystem() ?? DeviceSettings.GetInt("reduced_motion") == 1;

    private static bool? FromSystem()
    {
        try
        {
            // The system says whether it animates, so 0 turns into true; a failed call gives null.
            if (OperatingSystem.IsWindows()) return SystemParametersInfo(GET_ANIMATION, 0, out int animates, 0) ? animates == 0 : null;
            if (OperatingSystem.IsMacOS())
            {
                // Known once the window's library is loaded.
                nint workspace = Class("NSWorkspace");
                // A class not yet registered is 0 and yields null; the device setting's answer is
                // then kept until ReadAnew.
                return workspace == 0 ? null : Answer(Tell(workspace, Message("sharedWorkspace")), Message("accessibilityDisplayShouldReduceMotion")) != 0;
            }
            if (!OperatingSystem.IsLinux()) return null;
            var file = Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData), "gtk-3.0", "settings.ini");
            if (!Files.Exists(file)) return null;
            // The first matching line decides: "gtk-enable-animations = 0" is split and trimmed,
            // also of a trailing carriage return, and gives true, while a value of 1 gives false.
            foreach (var line in Files.ReadText(file, MOST_BYTES).Split('\n'))
                if (line.Split('=', 2, StringSplitOptions.TrimEntries) is ["gtk-enable-animations", var value])
                    return value is "0" or "false";
        }
        catch (Exception error) when (error is IOException or InvalidDataException or UnauthorizedAccessException or EntryPointNotFoundException) { Log.Exception(error, "reduced motion"); }
        return null;
    }

    [LibraryImport("user32.dll", EntryPoint = "SystemParametersInfoW")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool SystemParametersInfo(uint action, uint size, out int value, uint update);

    private const string MAC_OBJECTS = "/usr/lib/libobjc.A.dylib";

    [LibraryImport(MAC_OBJECTS, EntryPoint = "objc_getClass", StringMarshalling = StringMarshalling.Utf8)] private static partial nint Class(string name);
    [LibraryImport(MAC_OBJECTS, EntryPoint = "sel_registerName", StringMarshalling = StringMarshalling.Utf8)] private static partial nint Message(string name);
    [LibraryImport(MAC_OBJECTS, EntryPoint = "objc_msgSend")] private static partial nint Tell(nint who, nint message);
    /// <summary>
    /// The same native function as Tell, declared again because this message answers with one byte,
    /// not a pointer.
    /// </summary>
    [LibraryImport(MAC_OBJECTS, EntryPoint = "objc_msgSend")] private static partial byte Answer(nint who, nint message);
}
