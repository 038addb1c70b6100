/*
 * Builds strips of tabs, keeps one tab chosen, fits the tabs to the parent's width and can slide
 * one underline between them. A tap goes from the tab's button to the strip above it, which sets
 * the state of its direct tabs; a tab outside a strip just chooses itself. In LateStep the strip
 * refits when the parent's width has changed, and looks for a flagged tab when the active one is
 * gone or unflagged. The sliding underline belongs on the strip's node, hides the tabs' own bars
 * and reads from their node switches which tab is chosen.
 */
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>One tab: a fill with a bar along its lower edge, words, and a button.</summary>
public sealed class TogglePrefab : Component
{
    public const float MODERN_TAB_HEIGHT = 34;

    public static readonly Color SELECTED_LABEL = ChosenLook.ChosenWords, UNSELECTED_LABEL = ChosenLook.RestWords;

    public bool selected = true;

    /// <summary>Where there is room for all.</summary>
    public float wide;
    public Label title = null!;
    public Node background = null!;

    private VornToggle? Group => Node.Above<VornToggle>();

    protected override void Created() => applyModernTabGeometry(MODERN_TAB_HEIGHT);

    protected override void Started() { if (selected) onClick(); else setSelectedState(false); }

    public void onClick() { if (Group is { } group) group.onClick(this); else setSelectedState(true); }

    public void resetState() => setSelectedState(false);

    public void setSelectedState(bool chosen)
    {
        selected = chosen;
        if (Node.Get<Button>() is { } button)
        {
            KeepChosenAtFullStrength(button);
            button.Interactable = !chosen;
        }
        if (background.Get<Graphic>() is { } fill) fill.Color = chosen ? Palette.ChosenTab : Palette.Sunk;
        title.Color = chosen ? SELECTED_LABEL : UNSELECTED_LABEL;
        TintFade.To(title, Color.White, 0);
        if (getTabIndicator() is not { } indicator) return;
        indicator.Color = Palette.Underline;
        indicator.Node.On = chosen;
    }

    /// <summary>A chosen tab can't be pressed, and must not look faded for that.</summary>
    public static void KeepChosenAtFullStrength(Button? button)
    {
        if (button == null || button.Tints[(int)ButtonState.Disabled] == Color.White) return;
        // Copied before it is changed, so other holders of the same array keep their tints.
        button.Tints = [.. button.Tints];
        button.Tints[(int)ButtonState.Disabled] = Color.White;
    }

    /// <summary>
    /// Starts at the background's children, since the background's own image is the fill. Nodes
    /// that are off count, because an unchosen tab's bar is off and must still be found to be
    /// switched on.
    /// </summary>
    public Image? getTabIndicator() => background.Children.Select(child => child.Find<Image>(withOff: true)).FirstOrDefault(image => image != null);

    /// <summary>
    /// Sets everything outright and adds nothing up, so it can run again at each refit; title and
    /// background must be set before it does.
    /// </summary>
    public void applyModernTabGeometry(float height)
    {
        Straighten(Node);
        if (Node.Get<Button>() is { } button) button.ShowsStates = false;
        if (Node.Get<LayoutItem>() is { } item) item.PreferredHeight = height;
        Straighten(background).Fill(1, 3, 1, 3);
        if (background.Get<Image>() is { } fill) (fill.Sprite, fill.Form, fill.KeepAspect) = (null, ImageForm.Stretched, false);
        Straighten(title.Node).Fill();
        title.Align = Align.MiddleCentre;
        if (getTabIndicator() is not { } indicator) return;
        (indicator.Sprite, indicator.Form) = (null, ImageForm.Stretched);
        var bar = indicator.Node;
        (bar.AnchorMin, bar.AnchorMax, bar.Pivot, bar.Growth, bar.Position) = (default, new(1, 0), new(.5f, 0), new(0, ChosenLook.UnderlineHeight), default);
    }

    private static Node Straighten(Node node) { node.Turn = 0; node.Scale = new(1); return node; }
}

/// <summary>A strip of tabs of which exactly one is chosen. Tabs of a strip inside it are not its own.</summary>
public sealed class VornToggle : Component
{
    public const float TAB_SPACING = 3, TAB_STRIP_PADDING = 10;

    public TogglePrefab? activeTab;
    private float fittedFor;

