/*
 * Builds the rows that stand for academy places and candidates, and carries out what a tap on them
 * starts. Register ties each prefab path to a factory for a bare card; the component on the card
 * fills it once its Initialise is called. A locked row asks for confirmation, pays, unlocks the
 * slot and swaps itself for an unlocked row, which in turn opens the candidates scene. A candidate
 * row signs its player for the slot it was given and then leaves the scene.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

/// <summary>Rows for a list of the academy's places. A row makes way for another as its place opens or empties.</summary>
public static class AcademyPlaceRows
{
    public const string Locked = "prefabs/youth_facility/youth_facility_item_locked", Unlocked = "prefabs/youth_facility/youth_facility_item_unlocked",
        BeingTrained = "prefabs/youth_facility/youth_facility_item_being_trained", Candidate = "prefabs/youth_facility/youth_candidate";

    internal const float Side = 8, Width = PopupWidth.Widest;

    public static void Register()
    {
        Add<YouthFacilityLocked>(Locked, 48);
        Add<YouthFacilityUnlocked>(Unlocked, 48);
        Add<YouthFacilityPlayerBeingTrained>(BeingTrained, 162);
        Add<YouthCandidatePrefab>(Candidate, 106);
    }

    /// <summary>
    /// The component goes on last, when the card already has its size and background. The words are
    /// missing until Initialise runs, so whoever creates a row must call it.
    /// </summary>
    private static void Add<T>(string path, float height) where T : ProjectBaseBehavior, new() => Templates.Register(path, () =>
    {
        // The node is named after the last part of the path, such as "youth_candidate"; a path
        // without a slash would be used whole, since -1 + 1 is 0.
        var row = new Node(path[(path.LastIndexOf('/') + 1)..]) { Growth = new(Width, height) };
        row.Add(new LayoutItem { PreferredWidth = Width, PreferredHeight = height });
        row.Add(new Image { Color = Palette.Card });
        row.Add<T>();
        return row;
    });

    /// <summary>The whole row is its button.</summary>
    internal static void Fill(Node row, string words, string detail, Action action)
    {
        Place(Name("words", row, words, 14, Color.White, Align.MiddleLeft).Node, Side, 0, 180, row.Height);
        // The detail starts at 190, just past the words, which end at 8 + 180 = 188, and stops
        // Side short of the right edge.
        Place(Name("detail", row, detail, 12, VornColor.TEXT_MUTED, Align.MiddleRight).Node, 190, 0, Width - 190 - Side, row.Height);
        row.Add(new SButton()).OnClick(action);
    }

    internal static void Potential(Node row, string name, int value, float x, float y)
    {
        var slider = RadialSliderPrefab.Create(row, 32);
        Place(slider.Node, x, y, 32, 32);
        slider.Initialize(value);
        // The label is wider than the dial but shares its centre: x - 14 + 60 / 2 and x + 32 / 2
        // both give x + 16.
        Place(Name(name, row, name, 10, VornColor.TEXT_FAINT, Align.MiddleCentre).Node, x - 14, y + 33, 60, 12);
    }
}

/// <summary>A place that opens for club money.</summary>
public sealed class YouthFacilityLocked : ProjectBaseBehavior
{
    private YouthAcademySlot youthAcademySlot = null!;

    public void Initialise(YouthAcademySlot slot)
    {
        youthAcademySlot = slot;
        AcademyPlaceRows.Fill(Node, "Locked place", utils.getMoneyForDisplay(slot.unlockCost), onClick);
    }

    public void onClick() =>
        PurchaseWithCashOverlay.load("Unlock Youth Academy slot", "Do you want to expand your Youth Academy?", youthAcademySlot.unlockCost, unlock, null);

    /// <summary>
    /// The slot opens only in the callback of the payment; the other callback tells the player that
    /// the money falls short and leaves the row as it was.
    /// </summary>
    private void unlock() => game.bank.processOtherExpenditure(youthAcademySlot.unlockCost, () =>
    {
        game.youthAcademyManager.unlock(youthAcademySlot);
        // Swapped after the unlock, so that the new row is filled from a slot that is already
        // open. The slot is handed on because the new row starts empty.
        Prefabs.replaceInTListView<YouthFacilityUnlocked>(AcademyPlaceRows.Unlocked, this).Initialise(youthAcademySlot);
        Payments.TellCash();
    }, () => YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(this, youthAcademySlot.unlockCost));
}

/// <summary>An open place; a tap leads to those who could take it.</summary>
public sealed class YouthFacilityUnlocked : ProjectBaseBehavior
{
    public void Initialise(YouthAcademySlot slot) => AcademyPlaceRows.Fill(Node, "Free place", "Sign a youngster ›", () => Scene.loadAdditive(Scene.YOUTH_CANDIDATES));
}

/// <summary>One whom the scouts found, for a certain place.</summary>
public sealed class YouthCandidatePrefab : ProjectBaseBehavior
{
    private YouthPlayer player = null!;
    private YouthAcademySlot slotToSignFor = null!;

    public void Initialise(YouthPlayer player, YouthAcademySlot slotToSignFor)
    {
        (this.player, this.slotToSignFor) = (player, slotToSignFor);
        AcademyRows.Identity(Node, player, AcademyPlaceRows.Width, 0);
        Place(Words("potential", Node, "Potential " + player.potentialAbility, 12, VornColor.TEXT_MUTED).Node, AcademyPlaceRows.Side, 72, 150, 26);
        var sign = SlabLayout.Create(Node, "sign", "Sign", SlabButton.Size.Small, SlabLayout.Role.Go, onClickSign).Node;
        Place(sign, AcademyPlaceRows.Width - AcademyPlaceRows.Side - sign.Width, 72, sign.Width, sign.Height);
    }

    public void onClickSign() => YesNoOverlay.load("Sign player",
        $"Sign {player.profile.playerName} (potential {player.potentialAbility}) to your youth academy? The other candidates will join rival clubs.", Sign, null);

    /// <summary>
    /// Runs once the player has confirmed. A locked or occupied slot ends it without a change; a
    /// null slot matches neither pattern and goes on to the mission test.
    /// </summary>
    private void Sign()
    {
        var academy = game.youthAcademyManager;
        // The place may have been taken since the row was drawn.
        if (slotToSignFor is { isLocked: true } or { player: not null }) return;
        // A slot with a scouting mission takes the player directly, and its mission is then
        // cleared. Otherwise he is signed as an intake candidate, and a refusal keeps the scene
        // open.
        if (academy.hasScoutingMission(slotToSignFor))
        {
            academy.admit(slotToSignFor, player);
            academy.clearScoutingMission(slotToSignFor);
        }
        else if (!academy.signIntakeCandidate(player)) return;
        (scene as BackButtonInterface)?.onClickBack();
    }
}
