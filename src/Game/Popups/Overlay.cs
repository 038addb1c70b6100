using System.Numerics;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// A popup: its root covers the page, its child "smaller_outline" is the panel that one sees. While any
/// is open a live match stands still, and the back key presses the way out of the topmost one.
/// </summary>
public abstract class Overlay : ProjectBaseBehavior, IAndroidBackBlocker
{
    private static readonly List<Overlay> open = [];

    public Label? title;
    public Label? overlayText;
    private Node? shield;

    public static bool AnyOpen => AllOpen.Count > 0;

    public static IReadOnlyList<Overlay> AllOpen { get { open.RemoveAll(popup => !popup.Exists || !popup.Node.OnInTree); return open; } }

    protected override void SwitchedOn()
    {
        if (!open.Contains(this)) open.Add(this);
        Node.FadesAway = true;
        Pointer.EndDoubleClick();
    }

    protected override void SwitchedOff()
    {
        open.Remove(this);
        Pointer.EndDoubleClick();
    }

    /// <summary>The button that the back key presses; without one the popup can't be left by it.</summary>
    public virtual Button? AndroidBackWayOut() => null;

    protected override void Started()
    {
        PopupEntrance.Attach(Node);
        PopupWidth.FitButtons(this);
        PopupWidth.FitWords(this);
        GamePlayScene.stopSimulation();
    }

    /// <summary>
    /// Fills the panel: at once, and anew for another width of the page. What was chosen or typed lies in fields, or in nodes
    /// that stay and are only placed again.
    /// </summary>
    protected void FillPanel(Action fill, params Node?[] stay) => FollowsWidth.Of(Node, _ =>
    {
        var panel = Node.Child(PopupEntrance.PanelName)!;
        foreach (var node in stay) if (node != null && node.Parent != panel) node.SetParent(panel, keepPlace: false);
        foreach (var child in panel.Children.ToArray()) if (!stay.Contains(child)) child.Destroy();
        fill();
    });

    /// <summary>The same for what makes its panel itself.</summary>
    protected void MakePanel(Action make) => FollowsWidth.Of(Node, _ =>
    {
        Node.Child(PopupEntrance.PanelName)?.Destroy();
        make();
    });

    private Action? fit;

    /// <summary>Fits a standard popup to its words: at once, and anew for another width of the page. Only the last way counts.</summary>
    public void Fit(Action fit)
    {
        if (this.fit == null) FollowsWidth.Later(Node, _ =>
        {
            PopupTemplates.Rest(this);
            this.fit!();
            PopupWidth.FitButtons(this);
            PopupWidth.FitWords(this);
        });
        this.fit = fit;
        fit();
    }

    /// <summary>For a popup that comes by itself: who taps or presses a key in its first moment meant the page that he still saw.</summary>
    public void WaitToBeSeen()
    {
        const double unseen = .4;
        shield = new Node("not_yet", Node).Fill();
        shield.Add(new LayoutItem { Ignored = true });
        shield.Add(new Image { Color = Color.Clear });
        // Counted from the next frame on: the one that opens a popup may take as long by itself.
        Tween.After(1e-3, () => Tween.After(unseen, shield.Destroy).RealTime().BoundTo(shield)).RealTime().BoundTo(shield);
    }

    public bool IsYetToBeSeen => shield is { Exists: true };

    /// <summary>Closes the popup, then goes on. Of two answers in one frame only the first counts.</summary>
    protected void Leave(Action? then = null)
    {
        if (!Exists) return;
        Node.Destroy();
        then?.Invoke();
    }

    public void Initialize(string? title, string? helpText)
    {
        if (title != null && this.title != null) this.title.Text = title;
        if (overlayText != null) overlayText.Text = helpText ?? "";
    }

    /// <summary>The button that the template bound to one of these operations of the popup.</summary>
    public Button? ButtonCalling(params ReadOnlySpan<string> methods)
    {
        var buttons = Node.FindAll<Button>(withOff: true);
        foreach (var method in methods)
            if (buttons.Find(button => button.Click.Bindings.Exists(binding => binding.Target == this && binding.Operation == method)) is { } found)
                return found;
        return null;
    }

