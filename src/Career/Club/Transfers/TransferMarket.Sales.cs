using Kestova.Engine;

namespace Kestova.Career;

// The user's side of the window: selling, the bids on his players, and buying.
public partial class TransferMarket
{
    public bool CanPutUpForSale(Game? game, Player? player) =>
        game?.playerTeam is { } club && player != null && IsOpen(game) && sales.Count < SalePlaces && Rivals(game).Count > 0
        && club.players.Contains(player) && !player.isRetired && club.canLosePlayer(player) && !LongContract(player, game)
        && !ClubHistory.JoinedThisSeason(player, game) && !TownCricketers.IsOne(player) && SaleOf(game, player) == null
        && Yours(club, NameOf(player), player.age) == player;

    /// <summary>Signed beyond this season.</summary>
    public static bool LongContract(Player player, Game game) =>
        player.currentContract is { isSeasonContract: true } contract && contract.lastSeason > game.currentYear;

    /// <summary>Puts a player up for sale, which he does not like. One rival may bid at once.</summary>
    public TransferSale? List(Game? game, Player? player)
    {
        if (!CanPutUpForSale(game, player)) return null;
        var sale = new TransferSale { player = NameOf(player!), age = player!.age };
        player.makePlayerUnhappy();
        var bidders = BiddersFor(game!, player).FindAll(club => !HasLeftTheTalks(club.name, sale.player));
        int worth = SaleWorth(player, game!);
        utils.Isolated(SeedFor(game!, "list|" + player.profile.seedName), rng =>
        {
            if (bidders.Count == 0) return;
            var bidder = bidders[rng.Next(bidders.Count)];
            if (!Choosy || rng.Next(100) < BidChance(game!, player)) sale.bids.Add(BidFrom(bidder, worth, rng, Keen(game, bidder, player)));
        });
        sales.Add(sale);
        SaveGameCheckpoint.saveSoon();
        return sale;
    }

    public bool Unlist(Game? game, Player? player)
    {
        if (player == null || sales.Find(sale => PlayerOf(game, sale) == player) is not { } taken) return false;
        // Listed again at once he would draw the same bids, to be haggled over as if nothing had been said.
        foreach (var bid in taken.bids) if (bid.final) LeavesTheTalks(taken, bid);
        sales.Remove(taken);
        Decided(game);
        return true;
    }

    /// <summary>Who may bid for a player of the user: those who need him, else those with room.</summary>
    public static List<Team> BiddersFor(Game game, Player player)
    {
        if (!Choosy) return Rivals(game);
        var needing = Needing(game, game.playerTeam, player);
        return needing.Count > 0
            ? needing
            : [.. Rivals(game).Where(rival => Playing(rival) < SquadCeiling).OrderBy(rival => rival.name, StringComparer.Ordinal)];
    }

    /// <summary>Percent.</summary>
    public static int BidChance(Game game, Player player) =>
        Rivals(game).Exists(rival => WouldPlayFor(rival, player)) ? WantedBidChance : UnwantedBidChance;

    public static TransferBid BidFrom(Team club, int worth, SeededRandom rng, bool keen)
    {
        bool plain = !keen || !Choosy;
        var (low, high) = plain ? (BidLow, BidHigh) : (KeenBidLow, KeenBidHigh);
        if (Choosy && rng.Next(100) < (plain ? LowBallChance : KeenLowBallChance)) (low, high) = (LowBallLow, LowBallHigh);
        return new TransferBid { club = club.name, amount = BidAt(worth, low + (high - low) * (decimal)rng.NextDouble()) };
    }

    /// <summary>What a sale draws after a league match.</summary>
    public void NewBids(Game game, TransferSale sale, SeededRandom rng)
    {
        if (PlayerOf(game, sale) is not { } player) return;
        var candidates = BiddersFor(game, player).FindAll(club => !sale.bids.Exists(bid => bid.club == club.name));
        int count = Math.Min(rng.Next(MostNewBids + 1), Math.Min(candidates.Count, MostBids - sale.bids.Count));
        int chance = Choosy ? BidChance(game, player) : 100, worth = SaleWorth(player, game);
        for (; count > 0; count--)
        {
            var bidder = candidates[rng.Next(candidates.Count)];
            if (!Choosy || rng.Next(100) < chance) sale.bids.Add(BidFrom(bidder, worth, rng, Keen(game, bidder, player)));
            candidates.Remove(bidder);
        }
        SortBids(sale);
    }

    public static void SortBids(TransferSale sale) => sale.bids = [.. sale.bids.OrderByDescending(bid => bid.amount)];

    /// <summary>Bids that the user can take now.</summary>
    public int BidsWaiting(Game? game) => !IsOpen(game) ? 0 : sales
        .Where(sale => PlayerOf(game, sale) is { } player && game!.playerTeam.canLosePlayer(player))
        .Sum(sale => sale.bids.Count(bid => Club(game, bid.club) != null));

    /// <summary>Never while the user's match is on: then he can turn the bid down, but not take it.</summary>
    public bool CanSell(Game? game, TransferSale? sale, TransferBid? bid) => BidStands(game, sale, bid) && !game!.playerTeam.isSquadLocked;

    public bool BidStands(Game? game, TransferSale? sale, TransferBid? bid) =>
        sale != null && bid != null && sales.Contains(sale) && sale.bids.Contains(bid) && CanTrade(game)
        && PlayerOf(game, sale) is { } player && Club(game, bid.club) != null && game!.playerTeam.canLosePlayer(player);

