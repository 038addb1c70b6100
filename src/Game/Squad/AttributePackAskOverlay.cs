/*
 * Holds the two popups' common ground and the one that asks before a pack is bought. Put lays a
 * dimmed cover on the canvas, makes the panel and hands it to a build callback, in which the popup
 * adds its title, its line and its buttons from top to bottom. Line returns where its text ends,
 * and the buttons and the panel's height follow from that. A button ends in Answer, which logs the
 * choice and leaves with an optional follow-up.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the two popups of a pack share: their panel, and that a button acts once.</summary>
public abstract class PackPopup : Overlay
{
    protected const float Side = 12, TitleTop = 114, TitleHeight = 22, LineTop = 146, LineHeight = 16, LineWidest = 250, ToButtons = 16, PadBottom = 16;

    /// <summary>
    /// Set in Put just before the build callback runs, since Title and Line hang their labels on
    /// it.
    /// </summary>
    protected Node panel = null!;

    protected bool Answered => !Exists;

    /// <summary>Builds the popup; one that fails leaves no empty cover over the page.</summary>
    protected static T Put<T>(Node canvas, string name, Action<T, float> build) where T : PackPopup, new()
    {
        var node = new Node(name, canvas).Fill();
        // The node already hangs on the canvas here, so a failing build must destroy it. The
        // exception is thrown on, so the caller still learns of the failure.
        try
        {
            node.Add(new Image { Color = SuperOverDraw.Dim });
            var popup = node.Add<T>();
            popup.MakePanel(() =>
            {
                popup.panel = new Node(PopupEntrance.PanelName, node);
                popup.panel.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });
                build(popup, PopupWidth.For(canvas));
            });
            // Comes after MakePanel, when the panel already stands under PopupEntrance.PanelName.
            PopupEntrance.Attach(node);
            return popup;
        }
        catch { node.Destroy(); throw; }
    }

    protected Label Title(string text, Color colour, float width)
    {
        title = SuperOverDraw.Label("title", panel, text, 18, colour, Align.MiddleCentre);
        title.Wrap = false;
        SuperOverDraw.Place(title.Node, Side, TitleTop, width - 2 * Side, TitleHeight);
        return title;
    }

    /// <summary>Returns where the line ends.</summary>
    protected float Line(string text, float width)
    {
        // A panel 300 wide leaves 276, which is capped at 250; one 260 wide gives 236.
        float room = MathF.Min(width - 2 * Side, LineWidest);
        overlayText = SuperOverDraw.Label("line", panel, text, 12, Palette.Paper, Align.UpperCentre);
        // A single line rather shrinks a step than breaks.
        if (!text.Contains('\n') && overlayText.TextWidth > room && TextSize.StepBelow(12) is var smaller && overlayText.WidthAtSize(smaller) <= room) overlayText.Size = smaller;
        // Measured after the possible step down in size, as the height depends on it. One low line
        // counts as 16 and so ends at 162.
        float height = MathF.Max(LineHeight, SuperOverDraw.Height(overlayText, room));
        SuperOverDraw.Place(overlayText.Node, (width - room) / 2, LineTop, room, height);
        return LineTop + height;
    }

    protected void Answer(bool opens, Action? then)
    {
        // A press that comes when the popup is gone neither logs nor runs the follow-up again.
        if (!Exists) return;
        // The class name goes into the log, so renaming a popup class changes what is logged.
        VornAnalytics.logClick(LogKeys.CLICK_OVERLAY, GetType().Name, opens);
        Leave(then);
    }
}

/// <summary>Asks before a pack of traits is bought and opened.</summary>
public sealed class AttributePackAskOverlay : PackPopup
{
    private const float Front = 56, PileTop = 32;

    public static AttributePackAskOverlay? Open => AllOpen.OfType<AttributePackAskOverlay>().LastOrDefault();

    private Button cancel = null!;

    /// <summary>None while another one is open.</summary>
    public static AttributePackAskOverlay? Show(Node? canvas, AttributePack? pack, Action onOpen) =>
        canvas == null || pack == null || Open != null ? null
        : Put<AttributePackAskOverlay>(canvas, "attribute_pack_ask", (popup, width) => popup.Build(pack, onOpen, width));

    private void Build(AttributePack pack, Action onOpen, float width)
    {
        // A front badge of 56 makes a pile 96 wide, which starts at 102 in a panel of 300. It ends
        // at 88, above the title at 114. The panel's own colour as ring makes the mark look cut
        // out of the badge.
        AttributePackLook.MakePile(panel, pack, Front, (width - AttributePackLook.PileWidth(Front)) / 2, PileTop, SuperOverDraw.PanelFill);
        Title(pack.name, Color.White, width);
        float y = Line(AttributePackLook.What(pack, pack.example(AttributePack.squad())), width) + ToButtons, height = SlabButton.Height(SlabButton.Size.Regular);
        cancel = SlabLayout.Create(panel, "cancel_button", AttributePackLook.Cancel, SlabButton.Size.Regular, SlabLayout.Role.Back, () => Answer(false, null));
        var open = SlabLayout.Create(panel, "open_button", AttributePackLook.Open, SlabButton.Size.Regular, SlabLayout.Role.Go, () => Answer(true, onOpen));
        float needs = SlabLayout.WithCoins(open, AttributePackLook.Open, AttributePack.Cost, SlabButton.Size.Regular);
        // Both buttons first get the same full row; FitPair then divides it, knowing what the coin
        // price needs.
        foreach (var button in new[] { cancel, open }) SuperOverDraw.Place(button.Node, Side, y, width - 2 * Side, height);
        SlabLayout.FitPair(cancel, open, width - 2 * Side, needs);
        panel.Size = new(width, y + height + PadBottom);
    }

    /// <summary>
    /// Going back counts as cancelling, so it is logged as not opened and buys nothing.
    /// </summary>
    public override Button AndroidBackWayOut() => cancel;
}
