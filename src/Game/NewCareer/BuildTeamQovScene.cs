/*
 * Lets the player name the club and its manager and pick a crest and a colour, then founds the
 * career. The choices are held in the Temp fields, from which Started fills the page. As long as
 * hasEdited is false the name follows the crest, and as long as teamColourTemp is null the colour
 * does too. onClickNext makes the career with MakeCareer and then sets up the season behind an
 * overlay, which ends in startCareer or creationFailed.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The last step of a new career: the club's name, crest and colour and its manager, and then the career itself.</summary>
public sealed partial class BuildTeamQovScene : SceneWithoutManagerBaseBehavior, NextButtonInterface, BackButtonInterface
{
    /// <summary>
    /// teamLogoIndexTemp points into this list, so its order has to match the crests the view
    /// shows.
    /// </summary>
    public static readonly List<TeamName> crests = TeamName.getAllTeamNames();

    private Button nextButton = null!;
    private CreateTeamView view = null!;
    /// <summary>
    /// The name that counts, generated or typed. It can be ahead of the text field while the name
    /// is still being animated.
    /// </summary>
    private string currentName = "";
    /// <summary>
    /// Set by the first tap on Next and cleared only when the creation fails, so a second tap can't
    /// found a second career.
    /// </summary>
    private bool creating;

    private static TeamName crest => crests[teamLogoIndexTemp];
    private static VornColor clubColour => teamColourTemp ?? ClubColours.ForCrest(crest);

    public static void Register() => Pages.Register(Scene.BUILD_TEAM_QOV.name, () =>
    {
        var (root, _) = NewCareerPage.Build(Scene.BUILD_TEAM_QOV);
        root.Add(new BuildTeamQovScene());
        return root;
    });

    protected override void Started()
    {
        var safeArea = Node.Child("safe_area")!;
        nextButton = safeArea.Named("next_button")!.Get<Button>()!;
        Decides.Mark(nextButton);
        // Has to come before the name is generated, because that looks up the crest by this index.
        teamLogoIndexTemp = Math.Clamp(teamLogoIndexTemp, 0, crests.Count - 1);
        // True on a first visit. onClickBack stores the name, so coming back doesn't play the
        // arrival again.
        bool arriving = teamNameTemp.Length == 0 && !hasEdited;
        // A name that wasn't edited is generated again, which picks up another city chosen in the
        // meantime.
        currentName = hasEdited ? teamNameTemp : getGeneratedTeamName();
        view = CreateTeamView.Build(this, safeArea);
        playerNameTemp ??= ManagerName.Draft(GameManager.rirerIraz?.playerName);
        // Filled in before the handlers are attached, so it doesn't count as typing.
        view.managerField.SetQuietly(playerNameTemp);
        view.managerField.Changed += onManagerNameChanged;
        view.teamField.Changed += onTeamNameChanged;
        view.FitManager();
        view.ShowCrest(teamLogoIndexTemp, animate: false);
        view.Dress(clubColour, animate: false);
        if (arriving && !ReducedMotion.Enabled) view.Arrive(currentName); else view.ShowName(currentName, animate: false);
        updateUX();
    }

    protected override string getAssistantOverlayText() => Assistant.BUILD_TEAM_QOV;

    public string getNextButtonTitle() => "Create team";

    /// <summary>
    /// Needs a chosen city; without one this throws.
    /// </summary>
    private static string getGeneratedTeamName() => $"{citySelected!.teamPrefix} {crest.displayPostfix}";

    // ---- choices -------------------------------------------------------------------------------------

    /// <summary>Typing the generated name back lets the name follow the crest again.</summary>
    public void onTeamNameChanged(string name)
    {
        // Ends the name's own animation first, so that it doesn't go on over what the player
        // types.
        view.StopName();
        currentName = teamNameTemp = name;
        // Compared with the name for the present crest. If that is "Northam Lions", typing
        // "Northam Lion" sets hasEdited, and adding the s clears it again.
        hasEdited = name != getGeneratedTeamName();
        VornAnalytics.logEvent(LogKeys.EVENT_TEAM_NAME_ENTERED);
        view.FitName();
        updateUX();
    }

    public void onManagerNameChanged(string name)
    {
        playerNameTemp = name;
        view.FitManager();
    }

    public void onCrestTapped(int index) { if (pickCrest(index)) showPickedCrest(); }

    /// <summary>True when that is another crest than before.</summary>
    public bool pickCrest(int index)
    {
        // Tapping the present crest changes nothing and starts no animation. This method only
        // updates the choice; showPickedCrest draws it.
        if (index == teamLogoIndexTemp) return false;
        teamLogoIndexTemp = index;
        if (!hasEdited) currentName = getGeneratedTeamName();
        return true;
    }

    /// <summary>
    /// Call after pickCrest has returned true. An edited name and a colour the player has picked
    /// stay as they are.
    /// </summary>
    public void showPickedCrest()
    {
        view.ShowCrest(teamLogoIndexTemp, animate: true);
        if (!hasEdited) view.ShowName(currentName, animate: true);
        if (teamColourTemp == null) view.Dress(clubColour, animate: true);
        updateUX();
    }

    /// <summary>From now on the crest no longer sets the colour.</summary>
    public void onColourTapped(VornColor colour)
    {
        teamColourTemp = colour;
        view.Dress(colour, animate: true);
    }

    /// <summary>
    /// Looks at currentName and not at the field, so Next can be tapped while the name is still
    /// being typed in.
    /// </summary>
    public void updateUX() => nextButton.Interactable = !Typesetter.IsBlank(currentName);

    /// <summary>The field is empty while the name is still typing itself in; then the name to come counts.</summary>
    public static string ClubName(string? field, string? shown) => Typesetter.IsBlank(field) ? shown?.Trim() ?? "" : field.Trim();

    public void onClickBack()
    {
        teamNameTemp = currentName;
        unloadActiveScene();
    }

    // ---- the career ----------------------------------------------------------------------------------------

    public void onClickNext()
    {
        if (creating) return;
        creating = true;
        // Both calls come before the crest and the field are read, so that a pick or a name still
        // in motion is settled first.
        view.LandPick();
        view.FinishName();
        string clubName = teamNameTemp = ClubName(view.teamField.Text, currentName);
        string manager = ManagerName.Chosen(view.managerField.Text);
        // Catches what fails while the career itself is made. A failure in the season's set-up
        // comes later and reaches creationFailed through the overlay.
        try { MakeCareer(clubName, manager); }
        catch (Exception error)
        {
            VornAnalytics.logHandledException(error);
            creationFailed();
            return;
        }
        VornAnalytics.logEvent(LogKeys.EVENT_ONBOARDING_STEP, "team_built", leagueType.ToString());
        FullScreenOverlay.load("Creating the teams", GameManager.seasonManager.initNewSeason(), startCareer, creationFailed);
    }

    private static void MakeCareer(string clubName, string manager)
    {
        if (GameManager.rirerIraz is { } profile) profile.playerName = manager;
        var team = new Team(crest, clubName, citySelected!, clubColour);
        // Opens the career first; the lines below then work on the one that was returned.
        var career = GameManager.OpenCareer(new(team, leagueType, CurrencyType.DOLLAR, GameManager.selectedCoach));
        // Nothing of this career lies in a backup yet.
        SaveGameUploadManager.startedNewCareer();
        career.coinManager.topUpForNewCareer();
        // Its coins are the device's: whoever founds one club after another isn't paid by each.
        career.dailyBonusManager.lastDailyBonusDateTime = GameManager.rirerIraz?.dailyBonusPaidAt ?? DateTime.UnixEpoch;
        // A failed write is logged and doesn't stop the new career.
        if (!RirerIrazAppStateDefinition.definition.saveEntitySynchronously())
            Log.Warning("[CloudSave] The new career's profile could not be written; its first save writes it.");
    }

    public void startCareer() => loadShowDivisonsStartSeason();

    /// <summary>Nothing half-made stays, and the player can try again at once.</summary>
    private void creationFailed()
    {
        // The career may already be open when something fails, so it is dropped before Next is
        // allowed again.
        PickLeagueScene.ForgetAbandonedCareer();
        creating = false;
        NoticeOverlay.loadBad("Your club was not created", "Something went wrong while the other clubs were set up. Nothing was lost: your name, crest and colour are still here. Please try again.");
    }
}
