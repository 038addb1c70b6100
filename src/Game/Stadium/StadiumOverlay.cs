using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Asks whether a stand shall grow by a block: how many seats, for how much, and what the club has.</summary>
public sealed class StadiumOverlay : YesNoOverlay
{
    public const string TEMPLATE = "prefabs/UI/Overlay/stadium_overlay";

    public Label addedCapacity = null!;
    public MoneyTextPrefab cost = null!, bankBalance = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = PopupTemplates.YesNo<StadiumOverlay>();
        var popup = root.Get<StadiumOverlay>()!;
        popup.title!.Text = "Build the next block?";
        float y = 48;
        popup.addedCapacity = Row("New seats");
        popup.cost = Row("Cost").Node.Add(new MoneyTextPrefab { isWhiteColor = true });
        popup.bankBalance = Row("Club cash").Node.Add(new MoneyTextPrefab { isWhiteColor = true });
        popup.title.Node.Parent!.Height = y + 58;
        return root;

        Label Row(string name)
        {
            var row = new Node(name, popup.title.Node.Parent!) { AnchorMin = new(0, 1), AnchorMax = new(1, 1), Pivot = new(.5f, 1), Growth = new(-40, 22), Position = new(0, -y) };
            SuperOverDraw.Words("name", row, name, 14, VornColor.TEXT_MUTED).Node.Fill();
            var value = SuperOverDraw.Words("value", row, "", 14, Color.White, Align.MiddleRight);
            value.Node.Fill();
            y += 24;
            return value;
        }
    });

    public static YesNoOverlay load(Action yesCallback, int cost, int addedCapacity)
    {
        var popup = Prefabs.loadOverlay<StadiumOverlay>(TEMPLATE);
        popup.Initialize(null, null, yesCallback, null);
        popup.addedCapacity.Text = $"{addedCapacity}";
        (popup.cost.number, popup.bankBalance.number) = (cost, popup.game.bankBalance);
        popup.Fit(() => SlabLayout.FitPair(popup.noButton, popup.yesButton, PopupWidth.Inner(popup.Node.Parent)));
        return popup;
    }
}

/// <summary>What a ticket costs. The fans decide it, so that both buttons rest.</summary>
public sealed class TicketPricePrefab : ProjectBaseBehavior
{
    public const string TEMPLATE = "prefabs/stadium/ticket_price";

    public MoneyTextPrefab ticketPrice = null!;
    public Button incrementButton = null!, decrementButton = null!;

    public static void Register() => Templates.Register(TEMPLATE, () =>
    {
        var root = new Node("ticket_price") { Growth = new(160, 30) };
        var price = SuperOverDraw.Words("price", root, "", 14, Color.White, Align.MiddleCentre);
        price.Node.Fill(40, 0, 40, 0);
        root.Add(new TicketPricePrefab { ticketPrice = price.Node.Add(new MoneyTextPrefab { isWhiteColor = true }), decrementButton = Step("−", 0), incrementButton = Step("+", 130) });
        return root;

        Button Step(string sign, float x)
        {
            var disc = SuperOverDraw.Disc(sign, root, x + 15, 15, 26, Palette.Quiet);
            SuperOverDraw.Words("sign", disc.Node, sign, 18, Color.White, Align.MiddleCentre).Node.Fill();
            return disc.Node.Add(new SButton { Interactable = false });
        }
    });

    protected override void Step() => ticketPrice.number = game.stadium.TicketPrice;
}
