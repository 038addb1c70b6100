using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

public sealed partial class TransferMarketView
{
    public const int MostSales = 3;
    private const float SaleTopTall = 64, BidTall = 37, SaleFoot = 42, SlabLip = 3;

    /// <summary>Somebody whom the user has just put up for sale: for a second the clubs think about it.</summary>
    private Player? pending;

    public void Listed(Player player)
    {
        pending = ReducedMotion.Enabled ? null : player;
        MarkForLayout();
        // It outlives the page's own motions, which end whenever it is laid out.
        if (pending != null) Tween.After(1, () => { if (pending == player) { pending = null; MarkForLayout(); } }).RealTime().BoundTo(Node);
    }

    public static List<TransferSale> Sales(Game? game) => [.. game?.transferMarket?.sales.Where(sale => TransferMarket.PlayerOf(game, sale) != null) ?? []];

    /// <summary>The highest first.</summary>
    public static List<TransferBid> BidsOn(Game? game, TransferSale? sale) =>
        sale == null ? [] : [.. sale.bids.Where(bid => TransferMarket.Club(game, bid.club) != null).OrderByDescending(bid => bid.amount)];

    private void DrawSales(float width, float height)
    {
        var sales = Sales(game);
        float inner = width - 2 * Side, button = SlabButton.Height(SlabButton.Size.Small), foot = height - 12 - button;
        if (sales.Count == 0)
        {
            EmptyListCard.ShowAt(column, Side, ListTop, inner, "main_menu_squad", "Nobody up for sale", "Clubs can bid as soon as you list a player.", "List a player", page.ListAPlayer);
            return;
        }
        var scroll = Scroll("sales", ListTop, width, foot - 8 - ListTop, out var cards);
        float y = 0;
        foreach (var sale in sales) y += SaleCard(cards, sale, Side, y, inner, inSummary: false) + 8;
        scroll.Content.Place(0, 0, width, y - 8);

        var add = SlabLayout.Create(column, "list_a_player", "List a player", SlabButton.Size.Small, SlabLayout.Role.Go, page.ListAPlayer);
        float wide = add.Node.Width;
        add.Node.Place(width - Side - wide, foot, wide, button);
        add.Interactable = sales.Count < MostSales;
        SuperOverDraw.Name("for_sale", column, $"{sales.Count} of {MostSales} for sale", 12, Muted, Align.MiddleLeft).Node.Place(Side, foot, inner - wide - 8, button - SlabLip);
    }

    /// <summary>One of the user's players with the bids for him. Returns its height.</summary>
    /// <param name="inSummary">The window is shutting: he can't be kept any more.</param>
    private float SaleCard(Node parent, TransferSale sale, float x, float y, float width, bool inSummary)
    {
        var player = TransferMarket.PlayerOf(game, sale)!;
        var bids = BidsOn(game, sale);
        bool thinks = pending == player, war = !thinks && bids.Count >= 2, hasFoot = war || !inSummary || bids.Count == 0;
        int rows = thinks ? 1 : bids.Count;
        float footTop = SaleTopTall + BidTall * rows, height = footTop + (hasFoot ? SaleFoot : 0);
        var card = SuperOverDraw.Fill("sale " + player.name, parent, Palette.Card, x, y, width, height).Node;
        SaleTop(card, player, width);
        if (thinks)
        {
            SuperOverDraw.Fill("divider", card, Palette.Rule, 0, SaleTopTall, width, 1);
            Dots(new Node("thinking", card).Place(0, SaleTopTall + 1, width, BidTall - 1), 15, BidTall / 2);
        }
        else
            for (int i = 0; i < bids.Count; i++) BidRow(card, sale, bids[i], SaleTopTall + BidTall * i, width);
        if (hasFoot) SaleEnd(card, player, sale, footTop, width, inSummary, war, thinks ? null : bids.Count);
        return height;
    }