    /// <param name="fee">Below 1, the bid's amount.</param>
    public TransferDeal? Sell(Game? game, TransferSale? sale, TransferBid? bid, int fee)
    {
        if (!CanSell(game, sale, bid)) return null;
        if (fee < 1) fee = bid!.amount;
        var (seller, buyer, player) = (game!.playerTeam, Club(game, bid!.club)!, PlayerOf(game, sale)!);
        game.bank.processOtherIncome(fee);
        sales.Remove(sale!);
        // Tells everybody that he left: a held window may shut on that before the buyer has him.
        seller.removePlayer(player, false);
        Leaves(player);
        buyer.addPlayer(player);
        ClubHistory.Moved(player, seller, buyer, ClubSpell.Transfer, fee, game);
        var deal = Log(game, player, seller, buyer, fee);
        LetWeakestGo(game, buyer, player, null);
        RefreshWanters(game);
        Player.lastNonUserTeamFeteched = null;
        Decided(game);
        return deal;
    }

    /// <summary>A player starts afresh at his new club.</summary>
    public static void Leaves(Player player)
    {
        player.currentContract = null;
        player.unhappinessTimeLeft = 0;
        player.currentSkill.attributes?.RemoveAll(trait => trait.Equals(MentalAttribute.UNHAPPY));
        ForgetTalks(player);
        player.injuryStatus.resetInjury();
        player.unavailableTimeLeft = 0;
        player.markBattingInCorrectPosition();
        player.farewellSeasonYear = 0;
        player.retirementContractSettlement = 0;
        player.hasRetirementContractSettlement = false;
        player.hasBeenBribedToSign = false;
        player.marketTax = 0;
        player.trainingSetup = 50;
    }

    public static void ForgetTalks(Player player) =>
        player.currentSkill.attributes?.RemoveAll(trait => trait is UnhappyWithContractAttribute or UnwillingToSignAttribute);

    /// <summary>The bidder's answer to the user's price: its last word.</summary>
    public bool CounterBid(TransferSale? sale, TransferBid? bid, int price)
    {
        if (sale == null || bid == null || price <= 0 || !sales.Contains(sale) || !sale.bids.Contains(bid)) return false;
        bid.amount = price;
        bid.final = true;
        SortBids(sale);
        SaveGameCheckpoint.saveSoon();
        return true;
    }

    public bool DropBid(TransferSale? sale, TransferBid? bid)
    {
        if (sale == null || bid == null || !sales.Contains(sale) || !sale.bids.Remove(bid)) return false;
        LeavesTheTalks(sale, bid);
        Decided(GameManager.currentGame);
        return true;
    }

    /// <summary>Until the next league match the club is done with this player.</summary>
    private void LeavesTheTalks(TransferSale sale, TransferBid bid)
    {
        if (!HasLeftTheTalks(bid.club, sale.player)) refused.Add(BidderKey(bid.club, sale.player));
    }

    private bool HasLeftTheTalks(string club, string player) => refused?.Contains(BidderKey(club, player)) == true;

    /// <summary>Asks the bidders of a war for more, and does to the sale what they answer.</summary>
    /// <param name="roll">1 to 100.</param>
    public TransferSaleTalk.More AskForMore(TransferSale? sale, IReadOnlyList<TransferBid> war, int roll)
    {
        var answer = TransferSaleTalk.MoreAnswer(roll);
        if (sale == null || !sales.Contains(sale) || war.Count < 2) return answer;
        var bids = war.OrderByDescending(bid => bid.amount).ToList();
        switch (answer)
        {
            case TransferSaleTalk.More.BothRaise:
                foreach (var bid in bids) bid.amount = RaiseOver(bid.amount);
                break;
            case TransferSaleTalk.More.OneOut:
                bids[0].amount = RaiseOver(bids[0].amount);
                bids[0].final = true;
                sale.bids.Remove(bids[^1]);
                LeavesTheTalks(sale, bids[^1]);
                break;
            default:
                sale.bids.RemoveAll(bids.Contains);
                foreach (var bid in bids) LeavesTheTalks(sale, bid);
                break;
        }
        SortBids(sale);
        Decided(GameManager.currentGame);
        return answer;
    }

    /// <summary>Buys a listed player. Null, and nothing changes, when he is gone or the bank cannot pay.</summary>
    public TransferDeal? Buy(Game? game, TransferListing? listing, int fee)
    {
        if (game == null || listing == null || fee <= 0 || !listings.Contains(listing) || !CanTrade(game) || MidMatch()) return null;
        if (Club(game, listing.club) is not { } seller || PlayerIn(seller, listing.player) is not { } player) return null;
        bool paid = false;
        game.bank.processTransferExpenditure(fee, () => paid = true, () => { });
        if (!paid) return null;

        var yours = game.playerTeam;
        listings.Remove(listing);
        seller.removePlayer(player);
        yours.addPlayer(player);
        PruneSales(game);
        double share = SeasonContract.ShareLeftThisSeason(game);
        player.currentContract = PlayerContract.ForSeasons(game.currentYear, share > 0 ? share : 1, fee);
        if (!ClubHistory.WasEverYours(player)) player.originalSigningYear = game.currentYear;
        player.marketTax = 0;
        ForgetTalks(player);
        ClubHistory.Moved(player, seller, yours, ClubSpell.Transfer, fee, game);
        var deal = Log(game, player, seller, yours, fee);
        TopUp(game, seller, MakeUpTo(game));
        RefreshWanters(game);
        Player.lastNonUserTeamFeteched = null;
        Decided(game);
        return deal;
    }

    /// <summary>Ends the talks about a listing until the next league match.</summary>
    public void Walked(TransferListing listing)
    {
        if (!HasWalked(listing)) refused.Add(RefusedKey(listing));
    }

    public bool HasWalked(TransferListing? listing) => listing != null && refused?.Contains(RefusedKey(listing)) == true;

    private void Decided(Game? game)
    {
        SaveGameCheckpoint.saveSoon();
        ShutWhenNoneLeft(game);
    }
}
