using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Loads the live match's main page and opens, swaps and closes the pages of its chips.</summary>
public sealed class GamePlayViewSwitcher : ProjectBaseBehavior
{
    public const int BOWLING_LINEUP_INDEX = 1;

    /// <summary>The chip page that is open, by its place in the list; 0 for none. It outlives the page.</summary>
    public static int currentIndex;

    public GameplayViewBaseBehavior currentView = null!;
    public GameplayViewBaseBehavior? sheetView;
    public Button? leftButton, rightButton;
    public Node? safeArea;
    public Node panelContainer = null!, viewSwitcherTransform = null!;
    public LiveChips? chips;
    public LiveChipCard? sheet;

    /// <summary>Set by the scene while rain is played out.</summary>
    public bool raining;

    /// <summary>The over whose bowler the player is choosing now; 0 when none.</summary>
    public int choosingOver;

    public bool sheetIsOpen => sheet is { isOpen: true };

    public void UpdateUI() { }

    public void OnSimulationStart() { }

    /// <param name="now">Also while a popup is open.</param>
    public void refreshChips(bool now) { }

    /// <summary>True when it closed one.</summary>
    public bool closeSheetIfOpen() => false;

    public void switchToNewIndex(int index) { }
}
