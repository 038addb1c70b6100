using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>What holds for every page that is registered, and for the next one without a word about it here.</summary>
public sealed class EveryPageTest() : PageTest("mid-season")
{
    [Theory]
    [InlineData(337)]
    [InlineData(300)]
    [InlineData(240)]
    public void Each_page_opens_in_every_width(float width)
    {
        Resize(width);
        foreach (string page in Pages.Names.Order().ToArray())
        {
            PageVisits.Open(page);
            host.Run(2);
            Assert.Equal(page, Pages.Name);
            Picture($"every {page} {width}");
        }
    }

    [Fact]
    public void A_page_that_is_built_is_no_longer_announced() =>
        Assert.DoesNotContain(PagesToCome.Announced, scene => Pages.Has(scene.name));
}
