using System.Globalization;
using Kestova.Engine;

namespace Kestova.Career;

// Rivals buy from each other: bids after the user's first match, the moves at the shut.
public partial class TransferMarket
{
    private const int KeepersKept = 2;
    private const int LeastAbilityOfRecruits = 30;

    /// <summary>One seed for each listing, so that no listing's luck hangs on another's.</summary>
    public static int BidSeed(Game game, int match, TransferListing listing) =>
        Seed(string.Create(CultureInfo.InvariantCulture, $"bid|{game.currentYear}|{match}|{listing.club}|{SeedNameOf(game, listing)}"));

    /// <summary>The bid on this listing came after the latest match.</summary>
    public static bool BidJustCame(TransferListing? listing) => listing != null && justBid.Contains(RefusedKey(listing));

    public void DrawBids(Game game, int match, ICollection<TransferListing> among)
    {
        justBid.Clear();
        var rivals = Rivals(game);
        foreach (var listing in listings)
        {
            var seller = Club(game, listing.club);
            if (listing.HasBid || !among.Contains(listing) || seller == null || !rivals.Contains(seller) || PlayerIn(seller, listing.player) == null) continue;
            if (DrawBid(game, listing, seller, rivals, new SeededRandom(BidSeed(game, match, listing))) is not { } drawn) continue;
            (listing.bidBy, listing.bid) = drawn;
            justBid.Add(RefusedKey(listing));
        }
    }

    private static (string by, int bid)? DrawBid(Game game, TransferListing listing, Team seller, List<Team> rivals, SeededRandom rng)
    {
        var wanters = listing.wantedBy.Distinct()
            .Where(name => Club(game, name) is { } club && club != seller && rivals.Contains(club))
            .Select(name => (name, limit: RivalLimit(game, listing, name)))
            .OrderByDescending(wanter => wanter.limit).ThenBy(wanter => wanter.name, StringComparer.Ordinal).ToList();
        if (wanters.Count == 0)
        {
            if (rng.Next(100) >= UnwantedSellChance) return null;
            var roomy = rivals.FindAll(rival => rival != seller && Playing(rival) < SquadCeiling);
            return roomy.Count == 0 ? null : (roomy[rng.Next(roomy.Count)].name, listing.asking);
        }
        if (rng.Next(100) >= WantedSellChance) return null;
        var (winner, limit) = wanters[0];
        return (winner, wanters.Count == 1 ? listing.asking : Math.Max(listing.asking, Math.Min(limit, RaiseOver(wanters[1].limit))));
    }

    /// <summary>A listing's rival bid, when it can still go through.</summary>
    public RivalBid? BidOn(Game? game, TransferListing? listing)
    {
        if (game == null || listing is not { HasBid: true }) return null;
        var rivals = Rivals(game);
        return Club(game, listing.club) is { } seller && Club(game, listing.bidBy) is { } buyer && PlayerIn(seller, listing.player) is { } player
            && seller != buyer && rivals.Contains(seller) && rivals.Contains(buyer)
                ? new RivalBid(listing, seller, buyer, player, listing.bid)
                : null;
    }

    public List<RivalBid> RivalBids(Game? game) => [.. listings.Select(listing => BidOn(game, listing)).OfType<RivalBid>()];

    public void Trade(Game game, List<RivalBid> bids, List<TransferDeal> done) => utils.Isolated(SeedFor(game, "trade"), _ =>
    {
        var rivals = Rivals(game);
        // Nobody may be let go while a later bid still has to move him.
        var keep = bids.Select(bid => bid.player).ToHashSet();
        foreach (var bid in bids)
        {
            keep.Remove(bid.player);
            if (!listings.Contains(bid.listing) || !bid.seller.players.Contains(bid.player) || !rivals.Contains(bid.buyer)) continue;
            if (Move(game, bid.seller, bid.buyer, bid.player, bid.fee, keep) is { } deal) done.Add(deal);
        }
        Prune(game);
        RefreshWanters(game);
    });

    /// <summary>Moves a player between two rivals. The caller asks for the save.</summary>
    public TransferDeal? Move(Game? game, Team? from, Team? to, Player? player, int fee, HashSet<Player>? keep)
    {
        if (game == null || from == null || to == null || player == null || to == from || from == game.playerTeam || to == game.playerTeam
            || !from.players.Contains(player) || MidMatch()) return null;
        Unlisted(from, player);
        from.removePlayer(player);
        to.addPlayer(player);
        ClubHistory.Moved(player, from, to, ClubSpell.Transfer, fee, game);
        var deal = Log(game, player, from, to, fee);
        LetWeakestGo(game, to, player, keep);
        TopUp(game, from, MakeUpTo(game));
        RefreshWanters(game);
        Player.lastNonUserTeamFeteched = null;
        ShutWhenNoneLeft(game);
        return deal;
    }

    /// <summary>Brings a club that bought too many back to size, its weakest spare players first.</summary>
    public void LetWeakestGo(Game game, Team club, Player? signed, HashSet<Player>? keep)
    {
        if (club == game.playerTeam) return;
        while (club.players.Count > SquadCeiling)
        {
            int keepers = club.players.Count(player => player.isWicketKeeper() && !IsListed(club, NameOf(player)));
            int outfield = OutfieldLeft(club);
            var weakest = club.players
                .Where(player => player != signed && keep?.Contains(player) != true && !SignedThisWindow(club, player) && !BidFor(club, player))
                .Where(player => IsListed(club, NameOf(player)) || (player.isWicketKeeper() ? keepers > KeepersKept : outfield > Outfield))
                .MinBy(player => player.getOVR());
            if (weakest == null) return;
            Unlisted(club, weakest);
            club.removePlayer(weakest);
            ClubHistory.LetGo(weakest, club, game);
        }
    }

    public bool BidFor(Team club, Player player) =>
        listings.Exists(listing => listing.HasBid && listing.club == club.name && listing.player == NameOf(player));

    public bool SignedThisWindow(Team club, Player player) =>
        deals.Exists(deal => !deal.toYou && deal.to == club.name && deal.player == NameOf(player));

    private void Unlisted(Team club, Player player) =>
        listings.RemoveAll(listing => listing.club == club.name && listing.player == NameOf(player));

    /// <summary>How many players a seller gets back to.</summary>
    public static int MakeUpTo(Game? game) => IsOpen(game) ? SquadFloor : SquadCeiling;

    public void FillSquads(Game game)
    {
        foreach (var rival in Rivals(game)) TopUp(game, rival, SquadCeiling);
    }

    /// <summary>Fills a rival's squad with new players of its country and about its own strength.</summary>
    public static void TopUp(Game game, Team? club, int to)
    {
        if (club == null || club == game.playerTeam) return;
        int missing = to - Playing(club);
        if (missing <= 0) return;
        utils.Isolated(SeedFor(game, "topup|" + club.name), _ =>
        {
            List<Player> squad = [.. club.players];
            PlayerGenerator.getSquadForCountry(squad, club.country, Math.Max(LeastAbilityOfRecruits, club.getTeamAbility()));
            foreach (var recruit in squad.Skip(club.players.Count).Take(missing).ToList()) club.addPlayer(recruit);
        });
    }
}
