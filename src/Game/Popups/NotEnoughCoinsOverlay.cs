/*
 * Shows a popup, laid out wholly in code, when coins fall short of a price. Show puts a dimmed
 * root on the canvas and hands Build to MakePanel, which runs it at once and again whenever the
 * page's width changes. Build therefore makes every node afresh from the same cost, coins and
 * want, stacking picture, price chip, two lines of text and buttons from the top down. Both
 * buttons end in close, which removes the popup and, for the second, goes on to the shop.
 */
using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>Says how many coins are missing, with a picture of what they were wanted for.</summary>
public sealed class NotEnoughCoinsOverlay : Overlay
{
    /// <summary>
    /// The To... values are gaps between rows. The picture starts at 18 + 22 + 14 = 54 and ends at
    /// 118, the coins held stand at 126 and the line at 151; with one line of 16 the buttons begin
    /// at 183.
    /// </summary>
    private const float PadTop = 18, PadSide = 12, PadBottom = 16, TitleHeight = 22, ToArt = 14, ArtBox = 64, Badge = 56, ArtHeight = 48, PackFront = 44,
        ChipHeight = 20, ChipCoin = 16, ChipPadLeft = 3, ChipPadRight = 7, ChipGap = 3, ChipOut = 26, ChipUnder = 2, ChipRing = 2,
        ToHave = 8, HaveHeight = 15, ToLine = 10, LineHeight = 16, LineWidest = 262, ToButtons = 16;
    private const string DefaultArt = "icons/coins/stack";
    private static readonly Color ChipFace = Color.Grey(60), Price = Color.Bytes(247, 255, 85);

    private Button? cancel, getCoins;

    /// <summary>
    /// Build replaces these nodes and the buttons at another page width, so a reference kept from
    /// before then points to a destroyed one.
    /// </summary>
    public Node Panel { get; private set; } = null!;
    public Node Picture { get; private set; } = null!;
    public Node Chip { get; private set; } = null!;
    public Label Have { get; private set; } = null!;
    public Label Line { get; private set; } = null!;
    public Button CancelButton => cancel!;
    public Button GetCoinsButton => getCoins!;

    public override Button? AndroidBackWayOut() => cancel is { IsRunning: true, Interactable: true } ? cancel : null;

    /// <summary>The career asks for this popup when its coins don't cover a purchase.</summary>
    public static void Register() => ClubScreens.NotEnoughCoins = (cost, want, retry) => YesNoOverlay.loadNotEnoughCoinsForPurchaseOverlay(cost, want, retry);

    public static NotEnoughCoinsOverlay load(int cost, int have, CoinsWant? want, Action? retry) => Show(GameManager.canvas, cost, have, want, retry);

    /// <param name="retry">The purchase again; the player starts it anew once he has the coins.</param>
    public static NotEnoughCoinsOverlay Show(Node canvas, int cost, int have, CoinsWant? want, Action? retry)
    {
        var root = new Node("not_enough_coins", canvas).Fill();
        try
        {
            root.Add(new Image { Color = SuperOverDraw.Dim });
            var popup = root.Add<NotEnoughCoinsOverlay>();
            popup.MakePanel(() => popup.Build(cost, have, want));
            return popup;
        }
        catch
        {
            // If building fails, the half-made root must go, or its dimming would stay over the
            // page.
            root.Destroy();
            throw;
        }
    }

    public static string HaveLine(int coins) => $"You have {coins} {(coins == 1 ? "coin" : "coins")}";

    /// <summary>
    /// With 5 missing it reads "Get 5 more coins.", with 1 "Get 1 more coin."; if want.after has
    /// words, they take the place of the noun, after "and".
    /// </summary>
    public static string LineFor(int shortBy, CoinsWant? want) =>
        $"Get {shortBy} more{(!string.IsNullOrEmpty(want?.after) ? " and " + want.after : shortBy == 1 ? " coin" : " coins")}.";

