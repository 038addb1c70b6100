using Xunit;

namespace Kestova.Screens.Tests;

public sealed class GroundAheadTest() : PageTest(state: null)
{
    /// <summary>On a ground that no other test shows.</summary>
    [Fact]
    public void A_page_that_opens_early_takes_over_what_is_being_read()
    {
        string path = StadiumArt.GroundPath("ground", 9);
        GroundAhead.Ask(9);
        var (ground, masks, cheer) = GroundAhead.Take(9);
        Assert.True(ground is { Exists: true } && masks is { IsData: true } && cheer != null);

        // The page and whoever asked ahead hold the one picture.
        host.Run(seconds: .1f);
        Assert.Equal(2, LevelArt.Holds(path));
        LevelArt.Unload(ground);

        // The next page finds the same ones; another ground lets them go.
        Assert.Equal((ground, masks, cheer), GroundAhead.Take(9));
        LevelArt.Unload(ground);
        GroundAhead.Ask(7);
        Assert.False(ground.Exists);
    }

    [Fact, ProvokesErrors]
    public void A_picture_that_can_not_be_read_is_missing_once()
    {
        // The test before may have left a worker that reads it.
        host.Frame();
        string file = Directory.GetFiles(AppContext.BaseDirectory, "masks-08.*", SearchOption.AllDirectories)[0];
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            var (ground, masks, _) = GroundAhead.Take(8);
            Assert.True(ground != null && masks == null);
            LevelArt.Unload(ground);
        }
        var again = GroundAhead.Take(8);
        Assert.NotNull(again.Masks);
        LevelArt.Unload(again.Ground);
    }
}
