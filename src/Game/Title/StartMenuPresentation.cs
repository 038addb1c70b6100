/*
 * Lays out the title page and keeps it current. Build makes the nodes from back to front, hands
 * the controls to the save slot and subscribes to BeforeDrawing. From then on LateStep looks twice
 * a second for a changed career and passes it to the card and the crowd, while BeforeRender lays
 * the page out again when its size or safe area has changed. The page sets its own frame rate
 * while it is switched on and gives the earlier one back afterwards. Until Build has set root the
 * other hooks have nothing to work on, hence their null tests.
 */
using System.Numerics;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The look of the title page: the stadium by night with its crowd, the game's name, and below them the saved
/// career with the way into it. What is visible and what the controls do is the save slot's business.
/// </summary>
public sealed partial class StartMenuPresentation : Component
{
    /// <summary>
    /// TitleWidth is the two words and the gap between them: 122.927 + 8 + 144. NewGameY is
    /// LinkHeight and a gap of 6, so the button stands clear of the restore link.
    /// </summary>
    public const float MenuShadeHeight = 256, TitleShadeHeight = 200, MenuHeight = 186, MenuMaxWidth = 293, CardPadding = 10, CardRowGap = 8, PrimaryRowGap = 6,
        DeleteWidth = 48, CardGap = 12, LinkHeight = 44, NewGameY = 50, CrestSize = 44, IdentityGap = 10, FormSquare = 10, FormGap = 4, StatsGap = 12,
        NextGap = 8, OpponentCrestSize = 22, WordsUnderTitle = 6, TitleWidth = 274.927f, TitleHeight = 30;
    public const int Rate = 30;
    public const string ResumeMatch = "Resume match";

    /// <summary>What the button says that opens the saved career.</summary>
    public static string WayInto(StartMenuCareerCard? card) => card is { live: true } ? ResumeMatch : "Continue";

    public static readonly float PrimaryHeight = SlabButton.Height(SlabButton.Size.Large);

    private static readonly Color shadeOfNight = Color.Hex("#141916"), warm = BackupClashPopup.PillText, pillFill = BackupClashPopup.PillFill;

    /// <summary>Stands for the crowd of a player who has no career yet.</summary>
    private static readonly object NewPlayer = new();

    private readonly List<Texture> owned = [];
    private Node root = null!, title = null!, menu = null!, media = null!, glare = null!;
    private QovSaveGameSlot slot = null!;
    private StartMenuCards cards = null!;
    private object? cardsShown;
    private double nextSummaryRefresh;
    private bool layoutValid, ownsFrameRateLimit;
    private Vector2 lastRootSize, lastScreenSize;
    private Rect lastSafeArea;
    private int frameRateBefore;

    /// <summary>What the crowd spells just now; none while nobody is there.</summary>
    public StartMenuCardDesigns.Design? Spelled => cards.Showing;

