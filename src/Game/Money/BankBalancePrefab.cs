/*
 * Builds the pill that shows the bank balance, and works out beforehand how wide it will be.
 * Create lines up the icon, the number and the plus in one row, hooks up the tap and only then
 * adds the component to the root. From then on Step copies the career's balance and the plus's
 * visibility into the nodes, and a tap on the plus opens the investments.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The club's cash on a dark pill. Its plus leads to the shop.</summary>
public sealed class BankBalancePrefab : ProjectBaseBehavior
{
    public const float Height = 26;

    /// <summary>
    /// WidthFor adds these up: 9 + 18 + 6 before the number and 6 + 18 + 5 after it make 62 plus
    /// the number's width. The row in Create must use the same values, or callers reserve the wrong
    /// room.
    /// </summary>
    private const float Icon = 18, Plus = 18, Cross = 8, Gap = 6, Before = 9, After = 5;
    private const int FontSize = 14;

    public MoneyTextPrefab moneyPrefab = null!;
    public bool showPlusButton;
    private Node plusButton = null!;

    /// <summary>How wide it is with its plus.</summary>
    public static float WidthFor(int balance) => Before + Icon + Gap + MathF.Ceiling(Typesetter.Width(utils.getMoneyForDisplay(balance), FontSize)) + Gap + Plus + After;

    /// <summary>As wide as its amount needs.</summary>
    public static BankBalancePrefab Create(Node parent, bool showPlusButton)
    {
        var root = new Node("bank_balance", parent) { Growth = new(90, Height) };
        root.Add(new RoundedBox { Radius = 99, Color = Color.Grey(30, 200) });
        root.Add(new RowGroup { Spacing = Gap, Padding = new(Before, 0, After, 0), Align = Align.MiddleLeft });
        root.Add(new Fitter { Width = true, Height = false });
        YouthAcademyUIFactory.Icon("cash", root, "icons/coins/cash", Icon);
        var number = new Node("number", root);
        number.Write("", FontSize, Color.White);
        var chip = new BankBalancePrefab { moneyPrefab = number.Add<MoneyTextPrefab>(), showPlusButton = showPlusButton, plusButton = new("plus", root) };
        chip.plusButton.Add(new LayoutItem { PreferredWidth = Plus, PreferredHeight = Plus });
        chip.plusButton.Add(new RoundedBox { Radius = 99, Color = SlabLayout.Go, TakesTaps = true });
        // A cross turned by 45 degrees reads as a plus. It takes no taps itself, so they are left
        // to the button it sits on.
        new Node("cross", chip.plusButton) { Growth = new(Cross), Turn = 45 }.Add(new Image { Sprite = Prefabs.loadSprite("icons/Cancel Bold"), KeepAspect = true, TakesTaps = false });
        chip.plusButton.Add<SButton>().OnClick(chip.onClick);
        return root.Add(chip);
    }

    public void onClick() => loadInvestmentsAdditive();

    protected override void Created() => Step();

    protected override void Step()
    {
        plusButton.On = showPlusButton;
        moneyPrefab.number = GameManager.career.bankBalance;
    }
}
