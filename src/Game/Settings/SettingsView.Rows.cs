/*
 * Lays out the settings rows and makes their controls. Lay picks the rows that the state and
 * actions allow, Group stacks them in a panel under a heading, and Fill puts icon, words and
 * control into each. On the way they set save, backup, soundIcon and backupLine and fill the chips
 * and fitted lists, which Paint and FitToWidth use afterwards, so Lay has to run before both. It
 * runs once per view: a later change of state repaints rows but adds none.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class SettingsView
{
    /// <summary>
    /// Several of these hang together: WordsLeft is RowLeft 10 + Icon 20 + a gap of 8, and
    /// FollowBottom 22 clears the version line, which ends at Bottom 8 + VersionHeight 12 = 20.
    /// Change one and check the others.
    /// </summary>
    private const float Side = 10, Top = 6, Bottom = 8, GroupGap = 10, HeadingHeight = 16, HeadingIndent = 2, PanelTop = 22, RowHeight = 42, SaveRowHeight = 44,
        RowLeft = 10, Icon = 20, WordsLeft = 38, RowRight = 8, ControlGap = 8, TitleHeight = 16, LineTop = 17, LineHeight = 14, ChipPad = 10, ChipMinWidth = 44,
        LogoBox = 34, Logo = 24, LogoGap = 4, FollowHeight = 30, FollowGap = 6, FollowBottom = 22, VersionHeight = 12, ChevronWidth = 12, ChevronHeight = 22;

    private static readonly Color PanelColour = Color.Bytes(46, 46, 46), RuleColour = Color.Bytes(59, 59, 59), IconColour = Color.Grey(230);

    /// <summary>
    /// Indexed by the number of the Network, so the order here must match that enum.
    /// </summary>
    private static readonly string[] Logos = ["investments/instagram", "no_atlas/share/twitter", "no_atlas/share/facebook"];

    /// <summary>
    /// The name is more than a label for the node: Fill looks for "sound" and "backup" by it. The
    /// control function gets the row's node, adds to it and returns the part that Fill sets at the
    /// right edge.
    /// </summary>
    private sealed record Row(string name, string icon, string title, string line, Func<Node, Node> control, float height = RowHeight);

    private void Lay()
    {
        List<Row> game = [];
        if (state.career)
        {
            // The button is made and stored when Fill calls this function, not when the row is
            // listed. Without a career that never happens and save stays null.
            game.Add(new("save", "icons/save", "Save game", "Saves as you play too", row => (save = Slab(row, "save", SaveButton, actions.save)).Node, SaveRowHeight));
            // The line is empty because Paint writes it, from the time of the last upload, once
            // all rows are laid.
            if (state.signedIn) game.Add(new("backup", "icons/cloud_upload", "Cloud backup", "", row => (backup = Slab(row, "backup", BackupButton, actions.backup)).Node));
            game.Add(new("match", "sprites/simulation_settings", "Match settings", "Stops, score, intro", row => Opens(row, actions.match)));
        }
        // Backups need a place first; what else they offer would only lead to a refusal.
        if (!state.signedIn) game.Add(new("folder", "icons/cloud_upload", "Back up to a folder", "One that your devices share", row => Opens(row, actions.folder)));
        // This row has no condition, and Paint relies on that: it uses soundIcon without a check
        // for null.
        game.Add(new("sound", SoundIcon, "Sound", "Music and effects", row => OnOff(row, "sound chips", () => state.sound, SetSound)));
        if (state.vibrates) game.Add(new("vibration", "icons/vibration", "Vibration", "Six, wicket, win", row => OnOff(row, "vibration chips", () => state.vibration, SetVibration)));
        List<Row> help = [];
        if (actions.contact != null) help.Add(new("contact", "icons/mail_solid", "Message us", "Feedback or a bug?", row => Opens(row, actions.contact)));
        if (state.signedIn) help.Add(new("delete", "icons/trash_solid", "Delete account", "Deletes your cloud backup", row => Opens(row, actions.delete)));
        float y = Top;
        // Group returns its height without the gap. With a career, a sign-in and vibration the
        // rows take 44 + 4 × 42 = 212, the group 22 + 212 = 234, and the next one starts at 6 +
        // 234 + 10 = 250.
        y += Group("game", "Game", game, y) + GroupGap;
        // Without a contact action the only row that can be here is the one for deleting the
        // account, hence the shorter heading.
        if (help.Count > 0) Group("help", actions.contact != null ? "Help and account" : "Account", help, y);
        if (state.follows.Length > 0) Follow();
        var foot = new Node("foot", root).FootBand(Bottom, VersionHeight, Side, Side);
        foot.Add(new RowGroup { Spacing = 4, Align = Align.MiddleCentre });
        SuperOverDraw.Words("version", foot, "Version " + state.version, 10, VornColor.TEXT_FAINT, Align.MiddleCentre);
        if (state.privacy)
        {
            SuperOverDraw.Words("dot", foot, "·", 10, VornColor.TEXT_FAINT, Align.MiddleCentre);
            var link = SuperOverDraw.Words("privacy", foot, "Privacy options ›", 10, VornColor.TEXT_MUTED, Align.MiddleCentre);
            link.TakesTaps = true;
            link.Node.Add(new SButton { Target = link }).OnClick(() => actions.privacy?.Invoke());
        }
    }

    private float Group(string name, string heading, IReadOnlyList<Row> rows, float y)
    {
        float height = rows.Sum(row => row.height);
        var group = new Node(name, root).Band(y, PanelTop + height, Side, Side);
        SuperOverDraw.Words("heading", group, heading, 14, VornColor.TEXT_MUTED, Align.MiddleLeft).Node.Band(0, HeadingHeight, HeadingIndent);
        var panel = new Node("panel", group).Band(PanelTop, height);
        panel.Add(new Image { Color = PanelColour });
        float top = 0;
        foreach (var row in rows)
        {
            var node = new Node(row.name, panel).Band(top, row.height);
            Fill(node, row);
            // Each row but the first gets a rule along its top edge, starting where the words do,
            // so the panel has none at its top or bottom.
            if (top > 0) new Node("rule", panel).Band(top, 1, WordsLeft).Add(new Image { Color = RuleColour, TakesTaps = false });
            top += row.height;
        }
        return PanelTop + height;
    }

    /// <summary>
    /// The control comes before the words because its width decides how much room they have.
    /// </summary>
    private void Fill(Node node, Row row)
    {
        var icon = new Node("icon", node) { Anchor = new(0, .5f), Growth = new(Icon), Position = new(RowLeft + Icon / 2, 0) }
            .Add(new Image { Sprite = Prefabs.loadSprite(row.icon), KeepAspect = true, Color = IconColour, TakesTaps = false });
        if (row.name == "sound") soundIcon = icon;
        var control = row.control(node);
        // Anchored and pivoted at the right, so a wider control grows to the left and keeps its
        // distance from the edge.
        control.Anchor = control.Pivot = new(1, .5f);
        control.Position = new(-RowRight, 0);
        var block = new Node("words", node);
        PlaceWords(block, control.Width);
        var title = SuperOverDraw.Words("title", block, row.title, 14, Color.White, Align.MiddleLeft);
        title.Node.Band(0, TitleHeight);
        var line = SuperOverDraw.Words("line", block, row.line, 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        line.Node.Band(LineTop, LineHeight);
        // Words remembers the label's size and text as they are now and goes back to them at each
        // fit, so it must be made after both are set.
        fitted.Add(new(title));
        fitted.Add(new(line));
        // The line was added last, after the title, so the last entry is the one Paint rewrites.
        if (row.name == "backup") backupLine = fitted[^1];
    }

    /// <summary>In the row's middle, from the icon to the control.</summary>
    private static void PlaceWords(Node block, float controlWidth)
    {
        // The block is 17 + 14 = 31 high, 15.5 to each side of the middle. Beside a chevron 12
        // wide it ends 8 + 12 + 8 = 28 before the right edge, so in a row of 300 it runs from 38
        // to 272.
        const float height = LineTop + LineHeight;
        block.AnchorMin = new(0, .5f);
        block.AnchorMax = new(1, .5f);
        block.OffsetMin = new(WordsLeft, -height / 2);
        block.OffsetMax = new(-(RowRight + controlWidth + ControlGap), height / 2);
    }

    // ---- controls ---------------------------------------------------------------------------------

    private static Button Slab(Node row, string name, string word, Action? action) =>
        SlabLayout.Create(row, name, word, SlabButton.Size.Small, SlabLayout.Role.Go, action);

    /// <summary>The whole row is pressed; it grows a little lighter while it is held.</summary>
    private static Node Opens(Node row, Action? action)
    {
        var fill = row.Add(new Image { Color = PanelColour });
        // A tint is a factor on the fill, so the lighter colour is divided by the panel's: 46 goes
        // to about 54.4, a factor of about 1.18. One channel is enough as the panel is a pure
        // grey.
        var held = Color.Lerp(PanelColour, Color.White, .04f).r / PanelColour.r;
        var button = row.Add(new SButton { Target = fill, Tints = [Color.White, new(held, held, held), Color.White] });
        if (action != null) button.OnClick(action);
        var chevron = SuperOverDraw.Words("opens", row, "›", 18, VornColor.TEXT_FAINT, Align.MiddleCentre).Node;
        chevron.Size = new(ChevronWidth, ChevronHeight);
        // Only the chevron counts as the control, so the words keep nearly the whole row although
        // all of it can be pressed.
        return chevron;
    }

    /// <summary>
    /// The chips ask for the current value each time they are painted. A tap calls choose, which
    /// replaces the state and repaints every chip, so the pair can't both look chosen.
    /// </summary>
    private Node OnOff(Node row, string name, Func<bool> current, Action<bool> choose)
    {
        var group = new Node(name, row);
        float x = 0;
        foreach (bool value in new[] { true, false })
        {
            var chip = new ChoiceChip(group, value ? "on" : "off", value ? "On" : "Off", ChipPad, Palette.Cell, () => current() == value, () => choose(value));
            float width = MathF.Max(chip.Node.Width, ChipMinWidth);
            chip.Node.Place(x, 0, width, ChoiceChip.Height);
            chips.Add(chip);
            x += width + ChoiceChip.Gap;
        }
        // The loop leaves a gap after the last chip, which is taken off again. Fill needs this
        // width to place the words.
        group.Size = new(x - ChoiceChip.Gap, ChoiceChip.Height);
        return group;
    }

    /// <summary>
    /// The width is added up from left to right and the row is then centred at the bottom. With
    /// words 55 wide and three networks it is 55 + 6 + 3 × 38 - 4 = 171.
    /// </summary>
    private void Follow()
    {
        var row = new Node("follow", root);
        var words = SuperOverDraw.Words("words", row, "Follow us", 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        float x = MathF.Ceiling(words.TextWidth);
        words.Node.Place(0, 0, x, FollowHeight);
        x += FollowGap;
        foreach (var network in state.follows)
        {
            var box = new Node(network.ToString().ToLowerInvariant(), row).Place(x, (FollowHeight - LogoBox) / 2, LogoBox, LogoBox);
            // An unseen image over the whole box of 34 takes the taps, as the logo is only 24 and
            // lets them through.
            var area = box.Add(new Image { Color = Color.Clear });
            new Node("logo", box) { Growth = new(Logo) }.Add(new Image { Sprite = Prefabs.loadSprite(Logos[(int)network]), KeepAspect = true, TakesTaps = false });
            box.Add(new SButton { Target = area }).OnClick(() => actions.follow?.Invoke(network));
            x += LogoBox + LogoGap;
        }
        (row.Anchor, row.Pivot, row.Growth, row.Position) = (new(.5f, 0), new(.5f, 0), new(x - LogoGap, FollowHeight), new(0, FollowBottom));
    }
}
