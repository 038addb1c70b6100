/*
 * Checks that the picture of the last page or of a closed popup fades over what comes next. Two
 * canvases take part: the host draws the stage, and Frame copies it to a window and lets
 * Afterimage paint on top, as a real window would. The amount of red at the centre tells how much
 * of the old picture is left. SystemMotion and Afterimage are static, so the constructor sets them
 * and Dispose puts them back.
 */
using SkiaSharp;
using Xunit;

namespace Kestova.Engine.Tests;

/// <summary>How a page or a popup goes in a window, whose part is played by a canvas here.</summary>
public sealed class AfterimageTest : IDisposable
{
    private readonly HeadlessHost host = new(10, height: 10) { FrameSeconds = .02 };
    private readonly SKSurface window = SKSurface.Create(new SKImageInfo(10, 10));

    public AfterimageTest()
    {
        SystemMotion.Forced = false;
        Afterimage.Source = window.Snapshot;
        foreach (var (name, color) in new[] { ("red", new Color(1, 0, 0)), ("blue", new Color(0, 0, 1)) })
            Pages.Register(name, () =>
            {
                var page = new Node(name);
                page.Add(new Canvas());
                page.Add(new Image { Color = color });
                return page;
            });
        host.Open("red");
        // Red has to be in the window before a test starts, as the afterimage is taken from there.
        Frame();
    }

    public void Dispose()
    {
        (SystemMotion.Forced, Afterimage.Source) = (null, null);
        // Lets go of the held picture before the window it came from is disposed.
        Afterimage.Drop();
        window.Dispose();
        host.Dispose();
    }

    /// <summary>How much red the window shows after a frame.</summary>
    private int Frame()
    {
        host.Frame();
        using (var stage = host.Snapshot()) window.Canvas.DrawImage(stage, 0, 0, SKSamplingOptions.Default);
        // Has to come after the stage, which would otherwise cover it.
        Afterimage.Paint(window.Canvas);
        using var shown = window.Snapshot();
        using var pixels = shown.PeekPixels();
        return pixels.GetPixelColor(5, 5).Red;
    }

    [Fact]
    public void The_last_page_fades_over_the_next_one_but_not_in_pictures_of_it()
    {
        Pages.Open("blue");
        int first = Frame();
        Assert.InRange(first, 100, 150);
        // The host's own picture is purely blue already: the fade exists in the window only.
        Assert.Equal(0, host.Pixel(5, 5).Red);
        Assert.InRange(Frame(), 10, first - 30);
        for (int i = 0; i < 3; i++) Frame();
        // The sixth frame of 0.02 s, so the fade is over within 0.12 s.
        Assert.Equal(0, Frame());
        Assert.False(Stage.PictureIsStale);
    }

    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 0)]
    public void A_popup_fades_unless_the_player_wants_less_motion(bool reduced, int least)
    {
        SystemMotion.Forced = reduced;
        host.Open("blue");
        // Lets the fade from red to blue end first, or its red would be counted as the popup's.
        for (int i = 0; i < 9; i++) Frame();
        var popup = new Node("popup", Pages.Root) { FadesAway = true }.Fill();
        popup.Add(new Image { Color = new Color(1, 0, 0) });
        Assert.Equal(255, Frame());
        popup.Destroy();
        // With motion, 100 to 150 of the red is left after one frame; with less motion at most 50.
        Assert.InRange(Frame(), least, least + 50);
    }
}
