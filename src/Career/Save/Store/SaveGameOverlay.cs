namespace Kestova.Career;

/// <summary>
/// Carries one save from a screen to the slot and tells the player how it went. It needs no page: the save
/// runs whatever is shown by then. Requests of the same frame share one save. Main thread only.
/// </summary>
public sealed class SaveGameOverlay
{
    public const string SavedToast = "Game saved";
    public const string NotSavedToast = "Game not saved. Try again.";

    /// <summary>Shows a line to the player; true marks bad news. Answered by the screens.</summary>
    public static Action<string, bool>? Toast { get; set; }

    /// <summary>Asked for and not started.</summary>
    private static SaveGameOverlay? waiting;
    private Action? saved;

    /// <summary>It begins with the next frame.</summary>
    public static bool IsAskedFor => waiting != null;

    /// <param name="saved">Called when the save has ended, whatever its outcome.</param>
    public static void saveGame(Action? saved)
    {
        if (waiting == null)
        {
            waiting = new SaveGameOverlay();
            MainThread.Post(waiting.Begin);
        }
        waiting.saved += saved;
    }

    public static string ToastFor(bool landed) => landed ? SavedToast : NotSavedToast;

    private async void Begin()
    {
        waiting = null;
        bool landed = false;
        try
        {
            landed = await SaveGameAppStateDefinition.definition.saveGameAsync(false);
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
        }
        saved?.Invoke();
        Toast?.Invoke(ToastFor(landed), !landed);
    }

    /// <summary>How the career asks for its saves.</summary>
    public static readonly ICareerSaver Saver = new SlotSaver();

    private sealed class SlotSaver : ICareerSaver
    {
        public Task<bool> Save(bool synchronousWrite) => SaveGameAppStateDefinition.definition.saveGameAsync(synchronousWrite);

        public void SaveWithNotice() => saveGame(null);
    }
}
