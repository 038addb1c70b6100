using System.Globalization;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// The levels of the ground: what stands, what would come next or later, and the payment for the next one.
public sealed partial class StadiumScene
{
    private const float RestHeight = 192, HomeHeight = 132, StepHeight = 175, WidestPanel = 280, FloodlightsOnReturn = .6f, FloodlightsAfterCash = 2.5f;
    private static Sprite? stripe;

    /// <summary>The level on show that the club doesn't own yet, 0 for none.</summary>
    private int proposedLevel;

    private bool stepFade, steppedBack, quietLoad;

    /// <summary>Only the next level can be bought; those beyond it are there to dream of.</summary>
    private bool LookingAhead => proposedLevel > ground.level + 1;

    private float PreviewHeight => StepHeight + (LookingAhead ? 0 : HomeHeight) + 10;

    private int ReputationAfter => game.getReputationAfter(Stadium.ReputationAt, ground.level, proposedLevel);

    private static string N0(int number) => number.ToString("N0", CultureInfo.CurrentCulture);

    // ---- the panel ------------------------------------------------------------------------------

    private void BuildStadium(float width)
    {
        float wide = MathF.Min(width - 20, WidestPanel), left = (width - wide) / 2;
        if (proposedLevel == 0)
        {
            ShowCells(controls!, left + SlabLayout.LevelInset, 19, SlabLayout.LevelCellsWidth(wide));
            SlabLayout.LevelUpgrade(controls!, "Preview stadium upgrade", left, wide, 19, PreviewUpgrade).Interactable = ground.level < Stadium.MAX_STADIUM_SIZE;
            HomeRows(Panel(left, 52, wide, HomeHeight), wide);
            return;
        }
        var box = Panel(left, 6, wide, PreviewHeight - 10);
        // Above what steps through the levels, so that its buttons stand still while the ground grows into this place.
        if (!LookingAhead)
        {
            HomeRows(box, wide);
            box = new Node("Step", box).Place(0, HomeHeight, wide, StepHeight);
            SuperOverDraw.Fill("Step divider", box, Line, 0, 0, wide, 1);
        }
        Words("Owned level", box, $"Level {ground.level} → {proposedLevel}", 14, Color.White, Align.MiddleLeft, 10, 8, wide - 20, 19);
        LevelCells.Stepper(box, LookingAhead ? "Preview level below" : "Return to current stadium", "−", 3, 24, PreviewLevelBelow);
        ShowCells(box, 48, 35, wide - 96);
        LevelCells.Stepper(box, "Preview stadium upgrade", "+", wide - 47, 24, proposedLevel < Stadium.MAX_STADIUM_SIZE ? PreviewUpgrade : null);
        SuperOverDraw.Fill("Upgrade divider", box, Palette.UpgradeRule, 0, 67, wide, 1);
        if (LookingAhead) BuildAhead(box, wide); else BuildNext(box, wide);
    }

    private Node Panel(float x, float y, float width, float height) => SuperOverDraw.Fill("Stadium attributes", controls!, PanelColor, x, y, width, height).Node;

    private void BuildNext(Node box, float wide)
    {
        int cost = StadiumTransactions.UpgradeCost(ground.level);
        Words("Upgrade cost label", box, "Upgrade cost", 14, Muted, Align.MiddleLeft, 10, 71, wide - 99, 24);
        Words("Upgrade cost", box, utils.getMoneyForDisplay(cost), 14, VornColor.PriceColour(cost, game.bankBalance), Align.MiddleRight, wide - 94, 71, 84, 24);
        ReputationRow(box, 95, wide);
        var confirm = UpgradeRows.Choice(box, 150, wide, CancelUpgrade, "Confirm upgrade", "Confirm upgrade", ConfirmUpgrade);
        confirm.Interactable = !stadiumView.IsAwaited;
        ByHandOnly.Mark(confirm);
    }

    private void BuildAhead(Node box, float wide)
    {
        int owned = ground.level;
        Words("Ladder cost label", box, $"Levels {owned + 1} to {proposedLevel}", 14, Muted, Align.MiddleLeft, 10, 71, wide - 99, 24);
        Words("Ladder cost", box, utils.getMoneyForDisplay(StadiumTransactions.UpgradeCostTo(owned, proposedLevel)), 14, Color.White, Align.MiddleRight, wide - 94, 71, 84, 24);
        Words("Seats", box, Change(StadiumCrowd.Seats(owned), StadiumCrowd.Seats(proposedLevel), N0) + " seats", 12, Amber, Align.MiddleRight, wide - 170, 8, 160, 19);
        ReputationRow(box, 95, wide);
        UpgradeRows.Choice(box, 150, wide, CancelUpgrade, "Back to next level", $"Back to level {owned + 1}", PreviewNextLevel);
    }

