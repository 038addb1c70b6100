namespace Kestova.Career.Tests;

public class ContractTests
{
    [Theory]
    // Offer, age, renewal, penalty, promise: two full seasons at 50,000 each.
    [InlineData(0, 25, false, false, SeasonContract.NoPromise, 95_000)]
    [InlineData(1, 25, false, false, SeasonContract.NoPromise, 76_000)]
    [InlineData(2, 25, false, false, SeasonContract.NoPromise, 57_000)]
    [InlineData(1, 25, false, false, SeasonContract.PlacePromise, 65_000)]
    [InlineData(1, 25, false, false, SeasonContract.CaptainPromise, 61_000)]
    [InlineData(0, 25, false, true, SeasonContract.NoPromise, 114_000)]
    [InlineData(0, 22, false, false, SeasonContract.NoPromise, 70_000)]
    [InlineData(0, 25, true, false, SeasonContract.NoPromise, 80_000)]
    public void An_offer_is_priced_by_length_age_and_promise(int offer, int age, bool renewal, bool penalty, int promise, int expected)
    {
        int price = SeasonContract.PriceFor(SeasonContract.Covered(1, 2) * 50_000 * SeasonContract.OfferShares[offer], 2, age, renewal);
        if (penalty) price = SeasonContract.WithPenalty(price);
        Assert.Equal(expected, SeasonContract.Promised(price, promise));
    }

    [Fact]
    public void Contract_talks_go_from_three_offers_to_none()
    {
        Game career = Careers.Begin();
        Player player = career.playerTeam.players[3];
        Assert.Equal([100f, 64f, 36f], Enumerable.Range(0, 3).Select(offer => SeasonContract.OfferChance(player, offer)));

        SeasonContract.Start start = SeasonContract.StartFor(player, career);
        Assert.Equal(new SeasonContract.Start(2027, 1), start);
        int before = SeasonContract.OfferPrice(player, career, start, 1, 0, 0);
        player.currentSkill.attributes.Add(MentalAttribute.UNHAPPY_WITH_CONTRACT);
        Assert.Equal([100f, 0f, 0f], Enumerable.Range(0, 3).Select(offer => SeasonContract.OfferChance(player, offer)));
        Assert.Equal(SeasonContract.WithPenalty(before), SeasonContract.OfferPrice(player, career, start, 1, 0, 0));
        Assert.Equal(before, SeasonContract.OfferPriceBefore(player, career, start, 1, 0, 0));
        player.currentSkill.attributes.Add(MentalAttribute.UNWILLING_TO_SIGN);
        Assert.Equal(0, SeasonContract.OpenOffers(player));

        player.farewellSeasonYear = 2026;
        Assert.Equal(0, SeasonContract.MaxSeasonsFor(player, start));
    }

    [Fact]
    public void A_contract_loses_its_value_with_the_matches_played()
    {
        // Bought for 30,000 with half a season left, to the end of the next one.
        Assert.Equal(20_000, SeasonContract.ValueRemaining(30_000, SeasonContract.SeasonsLeft(2027, 2027, 1), 1.5));
        Assert.Equal(10_000, SeasonContract.ValueRemaining(30_000, SeasonContract.SeasonsLeft(2027, 2027, 0.5), 1.5));
        Assert.Equal(0, SeasonContract.ValueRemaining(30_000, SeasonContract.SeasonsLeft(2028, 2027, 1), 1.5));

        Game career = Careers.Begin();
        Player player = career.playerTeam.players[0];
        player.currentContract = PlayerContract.ForSeasons(2027, 2, 40_000);
        Assert.Equal(40_000, PlayerContract.getPlayerContractValueRemaining(player));
        // A season added for nothing is neither owed nor paid back.
        (player.currentContract.lastSeason, player.currentContract.seasonsCovered, player.currentContract.freeSeasons) = (2028, 3, 1);
        Assert.Equal(40_000, PlayerContract.getPlayerContractValueRemaining(player));
        player.hasRetirementContractSettlement = true;
        Assert.Equal(0, PlayerContract.getPlayerContractValueRemaining(player));
    }