    /// <summary>Sizes the box around the message: as much space below its ink, down to the button, as above it.</summary>
    public void fitBoxToMessage(Button? button)
    {
        if (overlayText == null || button == null) return;
        PopupWidth.FitWords(this);
        var message = overlayText.Node;
        var box = message.Parent;
        if (box == null || button.Node.Parent != box || message.AnchorMin.Y != 1 || message.AnchorMax.Y != 1
            || button.Node.AnchorMin.Y != 0 || button.Node.AnchorMax.Y != 0) return;
        // A long name in the title takes a second line.
        if (title?.Node is { Parent: var parent, AnchorMin.Y: 1 } heading && parent == box && MathF.Ceiling(title.TextHeight) - heading.Height is > 0 and var more)
        {
            heading.Height += more;
            message.Y -= more;
        }
        float height = MathF.Max(MathF.Ceiling(overlayText.TextHeight), overlayText.Size + 4);
        var (inkTop, inkBottom) = inkBelowTop(overlayText, height);
        float top = FromTop(message);
        float above = headingBottom(box, top + inkTop);
        float gap = MathF.Max(top + inkTop - above, 12);
        float buttonTop = button.Node.Y + (1 - button.Node.Pivot.Y) * button.Node.Height;
        box.Height = buttonTop + top + inkBottom + gap;
        message.Height = height;
        message.Y = -(top + (1 - message.Pivot.Y) * height);
        overlayText.CutBelow = false;
    }

    /// <summary>How far a node's top edge lies below its parent's, for one that hangs from the top.</summary>
    private static float FromTop(Node node) => -(node.Y + (1 - node.Pivot.Y) * node.Height);

    private static (float Top, float Bottom) inkBelowTop(TextGraphic text, float height)
    {
        var laid = text.Laid;
        if (laid.InkBottom <= laid.InkTop) return (0, height);
        float start = ((int)text.Align / 3) switch { 0 => 0, 1 => (height - laid.Height) / 2, _ => height - laid.Height };
        return (start + laid.InkTop, start + laid.InkBottom);
    }

    private float headingBottom(Node box, float messageTop)
    {
        float lowest = float.NegativeInfinity;
        foreach (var child in box.Children)
        {
            if (child == overlayText!.Node || !child.On || child.AnchorMin.Y != 1 || child.AnchorMax.Y != 1) continue;
            if (child.Get<Graphic>() is not { Enabled: true } graphic || child.Get<Button>() != null) continue;
            float bottom = FromTop(child) + (graphic is TextGraphic text ? inkBelowTop(text, child.Height).Bottom : child.Height);
            if (bottom <= messageTop) lowest = MathF.Max(lowest, bottom);
        }
        return float.IsNegativeInfinity(lowest) ? messageTop - 24 : lowest;
    }
}

/// <summary>Lets a popup's panel settle into its place.</summary>
public sealed class PopupEntrance : Component
{
    public const float Settle = .25f, SettleFrom = .96f;
    public const string PanelName = "smaller_outline";

    public Node? panel;

    /// <summary>Waits for the frame after a busy one.</summary>
    public bool afterBusyFrame;

    private Tween[]? held;
    private int heldOn;

    public static PopupEntrance Attach(Node root)
    {
        if (root.Get<PopupEntrance>() is { } there) return there;
        var entrance = root.Add<PopupEntrance>();
        if (root.Get<FadeGroup>() is { } group) group.Opacity = 1;
        entrance.panel = root.Child(PanelName);
        // Hidden until it moves: nothing flashes at full size in the first frame.
        if (entrance.panel != null) AsOne(entrance.panel).Opacity = 0;
        return entrance;
    }

    protected override void Started()
    {
        held = Settling(panel);
        heldOn = StageClock.Frame;
        if (!afterBusyFrame) { held = null; return; }
        if (held != null) foreach (var tween in held) tween.Pause();
    }

    protected override void LateStep()
    {
        if (held == null || StageClock.Frame <= heldOn) return;
        foreach (var tween in held) if (tween.IsAlive) tween.Play();
        held = null;
    }

