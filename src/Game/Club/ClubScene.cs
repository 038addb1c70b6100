/*
 * Builds the club page and handles what the player changes on it: the two names and the colour.
 * Register puts the view in a column and lays a guard over it that catches taps while a typed name
 * differs from the old one. Both names go through one shared editor, and each accepted change is
 * stored first and then saved. Leaving by the guard or by the way back ends in the same question.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The player's club: its name and colour, its leading men, what it is known for, and its grounds.</summary>
public sealed class ClubScene : SceneBaseBehavior, BackButtonInterface
{
    /// <summary>
    /// Register sets it before the page joins the root, so the other methods use it without a
    /// check.
    /// </summary>
    private ClubView view = null!;

    public static void Register() => Pages.Register(Scene.MY_CLUB.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.MY_CLUB.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        var page = new ClubScene();
        page.view = ClubView.Build(page, column);
        root.Add(page);
        var guard = new Node("unsaved name", root).Fill();
        guard.Add(new Image { Color = Color.Clear });
        guard.Add(new UnsavedName { page = page });
        return root;
    });

    /// <summary>Lies over the page while a new name waits to be saved: a tap on any other way out asks first. The way back does so by itself.</summary>
    private sealed class UnsavedName : Component, ITapFilter, IClicked
    {
        public ClubScene page = null!;

        /// <summary>
        /// The editor and the way back stay within reach even with changes pending. A point that
        /// can't be placed on a node counts as outside it.
        /// </summary>
        public bool Accepts(Vector2 world) => page.editor.hasChanges && !Lies(world, page.editor.Node) && !Lies(world, page.wayBack.Node);

        public void PointerClick(PointerEvent e) => page.AskAboutName();

        private static bool Lies(Vector2 world, Node node) => node.LocalPoint(world) is { } at && node.Rect.Contains(at);
    }

    protected override void Started()
    {
        base.Started();
        PlacesAhead.Ask(this);
    }

    protected override string getAssistantOverlayText() => Assistant.CLUB;

    private NameBeingEditedPrefab editor => view.Editor;
    private DefaultBackButton wayBack => Node.Find<DefaultBackButton>(withOff: true)!;

    /// <summary>
    /// Leaves only when no name is being edited. An untouched edit is just cancelled and the player
    /// stays; a changed one asks first.
    /// </summary>
    public void onClickBack()
    {
        if (!editor.editing) unloadActiveScene();
        else if (!editor.hasChanges) discardNameEdit();
        else AskAboutName();
    }

    private void AskAboutName() =>
        YesNoOverlay.load("Discard changes?", "The name you typed won't be saved.", discardNameEdit, resetBack, "Discard changes", "Keep editing").Destructive();

    private void discardNameEdit()
    {
        editor.onClickCancel();
        resetBack();
    }

    /// <summary>
    /// Both answers to the question end here, as does cancelling an untouched edit, since the
    /// player stays on the page each time.
    /// </summary>
    private void resetBack() => wayBack.resetAfterLocalAction();

    // ---- what can be changed --------------------------------------------------------------------------

    public void onClickEditClubName() => Edit("CLUB NAME", _PlayerTeam.name, _PlayerTeam.Rename);

    public void onClickEditManagerName() => Edit("MANAGER NAME", GameManager.rirerIraz.playerName, name => GameManager.rirerIraz.playerName = name);

    private void Edit(string what, string now, Action<string> rename)
    {
        editor.caption.Text = what;
        // The callback runs with the typed text: blank text changes and saves nothing, and "
        // Rovers " is stored as "Rovers".
        editor.onClickEdit(now, typed =>
        {
            if (Typesetter.IsBlank(typed)) return;
            rename(typed.Trim());
            SaveGameCheckpoint.saveSoon();
        });
        editor.thisText.Activate();
    }

    public void onClickEditColor() => ColorPickerOverlay.load(_PlayerTeam.color, onNewColorSelected);

    /// <summary>
    /// The colour is stored before the pictures are asked for again; that request waits a moment,
    /// then lets go of the earlier ones before it loads.
    /// </summary>
    private void onNewColorSelected(VornColor colour)
    {
        _PlayerTeam.color = colour;
        SaveGameCheckpoint.saveSoon();
        view.Dress(colour);
        // The stands wear it, too.
        PlacesAhead.Ask(this);
    }
}
