/*
 * Shows the price and gain of the next level and carries out the purchase. UpgradePanelHeight
 * reserves the room before BuildUpgradePanel fills it, so both must judge a lack of money alike.
 * The confirm button hands the level that was shown to PurchaseCentre, which checks it against the
 * model and then leaves the payment to the bank. What follows a purchase, from the new place to
 * the toast, hangs on the bank's first callback.
 */
using System.Collections;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// What the next coaching place brings and costs, under a picture of the ground as it would be.
public sealed partial class TrainingScene
{
    private const float PanelTop = 6, PanelBottom = 10, UpgradeRow = UpgradeRows.Height, NeedRow = 18;
    private static readonly Color UpgradePanel = Palette.Panel, UpgradeLine = Palette.Rule;

    /// <summary>
    /// Read afresh at each use, so a rebuilt panel shows the present money.
    /// </summary>
    private static int balance => GameManager.currentGame.bank.balance;

    /// <summary>
    /// The box is 225 tall, or 243 with the line for missing money; with the edges of 6 and 10 that
    /// makes 241 or 259.
    /// </summary>
    private static float UpgradePanelHeight() => PanelTop + (balance < Model.getExpansionCost() ? 225 + NeedRow : 225) + PanelBottom;

    private void BuildUpgradePanel(Node details, float left, float width, int owned)
    {
        int level = owned + 1, cost = Model.getExpansionCost();
        bool isShort = balance < cost;
        var box = Fill("upgrade", details, UpgradePanel, left, PanelTop, width, details.Height - PanelTop - PanelBottom).Node;
        Words("title", box, $"Level {owned} → {level}", 14, Color.White, Align.MiddleLeft, 10, 8, width - 20, 19);
        LevelCells.Stepper(box, "cancel preview", "−", 3, 24, () => Go(Home));
        // No action: the preview goes just one level ahead.
        LevelCells.Stepper(box, "preview next level", "+", width - 47, 24, null);
        // The cells are centred as a group: at width 280 a cell is 21.25 wide and the first starts
        // at (280 - 170 - 14) / 2 = 48.
        float cell = (width - 110) / 8, cells = (width - 8 * cell - 7 * CellGap) / 2;
        for (int i = 0; i < 8; i++)
        {
            var cellFill = LevelCells.Add(box, i, cells + (cell + CellGap) * i, 35, cell, i < owned);
            // Owned cells are filled and the one to be bought is striped: with 3 owned, that is
            // cell 3.
            if (i == owned) LevelCells.Stripe(cellFill, apart: 14, rises: false);
        }
        Fill("upgrade divider", box, Palette.UpgradeRule, 0, 66, width, 1);
        Words("places", box, "Coaching places", 14, Color.White, Align.MiddleLeft, 10, 67, width - 100, UpgradeRow);
        Words("places value", box, $"{owned} → {level}", 14, Gold, Align.MiddleRight, width - 100, 67, 90, UpgradeRow);
        Fill("row divider", box, UpgradeLine, 0, 102, width, 1);
        Words("cost", box, "Upgrade cost", 14, VornColor.TEXT_FAINT, Align.MiddleLeft, 10, 103, width - 110, UpgradeRow);
        Words("cost value", box, utils.getMoneyForDisplay(cost), 14, VornColor.PriceColour(cost, balance), Align.MiddleRight, width - 110, 103, 100, UpgradeRow);
        float row = 103 + UpgradeRow;
        if (isShort)
        {
            Words("need", box, $"Need {utils.getMoneyForDisplay(cost - balance)} more", 12, VornColor.TEXT_BAD, Align.MiddleRight, 10, 133, width - 20, 18);
            // The extra line pushes down all that follows, by the same NeedRow that the panel's
            // height allows for.
            row += NeedRow;
        }
        Fill("row divider", box, UpgradeLine, 0, row - 1, width, 1);
        var game = GameManager.currentGame;
        UpgradeRows.Reputation(box, row, width, game.getReputation(), game.getReputationAfter(Training.ReputationAt, owned, level));
        ByHandOnly.Mark(UpgradeRows.Choice(box, row + UpgradeRow + 23, width, () => Go(Home), "Confirm upgrade", "Confirm upgrade", () => PurchaseCentre(owned)));
    }

    /// <param name="expected">The number of places that the player was shown: a page that is out of date buys nothing.</param>
    private void PurchaseCentre(int expected)
    {
        // Also stops a second confirmation from the same page once the level has risen.
        if (Model.getTrainingLevel() != expected || expected >= Training.MAX_FACILITY_LEVEL) return;
        // Asked again rather than taken from the panel, and before AddPlace changes the level.
        int cost = Model.getExpansionCost();
        GameManager.currentGame.bank.processTrainingUpgradedExpenditure(cost, () =>
        {
            // The place must be added before Save, or the saved game would lack it.
            Model.AddPlace();
            GameManager.currentGame.sendOnTrainingFacilityUpgraded();
            Save();
            // Must precede the two lines below that read ground.BuildShowing to time the cash and
            // the toast.
            ground.BeginBuildIn(expected);
            Go(Home);
            Payments.TellCash(UpgradeBuilders.CashAfter(ground.BuildShowing));
            Run(ToastAfterBuild($"Level {expected + 1} complete · New coaching place ready"));
        }, () => YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(this, cost));
    }

    private IEnumerator ToastAfterBuild(string message)
    {
        // Counted in real seconds, so the message keeps its delay whatever the game's time scale.
        yield return Wait.RealSeconds(UpgradeBuilders.ToastAfter(ground.BuildShowing));
        ShowTrainingToast(message);
    }
}