    /// <param name="onChosen">Gets the number of the tab that was tapped.</param>
    public static VornToggle Create(Node parent, IReadOnlyList<string> titles, Action<int>? onChosen, int chosen = 0, float tabWidth = 0)
    {
        var root = new Node("tabs", parent);
        var row = new Node("row", new Node("strip", root));
        row.Add(new RowGroup { StretchesHeight = true });
        for (int i = 0; i < titles.Count; i++)
        {
            // Each lambda needs its own copy: i is shared by the whole loop and would read
            // titles.Count by the time of a tap.
            int number = i;
            var node = new Node("tab_" + titles[i].ToLowerInvariant().Replace(' ', '_'), row);
            var background = new Node("background", node).Fill();
            background.Add(new Image());
            new Node("indicator", background).Add(new Image { TakesTaps = false });
            var words = new Node("title", node).Fill().Write(titles[i], 12, Color.White, Align.UpperLeft);
            node.Add(new LayoutItem { PreferredWidth = tabWidth > 0 ? tabWidth : MathF.Ceiling(words.TextWidth) + 24 });
            var tab = new TogglePrefab { title = words, background = background, selected = i == chosen };
            var button = node.Add(new SButton());
            button.Click.Bind(tab, nameof(TogglePrefab.onClick));
            // Called for presses of the button only; a tab chosen by Started or by its flag does
            // not reach it.
            if (onChosen != null) button.OnClick(() => onChosen(number));
            node.Add(tab);
        }
        var strip = root.Add<VornToggle>();
        strip.refreshLayout();
        return strip;
    }

    public List<TogglePrefab> getDirectTabs() => Node.FindAll<TogglePrefab>().FindAll(tab => tab.Node.Above<VornToggle>() == this);

    public void onClick(TogglePrefab? tab)
    {
        if (tab == null) return;
        activeTab = tab;
        foreach (var other in getDirectTabs()) other.setSelectedState(other == tab);
    }

    protected override void Started()
    {
        refreshLayout();
        var tabs = getDirectTabs();
        // With no tab flagged the first is chosen; with no tabs onClick gets null and does
        // nothing.
        onClick(tabs.Find(tab => tab.selected) ?? tabs.FirstOrDefault());
    }

    // Code may choose a tab by its flag alone.
    protected override void LateStep()
    {
        if (Node.Parent!.Width != fittedFor) refreshLayout();
        // While the active tab keeps its flag, other flags are not looked at: code that chooses by
        // flag must clear the old one as well as set the new.
        if (activeTab is { Exists: true, selected: true }) return;
        onClick(getDirectTabs().Find(tab => tab.selected));
    }

    public void refreshLayout()
    {
        var tabs = getDirectTabs();
        if (tabs.Count == 0) return;
        var row = tabs[0].Node.Parent!;
        var group = row.Get<RowGroup>();
        if (group != null) group.Spacing = TAB_SPACING;
        foreach (var tab in tabs)
        {
            tab.applyModernTabGeometry(TogglePrefab.MODERN_TAB_HEIGHT);
            // Taken once and kept: a later refit starts from the full width, not from the narrowed
            // one written to PreferredWidth, so tabs grow back in a wider window.
            if (tab.wide == 0) tab.wide = tab.Node.Get<LayoutItem>() is { PreferredWidth: > 0 } item ? item.PreferredWidth : tab.Node.Width;
        }
        // A narrow window takes the same of each.
        fittedFor = Node.Parent!.Width;
        // Three tabs of 100 in a parent of 289: 3 * 103 + 10 is 319, 30 too many, so each loses
        // 10. The row is then 276 wide and the strip 286. A parent of width 0 narrows nothing.
        float over = fittedFor > 0 ? MathF.Max(0, tabs.Sum(tab => tab.wide + TAB_SPACING) + TAB_STRIP_PADDING - fittedFor) / tabs.Count : 0;
        var widths = tabs.ConvertAll(tab => tab.wide - over);
        for (int i = 0; i < tabs.Count; i++)
            if (tabs[i].Node.Get<LayoutItem>() is { } item) item.PreferredWidth = widths[i];
        float total = widths.Sum() + TAB_SPACING * (tabs.Count - 1);
        Node.Size = new(total + TAB_STRIP_PADDING, TogglePrefab.MODERN_TAB_HEIGHT);
        // Tabs that sit directly on the strip's node have no separate row to place; the anchors
        // below would move the strip itself.
        if (row == Node) return;
        if (row.Parent is { } holder && holder != Node)
        {
            (holder.AnchorMin, holder.AnchorMax, holder.Pivot) = (default, new(1), new(.5f));
            (holder.Growth, holder.Position) = (new(-TAB_STRIP_PADDING, 0), default);
        }
        (row.AnchorMin, row.AnchorMax, row.Pivot, row.Growth, row.Position) = (default, new(0, 1), new(0, .5f), new(total, 0), default);
        if (group == null) layoutTabsManually(tabs, widths);
        Layout.Settle(row);
    }

