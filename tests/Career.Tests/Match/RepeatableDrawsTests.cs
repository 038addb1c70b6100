using Xunit;

namespace Kestova.Career.Tests;

public class RepeatableDrawsTests
{
    [Fact]
    public void Saved_careers_see_the_same_draws_for_ever()
    {
        Assert.Equal(440920331u, DrsAnswer.Hash("abc"));
        Assert.Equal(2166136261u, DrsAnswer.Hash(null));
        var random = new DrsAnswer.Random(DrsAnswer.Hash("abc"));
        Assert.Equal([0.5166419988963753, 0.6596221292857081, 0.0018796597141772509, 0.8993499737698585], Draws(4, random.Next));
        Assert.Equal([0.26642920868471265, 0.0003297457005828619, 0.2232720274478197], Draws(3, new Gulls.Dice(0).Next));
        Assert.Equal([0.6270739405881613, 0.002735721180215478, 0.5274470399599522], Draws(3, new Gulls.Dice(7).From(1).Next));

        static double[] Draws(int n, Func<double> next) => [.. Enumerable.Range(0, n).Select(_ => next())];
    }

    [Theory]
    [InlineData(new double[] { 0, 0, 0 }, 2)]
    [InlineData(new double[] { 0, 5, 0 }, 1)]
    public void Weights_of_nothing_are_never_drawn_before_the_last(double[] weights, int expected)
    {
        for (uint seed = 0; seed < 50; seed++) Assert.Equal(expected, DrsAnswer.Weighted(new(seed), weights));
    }

    [Fact]
    public void A_fixture_keeps_its_key_in_another_time_zone()
    {
        var moment = new DateTime(2026, 5, 3, 14, 30, 0, DateTimeKind.Utc).AddTicks(1234);
        Assert.Equal(DrsAnswer.DayTicks(moment), DrsAnswer.DayTicks(moment.ToLocalTime()));
        Assert.Equal(0, DrsAnswer.DayTicks(moment) % TimeSpan.TicksPerMillisecond);
        Assert.Equal("0|||0|0|0|0||", DrsAnswer.KeyOf(null, null, null, null));
    }
}
