/*
 * Builds the training ground's page in two forms from one method: the ordinary page with levels,
 * squad and row menu, and the preview of the next level with its price panel. BuildHome first has
 * the ground drawn, then hangs the rest into ground.Below and tells the ground with EndBelow how
 * tall that became. The preview leaves early, without a squad list.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// The ground, the levels that the club owns, and the players in coaching.
public sealed partial class TrainingScene
{
    private const float StripHeight = 52, CellGap = 2;
    private static readonly Color Badge = Color.Hex("#141414").WithAlpha(199 / 255f);

    private void BuildHome(float w, float h)
    {
        int owned = Model.getTrainingLevel();
        // At the highest level there is nothing to preview, so the Upgrade view falls back to the
        // ordinary page.
        bool preview = view == Upgrade && owned < Training.MAX_FACILITY_LEVEL;
        var window = new Node("training page", root).Fill();
        window.Add(new Image { Color = Page });
        var page = new Node("content", window).PlaceFromCorner(0, 0, w, h);
        rosterScroll = PageList.Scroll(window, page);

        float panel = preview ? UpgradePanelHeight() : StripHeight;
        ground.BuildGround(page, w, preview ? h - panel : ground.FullHeight(h), preview ? owned + 1 : owned, preview, withGrip: !preview);
        // Needs ground.Below, so BuildGround has to come first.
        var details = new Node("centre details", ground.Below).PlaceFromCorner(0, 0, w, panel);
        float width = MathF.Min(w - 20, 280), left = (w - width) / 2;
        if (preview)
        {
            AddBadge(owned + 1, w);
            BuildUpgradePanel(details, left, width, owned);
            ground.EndBelow(panel);
            // Where the list stood is still wanted.
            rosterScroll = null;
            return;
        }
        BuildLevels(details, left, width, owned);
        var host = new Node("players in coaching", ground.Below).PlaceFromCorner(0, panel, w, 0);
        // Starts at 0, as the height is known only once the rows are built.
        host.Height = BuildSquad(host, w);
        ground.EndBelow(panel + host.Height);
        rosterScroll.Offset = scrolled;
        if (menuPlayer == null) return;
        // Comes after the offset is restored, so that Reveal starts from where the list really
        // stands.
        BuildMenu(page, menuPlayer, w, ground.Bottom + panel);
        RowMenu.Reveal(rosterScroll);
    }

    private void AddBadge(int level, float w)
    {
        // Without a ground layer there is nothing to hang the badge on.
        if (ground.groundLayer == null) return;
        var badge = Fill("upgrade preview", ground.groundContent!, Badge, w - 112, ground.BarInset + 8, 102, 27).Node;
        Words("words", badge, "Preview · Level " + level, 12, Gold, Align.MiddleCentre, 5, 0, 92, 27);
    }

    private void BuildLevels(Node panel, float left, float width, int owned)
    {
        // Eight cells share what seven gaps leave: a width of 174 gives (174 - 14) / 8 = 20. With
        // 3 owned, cells 0 to 2 are filled.
        float cell = (SlabLayout.LevelCellsWidth(width) - 7 * CellGap) / 8;
        for (int i = 0; i < 8; i++) LevelCells.Add(panel, i, left + SlabLayout.LevelInset + (cell + CellGap) * i, LevelCells.Top, cell, i < owned);
        SlabLayout.LevelUpgrade(panel, "upgrade", left, width, LevelCells.Top, () => Go(Upgrade)).Interactable = owned < Training.MAX_FACILITY_LEVEL;
    }
}
