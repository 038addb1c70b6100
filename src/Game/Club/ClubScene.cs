using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The player's club: its name and colour, its leading men, what it is known for, and its grounds.</summary>
public sealed class ClubScene : SceneBaseBehavior, BackButtonInterface
{
    private ClubView view = null!;

    public static void Register() => Pages.Register(Scene.MY_CLUB.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.MY_CLUB.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        var page = new ClubScene();
        page.view = ClubView.Build(page, column);
        root.Add(page);
        return root;
    });

    protected override string getAssistantOverlayText() => Assistant.CLUB;

    private NameBeingEditedPrefab editor => view.Editor;

    public void onClickBack()
    {
        if (!editor.editing) unloadActiveScene();
        else if (!editor.hasChanges) discardNameEdit();
        else YesNoOverlay.load("Discard changes?", "The name you typed won't be saved.", discardNameEdit, resetBack, "Discard changes", "Keep editing").Destructive();
    }

    private void discardNameEdit()
    {
        editor.onClickCancel();
        resetBack();
    }

    private void resetBack() => Node.Find<DefaultBackButton>(withOff: true)!.resetAfterLocalAction();

    // ---- what can be changed --------------------------------------------------------------------------

    public void onClickEditClubName() => Edit("CLUB NAME", _PlayerTeam.name, name => _PlayerTeam.name = name);

    public void onClickEditManagerName() => Edit("MANAGER NAME", GameManager.rirerIraz.playerName, name => GameManager.rirerIraz.playerName = name);

    private void Edit(string what, string now, Action<string> rename)
    {
        editor.caption.Text = what;
        editor.onClickEdit(now, typed =>
        {
            if (string.IsNullOrWhiteSpace(typed)) return;
            rename(typed.Trim());
            SaveGameCheckpoint.yesPleaseSave = true;
        });
        editor.thisText.Activate();
    }

    public void onClickEditColor() => ColorPickerOverlay.load(_PlayerTeam.color, onNewColorSelected);

    private void onNewColorSelected(VornColor colour)
    {
        _PlayerTeam.color = colour;
        SaveGameCheckpoint.yesPleaseSave = true;
        view.Dress(colour);
    }
}
