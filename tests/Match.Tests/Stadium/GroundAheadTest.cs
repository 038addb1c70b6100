/*
 * Checks how pictures are read before a page needs them. GroundAhead keeps what was read in static
 * state until another ground is asked for, and StadiumView.Hold lets a page keep its ground beyond
 * that. The tests use different levels, so that one does not find what another has read.
 */
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

public sealed class GroundAheadTest() : PageTest(state: null)
{
    private static GroundAhead.Look Red(int level) => new(level, Color.Bytes(200, 0, 0), Color.Bytes(120, 0, 0));

    /// <summary>On a ground that no other test shows.</summary>
    [Fact]
    public void The_next_page_finds_what_was_read_and_another_ground_lets_it_go()
    {
        GroundAhead.Ask(Red(9));
        var (ground, cheer, _) = GroundAhead.Take(Red(9));
        Assert.True(ground is { Exists: true } && cheer is { Exists: true });
        Assert.Same(ground, GroundAhead.Take(Red(9)).Ground);

        // A page that still shows it keeps it.
        StadiumView.Hold(ground);
        GroundAhead.Ask(Red(7));
        // Asking for level 7 drops level 9: its cheer picture goes at once, its ground only when
        // the last holder lets go.
        Assert.True(ground.Exists && !cheer.Exists);
        StadiumView.LetGo(ground);
        Assert.False(ground.Exists);
    }

    /// <summary>Another page may show a plane before a match has shown its gulls.</summary>
    [Fact]
    public void A_figure_that_is_painted_ahead_is_whole_when_it_is_shown()
    {
        FieldGulls.PaintAhead(new(Gulls.Grass.Pigeon, Gulls.Sky.Kite));
        Assert.Contains(FieldPaperPlane.Wing(left: true, mono: false).Texture!.GetPixels(), channel => channel != 0);
    }

    [Fact, ProvokesErrors]
    public void A_picture_that_can_not_be_read_is_missing_once()
    {
        string file = Directory.GetFiles(AppContext.BaseDirectory, "cheer-08.*", SearchOption.AllDirectories).First(file => !file.EndsWith(".json", StringComparison.Ordinal));
        // The open stream shares the file with nobody, so reading it fails until the block ends.
        // The Take after it must try again and not remember the failure.
        using (new FileStream(file, FileMode.Open, FileAccess.ReadWrite, FileShare.None))
        {
            var broken = GroundAhead.Take(Red(8));
            Assert.True(broken.Ground != null && broken.Cheer == null);
        }
        Assert.NotNull(GroundAhead.Take(Red(8)).Cheer);
    }
}
