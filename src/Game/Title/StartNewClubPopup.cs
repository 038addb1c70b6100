/*
 * Asks for consent before a saved club is deleted, in a panel laid out by hand. Show opens the
 * overlay and gives it Lay as its fitting step. Lay starts afresh on each run: Begin clears the
 * earlier rows, the career row follows if there is a card, and Finish places title, warning and
 * buttons. Through these steps y runs down the panel as the top of the next row.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks before a saved club is deleted.</summary>
public static class StartNewClubPopup
{
    public const string Title = "Start a new club?", KeepLabel = "Keep", DeleteLabel = "Delete club", UnknownClub = "Your saved club";

    /// <summary>
    /// FirstRow leaves 10 under the title, which Finish places at 22 with a height of 22.
    /// </summary>
    internal const float Side = 16, FirstRow = 54;

    public static YesNoOverlay Show(StartMenuCareerCard? card, Action deleteAndStart, Action? keep)
    {
        var popup = YesNoOverlay.load(Title, "", deleteAndStart, keep, DeleteLabel, KeepLabel).Destructive();
        popup.Fit(() => Lay(popup, card));
        return popup;
    }

    public static string Line(StartMenuCareerCard? card) => (card?.club ?? UnknownClub) + " will be deleted for good.";

    public static void Lay(YesNoOverlay popup, StartMenuCareerCard? card)
    {
        if (popup.Node.Child(PopupEntrance.PanelName) is not { } panel) return;
        Begin(popup, panel);
        float y = FirstRow;
        if (card != null) y += BackupClashPopup.CareerRow(panel, "club", null, false, card, Side, y, PopupWidth.For(popup.Node.Parent) - 2 * Side, false) + 10;
        Finish(popup, panel, "warning", Line(card), y);
    }

    /// <summary>Takes away the rows that were laid for another width.</summary>
    internal static void Begin(YesNoOverlay popup, Node panel)
    {
        // Destroys whatever is not one of these four, so a node that should last must join the
        // list. ToArray takes the rows down before Destroy can alter the children.
        foreach (var row in panel.Children.Except([popup.title!.Node, popup.overlayText!.Node, popup.noButton!.Node, popup.yesButton!.Node]).ToArray()) row.Destroy();
        SlabLayout.FitPair(popup.noButton, popup.yesButton, PopupWidth.Inner(popup.Node.Parent));
    }

    /// <summary>Sets the title above the rows, a line of warning below them and the buttons at the foot.</summary>
    internal static void Finish(YesNoOverlay popup, Node panel, string name, string warning, float y)
    {
        float width = PopupWidth.For(popup.Node.Parent), inner = width - 2 * Side;
        panel.Width = width;
        if (popup.title is { } title)
        {
            title.Size = 18;
            title.Align = Align.MiddleCentre;
            MatchResultContent.place(title.Node, Side, 22, inner, 22);
            YouthAcademyUIFactory.FitLine(title, inner);
        }
        if (popup.overlayText != null) popup.overlayText.Node.On = false;

        var line = MatchResultContent.Label(name, panel, warning, 12, VornColor.TEXT_MUTED, Align.UpperCentre);
        float lines = MatchResultContent.height(line, inner);
        MatchResultContent.place(line.Node, Side, y, inner, lines);
        y += lines + 14;

        float foot = 0;
        foreach (var button in (ReadOnlySpan<Button?>)[popup.noButton, popup.yesButton])
        {
            if (button?.Node is not { } node) continue;
            // X counts from the panel's middle to the pivot, while place gets the left edge: in a
            // panel 300 wide, X = 70 and width 120 with pivot .5 give 150 + 70 - 60 = 160.
            MatchResultContent.place(node, width / 2 + node.X - node.Width * node.Pivot.X, y, node.Width, node.Height);
            foot = MathF.Max(foot, node.Height + 18);
        }
        // Without a card, a warning 15 high and buttons of 44 give 54 + 15 + 14 + 44 + 18 = 145.
        panel.Height = y + foot;
        if (panel.Get<LayoutItem>() is { } item)
        {
            item.PreferredWidth = width;
            item.PreferredHeight = item.LeastHeight = y + foot;
        }
    }
}
