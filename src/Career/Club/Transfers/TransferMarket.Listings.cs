using Kestova.Engine;

namespace Kestova.Career;

// Whom the rivals list. The generator is asked only where these draws say so, so the order of the steps is part of them.
public partial class TransferMarket
{
    public void TopUpAll(Game game, SeededRandom rng)
    {
        var rivals = Rivals(game);
        if (rivals.Count * ListingsPerRival <= MostListings)
        {
            foreach (var rival in rivals) TopUpListings(game, rival, ListingsPerRival, rng);
            return;
        }
        var drawn = rivals.Select(rival => (rival, key: rng.Next())).ToList().OrderBy(entry => entry.key).Select(entry => entry.rival).ToList();
        for (int upTo = 1; upTo <= ListingsPerRival; upTo++)
            foreach (var rival in drawn) TopUpListings(game, rival, upTo, rng);
    }

    public void TopUpListings(Game game, Team rival, int upTo, SeededRandom rng)
    {
        int need = upTo - listings.Count(listing => listing.club == rival.name);
        for (; need > 0 && listings.Count < MostListings; need--)
        {
            if (PickToList(game, rival, rng) is not { } player) return;
            listings.Add(ListingOf(game, rival, player));
        }
    }

    private static TransferListing ListingOf(Game game, Team rival, Player player) => new()
    {
        club = rival.name, player = NameOf(player), asking = AskingFor(rival, player, game), wantedBy = NamesOfWanters(game, rival, player),
    };

    private static List<string> NamesOfWanters(Game game, Team? club, Player? player) => Wanters(game, club, player).ConvertAll(wanter => wanter.name);

    public Player? PickToList(Game game, Team rival, SeededRandom rng)
    {
        var eligible = rival.players.FindAll(player => MayList(rival, player));
        if (eligible.Count == 0) return null;

        var best = rival.players.Where(player => player is { isRetired: false }).MaxBy(player => player.getOVR());
        var attractive = eligible.FindAll(player => player != best && WouldPlayFor(game.playerTeam, player));
        if (attractive.Count > 0 && rng.Next(100) < YourSideChance) return attractive[rng.Next(attractive.Count)];

        var needed = NeededBy(rival);
        var pool = eligible.FindAll(needed.Contains);
        if (pool.Count == 0 || rng.Next(100) >= GoodPlayerChance) pool = eligible.FindAll(player => !needed.Contains(player));
        return pool.Count == 0 ? null : pool[rng.Next(pool.Count)];
    }

    /// <summary>Whether the rival can do without him and is free to sell.</summary>
    public bool MayList(Team rival, Player? player)
    {
        if (player == null || player.isRetired || player.scrubbed) return false;
        string name = NameOf(player);
        if (IsListed(rival, name) || PlayerIn(rival, name) != player || SignedThisWindow(rival, player)) return false;
        if (Playing(rival) - listings.Count(listing => listing.club == rival.name) <= SquadFloor) return false;
        return player.isWicketKeeper()
            ? rival.players.Exists(other => other != player && other.isWicketKeeper() && IsFit(other) && !IsListed(rival, NameOf(other)))
            : OutfieldLeft(rival) > Outfield;
    }

    public bool IsListed(Team rival, string name) => listings.Exists(listing => listing.club == rival.name && listing.player == name);

    public int OutfieldLeft(Team club) =>
        club.players.Count(player => player is { isRetired: false } && !player.isWicketKeeper() && !IsListed(club, NameOf(player)));

    /// <summary>Sees to it that the list holds somebody who would walk into the user's side.</summary>
    public void EnsureAGoodOne(Game game, SeededRandom rng)
    {
        if (game.playerTeam is not { } yours || listings.Exists(listing => WouldPlayFor(yours, PlayerOf(game, listing)))) return;

        List<(Player player, Team club, TransferListing? victim)> candidates = [];
        foreach (var rival in Rivals(game))
        {
            TransferListing? victim = null;
            int at = -1;
            if (listings.Count(listing => listing.club == rival.name) >= ListingsPerRival || listings.Count >= MostListings)
            {
                at = listings.FindLastIndex(listing => listing.club == rival.name && listing.counter == 0 && !listing.HasBid);
                if (at < 0) continue;
                victim = listings[at];
                listings.RemoveAt(at);
            }
            candidates.AddRange(rival.players.Where(player => MayList(rival, player)).Select(player => (player, rival, victim)));
            if (victim != null) listings.Insert(at, victim);
        }

        var good = candidates.FindAll(candidate => WouldPlayFor(yours, candidate.player));
        if (good.Count == 0 && candidates.Count == 0) return;
        var chosen = good.Count > 0
            ? good[rng.Next(good.Count)]
            : candidates.OrderByDescending(candidate => candidate.player.getOVR()).ThenBy(candidate => NameOf(candidate.player), StringComparer.Ordinal).First();
        if (chosen.victim != null) listings.Remove(chosen.victim);
        listings.Add(ListingOf(game, chosen.club, chosen.player));
    }

    public void RefreshWanters(Game game)
    {
        foreach (var listing in listings)
        {
            var club = Club(game, listing.club);
            listing.wantedBy = NamesOfWanters(game, club, PlayerIn(club, listing.player));
        }
    }
}
