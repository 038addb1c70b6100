namespace Kestova.Career;

public static class JsonTransferMarketDeserializer
{
    public static TransferMarket FromJson(Dictionary<string, object?>? map) => new()
    {
        listings = Each(map, "listings", listing => new TransferListing
        {
            club = Name(listing, "club"),
            player = Name(listing, "player"),
            asking = J.Int(J.Get(listing, "asking")),
            wantedBy = J.NameList(J.Get(listing, "wantedBy")),
            counter = J.Int(J.Get(listing, "counter")),
            bidBy = Name(listing, "bidBy"),
            bid = J.Int(J.Get(listing, "bid")),
        }),
        sales = Each(map, "sales", sale => new TransferSale
        {
            player = Name(sale, "player"),
            age = J.Int(J.Get(sale, "age")),
            bids = Each(sale, "bids", bid => new TransferBid
            {
                club = Name(bid, "club"),
                amount = J.Int(J.Get(bid, "amount")),
                final = J.Bool(J.Get(bid, "final")),
            }),
        }),
        deals = Each(map, "deals", deal => new TransferDeal
        {
            year = J.Int(J.Get(deal, "year")),
            player = Name(deal, "player"),
            from = Name(deal, "from"),
            to = Name(deal, "to"),
            fee = J.Int(J.Get(deal, "fee")),
            fromYou = J.Bool(J.Get(deal, "fromYou")),
            toYou = J.Bool(J.Get(deal, "toYou")),
        }),
        refused = [.. J.StrList(J.Get(map, "refused")).OfType<string>()],
        tradedBefore = J.Int(J.Get(map, "tradedBefore")),
        closed = J.Bool(J.Get(map, "closed")),
    };

    private static string Name(Dictionary<string, object?> map, string key) => J.Name(J.Get(map, key)) ?? "";

    private static List<T> Each<T>(Dictionary<string, object?>? map, string key, Func<Dictionary<string, object?>, T> read) =>
        [.. J.ArrOrEmpty(J.Get(map, key)).OfType<Dictionary<string, object?>>().Select(read)];
}
