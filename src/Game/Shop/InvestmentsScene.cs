using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// The club's shop. Its first tab tops up the cash and gives away what the day brings (InvestmentsScene.Offers.cs), the
/// others sell for coins what makes players better.
/// </summary>
public sealed partial class InvestmentsScene : SceneBaseBehavior, BackButtonInterface
{
    private const float Side = 10, Gap = 8, TabsTop = TopBannerPrefab.Height + PurseBlob.Height + Gap, PanelsTop = TabsTop + TogglePrefab.MODERN_TAB_HEIGHT + 4;
    private const int Offers = 0;
    private static readonly string[] titles = ["Offers", "Training", AttributePackLook.Tab];

    private sealed class Choices { public int tab; }

    private VornToggle toggle = null!;
    private VornMultiPanel panels = null!;
    private Node offers = null!;
    private float wide;

    public static void Register() => Pages.Register(Scene.INVESTMENTS.name, Build);

    private static Node Build()
    {
        var (root, column) = PageFrame.Build(Scene.INVESTMENTS.name, Palette.Page);
        TopBannerPrefab.Add(column);
        FootBar.Add(column);
        var shop = new InvestmentsScene();
        var purse = new Node("purse", column).Band(TopBannerPrefab.Height, PurseBlob.Height, Side, Side);
        purse.Add(new RowGroup { Spacing = Gap, StretchesHeight = true });
        PurseBlob.Cash(purse, shop.loadFinancesLandingScene).Node.Add(new LayoutItem { FlexibleWidth = 3 });
        PurseBlob.Coins(purse, null).Node.Add(new LayoutItem { FlexibleWidth = 2 });

        var chosen = Scene.Kept(() => new Choices { tab = Offers });
        shop.toggle = VornToggle.Create(column, titles, tab => shop.panels.enablePanel(chosen.tab = tab), chosen.tab, tabWidth: 74);
        shop.toggle.Node.Anchor = new(.5f, 1);
        shop.toggle.Node.Pivot = new(.5f, 1);
        shop.toggle.Node.Position = new(0, -TabsTop);
        var area = new Node("panels", column).Fill(bottom: FootBar.Height, top: PanelsTop);
        shop.panels = area.Add(new VornMultiPanel { animateOnStart = false });
        foreach (string title in titles)
        {
            var panel = new Node(title.ToLowerInvariant(), area).Fill();
            shop.panels.panels.Add(panel.Add<FadeGroup>());
        }
        shop.offers = PageList.Add(shop.panels.panels[Offers].Node, top: 0, bottom: 0, gap: Gap).Node;
        TrainingPackRefreshPrefab.AddTo(shop.panels.panels[1].Node);
        AttributePackShopTab.AddTo(shop.panels.panels[2].Node);
        shop.panels.enablePanel(chosen.tab);
        root.Add(shop);
        return root;
    }

    /// <summary>For whoever is short of cash or coins. In the shop itself it leads from what is sold to what is given away.</summary>
    public static void GetMore() { if (Scene.currentScene == Scene.INVESTMENTS) Scene.loadInPlace(Scene.INVESTMENTS); else Scene.loadAdditive(Scene.INVESTMENTS); }

    protected override string getAssistantOverlayText() => Assistant.INVESTMENTS;

    public void onClickBack() => unloadActiveScene();

    public void onClickWheelOfFortune() => WheelOfFortuneOverlay.load();

    protected override void LateStep()
    {
        SayWheel();
        if (offers.Width == wide) return;
        wide = offers.Width;
        ShowOffers();
    }
}
