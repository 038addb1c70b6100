using Xunit;

namespace Kestova.Career.Tests;

public class MatchPreviewRulesTests
{
    [Theory]
    [InlineData(0, 50)]
    [InlineData(1, 52)]
    [InlineData(3, 55)]
    [InlineData(4, 57)]
    [InlineData(-4, 43)]
    [InlineData(10, 67)]
    [InlineData(-10, 33)]
    [InlineData(20, 82)]
    [InlineData(43, 98)]
    [InlineData(44, 99)]
    [InlineData(-44, 1)]
    [InlineData(300, 99)]
    public void Strength_decides_the_chance(int difference, int chance) =>
        Assert.Equal(chance, MatchPreviewRules.WinPrediction(50 + difference, 50, 50, 50));

    [Fact]
    public void The_roll_of_a_seed_never_changes()
    {
        Assert.Equal(0x514E28B7, MatchPreviewRules.Roll(1, 0, 0));
        for (int n = 0; n < 5; n++) Assert.Equal(0, MatchPreviewRules.Roll(0, 0, n));
    }

    [Fact]
    public void A_long_remark_gives_way_to_a_shorter_one()
    {
        string tooLong = new('a', 101), longer = new('b', 102);
        Assert.Equal("short", MatchPreviewRules.Wording([tooLong, "short", longer], 3));
        Assert.Equal(tooLong, MatchPreviewRules.Wording([longer, tooLong], 0));
    }
}