    /// <summary>A panel's dark face covers a light one, its outline: fading by itself, that would shine through.</summary>
    private static FadeGroup AsOne(Node panel)
    {
        var group = panel.FindOrAdd<FadeGroup>();
        group.AsOne = true;
        return group;
    }

    public static void SettleIn(Node panel) => Settling(panel);

    public static Tween[]? Settling(Node? panel)
    {
        if (panel == null) return null;
        var group = AsOne(panel);
        if (ReducedMotion.Enabled) { group.Opacity = 1; panel.Scale = new(1); return null; }
        group.Opacity = 0;
        panel.Scale = new(SettleFrom);
        return [Tween.Fade(group, 1, Settle).RealTime().BoundTo(panel), Tween.Scale(panel, 1, Settle).RealTime()];
    }
}

/// <summary>How wide a popup may be: the page's width, at most the design's column, less a margin on both sides.</summary>
public static class PopupWidth
{
    public const float Column = 337, Side = 14, Widest = 309, ButtonInset = 12;

    public static float For(float parentWidth) => parentWidth > 0 ? MathF.Min(parentWidth, Column) - 2 * Side : Widest;

    public static float For(Node? parent) => parent == null ? Widest : For(parent.Width);

    public static float Inner(Node? parent) => For(parent) - 2 * ButtonInset;

    /// <summary>Gives a panel that was laid out in code its size.</summary>
    public static void Size(Node panel, float width, float height)
    {
        panel.Size = new(width, height);
        if (panel.Get<LayoutItem>() is { } item) (item.PreferredWidth, item.PreferredHeight, item.LeastHeight) = (width, height, height);
    }

    /// <summary>Narrows a pair of buttons on one row that the popup has no room for, also one that it shows only later.</summary>
    public static void FitButtons(Overlay overlay)
    {
        if (Panel(overlay) is not { } panel) return;
        float room = Inner(overlay.Node.Parent);
        var rows = panel.FindAll<SlabButton>(withOff: true).Select(slab => slab.Node)
            .Where(node => MathF.Abs(node.AnchorMin.X - node.AnchorMax.X) < 1e-5f)
            .GroupBy(node => (node.Parent, node.On, node.AnchorMin.X, MathF.Round(node.Y, MidpointRounding.ToEven)));
        foreach (var row in rows)
        {
            var pair = row.OrderBy(node => node.X).ToArray();
            if (pair.Length != 2) continue;
            float left = Left(pair[0]), right = Right(pair[1]);
            if (right - left <= room + .5f) continue;
            float gap = MathF.Max(0, Left(pair[1]) - Right(pair[0])), centre = (left + right) / 2;
            foreach (var node in pair) node.Width = (room - gap) / 2;
            pair[0].X = centre - gap / 2 - (1 - pair[0].Pivot.X) * pair[0].Width;
            pair[1].X = centre + gap / 2 + pair[1].Pivot.X * pair[1].Width;
        }
    }

    /// <summary>Narrows centred labels that the popup has no room for.</summary>
    public static void FitWords(Overlay overlay)
    {
        if (Panel(overlay) is not { } panel) return;
        float half = Inner(overlay.Node.Parent) / 2;
        foreach (var node in panel.Children)
        {
            if (node.Get<Label>() == null || node.AnchorMin.X != .5f || node.AnchorMax.X != .5f || node.Width <= 0) continue;
            float left = MathF.Max(Left(node), -half), right = MathF.Min(Right(node), half);
            if ((left == Left(node) && right == Right(node)) || right - left < 1) continue;
            node.Width = right - left;
            node.X = left + node.Pivot.X * node.Width;
        }
    }

    private static Node? Panel(Overlay overlay) => overlay.Node.Child(PopupEntrance.PanelName) is { } panel && panel.Get<LayoutItem>() != null ? panel : null;

    private static float Left(Node node) => node.X - node.Pivot.X * node.Width;

    private static float Right(Node node) => node.X + (1 - node.Pivot.X) * node.Width;
}
