namespace Kestova.Screens.Tests;

/// <summary>A program that ends without a word takes an over with it at the most. Many more cuts are made with "--power-cuts 300".</summary>
public sealed class PowerCutTest() : PageTest(null)
{
    [Fact]
    public void Whoever_continues_has_lost_an_over_at_the_most_and_nothing_counts_twice()
    {
        using var power = new PowerCuts(5);
        power.Run(4, cutsInACareer: 2);
    }
}
