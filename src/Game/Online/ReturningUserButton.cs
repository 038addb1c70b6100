using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Brings a backed-up career onto a device that has none.</summary>
public sealed class ReturningUserButton : ProjectBaseBehavior
{
    public const string NoCloudTitle = "No cloud is set up",
        NoCloudText = "Careers can be backed up to a folder that your devices share. None is set on this device, so there is nothing to restore from.";

    public void onClick()
    {
        if (CloudBackups.Answer?.UserId == null) { NoticeOverlay.loadBad("Nobody is signed in", "Sign in to the cloud first: a backup belongs to its owner."); return; }
        FullScreenOverlay.load("Restoring your save", Restore(), () => Scene.load(Scene.START_MENU_QOV), Failed);
    }

    private static System.Collections.IEnumerator Restore()
    {
        bool? restored = null;
        var work = SaveGameAppStateDefinition.definition.downloadEntityAndParse(null, _ => restored = true, () => restored = false);
        while (!work.IsCompleted) yield return null;
        if (restored != true) throw new InvalidOperationException("The backup could not be restored.", work.Exception);
    }

    private static void Failed() =>
        NoticeOverlay.loadBad("Nothing was restored", "There is no backup of yours that could be read. What is on this device is as it was.");
}
