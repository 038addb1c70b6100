using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// What the title page does: it finds out whether a career is saved, shows the menu for it, and only then
/// wakes the online services. The way into a career stands in QovSaveGameSlot.Continue.cs.
/// </summary>
public sealed partial class QovSaveGameSlot : ProjectBaseBehavior
{
    public const string ProfileUnreadTitle = "Problem reading your profile";
    private const string ProfileUnreadText = "Your profile, which holds your coins, could not be read from this device. A cloud backup brings your coins back: tap 'Back up now' in "
        + "the settings, or use 'Restore save' where no career is saved. ";
    public const string SaveUnreadTitle = "Could not load your save";
    private const string SaveUnreadText = "Your saved game could not be read from this device. If you have a cloud backup, you can restore it: delete this save, "
        + "then use 'Restore save'. ";
    public const string SaveNewerText = "This career was played with a newer version of the game. It is left as it is: open it with that version.";
    public const string SaveBusyText = "Your saved game can't be opened just now. Another program may be reading it, such as a virus scanner or a backup, or its disk isn't connected.";
    public const string SaveForbiddenText = "Your saved game belongs to another user of this computer, and you may not read it. It lies in";
    public const string SeasonNotStartedTitle = "Couldn't start the new season";
    public const string SeasonNotStartedText = "Your game is back at its last save. Tap Continue to carry on from there.";
    public const string NotDeletedTitle = "Could not delete your club";
    public const string NotDeletedText = "The saved game is still on this device. Close other programs that may use it, and try again.";

    /// <summary>Set when a new season could not be started; the next title page says so.</summary>
    public static bool seasonDidNotStart;

    /// <summary>The player wants to go on from his backup: the next title page restores it.</summary>
    public static bool goesOnFromBackup;

    /// <summary>The slot of the title page shown last.</summary>
    public static QovSaveGameSlot? shown;

    public FadeGroup? loadingBar, buttons;
    public Node? continueButton, newGameButton;
    public ReturningUserButton? returningUserButton;
    public SaveGameSlot saveGameSlot = SaveGameSlot.SLOT_1;

    /// <summary>True when it ended well; none until it was begun.</summary>
    public Task<bool>? onlineStartup;

    /// <summary>One of the page's actions runs; further taps do nothing.</summary>
    private bool continuing;

    protected override void Created() => shown = this;

    protected override void Destroyed() { if (shown == this) shown = null; }

    protected override void Started() => StartUp();

    private async void StartUp()
    {
        continueButton!.On = newGameButton!.On = returningUserButton!.Node.On = false;
        utils.hide(buttons!);
        utils.show(loadingBar!);
        await InitializeLocalFirst(loadLocalMenuAsync, showButtons, () => onlineStartup = startOnlineServicesAsync());
    }

    /// <summary>The menu never waits for the network.</summary>
    public static async Task InitializeLocalFirst(Func<Task> loadLocal, Action showLocalMenu, Func<Task> startOnline)
    {
        await loadLocal();
        showLocalMenu();
        await startOnline();
    }

    private async Task loadLocalMenuAsync()
    {
        try
        {
            var profiles = RirerIrazAppStateDefinition.definition;
            GameManager.rirerIraz = await profiles.getEntityAsync();
            Log.Info($"Matches Played {GameManager.rirerIraz.totalMatchesPlayed}");
            if (profiles.profileLoadFailedThisSession) TellOfUnreadProfile();
            profiles.profileLoadFailedThisSession = false;
        }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            TellOfUnreadProfile();
        }
        if (seasonDidNotStart)
        {
            seasonDidNotStart = false;
            NoticeOverlay.loadBad(SeasonNotStartedTitle, SeasonNotStartedText);
        }
        await loadSaveGamesAsync();
    }

    private static void TellOfUnreadProfile()
    {
        SaveGameAppStateDefinition.ProfileUnread = true;
        NoticeOverlay.loadBadWithMessageUs(ProfileUnreadTitle, ProfileUnreadText + GetInTouchOverlay.LastResort, "start_menu_profile_unread");
    }

    private async Task loadSaveGamesAsync()
    {
        Log.Info("Vorn: checking for save game");
        bool exists;
        try { exists = await SaveGameAppStateDefinition.definition.doesSavedGameExistAsync(saveGameSlot); }
        catch (Exception error)
        {
            // A file that could not be looked at may hold a career: no new game may be offered over it.
            VornAnalytics.logHandledException(error);
            exists = true;
        }
        if (!Exists) return;
        Log.Info(exists ? "Vorn: save exists" : "Vorn: save does not exist");
        DeviceQAFixtureRuntime.ReportSaveAvailability(exists);
        continueButton!.On = exists;
        newGameButton!.On = !exists;
        returningUserButton!.Node.On = !exists;
    }

    private void showButtons()
    {
        if (!Exists) return;
        utils.hide(loadingBar!);
        utils.show(buttons!);
        if (goesOnFromBackup) ReturningUserOverlay.load(StartUp);
        goesOnFromBackup = false;
    }

    private Task<bool> startOnlineServicesAsync()
    {
        VornCloudUtils.initCloud();
        SaveGameUploadManager.backUpWhenDue(saveGameSlot);
        return Task.FromResult(VornCloudUtils.isUserSignedIn());
    }

    // ---- the other three actions ------------------------------------------------------------------------

    public void newGame()
    {
        if (continuing) return;
        VornAnalytics.logEvent(LogKeys.EVENT_ONBOARDING_STEP, "career_started");
        GameManager.LeaveCareer();
        GameManager.slotBeingUsed = saveGameSlot;
        PickLeagueScene.resetOnboardingState();
        PickCityScene.resetOnboardingState();
        BuildTeamQovScene.resetOnboardingState();
        continuing = true;
        loadPickLeague();
    }

    /// <summary>Waits for the online services if they are still on their way.</summary>
    public async void restoreGame()
    {
        if (continuing) return;
        continuing = true;
        if (onlineStartup != null) await onlineStartup;
        continuing = false;
        if (!Exists) return;
        returningUserButton!.restored = StartUp;
        returningUserButton.onClick();
    }

    public void startNewClub()
    {
        if (!continuing) StartNewClubPopup.Show(StartMenuCareerCard.Preloaded(), confirmStartNewClub, null);
    }

    private async void confirmStartNewClub()
    {
        continuing = true;
        bool deleted = false;
        try { deleted = await deleteSave(); }
        catch (Exception error) { VornAnalytics.logHandledException(error); }
        continuing = false;
        if (!Exists) return;
        if (!deleted) NoticeOverlay.loadBad(NotDeletedTitle, NotDeletedText);
        StartUp();
    }

    private Task<bool> deleteSave()
    {
        // First of all, or a waiting save would bring the club back.
        GameManager.LeaveCareer();
        SharedBackup.NewCareers++;
        return SaveGameAppStateDefinition.definition.clearGame(saveGameSlot);
    }
}
