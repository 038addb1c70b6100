namespace Kestova.Career;

/// <summary>Writes the transfer window. Its records name clubs and players by their names.</summary>
public static class JsonTransferMarketSerializer
{
    public static bool HasAnything(TransferMarket? market) => market != null
        && (Any(market.listings) || Any(market.sales) || Any(market.deals) || Any(market.refused) || market.tradedBefore > 0 || market.closed);

    public static JObj ToJson(TransferMarket market)
    {
        var json = new JObj(6);
        if (Any(market.listings)) json.Set("listings", JArr.Map(market.listings, ListingToJson));
        if (Any(market.sales)) json.Set("sales", JArr.Map(market.sales, SaleToJson));
        if (Any(market.deals)) json.Set("deals", JArr.Map(market.deals, DealToJson));
        if (Any(market.refused)) json.Set("refused", JArr.Map(market.refused, name => name));
        if (market.tradedBefore > 0) json.Set("tradedBefore", market.tradedBefore);
        if (market.closed) json.Set("closed", true);
        return json;
    }

    private static bool Any<T>(List<T>? list) => list is { Count: > 0 };

    private static JObj? ListingToJson(TransferListing? listing)
    {
        if (listing == null) return null;
        var json = new JObj(7)
            .Set("club", listing.club)
            .Set("player", listing.player)
            .Set("asking", listing.asking)
            .Set("wantedBy", JArr.Map(listing.wantedBy ?? [], name => name))
            .Set("counter", listing.counter);
        if (!string.IsNullOrEmpty(listing.bidBy) || listing.bid != 0) json.Set("bidBy", listing.bidBy ?? "").Set("bid", listing.bid);
        return json;
    }

    private static JObj? SaleToJson(TransferSale? sale) => sale == null ? null : new JObj(3)
        .Set("player", sale.player)
        .Set("age", sale.age)
        .Set("bids", JArr.Map(sale.bids ?? [], bid => bid == null ? null : new JObj(3)
            .Set("club", bid.club)
            .Set("amount", bid.amount)
            .Also(json => { if (bid.final) json.Set("final", true); })));

    private static JObj? DealToJson(TransferDeal? deal) => deal == null ? null : new JObj(7)
        .Set("year", deal.year)
        .Set("player", deal.player)
        .Set("from", deal.from)
        .Set("to", deal.to)
        .Set("fee", deal.fee)
        .Also(json =>
        {
            if (deal.fromYou) json.Set("fromYou", true);
            if (deal.toYou) json.Set("toYou", true);
        });
}
