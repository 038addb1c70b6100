// The gallery is a developers' page, which player builds don't have.
#if DEBUG
using Kestova.Career;
using Kestova.Career.Tests;
using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>Takes the widget gallery's pictures, so that they can be looked at, and fails on anything that reports an error on the way.</summary>
public sealed class GalleryTest : IDisposable
{
    private readonly List<string> troubles = [];

    public GalleryTest() => Log.Written += Listen;

    public void Dispose() { Log.Written -= Listen; GameManager.currentGame = null!; }

    private void Listen(LogLine line) { if (line.Kind is LogKind.Exception or LogKind.Error) troubles.Add(line.Text); }

    [Theory]
    [InlineData(337, 600)]
    [InlineData(337, 730)]
    [InlineData(900, 600)]
    public void Every_widget_and_popup_opens_without_an_error(int width, int height)
    {
        // A taller window is a narrower page: its canvas is always 600 units high.
        float wide = width * 600f / height;
        using var host = new HeadlessHost(wide, 2) { Draws = false };
        Careers.Begin();
        GameStart.Register();
        Scene.StartOver();
        host.Open(Scene.GALLERY.name);
        host.Run(1.2);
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
        Assert.Empty(troubles);

        void Write(string name) => File.WriteAllBytes(System.IO.Path.Combine(folder, name + ".png"), host.Png());
    }
}
#endif