    public void Build(QovSaveGameSlot existingSlot)
    {
        slot = existingSlot;
        YouthAcademyUIFactory.UseDesignCanvas(Node.Get<Canvas>());
        YouthAcademyUIFactory.ClearToPageColour(Palette.Page);
        root = Rect("Stadium start menu", Node).Fill();
        root.Add<RectClip>();

        media = Rect("Stadium at night", root);
        var stadium = Rect("Stadium", media).Fill().Add(new TextureView { TakesTaps = false });
        var night = media.Add(new StartMenuNight());
        night.Setup(stadium);
        cards = night.LayerUnderFlashes("Crowd's cards").Add(new StartMenuCards());
        cards.Begin();
        if (!Stage.InPlay || ReducedMotion.Enabled) { night.Still(); cards.Still(); }

        Shade("Title shading", top: true);
        night.Glare(glare = Rect("Floodlights", root));
        Shade("Menu shading", top: false);
        title = Rect("Title", root);
        title.Anchor = title.Pivot = new(.5f, 1);
        title.Size = new(TitleWidth, TitleHeight);
        Word("First word", 0, 122.927f, new(52, 282, 504, 123));
        Word("Second word", 130.927f, 144, new(52, 159, 504, 105));

        menu = Rect("Menu", root);
        menu.AnchorMin = default;
        menu.AnchorMax = new(1, 0);
        menu.Pivot = new(.5f, 0);
        slot.buttons = menu.Add<FadeGroup>();

        var returning = Rect("Returning career", menu).Fill();
        slot.continueButton = returning;
        BuildCareerCard(returning);
        var primary = SlabLayout.Create(returning, "Continue", "Continue", SlabButton.Size.Large, SlabLayout.Role.Go, slot.continueGame);
        // The left inset of 54 leaves room for the bin button.
        AnchorBottom(primary.Node, 0, PrimaryHeight, DeleteWidth + PrimaryRowGap);
        continueLabel = primary.Node.Find<Label>(withOff: true)!;
        BuildDeleteButton(returning);

        var fresh = SlabLayout.Create(menu, "New game", "New game", SlabButton.Size.Large, SlabLayout.Role.Go, slot.newGame);
        AnchorBottom(fresh.Node, NewGameY, PrimaryHeight);
        slot.newGameButton = fresh.Node;
        var restore = Secondary("Restore save", menu, slot.restoreGame);
        AnchorBottom(restore, 0, LinkHeight);
        slot.returningUserButton = restore.Add<ReturningUserButton>();

        var loading = Rect("Loading", root);
        loading.Anchor = new(.5f, 0);
        loading.Size = new(200, 44);
        loading.Position = new(0, 126);
        slot.loadingBar = loading.Add<FadeGroup>();
        Rect("ball", loading).Place(100 - 14.4f, 6.2f - 14.4f, 28.8f, 28.8f).Add<LoadingBall>();
        var waiting = Label("waiting_for", loading, "Loading your saves", 12, VornColor.TEXT_MUTED);
        waiting.Node.Place(-30, 26, 260, 20);

        // LateStep applies a card when it differs from shownCard, which starts as null. Without
        // this line a player who has no career would keep an empty card on the page.
        summary.On = false;
        Stage.BeforeDrawing += BeforeRender;
        // SwitchedOn skips this while root is null, so it is made up for here; if the rate is
        // already set, the call does nothing.
        ApplyFrameRate();
        LayoutIfChanged();
    }

    // ---- life ---------------------------------------------------------------------------------------

    protected override void SwitchedOn()
    {
        layoutValid = false;
        if (root != null) ApplyFrameRate();
    }

    protected override void SwitchedOff() => RestoreFrameRate();

    protected override void Destroyed()
    {
        // The event would otherwise go on calling a destroyed page.
        Stage.BeforeDrawing -= BeforeRender;
        RestoreFrameRate();
        foreach (var texture in owned) texture.Dispose();
    }

    private void BeforeRender() { if (root != null && IsRunning) LayoutIfChanged(); }

    /// <summary>The show is made for 30 frames a second; whoever sets another rate meanwhile keeps it.</summary>
    private void ApplyFrameRate()
    {
        // A second call would store 30 as the rate to go back to, and the real one would be lost.
        if (ownsFrameRateLimit) return;
        frameRateBefore = Stage.TargetFrameRate;
        ownsFrameRateLimit = true;
        Stage.TargetFrameRate = Rate;
    }

    private void RestoreFrameRate()
    {
        if (!ownsFrameRateLimit) return;
        ownsFrameRateLimit = false;
        if (Stage.TargetFrameRate == Rate) Stage.TargetFrameRate = frameRateBefore;
    }

    protected override void LateStep()
    {
        if (root == null || StageClock.RealTime < nextSummaryRefresh) return;
        nextSummaryRefresh = StageClock.RealTime + .5;
        bool returning = slot.continueButton!.OnInTree;
        if (returning) SaveGameAppStateDefinition.definition.RefreshMenuPreload();
        var card = returning ? StartMenuCareerCard.Preloaded() : null;
        if (card != shownCard) ApplyCareerCard(card);
        // Three cases: a card, the marker for a new player, or null while neither button is on the
        // page. The next line compares references, so a new card object counts as a change even if
        // its contents are equal.
        object? key = card ?? (slot.newGameButton!.OnInTree ? NewPlayer : null);
        if (key == cardsShown) return;
        cardsShown = key;
        cards.Show(key == NewPlayer
            ? StartMenuCardDesigns.ForNewPlayer(new SeededRandom((int)StageClock.TickCount), 6)
            : StartMenuCardDesigns.For(card));
    }

