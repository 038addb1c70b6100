namespace Kestova.Engine;

/// <summary>The system's own dialog for choosing a folder.</summary>
public static class FolderDialog
{
    /// <summary>Set by a host that has one.</summary>
    public static Action<Action<string?>>? Opener { get; set; }

    /// <param name="chosen">Called on the main thread: with the folder, with "" when the player chose none, and with null where no dialog can be shown.</param>
    public static void Show(Action<string?> chosen)
    {
        if (Opener is { } open) open(chosen); else chosen(null);
    }
}