    private void Build(int cost, int have, CoinsWant? want)
    {
        // A page 337 wide or wider gives 309, one of 300 gives 272.
        float a = PopupWidth.For(Node.Parent);
        // The name matters: MakePanel finds the old panel by it, and PopupEntrance the one to
        // move. The height of 300 is replaced once the rows are known.
        Panel = new Node(PopupEntrance.PanelName, Node) { Growth = new(a, 300) };
        Panel.Add(new RoundedBox { Radius = 10, Color = SuperOverDraw.PanelFill, TakesTaps = true });

        title = SuperOverDraw.Label("title", Panel, OverlayStrings.NOT_ENOUGH_COINS_TITLE, 18, VornColor.TEXT_BAD, Align.MiddleCentre);
        title.Wrap = false;
        title.Bold = true;
        SuperOverDraw.Place(title.Node, PadSide, PadTop, a - 2 * PadSide, TitleHeight);

        float artTop = PadTop + TitleHeight + ToArt, artBottom = artTop + ArtBox;
        Picture = picture(want, (a - ArtBox) / 2, artTop);
        // The chip hangs on the picture's lower right corner, 26 beyond its side and 2 below its
        // foot.
        Chip = chip(cost, (a + ArtBox) / 2 + ChipOut, artBottom + ChipUnder);

        float haveTop = artBottom + ToHave, lineTop = haveTop + HaveHeight + ToLine;
        Have = SuperOverDraw.Label("have", Panel, HaveLine(have), 12, VornColor.TEXT_MUTED, Align.MiddleCentre);
        SuperOverDraw.Place(Have.Node, PadSide, haveTop, a - 2 * PadSide, HaveHeight);
        // At least 1, so that the line never asks for 0 or fewer coins, even if have covers the
        // cost.
        Line = SuperOverDraw.Label("line", Panel, LineFor(Math.Max(1, cost - have), want), 12, Palette.Paper, Align.MiddleCentre);
        // The height is measured at the width the line will get, so wrapped words push the buttons
        // down.
        float w = MathF.Min(a - 2 * PadSide, LineWidest), h = MathF.Max(LineHeight, SuperOverDraw.Height(Line, w));
        SuperOverDraw.Place(Line.Node, (a - w) / 2, lineTop, w, h);

        cancel = SlabLayout.Create(Panel, "cancel_button", OverlayStrings.NOT_ENOUGH_COINS_BUTTON_NO, SlabButton.Size.Regular, SlabLayout.Role.Back, () => close(false));
        getCoins = SlabLayout.Create(Panel, "get_coins_button", OverlayStrings.NOT_ENOUGH_COINS_BUTTON_YES, SlabButton.Size.Regular, SlabLayout.Role.Go, () => close(true));
        float slab = SlabButton.Height(SlabButton.Size.Regular), top = lineTop + h + ToButtons;
        // Both buttons take the wider one's width, up to half of what three side gaps leave: (309
        // - 36) / 2 = 136.5. At that limit left comes to 12, the side gap itself.
        float f = MathF.Min(MathF.Max(cancel.Node.Width, getCoins.Node.Width), (a - 3 * PadSide) / 2), left = (a - (2 * f + PadSide)) / 2;
        SuperOverDraw.Place(cancel.Node, left, top, f, slab);
        SuperOverDraw.Place(getCoins.Node, left + f + PadSide, top, f, slab);
        Panel.Height = top + slab + PadBottom;
        // Only now is there a panel for it to find and hide. On a later Build it returns the
        // entrance already there, so the new panel doesn't settle in again.
        PopupEntrance.Attach(Node);
    }

    private Node picture(CoinsWant? want, float x, float y)
    {
        // The first thing that want names wins: player, pack, attribute, then its art or the
        // default stack.
        if (want?.player is { } player) return SuperOverDraw.Avatar("face", Panel, player, player.team ?? _PlayerTeam, x, y, ArtBox, AvatarMood.None);
        if (want?.pack is { } pack)
            return AttributePackLook.MakePile(Panel, pack, PackFront, x + (ArtBox - AttributePackLook.PileWidth(PackFront)) / 2, y + (ArtBox - PackFront) / 2, SuperOverDraw.PanelFill).Root;
        if (want?.attribute is { } attribute)
            return SuperOverDraw.Place(AttributeBadge.Create(Panel, attribute, Badge).Node, x + (ArtBox - Badge) / 2, y + (ArtBox - Badge) / 2, Badge, Badge);
        var sprite = Prefabs.loadSprite(want?.art ?? DefaultArt);
        // Height stays 48 and width follows the sprite: 50 by 100 gives 24, while 200 by 100 would
        // give 96 and is held to 64. Without a sprite the space is a square of 48.
        float width = sprite == null ? ArtHeight : MathF.Min(ArtHeight * sprite.NaturalSize.X / sprite.NaturalSize.Y, ArtBox);
        var art = SuperOverDraw.Place(SuperOverDraw.Rect("art", Panel), x + (ArtBox - width) / 2, y + ArtBox - ArtHeight, width, ArtHeight);
        art.Add(new Image { Sprite = sprite, KeepAspect = true, TakesTaps = false });
        return art;
    }

    private Node chip(int cost, float right, float bottom)
    {
        var root = SuperOverDraw.Rect("price_chip", Panel);
        // The ring is made first to lie under the face, in the panel's colour made opaque, so it
        // parts the chip from the picture. Both get their size below, once the price is measured.
        Node ring = pill("ring", SuperOverDraw.PanelFill.WithAlpha(1)), face = pill("face", ChipFace);
        SuperOverDraw.Place(SuperOverDraw.Rect("coin", root), ChipPadLeft, (ChipHeight - ChipCoin) / 2, ChipCoin, ChipCoin)
            .Add(new Image { Sprite = Prefabs.loadSprite("icons/coins/coin"), KeepAspect = true, TakesTaps = false });
        var price = SuperOverDraw.Label("price", root, cost.ToString(), 12, Price, Align.MiddleLeft);
        price.Wrap = false;
        // A price 20.4 wide is rounded up to 21, and the chip becomes 21 + 22 + 7 = 50 wide. It
        // grows to the left, since its right edge is given.
        float before = ChipPadLeft + ChipCoin + ChipGap, words = MathF.Ceiling(price.TextWidth), c = words + before + ChipPadRight;
        SuperOverDraw.Place(price.Node, before, 0, words, ChipHeight);
        SuperOverDraw.Place(root, right - c, bottom - ChipHeight, c, ChipHeight);
        SuperOverDraw.Place(face, 0, 0, c, ChipHeight);
        SuperOverDraw.Place(ring, -ChipRing, -ChipRing, c + 2 * ChipRing, ChipHeight + 2 * ChipRing);
        return root;

        Node pill(string name, Color colour) { var node = SuperOverDraw.Rect(name, root); node.Add(StadiumPillGraphic.Plain(colour)); return node; }
    }

    private void close(bool shop)
    {
        // A second tap in the same frame must neither be logged nor open the shop; the check in
        // Leave would stop neither.
        if (!Exists) return;
        VornAnalytics.logClick(LogKeys.CLICK_OVERLAY, nameof(NotEnoughCoinsOverlay), shop);
        Leave();
        if (shop) InvestmentsScene.GetMore();
    }
}
