/*
 * Draws the level panel of the academy page and carries out the purchase of the next level.
 * BuildLevelPanel lays out the level cells and the three attributes, and adds the price and its
 * buttons while chosen.upgrading is set. The steppers and Cancel go through Preview, which changes
 * that flag and rebuilds the page. Confirm goes to buyUpgrade, which checks the level again before
 * any money moves.
 */
using Kestova.Career;
using Kestova.Engine;
using static Kestova.Screens.SuperOverDraw;

namespace Kestova.Screens;

// The academy's level: what it offers, what the next one would, and its price.
public sealed partial class YouthAcademyScene
{
    private const float CellGap = 1.95f, AttributesTop = 62, AttributeGap = 8, HelpRoom = 24, ButtonGap = 10;

    /// <summary>One of the three things that a level decides.</summary>
    private readonly record struct Attribute(string Name, string Now, string Next, Action? Help);

    /// <summary>
    /// `owned` and `shown` are equal unless an upgrade is previewed, when `shown` may be one
    /// higher. The panel starts at 0, so the height returned is also where the next part of the
    /// page begins.
    /// </summary>
    private float BuildLevelPanel(Node page, float w, int owned, int shown)
    {
        var panel = new Node("academy level", page).PlaceFromCorner(0, 0, w, 99.3f);
        // The row is at most 280 wide and centred. For w = 320, left is 20; while upgrading, the
        // cells take 184 from x = 68 to 252, which leaves 48 at each end for a stepper.
        float wide = MathF.Min(w - 20, 280), left = (w - wide) / 2;
        float cells = chosen.upgrading ? wide - 96 : SlabLayout.LevelCellsWidth(wide), start = left + (chosen.upgrading ? 48 : SlabLayout.LevelInset);
        // One gap is added before dividing because the last cell has none after it: N cells of
        // pitch - CellGap with N - 1 gaps between them fill `cells` exactly.
        float pitch = (cells + CellGap) / YouthAcademyRules.MaxLevel;
        for (int i = 0; i < YouthAcademyRules.MaxLevel; i++)
        {
            var cell = LevelCells.Add(panel, i, start + pitch * i, LevelCells.Top, pitch - CellGap, i < owned);
            // Stripes mark what is previewed but not owned. With owned 2 and shown 3, cells 0 and
            // 1 are filled and cell 2 is striped.
            if (i >= owned && i < shown) LevelCells.Stripe(cell, apart: 10, rises: true);
        }
        if (chosen.upgrading)
        {
            LevelCells.Stepper(panel, "one level less", "−", left, 8, () => Preview(false));
            // Has no action, as the preview goes no further than one level above the owned one.
            LevelCells.Stepper(panel, "one level more", "+", left + wide - 44, 8, null);
        }
        else SlabLayout.LevelUpgrade(panel, "preview academy upgrade", left, wide, LevelCells.Top, () => Preview(true)).Interactable = academy.canUpgradeAcademy();
        BuildAttributes(panel, w, owned, shown);
        if (chosen.upgrading) panel.Height = BuildPrice(panel, w, owned);
        return panel.Height;
    }

    private static void BuildAttributes(Node panel, float w, int owned, int shown)
    {
        Attribute[] attributes =
        [
            new("Places", YouthAcademyRules.LevelAt(owned).places.ToString(), YouthAcademyRules.LevelAt(shown).places.ToString(), null),
            new("Scouting", YouthAcademyRules.Scouting(owned).name, YouthAcademyRules.Scouting(shown).name,
                () => CoachSpeechOverlay.Explain("Scouting level", CoachLines.ScoutingLevel(academy.currentLevel))),
            new("Training", YouthAcademyRules.Training(owned).name, YouthAcademyRules.Training(shown).name,
                () => CoachSpeechOverlay.Explain("Training level", CoachLines.TrainingLevel(academy.currentLevel))),
        ];
        // The texts are made first and placed later, since the widths of all three columns depend
        // on how wide each text turns out.
        var cells = Array.ConvertAll(attributes, attribute =>
        {
            var cell = new Node(attribute.Name, panel);
            var name = Words("name", cell, attribute.Name.ToUpperInvariant(), 10, VornColor.TEXT_FAINT, Align.MiddleCentre);
            // Compares the displayed texts, so a value that reads the same at both levels gets
            // neither arrow nor gold.
            bool better = attribute.Next != attribute.Now;
            var value = Words("value", cell, better ? $"{attribute.Now} → {attribute.Next}" : attribute.Now, 14, better ? Gold : Color.White, Align.MiddleCentre);
            return (cell, name, value, wanted: MathF.Max(value.TextWidth, name.TextWidth + (attribute.Help == null ? 0 : HelpRoom)));
        });
        // The 42 is the margin of 13 on both sides and the two gaps of 8 between three columns.
        float[] widths = AttributeWidths(Array.ConvertAll(cells, cell => cell.wanted), w - 42);
        float x = 13;
        for (int i = 0; i < cells.Length; i++)
        {
            var (cell, name, value, _) = cells[i];
            float wide = widths[i], nameWide = name.TextWidth;
            cell.PlaceFromCorner(x, AttributesTop, wide, 34);
            bool helps = attributes[i].Help != null;
            // The name and its help button are centred together as one group, while the value
            // below is centred alone.
            float nameLeft = (wide - nameWide - (helps ? HelpRoom : 0)) / 2;
            name.Node.PlaceFromCorner(nameLeft, 1.8f, nameWide, 11.4f);
            value.Node.PlaceFromCorner(0, 16, wide, 17.3f);
            if (helps) HelpButton.CreateAt(cell, nameLeft + nameWide + 14, 7.5f, attributes[i].Help);
            x += wide + AttributeGap;
        }
    }

