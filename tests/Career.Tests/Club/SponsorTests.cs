namespace Kestova.Career.Tests;

public class SponsorTests
{
    private static readonly SponsorMarket.Club New = new(20, 3, 3, 0, false, false, default);
    private static readonly AbstractSponsorBonus Bonus = new TakeFiveWicketsSponsorBonus();

    [Fact]
    public void Money_follows_the_going_rate()
    {
        Assert.Equal([12_000, 4_800, 7_200], Enum.GetValues<SponsorSlotEnum>().Select(slot => SponsorMarket.GoingRate(20, slot)));
        Assert.Equal(600, SponsorMarket.GoingRate(0, SponsorSlotEnum.SLOT_1));
        Assert.Equal((2_500, 120_000), (SponsorMarket.BoardBonus(New).agreedReward, SponsorMarket.Bonus(12_000, Bonus)));
        Assert.Equal(16_800, SponsorMarket.PerWin(12_000, 100));
    }

    [Theory]
    [InlineData(0, 16_800, 1, "Risky", SponsorMarket.Point.WinOnlyNew)]
    [InlineData(10_700, 0, 1, "Lowball", SponsorMarket.Point.LowballShort)]
    [InlineData(10_800, 0, 1, "Fair", SponsorMarket.Point.Fair)]
    [InlineData(15_480, 0, 1, "Good", SponsorMarket.Point.Good)]
    [InlineData(15_480, 0, 3, "Good", SponsorMarket.Point.LongClimb)]
    [InlineData(15_600, 0, 3, "Great", SponsorMarket.Point.Great)]
    public void The_coach_judges_an_offer_by_what_it_brings_in(int perGame, int perWin, int seasons, string tag, SponsorMarket.Point point)
    {
        var offer = new Sponsor(SponsorInfo.sponsorInfos[0], perWin, perGame, seasons, Bonus);
        var club = New with { climbing = seasons == 3 };
        Assert.Equal((tag, point), (SponsorMarket.Tag(offer, 12_000, club), SponsorMarket.PointOf(offer, 12_000, club, 2)));
        Assert.DoesNotContain("{", SponsorMarket.Word(offer, 12_000, club, 2));
    }

    [Fact]
    public void Offers_go_to_open_slots_only_and_never_name_a_business_twice()
    {
        var career = Careers.Begin();
        var sponsoring = career.sponsoring;
        for (int round = 0; round < 100; round++)
        {
            sponsoring.startRound(false);
            var offers = Enum.GetValues<SponsorSlotEnum>().Select(sponsoring.offersFor).ToList();
            Assert.All(offers, list => Assert.InRange(list.Count, 1, 2));
            Assert.Equal(offers.Sum(list => list.Count), offers.SelectMany(list => list).Select(offer => offer.info).Distinct().Count());
        }
        var deal = sponsoring.availablePrimarySponsors[0];
        Assert.False(sponsoring.sign(SponsorSlotEnum.SLOT_2, deal, career));
        Assert.True(sponsoring.sign(SponsorSlotEnum.SLOT_1, deal, career));
        Assert.False(sponsoring.sign(SponsorSlotEnum.SLOT_1, deal, career));

        deal.seasonsLeft = 2;
        sponsoring.startRound(false);
        Assert.Equal([deal], sponsoring.availablePrimarySponsors);
        Assert.DoesNotContain(sponsoring.availableSecondarySponsors.Concat(sponsoring.availableTertiarySponsors), offer => offer.info == deal.info);
        sponsoring.onStartSeason(career.currentSeason);
        Assert.Same(deal, sponsoring.sponsors[0]);
        sponsoring.onStartSeason(career.currentSeason);
        Assert.True(sponsoring.isSponsorSlotOpen(SponsorSlotEnum.SLOT_1) && sponsoring.availablePrimarySponsors.Count > 0);
    }

    [Fact]
    public void A_bonus_is_paid_at_the_end_of_the_match_that_won_it_and_never_again()
    {
        using var career = new HeadlessCareer();
        var sponsoring = career.Game.sponsoring;
        var bonus = new ScoreXPlusRunsInAMatch(0, 0);
        Assert.Equal((200, 100_000), (bonus.TargetRuns, bonus.getCashReward()));
        bonus.runsToScore = 1;
        sponsoring.sponsors[0] = new Sponsor(SponsorInfo.sponsorInfos[0], 0, 1_000, 3, bonus);

        career.PlayNextMatch();
        Assert.Equal(101_000, career.Game.bank.sponsorIncomeThisSeason);
        career.PlayNextMatch();
        Assert.Equal(102_000, career.Game.bank.sponsorIncomeThisSeason);
    }

