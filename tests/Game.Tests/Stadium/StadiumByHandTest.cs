using Kestova.Engine;
using Xunit;

namespace Kestova.Screens.Tests;

/// <summary>The stadium, taken hold of with real fingers.</summary>
public sealed class StadiumByHandTest() : PageTest("mid-season")
{
    [Fact]
    public void Two_fingers_make_it_larger_and_a_flick_lets_it_glide()
    {
        Open(Scene.STADIUM);
        ClosePopups();
        var view = Pages.Root!.Find<StadiumCameraView>()!;
        var middle = host.Middle(view.Node);
        float zoom = view.Zoom;
        host.Press(middle.X - 30, middle.Y, 1);
        host.Press(middle.X + 30, middle.Y, 2);
        host.Frame();
        host.MoveTo(middle.X - 60, middle.Y, 1);
        host.MoveTo(middle.X + 60, middle.Y, 2);
        host.Frame();
        host.Release(middle.X - 60, middle.Y, 1);
        host.Release(middle.X + 60, middle.Y, 2);
        host.Run(1);
        Assert.Equal(zoom * 2, view.Zoom, .05f);
        Assert.Null(Popup);

        view.Framing(out var held, out _, out _);
        host.Drag(middle, middle with { X = middle.X - 60 }, steps: 4);
        view.Framing(out var released, out _, out _);
        host.Run(1);
        view.Framing(out var glided, out _, out _);
        Assert.True(held.X < released.X - 1 && released.X < glided.X - 1, $"{held.X} {released.X} {glided.X}");
    }
}
