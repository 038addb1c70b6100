/*
 * Pins down what follows from a player's four skill numbers: role, rating, price and injury odds,
 * and also how a name is shortened. Players come from Careers.Player, where a null role leaves the
 * role to be worked out from the skills. The price and name checks call static methods and need no
 * player.
 */
using Xunit;

namespace Kestova.Career.Tests;

public class PlayerTests
{
    /// <summary>
    /// Each pair of skills is halved without its fraction, so 38 + 37 gives 37. The rows around 38
    /// test a limit: 38 on both sides makes an all-rounder, 37 on both sides doesn't.
    /// </summary>
    [Fact]
    public void A_missing_role_is_found_from_the_skills_and_decides_the_rating()
    {
        (int c, int a, int e, int i, PlayerRole role, int rating)[] cases =
        [
            (60, 60, 20, 20, PlayerRole.BATSMAN, 60),
            (50, 50, 40, 40, PlayerRole.ALL_ROUNDER, 45),
            (50, 50, 38, 37, PlayerRole.BATSMAN, 50),
            (38, 38, 38, 38, PlayerRole.ALL_ROUNDER, 38),
            (37, 38, 37, 38, PlayerRole.BOWLER, 37),
            (91, 90, 90, 91, PlayerRole.ALL_ROUNDER, 90),
        ];
        foreach (var (c, a, e, i, role, rating) in cases)
        {
            Player player = Careers.Player(null, c, a, e, i);
            Assert.Equal(rating, player.getOVR());
            Assert.Equal(role, player.role);
        }
        // Half of each rating is dropped before the two are averaged: (45 + 44) / 2.
        Assert.Equal(44, Careers.Player(PlayerRole.ALL_ROUNDER, 45, 46, 44, 45).getOVR());
    }

    /// <summary>
    /// The all-rounder's extra half can't be taken from the rounded price: at 41 that would be
    /// 70,000 * 1.5 = 105,000, not 106,000.
    /// </summary>
    [Theory]
    [InlineData(10, 15_000, 22_000)]
    [InlineData(40, 60_000, 90_000)]
    [InlineData(41, 70_000, 106_000)]
    [InlineData(50, 86_000, 129_000)]
    [InlineData(60, 119_000, 178_000)]
    [InlineData(70, 159_000, 239_000)]
    [InlineData(80, 209_000, 314_000)]
    [InlineData(90, 271_000, 407_000)]
    [InlineData(99, 343_000, 515_000)]
    public void The_price_follows_the_rating(int rating, int price, int allRounder) =>
        Assert.Equal((price, allRounder), (Player.MarketCostAt(rating, false), Player.MarketCostAt(rating, true)));

    /// <summary>
    /// A batsman rated 10 costs 15,000 in the table above; half is 7,500, which appears here as
    /// 8,000 because prices are whole thousands.
    /// </summary>
    [Fact]
    public void An_injury_prone_player_costs_half_and_is_hurt_twice_as_often()
    {
        Player player = Careers.Player(PlayerRole.BATSMAN, 10, 10, 0, 0);
        new InjuryProneAttribute().giveTo(player);
        Assert.Equal((8_000, 20), (player.marketCost, player.injuryOdds()));
    }

    /// <summary>
    /// Outer and repeated spaces vanish, and a single word stays whole. The bat is one sign made of
    /// two chars, so taking the first char would cut it in half.
    /// </summary>
    [Theory]
    [InlineData("Arun Dev Rao", "A. Dev Rao")]
    [InlineData("  Ravi   Das ", "R. Das")]
    [InlineData("Ravi", "Ravi")]
    [InlineData("🏏bat Man", "🏏. Man")]
    [InlineData("", "")]
    public void A_name_is_shortened_to_its_first_letter(string full, string shortened) => Assert.Equal(shortened, Player.ShortName(full));
}