    public void layoutTabsManually(List<TogglePrefab> tabs, List<float> widths)
    {
        float x = 0;
        for (int i = 0; i < tabs.Count; i++)
        {
            var node = tabs[i].Node;
            (node.AnchorMin, node.AnchorMax, node.Pivot, node.Growth, node.Position) = (default, new(0, 1), new(0, .5f), new(widths[i], 0), new(x, 0));
            x += widths[i] + TAB_SPACING;
        }
    }
}

/// <summary>Beside a strip of tabs: one underline that slides to the chosen tab, in place of each tab's own.</summary>
public sealed class SlidingTabUnderline : Component
{
    public const float SlideTime = .2f;
    public const string LineName = "sliding_underline";

    /// <summary>Unset follows the player's wish for less motion.</summary>
    public bool? Motion;

    private List<TogglePrefab> tabs = [];
    /// <summary>
    /// Same order and length as tabs; null where a tab has no bar.
    /// </summary>
    private List<Image?> owns = [];
    private TogglePrefab? at;
    private Rect from;
    private float slid = 1;

    public Image? Line { get; private set; }

    protected override void LateStep()
    {
        Scan();
        TogglePrefab? chosen = null;
        for (int i = 0; i < tabs.Count; i++)
        {
            // Only the picture is switched off, again each frame; the node's own switch stays with
            // setSelectedState and is read in the next line.
            if (owns[i] is { } own) own.Enabled = false;
            if (chosen == null && (owns[i]?.Node.On ?? tabs[i].selected)) chosen = tabs[i];
        }
        if (chosen == null)
        {
            if (Line != null) Line.Node.On = false;
            // Forgotten, so that the next chosen tab gets the line at once, with no slide from an
            // old place.
            at = null;
            return;
        }
        var row = chosen.Node.Parent!;
        if (Line == null)
        {
            var node = new Node(LineName, row) { Anchor = default, Pivot = default, Growth = default, Position = default };
            // Keeps the row's layout from giving the line a place among the tabs.
            node.Add(new LayoutItem { Ignored = true });
            Line = node.Add(new Image { Color = Palette.Underline, TakesTaps = false });
        }
        Line.Node.On = true;
        // Measured anew each frame, so the line follows its tab when the strip is refitted, even
        // in mid-slide.
        var target = Under(chosen, row);
        if (chosen != at)
        {
            // A slide broken off by another choice begins where the line is now; the first choice
            // has no such place and jumps.
            bool moves = at != null && (Motion ?? !ReducedMotion.Enabled);
            (from, slid) = moves ? (Now, 0) : (target, 1);
            at = chosen;
        }
        else if (slid < 1) slid = MathF.Min(1, slid + (float)StageClock.RealDelta / SlideTime);
        // Fast at first, then slowing: halfway through the time, with slid at .5, e is already
        // .875.
        float e = 1 - MathF.Pow(1 - slid, 3);
        Line.Node.Position = System.Numerics.Vector2.Lerp(from.Min, target.Min, e);
        Line.Node.Growth = System.Numerics.Vector2.Lerp(from.Size, target.Size, e);
    }

    private Rect Now => new(Line!.Node.X, Line.Node.Y, Line.Node.Growth.X, Line.Node.Growth.Y);

    /// <summary>
    /// Maps the two lower corners of the tab's background into the row and counts them from the
    /// row's own corner, which is where the line's zero anchor and pivot measure from.
    /// </summary>
    private static Rect Under(TogglePrefab tab, Node row)
    {
        var fill = tab.background ?? tab.Node;
        System.Numerics.Vector2 a = fill.PointIn(row, fill.Rect.Min), b = fill.PointIn(row, new(fill.Rect.Right, fill.Rect.y));
        return new(a.X - row.Rect.x, a.Y - row.Rect.y, b.X - a.X, ChosenLook.UnderlineHeight);
    }

    private void Scan()
    {
        // Searched again only while the list is empty or once a known tab is gone; tabs and owns
        // are replaced together, as they share one index.
        if (tabs.Count > 0 && tabs.TrueForAll(tab => tab.Exists)) return;
        var strip = Node.Get<VornToggle>();
        tabs = Node.FindAll<TogglePrefab>(withOff: true).FindAll(tab => tab.Node.Above<VornToggle>() == strip);
        owns = [.. tabs.Select(tab => tab.getTabIndicator())];
    }
}
