/*
 * Lets a player's look and name be edited on a draft, which reaches his profile in onClickNext.
 * Build calls Begin before BuildPage, so the player and the draft are set before the controls are
 * made. Picks of parts, colours and tips get a changed copy from EditPlayerModel and go through
 * change, which stores the former look for undo; Shuffle stores one look and then sets the draft
 * itself. While saving is set, further changes of look and both buttons are ignored; shuffling
 * holds back undo, a second shuffle and saving.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The page on which a player gets a new look and a new name. He is edited in a copy: nothing reaches the
/// career before it is saved, and every change can be undone. The page is built in
/// CustomAvatarScene.Building.cs and drawn in CustomAvatarScene.Drawing.cs.
/// </summary>
public sealed partial class CustomAvatarScene : SceneBaseBehavior, BackButtonInterface, NextButtonInterface
{
    public const int MAX_NAME_LENGTH = Names.Longest;
    private const int ShuffledLooks = 4;
    private const double ShufflePause = .09;

    /// <summary>None edits the club's first player.</summary>
    public static Player? playerToLoad => Scene.CUSTOM_AVATAR.About<Player>();

    /// <summary>What is being edited. It is still there after a look at another page.</summary>
    private sealed class Draft
    {
        /// <summary>
        /// Edits put a new copy here instead of altering the look in place, so the history can hold
        /// earlier looks by reference.
        /// </summary>
        public required CustomAvatar look;
        public readonly Stack<CustomAvatar> history = new();
        public EditPlayerModel.Part tab = EditPlayerModel.Part.Hair;

        /// <summary>None before anybody typed.</summary>
        public string? name;
    }

    private Draft draft = null!;
    private Player player = null!;
    private Team? playerTeam;
    private bool saving, shuffling;

    /// <summary>The field's text before anybody typed. A long name is cut for it, which is no new name.</summary>
    private string untouchedName = "";

    public static void Register() => Pages.Register(Scene.CUSTOM_AVATAR.name, Build);

    private static Node Build()
    {
        var (root, column) = PageFrame.Build(Scene.CUSTOM_AVATAR.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.AddNext(column);
        var page = root.Add<CustomAvatarScene>();
        page.Begin();
        page.BuildPage(column);
        return root;
    }

    private void Begin()
    {
        player = playerToLoad ?? GameManager.currentGame.playerTeam.players[0];
        playerTeam = player.team;
        draft = Scene.Kept(() => new Draft { look = player.profile.getCustomAvatar().getCopy() });
    }

    public string getNextButtonTitle() => "Save";

    protected override string? getAssistantOverlayText() => Assistant.CUSTOM_AVATAR;

    // ---- the look -------------------------------------------------------------------------------

    private void change(CustomAvatar next)
    {
        // A tap on what he already wears is dropped here, or undo would gain a step that changes
        // nothing on screen.
        if (saving || next.looksTheSameAs(draft.look)) return;
        draft.history.Push(draft.look);
        draft.look = next;
        refresh(pop: true);
    }

    private void pick(EditPlayerModel.Option option) => change(EditPlayerModel.WithChoice(draft.look, draft.tab, option));

    /// <summary>
    /// The age matters because a greying player who picks a real colour must also be marked as
    /// keeping it; otherwise ChosenColour would go on answering with the grey choice.
    /// </summary>
    private void pickColour(VornColor colour) => change(EditPlayerModel.WithColour(draft.look, colour, player.age));

    private void flipTips() => change(EditPlayerModel.WithTips(draft.look, !draft.look.hairTips));

    private void undo()
    {
        // With an empty history TryPop fails and nothing happens. The look that is undone is not
        // stored, so it can't be brought back.
        if (saving || shuffling || !draft.history.TryPop(out var earlier)) return;
        draft.look = earlier;
        refresh(pop: true);
    }

    private void shuffle() { if (!saving && !shuffling) Run(Shuffle()); }

    // Four faces flash by and count as one change.
    private IEnumerator Shuffle()
    {
        shuffling = true;
        draft.history.Push(draft.look);
        var random = new SeededRandom((int)StageClock.TickCount);
        for (int i = 0; i < ShuffledLooks; i++)
        {
            // The first face comes at once, so four faces need three pauses: 3 × .09 = .27
            // seconds.
            if (i > 0) yield return Wait.Seconds(ShufflePause);
            draft.look = EditPlayerModel.Shuffle(draft.look, random);
            refresh(pop: true);
        }
        shuffling = false;
        // Drawn once more because the refreshes in the loop ran while shuffling was still set.
        refresh(pop: false);
    }

    // ---- the name ---------------------------------------------------------------------------------

    private string typedName => nameField.Text.Trim();

    /// <summary>
    /// Both tests are needed. A saved name longer than the field allows is cut, so its text differs
    /// from the saved name though nobody typed; the first test catches that. The second turns down
    /// blank text and the saved name typed again.
    /// </summary>
    private bool isRenamed => nameField.Text != untouchedName && EditPlayerModel.IsRenamed(nameField.Text, player.profile.playerName);

    private void beginNameEdit()
    {
        if (saving) return;
        nameButton.Node.On = false;
        nameField.Node.On = true;
        nameField.Activate();
        nameField.SelectAll();
    }

    /// <summary>
    /// Nothing is written to the player here: the typed text stays in the field, where isRenamed
    /// and typedName read it on leaving.
    /// </summary>
    private void endNameEdit()
    {
        nameField.Node.On = false;
        nameButton.Node.On = true;
        RefreshName();
    }

    // ---- leaving ------------------------------------------------------------------------------------

    public void onClickBack()
    {
        if (saving) return;
        var saved = player.profile.getCustomAvatar();
        // The draft is compared with the saved look, not with its history, so a change that was
        // changed back closes the page without a question.
        if (!isRenamed && draft.look.looksTheSameAs(saved)) { unloadActiveScene(); return; }
        YesNoOverlay.load("Discard changes?", EditPlayerModel.DiscardLine(draft.look, saved), unloadActiveScene,
            DefaultLowerDualButton.resetAllAfterLocalAction, "Discard changes", "Keep editing").Destructive();
    }

    public void onClickNext()
    {
        if (saving || shuffling) return;
        var career = GameManager.currentGame;
        bool renamed = isRenamed;
        if (renamed && EditPlayerModel.NameTaken(career.playerTeam, player, typedName, career.market?.players))
        {
            // The test above covers squad and free agents together. Asked again without the
            // market, it tells which message fits; the squad's wins if both have the name.
            bool inSquad = EditPlayerModel.NameTaken(career.playerTeam, player, typedName);
            AlertOverlay.load(EditPlayerModel.NameTakenTitle, inSquad ? EditPlayerModel.NameTakenLine(typedName) : EditPlayerModel.WaitingNameTakenLine(typedName), null);
            return;
        }
        // Set only after the name has passed, so a refused name leaves the page open for editing.
        saving = true;
        player.profile.setCustomAvatar(draft.look);
        if (renamed)
        {
            // Read before Rename replaces it, since both market calls below need the old name to
            // go with the renamed player.
            string was = player.profile.playerName;
            player.profile.Rename(typedName);
            TransferMarket.Renamed(career, player, was);
            career.market?.Renamed(career.playerTeam, player, was);
        }
        VornAnalytics.logEvent(LogKeys.EVENT_AVATAR_SAVE);
        SaveGameCheckpoint.saveSoon();
        Run(SmileAndClose());
    }

    private IEnumerator SmileAndClose()
    {
        var taps = page.FindOrAdd<FadeGroup>();
        taps.TakesTaps = taps.Interactable = false;
        // Only the portrait's picture changes, not the draft or the saved look. Someone wearing
        // mouth_8 smiles with mouth_3, everyone else with mouth_8.
        portrait.mouth.Sprite = Prefabs.loadSprite(EditPlayerModel.SaveSmile(draft.look));
        Nod();
        yield return Wait.Seconds(EditPlayerModel.SaveSmileSeconds);
        unloadActiveScene();
    }
}

public abstract partial class ProjectBaseBehavior
{
    /// <summary>
    /// The player handed over here is the one that CustomAvatarScene.playerToLoad reads back from
    /// the scene.
    /// </summary>
    public void loadAvatar(Player playerToLoad) => Scene.loadAdditive(Scene.CUSTOM_AVATAR, playerToLoad);
}
