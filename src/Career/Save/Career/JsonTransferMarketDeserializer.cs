namespace Kestova.Career;

public static class JsonTransferMarketDeserializer
{
    public static TransferMarket FromJson(Dictionary<string, object?>? map) => new()
    {
        listings = Each(map, "listings", listing => new TransferListing
        {
            club = Text(listing, "club"),
            player = Text(listing, "player"),
            asking = J.Int(J.Get(listing, "asking")),
            wantedBy = Names(J.Get(listing, "wantedBy")),
            counter = J.Int(J.Get(listing, "counter")),
            bidBy = Text(listing, "bidBy"),
            bid = J.Int(J.Get(listing, "bid")),
        }),
        sales = Each(map, "sales", sale => new TransferSale
        {
            player = Text(sale, "player"),
            age = J.Int(J.Get(sale, "age")),
            bids = Each(sale, "bids", bid => new TransferBid
            {
                club = Text(bid, "club"),
                amount = J.Int(J.Get(bid, "amount")),
                final = J.Bool(J.Get(bid, "final")),
            }),
        }),
        deals = Each(map, "deals", deal => new TransferDeal
        {
            year = J.Int(J.Get(deal, "year")),
            player = Text(deal, "player"),
            from = Text(deal, "from"),
            to = Text(deal, "to"),
            fee = J.Int(J.Get(deal, "fee")),
            fromYou = J.Bool(J.Get(deal, "fromYou")),
            toYou = J.Bool(J.Get(deal, "toYou")),
        }),
        refused = Names(J.Get(map, "refused")),
        tradedBefore = J.Int(J.Get(map, "tradedBefore")),
        closed = J.Bool(J.Get(map, "closed")),
    };

    public static List<string> Names(object? value) => [.. J.ArrOrEmpty(value).OfType<string>()];

    private static string Text(Dictionary<string, object?> map, string key) => J.Str(J.Get(map, key)) ?? "";

    private static List<T> Each<T>(Dictionary<string, object?>? map, string key, Func<Dictionary<string, object?>, T> read) =>
        [.. J.ArrOrEmpty(J.Get(map, key)).OfType<Dictionary<string, object?>>().Select(read)];
}
