/*
 * Supplies the texts for packs and builds a pack's row in the shop. MakeRow puts a clear button
 * over the whole card and a price button on its right, both with the same action, then fits the
 * title and subtitle between the pile and the price. The Row it returns keeps the parts, so that
 * Afford can rewrite the price when the coins change.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

// What a pack says of itself, and its row in the shop.
public static partial class AttributePackLook
{
    public const string Tab = "Packs", PickAPlayer = "Pick a player", Ok = "OK", Open = "Open", Cancel = "Cancel";
    public const float RowWidth = 250, RowHeight = 76;
    private const float RowPad = 10, RowGap = 10, Front = 40, NameHeight = 17, SubHeight = 30, WordsGap = 3, PriceWidth = 56, PriceCoinGap = 3, PricePad = 8;

    public sealed record Row(AttributePack Pack, Node Root, Pile Picture, Label Title, Label Sub, Label PriceText, Button Price, Button Whole);

    public static string Sub(AttributePack pack) => $"A surprise\n{pack.key} attribute";

    /// <summary>
    /// No-break spaces keep the example's title together on one line. The line break before the
    /// last sentence also means that PackPopup.Line does not shrink this text.
    /// </summary>
    public static string What(AttributePack pack, PlayerAttribute? example) => (example == null ? $"A surprise {pack.key} attribute"
        : "A surprise attribute, like " + BannerPlayerAttributesConfig.Title(example).Replace(' ', '\u00A0')) + ".\nYou pick the player who gets it.";

    public static string Line(AttributePack pack) => $"A {pack.key} attribute for one of your players.";
    public static string OwedLine(PlayerAttribute attribute) => $"Pick who gets {BannerPlayerAttributesConfig.Title(attribute)}.";
    public static string WaitsLine(PlayerAttribute attribute) => $"Pick who gets {BannerPlayerAttributesConfig.Title(attribute)} on the main menu.";

    public static Row MakeRow(Node parent, AttributePack pack, float x, float y, float width, Action onTap)
    {
        var fill = SuperOverDraw.Fill(pack.key + "_pack", parent, Palette.Card, x, y, width, RowHeight);
        fill.TakesTaps = true;
        var root = fill.Node;
        // A tap anywhere is a tap on the price.
        var whole = new Node("whole", root).Fill().Add(new SButton { ShowsStates = false });
        whole.Node.Add(new Image { Color = Color.Clear });
        whole.OnClick(onTap);
        // The pile is centred in height, at (76 - 40) / 2 = 18, and its ring takes the card's
        // colour.
        var pile = MakePile(root, pack, Front, RowPad, (RowHeight - Front) / 2, Palette.Card);

        int size = SlabButton.FontSize(SlabButton.Size.Small);
        float height = SlabButton.Height(SlabButton.Size.Small);
        var price = SlabLayout.Create(root, "price_button", AttributePack.Cost.ToString(), SlabButton.Size.Small, SlabLayout.Role.Go, onTap);
        // The button's own label is the pattern for the price: its text, colour and vertical place
        // are copied to the new face. It is then switched off, or the price would show twice.
        var word = price.Node.Find<Label>(withOff: true)!;
        var face = new Node("face", price.Node).Fill();
        (face.OffsetMin, face.OffsetMax) = (new(0, word.Node.OffsetMin.Y), new(0, word.Node.OffsetMax.Y));
        face.Add(new RowGroup { Spacing = PriceCoinGap, Align = Align.MiddleCentre });
        var priceText = SlabLayout.CoinLabel("price", face, word.Text, size, word.Color);
        YouthAcademyUIFactory.Icon("coin", face, "icons/coins/coin", size);
        word.Node.On = false;
        // The coin is as wide as the font size. With text 30.2 wide and a size of 14 this gives 31
        // + 3 + 14 + 16 = 64; short prices stay at 56.
        float buttonWidth = MathF.Max(PriceWidth, MathF.Ceiling(priceText.TextWidth) + PriceCoinGap + size + 2 * PricePad);
        SuperOverDraw.Place(price.Node, width - RowPad - buttonWidth, (RowHeight - height) / 2, buttonWidth, height);

        // With the usual width of 250, a pile of 68 and a price of 56, the words start at 88 and
        // have 86 of room. The block of title and subtitle is centred, so it starts at 13.
        float left = RowPad + pile.Width + RowGap, room = width - RowPad - buttonWidth - RowGap - left, top = (RowHeight - NameHeight - WordsGap - SubHeight) / 2;
        var title = SuperOverDraw.Name("title", root, pack.name, 14, Color.White, Align.MiddleLeft);
        SuperOverDraw.Place(title.Node, left, top, room, NameHeight);
        var sub = SuperOverDraw.Label("sub", root, Sub(pack), 12, VornColor.TEXT_MUTED, Align.UpperLeft);
        // The text brings its own break, and SubHeight is meant for those two lines, so no further
        // wrapping is wanted.
        sub.Wrap = false;
        SuperOverDraw.Place(sub.Node, left, top + NameHeight + WordsGap, room, SubHeight);
        return new(pack, root, pile, title, sub, priceText, price, whole);
    }

    /// <summary>The price turns red while the coins don't reach.</summary>
    public static void Afford(Row? row, int coins) { if (row?.PriceText is { Exists: true } price) price.Text = SlabLayout.Price(AttributePack.Cost.ToString(), AttributePack.Cost, coins); }
}