    /// <summary>Shares a width alike, but whoever wants more than his share gets what he wants.</summary>
    public static float[] AttributeWidths(float[] wanted, float free)
    {
        // A copy, so the caller's array stays as it was, and whoever drops out of the sharing
        // already has his wanted width. For wanted 50, 120, 60 and free 240 the first share is 80;
        // 120 drops out, the share becomes 60, and the result is 60, 120, 60.
        float[] widths = [.. wanted];
        var sharing = Enumerable.Range(0, wanted.Length).ToList();
        float share;
        // Each one who wants more leaves less for the others.
        do share = (free - widths.Where((_, i) => !sharing.Contains(i)).Sum()) / sharing.Count;
        while (sharing.RemoveAll(i => wanted[i] > share) > 0 && sharing.Count > 0);
        // If everybody dropped out there is nobody left here, and the widths are the wanted ones
        // even where they add up to more than `free`. The loop stops at that point, before it
        // would divide by zero.
        foreach (int i in sharing) widths[i] = share;
        return widths;
    }

    /// <summary>What the next level costs, what is short of it, and the buttons; returns where the panel ends.</summary>
    private float BuildPrice(Node panel, float w, int owned)
    {
        int cost = academy.getUpgradeCost(), balance = game.bank.balance;
        var name = Words("upgrade cost", panel, "Upgrade cost", 14, VornColor.TEXT_FAINT);
        var price = Words("price", panel, utils.getMoneyForDisplay(cost), 14, VornColor.PriceColour(cost, balance));
        float left = (w - name.TextWidth - 8 - price.TextWidth) / 2;
        name.Node.PlaceFromCorner(left, 109.3f, name.TextWidth + 1, 22.5f);
        price.Node.PlaceFromCorner(left + name.TextWidth + 8, 109.3f, price.TextWidth + 1, 22.5f);
        float y = 139.8f;
        // A balance equal to the cost is enough. With cost 500 and balance 320 the line asks for
        // 180 more and moves the buttons down by 23.
        if (cost > balance)
        {
            string need = $"Need {utils.getMoneyForDisplay(cost - balance)} more";
            Words("need", panel, need, 12, VornColor.TEXT_BAD, Align.MiddleCentre).Node.PlaceFromCorner(Side, y, w - 2 * Side, 15);
            y += 23;
        }
        float wide = MathF.Min(118, (w - 2 * Side - ButtonGap) / 2);
        // Slab reads y and `wide` at the moment of the call, so both buttons are made after the
        // shortage line has had its say on y.
        Slab("Cancel", SlabLayout.Role.Back, 0, () => Preview(false));
        ByHandOnly.Mark(Slab("Confirm upgrade", SlabLayout.Role.Go, wide + ButtonGap, () => buyUpgrade(owned)));
        return y + 48;

        Button Slab(string words, SlabLayout.Role role, float x, Action action)
        {
            var slab = SlabLayout.Create(panel, words, words, SlabButton.Size.Regular, role, action);
            slab.Node.PlaceFromCorner((w - 2 * wide - ButtonGap) / 2 + x, y + 7, wide, slab.Node.Height);
            return slab;
        }
    }

    /// <param name="expected">The level that the player was shown: a page that is out of date buys nothing.</param>
    private void buyUpgrade(int expected)
    {
        if (academy.currentLevel != expected || !academy.canUpgradeAcademy()) return;
        // Both are read before the upgrade: the slider needs the old reputation to show the
        // difference, and the cost belongs to the level being bought.
        int cost = academy.getUpgradeCost(), reputation = game.getReputation();
        game.bank.processTrainingUpgradedExpenditure(cost, () =>
        {
            academy.upgrade();
            game.sendOnYouthAcademyUpgraded();
            Save();
            ReputationChangeSlider.load(canvas, reputation, game.getReputation() - reputation);
            // Told of the build before Preview(false), because that call rebuilds the page with
            // the ground on it.
            ground.BeginBuildIn(expected);
            Preview(false);
            Payments.TellCash(UpgradeBuilders.CashAfter(ground.BuildShowing));
        }, () => YesNoOverlay.loadNotEnoughMoneyForPurchaseOverlay(this, cost));
    }
}
