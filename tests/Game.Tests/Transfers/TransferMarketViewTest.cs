/*
 * Drives the transfer window's view by taps and checks what it asks of its page. The test class is
 * that page itself: the constructor registers a frame, builds the view into it with `this` as its
 * ITransferMarketPage, and opens it. What the view asks for is either written to `asked` or
 * carried out on the view and the career's market. Tests prepare the market first and then call
 * Show or ShowShut, so that the view draws what they put there.
 */
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The transfer window's pages on a page of their own.</summary>
public sealed class TransferMarketViewTest : PageTest, ITransferMarketPage
{
    private const string Page = "window";
    /// <summary>
    /// Requests in the order they came. Tests compare the whole list, so a request too many fails
    /// them as much as a missing one.
    /// </summary>
    private readonly List<string> asked = [];
    private TransferMarketView view = null!;

    private static TransferMarket market => career.transferMarket;

    public TransferMarketViewTest() : base("new")
    {
        market.EnsureDrawn(career);
        Pages.Register(Page, () =>
        {
            var (root, safeArea) = PageFrame.Build(Page, SuperOverDraw.Page);
            new Node("behind", safeArea).Fill();
            view = TransferMarketView.Build(this, safeArea);
            return root;
        });
        Pages.Open(Page);
        host.Run(.2);
    }

    void ITransferMarketPage.PickTab(TransferMarketView.Tab tab) => view.Show(tab);
    void ITransferMarketPage.OpenNews() => view.ShowNews(true);
    void ITransferMarketPage.OpenProfile(Player player) => asked.Add("profile " + player.name);
    void ITransferMarketPage.Bid(TransferListing listing) => asked.Add("bid " + listing.player);
    void ITransferMarketPage.Outbid(TransferMarket.RivalBid bid) => asked.Add("outbid " + bid.player.name);
    void ITransferMarketPage.OpenSaleBid(TransferSale sale, TransferBid bid) => asked.Add($"{sale.player} to {bid.club}");
    void ITransferMarketPage.OpenBiddingWar(TransferSale sale) => asked.Add("war " + sale.player);
    /// <summary>
    /// Really takes the player off the market and draws the sales again, because a test checks that
    /// his keep_him button is gone afterwards.
    /// </summary>
    void ITransferMarketPage.KeepHim(Player player) { market.Unlist(career, player); view.Show(TransferMarketView.Tab.YourSales); }
    void ITransferMarketPage.ListAPlayer() => asked.Add("list");

    [Fact]
    public void A_row_opens_in_its_place()
    {
        view.Show(TransferMarketView.Tab.ForSale);
        host.Run(.2);
        Picture("window-for-sale");
        var first = TransferMarketView.ForSale(career).First(entry => entry.player.role.Equals(PlayerRole.BATSMAN));
        Tap("row " + first.player.name);
        Picture("window-open-row");
        // The bid button is looked up below its own row, so a button of the same name elsewhere on
        // the page cannot be hit.
        Tap(Named("row " + first.player.name).Named("bid")!);
        Assert.Equal(["bid " + first.listing!.player], asked);
    }

    [Fact]
    public void Clubs_think_before_they_bid()
    {
        var player = career.playerTeam.players[3];
        // Gives bids of 250000 and 190000 from two different clubs, so there are two bidders for
        // the bidding_war button tapped below.
        var bids = TransferMarket.Rivals(career).Take(2).Select((club, i) => new TransferBid { club = club.name, amount = 250000 - 60000 * i });
        market.sales.Add(new() { player = player.name, age = player.age, bids = [.. bids] });
        view.Show(TransferMarketView.Tab.YourSales);
        view.Listed(player);
        host.Run(.5);
        // Half a second after Listed the clubs still think. Only after another second are the
        // sale's buttons tapped.
        Assert.NotNull(Find("thinking"));
        Picture("window-thinking");
        host.Run(1);
        Picture("window-sales");
        Tap("bidding_war");
        Tap("keep_him");
        Assert.Equal(["war " + player.name], asked);
        Assert.Null(Find("keep_him"));
    }

    [Fact]
    public void Late_bids_come_in_while_the_window_shuts()
    {
        var rivals = TransferMarket.Rivals(career);
        // Four listings get a bid of 0, 10000, 20000 and 30000 above the asking price. The selling
        // club is passed over, so no club bids for its own player.
        foreach (var (listing, i) in market.listings.Take(4).Select((listing, i) => (listing, i)))
        {
            (listing.bidBy, listing.bid) = (rivals.First(club => club.name != listing.club).name, listing.asking + 10000 * i);
            // Only listings 2 and 3 go into justBid. The other two make up the 2 cards counted at
            // the start, and with the late ones there must be at least 4 at the end.
            if (i > 1) TransferMarket.justBid.Add(TransferMarket.RefusedKey(listing));
        }
        WindowShut.Forget();
        view.ShowShut(true, fresh: true);
        host.Run(.2);
        Assert.Equal(2, Cards);
        Strip("window-shut", 8, .25);
        Assert.True(Cards >= 4);
        Assert.Equal("The window shuts now, boss. Last chance to bid for anyone.", Text("says"));
    }

    /// <summary>
    /// Counts by the "card " prefix, so other children of the content are left out.
    /// </summary>
    private static int Cards => Named("cards").Child("content")!.Children.Count(child => child.name.StartsWith("card ", StringComparison.Ordinal));
}
