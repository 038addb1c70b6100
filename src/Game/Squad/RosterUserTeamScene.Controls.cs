using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// The row above the list: the checklist, and the ways to the bowling plan and to reordering.
public partial class RosterUserTeamScene
{
    private static readonly Color ReadyGreen = VornColor.GREEN, AlertYellow = VornColor.ALERT_YELLOW, AlertYellowWord = VornColor.GOLD,
        AlertRed = Color.Hex("#D9363F"), AlertRedWord = VornColor.TEXT_BAD;

    private Node controlsRow = null!, doneGroup = null!, checklistTick = null!, checklistCross = null!, checklistMark = null!;
    private SquadControlsUI.Card checklistCard;
    private Node[] circleCells = [];

    /// <summary>Nobody gets past this page with a side that can't play.</summary>
    protected virtual bool isStrict => false;

    private void buildControls()
    {
        controlsRow = LiveChipCard.Span(new Node("controls", safeArea), SquadControlsRow.Left, SquadControlsRow.Right, ControlsTop, SquadControlsUI.Height);
        checklistCard = SquadControlsUI.card(controlsRow, openChecklist);
        var disc = checklistCard.disc.Node;
        checklistTick = SquadControlsUI.glyph(disc, "tick", "sprites/check", 13);
        checklistCross = SquadControlsUI.glyph(disc, "cross", "icons/Cancel Bold", 11);
        checklistMark = new Node("mark", disc).Fill(0, 1, 0, -1);
        checklistMark.Write("!", 18, Palette.Ink, Align.MiddleCentre);
        circleCells =
        [
            SquadControlsUI.circle(controlsRow, "bowling", "Bowling", Palette.Action, "icons/cricket-ball", 17, loadBowlingLineup).cell,
            SquadControlsUI.circle(controlsRow, "reorder", "Reorder", Palette.Action, "sprites/list_icon", 15, onEnableEditLineup).cell,
        ];
        doneGroup = SquadControlsUI.doneRow(controlsRow, onDisableEditLineup);
        showReorder(editLineupSwitchCache);
        controlsRow.Add(new SquadControlsRow { layout = layoutControls }).Apply();
        Run(watchChecklist());
    }

    private void layoutControls(float width)
    {
        var placement = SquadControls.place(width);
        checklistCard.rect.Size = new(placement.cardWidth, SquadControlsUI.Height);
        checklistCard.rect.Child("chevron")!.On = SquadControls.HasRoomForChevron(placement.cardWidth);
        updateChecklistCard();
        for (int i = 0; i < circleCells.Length; i++) circleCells[i].Position = new(placement.cells[i], 0);
    }

    private void showReorder(bool on)
    {
        checklistCard.rect.On = !on;
        foreach (var cell in circleCells) cell.On = !on;
        doneGroup.On = on;
    }

    // Injuries heal and contracts end without this page being told.
    private IEnumerator watchChecklist()
    {
        while (true)
        {
            updateChecklistCard();
            yield return Wait.RealSeconds(1);
        }
    }

    protected void openChecklist() => RosterTeamChecklistOverlay.load(pickForMe);

    private void updateChecklistCard()
    {
        var checklist = RosterTeamChecklistOverlay.getChecklist();
        bool passed = RosterTeamChecklistOverlay.isChecklistPassed(checklist);
        checklistCard.disc.Color = passed ? ReadyGreen : isStrict ? AlertRed : AlertYellow;
        checklistTick.On = passed;
        checklistCross.On = !passed && isStrict;
        checklistMark.On = !passed && !isStrict;
        checklistCard.word.Color = passed ? Color.White : isStrict ? AlertRedWord : AlertYellowWord;
        checklistCard.word.Text = SquadControls.checklistWord(checklist);
        float width = checklistCard.rect.Width;
        string? warning = SquadControls.warningCaption(checklist, width);
        (checklistCard.caption.Text, checklistCard.caption.Size) = (warning ?? SquadControls.checklistCaption(width), TextSize.Body);
        checklistCard.caption.FitTo(width - SquadControls.CardTextLeft - 2);
        checklistCard.caption.Color = warning != null ? VornColor.GOLD : SquadControlsUI.HintGrey;
        showOverseas();
    }
}
