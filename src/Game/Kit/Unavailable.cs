/*
 * Turns a button off while still answering taps on it. Set lays a clear second button, the
 * catcher, over the inert one and writes a short reason below it; both are remembered in a Mark on
 * the button's node. Clear only hides them, and the next Set uses them again, so repeated calls do
 * not pile up nodes.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Makes a button inert and says why: in a few words below it, and in the coach's (or a player's) own when it is tapped.</summary>
public static class Unavailable
{
    public const string ReasonName = "why not", CatcherName = "tap to hear why";
    public const float ReasonGap = 3, ReasonHeight = 13;

    /// <summary>What a button knows of its refusal.</summary>
    public sealed class Mark : Component
    {
        public Label? reason;
        public Button? catcher;
        public string explain = "";

        /// <summary>None lets the head coach speak.</summary>
        public Player? speaker;
    }

    /// <summary>
    /// Can be called again to change the words. Null texts become empty: an empty reason hides the
    /// line, and an empty explain makes a tap do nothing. A null button gives null.
    /// </summary>
    public static Label? Set(Button? button, string reason, string explain, Align align = Align.UpperCentre, Player? speaker = null)
    {
        if (button == null) return null;
        button.Interactable = false;
        var mark = button.Node.FindOrAdd<Mark>();
        (mark.explain, mark.speaker) = (explain ?? "", speaker);
        mark.catcher ??= Catcher(button, mark);
        mark.catcher.Node.On = true;
        mark.reason ??= Reason(button);
        mark.reason.Text = reason ?? "";
        mark.reason.Align = align;
        mark.reason.Node.On = mark.reason.Text.Length > 0;
        // Placed again on each call, as the button may have moved since the last one.
        PlaceReason(button, mark.reason);
        return mark.reason;
    }

    public static void Clear(Button? button)
    {
        if (button == null) return;
        button.Interactable = true;
        if (button.Node.Get<Mark>() is not { } mark) return;
        if (mark.catcher != null) mark.catcher.Node.On = false;
        if (mark.reason != null) mark.reason.Node.On = false;
    }

    /// <summary>
    /// The catcher is the sign, so a button made inert in some other way does not count as set.
    /// </summary>
    public static bool IsSet(Button? button) => button?.Node.Get<Mark>()?.catcher is { Exists: true, Node.On: true };

    public static Button Catcher(Button button, Mark mark)
    {
        var node = new Node(CatcherName, button.Node).Fill();
        // Keeps a layout group on the button from giving the catcher a slot of its own.
        node.Add(new LayoutItem { Ignored = true });
        var area = node.Add(new Image { Color = Color.Clear });
        var catcher = node.Add(new SButton { Target = area, ShowsStates = false });
        // The mark is read at the time of the tap, so words from a later Set are the ones spoken.
        catcher.OnClick(() =>
        {
            if (mark.explain.Length == 0 || Pages.Root == null) return;
            if (mark.speaker == null) CoachSpeechOverlay.Say(mark.explain);
            else PlayerChatOverlay.Say(GameManager.canvas, mark.speaker, mark.explain, null);
        });
        return catcher;
    }

    public static Label Reason(Button button)
    {
        // Made beside the button, not in it, unless the button has no parent.
        var node = new Node($"{button.Node.name} {ReasonName}", button.Node.Parent ?? button.Node);
        if (button.Node.Parent != null) node.MoveAfter(button.Node);
        node.Add(new LayoutItem { Ignored = true });
        return node.Write("", 10, VornColor.TEXT_MUTED, Align.UpperLeft);
    }

    /// <summary>Under the whole width of the button, also when its row gets its width later.</summary>
    private static void PlaceReason(Button button, Label reason)
    {
        // Both vertical anchors are the button's lower one, so the line follows its bottom edge.
        var (line, above) = (reason.Node, button.Node);
        (line.AnchorMin, line.AnchorMax) = (above.AnchorMin, new(above.AnchorMax.X, above.AnchorMin.Y));
        line.Pivot = new(0, 1);
        // With the button's bottom at -40 the line runs from -43 to -56.
        float top = above.OffsetMin.Y - ReasonGap;
        (line.OffsetMin, line.OffsetMax) = (new(above.OffsetMin.X, top - ReasonHeight), new(above.OffsetMax.X, top));
    }
}
