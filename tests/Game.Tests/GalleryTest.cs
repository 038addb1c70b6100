// The gallery is a developers' page, which player builds don't have.
#if DEBUG
using Kestova.Career;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Takes the widget gallery's pictures, so that they can be looked at.</summary>
public sealed class GalleryTest() : PageTest("new")
{
    [Theory]
    [InlineData(337, 600)]
    [InlineData(337, 730)]
    [InlineData(900, 600)]
    public void Every_widget_and_popup_opens_without_an_error(int width, int height)
    {
        // A taller window is a narrower page: its canvas is always 600 units high.
        float wide = width * 600f / height;
        Resize(wide);
        Open(Scene.GALLERY);
        var folder = System.IO.Path.Combine(AppContext.BaseDirectory, "pictures", $"{width}x{height}");
        Directory.CreateDirectory(folder);
        var page = (GalleryScene)GameManager.scene!;
        foreach (var name in page.Names.ToArray())
        {
            page.ScrollTo(name);
            host.Frame();
            Write(name);
        }
        page.ScrollTo("Popups");
        foreach (var (name, open) in GalleryExhibits.Popups)
        {
            int before = GameManager.canvas.Children.Count;
            open();
            host.Run(name is "Reputation" or "Coin banner" or "Coach" ? 1.6 : .7);
            Write("popup " + name);
            foreach (var popup in GameManager.canvas.Children.Skip(before).ToArray()) popup.Destroy();
            page.StopRoutines();
            host.Frame();
        }

        void Write(string name) => File.WriteAllBytes(System.IO.Path.Combine(folder, name + ".png"), host.Png());
    }
}
#endif
