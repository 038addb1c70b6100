/*
 * Builds the popup for match settings out of chips that write straight into the current game's
 * settings. Register supplies the template with its fixed parts; load takes a popup from it and
 * hands over Show as the step that fills the panel. Show goes down the panel with a running y, and
 * for each group it adds the heading and the chips first, then lays them out and moves y on by the
 * height they took. A tap goes through Change, which saves and logs only real changes and then
 * repaints the chips.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Where a match stops by itself, whether big moments slow it down, and how its score is written. Every tap
/// counts at once; there is nothing to cancel.
/// </summary>
public sealed class SimSettingsOverlay : AlertOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/sim_settings_overlay";
    /// <summary>
    /// The score shown on the two order chips when no innings is given or when its runs equal its
    /// wickets.
    /// </summary>
    public const int SampleRuns = 73, SampleWickets = 1;

    private const float Pad = 16, HeadHeight = 24, Gear = 24, GearGap = 8, HeadingGap = 12, HeadingHeight = 16, ChipsGap = 8, DoneGap = 16, DoneWidth = 160,
        DoneHeight = 40, ChipPad = 10, SwitchPad = 17.5f, Pitch = ChoiceChip.Height + ChoiceChip.Gap;

    /// <summary>
    /// The chips of all groups together, so that one tap can repaint them all.
    /// </summary>
    private readonly List<ChoiceChip> chips = [];
    private SimulationSettings settings = null!;
    private Action? scoreOrderChanged;
    private Node panel = null!, icon = null!;
    private float width;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var (root, panel) = PopupTemplates.Veiled("sim_settings_overlay", 300);
        var popup = new SimSettingsOverlay { title = SuperOverDraw.Label("title", panel, "Match settings", 18, Color.White, Align.MiddleLeft) };
        popup.title.Wrap = false;
        popup.title.Bold = true;
        popup.icon = new Node("icon", panel);
        popup.icon.Add(new Image { Sprite = Prefabs.loadSprite("sprites/simulation_settings"), KeepAspect = true, TakesTaps = false });
        popup.acknowledgeButton = SlabLayout.Create(panel, "done_button", "Done", SlabButton.Size.Large, SlabLayout.Role.Go, null);
        popup.acknowledgeButton.Click.Bind(popup, nameof(onClickAcknowledgeButton));
        root.Add(popup);
        return root;
    });

    /// <param name="title">None keeps the popup's own.</param>
    /// <param name="live">The innings whose score shows the two orders; a sample without one.</param>
    /// <param name="scoreOrderChanged">Lets a live match write its score anew.</param>
    public static SimSettingsOverlay load(string? title, string? helpText, Action? callback, Inning? live = null, Action? scoreOrderChanged = null)
    {
        var popup = Prefabs.loadOverlay<SimSettingsOverlay>(TEMPLATE);
        popup.Initialize(title, helpText, callback);
        popup.scoreOrderChanged = scoreOrderChanged;
        // Two orders of 2 for 2 would look alike.
        var (runs, wickets) = live != null && live.runsScored != live.wickets ? (live.runsScored, live.wickets) : (SampleRuns, SampleWickets);
        // The settings are read when the panel is filled, while runs and wickets are fixed at the
        // time of this call.
        popup.FillPanel(() => popup.Show(GameManager.currentGame.simulationSettings, runs, wickets), popup.title!.Node, popup.icon, popup.acknowledgeButton!.Node);
        return popup;
    }

    private void Show(SimulationSettings shown, int runs, int wickets)
    {
        settings = shown;
        // Filling the panel again must not leave chips of the last filling in the list, where
        // Change would go on painting them.
        chips.Clear();
        panel = Node.Child(PopupEntrance.PanelName)!;
        width = PopupWidth.For(Node.Parent);
        // Gear and title are centred as one block, the title cut to what the gear leaves. In a
        // panel 300 wide, a title of 120 puts the gear at 74 and the title at 106.
        float inner = width - 2 * Pad, words = MathF.Min(MathF.Ceiling(title!.TextWidth), inner - Gear - GearGap), left = (width - words - Gear - GearGap) / 2;
        icon.Place(left, Pad, Gear, HeadHeight);
        title.Node.Place(left + Gear + GearGap, Pad, words, HeadHeight);

        float y = Pad + HeadHeight;
        var stops = Group("stops", "Stop the match at", ref y);
        Switch(stops, "wicket", "Wicket", () => settings.stopOnFallOfWicket, on => settings.stopOnFallOfWicket = on);
        Switch(stops, "end of over", "End of over", () => settings.stopAtEndOfOver, on => settings.stopAtEndOfOver = on);
        Switch(stops, "powerplay", "Powerplay", () => settings.stopAtEndOfPowerPlay, on => settings.stopAtEndOfPowerPlay = on);
        Switch(stops, "death overs", "Death overs", () => settings.stopAtDeathOvers, on => settings.stopAtDeathOvers = on);
        Switch(stops, "free hit", "Free hit", () => settings.stopBeforeFreeHit, on => settings.stopBeforeFreeHit = on);
        // Must follow the adding of the chips, as the layout reads the children of the group and
        // their widths.
        y += TwoByTwo(stops, inner);

        var pace = Group("pace", "When playing fast", ref y);
        // The setting is stored the other way round, so both the reading and the writing turn it
        // over: chip on means skipSlowMoments is false.
        Switch(pace, "slow moments", "Big moments slow down", () => !settings.skipSlowMoments, on => settings.skipSlowMoments = !on);
        y += Lines(pace, inner);

        var shows = Group("shows", "On screen", ref y);
        // This chip and the next read the same setting in opposite ways, so exactly one of them is
        // on. They choose a value instead of flipping it, and tapping the chosen one changes
        // nothing.
        Add(shows, "runs first", $"{runs} / {wickets}", false, () => !settings.runsWicketsReversed, () => Reverse(false));
        Add(shows, "wickets first", $"{wickets} / {runs}", false, () => settings.runsWicketsReversed, () => Reverse(true));
        Switch(shows, "innings intro", "Innings intro animation", () => !settings.hideInningsIntroAnimation, on => settings.hideInningsIntroAnimation = !on);
        y += Lines(shows, inner);

        y += DoneGap;
        acknowledgeButton!.Node.Place((width - DoneWidth) / 2, y, DoneWidth, DoneHeight);
        panel.Size = new(width, y + DoneHeight + DoneGap);
        foreach (var chip in chips) chip.Paint();
    }

    /// <summary>
    /// Moves y past the heading to the top of the chips: from 40, the heading stands at 52 and the
    /// chips start at 76. The node gets the height of one line for now; Fit sets the final one
    /// after the layout.
    /// </summary>
    private Node Group(string name, string heading, ref float y)
    {
        y += HeadingGap;
        var label = SuperOverDraw.Label(name + " heading", panel, heading, 14, VornColor.TEXT_MUTED, Align.MiddleCentre);
        label.Node.Place(0, y, width, HeadingHeight);
        y += HeadingHeight + ChipsGap;
        return new Node(name, panel).PlaceFromCorner(0, y, width, ChoiceChip.Height);
    }

    /// <summary>
    /// Reads the state at the time of the tap, so each tap flips whatever the setting is then.
    /// </summary>
    private void Switch(Node group, string name, string words, Func<bool> isOn, Action<bool> set) => Add(group, name, words, true, isOn, () => set(!isOn()));

    private void Add(Node group, string name, string words, bool isSwitch, Func<bool> isOn, Action tapped) =>
        chips.Add(new(group, name, words, isSwitch ? SwitchPad : ChipPad, VornColor.GREY_ITEMS_BACKGROUND, isOn, () => Change(name, isOn, tapped), isSwitch));

    /// <summary>
    /// Compares the chip's state before and after the tap, which keeps a tap on the score order
    /// already chosen from being saved or logged.
    /// </summary>
    private void Change(string name, Func<bool> isOn, Action tapped)
    {
        bool was = isOn();
        tapped();
        if (isOn() != was)
        {
            SaveGameCheckpoint.yesPleaseSave = true;
            // Logs the state of the chip, not of the stored field: "slow moments" goes out as
            // slow_moments, with "on" when moments are not skipped.
            VornAnalytics.logEvent(LogKeys.EVENT_SIM_SETTING, name.Replace(' ', '_'), isOn() ? "on" : "off");
        }
        // All are repainted because choosing one score order also turns the other chip off.
        foreach (var chip in chips) chip.Paint(animate: true);
    }

    private void Reverse(bool reversed)
    {
        // Leaving early spares a live match from writing its score anew for nothing.
        if (settings.runsWicketsReversed == reversed) return;
        settings.runsWicketsReversed = reversed;
        scoreOrderChanged?.Invoke();
    }

    // ---- laying chips out ---------------------------------------------------------------------------

    private static float Fit(Node group, int lines) => group.Height = lines * Pitch - ChoiceChip.Gap;

    /// <summary>Two columns, an odd last chip in the middle below them; centred lines where two columns are too wide.</summary>
    private float TwoByTwo(Node group, float inner)
    {
        // Needs at least two chips, since Max fails on an empty column. With the five stops, four
        // are paired; the fifth is left out of the column widths and keeps its own.
        var row = group.Children;
        int paired = row.Count / 2 * 2;
        float Widest(int column) => row.Take(paired).Where((_, i) => i % 2 == column).Max(chip => chip.Width);
        float first = Widest(0), second = Widest(1), both = first + ChoiceChip.Gap + second;
        if (both > inner) return Lines(group, inner);
        for (int i = 0; i < row.Count; i++)
        {
            float own = i >= paired ? row[i].Width : i % 2 == 0 ? first : second;
            float x = i >= paired ? (width - own) / 2 : (width - both) / 2 + (i % 2 == 0 ? 0 : first + ChoiceChip.Gap);
            // Two chips share a row: numbers 0 and 1 stand in row 0, and number 4 alone in row 2,
            // which makes three lines.
            row[i].Place(x, i / 2 * Pitch, own, ChoiceChip.Height);
        }
        return Fit(group, (row.Count + 1) / 2);
    }

    /// <summary>
    /// Fills each line until the next chip would pass inner, then starts another. A chip wider than
    /// inner still gets a line of its own, because only a line that already holds something is
    /// broken.
    /// </summary>
    private float Lines(Node group, float inner)
    {
        var lines = new List<List<Node>> { new() };
        float taken = 0;
        foreach (var chip in group.Children)
        {
            if (lines[^1].Count > 0 && taken + ChoiceChip.Gap + chip.Width > inner) { lines.Add([]); taken = 0; }
            taken += chip.Width + (lines[^1].Count > 0 ? ChoiceChip.Gap : 0);
            lines[^1].Add(chip);
        }
        for (int i = 0; i < lines.Count; i++)
        {
            // The sum counts a gap after every chip, so one gap is given back before the line is
            // centred.
            float x = (width - lines[i].Sum(chip => chip.Width + ChoiceChip.Gap) + ChoiceChip.Gap) / 2;
            foreach (var chip in lines[i])
            {
                chip.Place(x, i * Pitch, chip.Width, ChoiceChip.Height);
                x += chip.Width + ChoiceChip.Gap;
            }
        }
        return Fit(group, lines.Count);
    }
}
