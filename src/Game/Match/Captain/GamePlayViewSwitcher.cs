using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Loads the live match's main page and opens, swaps and closes the pages of its chips. Opening one halts
/// the match; closing it leaves the match halted.
/// </summary>
public sealed partial class GamePlayViewSwitcher : ProjectBaseBehavior
{
    public const int BOWLING_LINEUP_INDEX = 1;

    private const string InfoView = "prefabs/gameplay_views/field_view", StandView = "prefabs/gameplay_views/partnerships_view";

    /// <summary>The main page, then those that chips open.</summary>
    public static readonly List<string> gameplayViewsBatting = ["prefabs/gameplay_views/main_view_batting", "prefabs/gameplay_views/batting_lineup", InfoView, StandView];
    public static readonly List<string> gameplayViewsBowling = ["prefabs/gameplay_views/main_view_bowling", "prefabs/gameplay_views/bowling_lineup", InfoView, StandView];

    /// <summary>The listed page that is open, 0 for none. It outlives the screen: whoever looks up a player finds the page open again.</summary>
    public static int currentIndex;

    static GamePlayViewSwitcher() => Kestova.Career.Leftovers.Forget += () => currentIndex = 0;

    public GameplayViewBaseBehavior currentView = null!;
    public GameplayViewBaseBehavior? sheetView;
    public Node panelContainer = null!, viewSwitcherTransform = null!;
    public LiveChips? chips;
    public LiveChipCard? sheet;

    /// <summary>The page that is open and has no place in the lists.</summary>
    private LiveChips.Page? unlisted;

    /// <summary>The chips were to change while a popup was open.</summary>
    private bool chipsWaiting;

    public bool sheetIsOpen => sheet is { isOpen: true };

    private static MatchController? match => MatchController.currentMatchController;

    // Before anything starts: the scene's own start already draws the match.
    protected override void Created()
    {
        foreach (var child in viewSwitcherTransform.Children) child.On = false;
        currentView = Prefabs.load<GameplayViewBaseBehavior>(getRelevantGamePlayViews()[0], panelContainer);
        utils.show(currentView.canvasGroup);

        var ux = panelContainer.Parent!;
        chips = LiveChips.Create(ux, chipsIndex(ux), onChipTapped);
        sheet = LiveChipCard.Create(ux, chips.Node, chips.OpenChip, closeSheet);
        int open = currentIndex;
        currentIndex = 0;
        if (open > 0) openSheet(open, animate: false);
        UpdateUI();
    }

    /// <summary>Above the lower bar, so that the dimmed page covers it.</summary>
    private int chipsIndex(Node ux)
    {
        int own = viewSwitcherTransform.SiblingIndex;
        if (ux.Find<DefaultLowerDualButton>(withOff: true)?.Node is not { } bar) return own;
        while (bar.Parent != ux) bar = bar.Parent!;
        return Math.Max(bar.SiblingIndex + 1, own);
    }

    /// <summary>Draws the match anew, after every ball and whatever else changed it.</summary>
    public void UpdateUI()
    {
        if (match != null && unlisted is { } page && !StillApplies(page)) closeSheet();
        currentView.UpdateUI();
        sheetView?.UpdateUI();
        refreshChips(false);
    }

    private static bool StillApplies(LiveChips.Page page) => page switch
    {
        LiveChips.Page.FreeHit => FreeHit.IsNext(match!.currentInning),
        LiveChips.Page.Rain => RainRules.Due(match) != null,
        _ => PitchPhase.Of(match!.scorecard).kind != PitchPhase.Kind.None,
    };

    public void OnSimulationStart()
    {
        currentView.OnSimulationStart();
        sheetView?.OnSimulationStart();
    }

    // ---- the chips ----------------------------------------------------------------------------------------

    protected override void Step() { if (chipsWaiting && !Overlay.AnyOpen) refreshChips(true); }

    /// <param name="now">Also while a popup is open; else the chips wait until it has closed.</param>
    public void refreshChips(bool now)
    {
        if (chips == null || match?.currentInning is not { } inning) return;
        chipsWaiting = !now && chips.hasShown && Overlay.AnyOpen;
        if (!chipsWaiting) chips.Show(LiveChips.Describe(inning, GamePlayScene.live is { raining: true }), unlisted ?? pageOf(currentIndex));
    }

    /// <summary>A second tap on the open chip closes its page.</summary>
    public void onChipTapped(LiveChips.Page page)
    {
        int index = indexOf(page);
        if (sheetIsOpen && (index < 1 ? unlisted == page : currentIndex == index)) closeSheet();
        else if (index > 0) openSheet(index, animate: true);
        else if (PathOf(page) != null) openUnlisted(page);
    }

    // ---- the pages ------------------------------------------------------------------------------------------

    public void openFreeHit() => openUnlisted(LiveChips.Page.FreeHit);

    public void openRain() => openUnlisted(LiveChips.Page.Rain);

    public void openPitch() => openUnlisted(LiveChips.Page.Pitch);

    private void openUnlisted(LiveChips.Page page)
    {
        (currentIndex, unlisted) = (0, page);
        Open(PathOf(page)!, animate: true, withHint: false);
    }

    /// <summary>A super over has no line-up to change.</summary>
    public void openSheet(int index, bool animate)
    {
        var views = getRelevantGamePlayViews();
        if (index <= 0 || index >= views.Count || sheetIsOpen && index == currentIndex) return;
        var inning = match?.currentInning;
        string view = views[index];
        if (inning is { isSuperOver: true } && view.EndsWith("_lineup", StringComparison.Ordinal)) return;
        (currentIndex, unlisted) = (index, null);
        Open(view, animate, withHint: view.EndsWith("/batting_lineup", StringComparison.Ordinal) && inning is { wickets: < 9 });
    }

    private void Open(string view, bool animate, bool withHint)
    {
        GamePlayScene.stopSimulation();
        // The page grows out of its chip, which must look open by then.
        refreshChips(true);
        sheetView = sheet!.Show(view, animate, withHint);
        sheetView.UpdateUI();
    }

    public void closeSheet()
    {
        if (!sheetIsOpen) return;
        (sheetView, currentIndex, unlisted) = (null, 0, null);
        sheet!.Hide(animate: true);
        refreshChips(true);
    }

    /// <summary>True when it closed one.</summary>
    public bool closeSheetIfOpen()
    {
        bool open = sheetIsOpen;
        closeSheet();
        return open;
    }

    // ---- which page is which -----------------------------------------------------------------------------------

    public List<string> getRelevantGamePlayViews() => match?.currentInning?.battingTeam.isUserTeam() == true ? gameplayViewsBatting : gameplayViewsBowling;

    private static string? PathOf(LiveChips.Page page) => page switch
    {
        LiveChips.Page.FreeHit => LiveChipCard.FreeHitPath,
        LiveChips.Page.Rain => LiveChipCard.RainPath,
        LiveChips.Page.Pitch => LiveChipCard.PitchPath,
        _ => null,
    };

    /// <summary>A page's place in the list of the side that plays now, or -1.</summary>
    public int indexOf(LiveChips.Page page) => page switch
    {
        LiveChips.Page.Lineup => BOWLING_LINEUP_INDEX,
        LiveChips.Page.Info => getRelevantGamePlayViews().IndexOf(InfoView),
        LiveChips.Page.Stand => getRelevantGamePlayViews().IndexOf(StandView),
        _ => -1,
    };

    public LiveChips.Page? pageOf(int index)
    {
        foreach (var page in Enum.GetValues<LiveChips.Page>())
            if (index > 0 && indexOf(page) == index) return page;
        return null;
    }
}
