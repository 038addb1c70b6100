using Kestova.Engine;

namespace Kestova.Career;

/// <summary>The club's three sponsor slots and the rounds of offers for the open ones.</summary>
public class Sponsoring : GameStateProcessor
{
    private static readonly SponsorSlotEnum[] Slots = [SponsorSlotEnum.SLOT_1, SponsorSlotEnum.SLOT_2, SponsorSlotEnum.SLOT_3];

    /// <summary>The deal in each slot; null for an open one.</summary>
    public List<Sponsor?> sponsors = [null, null, null];
    public List<Sponsor> availablePrimarySponsors = [];
    public List<Sponsor> availableSecondarySponsors = [];
    public List<Sponsor> availableTertiarySponsors = [];
    /// <summary>Matches of the user left in this round of offers.</summary>
    public int matchesToNextOffers;
    public int matchesInRound = SponsorMarket.ROUND_MATCHES_BEFORE;
    /// <summary>The season in which the charity last made an offer.</summary>
    public int charityOfferedYear;

    public List<Sponsor> offersFor(SponsorSlotEnum slot) => slot switch
    {
        SponsorSlotEnum.SLOT_1 => availablePrimarySponsors,
        SponsorSlotEnum.SLOT_2 => availableSecondarySponsors,
        SponsorSlotEnum.SLOT_3 => availableTertiarySponsors,
        _ => throw new VornShouldNotBeHereException($"no sponsor slot {slot}"),
    };

    public Sponsor? getSponsorForSlot(SponsorSlotEnum slot) => sponsors[(int)slot];
    public bool isSponsorSlotOpen(SponsorSlotEnum slot) => getSponsorForSlot(slot) == null;
    public bool isAnySponsorSlotOpen() => Slots.Any(isSponsorSlotOpen);

    /// <summary>Offers that came since the user's last match.</summary>
    public bool hasNewOffers() => matchesToNextOffers > 0 && matchesToNextOffers == matchesInRound && isAnySponsorSlotOpen();

    /// <summary>True when a first round had to begin; the caller then asks for a save.</summary>
    public bool ensureOffers()
    {
        if (matchesToNextOffers >= 1) return false;
        startRound(false);
        return true;
    }

    public int getSponsorIncomeForPerGame() => Deals.Sum(deal => deal.moneyPerGame);
    public int getSponsorIncomeForWin() => Deals.Sum(deal => deal.moneyPerWin);

    public int getSponsorCashBonusIfAchieved() =>
        Deals.Select(deal => deal.sponsorBonus).Where(bonus => bonus.isBonusAchieved && !bonus.isRewardClaimed).Sum(bonus => bonus.getCashReward());

    /// <summary>False, and nothing changes, for an offer that is not this slot's or a slot that is taken.</summary>
    public bool sign(SponsorSlotEnum slot, Sponsor? offer, Game game)
    {
        var offers = offersFor(slot);
        if (offer == null || !isSponsorSlotOpen(slot) || !offers.Contains(offer)) return false;
        sponsors[(int)slot] = offer;
        offer.startsNextSeason = game.isYearOver();
        offers.RemoveAll(other => other != offer);
        ThemedDay.Signed(game, offer);
        SaveGameCheckpoint.saveSoon();
        return true;
    }

    public void startRound(bool newSeason)
    {
        matchesToNextOffers = matchesInRound = SponsorMarket.RoundMatches();
        var open = Slots.Where(isSponsorSlotOpen).ToList();
        foreach (var slot in newSeason ? Slots : [.. open]) offersFor(slot).Clear();
        if (open.Count == 0) return;

        var game = GameManager.currentGame;
        var club = SponsorMarket.Club.Of(game);
        var signed = Deals.Select(deal => deal.info.spritePath).ToHashSet();
        var candidates = SponsorInfo.sponsorInfos
            .Where(info => !SponsorInfo.IsCharity(info) && !signed.Contains(info.spritePath))
            .Select(info => (info, key: Chance.Within(0, 99))).ToList()
            .OrderBy(entry => entry.key).Select(entry => entry.info).ToList();
        var bonuses = AbstractSponsorBonus.getRandomSponsorBonuses(3 * open.Count);

        for (int i = 0; i < open.Count; i++)
            offersFor(open[i]).AddRange(SponsorMarket.Offers(club, open[i], [.. candidates.Skip(2 * i).Take(2)], bonuses.GetRange(3 * i, 2)));

        if (!isSponsorSlotOpen(SponsorSlotEnum.SLOT_3)) return;
        if (availableTertiarySponsors.Count > 0 && BoardTarget.Offers(game))
            availableTertiarySponsors[0].sponsorBonus = SponsorMarket.BoardBonus(club);
        if (!ThemedDay.CharityOffersNow(game)) return;
        availableTertiarySponsors.Insert(0, SponsorMarket.CharityOffer(club));
        availableTertiarySponsors.RemoveRange(2, Math.Max(0, availableTertiarySponsors.Count - 2));
        charityOfferedYear = game!.currentSeason!.year;
    }

    /// <summary>A bonus that was won has been paid by now.</summary>
    public override void onUserMatchStart()
    {
        foreach (var deal in Deals)
            if (deal.sponsorBonus.isBonusAchieved) deal.sponsorBonus.isRewardClaimed = true;
    }

    public override void onUserMatchEnd(Scorecard scorecard)
    {
        foreach (var deal in Deals) deal.sponsorBonus.onUserMatchEnd(scorecard);

        if (GameManager.currentGame is { } game)
        {
            var match = game.currentUserMatchController;
            var books = MatchDayBooks.For(scorecard);
            books.sponsors = getSponsorIncomeForPerGame() + (scorecard.didUserTeamWin() ? getSponsorIncomeForWin() : 0);
            books.sponsorBonus = getSponsorCashBonusIfAchieved();
            books.board = BoardTarget.MoneyFor(game, match?.scorecard == scorecard ? match : null);
            foreach (int income in new[] { books.sponsors, books.sponsorBonus, books.board }) game.bank.processSponsorIncome(income);
        }
        countMatchTowardsOffers();
        dropSpentCharityOffer(scorecard.matchDayItem);
    }

    public void countMatchTowardsOffers()
    {
        matchesToNextOffers--;
        if (matchesToNextOffers <= 0) startRound(false);
    }

    public override void onStartSeason(Season season)
    {
        if (season.isChampionsLeague())
        {
            dropSpentCharityOffer(null);
            return;
        }
        for (int i = 0; i < sponsors.Count; i++)
        {
            if (sponsors[i] is not { } deal) continue;
            if (deal.startsNextSeason) deal.startsNextSeason = false;
            else if (--deal.seasonsLeft <= 0) sponsors[i] = null;
        }
        startRound(true);
    }

    /// <summary>The charity's offer goes once no home match is left to turn pink.</summary>
    public void dropSpentCharityOffer(MatchDayCalendarItem? played)
    {
        if (GameManager.currentGame is not { } game || !isSponsorSlotOpen(SponsorSlotEnum.SLOT_3) || ThemedDay.NextHomeLeague(game, played) != null) return;
        availableTertiarySponsors.RemoveAll(offer => SponsorInfo.IsCharity(offer.info));
    }

    private IEnumerable<Sponsor> Deals => sponsors.OfType<Sponsor>();
}
