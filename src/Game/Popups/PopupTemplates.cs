/*
 * Builds the node trees of the standard popups in code and registers each builder under its prefab
 * name. Alert and YesNo start from Veiled, which gives the dimmed page and the panel, then put a
 * heading, a message and slab buttons at fixed resting places; Notice uses Veiled too but leaves
 * the placing to layout groups. They are generic so that a derived popup can reuse the same tree
 * with its own component. Rest puts a popup's pieces back at those resting places, through the
 * same helpers that placed them at first.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The templates of the standard popups and of the slab button.</summary>
public static class PopupTemplates
{
    /// <summary>
    /// ButtonsApart is each button's distance from the panel's middle, so the centres of a pair
    /// stand 128 apart.
    /// </summary>
    private const float Radius = 10, ButtonsApart = 64;

    /// <summary>
    /// Has to run before anything is loaded by one of these names. The two purchase popups register
    /// their own templates.
    /// </summary>
    public static void Register()
    {
        Templates.Register(Prefabs.TILT_BUTTON, TiltButton);
        Templates.Register(Prefabs.ALERT_OVERLAY, () => Alert<AlertOverlay>());
        Templates.Register(Prefabs.NOTICE_OVERLAY, Notice);
        Templates.Register(Prefabs.YESNO_OVERLAY, () => YesNo<YesNoOverlay>());
        Templates.Register(Prefabs.FULLSCREEN_OVERLAY, FullScreen);
        Templates.Register(Prefabs.PLAYER_SELECT_ITEM, () => { var root = new Node("player_select_item"); PortraitTemplate.Build().SetParent(root, false); return root; });
    }

    private static Node TiltButton()
    {
        var root = new Node("tilt_button") { Growth = new(116, 30) };
        root.Add(new Image { Sprite = SlabLayout.Faces.Resting, Form = ImageForm.NineSlice });
        // The label starts empty; whoever makes the button writes the words.
        new Node("label", root).Fill().Write("", 12, Color.White, Align.MiddleCentre);
        root.Add<SButton>();
        root.Add(new SlabButton { restingSprite = SlabLayout.Faces.Resting, sunkSprite = SlabLayout.Faces.Sunk });
        return root;
    }

    /// <summary>The dimmed page with an empty panel in its middle.</summary>
    public static (Node Root, Node Panel) Veiled(string name, float height)
    {
        var root = new Node(name).Fill();
        root.Add(new Image { Color = SuperOverDraw.Dim });
        // The panel is found again by this name, as the cash popup does to add its price line, so
        // it must not be renamed on one side alone. The height is a starting value that a popup's
        // fitting may change.
        var panel = new Node(PopupEntrance.PanelName, root) { Growth = new(PopupWidth.For(GameManager.canvas), height) };
        // The panel itself keeps taps from the page behind it.
        panel.Add(new RoundedBox { Radius = Radius, Color = SuperOverDraw.PanelFill, TakesTaps = true });
        panel.Add<LayoutItem>();
        // The width set above holds for the canvas as it is now; this sets it again from the
        // page's width later on.
        FollowsWidth.Later(root, page => panel.Width = PopupWidth.For(page));
        return (root, panel);
    }

    /// <summary>The panel of what is celebrated or told at length has a thin white frame.</summary>
    public static Node Framed(Node popup)
    {
        // Has the same name as the panel from Veiled, so a lookup by PanelName finds either. No
        // size is set here; that is left to the caller.
        var panel = new Node(PopupEntrance.PanelName, popup);
        panel.Add(new RoundedBox { Radius = Radius, Color = SuperOverDraw.PanelFill, Rim = 1, RimColor = Color.White, TakesTaps = true });
        return panel;
    }

    private static Label Heading(Node panel)
    {
        var node = new Node("title", panel);
        RestHeading(node);
        return node.Add(new Label { Size = 18, Bold = true, Align = Align.UpperCentre, Wrap = true, TakesTaps = false });
    }

    private static Label Message(Node panel)
    {
        var node = new Node("message", panel);
        RestMessage(node);
        return node.Add(new Label { Size = 14, Color = VornColor.TEXT_MUTED.color, Align = Align.UpperCentre, Wrap = true, TakesTaps = false });
    }

    /// <summary>
    /// No click handler is passed, because the popup component doesn't exist yet when its buttons
    /// are made. Alert and YesNo bind the clicks once it does.
    /// </summary>
    private static Button Slab(Node panel, string name, string text, SlabLayout.Role role, float x)
    {
        var button = SlabLayout.Create(panel, name, text, SlabButton.Size.Regular, role, null);
        RestButton(button.Node, x);
        return button;
    }

    // ---- where the pieces stand before they are fitted to their words ----------------------------

    private static void RestHeading(Node node) =>
        (node.AnchorMin, node.AnchorMax, node.Pivot, node.Growth, node.Position) = (new(0, 1), new(1, 1), new(.5f, 1), new(-24, 24), new(0, -14));

    /// <summary>
    /// Hangs from the middle of the panel's top edge, 48 down. Its width leaves 16 on either side
    /// of the widest panel.
    /// </summary>
    private static void RestMessage(Node node) =>
        (node.Anchor, node.Pivot, node.Growth, node.Position) = (new(.5f, 1), new(.5f, 1), new(PopupWidth.Widest - 32, 40), new(0, -48));

    /// <summary>
    /// Measured from the middle of the panel's bottom edge: x is the shift sideways, 14 the
    /// distance up.
    /// </summary>
    private static void RestButton(Node node, float x) => (node.Anchor, node.Pivot, node.Position) = (new(.5f, 0), new(.5f, 0), new(x, 14));

    /// <summary>A standard popup as its template made it.</summary>
    internal static void Rest(Overlay popup)
    {
        // Each piece is optional, so a popup without a title, a message or a button passes
        // through. Places and starting sizes are put back, but words, colours and the panel's
        // height stay as they are.
        if (popup.title is { } title) RestHeading(title.Node);
        if (popup.overlayText is { } message) RestMessage(message.Node);
        if (popup is AlertOverlay { acknowledgeButton: { } ok }) RestButton(ok.Node, 0);
        // Goes on only when both buttons exist; with one of them missing, neither is moved.
        if (popup is not YesNoOverlay { noButton: { } no, yesButton: { } yes }) return;
        RestButton(no.Node, -ButtonsApart);
        RestButton(yes.Node, ButtonsApart);
    }

    public static Node Alert<T>() where T : AlertOverlay, new()
    {
        var (root, panel) = Veiled("alert_overlay", 150);
        var popup = new T { title = Heading(panel), overlayText = Message(panel), acknowledgeButton = Slab(panel, "ok", "OK", SlabLayout.Role.Go, 0) };
        // The click is bound by method name, and AlertOverlay.AndroidBackWayOut searches for a
        // button by the same name as a string. Renaming the method means changing that string too.
        popup.acknowledgeButton.Click.Bind(popup, nameof(AlertOverlay.onClickAcknowledgeButton));
        root.Add(popup);
        return root;
    }

    public static Node YesNo<T>() where T : YesNoOverlay, new()
    {
        var (root, panel) = Veiled("yesno_overlay", 150);
        var popup = new T
        {
            title = Heading(panel), overlayText = Message(panel),
            noButton = Slab(panel, "no", "No", SlabLayout.Role.Back, -ButtonsApart), yesButton = Slab(panel, "yes", "Yes", SlabLayout.Role.Go, ButtonsApart),
        };
        Decides.Mark(popup.yesButton);
        popup.yesButton.Click.Bind(popup, nameof(YesNoOverlay.onClickYes));
        popup.noButton.Click.Bind(popup, nameof(YesNoOverlay.onClickNo));
        root.Add(popup);
        return root;
    }

    // Laid out by a group, so that rows can be put in.
    private static Node Notice()
    {
        // The 150 is a start value here: the column stacks title, message and button, and the
        // Fitter sizes the panel to them. This is why NoticeOverlay.load makes no call to Fit.
        var (root, panel) = Veiled("notice_overlay", 150);
        panel.Add(new ColumnGroup { Padding = new(16, 14, 16, 16), Spacing = 12, Align = Align.UpperCentre });
        panel.Add<Fitter>();
        var title = new Node("title", panel);
        title.Add(new RowGroup { Spacing = 6, Align = Align.MiddleCentre });
        // Built switched off; NoticeOverlay.loadBad finds it by its path of node names and turns
        // it on for errors.
        var icon = new Node("alert_icon", title) { On = false, Size = new(18) };
        icon.Add(new Image { KeepAspect = true, TakesTaps = false });
        icon.Add(new LayoutItem { PreferredWidth = 18, PreferredHeight = 18 });
        // The panel's width without 16 of padding on each side: a panel of 320 leaves 288 for the
        // message.
        float inner = panel.Width - 32;
        var words = new Node("words", title).Add(new Label { Size = 18, Bold = true, Align = Align.MiddleCentre, Wrap = true, TakesTaps = false });
        var message = new Node("message", panel).Add(new Label { Size = 14, Color = VornColor.TEXT_MUTED.color, Align = Align.UpperCentre, Wrap = true, TakesTaps = false });
        var room = message.Node.Add(new LayoutItem { PreferredWidth = inner });
        // Reads the panel's width, which the handler from Veiled sets for the same page, so it
        // relies on that one having run first.
        FollowsWidth.Later(root, _ => room.PreferredWidth = panel.Width - 32);
        var ok = SlabLayout.Create(panel, "ok", "OK", SlabButton.Size.Regular, SlabLayout.Role.Go, null);
        // Tells the column to keep the size that SlabLayout.Create gave the button.
        ok.Node.Add(new LayoutItem { PreferredWidth = ok.Node.Width, PreferredHeight = ok.Node.Height });
        // A plain AlertOverlay, since NoticeOverlay.load asks for that type; NoticeOverlay itself
        // just holds static loaders.
        var popup = new AlertOverlay { title = words, overlayText = message, acknowledgeButton = ok };
        ok.Click.Bind(popup, nameof(AlertOverlay.onClickAcknowledgeButton));
        root.Add(popup);
        return root;
    }

    private static Node FullScreen()
    {
        // Has neither a button nor a message, so there is nothing to tap it away with. The code
        // that runs the work closes it, and closeOnce copes with the missing button.
        var root = new Node("fullscreen_overlay_prefab").Fill();
        root.Add(new Image { Color = Palette.Page });
        var title = new Node("title", root) { Growth = new(PopupWidth.Widest, 60), Position = new(0, 54) };
        var popup = new FullScreenOverlay { title = title.Add(new Label { Size = 18, Bold = true, Align = Align.LowerCentre, Wrap = true, TakesTaps = false }) };
        new Node("loading", root) { Growth = new(44), Position = new(0, -12) }.Add<LoadingBall>();
        root.Add(popup);
        return root;
    }
}
