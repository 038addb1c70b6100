namespace Kestova.Career.Tests;

public class MarketTests
{
    [Theory]
    [InlineData(Market.Tier.Good, 60, 70, 68, 70)]
    [InlineData(Market.Tier.Prone, 60, 70, 73, 77)]
    [InlineData(Market.Tier.Middling, 60, 70, 55, 60)]
    [InlineData(Market.Tier.Cheap, 60, 70, 45, 52)]
    [InlineData(Market.Tier.Cheap, 25, 40, 20, 20)]
    [InlineData(Market.Tier.Good, 95, 90, 97, 99)]
    public void Bands_follow_the_club_and_its_reach(Market.Tier tier, int level, int reach, int low, int high) =>
        Assert.Equal((low, high), Market.Band(tier, level, reach));

    [Fact]
    public void Others_come_after_every_third_game_but_not_after_the_last()
    {
        Assert.Equal((40, 70, 90), (Market.ceiling(-20), Market.ceiling(61), Market.ceiling(300)));
        Assert.Equal((3, 2, 0), (Market.matchesToNext(0, 14), Market.matchesToNext(4, 14), Market.matchesToNext(12, 14)));
        Assert.Equal((true, true, false), (Market.rotatesAfter(12, 14), Market.rotatesAfter(15, 16), Market.rotatesAfter(12, 12)));
    }

    [Fact]
    public void Every_three_hold_one_from_abroad_one_of_each_price_and_a_keeper_who_is_needed()
    {
        var career = Careers.Begin();
        var (club, market) = (career.playerTeam, career.market);
        const int reach = 60;
        int prone = 0;
        for (int draw = 0; draw < 300; draw++)
        {
            foreach (var keeper in club.players.FindAll(player => player.isWicketKeeper())) keeper.unavailableTimeLeft = draw % 2;
            market.refreshPlayers(reach, club);
            var players = market.players;
            Assert.Equal(3, players.Count);
            Assert.Single(players, player => !player.profile.nationality.Equals(club.country));
            Assert.Equal(club.players.Count + 3, club.players.Concat(players).Select(player => player.getShortName()).Distinct().Count());
            Assert.All(players, player => Assert.Equal(player.currentSkill.consistency, player.seasonStartSkill.consistency));

            var fragile = players.Find(player => player.currentSkill.attributes.Exists(trait => trait is InjuryProneAttribute));
            if (fragile != null) prone++;
            Assert.Equal(players[0], fragile ?? players[0]);
            if (draw % 2 == 0) continue;
            var needed = players.Find(player => player.isWicketKeeper())!;
            Assert.Equal((club.country, false), (needed.profile.nationality, needed == fragile));
        }
        Assert.InRange(prone, 12, 55);
    }

    [Fact]
    public void A_signed_player_stays_on_show_under_any_name()
    {
        var career = Careers.Begin();
        var (club, market) = (career.playerTeam, career.market);
        var signed = market.players[1];
        market.onSigned(signed);
        club.addPlayer(signed);
        string was = signed.name;
        signed.profile.playerName = "Abel Fenn";
        market.Renamed(club, signed, was);
        Assert.False(market.ensureFull());
        Assert.Equal((3, true), (market.lineUp(club).Count, market.isSigned(signed) && market.lineUp(club).Contains(signed)));
    }

    [Fact]
    public void A_player_recommends_himself_by_what_he_is()
    {
        static string Says(PlayerAttribute[] traits, PlayerRole role, BatsmanType batting, int age) =>
            MarketPitch.Kind(traits, role, batting, BowlerType.NA, age);

        var middle = BatsmanType.MIDDLE_ORDER_RIGHT_HAND;
        Assert.Equal(["Young", "Prime", "Veteran"], new[] { 23, 24, 31 }.Select(age => Says([], PlayerRole.BATSMAN, middle, age)));
        Assert.Equal("Opener", Says([], PlayerRole.BATSMAN, BatsmanType.TOP_ORDER_RIGHT_HAND, 23));
        Assert.Equal("The Wall", Says([MentalAttribute.UNHAPPY, new TheWallAttribute()], PlayerRole.BATSMAN, middle, 23));
        Assert.Equal("Injury prone", Says([new TheWallAttribute(), new InjuryProneAttribute()], PlayerRole.BATSMAN, middle, 23));
        // Every trait that a player can be proud of has its lines.
        Assert.All(BattingAttribute.getAllAttributes().Concat(BowlingAttribute.getAllAttributes()).Where(trait => trait.isUpgradableAttribute()),
            trait => Assert.Equal(6, MarketPitch.Lines(TraitWords.Title(trait))?.Length));
        Assert.Equal("I'm only twenty-one. I'll get better.", MarketPitch.Fill("I'm only {age}. I'll get better.", 21));
        Assert.Equal("I'm only thirty. I'll get better.", MarketPitch.Says("Young", "", 30));
    }
}
