namespace Kestova.Engine;

/// <summary>The system's own dialog for saying where a file is written. It asks itself before a file is replaced.</summary>
public static class SaveDialog
{
    /// <summary>Set by a host that has one; gets the suggested path.</summary>
    public static Action<string, Action<string?>>? Opener { get; set; }

    /// <param name="suggested">A folder and the file's name in it.</param>
    /// <param name="chosen">Called on the main thread: with the path, with "" when the player chose none, and with null where no dialog can be shown.</param>
    public static void Show(string suggested, Action<string?> chosen)
    {
        if (Opener is { } open) open(suggested, chosen); else chosen(null);
    }
}
