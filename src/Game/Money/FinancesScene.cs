/*
 * Shows the season's income and expenses as two tabs of rows, under a head with the balance the
 * season started with. Register has Build create all nodes before the page joins the root, so
 * Started and Step find their fields filled. Build makes one tab and one panel for each table of
 * lines, and Show switches between them by index. Step reads the bank again and writes the figures
 * of both tabs, the hidden one's too. The rows are made by FinancesRowPrefab, at the end.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>This season's money line by line.</summary>
public sealed class FinancesScene : SceneBaseBehavior, BackButtonInterface
{
    /// <summary>
    /// Name becomes the row's node name and Words its label. Amount is a function and not a number,
    /// so that Step can ask for the current figure each time.
    /// </summary>
    private readonly record struct Line(string Name, string Words, string Icon, Func<Bank, int> Amount);

    private const float Side = 12, HeadTall = 56, TabTall = 34, TabGap = 2, RowTall = 42, Gap = 8;

    /// <summary>
    /// One row each, in this order. The panel's height follows from the count, so a new line needs
    /// no other change here.
    /// </summary>
    private static readonly Line[] income =
    [
        new("stadiumIncome", "Gate and ground", "icons/main_menu_stadium", bank => bank.stadiumIncomeThisSeason),
        new("sponsorsIncome", "Sponsors", "icons/main_menu_sponsors", bank => bank.sponsorIncomeThisSeason),
        new("merchIncome", "Merchandise", "sprites/jersey_silhouette", bank => bank.merchIncomeThisSeason),
        new("prizeMoneyIncome", "Prize money", "icons/main_menu_objectives", bank => bank.prizeMoneyIncomeThisSeason),
        new("investmentsIncome", "Bonuses and the shop", "icons/main_menu_shop", bank => bank.investmentIncomeThisSeason),
        new("loanIncome", "Loans", LoansView.BankSprite, bank => bank.loanIncomeThisSeason),
        new("otherIncome", "Other", "icons/coins/cash_2", bank => bank.otherIncomeThisSeason),
    ];

    /// <summary>
    /// The bank counts spending as positive sums, so each line negates its own. The first joins two
    /// of them: 100,000 for contracts and 20,000 for released players show as -120,000.
    /// </summary>
    private static readonly Line[] expenses =
    [
        new("playerContractExpenditure", "Players", "icons/main_menu_squad", bank => -bank.playerContractExpenditureThisSeason - bank.releasedPlayerExpenditureThisSeason),
        new("stadiumUpgradeExpenditure", "Stadium", "icons/main_menu_stadium", bank => -bank.stadiumUpgradeExpenditureThisSeason),
        // The academy's levels are counted with the coaching places.
        new("trainingPacksExpenditure", "Training and academy", "icons/main_menu_training", bank => -bank.trainingPacksExpenditureThisSeason),
        new("loanExpenditure", "Loan repayments", LoansView.BankSprite, bank => -bank.loanPaymentsExpendiureThisSeason),
        new("otherExpenditure", "Other", "icons/coins/cash_2", bank => -bank.otherExpenditureThisSeason),
    ];

    /// <summary>
    /// A class, so that Show's write to tab lands in the very object that Scene.Kept returned.
    /// Started reads it back to open the page on that tab.
    /// </summary>
    private sealed class Choices { public int tab; }

    private readonly Choices chosen = Scene.Kept(() => new Choices());
    /// <summary>
    /// Pairs each row with its source. Panel fills the list for both tabs, and Step walks through
    /// it.
    /// </summary>
    private readonly List<(FinancesRowPrefab Row, Func<Bank, int> Amount)> figures = [];
    private readonly List<(Image Fill, Label Words)> tabs = [];
    private MoneyTextPrefab seasonStartBalance = null!;
    private VornMultiPanel multiPanel = null!;
    private Node investmentsButton = null!;

    public static void Register() => Pages.Register(Scene.FINANCES.name, () =>
    {
        var (root, column) = PageFrame.Build(Scene.FINANCES.name, SuperOverDraw.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        var page = new FinancesScene();
        page.Build(new Node("books", column).Fill(Side, FootBar.Height, Side, TopBannerPrefab.Height + Side));
        root.Add(page);
        return root;
    });

    public void onClickBack() => unloadActiveScene();
    public void onClickIncome() => Show(0);
    public void onClickExpenses() => Show(1);

    protected override string getAssistantOverlayText() => "Here's this season's money line by line, boss: Income is what's come in, Expenses what's gone out.";

    protected override void Started()
    {
        // The button leads to the investments, so it is hidden when that scene is already open in
        // the stack.
        if (Scene.isSceneLoadedInStack(Scene.INVESTMENTS)) investmentsButton.On = false;
        Show(chosen.tab);
    }

    protected override void Step()
    {
        var bank = game.bank;
        seasonStartBalance.number = bank.seasonStartingBalance;
        foreach (var (row, amount) in figures) row.money.number = amount(bank);
    }

    private void Show(int panel)
    {
        // The number is an index into both tabs and multiPanel.panels, which Panel fills in step:
        // 0 is income, 1 is expenses. Every tab is repainted, so the one chosen before loses its
        // look.
        chosen.tab = panel;
        multiPanel.enablePanel(panel);
        for (int i = 0; i < tabs.Count; i++) ChosenLook.Paint(tabs[i].Fill, i == panel, tabs[i].Words);
    }

    private void Build(Node books)
    {
        var head = Band("season start", books, 0, HeadTall);
        head.Add(new Image { Color = SuperOverDraw.Card, TakesTaps = false });
        SuperOverDraw.Words("title", head, "Season start", 10, VornColor.TEXT_FAINT, Align.UpperLeft).Node.Fill(Side, 0, 0, 10);
        // The inset on the right covers the button's margin of 12, its least width and another 12
        // between the two, so a long balance keeps clear of it.
        var start = SuperOverDraw.Name("seasonStartBalance", head, "", 18, Color.White, Align.UpperLeft).Node.Fill(Side, 0, 2 * Side + SlabButton.MinWidth(SlabButton.Size.Small), 25);
        seasonStartBalance = start.Add(new MoneyTextPrefab { isWhiteColor = true });
        investmentsButton = SuperOverDraw.Slab(head, "investmentsButton", OverlayStrings.NOT_ENOUGH_MONEY_BUTTON_YES, SlabButton.Size.Small, SlabLayout.Role.Go, loadInvestmentsAdditive);
        investmentsButton.Anchor = investmentsButton.Pivot = new(1, .5f);
        investmentsButton.Position = new(-Side, 0);

        // Has to exist before the two calls below, as Panel adds to its list. Their order matters
        // as well: income must come first, because onClickIncome shows panel 0.
        multiPanel = books.Add(new VornMultiPanel { animateOnStart = false });
        Panel(books, "Income", income, onClickIncome);
        Panel(books, "Expenses", expenses, onClickExpenses);
    }

    private void Panel(Node books, string words, Line[] lines, Action choose)
    {
        // The count before this tab is added is its own index: 0 in the first call, 1 in the
        // second.
        int at = tabs.Count;
        float top = HeadTall + Gap;
        // Band gives the full width; the anchors set next cut it to one half, which is why there
        // can be just two tabs. The offsets take 1 from the first tab's right side and 1 from the
        // second's left, which makes the gap of 2. Downwards a tab runs from 64 to 98.
        var tab = Band(words, books, top, TabTall);
        (tab.AnchorMin, tab.AnchorMax) = (new(at / 2f, 1), new((at + 1) / 2f, 1));
        (tab.OffsetMin, tab.OffsetMax) = (new(at * TabGap / 2, -top - TabTall), new((at - 1) * TabGap / 2, -top));
        var fill = tab.Add(new Image());
        tab.Add(new SButton { ShowsStates = false }).OnClick(choose);
        var label = SuperOverDraw.Words("words", tab, words, 14, Color.White, Align.MiddleCentre);
        label.Node.Fill();
        tabs.Add((fill, label));

        var panel = Band(words + " lines", books, top + TabTall + Gap, lines.Length * RowTall);
        panel.Add(new Image { Color = SuperOverDraw.Card, TakesTaps = false });
        multiPanel.panels.Add(panel.Add<FadeGroup>());
        for (int i = 0; i < lines.Length; i++)
        {
            // The first row gets no rule, as there is nothing above it to part it from.
            var row = FinancesRowPrefab.Create(Band(lines[i].Name, panel, i * RowTall, RowTall), lines[i].Icon, ruled: i > 0);
            // The 0 only holds the place until Step writes the real amount.
            row.Initialize(lines[i].Words, 0);
            figures.Add((row, lines[i].Amount));
        }
    }

    /// <summary>As wide as its parent.</summary>
    private static Node Band(string name, Node parent, float y, float height) =>
        new(name, parent) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, height), Position = new(0, -y) };
}

/// <summary>What something is called, and its money.</summary>
public sealed class FinancesRowPrefab : ProjectBaseBehavior
{
    /// <summary>
    /// A label starts at 12 + 20 + 10 = 42, past the icon, and stops 92 short of the right edge,
    /// which leaves 80 for the figure inside the margin. The figure's own box spans the whole row
    /// and is aligned right, so a sum wider than 80 runs into the label's space.
    /// </summary>
    private const float Side = 12, Icon = 20, Figure = 80;

    public Label label = null!;
    public MoneyTextPrefab money = null!;

    public static FinancesRowPrefab Create(Node row, string icon, bool ruled)
    {
        if (ruled) new Node("rule", row) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(0, 1), Position = default }
            .Add(new Image { Color = Palette.Rule, TakesTaps = false });
        new Node("icon", row) { Anchor = new(0, .5f), Growth = new(Icon), Position = new(Side + Icon / 2, 0) }
            .Add(new Image { Sprite = Prefabs.loadSprite(icon), KeepAspect = true, TakesTaps = false });
        var label = SuperOverDraw.Name("label", row, "", 14, Color.White, Align.MiddleLeft);
        label.Node.Fill(Side + Icon + 10, 0, Side + Figure, 0);
        var figure = SuperOverDraw.Words("money", row, "", 14, Color.White, Align.MiddleRight).Node.Fill(Side, 0, Side, 0);
        return row.Add(new FinancesRowPrefab { label = label, money = figure.Add<MoneyTextPrefab>() });
    }

    /// <summary>
    /// Sets both parts at once; the scene later changes the money alone.
    /// </summary>
    public void Initialize(string label, int money) => (this.label.Text, this.money.number) = (label, money);
}
