/*
 * Builds the developer panel from tables: the static arrays pair a caption with what a tap does,
 * and the methods turn them into titled sections of two-column rows. Register stores the recipe;
 * when it runs, it creates the overlay component first, lets BuildSections fill the panel with
 * buttons bound to it, and attaches it to the root last. By then the scroll view and the date
 * field, which the rest of the class uses, have been set. To add a button or switch, add an entry
 * to a table; the rows follow from its length.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// How the panel is built, and which button does what.
public sealed partial class DebuggingOverlay
{
    /// <summary>
    /// The tap is handed the overlay because the tables are static and could not otherwise reach
    /// its instance methods. The object name only names the node, so it may differ from what the
    /// action does, as with the entries that change ratings by ten.
    /// </summary>
    public sealed record DebugAction(string objectName, string label, Action<DebuggingOverlay> tap, bool isDangerous = false);

    /// <summary>
    /// The getter is read once, while the panel is being built; a value changed elsewhere
    /// afterwards does not move the checkbox.
    /// </summary>
    private sealed record Switch(string objectName, string label, Func<bool> shows, Action<bool> set);

    public const float ACTION_HEIGHT = 34, GRID_GAP = 6, PANEL_WIDTH = 320, PANEL_HEIGHT = 545, SIDE = 8;
    /// <summary>
    /// Used both to cut the tables into rows and to fill up a short row, so the two stay in step.
    /// </summary>
    public const int COLUMNS = 2;

    public static readonly Color ACTION_COLOR = new(.25f, .36f, .63f), DANGER_COLOR = new(.58f, .2f, .2f), SECTION_COLOR = new(.15f, .15f, .16f, .98f),
        SECTION_TITLE_COLOR = new(.55f, .7f, 1);

    public static readonly DebugAction[] PLAYER_ACTIONS =
    [
        new("0_rated", "-10 Player Rating", _ => DeveloperTools.ChangePlayerRatings(-10)),
        new("trigger_99_rated_players", "+10 Player Rating", _ => DeveloperTools.ChangePlayerRatings(10)),
        new("trigger_injury", "Give Injury", _ => DeveloperTools.GiveInjury()),
        new("renew_all_contracts", "Renew Contracts", _ => DeveloperTools.RenewAllContracts()),
        new("trigger_retirement", "Trigger Retirement", _ => DeveloperTools.TriggerRetirement()),
        new("sign_player", "Sign Market Player", _ => DeveloperTools.SignMarketPlayer()),
        new("transfer", "Add Transfer Interest", _ => DeveloperTools.AddTransferInterest()),
    ];

    /// <summary>
    /// Listed only while a career is loaded, as are the player and rain tables.
    /// </summary>
    public static readonly DebugAction[] COMPETITION_ACTIONS =
    [
        new("load_auction", "Open Auction", _ => DeveloperTools.OpenAuction()),
        new("trigger_cl", "Start Champions League", overlay => overlay.StartChampionsLeague()),
        new("simulate_season", "Simulate Season", _ => DeveloperTools.SimulateSeason()),
        new("simulate_match", "Simulate Next Match", _ => DeveloperTools.SimulateNextMatch()),
        new("trigger_drs", "Open DRS Review", _ => DeveloperTools.OpenDrsReview()),
        new("play_super_over", "Play Super Over", _ => DeveloperTools.PlaySuperOver()),
    ];

    public static readonly DebugAction[] RAIN_ACTIONS =
    [
        new("rain_before_start", "Storm Before Start", _ => DeveloperTools.PlayRain(RainDebug.Kind.BeforeStart)),
        new("rain_first_innings", "Rain 1st Innings", _ => DeveloperTools.PlayRain(RainDebug.Kind.FirstInnings)),
        new("rain_ends_innings", "Rain Ends Innings", _ => DeveloperTools.PlayRain(RainDebug.Kind.EndsInnings)),
        new("rain_chase", "Storm In Chase (DLS)", _ => DeveloperTools.PlayRain(RainDebug.Kind.Chase)),
        new("rain_no_more_play", "Rain: No More Play", _ => DeveloperTools.PlayRain(RainDebug.Kind.NoMorePlay)),
        new("rain_no_result", "Rain: No Result", _ => DeveloperTools.PlayRain(RainDebug.Kind.NoResult)),
    ];

    /// <summary>
    /// Shown with or without a career, so these actions must not count on a current game. The
    /// dangerous ones differ in colour alone: a tap runs them at once, without a question.
    /// </summary>
    public static readonly DebugAction[] UTILITY_ACTIONS =
    [
        new("take_screenshot", "Take Screenshot", overlay => overlay.TakeScreenshot()),
        new("clear_rando_shit", "Clear Stored Settings", _ => DeveloperTools.ClearDeviceSettings(), isDangerous: true),
        new("trigger_crash", "Trigger Crash", _ => TriggerCrash(), isDangerous: true),
    ];

    /// <summary>
    /// Apart from the debug stats, which go through DeveloperTools, the setters write straight to
    /// static fields of GameManager and take effect with the tap.
    /// </summary>
    private static readonly Switch[] SWITCHES =
    [
        new("show_debug_data", "Show Debug Stats", () => GameManager.debuggingStatsEnabled, DeveloperTools.ShowDebugStats),
        new("simulate_games", "Simulate Games", () => GameManager.simulateGames, on => GameManager.simulateGames = on),
        new("disable_injuries", "Disable Injuries", () => GameManager.disableInjuries, on => GameManager.disableInjuries = on),
        new("disable_player_signing_reqs", "No Signing Reqs", () => GameManager.disablePlayerSigningReqs, on => GameManager.disablePlayerSigningReqs = on),
        new("choose_best_user_team_lineup", "Best User Lineup", () => GameManager.chooseBestUserTeamLineupForGames, on => GameManager.chooseBestUserTeamLineupForGames = on),
        new("bias_to_always_win", "Always Win", () => GameManager.biasToAlwaysWin, on => GameManager.biasToAlwaysWin = on),
        new("disable_prefab_cache", "Disable Prefab Cache", () => GameManager.disablePrefabCache, on => GameManager.disablePrefabCache = on),
    ];

    internal static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("debugging_overlay").Fill();
        root.Add(new Image { Color = SuperOverDraw.Dim });
        var panel = new Node(PopupEntrance.PanelName, root) { Growth = new(PANEL_WIDTH, PANEL_HEIGHT) };
        panel.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });
        // Needed before the sections, since their buttons capture it and building fills in its
        // fields.
        var overlay = new DebuggingOverlay();
        SuperOverDraw.Label("title", panel, "Developer Tools", 20, Color.White, Align.MiddleCentre).Node.Band(10, 38, 32, 32);
        overlay.BuildSections(panel);
        var close = SlabLayout.Create(panel, "close", "Close", SlabButton.Size.Regular, SlabLayout.Role.Go, null);
        close.Node.FootBand(8, 38, 12, 12);
        close.Click.Bind(overlay, nameof(onClickClose));
        root.Add(overlay);
        return root;
    });

    private void BuildSections(Node panel)
    {
        // The list keeps clear of the title, which ends at 10 + 38 = 48 from the top, and of the
        // close button, which reaches 8 + 38 = 46 from the bottom.
        var content = PageList.Add(panel, top: 56, bottom: 52, gap: 8, side: 12).Node;
        scrollRect = content.Above<ScrollView>()!;
        DateAndTime(Section(content, "CURRENT DATE & TIME"));
        // Decided at building time: a panel built without a career lacks these three sections
        // until it is built anew.
        if (GameManager.currentGame != null)
        {
            Actions(content, "PLAYERS & SQUAD", PLAYER_ACTIONS);
            Actions(content, "COMPETITIONS & MATCHES", COMPETITION_ACTIONS);
            Actions(content, "RAIN", RAIN_ACTIONS);
        }
        var switches = Section(content, "GAME SWITCHES");
        // Seven switches make four rows, the last with one switch and a gap.
        foreach (var pair in SWITCHES.Chunk(COLUMNS)) Row(switches, pair, Toggle);
        Actions(content, "UTILITIES", UTILITY_ACTIONS);
    }

    private static Node Section(Node content, string title)
    {
        // The node's name comes from the title, so "GAME SWITCHES" becomes game_switches;
        // rewording a title renames the node.
        var section = new Node(title.ToLowerInvariant().Replace(' ', '_'), content);
        section.Add(new Image { Color = SECTION_COLOR, TakesTaps = false });
        section.Add(new ColumnGroup { Padding = new(SIDE, 8, SIDE, 7), Spacing = GRID_GAP, StretchesWidth = true });
        var words = SuperOverDraw.Label("section_title", section, title, 12, SECTION_TITLE_COLOR, Align.MiddleLeft);
        words.Bold = true;
        words.Node.Add(new LayoutItem { PreferredHeight = 18 });
        return section;
    }

    private void Actions(Node content, string title, DebugAction[] actions)
    {
        var section = Section(content, title);
        foreach (var pair in actions.Chunk(COLUMNS)) Row(section, pair, Action);
    }

    /// <summary>Every cell shares the row's width equally; a single one leaves a gap beside it.</summary>
    private static void Row<T>(Node section, T[] cells, Func<Node, T, Node> build)
    {
        var row = new Node("row", section);
        row.Add(new RowGroup { Spacing = GRID_GAP, StretchesWidth = true });
        row.Add(new LayoutItem { PreferredHeight = ACTION_HEIGHT });
        // Runs to COLUMNS and not to the number of cells, so that an empty node takes the free
        // place and a single button keeps its usual width.
        for (int i = 0; i < COLUMNS; i++)
        {
            var cell = i < cells.Length ? build(row, cells[i]) : new Node("gap", row);
            // With no preferred width and equal flexibility, the caption's length has no say: 280
            // to share less the gap of 6 gives 137 each.
            cell.Add(new LayoutItem { PreferredWidth = 0, FlexibleWidth = 1, PreferredHeight = ACTION_HEIGHT });
        }
    }

    private Node Action(Node row, DebugAction action)
    {
        var cell = Cell(row, action.objectName, action.isDangerous ? DANGER_COLOR : ACTION_COLOR);
        Words(cell, action.label, 12, Align.MiddleCentre).Fill(2, 2, 2, 2);
        cell.Add<SButton>().OnClick(() => action.tap(this));
        return cell;
    }

    /// <summary>
    /// The setter hangs on the checkbox and the cell gets no button of its own. The caption starts
    /// at 32 to leave room for the box of 20 placed around 16.
    /// </summary>
    private static Node Toggle(Node row, Switch toggle)
    {
        var cell = Cell(row, toggle.objectName, Palette.Card);
        Words(cell, toggle.label, 11, Align.MiddleLeft).Fill(32, 0, 4, 0);
        var box = VornCheckbox.Create(cell, toggle.shows(), toggle.set, 20);
        (box.Node.Anchor, box.Node.Position) = (new(0, .5f), new(16, 0));
        return cell;
    }

    private void DateAndTime(Node section)
    {
        var row = new Node("date_time_row", section);
        row.Add(new RowGroup { Spacing = GRID_GAP });
        row.Add(new LayoutItem { PreferredHeight = 36 });
        var field = Cell(row, "date_time", Palette.Card);
        // Takes the width left over by the button, which asks for a fixed 88; that is why this row
        // is put together by hand and not by Row.
        field.Add(new LayoutItem { PreferredWidth = 160, FlexibleWidth = 1, PreferredHeight = 36 });
        var text = SuperOverDraw.Label("text", field, "", 13, Color.White, Align.MiddleLeft);
        text.Node.Fill(8, 0, 8, 0);
        dateTimeInputField = field.Add(new TextField { Label = text });
        // Written in the invariant culture so that the text looks the same on any device; whatever
        // reads the field back has to expect that format. Without a prefab the type's default
        // value is shown.
        dateTimeInputField.Text = (DezodOdaPrefab.prefab?.currentDatetime ?? default).ToString(System.Globalization.CultureInfo.InvariantCulture);
        var set = Action(row, new("set_date_time", "Set Date & Time", overlay => overlay.onClickSetDateTime()));
        set.Add(new LayoutItem { PreferredWidth = 88, PreferredHeight = 36 });
    }

    private static Node Cell(Node row, string name, Color color)
    {
        var cell = new Node(name, row);
        // The box takes taps over the cell's whole area, so a button added to the cell answers
        // beyond its caption.
        cell.Add(new RoundedBox { Radius = 6, Color = color, TakesTaps = true });
        return cell;
    }

    private static Node Words(Node cell, string words, int size, Align align) => SuperOverDraw.Name("label", cell, words, size, Color.White, align).Node;
}