    // ---- layout ---------------------------------------------------------------------------------------

    private void LayoutIfChanged()
    {
        var size = root.Size;
        // Runs before each drawing, so an unchanged page leaves here. Root sizes less than .00001
        // apart count as equal.
        if (layoutValid && Vector2.DistanceSquared(size, lastRootSize) < 1e-10f && lastScreenSize == Stage.AreaSize && lastSafeArea == Stage.SafeArea) return;
        (layoutValid, lastRootSize, lastScreenSize, lastSafeArea) = (true, size, Stage.AreaSize, Stage.SafeArea);
        var (screen, safe) = (Stage.AreaSize, Stage.SafeArea);
        // Canvas units in a screen pixel: 360 units across 1080 pixels give 1/3.
        float unit = size.X / MathF.Max(1, screen.X);
        // Screen heights count upwards, so screen.Y - safe.Top is the strip lost at the top. 90
        // pixels at 1/3 give 30 + 12 = 42, which beats the least margin of 36.
        float top = MathF.Max(36, unit * (screen.Y - safe.Top) + 12);
        title.Position = new(0, -top);
        float left = MathF.Max(22, unit * safe.x + 12), right = MathF.Max(22, unit * (screen.X - safe.Right) + 12);
        // Shrinks the title but does not enlarge it: a page 300 wide with margins of 22 gives 256
        // / 274.927, about .93.
        float scale = MathF.Min(1, (size.X - left - right) / TitleWidth);
        title.Scale = new(scale);
        // Width beyond 293 is split between both sides. At 400 with margins of 22, extra is 31.5
        // and the menu stays 293 wide.
        float extra = MathF.Max(0, size.X - left - right - MenuMaxWidth) / 2, bottom = MathF.Max(24, unit * safe.y + 12);
        menu.OffsetMin = new(left + extra, bottom);
        menu.OffsetMax = new(-(right + extra), bottom + MenuHeight);
        // Must come before the glare copies this frame and before TitleCoversWords, as both read
        // where media lies.
        FrameNight(media, size.X, size.Y);
        (glare.Pivot, glare.Size, glare.Position) = (media.Pivot, media.Size, media.Position);
        // The title's lower edge less a gap of 6, in root's own coordinates. For a root 640 high
        // with its pivot in the middle and top = 42: 320 - 42 - 30 - 6 = 242.
        float foot = size.Y + root.Rect.y - top - TitleHeight * scale - WordsUnderTitle;
        cards.WordsBelow(StartMenuCards.TitleCoversWords(media, foot));
        // Name and hook are fitted to the menu's width, so the card follows once the menu has its
        // new offsets.
        if (shownCard != null) ApplyCareerCard(shownCard);
    }

    /// <summary>Shows the stadium so that the stand fills a portrait page. The pivot may lie anywhere.</summary>
    private static void FrameNight(Node media, float viewWidth, float viewHeight)
    {
        const float frameWidth = 1080, frameHeight = 1920, near = 1.65f, lift = .05f;
        // The larger ratio makes the frame cover the view both ways, then near enlarges it. 360 by
        // 640 gives 1/3 * 1.65 = .55.
        float s = MathF.Max(viewWidth / frameWidth, viewHeight / frameHeight) * near;
        media.Size = new(StartMenuCards.CropWidth * s, StartMenuCards.CropHeight * s);
        // Brings the middle of the 1080 by 1920 frame to the middle of the view, raised by a
        // twentieth of the view's height. The last term allows for the pivot: zero at (.5, .5),
        // minus half the size at (0, 0).
        media.Position = new Vector2(
            s * (StartMenuCards.CropWidth / 2f + StartMenuCards.CropLeft - frameWidth / 2),
            lift * viewHeight - s * (StartMenuCards.CropHeight / 2f + StartMenuCards.CropTop - frameHeight / 2))
            + (media.Pivot - new Vector2(.5f)) * media.Size;
    }
}
