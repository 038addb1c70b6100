using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Brings the backed-up career onto this device. One that is here already is replaced only when the player says so.</summary>
public sealed class ReturningUserOverlay : CloudPopup
{
    public const string TEMPLATE = "prefabs/UI/Overlay/returning_user", Question = "Restore from cloud?", Done = "Your career is back", Failed = "Nothing was restored",
        Further = "Your backup is further on than the career here.";

    private const string Slots = "This replaces ALL save slots on this device with your cloud backup. Local progress that isn't backed up will be lost.\n\n",
        Restoring = "Restoring your save", FailedText = "Error: We couldn't restore a backup.\n\nOn a new device, your cloud may still be bringing it here: try again later. "
            + "If you've never backed up there is nothing to restore.",
        NewerText = "This backup was made with a newer version of the game. Update the game on this device, then restore it.",
        AnotherText = "Another career lies in your backup folder by now. To play that one, delete the club on this device first.",
        ChangedText = "Your backup has changed meanwhile. The career on this device is as it was.";

    private Action? restored;
    private SharedBackup? offered;
    private bool done;

    public static void Register() => Register<ReturningUserOverlay>(TEMPLATE, "returning_user");

    /// <param name="restored">Called when the career is back and the player has seen it.</param>
    /// <param name="offered">The one that is further on, where the player didn't ask for it himself. No other takes its place.</param>
    public static ReturningUserOverlay load(Action? restored, SharedBackup? offered = null)
    {
        var popup = Prefabs.loadOverlay<ReturningUserOverlay>(TEMPLATE);
        (popup.restored, popup.offered) = (restored, offered);
        // Coins outlive a career that was given up, and the backup's would take their place.
        bool slots = SaveGameAppStateDefinition.definition.HasAnyLocalSave();
        int coins = GameManager.rirerIraz?.coins ?? 0;
        if (slots || coins > CoinManager.STARTING_COINS) popup.Ask((offered == null ? "" : Further + "\n\n") + Warning(slots, coins)); else popup.tryToDownloadSaveFiles();
        return popup;
    }

    private static string Warning(bool slots, int coins) => (slots ? Slots : "")
        + (coins > 0 ? $"The backup's coins take the place of your {utils.countOf(coins, "coin")} here.\n\n" : "") + "Continue?";

    private void Ask(string warning)
    {
        Wait(Question, "");
        stepAside(true);
        YesNoOverlay.load(Question, warning, () => { stepAside(false); tryToDownloadSaveFiles(); }, Decline, "Restore", "Cancel").Destructive();
    }

    private void Decline()
    {
        Close();
        if (offered != null) FirstBackupGuard.Decline(offered);
    }

    private async void tryToDownloadSaveFiles()
    {
        double since = StageClock.Running;
        Wait(Welcome, Restoring);
        // It reads the files that are replaced here.
        await SaveGameUploadManager.OtherBackup();
        try { await SaveGameAppStateDefinition.definition.Restore(offered?.Generation, Progress, _ => done = true, null); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
        while (Exists && StageClock.Running < since + FullScreenOverlay.MinSeconds) await MainThread.NextFrame();
        if (!Exists) return;
        if (done) Rest(Done, "Tap Continue to carry on.", "OK");
        else Rest(Failed, WhyNot, "Close", bad: true, change: () => VornCloudUtils.ChooseFolder(() => { if (Exists) tryToDownloadSaveFiles(); }));
    }

    private static string WhyNot => SaveGameAppStateDefinition.definition.unrestored switch
    {
        SaveGameAppStateDefinition.Unrestored.Newer => NewerText,
        SaveGameAppStateDefinition.Unrestored.Another => AnotherText,
        SaveGameAppStateDefinition.Unrestored.Changed => ChangedText,
        _ => FailedText + (Publisher.Support is { } address ? $" If problems continue email us at {address}." : ""),
    };

    protected override void Close()
    {
        base.Close();
        if (done) restored?.Invoke();
    }
}
