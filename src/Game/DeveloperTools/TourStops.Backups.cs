using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public static partial class TourStops
{
    /// <summary>Long enough that nothing of this machine's own folders is seen.</summary>
    private const string There = "My own cloud/Cricket/Careers of Kestova", Gone = "My own cloud/Cricket/A folder that is away";

    private static StartMenuCareerCard AnotherCareer => new("Thiruvananthapuram Thunderbirds", "Season 2031 · Division 2\n84 matches · $3.2M · 140 coins", GameManager.career.playerTeam.spriteName, "3RD OF 8", [], null, null, null, null);

    private static StartMenuCareerCard OpenCareer(int coins) => StartMenuCareerCard.Build(GameManager.career)!.With(GameManager.career, coins);

    private static void BackupsIn(string? folder)
    {
        // One that an earlier picture left running would be waited for.
        SaveGameUploadManager.Begin();
        string path = folder == null ? "" : Path.Combine(Files.DataFolder, folder);
        if (folder == There) Directory.CreateDirectory(path);
        VornCloudUtils.SignIn(path);
    }

    private static void AskAboutBackup(BackupQuestion question, Game? here) =>
        _ = FirstBackupGuard.askAsync(question, new SharedBackup("", null, here) { Career = GameManager.career });

    /// <summary>Backs the career up, and finds it from a device that has none.</summary>
    private static async void Restore()
    {
        BackupsIn(There);
        await SharedBackup.Tend(BackupWish.WriteByHand, (_, _) => Task.FromResult<bool?>(true));
        GameManager.LeaveCareer();
        GameManager.rirerIraz.coins = 0;
        JsonSaveExporter.DeleteSlot(SaveGameSlot.SLOT_1);
        ReturningUserOverlay.load(null);
    }
}