    private void SaleTop(Node card, Player player, float width)
    {
        var him = new Node("him", card).Place(0, 0, width, SaleTopTall);
        Tap(him, () => page.OpenProfile(player));
        bool isUnhappy = player.unhappinessTimeLeft > 0;
        var face = new Node("face", him).Place(6, 8, 60, 56);
        face.Add<RectClip>();
        SuperOverDraw.Avatar("avatar", face, player, game!.playerTeam, 4, 6, 52, isUnhappy ? AvatarMood.Gutted : AvatarMood.None);
        SuperOverDraw.Gauge("rating", him, player.getOVR(), 42, 32, 24);
        SuperOverDraw.Picture("flag", him, player.profile.nationality.getFlagSprite(), RowWords, 15.5f, 15);
        var name = SuperOverDraw.Words("name", him, "", 14, Color.White);
        NameFit.Fit(name, player.name, null, width - Right - 95 - (isUnhappy ? 36 : 0), 14);
        float room = Wide(name);
        name.Node.Place(95, 12, room, 22);
        if (isUnhappy) AttributeBadge.CreateStatus(him, new BannerUnhappyConfig(player, player.unhappinessTimeLeft), 22, ring: Palette.Card, pipSize: 14).Node.Place(95 + room + 8, 12, 22, 22);
        SuperOverDraw.Picture("role_icon", him, player.role.sprite, RowWords, 37, MarkSize);
        SuperOverDraw.Name("role", him, $"{player.age} · {RoleWords.Role(player.role)}", 12, Muted, Align.MiddleLeft).Node.Place(94, 37, width - Right - 94, MarkSize);
    }

    private void BidRow(Node card, TransferSale sale, TransferBid bid, float y, float width)
    {
        const float tall = BidTall - 1, left = 40;
        var club = TransferMarket.Club(game, bid.club);
        SuperOverDraw.Fill("divider", card, Palette.Rule, 0, y, width, 1);
        var row = new Node("bid " + bid.club, card).Place(0, y + 1, width, tall);
        Tap(row, () => page.OpenSaleBid(sale, bid));
        SuperOverDraw.Picture("crest", row, club?.sprite, 12, 8, 20);
        SuperOverDraw.Words("chevron", row, "›", 18, Faint, Align.MiddleCentre).Node.Place(width - 20, 0, 10, tall);
        var amount = SuperOverDraw.Words("amount", row, utils.getMoneyForDisplay(bid.amount), 14, Color.White, Align.MiddleRight);
        float edge = width - 28 - Wide(amount);
        amount.Node.Place(edge, 0, Wide(amount), tall);

        var place = SuperOverDraw.Words("place", row, TransferSaleTalk.Place(game, club), 12, Faint);
        float taken = place.Text.Length > 0 ? Wide(place) + 6 : 0, room = edge - 8 - left - taken;
        var name = SuperOverDraw.Name("club", row, bid.club, 14, Color.White, Align.MiddleLeft);
        if (club != null && Wide(name) > room) name.Text = ClubShortName.Of(club);
        float wide = MathF.Min(Wide(name), room);
        name.Node.Place(left, 0, wide, tall);
        place.Node.Place(left + wide + 6, 1, taken, tall);
    }

    /// <param name="bids">None while the clubs still think.</param>
    private void SaleEnd(Node card, Player player, TransferSale sale, float y, float width, bool inSummary, bool war, int? bids)
    {
        const float left = 12, top = 7;
        float tall = SlabButton.Height(SlabButton.Size.Small), edge = width - Right;
        SuperOverDraw.Fill("divider", card, Palette.Rule, 0, y, width, 1);
        var foot = new Node("foot", card).Place(0, y + 1, width, SaleFoot - 1);
        if (war)
        {
            var button = SuperOverDraw.Slab(foot, "bidding_war", "Bidding war", SlabButton.Size.Small, SlabLayout.Role.Go, () => page.OpenBiddingWar(sale));
            button.Place(edge - button.Width, top, button.Width, tall);
        }
        if (!inSummary)
        {
            var keep = SuperOverDraw.Slab(foot, "keep_him", "Keep him", SlabButton.Size.Small, SlabLayout.Role.Back, () => page.KeepHim(player));
            keep.Place(war ? left : edge - keep.Width, top, keep.Width, tall);
            edge -= keep.Width + 8;
        }
        bool moreToCome = !inSummary && TransferMarket.MatchesLeftInWindow(game) >= WindowMatches;
        string more = war || bids == null ? "" : moreToCome ? "More bids after match 1" : bids == 0 ? "No bids" : "";
        if (more.Length > 0) SuperOverDraw.Name("more", foot, more, 12, Faint, Align.MiddleLeft).Node.Place(left, top, edge - left, tall - SlabLip);
    }
}
