using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks the player before a career replaces a backup that holds something else. Whose it is, <see cref="SharedBackup"/> tells.</summary>
public static class FirstBackupGuard
{
    /// <summary>NotAsked: there is something to ask, and just now no place for a question.</summary>
    public enum Outcome { Upload, Keep, Unreachable, Forbidden, NotAsked }

    /// <param name="Over">The generation that may be replaced: a yes counts for what was shown.</param>
    /// <param name="Ahead">What was kept by hand, where the player could go on from it.</param>
    public readonly record struct Answer(Outcome Outcome, string Over = "", SharedBackup? Ahead = null);

    private const int LookAgainMs = 100;

    /// <param name="asking">Told true just before the question comes and false once it is gone.</param>
    public static async Task<Answer> checkAsync(bool userInitiated, Func<bool> canAsk, Action<bool>? asking = null)
    {
        if (await SaveGameAppStateDefinition.definition.careerHereAsync() is not { } here)
            // A file that is shut for a moment may be open again for the upload, and nobody would have been asked.
            return new(JsonSaveExporter.HasSlot(SaveGameSlot.SLOT_1) ? Outcome.Unreachable : Outcome.Upload);
        var there = await SharedBackup.Look(here, toShow: userInitiated);
        switch (there.Whose)
        {
            case Whose.Nobody or Whose.Own: return new(Outcome.Upload, there.Generation);
            case Whose.Gone or Whose.Unreachable: return new(Outcome.Unreachable);
            case Whose.Forbidden: return new(Outcome.Forbidden);
            case Whose.Kept when !userInitiated: return new(Outcome.Keep);
            case Whose.NothingNewHere when !userInitiated:
                // Who played on at another computer must hear of it before he goes on with the older career.
                if (there.IsOfInterest && !canAsk()) return new(Outcome.NotAsked);
                if (there.IsOfInterest) OfferToGoOn(there);
                return new(Outcome.Keep);
        }
        if (!canAsk()) return new(Outcome.NotAsked);

        asking?.Invoke(true);
        bool? answer = await askAsync(StartMenuCareerCard.Build(there.Career)?.With(there.Career!, there.Coins), StartMenuCareerCard.Build(here)?.With(here, GameManager.rirerIraz?.coins));
        asking?.Invoke(false);
        if (answer is not { } replace) return new(Outcome.Keep);
        VornAnalytics.logEvent(LogKeys.EVENT_BACKUP_CAREER_CLASH, replace ? "replaced" : "kept", userInitiated ? "user_initiated" : "automatic");
        if (replace) return new(Outcome.Upload, there.Generation);
        there.Keep(here);
        if (userInitiated) return new(Outcome.Keep, Ahead: there.IsAhead ? there : null);
        if (canAsk() && there.IsOfInterest) OfferToGoOn(there);
        else if (canAsk()) TellWhatIsNotBackedUp();
        return new(Outcome.Keep);
    }

    private static void OfferToGoOn(SharedBackup there)
    {
        if (Pages.Root?.Find<MainMenu>() == null) ReturningUserOverlay.load(ProjectBaseBehavior.loadStartMenu, there);
        else YesNoOverlay.load("Go on from your backup?", ReturningUserOverlay.Further, () => GoOnFrom(there), () => Decline(there), "Go on", "Not now");
    }

    /// <summary>Only the title page can exchange careers.</summary>
    public static void GoOnFrom(SharedBackup there) => MainMenu.SaveAndLeave(() =>
    {
        QovSaveGameSlot.wantedBackup = there;
        ProjectBaseBehavior.loadStartMenu();
    });

    public static void Decline(SharedBackup there)
    {
        there.Decline();
        if (there.Stays) TellWhatIsNotBackedUp();
    }

    /// <summary>He isn't asked again, and would lose all that he plays from now on with his disk.</summary>
    public static void TellWhatIsNotBackedUp() => NoticeOverlay.AddPairedAction(
        NoticeOverlay.load(BackupSaveFileOverlay.Kept, "What you play here isn't backed up while it stays. Another folder can hold this career, or tap 'Back up now' in the settings to replace that backup."),
        "Other folder", () => VornCloudUtils.ChooseFolder(() => { }));

    /// <summary>None when the question went away unanswered.</summary>
    private static async Task<bool?> askAsync(StartMenuCareerCard? cloud, StartMenuCareerCard? device)
    {
        bool? answer = null;
        var popup = BackupClashPopup.Show(cloud, device, () => answer = true, () => answer = false);
        while (answer == null && popup.Exists) await Task.Delay(LookAgainMs);
        return answer;
    }
}