    [Fact]
    public void A_sponsor_pays_for_every_match_and_more_for_wins()
    {
        using var career = new HeadlessCareer();
        career.Game.sponsoring.sponsors[0] = new Sponsor(SponsorInfo.sponsorInfos[0], 7_000, 1_000, 3, new ScoreXPlusRunsInAMatch(0, 0) { runsToScore = 10_000 });
        career.TrainWithTheRest();
        var paid = new Dictionary<bool, HashSet<int>> { [true] = [], [false] = [] };
        int before = 0;
        while (career.Game.getUserNextFixture() is { } fixture && career.PlayNextMatch())
        {
            Assert.NotSame(fixture, career.Game.getUserNextFixture());
            int now = career.Game.bank.sponsorIncomeThisSeason;
            if (career.Season.scorecards.FindLast(card => card.matchDayItem == fixture) is { } card) paid[card.didUserTeamWin()].Add(now - before);
            before = now;
        }
        Assert.Equal([8_000], paid[true]);
        Assert.Equal([1_000], paid[false]);
    }

    [Fact]
    public void A_deal_signed_after_the_year_s_last_match_runs_from_the_next_season()
    {
        using var career = new HeadlessCareer();
        var sponsoring = career.Game.sponsoring;
        sponsoring.ensureOffers();
        Assert.True(Sign(SponsorSlotEnum.SLOT_1));
        career.PlaySeason();
        Assert.True(Sign(SponsorSlotEnum.SLOT_2));
        career.ChangeSeason();
        Assert.Equal("01", Taken());
        career.PlaySeason();
        career.ChangeSeason();
        Assert.Equal("00", Taken());

        bool Sign(SponsorSlotEnum slot)
        {
            var offer = sponsoring.offersFor(slot)[0];
            offer.seasonsLeft = 1;
            return sponsoring.sign(slot, offer, career.Game);
        }
        string Taken() => string.Concat(sponsoring.sponsors.Take(2).Select(deal => deal == null ? 0 : 1));
    }

    [Fact]
    public void Bonuses_of_a_slot_differ_in_kind()
    {
        for (int i = 0; i < 50; i++)
            Assert.Equal(9, AbstractSponsorBonus.getRandomSponsorBonuses(9).Chunk(3).Sum(three => three.Select(Family).Distinct().Count()));
        Assert.Equal(10, AbstractSponsorBonus.getRandomSponsorBonuses(10).Select(bonus => bonus.getTitle()).Distinct().Count());
        Assert.Throws<ArgumentOutOfRangeException>("count", () => AbstractSponsorBonus.getRandomSponsorBonuses(11));

        static int Family(AbstractSponsorBonus bonus) => bonus switch { ScoreXPlusRunsInAMatch => 1, WinXMatchesInARowSponsorBonus => 2, _ => 3 };
    }

    [Fact]
    public void A_signed_charity_turns_the_next_home_match_pink()
    {
        using var career = new HeadlessCareer();
        var game = career.Game;
        career.PlaySeason();
        for (int season = 0; ; season++)
        {
            Assert.True(season < 20, "No season has such a day.");
            career.ChangeSeason();
            if (!career.Season.isChampionsLeague() && ThemedDay.SeasonDraws(career.Season.year, career.Club.name)) break;
            career.PlaySeason();
        }
        var offer = game.sponsoring.availableTertiarySponsors[0];
        Assert.True(SponsorInfo.IsCharity(offer.info) && game.sponsoring.availableTertiarySponsors.Count <= 2);
        Assert.True(game.sponsoring.sign(SponsorSlotEnum.SLOT_3, offer, game));

        var home = ThemedDay.NextHomeLeague(game, null)!;
        Assert.Equal([home], career.Season.calendar!.Where(fixture => ThemedDay.Of(game, fixture) == ThemedDay.Day.Pink));
        Assert.Contains(StadiumCrowd.DrawFor(game, home).reasons, reason => reason.label == "Pink day");
        var money = ThemedDay.PinkMoneyOf(game, home);
        int merchandise = 0, fans = 0;
        while (!offer.sponsorBonus.isBonusAchieved)
        {
            (merchandise, fans) = (game.bank.merchIncomeThisSeason, game.stadium.CrowdFor(home));
            Assert.True(career.PlayNextMatch());
        }
        Assert.Equal(merchandise + game.merch.getMerchIncome() + 2 * fans, game.bank.merchIncomeThisSeason);
        Assert.True(money.fans >= money.ordinary);
    }
}