    private void ReputationRow(Node box, float y, float wide)
    {
        SuperOverDraw.Fill("Reputation divider", box, Line, 0, y, wide, 1);
        UpgradeRows.Reputation(box, y, wide, game.getReputation(), ReputationAfter);
    }

    /// <summary>Ten cells, green up to the owned level, striped up to the one on show. They lie on whole pixels.</summary>
    private void ShowCells(Node parent, float x, float y, float room)
    {
        float scale = root.WorldScale.X, gap = MathF.Round(2 * scale) / scale, each = MathF.Round(scale * (room - 9 * gap) / 10) / scale;
        float left = x + (room - 10 * each - 9 * gap) / 2;
        for (int i = 0; i < Stadium.MAX_STADIUM_SIZE; i++)
        {
            var cell = LevelCells.Add(parent, i, left + (gap + each) * i, y, each, i < ground.level);
            if (i >= ground.level && i < proposedLevel) (cell.Sprite, cell.Form, cell.Color) = (stripe ??= Stripes(12, BadgeAmber, Color.Hex("#A77725")), ImageForm.Tiled, Color.White);
        }
    }

    /// <summary>Diagonal bands, each half the tile wide.</summary>
    private static Sprite Stripes(int size, Color a, Color b)
    {
        var pixels = new byte[size * size * 4];
        for (int i = 0; i < size * size; i++)
        {
            Color32 colour = (i % size + i / size) % size < size / 2 ? a : b;
            (pixels[4 * i], pixels[4 * i + 1], pixels[4 * i + 2], pixels[4 * i + 3]) = (colour.r, colour.g, colour.b, 255);
        }
        var tile = Texture.FromPixels(size, size, pixels);
        tile.Wrap = TextureWrap.Repeat;
        return new(tile);
    }

    // ---- looking ahead ----------------------------------------------------------------------------

    private void PreviewUpgrade()
    {
        if (Math.Max(ground.level, proposedLevel) >= Stadium.MAX_STADIUM_SIZE) return;
        if (proposedLevel > 0) { StepPreview(proposedLevel + 1); return; }
        (quietLoad, proposedLevel) = (false, ground.level + 1);
        Rebuild();
    }

    private void PreviewLevelBelow() { if (LookingAhead) StepPreview(proposedLevel - 1); else CancelUpgrade(); }

    private void PreviewNextLevel()
    {
        StepPreview(ground.level + 1);
        // "Confirm upgrade" lies there now.
        Pointer.EndDoubleClick();
    }

    private void StepPreview(int level)
    {
        (quietLoad, stepFade, steppedBack, proposedLevel) = (true, true, level < proposedLevel, level);
        Rebuild();
    }

    private void CancelUpgrade()
    {
        (quietLoad, proposedLevel) = (false, 0);
        Rebuild();
    }

    // ---- paying ---------------------------------------------------------------------------------

    private void ConfirmUpgrade()
    {
        int from = ground.level;
        if (proposedLevel != from + 1 || stadiumView.IsLoading) return;
        if (!HandleFacilityPurchase(this, StadiumTransactions.Upgrade(ground, game.bank, proposedLevel), StadiumTransactions.UpgradeCost(from))) return;
        proposedLevel = 0;
        EndFitting();
        stadiumView.BuildIn(from);
        float cash = UpgradeBuilders.CashAfter(stadiumView.IsBuildingIn);
        Payments.TellCash(cash);
        Announce(this, from);
        Rebuild();
        if (!FloodlightsPopup.PutsUpLights(from, ground.level)) return;
        FloodlightsPopup.Owe(ground);
        FloodlightsPopup.ShowAfter(this, cash + FloodlightsAfterCash);
    }

    /// <summary>Tells of the level that was just bought.</summary>
    /// <param name="from">The level before.</param>
    public static void Announce(ProjectBaseBehavior host, int from)
    {
        var game = host.game;
        VornAnalytics.logEvent(LogKeys.EVENT_STADIUM_UPGRADE, game.stadium.level.ToString(CultureInfo.InvariantCulture));
        ConstructSound.Play();
        game.sendOnStadiumUpgraded();
        int change = Stadium.ReputationAt(game.stadium.level) - Stadium.ReputationAt(from);
        ReputationChangeSlider.load(host.canvas, game.getReputation() - change, change);
    }

    /// <summary>False when nothing was bought; then the player hears what is missing.</summary>
    public static bool HandleFacilityPurchase(ProjectBaseBehavior host, StadiumTransactions.Result result, int cost)
    {
        if (result == StadiumTransactions.Result.InsufficientFunds) YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(host, cost);
        return result == StadiumTransactions.Result.Purchased;
    }
}
