using System.Collections;
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// What the next coaching place brings and costs, under a picture of the ground as it would be.
public sealed partial class TrainingScene
{
    private const float PanelTop = 6, PanelBottom = 10, UpgradeRow = 36, NeedRow = 18, Actions = 50;
    private static readonly Color UpgradePanel = Palette.Panel, UpgradeLine = Palette.Rule;

    private static int balance => GameManager.currentGame.bank.balance;

    private static float UpgradePanelHeight() => PanelTop + (balance < Model.getExpansionCost() ? 225 + NeedRow : 225) + PanelBottom;

    private void BuildUpgradePanel(Node details, float left, float width, int owned)
    {
        int level = owned + 1, cost = Model.getExpansionCost();
        bool isShort = balance < cost;
        var box = Fill("upgrade", details, UpgradePanel, left, PanelTop, width, details.Height - PanelTop - PanelBottom).Node;
        Words("title", box, $"Level {owned} → {level}", 14, Color.White, Align.MiddleLeft, 10, 8, width - 20, 19);
        LevelCells.Stepper(box, "cancel preview", "−", 3, 24, () => Go(Home));
        LevelCells.Stepper(box, "preview next level", "+", width - 47, 24, null);
        float cell = (width - 110) / 8, cells = (width - 8 * cell - 7 * CellGap) / 2;
        for (int i = 0; i < 8; i++)
        {
            var cellFill = LevelCells.Add(box, i, cells + (cell + CellGap) * i, 35, cell, i < owned);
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
            row += NeedRow;
        }
        Fill("row divider", box, UpgradeLine, 0, row - 1, width, 1);
        ReputationRow(box, row, width, owned, level);
        ActionsRow(box, row + UpgradeRow, width, owned);
    }

    private static void ReputationRow(Node box, float row, float width, int owned, int level)
    {
        int now = GameManager.currentGame.getReputation(), after = ReputationAfterUpgrade(now, owned, level);
        var value = Words("reputation value", box, now == after ? $"{now}" : $"{now} → {after}", 14, now == after ? Color.White : Gold, Align.MiddleRight, width - 100, row, 90, UpgradeRow);
        Words("reputation", box, "Reputation", 14, Color.White, Align.MiddleLeft, 10, row + 2, width - 110, 19);
        float room = width - 28 - value.TextWidth;
        YouthAcademyUIFactory.FitLine(Words("what it brings", box, "More fans and better players in the Market", 10, VornColor.TEXT_FAINT, Align.MiddleLeft, 10, row + 20, room, 14), room);
    }

    /// <summary>The club's reputation once the centre has another place.</summary>
    public static int ReputationAfterUpgrade(int reputation, int owned, int level) =>
        owned >= level ? reputation : reputation - Training.ReputationAt(owned) + Training.ReputationAt(level);

    private void ActionsRow(Node box, float y, float width, int owned)
    {
        float half = (width - 30) / 2;
        var size = half >= SlabButton.MinWidth(SlabButton.Size.Regular) ? SlabButton.Size.Regular : SlabButton.Size.Small;
        y += (Actions - SlabButton.Height(size)) / 2 - 2;
        Half("cancel", "Cancel", SlabLayout.Role.Back, 10, () => Go(Home));
        ByHandOnly.Mark(Half("confirm", "Confirm upgrade", SlabLayout.Role.Go, half + 20, () => PurchaseCentre(owned)).Get<Button>()!);

        Node Half(string name, string words, SlabLayout.Role role, float x, Action action) =>
            Place(Slab(box, name, words, size, role, action), x, y, half, SlabButton.Height(size));
    }

    /// <param name="expected">The number of places that the player was shown: a page that is out of date buys nothing.</param>
    private void PurchaseCentre(int expected)
    {
        if (Model.getTrainingLevel() != expected || expected >= Training.MAX_FACILITY_LEVEL) return;
        int cost = Model.getExpansionCost();
        GameManager.currentGame.bank.processTrainingUpgradedExpenditure(cost, () =>
        {
            Model.AddPlace();
            GameManager.currentGame.sendOnTrainingFacilityUpgraded();
            Save();
            ground.BeginBuildIn(expected);
            Go(Home);
            Run(ToastAfterBuild($"Level {expected + 1} complete · New coaching place ready"));
        }, () => YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(this, cost));
    }

    private IEnumerator ToastAfterBuild(string message)
    {
        yield return Wait.RealSeconds(UpgradeBuilders.ToastAfter(ground.BuildShowing));
        ShowTrainingToast(message);
    }
}
