using System.Globalization;
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>
/// Coins swapped for club cash. A coin is worth more wherever only coins can pay: 10 of them keep the best man of a newly
/// founded club for two more seasons, which costs it 93,000 at the table. Nothing sells coins for cash, so no way leads round in a circle.
/// </summary>
public sealed class InvestmentsBuyCashPrefab : ProjectBaseBehavior
{
    public readonly record struct Offer(int Coins, int Cash, string Art);

    public static readonly Offer[] Offers =
    [
        new(10, 25_000, "icons/coins/pile_small"),
        new(20, 55_000, "icons/coins/pile_med"),
        new(50, 150_000, "icons/coins/pile_large"),
    ];

    private const string LogKey = "redeem_cash";

    private Offer offer;
    private Label price = null!;
    private int purse = -1;

    public static InvestmentsBuyCashPrefab Create(Node row, Offer offer, float x, float width, float height)
    {
        var tile = SuperOverDraw.Fill("cash_" + offer.Coins.ToString(CultureInfo.InvariantCulture), row, Palette.Card, x, 0, width, height);
        tile.TakesTaps = true;
        SuperOverDraw.Place(new("art", tile.Node), 8, 12, width - 16, 40).Add(new Image { Sprite = Prefabs.loadSprite(offer.Art), KeepAspect = true, TakesTaps = false });
        var cash = SuperOverDraw.Name("cash", tile.Node, utils.getMoneyForDisplay(offer.Cash), 14, VornColor.TEXT_GOOD, Align.MiddleCentre);
        SuperOverDraw.Place(cash.Node, 2, 58, width - 4, 18);
        var face = new Node("face", InvestmentsScene.Foot(tile.Node)).Fill(bottom: 2);
        face.Add(new RowGroup { Spacing = 4, Align = Align.MiddleCentre });
        int size = SlabButton.FontSize(SlabButton.Size.Regular);
        var price = SlabLayout.CoinLabel("price", face, "", size, Color.White);
        YouthAcademyUIFactory.Icon("coin", face, "icons/coins/coin", size + 1);
        var swap = tile.Node.Add(new InvestmentsBuyCashPrefab { offer = offer, price = price });
        ByHandOnly.Mark(tile.Node.Add(new SButton { Target = tile }).OnClick(swap.onClickBuy));
        return swap;
    }

    protected override void Step()
    {
        if (game.coinManager.coins is var coins && coins == purse) return;
        purse = coins;
        price.Text = SlabLayout.Price(offer.Coins.ToString(CultureInfo.InvariantCulture), offer.Coins, coins);
    }

    public void onClickBuy() => PurchaseWithCoinsOverlay.instantPurchaseBypassOverlay(offer.Coins, LogKey, () =>
    {
        game.bank.processInvestmentIncome(offer.Cash);
        Payments.TellCash(0);
    }, CoinsWant.Of("icons/coins/pile_med", "swap them for " + utils.getMoneyForDisplay(offer.Cash)));
}
