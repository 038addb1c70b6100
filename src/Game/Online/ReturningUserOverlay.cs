using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Brings the backed-up career onto this device. What it would cost here, the player is asked first.</summary>
public sealed class ReturningUserOverlay : CloudPopup
{
    public const string TEMPLATE = "prefabs/UI/Overlay/returning_user", Done = "Your career is back", Failed = "Nothing was restored";

    private Action? restored;
    private string wayIn = "";
    private bool done, declined;

    public static void Register() => Register<ReturningUserOverlay>(TEMPLATE, "returning_user");

    /// <param name="restored">Called when the career is back and the player has seen it.</param>
    public static ReturningUserOverlay load(Action? restored)
    {
        var popup = Prefabs.loadOverlay<ReturningUserOverlay>(TEMPLATE);
        popup.restored = restored;
        popup.tryToDownloadSaveFiles();
        return popup;
    }

    private async void tryToDownloadSaveFiles()
    {
        double since = StageClock.Running;
        Wait(Welcome, "Restoring your save");
        var end = await SharedBackup.Tend(BackupWish.Restore, Ask, Progress);
        done = end == BackupEnd.Written;
        while (Exists && !declined && StageClock.Running < since + FullScreenOverlay.MinSeconds) await MainThread.NextFrame();
        if (!Exists) return;
        string says = FirstBackupGuard.Says(end, BackupWish.Restore);
        if (declined) Close();
        else if (done) Rest(says, $"Tap {wayIn} to carry on.", "OK");
        else Rest(Failed, says, "Close", bad: true, change: () => VornCloudUtils.ChooseFolder(() => { if (Exists) tryToDownloadSaveFiles(); }));
    }

    private async Task<bool?> Ask(BackupQuestion question, SharedBackup there)
    {
        if (!Exists) return null;
        wayIn = StartMenuPresentation.WayInto(StartMenuCareerCard.Build(there.Career));
        bool? answer = question == BackupQuestion.None ? true : await AsideFor(question, there);
        declined = answer != true;
        return answer;
    }

    protected override void Close()
    {
        base.Close();
        if (done) restored?.Invoke();
    }
}
