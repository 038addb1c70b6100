using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>What the shop gives away, and what it swaps.</summary>
public sealed partial class InvestmentsScene
{
    private const float GiftHeight = 92, FootHeight = 28, TileHeight = 112, LineHeight = 18, ArtWidth = 52, ArtHeight = 42, Left = 12 + ArtWidth + 12;

    private Label? wheelLine;
    private (int Spins, string? Owed) wheelShown;

    private void ShowOffers()
    {
        offers.Clear();
        float width = wide - 2 * Side;
        DailyBonusInvestment.Create(Row("daily_bonus", GiftHeight), width);
        wheelLine = Gift(Row("wheel", GiftHeight), width, "Wheel of Fortune", "Spin the wheel", onClickWheelOfFortune, "investments/wheel_circle").Line;
        wheelShown = (-1, null);
        SayWheel();
        if (AdsSdk.Publisher != null) AdsInvestment.Create(Row("video", GiftHeight), width);
        if (DynamicInvestmentItem.Offered(game) is { } network) DynamicInvestmentItem.Create(Row("follow", GiftHeight), width, network, ShowOffers);

        SuperOverDraw.Words("words", Row("swap_line", LineHeight), "Swap coins for cash", 12, VornColor.TEXT_MUTED, Align.LowerLeft).Node.Fill();
        var row = Row("cash_offers", TileHeight);
        var swaps = InvestmentsBuyCashPrefab.Offers;
        float tile = (width - Gap * (swaps.Length - 1)) / swaps.Length;
        for (int i = 0; i < swaps.Length; i++) InvestmentsBuyCashPrefab.Create(row, swaps[i], (tile + Gap) * i, tile, TileHeight);
        BestValue(row, width);
        SlabLayout.FootSlabs(offers);
    }

    private Node Row(string name, float height)
    {
        var row = new Node(name, offers);
        row.Add(new LayoutItem { PreferredHeight = height, LeastHeight = height });
        return row;
    }

    private void SayWheel()
    {
        var wheel = game.wheelOfFortuneManager;
        // The game may have been left while the wheel turned: the last spin's prize is paid at the next look.
        (int Spins, string? Owed) now = (wheel.spinsLeft, wheel.pendingTrainingPack != null ? "A pack waits for its player" : wheel.pendingPrizeIndex != null ? "A prize waits for you" : null);
        if (wheelLine is not { Exists: true } || now == wheelShown) return;
        wheelShown = now;
        offers.Child("wheel")!.Child("card")!.Get<Button>()!.Interactable = now.Owed != null || now.Spins > 0;
        wheelLine.Text = now.Owed ?? (now.Spins == 0 ? "No spins left" : utils.countOf(now.Spins, "spin") + " left");
    }

    private void BestValue(Node row, float width)
    {
        var mark = SuperOverDraw.Place(new("best_value", row), width - 66, -7, 66, 16);
        mark.Add(new RoundedBox { Radius = 8, Color = VornColor.GOLD });
        SuperOverDraw.Words("words", mark, "Best value", 10, Palette.SignInk, Align.MiddleCentre).Node.Fill();
    }

    /// <summary>A card with a picture and two lines, whose foot says what a tap on it does.</summary>
    internal static (Node Art, Label Line, Label Foot) Gift(Node row, float width, string title, string foot, Action onTap, string? picture = null)
    {
        var card = SuperOverDraw.Fill("card", row, Palette.Card, 0, 0, width, GiftHeight);
        card.TakesTaps = true;
        var art = SuperOverDraw.Place(new("art", card.Node), 12, (GiftHeight - FootHeight - ArtHeight) / 2, ArtWidth, ArtHeight);
        if (picture != null) art.Add(new Image { Sprite = Prefabs.loadSprite(picture), KeepAspect = true, TakesTaps = false });
        float room = width - Left - 10;
        SuperOverDraw.Place(SuperOverDraw.Name("title", card.Node, title, 14, Color.White, Align.MiddleLeft).Node, Left, 13, room, 18);
        var line = SuperOverDraw.Name("line", card.Node, "", 12, VornColor.TEXT_MUTED, Align.MiddleLeft);
        SuperOverDraw.Place(line.Node, Left, 33, room, 16);
        var says = SuperOverDraw.Name("words", Foot(card.Node), foot, SlabButton.FontSize(SlabButton.Size.Regular), Color.White, Align.MiddleCentre);
        says.Node.Fill(4, 2, 4, 0);
        card.Node.Add(new SButton { Target = card }).OnClick(onTap);
        return (art, line, says);
    }

    /// <summary>The foot of a tile, which becomes a slab and sinks with it.</summary>
    internal static Node Foot(Node tile)
    {
        var foot = new Node("foot", tile).FootBand(0, FootHeight);
        foot.Add(new Image { Color = Palette.Action, TakesTaps = false });
        return foot;
    }
}