    [Fact]
    public void Three_kinds_of_contract_end_in_their_own_ways()
    {
        PlayerContract seasons = PlayerContract.ForSeasons(2027, 0.25, 5_000);
        Assert.Equal((3, "This season", "Expired"), (seasons.numMatchesRemaining, SeasonContract.EndsWords(seasons, 2027, false), SeasonContract.EndsWords(seasons, 2028, false)));
        Assert.Equal(("2027 season", "2027"), (SeasonContract.EndsWords(seasons, 2026, false), SeasonContract.EndsWords(seasons, 2026, true)));

        PlayerContract matches = new(0, 1);
        Assert.Equal((false, "1 match"), (matches.isContractExpired(2090), SeasonContract.EndsWords(matches, 2090, false)));

        PlayerContract years = new(0, 0) { hasBeenUpgradedToNewMatchesContract = false, yearContractExpiring = 2026, lastSeason = 2099 };
        Assert.Equal((false, true), (years.isContractExpired(2026), years.isContractExpired(2027)));

        seasons.terminate();
        Assert.True(seasons.isContractExpired(2026));
    }

    [Theory]
    [InlineData(0, 2027, 4, 10, -1)]
    [InlineData(3, 2027, 5, 10, 2027)]
    [InlineData(12, 2027, 4, 10, 2028)]
    [InlineData(25, 2027, 4, 10, 2030)]
    public void Matches_left_are_turned_into_a_last_season(int matches, int year, int left, int aSeason, int last) =>
        Assert.Equal(last, SeasonContract.LastSeasonFor(matches, year, left, aSeason));

    [Fact]
    public void What_a_player_asks_for_depends_on_his_name_his_year_and_his_rank()
    {
        // Reserves ask half the time, the best six never, and a leader first thinks of the armband.
        int[] asks = [.. Enumerable.Range(0, 2000).Select(i => SeasonContract.OpenTo(12, $"Player {i}", 2027, false, false))];
        Assert.InRange(asks.Count(ask => ask == SeasonContract.PlacePromise), 900, 1100);
        Assert.All(Enumerable.Range(0, 100), i => Assert.Equal(SeasonContract.NoPromise, SeasonContract.OpenTo(6, $"Player {i}", 2027, false, false)));
        Assert.InRange(Enumerable.Range(0, 2000).Count(i => SeasonContract.OpenTo(1, $"Player {i}", 2027, true, false) == SeasonContract.CaptainPromise), 900, 1100);
        Assert.All(Enumerable.Range(0, 100), i => Assert.Equal(SeasonContract.NoPromise, SeasonContract.OpenTo(1, $"Player {i}", 2027, true, true)));
        // These numbers are saved in nobody's career, but a player must not change his mind with a new version.
        Assert.Equal(7u, SeasonContract.NameHash(""));
        Assert.Equal(0x514E28B7u, SeasonContract.Mix(1));
    }

    [Fact]
    public void Broken_promises_are_remembered_as_they_deserve()
    {
        Game career = Careers.Begin();
        Team club = career.playerTeam;
        Player left = club.players[1], leader = club.players[2], hurt = club.players[3];
        foreach (Player player in new[] { left, hurt }) player.currentContract.promise = SeasonContract.PlacePromise;
        leader.currentContract.promise = SeasonContract.CaptainPromise;
        club.teamCaptain = club.players[0];
        hurt.injuryStatus.generateSickness("Flu");
        List<Player> eleven = [.. club.players.Except([left, hurt])];

        Assert.Equal([left, leader], club.players.FindAll(player => ContractPromises.AtRisk(player, club, eleven)));
        Assert.Null(ContractPromises.ArmbandAtStake(club, club.players[4]));

        ContractPromises.Break(left, club);
        ContractPromises.Break(leader, club);
        Assert.Equal(SeasonContract.PlacePromise, SeasonContract.PromiseOf(left));
        Assert.Equal(SeasonContract.NoPromise, SeasonContract.PromiseOf(leader));
        Assert.False(SeasonContract.ArmbandOpen(club, null));
        Assert.All([left, leader], player => Assert.Contains(MentalAttribute.UNHAPPY, player.currentSkill.attributes));
    }

    [Fact]
    public void A_captain_left_out_keeps_his_promise()
    {
        Game career = Careers.Begin();
        Team club = career.playerTeam;
        Player captain = club.teamCaptain = club.players[5];
        captain.currentContract.promise = SeasonContract.CaptainPromise;
        Assert.False(ContractPromises.AtRisk(captain, club, club.players));
        Assert.True(ContractPromises.AtRisk(captain, club, []));
        Assert.Equal(captain, ContractPromises.ArmbandAtStake(club, club.players[0]));
        ContractPromises.Break(captain, club);
        Assert.Equal(SeasonContract.CaptainPromise, SeasonContract.PromiseOf(captain));
        ContractPromises.GiveArmbandAway(captain, club);
        Assert.Equal(career.currentYear, club.armbandPromiseBrokenIn);
    }
}
