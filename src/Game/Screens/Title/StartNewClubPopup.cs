/*
 * Builds the yes-or-no popup that warns before a saved club is deleted. Show loads it with an
 * empty body text and passes it to Lay, which hides that body and stacks title, club row, warning
 * and buttons by hand. The running y holds the next free height, and ends up deciding how tall the
 * panel is.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks before a saved club is deleted.</summary>
public static class StartNewClubPopup
{
    public const string Title = "Start a new club?", KeepLabel = "Keep", DeleteLabel = "Delete club", UnknownClub = "Your saved club";

    public static YesNoOverlay Show(StartMenuCareerCard? card, Action deleteAndStart, Action? keep)
    {
        var popup = YesNoOverlay.load(Title, "", deleteAndStart, keep, DeleteLabel, KeepLabel).Destructive();
        Lay(popup, card);
        return popup;
    }

    public static string Line(StartMenuCareerCard? card) => (card?.club ?? UnknownClub) + " will be deleted for good.";

    public static void Lay(YesNoOverlay popup, StartMenuCareerCard? card)
    {
        const float side = 16;
        // Without its panel the popup keeps the layout it was loaded with.
        if (popup.Node.Child(PopupEntrance.PanelName) is not { } panel) return;
        float width = PopupWidth.For(popup.Node.Parent), inner = width - 2 * side, y = 54;
        panel.Width = width;
        if (popup.title is { } title)
        {
            title.Size = 18;
            title.Align = Align.MiddleCentre;
            MatchResultContent.place(title.Node, side, 22, inner, 22);
        }
        if (popup.overlayText != null) popup.overlayText.Node.On = false;
        if (card != null) y += BackupClashPopup.CareerRow(panel, "club", null, false, card, side, y, inner, false) + 10;

        var line = MatchResultContent.Label("warning", panel, Line(card), 12, VornColor.TEXT_MUTED, Align.UpperCentre);
        // Measured at the inner width first, because wrapping decides how far down the buttons go.
        float lines = MatchResultContent.height(line, inner);
        MatchResultContent.place(line.Node, side, y, inner, lines);
        y += lines + 14;

        float foot = 0;
        foreach (var button in (ReadOnlySpan<Button?>)[popup.noButton, popup.yesButton])
        {
            if (button?.Node is not { } node) continue;
            // Turns an offset from the panel's middle into a left edge: width 300, X -70, button
            // 120 wide and pivot .5 give 150 - 70 - 60 = 20.
            MatchResultContent.place(node, width / 2 + node.X - node.Width * node.Pivot.X, y, node.Width, node.Height);
            foot = MathF.Max(foot, node.Height + 18);
        }
        panel.Height = y + foot;
        if (panel.Get<LayoutItem>() is { } item)
        {
            item.PreferredWidth = width;
            item.PreferredHeight = item.LeastHeight = y + foot;
        }
    }
}
