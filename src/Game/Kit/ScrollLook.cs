using Kestova.Career;
using Kestova.Engine;

namespace Kestova.Screens;

/// <summary>The thin bar of every scroll view that is built in code.</summary>
public static class ScrollLook
{
    public const float BarWidth = 6, RowBarHeight = 4;
    public const string BarName = "Scrollbar";
    private static readonly Color Track = Color.Bytes(37, 38, 38), Thumb = Color.Bytes(116, 138, 131);

    public static ScrollBar? Page(ScrollView? scroll, Node? over = null)
    {
        if (scroll == null) return null;
        var holder = over ?? scroll.Viewport ?? scroll.Node;
        holder.Child(BarName)?.Destroy();
        var bar = Bar(holder);
        bar.View = scroll;
        scroll.Bar = bar;
        return bar;
    }

    public static ScrollBar Bar(Node over)
    {
        var node = new Node(BarName, over) { AnchorMin = new(1, 0), AnchorMax = new(1, 1), Pivot = new(1, .5f), Growth = new(BarWidth, 0), Position = default };
        var bar = Dress(node);
        // Its scroll view shows it while there is something to scroll.
        node.On = false;
        return bar;
    }

    /// <summary>Scrolls so many u further, to show something whole that has just opened.</summary>
    /// <param name="moved">Told of each step, for what doesn't hang in the list but belongs to it.</param>
    public static void GlideOn(ScrollView scroll, float by, Action? moved = null)
    {
        if (MathF.Abs(by) < .5f) return;
        float from = scroll.Offset;
        Tween.Number(from, from + by, .2f, offset =>
        {
            scroll.Offset = offset;
            moved?.Invoke();
        }).RealTime().BoundTo(scroll.Node).Ease(Ease.OutQuad).OrAtOnce();
    }

    /// <summary>For a row that scrolls sideways; the caller places it.</summary>
    public static ScrollBar RowBar(Node parent) => Dress(new Node(BarName, parent));

    private static ScrollBar Dress(Node node)
    {
        node.Add(new LayoutItem { Ignored = true });
        node.Add(new Image { Color = Track });
        var thumb = new Node("Thumb", node).Fill();
        thumb.Add(new Image { Color = Thumb });
        return node.Add(new ScrollBar { Handle = thumb });
    }
}

/// <summary>A page's lower bar slides up from below its place.</summary>
public sealed class TBottonSlideUp : Component
{
    public bool animateOnStart = true, playAnimationSound = true;

    /// <summary>The panel has arrived; before that the back key doesn't see it.</summary>
    public bool isPresented = true;

    private float initialY;
    private bool initialised;

    protected override void Started()
    {
        initialY = Node.Y;
        initialised = true;
        isPresented = false;
        // Just below the edge that it stands on, wherever its pivot is.
        Node.Y = -(1 - Node.Pivot.Y) * Node.Height;
        if (animateOnStart) animate();
    }

    public void animate()
    {
        isPresented = false;
        if (!initialised) { animateOnStart = true; return; }
        Tween.MoveY(Node, initialY, .5, .1).OnComplete(() => isPresented = true).OrAtOnce();
        if (playAnimationSound) Run(SwooshSound.Play(.1f));
    }
}

/// <summary>A page's upper panel fades in.</summary>
public sealed class TTopSlideDown : Component
{
    public bool animateOnStart = true;
    private FadeGroup? cg;

    protected override void Started()
    {
        cg = Node.FindOrAdd<FadeGroup>();
        cg.Opacity = 0;
        if (animateOnStart) animate();
    }

    public void animate() { if (cg == null) animateOnStart = true; else Tween.Fade(cg, 1, .7, .2); }
}
