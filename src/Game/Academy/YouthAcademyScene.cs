/*
 * Runs the youth academy page: it sets up the ground, stacks the level panel, the celebration and
 * the roster below it, and handles what the player does there. Started makes the ground and brings
 * the places in line with the level before the base class starts. Handlers change the academy or
 * the fields chosen and menuSlot, then call Rebuild; BeforeRebuild saves what must outlast the old
 * nodes and Build draws everything anew. The order inside Build matters, as the open menu relies
 * on a position that the roster notes down.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The youth academy: its ground, its level and what the next one would bring (YouthAcademyScene.Level.cs), and
/// the youngsters in its places (YouthAcademyScene.Youngsters.cs).
/// </summary>
public sealed partial class YouthAcademyScene : AcademyPage
{
    private static readonly Color GoodNews = Color.Hex("#2F4A41");

    /// <summary>
    /// A class and not a bare bool, so that a write to `upgrading` lands in the very object that
    /// Scene.Kept handed out.
    /// </summary>
    private sealed class Choices
    {
        /// <summary>Shows the next level and its price in place of the present one.</summary>
        public bool upgrading;
    }

    private readonly Choices chosen = Scene.Kept(() => new Choices());
    private AcademyGround ground = null!;
    private ScrollView? scroll;
    private float scrollOffset;

    /// <summary>An intake arrived as the page opened.</summary>
    private bool celebrating;

    /// <summary>Whose menu is open.</summary>
    private YouthAcademySlot? menuSlot;
    /// <summary>
    /// Measured from the top of the area below the ground; written by BuildYoungsterCard and valid
    /// only while menuSlot is set.
    /// </summary>
    private float menuTop;

    public static void Register() => Register<YouthAcademyScene>(Scene.YOUTH_ACADEMY);

    protected override void Started()
    {
        root.Fill(bottom: FootBar.Height);
        ground = root.Add(new AcademyGround { Rebuild = Rebuild, Banner = banner });
        academy.syncPlacesForLevel();
        // Can only switch a kept preview off, when the upgrade is no longer possible; it never
        // switches one on.
        chosen.upgrading &= academy.canUpgradeAcademy();
        base.Started();
    }

    protected override void IntakeArrived()
    {
        base.IntakeArrived();
        celebrating = true;
    }

    protected override void BeforeRebuild()
    {
        if (scroll != null) scrollOffset = scroll.Offset;
        // Closes the menu if its slot has been emptied or the youngster's time is over, since
        // there is then no card with menu dots for it to belong to.
        if (menuSlot?.player is not { } youngster || youngster.isAcademyOver()) menuSlot = null;
    }

    protected override void Build()
    {
        float w = root.Width, h = root.Height;
        // The level is held between 1 and MaxLevel. At level 3 a preview gives owned 3 and shown
        // 4; at the top level both stay the same.
        int owned = Math.Clamp(academy.currentLevel, 1, YouthAcademyRules.MaxLevel), shown = chosen.upgrading ? Math.Min(YouthAcademyRules.MaxLevel, owned + 1) : owned;
        var window = new Node("academy", root).Fill();
        window.Add(new Image { Color = SuperOverDraw.Page });
        var content = new Node("content", window).PlaceFromCorner(0, 0, w, h);
        scroll = PageList.Scroll(window, content);

        ground.BuildGround(content, w, ground.FullHeight(h), shown, chosen.upgrading, withGrip: true);
        float top = BuildLevelPanel(ground.Below, w, owned, shown);
        if (celebrating) top = BuildCelebration(ground.Below, w, top);
        // The heading is built first, as the inner call, and its end is where the roster starts.
        top = BuildRoster(ground.Below, w, BuildRosterHeading(ground.Below, w, top));
        ground.EndBelow(top);
        // Put back after EndBelow, when the content's end is settled.
        scroll.Offset = scrollOffset;
        // The menu comes last: menuTop is fresh only after the roster, and nodes added later to
        // the content would otherwise follow it.
        if (menuSlot is not { } slot) return;
        BuildOpenMenu(content, w, slot);
        RowMenu.Reveal(scroll);
    }

    private static float BuildCelebration(Node page, float w, float top)
    {
        var card = AcademyRows.Box("intake day", page, Side, top + 8, w - 2 * Side, 62, GoodNews);
        float room = card.Width - 26;
        SuperOverDraw.Words("title", card, "Intake day", 14, Color.White).Node.PlaceFromCorner(13, 12, room, 17);
        var line = SuperOverDraw.Label("line", card, IntakeRevealPopup.ArrivedLine(academy.currentIntake().Count) + " Open Intake to sign.", 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        bool wraps = line.TextWidth > room;
        // The 15 added to the card is the height of the second line of text.
        if (wraps) card.Height = 77;
        line.Node.PlaceFromCorner(13, 35, room, wraps ? 30 : 15);
        return top + 8 + card.Height;
    }

    /// <summary>
    /// Adds ground.Bottom because the menu hangs on the whole content, while menuTop counts from
    /// below the ground.
    /// </summary>
    private void BuildOpenMenu(Node page, float w, YouthAcademySlot slot) =>
        RowMenu.Open(page, w - Side - 2, ground.Bottom + menuTop, () => OpenMenu(null),
            new("Offer contract", "Academy/UI/offer-contract", () => Choose(offerContract)),
            new("Release", "Academy/UI/release", () => Choose(releaseYoungster)));

    private void OpenMenu(YouthAcademySlot? slot)
    {
        menuSlot = slot;
        Rebuild();
    }

    /// <summary>The menu goes at once: what was chosen may be called off again.</summary>
    private void Choose(Action<YouthAcademySlot> action)
    {
        // Taken before OpenMenu(null), which clears menuSlot.
        var slot = menuSlot!;
        OpenMenu(null);
        action(slot);
    }

    private void setMode(YouthAcademySlot slot, string mode)
    {
        // When the manager reports no change, there is nothing to save or redraw.
        if (!academy.setDevelopmentMode(slot, mode)) return;
        Save();
        Rebuild();
    }

    private static void offerContract(YouthAcademySlot slot)
    {
        if (slot.player is { } youngster) loadPlayerContractNegotitation(youngster.getPlayerOrGenerateIfNecessary());
    }

    private void releaseYoungster(YouthAcademySlot slot)
    {
        // An empty slot has nobody to release. Otherwise the overlay is given LetGo to run, so the
        // slot isn't emptied here.
        if (slot.player is not { } youngster) return;
        ReleasePlayerOverlay.ReleaseYoungster(youngster, () => LetGo(slot));
    }

    private void LetGo(YouthAcademySlot slot)
    {
        academy.releaseSlot(slot);
        Save();
        Rebuild();
    }

    private static void openIntake() => Scene.loadAdditive(Scene.YOUTH_CANDIDATES);

    private void Preview(bool on)
    {
        // `on` is a wish: the preview opens only if the academy can be upgraded. False closes it
        // in any case.
        chosen.upgrading = on && academy.canUpgradeAcademy();
        // A youngster's card may lie where the button was: the rest of a double click must not change how he is trained.
        Pointer.EndDoubleClick();
        // What would be new, or is being built, stands on the ground at the top.
        scroll!.Offset = 0;
        // Has to follow the reset of the offset, because BeforeRebuild copies the offset and Build
        // would bring back the old position.
        Rebuild();
    }

    public override void onClickBack()
    {
        // During a preview, back only ends the preview and the page stays open, so the back button
        // is reset for its next use.
        if (!chosen.upgrading) { base.onClickBack(); return; }
        Node.Find<DefaultBackButton>()!.resetAfterLocalAction();
        Preview(false);
    }

    protected override string getAssistantOverlayText() => CoachTips.Academy(game, CoachLines.Bubbles(CoachLines.AcademyGuide));

    /// <summary>A youngster who can be assessed or trained.</summary>
    protected override Node? getAssistantSubject()
    {
        if (root.Named("Mode assess")?.Parent is not { } card) return null;
        // Moves the list only by what is missing of the card, not to the top.
        scroll!.Offset += scroll.Missing(card, below: Pad);
        return card;
    }
}
