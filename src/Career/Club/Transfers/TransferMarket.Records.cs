namespace Kestova.Career;

// How the records find the clubs and players that they name.
public partial class TransferMarket
{
    /// <summary>A club of the league; never the user's.</summary>
    public static Team? Club(Game? game, string? name) =>
        string.IsNullOrEmpty(name) ? null : game?.league?.teams?.Find(club => club.name == name && club != game.playerTeam);

    /// <summary>The one player of that name; null when two share it.</summary>
    public static Player? PlayerIn(Team? club, string? name) =>
        string.IsNullOrEmpty(name) ? null : TheOne(club, player => NameOf(player) == name);

    public static Player? Yours(Team? club, string? name, int age) =>
        PlayerIn(club, name) ?? (age < 1 ? null : TheOne(club, player => NameOf(player) == name && player.age == age));

    private static Player? TheOne(Team? club, Predicate<Player> isHim)
    {
        var found = club?.players?.FindAll(player => player != null && isHim(player));
        return found is [var one] ? one : null;
    }

    public static string NameOf(Player player) => player.profile.playerName;
    public static Player? PlayerOf(Game? game, TransferListing? listing) => listing == null ? null : PlayerIn(Club(game, listing.club), listing.player);
    public static Player? PlayerOf(Game? game, TransferSale? sale) => sale == null ? null : Yours(game?.playerTeam, sale.player, sale.age);
    public static Team? From(Game? game, TransferDeal deal) => deal.fromYou ? game?.playerTeam : Club(game, deal.from);
    public static Team? To(Game? game, TransferDeal deal) => deal.toYou ? game?.playerTeam : Club(game, deal.to);
    private static string SeedNameOf(Game game, TransferListing listing) => PlayerOf(game, listing)?.profile.seedName ?? listing.player;
    public static TransferSale? SaleOf(Game? game, Player? player) =>
        player == null ? null : game?.transferMarket?.sales.Find(sale => PlayerOf(game, sale) == player);

    public static string RefusedKey(TransferListing listing) => BidderKey(listing.club, listing.player);

    public static string BidderKey(string club, string player) => $"{club}|{player}";

    public static TransferDeal Log(Game game, Player player, Team from, Team to, int fee)
    {
        var deal = new TransferDeal
        {
            year = game.currentYear, player = NameOf(player), from = from.name, to = to.name, fee = fee,
            fromYou = from == game.playerTeam, toYou = to == game.playerTeam,
        };
        game.transferMarket.deals.Insert(0, deal);
        return deal;
    }

    public static void PruneSales(Game? game) => game?.transferMarket?.sales.RemoveAll(sale => PlayerOf(game, sale) == null);

    /// <summary>Keeps the records true after the user changed a player's name.</summary>
    public static void Renamed(Game? game, Player? player, string? was)
    {
        if (game?.transferMarket is not { } market || player == null || string.IsNullOrEmpty(was) || NameOf(player) is var now && now == was) return;
        // A new name brings no club back to the talks.
        market.refused.AddRange([.. market.refused.Where(key => key.EndsWith("|" + was, StringComparison.Ordinal)).Select(key => key[..^was.Length] + now)]);
        if (game.playerTeam?.players.Exists(other => other != player && NameOf(other) == was) == true)
        {
            market.sales.RemoveAll(sale => sale.player == was && sale.age < 1);
            foreach (var sale in market.sales)
                if (sale.player == was && sale.age == player.age) sale.player = now;
        }
        else
        {
            foreach (var sale in market.sales)
                if (sale.player == was) sale.player = now;
            foreach (var deal in market.deals)
                if (deal.player == was && (deal.fromYou || deal.toYou)) deal.player = now;
        }
        PruneSales(game);
    }
}
